// Two more ends of a level. The first opens all patients, the other neither pays nor opens anything.
#include "kit/kit.h"
#include "modes/injection/department.h"
#include "shell/level-complete.h"
#include "shell/level-end.h"
#include "shell/scene-loader.h"

namespace Injection {
// The flag of the patient who has been treated. Only the first time of the last one leaves the others closed.
static void unlockLevel() {
    int played = store().getInt(Keys::played);
    // The number played counts from 0 and the flags from 1: after 2 the flag is
    // Injectionlevel_3_unlock.
    std::string flag = "Injectionlevel_" + std::to_string(played + 1) + "_unlock";
    // Outside 0 to 7 there is no flag to set, and the case counts as not the first time.
    bool first = played >= 0 && played < 8 && !store().getBool(flag);
    if (first) store().setBool(flag, true);
    // Played 3 writes the 9 at once. Played 7 leaves it out while its flag is new, and writes it
    // the next time.
    if (!first || played != 7) store().set(Keys::newestPatient, 9);
}

static Action leave(Came how, std::function<Routine()> way) {
    return [=] {
        // Remembered only if leaving really began, so a press that is turned down does not change
        // it. The way is kept as a function because each press needs a fresh routine.
        if (leaveFor("SelectionScene_Injection", loadingPanel(), way())) howHeCame = how;
    };
}
static Routine done() { co_await seconds(4); }
static Routine home() { return bannerAndBreak(0, 4, AdPlacement::LoadingScene2, 4); }

const SceneEntry finish("FinishPopUp_Injection", [](Scene& scene) {
    // Reported with 1 if no number was stored.
    reportLevel("LevelProgression_Injection", "Completed", store().getAmount(Keys::played, 1));
    unlockLevel();
    addBackground(scene, "rooms/clinic");
    addLevelComplete({.ways = {{"Done", "Done", leave(Came::ByNext, done)},
                               {"FinishHome", "Home", leave(Came::ByHome, home)},
                               {"Menu", "Menu", [] { leaveFor("Mainmenu", {}); }}},
                      .skill = [] { return randomInt(3, 6); },
                      .pays = LevelResult::Fund,
                      .breakAfter = 2})
        .object.show();
});

const SceneEntry winEffect("WInEffect", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    // Holds the popup back for a second, whereas the scene above shows its own at once.
    struct Appears : Behaviour {
        Ref<Object> popup;
        void firstFrame() override { later<&Appears::show>(1); }
        void show() { popup->show(); }
    };
    scene.add<Appears>().popup = addLevelComplete({.ways = {{"Done", "Done", [] { leaveFor("SelectionScene_Injection"); }}},
                                                   .skill = [] { return randomInt(4, 6); },
                                                   .pays = LevelResult::Nothing,
                                                   .breakAfter = 0.7f})
                                     .object;
});
} // namespace Injection
