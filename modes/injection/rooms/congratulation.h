// The end of a treatment without a reward box: congratulations, the next patient, and the coins.
#pragma once
#include "engine/game.h"

namespace Injection {
class Congratulation : public Behaviour {
public:
    int coins = 0;

    void firstFrame() override;
    void leave(bool next);
    void askForVideo();
    void doubleCoins();

private:
    void showCoins();
    Routine celebrate();
    Routine answer(std::string words); // to the offer of more coins
    bool answered = false;
};

// Hidden; showing its object starts it.
Congratulation& addCongratulation();
} // namespace Injection
