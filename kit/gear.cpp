#include "gear.h"
#include "engine/device.h"
#include "kit.h"
#include "music.h"
#include "sounds.h"

void SettingsButton::firstFrame() {
    setting_size = setting->scale;
    if (!key.empty()) settingClick = store().getBool(key);
    showMusic();
    place(true);
}

void SettingsButton::showMusic() {
    (*music)["Icon"].get<Image>().picture = Music::isOn() ? "kit/music-on" : "kit/music-off";
}

void SettingsButton::place(bool atOnce) {
    float time = atOnce ? 0 : settingClick ? way.outIn : way.backIn;
    Ease ease = settingClick ? way.out : way.back;
    home->move(settingClick ? way.home : Vec2{}).in(time).ease(ease);
    music->move(settingClick ? way.music : Vec2{}).in(time).ease(ease);
    if (rate) rate->move(settingClick ? way.rate : Vec2{}).in(time).ease(ease);
}

void SettingsButton::SettingButtonClick() {
    playSound("settings-click");
    setting->get<Button>().interactable = false;
    settingClick = !settingClick;
    if (!key.empty()) store().setBool(key, settingClick);
    setting->grow(setting_size + Vec2{0.1f, 0.1f}).in(0.2f).ease(Ease::OutBack);
    setting->grow(setting_size).in(0.1f).ease(Ease::Linear).after(0.21f);
    place(false);
    later<&SettingsButton::EnableSettingsButton>(0.5f);
}

void SettingsButton::EnableSettingsButton() { setting->get<Button>().interactable = true; }

void SettingsButton::MusicBtnClick() {
    playSound("button-tap");
    Music::turn(!Music::isOn());
    showMusic();
}

void SettingsButton::RateButtonClick() {
    playSound("button-tap");
    openAddress(::setting("store page"));
}

SettingsButton& addGear(Object& parent, Action home, Vec2 place, bool foldedOut) {
    SettingsButton& gear = parent.child("Settings").at(place).scaled(0.8f).add<SettingsButton>();
    gear.settingClick = foldedOut;
    auto button = [&](const char* name, const char* icon, Action action) -> Object& {
        return addRoundButton(gear.object, name, "blue", icon, std::move(action));
    };
    gear.home = button("Home", "home", [home = std::move(home)] {
        playSound("button-tap");
        home();
    });
    gear.music = button("Music", "music-on", calling<&SettingsButton::MusicBtnClick>(gear));
    gear.setting = button("Gear", "gear", calling<&SettingsButton::SettingButtonClick>(gear));
    return gear;
}

void addRateButton(SettingsButton& gear) {
    gear.rate = addRoundButton(gear.object, "Rate", "blue", "rate", calling<&SettingsButton::RateButtonClick>(gear));
    gear.rate->toBack();
}
