#pragma once
#include "engine/widgets.h"

// An image that fills, and the buttons that can be pressed once it is full.
class FillsUp : public Behaviour {
public:
    Ref<Image> image;
    std::vector<Ref<Button>> buttons;
    float duration = 1; // 1 takes a hundred steps

    void created() override { begin(); }
    void begin();

private:
    Routine fill();
};
