// Four bars of tools, of which one is seen, and sparks before them.
#include "kit/kit.h"
#include "kit/popups.h"

namespace Dentist {
// Brings its particles before everything else.
class ParticleSortLayerScript : public Behaviour {
public:
    Ref<Particles> particle;
    void firstFrame() override { particle->object.toFront(); }
};

class ToolBars : public Behaviour {
public:
    std::vector<Ref<Object>> bars;
    void open(int number) {
        for (auto& bar : bars) bar->show(bar == bars[size_t(number - 1)]);
    }
};

const SceneEntry toolBars("ToolBars_Dentist", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    auto& sparks = scene.child("Sparks").add<Particles>([](Particles& made) {
        made.pictures = {"kit/spark"}, made.rate = 4, made.area = {600, 300};
    });
    scene.add<ParticleSortLayerScript>().particle = sparks;
    auto& all = scene.add<ToolBars>();
    for (const char* tool : {"instruments/tweezers", "instruments/pliers", "dentist/tools/brush", "dentist/tools/gel"}) {
        Object& bar = scene.image("Bar" + std::to_string(all.bars.size() + 1), "kit/tray").at(0, -600);
        bar.image("Tool", tool).scaled(0.6f);
        all.bars.push_back(bar);
    }
    all.open(1);
    // Who has completed the new bar goes on with the second.
    constexpr struct {
        const char *name, *label;
        int bar;
    } buttons[] = {{"Second", "2", 2}, {"Third", "3", 3}, {"New", "New", 4}, {"Completed", "Done", 2}};
    float y = 200;
    for (auto& [name, label, bar] : buttons)
        addButton(scene, name, "kit/button-blue", label, calling<&ToolBars::open>(all, bar)).at(0, std::exchange(y, y - 140));
    addExitPopup(scene);
});
} // namespace Dentist
