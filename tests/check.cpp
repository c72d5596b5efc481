// The tool that refuses at each build what no compiler sees, tried on a small house.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace {

// Whether a function with these lines is refused.
bool refused(const std::string& lines) {
    auto house = std::filesystem::path(testing::TempDir()) / ("house-" + std::to_string(getpid()));
    for (auto layer : {"engine", "kit", "ads", "shell", "modes/eye", "tools"}) std::filesystem::create_directories(house / layer);
    std::filesystem::copy_file(CHECK, house / "tools/check", std::filesystem::copy_options::overwrite_existing);
    std::ofstream(house / "kit/lamp.cpp") << "void lamp(Object& light) {\n    int count = 0;\n" << lines << "\n}\n";
    bool failed = std::system(("'" + house.string() + "/tools/check' >/dev/null 2>&1").c_str()) != 0;
    std::filesystem::remove_all(house);
    return failed;
}

TEST(Check, RefusesWhatRefersToSomethingGone) {
    for (auto lines : {"    button.clicked += [&count] { count++; };", //
                       "    button.clicked += [&] {\n        count++;\n    };",
                       "    addButton(light, \"Switch\", \"kit/button-green\", \"Light\",\n              [&count] { count++; });",
                       "    light.move(home).then(\n        [&] { count++; });",
                       "    light.destroy();\n    co_await seconds(1);\n    light.show();"})
        EXPECT_TRUE(refused(lines)) << lines;
    for (auto lines : {"    button.clicked += [count] { use(count); };", //
                       "    button.clicked += [&light] { light.show(); };",
                       "    std::ranges::for_each(lamps,\n                          [&count](auto& lamp) { count += lamp.on; });",
                       "    addRow(addButton(light, \"Switch\"),\n           [&count](Object& row) { count++; });"})
        EXPECT_FALSE(refused(lines)) << lines;
}
} // namespace
