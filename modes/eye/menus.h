// What the clinic's menus share: a title that hops, and the way to the next room.
#pragma once
#include "kit/effects.h"
#include "kit/links.h"

namespace Eye {
// Turns its lens once, while the player waits.
class LoadingScreen : public Behaviour {
public:
    Ref<Object> lens;

    void firstFrame() override { later<&LoadingScreen::RotateLens>(1); }
    void RotateLens() { lens->turn(-63).in(3).ease(Ease::Linear); }
};

using LettersAnimation_Eye = LettersAnimation;
LettersAnimation_Eye& addTitle(Object& parent, const std::string& words, float letters);

// The screen darkens, and a lens turns for so many seconds.
void leaveMenu(const std::string& scene, float loads);
void playFrom(Object& button, float loads); // to the patients
} // namespace Eye
