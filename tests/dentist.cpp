// The dentist's practice: what is heard there, which faces a patient makes, and who gets in.
#include "modes/dentist/department.h"
#include "modes/dentist/swaying-head.h"
#include "modes/dentist/toothpaste.h"
#include "kit/sounds.h"
#include "kit/steps.h"
#include "modes/dentist/treatment.h"
#include "engine/script.h"
#include "stage.h"

using namespace Dentist;

// Tries single rules of the practice, each in a scene of its own: which switch silences which
// sound, how a head sways and rests, which levels are open, when side tools can be taken and what
// the hint points at. Some tests load a whole level, for which chosenLevel has to be set first;
// others build a small scene with play(). Tools are moved by a PlayerHand that steps the game as
// it goes.
class Practice : public Stage {
protected:
    bool heard(const std::string& sound) { return std::ranges::count(soundsPlaying(), sound) > 0; }
};

TEST_F(Practice, IsSilencedByTwoSwitches) {
    run.load("SelectionScreen_Dentist"), step();
    auto play = [&](int music, int effects) {
        store().set("keysound", music), store().set("SfxKeySound", effects);
        // Stops what an earlier round left playing, so that only this round's switches decide what
        // is heard.
        stopSound("tool-done"), stopSound("tweezer-pick");
        playSound("tool-done"), playSound("tweezer-pick");
        return std::pair(heard("tool-done"), heard("tweezer-pick"));
    };
    EXPECT_EQ(play(1, 1), std::pair(true, true));
    EXPECT_EQ(play(1, 0), std::pair(false, true)); // it belongs to the tool
    // With "keysound" off both are silent, though the effects are on.
    EXPECT_EQ(play(0, 1), std::pair(false, false));

    store().set("keysound", 1), store().set("SfxKeySound", 1);
    loopSound("drill");
    // The loop began while sound was on; if stopping obeyed the switch too, the drill would never
    // end.
    store().set("keysound", 0);
    stopSound("drill"); // ends all the same
    EXPECT_FALSE(heard("drill"));
}

TEST_F(Practice, PatientsHoldTheirHeadsStillWhenTheyAreTold) {
    play([](Scene& scene) {
        Patient& boy = addPatient(scene, "boy");
        boy.object.add<SwayingHead>();
    });
    Object &head = scene()["Patient/head"], &body = scene()["Patient/body"];
    pass(2.5f);
    // Only the size of the angle counts, since the head may lean to either side at this moment.
    EXPECT_GT(std::abs(head.rotation), 1);
    EXPECT_EQ(body.rotation, 0);
    auto& sways = scene()["Patient"].get<SwayingHead>();
    sways.holdStill();
    // Leaves time for the way back to the middle, for the angle as well as the place.
    pass(4);
    EXPECT_NEAR(head.rotation, 0, 0.01f);
    EXPECT_NEAR(distance(head.position, {}), 0, 0.1f);
    sways.sway(), sways.sway(); // one movement all the same
    pass(1);
    EXPECT_NEAR(head.rotation, 10, 0.5f);
}

TEST_F(Practice, LetsInWhoHasWonTheLevelBefore) {
    EXPECT_TRUE(levelKeys.isOpen(1));
    EXPECT_FALSE(levelKeys.isOpen(2));
    // The key names the level that was won, not the one it opens: 1 opens 2, while 3 still waits
    // for a win in 2.
    store().set("level_1_unlock_Dentist", 1);
    EXPECT_TRUE(levelKeys.isOpen(2));
    EXPECT_FALSE(levelKeys.isOpen(3));
    EXPECT_FALSE(levelKeys.isOpen(9));
}

TEST_F(Practice, OffersNoSideToolWhileThePliersHoldATooth) {
    chosenLevel = 3;
    run.load("GameplayMain_Dentist");
    pass(2);
    PlayerHand hand([&] { step(); });
    hand.drag("Oxygen", "OxygenCylinderCollider");
    hand.wait(1);
    hand.drag("Pliers", "BlackDirtCollider"); // the oxygen comes back meanwhile
    // Long enough for the oxygen to be back, so that its refusal is due to the pliers alone.
    hand.wait(10);
    EXPECT_THROW(hand.drag("Oxygen", "OxygenCylinderCollider"), ScriptFault);
    // Laying the tooth in the dish frees the pliers, and the side tool can be taken again.
    hand.drag("Pliers", "PliersDish");
    hand.wait(3);
    EXPECT_NO_THROW(hand.drag("Oxygen", "OxygenCylinderCollider"));
}

TEST_F(Practice, HintsAtTheLevelsOwnToolAlsoAfterASideTool) {
    chosenLevel = 2;
    run.load("GameplayMain_Dentist");
    pass(3);
    EXPECT_EQ(hint().shown.from->name, "Scanner");
    PlayerHand hand([&] { step(); });
    hand.drag("Suction", "MouthWaterCollider");
    // The side tool has to finish and the hint to return before the look at it means anything.
    pass(12);
    EXPECT_EQ(hint().shown.from->name, "Scanner");
}

TEST_F(Practice, ShowsTheNextIngredientWhenTheOneBeforeHasFallen) {
    play([](Scene& scene) {
        scene.add<MouthTreatment>();
        treat(scene, addTray(scene, 1), {happens("Mix", mixToothpaste)}, 0);
    });
    pass(2);
    PlayerHand hand([&] { step(); });
    hand.drag("Honey", "HoneyInBowl");
    pass(1);
    // A second after the drag the honey is still on its way, so no ring may lead to the next
    // ingredient yet.
    EXPECT_FALSE(findInSight("Ring"));
    // Stops at the very step in which the ring appears, or after 300, so that the last check sees
    // the hint at its start.
    for (int i = 0; i < 300 && !findInSight("Ring"); i++) step();
    EXPECT_TRUE(findInSight("Ring"));
    EXPECT_FALSE(hint().object["Likeness"].shown()) << "from the beginning";
}
