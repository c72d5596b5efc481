/*
 * Shrinks and turns pictures in memory, one 32-bit pixel at a time with red in the lowest byte and
 * alpha in the highest. shrunk() averages all the pixels that fall into each new one. Turning
 * takes two steps: readyToTurn() multiplies the colours by their alpha and adds a clear border,
 * and turned() relies on both when it mixes neighbours, then divides the alpha out again.
 */
#include "pixels.h"

// So much of it lies in each of the smaller ones: from the first, with its part, to the last.
struct Cover {
    int first, last;
    float firstPart, lastPart;
    // `first` is asked before `last`, so where both are the same pixel, firstPart alone has to
    // hold the whole share.
    float part(int at) const { return at == first ? firstPart : at == last ? lastPart : 1; }
};
static std::vector<Cover> covers(int from, int to) {
    std::vector<Cover> all;
    float each = float(from) / float(to);
    for (int i = 0; i < to; i++) {
        float low = float(i) * each, high = std::min(float(from), low + each);
        // From 10 pixels to 4, each takes 2.5: the second spans 2.5 to 5, so first is 2 with part
        // 0.5 and last is 4 with part 1. An end right on a border doesn't touch the pixel behind
        // it.
        int first = int(low), last = std::max(first, int(std::ceil(high)) - 1);
        all.push_back({first, last, std::min(float(first) + 1, high) - low, high - float(last)});
    }
    return all;
}

Pixels shrunk(const Pixels& from, int w, int h) {
    Pixels made{w, h, std::vector<uint32_t>(size_t(w) * size_t(h))};
    std::vector<Cover> columns = covers(from.w, w), rows = covers(from.h, h);
    uint32_t* to = made.all.data();
    for (const Cover& row : rows)
        for (const Cover& column : columns) {
            float red = 0, green = 0, blue = 0, alpha = 0, area = 0;
            for (int y = row.first; y <= row.last; y++)
                for (int x = column.first; x <= column.last; x++) {
                    uint32_t pixel = from.all[size_t(y) * size_t(from.w) + size_t(x)];
                    // Colours count by their alpha, so clear pixels don't darken the edges: half
                    // opaque red and half clear gives full red with alpha 128.
                    float part = row.part(y) * column.part(x), ink = part * float(pixel >> 24);
                    red += ink * float(pixel & 255), green += ink * float(pixel >> 8 & 255),
                        blue += ink * float(pixel >> 16 & 255);
                    alpha += ink, area += part;
                }
            *to++ = alpha <= 0 ? 0
                               : uint32_t(red / alpha + 0.5f) | uint32_t(green / alpha + 0.5f) << 8 |
                                     uint32_t(blue / alpha + 0.5f) << 16 | uint32_t(alpha / area + 0.5f) << 24;
        }
    return made;
}

Pixels readyToTurn(const Pixels& from) {
    // The new pixels start out as zero, which leaves a clear frame one pixel wide for the edges to
    // blend into.
    Pixels made{from.w + 2, from.h + 2, std::vector<uint32_t>(size_t(from.w + 2) * size_t(from.h + 2))};
    for (int y = 0; y < from.h; y++)
        for (int x = 0; x < from.w; x++) {
            uint32_t pixel = from.all[size_t(y) * size_t(from.w) + size_t(x)], alpha = pixel >> 24;
            auto inked = [&](int shift) { return ((pixel >> shift & 255) * alpha + 127) / 255 << shift; };
            made.all[size_t(y + 1) * size_t(made.w) + size_t(x + 1)] = inked(0) | inked(8) | inked(16) | alpha << 24;
        }
    return made;
}

// Two bytes at a time; `part` of 256.
static uint32_t between(uint32_t a, uint32_t b, uint32_t part) {
    // Every other byte is masked out to give each product 16 bits of room: 255 * 256 still fits,
    // so nothing spills into the neighbouring colour.
    uint32_t even = (a & 0xff00ff) * (256 - part) + (b & 0xff00ff) * part;
    uint32_t odd = (a >> 8 & 0xff00ff) * (256 - part) + (b >> 8 & 0xff00ff) * part;
    return (even >> 8 & 0xff00ff) | (odd & 0xff00ff00);
}

Pixels turned(const Pixels& ready, Vec2 right, Vec2 down) {
    const float w = float(ready.w), h = float(ready.h);
    Pixels made{int(std::ceil(std::abs(right.x) * w + std::abs(down.x) * h)),
                int(std::ceil(std::abs(right.y) * w + std::abs(down.y) * h)),
                {}};
    made.all.resize(size_t(made.w) * size_t(made.h));
    // Dividing by the squared length inverts the two steps as long as they stand at right angles
    // and neither is zero: (2, 0) becomes (0.5, 0).
    right = right / (right.length() * right.length()), down = down / (down.length() * down.length()); // from now on the way back
    constexpr float one = 65536;
    const int stepX = int(right.x * one), stepY = int(down.x * one);
    for (int y = 0; y < made.h; y++) {
        Vec2 at{0.5f - float(made.w) / 2, float(y) + 0.5f - float(made.h) / 2};
        float u = at.x * right.x + at.y * right.y + w / 2 - 0.5f, v = at.x * down.x + at.y * down.y + h / 2 - 0.5f;
        // Only so far does the row cross it.
        float from = 0, to = float(made.w);
        // Narrows the row to those x where start + step * x lies between 0 and end. With hardly
        // any step the whole row is either in or out, and out empties it.
        auto cut = [&](float start, float step, float end) {
            if (std::abs(step) < 1e-6f) return void(start < 0 || start >= end ? to = 0 : 0);
            float in = -start / step, out = (end - start) / step;
            from = std::max(from, std::min(in, out)), to = std::min(to, std::max(in, out));
        };
        // The ends stop more than a pixel short, because each sample also reads the neighbour to
        // the right and the row below.
        cut(u, right.x, w - 1.01f), cut(v, down.x, h - 1.01f);
        const int first = int(std::ceil(from)), last = int(std::floor(to));
        int x16 = int((u + float(first) * right.x) * one), y16 = int((v + float(first) * down.x) * one);
        for (int x = first; x < last; x++, x16 += stepX, y16 += stepY) {
            // Fixed point with 16 bits of fraction: 163840 is 2.5, so pixel 2, and the next eight
            // bits give 128 of 256 for its neighbour.
            const uint32_t* here = &ready.all[size_t(y16 >> 16) * size_t(ready.w) + size_t(x16 >> 16)];
            uint32_t across = uint32_t(x16) >> 8 & 255, below = uint32_t(y16) >> 8 & 255;
            uint32_t pixel = between(between(here[0], here[1], across), between(here[ready.w], here[ready.w + 1], across), below);
            uint32_t alpha = pixel >> 24;
            if (alpha > 0 && alpha < 255) { // the colours as they were
                // Rounding can lift a colour slightly above its alpha, hence the limit of 255.
                auto plain = [&](int shift) { return std::min((pixel >> shift & 255) * 255 / alpha, 255u) << shift; };
                pixel = plain(0) | plain(8) | plain(16) | alpha << 24;
            }
            made.all[size_t(y) * size_t(made.w) + size_t(x)] = pixel;
        }
    }
    return made;
}
