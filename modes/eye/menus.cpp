/*
 * Builds the menus' hopping title and a timed passage from curtain to loading panel to curtain.
 */
#include "menus.h"
#include "kit/curtain.h"
#include "kit/kit.h"

namespace Eye {
HoppingWords& addTitle(Object& parent, const std::string& words, float letters) {
    auto& title = addHoppingWords(parent, "Title", words, letters, inkBlue);
    title.sound = "eye/letters";
    return title;
}

Routine throughLoading(float loads) {
    the<Curtain>()->closeAndOpen(0.7f, 1);
    co_await seconds(1);
    Object& panel = addLoadingPanel(game().overlay(Layer::Loading));
    panel.show();
    // The turn ends 4 seconds after it is set up, so it outlasts a stay of 2.5 or 3.5.
    panel.image("Lens", "eye/menu/dial").at(0, -350).scaled(0.6f).turn(-63).after(1).in(3).ease(Ease::Linear);
    co_await seconds(loads);
    co_await curtainFalls();
}
} // namespace Eye
