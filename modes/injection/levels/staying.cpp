// What is put on the patient and stays there when the tool has gone.
#include "kit/kit.h"
#include "steps.h"

namespace Injection {
class StayMechanism : public Mechanism {
public:
    Put row;
    Ref<Object> StayObject;
    Ref<Particles> BloodDrops_;
    bool onPrick = false;

    void activated() override {
        Mechanism::activated();
        if (onPrick && tool->game->prick) object.setWorldPosition(tool->game->prick->worldPosition());
    }

protected:
    Routine Work() override;
    Routine slideIn();
};

Routine StayMechanism::Work() {
    tool->Clip();
    play(row.sound);
    co_await seconds(0.8f);
    if (row.goesIn > 0) co_await slideIn();
    if (row.vanishes) tool->Tool_->grow(0).in(0.4f);
    tool->game->fade(row.ends, 0);
    if (StayObject) {
        if (row.stays.empty()) StayObject->setWorldPosition(tool->Tool_->worldPosition());
        StayObject->show();
        tool->Tool_->hide();
    }
    if (BloodDrops_) {
        BloodDrops_->play();
        co_await seconds(3);
    }
    co_await seconds(0.5f);
    putAway();
}

// What is under the skin can't be seen.
Routine StayMechanism::slideIn() {
    tool->game->hurt(1.5f);
    play("injection-insert");
    Object& held = *tool->Tool_;
    float height = held.get<Image>().size.y, tip = height / 2 + row.workingEnd.y;
    held.move(Transform::of({}, row.spot.turned, {1, 1}) * Vec2{0, row.goesIn})
        .by()
        .in(0.8f)
        .ease(Ease::Linear);
    held.get<Image>().fill = tip / height;
    Tween(held, Tween::Fill, {(tip - row.goesIn) / height, 0}).in(0.8f).ease(Ease::Linear);
    co_await seconds(0.8f);
}

static StayMechanism& addStaying(Tool& tool, const Put& row) {
    tool.hold(row.tool, row.workingEnd, row.inTray).get<Image>().fillFrom = Image::FromBottom;
    auto& mechanism = tool.await<StayMechanism>(row.spot, {110, 90});
    mechanism.row = row;
    if (!row.vanishes) {
        mechanism.StayObject = tool.mark(row.stays.empty() ? row.tool : row.stays).hidden();
        if (row.stays.empty()) mechanism.StayObject->turned(row.spot.turned).scaled(row.spot.size);
    }
    if (row.drips == Vec2{}) return mechanism;
    mechanism.BloodDrops_ = tool.marks->child("Drops").at(row.drips).add<Particles>([](Particles& drops) {
        drops.pictures = {"injection/lab-blood-test/drop"};
        drops.rate = 6, drops.duration = 3, drops.life = 0.4f, drops.speed = 0, drops.pull = {0, -1400};
        drops.particleSize = 0.5f, drops.endSize = 0.5f, drops.fades = false, drops.playsByItself = false;
    });
    return mechanism;
}

Step put(Put row) {
    return Step(row.name, [row](Tool& tool) { addStaying(tool, row); });
}

Step belt(Spot spot) {
    return put({.name = "Belt",
                .tool = "injection/vein/belt",
                .workingEnd = {-64, 0},
                .spot = spot,
                .sound = "injection/belt-place"});
}

Step plaster() {
    return Step("Plaster", [](Tool& tool) {
        addStaying(tool, {.name = "Plaster",
                          .tool = "injection/injection/plaster-held",
                          .inTray = 0.9f,
                          .sound = "bandage"})
            .onPrick = true;
    });
}
} // namespace Injection
