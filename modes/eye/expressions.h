// The patient's three moods. Each moves: its frames run to and fro, with a rest in between, and he blinks with them.
#pragma once
#include "kit/patient.h"

namespace Eye {
class Expressions : public Behaviour {
public:
    struct Mood {
        Patient::Face face;
        int from, to;      // its frames; the rest comes after the last
        float each, lifts; // seconds a frame, and how far the brows go with it
    };
    static constexpr Mood CharacterHappy{Patient::Happy, 1, 6, 0.1f, 1.4f}, CharacterSad{Patient::Sad, 1, 6, 0.1f, -1},
        CharacterNormal{Patient::Calm, 3, 1, 0.08f, 0.8f};

    void firstFrame() override { show(mood); } // what is hidden, or not yet placed, does not move
    void HappyExpression() { show(CharacterHappy); }
    void SadExpression() { show(CharacterSad); }
    void NormalExpression() { show(CharacterNormal); }

private:
    Mood mood = CharacterNormal;
    void show(Mood next);
    void frame(int number, float lifts);
    Routine play();
};

// The patient of the level, who shows these moods.
Expressions& addEyePatient(Object& parent);
} // namespace Eye
