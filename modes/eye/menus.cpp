#include "menus.h"
#include "kit/fade.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"

namespace Eye {
LettersAnimation_Eye& addTitle(Object& parent, const std::string& words, float letters) {
    auto& title = addHoppingWords(parent, "Title", words, letters, inkBlue);
    title.sound = "eye/letters";
    return title;
}

static Routine throughLoading(float loads) {
    the<Fade>()->FadeInFadeOut(0.7f, 1);
    co_await seconds(1);
    Object& panel = addLoadingPanel(game().overlay(Layer::Loading));
    Object& lens = panel.image("Lens", "eye/menu/dial").at(0, -350).scaled(0.6f);
    panel.add<LoadingScreen>().lens = lens;
    panel.show();
    co_await seconds(loads);
    co_await curtainFalls();
}
void leaveMenu(const std::string& scene, float loads) { leaveFor(scene, {}, throughLoading(loads)); }

void playFrom(Object& button, float loads) {
    if (leaving()) return;
    playSound("play-tap");
    swell(button, 1.2f, 0.15f);
    leaveMenu("SelectionScene_Eye", loads);
}
} // namespace Eye
