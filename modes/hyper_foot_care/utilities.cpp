/*
 * Supplies wandering noise, a shake made from it, falling, and places dealt out by chance.
 * ShakeCam starts the routine shake, which sets ToShake for a while, and everyFrame moves the
 * object as long as it is set. Both forms of AssigneMe go through put, which uses up one entry of
 * AvaliablePostions, so the list has to be filled beforehand.
 */
#include "utilities.h"
#include "engine/device.h"

namespace HyperFootCare {

// A slope at each corner of a grid, the same each time; between them it goes smoothly from one to the other.
static float perlin(Vec2 p) {
    auto corner = [&](float x, float y) {
        float turn = std::sin(x * 127.1f + y * 311.7f) * 43758.5453f;
        return std::cos(turn) * (p.x - x) + std::sin(turn) * (p.y - y);
    };
    // Flat at both ends, so that neighbouring cells meet without a kink; 0.5 stays 0.5.
    auto smooth = [](float t) { return t * t * t * (t * (t * 6 - 15) + 10); };
    float x = std::floor(p.x), y = std::floor(p.y), right = smooth(p.x - x), up = smooth(p.y - y);
    return std::lerp(std::lerp(corner(x, y), corner(x + 1, y), right),
                     std::lerp(corner(x, y + 1), corner(x + 1, y + 1), right), up);
}

float Noise::next() {
    float step = speed * game().delta(Clock::Game);
    seed += Vec2{step, step};
    // With slopes of length 1 the noise reaches about 0.71 at most, and 1.4 stretches that to
    // nearly 1.
    return std::clamp(perlin(seed) * 1.4f, -1.0f, 1.0f);
}

void CameraShaker::ShakeCam() {
    // Calls during the wait or the shake are dropped.
    if (std::exchange(asked, true)) return;
    start<&CameraShaker::shake>();
    vibrate();
}

Routine CameraShaker::shake() {
    co_await seconds(waitTime);
    // Read after the wait, so a move made meanwhile isn't undone at the end.
    initPos = object.worldPosition();
    noiseBigX = Noise(bigSpeed), noiseBigY = Noise(bigSpeed);
    noiseSmallX = Noise(smallSpeed), noiseSmallY = Noise(smallSpeed);
    ToShake = true;
    co_await seconds(ShakeTime);
    ToShake = asked = false;
    object.setWorldPosition(initPos);
    vibrate();
}

void CameraShaker::everyFrame() {
    if (!ToShake) return;
    Vec2 big{noiseBigX.next(), noiseBigY.next()}, little{noiseSmallX.next(), noiseSmallY.next()};
    // Set from initPos each time, not added up, so the object can't drift away.
    object.setWorldPosition(initPos + big * bigRadius + little * smallRadius);
}

void Falling::everyFrame() {
    float step = game().delta(Clock::Game);
    // Gravity is in world units and is turned into canvas units here, as speed is kept in those.
    speed.y -= 9.81f / canvasUnit * gravityScale * step;
    object.position += speed * step;
    object.rotation += spin * step;
}

void AsigneObjetsPostions::AssigneMe(const Pref& Pref_Objects, int NumberOfObjectsRequired, Object& Myparent_) {
    // Stops early when the places run out, so fewer than asked for may be made.
    for (int i = 0; i < NumberOfObjectsRequired && !AvaliablePostions.empty(); i++)
        put(spawn(Myparent_, "", Pref_Objects));
}

void AsigneObjetsPostions::AssigneMe(Object& moved) {
    if (!AvaliablePostions.empty()) put(moved);
}

void AsigneObjetsPostions::put(Object& newcomer) {
    auto place = AvaliablePostions.begin() + randomInt(0, int(AvaliablePostions.size()));
    newcomer.setWorldPosition((*place)->worldPosition());
    if (AssigneScale) newcomer.scale = (*place)->scale;
    if (turns) newcomer.rotation = (*place)->rotation;
    AvaliablePostions.erase(place);
}

} // namespace HyperFootCare
