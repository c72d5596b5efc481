// An empty scene for tests, and time that passes when it is told to.
#pragma once
#include "engine/game.h"
#include <gtest/gtest.h>

class Stage : public testing::Test {
protected:
    Stage() {
        clearLog();
        store().set("AdsOff", 1);
        run.begin("Stage");
        step();
    }
    void step(int times = 1) {
        for (int i = 0; i < times; i++) run.step();
    }
    void pass(float seconds) { step(int(std::lround(seconds / stepLength))); }

    Game run{{}, 1};
    Scene& scene() { return *run.scene; }
};
