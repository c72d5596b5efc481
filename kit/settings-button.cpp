/*
 * Folds two buttons out of a gear and back, and handles what they and the pause buttons do. A
 * click on the gear flips `settingClick`, asks `out()` or `back()` of the derived class for goals
 * and times, and locks the gear until the bounce is over. The music switch is kept in the store,
 * and its icon follows it.
 */
#include "settings-button.h"
#include "engine/device.h"
#include "kit.h"
#include "popups.h"

void FoldOut::firstFrame() {
    showMusic(MyUtils::GetInt(MyConstants::KEY_SOUND) == 1);
    setting_size = setting->scale;
}

void FoldOut::showMusic(bool on) { (*music)["Icon"].get<Image>().picture = on ? musicOnSprite : musicOffSprite; }

void FoldOut::SettingButtonClick() {
    playFold();
    setting->get<Button>().interactable = false;
    settingClick = !settingClick;
    // Opening rests at the present scale, closing at the one that `firstFrame()` kept. The bounce
    // is over after 0.31 seconds and the gear works again after 0.5, so a click doesn't take a
    // half-grown scale for the resting one.
    Vec2 rest = settingClick ? setting->scale : setting_size;
    setting->grow(rest + Vec2{0.1f, 0.1f}).in(0.2f).ease(Ease::OutBack);
    // Starts just after the first tween's 0.2 seconds, so that the two don't pull at the scale
    // together.
    setting->grow(rest).in(0.1f).ease(Ease::Linear).after(0.21f);
    Way way = settingClick ? out() : back();
    home->move(way.homeGoal).in(way.homeTime).after(way.delay).ease(way.ease);
    music->move({0, settingClick ? music_offset : 0}).in(way.musicTime).after(way.delay).ease(way.ease);
    later<&FoldOut::EnableSettingsButton>(0.5f);
}

void FoldOut::EnableSettingsButton() { setting->get<Button>().interactable = true; }

void FoldOut::MusicBtnClick() {
    playTap();
    bool on = MyUtils::GetInt(MyConstants::KEY_SOUND) != 1;
    showMusic(on);
    // Stored before the music is switched, so that what `musicOn()` calls already reads the new
    // value.
    MyUtils::SetInt(MyConstants::KEY_SOUND, on);
    on ? musicOn() : musicOff();
}

void SettingsButton::HomeButtonClick(std::string scene) {
    playTap();
    if (auto quit = Singleton<QuitBtn>::Instance()) quit->isPauseEnable = false;
    game().load(scene);
}

void SettingsButton::RateButtonClick() {
    playTap();
    openAddress(::setting("store page"));
}

void SettingsButton::PauseClicked() {
    // Looping effects pause with this too, since the Speaker in sounds.cpp watches the time scale.
    game().timeScale = 0;
    if (auto quit = Singleton<QuitBtn>::Instance()) quit->isPauseEnable = true;
    if (resumeGO) resumeGO->show();
}

void SettingsButton::ResumeClicked() {
    game().timeScale = 1;
    if (auto quit = Singleton<QuitBtn>::Instance()) quit->isPauseEnable = false;
    if (resumeGO) resumeGO->hide();
}

void dressFoldOut(FoldOut& settings, Action home) {
    Object& corner = settings.object;
    settings.home = addRoundButton(corner, "Home", "blue", "home", std::move(home));
    settings.music = addRoundButton(corner, "Music", "blue", "music-on", calling<&FoldOut::MusicBtnClick>(settings));
    settings.setting = addRoundButton(corner, "Gear", "blue", "gear", calling<&FoldOut::SettingButtonClick>(settings));
    settings.musicOnSprite = "kit/music-on";
    settings.musicOffSprite = "kit/music-off";
}

SettingsButton& addSettingsButton(Object& parent, Vec2 place, const std::string& homeScene) {
    SettingsButton& settings = parent.child("Settings").at(place).add<SettingsButton>();
    dressFoldOut(settings, calling<&SettingsButton::HomeButtonClick>(settings, homeScene));
    settings.music_offset = -130;
    return settings;
}
