// A child alone with the game: whatever is pressed in whatever scene, nothing breaks.
#include "engine/game.h"
#include "engine/script.h"
#include <gtest/gtest.h>

class Everywhere : public testing::TestWithParam<std::string> {};

TEST_P(Everywhere, AMonkeyBreaksNothing) {
    clearLog();
    Game run({}, 7);
    store().set("AdsOff", 1);
    store().set("showConsent", 1);
    run.begin(GetParam());
    PlayerHand monkey([&] {
        run.step();
        if (run.finished || run.sceneName != GetParam()) { // it found a way out: back in
            run.finished = false;
            run.load(GetParam());
            run.step();
        }
    });
    monkey.monkey(600);
    EXPECT_EQ(errorsLogged(), 0);

    run.load("MainMenu");
    run.step();
    EXPECT_EQ(run.sceneName, "MainMenu");
}

static std::string testName(std::string name) {
    for (char& letter : name)
        if (!std::isalnum(static_cast<unsigned char>(letter))) letter = '_';
    return name;
}

INSTANTIATE_TEST_SUITE_P(Scenes, Everywhere, testing::ValuesIn(sceneNames()), [](auto& info) {
    return testName(info.param) + "_" + std::to_string(info.index);
});

// Every level can still be won by a hand that keeps dropping the tools.
class ClumsyHand : public testing::TestWithParam<std::filesystem::path> {};

static std::vector<std::filesystem::path> levels() {
    std::vector<std::filesystem::path> found;
    for (auto& entry : std::filesystem::recursive_directory_iterator(PLAY_SCRIPTS))
        if (entry.path().extension() == ".play" && entry.path().parent_path().filename() != "ads" &&
            entry.path().parent_path().filename() != "shell")
            found.push_back(entry.path());
    return found;
}

TEST_P(ClumsyHand, StillWins) {
    clearLog();
    Game run({}, 7);
    store().set("AdsOff", 1);
    Script script(GetParam());
    script.clumsy = true;
    EXPECT_NO_THROW(script.play([&] { run.step(); }));
    EXPECT_EQ(errorsLogged(), 0);
}

INSTANTIATE_TEST_SUITE_P(Levels, ClumsyHand, testing::ValuesIn(levels()), [](auto& info) {
    return testName(info.param.parent_path().filename().string() + "_" + info.param.stem().string());
});
