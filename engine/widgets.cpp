/*
 * Shrinks a button while it is pressed, and translates between a slider's value, the fill and knob
 * that show it, and the finger that pulls it.
 */
#include "widgets.h"
#include "game.h"

constexpr float smaller = 0.94f; // while the finger is on it

void Button::pressed() {
    if (!interactable) return;
    isDown = true;
    rest = object.scale;
    object.scale = rest * smaller;
}

void Button::released() {
    // A scale that something else has set in the meantime stays.
    if (std::exchange(isDown, false) && object.scale == rest * smaller) object.scale = rest;
}

void Button::deactivated() { released(); }

void Button::tapped() {
    if (interactable) clicked();
}

void Slider::set(float next) {
    next = std::clamp(next, low, high);
    // Without a change nobody is told, so a listener may set the same value again without going
    // round in circles.
    if (next == value) return;
    value = next;
    place();
    changed();
}

void Slider::place() {
    // Equal ends would divide by zero.
    float part = high > low ? (value - low) / (high - low) : 0;
    if (bar) bar->fill = part;
    if (knob && bar) knob->position.x = bar->object.position.x + bar->low().x + bar->size.x * part;
}

void Slider::pull() {
    if (!pulls || !bar) return;
    Vec2 at = bar->object.world().inverse() * pointer().worldPosition();
    set(low + (high - low) * (at.x - bar->low().x) / bar->size.x);
}
