// Steps that are a row of pictures, as a bandage that goes round, or of movements, as a knee's reflex.
#include "kit/kit.h"
#include "steps.h"

namespace Injection {
// Plays forward at its first turn, backward at the next.
class SpriteAnimationTool : public Mechanism {
public:
    Ref<Image> spriteRenderer;
    Frames row;
    // Flipped by each run of Work, so it tells the direction of the next one.
    bool isReverse = false;

    // With no tool to bring, the picture is on the patient from the start. Otherwise it stays
    // hidden until Work swaps the tool for it.
    void activated() override {
        Mechanism::activated();
        if (!tool->Tool_) spriteRenderer->object.show();
    }

protected:
    Routine Work() override;
    Routine show(Picture sprite);
};

Routine SpriteAnimationTool::Work() {
    tool->Clip();
    if (tool->Tool_) {
        co_await seconds(1);
        tool->Tool_->hide(); // from now on it is in the pictures
        spriteRenderer->object.show();
    }
    play(row.sound);
    // A copy, so that reversing it leaves the row in its order for the next turn.
    std::vector<Picture> sprites(row.sprites.begin(), row.sprites.end());
    // The exchange gives the old value and stores the opposite: the first run goes forward, the
    // second backward. A picture that is already showing is skipped, so A, B, C starting from A
    // fades in B and C, and on the way back B and A.
    if (std::exchange(isReverse, !isReverse)) std::reverse(sprites.begin(), sprites.end());
    for (auto& sprite : sprites)
        if (spriteRenderer->picture != sprite) co_await show(sprite);
    putAway();
}

// Each picture fades in over the one before.
Routine SpriteAnimationTool::show(Picture sprite) {
    Object& overlay = spriteRenderer->object.image("Overlay", sprite);
    overlay.get<Image>().takesHits = false;
    overlay.get<Image>().opacity = 0;
    overlay.fade(1).in(row.delayBetweenFrames).ease(Ease::Linear);
    Ref<Object> made = overlay;
    co_await seconds(row.delayBetweenFrames);
    // The picture below is changed while the overlay still covers it fully. Destroying the overlay
    // first would let the old picture show again.
    spriteRenderer->picture = sprite;
    made->destroy();
}

Step frames(Frames row) {
    return Step(row.name, [row](Tool& tool) {
        // With no tool named, nothing is carried to the spot; a press on the mechanism begins the
        // work instead.
        if (!row.tool.empty()) tool.hold(row.tool, row.workingEnd);
        else tool.NonTryTool = true;
        auto& mechanism = tool.await<SpriteAnimationTool>(row.spot, row.area);
        mechanism.row = row;
        // If the body has a part of this name, its own picture is played. Otherwise a hidden mark
        // is made with the first picture of the row.
        Object* part = tool.game->body->find(row.shownBy);
        mechanism.spriteRenderer =
            (part ? *part : tool.mark(row.sprites.front(), row.place).hidden()).get<Image>();
        if (tool.Tool_) return;
        mechanism.object.add<Touchable>().onPress += [&mechanism] { mechanism.begin(); };
        tool.hintTap({40, -40});
    });
}

// ---- Movements

class ConsecutiveTweenTool : public Mechanism {
public:
    std::vector<ConsecutiveTweens> consecutiveTweens;
    // The next group to play. It outlives a run of Work, so a sequence can pause and go on, and
    // activation sets it back to the start.
    size_t currentTween = 0;

    void activated() override { Mechanism::activated(), currentTween = 0; }

protected:
    Routine Work() override;
    void begin(const Simultanius& tween, float duration);
};

Routine ConsecutiveTweenTool::Work() {
    tool->Clip();
    co_await seconds(1);
    while (currentTween < consecutiveTweens.size()) {
        // A reference into the list that is used across the waits below, so the list must not
        // change while Work runs. The index moves on at once.
        const ConsecutiveTweens& group = consecutiveTweens[currentTween++];
        co_await seconds(group.delayBefore);
        for (const Simultanius& tween : group.SimultaniusTweens) begin(tween, group.duration);
        if (!group.sound.empty()) play(group.sound);
        co_await seconds(group.duration + group.delayAfter);
        // Stops here until the player brings the tool again. currentTween already points to the
        // next group, so the next run goes on from there. After the last group there is nothing to
        // wait for, and the tool is put away.
        if (group.nextOnTrigger && currentTween < consecutiveTweens.size()) {
            begun = false;
            tool->offer();
            tool->Active();
            co_return;
        }
    }
    putAway();
}

// An empty name moves the tool itself, any other a part of the body. Values are added to the
// present state, and a rotation uses only x. It does not wait, so the tweens of a group run
// together.
void ConsecutiveTweenTool::begin(const Simultanius& tween, float duration) {
    Object& target = tween.tweenObject.empty() ? *tool->Tool_ : (*tool->game->body)[tween.tweenObject];
    Vec2 value = tween.relativeTweenValue;
    if (tween.tweenTypes == Simultanius::RelativeMoveTo)
        target.move(value).by().in(duration).ease(tween.easeType);
    if (tween.tweenTypes == Simultanius::RelativeRotateTo)
        target.turn(value.x).by().in(duration).ease(tween.easeType);
    if (tween.tweenTypes == Simultanius::RelativeScaleTo)
        target.grow(value).by().in(duration).ease(tween.easeType);
}

Step motion(Motion row) {
    return Step(row.name, [row](Tool& tool) {
        tool.hold(row.tool, row.workingEnd, 0.4f);
        tool.await<ConsecutiveTweenTool>(row.spot).consecutiveTweens = row.consecutiveTweens;
    });
}
} // namespace Injection
