/*
 * Ends a level: playFootLevel() builds the popup and hands it to the level together with
 * levelWon(), which stores the progress. show() pays the award and writes the sum on the popup.
 */
#include "last-popup.h"
#include "department.h"
#include "kit/kit.h"
#include "kit/popups.h"
#include "kit/sounds.h"
#include "leg-order.h"
#include "shell/level-end.h"

namespace FootSurgery {
void LastPopup::levelWon() {
    levelKeys.won(level);
    // Level 4 sets "Surgery5", which isWon(4) reads. Level 12 has no successor, so it sets
    // "Surgery12" again and is known as won by Keys::wins.
    store().set("Surgery" + std::to_string(std::min(level + 1, levelKeys.count)), 1);
    if (level == levelKeys.count) store().set(Keys::wins, allPlayed);
    playSound("good-job");
}
void LastPopup::show() {
    // Nothing is paid once the scene is being left.
    if (leaving()) return;
    coins->words = "+" + std::to_string(payAward());
    levelComplete();
}
void LastPopup::leave(bool) { leaveFor(selectionScene); }

LastPopup& playFootLevel(Scene& scene, int level, Action next) {
    LastPopup& last = scene.child("LastPopup").add<LastPopup>();
    last.level = level;
    Popup popup = addPopup(game().overlay(Layer::Messages), "FinishPop", "kit/panel-small", "Well done!", Popup::Stands);
    last.FinishPop = popup.whole;
    last.coins = addPurse(popup.panel).at(0, 25)["Coins"].get<Text>();
    takeBackKey(popup.whole, calling<&LastPopup::leave>(last, true));
    // Without `next`, OK stands alone in the middle and is green.
    addButton(popup.panel, "Ok", next ? "kit/button-blue" : "kit/button-green", "OK", calling<&LastPopup::leave>(last, true))
        .at(next ? -125 : 0, -90)
        .scaled(0.88f);
    if (next) addButton(popup.panel, "Next", "kit/button-green", "Next", next).at(125, -90).scaled(0.88f);
    playLevel({.won = [&last] { last.levelWon(); }, .between = Level::HomeKeepsLevel, .popup = popup.whole});
    return last;
}
} // namespace FootSurgery
