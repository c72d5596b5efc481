// The end of a level, from the player's last move to the way on.
#pragma once
#include "departments.h"
class Treatment;

// What is being played. A scene that can be won says it once:
//     playLevel({.mode = ConstantsForMode::EyeMode, .won = [] { levelKeys.won(1); }});
struct Level {
    ConstantsForMode::ModesName mode = ConstantsForMode::Other;
    std::string selection{}; // where Home and Next lead; that of `furnish` if empty
    Action won{};            // opens the next level; it runs once, and only when this one is won
    // Between the last move and the popup the player may go home: with what he has won, or without the coins; or
    // nothing answers to him until the popup stands.
    enum Between { HomeKeepsAll, HomeKeepsLevel, Waits } between = HomeKeepsAll;
    Ref<Object> popup{};  // shown at the end instead of the usual `LevelCompletePopup`, which may lead on elsewhere, too
    std::string reward{}; // or a scene that comes instead
    bool goesOn = false;  // a further scene of it, such as the thanks: what is won is won
};
void playLevel(Level level);

void lastMove();      // the level is won, whatever comes
void levelComplete(); // the popup; everything after it, up to the selection screen, follows by itself
void showResult();    // the usual one, for who has shown something of his own before
// A treatment wins the level with the player's last move in it, before any `pause`; `then` comes when it has ended
// and the patient was in sight for 2 s, any `pause` included; a press hurries that.
// In a close-up, the row with that move says `.done(lastMove)`.
void wins(Treatment& treatment, Action then = levelComplete);

// For those who count how levels go: the department's event, a moment such as "Started", and the level's number.
void reportLevel(const std::string& event, const std::string& moment, int level);

// What the screens after a level ask.
namespace AfterLevel {
inline Static<Level> played{Level{.mode = ConstantsForMode::InjectionMode}}; // until another is played
inline Static<bool> byNext;                                                  // the last level was left by Next, not by Home
void leavesByNext(bool next);
std::string selection();
bool isWon(); // what is played
} // namespace AfterLevel

// The coins of a won level, 150 to 249. They are in the purse, "Coins", before a screen begins to count them up.
int payAward();  // unless that is done; returns how many
int payDouble(); // for a video
