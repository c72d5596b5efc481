// A child alone with the game: whatever is pressed in whatever scene, nothing breaks.
#include "players.h"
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

INSTANTIATE_TEST_SUITE_P(Scenes, Everywhere, testing::ValuesIn(sceneNames()), [](auto& info) { return testName(info.param); });

// Every level, in the hands of those who play it otherwise than it was meant.
class Played : public testing::TestWithParam<std::filesystem::path> {
protected:
    void play(std::function<void(Player&)> how) {
        clearLog();
        Game run({}, 7);
        store().set("AdsOff", 1);
        Player script(GetParam());
        how(script);
        EXPECT_NO_THROW(script.play([&] { run.step(); }));
        EXPECT_EQ(errorsLogged(), 0);
        for (auto& tool : script.doAlone) ADD_FAILURE() << tool << " does it alone";
    }
};

static std::vector<std::filesystem::path> scripts(const std::string& called) {
    std::vector<std::filesystem::path> found;
    for (auto& entry : std::filesystem::recursive_directory_iterator(PLAY_SCRIPTS))
        if (std::string folder = entry.path().parent_path().filename(), name = entry.path().stem();
            entry.path().extension() == ".play" && folder != "ads" && folder != "shell" && !name.starts_with("selection") &&
            name.starts_with(called))
            found.push_back(entry.path());
    return found;
}
static std::string scriptName(const testing::TestParamInfo<std::filesystem::path>& info) {
    return testName(info.param.parent_path().filename().string() + "_" + info.param.stem().string());
}

TEST_P(Played, AreWonByClumsyHands) {
    play([](Player& script) { script.hands = Player::Clumsy; });
}

TEST_P(Played, AreWonByTheImpatient) {
    play([](Player& script) { script.hands = Player::Impatient; });
}

INSTANTIATE_TEST_SUITE_P(All, Played, testing::ValuesIn(scripts("")), scriptName);

class PlayedLevel : public Played {}; // after the others another variant would follow

TEST_P(PlayedLevel, CanBePlayedAgainAfterHome) {
    play([](Player& script) { script.goesHomeAfter = {2, 9, 21}; });
}

// His finger goes where the ring is, and that has to be enough.
TEST_P(PlayedLevel, IsWonByWhoeverDoesNotKnowTheTools) {
    play([](Player& script) { script.plain = true; });
}

// What is rubbed or held is his work. Only hairs, foam and insects go at a touch.
TEST_P(PlayedLevel, HasNoToolThatDoesThePlayersWork) {
    play([](Player& script) { script.hands = Player::Idle; });
}

INSTANTIATE_TEST_SUITE_P(All, PlayedLevel, testing::ValuesIn(scripts("level")), scriptName);
