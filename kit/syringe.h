// Syringes: what is drawn up from a vial or out of a vein, and emptied somewhere else.
#pragma once
#include "steps.h"

// The layers of a syringe on its tool. They share a frame, in which the needle's tip is the point "tip".
class Syringe {
public:
    Ref<Object> plunger, fluid, needle, handle; // handle: where the finger takes the plunger
    Picture content;

    Syringe() = default;
    Syringe(Object& held, const Picture& content); // `held` shows the back of the barrel
    void fill(float amount, float seconds = 0);
    void pierce(float deep, float seconds = 0); // so much of the needle is under the skin
};
inline const ToolLook syringeLook{.held = "syringe/barrel-back", .sizeInTray = 0.45f, .turned = 45};

// The player moves the plunger: he pulls or pushes it along, presses it so many times, or holds it. The hint shows one.
enum class Plunger { ByPull, ByPress };

struct Syringing {
    std::string tool = "Syringe";
    ToolLook look = syringeLook;
    Spots spots{};
    bool inOrder = false;
    Picture content = "syringe/fluid";
    float from = 1, to = 0; // how full it is before and after
    Plunger plunger = Plunger::ByPull;
    int presses = 5;
    float seconds = 0; // that it takes at least, however quick the player is
    CountPresses counts = oneMore;
    float depth = 45;                             // of the needle in the skin; 0: it only stands there
    Picture leaves{};                             // a mark there
    Picture swelling{};                           // comes under the skin and goes again
    std::string under{};                          // a part of the body that is seen as long as the step lasts
    Action moves{};                               // as soon as the plunger does, at each spot
    std::string enters{}, flows = "syringe-fill"; // sounds: where it comes to rest, and of the plunger
};
class SyringeStep : public Step {
public:
    Syringing row;
    Syringe syringe;

    SyringeStep() { wish.sweeps = true; }
    void use(const Syringing& given);
    void begin() override;
    Routine byHand() override;
    Routine work() override;
    virtual Routine pierced() { co_return; }            // before the plunger moves,
    virtual Routine emptied() { co_return; }            // and after
    virtual Routine plunge();                           // what moves it
    virtual void drawn(float part);                     // so much of its way
    virtual float refilled() const { return row.from; } // how full it is for the next place

private:
    std::optional<Hand::Pull> plunging; // since the needle has come
};
StepEntry syringe(Syringing row);
