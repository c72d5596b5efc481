// What trims, cuts, scrubs and washes a foot.
#pragma once
#include "latching.h"

namespace HyperFootCare {

// Takes off one hair after the other, and hums as long as it is held.
class Trimmer : public CareTool {
public:
    int TotalObjectCount = 0;
    float DeclayInParticals = 0.12f, AnimationTime = 0.05f; // seconds until a hair is gone, and of each picture
    Ref<Image> objectRender;

    void touched(Collider& other) override;
    void everyFrame() override;
    void deactivated() override { run(false); }

private:
    void run(bool on);
    Routine remove(Ref<Object> hair);
    bool running = false;
    double changedAt = 0;
};

// What is too long of a nail flies off.
class NailCutter : public CareTool {
public:
    float ForceOnX_Min = -260, ForceOnX_Max = 260, ForceOnY_Min = 350, ForceOnY_Max = 650; // canvas units a second
    int TotalCount = 0, CurrentCount = 0;
    float AnimationTime = 0.15f;
    Ref<Image> objectRender;

    void touched(Collider& other) override;

private:
    Routine snap();
};

// Turns its brush on dirty nails.
class NailScrubbingMachine : public CareTool {
public:
    int TotalCount = 0, CurrentCount = 0;
    Ref<Object> brushHead;

    void AnimationWork(bool play);
    void CheckMyCount();
    void everyFrame() override;
    void deactivated() override { AnimationWork(false); }

private:
    bool playing = false;
};

// The dirt of one nail, which goes where the brush has been.
class DrawLines : public Behaviour {
public:
    Ref<NailScrubbingMachine> Tool;
    float erSize = 65;
    float MargineThatCanLeft = 0.2f;
    Ref<Particles> Particle; // what comes off

    void firstFrame() override;
    void everyFrame() override;

private:
    bool Drawing = false;
    Vec2 lastPos;
};

// Each stroke over the dirt brings out foam.
class Soap : public CareTool {
public:
    std::vector<Ref<Object>> AvaliableObjets; // foam that is still to come
    Ref<Particles> particle;
    size_t NumberOfobjectsOpenPerHit = 2;
    float FadeIntensity = 0.1f, fadeLimitForSoap = 0.4f;

    void parted(Collider& other) override;
};

// Washes the foam away, and the dirt with it.
class WaterMachine : public CareTool {
public:
    Ref<Image> Gandagi; // the dirt
    Ref<CheckMyChildCountActive> foam;
    float fadeIntensity = 0.04f;
    Ref<Particles> particle;

    void touched(Collider& other) override;
    void parted(Collider&) override;
    void stopJet() { particle->stop(); }
};

Placed addTrimmer(Tray& tray, Object& foot);
Placed addNailCutter(Tray& tray, Object& foot);
Placed addScrubber(Tray& tray, Object& foot);
Placed addSoap(Tray& tray, Object& foot);
Placed addWater(Tray& tray, const Placed& soap); // on the same dirt

} // namespace HyperFootCare
