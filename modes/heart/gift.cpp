/*
 * Lays a dark sheet over the finished level and brings a gift box onto it. showGift() builds the
 * box at size zero with the diploma and the lid inside; once active it grows and begins to pulse.
 * A tap throws the lid off, raises the diploma and leads to the level selection.
 */
#include "gift.h"
#include "department.h"
#include "kit/curtain.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/music.h"
#include "kit/sounds.h"
#include "shell/level-complete.h"

namespace Heart {
static const std::string giftArt = "heart/selection/";

class GiftBox : public Behaviour {
public:
    Ref<Object> diploma, lid;
    Ref<ScaleTween> pulse;

    void activated() override { start<&GiftBox::comes>(); }
    Routine comes() {
        playSound("popup-down");
        co_await seconds(0.2f);
        object.grow(1).in(0.3f).ease(Ease::Linear);
        co_await seconds(0.3f);
        // The pulse changes the scale as grow() does, so it starts only when the box has its full
        // size, 0.5 seconds after the beginning.
        pulse->enable();
    }
    void open() {
        // Off at once, or a second tap would open the box and leave again.
        object.get<Button>().interactable = false;
        pulse->disable();
        object.grow(1).in(0.2f);
        lid->move({230, 330}).in(0.6f).ease(Ease::OutQuad);
        lid->turn(-50).in(0.6f);
        lid->dissolve(0).after(0.4f).in(0.3f);
        diploma->show().move({0, 250}).in(0.6f).ease(Ease::OutBack);
        diploma->grow(1).in(0.6f).ease(Ease::OutBack);
        addConfetti(*object.parent, "Confetti").at(0, 200).show();
        playSound("good-job");
        goOn();
    }
    void goOn() {
        Music::stop();
        Chosen::levelLeft = true;
        leaveFor("GPSelectionScreen", {}, wayThere());
    }

private:
    static Routine wayThere() {
        // The diploma takes 0.6 seconds to rise, so about 2.4 are left to read it before the
        // curtain falls.
        co_await seconds(3);
        co_await curtainFalls();
    }
};

Object& addDiploma(Object& parent) {
    Object& diploma = parent.image("Diploma", giftArt + "diploma");
    addText(diploma, "Title", "Heart surgeon", 62, {520, 90}).at(-6, 110);
    addText(diploma, "Words", "for a new heart\nthat beats and beats", 36, {360, 120}).at(-86, -64);
    return diploma;
}

void showGift() {
    the<LevelCompletePopup>()->object.hide(); // with its buttons, which the Back key would press
    spawn(game().overlay(Layer::LevelComplete), "Gift", [](Object& all) {
        // Takes the presses that would otherwise reach the level below.
        all.plain({0, 0, 0, 0.75f}, {canvasWidth + 4, canvasHeight + 4}).get<Image>().stopsPresses = true;
        Object& box = all.image("GiftBox", giftArt + "gift").at(0, -130);
        Object& diploma = addDiploma(box).at(0, 40).scaled(0.2f).hidden();
        Object& lid = box.image("Lid", giftArt + "lid").at(0, 128);
        auto& gift = box.add<GiftBox>();
        gift.diploma = diploma, gift.lid = lid;
        gift.pulse = addPulse(box, 1.07f, 0.5f);
        gift.pulse->enabled = false;
        box.scaled(0); // until it comes
        box.add<Button>().clicked += calling<&GiftBox::open>(gift);
    });
}
} // namespace Heart
