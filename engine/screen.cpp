/*
 * Paints the object trees with an SDL renderer. draw() collects the graphics of each root into
 * `items`, sorts them by order, skips what a solid picture covers and paints the rest. Pictures,
 * texts and coats become textures on first use and stay in caches, where `lastUsed` holds the
 * frame of their last use and forget() drops the old ones. Most drawing ends in stretch(), which
 * tries an upright copy, then a turned copy, and at last triangles through fan(). saveShot() runs
 * the same painter on a renderer in plain memory.
 */
#include "screen.h"
#include "device.h"
#include "game.h"
#include "particles.h"
#include "picture.h"
#include <SDL_image.h>
#include <SDL_ttf.h>
#include <malloc.h>

// `raw` must hold w * h pixels of four bytes, row after row without gaps.
static TexturePointer makeTexture(SDL_Renderer* renderer, int w, int h, const void* raw) {
    TexturePointer made(SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, w, h));
    SDL_SetTextureBlendMode(made.get(), SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(made.get(), SDL_ScaleModeLinear);
    SDL_UpdateTexture(made.get(), nullptr, raw, w * 4);
    return made;
}

static TexturePointer makeDot(SDL_Renderer* renderer) {
    constexpr int size = 32;
    std::vector<Uint32> disc;
    for (int y = 0; y < size; y++)
        for (int x = 0; x < size; x++) {
            // How far the pixel's centre lies inside the disc's edge. The alpha rises over three
            // pixels: a depth of 1.5 gives 127, and 3 or more gives 255.
            float depth = size / 2.0f - std::hypot(float(x) + 0.5f - size / 2.0f, float(y) + 0.5f - size / 2.0f);
            disc.push_back(0xffffffu | Uint32(std::clamp(depth / 3, 0.0f, 1.0f) * 255) << 24);
        }
    return makeTexture(renderer, size, size, disc.data());
}

Painter::Painter(SDL_Renderer* renderer) : renderer(renderer) {
    // Pictures come and go with every scene: to ask the system for their memory again takes longer than to unpack them.
    mallopt(M_MMAP_THRESHOLD, 32 << 20), mallopt(M_TRIM_THRESHOLD, 128 << 20);
    SDL_SetRenderDrawBlendMode(renderer, SDL_BLENDMODE_BLEND);
    SDL_RendererInfo info;
    software = SDL_GetRendererInfo(renderer, &info) == 0 && info.flags & SDL_RENDERER_SOFTWARE;
    dot = makeDot(renderer);
}

// Takes maps as well as plain lists. What was last used in frame `before` itself is kept.
template <class Textures> void Painter::forget(Textures& all, long before) {
    std::erase_if(all, [&](auto& one) {
        if constexpr (requires { one.second; }) return one.second.lastUsed < before;
        else return one.lastUsed < before;
    });
}

// The inverse of what draw() sets up, with y turned round. With scale 2 and the middle at (400,
// 300), pixel (500, 200) is (50, 50).
Vec2 Painter::toCanvas(Vec2 pixel) const { return {(pixel.x - middle.x) / scale, (middle.y - pixel.y) / scale}; }

void Painter::draw(int width, int height) {
    frames++;
    // If one scene was drawn in frames 1 to 100 and the next in 101 to 200, frame 201 drops what
    // was last used before 101. The pictures of the scene just left stay, in case it comes back.
    if (sceneName != game().sceneName) {
        forget(textures, sceneSince), forget(texts, sceneSince),
            forget(coats, sceneSince); // what the scene before the last one left
        sceneSince = frames;
        sceneName = game().sceneName;
    }
    // Each new wording is an entry of its own, so a running counter would fill the cache within
    // one scene.
    if (frames % 120 == 0) forget(texts, frames - 120);
    // The smaller of the two ratios, so that the whole canvas fits; what is left over at the sides
    // keeps the clearing colour.
    scale = std::min(width / canvasWidth, height / canvasHeight);
    middle = {width / 2.0f, height / 2.0f};
    SDL_SetRenderDrawColor(renderer, 24, 44, 62, 255);
    SDL_RenderClear(renderer);

    Vec2 half = Vec2{canvasWidth, canvasHeight} * (scale / 2);
    SDL_Rect all{int(middle.x - half.x), int(middle.y - half.y), int(std::ceil(2 * half.x)), int(std::ceil(2 * half.y))};
    Scene& scene = *game().scene;
    items.clear();
    for (Object* root : game().roots()) {
        bool isScene = root == scene.parent;
        // Pixels for one world unit: if the canvas is 720 pixels high and the view 10 units, it is
        // 72.
        float unit = scale * canvasHeight / (isScene ? scene.viewHeight : worldHeight);
        Vec2 eye = isScene ? scene.camera.position : Vec2{};
        // Puts `eye` on the middle of the screen; the minus turns y round, as pixel rows count
        // downwards.
        Transform view{unit, 0, 0, -unit, middle.x - eye.x * unit, middle.y + eye.y * unit};
        auto first = std::ssize(items);
        collect(*root, view, 1, all);
        // Only this root's items are sorted, so a later root lies over an earlier one whatever
        // their orders. Stable, because of equal orders the later in the tree must stay on top.
        std::stable_sort(items.begin() + first, items.end(),
                         [](const Item& a, const Item& b) { return a.graphic->order < b.graphic->order; });
    }
    // Searched from the top. base() points one past the item found, hence the step back: if item 3
    // of 6 hides all, painting starts at 3. If none does, it starts at the first.
    auto seen = std::find_if(items.rbegin(), items.rend(), [&](const Item& item) { return hides(item, all); }).base();
    if (seen != items.begin()) seen--;
    for (auto item = items.begin(); item != seen; item++) // what lies under it is only kept at hand
        if (auto* image = dynamic_cast<const Image*>(item->graphic); image && image->picture) pixels(*image->picture.info());
    for (; seen != items.end(); seen++) paint(*seen);
    SDL_RenderSetClipRect(renderer, nullptr);
}

// `clip` and `alpha` are passed by value, so what a frame or a faint parent does reaches its
// children but not its siblings. Alphas multiply: 0.5 within 0.5 gives 0.25.
void Painter::collect(Object& object, const Transform& parent, float alpha, SDL_Rect clip) {
    if (!object.inScene()) return;
    Transform place = parent * object.local();
    alpha *= object.alpha;
    if (alpha <= 0) return;
    for (auto& behaviour : object.behaviours) {
        if (!behaviour->enabled) continue;
        if (auto* frame = dynamic_cast<Frame*>(behaviour.get())) {
            Rect seen;
            for (Vec2 corner : {frame->size / -2, frame->size / 2}) seen.include(place * corner);
            SDL_Rect own{int(seen.low.x), int(seen.low.y), int(seen.high.x - seen.low.x), int(seen.high.y - seen.low.y)};
            // Nothing of the frame can be seen, so the children are left out as well.
            if (!SDL_IntersectRect(&clip, &own, &clip)) return;
        }
        if (auto* graphic = dynamic_cast<Graphic*>(behaviour.get())) items.push_back({graphic, place, alpha, clip});
    }
    for (auto& child : object.children) collect(*child, place, alpha, clip);
}

// The alpha joins the graphic's own colour and opacity with what its parents left of it. hides()
// needs a full 1 here.
Colour Painter::tint(const Item& item) {
    Colour colour = item.graphic->colour;
    colour.a = std::clamp(colour.a, 0.0f, 1.0f) * std::clamp(item.graphic->opacity, 0.0f, 1.0f) * item.alpha;
    return colour;
}

// Whether nothing is seen of what lies under it.
bool Painter::hides(const Item& item, SDL_Rect all) {
    auto* image = dynamic_cast<const Image*>(item.graphic);
    // Each of these can leave a part of the picture's area open to what lies beneath.
    if (!image || image->window || image->coat || image->fill < 1 || image->scroll != 0 || tint(item).a < 1) return false;
    if (item.place.b != 0 || item.place.c != 0 || !SDL_RectEquals(&item.clip, &all)) return false;
    Rect frame;
    for (Vec2 corner : {image->low(), image->low() + image->size}) frame.include(item.place * corner);
    Vec2 low{float(all.x), float(all.y)}, high = low + Vec2{float(all.w), float(all.h)};
    // Its edges must reach those of the canvas or go beyond them on all four sides.
    if (frame.low.x > low.x || frame.low.y > low.y || frame.high.x < high.x || frame.high.y < high.y) return false;
    // Asked last, since pixels() may have to unpack the picture first.
    return image->plain || (image->picture && pixels(*image->picture.info()).solid);
}

void Painter::paint(const Item& item) {
    Colour colour = tint(item);
    if (colour.a <= 0) return;
    SDL_RenderSetClipRect(renderer, &item.clip);
    if (auto* image = dynamic_cast<const Image*>(item.graphic)) paint(*image, item.place, colour);
    else if (auto* text = dynamic_cast<const Text*>(item.graphic)) paint(*text, item.place, colour);
    else if (auto* line = dynamic_cast<const Line*>(item.graphic)) paint(*line, item.place, colour);
    else if (auto* particles = dynamic_cast<const Particles*>(item.graphic)) particles->draw(*this, item.place, colour);
}

// Rounds to the nearest: 0.5 becomes 128. Clamped first, as a value beyond the byte's range would
// come out as another colour.
static Uint8 byte(float part) { return Uint8(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); }

// The tint stays with the texture, and a text and its shadow share one, so it is set before each
// copy. False if SDL could not copy; stretch() then tries another way.
bool Painter::lay(SDL_Texture* texture, SDL_Rect goal, Colour colour) {
    SDL_SetTextureColorMod(texture, byte(colour.r), byte(colour.g), byte(colour.b));
    SDL_SetTextureAlphaMod(texture, byte(colour.a));
    return SDL_RenderCopy(renderer, texture, nullptr, &goal) == 0;
}

// Without a graphics card, what stands upright, or as in a mirror, is copied: that is far quicker than triangles, and cleaner.
bool Painter::copy(Texture* texture, Vec2 low, Vec2 high, Colour colour, const Transform& place) {
    // `d` is negative for what stands upright, because y is turned round on the way to the screen.
    // What is upside down, turned or leaning is left to the other ways.
    if (!software || place.b != 0 || place.c != 0 || place.a == 0 || place.d >= 0) return false;
    bool mirrored = place.a < 0;
    // With a negative `a` the higher x lies further left on the screen. After the swap `from` is
    // the top left corner again.
    if (mirrored) std::swap(low.x, high.x);
    // The corners are rounded, not the size, so that neighbours stay together: if both have an
    // edge at 10.4, one ends at pixel 10 and the other begins there.
    auto pixel = [&](Vec2 p) { return SDL_Point{int(std::lround((place * p).x)), int(std::lround((place * p).y))}; };
    SDL_Point from = pixel({low.x, high.y}), to = pixel({high.x, low.y}), size{to.x - from.x, to.y - from.y};
    SDL_Rect goal{from.x, from.y, size.x, size.y};
    // Less than a pixel is left of it. True means that it is dealt with, so no other way is tried.
    if (size.x <= 0 || size.y <= 0) return true;
    if (!texture) {
        SDL_SetRenderDrawColor(renderer, byte(colour.r), byte(colour.g), byte(colour.b), byte(colour.a));
        // A full colour needs no mixing with what is beneath it.
        SDL_SetRenderDrawBlendMode(renderer, byte(colour.a) == 255 ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
        SDL_RenderFillRect(renderer, &goal);
        return true;
    }
    SDL_Texture* shown = fit(*texture, size, mirrored);
    if (!shown) return false;
    return lay(shown, goal, colour);
}

static bool same(SDL_Point a, SDL_Point b) { return a.x == b.x && a.y == b.y; }

// What keeps its size on the screen, or comes back to it, is scaled and mirrored only once.
SDL_Texture* Painter::fit(Texture& texture, SDL_Point size, bool mirrored) {
    // At its own size it needs no copy.
    if (!mirrored && same(size, {texture.w, texture.h})) return texture.texture.get();
    auto found =
        std::ranges::find_if(texture.fitted, [&](auto& one) { return same(one.size, size) && one.mirrored == mirrored; });
    if (found == texture.fitted.end()) {
        forget(texture.fitted, frames - 60);
        texture.fitted.push_back({size, mirrored, frames});
        if (texture.fitted.size() > 1) return mirrored ? nullptr : texture.texture.get(); // maybe it grows
        // push_back may have moved the list, so the old iterator can't be used.
        found = texture.fitted.begin();
    }
    found->lastUsed = frames;
    if (found->texture) return found->texture.get();
    // From 300 pixels wide to 190 is small, as 570 < 600, and goes through shrunk(); to 200 is
    // not, and the renderer scales it while reading.
    const bool small = 3 * size.x < 2 * texture.w; // the renderer would leave pixels out
    Pixels pixels = read(texture.texture.get(), small ? SDL_Point{texture.w, texture.h} : size);
    if (small) pixels = shrunk(pixels, size.x, size.y);
    if (mirrored) // SDL_RenderCopyEx takes far longer
        for (auto row = pixels.all.begin(); row != pixels.all.end(); row += size.x) std::reverse(row, row + size.x);
    found->texture = makeTexture(renderer, size.x, size.y, pixels.all.data());
    return found->texture.get();
}

// Gets the texture's pixels back by drawing it onto a paper of the wanted size, which scales it on
// the way.
Pixels Painter::read(SDL_Texture* texture, SDL_Point size) {
    Pixels pixels{size.x, size.y, std::vector<uint32_t>(size_t(size.x) * size_t(size.y))};
    TexturePointer paper(SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, size.x, size.y));
    // Copied as it is, without mixing and without the tint that the last lay() left on it.
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_NONE);
    SDL_SetTextureColorMod(texture, 255, 255, 255);
    SDL_SetTextureAlphaMod(texture, 255);
    SDL_SetRenderTarget(renderer, paper.get());
    SDL_RenderCopy(renderer, texture, nullptr, nullptr);
    SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_RGBA32, pixels.all.data(), size.x * 4);
    // The screen must be the target again before `paper` is destroyed at the end.
    SDL_SetRenderTarget(renderer, nullptr);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    return pixels;
}

// Its sides are no longer at right angles.
static bool isBent(const Transform& place) {
    Vec2 right{place.a, place.b}, up{place.c, place.d};
    // The cosine of the angle between the sides, compared without dividing: (1, 0) and (0.01, 1)
    // give about 0.01, which is bent.
    return std::abs(right.x * up.x + right.y * up.y) > 0.001f * right.length() * up.length();
}

// Without a graphics card turned edges have steps, unless they are drawn here. What keeps its slant is turned only once.
bool Painter::copyTurned(Texture& texture, Vec2 low, Vec2 high, Colour colour, const Transform& place) {
    if (!software) return false;
    // The columns of `place` are the picture's right and up on the screen; turned() wants right
    // and down.
    Vec2 right{place.a, place.b}, down{-place.c, -place.d}, span = high - low;
    span = span * Vec2{right.length(), down.length()};
    SDL_Point size{int(std::lround(span.x)), int(std::lround(span.y))};
    // Also keeps the lengths below from being zero when they are divided by.
    if (size.x <= 0 || size.y <= 0) return true;
    right = right / right.length(), down = down / down.length();
    if (isBent(place)) return false;
    SDL_Texture* upright = fit(texture, size, false);
    // fit() handed out the stored picture because the size is new. The directions are made longer
    // to make up for it: 100 pixels shown as 150 get a `right` of length 1.5.
    if (upright == texture.texture.get() && !same(size, {texture.w, texture.h})) { // it grows
        size = {texture.w, texture.h};
        right = right * (span.x / float(size.x)), down = down * (span.y / float(size.y));
    }

    // About how far the picture's edges would be from their place if this copy were used. With 200
    // pixels of width and a `right` that differs by 0.004 it is 0.4, which still passes.
    auto pixelsOff = [&](const Texture::Turned& one) {
        return distance(right, one.right) * float(size.x) / 2 + distance(down, one.down) * float(size.y) / 2;
    };
    // The nearest copy of this size is taken. One already used in this frame belongs to another
    // place with its own slant; it is shared only if it fits as it is, or the two would turn it
    // back and forth.
    Texture::Turned* turned = nullptr;
    for (auto& one : texture.turned)
        if (same(one.size, size) && (one.lastUsed < frames || pixelsOff(one) < 0.5f) &&
            (!turned || pixelsOff(one) < pixelsOff(*turned)))
            turned = &one;
    if (!turned) {
        forget(texture.turned, frames - 60);
        // Reading the pixels back is slow, so `ready` is kept, and each further slant starts from
        // it.
        turned = &texture.turned.emplace_back(Texture::Turned{.size = size, .ready = readyToTurn(read(upright, size))});
    }
    turned->lastUsed = frames;
    if (!turned->texture || pixelsOff(*turned) >= 0.5f) {
        // The `::` is needed, as the local variable of the same name hides the function.
        Pixels pixels = ::turned(turned->ready, right, down);
        turned->texture = makeTexture(renderer, pixels.w, pixels.h, pixels.all.data());
        turned->right = right, turned->down = down;
    }
    SDL_Rect goal;
    // The turned picture's box is not of the upright size, so it is asked of the texture. It is
    // placed by its centre, which turned() keeps in the middle.
    SDL_QueryTexture(turned->texture.get(), nullptr, nullptr, &goal.w, &goal.h);
    Vec2 centre = place * ((low + high) / 2);
    goal.x = int(std::lround(centre.x - float(goal.w) / 2)), goal.y = int(std::lround(centre.y - float(goal.h) / 2));
    return lay(turned->texture.get(), goal, colour);
}

// The corners of a picture: where they lie, and where on the stored pixels (0 to 1, y down).
void Painter::fan(SDL_Texture* texture, const std::vector<Corner>& corners, Colour colour, const Transform& place) {
    SDL_Color tint{byte(colour.r), byte(colour.g), byte(colour.b), byte(colour.a)};
    std::vector<SDL_Vertex> triangles;
    // Without a graphics card large triangles come out wrong: they are halved along their longest side.
    std::function<void(Corner, Corner, Corner)> add = [&](Corner a, Corner b, Corner c) {
        // The corners are passed round until the longest side is ab, which is then cut in the
        // middle: a side of 1000 pixels becomes two of 500. Ties can't send them round for ever,
        // because a side must be longer than ab to take its place.
        float ab = distance(a.place, b.place), bc = distance(b.place, c.place), ca = distance(c.place, a.place);
        if (software && std::max({ab, bc, ca}) > 600) {
            if (bc > ab && bc >= ca) return add(b, c, a);
            if (ca > ab && ca > bc) return add(c, a, b);
            Corner middle{(a.place + b.place) / 2, (a.on + b.on) / 2};
            add(a, middle, c), add(middle, b, c);
            return;
        }
        for (const Corner& one : {a, b, c})
            triangles.push_back({{one.place.x, one.place.y},
                                 tint, // a hair outside the pixels is an error to SDL
                                 {std::clamp(one.on.x, 0.0f, 1.0f), std::clamp(one.on.y, 0.0f, 1.0f)}});
    };
    // Nor does it see that a picture lies on its side, unless that leans by a hair.
    float lean = software && std::abs(place.a) < 0.001f * std::abs(place.b) ? 0.0002f : 0;
    // The lean moves a point sideways by 0.2 pixels at a height of 1000, too little to be seen.
    auto seen = [&](size_t i) {
        Vec2 point = place * corners[i].place;
        return Corner{point + Vec2{point.y * lean, 0}, corners[i].on};
    };
    // All triangles share the first corner. The outline must therefore be convex, or at least
    // wholly in view from that corner.
    for (size_t i = 2; i < corners.size(); i++) add(seen(0), seen(i - 1), seen(i));
    SDL_RenderGeometry(renderer, texture, triangles.data(), int(triangles.size()), nullptr, 0);
}

// In order around the edge, as fan() and the cutting of outlines need it.
static std::vector<Vec2> square(Vec2 low, Vec2 high) { return {low, {high.x, low.y}, high, {low.x, high.y}}; }

void Painter::quad(const PictureInfo& picture, Vec2 low, Vec2 size, Colour colour, const Transform& place) {
    quad(picture, pixels(picture), low, size, colour, place);
}
// The stored pixels needn't cover just the picture's nominal area, so their own rectangle is
// worked out for the size shown.
void Painter::quad(const PictureInfo& picture, Texture& texture, Vec2 low, Vec2 size, Colour colour, const Transform& place) {
    Rect stored = picture.storedIn(low, size);
    stretch(texture, stored.low, stored.high, colour, place);
}
// Each way returns false to pass on to the next; triangles are the last resort. The stored rows
// run downwards, so the lower edge gets 1.
void Painter::stretch(Texture& texture, Vec2 low, Vec2 high, Colour colour, const Transform& place) {
    if (copy(&texture, low, high, colour, place) || copyTurned(texture, low, high, colour, place)) return;
    std::vector<Corner> corners;
    for (Vec2 p : square(low, high)) corners.push_back({p, {p.x == low.x ? 0.0f : 1.0f, p.y == low.y ? 1.0f : 0.0f}});
    fan(texture.texture.get(), corners, colour, place);
}

void Painter::paint(const Image& image, const Transform& place, Colour colour) {
    if (image.fill <= 0 || (!image.picture && !image.plain)) return;
    // The window comes first, before the ways that draw the picture whole.
    if (image.window) return throughWindow(image, place, colour);
    Vec2 low = image.low(), high = low + image.size;
    if (image.plain) {
        if (copy(nullptr, low, high, colour, place)) return;
        std::vector<Corner> corners;
        for (Vec2 p : square(low, high)) corners.push_back({p, {}});
        return fan(nullptr, corners, colour, place);
    }
    const PictureInfo& info = *image.picture.info();
    if (image.coat) return quad(info, coated(image), low, image.size, colour, place);
    Texture& texture = pixels(info, image.grey);
    // A whole picture can use the quick copies. What follows shows only parts, or the picture in
    // two pieces.
    if (image.fill >= 1 && image.scroll == 0) return quad(info, texture, low, image.size, colour, place);

    Rect stored = info.storedIn(low, image.size);
    // `shift` slides the picture to the right under the points: each takes its colour from that
    // much further left.
    auto draw = [&](std::vector<Vec2> points, float shift = 0) {
        std::vector<Corner> corners;
        for (Vec2 p : points) {
            Vec2 on = (p - Vec2{shift, 0} - stored.low) / (stored.high - stored.low);
            corners.push_back({p, {on.x, 1 - on.y}});
        }
        fan(texture.texture.get(), corners, colour, place);
    };
    // Keeps to where there are stored pixels. Without this fan() would clamp the points outside
    // and smear the edge over them.
    auto drawWithin = [&](Vec2 from, Vec2 to, float shift = 0) {
        from = {std::max(from.x, stored.low.x + shift), std::max(from.y, stored.low.y)};
        to = {std::min(to.x, stored.high.x + shift), std::min(to.y, stored.high.y)};
        if (from.x < to.x && from.y < to.y) draw(square(from, to), shift);
    };
    if (image.scroll != 0) {
        // Only the fraction counts, so 1.25 and -0.75 are alike. On a width of 200 the split is
        // 50: the right 150 show the picture's left part, and the first 50 show its last 50.
        float split = image.size.x * (image.scroll - std::floor(image.scroll));
        drawWithin({low.x + split, low.y}, high, split);
        drawWithin(low, {low.x + split, high.y}, split - image.size.x);
    } else if (image.fillFrom == Image::Around) { // clockwise from the top
        Vec2 centre = (low + high) / 2, half = image.size / 2;
        auto slice = [&](float from, float to) {
            std::vector<Vec2> points{centre};
            // The last point is exactly at `to`; the 2 then ends the loop. From a multiple of a
            // quarter, steps of 1/64 also meet the rectangle's corners, at 1/8, 3/8 and so on, so
            // none is cut off.
            for (float at = from; at <= to; at = at < to ? std::min<float>(at + 1 / 64.0f, to) : 2) {
                float angle = at * 2 * std::numbers::pi_v<float>;
                Vec2 way{std::sin(angle), std::cos(angle)};
                // Dividing by the larger part takes the point from the circle out to the
                // rectangle's edge.
                points.push_back(centre + way * half / std::max(std::abs(way.x), std::abs(way.y)));
            }
            return points;
        };
        if (!software || place.b != 0 || place.c != 0) return draw(slice(0, image.fill));
        // throughRows() fills one stretch in each row, which is right only for convex shapes. A
        // fill of 0.6 is drawn as 0 to 0.25, 0.25 to 0.5 and 0.5 to 0.6.
        for (float from = 0; from < image.fill; from += 0.25f) // each is convex
            throughRows(texture, stored.low, stored.high, slice(from, std::min<float>(from + 0.25f, image.fill)), colour, place);
    } else {
        // The side that it fills from stays, and the opposite one moves: from the left, 0.3 of 200
        // puts the right edge 60 from the left one.
        Vec2 part = image.size * image.fill;
        if (image.fillFrom == Image::FromLeft) high.x = low.x + part.x;
        if (image.fillFrom == Image::FromRight) low.x = high.x - part.x;
        if (image.fillFrom == Image::FromBottom) high.y = low.y + part.y;
        if (image.fillFrom == Image::FromTop) low.y = high.y - part.y;
        drawWithin(low, high);
    }
}

// The window's outline, seen from the picture, is cut to the picture's edges.
void Painter::throughWindow(const Image& image, const Transform& place, Colour colour) {
    if (!image.picture) return;
    const Collider& window = *image.window;
    // From the window's own space through the world into the picture's, where the cutting is
    // simple: the picture's edges are upright there, however the two are turned.
    Transform here = image.object.world().inverse() * window.object.world();
    std::vector<Vec2> outline;
    Vec2 half = window.size / 2;
    // A round window becomes 48 points, otherwise its four corners are used.
    if (window.radius > 0)
        for (int i = 0; i < 48; i++) {
            float angle = float(i) / 24 * std::numbers::pi_v<float>;
            outline.push_back(here * (window.offset + Vec2{std::cos(angle), std::sin(angle)} * window.radius));
        }
    else
        for (Vec2 corner : square(half * -1, half)) outline.push_back(here * (window.offset + corner));

    const PictureInfo& info = *image.picture.info();
    auto [low, high] = info.storedIn(image.low(), image.size);
    auto cut = [&](auto depth) { // keeps what lies on the inner side of one edge
        std::vector<Vec2> kept;
        // `depth` is negative outside the edge. Where a side crosses it, a new point is put in:
        // from 3 to -1 that is at 3/4 of the way. An outline that lies wholly outside becomes
        // empty, and the cuts after it leave it so.
        for (size_t i = 0; i < outline.size(); i++) {
            Vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
            float from = depth(a), to = depth(b);
            if (from >= 0) kept.push_back(a);
            if ((from >= 0) != (to >= 0)) kept.push_back(mix(a, b, from / (from - to)));
        }
        outline = kept;
    };
    cut([&](Vec2 p) { return p.x - low.x; });
    cut([&](Vec2 p) { return high.x - p.x; });
    cut([&](Vec2 p) { return p.y - low.y; });
    cut([&](Vec2 p) { return high.y - p.y; });
    if (outline.size() < 3) return;
    if (software && !isBent(place)) return throughRows(pixels(info, image.grey), low, high, outline, colour, place);
    std::vector<Corner> corners;
    for (Vec2 p : outline) corners.push_back({p, {(p.x - low.x) / (high.x - low.x), (high.y - p.y) / (high.y - low.y)}});
    fan(pixels(info, image.grey).texture.get(), corners, colour, place);
}

// Without a graphics card: a picture is copied row by row, as far as the outline goes in each.
void Painter::throughRows(Texture& texture, Vec2 low, Vec2 high, std::vector<Vec2> outline, Colour colour,
                          const Transform& place) {
    for (Vec2& p : outline) p = place * p;
    // The outline must not be empty; the callers give at least one point.
    auto [top, bottom] = std::ranges::minmax(outline, {}, &Vec2::y);
    SDL_Rect before;
    // The clip in force may come from a frame. Each row is cut to it, and it is put back at the
    // end.
    SDL_RenderGetClipRect(renderer, &before);
    for (int y = int(std::lround(top.y)); y < int(std::lround(bottom.y)); y++) {
        // The row is measured at the middle of its pixels. `left` starts far right and `right` at
        // 0, so a row that no side crosses has no width and is skipped.
        float left = canvasWidth * scale + middle.x, right = 0, row = float(y) + 0.5f;
        for (size_t i = 0; i < outline.size(); i++) {
            Vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
            // Both ends are on the same side of the row. This also keeps level sides from the
            // division by zero below.
            if ((a.y < row) == (b.y < row)) continue;
            float x = mix(a, b, (row - a.y) / (b.y - a.y)).x;
            left = std::min(left, x), right = std::max(right, x);
        }
        SDL_Rect seen{int(std::lround(left)), y, int(std::lround(right)) - int(std::lround(left)), 1};
        if (seen.w <= 0 || !SDL_IntersectRect(&seen, &before, &seen)) continue;
        SDL_RenderSetClipRect(renderer, &seen);
        // The whole picture is laid each time, and the clip lets one row of it through. Its scaled
        // copy is kept by fit(), so this costs little.
        stretch(texture, low, high, colour, place);
    }
    SDL_RenderSetClipRect(renderer, &before);
}

void Painter::paint(const Text& text, const Transform& place, Colour colour) {
    if (text.words.empty()) return;
    Texture& texture = written(text);
    // Without a font, or with letters too small, there is nothing to draw.
    if (!texture.texture) return;
    // The texture is made in screen pixels, so it is divided by the scale, and stretch() can show
    // it at its own size.
    Vec2 size = Vec2{float(texture.w), float(texture.h)} / scale;
    // A size of 0 sets no limit, and the words' own size takes its place.
    Vec2 room{text.size.x > 0 ? text.size.x : size.x, text.size.y > 0 ? text.size.y : size.y};
    // The pivot is the part of the room that lies before the object's position: with 0.5 and a
    // room of 200, it starts at -100. The words are then put in the middle of its height, and
    // aligned across.
    Vec2 low = Vec2{} - text.pivot * room;
    low.y += (room.y - size.y) / 2;
    low.x += text.align == Text::Left ? 0 : text.align == Text::Right ? room.x - size.x : (room.x - size.x) / 2;
    auto draw = [&](Vec2 from, Colour ink) { stretch(texture, from, from + size, ink, place); };
    // The shadow goes first, to lie beneath. With letters of 40 it is 2.8 units lower, and it
    // fades together with the words.
    if (text.shadow.a > 0) {
        Colour dark = text.shadow;
        dark.a *= colour.a;
        draw(low + Vec2{0, -text.letters * 0.07f}, dark);
    }
    draw(low, colour);
}

void Painter::paint(const Line& line, const Transform& place, Colour colour) {
    // A dot at each point rounds the ends and the corners; a strip joins it to the point before.
    for (size_t i = 0; i < line.points.size(); i++) {
        Vec2 half{line.width / 2, line.width / 2}, at = line.points[i];
        std::vector<Corner> joint;
        for (Vec2 p : square({0, 0}, {1, 1})) joint.push_back({at - half + p * line.width, p});
        fan(dot.get(), joint, colour, place);
        if (i == 0) continue;
        Vec2 before = line.points[i - 1], way = at - before;
        // A point given twice has no direction, and its length of zero would be divided by.
        if (way == Vec2{}) continue;
        Vec2 side = Vec2{-way.y, way.x} * (line.width / 2 / way.length());
        // The strip takes its colours from the dot's middle column, from edge to edge. So it is
        // even along its length and has the same soft edges as the dots.
        fan(dot.get(), {{before - side, {0.5f, 0}}, {at - side, {0.5f, 0}}, {at + side, {0.5f, 1}}, {before + side, {0.5f, 1}}},
            colour, place);
    }
}

// Looks only at the picture's nominal area: with a `left` of -2 it begins at the third stored
// column. If the stored pixels don't cover that area, something beneath would show.
static bool isSolid(const PictureInfo& picture, const std::vector<uint8_t>& raw) {
    int left = int(-picture.left), top = int(-picture.top);
    int right = left + int(picture.width), bottom = top + int(picture.height);
    if (left < 0 || top < 0 || right > picture.w || bottom > picture.h) return false;
    for (int y = top; y < bottom; y++)
        for (int x = left; x < right; x++)
            if (raw[size_t(y * picture.w + x) * 4 + 3] < 255) return false;
    return true;
}

// What reaches to the screen's edges does so when it is scaled, too: the clear pixels around it become like their neighbours.
static void fillEdges(int w, int h, uint32_t* pixel) {
    // The columns go first, so that the rows copied after them bring the corners along.
    for (int y = 0; y < h; y++) pixel[y * w] = pixel[y * w + 1], pixel[y * w + w - 1] = pixel[y * w + w - 2];
    std::copy_n(pixel + w, w, pixel), std::copy_n(pixel + (h - 2) * w, w, pixel + (h - 1) * w);
}

static void takeColours(std::vector<uint8_t>& raw) {
    // Green weighs most and blue least: (100, 200, 50) becomes 155. The alpha in the fourth byte
    // stays.
    for (size_t i = 0; i < raw.size(); i += 4) std::fill_n(&raw[i], 3, uint8_t((3 * raw[i] + 6 * raw[i + 1] + raw[i + 2]) / 10));
}

Painter::Texture& Painter::pixels(const PictureInfo& picture, bool grey) {
    // The grey version has an entry of its own, so both can be on the screen together.
    Texture& texture = textures[{&picture, grey}];
    texture.lastUsed = frames;
    if (texture.texture) return texture;
    std::vector<uint8_t> raw = pixelsOf(picture);
    if (grey) takeColours(raw);
    bool solid = isSolid(picture, raw);
    // Only for pictures as wide as the canvas that have stored pixels left of their nominal area.
    if (picture.width >= canvasWidth && picture.left < 0)
        fillEdges(picture.w, picture.h, reinterpret_cast<uint32_t*>(raw.data()));
    // Replaces the whole entry, so `solid` must be set after it.
    texture = {makeTexture(renderer, picture.w, picture.h, raw.data()), picture.w, picture.h, frames};
    texture.solid = solid;
    return texture;
}

Painter::Texture& Painter::coated(const Image& image) {
    const PictureInfo& picture = *image.picture.info();
    Texture& texture = coats[image.coat];
    texture.lastUsed = frames;
    // Whoever changes the coat must change its version, or the old texture goes on being shown.
    if (texture.version == image.coat->version) return texture;
    std::vector<uint8_t> raw = pixelsOf(picture);
    for (int y = 0; y < picture.h; y++)
        for (int x = 0; x < picture.w; x++) {
            uint8_t& alpha = raw[size_t(y * picture.w + x) * 4 + 3];
            // Both alphas count: 200 under a coat of 128 becomes 100.
            alpha = uint8_t(alpha * image.coat->at(x, y) / 255);
        }
    texture = {makeTexture(renderer, picture.w, picture.h, raw.data()), picture.w, picture.h, frames};
    texture.version = image.coat->version;
    return texture;
}

// Fonts stay open for good, one for each weight and size. One that could not be opened is kept as
// null, so it is tried and logged only once.
static TTF_Font* font(int weight, int pixels) {
    static std::map<std::pair<int, int>, std::unique_ptr<TTF_Font, decltype(&TTF_CloseFont)>> open;
    auto found = open.find({weight, pixels});
    if (found == open.end()) {
        if (!TTF_WasInit()) TTF_Init();
        auto file = assetsFolder + std::string("/fonts/fredoka-") + std::to_string(weight) + ".woff";
        found = open.try_emplace({weight, pixels}, TTF_OpenFont(file.c_str(), pixels), &TTF_CloseFont).first;
        if (!found->second) logError("There is no font " + file);
    }
    return found->second.get();
}

float wordsWidth(const std::string& words, float letters, int weight) {
    constexpr int sample = 100;
    int width = 0;
    if (TTF_Font* face = font(weight, sample)) TTF_SizeUTF8(face, words.c_str(), &width, nullptr);
    // Measured large and scaled down, so the result hardly depends on rounding: 350 pixels at 100
    // are 140 for letters of 40. Without a font it is 0.
    return float(width) * letters / sample;
}

Painter::Texture& Painter::written(const Text& text) {
    // All that changes the shape of the words is in the key, also the scale, so a resized window
    // gets sharp letters. The colour is not: they are drawn white and tinted by lay() or fan().
    std::string key = text.words + '\1' + std::to_string(text.letters * scale) + ' ' + std::to_string(text.weight) + ' ' +
                      std::to_string(text.size.x) + ' ' + std::to_string(text.size.y) + char('0' + text.align);
    Texture& texture = texts[key];
    texture.lastUsed = frames;
    if (texture.texture) return texture;
    SDL_Surface* surface = nullptr;
    int width = int(text.size.x * scale), height = int(text.size.y * scale);
    // Letters shrink by 6 percent until the words fit: 40, 37, 35 and so on. If they don't even
    // fit at the smallest size tried, that last attempt is used.
    for (float letters = text.letters * scale; letters >= 4; letters *= 0.94f) {
        TTF_Font* face = font(text.weight, std::max(4, int(letters)));
        if (!face) return texture;
        // Set each time, because the font is shared by texts of other alignments.
        TTF_SetFontWrappedAlign(face, text.align == Text::Left    ? TTF_WRAPPED_ALIGN_LEFT
                                      : text.align == Text::Right ? TTF_WRAPPED_ALIGN_RIGHT
                                                                  : TTF_WRAPPED_ALIGN_CENTER);
        // Frees the attempt before this one; the first time it is null, which SDL allows.
        SDL_FreeSurface(surface);
        surface = TTF_RenderUTF8_Blended_Wrapped(face, text.words.c_str(), {255, 255, 255, 255}, Uint32(width));
        if (!surface || ((!width || surface->w <= width) && (!height || surface->h <= height))) break;
    }
    if (!surface) return texture;
    texture = {TexturePointer(SDL_CreateTextureFromSurface(renderer, surface)), surface->w, surface->h, frames};
    SDL_SetTextureScaleMode(texture.texture.get(), SDL_ScaleModeLinear);
    SDL_FreeSurface(surface);
    return texture;
}

bool saveShot(const std::filesystem::path& file, int size) {
    // Drawn at twice the size and halved, which smooths turned edges.
    const int w = int(canvasWidth) * size, h = int(canvasHeight) * size;
    Pixels pixels{2 * w, 2 * h, std::vector<uint32_t>(size_t(4 * w * h))};
    auto surface = [&] {
        // The surface uses the memory of `pixels` instead of a copy. So the painter draws straight
        // into it, and the second call wraps the halved picture.
        return SDL_CreateRGBSurfaceWithFormatFrom(pixels.all.data(), pixels.w, pixels.h, 32, 4 * pixels.w,
                                                  SDL_PIXELFORMAT_ARGB8888);
    };
    SDL_Surface* paper = surface();
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(paper);
    {
        // The painter's block ends before the renderer is destroyed, because its textures belong
        // to that renderer.
        Painter painter(renderer);
        painter.draw(2 * w, 2 * h);
        // SDL may hold drawing back; this makes sure that it has reached the pixels.
        SDL_RenderFlush(renderer);
    }
    SDL_DestroyRenderer(renderer);
    // Freed before the next line, which replaces the memory that it points to.
    SDL_FreeSurface(paper);
    pixels = shrunk(pixels, w, h);
    paper = surface();
    bool saved = IMG_SavePNG(paper, file.c_str()) == 0;
    SDL_FreeSurface(paper);
    return saved;
}
