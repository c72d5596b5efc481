/*
 * Chooses the next leg scene and its patient. The choice passes through the store: leadTo() writes
 * it and opens "_MainSelection", where LegDoor reads it and leads on.
 */
#include "leg-order.h"
#include "department.h"
#include "kit/curtain.h"
#include "kit/leave.h"
#include "leg.h"

namespace FootSurgery {
void LegOrder::firstFrame() {
    // Draws again until the number differs from the current patient's, so there must be at least
    // two characters.
    do number = randomInt(0, int(LegPatient::characters.size()));
    while (number == patient().number);
    store().set(Keys::patient, number);
}

void LegOrder::goOnFrom(const std::string& index) {
    if (store().getInt(Keys::wins) >= allPlayed) return leadTo(another(index));
    std::vector<std::string> all = legScenes();
    auto here = std::ranges::find(all, index);
    // The last scene, and likewise an index that isn't in the list, leads to "_Main".
    leadTo(here >= all.end() - 1 ? "_Main" : *(here + 1));
}

std::string LegOrder::another(const std::string& index) {
    std::vector<std::string> others = legScenes();
    std::erase(others, index);
    return others.at(size_t(randomInt(0, int(others.size()))));
}

void leadTo(const std::string& legScene) {
    store().set(Keys::next, legScene);
    leaveFor("_MainSelection");
}

class LegDoor : public Behaviour {
public:
    void firstFrame() override { later<&LegDoor::leadOn>(0.3f); }
    void leadOn() {
        std::string selected = store().getString(Keys::next);
        // Removed at once, so that a choice serves only one passage.
        store().remove(Keys::next);
        if (!sceneExists(selected)) leaveFor(selectionScene);
        else leaveFor(selected, loadingPanel(), change());
    }

private:
    static Routine change() {
        co_await seconds(3.7f);
        co_await curtainFalls();
    }
};

const SceneEntry mainSelection("_MainSelection", [](Scene& scene) { scene.add<LegDoor>(); });
} // namespace FootSurgery
