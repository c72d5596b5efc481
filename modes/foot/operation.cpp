/*
 * Turns an OperationRow into a playable scene and supplies steps that several operations share.
 * OperationRow::open builds the room and the foot, lets the row put its troubles on that foot, and
 * gives the resulting steps to a Treatment, which reports back when it has finished. What happens
 * then depends on leadsTo: a button to another scene, or the popup that ends the level. The shared
 * steps look up the foot and the patient in the running scene, so they can only work once that has
 * been built.
 */
#include "operation.h"
#include "department.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/syringe.h"
#include "kit/sounds.h"
#include "last-popup.h"
#include "shell/level-end.h"

namespace FootSurgery {
// Stars at the upper edge that come one after the other.
static void addStars(Scene& scene, Treatment& treatment) {
    // A copy, so that sorting out steps for the stars leaves the treatment's own list whole.
    std::vector<Ref<Step>> steps = treatment.steps;
    std::erase_if(steps, [](auto& step) { return !step->tool && step->targets.empty(); }); // what happens by itself
    constexpr size_t stars = 5;
    if (steps.size() < stars) return;
    Object& row = scene.image("Stars", surgery + "stars").at(-48, 644);
    for (size_t i = 1; i <= stars; i++) {
        Object& star = row.image("Star", "kit/star").at(66 * (float(i) - 3), 0).hidden();
        // Spreads the stars evenly and ties the fifth to the last step. With 12 steps they come at
        // the end of steps 2, 4, 7, 9 and 12. Because there are at least five steps, no two stars
        // share one.
        steps[steps.size() * i / stars - 1]->ends += [&star] { star.show().scaled(0).grow(0.46f).in(0.5f).ease(Ease::OutBack); };
    }
    for (auto& bar : treatment.panels->children) // below them
        if (bar->name == "Progress") bar->position.y = 560;
}

void OperationRow::open(Scene& scene) const {
    addBackground(scene, "rooms/surgery");
    scene.image("Table", surgery + "table");
    Object& foot = scene.image("Foot", "foot/legs/" + who + "/foot");
    // This call does two things: it puts the troubles on the foot and returns the steps that treat
    // them. It therefore has to come after the foot and before treat.
    std::vector<StepEntry> rows = steps(foot);
    if (draped) scene.image("Drape", surgery + "drape");
    Patient& patient = addFace(scene, who);
    patient.feel(Patient::Ill);
    if (asleep) patient.sleeps();

    Tray& tray = addTray(scene, 1);
    tray.in = {0, -560};
    Treatment& treatment = treat(scene, tray, rows);
    treatment.sparks->add<Relief>().treatment = treatment;
    addStars(scene, treatment);
    furnishRoom(scene);
    if (!leadsTo.empty()) {
        Action goOn = [goal = leadsTo] { leaveFor(goal); };
        Object& proceed = addButton(scene, "Proceed", "kit/button-green", "Go on", goOn).at(tray.in).hidden();
        treatment.finished += [&proceed] { proceed.show().scaled(0).grow(1.3f).in(1).ease(Ease::Spring); };
        // A part that leads on ends here, without winning the level. That is left to the scene it
        // leads to.
        return;
    }
    LastPopup& popup = playFootLevel(scene, number);
    wins(treatment, calling<&LastPopup::show>(popup));
}

// ---- Shared steps

void jerk(bool hurts) {
    Tween(*game().scene->find("Foot"), Tween::Shake, {7, 7}).in(0.3f);
    if (!hurts) return glad();
    patientFeels(Patient::Brave, 1);
    patientSpeaks(Mood::Sad);
}

StepEntry pullOut(const std::string& tweezers, const Spots& pieces, const Action& picked) {
    return carry({.tool = tweezers,
                  .look = {.held = "instruments/tweezers", .reach = 25},
                  .pieces = pieces,
                  .dish = {285, -375},
                  .dishComes = true,
                  .dishStays = true,
                  .sound = "tweezer-pick",
                  .lands = "metal-collision",
                  .picked = picked ? picked : glad});
}

// He shuts his eyes meanwhile.
class Stapler : public VisitStep {
    Routine move() override {
        patientFeels(Patient::Asleep, 2);
        patientSpeaks(Mood::Sad);
        return VisitStep::move();
    }
};

StepEntry staple(const std::string& cut, int staples, float length, bool upright) {
    Spots spots;
    // Cuts the length into equal parts and puts a staple in the middle of each. Five over 230
    // gives -92, -46, 0, 46 and 92. Upright, the sign is turned round so that the first one is at
    // the top.
    for (int i = 0; i < staples; i++) {
        float along = length * ((float(i) + 0.5f) / float(staples) - 0.5f);
        spots.push_back({.at = upright ? Vec2{0, -along} : Vec2{along, 0},
                         .turned = upright ? -90.0f : 0,
                         .size = 0.8f,
                         .area = upright ? Vec2{90, 34} : Vec2{34, 90}, // a stroke along the cut may be rough
                         .on = cut});
    }
    Visit row{.tool = "Stapler",
              .look = {.held = "instruments/stapler", .sizeInTray = 0.5f, .reach = 12},
              .spots = spots,
              .inOrder = true,
              .leaves = "instruments/staple",
              .seconds = 0.7f,
              .sound = "stapler"};
    return step<Stapler>(row).taken([] { patientFeels(Patient::Asleep, 4); });
}
} // namespace FootSurgery
