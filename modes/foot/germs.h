// Little animals on a leg. They go their ways until the laser hits them, and leave a splash.
#pragma once
#include "kit/steps.h"

namespace FootSurgery_Module {
class GermActor : public Behaviour { // its picture looks up, the way it walks
public:
    std::string sound;
    struct Stride {
        bool turns;      // on the spot, or it walks
        Vec2 to;         // or the degrees
        float time, wait; // until the next one, from its beginning
    };

    void firstFrame() override;
    virtual void StopAnimation();
    virtual Routine live() = 0;

protected:
    Routine goRound(Vec2 from, std::vector<Stride> way); // from there its places are counted
};

// Both go round and round.
class AntAnimationScript : public GermActor {
public:
    Routine live() override;
};
class LobsterAnimationScript : public GermActor {
public:
    Routine live() override;
    void StopAnimation() override;
};
// It only pulses.
class EarthWormAnimationScript : public GermActor {
public:
    Routine live() override;
    void StopAnimation() override;
};

// Goes from place to place, each time after a wait.
class GermsAnimationScript_Velmarro : public GermActor {
public:
    struct Way {
        float wait, time;
        Vec2 to;
    };
    std::vector<Way> ways;

    Routine live() override;
};

// Makes an end of it.
class GermsKillController : public Behaviour {
public:
    Ref<Object> GO_GermSplashImage;

    void KillGerm();
};
// Lets an animal loose. Its splash is called "<name>Splash".
Object& addGerm(Object& leg, const std::string& name, const Picture& picture, Vec2 place);
} // namespace FootSurgery_Module
