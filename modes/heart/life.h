// What keeps the department's figures alive: they blink, hearts beat, and blood cells travel.
#pragma once
#include "engine/game.h"

namespace Heart {
// Eyes that close for a moment every three seconds, unless they are closed already.
class EyeCloseAnim : public Behaviour {
public:
    Picture eyesSprite1, eyesSprite2; // half closed and closed

    void firstFrame() override { repeat<&EyeCloseAnim::eyeCloseAnimation>(0.5f, 3); }
    void eyeCloseAnimation() { start<&EyeCloseAnim::EyesAnim>(); }
    Routine EyesAnim();
};

// A picture that beats between two phases.
class HeartBeat_Animationn : public Behaviour {
public:
    Picture ChestSprtie1, ChestSprtie2;

    void firstFrame() override { repeat<&HeartBeat_Animationn::ChestAnimation>(0.3f, 1.5f); }
    void ChestAnimation() { start<&HeartBeat_Animationn::ChestAnimation_New>(); }
    Routine ChestAnimation_New();
};

// Passes from one place to another, again and again.
class MoveToandFrom : public Behaviour {
public:
    Vec2 From, To;
    float seconds = 3;

    void ShowMe() {
        object.show().at(From).move(To).in(seconds).ease(Ease::Linear).loop(Loop::Loop);
    }
};
} // namespace Heart
