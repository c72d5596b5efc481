// The coins of the wallet "Coins", which won levels fill, and the joy about them.
#pragma once
#include "engine/particles.h"
#include "kit/preferences.h"

namespace Wallet {
inline int coins() { return store().getAmount("Coins"); }
void coins(int value); // shown at once by whoever shows the balance
void earn(int more);

inline Static<std::function<void(int)>> balanceChanged;
} // namespace Wallet

class HappyConfetti : public Behaviour {
public:
    Ref<Particles> rain;

    void play() { rain->play(); }
};
