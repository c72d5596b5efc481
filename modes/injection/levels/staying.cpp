// What is put on the patient and stays there when the tool has gone.
#include "steps.h"
#include "shell/kit.h"

namespace Injection {
class StayMechanism : public Mechanism {
public:
    Ref<Object> StayObject;
    std::string sound = "cotton-rub";
    float settles = 1, rests = 0.3f;

    void activated() override {
        Mechanism::activated();
        if (onPrick && tool->game->prick) object.setWorldPosition(tool->game->prick->worldPosition());
    }
    bool onPrick = false;

protected:
    Routine Work() override {
        tool->Clip();
        play(sound);
        co_await seconds(settles);
        StayObject->moveTo(*tool->game->marks);
        StayObject->show();
        tool->Tool_->hide();
        co_await seconds(rests);
        putAway();
    }
};

Step belt(Spot spot) {
    return {"Belt", [spot](Tool& tool) {
        tool.hold("injection/vein/belt", {-64, 0}, 0.6f);
        auto& mechanism = tool.await<StayMechanism>(spot, {160, 90});
        mechanism.sound = "injection/belt-place";
        mechanism.StayObject = mechanism.object.image("BeltMark", "injection/vein/belt").scaled(spot.size).turned(spot.turned).hidden();
        letThrough(*mechanism.StayObject);
    }};
}

Step plaster() {
    return {"Plaster", [](Tool& tool) {
        tool.hold("injection/injection/plaster-held", {}, 0.9f);
        auto& mechanism = tool.await<StayMechanism>({});
        mechanism.onPrick = true;
        mechanism.sound = "bandage";
        mechanism.StayObject = mechanism.object.image("PlasterMark", "injection/injection/plaster-held").hidden();
        letThrough(*mechanism.StayObject);
    }};
}
} // namespace Injection
