// The gear that folds a Home button and a music switch out of itself.
#pragma once
#include "preferences.h"
#include "sound-controller.h"

class FoldOut : public Behaviour {
public:
    Ref<Object> setting, home, music;
    Picture musicOnSprite, musicOffSprite;
    float home_offset = 130, music_offset = 130;
    bool settingClick = false; // it is folded out

    void firstFrame() override;
    void SettingButtonClick();
    void EnableSettingsButton();
    void MusicBtnClick();

protected:
    // How the two buttons come and go.
    struct Way {
        Vec2 homeGoal;
        float delay, homeTime, musicTime;
        Ease ease;
    };
    virtual Way out() const = 0;
    virtual Way back() const = 0;
    virtual void playTap() = 0;
    virtual void playFold() { playTap(); }
    virtual void musicOff() = 0;
    virtual void musicOn() = 0;

private:
    void showMusic(bool on);
    Vec2 setting_size;
};

class SettingsButton : public FoldOut {
public:
    Ref<Object> rate, resumeGO;

    void HomeButtonClick(std::string scene);
    void Mainmenu() { game().load("MainMenu"); }
    void RateButtonClick();
    void PauseClicked();
    void ResumeClicked();

protected:
    Way out() const override { return {{home_offset, 0}, 0, 1, 1, Ease::OutElastic}; }
    Way back() const override { return {{}, 0, 0.5f, 0.5f, Ease::InBack}; }
    void playTap() override { SoundController::sc_->PlayButtonTapSound(); }
    void playFold() override { SoundController::sc_->PlaySettingButtonClickedSound(); }
    void musicOff() override { SoundController::sc_->StopBgMusic(); }
    void musicOn() override { SoundController::sc_->PlayBgMusic(); }
};

// Places the gear and the two buttons behind it on the object of a fold-out.
void dressFoldOut(FoldOut& settings, Action home);

// The gear with its two buttons; `homeScene` is where Home leads.
SettingsButton& addSettingsButton(Object& parent, Vec2 place, const std::string& homeScene);
