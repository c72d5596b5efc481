/*
 * Folds a few round buttons out from a wheel and back to it, and switches the music from one of
 * them. foldedOut decides where place() sends them; fold() flips it and stores it if there is a
 * key. firstFrame() reads it back, so key has to be set before then.
 */
#include "gear.h"
#include "engine/device.h"
#include "kit.h"
#include "music.h"
#include "sounds.h"

void Gear::firstFrame() {
    // Kept once, before any press, so that fold() comes back to the same size each time.
    size = wheel->scale;
    if (!key.empty()) foldedOut = store().getBool(key);
    showMusic();
    place(true);
}

void Gear::showMusic() { (*music)["Icon"].get<Image>().picture = Music::isOn() ? "kit/music-on" : "kit/music-off"; }

void Gear::place(bool atOnce) {
    float time = atOnce ? 0 : foldedOut ? way.outIn : way.backIn;
    Ease ease = foldedOut ? way.out : way.back;
    home->move(foldedOut ? way.home : Vec2{}).in(time).ease(ease);
    music->move(foldedOut ? way.music : Vec2{}).in(time).ease(ease);
    // There is one only after addRateButton().
    if (rate) rate->move(foldedOut ? way.rate : Vec2{}).in(time).ease(ease);
}

void Gear::fold() {
    playSound("settings-click");
    // Locked for 0.5 s, until rested(): the wheel has swollen by 0.2 s and shrunk again by 0.31 s.
    wheel->get<Button>().interactable = false;
    foldedOut = !foldedOut;
    if (!key.empty()) store().setBool(key, foldedOut);
    wheel->grow(size + Vec2{0.1f, 0.1f}).in(0.2f).ease(Ease::OutBack);
    wheel->grow(size).in(0.1f).ease(Ease::Linear).after(0.21f);
    place(false);
    later<&Gear::rested>(0.5f);
}

void Gear::rested() { wheel->get<Button>().interactable = true; }

void Gear::switchMusic() {
    playSound("button-tap");
    Music::turn(!Music::isOn());
    showMusic();
}

void Gear::rateGame() {
    playSound("button-tap");
    openAddress(::setting("store page"));
}

Gear& addGear(Object& parent, Action home, Vec2 place, bool foldedOut) {
    Gear& gear = parent.child("Settings").at(place).scaled(0.8f).add<Gear>();
    gear.foldedOut = foldedOut;
    auto button = [&](const char* name, const char* icon, Action action) -> Object& {
        return addRoundButton(gear.object, name, "blue", icon, std::move(action));
    };
    gear.home = button("Home", "home", [home = std::move(home)] {
        playSound("button-tap");
        pressHome(home);
    });
    gear.music = button("Music", "music-on", calling<&Gear::switchMusic>(gear));
    gear.wheel = button("Gear", "gear", calling<&Gear::fold>(gear));
    return gear;
}

void addRateButton(Gear& gear) {
    gear.rate = addRoundButton(gear.object, "Rate", "blue", "rate", calling<&Gear::rateGame>(gear));
    // Without a store page the button is hidden, as rateGame() would have no address to open.
    gear.rate->show(!::setting("store page").empty()).toBack();
}
