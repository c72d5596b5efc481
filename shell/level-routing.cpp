/*
 * Keeps whose level is being played in a shared marker that outlives the scene, and tells that
 * department how the level was left. BoolMyNextTag looks up the listener by the marker's mode; a
 * mode without one is passed over.
 */
#include "level-routing.h"

static std::map<ConstantsForMode::ModesName, std::function<void(bool, bool)>>& listeners() {
    // Made at the first call, so it exists for a LeftByNext at file scope in whatever order the
    // files are initialised.
    static std::map<ConstantsForMode::ModesName, std::function<void(bool, bool)>> all;
    return all;
}

LeftByNext::LeftByNext(ConstantsForMode::ModesName mode, std::function<void(bool, bool)> tell) {
    listeners()[mode] = std::move(tell);
}

void ModeAndLevelIdentify::created() {
    instance = LevelMarker{mode, SelectionScene.empty() ? ConstantsForMode::modes[mode].scene : SelectionScene, Common_};
}

void ModeAndLevelIdentify::BoolMyNextTag(bool next) {
    CalledFromNextButton = next;
    if (auto listener = listeners().find(instance->mode); listener != listeners().end())
        listener->second(next, instance->Common_);
}

void markLevel(Scene& scene, ConstantsForMode::ModesName mode, const std::string& selectionScene, bool common) {
    scene.add<ModeAndLevelIdentify>([&](ModeAndLevelIdentify& marker) {
        marker.mode = mode, marker.SelectionScene = selectionScene, marker.Common_ = common;
    });
}
