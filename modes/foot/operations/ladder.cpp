// Level 3: a fall off the ladder. The scanner finds the broken bone, and a plate holds it together.
#include "kit/instruments.h"
#include "kit/kit.h"
#include "modes/foot/bone-steps.h"
#include "modes/foot/operation.h"
#include "kit/sounds.h"
#include "shell/level-end.h"

namespace FootSurgery {

const Operation ladderXRay({
    .number = 3,
    .name = "Gameplay3_FootSurgery",
    .who = "man",
    .card = {"A fall off the ladder", {{onSkin + "bruise", {-20, 90}, 1.3f}, {"foot/bones/break", {-20, 90}, 1.4f}}},
    .steps = [](Object& foot) -> std::vector<StepEntry> {
        // The scanner's turning points lie 115 above and below the break, at y 215 and -15. The
        // way below passes over the break three times between them.
        const Vec2 fracture{-45, 100}, above = fracture + Vec2{0, 115}, below = fracture - Vec2{0, 115};
        foot.image("Bruise", onSkin + "bruise").at(fracture).scaled(1.2f);
        // Two lines start at opposite edges, 115 and -115, and each runs to the other's edge in a
        // second and back again, so they cross in the middle. They hang on the held tool and move
        // along with it.
        auto lines = [](Step& step) { // sweep over its window
            for (auto& [edge, colour] : {std::pair{115.0f, rgb(0x4fb4ff)}, {-115.0f, rgb(0x59e07c)}})
                step.tool->held->child("Line")
                    .plain(colour, {330, 8})
                    .at(0, edge)
                    .moveY(-edge)
                    .in(1)
                    .ease(Ease::Linear)
                    .loop(Loop::PingPong);
        };
        return {scan({.tool = "XRay",
                      .spots = {{.at = fracture, .area = {150, 150}, .on = "Foot"}},
                      .bones = "foot/x-ray/near",
                      .way = {above, below, above, below},
                      .hums = "foot/x-ray"})
                    .with(lines)
                    .then([] { the<Treatment>()->dissolve({"XRay"}, 1); })}; // the break stays in sight
    },
    .leadsTo = "Gameplay3 (1)_FootSurgery",
    .draped = true,
});

// ---- The wound

static const std::string opened = "foot/ladder/";
constexpr Vec2 middle{-15, 130};
constexpr float size = 0.72f; // of the wound on the screen

// A round window that two forceps pull open. What is in it is only seen through it.
class OpenWound : public Behaviour {
public:
    Ref<Image> hole, edge;
    Ref<Collider> glass;
    Ref<Object> inside;
    std::array<Ref<Object>, 2> forceps;
    float width = 0;

    // Needs inside and glass, so it can only be called once both are set. It is called when the
    // wound is made and again before it closes, after the tools have been at work on the inside.
    void mask() { seenThrough(*inside, *glass); }
    // Opens or shuts the window, depending on whether the target is above or below the present
    // width. The loop ends only when the width equals the target exactly, so the two must lie a
    // multiple of 5 apart. From 0 to 480 takes 96 turns, while the forceps go from 95 to about 273
    // on either side.
    Routine open(float to) {
        constexpr float step = 5;
        for (size_t i = 0; i < 2; i++) forceps[i]->moveX((i ? 1.0f : -1.0f) * (95 + to * 0.37f)).in(1.3f).ease(Ease::Linear);
        while (width != to) {
            width += to > width ? step : -step;
            // Picture, rim and glass get their size from the same width in one go. The glass is
            // the narrower, 0.6 against 1, so the contents end before the rim does.
            hole->size = edge->size = Vec2{1, 1.28f} * width, glass->size = Vec2{0.6f, 1.14f} * width;
            co_await seconds(0.01f);
        }
    }
    // Each part waits for the one before: the window shuts, the cut comes back into sight, and
    // only then do the forceps leave to the sides. The step that calls this lasts until they are
    // gone.
    Routine close(Ref<Object> cut) {
        mask();
        co_await open(0);
        cut->dissolve(1).in(0.3f);
        co_await seconds(0.5f);
        for (size_t i = 0; i < 2; i++) forceps[i]->moveX(i ? 800 : -800).in(1).ease(Ease::InBack);
        co_await seconds(1);
    }
};

static OpenWound& addWound(Object& foot) {
    // Everything in the wound is placed in its own units, which are 0.72 of those of the foot. The
    // plate's spot uses the same size for that reason.
    Object& wound = foot.child("Wound").at(middle).scaled(size);
    Object& hole = wound.image("OpenBody", opened + "wound");
    Object& mask = wound.child("ForMask").box(0, 0);
    Object& inside = wound.child("Inside");
    inside.image("UpperBone", opened + "bone-upper").at(0, 137);
    // The bone hangs from a point at its lower end and is turned by 10 degrees there, which makes
    // the break. Turning this parent back to 0 sets it straight.
    inside.child("LowerBone").at(0, -280).turned(10).image("Shaft", opened + "bone-lower").at(0, 118);
    addTroubles(inside, "Crack", {opened + "crack"}, {{0, -9}});
    inside.image("BonePlate", opened + "plate").alpha = 0;
    Object& edge = wound.image("Edge", opened + "wound-rim");
    // Matches the starting width of 0: nothing of the wound shows before the forceps pull.
    hole.get<Image>().size = edge.get<Image>().size = {};
    return wound.add<OpenWound>([&](OpenWound& made) {
        made.hole = hole.get<Image>(), made.edge = edge.get<Image>(), made.glass = mask.get<Collider>(), made.inside = inside;
        // Number 0 is the left one, mirrored, and number 1 the right. Both wait hidden at 95 from
        // the middle, which is where open puts them for a width of 0.
        for (size_t i = 0; i < 2; i++)
            made.forceps[i] = wound.image("Forceps", "heart/tools/hook").at(i ? 95 : -95, -75).scaled(i ? 1 : -1, 1).hidden();
        made.mask();
    });
}

// Blinks as long as the knife is on its way to it, and is lit while that cuts.
class GuideLine : public Behaviour {
public:
    Ref<Step> cut;
    void everyFrame() override {
        // Swings between 0 and 1, about once in 0.7 seconds.
        float beat = 0.5f - 0.5f * float(std::cos(game().now(Clock::Game) * 9));
        // The cutting is asked about first, so the line stays fully lit then even if the knife
        // still counts as in hand.
        object.alpha = cut->worksUnheld() ? 1 : cut->tool->inHand() ? beat : 0;
    }
};

// The first one holds one edge of the cut, the second the other; then they pull.
class Forceps : public Step {
public:
    Ref<OpenWound> wound;

    Routine work() override {
        hurts(1.5f);
        playSound("injection-insert");
        tool->object.hide();
        // The index of the treated spot picks the forceps, so the step's two spots have to be
        // listed left, then right, like the array.
        wound->forceps[size_t(at)]->show();
        co_await seconds(1);
        // After the first side the work ends here. Only the second goes on, takes the cut out of
        // sight and waits until the window is open.
        if (!allTreated()) co_return;
        treatment->part("Knife").dissolve(0).in(0.2f);
        co_await wound->open(480);
    }
};

// Comes by itself: nobody goes home with an open foot.
static Routine dress() {
    patientFeels(Patient::Relieved);
    co_await unroll(the<Treatment>()->marks->image("Dressing", opened + "dressing").at(middle));
    co_await seconds(1);
}

const Operation ladder({
    .number = 3,
    .name = "Gameplay3 (1)_FootSurgery",
    .who = "man",
    .steps = [](Object& foot) -> std::vector<StepEntry> {
        foot.image("Bruise", onSkin + "bruise").at(middle).scaled(1.3f, 1.7f);
        Ref<OpenWound> wound = addWound(foot);
        Ref<Object> line = foot.image("GuideLine", opened + "line").at(middle);
        // Both are made by addWound, so they can't be looked up before it has run.
        Ref<Object> bone = foot["LowerBone"], plate = foot["BonePlate"];
        constexpr Vec2 half{0, 225};
        const Vec2 edge{48, 0}; // of the cut
        Spots holes;
        // Five holes, 66 apart and even about the middle: 132, 66, 0, -66 and -132. Screws and
        // drill share the list, so they meet at the same places.
        for (int i = 0; i < 5; i++)
            holes.push_back({.at = {0, 132 - 66 * float(i)}, .size = 0.72f, .area = {50, 50}, .on = "Inside"});
        // The order carries the operation. All that happens on the inside has to come before
        // Closing, which shuts the window and brings the cut back for the stapler. Its eight
        // staples over 400 stand 50 apart, from 175 to -175, within a cut that is 450 long.
        return {
            trace({.tool = "Knife",
                   .look = {.held = "instruments/knife", .reach = 20},
                   .from = middle + half,
                   .to = middle - half,
                   .leaves = opened + "cut",
                   .hurts = true,
                   .sound = "scissor-cutting"})
                .with([line](Step& step) { line->add<GuideLine>().cut = step; })
                .then([line] { line->hide(); }),
            step<Forceps>("Forceps", {.held = "heart/tools/hook", .sizeInTray = 0.55f, .reach = 40},
                          {{.at = middle - edge, .area = {120, 220}}, {.at = middle + edge, .area = {120, 220}}},
                          [wound](Forceps& step) {
                              step.wound = wound;
                              step.inOrder = true;
                          }),
            gel(on({"Crack1"}), "GlueTube", "injection/level-tools/cream-tube"),
            taps({.name = "BrokenBone",
                  .spot = {.at = {0, -130}, .area = {170, 240}, .on = "Inside"},
                  .sound = "foot/bone-tweezer",
                  .each = [bone] { bone->turn(0).in(0.5f).ease(Ease::OutBack); }}),
            put({.tool = "Plate",
                 .look = {.held = opened + "plate", .sizeInTray = 0.34f, .turned = 90, .reach = 50},
                 .spots = {{.size = size, .area = {140, 200}, .on = "Inside"}},
                 .vanishes = true,
                 .sound = "foot/bone-plate"})
                .done([plate] { plate->dissolve(1).after(0.4f).in(0.2f); }),
            screws(holes),
            drill(holes),
            happens("Closing", [wound] { return wound->close(*game().scene->find("KnifeMark")); }),
            staple("Knife", 8, 400, true).done(lastMove),
            happens("Dressing", dress).wakes(),
        };
    },
    .asleep = true,
    .draped = true,
});
} // namespace FootSurgery
