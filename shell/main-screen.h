// The main screen: its small buttons hop in, and Play leads to the hub.
#pragma once
#include "engine/particles.h"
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

// Lets two kinds of things fall by turns, from anywhere along the top of the screen.
class ItemSpawner : public Behaviour {
public:
    std::vector<std::function<void(Object&)>> items; // builds one; it leaves by itself
    float pause = 0.8f;                              // between two pairs

    void firstFrame() override { start<&ItemSpawner::spawnAll>(); }
    void everyFrame() override {
        if (pointer().developerKey(Key::A)) start<&ItemSpawner::spawnPair>();
    }
    Routine spawnAll();
    Routine spawnPair();
};

// Particles wherever the finger comes down.
class ParticleOnTap : public Behaviour {
public:
    void everyFrame() override {
        if (pointer().wentDown) object.get<Particles>().playAt(pointer().worldPosition());
    }
};

// Shows a part of itself as long as it is pressed.
class ShowsWhilePressed : public Behaviour {
public:
    Ref<Object> part;

    void pressed() override { part->show(); }
    void released() override { part->hide(); }
};

// Keeps the line of its object on a row of joints, wherever they go.
class JointedLine : public Behaviour {
public:
    std::vector<Ref<Object>> joints;

    void lateFrame() override;
};
