// Calls the player back to the hospital: one notification, due 11 hours after the game was last left or
// entered, and every 11 hours from then on.
#pragma once
#include "engine/game.h"
#include "kit/preferences.h"
#include <array>

namespace EmojiList {
inline const std::string maskFace_ = "\U0001F637", tempFace_ = "\U0001F915", manDoc_ = "\U0001F468", pill_ = "\U0001F48A",
                         ambulance_ = "\U0001F691", injection_ = "\U0001F489", blood_ = "\U0001FA78", hospital_ = "\U0001F3E5";
}

class Reminder : public Behaviour {
public:
    std::string title = productName, content;
    static const std::array<std::string, 5> contents;

    void paused() override { schedule(); }
    void resumed() override { schedule(); }

private:
    void schedule();
};
