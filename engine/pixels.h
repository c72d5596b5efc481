// Pixels scaled and turned with smooth edges, which a screen without a graphics card doesn't do by itself.
#pragma once
#include "maths.h"
#include <cstdint>
#include <vector>

// Row after row from the top; a byte each for red, green, blue and alpha.
struct Pixels {
    int w = 0, h = 0;
    std::vector<uint32_t> all;
};

Pixels shrunk(const Pixels& from, int w, int h); // each is the mean of those that it covers

// With every colour multiplied by its alpha, and a transparent pixel around the whole, it can be turned quickly.
Pixels readyToTurn(const Pixels& from);
// Its rows run along `right` on the screen, its columns along `down`, which are as long as a pixel becomes. The middle stays the
// middle.
Pixels turned(const Pixels& ready, Vec2 right, Vec2 down);
