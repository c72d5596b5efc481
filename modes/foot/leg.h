// How a level with legs is written. Each is a file of its own, legs/pins.cpp, with one entry:
//
//     const LegScene pins({
//         .number = 11, .name = "7-PinGameplay", .card = {"A sewing box fell down"},
//         .left = [](Object& leg) -> std::vector<StepEntry> {
//             return {tweezer(stuck(leg, "Pin", {splinters + "pin-1", splinters + "pin-2"}, {{0, 80}, {90, -60}}))};
//         },
//         .right = ...
//     });
//
// The pictures hang on the leg, whose middle is that of the screen, and go with it. When the left one is done the view slides
// over to the right one; the last step there wins the level. leg-steps.h has the steps that there are.
#pragma once
#include "department.h"
#include "kit/row-entry.h"
#include "kit/steps.h"

namespace FootSurgery {
struct LegRow {
    int number{}; // 5 to 12
    std::string name{};
    Card card{};
    std::function<std::vector<StepEntry>(Object&leg)> left{}, right{}; // without a right one, the left one is all
    bool isRandom = false;                                             // either may be the first
    std::function<void(Scene& scene, Treatment& last)> ends{};         // where no level is won

    std::string scene() const { return name; }
    void open(Scene& scene) const;
};
using LegScene = RowEntry<LegRow>;
std::vector<std::string> legScenes(); // in the order of their levels

// Who is treated. He sits beside the leg.
class LegPatient : public Behaviour {
public:
    static constexpr std::array<const char*, 4> characters{"woman", "lady", "man", "grandpa"};
    int number = 0;

    std::string who() const { return characters[size_t(number)]; }
    void says(const std::string& line);
};
LegPatient& patient(); // of this scene
int nextPatient();     // who will be treated: his foot is on the cards, too
} // namespace FootSurgery
