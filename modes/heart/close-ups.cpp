/*
 * Plays a level's steps in a window over the open chest. The level's row opens the window when its
 * turn comes, has the steps built for its view, and adds a last one in which the heart in the
 * chest gets well. The other functions make and revive the large heart that is treated there.
 */
#include "close-ups.h"
#include "department.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"
#include "shell/level-end.h"

namespace Heart {
static Routine lookAtIt() {
    PlayerWaits now;
    the<Chest>()->heart->isWell(); // behind the window
    co_await seconds(1.5f);
}

static Routine open(std::string name, std::function<std::vector<StepEntry>(Object&)> steps) {
    co_await seconds(0.7f); // first one sees where it beats
    playSound("popup-woosh");
    co_await lookCloser(name, "heart/close-ups/view", 1, [steps](Object& view) {
        std::vector<StepEntry> rows = steps(view);
        // This comes before the next row is added, so that lastMove belongs to the player's own
        // last step and not to LookAtIt. There must be at least one row, as back() of an empty
        // vector is undefined.
        rows.back() = rows.back().done(lastMove);
        rows.push_back(happens("LookAtIt", lookAtIt));
        return announced(rows);
    });
}

StepEntry lookThroughWindow(const std::string& name, std::function<std::vector<StepEntry>(Object&)> steps) {
    return happens(name, [name, steps] { return open(name + "Popup", steps); });
}

Object& addBigHeart(Object& view) {
    view.image("Vessels", closeUps + "vessels");
    Object& heart = view.image("BigHeart", closeUps + "heart-tired").at(0, 25);
    heart.image("Colour", closeUps + "heart-well").alpha = 0;
    heart.add<BeatingHeart>();
    return heart;
}

void recovers(Object& bigHeart, float part) { bigHeart["Colour"].dissolve(part).in(0.6f); }

void heal(Object& bigHeart) {
    recovers(bigHeart, 1);
    bigHeart.get<BeatingHeart>().startBeating();
    playSound("heartbeat");
}

Spots addAilments(Object& on, const std::string& picture, const std::string& collider, const std::vector<Vec2>& places) {
    Spots all = addTroubles(on, picture, {closeUps + picture}, places, 1, {.area = {80, 80}});
    for (auto& one : all) one.name = collider;
    return all;
}
} // namespace Heart
