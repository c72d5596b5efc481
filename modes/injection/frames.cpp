/*
 * A row of pictures is cross-faded on one image, forward at one turn and backward at the next.
 * frames chooses how the step begins: with a held tool, work starts by hiding that tool, and
 * without one the image is shown early so that it can be tapped. Without shownBy the row must not
 * be empty, since its first picture makes the image.
 */
#include "frames.h"
#include "kit/sounds.h"

namespace Injection {
void FramesStep::begin() {
    if (!tool) image->object.show(); // what is to be tapped
    Step::begin();
}

Routine FramesStep::work() {
    if (tool) {
        co_await seconds(0.5f);
        tool->object.hide(); // from now on it is in the pictures
    }
    image->object.show();
    playSound(row.sound);
    Names sprites = row.sprites;
    if (std::exchange(back, !back)) std::ranges::reverse(sprites);
    for (auto& sprite : sprites) {
        // The picture already shown costs no time: five sprites whose first is on the image take
        // four fades, 4 × 0.15 = 0.6 seconds. This holds backward too, where the row starts with
        // the last one shown.
        if (image->picture.name() == sprite) continue;
        // Each fades in over the one before.
        Object& next = image->object.image("Next", sprite);
        next.alpha = 0;
        next.dissolve(1).in(row.each);
        Ref<Object> made = next;
        co_await seconds(row.each);
        // The image takes the new picture while the copy still covers it, so removing the copy
        // leaves no gap.
        image->picture = sprite;
        made->destroy();
    }
}

Routine FramesStep::putAway() {
    if (tool) co_await treatment->tray->clear(tool);
}

StepEntry frames(Frames row) {
    auto wire = [row](FramesStep& step) {
        step.row = row;
        Object& shown =
            row.shownBy.empty() ? step.mark(row.sprites.front(), row.place).hidden() : step.treatment->part(row.shownBy);
        step.image = shown.get<Image>();
    };
    return row.look.held ? step<FramesStep>(row.name, row.look, {row.spot}, wire)
                         : stepByHand<FramesStep>(row.name, {row.spot}, wire);
}
} // namespace Injection
