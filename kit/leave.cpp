#include "leave.h"
#include "curtain.h"
#include "hand.h"
#include "kit.h"

static Static<int> holders;
static Static<std::vector<PlayerWaits*>> waits;
static bool underWay();
static void settleTime() {
    float pace = 1;
    for (auto* one : *waits) pace = std::max(pace, one->pace);
    game().timeScale = holders > 0 && !underWay() ? 0 : pace;
}

static bool homePressed = false; // now

// Does not belong to the scene, so that nothing that is hidden there can end it on the way.
class Journey : public Behaviour {
public:
    Ref<Object> panel;
    std::string goal;    // empty while nobody leaves
    bool wished = false; // the player has pressed Home

    // Who only passes through a scene sees one cover all the way.
    void begin(const std::string& scene, const Ref<Object>& screen, Routine onTheWay) {
        wished = homePressed;
        if (!std::exchange(goal, scene).empty()) return;
        stop<&Journey::uncover>();
        if (!covered || !cover) cover = screen;
        if ((covered = bool(cover))) cover->show();
        for (auto& one : std::exchange(opened, {}))
            if (one) one->stopsPresses = true;
        settleTime();
        way = start<&Journey::travel>(std::move(onTheWay));
    }
    Routine travel(Routine onTheWay) {
        if (onTheWay.handle) co_await onTheWay;
    }
    void everyFrame() override {
        if (goal.empty() || !way.expired()) return; // also a way that broke off leads on
        game().load(goal);
        if (!sceneExists(goal)) arrive(); // the player stays where he was
    }
    void sceneLoaded() override { arrive(); }

private:
    void arrive() {
        stopRoutines();
        goal.clear();
        settleTime();
        if (cover) letPressesThrough();
        start<&Journey::uncover>();
    }
    void letPressesThrough() {
        for (Behaviour* one : behavioursBelow(*cover))
            if (auto* graphic = dynamic_cast<Graphic*>(one); graphic && std::exchange(graphic->stopsPresses, false))
                opened.push_back(graphic);
    }
    Routine uncover() {
        for (int i = 0; i < 2; i++) co_await nextStep(); // perhaps the scene leads on at once
        for (auto& screen : {cover, panel})
            if (screen) screen->hide();
        auto curtain = the<Curtain>();
        if (std::exchange(covered, false) || (curtain && curtain->closed())) curtain->openSlowly();
    }
    Ref<Object> cover;
    std::vector<Ref<Graphic>> opened; // of the cover, until the next journey
    bool covered = false;
    std::weak_ptr<Running> way;
};

static bool underWay() { return the<Journey>() && !the<Journey>()->goal.empty(); }
bool leaving() { return underWay() && (the<Journey>()->wished || !homePressed); }
Ref<Object> loadingPanel() { return the<Journey>() ? the<Journey>()->panel : Ref<Object>(); }

bool leaveFor(const std::string& scene, const Ref<Object>& cover, Routine onTheWay) {
    if (leaving()) return false;
    log("Leaving for '" + scene + "'");
    the<Journey>()->begin(scene, cover, std::move(onTheWay));
    return true;
}
bool leaveFor(const std::string& scene) { return leaveFor(scene, loadingPanel()); }

void pressHome(const Action& leave) {
    homePressed = true;
    guarded("Home", leave);
    homePressed = false;
}

void HoldsTime::count(int more) {
    holders = holders + more;
    settleTime();
}

// ---- Waiting

PlayerWaits::PlayerWaits(For what) : what(what), since(game().now(Clock::Real)) {
    if (what == Words && !waits->empty()) pace = waits->back()->pace; // it is told in the same breath
    waits->push_back(this);
}
PlayerWaits::~PlayerWaits() {
    std::erase(*waits, this);
    settleTime();
}

// What is at work, or can't be pressed now, doesn't answer by itself.
static bool isHeard(Object* hit) {
    Object* listens = listener(hit, Behaviour::Press | Behaviour::Drag);
    if (!listens) return false;
    if (auto* tool = listens->look<Tool>()) return tool->isWanted();
    auto* button = listens->look<Button>();
    return !button || button->interactable;
}

class Impatience : public Behaviour {
public:
    void everyFrame() override {
        if (waits->empty()) return;
        bool words = std::ranges::any_of(*waits, [](auto* one) { return one->what == PlayerWaits::Words; });
        bool asked = Hand::playerIsAsked(),
             hurries = pointer().wentDown && !isHeard(pointer().hitAt(pointer().position).object.get());
        if (!hurries && !asked) return;
        for (auto* one : *waits) {
            bool stillTaps = game().now(Clock::Real) - one->since < 0.7; // at what is over
            if (one->what == PlayerWaits::Words) one->pace = hurries ? 25 : one->pace;
            else if (asked) one->pace = 1; // within this wait it is his turn
            else if (!words && !stillTaps) one->pace = 4;
        }
        settleTime();
    }
};

const KeptEntry journey([] {
    game().canvas(Layer::Services).child("Impatience").add<Impatience>();
    auto& journey = game().canvas(Layer::Services).child("Journey").add<Journey>();
    journey.panel = addLoadingPanel(game().canvas(Layer::Loading));
});
