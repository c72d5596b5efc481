// What happens to the blood in the laboratory. It is a room of its own, over the treatment.
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"
#include "steps.h"

namespace Injection {
constexpr Colour red = rgb(0xe0203a), clear = rgb(0x8fd8ee), sick = rgb(0x86d152), sickBlood = rgb(0xa86be0);

static Object& enterLaboratory() { return openCloseUp("Laboratory", "rooms/laboratory"); }

static Routine sayIt(std::string result) {
    return tell({.name = "Result", .panel = "injection/level-tools/virus-found", .more = [result](Object& panel) {
                     addText(panel, "Found", result, 42, {500, 110}).at(0, -58);
                 }});
}

// Says what was found, and leaves.
static Routine found(Ref<Object> room, std::string result) {
    // An empty result skips the panel, and the room closes straight after the sound.
    playSound("temperature-alert");
    if (!result.empty()) co_await sayIt(result);
    closeCloseUp(room);
}

// Blends in steps of 0.05 s. With a time of 2 each step adds 0.025, so there are about 40 steps
// and the last one stops just short of the full sickBlood. The time must be above zero, as it
// divides.
static Routine turnIll(Ref<Image> liquid, float time) {
    for (float part = 0; part < 1; part += 0.05f / time) {
        liquid->colour = mix(red, sickBlood, part);
        co_await seconds(0.05f);
    }
}

// The liquid's height is scaled by filled, from 0 for empty upward. The glass is added after it
// and so lies over it. Callers find the liquid again by its name, "Liquid".
static Object& addTestTube(Object& room, Vec2 at, float filled) {
    Object& tube = room.child("TestTube").at(at);
    Object& liquid = tube.image("Liquid", "injection/level-tools/test-tube-liquid").at(0, -236).scaled(1, filled);
    liquid.get<Image>().colour = red;
    tube.image("Glass", "injection/level-tools/test-tube").get<Image>().takesHits = true;
    return tube;
}

// A full syringe over the bench, to be pressed.
static Object& addFullSyringe(Object& room, const std::string& name, Syringe& syringe, const char* content = "syringe/blood") {
    // Starts at a height of 1100, upside down; both callers move it down to the bench and send it
    // back up to 1100 when it is empty. The Syringe belongs to the caller, which needs it for the
    // later fill calls.
    Object& made = room.image(name, "syringe/barrel-back").at(0, 1100).turned(180).scaled(0.8f);
    syringe = {made, content};
    syringe.fill(1);
    made.child("Press").at(0, -75); // the hint leaves the face free
    return made;
}

// Drops from its needle.
static Particles& addDrips(Object& syringe, const char* drop) {
    // The syringe itself is turned by 180, so a second 180 brings the drops upright again. Nothing
    // falls until the caller calls play.
    return syringe.child("Drips").at(syringeLook.held.point("tip")).turned(180).add<Particles>([&](Particles& drops) {
        drops.pictures = {drop};
        drops.rate = 8, drops.life = 0.6f, drops.speed = 0, drops.pull = {0, -1700};
        drops.particleSize = 0.5f, drops.endSize = 0.5f, drops.playsByItself = false;
    });
}

// ---- A tap for each tube

static Routine fillRack(std::string result) {
    constexpr float each = 0.6f;
    Object& room = enterLaboratory();
    Object& stand = room.child("Stand").at(0, -40).scaled(1.2f);
    stand.image("Back", "injection/lab-blood-test/rack");
    std::vector<Ref<Object>> liquids;
    for (float x : {-130.0f, 0.0f, 130.0f}) {
        // Made between the rack's back and its front, so that the tubes stand inside it. Each
        // liquid starts with no height and is kept in the list, to be grown when its tube has its
        // turn.
        Object& tube = stand.image("Tube", "injection/lab-blood-test/tube").at(x, 10);
        Object& liquid = tube.image("Liquid", "injection/level-2/tube-liquid").at(0, -196).scaled(1, 0);
        liquid.get<Image>().colour = red;
        liquids.push_back(liquid);
    }
    stand.image("Front", "injection/lab-blood-test/rack-front");
    Syringe syringe;
    Ref<Object> held = addFullSyringe(room, "RackSyringe", syringe);
    Particles& drips = addDrips(*held, "kit/blood");
    held->add<TakesPress>();
    for (size_t tube = 0; tube < 3; tube++) {
        // The stand is scaled by 1.2 but the syringe is not its child, so the tubes at -130, 0 and
        // 130 lie at -156, 0 and 156 here.
        held->move({156 * (float(tube) - 1), 380}).in(each);
        co_await seconds(each);
        // A press that does not end as a tap is ignored, and the loop waits for the next one.
        for (Hand::Press tap({held}, Hand::Press::Once, {.sign = (*held)["Press"]}); !(co_await tap).tapped;) {
        }
        playSound("injection/syringe-drop");
        drips.play();
        // The level falls to 2/3, 1/3 and then 0, in the same 0.6 s in which the tube below fills
        // up.
        syringe.fill(1 - float(tube + 1) / 3, each);
        liquids[tube]->grow({1, 1}).in(each).ease(Ease::Linear);
        co_await seconds(each);
        drips.stop();
        co_await seconds(0.2f);
    }
    PlayerWaits now;
    held->moveY(1100).in(each).ease(Ease::InQuad);
    Object& clock = room.image("Clock", "injection/level-tools/clock").at(0, 430).scaled(0);
    clock.grow(1.2f).after(0.5f).in(0.4f).ease(Ease::OutBack);
    playSound("clock-finish");
    co_await seconds(1);
    // One tube of the three, picked by chance, turns ill over two seconds; the others stay red.
    co_await turnIll(liquids[size_t(randomInt(0, 3))]->get<Image>(), 2);
    co_await seconds(0.5f);
    co_await found(room, result);
}
// The lambda keeps its own copy of the result, because it runs after this call has returned.
StepEntry tubeRack(const std::string& result) {
    return happens("Rack", [result] { return fillRack(result); });
}

// ---- Drop by drop into a tube, which is then shaken

// How far it is shaken: by the finger, or by the arrow keys, as a tilted device would tell.
class TubeShaking : public TakesPress {
public:
    // Progress of the shaking. shakeTube waits until it reaches 1, which takes 84 counted steps of
    // 0.012, or about 1.7 s of steady shaking.
    float shaken = 0;

    void firstFrame() override { repeat<&TubeShaking::detectShake>(0, 0.02f); }
    void detectShake() {
        constexpr float speed = 14, shaking = 0.012f; // degrees; progress of a step of shaking
        // The exchange stores the finger's new place while giving back the old one, so moved is
        // the way since the last step.
        float moved = hand().finger.x - std::exchange(lastX, hand().finger.x);
        float keys = float(pointer().keyHeld(Key::Right)) - float(pointer().keyHeld(Key::Left));
        // The finger's part is limited to 2 either way, so it tilts by 28 degrees at most; an
        // arrow key adds 14. A finger that moved by 6 gives 0.5, or 7 degrees.
        float value = (std::clamp(moved / 12, -2.0f, 2.0f) + keys) * speed;
        // Covers 16 percent of the remaining angle in each step. It comes before the return below,
        // so a tube at rest still swings back upright.
        object.rotation += (value - object.rotation) * 0.16f;
        // Small trembling does not count: the finger has to move by more than about 1.7 in a step.
        if (std::abs(value) <= 2) return;
        shaken += shaking;
        object["Liquid"].get<Image>().colour = mix(clear, sick, std::min(1.0f, shaken));
        // Sounds at about every twelfth counted step, not at each one.
        if (int(shaken / shaking) % 12 == 0) playSound("injection/syringe-drop");
    }

private:
    float lastX = hand().finger.x;
};

// Two phases share the one tube: holding the syringe pours the fluid in, then shaking colours it.
// Each phase ends by its own progress, poured or shaken, and both keep what was reached when the
// player pauses.
static Routine shakeTube(std::string result) {
    constexpr float emptying = 4; // seconds to hold
    Object& room = enterLaboratory();
    Ref<Object> tube = addTestTube(room, {0, -20}, 0);
    (*tube)["Liquid"].get<Image>().colour = clear;
    Syringe syringe;
    Ref<Object> held = addFullSyringe(room, "TubeSyringe", syringe, "syringe/fluid");
    Particles& drips = addDrips(*held, "kit/drop");
    held->add<TakesPress>();
    held->moveY(430).in(0.6f);
    float poured = 0;
    co_await seconds(0.6f);
    // The press object lives as long as the loop. Letting go stops the drops and skips the
    // pouring, but poured stays as it is, so the four seconds may be held in several parts.
    for (Hand::Press hold({held}, Hand::Press::Rests, {.sign = (*held)["Press"]}); poured < 1;) {
        co_await nextStep();
        hold.on() ? drips.play() : drips.stop();
        if (!hold.on()) continue;
        playUnlessPlaying("injection/syringe-drop");
        poured += game().delta(Clock::Game) / emptying;
        // Syringe and tube follow the same number: at 0.5 the syringe is half full and the tube's
        // liquid stands at 0.375 of its full height. The minimum catches the last frame, which may
        // overshoot 1.
        syringe.fill(1 - std::min(1.0f, poured));
        (*tube)["Liquid"].scale = {1, 0.75f * std::min(1.0f, poured)};
    }
    // The loop ends while the syringe is still held, so the drops are running and must be stopped
    // here.
    drips.stop();
    held->moveY(1100).in(0.6f).ease(Ease::InQuad);
    co_await seconds(0.4f);
    tube->image("Cap", "injection/level-tools/test-tube-cap").at(0, 800).moveY(250).in(0.4f).ease(Ease::OutBounce);
    playSound("injection/tube-attached");
    co_await seconds(0.5f);
    Object& arrows = room.image("Shake", "injection/level-tools/shake").at(0, -330);
    addPulse(arrows, 1.15f, 0.25f);
    Ref<TubeShaking> shaking = tube->add<TubeShaking>();
    // The loop only watches; TubeShaking does the counting. The press object must exist
    // throughout, as it is what accepts the rubbing.
    for (Hand::Press shake({tube->child("Sway").box(360, 400)}, Hand::Press::Once, {.rubs = true}); shaking->shaken < 1;)
        co_await nextStep();
    // Must go before the tube is turned upright, or its repeated step would keep setting the
    // rotation against that movement.
    shaking->destroy();
    arrows.hide();
    tube->turn(0).in(0.5f);
    co_await found(room, result);
}
StepEntry shakenTube(const std::string& result) {
    return happens("Tube", [result] { return shakeTube(result); });
}

// ---- Waiting

static std::string clockTime(float left) {
    // Rounds up, so 0.2 s left still reads 0:01 and 0:00 appears when the time is over. It splits
    // off no minutes, so it expects less than one.
    int seconds = int(std::ceil(left));
    return (seconds < 10 ? "0:0" : "0:") + std::to_string(seconds);
}

// A row with a result waits in the laboratory beside a tube whose blood changes colour; a row
// without one waits in the scene, with no tube, and ends without words.
static Routine wait(Waiting row) {
    PlayerWaits now;
    bool tested = !row.result.empty();
    Object& room = tested ? enterLaboratory() : game().scene->child("Waiting"); // he waits where he is
    Object& watch = room.image("Watch", "injection/level-tools/watch").at(tested ? Vec2{-170, 20} : Vec2{-250, -400}).scaled(0);
    Object& board = room.image("Board", "kit/panel-wide").at(0, tested ? 360 : -560).scaled(0.9f); // covers no face
    if (!tested) watch.toFront(); // it stands on the board's edge
    addText(board, "Words", row.words, 48, {600, 100}).at(0, 50);
    Ref<Text> clock = addText(board, "Time", "", 72, {400, 110}).at(0, -55).get<Text>();
    Ref<Object> tube = tested ? Ref<Object>(addTestTube(room, {170, -20}, 0.75f)) : Ref<Object>();
    watch.grow(tested ? 1.4f : 0.7f).after(0.4f).in(0.5f).ease(Ease::OutBack);
    co_await seconds(0.9f);
    Tween(watch, Tween::ShakeTurn, {6, 0}).in(row.seconds);
    loopSound("clock-tick");
    // Counts down by the game clock rather than by frames. With 2.5 of 10 seconds left the blood
    // is mixed at 0.75.
    for (float left = row.seconds; left > 0; left -= game().delta(Clock::Game)) {
        clock->words = clockTime(left);
        if (tube) (*tube)["Liquid"].get<Image>().colour = mix(red, sickBlood, 1 - left / row.seconds);
        co_await nextStep();
    }
    // The loop ends before it can write zero, so that is done here.
    clock->words = clockTime(0);
    stopSound("clock-tick");
    playSound("clock-finish");
    co_await seconds(1);
    co_await found(room, row.result);
}
StepEntry waiting(Waiting row) {
    return happens("Wait", [row] { return wait(row); });
}
} // namespace Injection
