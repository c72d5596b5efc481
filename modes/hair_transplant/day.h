// How a day is written. Each is a file in days/ with one entry for all patients whose day goes that way:
//
//     const HairDay wash({
//         .number = 3, .patients = {1, 2, 3}, .room = "rooms/clinic",
//         .steps = [](Stages& stages, const std::string& who) -> std::vector<StepEntry> {
//             addHead(stages.stage(0), who);             // pictures of a stage; the first to be seen is the first row's
//             return {
//                 onStage(0),                            // what follows is counted from there, and is seen with it
//                 visit({.tool = "Magnifier", ...}),
//                 onStage(1),                            // behind the curtain
//                 beam({.tool = "Laser", ...}),
//             };
//         },
//     });
//
// The scene is called "CH_2_3" for the third day of the second patient. The tray offers one tool after the other; with the
// player's last move the day is won, and all that follows comes by itself (end-of-day.h).
#pragma once
#include "department.h"
#include "kit/row-entry.h"
#include "kit/steps.h"

namespace HairTransplant {
// The places of a day, of which one is seen at a time.
class Stages : public Behaviour {
public:
    std::vector<Ref<Object>> scenes;
    int opens = -1, closes = -1;

    Object& stage(int number); // made when it is first asked for
    void change(int close, int open);

private:
    Routine changeNow();
};
StepEntry onStage(int number);

struct HairRow {
    int number{};
    std::vector<int> patients{};
    std::string room{};
    std::function<std::vector<StepEntry>(Stages& stages, const std::string& who)> steps{};
    bool special = false; // it pays, but isn't one of the patient's days

    std::string scene(int patient) const { return special ? "CH_Special" : Appointment{patient, number}.scene(); }
    void open(Scene& scene, int patient) const;
};
using HairDay = RowEntry<HairRow>;

// The patient's head, as large as the screen. Its parts have the names of their pictures in art/head.svg; what only comes later
// is there, but can't be seen (alpha 0).
enum Lies { OnPillow, InBasin };
Object& addHead(Object& stage, const std::string& who, Lies on = OnPillow);
void look(Object& head, const std::string& face); // "calm", "asleep", "sad" or "happy"
Object& addHeadFromBehind(Object& stage, const std::string& who);
void wearHair(Patient& patient, int day); // bald at the front, with the first hairs, or with all of them
} // namespace HairTransplant
