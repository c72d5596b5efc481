/*
 * Stores the coins and then tells balanceChanged, if it is set. earn() goes through coins(int), so
 * a win is announced like any other change. A confetti rain is also kept ready on the loading
 * canvas, and waits for HappyConfetti::play().
 */
#include "wallet.h"

void Wallet::coins(int value) {
    store().set("Coins", value);
    if (*balanceChanged) (*balanceChanged)(value);
}

void Wallet::earn(int more) {
    coins(store().getAmount("Coins", more));
}

const KeptEntry happiness([] {
    // An unlocked department is entered at once: the confetti falls before its loading screen.
    Object& sky = game().canvas(Layer::Loading).child("HappyParicals").at(0, 760);
    auto& happy = sky.add<HappyConfetti>();
    happy.rain = sky.add<Particles>([](Particles& rain) {
        rain.pictures = {"kit/confetti-1", "kit/confetti-2", "kit/confetti-3", "kit/confetti-4", "kit/spark"};
        rain.playsByItself = false;
        rain.rate = 60, rain.duration = 2, rain.life = 3, rain.area = {800, 0};
        rain.direction = -90, rain.spread = 30, rain.speed = 300, rain.pull = {0, -250}, rain.spin = 300;
        rain.endSize = 0.8f;
    });
});
