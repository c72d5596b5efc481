// Level 1: barefoot through the workshop, where all sorts of things lay about.
#include "kit/kit.h"
#include "modes/foot/germs.h"
#include "modes/foot/operation.h"
#include "kit/sounds.h"

namespace FootSurgery::Workshop {

static const std::string tools = "general_hospital/tools/";

// Grips the screw by its head, and turns it out: once by itself, then once with each tap.
class Pliers : public Step {
public:
    // The first pull needs no tap, so the player taps three times. It is also the number of the
    // last steel picture.
    static constexpr int pulls = 4;

    Routine byHand() override {
        layDown();
        co_await seconds(0.3f); // until they have closed on it
        Object& screw = treatment->part("Screw");
        // From here on the screw hangs on the pliers and follows their moves by itself. Put at the
        // back, it is drawn behind the jaws that hold it.
        screw.moveTo(*tool->held);
        screw.toBack();
        for (int pull = 1; pull <= pulls; pull++) {
            if (pull > 1) co_await toolTapped();
            playSound("tweezer-pick");
            jerk(true);
            // Each pull goes 8 to the left and 18 up from where the pliers are at that moment.
            tool->object.move(tool->object.position + Vec2{-8, 18}).in(0.3f).ease(Ease::OutBack);
            // Pulls 1 to 4 show steel-2, steel-3, steel-4 and steel-4 again: the foot starts with
            // steel-1, and min() stops at the last picture.
            screw.get<Image>().show(splinters + "steel-" + std::to_string(std::min(pull + 1, pulls)));
            co_await seconds(pull < pulls ? 0.2f : 1); // the next tap counts at once
        }
        // This wound is left out of the tweezers' bleeding, so it is opened here, once the screw
        // is out. The gel closes it later with the others.
        bleed(treatment->part("ScrewWoundGO"));
        setTreated(0);
    }
};

// From its first touch on it blows up a bubble round each animal, which leaves in that.
class BubbleLight : public BeamStep {
    // Called with the index of the animal under the light. The bubble is made at the first call
    // and found by name at later ones, so each animal gets just one.
    void show(size_t animal) override {
        Object& mark = *marks[animal];
        Object* bubble = mark.find("Bubble");
        if (!bubble) bubble = &mark.image("Bubble", animals + "bubble-home");
        // It grows with the light received: 0.75 at the start, 0.85 when worn is 0.4, and full
        // size at 1.
        bubble->scaled(0.75f + 0.25f * worn[animal]);
        if (worn[animal] < 1) return;
        Object& leaves = mark["Picture"];
        // The picture moves up to the mark's parent before it floats off, so it no longer depends
        // on the mark it came from.
        leaves.moveTo(*mark.parent), bubble->hide();
        floatHome(leaves);
    }
};

// A closer look at the skin, where little animals have settled.
class LookAtSkin : public Step {
public:
    // The lens is built hidden, and appears only when the turn comes to this step.
    void begin() override {
        treatment->part("Lens").show();
        Step::begin();
    }
    // This is a plain function and no coroutine: the lens is hidden at the call itself, and the
    // caller waits on the routine of lookCloser.
    Routine work() override {
        treatment->part("Lens").hide();
        return lookCloser("ZoomScreen", "rooms/surgery", 1, insects);
    }

private:
    static std::vector<StepEntry> insects(Object& view) {
        view.image("Skin", "foot/legs/boy/foot").at(-18, 255).scaled(1.65f);
        // Eight animals share four pictures. The names built from "Insect" come back in each
        // spot's clears, which is how the loop below finds them.
        Spots all =
            addTroubles(view, "Insect", {animals + "ladybird", animals + "ant", animals + "butterfly", animals + "worm"},
                        {{-210, 330}, {20, 390}, {200, 250}, {-60, 170}, {-240, 20}, {130, 40}, {-110, -170}, {170, -200}});
        for (auto& insect : all) addRocking(view[insect.clears], 9, 0.35f);
        // One step takes care of all eight, with 0.45 seconds of light for each.
        return {step<BubbleLight>(
            Beam{.tool = "PimpleMachine", .look = {.held = "instruments/laser"}, .spots = all, .seconds = 0.45f})};
    }
};

const Operation workshop({
    .number = 1,
    .name = "Gameplay1_FootSurgery",
    .who = "boy",
    .card = {"Barefoot through the workshop",
             {{splinters + "ring", {-90, -65}, 1.5f},
              {splinters + "steel-1", {-90, 0}, 1.5f},
              {splinters + "ring", {75, 60}, 1.5f},
              {splinters + "pin-1", {75, 122}, 1.5f}}},
    .steps = [](Object& foot) -> std::vector<StepEntry> {
        constexpr Vec2 ankle{-25, 370}, screw{-45, -35};
        // It scales the offsets as well as the pictures. The screw's ring sits at -35 - 42 * 0.7 =
        // -64.4, and the pliers grip at -35 + 27 * 0.7 = -16.1, so a changed size keeps them in
        // line.
        constexpr float small = 0.7f; // what sticks in the foot
        Spots sores = addTroubles(foot, "Wound", {onSkin + "graze"}, {{-95, 215}, {75, 225}}, 0.8f, {.area = {30, 150}});
        Spots mud = addTroubles(foot, "Mud", {"troubles/dirt-1", "troubles/dirt-2"}, {{-95, 225}, {85, 230}}, 0.68f);
        Spots dirt = stuck(foot, "Dirt", {splinters + "splinter-1", splinters + "pin-1", splinters + "glass-1"},
                           {{-120, 60}, {10, 90}, {135, 65}}, small);
        Spots pricked = rings(dirt);
        // pricked is copied at this point, while it holds only the rings of the three things in
        // "Dirt". Built after the next line, this action would also make the screw's ring bleed,
        // with the screw still in it.
        Action pricks = [all = Ref(foot), pricked] {
            for (auto& ring : pricked) bleed((*all)[ring.clears]);
        };
        // Now the gel's list has the screw's wound too. Only a name is handed over, so the object
        // itself may be made on the next line.
        pricked.push_back(on({"ScrewWoundGO"})[0]);
        foot.child("ScrewWoundGO").at(screw + Vec2{0, -42} * small).image("Picture", splinters + "ring").scaled(small);
        Spots cuts = addTroubles(foot, "PinCut", {onSkin + "graze"}, {{-4, -265}, {160, -190}}, 0.42f);
        Spots cut = addTroubles(foot, "Cut", {onSkin + "cut"}, {ankle});
        foot["Cut1"].turned(18);
        Spots blood = addTroubles(foot, "Blood", {onSkin + "blood"}, {ankle + Vec2{-50, -72}}, 0.55f);
        Spots water = addTroubles(foot, "Pimple", {"troubles/boil"}, {{95, -100}}, 0.75f);
        Spots swelling = addTroubles(foot, "Swelling", {onSkin + "swelling"}, {bigToe + Vec2{0, 65}}, 1, {.area = {150, 150}});
        Spots smells = addTroubles(foot, "Smell", {"dentist/level-4/bad-breath"}, {{-285, -50}, {285, -140}, {150, -410}}, 0.8f);
        for (auto& cloud : smells) addPulse(foot[cloud.clears], 1.1f, 0.5f);
        // These actions link the rows: the ice brings the boil, draining it the mud, the shower
        // the sores, and the cotton the smells. The cut and its blood wait for the ointment. What
        // isn't listed here is in sight from the beginning.
        Action stinks = seenLater(foot, smells), cutIsSeen = seenLater(foot, cut), bleeds = seenLater(foot, blood),
               drips = seenLater(foot, water);
        Action splashes = seenLater(foot, mud), stings = seenLater(foot, sores);
        foot.image("Screw", splinters + "steel-1").at(screw).scaled(small);
        foot.image("Dressing", surgery + "bandage-foot").at(ankle + Vec2{0, 4}).scaled(0.86f, 1.25f);
        Object& lens = foot.image("Lens", "dentist/level-6/microscope").at(-45, 145).scaled(1.7f).hidden();
        // The ladybird is placed by the picture's own "tip" point, so it stays under the glass if
        // the lens is moved or scaled, and it lies behind the lens picture.
        lens.image("Found", animals + "ladybird").at(lens.get<Image>().picture.point("tip")).scaled(0.85f).toBack();
        addPulse(lens, 0.98f);

        // The order has to match the actions above, for each row uncovers something for a later
        // one. The tweezers and pliers come before the gel, whose list holds all the rings that
        // they leave open.
        return {
            beam({.tool = "IceTool",
                  .look = {.held = tools + "ice", .sizeInTray = 0.7f},
                  .spots = swelling,
                  .bar = true,
                  .sound = "foot/ice"})
                .then(drips),
            suckOut(water, 2).then(splashes),
            shower(mud).then(stings),
            rub({.tool = "Cotton",
                 .look = {.held = "instruments/pad", .sizeInTray = 0.75f},
                 .spots = sores,
                 .soils = tools + "soil-juice"})
                .then(stinks),
            spray({.tool = "Spray",
                   .look = {.held = "instruments/spray", .sizeInTray = 0.5f, .reach = 45},
                   .spots = smells,
                   .puffs = 2,
                   .first = 0.5f,
                   .each = 0.5f,
                   .pause = 0.5f}),
            pullOut("Tweezer", dirt, [] { jerk(true); }).then(pricks),
            step<Pliers>("Plier", {.held = "instruments/pliers", .reach = 30},
                         {{.at = screw + Vec2{0, 27} * small, .area = {100, 120}}}),
            gel(pricked, "Tube"),
            ointment(cuts).then(cutIsSeen).then(bleeds),
            suction(blood),
            stepByHand<LookAtSkin>("ZoomScreen", {{.at = {30, 70}, .area = {300, 300}}}),
            staple("Cut1", 5, 230),
            bandage("Cut1", "Dressing"),
        };
    },
});
} // namespace FootSurgery::Workshop
