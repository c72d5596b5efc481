/*
 * Builds the scene of a mouth treatment and tells, frame by frame, whether a tool is at work in
 * it. The chosen level's row supplies patient, texts, tools and steps; the mouth is made first,
 * because the steps are made from it. MouthTreatment is added early but gets its treatment only
 * near the end, so its questions must bear having none. Its frame loop lets the hint wait for a
 * side tool in use.
 */
#include "treatment.h"
#include "kit/effects.h"
#include "kit/kit.h"
#include "mouth.h"
#include "shell/level-end.h"
#include "side-tools.h"
#include "kit/sounds.h"

namespace Dentist {
static bool worksUnheld(const Ref<Step>& step) { return step->worksUnheld(); }

Ref<Step> MouthTreatment::current() const {
    // Null while no treatment is set and again once `now` has passed the last step; callers have
    // to test it, as treats() does.
    return treatment && treatment->now < treatment->steps.size() ? treatment->steps[treatment->now] : nullptr;
}
bool MouthTreatment::treats() const { return current() && worksUnheld(current()); }
bool MouthTreatment::toolSelected() const {
    return (treats() && current()->name != "BracesTool") || hand().holds() || std::ranges::any_of(sideTools, worksUnheld);
}

void MouthTreatment::everyFrame() {
    bool busy = treats() || hand().holds();
    Ref<Object> used;
    // A side tool in the hand counts at once. One that works by itself counts only while neither
    // the main tool works nor the hand holds something.
    for (auto& step : sideTools)
        if (step->tool->inHand() || (worksUnheld(step) && !busy)) used = step->tool->object;
    if (used != inUse) hint().waitsFor = inUse = used; // otherwise it may wait for something else
}

static void addTask(Scene& scene, const MouthRow& level) {
    Object& board = scene.image("Task", "dentist/tools/board").at(-45, 612);
    addText(board, "startingDescription", level.task, 38, {420, 52}).at(-4, 38);
    addText(board, "description", level.story, 27, {420, 68}, rgb(0x4b7f9c)).at(-4, -22);
}

const SceneEntry treatmentScene("GameplayMain_Dentist", [](Scene& scene) {
    // The clamped number is written back, so a chosen 1 becomes 2. The row is dereferenced
    // unasked, so each level of this range needs one.
    chosenLevel = std::clamp(*chosenLevel, 2, levelKeys.count);
    const MouthRow& level = *MouthLevel::find(chosenLevel);
    auto& manager = scene.add<MouthTreatment>();

    Mouth& mouth = addMouth(scene, level.who);
    addTask(scene, level);
    addFace(scene, level.who).feel(Patient::Ill);
    playChosenLevel(scene);

    std::vector<StepEntry> steps = level.steps(mouth);
    addSideTools(scene, mouth);
    Treatment& treatment = treat(scene, addTray(scene, level.tools, TrayWidth::Small), steps, 0.3f);
    treatment.finished += [] { playSound("good-job"); };
    wins(treatment);
    manager.treatment = treatment;
    for (auto& step : treatment.steps) {
        if (step->tool) step->tool->homeTime = 0.2f; // it isn't far
        step->taken += [] { patientFeels(Patient::Brave, 2); };
    }
    // Has to come after treat, which returns the panels that are searched here.
    for (Behaviour* one : behavioursBelow(*treatment.panels))
        if (auto* bar = dynamic_cast<ProgressBar*>(one)) bar->object.at(0, 482); // below the task
    greyOutIcons(treatment, 2);
    for (const char* way : {"Exit", "Settings"}) scene[way].toFront(); // above what stays in the hand
});
} // namespace Dentist
