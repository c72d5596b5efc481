// Level 7: a weak heart is repaired, while a machine does its work, and woken up again.
#include "close-ups.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "kit/syringe.h"
#include "surgery-tools.h"

namespace Heart {
namespace {
// What is drawn out of an injury heals it.
class HealingSyringe : public SyringeStep {
    // The injury loses as much alpha as has been drawn: at a part of 0.25 it stands at 0.75, and
    // at 1 nothing of it is left.
    void drawn(float part) override { here().clears->alpha = 1 - part; }
};

// The spots are copied into the row before they are changed, so the caller's list keeps its
// values. The turns are set by index: there must be at least three injuries.
StepEntry injection(const Spots& injuries) {
    Syringing row{.tool = "InjectionTool",
                  .spots = injuries,
                  .content = "syringe/clear",
                  .from = 0,
                  .to = 0.7f,
                  .plunger = Plunger::ByPull};
    for (auto& spot : row.spots) spot.size = 0.55f;
    row.spots[0].turned = 145, row.spots[1].turned = 215, row.spots[2].turned = 190; // away from the edges
    return step<HealingSyringe>(row);
}

StepEntry gelTube(const Spots& tears) {
    return squeeze({.tool = "GelTube",
                    .look = {.held = "instruments/cream-tube", .sizeInTray = 0.45f},
                    .spots = tears,
                    .leaves = closeUps + "paste",
                    .goesAfter = never,
                    .until = 0.5f,
                    .pressed = 0.3f,
                    .comes = 0.3f,
                    .lasts = 0.4f,
                    .sound = "antiseptic"});
}

// Both lie ready, and each fits either place.
StepEntry paddles() {
    Spots places{{.at = {-165, 118}, .name = "ShockLeft"}, {.at = {160, -100}, .name = "ShockRight"}};
    for (auto& place : places) place.area = {110, 110}, place.on = "BigHeart";
    // Both paddles go into the step's list at once, and FitsAnywhere::work takes each out again
    // when it has been placed.
    return stepByHand<FitsAnywhere>("Paddles", places,
                                    [](FitsAnywhere& step) {
                                        for (float side : {-1.0f, 1.0f}) {
                                            Tool& paddle = addTool(*step.treatment->tray, side < 0 ? "PaddleLeft" : "PaddleRight",
                                                                   {.held = closeUps + "paddle"});
                                            paddle.object.at(95 * side, 0);
                                            // home copies the position, so this has to follow
                                            // at(): the left paddle rests at x = -95, the right
                                            // one at 95.
                                            paddle.home = paddle.object.position, paddle.plate = nullptr;
                                            step.tools.push_back(paddle);
                                        }
                                        step.begins += [&step] {
                                            for (auto& paddle : step.tools) paddle->object.show();
                                        };
                                    })
        .taken([] { playSound("tool-begin"); });
}

// Three rounds of flashes, and it beats.
Routine shock(Ref<Object> view) {
    // The view comes by value, as a Ref: a coroutine keeps its parameters in its own frame, and
    // this one is needed again after the waits.
    Object& flash = (*view)["Shock"].show();
    flash.toFront();
    for (int frame = 0; frame < 12; frame++) {
        if (frame % 4 == 0) playSound("heart/shock");
        // Four frames make a round: the scale goes 0.88, 1, 1.12, 1 while the turn swings between
        // -4 and 4. At 0.2 seconds a frame the sound comes at 0, 0.8 and 1.6 seconds, and the
        // flash is hidden after 2.4.
        flash.scaled(frame % 2 ? 1 : frame % 4 ? 1.12f : 0.88f).turned(frame % 2 ? 4 : -4);
        co_await seconds(0.2f);
    }
    flash.hide();
    heal((*view)["BigHeart"]);
    // They are found under Marks because FitsAnywhere::work left them there, by the names that
    // paddles() gave them. Their flight takes 0.6 seconds, which the wait of one second covers.
    for (auto& paddle : {"Marks/PaddleLeft", "Marks/PaddleRight"}) (*view)[paddle].moveY(-900).in(0.6f).ease(Ease::InBack);
    co_await seconds(1);
}

// Sets up the close-up, then returns its steps in playing order. The callbacks run long after this
// function has returned; they may keep references to the heart and the pump because these are
// objects of the view, not locals.
std::vector<StepEntry> repair(Object& view) {
    HeartMachine& machine = addHeartMachine(view); // its hoses pass behind the heart
    // Has to be set before comes(), since HandTray::activated() slides the machine to this place.
    machine.place = {252, -392};                   // free of it
    Object& heart = addBigHeart(view);
    Spots tears = addAilments(heart, "tear", "TubeDirt", {{-150, 254}, {62, 350}, {160, 256}});
    heart["tear3"].turned(75); // along the aorta
    Spots injuries = addAilments(heart, "injury", "InjectionInjury", {{-200, 42}, {182, 36}, {12, -105}});
    Spots fats = addAilments(heart, "fat", "HeartFat", {{-190, 130}, {0, 112}, {190, 130}});
    Spots slimes = addAilments(heart, "slime", "spray", {{-108, -112}, {128, -112}});
    for (size_t i = 0; i < 2; i++) slimes[i].name += std::to_string(i + 1);

    Object& pump = view.image("Pump", closeUps + "pump-blood").at(-900, -392);
    pump.image("Piston", closeUps + "piston").at(0, 52);
    pump.image("Case", closeUps + "pump");
    view.image("Shock", closeUps + "shock").at(heart.position).hidden();
    machine.comes();
    machine.beats();

    Spots sockets{{.at = {284, 36}, .turned = 12},
                  {.at = {-286, -8}, .turned = -40},
                  {.at = {-222, -126}, .turned = -20},
                  {.at = {-116, -211}, .turned = 10}};
    for (Spot& socket : sockets) {
        heart.image("Socket", closeUps + "socket").at(socket.at);
        socket.name = "HeartWall", socket.on = "BigHeart", socket.area = {60, 60};
    }
    // One sees how well the heart is by now, and only what is treated next.
    auto shows = [&heart](float well, const Spots& troubles) {
        // seenLater is called while the table below is built, once for each use of shows; what it
        // returns waits in comes until the step before is done. The heart's state rises with the
        // steps: 0, 0.25, 0.5, 0.75 and 0.9, and shock() does the rest.
        return [&heart, well, comes = seenLater(heart, troubles, 0)] { recovers(heart, well), comes(); };
    };
    return {
        machine.pipesIn(sockets)
            .then([&pump] {
                pump.moveX(-245).in(0.5f);
                pump["Piston"].moveY(22).in(0.4f).loop(Loop::PingPong);
            })
            .then(shows(0, fats)),
        beam({.tool = "LaserFatBurner", .look = {.held = "instruments/laser"}, .spots = fats, .bar = true})
            .then(shows(0.25f, injuries)),
        injection(injuries).then(shows(0.5f, tears)),
        gelTube(tears).then(shows(0.75f, slimes)),
        spray({.tool = "SprayTool",
               .look = {.held = "instruments/spray", .sizeInTray = 0.45f},
               .spots = slimes,
               .first = 0.55f,
               .each = 0.3f,
               .pause = 0.2f})
            .then(shows(0.9f, {})),
        paddles(),
        happens("ElectricShock", [view = Ref(view)] { return shock(view); }),
        machine.pipesOut(true).done([&heart] {
            // All four sockets bear the same name, so the children are gone through one by one to
            // catch each of them.
            for (auto& part : heart.children)
                if (part->name == "Socket") part->dissolve(0).after(0.3f).in(0.4f);
        }),
    };
}
} // namespace

// open lets the surgery scene lay the chest open at once and put the patient to sleep, so this
// level has no steps for cutting.
const SurgeryLevel level7({
    .number = 7,
    .story = "This heart is weak. Repair it and wake it up!",
    .open = true,
    .steps = [](Chest&) -> std::vector<StepEntry> { return {lookThroughWindow("HeartRepair", repair)}; },
});
} // namespace Heart
