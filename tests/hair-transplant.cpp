// The hair transplant: what its scripts can't see.
#include "engine/script.h"
#include "kit/kit.h"
#include "modes/hair_transplant/potion.h"
#include "stage.h"
#include <set>

// Plays the scripts of the hair transplant step by step and checks what comes of them, such as the
// potions on offer and the pay for a day. play turns AdsOff on and calls seen after each step, so
// a test can catch what is in sight for just a while. The Potion tests use no script and carry the
// bottles to the bowl themselves.
static void play(
    Game& run, const char* script, const std::function<void()>& seen = [] {}) {
    store().set("AdsOff", 1);
    Script level(std::filesystem::path(PLAY_SCRIPTS) / "hair_transplant" / script);
    ASSERT_NO_THROW(level.play([&] { run.step(), seen(); }));
}

TEST(HairTransplant, EachOfTheThreePotionsCanBeMixed) {
    std::set<std::string> mixed;
    // Tries one seed after the other, 19 at most, until all three recipes have been in sight.
    for (unsigned seed = 1; mixed.size() < 3 && seed < 20; seed++) {
        Game run({}, seed);
        play(run, "level-2.play", [&] {
            for (const char* recipe : {"Recipe1", "Recipe2", "Recipe3"})
                if (run.steps % 120 == 0 && findInSight(recipe)) mixed.insert(recipe);
        });
    }
    EXPECT_EQ(mixed.size(), 3);
}

TEST(HairTransplant, AWonDayIsPaidOnceWhicheverHomeLeadsOut) {
    for (const char* script : {"home-from-the-news.play", "ways-home.play"}) {
        Game run({}, 1);
        play(run, script);
        EXPECT_GE(store().getInt("Coins"), 150) << script;
        // A second payment of at least 150 would make 300 or more, so staying below 250 shows that
        // there was one.
        EXPECT_LT(store().getInt("Coins"), 250) << script;
    }
}

TEST(HairTransplant, TheHubsListPointsToTheNextDay) {
    Game run({}, 1);
    play(run, "hub-list.play");
    EXPECT_LT(distance(findObject("TapHere")->worldPosition(), findObject("HairLevels2")->worldPosition()), 0.3f);
}

class Potion : public Stage {
protected:
    void bring(const Ref<Tool>& bottle) {
        Vec2 from = toCanvas(bottle->object, bottle->object.worldPosition()), bowl{0, 0};
        for (int i = 0; i <= 60; i++) run.pointer.feed(mix(from, bowl, float(i) / 60), true), step();
        run.pointer.feed(bowl, false), step();
    }
};

TEST_F(Potion, WaitsForABottleThatWasBroughtTooEarlyToBeBroughtAgain) {
    play([](Scene& scene) { treat(scene, addTray(scene, 1), {happens("Mixing", HairTransplant::mixPotion)}, 0); });
    pass(8);
    Treatment& recipe = scene()["PotionRoom"]["Treatment"].get<Treatment>();
    Ref<Tool> first = recipe.steps[1]->tool, second = recipe.steps[2]->tool;
    // The bottle of step 2 comes before that of step 1. It has to fly home, and its step has to
    // wait until it is brought again.
    bring(second);
    bring(first);
    pass(5);
    EXPECT_EQ(recipe.current(), recipe.steps[2].get());
    EXPECT_TRUE(second->isHome());
    bring(second);
    pass(5);
    EXPECT_EQ(recipe.current(), recipe.steps[3].get());
}
