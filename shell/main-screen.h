// The main screen: its small buttons hop, Play slides in and calls, and leads to the hub.
#pragma once
#include "engine/particles.h"
#include "kit/leave.h"

class MainScreen : public Behaviour {
public:
    Ref<Object> rateButton, moreButton, musicButton, playButton;
    Event playComes;

    void firstFrame() override;
    void play();
    Routine follow(std::string page); // named in settings.txt
    void switchMusic();

private:
    Routine animateButtons();
    void showMusic();
    bool quiet = false, wasOff = false; // wasOff: when the screen opened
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
