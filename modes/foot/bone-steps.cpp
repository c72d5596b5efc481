/*
 * Builds the view of a broken bone and the steps that mend it. The view gives its parts names, and
 * the steps find them again by these names, so both sides must agree on them. Tweezers trade the
 * broken pieces for clean ones by way of a tray, and a clamp straightens the lower bone. Plate,
 * screws and the turning of the screws share the coordinates of the bone's middle line; each screw
 * leaves a loose one at its hole, which the screwdriver or drill then replaces with a tight one.
 */
#include "bone-steps.h"
#include "kit/kit.h"
#include "kit/sounds.h"

namespace FootSurgery {

static const std::string art = "foot/bones/";
constexpr float height = 150; // of the bone on the screen
constexpr float gap = 84;     // from piece to piece
constexpr std::array<float, 4> holes{-185, -62, 62, 185};

static Names numbered(const std::string& name, size_t count) {
    Names all;
    for (size_t i = 1; i <= count; i++) all.push_back(name + std::to_string(i));
    return all;
}
// Three of each, "Broken1" to "Broken3" and "Clean1" to "Clean3". The gaps are counted by the
// clean ones, so each clean piece finds a place.
static const Names broken = numbered("Broken", 3), clean = numbered("Clean", 3);

void addBrokenBone(Object& view, const std::string& who) {
    Object& bones = view.child("Bones");
    bones.image("UpperBone", art + "upper").at(-275, height - 5);
    Object& lower = bones.child("LowerBone").at(430, height).turned(9); // it hangs from its far end
    lower.image("Shaft", art + "lower").at(-155, -5);
    struct {
        Vec2 at;
        float turned;
        // One entry for each name in `broken`, measured from the middle of the bone: the first
        // lies at (-88, -14 + 150), that is (-88, 136).
        const char* picture;
    } const lie[]{{{-88, -14}, 16, "broken-1"}, {{0, 24}, -24, "broken-2"}, {{84, -30}, 9, "broken-1"}};
    for (size_t i = 0; i < broken.size(); i++)
        bones.image(broken[i], art + lie[i].picture).at(lie[i].at + Vec2{0, height}).turned(lie[i].turned);
    view.image("Skin", "foot/shin/" + who + "/skin");
    view.image("Lid", "foot/shin/" + who + "/lid").dissolve(0).after(0.6f).in(0.7f);

    Object& where = view.image("Where", art + "where").at(-45, 605);
    where.image("Leg", "foot/legs/" + who + "/left")
        .turned(90)
        .at(32, -8)
        .scaled(0.31f)
        .image("Break", art + "break")
        .at(40, 310);

    Object& tray = view.image("HandTray", art + "hand-tray").at(-620, -290).hidden();
    // Places at x = -55, 30 and 115, the same ones at which BoneTweezers::lay puts the broken
    // pieces. They stay hidden until the exchange.
    for (size_t i = 0; i < clean.size(); i++)
        tray.image(clean[i], art + "clean-1").at(-55 + 85 * float(i), 12).scaled(0.75f).hidden();
}

// ---- Pieces

// Keeps what it holds until that lies where it belongs. Its targets: the broken pieces, the tray, the clean ones, and the
// gaps between the bones.
class BoneTweezers : public Step {
public:
    Ref<Object> handTray;
    // Target index of the piece in the tweezers, 0 to 2 for a broken one or 4 to 6 for a clean
    // one; -1 when they are empty.
    int held = -1;
    bool bringsClean = false, exchanging = false; // the clean ones are there; the tray is on its way

    // The targets are told apart by index alone: 0 to 2 broken, 3 the tray, 4 to 6 clean, 7 to 9
    // the gaps. pieces() must list its spots in this order.
    size_t tray() const { return broken.size(); }
    size_t firstClean() const { return tray() + 1; }
    size_t firstGap() const { return firstClean() + clean.size(); }

    // Empty tweezers may only go to a piece, full ones only to a place for it. While the tray is
    // exchanged nothing is open, and a treated target doesn't open again.
    bool open(size_t target) const override {
        if (exchanging || targets[target].treated) return false;
        if (held < 0) return bringsClean ? target >= firstClean() && target < firstGap() : target < tray();
        return bringsClean ? target >= firstGap() : target == tray();
    }
    Routine byHand() override {
        size_t target = size_t(at);
        if (held < 0) take(target);
        else if (target == tray()) lay();
        else fit(target);
        co_return;
    }

private:
    // Needs a held piece: held = 5 gives clean[5 - 4], "Clean2". With -1 the index would run far
    // out of range.
    Object& piece() const {
        return treatment->part(size_t(held) < tray() ? broken[size_t(held)] : clean[size_t(held) - firstClean()]);
    }

    void take(size_t target) {
        held = int(target);
        playSound("foot/bone-tweezer");
        tool->held->get<Image>().picture = tool->look.worksWith;
        // The piece becomes a child of the tool's picture, so it travels with the hand, and goes
        // behind it so that the tweezers seem to grip it.
        piece().moveTo(*tool->held);
        piece().move(tool->tip()).in(0.15f);
        piece().toBack();
        wish.inAir = Hand::Bring::GoesOn;
        if (!bringsClean) slideTray(true);
    }
    // Finds the piece through `held`, so lay() and fit() may reset `held` only after this and
    // after their own last call of piece().
    void letGo(Object& place, Vec2 at) {
        playSound("foot/bone-tweezer");
        tool->held->get<Image>().picture = tool->look.held;
        Object& laid = piece();
        laid.moveTo(place);
        laid.move(at).in(0.3f);
        laid.turn(0).in(0.3f);
    }
    void lay() {
        letGo(*handTray, {-55 + 85 * float(held), 12});
        piece().grow(0.75f).in(0.3f);
        size_t laid = size_t(std::exchange(held, -1));
        // Counted before the piece just laid is marked, so one untreated piece left means that
        // this is the last.
        bool last = std::ranges::count(targets.begin(), targets.begin() + long(tray()), false, &Target::treated) == 1;
        if (last) {
            // The tray gets its mark here because no piece marks it, and unmarked it would keep
            // allTreated() in fit() from coming true. `exchanging` is set before the routine
            // starts, so no target opens in between.
            targets[tray()].treated = exchanging = true;
            start<&BoneTweezers::exchange>();
        }
        setTreated(laid);
        wish.inAir = Hand::Bring::Falls;
    }
    // Any clean piece may go into any gap. Both the gap and the piece count as targets, so both
    // are marked, the gap first: once setTreated() has the last piece, nothing is left over.
    void fit(size_t spot) {
        letGo(*handTray->parent->find("Bones"), targets[spot].spot.at + Vec2{0, -5});
        piece().grow(1).in(0.3f);
        size_t fitted = size_t(std::exchange(held, -1));
        targets[spot].treated = true;
        setTreated(fitted);
        wish.inAir = Hand::Bring::Falls;
        if (allTreated()) slideTray(false);
    }
    void slideTray(bool in) {
        handTray->show();
        handTray->moveX(in ? -190 : -620).in(0.5f).ease(in ? Ease::OutQuad : Ease::InQuad);
    }
    // The broken pieces leave with the tray, which comes back with new ones.
    Routine exchange() {
        // First the last piece comes to rest, which takes 0.3 seconds, then the tray slides out
        // for 0.5. The pictures change while it is outside, and the clean pieces open only when it
        // has stopped again.
        co_await seconds(0.5f);
        slideTray(false);
        co_await seconds(0.5f);
        for (auto& gone : broken) treatment->part(gone).hide();
        for (auto& fresh : clean) treatment->part(fresh).show();
        slideTray(true);
        co_await seconds(0.5f);
        patientSpeaks(Mood::Happy);
        bringsClean = true, exchanging = false;
    }
};

StepEntry pieces() {
    Spots spots;
    for (auto& piece : broken) spots.push_back({.name = piece + "Spot", .area = {80, 100}, .on = piece});
    spots.push_back({.name = "HandTraySpot", .area = {300, 130}, .on = "HandTray"});
    for (auto& piece : clean) spots.push_back({.name = piece + "Spot", .area = {80, 110}, .on = piece});
    // The gaps lie at x = -84, 0 and 84, in the space of "Bones", to which fit() moves the piece.
    for (size_t i = 0; i < clean.size(); i++)
        spots.push_back({.at = {gap * (float(i) - 1), height}, .name = "Gap" + std::to_string(i + 1), .area = {60, 120}});
    return step<BoneTweezers>("BoneTweezer", {.held = "instruments/tweezers", .reach = 20}, spots,
                              [](BoneTweezers& step) { step.handTray = step.treatment->part("HandTray"); });
}

// ---- The lower part of the bone

class BoneClamp : public Step {
public:
    Routine work() override {
        Object& bone = treatment->part("LowerBone");
        co_await seconds(0.35f);
        playSound("foot/bone-tweezer");
        // The point of the bone that the clamp grips, in the bone's own coordinates. It must be
        // taken before the bone turns; put through the bone's transform with rotation 0, it tells
        // where the clamp has to end.
        Vec2 grip = bone.local().inverse() * tool->object.position;
        bone.turn(0).in(1).ease(Ease::InOutQuad);
        tool->object.move(Transform::of(bone.position, 0, bone.scale) * grip).in(1).ease(Ease::InOutQuad);
        // The bone goes from 9 degrees to 0, so a clamp that starts at 0 goes to -9. Same time and
        // same ease keep the two together.
        tool->object.turn(-bone.rotation).in(1).ease(Ease::InOutQuad);
        co_await seconds(1.2f);
        patientSpeaks(Mood::Happy);
    }
};

StepEntry setBone() {
    return step<BoneClamp>("Clamp", {.held = art + "clamp", .sizeInTray = 0.4f, .reach = 40},
                           {{.at = {-235, 0}, .area = {120, 130}, .on = "LowerBone"}});
}

// ---- Plate and screws

StepEntry bonePlate() {
    return put({.tool = "Plate",
                .look = {.held = art + "plate", .sizeInTray = 0.3f, .reach = 60},
                .spots = {{.at = {0, height}, .area = {200, 110}}},
                .sound = "foot/bone-plate"});
}

// Screws and screwdriver or drill must get the same spots, since the second looks for the loose
// screw where the first has left it.
Spots holesOfPlate() {
    Spots spots;
    for (float x : holes) spots.push_back({.at = {x, height}, .area = {70, 90}});
    return spots;
}

// In the tray lie as many as are needed.
class Screw : public Step {
public:
    void getReady() override {
        auto left = std::ranges::count(targets, false, &Target::treated);
        // With four holes open the tray shows four screws and leaves three behind; at the last
        // hole it leaves an empty picture. Set before the base class gets the tool ready.
        tool->rest->get<Image>().picture = pile(left);
        tool->remains->get<Image>().picture = pile(left - 1);
        Step::getReady();
    }
    Routine work() override {
        playSound("foot/screw");
        co_await seconds(0.5f);
        mark(art + "loose", here().spot);
        tool->object.hide();
    }

private:
    // Pictures go up to five, so a larger count shows five; zero or less gives no picture.
    static Picture pile(long screws) {
        return screws > 0 ? Picture(art + "screws-" + std::to_string(std::min(screws, 5L))) : Picture();
    }
};

StepEntry screws(const Spots& holes) {
    ToolLook look{
        .held = art + "screw", .inTray = art + "screws-4", .sizeInTray = 0.7f, .reach = 20, .remains = art + "screws-3"};
    return step<Screw>("Screw", look, holes);
}

// Turns the screw that it rests on. A drill already runs in the hand.
class Screwdriver : public VisitStep {
public:
    bool drills = false;

    void everyFrame() override {
        bool runs = worksUnheld() || (drills && itsTurn() && tool->inHand());
        // Goes on only when the state has changed, so the loop starts once and stops once and not
        // in every frame.
        if (std::exchange(running, runs) == runs) return;
        std::string sound = drills ? "drill" : "foot/screwdriver";
        runs ? loopSound(sound) : stopSound(sound);
    }

private:
    bool running = false;

    Routine move() override {
        Tween(*tool->held, Tween::Shake, {4, 4}).in(row.seconds);
        if (!drills) patientSpeaks(Mood::Sad);
        Object& screw = mark(art + "loose", here().spot);
        // A turn to -360 degrees ends where it began, so whole() is needed to make it go all the
        // way round.
        screw.turn(-360).in(row.seconds).ease(Ease::Linear).whole();
        screw.grow(0.85f).in(row.seconds);
        co_await seconds(row.seconds);
        screw.hide();
    }
};

static StepEntry tighten(const std::string& tool, const Picture& held, const Spots& holes, bool drills) {
    Visit row{.tool = tool,
              .look = {.held = held, .sizeInTray = 0.45f, .reach = 20},
              .spots = holes,
              .leaves = art + "tight",
              .seconds = 1,
              .sound = ""};
    // The row's own sound is empty because everyFrame() loops the right one, chosen by `drills`.
    return step<Screwdriver>(row, [drills](Screwdriver& step) { step.drills = drills; });
}

StepEntry screwdriver(const Spots& holes) {
    return tighten("Screwdriver", art + "screwdriver", holes, false).then([] { patientSpeaks(Mood::Happy); });
}
StepEntry drill(const Spots& holes) { return tighten("Drill", "instruments/drill-1", holes, true); }
} // namespace FootSurgery
