// The gear of the department's scenes: a music switch, and the way back to the waiting room.
#pragma once
#include "kit/settings-button.h"
#include "sound-bank.h"

namespace Injection_Module {
class SettingsButton : public FoldOut {
public:
    Ref<Object> Loading_; // covers the way home, if there is one

    void HomeButtonClick() { start<&SettingsButton::goHome>(); }
    void Mainmenu() { game().load("ModeSelection"); }
    void RateButtonClick();
    Routine goHome();

protected:
    Way out() const override { return {{0, home_offset}, 0.1f, 0.2f, 0.4f, Ease::OutBack}; }
    Way back() const override { return {{}, 0.1f, 0.2f, 0.4f, Ease::InBack}; }
    void playTap() override {
        sounds([](auto& bank) { bank.PlayButtonTapSound(); });
    }
    void musicOff() override {
        sounds([](auto& bank) { bank.StopBgMusic(); });
    }
    void musicOn() override {
        sounds([](auto& bank) { bank.PlayBgMusic(); });
    }
};

// Places it in the upper right corner, or in the left one where a face looks out of the right.
enum class Corner { Right, Left };
SettingsButton& addSettings(Scene& scene, Corner corner = Corner::Right,
                            void (SettingsButton::*home)() = &SettingsButton::HomeButtonClick);
} // namespace Injection_Module
