// The germs inside the body: rows of numbered bricks that come closer after every volley.
#pragma once
#include "engine/game.h"
#include <array>

namespace Injection::Bricks {
constexpr float cell = 112; // from one brick to the next, and from row to row
constexpr int columns = 6;
constexpr float wall = 342, ceiling = 548, line = -358; // where the balls bounce, and how low the germs may come
constexpr float ballRadius = 18;

class Shooter;

// What a ball can hit.
class Target : public Behaviour {
public:
    float reach = 46;  // half its width
    bool solid = true; // balls bounce off it

    virtual void hit(int power) = 0;
};

// A germ with a number: so many hits, and it bursts.
class Germ : public Target {
public:
    int strength = 1;

    void created() override { showStrength(); }
    void hit(int power) override;
    void burst();

private:
    void showStrength();
};

// A bubble with a gift for the player. The first ball that meets it bursts it.
class Booster : public Target {
public:
    Event collected;

    Booster() { solid = false; }
    void hit(int) override;
};

// What stands side by side in the body.
class Row : public Behaviour {
public:
    std::array<Ref<Target>, columns> targets;

    int germs() const;
    void smash(); // all its germs burst
};

// Fills the body with rows and moves them towards the shooter.
class GermField : public Behaviour {
public:
    Ref<Shooter> shooter;       // gets the gifts
    std::vector<Ref<Row>> rows; // the lowest first

    void firstFrame() override;
    void addHighestRow(); // a further row above the others
    void comeCloser();
    bool danger() const; // the lowest germs stand at the line

    struct Touch {
        Target* target = nullptr;
        Vec2 gap; // from its edge to the middle of the ball
    };
    Touch touchedBy(Vec2 ball) const;

private:
    void addRow(float y);
    Target& addGerm(Object& row, int strength) const;
    Target& addBooster(Row& row);

    int made = 0;
    std::minstd_rand luck;
};

// Lies where the highest row arrives, and has the next one made.
class CallsNextRow : public Behaviour {
public:
    Ref<GermField> generator;

    void touched(Collider& other) override {
        if (other.tagged("Block")) generator->addHighestRow();
    }
};

// Two of them, one above the other, line the body however far the journey goes.
class EndlessLining : public Behaviour {
public:
    Ref<Object> reference;
    float groundHorizontalLength = worldHeight;

    void lateFrame() override; // when the body has moved
};
} // namespace Injection::Bricks
