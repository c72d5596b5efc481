// The open mouth that fills the screen in levels 2 to 8, and how a level says what is done in it. Each level is a file of
// its own, levels/level-N.cpp, with one entry:
//
//     const MouthLevel level4({
//         .number = 4, .who = "girl", .tools = 2,
//         .story = "Germs moved into Mia’s tooth.", .task = "Mend the tooth!",
//         .steps = [](Mouth& mouth) -> std::vector<StepEntry> {
//             mouth.tooth(3).image("Hole", "dentist/level-4/hole");   // moves with its tooth
//             return {
//                 step<DrillTool>("Drill", {.held = "dentist/level-4/drill"}, {{.on = "Tooth3"}}),
//                 spray({.tool = "Spray", .look = {.held = "dentist/level-4/spray"}, .spots = {{Mouth::tongue}}}),
//             };
//         },
//     });
//
// The level ends with its last step. What covers the mouth for a while is a close-up with a treatment of its own:
//     happens("Puzzle", [] { return lookCloser("PuzzleView", "dentist/level-5/board", 2, [](Object& view) {
//         return std::vector<StepEntry>{...}; }); })
#pragma once
#include "kit/row-entry.h"
#include "kit/steps.h"

namespace Dentist {
class Mouth : public Behaviour {
public:
    // Canvas units
    static constexpr Vec2 tongue{0, -90}, gum{0, 270}, dish{0, -425};
    static constexpr int teeth = 12;

    std::string who;
    Ref<Object> water, onTeeth; // in its floor; and what lies behind the lips, but before the teeth

    // 1 to 6 above, 7 to 12 below, from left to right; drawn upright, 3 and 4 are the front teeth. They are called
    // "Tooth1" and so on, which a spot may name as what it lies `on`.
    Object& tooth(int number) const;
    static Vec2 at(int tooth);
};
Mouth& addMouth(Object& parent, const std::string& who);

struct MouthRow {
    int number{};      // 2 to 8
    std::string who{}; // the patient
    int tools = 1;     // that lie in the tray
    std::string story{}, task{};
    std::function<std::vector<StepEntry>(Mouth&)> steps{}; // may change the mouth first
};
using MouthLevel = RowEntry<MouthRow>;
} // namespace Dentist
