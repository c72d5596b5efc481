// What the surgeons work with: rows for the operating room's tables.
#pragma once
#include "chest.h"
#include "department.h"

namespace Heart {
inline const std::string tools = "heart/tools/"; // their sheet

// A steel tray that slides in beside the patient. What it takes along is gone when it comes back. It is called "HandTray".
class HandTray : public Behaviour {
public:
    Vec2 place;

    void comes() { object.show(); }
    void goes();
    void activated() override;

private:
    Vec2 outside() const { return place + Vec2{place.x > 0 ? 500.0f : -600.0f, 0}; }
};
HandTray& addHandTray(Object& view);

// Several tools, each of which fits any place and stays there.
class FitsAnywhere : public AnyToolStep {
    Routine work() override;
    Routine putAway() override { co_return; }
};

// Does the heart's work through four pipes, which hang on hoses.
class HeartMachine : public HandTray {
public:
    Ref<Object> screen; // its line

    StepEntry pipesIn(const Spots& sockets) const;
    static StepEntry pipesOut(bool flyAway = false); // each at a tap
    static Vec2 port(int number) { return {52 * float(number) - 130, 84}; }
    void beats() { screen->show(); }
};
HeartMachine& addHeartMachine(Object& view);

// Holds the opening wide. Each turn of its handle makes it wider, or narrower again once it is open.
class Spreader : public PutStep {
public:
    static constexpr int turns = 5;
    Ref<Chest> chest;
    Ref<Object> body, side, handle; // the left half, the right one

    void turnHandle();
    void takeOut();

    static StepEntry use(Chest& chest);
    static StepEntry winds(); // at taps on its handle

private:
    void place(float wide, float seconds);
    int turned = 0;
    bool isOpen = false;
};

StepEntry cutRibs();
// The ribcage stays where it is put.
StepEntry ribcage(const std::string& name, const Spot& goal);
// A hook takes a side of something. The player pulls that side out with it, so far from its place, or in again; a tap does it,
// too.
struct Pull {
    std::string tool{}, what{}, spots{}; // "Lung": there are a left and a right one
    float from = 0, to = 0;
};
StepEntry hook(const Pull& row);
StepEntry massage(Chest& chest);                   // massage the new heart until it beats
StepEntry clips(const Spots& joints);              // hold the ribs together
StepEntry sewSkin(Chest& chest, const Visit& row); // a stitch closes it further
StepEntry antiseptic();
StepEntry bandageChest(Chest& chest);
} // namespace Heart
