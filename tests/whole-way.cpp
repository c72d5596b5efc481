// A player's whole way through the hospital, with everything that may come up on it.
#include "ads/ad-network.h"
#include "engine/game.h"
#include "engine/script.h"
#include "kit/leave.h"
#include "kit/picker.h"
#include "kit/preferences.h"
#include <gtest/gtest.h>

namespace {
// Goes with him, closes his advertisements, and tells what he would mind.
class Companion {
public:
    // The purses are compared after every step, so that no fall in between is missed; the slower
    // checks run at each tenth step, and at once when the game stands still. They must come before
    // the loop below, which ends the standstill that advertisements() looks for.
    void look(Game& run) {
        purses();
        if (run.steps % 10 == 0 || run.standsStill()) music(), advertisements();
        // Gives up after 200 steps, so an advertisement that cannot be closed does not hang the
        // test here. The key is fed as true in one turn only, at i == 100.
        for (int i = 0; run.standsStill() && i < 200; i++) { // he reads it, and goes on
            pointer().feedKey(Key::Back, i == 100);
            run.step();
        }
    }
    int seen = 0; // advertisements

private:
    // A complaint that holds for many steps is reported once, because its text is kept in told. It
    // does not end the test, so later ones are still found.
    void mind(const std::string& what) {
        if (told.insert(what).second)
            ADD_FAILURE() << what << " in " << game().sceneName << " after " << game().now(Clock::Game) << " s";
    }
    // The last value is replaced even after a fall, so each loss is measured from the look before
    // and not from the highest sum.
    void purses() {
        for (auto& [purse, before] : coins) {
            int now = store().getInt(purse);
            if (now < before) mind(purse + " fall from " + std::to_string(before) + " to " + std::to_string(now));
            before = now;
        }
    }
    // Two pieces at once are a fault immediately, but silence is one only after more than 5
    // seconds of game time.
    void music() {
        std::string all;
        int count = 0;
        for (auto& sound : soundsPlaying())
            if (Sound clip(sound); clip && clip.info->music()) all += " " + sound, count++;
        if (count > 1) mind("At once there play" + all);
        double now = game().now(Clock::Game);
        if (count > 0) heard = now;
        if (now > heard + 5) mind("There is no music");
    }
    void advertisements() {
        std::vector<Rect> questions, banners;
        // Two opposite corners give the whole rectangle as long as the panel is not turned.
        auto place = [](Object& panel) {
            Vec2 size = panel.get<Image>().size / 2;
            Rect all;
            for (Vec2 corner : {size, size * -1}) all.include(toCanvas(panel, panel.world() * corner));
            return all;
        };
        std::string asked;
        forEachShown([&](Object& object) {
            if (object.name != "Panel" || !inSight(object)) return false;
            bool banner = object.isUnder(game().canvas(Layer::Advertisements));
            if (object.isUnder(game().canvas(Layer::LevelComplete))) return false; // a result asks nothing
            if (!banner && !leaving()) asked += " " + object.parent->name;
            (banner ? banners : questions).push_back(place(object));
            return false;
        });
        if (game().standsStill()) {
            seen++;
            if (!asked.empty()) mind("An advertisement covers" + asked);
        }
        if (!leaving())
            for (auto& question : questions)
                for (auto& banner : banners)
                    if (banner.meets(question)) mind("A banner covers" + asked);
    }
    std::set<std::string> told;
    std::map<std::string, int> coins{{"Coins", 0}, {fundKey, 0}};
    double heard = 0;
};
} // namespace

TEST(WholeWay, LeadsANewPlayerThroughEveryDepartment) {
    clearLog();
    Game run({}, 7);
    store().set("AdsOff", 0), store().set("showConsent", 1);
    Companion companion;
    Script way(std::filesystem::path(PLAY_SCRIPTS) / "shell/whole-way.play");
    // The companion looks after each step that the script asks for. If the script throws, the test
    // ends here and the scenes below are not visited.
    ASSERT_NO_THROW(way.play([&] {
        run.step();
        companion.look(run);
    }));
    EXPECT_EQ(errorsLogged(), 0);
    EXPECT_GT(companion.seen, 20);

    // These scenes are loaded into the same run, with whatever the way through the hospital has
    // left in the store.
    for (const char* choice : {"SelectionScene_Injection", "SelectionScreen_Dentist", "_SelectionScreen", "GPSelectionScreen",
                               "CharacterSelection_Heart", "SelectionScene_FootSurgery", "SelectionScreen_Hair",
                               "SelectionSceneFat", "ModeSelection"}) {
        run.load(choice);
        run.step();
        int pickers = 0;
        for (Behaviour* one : behavioursBelow(*run.scene)) {
            auto* picker = dynamic_cast<Picker*>(one);
            if (!picker) continue;
            pickers++;
            for (auto& door : picker->choices) EXPECT_TRUE(door.isOpen()) << door.name << " in " << choice;
        }
        // Without this a scene that has no Picker would pass with nothing checked.
        EXPECT_GT(pickers, 0) << choice;
    }
}
