// What the surgeons work with: rows for the operating room's tables.
#pragma once
#include "chest.h"
#include "department.h"

namespace Heart {
inline const std::string tools = "heart/tools/"; // their sheet

// A basket that slides in beside the patient. What it takes along is gone when it comes back. It is called "HandTray".
class HS_Handtray : public Behaviour {
public:
    Vec2 place;

    void BringTray() { object.show(); }
    void TuckIn(); // whoever sleeps in it, then it leaves
    void TrayBack();
    void activated() override;

private:
    Vec2 outside() const { return place + Vec2{place.x > 0 ? 500.0f : -600.0f, 0}; }
};
HS_Handtray& addHandTray(Object& view);

// Does the heart's work through four pipes, which hang on hoses.
class HS_HeartMachine : public HS_Handtray {
public:
    Ref<Object> screen; // its line

    StepEntry pipesIn(const std::vector<Spot>& sockets) const;
    static StepEntry pipesOut();        // each at a tap
    static Vec2 port(int number) { return {52 * float(number) - 130, 84}; }
    void heartbeat_start() { screen->show(); }
};
HS_HeartMachine& addHeartMachine(Object& view);

// A frame in the opening. Each turn of its wheel makes it wider, or narrower again once it is open.
class HS_Strecher : public PutStep {
public:
    static constexpr int turns = 5;
    Ref<Chest> chest;
    Ref<Object> body, side, handle; // the left half, the right one

    void OpenStrecher();
    void takeOut();

    static StepEntry use(Chest& chest);
    static StepEntry turn(); // at taps on its handle

private:
    void place(float wide, float seconds);
    int strecher_click = 0;
    bool isStrecherOpen = false;
};

// Pliers and scissors: their halves snap at each spot.
StepEntry HS_Pliers(const std::string& picture, float before, Visit row);
// The ribcage stays where it is put, as wide as it has to be there.
StepEntry HS_Skeleton(const std::string& name, const Spot& goal);
// A hook takes a side of something. A tap on it pulls that side out, so far from its place, or in again.
struct Pull {
    std::string tool{}, what{}, spots{}; // "Lung": there are a left and a right one
    float from = 0, to = 0;
};
StepEntry HS_Jhilri(const Pull& row);
StepEntry HS_Tongs(Chest& chest); // massage the new heart until it beats
StepEntry HS_Sew(Chest& chest, const Visit& row); // a stitch closes it further
StepEntry HS_Medicine();
StepEntry HS_Bandage();
} // namespace Heart
