#include "department.h"
#include "kit/kit.h"
#include "level.h"
#include "shell/emergency.h"
#include "shell/scene-loader.h"

namespace GeneralHospital_Module {
// ---- Levels

bool isOpen(int level) {
    if (!sceneExists(SelectionManager::levelNames_.at(size_t(level - 1)))) return false; // still being built
    if (level <= levelKeys.count) return levelKeys.isOpen(level);
    return levelKeys.isOpen(levelKeys.count) && store().getBool("Surgery1");
}

void levelWon(int level) {
    levelKeys.won(level);
    if (level == levelKeys.count) store().setBool("Surgery1", true);
}

// The hub shows them; each has its patient's face.
static std::vector<Choice> levels() {
    std::vector<Choice> all;
    for (int level = 1; level <= int(SelectionManager::levelNames_.size()); level++)
        all.push_back({.name = "Level" + std::to_string(level),
                       .look = [level](Object& button) {
                           std::string who = patientOf(level);
                           if (who.empty()) showNumbered(button, "general_hospital/signs/x-ray", 0.62f, level);
                           else showPatient(button, who, level);
                       },
                       .choose = [level] {
                           SelectionManager::Levelno_ = level - 1;
                           LevelController::enter(selectionScene);
                       },
                       .isOpen = [level] { return isOpen(level); }});
    return all;
}

const DepartmentEntry hospital({.mode = ConstantsForMode::ICU,
                                .selection = selectionScene,
                                .music = "general_hospital/music",
                                .switches = {{.shared = true}, {"Music", 0}},
                                .effects = {},
                                .gear = "Setting",
                                .levels = levels,
                                .page = {.place = 5, .name = "General hospital", .picture = "shell/hub/general-hospital",
                                         .words = "From head to knee", .key = "MODE_8_unlock",
                                         .price = 400, .event = "Genral", .list = "GeneralLevels"}});

// ---- On the way

class LoadingScript : public Behaviour {
public:
    Ref<Image> bar2;
    std::array<Ref<Object>, 3> dots;

    void firstFrame() override {
        repeat<&LoadingScript::LoadingBar>(0.3f, 0.03f);
        start<&LoadingScript::LoadingTextAnim>();
    }
    void LoadingBar() {
        if (bar2->fill < 1) bar2->fill += 0.009f;
        else cancel<&LoadingScript::LoadingBar>();
    }
    Routine LoadingTextAnim() {
        for (;;) {
            for (auto& dot : dots) {
                dot->show();
                co_await seconds(0.2f);
            }
            for (auto& dot : dots) dot->hide();
        }
    }
};

Object& addLoading() {
    Object& panel = addLoadingPanel(game().overlay(Layer::Loading), "HospitalLoading");
    Object& frame = panel.image("Frame", "kit/bar-frame").at(0, -225);
    panel.add<LoadingScript>([&](LoadingScript& loading) {
        loading.bar2 = frame.image("Bar", "kit/bar-fill").get<Image>();
        loading.bar2->fill = 0;
        for (size_t i = 0; i < 3; i++)
            loading.dots[i] = panel.image("Dot", "kit/heart").at(80 * (float(i) - 1), -305).scaled(0.5f).hidden();
    });
    return panel;
}

Routine wait(float time) { co_await seconds(time); }

void HomeOnSelection() {
    if (!leaving()) leaveFor("ModeSelection", addLoading(), bannerAndBreak(0, 1, AdPlacement::SelectionScene));
}

void SelectionManager::firstFrame() {
    if (came == Came::ByPhone) return LoadEmergency_();
    int last = int(levelNames_.size()) - 1, next = std::clamp(Levelno_ + (came == Came::ByNext), 0, last);
    if (came == Came::ByHome || !isOpen(next + 1)) return void(leaveFor("ModeSelection", addLoading()));
    PlayClick(levelNames_[size_t(next)]);
}

void SelectionManager::ProvideMeLevelNo(const std::string& name) {
    auto found = std::ranges::find(levelNames_, name);
    if (found != levelNames_.end()) Levelno_ = int(found - levelNames_.begin());
}

void SelectionManager::PlayClick(const std::string& surgeryName) {
    ProvideMeLevelNo(surgeryName);
    leaveFor(surgeryName, addLoading(), wait(0.3f));
}

void SelectionManager::LoadEmergency_() {
    if (auto event = the<TimeUnlock>()) event->DisableLoadingNow();
    ProvideMeLevelNo(levelNames_[0]);
    leaveFor(levelNames_[0], addLoading(), bannerBreak(2));
}

const SceneEntry door(selectionScene, [](Scene& scene) {
    addBackground(scene, "rooms/corridor");
    scene.add<SelectionManager>().came = howHeCame;
});
} // namespace GeneralHospital_Module
