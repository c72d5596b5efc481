// What goes on around the buttons: falling leaves, passing landscapes, lamps, wheels and sparks.
#pragma once
#include "engine/game.h"
#include "engine/particles.h"

// Lets two kinds of things fall by turns, from anywhere along the top of the screen.
class ItemSpawner : public Behaviour {
public:
    std::vector<std::function<void(Object&)>> items; // builds one; it leaves by itself
    float pause = 0.8f;                              // between two pairs

    void firstFrame() override { start<&ItemSpawner::spawnAll>(); }
    void everyFrame() override {
        if (pointer().developerKey(Key::A)) start<&ItemSpawner::spawnPair>();
    }
    Routine spawnAll();
    Routine spawnPair();
};

// A landscape that passes by for ever. Its layers repeat; the nearer one is, the faster it goes.
class ParallaxEffect : public Behaviour {
public:
    struct Layer {
        Ref<Image> image;
        float nearness; // 1 passes at full speed, 0 stands still
    };
    std::vector<Layer> levels;
    float scrollSpeed = 0; // canvas units a second

    void everyFrame() override;
};

// Two lamps that blink by turns.
class LightsScript : public Behaviour {
public:
    Ref<Image> sideLight, midLight;
    float alpha = 0, alpha2 = 1;

    void activated() override { start<&LightsScript::SideLightStart>(); }
    Routine SideLightStart();
};

// An ambulance that faces right. Show its child "Siren", and it is on duty.
Object& addAmbulance(Object& parent);

// Turns when the player flicks it sideways, and comes to rest by itself.
class SpinnerController : public Behaviour {
public:
    Ref<Object> spinnerGO;
    float speed = 0; // degrees a second
    Vec2 down, up;   // where the finger was at the last two looks
    float x = 0;     // and how far it came between them
    double time = 0; // of the next look

    void everyFrame() override;
    void SwipeDetect();
};

// Turns all the time.
class PowerUp : public Behaviour {
public:
    float rotationSpeed = 99; // degrees a second
    bool reverse = false;     // clockwise

    void everyFrame() override {
        object.rotation += (reverse ? -rotationSpeed : rotationSpeed) * game().delta(Clock::Game);
    }
};

// A heart's line that runs across its monitor.
class QuadHeartbeatAnimation : public Behaviour {
public:
    float scrollSpeed = -0.5f; // widths of the picture a second

    void everyFrame() override {
        object.get<Image>().scroll = float(std::fmod(game().now(Clock::Game) * scrollSpeed, 1));
    }
};

// Particles that anybody may ask for, at any object.
class ParticleController : public Behaviour {
public:
    Ref<Particles> particleSystems;

    void PlayParticleSystem(Ref<Object> place) { particleSystems->playAt(place->worldPosition()); }
};

// Particles wherever the finger comes down.
class ParticleOnTap : public Behaviour {
public:
    Ref<Particles> emitter;

    void everyFrame() override {
        if (pointer().wentDown) emitter->playAt(pointer().worldPosition());
    }
};

// Drifts towards the finger, but not far from its place.
class LookAtMouse : public Behaviour {
public:
    float speed = 5, maxDistance = 200; // in units of its parent

    void firstFrame() override { origin_ = object.position, from = object.worldPosition(); }
    void everyFrame() override {
        Vec2 way = (pointer().worldPosition() - from) / canvasUnit;
        if (way.length() > maxDistance) way = way * (maxDistance / way.length());
        object.position = mix(object.position, origin_ + way, std::min(1.0f, speed * game().delta(Clock::Game)));
    }

private:
    Vec2 origin_, from;
};

// Another picture each time.
class DifferentEnvoirments : public Behaviour {
public:
    Ref<Image> backgroud_;
    std::vector<Picture> bgSprites_;

    void activated() override { ChangeEnvoirment(); }
    void ChangeEnvoirment() { // to another one
        shown = (shown + randomInt(1, int(bgSprites_.size()))) % int(bgSprites_.size());
        backgroud_->picture = bgSprites_[size_t(shown)];
    }

private:
    int shown = 0;
};

// Shows a part of itself as long as it is pressed, if it has a tag.
class HoleMachineMoveTool : public Behaviour {
public:
    Ref<Object> machine_pin;

    void pressed() override { show(true); }
    void released() override { show(false); }

private:
    void show(bool on) {
        if (object.tag != "Untagged") machine_pin->show(on);
    }
};
