// What the department keeps ready and no treatment needs yet. These scenes open only by name.
#include "department.h"
#include "expression.h"
#include "kit/fade.h"
#include "kit/kit.h"
#include "kit/popups.h"
#include "mouth.h"
#include "shell/departments.h"
#include "shell/finish-popup.h"
#include "shell/scene-loader.h"

namespace Dentist {
// Brings a particle effect before everything else on its canvas.
class ParticleSortLayerScript : public Behaviour {
public:
    Ref<Particles> particle;
    void firstFrame() override { particle->object.toFront(); }
};

static Action leave(const std::string& how, Came came) {
    return [=] {
        if (!leaveFor("SelectionScreen_Dentist", loadingPanel(), bannerAndBreak(0, 2, AdPlacement::LoadingScene2))) return;
        levelProgress(how);
        howHeCame = came;
    };
}

// Straight back, while the curtain falls.
static void DoneButtonMethod() {
    if (leaveFor("SelectionScreen_Dentist", {})) the<Fade>()->FadeIn();
}

static FinishPopup& addCompletePanel() {
    return addFinishPopup({.ways = {{"DonePressed", "Next", "kit/button-green", leave("Next", Came::ByNext)},
                                    {"GoHome", "Home", "kit/button-blue", leave("Home", Came::ByHome)},
                                    {"DoneButton", "Menu", "kit/button-blue", DoneButtonMethod}},
                           .skill = [] { return randomInt(4, 6); }, .breakAfter = 0.7f});
}

// After a check-up: the patient leaves the chair, and a panel with coins opens.
class CheckUpPanel : public Behaviour {
public:
    Ref<Object> character1, completePopUp_;

    void firstFrame() override { later<&CheckUpPanel::ShowLevelCompletePopup>(1); }
    void DisableAll() { character1->hide(); }
    void ShowLevelCompletePopup() {
        DisableAll();
        completePopUp_->show();
    }
};

const SceneEntry checkUpPanel("CheckUpPanel_Dentist", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    scene.image("Chair", "check-up/chair");
    Patient& boy = addPatient(scene, patientOf(1));
    boy.feel(Patient::Relieved);
    scene.add<CheckUpPanel>([&](CheckUpPanel& panel) {
        panel.character1 = boy.object, panel.completePopUp_ = addCompletePanel().object;
    });
});

// Four bars of tools, of which one is seen. The last leads back to the second.
class ToolBars : public Behaviour {
public:
    std::vector<Ref<Object>> bars;

    void ActivateBar(size_t one) {
        for (size_t i = 0; i < bars.size(); i++) bars[i]->show(i == one);
    }
    void ActivateBar2() { ActivateBar(1); }
    void ActivateBar3() { ActivateBar(2); }
    void ActivateBarNew() { ActivateBar(3); }
    void BarNewCompleted() { ActivateBar2(); }
};

const SceneEntry bars("ToolBars_Dentist", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    auto& sparks = scene.child("Sparks").add<Particles>([](Particles& made) {
        made.pictures = {"kit/spark"}, made.rate = 4, made.area = {600, 300};
    });
    scene.add<ParticleSortLayerScript>().particle = sparks;
    auto& all = scene.add<ToolBars>();
    for (const char* tool : {"tweezers", "pliers", "brush", "gel"}) {
        Object& bar = scene.image("Bar", "kit/tray").at(0, -600);
        bar.image("Tool", std::string("dentist/tools/") + tool).scaled(0.6f);
        all.bars.push_back(bar);
    }
    all.ActivateBar(0);
    addButton(scene, "Second", "kit/button-blue", "2", calling<&ToolBars::ActivateBar2>(all)).at(0, 200);
    addButton(scene, "Third", "kit/button-blue", "3", calling<&ToolBars::ActivateBar3>(all)).at(0, 60);
    addButton(scene, "New", "kit/button-blue", "New", calling<&ToolBars::ActivateBarNew>(all)).at(0, -80);
    addButton(scene, "Completed", "kit/button-green", "Done", calling<&ToolBars::BarNewCompleted>(all)).at(0, -220);
    addExitPopup(scene);
});

// More than one hole in a mouth: the drill stays in the hand from one to the next, and flies home after the fourth.
static StepEntry OneTeethProcess(Mouth& mouth) {
    Visit row{.tool = "Drill", .look = {.held = "dentist/level-4/drill-1", .reach = 30}, .seconds = 1, .rests = true,
              .sound = "dentist/drill-end"};
    for (int tooth : {2, 5, 8, 11}) {
        std::string number = std::to_string(tooth);
        row.marks.push_back("Hole" + number);
        mouth.tooth(tooth).image(row.marks.back(), "dentist/level-4/hole").at(0, -14);
        row.spots.push_back({.at = {0, -14}, .name = "BlackHoleCollider" + number, .on = "Tooth" + number});
    }
    return visit(row);
}

const SceneEntry holes("ManyHoles_Dentist", [](Scene& scene) {
    Mouth& mouth = addMouth(scene, "girl");
    treat(scene, addTray(scene, 1), {OneTeethProcess(mouth)});
    furnish(scene, "SelectionScreen_Dentist");
});
} // namespace Dentist
