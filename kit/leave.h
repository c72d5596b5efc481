// The one way from scene to scene, and who may stop the time or let it pass quickly.
#pragma once
#include "engine/game.h"

// Leaves for a scene. `cover` hides the screen from now on; `onTheWay` plays meanwhile: waits, advertisements, a
// curtain. Until the new scene is there, nobody can leave for another one, the Back key is closed, and time goes on
// whoever wants to stop it. Returns whether this call was the first.
//     leaveFor("ModeSelection");
//     leaveFor("GamePlay4_Injection", {}, curtainFalls());
bool leaveFor(const std::string& scene, const Ref<Object>& cover, Routine onTheWay = Routine(nullptr));
bool leaveFor(const std::string& scene); // behind the loading panel, at once
bool leaving();

// Runs what a Home button does. A way that the game has begun by itself leads there instead; nothing changes one that began so.
void pressHome(const Action& leave);

// The kept panel that says "Loading...".
Ref<Object> loadingPanel();

// Time stands still as long as somebody holds it: whatever carries this, is shown and has it enabled.
class HoldsTime : public Behaviour {
public:
    void activated() override { count(1); }
    void deactivated() override { count(-1); }

private:
    void count(int more);
};

// In a routine: as long as this lives, the player can only wait. A press anywhere lets the rest pass quickly: words that are
// typed and cards that fill stand there at once, and what a tool does by itself is still seen. When something is asked of him
// meanwhile, such as work in a close-up, he has his time.
//     PlayerWaits now(PlayerWaits::Words);
//     for (auto& line : lines) line->show(), co_await seconds(1);
struct PlayerWaits {
    enum For { Work, Words };
    explicit PlayerWaits(For what = Work);
    PlayerWaits(const PlayerWaits&) = delete;
    ~PlayerWaits();

    For what;
    double since;
    float pace = 1; // of the time
};
