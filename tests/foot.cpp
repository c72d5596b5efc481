// The foot surgery: its two halves, and the way from leg to leg.
#include "engine/script.h"
#include "engine/widgets.h"
#include "kit/music.h"
#include "kit/picker.h"
#include "modes/foot/bone-steps.h"
#include "modes/foot/leg.h"
#include "modes/foot/leg-order.h"
#include "modes/foot/operation.h"
#include "stage.h"

using namespace FootSurgery;

// Runs the scenes and single steps of the foot surgery and checks what a player sees and hears
// there: cards, strokes over a row of targets, sounds, music, and which leg and patient come next.
// offer plays one step on a new scene, and strokeOver then takes its tool and works through the
// targets in one stroke. Here glide takes a place and a speed in canvas units a second, unlike a
// way and a time. Progress, switches and the next patient are kept in store(), so a test that
// needs them sets them before it loads a scene.
class Feet : public Stage {
protected:
    std::vector<std::string> musicAt(const char* place) {
        run.load(place);
        pass(1);
        auto playing = soundsPlaying();
        // Goes by the end of the name, so foot/music and foot/leg-music both stay, and two that
        // play at once show up as two entries.
        std::erase_if(playing, [](auto& name) { return !name.ends_with("music"); });
        return playing;
    }

    Step& offer(const std::function<StepEntry(Object& foot)>& entry) {
        play([&](Scene& scene) { treat(scene, addTray(scene, 1), {entry(scene.child("Foot"))}, 0); });
        pass(1.2f);
        // The reference belongs to the treatment that was just started, so it has to be fetched
        // anew after another offer.
        return *the<Treatment>()->steps[0];
    }
    void glide(Vec2 to, float speed) {
        Vec2 from = run.pointer.position;
        // At 1600 a second a way of 800 takes half a second of steps. A very short way still gets
        // one step, which also keeps the division below from being by zero.
        int steps = std::max(1, int(distance(from, to) / speed / stepLength));
        for (int i = 1; i <= steps; i++) run.pointer.feed(mix(from, to, float(i) / float(steps)), true), step();
    }
    // Brings the tool, and leads it on over all its targets without lifting the finger.
    void strokeOver(const Step& work, Vec2 beside, float speed) {
        auto place = [&](auto& target) { return target.object->worldPosition() / canvasUnit + beside; };
        Vec2 first = place(work.targets.front()), last = place(work.targets.back());
        // The run-up and the run-out are 50 long, in line with the targets: for a row from (0, 0)
        // to (300, 0) the stroke goes from -50 to 350. A single target gives no direction and
        // would divide by zero, so it gets 120 sideways.
        Vec2 further = first == last ? Vec2{120, 0} : (last - first) * (50 / distance(first, last));
        run.pointer.feed(toCanvas(work.tool->object, work.tool->object.worldPosition()), true), step(2);
        // The way to the row is quick in all cases; the speed that is asked for applies to the
        // stroke over the targets.
        glide(first - further, 1600), glide(last + further, speed);
        run.pointer.feed(run.pointer.position, false), step();
    }
};

TEST_F(Feet, ShowTheNextCardToWhoPressesTheArrowAtOnce) {
    for (const char* won : {"Surgery2", "Surgery3", "Surgery4", "Surgery5"}) store().set(won, 1);
    // With four levels won, a press within the first half second ends on page 1, and one after two
    // seconds on page 5.
    for (auto [pressed, page] : {std::pair{0.1f, 1}, {0.3f, 1}, {0.5f, 1}, {2.0f, 5}}) {
        run.load("SelectionScene_FootSurgery");
        pass(pressed);
        findObject("LevelsNext")->get<Button>().clicked();
        pass(2);
        EXPECT_EQ(findObject("Levels")->get<Picker>().page, page) << "after " << pressed << " s";
    }
}

TEST_F(Feet, AreStapledWithOneRoughStrokeAlongTheCut) {
    for (bool upright : {false, true})
        for (float beside : {-55.0f, -30.0f, 0.0f, 25.0f}) {
            const Step& stapler = offer([=](Object& foot) {
                foot.child("Cut").turned(18);
                return staple("Cut", 5, 230, upright);
            });
            // Across an upright cut the stroke is shifted sideways and by half as much: -55
            // becomes -27.5.
            strokeOver(stapler, upright ? Vec2{beside / 2, 0} : Vec2{0, beside}, 900);
            // The finger is up by now, so whatever the stroke has left to do must get done without
            // it.
            pass(9);
            EXPECT_TRUE(stapler.allTreated()) << (upright ? "upright, " : "") << beside;
        }
}

TEST_F(Feet, AreRidOfTheirFoamWithOnePassOfTheShower) {
    for (const char* place : {"6-PedicureGameplay", "Gameplay2_FootSurgery"})
        for (float speed : {400.0f, 900.0f, 1600.0f}) {
            run.load(place);
            pass(0.5f);
            Treatment& treatment = *the<Treatment>();
            const Step& shower = treatment["Shower"];
            // Takes back the start that the treatment still has pending, which would otherwise
            // begin it in its own order after the shower has been chosen.
            treatment.cancel<&Treatment::begin>();
            // begin wants an index, so the shower is looked up in the list by its address.
            treatment.begin(size_t(std::ranges::find(treatment.steps, &shower, &Ref<Step>::get) - treatment.steps.begin()));
            pass(2);
            strokeOver(shower, {0, -55}, speed);
            pass(1);
            EXPECT_TRUE(shower.allTreated()) << place << ", " << speed;
        }
}

TEST_F(Feet, AreToldWhichLevelOpensTheClosedOne) {
    run.load("SelectionScene_FootSurgery");
    pass(2);
    findObject("LevelsNext")->get<Button>().clicked(), pass(1);
    // Two rounds make one tap: the finger goes down for 0.2 s and then up at the same place.
    for (bool down : {true, false}) run.pointer.feed({0, 60}, down), pass(0.2f);
    EXPECT_EQ((*findObject("ComesFirst"))["Words"].get<Text>().words, "First comes number 1!") << "level 5 is open, too";
}

TEST_F(Feet, HearTheDrillInTheHandAndAtWorkAndTheScrewdriverAtWork) {
    store().set("keysound", 1);
    const struct {
        StepEntry (*turns)(const Spots&);
        const char* sound;
        bool inHand;
    } tools[]{{drill, "drill", true}, {screwdriver, "foot/screwdriver", false}};
    for (auto& [turns, sound, inHand] : tools) {
        auto isHeard = [&] { return std::ranges::count(soundsPlaying(), sound) > 0; };
        const Step& tool = offer([&](Object&) { return turns({{.at = {0, 200}}}); });
        run.pointer.feed(toCanvas(tool.tool->object, tool.tool->object.worldPosition()), true), step(2);
        // The finger has only touched the tool so far, and neither of the two may sound yet.
        EXPECT_FALSE(isHeard()) << sound;
        glide({200, -200}, 1600);
        EXPECT_EQ(isHeard(), inHand) << sound;
        // The finger stops 55 below the spot at 200, because the tool hangs above it.
        glide({0, 145}, 1600);
        run.pointer.feed(run.pointer.position, false), pass(0.5f);
        EXPECT_TRUE(isHeard()) << sound;
        pass(2);
        EXPECT_FALSE(isHeard()) << sound;
    }
}

TEST_F(Feet, HaveOneMusicAndOneSwitchForIt) {
    using Names = std::vector<std::string>;
    store().set("keysound", 1), store().set("showConsent", 1);
    EXPECT_EQ(musicAt("SelectionScene_FootSurgery"), Names{"foot/music"});
    EXPECT_EQ(musicAt("3-PhoraGameplay"), Names{"foot/leg-music"});
    // Back from the leg, whose music has to be gone: a leftover would make the list two long.
    EXPECT_EQ(musicAt("SelectionScene_FootSurgery"), Names{"foot/music"});
    EXPECT_EQ(musicAt("Gameplay1_FootSurgery"), Names{"foot/music"});
    Music::turn(false);
    for (const char* place : {"3-PhoraGameplay", "SelectionScene_FootSurgery"}) EXPECT_EQ(musicAt(place), Names{}) << place;
    EXPECT_EQ(musicAt("ModeSelection").size(), 1u) << "the hub has a switch of its own";
    // The hub was allowed to play, but its visit mustn't have turned the music of the surgery on
    // again.
    EXPECT_EQ(musicAt("3-PhoraGameplay"), Names{});
    Music::turn(true);
    EXPECT_EQ(musicAt("SelectionScene_FootSurgery"), Names{"foot/music"});
}

TEST_F(Feet, AreFollowedByOthersWithAnotherPatient) {
    run.load("1-GermsGameplay");
    pass(0.1f);
    // The fallback of -1 fails the check below if no next patient has been stored.
    int here = patient().number, next = store().getInt(Keys::patient, -1);
    EXPECT_TRUE(next >= 0 && next < 4 && next != here);
    run.load("2-FingerBreakGameplay");
    pass(0.1f);
    EXPECT_EQ(patient().number, next);

    LegOrder::goOnFrom("2-FingerBreakGameplay");
    EXPECT_EQ(store().getString(Keys::next), "3-PhoraGameplay");
    // One answer wouldn't show that the leg just played is left out, so it is asked 50 times.
    for (int i = 0; i < 50; i++) EXPECT_NE(LegOrder::another("4-KanchGameplay"), "4-KanchGameplay");
}

TEST_F(Feet, OnTheOldShelfAreCarriedAwayAndFlyHome) {
    run.load("OldTools_FootSurgery");
    pass(0.1f);
    auto carried = [&](const Ref<Object>& thing) { // so far
        Vec2 home = thing->position;
        run.pointer.feed(home, true), step();
        for (int i = 1; i <= 10; i++) run.pointer.feed(home + Vec2{0, 30.0f * float(i)}, true), step();
        // Measured while the finger is still down, since the thing starts for home once it is let
        // go.
        float way = distance(home, thing->position);
        run.pointer.feed(run.pointer.position, false), step();
        return way;
    };
    Ref<Object> soap = findObject("Soap");
    EXPECT_EQ(carried(soap), 0) << "it is not enabled";
    findObject("Enable")->get<Button>().clicked();
    // The times are those of the flight home: the soap is still away about 0.85 s after it was let
    // go and has to be there at 0.95 s.
    for (auto [name, seconds] : {std::pair{"Soap", 0.9f}, {"File", 0.8f}, {"Ice", 0.1f}}) {
        Ref<Object> thing = findObject(name);
        Vec2 home = thing->position;
        EXPECT_NEAR(carried(thing), 300, 1) << name;
        pass(seconds - 0.05f);
        EXPECT_GT(distance(home, thing->position), 1) << name;
        pass(0.1f);
        EXPECT_LT(distance(home, thing->position), 1) << name;
    }
    EXPECT_FALSE(soap->get<ScaleTween>().enabled) << "it pulses only until it is taken";
}
