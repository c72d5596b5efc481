// A step that plays pictures in a row.
#pragma once
#include "kit/steps.h"

namespace Injection {
// A row of pictures, as a hand that becomes a fist. At its next turn it plays backward. It
// begins at a tap or, if there is one, when the tool arrives.
struct Frames {
    std::string name{};
    ToolLook look{};
    Spot spot{.area = {200, 200}};
    Names sprites{};
    std::string shownBy{}; // the picture that changes; otherwise it is a new one
    Vec2 place{};          // and stands here
    float each = 0.15f;
    std::string sound = "hand-tap";
};
class FramesStep : public Step {
public:
    Frames row;
    Ref<Image> image;
    bool back = false;

    void begin() override;
    Routine work() override;
    Routine putAway() override;
};
StepEntry frames(Frames row);
} // namespace Injection
