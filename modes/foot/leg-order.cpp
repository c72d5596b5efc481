#include "leg-order.h"
#include "department.h"
#include "kit/fade.h"
#include "kit/leave.h"
#include "leg.h"

namespace FootSurgery_Module {
void LoadSceneScript::firstFrame() {
    do ch_no = randomInt(0, int(LegPatient::characters.size()));
    while (ch_no == patient().ch_no);
    store().set(Constants::Character, ch_no);
}

void LoadSceneScript::LoadScene(const std::string& index) {
    if (store().getInt(Constants::LEVEL) >= allPlayed) return leadTo(RandomSelection(index));
    auto& all = LegScene::names();
    auto here = std::ranges::find(all, index);
    leadTo(here >= all.end() - 1 ? "_Main" : *(here + 1));
}

std::string LoadSceneScript::RandomSelection(const std::string& index) {
    std::vector<std::string> others = LegScene::names();
    std::erase(others, index);
    return others.at(size_t(randomInt(0, int(others.size()))));
}

void leadTo(const std::string& legScene) {
    store().set(Constants::SELECTED, legScene);
    leaveFor("_MainSelection");
}

class SelectionScreenManager : public Behaviour {
public:
    void firstFrame() override { later<&SelectionScreenManager::leadOn>(0.3f); }
    void leadOn() {
        std::string selected = store().getString(Constants::SELECTED);
        store().remove(Constants::SELECTED);
        if (!sceneExists(selected)) leaveFor(selectionScene);
        else leaveFor(selected, loadingPanel(), change());
    }

private:
    static Routine change() {
        co_await seconds(3.7f);
        co_await curtainFalls();
    }
};

const SceneEntry mainSelection("_MainSelection", [](Scene& scene) { scene.add<SelectionScreenManager>(); });
} // namespace FootSurgery_Module
