// What the doctor finds out: air, heartbeat, temperature and blood pressure.
#include "angina.h"
#include "department.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "kit/decorations.h"
#include "kit/sounds.h"
#include "slow-down.h"

namespace Heart {
constexpr float holdTime = 2; // that mask and stethoscope have to be kept on him

std::vector<StepEntry> oxygen(const Clinic& clinic) {
    Spot face{.at = clinic.mouth, .name = "OxygenCollider"};
    return {mask({.spot = face, .seconds = 3.5f, .breath = "breath-with-oxygen"}).kept(holdTime)};
}

std::vector<StepEntry> heartbeat(const Clinic& clinic) {
    Spot heart{.at = clinic.chest, .size = 0.8f, .name = "StethCollider"};
    return {stethoscope({.spot = heart, .monitor = {205, -400}}).kept(holdTime).done([] { patientSpeaks(Mood::Doubtful); })};
}

// ---- Two electrodes, and the machine that draws what they hear

class ElectrodeStep : public PutStep {
public:
    Ref<Object> machine; // if this is the last one

    // The left electrode has no machine and ends after the base work. The right one then connects
    // both, so the left must already be in place with its tool still held; the trays therefore
    // list left before right.
    Routine work() override {
        co_await PutStep::work();
        if (!machine) co_return;
        machine->show();
        for (const char* name : {"LeftElectrode", "RightElectrode"}) {
            // Both sockets lie on the same spot, so the two hoses leave the machine together and
            // part on the way to the electrodes.
            Object& socket = machine->child("Socket").at(-60, -182).turned(180);
            addHose(socket, *findObject(name)->get<Tool>().held, {21, -75}, {60, -200}, rgb(0x34507a), rgb(0x6f8fb4));
        }
        playSound("popup-woosh"), playSound("heartbeat");
        co_await seconds(0.6f);
    }
};

static Object& addMachine(Step& step) {
    Object& machine = addHeartMonitor(step, {270, 395}).scaled(0.6f);
    machine["Health1"].at(-40, -63), machine["Health2"].at(20, -141);
    return machine;
}

// The tool names chosen here are those that `work` looks up, so they have to change together. The
// two places share one height, 150 to one side of the chest point and 72 to the other.
static StepEntry electrode(const Clinic& clinic, bool second) {
    Vec2 place = clinic.chest + (second ? Vec2{72, 40} : Vec2{-150, 40});
    Put row{.tool = second ? "RightElectrode" : "LeftElectrode",
            .look = {.held = "heart/angina/electrode", .sizeInTray = 0.9f},
            .spots = {{.at = place, .size = 0.6f, .name = second ? "RightCollider" : "LeftCollider"}},
            .sound = "mask-attached"};
    return step<ElectrodeStep>(row,
                               [second](ElectrodeStep& step) {
                                   // `second` is captured by value, so this may run after
                                   // `electrode` has returned.
                                   if (second) step.machine = addMachine(step);
                               })
        .kept(0.3f);
}
std::vector<StepEntry> leftElectrode(const Clinic& clinic) { return {electrode(clinic, false)}; }
std::vector<StepEntry> rightElectrode(const Clinic& clinic) { return {electrode(clinic, true)}; }

// ---- Temperature and pressure

std::vector<StepEntry> temperature(const Clinic& clinic) {
    Thermometer row{.spot = {.at = clinic.mouth, .size = 0.8f, .name = "ThermCollider"},
                    .readout = {270, -90},
                    .tells = true,
                    .from = 90,
                    .finds = {99, 99}};
    // Levels 2 and 3 keep the 99 from above. Level 1 replaces it with 104 and adds a report that
    // ignores the measured number, so its words have to agree with what is set here.
    if (clinic.level == 1) {
        row.finds = {104, 104};
        row.measured = [](int) {
            return tell({.name = "Report", .title = "It's a fever!", .words = "Medicine will help!", .more = [](Object& panel) {
                             panel.at(0, -270);
                         }}); // below the face
        };
    }
    return {thermometer(row)};
}

// Plays a sound only when a press counted. With 6 presses, going from 2 to 3 plays the check sound
// and from 5 to 6 the maximum; a count that stays the same is silent.
static int calmAndHeard(int before, int all) {
    int now = calmPresses(before, all);
    if (now > before) playSound(now == all ? "pressure-maximum" : "pressure-check-emotion");
    return now;
}
std::vector<StepEntry> bloodPressure(const Clinic& clinic) {
    return {cuff({.spot = {.at = clinic.arm, .size = 0.8f, .name = "BPCollider"}, .presses = 6, .counts = calmAndHeard})};
}
} // namespace Heart
