// The departments. Each introduces itself here, and the shell leads the player in and out without knowing any.
#pragma once
#include "kit/music.h"
#include "kit/picker.h"
#include "kit/row-entry.h"
#include "kit/sounds.h"

// Departments as stored keys and events name them. Those that came later are Other.
namespace ConstantsForMode {
enum ModesName { InjectionMode, DentistMode, EyeMode, FootMode, RunnerMode, HeartLineMode, ICU, Other };
} // namespace ConstantsForMode

// How the player comes to a department. Its selection asks that while it is built, and may name the choice that begins by itself.
enum class Came { ByChoice, ByTurn, ByPhone, ByNext, ByHome }; // ByTurn: the rotation has chosen for him
inline Static<Came> howHeCame;
inline Static<std::string> beginsWith;

// A department's page in the hub's book, and what it takes to go in.
struct HubPage {
    int place = 10;                                 // in the book, before the mini games
    std::string name{}, door{}, picture{}, words{}; // without a name it has none; the door is the button that leads in
    std::string key{};                              // stored as 1 once it is open; without one it always is
    int price = 0;                                  // until then, in "TotalCoins", which some levels and videos fill
    std::string event{};                            // reported when the player goes in
    float wait = 0.03f;                             // before he leaves the hub
    std::string list{};                       // the hub's panel with the department's levels; none: its selection is entered
    std::function<int()> next{};              // the level to which the panel points; otherwise the newest open one
    std::function<int()> reached{};           // the panel's levels stand on a way that winds up, and he has come to this one
    void (*paint)(Object& picture) = nullptr; // adds what moves on the picture
};

struct Department {
    ConstantsForMode::ModesName mode = ConstantsForMode::Other;
    std::string selection{};                       // the scene in which its levels are chosen
    std::string music{};                           // none: the hub's goes on
    std::vector<Switch> switches{{}};              // of its music
    EffectSwitches effects = usualSwitches;        // what silences its sounds
    std::string gear{};                            // the key that stores whether its gear is folded out, if it remembers
    std::function<std::vector<Choice>()> levels{}; // those that the hub lists
    HubPage page{};
    int turn = 0;                     // its place in the rotation, if it has one
    std::function<bool()> takeTurn{}; // leaves for a patient whom it chooses, unless it has none
    Action visited{};                 // learns that the hub's special customer comes; only one department has him
};

//     const DepartmentEntry eye({.mode = ConstantsForMode::EyeMode, .selection = "_SelectionScreen"});
using DepartmentEntry = RowEntry<Department>;
const Department* departmentWith(const std::string& selection);
std::string selectionOf(ConstantsForMode::ModesName mode); // or the hub
std::vector<const Department*> departmentsInBook();
std::vector<const Department*> departmentsInTurn();
inline Static<std::string> selectionHere; // of the scene that was furnished last

// What every scene of a department holds: the gear in the upper left corner, the question that the Back key asks, and
// the department's music. Home leads to the selection, and from there to the hub, unless the scene gives another way.
void furnish(Scene& scene, const std::string& selection, Action home = nullptr);
