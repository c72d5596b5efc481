// Colliders, and who touches whom.
#pragma once
#include "behaviour.h"
#include <array>
#include <vector>

// A box or a circle that turns, mirrors and scales with its object.
class Collider : public Behaviour {
public:
    Vec2 size{100, 100}; // of a box
    Vec2 offset;
    float radius = 0;       // a circle, if above 0
    bool takesHits = false; // also where its object has a picture

    bool named(std::string_view name) const;
    bool tagged(std::string_view tag) const;
    bool covers(Vec2 point) const; // in the object's own units

    // Its shape in the world: corners of a box, or the centre of a circle.
    struct Shape {
        std::array<Vec2, 4> points;
        int count = 0;
        float radius = 0;
        Rect bounds;
        bool isPoint() const { return bounds.low == bounds.high; } // scaled to nothing, it touches nobody
    };
    Shape shape() const;
};

bool overlap(const Collider::Shape& a, const Collider::Shape& b);

class Touches {
public:
    void run();
    void forget(Object& object); // what touches it now starts anew: for an object that was picked up
    void bury(Collider& gone);
    std::vector<Ref<Collider>> with(const Collider& collider); // what overlaps it now
    void changed() { listIsOld = true; }

private:
    struct Present {
        Collider* collider;
        bool listens; // somebody on its object wants to hear of touches
        Collider::Shape shape;
    };
    struct Pair {
        Collider *a, *b;
        bool operator==(const Pair& o) const { return (a == o.a && b == o.b) || (a == o.b && b == o.a); }
    };
    void refresh();

    std::vector<Present> present;
    std::vector<Pair> pairs;
    bool listIsOld = true;
};
