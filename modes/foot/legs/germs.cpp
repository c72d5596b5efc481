// Level 5: whoever sleeps in a meadow wakes up with company.
#include "modes/foot/germs.h"
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery_Module {
static void letWalk(Object& leg, const std::string& name, const char* picture, std::vector<GermsAnimationScript_Velmarro::Way> ways) {
    addGerm(leg, name, std::string("injection/germ-hunt/") + picture, ways.back().to).add<GermsAnimationScript_Velmarro>([&](auto& germ) {
        germ.ways = std::move(ways);
    });
}

const LegScene germs({
    .level = 5, .name = "1-GermsGameplay",
    .left = [](Object& leg) -> std::vector<StepEntry> {
        addGerm(leg, "Ant", troubles + "ant", {-15, -300}).add<AntAnimationScript>([](auto& ant) { ant.sound = "foot/ant"; });
        addGerm(leg, "Lobster", troubles + "lobster", {130, 140}).add<LobsterAnimationScript>([](auto& it) { it.sound = "foot/lobster"; });
        addGerm(leg, "Worm", troubles + "worm", {60, 370}).add<EarthWormAnimationScript>([](auto& worm) { worm.sound = "foot/worm"; });
        return {laser({"Ant", "Lobster", "Worm"}), cotton({"AntSplash", "LobsterSplash", "WormSplash"})};
    },
    .right = [](Object& leg) -> std::vector<StepEntry> {
        letWalk(leg, "Germ1", "bacterium-1", {{1, 1.5f, {110, -230}}, {1.5f, 1.5f, {0, -240}}, {1.5f, 1.5f, {10, -130}}});
        letWalk(leg, "Germ2", "bacterium-3", {{1.5f, 1.5f, {70, 60}}, {2, 1.5f, {80, -60}}});
        letWalk(leg, "Germ3", "germ", {{0.5f, 2, {40, 230}}, {2, 2, {80, 330}}});
        return {laser({"Germ1", "Germ2", "Germ3"}), suction({"Germ1Splash", "Germ2Splash", "Germ3Splash"}), spray({20, -180})};
    },
});
} // namespace FootSurgery_Module
