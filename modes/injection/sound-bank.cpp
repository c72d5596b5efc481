/*
 * Puts the department's sound bank on the services canvas and runs the scope's loop, which resumes
 * after a pause instead of starting anew.
 */
#include "sound-bank.h"

void Injection_Module::SoundController::ScopeMovement(bool on) {
    AudioSource& scope = source("injection/scope-move");
    scope.loop = true;
    if (!on) scope.pause();
    else if (scope.paused()) scope.resume();
    else if (!scope.playing()) play("injection/scope-move", key);
}

const KeptEntry bank([] {
    game().canvas(Layer::Services).child("InjectionSounds").add<Injection_Module::SoundController>();
});
