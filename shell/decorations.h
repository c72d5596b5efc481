// What moves by itself on the main screen, in the hub and after a level.
#pragma once
#include "engine/particles.h"
#include "engine/tween-components.h"
#include "engine/widgets.h"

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

// Turns when the player flicks it sideways, and comes to rest by itself.
class Spinner : public Behaviour {
public:
    float speed = 0; // degrees a second

    void everyFrame() override;

private:
    float fingerWas = 0;
    double nextLook = 0; // at the finger
};

// A button that swells, swings a few times, and begins again.
class SwingingButton : public Behaviour {
public:
    float degrees = 0, swingTime = 1; // how far it swings; each way takes half the time
    int swingsEach = 1;
    bool loop = true;
    Vec2 swollen;
    float swellTime = 1, rest = 0;

    void created() override { goOn(); }
    void goOn(); // goes on after the movement in which it was stopped
    void hold();

private:
    Routine swing();
    float nextMove();

    int move = 0, swings = 0;
    Vec2 startSize;
    float startRotation = 0;
};

// A gleam that passes over a button or a bar now and then, within `size` or a circle.
class Gleam : public Behaviour {
public:
    float firstAfter = 0;
    Ref<Image> light;
    float reach = 0; // how far from the middle it is out of sight

    void activated() override { start<&Gleam::pass>(); }

private:
    Routine pass();
};
Gleam& addGleam(Object& parent, Vec2 size);
Gleam& addRoundGleam(Object& parent, float radius);

// How well it was done, from 1 to 7: a bar that fills step by step. Also the lowest mark is a fifth of it.
class MarkBar : public Behaviour {
public:
    Ref<Image> filling;
    void give(int mark);
    void clear();

private:
    Routine fill(int mark);
};
MarkBar& addMarkBar(Object& parent, const std::string& name, const std::string& words, const Picture& sign);

// An image that fills, and the buttons that can be pressed once it is full.
class FillsUp : public Behaviour {
public:
    Ref<Image> image;
    std::vector<Ref<Button>> buttons;
    float duration = 1; // 1 takes a hundred steps

    void created() override { begin(); }
    void begin();

private:
    Routine fill();
};

// A number that counts up or down.
class Counter : public Behaviour {
public:
    float duration = 1;

    void countOnTo(int next); // from where it was going

private:
    Routine count(int from, int to);
    int goal = 0;
};

// Scrolls its view up to a point, as if to show what there is.
class ScrollsUp : public Behaviour {
public:
    float to = 0; // 0 is the bottom, 1 the top

    void firstFrame() override { start<&ScrollsUp::scroll>(); }

private:
    Routine scroll();
};

// The way up to the current level: what was walked lies there, and its last piece is opened before the player's eyes.
class WalkedWay : public Behaviour {
public:
    struct Piece {
        Ref<PositionTween> path; // slides into its place at 0, 0
        Ref<Object> bed;         // shown as soon as the piece opens
    };
    std::vector<Piece> pieces; // each from one level to the next
    int level = 0;             // the current one, counted from 1

    void firstFrame() override;
};

// Over and on the panel of a won level.
Object& addCheeringNurse(Object& parent);
Object& addWellDone(Object& panel);
