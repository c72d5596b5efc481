// Level 3: an eye, as large as the screen. A soft lid holder keeps it open; tweezers, laser, shower and tissue clean it.
// Then the other one has its turn.
#include "department.h"
#include "kit/decorations.h"
#include "kit/kit.h"
#include "kit/steps.h"
#include "kit/turns.h"
#include "shell/level-end.h"

namespace Eye {
namespace {
// Lies in the tray and is tapped. Its halves take the lids and draw them apart.
class Catcher : public Step {
public:
    // `inTray` is what he taps; `upper` and `lower` are the halves on the eye, hidden until then.
    Ref<Object> inTray, upper, lower, water, problems;
    Ref<Object> upperLid, lashes, lowerLid;
    Vec2 returnPosition;
    static constexpr float tiredUp = -85, tiredDown = 45, shutUp = -150, wide = 12; // how far the lids are from their open places

    void begin() override { start<&Catcher::comes>(); }
    Routine comes() {
        // The step begins only when the tray has come in, as its spot lies where the catcher is
        // then.
        co_await treatment->tray->slide(true);
        Step::begin();
    }
    Routine work() override {
        // The pulse has to end, as the picture is about to fade.
        inTray->get<ScaleTween>().disable();
        inTray->dissolve(0).in(0.2f);
        playSound("bandage");
        for (auto& one : {upper, lower}) one->show(), one->alpha = 0, one->dissolve(1).in(0.3f);
        co_await seconds(0.7f);
        for (int stage = 1; stage <= 4; stage++) {
            // The part of the way still to go: 0.75, 0.5, 0.25, 0. The upper lid goes from -85 to
            // -60.75 and on to 12, a little past its open place, while the holder's half stops at
            // 0; the lower lid goes from 45 to 33.75 and on to 0.
            float rest = float(4 - stage) / 4;
            for (auto& one : {upperLid, lashes}) one->moveY(wide + (tiredUp - wide) * rest).in(0.25f);
            lowerLid->moveY(tiredDown * rest).in(0.25f);
            upper->moveY(tiredUp * rest).in(0.25f), lower->moveY(tiredDown * rest).in(0.25f);
            // Slightly longer than the 0.25 seconds of the moves, so each of the four pulls ends
            // before the next begins.
            co_await seconds(0.3f);
        }
        water->dissolve(1).in(1);
        // The troubles come into view only now that the lids are apart. Alpha goes to 0 after
        // showing, so that they fade in.
        problems->show(), problems->alpha = 0, problems->dissolve(1).in(0.4f);
    }

    // For those who work on it: a key puts it in the hand, and the end of the next press sends it home.
    void everyFrame() override {
        if (pointer().developerKey(Key::D)) pointer().take(*inTray), pointer().holdsOn = true;
        if (pointer().carried != inTray) return;
        if (pointer().wentUp) pointer().letGo(), inTray->move(returnPosition);
        else inTray->setWorldPosition(pointer().worldPosition());
    }
};

// Takes a bug, and brings it away at once.
class Tweezer : public Step {
public:
    Tweezer() { wish.sweeps = true; }
    Routine work() override {
        // Dereferenced unasked, so each spot of this step must name what it clears.
        Object& bug = *here().clears;
        co_await seconds(0.3f);
        playSound("tweezer-pick");
        // The bug becomes a child of the held tool, so it travels with the hand, and the tip below
        // is meant in the tool's own measure.
        bug.moveTo(*tool->held);
        bug.move(tool->tip()).in(0.1f);
        co_await seconds(0.15f);
        // It fades while it is carried; the work doesn't wait for that and is over after 0.45
        // seconds.
        bug.dissolve(0).after(0.3f).in(0.3f);
    }
};

// The clean eye is free again, and shines. Then the other one follows, or the end of the level.
class CleanEye : public Behaviour {
public:
    Ref<Object> eye;
    bool isSecond = false;

    Routine finish() {
        patientFeels(Patient::Relieved);
        // The holder must be gone before the lids close, or it would hang over the shut eye.
        for (const char* part : {"Redness", "CatcherUp", "CatcherDown"}) (*eye)[part].dissolve(0).in(0.5f);
        co_await seconds(0.5f);
        for (const char* lid : {"UpperLid", "Lashes"}) { // it blinks
            (*eye)[lid].moveY(Catcher::shutUp).in(0.15f);
            (*eye)[lid].moveY(0).after(0.25f).in(0.25f);
        }
        co_await seconds(0.5f);
        playSound("particles");
        addSparkle(object, "Gleam").at((*eye)["Iris"].position).show();
        // Only the first eye goes on from here, to the scene of the second.
        if (isSecond) co_return levelComplete();
        co_await seconds(1);
        playSound("eye/well-done");
        co_await seconds(0.5f);
        leaveFor("GamePlay2_Second", {}, curtainFalls());
    }

    // For those who work on it: the curtain, without a change of scene.
    void everyFrame() override {
        if (pointer().developerKey(Key::A)) the<Curtain>()->closeAndOpen();
    }
};

// The eye with its troubles, under the skin around it. `side` mirrors the other one.
struct LargeEye {
    Object& object;
    float side;
    // For spots, which lie in the scene and not under the mirrored object: a bug at x = -222 has
    // its spot at 222 on the second eye.
    Vec2 place(float x, float y) const { return {x * side, y}; }
};
} // namespace

// All of it lies on the white of the eye.
constexpr Vec2 bugPlaces[] = {{-222, 74}, {226, 66}};
constexpr Vec2 dirtPlaces[] = {{-284, 70}, {-150, 8}, {-172, 126}, {158, 128}, {150, 0}};

static LargeEye addEye(Scene& scene, bool isSecond) {
    // A scale of -1 mirrors all that is added below, so the places can be written once for both
    // eyes.
    LargeEye eye{scene.child("LargeEye").scaled(isSecond ? -1.0f : 1.0f, 1), isSecond ? -1.0f : 1.0f};
    std::string own = "eye/cleaning/" + patientOfLevel() + "/";
    eye.object.image("Ball", "eye/troubles/ball");
    // Mirrored a second time, which undoes the first, so its highlight stays on the same side.
    eye.object.image("Iris", own + "iris").at(0, 71).scaled(eye.side, 1); // the light comes from the left
    eye.object.image("Redness", "eye/troubles/redness");
    eye.object.image("DirtLayer", "eye/troubles/dirt-layer");
    Object& problems = eye.object.child("Problems").hidden();
    // The names Dirt1 to Dirt5, and Bug1 and Bug2 below, are what the laser's and tweezers' spots
    // clear, so numbers and order have to agree with theirs.
    for (int i = 0; i < 5; i++) problems.image("Dirt" + std::to_string(i + 1), "eye/troubles/dirt").at(dirtPlaces[i]);
    for (int i = 0; i < 2; i++)
        problems.image("Bug" + std::to_string(i + 1), "eye/troubles/bug-" + std::to_string(i + 1)).at(bugPlaces[i]);
    eye.object.image("EyeWater", "eye/troubles/water").alpha = 0;
    // The lids start half shut, at the same places from which the catcher draws them; its two
    // halves below start there too.
    eye.object.image("LowerLid", own + "lower-lid").at(0, Catcher::tiredDown);
    eye.object.image("UpperLid", own + "upper-lid").at(0, Catcher::tiredUp);
    eye.object.image("Face", own + "face");
    eye.object.image("Around", own + "around");
    eye.object.image("Lashes", own + "lashes").at(0, Catcher::tiredUp);
    eye.object.image("CatcherUp", "eye/troubles/catcher-up").at(0, Catcher::tiredUp).hidden();
    eye.object.image("CatcherDown", "eye/troubles/catcher-down").at(0, Catcher::tiredDown).hidden();
    return eye;
}

static StepEntry catcher(LargeEye& eye, Tray& tray) {
    Vec2 place = tray.nextPlace();
    Object& inTray = tray.object.image("CatcherInTray", "eye/tools/catcher").at(place);
    addPulse(inTray, 1.1f);
    // Where the catcher will lie once the tray is in, not where it is while the scene is built.
    Spot spot{.at = tray.in + place, .name = "Catcher", .area = {170, 145}};
    // Holds the eye's object itself and not the LargeEye around it, which is a local of
    // addCleaning and ends with it.
    return stepByHand<Catcher>("Catcher", {spot}, [&eye = eye.object, &inTray](Catcher& step) {
        step.inTray = inTray, step.returnPosition = inTray.position;
        step.upper = eye["CatcherUp"], step.lower = eye["CatcherDown"], step.water = eye["EyeWater"],
        step.problems = eye["Problems"];
        step.upperLid = eye["UpperLid"], step.lashes = eye["Lashes"], step.lowerLid = eye["LowerLid"];
    });
}

static StepEntry tweezer(const LargeEye& eye) {
    Spots spots;
    for (Vec2 at : bugPlaces) {
        // Counted from the spots there are so far: the first gets Bug1, the second Bug2.
        std::string bug = "Bug" + std::to_string(spots.size() + 1);
        spots.push_back({.at = eye.place(at.x, at.y), .name = "Tweezer" + bug, .clears = bug});
    }
    return step<Tweezer>("Tweezer", {.held = "eye/tools/tweezers"}, spots);
}

static StepEntry laser(const LargeEye& eye) {
    Beam row{.tool = "Laser",
             .look = {.held = "eye/tools/laser", .reach = 25},
             .seconds = 1.5f,
             .cloud = "kit/spark",
             .cloudSize = 0.5f};
    for (Vec2 at : dirtPlaces)
        row.spots.push_back({.at = eye.place(at.x, at.y),
                             .name = "LaserDirt",
                             .area = {70, 70},
                             .clears = "Dirt" + std::to_string(row.spots.size() + 1)});
    return beam(row).with([](Step& step) {
        // The hose hangs from a socket at the laser's home in the tray and ends at the tool in the
        // hand.
        Object& socket = step.treatment->tray->object.child("Socket").at(step.tool->home);
        addHose(socket, *step.tool->held, {0, -125}, {0, -260}, rgb(0x7f9db2), rgb(0xe4eef4));
    });
}

static StepEntry shower(const LargeEye& eye) {
    return beam({.tool = "Shower",
                 .look = {.held = "eye/tools/shower"},
                 .spots = {{.at = eye.place(0, 71), .name = "ShowerDirt", .area = {300, 190}, .clears = "DirtLayer"}},
                 .cloud = "kit/bubble",
                 .over = {260, 120},
                 .cloudSize = 0.8f,
                 .jet = "kit/drop",
                 .jetDirection = -125,
                 .sound = "eye/shower"});
}

static StepEntry tissue(const LargeEye& eye) {
    // Clears the water that the catcher let appear, which has alpha 0 until then.
    Spot water{.at = eye.place(0, -45), .name = "EyeWaterCollider", .area = {480, 120}, .clears = "EyeWater"};
    return rub({.tool = "Tissue", .look = {.held = "eye/tools/tissue"}, .spots = {water}});
}

static void addCleaning(Scene& scene, bool isSecond) {
    playEyeLevel(3);
    LargeEye eye = addEye(scene, isSecond);
    furnishLevel(scene);
    addFace(scene, patientOfLevel()).feel(Patient::Sad);

    Tray &first = addTray(scene, 2), &second = addTray(scene, 3);
    auto wiped = [isSecond] {
        playSound("eye/tickled");
        // After the first eye there is only the sound; the infection is over, and the last move
        // made, with the second.
        if (!isSecond) return;
        store().setBool(Keys::eyesInfected, false);
        lastMove();
    };
    // With `never` this row doesn't begin by itself; the end of the opening row begins it.
    Treatment& ending = treat(scene, second, {laser(eye), shower(eye), tissue(eye).done(wiped)}, never);
    Treatment& opening = treat(scene, first, {catcher(eye, first), tweezer(eye)});
    for (Treatment* row : {&opening, &ending}) {
        greyOutIcons(*row);
        whenTooEarly(*row, [](Tool& tool) { shakeHead(tool), playSound("eye/nuh-uh"); });
    }
    opening.finished += [&first, &second, &ending] {
        // The trays change places, the first out and the second in, and only then is the second
        // row told to begin.
        first.start<&Tray::slide>(false);
        second.start<&Tray::slide>(true);
        ending.begin();
    };
    auto& manager = scene.add<CleanEye>([&](auto& one) { one.eye = eye.object, one.isSecond = isSecond; });
    // The blink and what follows it wait for laser, shower and tissue, the last of the two rows.
    ending.finished += calling<&CleanEye::finish>(manager);
}

const EyeLevel cleaningLevel({.number = 3, .scene = "GamePlay2"});
// The level starts here with the first eye; CleanEye::finish leads on to the second scene, which
// ends the level.
const SceneEntry firstEye("GamePlay2", [](Scene& scene) { addCleaning(scene, false); });
const SceneEntry secondEye("GamePlay2_Second", [](Scene& scene) { addCleaning(scene, true); });
} // namespace Eye
