// The girl with a hole in her tooth: it is drilled clean, its germs are washed out, and it is filled. Then her breath gets fresh.
#include "kit/kit.h"
#include "modes/dentist/mouth.h"
#include "kit/sounds.h"
#include "modes/dentist/treatment.h"

namespace Dentist::Level4 {
// Builds the level in which a tooth is drilled, treated from inside and filled, and the breath
// freshened. The side is drawn once and handed down to the close-up, so the drilled tooth and the
// inner view belong together. Inside, each drop kills the germ it was wired to, and only then
// comes the capsule, whose filling rises before the whole tooth fades in over it. Most effects are
// started and left to run, so the waits beside them set the pace and must fit their lengths.
static const std::string art = "dentist/level-4/";

class ToothDrill : public Step {
public:
    Ref<Object> hole;

    Routine work() override {
        loopSound("drill");
        co_await seconds(0.5f);
        hole->grow(1.2f).in(1.2f).ease(Ease::Linear);
        // Shakes the drill for 60 * 0.05 = 3 s, while the hole widens during the first 1.2 s. Odd
        // rounds put the drill back at zero, and the last round, 59, is odd, so it does not end up
        // shifted.
        for (int i = 0; i < 60; i++) {
            tool->held->position = i % 2 ? Vec2{} : Vec2{-5, 5};
            co_await seconds(0.05f);
        }
        stopSound("drill");
        playSound("dentist/drill-end");
    }
};

// ---- Inside the tooth

// What is dropped into it rocks on its way down, and is used up there.
class Sinking : public Step {
protected:
    Routine sink(Vec2 to) {
        co_await seconds(0.3f);
        Object& it = tool->object;
        it.move(to).in(1.5f).ease(Ease::InOutQuad);
        // Three waits of 0.5 s match the 1.5 s of the fall. Each turn takes 0.6 s, so the next one
        // sets in 0.1 s early and the rocking has no stops; the last is still settling when this
        // returns.
        for (float turned : {20.0f, -20.0f, 0.0f}) {
            it.turn(turned).in(0.6f);
            co_await seconds(0.5f);
        }
    }
    Routine putAway() override {
        // It is used up, so it is hidden where it is and does not go back to the tray.
        tool->object.hide();
        co_return;
    }
};

class Medicine : public Sinking {
public:
    Ref<Object> bacteria;

    Routine work() override {
        playSound("medicine");
        // Stops 50 above the germ, wherever that was placed.
        co_await sink(bacteria->position + Vec2{0, 50});
        playSound("dentist/drill-end");
        tool->held->get<Image>().show(art + "splash");
        playSound("dentist/insect-death");
        // The rocking that fillTheTooth gave the germ has to end first, or it would go on turning
        // the germ against the turn to 0.
        bacteria->get<RotationTween>().disable();
        bacteria->turn(0).in(0.1f);
        tool->object.grow(2).in(0.3f).ease(Ease::Linear);
        tool->object.dissolve(0).after(0.3f).in(0.5f);
        co_await seconds(0.2f);
        bacteria->grow(1.5f).in(0.3f).ease(Ease::Linear);
        co_await seconds(0.25f);
        bacteria->grow(0.2f).in(0.9f).ease(Ease::Linear);
        // Gone after 0.4 + 0.3 = 0.7 s, while it still shrinks. The wait of 0.9 s covers both
        // before it is hidden.
        bacteria->dissolve(0).after(0.4f).in(0.3f);
        co_await seconds(0.9f);
        bacteria->hide();
    }
};

class Capsule : public Sinking {
    static constexpr float bottom = 0.42f, top = 0.81f; // of the hollow, in the picture

public:
    Ref<Image> teethFilling;

    void begin() override {
        // Until now the capsule was faint, at the 0.35 set in fillTheTooth. Now that its turn has
        // come it is shown in full.
        tool->object.dissolve(1).in(0.3f);
        Sinking::begin();
    }
    Routine work() override {
        playSound("dentist/teeth-back");
        co_await sink({0, 40});
        playSound("dentist/killing-germs");
        tool->object.grow(1.3f).in(0.3f).ease(Ease::Linear);
        co_await seconds(0.25f);
        tool->object.grow(0).in(0.6f).ease(Ease::Linear);
        loopSound("dentist/teeth-fill");
        // Jumps from 0 straight to the bottom of the hollow; starting lower would spend time on a
        // part of the picture with nothing to see. From 0.42 to 0.81 in 1.3 s is 0.3 a second.
        teethFilling->fill = bottom;
        Tween(teethFilling->object, Tween::Fill, {top, 0}).in(1.3f).ease(Ease::Linear);
        co_await seconds(1.3f);
        stopSound("dentist/teeth-fill");
    }
};

static std::vector<StepEntry> fillTheTooth(Object& view, bool left) {
    // Mirrors the germs: the first lies at x = -84 in the left tooth and at 84 in the right one,
    // the second at 66 and -66.
    const float side = left ? 1 : -1;
    Ref<Image> filling = view.image("TeethFillingAnim", art + (left ? "filling-left" : "filling-right")).get<Image>();
    filling->fillFrom = Image::FromBottom;
    filling->fill = 0;
    std::vector<StepEntry> drops;
    for (int i = 1; i <= 2; i++) {
        std::string number = std::to_string(i);
        Object& germ =
            view.image("Germ" + number, art + "germ-" + number).at((i == 1 ? -84.0f : 66.0f) * side, i == 1 ? 4.0f : 40.0f);
        addRocking(germ, 12, 0.5f + 0.1f * float(i));
        // Both drops have the same place above the tooth. Which germ dies depends on the wiring of
        // the step, not on where the drop is let go.
        drops.push_back(step<Medicine>("Drop" + number, {.held = art + "medicine", .sizeInTray = 0.9f},
                                       {{.at = {0, 425}, .name = "MedicineCollider" + number, .area = {230, 170}}},
                                       [&germ](Medicine& step) { step.bacteria = germ; }));
    }
    Object& whole = view.image("WholeTooth", art + "whole");
    whole.alpha = 0;
    return {
        together("Drops", drops),
        step<Capsule>("Capsule", {.held = art + "capsule", .sizeInTray = 0.8f},
                      {{.at = {0, 425}, .name = "CapsuleCollider", .area = {230, 170}}},
                      [filling](Capsule& step) {
                          step.teethFilling = filling;
                          step.tool->object.alpha = 0.35f; // until the germs are dead
                      }),
        happens("Filled",
                [&whole]() -> Routine { // the tooth is closed, and is whole again
                    // Fades in for 0.8 s, which leaves 0.7 s to look at the result.
                    whole.dissolve(1).in(0.8f);
                    co_await seconds(1.5f);
                }),
    };
}

static Routine lookIntoTheTooth(bool left) {
    // Hidden for as long as the close-up is open, and shown again only after it has ended.
    the<MouthTreatment>()->greenOxygen->hide();
    playSound("popup-woosh");
    co_await lookCloser("InnerViewTeeth", art + (left ? "inner-left" : "inner-right"), 3,
                        [left](Object& view) { return fillTheTooth(view, left); });
    the<MouthTreatment>()->greenOxygen->show();
}

const MouthLevel level4({
    .number = 4,
    .who = "girl",
    .tools = 2,
    .story = "There is a hole\nin Mia’s tooth.",
    .task = "Mend the tooth!",
    .steps = [](Mouth& mouth) -> std::vector<StepEntry> {
        bool left = randomInt(0, 2) == 0;
        int decayed = left ? 8 : 11;
        // The hole hangs on the tooth itself, so its place is counted from there. The drill's spot
        // names the same tooth and the same {0, 10}, and has to move with it.
        Object& hole = mouth.tooth(decayed).image("Hole", art + "hole").at(0, 10).scaled(0.85f);
        mouth.object.image("BadBreath", art + "bad-breath").scaled(0.8f).add<PositionTween>([](PositionTween& drifting) {
            // The middle of this drift is {40, 44}, which is where the spray has its spot.
            drifting.from = {32, 41}, drifting.to = {48, 47}, drifting.duration = 1.6f;
            drifting.style = Loop::PingPong, drifting.ease = Ease::InOutSine;
        });
        std::string drill = randomInt(0, 2) ? "instruments/drill-1" : "instruments/drill-2"; // one is as good as the other
        return {
            step<ToothDrill>("Drill", {.held = drill, .reach = 30},
                             {{.at = {0, 10}, .name = "BlackHoleCollider", .on = "Tooth" + std::to_string(decayed)}},
                             [&hole](ToothDrill& step) { step.hole = hole; }),
            happens("InnerTooth",
                    [left, &hole] {
                        // Only starts the clock and does not wait: the close-up opens at once, and
                        // 3 s later the hole goes in no time.
                        hole.dissolve(0).after(3).in(0); // behind the close-up
                        return lookIntoTheTooth(left);
                    })
                .then([] {
                    Object& task = (*game().scene)["Task"];
                    task["startingDescription"].get<Text>().words = "Freshen her breath!";
                    task["description"].get<Text>().words = "Mia’s tooth is mended.";
                }),
            spray({.tool = "Spray",
                   .look = {.held = art + "spray"},
                   .spots = {{.at = {40, 44}, .name = "SprayCollider", .area = {220, 150}, .clears = "BadBreath"}},
                   .puffs = 4})
                .taken([] { playSound("dentist/spray-pick"); }),
        };
    },
});
} // namespace Dentist::Level4
