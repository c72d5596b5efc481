// The nurse's menu: she comes in, switches on the light, and waits for the doctor.
#include "department.h"
#include "kit/kit.h"
#include "menus.h"

namespace Eye {
class MainmenuManager : public Behaviour {
public:
    Ref<Object> nurseGO, lightGO, playBtn, rateUsBtn, moreGamesBtn;

    void firstFrame() override { start<&MainmenuManager::nurseComes>(); }
    void PlayButtonClick() { playFrom(*playBtn, 2.5f); }
    void Restart() { leaveFor("Mainmenu_Eye", {}); }

private:
    Routine nurseComes() {
        co_await seconds(2);
        nurseGO->move({}).in(0.3f);
        co_await seconds(0.5f);
        lightGO->get<Image>().picture = "eye/menu/lamp-on";
        playSound("settings-click");
        co_await seconds(1);
        swell(*playBtn, 1.3f, 0.3f);
        co_await seconds(0.7f);
        for (auto& button : {moreGamesBtn, rateUsBtn}) swell(*button, 1.3f, 0.3f);
        co_await seconds(1.3f);
        for (;;) {
            co_await seconds(3);
            for (int i = 0; i < 2; i++) {
                swell(*playBtn, 1.2f, 0.15f);
                co_await seconds(0.3f);
            }
        }
    }
};

const SceneEntry nurseMenu("Mainmenu_Eye", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    auto& menu = scene.add<MainmenuManager>();
    menu.lightGO = scene.image("Light", "eye/menu/lamp-off").at(0, canvasHeight / 2 - 310);
    menu.nurseGO = scene.child("NursePlace").at(0, 80).scaled(0.85f).image("Nurse", "people/nurse/figure").at(-900, 0);
    addTitle(scene, "Eye clinic", 84).object.at(0, -365);
    menu.playBtn = addButton(scene.child("PlayPlace").at(0, -475).scaled(1.25f), "Play", "kit/button-green", "Play",
                             calling<&MainmenuManager::PlayButtonClick>(menu));
    Object& row = scene.child("Pages").at(0, -625);
    menu.rateUsBtn = addPageButton(row, "Rate", "rate", "store page").at(-195, 0);
    menu.moreGamesBtn = addPageButton(row, "More", "more", "more games").at(-65, 0);
    addPageButton(row, "Privacy", "check", "privacy policy").at(65, 0);
    addRoundButton(row, "Restart", "blue", "replay", calling<&MainmenuManager::Restart>(menu)).at(195, 0);
    furnishMenu(scene);
});
} // namespace Eye
