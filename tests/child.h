// A child that can't read: its finger follows the hand of the hint, it presses the brightest button, and wins every level with
// that.
#pragma once
#include "engine/script.h"
#include "engine/widgets.h"
#include "kit/hint.h"
#include <random>

class Child {
public:
    explicit Child(unsigned seed) : chance(seed) {}

    // Whether the level's end has come.
    bool won() {
        for (const char* next : {"LevelNext", "FinishNext", "RewardNext", "NoThanks", "LevelComplete", "FinishPop"})
            if (!end && findInSight(next)) end = true;
        return end;
    }
    void move() {
        const Hint::Showing& shown = hint().shown;
        if (Ref<Object> ring = findInSight("Ring"); ring && shown.kind == Hint::Lead) return carry(ring);
        if (Ref<Object> finger = findInSight("TapHere"); finger && shown.kind == Hint::Tap)
            return tap(shown, toCanvas(*finger, finger->worldPosition()));
        if (findInSight("Arrow") && shown.kind == Hint::Pull) return pull(shown);
        if (findInSight("Hand") && shown.kind == Hint::Rub) return rub(shown);
        if (Ref<Object> button = brightButton()) {
            touch(toCanvas(*button, button->worldPosition()));
            return wait(0.5f);
        }
        wait(0.2f), idle += 0.2f;
    }
    // Lets go of the tool that it is led to take, so far beside the ring. Whether there was one.
    bool dropBeside(Vec2 aside) {
        if (!findInSight("Ring") || hint().shown.kind != Hint::Lead) return false;
        step(hint().start, false), step(at, true);
        glide({6, 6});
        Vec2 goal = hint().end + aside;
        glide(goal - at);
        step(at, false);
        wait(1);
        return true;
    }
    // What it does in between: presses and drags anywhere, asks for the way out and stays, looks out of the window.
    void dally() {
        float left = idle;
        int what = random(0, 8);
        if (what == 0) {
            pointer().feedKey(Key::Back, true), game().step();
            pointer().feedKey(Key::Back, false), wait(0.5f);
            if (Ref<Object> no = findInSight("ExitNo")) touch(toCanvas(*no, no->worldPosition()));
        } else if (what == 1) {
            wait(float(random(0, 5)));
        } else {
            Vec2 from = anywhere();
            step(from, false), step(from, true);
            if (what > 4) glide(anywhere() - from);
            wait(float(random(0, 4)) / 10, true);
            step(at, false);
        }
        idle = left;
        wait(float(random(0, 8)) / 10);
    }
    float restless = 0; // how often it lets go of a tool half way, 0 to 1
    float idle = 0;     // seconds without knowing what to do, since the last move

private:
    int random(int from, int before) { return std::uniform_int_distribution(from, before - 1)(chance); }
    // But for the corner from which Home would lead away.
    Vec2 anywhere() {
        for (;;)
            if (Vec2 place(float(random(-390, 390)), float(random(-700, 620))); place.x > -180 || place.y < 330) return place;
    }
    void step(Vec2 finger, bool down) {
        at = finger;
        pointer().feed(finger, down);
        game().step();
        if (game().steps % 12 == 0) won(); // it may go on to the next level by chance
    }
    void wait(float seconds, bool down = false) {
        for (int i = 0; i < int(seconds / stepLength); i++) step(at, down);
    }
    void touch(Vec2 place, float seconds = 0.1f) {
        idle = 0;
        step(place, false), step(place, true);
        wait(seconds, true);
        step(place, false);
    }
    void glide(Vec2 way) {
        int steps = std::max(1, int(way.length() / 12));
        for (int i = 0; i < steps; i++) step(at + way / float(steps), true);
    }
    static Vec2 place(const Object& object) {
        auto* collider = object.look<Collider>();
        return toCanvas(object, collider ? collider->shape().bounds.centre() : object.worldPosition());
    }

    void tap(const Hint::Showing& shown, Vec2 there) {
        Hint::Press press = shown.press; // the touch may lead to another scene
        touch(there, press == Hint::Hold || press == Hint::Push ? 2.5f : 0.1f);
        wait(press == Hint::Often ? 0.35f : 0.6f);
    }
    void pull(const Hint::Showing& shown) {
        idle = 0;
        Vec2 way = shown.way * (260 / std::max(1.0f, shown.way.length()));
        step(place(*shown.to), false), step(at, true);
        glide(way);
        step(at, false);
        wait(0.3f);
    }
    void rub(const Hint::Showing& shown) {
        idle = 0;
        step(place(*shown.to), false), step(at, true);
        for (float way : {130.0f, -260.0f, 260.0f, -130.0f}) glide({way, 0});
        step(at, false);
        wait(0.3f);
    }
    // Takes the tool where the hand takes it, and does the same there for as long as the ring stays.
    void carry(Ref<Object> ring) {
        idle = 0;
        const Hint::Showing& shown = hint().shown;
        Ref<Object> goal = shown.to;
        step(hint().start, false), step(at, true);
        glide({6, 6});
        float patience = float(random(0, 1000)) < restless * 1000 ? float(random(1, 12)) / 10 : 12;
        float there = 0, unsure = 0; // seconds
        for (float time = 0; ring && time < patience && unsure < (there > 0 ? 2 : 0.1f); time += 0.1f) {
            if (!ring->inScene() || shown.kind != Hint::Lead) {
                wait(0.1f, true), unsure += 0.1f; // perhaps it works already
                continue;
            }
            if (shown.to != goal && there > 0) break;
            goal = shown.to, unsure = 0;
            Vec2 way = hint().end - at;
            if (way.length() > 25) {
                glide(way);
                continue;
            }
            there += 0.1f;
            if (shown.gesture == Hint::Lay) break;
            if (shown.gesture == Hint::Stay) wait(0.1f, true);
            else glide({40, 70}), glide({-80, -140}), glide({40, 70});
        }
        step(at, false);
        wait(0.6f);
    }
    // In a popup there is one.
    static Ref<Object> brightButton() {
        Ref<Object> found;
        for (Object* root : game().roots())
            for (Behaviour* one : behavioursBelow(*root))
                if (auto* button = dynamic_cast<Button*>(one); button && button->interactable && inSight(button->object))
                    if (auto* image = button->object.look<Image>(); image && image->picture.name() == "kit/button-green")
                        found = button->object;
        return found;
    }

    bool end = false;
    Vec2 at{0, -700};
    std::mt19937 chance;
};
