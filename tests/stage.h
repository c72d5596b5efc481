// An empty scene for tests, time that passes when it is told to, and a witness of what happens.
#pragma once
#include "engine/game.h"
#include <gtest/gtest.h>

// What was noted since the last question, as in "Cup created, Cup activated".
inline std::string notes;
inline void note(const std::string& text) { notes += (notes.empty() ? "" : ", ") + text; }
inline std::string told() { return std::exchange(notes, ""); }

class Stage : public testing::Test {
protected:
    Stage() {
        clearLog();
        store().set("AdsOff", 1);
        run.begin("Stage");
        step();
        told();
    }
    // Changes to a scene that holds what `build` places.
    void play(std::function<void(Scene&)> build) {
        SceneEntry("Played", std::move(build));
        run.load("Played");
        step();
    }
    void step(int times = 1) {
        for (int i = 0; i < times; i++) run.step();
    }
    void pass(float seconds) { step(int(std::lround(seconds / stepLength))); }

    Game run{{}, 1};
    Scene& scene() { return *run.scene; }
};

// Notes what happens to its object, and does there what a test wants.
class Witness : public Behaviour {
public:
    std::map<std::string, std::function<void()>> on;

    void created() override { happens("created"); }
    void activated() override { happens("activated"); }
    void firstFrame() override { happens("first frame"); }
    void everyFrame() override { act("every frame"); }
    void lateFrame() override { act("late frame"); }
    void deactivated() override { happens("deactivated"); }
    void destroyed() override { happens("destroyed"); }

private:
    void happens(const std::string& what) { note(object.name + ' ' + what), act(what); }
    void act(const std::string& what) {
        if (auto wish = on.find(what); wish != on.end()) wish->second();
    }
};
