// The levels beside the patients. Each is a table: who comes, what he tells, and which steps treat him. A new one is a
// file like boy.cpp; its steps are the kit's and those of steps.h.
#pragma once
#include "kit/instruments.h"
#include "kit/row-entry.h"
#include "kit/syringe.h"

namespace Injection {
// A picture of the patient's body.
struct Part {
    std::string name;
    std::string picture; // looked up when the level begins
    Vec2 at{};
    float opacity = 1; // without any, a step may bring it out
};

struct LevelRow {
    int number = 0;                                       // it is the scene "Injection 1", and so on
    std::string patient{};                                // as in kit/patient.h
    std::string complaint{};                              // what he says when he comes
    std::string name{}, dateOfBirth{}, history{}, task{}; // his file
    std::string room{};
    std::vector<Part> body{};
    Vec2 face{290, 590};       // the window in which his face is seen; 0 0: none
    bool checkUpFirst = false; // he sits there until `toTheBody`
    Tool::Grip grip = Tool::Anywhere;
    std::function<std::vector<StepEntry>()> steps{};

    std::string scene() const { return "Injection " + std::to_string(number); }
    void open(Scene& scene) const;
};
using LevelEntry = RowEntry<LevelRow>;
} // namespace Injection
