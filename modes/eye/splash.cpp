// The clinic's own front door, for a start without the rest of the hospital.
#include "department.h"
#include "kit/faces.h"
#include "kit/kit.h"
#include "menus.h"

namespace Eye {
class SplashManager_Eye : public Behaviour {
public:
    void firstFrame() override {
        using namespace ::MyConstants;
        // Runs while the key is still false and then sets it, so KEY_SOUND is switched on at the
        // first start only and a later choice is kept.
        if (!store().getBool(KEY_IS_APP_LAUNCHED_FIRST_TIME)) {
            store().setBool(KEY_IS_APP_LAUNCHED_FIRST_TIME, true);
            store().setBool(KEY_SOUND, true);
        }
        // Outside the condition, so this one is switched on at each start.
        store().setBool(SFX_KEY_SOUND, true);
        log("-- Loading Main Scene --");
        // The timer alone leads on to the menu; no tap is needed.
        later<&SplashManager_Eye::loadMenu>(4);
    }
    void loadMenu() { leaveFor("MainScreen_Eye", {}); }
};

const SceneEntry splash("Splash_Eye", [](Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    addTitle(scene, "Eye clinic", 96).object.at(0, 480);
    Object& mascot = scene.image("Mascot", "eye/menu/mascot").at(0, -60).scaled(1.15f);
    mascot.child("Eye").at(0, 15).image("Iris", "eye/menu/mascot-iris").add<MoveEyeBallToCursor>();
    scene.add<SplashManager_Eye>();
});
} // namespace Eye
