#include "lines.h"

void lr_LineController::lateFrame() {
    Transform here = object.world().inverse();
    auto& drawn = object.get<Line>().points;
    drawn.clear();
    for (auto& joint : points) drawn.push_back(here * joint->worldPosition());
}

void LineME::firstFrame() {
    if (--currentLevl == 0) return Lines.at(0)->JustOpenMyplane();
    for (int i = 0; i < currentLevl && i < int(Lines.size()); i++)
        i < currentLevl - 1 ? Lines[size_t(i)]->iamOpen() : Lines[size_t(i)]->animateMe();
}
