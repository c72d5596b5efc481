/*
 * Opens and closes popups that hold the game's time, and gives the back key to one button at a
 * time. Panels grow and shrink in real time, and routines do the rest after a delay: stand begins
 * the hold, vanish hides the popup. Both open and close first stop the routines that still wait,
 * so a quick change of mind can't hide a popup that was just opened or hold time after it was
 * closed.
 */
#include "popups.h"
#include "kit.h"

HoldsTime& PausingPopup::hold() {
    if (auto* there = popup->look<HoldsTime>()) return *there;
    // Made at the first use and disabled, so that time runs on until stand enables it.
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
    // Time runs again as soon as closing begins, while the panel still shrinks.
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
    // The popup lies in the overlay, while the behaviour that moves it belongs to the scene.
    Popup popup = addPopup(game().overlay(Layer::ExitPopup), "PausePopup", "kit/panel-small", "Pause");
    pause.popup = popup.whole;
    pause.panel = popup.panel;
    addRoundButton(scene, "Pause", "blue", "pause", calling<&PausingPopup::open>(pause, 0.2f, 0.2f)).at(place).scaled(0.8f);

    more.push_back({"Resume", "resume", nullptr});
    // Centres the row: two more choices and Resume make three buttons, at -180, 0 and 180.
    float x = -90 * float(more.size() - 1);
    for (PauseChoice& one : more) {
        // Resume is known by its empty action. This has to be read before the action is moved into
        // the button below.
        bool goesOn = !one.choose, home = std::string_view(one.icon) == "home";
        Object& button = addRoundButton(popup.panel, one.name, goesOn ? "green" : "blue", one.icon,
                                        [&pause, home, choose = std::move(one.choose)] {
                                            // Closing comes first, so that the chosen action no
                                            // longer finds time held by this popup.
                                            pause.close(0.2f, 0.5f);
                                            if (choose) home ? pressHome(choose) : choose();
                                        })
                             .at(x, -60);
        if (goesOn) takeBackKey(button);
        x += 180;
    }
    return pause;
}

void BackKey::everyFrame() {
    if (!pointer().keyDown(Key::Back) || leaving() || answered == game().steps) return;
    // The search goes on after a match, so the last key in effect answers, not the first.
    BackKey* top = nullptr;
    for (Object* root : game().roots())
        for (Behaviour* one : behavioursBelow(*root))
            if (auto* key = dynamic_cast<BackKey*>(one); key && key->does && key->inEffect()) top = key;
    if (!top) return;
    answered = game().steps; // it may hide this
    top->does();
}

void takeBackKey(Object& shown, Action does) {
    // Without an action of its own the key clicks the button. If there is no button either, `does`
    // stays empty and everyFrame passes over it.
    if (auto* button = shown.look<Button>(); button && !does) does = calling<&Button::click>(*button);
    shown.add<BackKey>([&](BackKey& key) { key.does = std::move(does); });
}

ExitQuestion& addExitPopup(Scene& scene) {
    ExitQuestion& exit = scene.child("ExitPopup").add<ExitQuestion>();
    Popup popup = addPopup(game().overlay(Layer::ExitPopup), "ExitPopup", "kit/panel-small", "Leave the game?");
    auto button = [&](const char* name, const char* picture, const char* label, float x, Action action) {
        addButton(popup.panel, name, picture, label, std::move(action)).at(x, -90).scaled(0.88f);
    };
    button("ExitYes", "kit/button-red", "Yes", -125, [] { game().quit(); });
    button("ExitNo", "kit/button-green", "No", 125, calling<&ExitQuestion::stay>(exit));
    // The answers above work through `exit`, which needs both of these before somebody can press.
    exit.popup = popup.whole;
    exit.panel = popup.panel;
    return exit;
}
