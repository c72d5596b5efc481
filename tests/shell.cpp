// What every department stands on: sounds and their switches, the curtain, pauses and the question before leaving.
#include "kit/fade.h"
#include "kit/kit.h"
#include "kit/popups.h"
#include "kit/settings-button.h"
#include "stage.h"

class Shell : public Stage {
protected:
    SoundController& bank() { return **SoundController::sc_; }
    bool heard(const std::string& sound) {
        auto playing = soundsPlaying();
        return std::find(playing.begin(), playing.end(), sound) != playing.end();
    }
};

TEST_F(Shell, SwitchesSilenceTheirOwnSounds) {
    struct Case {
        void (SoundController::*play)();
        const char *sound, *key;
    };
    for (const Case& one : {Case{&SoundController::PlayLaserSound, "laser", "SfxKeySound"},
                            Case{&SoundController::PlayButtonTapSound, "button-tap", "SfxKeySound"},
                            Case{&SoundController::PlayBPMax, "pressure-maximum", "keysound"},
                            Case{&SoundController::PlayBgMusic, "background-music", "keysound"}}) {
        store().set("keysound", 1), store().set("SfxKeySound", 1);
        bank().stop(one.sound);
        store().set(one.key, 0);
        (bank().*one.play)();
        EXPECT_FALSE(heard(one.sound)) << one.sound;
        store().set(one.key, 1);
        (bank().*one.play)();
        EXPECT_TRUE(heard(one.sound)) << one.sound;
    }
    store().set("SfxKeySound", 0);
    bank().StopLaserSound();
    EXPECT_FALSE(heard("laser")) << "what goes on can always be ended";
    bank().ClickBP();
    EXPECT_TRUE(heard("pump-click")) << "the pump knows no switch";
}

TEST_F(Shell, OneMusicAtATime) {
    store().set("keysound", 1);
    bank().PlayMainMenuMusic();
    EXPECT_TRUE(heard("main-menu-music") && !heard("background-music"));
    bank().PlayBgMusic();
    EXPECT_TRUE(!heard("main-menu-music") && heard("background-music"));
    bank().DisableBgMusic();
    EXPECT_FALSE(heard("main-menu-music") || heard("background-music"));
    EXPECT_EQ(store().getInt("keysound"), 0);
}

TEST_F(Shell, ComingAndGoingLeavesOneMusic) {
    store().set("keysound", 1);
    store().set("showConsent", 1);
    for (int i = 0; i < 10; i++)
        for (const char* place : {"ModeSelection", "MainMenu", "ModeSelection", "SelectionScene_Injection"}) {
            run.load(place);
            pass(1.5f);
            auto playing = soundsPlaying();
            EXPECT_EQ(std::ranges::count_if(playing, [](auto& name) { return name.ends_with("music"); }), 1) << place;
        }
}

TEST_F(Shell, TheCurtainStaysClosedWhenASceneIsLeftWhileItOpens) {
    Curtain& curtain = addCurtain<Curtain>(scene());
    step();
    Image& cloth = *curtain.imgOfFade;
    pass(1);
    EXPECT_NEAR(cloth.opacity, 0.5f, 0.1f);
    curtain.FadeIn();
    pass(1.5f); // by now the opening would have ended
    EXPECT_TRUE(cloth.enabled);
    EXPECT_FLOAT_EQ(cloth.opacity, 1);
    curtain.FadeOut();
    pass(1.1f);
    EXPECT_FALSE(cloth.enabled);
    curtain.FadeInFadeOut();
    pass(1.1f);
    EXPECT_FLOAT_EQ(cloth.opacity, 1);
    pass(1.2f);
    EXPECT_FALSE(cloth.enabled);
}

TEST_F(Shell, AQuickResumeIsNotOvertakenByThePause) {
    Popup panel = addPopup(scene(), "PausePopup", "kit/panel-small", "Pause");
    auto& pause = scene().add<Pause>();
    pause.pausePopupParent = panel.parent, pause.popup = panel.panel;
    pause.PauseClicked();
    pass(0.3f);
    EXPECT_EQ(run.timeScale, 0);
    pause.ResumeClick();
    pass(0.1f);
    pause.PauseClicked();
    pass(0.1f);
    pause.ResumeClick();
    pass(0.6f);
    EXPECT_EQ(run.timeScale, 1);
    EXPECT_FALSE(panel.parent.inScene());
}

TEST_F(Shell, LeavingIsAskedForAndTheGameStandsStillMeanwhile) {
    Exit_Vantor& exit = addExitPopup(scene());
    auto press = [&] {
        pointer().feedKey(Key::Back, true);
        step();
        pointer().feedKey(Key::Back, false);
        step();
    };
    pass(1);
    press();
    EXPECT_FALSE(exit.exitPopupParent->inScene()) << "the scene has only just begun";
    pass(2.1f);
    press();
    pass(0.3f);
    EXPECT_TRUE(exit.exitPopupParent->inScene());
    EXPECT_EQ(run.timeScale, 0);

    exit.NoClick();
    EXPECT_EQ(run.timeScale, 1);
    pass(0.1f);
    press(); // before it has closed
    pass(1);
    EXPECT_TRUE(exit.exitPopupParent->inScene());

    Exit_Vantor::stopExitPopUp = true; // above a pause, time stands still on
    exit.NoClick();
    pass(0.6f);
    EXPECT_FALSE(exit.exitPopupParent->inScene());
    EXPECT_EQ(run.timeScale, 0);

    Exit_Vantor::stopExitPopUp = false;
    run.timeScale = 1;
    exit.StopIEnum(); // the scene is being left
    press();
    EXPECT_FALSE(exit.exitPopupParent->inScene());
}

TEST_F(Shell, TheGearFoldsOutAndSwitchesTheMusic) {
    store().set("keysound", 1);
    SettingsButton& settings = addSettingsButton(scene(), {0, 0}, "MainMenu");
    step();
    bank().PlayBgMusic();
    settings.setting->get<Button>().click();
    EXPECT_FALSE(settings.setting->get<Button>().interactable) << "a double press would fold it back at once";
    pass(1.1f);
    EXPECT_EQ(settings.music->position, Vec2(0, -130));
    EXPECT_EQ(settings.home->position, Vec2(130, 0));
    settings.music->get<Button>().click();
    EXPECT_FALSE(heard("background-music"));
    EXPECT_EQ(store().getInt("keysound"), 0);
    settings.music->get<Button>().click();
    EXPECT_TRUE(heard("background-music"));
    settings.setting->get<Button>().click();
    pass(1);
    EXPECT_EQ(settings.home->position, Vec2());
    settings.home->get<Button>().click();
    step(2);
    EXPECT_EQ(run.sceneName, "MainMenu");
}
