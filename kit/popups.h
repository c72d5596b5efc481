// Popups that stop the time: pausing, quitting, and the question that the Back key asks.
#pragma once
#include "leave.h"

// Its panel grows when it opens and shrinks when it closes. Time stands still meanwhile, and goes on when the last
// such popup has closed.
class PausingPopup : public Behaviour {
public:
    Ref<Object> popup, panel; // the whole with its dark layer, and what grows

    void open(float seconds, float timeStopsAfter = 0);
    void close(float seconds, float goneAfter);

protected:
    HoldsTime& hold(); // enabled as long as it stands

private:
    Routine stand(float after);
    Routine vanish(float after);
};

// As long as this is shown, the Back key does something else than ask: what closes the popup on top, or nothing.
class BackKey : public Behaviour {
public:
    Action does;

    static bool taken() { return count > 0 || answered == game().steps; }
    void activated() override { count = count + 1; }
    void deactivated() override { count = count - 1; }
    void everyFrame() override;

private:
    static inline Static<int> count;
    static inline Static<long> answered; // in this step
};

// The Back key's question. It is not asked while scenes change, nor in a scene's first seconds.
class ExitQuestion : public PausingPopup {
public:
    void firstFrame() override { later<&ExitQuestion::listen>(3); }
    void everyFrame() override {
        if (!pointer().keyDown(Key::Back) || !answers || leaving()) return;
        if (hold().enabled) stay();
        else if (popup->shown() || !BackKey::taken()) ask();
    }
    void ask() { open(0.2f); }
    void stay() { close(0.2f, 0.21f); }
    void listen() { answers = true; }

private:
    bool answers = false;
};

// Places a pause button, and the panel that it opens: Resume, and what else is given, such as Home. Time goes on first.
struct PauseChoice {
    const char *name, *icon;
    Action choose;
};
PausingPopup& addPause(Scene& scene, Vec2 place, std::vector<PauseChoice> more);

// Places the exit popup of a scene, above everything but advertisements.
ExitQuestion& addExitPopup(Scene& scene);
