// The levels made of processes. Each is a table: who comes, what he tells, and which tools treat him, one
// after the other. A new one is a file like boy.cpp; the tools that a table may name stand in steps.h.
#pragma once
#include "engine/game.h"

namespace Injection {
class Tool;

enum class MovementType {
    FingerPotion,         // a tool comes under the finger
    ReleventFingerPostion // it moves as the finger does, from where it is
};

using PictureName = std::string; // the picture itself is looked up when the level begins

// A row of the table. The tool "Swab" is brought to the "SwabSpot"; a second one is called "Swab2".
struct Step {
    std::string name;
    std::function<void(Tool&)> place; // without it, the tool of this name has its turn again
};
inline Step again(std::string name) { return {std::move(name), {}}; }

struct Process {
    std::string Name;
    std::vector<Step> Tools_;
};

// A picture of the patient's body.
struct Part {
    std::string name;
    PictureName picture;
    Vec2 at{};
    float opacity = 1; // without any, a step may bring it out
};

struct Level {
    int number;                                   // it is the scene "Injection 1", and so on
    std::string patient;                          // as in shell/patient.h
    std::string LevelDescription;                 // what he says when he comes
    std::string name, dateOfBirth, history, task; // his file
    PictureName room;
    std::vector<Part> body;
    Vec2 face{290, 575}; // the window in which his face is seen; 0 0: none
    MovementType movementType = MovementType::FingerPotion;
    std::vector<Process> ProcessSequence_;
};

struct LevelEntry {
    explicit LevelEntry(Level level);
};
} // namespace Injection
