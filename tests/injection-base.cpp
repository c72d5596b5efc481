// The injection department's waiting room after a level, its loading bar, and its congratulation.
#include "modes/injection/congratulation.h"
#include "modes/injection/loading.h"
#include "modes/injection/selection.h"
#include "shell/level-routing.h"
#include "shell/wallet.h"
#include "stage.h"

using namespace Injection_Module;

class WaitingRoom : public Stage {
protected:
    // Where the player is after he left a level by Next.
    std::string afterNext(int newestPatient, int playedLevel, int openProcessLevels = 0) {
        // The progress and the flag have to be in place before the load, so that the scene finds
        // them when it starts.
        store().set("Injectionlevel", newestPatient);
        store().set("Current_Inj_Level", playedLevel);
        store().set("Hyper_InjectionLevelNo", openProcessLevels);
        SelectionScene::FromNextButton = true;
        run.load("SelectionScene_Injection");
        // Time enough for the room to go on by itself; if it does not, sceneName is still the
        // waiting room's.
        pass(8);
        return run.sceneName;
    }
};

// With patient 4 the newest and 1 just played, the room opens 4 and corrects the stored level from
// 1 to 4. At 8 there is nobody left to go on to, so it stays and takes the flag back.
TEST_F(WaitingRoom, GoesOnWithTheNewestPatientUntilAllAreWell) {
    EXPECT_EQ(afterNext(1, 0), "GamePlay2_Injection");
    EXPECT_EQ(afterNext(4, 1), "WristGamePlay2"); // an older patient was treated again
    EXPECT_EQ(store().getInt("Current_Inj_Level"), 4);
    EXPECT_EQ(afterNext(8, 7), "SelectionScene_Injection");
    EXPECT_FALSE(*SelectionScene::FromNextButton);
}

// Process levels share the key Current_Inj_Level with the patients but count from firstLevel,
// while LevelForFile counts from 0: after the first one they must be first + 1 and 1.
TEST_F(WaitingRoom, NeverPassesFromAProcessLevelToAPatient) {
    int first = Injection::LevelChoice::firstLevel;
    afterNext(3, first, 2);
    EXPECT_EQ(store().getInt("Current_Inj_Level"), first + 1);
    EXPECT_EQ(*Injection::LevelChoice::LevelForFile, 1);
    EXPECT_EQ(afterNext(3, first + 5, 7), "SelectionScene_Injection");
    EXPECT_FALSE(*SelectionScene::FromNextButton);
}

TEST_F(WaitingRoom, KnowsWhomTheBloodDrawTreats) {
    store().set("Injectionlevel", 7);
    run.load("SelectionScene_Injection");
    step(2);
    // The list counts from 0, so levels[6] belongs to patient 7.
    findFirst<SelectionScene>()->levels[6]->get<Button>().click();
    pass(4.6f);
    // CharacterSelect holds 2 although patient 7 was clicked; whoever needs the patient's number
    // gets it from treatedPatient.
    EXPECT_EQ(*StaticVariables::CharacterSelect, 2);
    EXPECT_EQ(*StaticVariables::CharacterSelectAsli, 7);
    EXPECT_EQ(treatedPatient(), 7);
}

class LoadingBar : public Stage {
protected:
    static bool heard() {
        auto sounds = soundsPlaying();
        return std::find(sounds.begin(), sounds.end(), "injection/loading-bar") != sounds.end();
    }
    // Stage is constructed before this initializer runs, so there is a scene to add the panel to.
    Ref<Object> panel = addLoading();
};

// The sound must end by itself between 3.4 and 3.8 seconds, and at once when the panel is hidden
// halfway, without a step in between.
TEST_F(LoadingBar, IsHeardUntilItIsFullOrGone) {
    panel->show();
    pass(3.4f);
    EXPECT_TRUE(heard());
    pass(0.4f);
    EXPECT_FALSE(heard());

    panel = addLoading();
    panel->show();
    pass(1);
    EXPECT_TRUE(heard());
    panel->hide();
    EXPECT_FALSE(heard());
}

class Congratulation : public Stage {
protected:
    // The level is marked and the progress stored before the panel is added and shown; the ten
    // seconds let it play to its end, so that the tests start from a finished display.
    Congratulation() {
        markLevel(scene(), ConstantsForMode::InjectionMode);
        store().set("Injectionlevel", 6);
        store().set("Current_Inj_Level", 6);
        store().set("Coins", 1000);
        finish = addCongratulation();
        finish->object.show();
        pass(10);
    }
    Ref<FinishPopUpAnimation> finish;
};

// Showing the panel has already opened patient 7, but the coins wait for OkClicked. The second
// click, though it passes the other value, must add nothing.
TEST_F(Congratulation, OpensTheNextPatientAndPaysOnce) {
    EXPECT_EQ(store().getInt("Injectionlevel"), 7);
    EXPECT_EQ(EconomyManager::Coins(), 1000);
    int award = finish->coinsToAdd;
    finish->OkClicked(true);
    finish->OkClicked(false);
    EXPECT_EQ(EconomyManager::Coins(), 1000 + award);
    EXPECT_TRUE(*SelectionScene::FromNextButton);
    pass(5);
    EXPECT_NE(run.sceneName, "Stage");
}

TEST_F(Congratulation, DoublesTheAwardForAVideo) {
    // Taken before the video is rewarded, so that the doubling is measured against the plain
    // award: 50 would give "+100 Coins" and a total of 1100.
    int award = finish->coinsToAdd;
    finish->RewardSuccessCalled();
    std::string twice = std::to_string(2 * award);
    EXPECT_EQ(finish->doubledText->words, "Congratulation you have earned " + twice + "coins");
    EXPECT_EQ(finish->addedCoinsText->words, "+" + twice + " Coins");
    finish->close(finish->PopupInfo);
    EXPECT_EQ(finish->totalCoinsText->words, "Total = " + std::to_string(1000 + 2 * award) + " Coins");
    finish->OkClicked(false);
    EXPECT_EQ(EconomyManager::Coins(), 1000 + 2 * award);
}
