// The third day: the hair has grown, and is washed, dried and cut.
#include "kit/kit.h"
#include "kit/sounds.h"
#include "modes/hair_transplant/day.h"
#include "modes/hair_transplant/steps.h"

namespace HairTransplant::HairWash {
namespace {
// The bottle's spots and the first foam share these places. That fits as long as the head stays at
// its stage's origin, because the foam measures in the lather's own coordinates.
const std::vector<Vec2> dollops{{-150, 260}, {0, 330}, {150, 260}};

// Its cap opens, and a dollop falls.
class Shampoo : public Step {
public:
    Ref<Object> cap;

    Shampoo() { wish.sweeps = true; }
    Routine work() override {
        // Kept so that the cap returns to exactly this place, whatever the picture's measures are.
        Vec2 shut = cap->position;
        co_await seconds(0.3f);
        cap->moveY(shut.y + 22).in(0.2f);
        co_await seconds(0.2f);
        Object& dollop = mark(care + "dollop", here().spot).scaled(0.2f);
        dollop.grow(1).in(0.5f).ease(Ease::OutBack);
        co_await seconds(0.5f);
        playSound("injection-insert");
        cap->move(shut).in(0.2f);
        // Longer than the cap's 0.2 seconds back, so that the next dollop again finds it shut and
        // reads the right place.
        co_await seconds(0.3f);
    }
};

StepEntry pourShampoo() {
    Spots spots;
    for (Vec2 place : dollops) spots.push_back({.at = place, .turned = 120});
    return step<Shampoo>("Shampoo", {.held = care + "shampoo"}, spots, [](Shampoo& bottle) {
        Object& held = *bottle.tool->held;
        // A child of the bottle in the hand, so it travels with it and its moves are relative to
        // the bottle.
        bottle.cap = held.image("Cap", care + "shampoo-cap").at(held.get<Image>().picture.point("cap"));
    });
}

// All over the hair, each bubble by itself.
Object& addLather(Object& head) {
    Object& lather = head.child("Lather");
    for (int row = 0; row < 7; row++)
        for (int i = 0; i < 9; i++) {
            // Bubbles are 72 apart, and every other row is shifted by 36, half of that, so that
            // they don't stand in columns.
            Vec2 place{72.0f * float(i - 4) + (row % 2 ? -18.0f : 18.0f) + randomFloat(-9, 9),
                       385 - 46 * float(row) + randomFloat(-9, 9)};
            // Keeps a round patch: in the top row (18, 385) is 286 from the centre and stays,
            // (162, 385) is 328 away and is left out. Near the edge the random shift decides, so
            // the number of bubbles varies. Scale 0 marks a bubble that hasn't foamed yet.
            if (distance(place, {0, 100}) < 300) lather.image("bubble", care + "lather").at(place).scaled(0);
        }
    return lather;
}

// The finger rubs it up, to and fro. It begins at the dollops and under the finger, and spreads.
class Foam : public Step {
public:
    Ref<Object> lather;
    Ref<Particles> fly;

    Foam() { press.anywhere = press.shown.rubs = true; }
    Routine byHand() override {
        // Ends when the finger lifts or the foam is complete. What was rubbed so far stays in the
        // step, so a second try goes on from there.
        for (; !allTreated() && isHeld(); co_await nextStep()) rubAt(hand().finger * canvasUnit, hand().moved.length());
    }
    void rubAt(Vec2 place, float way) {
        constexpr Rect hair{{-360, 60}, {360, 500}};
        // The finger comes in world units, while the hair's rectangle and the bubbles are in the
        // lather's coordinates.
        Vec2 finger = lather->world().inverse() * place;
        if (way == 0 || !hair.contains(finger)) return;
        playUnlessPlaying("hair_transplant/foam");
        fly->object.setWorldPosition(place);
        fly->play();
        constexpr float enough = 3000; // canvas units
        // True just once: a finger at rest has already returned, so the first real movement makes
        // rubbed greater than 0.
        if (rubbed == 0) {
            treatment->dissolve({"Shampoo"});
            for (Vec2 dollop : dollops) foamUp(dollop, 75);
        }
        rubbed += way / enough;
        // The reach grows from 65 to 185: after 1500 units rubbed is 0.5 and the reach 125. At the
        // end it is the whole canvas, so that no bubble is left out.
        foamUp(finger, rubbed < 1 ? 65 + 120 * rubbed : canvasHeight);
        if (rubbed >= 1) setTreated(0);
    }

private:
    float rubbed = 0;

    // A bubble gets a scale above 0 at once, so the next frame's call passes it over and its
    // growth isn't started again.
    void foamUp(Vec2 place, float radius) {
        for (auto& bubble : lather->children)
            if (bubble->scale == Vec2{} && distance(bubble->position, place) < radius)
                bubble->scaled(0.05f).grow(randomFloat(0.8f, 1.15f)).in(0.5f).ease(Ease::OutBack);
    }
};

StepEntry rubUpFoam() {
    return stepByHand<Foam>("ShampooBubble", {{.at = {0, 270}, .area = {470, 230}}}, [](Foam& foam) {
        foam.lather = foam.treatment->part("Lather");
        foam.fly = foam.treatment->panels->child("Bubbles").add<Particles>([](Particles& bubbles) {
            bubbles.pictures = {care + "lather"};
            bubbles.rate = 14, bubbles.duration = 0.2f, bubbles.life = 1.1f, bubbles.speed = 130, bubbles.area = {60, 40};
            bubbles.pull = {0, 90}, bubbles.particleSize = 0.25f, bubbles.endSize = 0.55f, bubbles.playsByItself = false;
        });
    });
}

// The foam runs off where the water hits it, and then around there.
class Rinse : public BeamStep {
    // Those that still cling to the hair. They leave this list when the water reaches them, while
    // the lather's children remain the total to compare with.
    std::vector<Ref<Object>> bubbles;

    void begin() override {
        for (auto& bubble : marks[0]->children) bubbles.push_back(*bubble);
        BeamStep::begin();
    }
    void show(size_t) override {
        Vec2 water = marks[0]->world().inverse() * (tool->end() * canvasUnit);
        size_t all = marks[0]->children.size();
        // The reach widens with the time worked, to 180 at 0.4. When no more than an eighth is
        // left, 5 of 40, the rest goes at once, so the player needn't hunt for single bubbles.
        float reach = worn[0] < 1 && bubbles.size() > all / 8 ? 80 + 250 * worn[0] : canvasHeight;
        std::erase_if(bubbles, [&](auto& bubble) {
            if (distance(bubble->position, water) > reach) return false;
            bubble->moveY(bubble->position.y - 90).in(0.6f).ease(Ease::InQuad);
            bubble->dissolve(0).in(0.6f);
            return true;
        });
        bar->showPart(1 - float(bubbles.size()) / float(all));
        // Nothing is left to rinse, so the place is done even if its seconds aren't up.
        if (bubbles.empty()) worn[0] = 1;
    }
};

Beam shower(const std::string& target, const std::string& goes, const std::string& comes, float seconds) {
    return overHair(target, goes, comes,
                    {.tool = "Shower",
                     .look = {.held = care + "shower"},
                     .seconds = seconds,
                     .cloud = "kit/drop",
                     .cloudSize = 0.8f,
                     .jet = "kit/drop",
                     .jetDirection = -125,
                     .sound = "hair_transplant/shower"});
}
} // namespace

const HairDay hairWash({
    .number = 3,
    .patients = {1, 2, 3},
    .room = "rooms/clinic",
    .steps = [](Stages& stages, const std::string& who) -> std::vector<StepEntry> {
        Object& head = addHead(stages.stage(0), who, InBasin);
        // The same picture as "hair", which stays unseen until the dryer brings it. This one lies
        // right below it and fades into "hair-wet" under the first shower.
        head.image("hair-unwashed", "hair_transplant/head/" + who + "/hair").toIndex(head["hair"].index());
        // Takes the towel's index, so that the foam covers the hair but not the towel.
        addLather(head).toIndex(head["towel"].index());
        return {
            onStage(0),
            beam(shower("HairsDry", "hair-unwashed", "hair-wet", 5)),
            pourShampoo(),
            rubUpFoam(),
            step<Rinse>(shower("ShampooBubble", "Lather", "", 4)).then([basin = Ref(stages.stage(0)["Basin"])] {
                playSound("popup-woosh"); // no dryer near water
                basin->moveY(canvasHeight + 100).in(0.8f).ease(Ease::InQuad);
            }),
            beam(overHair("HairsWet", "hair-wet", "hair",
                          {.tool = "Dryer",
                           .look = {.held = care + "dryer"},
                           .seconds = 5,
                           .cloud = "kit/smoke",
                           .jet = "kit/smoke",
                           .jetDirection = 125,
                           .sound = "hair_transplant/dryer"})),
            cutHair(who),
            hairSpray().done([] { patientFeels(Patient::Happy); }),
        };
    },
});
} // namespace HairTransplant::HairWash
