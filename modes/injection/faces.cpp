#include "faces.h"
#include "selection.h"

namespace Injection_Module {
Routine CharacterAnimation::wince() {
    co_await seconds(2.5f);
    Character->feelFor(Patient::Pain, 2.5f);
    flush->FadeINOut();
}

CharacterAnimation& addChosenPatient(Object& parent) {
    Patient& patient = addPatient(parent, patientName(treatedPatient()));
    Object& red = patient.object.image("Flush", "kit/glow").at(0, 180).scaled(1.6f).hidden();
    auto& flush = patient.object.add<FadeMe>();
    flush.Color = red;
    flush.tweenColor = red.add<ColourTween>([](ColourTween& fade) {
        fade.from = rgb(0xff5a4a, 0), fade.to = rgb(0xff5a4a, 0.7f);
    });
    red.get<Image>().colour = flush.tweenColor->from;
    return patient.object.add<CharacterAnimation>([&](CharacterAnimation& one) {
        one.Character = patient, one.flush = flush;
    });
}

void EyeBlinkCanvas::firstFrame() {
    imgOfEyeBlink = object.look<Image>();
    start<&EyeBlinkCanvas::blink>();
}

Routine EyeBlinkCanvas::blink() {
    if (BlinkWithTwo) co_await seconds(1);
    for (;;) {
        int pause = randomInt(1, BlinkWithTwo ? 4 : 3);
        if (BlinkWithTwo) imgOfEyeBlink->picture = eyeBlinkSprite1;
        imgOfEyeBlink->enable();
        co_await seconds(0.1f);
        if (BlinkWithTwo) imgOfEyeBlink->picture = eyeBlinkSprite2;
        else imgOfEyeBlink->disable();
        co_await seconds(0.1f);
        imgOfEyeBlink->disable();
        co_await seconds(float(pause));
    }
}
} // namespace Injection_Module

void MoveEyeBallToCursor::everyFrame() {
    Vec2 here = object.worldPosition(), there = pointer().worldPosition() - Vec2{0, Gap_};
    object.setWorldPosition(mix(here, there, std::min(1.0f, 2 * game().delta(Clock::Game))));
    object.position = {std::clamp(object.position.x, minX, maxX), std::clamp(object.position.y, minY, maxY)};
}

Routine FadeMe::flash() {
    tweenColor->duration = 0.3f;
    Color->show();
    tweenColor->playForward();
    co_await seconds(1);
    tweenColor->duration = 1;
    tweenColor->playReverse();
    co_await seconds(1);
    Color->hide();
}
