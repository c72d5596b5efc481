/*
 * Flattens a tree into one level: each visible picture below the original becomes a part of the
 * likeness, with place, turn, size and alpha gathered from its whole chain of parents.
 */
#include "likeness.h"
#include "engine/game.h"

void copyPictures(const Object& original, Object& likeness) {
    Transform home = original.world().inverse();
    auto shown = [&](const Image& image) { // below it; it may be hidden itself
        for (const Object* at = &image.object; at != &original; at = at->parent)
            if (!at->shown() || at->parent->look<Frame>()) return false; // a window shows only a part of it
        return image.enabled && !image.gone();
    };
    for (Behaviour* one : behavioursBelow(original)) {
        auto* image = dynamic_cast<Image*>(one);
        if (!image || !shown(*image) || !image->picture) continue;
        Transform place = home * image->object.world();
        float size = std::hypot(place.a, place.b);
        Object& copy = likeness.image("Part", image->picture).at(place.tx, place.ty).turned(place.degrees());
        // The determinant is width times height with its sign, so a mirrored picture stays
        // mirrored: width 2 and determinant -6 give 2 and -3.
        copy.scaled(size, place.determinant() / std::max(size, 0.001f));
        // The copy has none of these parents, so their alpha is multiplied in, up to but without
        // the original's own.
        for (const Object* at = &image->object; at != &original; at = at->parent) copy.alpha *= at->alpha;
        Image& made = copy.get<Image>();
        made.colour = image->colour, made.opacity = image->opacity, made.pivot = image->pivot;
        made.fillFrom = image->fillFrom, made.fill = image->fill;
        if (image->coat) made.coat = std::make_shared<Coat>(*image->coat);
    }
}
