// Syringes that are emptied into the patient.
#include "steps.h"
#include "shell/kit.h"
#include "shell/patient.h"

namespace Injection {
// The pictures of a syringe share a frame, in which the needle's tip is at 0 185.
class Syringe {
public:
    Ref<Object> plunger, fluid, needle;

    static Syringe dress(Object& held) {
        Syringe made;
        made.plunger = held.image("Plunger", "injection/injection/plunger").at(0, -58);
        made.fluid = held.image("Fluid", "injection/injection/fluid").at(0, 70);
        made.needle = held.image("Needle", "injection/injection/needle");
        held.image("Barrel", "injection/injection/barrel");
        made.needle->get<Image>().fillFrom = Image::FromBottom;
        return made;
    }
    void fill(float amount, float seconds) {
        plunger->moveY(std::lerp(63.0f, -58.0f, amount)).in(seconds).ease(Ease::Linear);
        fluid->grow({1, amount}).in(seconds).ease(Ease::Linear);
    }
    // So much of the needle is under the skin.
    void pierce(float depth, float seconds) {
        Tween(*needle, Tween::Fill, {(436 - depth) / 500, 0}).in(seconds).ease(Ease::Linear);
    }
};

class InjectionTool : public Mechanism {
public:
    Shot row;
    Syringe syringe;
    Ref<Object> swelling, PrickObject;

protected:
    Routine Work() override {
        constexpr float depth = 45;
        tool->Clip();
        co_await seconds(row.wait);
        patientFeels(Patient::Pain, 2);
        play("injection-insert");
        Vec2 way = Transform::of({}, row.spot.turned, {1, 1}) * Vec2{0, depth * row.spot.size};
        tool->Tool_->move(way).by().in(1).ease(Ease::Linear);
        syringe.pierce(depth, 1);
        co_await seconds(1);
        for (auto& step : row.ends) tool->game->mark(step).fade(0).in(1);
        PrickObject->show();
        tool->game->prick = PrickObject;
        if (swelling) swelling->grow(1).in(row.emptying);
        play("injection/syringe-fill");
        syringe.fill(0, row.emptying);
        co_await seconds(row.emptying + 1);
        syringe.pierce(0, 0.4f);
        putAway();
    }
};

Step shot(Shot row) {
    return {row.name, [row](Tool& tool) {
        Object& held = tool.hold("injection/injection/barrel-back", {0, 185}, 0.45f, 45);
        auto& mechanism = tool.await<InjectionTool>(row.spot);
        mechanism.row = row;
        mechanism.syringe = Syringe::dress(held);
        Object& marks = *tool.game->marks;
        if (row.swelling) mechanism.swelling = marks.image(row.name + "Mark", row.swelling).at(row.spot.at).scaled(0);
        mechanism.PrickObject = marks.image("Prick", "injection/injection/red-point").at(row.spot.at).scaled(0.6f).hidden();
        letThrough(marks);
    }};
}
} // namespace Injection
