/*
 * Fills the image step by step and only then frees the buttons; begin() starts again from empty.
 */
#include "splash.h"

void FillsUp::begin() {
    stop<&FillsUp::fill>();
    start<&FillsUp::fill>();
}

Routine FillsUp::fill() {
    image->fill = 0;
    for (float count = 0, step = 1 / (duration * 100); image->fill < 1;) {
        co_await nextStep();
        image->fill = count += step;
    }
    for (auto& button : buttons) button->interactable = true;
}
