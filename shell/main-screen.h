// The main screen: its small buttons hop in, and Play leads to the hub.
#pragma once
#include "kit/popups.h"

class MainScreen : public Behaviour {
public:
    Ref<Object> rateButton, moreButton, musicButton, playButton;

    void firstFrame() override;

    void play(Ref<Object> button);
    void enter(const std::string& scene);
    void rate();
    void more();
    void switchMusic();

    Routine animateButtons();
    Routine hop(Ref<Object> button);

private:
    void showMusic();
    void open(std::string page);
    bool quiet = false, wasOff = false; // wasOff: when the screen opened
};

// Slides the play button into its place; then it begins to pulse.
class SlidesIn : public Behaviour {
public:
    Event called; // what the scene wants to happen when the main screen calls it in

    void activated() override { called(); }
    void slide(Ref<Object> button) { start<&SlidesIn::moveIn>(button); }
    Routine moveIn(Ref<Object> button);
};

class CallingButton : public Behaviour {
public:
    Ref<AudioSource> tune;
    bool loud = true;

    void activated() override;
    void beat() { start<&CallingButton::swell>(Ref(object)); }
    Routine swell(Ref<Object> button);
};
