/*
 * Builds the steps that the days of the department string together. Each function fills in the
 * tool, its look, the spots and the times, and returns an entry. Where a general kind such as
 * visit, rub or spray will do, that is all; otherwise a small class here overrides a few hooks of
 * Step, SnipStep or BeamStep. Steps meet only through named parts on the head, so the names passed
 * as clears and brings have to match what the head or an earlier step has put there.
 */
#include "steps.h"
#include "kit/kit.h"
#include "kit/sounds.h"

namespace HairTransplant {
namespace {

// ---- Locks

class LockScissors : public SnipStep {
    // Sends the lock on its way down, 430 deep and turning, and doesn't wait for the 2 s that
    // takes. The snipping goes on meanwhile in the base class.
    Routine move() override {
        Object& lock = *here().clears;
        lock.toFront();
        lock.moveY(lock.position.y - 430).in(2).ease(Ease::InQuad);
        lock.turn(float(randomInt(-150, -49))).in(2);
        return SnipStep::move();
    }
};

// ---- What works by itself once it lies on the head

class Gel : public Step {
public:
    Ref<Image> gel;

    Routine work() override {
        co_await seconds(0.35f);
        // The tool stops 30 short of each end of the gel: with a width of 400 it goes 170 to
        // either side of the middle.
        float half = gel->size.x / 2 - 30, middle = tool->object.position.x;
        tool->object.moveX(middle - half).in(0.2f);
        co_await seconds(0.2f);
        playSound("skin-remove");
        tool->object.moveX(middle + half).in(1).ease(Ease::Linear);
        // Tool and filling both take 1 s at an even pace, so the gel seems to come out of the
        // tool. With another easing on one of them they would drift apart.
        Tween(gel->object, Tween::Fill, {1, 0}).in(1).ease(Ease::Linear);
        co_await seconds(1.2f);
    }
};

class Ice : public Step {
public:
    Ref<Object> sweat; // its children are the drops

    Routine work() override {
        playSound("collision");
        co_await seconds(1);
        treatment->dissolve({"Gel"}); // the skin takes it up
        for (auto& drop : sweat->children) {
            drop->dissolve(1).in(1);
            // A drop appears within 1 s, falls from 1 to 2.5 s and fades from 1.8 to 2.5, so it is
            // gone when its fall ends. The step itself waits just 2 s after this, and the drops
            // finish on their own.
            drop->moveY(drop->position.y - 26).after(1).in(1.5f).ease(Ease::InQuad);
            drop->dissolve(0).after(1.8f).in(0.7f);
        }
        patientFeels(Patient::Happy, 3);
        co_await seconds(2);
    }
};

class PressedSpray : public Step {
public:
    Ref<Particles> cloud;

    PressedSpray() { wish.sprays = true; }
    // Replaces the usual handling by two taps. The tool is laid down first, and each tap gives one
    // puff; the spot counts as treated at the second, before the last pauses.
    Routine byHand() override {
        layDown();
        co_await seconds(0.5f);
        for (int clicks = 1; clicks <= 2; clicks++) {
            co_await toolTapped();
            playSound("spray");
            cloud->playAt(here().object->worldPosition());
            co_await tool->squeeze(0.2f);
            if (clicks == 2) setTreated(0);
            co_await seconds(0.4f);
        }
        co_await seconds(0.4f);
    }
};

// The long hair gets shorter where the scissors snip, lock by lock. The haircut lies below it.
class Haircut : public BeamStep {
public:
    // The haircut below can be made visible at once, since the long hair still covers it. The coat
    // is what show() then takes away. The spots from cutHair() all clear the same hair, so
    // marks[0] stands for every lock.
    void begin() override {
        Object& longHair = *marks[0];
        longHair.get<Image>().coat = std::make_shared<Coat>(longHair.get<Image>(), true);
        treatment->part("hair-cut").alpha = 1;
        // The clippings are pulled down and keep their size, as pieces of hair would, instead of
        // spreading like a cloud.
        cloud->pull = {0, -900}, cloud->endSize = cloud->particleSize;
        BeamStep::begin();
    }
    void show(size_t lock) override {
        constexpr float length = 130;
        // The cut climbs from the tips as the lock wears off: for the lock at y = 70 it starts at
        // 70 - 130 = -60, is at 5 when half done, and ends at 70.
        Vec2 end = targets[lock].spot.at - Vec2{0, length * (1 - worn[lock])};
        marks[lock]->get<Image>().coat->paint(end, 80, false);
        bar->showPart(wornInAll());
    }
    Routine putAway() override {
        marks[0]->dissolve(0).in(0.5f); // of which only single hairs are left
        return BeamStep::putAway();
    }
};

class Sucker : public BeamStep {
public:
    void show(size_t drop) override {
        BeamStep::show(drop);
        // Written into the look as well as into the picture, so that the tube stays full when the
        // tool takes its picture from the look again.
        tool->held->get<Image>().picture = tool->look.held = "suction/blood/tube-full";
    }
};
} // namespace

StepEntry suck(const std::string& blood, Vec2 place) {
    return step<Sucker>(Beam{.tool = "Sucker",
                             .look = {.held = "suction/blood/tube", .sizeInTray = 0.4f},
                             .spots = {{.at = place, .area = {130, 100}, .clears = blood}},
                             .shrinks = true,
                             .cloud = "kit/blood",
                             .over = {40, 25},
                             .cloudSize = 0.3f,
                             .sound = "hair_transplant/sucker"});
}

StepEntry cutLocks(const Spots& locks) {
    return step<LockScissors>(Snip{.tool = "Scissor",
                                   .look = {.held = "instruments/scissors", .sizeInTray = 0.42f},
                                   .spots = locks,
                                   .before = 0,
                                   .seconds = 0.4f});
}

StepEntry staple(const Spots& places, Action each) {
    return visit({.tool = "Stapler",
                  .look = {.held = "instruments/stapler", .sizeInTray = 0.5f},
                  .spots = places,
                  .leaves = "instruments/staple",
                  .seconds = 0.35f,
                  .sound = "stapler",
                  .each = std::move(each)});
}

StepEntry comb(Vec2 place) {
    return rub({.tool = "Comb",
                .look = {.held = tools + "comb"},
                .spots = {{.at = place, .area = {260, 200}, .clears = "Closed", .brings = "combed"}},
                .seconds = 3})
        .taken([] { the<Treatment>()->part("combed").moveTo(*the<Treatment>()->marks); }); // over the staples
}

StepEntry gel(Vec2 place) {
    return step<Gel>("Gel", {.held = "dentist/tools/gel"}, {{.at = place, .area = {420, 200}}}, [=](Gel& step) {
        step.gel = step.mark(tools + "gel", place).get<Image>();
        // Nothing of the gel is seen until Gel::work() fills it from one side to the other.
        step.gel->fill = 0;
    });
}

StepEntry ice(Vec2 place) {
    return step<Ice>("Ice", {.held = "general_hospital/tools/ice"}, {{.at = place, .area = {160, 140}}}, [=](Ice& step) {
        step.sweat = step.treatment->marks->child("Sweat");
        // The cosine lays the drops on an arc that hangs lowest in the middle: about 127 below the
        // place at x = 40 and 91 below at x = 170. They are invisible until Ice::work() brings
        // them out.
        for (float x : {-170.0f, -110.0f, -40.0f, 40.0f, 110.0f, 170.0f})
            step.sweat->image("Drop", "kit/drop").at(place + Vec2{x, -90 - 40 * std::cos(x / 110)}).scaled(0.7f).alpha = 0;
    });
}

StepEntry pressedSpray(Vec2 place) {
    return step<PressedSpray>("Spray", {.held = tools + "mister"}, {{.at = place, .area = {160, 140}}}, [](PressedSpray& step) {
        // The cloud doesn't play by itself; PressedSpray::byHand() sets off a burst with each tap.
        step.cloud = step.treatment->panels->child("Cloud").add<Particles>([](Particles& cloud) {
            cloud.pictures = {"kit/smoke"};
            cloud.burst = 12, cloud.life = 0.8f, cloud.speed = 220, cloud.particleSize = 0.35f, cloud.endSize = 0.9f;
            cloud.playsByItself = false;
        });
    });
}

// Takes a half-filled beam by value and sets the spot, the bar and the offset for the whole top of
// the head. What the caller wrote in these three is lost; the rest stays as given.
Beam overHair(const std::string& target, const std::string& goes, const std::string& comes, Beam tool) {
    tool.spots = {{.at = {0, 270}, .name = target, .area = {470, 230}, .clears = goes, .brings = comes}};
    tool.bar = true;
    tool.over = {330, 110};
    return tool;
}

StepEntry cutHair(const std::string& who) {
    Spots locks;
    // Six narrow areas side by side, which follow the hairline from left to right. Haircut::show()
    // uses each place as the point where its cut ends.
    for (Vec2 place : {Vec2{-245, 25}, {-150, 55}, {-50, 70}, {50, 90}, {150, 95}, {245, 65}})
        locks.push_back({.at = place, .name = "HairsCut", .area = {100, 190}, .clears = "hair"});
    return step<Haircut>(Beam{.tool = "Scissors",
                              .look = {.held = care + "scissors", .worksWith = care + "scissors-shut"},
                              .spots = locks,
                              .seconds = 1.75f,
                              .bar = true,
                              .rubs = true,
                              .cloud = "hair_transplant/head/" + who + "/clipping",
                              .cloudSize = 1.8f,
                              .sound = "hair_transplant/scissors"});
}

StepEntry hairSpray() {
    return spray({.tool = "Spray",
                  .look = {.held = tools + "mister"},
                  .spots = {{.at = {-190, 290}, .name = "1"}, {.at = {60, 330}, .name = "2"}},
                  .puffs = 2,
                  .first = 0.6f,
                  .each = 0.4f,
                  .pause = 0.4f});
}
} // namespace HairTransplant
