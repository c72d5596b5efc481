/*
 * A patient's pain shows on his face and his skin together: wince waits, then changes the
 * expression and starts the red flash of FadeMe at the same moment. addChosenPatient builds that
 * pair on the patient's object and returns the behaviour that drives it. Blinking runs apart from
 * this in an endless routine of its own.
 */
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
    flush.tweenColor = red.add<ColourTween>(
        [](ColourTween& fade) { fade.from = rgb(0xff5a4a, 0), fade.to = rgb(0xff5a4a, 0.7f); });
    // The glow takes the tween's clear end at once, so that flash can show it before the tween has
    // moved without a burst of full red.
    red.get<Image>().colour = flush.tweenColor->from;
    return patient.object.add<CharacterAnimation>(
        [&](CharacterAnimation& one) { one.Character = patient, one.flush = flush; });
}

Routine EyeBlinkCanvas::blink() {
    Image& lid = object.get<Image>();
    for (;;) {
        co_await seconds(float(randomInt(1, 4)));
        lid.picture = eyeBlinkSprite1;
        lid.enable();
        co_await seconds(0.1f);
        lid.picture = eyeBlinkSprite2;
        co_await seconds(0.1f);
        lid.disable();
    }
}
} // namespace Injection_Module

// The rise takes 0.3 of the first second, so the red stands in full for about 0.7 seconds. The
// duration is set anew both times because the last flash left it at 1.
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
