// The game of balls and bricks: a tablet shoots vitamins at the germs inside the patient.
#pragma once
#include "field.h"
#include "kit/curtain.h"
#include "kit/leave.h"
#include "kit/sounds.h"

namespace Injection::Bricks {
// Begins and ends the game and counts its points.
class BrickGame : public Behaviour {
public:
    enum State { Waiting, Playing, Over };

    Ref<Object> field, introduction, ending;
    int goal = 7500;
    Ref<Text> scoreText;
    Ref<Image> progress;
    Ref<Object> result; // played on its own: the score and what next
    Event over;         // won or lost

    State state = Waiting;
    int score = 0;
    bool decided = false; // won or lost, and only the applause is left

    void firstFrame() override;

    void begin(); // from the check-up
    void addScore(int points);
    void lose() { finish(false); }
    void completed();

    Routine introduce();
    Routine end(bool won);

private:
    void finish(bool won);
    void keep(int points); // stored at once, as he may go home during the applause
    bool record = false;
};

inline BrickGame& match() { return *the<BrickGame>(); }

std::string withCommas(int number); // "980", "1,250"

// What happened, written where it happened: it rises and fades.
Object& shout(const std::string& words, Vec2 place, float letters);

// Shown before the game when it is played on its own.
class BrickSplash : public Behaviour {
public:
    void created() override;
    void loadMain() { leaveFor("Main", {}); }
};

// Places the whole game, hidden, on a picture of the body.
BrickGame& addBrickGame(Object& parent);
} // namespace Injection::Bricks
