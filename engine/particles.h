// Little pictures that fly: sparks, confetti, drops, smoke.
#pragma once
#include "picture.h"

class Painter;

class Particles : public Graphic {
public:
    std::vector<Picture> pictures;                   // each particle takes one
    int burst = 0;                                   // so many at once at the start
    float rate = 0;                                  // so many a second, as long as it plays
    float duration = 0;                              // how long it emits; 0: until it is stopped, or once with a burst alone
    float life = 0.8f;                               // seconds; each particle varies it by a third
    Vec2 origin, area;                               // they begin anywhere in an area around the origin
    float direction = 90, spread = 360, speed = 300; // canvas units a second
    Vec2 pull;                                       // gravity, or wind
    float spin = 0;                                  // degrees a second, either way
    float particleSize = 1, endSize = 0.4f;          // of the picture's own
    bool fades = true;
    bool playsByItself = true;  // when its object is shown
    bool hidesWhenDone = false; // so that showing it again plays it again

    Particles() { order = 1000; }
    void playAt(Vec2 worldPoint);
    void play(); // one that plays goes on; a burst bursts again
    void stop(); // what flies, flies on
    void pause(bool on = true) { still = on; }
    bool playing() const { return emitting || !flying.empty(); }

    void activated() override;
    void deactivated() override;
    void animate() override;
    void draw(Painter& painter, const Transform& place, Colour colour) const;

private:
    struct Particle {
        Vec2 position, velocity;
        float age, life, angle, spin;
        Picture picture;
    };
    void emit();

    std::vector<Particle> flying;
    float time = 0, owed = 0;
    bool emitting = false, still = false;
};
