// The foot surgery has twelve levels: four operations, and eight pairs of legs.
#pragma once
#include "kit/preferences.h"
#include "shell/departments.h"

namespace FootSurgery {
inline const std::string selectionScene = "SelectionScene_FootSurgery";
inline const LevelKeys levelKeys{.department = "_Foot", .count = 12, .second = 2};
bool isWon(int level);

// What a level's card tells: the story, and a foot with its trouble. Whose leg it is, is left to chance.
struct Card {
    struct Trouble {
        Picture picture;
        Vec2 at;
        float size = 1;
    };
    std::string story{};
    std::vector<Trouble> troubles{};
    std::string foot = "foot"; // before an operation
};

// Gear, Back key and music of the cards and the operations, and those of the rooms in which legs are treated. One half's
// music silences the other's, and who switches it off in one has it off in both.
void furnishRoom(Scene& scene);
void furnishLegRoom(Scene& scene);
} // namespace FootSurgery
