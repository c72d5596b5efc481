// The fat surgery: four patients, two operations each. What is known of the one who is treated, until the game is closed.
#pragma once
#include "shell/departments.h"
#include "shell/rotation.h"
#include <set>

class Treatment;

namespace FatSurgery {
inline const std::string selectionScene = "SelectionSceneFat";
constexpr int patients = 4;

namespace Progress {
inline Static<int> chosen{1};                // 1 to 4
inline Static<int> invited;                  // is treated as soon as the player comes; 0: he chooses
inline Static<int> nextLayout{1};            // how the fat lies in the next belly or arm, 1 to 4
inline Static<bool> bellyIsSlim;             // the belly is slim: now the arms
inline Static<bool> leftIsDone, rightIsDone; // the fat of that side is out
inline Static<std::set<int>> waitForArms;    // whose belly is slim: when they come again, they have their second operation
void beginAnew();                            // the next patient begins, with the check-up
void beginArms();                            // the second operation begins
} // namespace Progress

inline std::string healedKey(int number) { return "FatSurgeryHealed" + std::to_string(number); }
void tickIfHealed(Object& card, int number, Vec2 at, float size = 1);

std::string patientCalled(int number); // as in kit/patient.h
inline std::string cardOf(int number) { return "Character" + std::to_string(number); }
std::string patient(); // the one who is treated

// A small picture of the belly or arm that the camera looks into.
void showWhere(Scene& scene);

// The tools in the tray are pale until their turn. Whoever presses one of those sees it swell, but can't take it.
void lockIcons(Treatment& treatment);

// Gear, pause and Back key of a treatment. Home leads to the cards, and what was done is forgotten.
void furnishTreatment(Scene& scene);
void goHome(Routine onTheWay = Routine(nullptr));
} // namespace FatSurgery
