// Play scripts understand what is meant, say what is not, and do only what a hand could do.
#include "engine/script.h"
#include "engine/widgets.h"
#include "stage.h"
#include <fstream>

// Gives the fault as text, or "none", so that success and failure are compared in the same way.
// Other exceptions pass through.
static std::string faultOf(const std::function<void()>& action) {
    try {
        action();
    } catch (const ScriptFault& fault) {
        return fault.what();
    }
    return "none";
}
static std::string written(const std::string& lines) {
    // The process number keeps tests that run side by side from writing to the same file. Within
    // one process the name stays the same, so each script replaces the one before it.
    std::string file = testing::TempDir() + "script-" + std::to_string(getpid()) + ".play";
    // The unnamed stream closes at the end of this statement, so the file is complete before its
    // name is returned.
    std::ofstream(file) << lines;
    return file;
}

TEST(Scripts, NonsenseIsRefusedWithItsLineAndTheNearestWords) {
    // The name must be known, or there would be nothing near 'Playde' to suggest.
    SceneEntry("Played", [](Scene&) {});
    const std::pair<std::string, std::string> cases[] = {
        {"tpa Cup", "'tpa' is unknown; the nearest are: tap"},
        {"expect show Cup", "'show' is unknown; the nearest are: shown"},
        {"scene Playde", "there is no scene 'Playde'; the nearest are: Played"},
        {"until scene playd 5", "nearest are: Played"},
        {"expect scene Nowhere", "there is no scene 'Nowhere'"},
        {"tap", "'tap' does not take 0 words"},
        {"tap My Cup", "'Cup' is not a number"},
        {"expect shown Cup 5", "'expect' does not take 3 words"},
        {"drag Cloth \"My Spot", "a quote is not closed"},
        {"wait a", "'a' is not a number"},
        {"wait nan", "'nan' is not a number"},
        {"wait -1", "'-1' is less than nothing"},
        {"rub Cloth Spot", "'rub' does not take 2 words"},
        {"until shown Cup soon", "'soon' is not a number"},
        {"until shown Cup 5 tpa Cup", "'tpa' is unknown"},
    };
    for (auto& [line, reason] : cases) {
        std::string fault = faultOf([&] { Script(written("# first\n\n" + line + "\nwait 1\n")); });
        EXPECT_NE(fault.find(".play:3: "), std::string::npos) << fault;
        EXPECT_NE(fault.find(reason), std::string::npos) << fault;
    }
    EXPECT_EQ(faultOf([] { Script("nowhere.play"); }), "there is no script 'nowhere.play'");
}

TEST(Scripts, PlayAWholeScene) {
    SceneEntry("Played", [](Scene& scene) {
        // The leading set lines of the script have taken effect before the scene is built, so its
        // function already finds them.
        EXPECT_EQ(store().getInt("coins"), 12);
        EXPECT_EQ(store().getFloat("volume"), 0.1f);
        // Too long for a number of 32 bits, and it must come back digit by digit.
        EXPECT_EQ(store().getString("phone"), "123456789012");
        auto& button = scene.child("My Cup").plain(white, {90, 90}).add<Button>();
        button.clicked += [&] {
            store().set("coins", store().getInt("coins") + 1);
            if (store().getInt("coins") == 15) button.object.hide();
        };
    });
    Game run({}, 1);
    auto play = [&](const std::string& lines) {
        return faultOf([&] { Script(written(lines), "Played").play([&] { run.step(); }); });
    };
    EXPECT_EQ(
        play("set coins 12\nset volume 0.1\nset phone 123456789012\ntap \"My Cup\" 2 # twice\n"
             "until hidden \"My Cup\" 5 if shown \"My Cup\" tap \"My Cup\"\nexpect stored coins 15\nexpect stored volume 0.1\n"),
        "none");
    // Nobody taps here, so the coins stay at 12 until the second is over. The fault then names the
    // line, the condition, the value found and the scene.
    std::string fault = play("set coins 12\nscene Played\nuntil stored coins 13 1\n");
    EXPECT_NE(fault.find(".play:3: until stored coins 13 1: after 1 s it is '12' (scene Played)"), fault.npos) << fault;
}

class Hands : public Stage {
protected:
    struct Held : Behaviour {
        // Takes hold when the drag starts and then follows the finger by itself in each drag.
        void dragStarted() override { pointer().take(object); }
        void dragged() override { object.setWorldPosition(pointer().worldPosition()); }
    };
    // The hand is given the means to move the game on, since a press and a lift need steps between
    // them to be heard.
    PlayerHand hand{[this] { step(); }};
    Object& cup = scene().child("Cup").plain(white, {80, 80}).add<Button>().object;
};

TEST_F(Hands, DoOnlyWhatAPlayerCould) {
    auto tap = [&] { return faultOf([&] { hand.tap("Cup"); }); };
    EXPECT_EQ(tap(), "none");
    cup.get<Button>().interactable = false;
    EXPECT_EQ(tap(), "'Cup' is locked");
    cup.hide();
    EXPECT_EQ(tap(), "'Cup' is not shown");
    // Cut after 'Cup', as further names may follow the nearest one.
    EXPECT_EQ(faultOf([&] { hand.tap("Cap"); }).substr(0, 39), "there is no 'Cap'; the nearest are: Cup");
    cup.show();
    cup.get<Button>().interactable = true;
    Object& panel = scene().child("Panel").plain(white, {200, 200});
    panel.get<Image>().stopsPresses = true;
    EXPECT_EQ(tap(), "'Cup' is covered by 'Panel'");
    // Half as wide and moved to 45, the panel covers -5 to 95. The cup reaches from -40 to 40, so
    // a strip on its left can still be tapped although its middle is covered.
    panel.at(45, 0).scaled(0.5f, 1);
    EXPECT_EQ(tap(), "none") << "a part of it is free";
    cup.at(900, 0);
    EXPECT_EQ(tap(), "'Cup' is out of sight");
    // Moved clear of the panel, so that the disabled button is the only reason left.
    cup.at(-100, 0).get<Button>().disable();
    EXPECT_EQ(tap(), "'Cup' does not answer to a finger");
}

TEST_F(Hands, BringToolsOnlyWhereTheyCanGo) {
    struct Spot : Behaviour {
        void touched(Collider&) override { note("touched"); }
    };
    cup.destroy();
    Object& cloth = scene().child("Cloth").at(-200, -400).plain(white, {80, 80}).box(40, 40).add<Held>().object;
    Object& spot = scene().child("Spot").at(100, 300).box(60, 60).add<Spot>().object;
    auto drag = [&] { return faultOf([&] { hand.drag("Cloth", "Spot"); }); };
    EXPECT_EQ(drag(), "none");
    EXPECT_EQ(told(), "touched");
    // The drag has left the cloth at the spot. It goes back to its start, and the step lets the
    // two part before the next attempt.
    cloth.at(-200, -400), step();
    // The names in the list are checked as well, even though cloth and spot are both there.
    EXPECT_EQ(faultOf([&] { hand.drag("Cloth", "Spot", 0, {"Spto"}); }).substr(0, 21), "there is no 'Spto'; t");
    told();
    cloth.at(-200, -400), step();
    // Each rub has to leave the spot and come back, so three rubs give three touches.
    EXPECT_EQ(faultOf([&] { hand.rub("Cloth", "Spot", 3); }), "none");
    EXPECT_EQ(told(), "touched, touched, touched");
    spot.at(600, 300);
    EXPECT_EQ(drag(), "'Spot' is out of reach for 'Cloth'");
    // Now both reasons hold, and being hidden is named before being out of reach.
    spot.hide();
    EXPECT_EQ(drag(), "'Spot' is not shown");
}
