# Fills the folder ASSETS: pictures from art/*.svg, sounds from sounds.txt, the font and the licences.
pkg_check_modules(PICTURE_LIBRARIES REQUIRED IMPORTED_TARGET librsvg-2.0 pugixml libzstd)
add_executable(pictures tools/pictures.cpp)
target_link_libraries(pictures PRIVATE PkgConfig::PICTURE_LIBRARIES)

file(GLOB SHEETS CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} art/*.svg shell/art/*.svg modes/*/art/*.svg)
set(EMOJI ${CMAKE_BINARY_DIR}/emoji.json)
add_custom_command(
    OUTPUT ${EMOJI} ${ASSETS}/licences/fredoka.txt
    COMMAND node tools/fetch.mjs ${ASSETS} ${EMOJI} ${SHEETS}
    DEPENDS tools/fetch.mjs tools/package.json tools/package-lock.json ${SHEETS}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
    COMMENT "Fetching the emoji and the font")
add_custom_target(emoji DEPENDS ${EMOJI}) # a sheet waits for it, but isn't drawn anew when another one needs more
set(MADE ${ASSETS}/licences/fredoka.txt)

# art/kit.svg becomes pictures/kit, modes/eye/art/iris.svg becomes pictures/eye/iris.
foreach(SHEET ${SHEETS})
    string(REGEX REPLACE "^modes/|\\.svg$" "" NAME ${SHEET})
    string(REGEX REPLACE "(^|/)art/" "\\1" NAME ${NAME}) # and not the end of "heart/"
    set(PICTURES ${ASSETS}/pictures/${NAME})
    add_custom_command(
        OUTPUT ${PICTURES}.index ${PICTURES}.pixels
        COMMAND pictures --emoji ${EMOJI} --people art/patients.txt --name ${NAME} --out ${PICTURES} ${SHEET}
        DEPENDS pictures emoji ${SHEET} art/patients.txt tools/package-lock.json
        WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
        COMMENT "Drawing ${SHEET}")
    list(APPEND MADE ${PICTURES}.index)
endforeach()

if(EXISTS ${CMAKE_SOURCE_DIR}/tools/sounds.cpp)
    pkg_check_modules(SOUND_LIBRARIES REQUIRED IMPORTED_TARGET fluidsynth sox)
    add_executable(sounds tools/sounds.cpp tools/score.cpp)
    target_link_libraries(sounds PRIVATE PkgConfig::SOUND_LIBRARIES
        flite_cmu_us_slt flite_cmu_us_rms flite_usenglish flite_cmulex flite)
    file(GLOB LISTS CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} sounds.txt shell/sounds.txt modes/*/sounds.txt)
    foreach(LIST ${LISTS})
        string(REGEX REPLACE "^modes/|sounds.txt$" "" NAME ${LIST})
        cmake_path(APPEND ASSETS sounds "${NAME}" OUTPUT_VARIABLE SOUNDS)
        cmake_path(NORMAL_PATH SOUNDS)
        string(REGEX REPLACE "/$" "" SOUNDS ${SOUNDS})
        add_custom_command(
            OUTPUT ${SOUNDS}/sounds.index
            COMMAND sounds "${NAME}" ${SOUNDS} ${LIST}
            DEPENDS sounds ${LIST}
            WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
            COMMENT "Playing ${LIST}"
            VERBATIM)
        list(APPEND MADE ${SOUNDS}/sounds.index)
    endforeach()
endif()

# What a removed source left behind would still be found by the game.
file(GLOB_RECURSE OLD ${ASSETS}/*.index)
list(REMOVE_ITEM OLD ${MADE})
if(OLD)
    file(REMOVE ${OLD})
endif()

configure_file(tools/emoji-licence.txt ${ASSETS}/licences/emoji.txt COPYONLY)
file(STRINGS tools/packages.txt PACKAGES REGEX "-dev$|soundfont")
foreach(PACKAGE ${PACKAGES})
    configure_file(/usr/share/doc/${PACKAGE}/copyright ${ASSETS}/licences/${PACKAGE}.txt COPYONLY)
endforeach()

add_custom_target(assets ALL DEPENDS ${MADE})
