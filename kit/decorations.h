// What moves by itself beside a treatment: wheels, lamps, hoses and eyes.
#pragma once
#include "engine/game.h"

// An ambulance that faces right. Show its child "Siren", and it is on duty.
Object& addAmbulance(Object& parent);
// One on its way, seen through a window.
void addRide(Object& parent);

// Turns all the time.
class Spins : public Behaviour {
public:
    float speed = 99; // degrees a second; clockwise below 0

    void everyFrame() override { object.rotation += speed * game().delta(Clock::Game); }
};

// A hose from its socket to a tool, as long as that is seen: where it meets the tool, and from where it comes there, in units
// of the tool.
void addHose(Object& socket, Object& tool, Vec2 end, Vec2 before, Colour dark, Colour light);

// Drifts towards the finger, but not far from its place.
class DriftsToFinger : public Behaviour {
public:
    float speed = 5, maxDistance = 200; // in units of its parent

    void firstFrame() override { place = object.position, from = object.worldPosition(); }
    void everyFrame() override;

private:
    Vec2 place, from;
};

// An eyeball that follows the finger as far as its eye lets it.
class Eyeball : public Behaviour {
public:
    float minX = -20, maxX = 20, minY = -20, maxY = 10;

    void everyFrame() override;
};

// Closed lids that are seen for a moment, again and again.
class Blinks : public Behaviour {
public:
    std::vector<float> pauses{1.1f, 2.1f}; // seconds with open eyes: each time another of them
    float closed = 0.1f;

    void activated() override { start<&Blinks::blink>(); }

private:
    Routine blink();
};
