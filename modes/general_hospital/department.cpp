// The general hospital, in the order of play. The hub lists the levels (its page is below); the door leads into the chosen one.
//     level, narration   the patient and the nurse say a line, then comes the treatment, then the praise
//     levels/            head, eye, lip, shoulder, arm, finger, knee, ear
//     x-ray              the last one: a scanner finds a broken bone
// steps has what several levels do alike.
#include "department.h"
#include "kit/kit.h"
#include "level.h"
#include "shell/emergency.h"
#include "shell/scene-loader.h"

namespace GeneralHospital {
// ---- Levels

bool isOpen(int level) {
    // Levels 1 to 8 have keys of their own. The x-ray, level 9, has none there: it needs level 8
    // to be open and also the flag that levelWon sets when level 8 is won.
    if (level <= levelKeys.count) return levelKeys.isOpen(level);
    return levelKeys.isOpen(levelKeys.count) && store().getBool("Surgery1");
}

// Takes the number counted from 1, unlike Entrance::level. Wins before the eighth don't touch the
// flag, so the x-ray stays as it was.
void levelWon(int level) {
    levelKeys.won(level);
    if (level == levelKeys.count) store().setBool("Surgery1", true);
}

// The hub shows them; each has its patient's face.
static std::vector<Choice> levels() {
    std::vector<Choice> all;
    // Runs one past the keys, to 9, to take in the x-ray. The functions below hold level by value,
    // because they are called after this loop has ended.
    for (int level = 1; level <= levelKeys.count + 1; level++)
        all.push_back({.name = "Level" + std::to_string(level),
                       .look =
                           [level](Object& button) {
                               // The x-ray has no row among the levels, so a null here means level
                               // 9: it gets a numbered sign in place of a face, and the return
                               // keeps row->who from being read through null.
                               auto* row = HospitalLevel::find(level);
                               if (!row) return showNumbered(button, "general_hospital/signs/x-ray", 0.44f, level);
                               showPatient(button, row->who, level);
                               if (levelKeys.isWon(level)) button.image("Won", "kit/tick").at(-40, 40).scaled(0.65f);
                           },
                       .choose =
                           [level] {
                               // The door scene reads this in Entrance::firstFrame, so it must be
                               // set before the scene is entered. It counts from 0: level 5 is
                               // stored as 4.
                               Entrance::level = level - 1;
                               Rotation::enter(selectionScene);
                           },
                       .isOpen = [level] { return isOpen(level); }});
    return all;
}

const DepartmentEntry hospital({.mode = ConstantsForMode::ICU,
                                .selection = selectionScene,
                                .music = "general_hospital/music",
                                .switches = {{.shared = true}, {"Music", 0}},
                                .effects = {},
                                .gear = "Setting",
                                .levels = levels,
                                .page = {.place = 5,
                                         .name = "General hospital",
                                         .door = "Entergeneral-hospital",
                                         .picture = "shell/hub/general-hospital",
                                         .words = "From head to knee",
                                         .key = "MODE_8_unlock",
                                         .price = 400,
                                         .event = "Genral",
                                         .list = "GeneralLevels"}});

// ---- On the way

class LoadingBar : public Behaviour {
public:
    Ref<Image> bar;
    std::array<Ref<Object>, 3> dots;

    void firstFrame() override {
        repeat<&LoadingBar::fill>(0.3f, 0.03f);
        start<&LoadingBar::showDots>();
    }
    // The bar follows a timer and not the real progress of loading. From empty it takes 112 steps
    // of 0.009 to reach 1, ending a touch above it, and the step after that takes itself off the
    // timer.
    void fill() {
        if (bar->fill < 1) bar->fill += 0.009f;
        else cancel<&LoadingBar::fill>();
    }
    // The hearts come one by one, 0.2 seconds apart, and a round lasts 0.6 seconds. After all
    // three are hidden the first is shown again at once, with no wait between.
    Routine showDots() {
        for (;;) {
            for (auto& dot : dots) {
                dot->show();
                co_await seconds(0.2f);
            }
            for (auto& dot : dots) dot->hide();
        }
    }
};

Object& addLoading() {
    Object& panel = addLoadingPanel(game().overlay(Layer::Loading), "HospitalLoading");
    panel.add<LoadingBar>([&](LoadingBar& loading) {
        loading.bar = addBar(panel, "Bar", {0, -225}).filling;
        // The index is made a float before 1 is taken off, since an unsigned 0 minus 1 would wrap
        // round to a huge number. The hearts land at -80, 0 and 80.
        for (size_t i = 0; i < 3; i++)
            loading.dots[i] = panel.image("Dot", "kit/heart").at(80 * (float(i) - 1), -305).scaled(0.5f).hidden();
    });
    return panel;
}

void goHome() {
    // Leaving is asked first, so that a repeated tap doesn't lay a second loading panel over the
    // first.
    if (!leaving()) leaveFor("ModeSelection", addLoading(), bannerAndBreak(0, 1, AdPlacement::SelectionScene));
}

static Routine aMoment() { co_await seconds(0.3f); }

void Entrance::firstFrame() {
    bool emergency = came == Came::ByPhone;
    // The comparison counts as 0 or 1, so coming by "next" moves one level on. From level 7 that
    // gives 8, which is the x-ray; from 8 it would be 9, and the limit holds it at 8.
    int next = emergency ? 0 : std::min(level + (came == Came::ByNext), levelKeys.count);
    // An emergency goes to the first level without asking whether it is open; the other ways are
    // checked below, with next + 1 because isOpen counts from 1.
    if (emergency) {
        if (auto event = the<EmergencyClock>()) event->hideNews();
    } else if (came == Came::ByHome || !isOpen(next + 1)) {
        // Returns before level is written, so being sent home leaves the remembered level
        // unchanged.
        return void(leaveFor("ModeSelection", addLoading()));
    }
    level = next;
    auto* row = HospitalLevel::find(next + 1);
    // With next at 8 there is no row, and the x-ray scene is taken by its name.
    leaveFor(row ? row->name : xRayScene, addLoading(), emergency ? bannerBreak(2) : aMoment());
}

const SceneEntry door(selectionScene, [](Scene& scene) {
    addBackground(scene, "rooms/corridor");
    // The way he came is put into the component here because Entrance::firstFrame chooses the
    // destination from it.
    scene.add<Entrance>().came = howHeCame;
});
} // namespace GeneralHospital
