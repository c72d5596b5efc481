/*
 * Two behaviours write the points of their object's Line anew in each late frame, in its own
 * space, so that it follows what moves; a third lays out a map's way once, in its first frame.
 */
#include "lines.h"

void lr_LineController::lateFrame() {
    Transform here = object.world().inverse();
    auto& drawn = object.get<Line>().points;
    drawn.clear();
    for (auto& joint : points) drawn.push_back(here * joint->worldPosition());
}

void Hose::lateFrame() {
    Line& line = object.get<Line>();
    line.points.clear();
    if (!tool || !tool->inScene()) return;
    Transform there = object.world().inverse() * tool->world();
    Vec2 to = there * end, from = there * before, up{0, 110};
    // With `from` at (200, 0), high is 150, more than 110, so the hose first heads for (50, 150).
    if (float high = from.y + 0.75f * std::abs(from.x); high > up.y) up = {0.25f * std::abs(from.x), high}; // round what lies between
    // The bound lies a little above 1, so that rounding in the sum can't drop the last point, at
    // the tool.
    for (float t = 0; t < 1.01f; t += 0.05f) {
        Vec2 a = up * t, b = mix(up, from, t), c = mix(from, to, t);
        line.points.push_back(mix(mix(a, b, t), mix(b, c, t), t));
    }
}

void addHose(Object& socket, Object& tool, Vec2 end, Vec2 before, Colour dark, Colour light) {
    for (bool shine : {false, true}) {
        Object& hose = socket.child("Hose").at(shine ? -3.0f : 0.0f, 0);
        hose.add<Line>([&](Line& line) { line.width = shine ? 7 : 20, line.colour = shine ? light : dark; });
        hose.add<Hose>([&](Hose& one) { one.tool = tool, one.end = end, one.before = before; });
    }
}

void LineME::firstFrame() {
    // A level of 3 becomes 2: piece 0 lies there already and piece 1 slides in. Level 1 has no way
    // behind it.
    if (--currentLevl == 0) return Lines.at(0)->JustOpenMyplane();
    for (int i = 0; i < currentLevl && i < int(Lines.size()); i++)
        i < currentLevl - 1 ? Lines[size_t(i)]->iamOpen() : Lines[size_t(i)]->animateMe();
}
