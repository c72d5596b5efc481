// The waiting room: four cards, one for each patient.
#include "ads/ads-wrapper.h"
#include "department.h"
#include "figure.h"
#include "kit/curtain.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"

namespace FatSurgery {
static Routine wayIn(Ref<Object> card) {
    card->grow(1.1f).in(0.15f).ease(Ease::Linear);
    card->grow(1).after(0.16f).in(0.1f).ease(Ease::Linear);
    co_await seconds(0.45f);
    co_await curtainFalls();
}

// Whoever has had his first operation goes straight to the second one.
static void play(int characterNo, const Ref<Object>& card) {
    Progress::chosen = characterNo;
    Progress::bellyIsSlim = Progress::waitForArms->contains(characterNo);
    Progress::invited = characterNo;
    leaveFor(*Progress::bellyIsSlim ? "FatGamePlay2" : "FatStoryScene", {}, wayIn(card));
}

static void dressCard(Object& card, int number) {
    Object& view = card.child("View").at(-3, 39);
    view.add<Frame>().size = {248, 312};
    bool armsNext = Progress::waitForArms->contains(number);
    Patient& patient = addFigure(view, patientCalled(number), armsNext ? lessRound : veryRound);
    patient.object.scaled(0.46f).at(0, -55);
    if (armsNext) addText(card, "ArmsNext", "Now my arms!", 36, {250, 60}, white).at(-3, -160);
    else addText(card, "Number", std::to_string(number), 52, {100, 60}, white).at(-3, -160);
    tickIfHealed(card, number, {-105, 175});
}

// Whom the hub's list or the rotation has chosen is treated at once. After Next it is the same one's second operation, or
// else the next patient; after the last one the cards wait.
static std::string comesNow(Came came) {
    Progress::beginAnew();
    int last = Progress::chosen;
    bool armsNext = Progress::waitForArms->contains(last);
    if (came == Came::ByChoice || came == Came::ByTurn) return cardOf(Progress::invited);
    if (came == Came::ByHome || (!armsNext && Rotation::rotates)) return "";
    return cardOf(armsNext ? last : last + 1);
}

const SceneEntry selection(selectionScene, [](Scene& scene) {
    the<AdsWrapper>()->HideAllBanner();
    addBackground(scene, "rooms/waiting-room");
    addText(scene, "Title", "Fat surgery", 60, {480, 84}).at(0, 640);

    std::vector<Choice> cards;
    for (int number = 1; number <= patients; number++)
        cards.push_back({.name = cardOf(number),
                         .look = [number](Object& card) { dressCard(card, number); },
                         .choose = [number, &scene] { play(number, scene[cardOf(number)]); }});
    addPicker(scene, "Patients", std::move(cards),
              {.button = "fat_surgery/front/card", .columns = 2, .rows = 2, .gap = {340, 470}, .pointsOut = false})
        .object.at(0, -20);
    furnish(scene, selectionScene, [] { leaveFor("ModeSelection"); });
    beginsWith = comesNow(howHeCame);
});
} // namespace FatSurgery
