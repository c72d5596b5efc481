// The grandpa who chewed a toothpick: germs sit on his tongue, and splinters in it.
#include "kit/kit.h"
#include "modes/dentist/mouth.h"
#include "kit/sounds.h"

namespace Dentist::Level6 {
static const std::string art = "dentist/level-6/";

class Microscope : public Step {
    Routine work() override {
        playSound("dentist/teeth-back");
        co_await seconds(1.2f);
    }
};

// ---- The tongue under it

// Each answers to one tap, also while another is still fading.
class TongueBacteria : public Step {
public:
    // Same order as the spots, so the number of a target is also the index of its germ here and in
    // `squashed`.
    std::vector<Ref<Object>> bacteria;
    // One flag for each of the four spots that squashBacteria() makes. The size is fixed here, so
    // it has to grow together with the places there.
    std::vector<bool> squashed = std::vector<bool>(4);

    // The flag closes a germ from the moment it is tapped. setTreated() comes 0.9 seconds later,
    // and until then a second tap would start the same animation again.
    bool open(size_t target) const override { return !squashed[target] && Step::open(target); }
    // Returns at once and leaves the animation to a routine of its own, so the step is free for
    // the next tap. The target goes along as an argument, because `at` may already mean another
    // germ while this one fades.
    Routine byHand() override {
        squashed[size_t(at)] = true;
        start<&TongueBacteria::squash>(size_t(at));
        co_return;
    }

private:
    // The germ shrinks for 0.3 seconds, changes its picture at its smallest, then swells and
    // starts to fade. It counts as treated at 0.9 seconds, while the fade of one second has just
    // begun; the pause(1) after this step leaves the last germ time to vanish.
    Routine squash(size_t target) {
        Object& one = *bacteria[target];
        one.get<RotationTween>().disable();
        // Just the fourth germ has a Flipbook. Left running, it would put its own pages over the
        // squashed picture.
        if (auto* flipping = one.look<Flipbook>()) flipping->stopRoutines();
        one.turn(0).in(0.1f);
        one.grow(0.8f).in(0.3f);
        co_await seconds(0.3f);
        one.get<Image>().picture = art + "squashed-" + std::to_string(target + 1);
        one.grow(2.2f).in(0.5f);
        co_await seconds(0.6f);
        one.dissolve(0).in(1);
        playSound("dentist/killing-germs");
        setTreated(target);
    }
};

static std::vector<StepEntry> squashBacteria(Object& view) {
    constexpr Vec2 places[] = {{-150, 190}, {160, 90}, {-140, -110}, {120, -270}};
    constexpr Vec2 stuck[] = {{-190, 20}, {190, -90}, {10, -30}}; // the splinters' turn comes later
    for (int i = 0; i < 3; i++) view.image("Stuck", art + "splinter-" + std::to_string(i + 1)).at(stuck[i]).scaled(1.8f);
    std::vector<Ref<Object>> bacteria;
    Spots spots;
    for (int i = 0; i < 4; i++) {
        std::string number = std::to_string(i + 1);
        Object& one = view.image("Bacterium" + number, art + "bacterium-" + number).at(places[i]).scaled(1.25f);
        // The last number climbs from 0.5 to 0.74, so the four do not rock in unison.
        addRocking(one, 14, 0.5f + 0.08f * float(i));
        if (i == 3)
            one.add<Flipbook>([](Flipbook& flip) { flip.pages = {{art + "bacterium-4", 0.2f}, {art + "bacterium-4-2", 0.2f}}; });
        bacteria.push_back(one);
        spots.push_back({.at = places[i], .name = "TongueBacteria" + number, .area = {170, 170}});
    }
    // The lambda keeps its own copy of the list, as the local one ends with this function.
    return {
        stepByHand<TongueBacteria>("Bacteria", spots, [bacteria](TongueBacteria& step) { step.bacteria = bacteria; }),
        pause(1),
    };
}

const MouthLevel level6({
    .number = 6,
    .who = "grandpa",
    .tools = 2,
    .story = "Grandpa Joe chewed\non a toothpick.",
    .task = "Clean his tongue!",
    .steps = [](Mouth& mouth) -> std::vector<StepEntry> {
        // Lies on the tongue where the microscope is aimed, and fades once the close-up is over.
        Object& settled = mouth.object.image("Settled", art + "settled").at(-20, -62).scaled(0.8f);
        Spots splinters = addTroubles(mouth.object, "Splinter", {art + "splinter-1", art + "splinter-2", art + "splinter-3"},
                                      {{-128, -72}, {100, -40}, {42, -66}}, 1, {.name = "WoodCollider", .area = {80, 80}});
        return {
            step<Microscope>("Microscope", {.held = art + "microscope", .sizeInTray = 0.5f, .reach = 50},
                             {{.at = {-20, -62}, .name = "MicroscopeCollider", .area = {150, 120}}}),
            happens("Tongue",
                    [] {
                        playSound("popup-woosh");
                        return lookCloser("TongueScreenPanel", "dentist/mouth/grandpa/tongue", 1, squashBacteria);
                    })
                .then([&settled] { settled.dissolve(0).in(0.8f); }),
            carry({.tool = "Tweezers",
                   .look = {.held = "instruments/tweezers", .reach = 30},
                   .pieces = splinters,
                   .dish = Mouth::dish,
                   .sound = "dentist/catching-bugs",
                   .lands = "dentist/catching-bugs"}),
        };
    },
});
} // namespace Dentist::Level6
