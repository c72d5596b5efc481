// Little animals on a leg. They go their ways until the laser hits them, and leave a splash.
#pragma once
#include "kit/steps.h"

namespace FootSurgery {
class Germ : public Behaviour { // its picture looks up, the way it walks
public:
    struct Stride {
        Vec2 to;          // where it walks, or with `turns` the degrees
        float time, wait; // until the next one, from its beginning
        bool turns = false;
    };
    std::vector<Stride> way; // round and round; without any it only pulses
    Ease ease = Ease::OutBack;
    std::string sound;
    Ref<Object> splash;

    void firstFrame() override { start<&Germ::live>(); }
    void die();

private:
    Routine live();
};
void floatHome(Object& animal); // in a bubble

// Lets one loose. Its splash is called "<name>Splash".
Germ& addGerm(Object& leg, const std::string& name, const Picture& picture, Vec2 place, std::vector<Germ::Stride> way = {});
} // namespace FootSurgery
