/*
 * Looks departments up in their common list, gives their scenes the same furniture, and receives
 * the player in each loaded scene. Reception reads howHeCame and beginsWith, lets the rotation end
 * or go on, and has a Picker press the named choice. Both values are used up there, so whoever
 * sends the player on must set them anew each time.
 */
#include "departments.h"
#include "kit/gear.h"
#include "kit/popups.h"
#include "kit/sounds.h"
#include "rotation.h"
#include "scene-loader.h"

const Department* departmentWith(const std::string& selection) {
    for (auto& one : DepartmentEntry::all())
        if (one.selection == selection) return &one;
    return nullptr;
}

std::string selectionOf(ConstantsForMode::ModesName mode) {
    // Several departments may share Other, so it identifies none of them and leads to the hub.
    for (auto& one : DepartmentEntry::all())
        if (mode != ConstantsForMode::Other && one.mode == mode) return one.selection;
    return "ModeSelection";
}

static std::vector<const Department*> inOrder(int (*place)(const Department&)) { // those that have one
    std::vector<const Department*> found;
    for (auto& one : DepartmentEntry::all())
        if (place(one)) found.push_back(&one);
    // Equal places are ordered by the selection's name, so the result does not depend on the order
    // of the entries.
    std::ranges::sort(found, {}, [=](auto* one) { return std::pair(place(*one), one->selection); });
    return found;
}
std::vector<const Department*> departmentsInBook() {
    return inOrder([](auto& one) { return one.page.name.empty() ? 0 : one.page.place; });
}
std::vector<const Department*> departmentsInTurn() {
    return inOrder([](auto& one) { return one.turn; });
}

void furnish(Scene& scene, const std::string& selection, Action home) {
    selectionHere = selection;
    if (!sceneExists(selection)) logError("There is no selection '" + selection + "' to go home to");
    const Department* department = departmentWith(selection);
    if (department && !department->music.empty()) Music::play(department->music, department->switches);
    if (department) scene.add<HasEffectSwitches>([&](auto& one) { one.own = department->effects; });
    bool here = game().sceneName == selection;
    if (!home) {
        home = [goal = here ? "ModeSelection" : selection] {
            leaveFor(goal, loadingPanel(), bannerAndBreak(1, 2, AdPlacement::LoadingScene2));
        };
    }
    // The button takes a copy of `home`, so this must come before addGear, into which `home` is
    // moved.
    if (here && !scene.find("Back"))
        addRoundButton(scene, "Back", "blue", "back", [home] { playSound("button-tap"), home(); }).at(335, 645).scaled(0.8f);
    Gear& gear = addGear(scene, std::move(home));
    if (department) gear.key = department->gear;
    addExitPopup(scene);
}

// Whoever left a level by Next finds the next one begun: of the department, or of the rotation if that had chosen it.
class Reception : public Behaviour {
public:
    void sceneLoaded() override {
        const Department* department = departmentWith(game().sceneName);
        bool next = howHeCame == Came::ByNext, chooses = department || game().sceneName == "ModeSelection";
        // Coming to a selection or the hub in any way but by Next or by turn ends the rotation.
        if (chooses && !next && howHeCame != Came::ByTurn) Rotation::rotates = false;
        std::string name = std::exchange(*beginsWith, "");
        if (department && next && name.empty() && Rotation::rotates) later<&Reception::goOn>(0);
        if (name.empty()) howHeCame = Came::ByChoice;
        else later<&Reception::begin>(0, name);
    }
    void goOn() { Rotation::goOn(); }
    void begin(std::string name) {
        struct Over {
            // Resets howHeCame on every way out, also when a picker takes the name and the loop
            // returns early, but only after press(name), which can still ask it.
            ~Over() { howHeCame = Came::ByChoice; }
        } over;
        for (Behaviour* one : behavioursBelow(*game().scene))
            if (auto* picker = dynamic_cast<Picker*>(one); picker && picker->press(name)) return;
    }
};

const KeptEntry reception([] { game().canvas(Layer::Services).child("Reception").add<Reception>(); });
