// The tool that refuses at each build what no compiler sees, tried on a small house.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace {

// Whether a function with these lines is refused.
bool refused(const std::string& lines) {
    // The process number keeps tests that run side by side out of each other's house; calls within
    // one process follow one another and build it afresh.
    auto house = std::filesystem::path(testing::TempDir()) / ("house-" + std::to_string(getpid()));
    for (auto layer : {"engine", "kit", "ads", "shell", "modes/eye", "tools"}) std::filesystem::create_directories(house / layer);
    std::filesystem::copy_file(CHECK, house / "tools/check", std::filesystem::copy_options::overwrite_existing);
    // The lines become the body of a function where count is a local that dies on return and light
    // a reference from the caller. The stream is a temporary, closed at the end of this statement,
    // so the file is complete before the tool reads it.
    std::ofstream(house / "kit/lamp.cpp") << "void lamp(Object& light) {\n    int count = 0;\n" << lines << "\n}\n";
    // Any status but zero counts as a refusal. The second list below has to pass, which shows that
    // the tool runs at all.
    bool failed = std::system(("'" + house.string() + "/tools/check' >/dev/null 2>&1").c_str()) != 0;
    std::filesystem::remove_all(house);
    return failed;
}

TEST(Check, RefusesWhatRefersToSomethingGone) {
    // In all but the last case a handler that is kept for later holds count by reference. One
    // shadows count in a first handler only, one hides the capture behind the slashes of an
    // address. The last uses light after a wait that follows its destruction.
    for (auto lines : {"    button.clicked += [&count] { count++; };", //
                       "    button.clicked += [&] {\n        count++;\n    };",
                       "    addButton(light, \"Switch\", \"kit/button-green\", \"Light\",\n              [&count] { count++; });",
                       "    light.move(home).then(\n        [&] { count++; });",
                       "    button.clicked += [&] {\n        int count = 1;\n    };\n    button.clicked += [&] { count++; };",
                       "    button.clicked += [&] { openAddress(\"https://example.org\"), count++; };",
                       "    button.clicked += [&](int& more) { use(more, count); };",
                       "    light.destroy();\n    co_await seconds(1);\n    light.show();"})
        EXPECT_TRUE(refused(lines)) << lines;
    // These look alike but are harmless: a copy, a lambda that for_each calls before it returns,
    // the word in a string or remark, a count of the handler's own as local, parameter or binding,
    // and one used outside the lambda.
    for (auto lines : {"    button.clicked += [count] { use(count); };", //
                       "    button.clicked += [&light] { light.show(); };",
                       "    std::ranges::for_each(lamps,\n                          [&count](auto& lamp) { count += lamp.on; });",
                       "    addRow(addButton(light, \"Switch\"),\n           [&count](Object& row) { count++; });",
                       "    button.clicked += [&] { light[\"Here\"].at(boy.point(\"count\")); }; // by count",
                       "    button.clicked += [&] {\n        // count them\n        int count = 1;\n        use(count);\n    };",
                       "    button.clicked += [&] {\n        float first = f(1, 2), count = 3;\n        use(count);\n    };",
                       "    button.clicked += [&](Object& count) {\n        count.hide();\n    };",
                       "    button.clicked += [&] { for (auto& [name, count] : all) use(count); };",
                       "    button.clicked += [&, count] { use(light, count); };",
                       "    addButton(light, \"Switch\", \"lamp\", \"On\", [&] { light.show(); }).at(count, 0);"})
        EXPECT_FALSE(refused(lines)) << lines;
}
} // namespace
