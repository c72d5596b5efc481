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

INSTANTIATE_TEST_SUITE_P(Scenes, Everywhere, testing::ValuesIn(sceneNames()), [](auto& info) {
    std::string name = info.param;
    for (char& letter : name)
        if (!std::isalnum(static_cast<unsigned char>(letter))) letter = '_';
    return name + "_" + std::to_string(info.index);
});
