// Level 5: whoever sleeps in a meadow wakes up with company.
#include "modes/foot/germs.h"
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery {
// Without a way the animal gets an empty list of strides, as the worm does. The picture's name
// also chooses its sound, so ant is heard as "foot/ant".
static void letCrawl(Object& leg, const std::string& name, const char* picture, Vec2 place, std::vector<Germ::Stride> way = {}) {
    Germ& animal = addGerm(leg, name, "foot/animals/" + std::string(picture), place, std::move(way));
    animal.sound = std::string("foot/") + picture, animal.ease = Ease::Linear;
}

const LegScene germs({
    .number = 5,
    .name = "1-GermsGameplay",
    .card = {"A nap in the meadow",
             {{animals + "ant", {10, -170}}, {animals + "worm", {110, -260}}, {animals + "lobster", {60, -40}}}},
    .left = [](Object& leg) -> std::vector<StepEntry> {
        // The way ends at {-15, -320}, close to the start at {-15, -300}.
        letCrawl(leg, "Ant", "ant", {-15, -300},
                 {{{24, -126}, 4, 4},
                  {{-120, 0}, 0, 0, true},
                  {{90, -167}, 2, 2},
                  {{-165, 0}, 0.5f, 0.5f, true},
                  {{97, -184}, 0.5f, 3},
                  {{-220, 0}, 0.5f, 0.5f, true},
                  {{-15, -320}, 3, 3},
                  {{-11, 0}, 0.5f, 2.5f, true}});
        // This one ends at {125, 145}, a few points from where it began.
        letCrawl(leg, "Lobster", "lobster", {130, 140},
                 {{{5, 45}, 4.5f, 4.5f},
                  {{-260, 0}, 0.5f, 3, true},
                  {{-360, 0}, 0.5f, 0.5f, true},
                  {{5, 190}, 3, 3},
                  {{-480, 0}, 0.5f, 0.5f, true},
                  {{125, 145}, 3, 3},
                  {{-230, 0}, 0.5f, 3, true}});
        letCrawl(leg, "Worm", "worm", {60, 370});
        // The splashes are not hung up here. on() stores only names, so they can be given in
        // advance, but each must be the name of the animal with "Splash" behind it.
        return {laser(on({"Ant", "Lobster", "Worm"})), cotton(on({"AntSplash", "LobsterSplash", "WormSplash"}))};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        // The last stride of each germ leads back exactly to its starting place, here {10, -130}.
        addGerm(leg, "Germ1", animals + "germ-1", {10, -130},
                {{{110, -230}, 1.5f, 1.5f}, {{0, -240}, 1.5f, 1.5f}, {{10, -130}, 1.5f, 1}});
        addGerm(leg, "Germ2", animals + "germ-2", {80, -60}, {{{70, 60}, 1.5f, 2}, {{80, -60}, 1.5f, 1.5f}});
        addGerm(leg, "Germ3", animals + "germ-1", {80, 330}, {{{40, 230}, 2, 2}, {{80, 330}, 2, 0.5f}});
        // The laser has to come first, because the suction cup works on the splashes of the germs.
        // The bite is cooled at the end, and with that the patient says the level is complete.
        return {laser(on({"Germ1", "Germ2", "Germ3"})), suction(on({"Germ1Splash", "Germ2Splash", "Germ3Splash"})),
                coolingSpray(addTroubles(leg, "Bite", {onSkin + "redness"}, {{20, -180}}, 1.2f))};
    },
});
} // namespace FootSurgery
