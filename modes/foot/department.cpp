// The foot surgery, in the order of play:
//     selection    the cards
//     operations/  levels 1 to 4: workshop, pool with its potion, ladder, toe. They are written as operation.h tells
//     legs/        levels 5 to 12: germs, stone, boots, glass, hammer, pedicure, pins, bone. So does leg.h
//     last-popup   the end of each level; leg-order: which leg comes next
// leg-steps and bone-steps have the tools that several of them use.
#include "department.h"
#include "kit/gear.h"
#include "leg-order.h"

namespace FootSurgery {
static const std::string legs = "_MainSelection"; // where these levels follow each other

static const std::vector<Switch> switches{{.shared = true}, {.key = "Sound", .on = 0}, {.key = Keys::music, .onAtFirst = true}};
const DepartmentEntry footSurgery({.selection = selectionScene,
                                   .music = "foot/music",
                                   .switches = switches,
                                   .effects = {},
                                   .page = {.place = 6,
                                            .name = "Foot surgery",
                                            .door = "Enterfoot-surgery",
                                            .picture = "shell/hub/foot-surgery",
                                            .words = "Splinters, nails and plaster",
                                            .key = "MODE_9_unlock",
                                            .price = 500,
                                            .event = "FootSurgery"}});
const DepartmentEntry legCare({.selection = legs,
                               .music = "foot/leg-music",
                               .switches = switches,
                               .effects = {{{}, {"foot/buzzer", "foot/soap"}}, {{Keys::effects}}}});

bool isWon(int level) {
    if (level == levelKeys.count) return store().getInt(Keys::wins) >= allPlayed;
    return store().getInt("Surgery" + std::to_string(level + 1)) == 1;
}

// The gear stays as the player left it, from scene to scene.
class RemembersGear : public Behaviour {
public:
    static inline Static<bool> settingClicked; // folded out
    Ref<Gear> settingBar;

    void created() override { settingBar->foldedOut = settingClicked; }
    void lateFrame() override { settingClicked = settingBar->foldedOut; }
};

static void furnishFor(Scene& scene, const std::string& half) {
    if (!store().has(Keys::effects)) store().setBool(Keys::effects, true);
    furnish(scene, half, [] { leaveFor("ModeSelection"); });
    scene.add<RemembersGear>([&](RemembersGear& ui) { ui.settingBar = scene["Settings"].get<Gear>(); });
}

void furnishRoom(Scene& scene) { furnishFor(scene, selectionScene); }

void furnishLegRoom(Scene& scene) {
    furnishFor(scene, legs);
    Gear& gear = scene["Settings"].get<Gear>();
    gear.way.rate = {115, -115}; // below sits the patient
    addRateButton(gear);
}
} // namespace FootSurgery
