#include "decorations.h"
#include "engine/screen.h"

Routine ItemSpawner::spawnAll() {
    for (;;) {
        start<&ItemSpawner::spawnPair>();
        co_await seconds(pause);
    }
}

Routine ItemSpawner::spawnPair() {
    auto drop = [this](int kind) {
        spawn(object, "Item", [&](Object& item) {
            item.setWorldPosition({randomFloat(-2.5f, 2.5f), object.worldPosition().y});
            items.at(size_t(kind))(item);
        });
    };
    drop(0);
    co_await seconds(0.3f);
    drop(1);
}

void ParallaxEffect::everyFrame() {
    for (auto& [image, nearness] : levels) {
        float way = scrollSpeed * nearness * game().delta(Clock::Game) / image->size.x;
        image->scroll = std::fmod(image->scroll - way, 1.0f);
    }
}

Routine LightsScript::SideLightStart() {
    for (;;) {
        co_await seconds(0.025f);
        if (alpha < 1) {
            sideLight->colour = {1, 1, 1, alpha};
            midLight->colour = {1, 1, 1, alpha2};
            alpha += 0.1f, alpha2 -= 0.1f;
        } else {
            alpha = 0, alpha2 = 1;
        }
    }
}

Object& addAmbulance(Object& parent) {
    Object& car = parent.image("Ambulance", "life/ambulance");
    for (float x : {-102.0f, 112.0f}) car.image("Wheel", "life/wheel").at(x, -84);
    Object& siren = car.child("Siren").at(23, 94).hidden();
    siren.add<LightsScript>([&](LightsScript& lights) {
        lights.sideLight = siren.image("Left", "life/siren").at(-18, 0).get<Image>();
        lights.midLight = siren.image("Right", "life/siren").at(18, 0).get<Image>();
    });
    return car;
}

void SpinnerController::everyFrame() {
    speed = speed > 30 ? speed - 0.01f * speed : 0;
    spinnerGO->rotation += speed * game().delta(Clock::Game);
    double now = game().now(Clock::Game);
    Pointer& finger = pointer();
    if (finger.wentDown) {
        down = finger.position;
        time = now + 0.3;
    }
    if (!finger.down || now <= time) return;
    time += 0.3;
    up = finger.position;
    SwipeDetect();
    down = finger.position;
}

void SpinnerController::SwipeDetect() {
    x = std::abs(up.x - down.x);
    speed += x;
    log("Spinner : " + std::to_string(x));
}

// Keeps pictures of the screen, for a developer who holds the space bar.
class screenshot : public Behaviour {
public:
    void everyFrame() override {
        if (game().developer && pointer().keyHeld(Key::Space))
            saveShot("shot_" + std::to_string(game().now(Clock::Game)) + ".png", 2);
    }
};

const KeptEntry shots([] { game().canvas(Layer::Services).child("Screenshots").add<screenshot>(); });
