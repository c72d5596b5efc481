#include "popups.h"
#include "kit.h"

HoldsTime& PausingPopup::hold() {
    if (auto* there = popup->look<HoldsTime>()) return *there;
    return popup->add<HoldsTime>([](HoldsTime& hold) { hold.enabled = false; });
}

void PausingPopup::open(float seconds, float timeStopsAfter) {
    stopRoutines(); // it may still be closing
    popup->toFront();
    popup->show();
    panel->grow(1).in(seconds).ease(Ease::Linear).realTime();
    start<&PausingPopup::stand>(timeStopsAfter);
}

Routine PausingPopup::stand(float after) {
    if (after > 0) co_await realSeconds(after);
    hold().enable();
}

void PausingPopup::close(float seconds, float goneAfter) {
    stopRoutines();
    hold().disable();
    panel->grow(0).in(seconds).ease(Ease::Linear).realTime();
    start<&PausingPopup::vanish>(goneAfter);
}

Routine PausingPopup::vanish(float after) {
    if (after > 0) co_await realSeconds(after);
    popup->hide();
}

PausingPopup& addPause(Scene& scene, Vec2 place, std::vector<PauseChoice> more) {
    auto& pause = scene.child("Pausing").add<PausingPopup>();
    Popup popup = addPopup(game().overlay(Layer::ExitPopup), "PausePopup", "kit/panel-small", "Pause");
    pause.popup = popup.parent;
    pause.panel = popup.panel;
    addRoundButton(scene, "Pause", "blue", "pause", calling<&PausingPopup::open>(pause, 0.2f, 0.2f)).at(place).scaled(0.8f);

    more.push_back({"Resume", "resume", nullptr});
    float x = -90 * float(more.size() - 1);
    for (PauseChoice& one : more) {
        bool goesOn = !one.choose;
        addRoundButton(popup.panel, one.name, goesOn ? "green" : "blue", one.icon, [&pause, choose = std::move(one.choose)] {
            pause.close(0.2f, 0.5f);
            if (choose) choose();
        }).at(x, -60);
        x += 180;
    }
    return pause;
}

void takeBackKey(Object& shown, Action does) {
    shown.add<BackKey>([&](BackKey& key) { key.does = std::move(does); });
}

void Exit_Vantor::StopIEnum() {
    answers = false;
    cancel<&Exit_Vantor::EnableExitClick>();
}

Exit_Vantor& addExitPopup(Scene& scene) {
    Exit_Vantor& exit = scene.child("ExitPopup").add<Exit_Vantor>();
    Popup popup = addPopup(game().overlay(Layer::ExitPopup), "ExitPopup", "kit/panel-small", "Leave the game?");
    auto button = [&](const char* name, const char* picture, const char* label, float x, Action action) {
        addButton(popup.panel, name, picture, label, std::move(action)).at(x, -90).scaled(0.88f);
    };
    button("ExitYes", "kit/button-red", "Yes", -125, calling<&Exit_Vantor::YesClick>(exit));
    button("ExitNo", "kit/button-green", "No", 125, calling<&Exit_Vantor::NoClick>(exit));
    exit.popup = popup.parent;
    exit.panel = popup.panel;
    return exit;
}
