/*
 * Builds the tools for a foot and lets them work on hidden regions that are made along with them.
 * Each add function returns the tool and its region as a pair, and gives the tool and its targets
 * the same tag, by which counts() tells whether a contact matters. Contacts or frames then change
 * the targets, and the last one leads to ToolWorkCompleted(). Soap and water share one region and
 * one list of foam, so addSoap() has to come before addWater().
 */
#include "foot-tools.h"
#include "engine/device.h"
#include "kit/effects.h"
#include "kit/hint.h"
#include "kit/sounds.h"

namespace HyperFootCare {

static const std::string sheet = "hyper_foot_care/tools/";

// ---- Hairs

void Trimmer::touched(Collider& other) {
    if (!counts(other)) return;
    splash(other.object.worldPosition(), "hyper_foot_care/foot/" + patientHere() + "/hair-end", 4, 500);
    start<&Trimmer::remove>(Ref<Object>(other.object));
    if (UseVibration) vibrate();
}

Routine Trimmer::remove(Ref<Object> hair) {
    co_await seconds(DeclayInParticals);
    // A hair can be touched again during the delay. The later call finds it hidden and leaves, so
    // that it is counted down once.
    if (!hair->shown()) co_return;
    playSound("scissor-cutting");
    hair->get<Collider>().disable();
    hair->hide();
    if (--TotalObjectCount <= 0) ToolWorkCompleted();
}

void Trimmer::run(bool on) {
    // everyFrame() calls this each frame, so only a change of state gets through; otherwise the
    // tap would sound and the loop be set anew every time.
    if (std::exchange(running, on) == on) return;
    playSound("button-tap");
    loopSound("hyper_foot_care/trimmer", on);
}

void Trimmer::everyFrame() {
    run(!done && leader().toolCanWork && leader().fingerIsFree);
    double now = game().now(Clock::Game);
    if (!running || now < changedAt + AnimationTime) return;
    changedAt = now;
    // The picture's own name tells which of the two is showing, so the names must go on ending in
    // 1 and 2.
    bool first = objectRender->picture.name().ends_with("1");
    objectRender->picture = sheet + (first ? "trimmer-2" : "trimmer-1");
}

Placed addTrimmer(Tray& tray, Object& foot) {
    Object& tool = addCareTool(tray, "Trimmer", sheet + "trimmer-1", TagAssigner::Trimmer, 34);
    auto& trimmer = tool.add<Trimmer>([&](Trimmer& made) { made.objectRender = tool["Picture"].get<Image>(); });

    Object& region = foot.child("Hairs").hidden();
    region.add<AssigneMeRandomPostions>([&](AssigneMeRandomPostions& puts) {
        // Eleven places for eight hairs, so the draw can differ from visit to visit.
        for (Vec2 at : {Vec2{-130, 110}, {-60, 130}, {15, 100}, {85, 90}, {-125, 25}, {-50, 45}, {30, 15}, {100, 10}, {-85, -50}, {-5, -65}, {70, -70}})
            puts.AvaliablePostions.push_back(region.child("Place").at(at).turned(randomFloat(-20, 20)));
        puts.NumberOfObjectsRequired = 8;
        // The trimmer is captured as a Ref by value, since this function is kept and called after
        // the local reference is gone. Each hair made raises the count that remove() brings down
        // to zero.
        puts.Pref_Object = [trimmer = Ref(trimmer)](Object& hair) {
            hair.name = "Hair" + std::to_string(++trimmer->TotalObjectCount);
            std::string looks = "hyper_foot_care/foot/" + patientHere() + "/hair-";
            tagged(hair.picture(looks + "1").circle(22), TagAssigner::Trimmer).get<Image>().takesHits = false;
            hair.add<AssigneRandomSprite>().sprites = {looks + "1", looks + "2", looks + "3"};
        };
    });
    return {tool, region};
}

// ---- Nails

// From the big toe to the little one.
struct Nail {
    Vec2 at, tip; // its middle, and where it grows too long
    float width, turned;
};
static const Nail nails[] = {{{-152, 347}, {-152, 412}, 107, 0}, {{-4, 356}, {-4, 408}, 62, 0}, {{79, 327}, {79, 376}, 60, 0},
                             {{151, 278}, {149, 327}, 58, -3}, {{206, 212}, {204, 258}, 54, -4}};

void NailCutter::touched(Collider& other) {
    if (!counts(other)) return;
    // Switched off first, so that a clipping on its way down can't be cut and counted twice.
    other.disable();
    playSound("plier-cut");
    Object& clipping = other.object;
    clipping.add<Falling>([&](Falling& falls) {
        falls.speed = {randomFloat(ForceOnX_Min, ForceOnX_Max), randomFloat(ForceOnY_Min, ForceOnY_Max)};
        falls.spin = randomFloat(-300, 300);
    });
    clipping.get<DestoryMe>().enable();
    start<&NailCutter::snap>();
    if (UseVibration) vibrate();
    if (++CurrentCount == TotalCount) ToolWorkCompleted();
}

Routine NailCutter::snap() {
    objectRender->picture = sheet + "nail-cutter-closed";
    co_await seconds(AnimationTime);
    objectRender->picture = sheet + "nail-cutter-open";
}

Placed addNailCutter(Tray& tray, Object& foot) {
    Object& tool = addCareTool(tray, "NailCutter", sheet + "nail-cutter-open", TagAssigner::nailCutter, 24);
    auto& cutter = tool.add<NailCutter>([&](NailCutter& made) { made.objectRender = tool["Picture"].get<Image>(); });
    Object& region = foot.child("LongNails").hidden();
    for (const Nail& nail : nails) {
        // The count numbers the names and is also the goal for touched(): five nails make it 5.
        // The picture is scaled by width / 105, about 1.02 for the big toe and 0.51 for the little
        // one.
        Object& clipping = region.image("Clipping" + std::to_string(++cutter.TotalCount), sheet + "clipping");
        tagged(clipping.at(nail.tip).turned(nail.turned).scaled(nail.width / 105).circle(30), TagAssigner::nailCutter);
        clipping.get<Image>().takesHits = false;
        clipping.add<DestoryMe>([](DestoryMe& ends) { ends.enabled = false; });
    }
    return {tool, region};
}

// everyFrame() uses the coat without a check, so it has to be there before the first stroke.
void DrawLines::firstFrame() {
    Image& dirt = object.get<Image>();
    dirt.coat = std::make_shared<Coat>(dirt, true);
}

void DrawLines::everyFrame() {
    Collider& area = object.get<Collider>();
    Vec2 brush = Tool->object.worldPosition();
    if (!area.enabled || !Tool->counts(area) || !area.contains(brush)) {
        Drawing = false;
        return;
    }
    Vec2 to = object.world().inverse() * brush;
    // A new stroke starts where the brush is now. Without this a line would be wiped from the
    // place where the last one ended.
    if (!std::exchange(Drawing, true)) lastPos = to;
    Coat& dirt = *object.get<Image>().coat;
    alongStroke(lastPos, to, erSize, [&](Vec2 at) { dirt.paint(at, erSize, false); });
    if (to != lastPos) Particle->play();
    lastPos = to;
    Tool->AnimationWork(true);
    // A nail counts as done when a fifth of its dirt or less is left. The area is then disabled,
    // so later frames stop at the first check and the nail isn't counted again.
    if (dirt.share() > MargineThatCanLeft) return;
    area.disable();
    object.hide();
    Tool->CheckMyCount();
}

void NailScrubbingMachine::AnimationWork(bool play) {
    if (std::exchange(playing, play) == play) return;
    loopSound("hyper_foot_care/scrubber", play);
    if (!play) playSound("hyper_foot_care/scrubber-away");
}

void NailScrubbingMachine::everyFrame() {
    // Leaving a nail doesn't stop the brush: it turns on until the finger is no longer free, a
    // nail is done or the tool is deactivated.
    if (!leader().fingerIsFree) AnimationWork(false);
    if (playing) brushHead->position.x = 3 * std::sin(float(game().now(Clock::Game)) * 90);
}

void NailScrubbingMachine::CheckMyCount() {
    AnimationWork(false);
    playSound("tool-found");
    if (++CurrentCount == TotalCount) ToolWorkCompleted();
}

Placed addScrubber(Tray& tray, Object& foot) {
    Object& tool = addCareTool(tray, "Scrubber", sheet + "scrubber", TagAssigner::Scrubber, 10);
    auto& machine = tool.add<NailScrubbingMachine>([&](NailScrubbingMachine& made) { made.brushHead = tool["Picture"]; });
    Particles& dust = tool.child("Dust").add<Particles>([](Particles& made) {
        made.pictures = {"kit/smoke"}, made.colour = rgb(0x8a9a4c);
        made.rate = 24, made.duration = 0.25f, made.life = 0.7f, made.speed = 180, made.area = {50, 30};
        made.pull = {0, -700}, made.particleSize = 0.35f, made.endSize = 0.5f, made.playsByItself = false;
    });
    Object& region = foot.child("DirtyNails").hidden();
    for (const Nail& nail : nails) {
        Object& dirt = region.image("DirtyNail" + std::to_string(++machine.TotalCount), sheet + "dirty-nail");
        tagged(dirt.at(nail.at).turned(nail.turned).scaled(nail.width / 105).box(150, 150), TagAssigner::Scrubber);
        dirt.get<Image>().takesHits = false;
        auto& lines = dirt.add<DrawLines>();
        lines.Tool = machine, lines.Particle = dust;
    }
    return {tool, region};
}

// ---- Dirt

void Soap::parted(Collider& other) {
    if (!counts(other)) return;
    // Twelve dabs at two a stroke are out after six strokes, and the seventh completes the work.
    // The check also keeps the loop below from drawing on an empty list.
    if (AvaliableObjets.size() < std::max<size_t>(2, NumberOfobjectsOpenPerHit)) return ToolWorkCompleted();
    for (size_t i = 0; i < NumberOfobjectsOpenPerHit; i++) {
        auto foam = AvaliableObjets.begin() + randomInt(0, int(AvaliableObjets.size()));
        (*foam)->show().grow(1).in(0.3f).ease(Ease::OutBack);
        AvaliableObjets.erase(foam);
    }
    playUnlessPlaying("cotton-rub");
    playUnlessPlaying("hyper_foot_care/bubbles");
    particle->play();
    // The contact is with DirtMiddle, a child of the dirt, so the picture to fade is its parent's.
    // From full strength six strokes bring it to about 0.4, and the water does the rest.
    Image& dirt = other.object.parent->get<Image>();
    if (dirt.colour.a > fadeLimitForSoap) dirt.colour.a -= FadeIntensity;
}

void WaterMachine::touched(Collider& other) {
    if (!counts(other)) return;
    // A stop still pending from the last dab would cut off the jet in the middle of this one.
    cancel<&WaterMachine::stopJet>();
    particle->play();
    other.object.hide();
    playUnlessPlaying("hyper_foot_care/water");
    if (UseVibration) vibrate();
    Gandagi->colour.a = std::max(0.0f, Gandagi->colour.a - fadeIntensity);
    // The dab has to be hidden before this check, or the last one would still count as foam.
    // Twelve dabs take off up to 0.48, enough for the 0.4 that the soap leaves.
    foam->CheckMyChilds();
    if (!foam->Completed) return;
    Gandagi->disable();
    ToolWorkCompleted();
}

void WaterMachine::parted(Collider&) {
    // The earlier countdown is dropped first, so the jet ends one second after the last parting.
    cancel<&WaterMachine::stopJet>();
    later<&WaterMachine::stopJet>(1);
}

Placed addSoap(Tray& tray, Object& foot) {
    Object& tool = addCareTool(tray, "Soap", sheet + "soap", TagAssigner::Gangagi);
    auto& soap = tool.add<Soap>();
    soap.particle = addBubbles(tool);
    Object& region = foot.child("DirtRegion").at(-22, -292).hidden();
    Object& dirt = region.image("Dirt", sheet + "dirt");
    dirt.get<Image>().takesHits = false;
    tagged(dirt.child("DirtMiddle").box(50, 50), TagAssigner::Gangagi); // small, so that each stroke leaves it
    for (int i = 0; i < 12; i++) {
        Object& foam = region.image("Foam" + std::to_string(i + 1), sheet + "foam");
        // Four columns and three rows, each dab shifted by up to 12: i = 5 is in column 1 and row
        // 1, around {-33, 0}. They start small and hidden, and Soap::parted() grows them to full
        // size.
        foam.at(float(i % 4) * 66 - 99 + randomFloat(-12, 12), float(i / 4) * 54 - 54 + randomFloat(-12, 12)).scaled(0.2f).hidden();
        foam.get<Image>().takesHits = false;
        soap.AvaliableObjets.push_back(tagged(foam.circle(26), TagAssigner::SoapPartical));
    }
    return {tool, region};
}

Placed addWater(Tray& tray, const Placed& soap) {
    Object& tool = addCareTool(tray, "Shower", "hair_transplant/after-care/shower", TagAssigner::SoapPartical, 34);
    // The check list is filled while the soap still holds its twelve dabs, since Soap::parted()
    // takes each one off its list as it appears.
    tool.add<WaterMachine>([&](WaterMachine& made) {
        made.Gandagi = (*soap.region)["Dirt"].get<Image>();
        made.foam = soap.region->add<CheckMyChildCountActive>([&](CheckMyChildCountActive& left) {
            left.CheckList = soap.tool->get<Soap>().AvaliableObjets;
        });
        made.particle = tool.child("Jet").add<Particles>([](Particles& jet) {
            jet.pictures = {"kit/drop"};
            jet.rate = 60, jet.life = 0.45f, jet.area = {70, 10}, jet.direction = -125, jet.spread = 40, jet.speed = 330;
            jet.pull = {0, -500}, jet.particleSize = 0.6f, jet.playsByItself = false;
        });
    });
    return {tool, soap.region};
}

} // namespace HyperFootCare
