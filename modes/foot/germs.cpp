/*
 * Moves the germs about a leg and sends them off when they are hit. addGerm() hangs a hidden
 * splash on the body, live() repeats the strides without end, and die() breaks that off and leaves
 * bubble and splash on the leg.
 */
#include "germs.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "leg-steps.h"

namespace FootSurgery {
Routine Germ::live() {
    if (!sound.empty()) loopSound(sound);
    if (way.empty()) object.grow(1.1f).in(0.5f).ease(Ease::Linear).loop(Loop::PingPong);
    // `wait` runs from the start of a move: time 1 and wait 1.5 leave half a second of rest.
    while (!way.empty())
        for (auto& [to, time, wait, turns] : way) {
            (turns ? object.turn(to.x) : object.move(to)).in(time).ease(ease);
            co_await seconds(wait);
        }
}

void floatHome(Object& animal) {
    animal.fade(0).in(0.1f);
    Object& bubble = animal.parent->image("Bubble", animals + "bubble-home").at(animal.position).scaled(0.3f);
    bubble.image("Passenger", animal.get<Image>().picture).scaled(0.9f).toBack();
    bubble.grow(1).in(0.4f).ease(Ease::OutBack);
    bubble.moveY(canvasHeight).after(0.5f).in(2).ease(Ease::InQuad);
    bubble.moveX(bubble.position.x + 60).after(0.5f).in(0.7f).ease(Ease::InOutSine).loop(Loop::PingPong);
}

void Germ::die() {
    playSound("dentist/killing-germs");
    if (!sound.empty()) stopSound(sound);
    // Stopped before floatHome(), which would otherwise lose its fade. The splash then changes to
    // the parent, since the body fades away.
    object.stopTweens();
    stopRoutines();
    floatHome(object);
    splash->moveTo(*object.parent);
    splash->turned(0).show().scaled(0).grow(1).in(0.5f).ease(Ease::OutBack);
}

Germ& addGerm(Object& leg, const std::string& name, const Picture& picture, Vec2 place, std::vector<Germ::Stride> way) {
    Object& body = leg.image(name, picture).at(place);
    return body.add<Germ>([&](Germ& germ) {
        germ.splash = body.image(name + "Splash", onSkin + "splash").hidden();
        germ.way = std::move(way);
    });
}
} // namespace FootSurgery
