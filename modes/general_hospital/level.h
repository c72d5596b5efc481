// How a level of this department is written. Each is a file of its own, levels/knee.cpp, with one entry:
//
//     const HospitalLevel knee({
//         .number = 7, .name = "Knee_Genral", .room = "rooms/surgery", .who = "lady",
//         .about = "general_hospital/stories/skate", .patient = "My skates are fast!", .nurse = "Let's see your knee!",
//         .steps = [](Object& body) -> std::vector<StepEntry> {
//             body.image("Knee", art + "knee");                 // a close-up over the room, as large as the screen,
//             body.image("Blood", art + "blood").at(0, 120);    // and what troubles it
//             return {
//                 rub({.tool = "KneeCotton", .look = {.held = tools + "cotton"}, .spots = {{.at = {0, 120}, .clears = "Blood"}},
//                      .soils = tools + "soil-juice"}),
//                 threePuffs({.tool = "Spray", .spots = {{.at = {0, 120}, .name = "Cut"}}}),
//             };
//         },
//     });
//
// Its patient and the nurse say a line, then
// the tray offers one tool after the other. With the last one the next level opens, and all the rest follows by itself.
// steps.h has the steps that several levels share.
#pragma once
#include "kit/row-entry.h"
#include "kit/steps.h"

namespace GeneralHospital {
struct HospitalRow {
    int number{}; // 1 to 8
    std::string name{};
    std::string room{}, who{};      // his room and his name among the patients
    Picture about{};                // what has happened to him, for who can't read
    std::string patient{}, nurse{}; // what they say
    struct Seen {                   // What troubles the close-up is also on the whole patient,
        Names parts{};
        Vec2 from{}, to{}; // so that this point of the close-up lies there, from his mouth
        float size = 1;
    } seen{};
    Picture carries{}; // hangs over his arm as he comes
    std::function<std::vector<StepEntry>(Object& body)> steps{};

    std::string scene() const { return name; }
    void open(Scene& scene) const;
};
using HospitalLevel = RowEntry<HospitalRow>;
void showTroubles(Patient& patient, const HospitalRow& level, Object& body); // as long as they aren't treated
} // namespace GeneralHospital
