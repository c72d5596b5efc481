// The coins of the wallet "Coins", which won levels fill, and the joy about them.
#pragma once
#include "engine/particles.h"
#include "kit/preferences.h"

namespace Wallet {
inline int Coins() { return store().getAmount("Coins"); }
void Coins(int value); // shown at once by whoever shows the balance
void Earn(int more);

inline Static<std::function<void(int)>> balanceChanged;
} // namespace Wallet

class HappyConfetti : public Behaviour {
public:
    Ref<Particles> rain;

    void play() { rain->play(); }
};
