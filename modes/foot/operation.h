// How an operation is written. Each is a file of its own, operations/workshop.cpp, with one entry:
//
//     const Operation workshop({
//         .number = 1, .name = "Gameplay1_FootSurgery", .who = "boy",
//         .card = {"Barefoot through the workshop"},
//         .steps = [](Object& foot) -> std::vector<StepEntry> {
//             foot.image("Swelling", onSkin + "swelling").at(bigToe); // what troubles it
//             return {rub({...}), put({...})};
//         },
//     });
//
// The foot fills the screen, its toes point down. The last step wins the level.
#pragma once
#include "department.h"
#include "kit/row-entry.h"
#include "leg-steps.h"

namespace FootSurgery {
constexpr Vec2 bigToe{-160, -300};

struct OperationRow {
    int number{};
    std::string name{}, who{};
    Card card{};
    std::function<std::vector<StepEntry>(Object& foot)> steps{};
    std::string leadsTo{}; // another scene, in which the level goes on
    bool asleep = false;   // whoever is cut
    bool draped = false;   // a cloth leaves only the foot in sight

    std::string scene() const { return name; }
    void open(Scene& scene) const;
};
using Operation = RowEntry<OperationRow>;

// What several operations have.
void jerk(bool hurts); // of the foot, as something comes out; the patient cries, or is glad that it is gone
StepEntry pullOut(const std::string& tweezers, const Spots& pieces, const Action& picked = nullptr); // onto a dish
StepEntry staple(const std::string& cut, int staples, float length, bool upright = false);           // from end to end
} // namespace FootSurgery
