/*
 * Turns colliders into shapes in the world and finds the overlapping ones with Box2D's distance
 * function. A run compares the listed colliders pair by pair, keeps the pairs that overlap, and
 * tells both objects about those that the last run did not have. The list is rebuilt when
 * something has marked it old, so whoever reads it calls refresh first. List and pairs hold plain
 * pointers, which is why a collider that goes away has to be buried.
 */
#include "touch.h"
#include "game.h"
#include <box2d/b2_distance.h>

bool Collider::named(std::string_view name) const { return object.name == name; }
bool Collider::tagged(std::string_view tag) const { return object.tag == tag; }

bool Collider::covers(Vec2 point) const {
    Vec2 p = point - offset;
    if (radius > 0) return p.length() <= radius;
    return std::abs(p.x) <= size.x / 2 && std::abs(p.y) <= size.y / 2;
}

Collider::Shape Collider::shape() const {
    Transform place = object.world();
    Shape shape;
    auto add = [&](Vec2 p) { shape.points[shape.count++] = p; };
    if (radius > 0) {
        add(place * offset);
        shape.radius = radius * place.size();
    } else {
        Vec2 half = size / 2;
        for (Vec2 corner : {Vec2{-half.x, -half.y}, {half.x, -half.y}, {half.x, half.y}, {-half.x, half.y}})
            add(place * (offset + corner));
    }
    for (int i = 0; i < shape.count; i++) shape.bounds.include(shape.points[i]);
    Vec2 round{shape.radius, shape.radius};
    // A circle's bounds are a single point until its radius widens them; a box has radius 0 and
    // keeps its own.
    shape.bounds = {shape.bounds.low - round, shape.bounds.high + round};
    return shape;
}

// The proxy keeps a pointer into the room, not a copy, so the room must outlive the distance call.
static b2DistanceProxy proxy(const Collider::Shape& shape, std::array<b2Vec2, 4>& room) {
    for (int i = 0; i < shape.count; i++) room[i].Set(shape.points[i].x, shape.points[i].y);
    b2DistanceProxy made;
    made.Set(room.data(), shape.count, shape.radius);
    return made;
}

bool overlap(const Collider::Shape& a, const Collider::Shape& b) {
    if (!a.bounds.meets(b.bounds) || a.isPoint() || b.isPoint()) return false;
    std::array<b2Vec2, 4> roomA, roomB;
    b2DistanceInput input;
    input.proxyA = proxy(a, roomA);
    input.proxyB = proxy(b, roomB);
    // The points are in world units already, so neither side is moved again.
    input.transformA.SetIdentity();
    input.transformB.SetIdentity();
    input.useRadii = true;
    b2SimplexCache cache;
    // Box2D reads the count first: 0 means that there is no earlier result to start from.
    cache.count = 0;
    b2DistanceOutput output;
    b2Distance(&output, &cache, &input);
    return output.distance < 1e-5f;
}

// Both sides hear of it, whatever the first one does about it.
static void tellBoth(Collider& a, Collider& b) {
    // Gathered before the first call, as a listener may change the very lists that are walked
    // here.
    std::vector<std::pair<Behaviour*, Collider*>> all;
    for (auto [own, other] : {std::pair{&a, &b}, {&b, &a}})
        for (auto& one : own->object.behaviours)
            if (one->hears & Behaviour::Touch && !one->gone()) all.push_back({one.get(), other});
    for (auto [one, other] : all) guarded(*one, [&] { one->touched(*other); });
}

void Touches::refresh() {
    if (!std::exchange(listIsOld, false)) return;
    present.clear();
    for (Object* root : game().roots())
        forEachBelow(*root, [this](Object& object) {
            bool listens = std::ranges::any_of(object.behaviours, [](auto& one) { return one->hears & Behaviour::Touch; });
            for (auto& one : object.behaviours)
                if (one->hears & Behaviour::IsCollider && one->inEffect())
                    present.push_back({static_cast<Collider*>(one.get()), listens, {}});
        });
}

void Touches::run() {
    refresh();
    for (auto& one : present) one.shape = one.collider->shape();

    std::vector<Pair> now, started;
    for (size_t i = 0; i < present.size(); i++)
        for (size_t j = i + 1; j < present.size(); j++) {
            auto &a = present[i], &b = present[j];
            // A pair that nobody listens to is not even remembered.
            if ((a.listens || b.listens) && &a.collider->object != &b.collider->object && overlap(a.shape, b.shape))
                now.push_back({a.collider, b.collider});
        }
    for (Pair& pair : now)
        if (std::find(pairs.begin(), pairs.end(), pair) == pairs.end()) started.push_back(pair);
    // Stored before anybody is told: a listener that calls forget then changes the new list, and
    // its pair counts as started again in the next run.
    pairs = now;
    for (Pair& pair : started) tellBoth(*pair.a, *pair.b);
}

void Touches::forget(Object& object) {
    std::erase_if(pairs, [&](Pair& pair) { return pair.a->object.isUnder(object) || pair.b->object.isUnder(object); });
}

// The list may still name the collider until the next refresh; the pairs are not rebuilt there, so
// they lose it now.
void Touches::bury(Collider& gone) {
    listIsOld = true;
    std::erase_if(pairs, [&](Pair& pair) { return pair.a == &gone || pair.b == &gone; });
}

std::vector<Ref<Collider>> Touches::with(const Collider& collider) {
    refresh();
    std::vector<Ref<Collider>> all;
    Collider::Shape shape = collider.shape();
    // Shapes are measured anew, since things may have moved since the last run.
    for (auto& one : present)
        if (&one.collider->object != &collider.object && one.collider->inEffect() && overlap(one.collider->shape(), shape))
            all.push_back(one.collider);
    return all;
}
