// A syringe made of its pictures. They share a frame, in which the needle's tip is at 0 185.
#pragma once
#include "engine/game.h"
#include "engine/picture.h"

namespace Injection {
class Syringe {
public:
    Ref<Object> plunger, fluid, needle;

    Syringe() = default;
    Syringe(Object& held, const Picture& content) { // `held` shows the back of the barrel
        plunger = held.image("Plunger", "injection/injection/plunger").at(0, plungerAt(1));
        fluid = held.image("Fluid", content).at(0, 70);
        needle = held.image("Needle", "injection/injection/needle");
        needle->get<Image>().fillFrom = Image::FromBottom;
        held.image("Barrel", "injection/injection/barrel");
    }
    void fill(float amount, float seconds) {
        plunger->moveY(plungerAt(amount)).in(seconds).ease(Ease::Linear);
        fluid->grow({1, amount}).in(seconds).ease(Ease::Linear);
    }
    // So much of the needle is under the skin.
    void pierce(float depth, float seconds) {
        Tween(*needle, Tween::Fill, {(436 - depth) / 500, 0}).in(seconds).ease(Ease::Linear);
    }

private:
    static float plungerAt(float amount) { return std::lerp(63.0f, -58.0f, amount); }
};

inline const Picture medicine() { return "injection/injection/fluid"; }
inline const Picture blood() { return "injection/lab-blood-test/syringe-blood"; }
} // namespace Injection
