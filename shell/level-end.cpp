#include "level-end.h"
#include "engine/device.h"
#include "kit/popups.h"
#include "kit/treatment.h"
#include "level-complete.h"

namespace {
struct Progress {
    bool won = false, paid = false, doubled = false, told = false;
    double healedAt = 0; // from then on nothing is done to him
    int coins = 0;
    Ref<Object> guard; // lets nothing be pressed
};
Static<Progress> progress;

const std::string owed = "AwardOwed"; // by a level that is won, but pays only with its popup

int award() {
    int coins = randomInt(150, 250);
    store().add(coinsKey, coins);
    store().remove(owed);
    return coins;
}

// Who goes home before the popup leaves his coins there. Whose game ended finds them at the next start.
class Debt : public Behaviour {
public:
    void created() override {
        if (store().has(owed)) award();
    }
    void everyFrame() override {
        if (leaving()) store().remove(owed);
    }
};
const KeptEntry debt([] { game().canvas(Layer::Services).child("Debt").add<Debt>(); });

// Whoever is healed stands there for a moment, in sight and glad, before anything covers him.
class Healed : public Behaviour {
public:
    Routine stand(Action then) {
        patientFeels(Patient::Relieved);
        if (!progress->healedAt) progress->healedAt = game().now(Clock::Game);
        for (PlayerWaits now; game().now(Clock::Game) < progress->healedAt + 2;) co_await nextStep();
        if (!leaving()) then();
    }
};
void lookAtHim(Action then) { game().scene->child("Healed").add<Healed>().start<&Healed::stand>(std::move(then)); }
} // namespace

int payAward() {
    if (!std::exchange(progress->paid, true)) progress->coins = award();
    return progress->coins;
}

int payDouble() {
    if (std::exchange(progress->doubled, true)) return progress->coins;
    store().add(coinsKey, progress->coins);
    return progress->coins *= 2;
}

void playLevel(Level level) {
    if (level.goesOn && progress->won && !progress->told) return void(progress->healedAt = game().now(Clock::Game));
    AfterLevel::played = std::move(level);
    progress = Progress{};
}

void lastMove() {
    if (std::exchange(progress->won, true)) return;
    patientFeels(Patient::Relieved);
    Level& level = AfterLevel::played;
    auto* result = level.popup ? level.popup->look<LevelCompletePopup>() : nullptr;
    if (level.between == Level::HomeKeepsLevel) store().setBool(owed, true);
    else if (result) result->settle();
    else payAward();
    if (level.won) level.won();
    Object& over = game().overlay(Layer::LevelComplete);
    takeBackKey(over); // its popup will answer
    if (level.between != Level::Waits) return;
    progress->guard = over.child("Guard").plain({0, 0, 0, 0}, {canvasWidth, canvasHeight});
    progress->guard->get<Image>().stopsPresses = true;
}

void levelComplete() {
    lastMove();
    if (leaving() || std::exchange(progress->told, true)) return; // he has gone home, or hears it twice
    lookAtHim([] {
        if (progress->guard) progress->guard->hide();
        if (Ref<Object> own = AfterLevel::played->popup) return void(own->show());
        payAward();
        showResult();
    });
}

void showResult() {
    auto leave = [](bool next) { return [next] { the<LevelCompletePopup>()->leave(next); }; };
    addLevelComplete({.ways = {{"LevelNext", "Next", leave(true)}, {"LevelHome", "Home", leave(false)}}}).open();
}

void wins(Treatment& treatment, Action then) {
    if (treatment.steps.empty()) throw NothingThere("there is no step in its treatment");
    size_t last = treatment.lastWork();
    treatment.steps[last]->done += [&treatment, last] {
        if (treatment.now == last) lastMove(); // it may have had its turn before
    };
    treatment.steps[last]->ends += [] { progress->healedAt = game().now(Clock::Game); };
    treatment.finished += [then] { lookAtHim(then); };
}

void reportLevel(const std::string& event, const std::string& moment, int level) {
    std::string number = std::to_string(level);
    analytics(event, moment, number);
    log(event + moment + number);
}

std::string AfterLevel::selection() {
    if (!played->selection.empty()) return played->selection;
    return selectionHere->empty() ? selectionOf(played->mode) : *selectionHere;
}

bool AfterLevel::isWon() { return progress->won; }

void AfterLevel::leavesByNext(bool next) {
    byNext = next;
    howHeCame = next ? Came::ByNext : Came::ByHome;
}
