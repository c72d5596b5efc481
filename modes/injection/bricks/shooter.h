// The tablet that shoots, and its balls.
#pragma once
#include "field.h"

namespace Injection::Bricks {
// The player drags anywhere to aim and lets go to shoot. When all balls are back, the germs come closer.
class Shooter : public Behaviour {
public:
    Ref<GermField> generator;
    Ref<Object> barrel, balls, aimDots, hint, dangerLine;
    Ref<Text> ballCount;
    Ref<Object> loaded; // the ball in the muzzle: it is the player's turn
    Ref<Object> hurry;  // shown while the balls fly faster to end a long volley

    int count = 7; // balls in a volley

    void firstFrame() override;
    void everyFrame() override;
    void pressed() override { aiming = ready(); }
    void released() override;
    void touched(Collider& other) override;

    bool ready() const;
    void moreBalls();
    void strongerBalls();
    void fasterBalls();
    void germBurst(Vec2 place);

    Routine shoot(Vec2 direction);
    Routine nextVolley();

private:
    struct Ball {
        Vec2 position, velocity;
        Ref<Object> picture;
    };
    void aim();
    void add(Vec2 position, Vec2 velocity);
    Target* fly(Ball& ball, float time) const; // returns what it hit
    void flyAll();
    float speed() const;

    std::vector<Ball> flying;
    Vec2 direction;
    bool aiming = false, shooting = false, waiting = false;
    float volleyTime = 0;
    int strongVolleys = 0, fastVolleys = 0; // how long these gifts last
    int burstNow = 0;                       // germs in this volley
    Ref<Object> combo;                      // their number, as it was last announced
    double heardAt = 0;
};
} // namespace Injection::Bricks
