/*
 * Launches, moves and paints particles. play() and playAt() throw a burst at once and may open a
 * steady stream, which animate() then feeds as time passes while it ages and moves what flies;
 * draw() only reads the result. Positions are kept in the object's own units, which is why
 * playAt() converts its point first.
 */
#include "particles.h"
#include "game.h"
#include "screen.h"

void Particles::activated() {
    if (playsByItself) play();
}

void Particles::deactivated() {
    flying.clear();
    emitting = false;
}

void Particles::playAt(Vec2 worldPoint) {
    origin = object.world().inverse() * worldPoint;
    play();
}

void Particles::play() {
    still = false;
    for (int i = 0; i < burst; i++) emit();
    if (rate <= 0 || emitting) return;
    emitting = true;
    time = owed = 0;
}

void Particles::stop() { emitting = false; }

void Particles::emit() {
    if (pictures.empty()) return;
    // The spread is the whole fan, half of it to either side: direction 90 with spread 60 gives
    // angles from 60 to 120.
    float angle = (direction + randomFloat(-spread, spread) / 2) * std::numbers::pi_v<float> / 180;
    float fast = speed * randomFloat(0.6f, 1.1f);
    flying.push_back({origin + Vec2{randomFloat(-0.5f, 0.5f), randomFloat(-0.5f, 0.5f)} * area,
                      {std::cos(angle) * fast, std::sin(angle) * fast},
                      0,
                      life * randomFloat(0.67f, 1.33f),
                      spin != 0 ? randomFloat(0, 360) : 0,
                      randomFloat(-spin, spin),
                      pictures[size_t(randomInt(0, int(pictures.size())))]});
}

void Particles::animate() {
    float step = still ? 0 : game().delta(clockOf(object, Clock::Game));
    if (step == 0) return;
    if (emitting) {
        // Fractions carry over to the next frame: at 50 a second and steps of 0.016 s the first
        // adds 0.8 and emits nothing, the second reaches 1.6, emits one and keeps 0.6.
        for (owed += rate * step; owed >= 1; owed--) emit();
        time += step;
        if (duration > 0 && time >= duration) emitting = false;
    }
    for (Particle& one : flying) {
        one.age += step;
        one.velocity += pull * step;
        one.position += one.velocity * step;
        one.angle += one.spin * step;
    }
    std::erase_if(flying, [](const Particle& one) { return one.age >= one.life; });
    if (hidesWhenDone && !playing()) object.hide();
}

void Particles::draw(Painter& painter, const Transform& place, Colour colour) const {
    for (const Particle& one : flying) {
        if (!one.picture) continue;
        float t = one.age / one.life;
        Vec2 size = Vec2{one.picture.info()->width, one.picture.info()->height} * std::lerp(particleSize, endSize, t);
        Colour now = colour;
        // The cube holds the colour for long: at half its life 7/8 of the alpha is left.
        if (fades) now.a *= 1 - t * t * t;
        painter.quad(*one.picture.info(), size / -2, size, now, place * Transform::of(one.position, one.angle, {1, 1}));
    }
}
