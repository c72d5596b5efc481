/*
 * Lets tools grip a thing and work on it. A touch that counts sets Collition_Stayed, clears
 * ToolCanMove and lets the pointer go, so that the tool stands still and a new press works on what
 * is held. After that, frames either pump the monster or ask a Pull how far the finger has swiped,
 * until the thing comes off and ToolCanMove is set again. The functions at the end build tools and
 * hidden regions, with the child order, jaws and tween player that the behaviours rely on.
 */
#include "latching.h"
#include "engine/device.h"
#include "engine/particles.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "kit/patient.h"
#include "kit/sounds.h"

namespace HyperFootCare {

constexpr float openJaw = 6; // degrees
constexpr float reach = 30, thumb = 90; // of a picker: to take hold of something, and for a thumb while it holds it

// The clock starts when the way first exceeds least, and the answer comes 0.1 seconds later or at
// the lift, whichever is earlier. It is true for one call, as tapedOnPoint is cleared with it; a
// lift before least was passed ends the pull with false.
bool Pull::over(float least) {
    if (!tapedOnPoint) return false;
    double now = game().now(Clock::Game);
    if (since < 0 && way().length() > least) since = now;
    bool lifted = !pointer().down;
    if (lifted || (since >= 0 && now - since >= 0.1)) tapedOnPoint = false;
    return !tapedOnPoint && since >= 0;
}

void splash(Vec2 worldPlace, const Picture& drops, int burst, float spin) {
    spawn(*game().scene, "Particals", [&](Object& made) {
        made.add<Particles>([&](Particles& some) {
            some.pictures = {drops};
            some.burst = burst, some.spin = spin, some.life = 0.7f, some.speed = 420, some.pull = {0, -900}, some.endSize = 0.3f;
        });
    }).setWorldPosition(worldPlace);
}

// ---- Little monsters

void MonsterTool::touched(Collider& other) {
    if (Collition_Stayed || !counts(other)) return;
    // The monster has to be the first child of its target, as addTweezer places it.
    PimpleParent = other.object, Pimple = other.object.childAt(0);
    Pimple->get<Image>().show("hyper_foot_care/splinters/pimple-held");
    Collition_Stayed = true, leader().ToolCanMove = false;
    // Ends the press that brought the tool here, so that working on the monster takes a new one.
    pointer().letGo();
    object.setWorldPosition(Pimple->worldPosition() + Vec2{34, -16} * canvasUnit);
    object.get<Collider>().radius = 110; // now a thumb can grip both
    playSound("tweezer-pick");
    patientFeels(Patient::Brave, 1.5f);
    if (UseVibration) vibrate();
}

// The splash needs the monster's place, so it comes before the end of the work. CareTool's version
// is called by name, since Clipper's own ToolWorkCompleted leads back here.
void MonsterTool::release() {
    Collition_Stayed = false, leader().ToolCanMove = true;
    splash(Pimple->worldPosition(), "hyper_foot_care/splinters/goo");
    PimpleParent->hide();
    CareTool::ToolWorkCompleted();
}

// One pump per TimeToPump at most; pumpedAt starts at -1, so the first needn't wait.
void Twizer::everyFrame() {
    if (!Collition_Stayed || !leader().fingerIsFree || game().now(Clock::Game) < pumpedAt + TimeToPump) return;
    pumpedAt = game().now(Clock::Game);
    OnPress();
}

void Twizer::OnPress() {
    // Looks at the size before pumping. From 1, five pumps of 0.14 lead to 1.70, and the sixth
    // call finds that above 1.6 and bursts it; four reach just 1.56.
    if (Pimple->scale.x > MaxPimpleSize.x) {
        playSound("level-1-pop");
        if (auto* shaker = leader().limb->look<CameraShaker>()) shaker->ShakeCam();
        return release();
    }
    Pimple->grow(PumpSize).by().in(TimeToPump);
    Tween(*TwizerImage, Tween::PunchTurn, {Twizer_Rotation_Vector, 0}).in(AnimateTime);
    Tween(*TwizerImage, Tween::PunchScale, Twizer_Scale_Vector).in(AnimateTime);
    playSound("pump-click");
    if (UseVibration) vibrate();
}

void Twizer::pointTheWay() {
    if (Collition_Stayed) hint().tap(object, Hint::Hold);
    else CareTool::pointTheWay();
}

void Clipper::touched(Collider& other) {
    MonsterTool::touched(other);
    // Forgets the press that brought the clamp, which would otherwise start a swipe at once.
    gripped = false;
}

void Clipper::fingerEntered() {
    // Noted here as well as in everyFrame, so it doesn't matter which of the two runs first in the
    // frame of the press.
    gripped |= pointer().wentDown;
    if (Collition_Stayed && gripped) swipe.begin(pointer().position);
}

void Clipper::everyFrame() {
    gripped |= pointer().wentDown;
    if (!Collition_Stayed || !swipe.over(20)) return;
    Vec2 way = swipe.way();
    // A way of 50 or more within the moment that Pull grants flicks the monster off; (30, 10)
    // shakes it sideways and (5, 24) upright.
    if (way.length() >= 50) return OnPress();
    Vec2 size = std::abs(way.x) > 20 ? Vec2{ShakeSize.x, 0} : Vec2{0, ShakeSize.y};
    Tween(*Pimple, Tween::PunchScale, size).in(TimeToPump);
    playSound("pump-click");
}

// It flies away, and is gone when it has become too small to be seen.
void Clipper::OnPress() {
    // ToolCanMove stays false until release, so the clamp waits during the flight; pointTheWay
    // knows the flight by this pair of flags.
    Collition_Stayed = false;
    // Leaves its target, which release hides, and belongs to the scene from now on.
    Pimple->moveTo(*game().scene);
    Pimple->move({0.5f, 0.5f}).world().in(1);
    auto& shrinks = Pimple->add<TweenPlayer>([](TweenPlayer& player) {
        player.callType = CallType::Manual, player.tweenType = TweenType::ScaleTo, player.duration = 1;
        player.callbackTrigger = CallbackTrigger::oncomplete;
    });
    // Must be hooked up before the tween plays: its end, after a second, is what calls release.
    shrinks.eventCallbacks += calling<&Clipper::ToolWorkCompleted>(*this);
    shrinks.PlayTween();
    playSound("level-1-pop");
    if (UseVibration) vibrate();
}

void Clipper::ToolWorkCompleted() { release(); }

void Clipper::pointTheWay() {
    if (Collition_Stayed) hint().pull(object, {100, 100});
    else if (!leader().ToolCanMove) hint().off(); // it is flying
    else CareTool::pointTheWay();
}

// ---- Shards and pins

void Picker::touched(Collider& other) {
    if (Collition_Stayed || !counts(other)) return;
    // OpenPicker may have left a reset waiting for 0.2 seconds. It is done now instead, or it
    // would put the jaws back in the middle of the next pull.
    cancel<&Picker::SetIntialPostion>();
    SetIntialPostion();
    leader().ToolCanMove = false, Collition_Stayed = true;
    pointer().letGo();
    // The wound is remembered before the thing moves into the jaws, because its parent is the
    // holder afterwards.
    pickable_ = other.object, pickableParent_ = other.object.parent;
    object.setWorldPosition(pickableParent_->worldPosition());
    object.get<Collider>().radius = thumb;
    pickable_->moveTo(*picker_Object_);
    pickable_->toIndex(Frount->index()); // between the jaws
    turnJaws(Frount_object_Close, Back_object_Close);
    tug.end();
    playSound("tweezer-pick");
    patientFeels(Patient::Brave, 1.5f);
    if (UseVibration) vibrate();
}

// Both jaws take 0.1 + 0.5 = 0.6 seconds, closing to 0 or opening to 6 degrees either way.
void Picker::turnJaws(float front, float back) {
    Tween(*picker_Object_, Tween::PunchTurn, {1.5f, 0}).in(1.5f);
    Frount->turn(front).in(time_Picker_Animation + 0.5f);
    Back->turn(back).in(time_Picker_Animation + 0.5f);
}

void Picker::pointer_down(bool value) {
    if (!Collition_Stayed) return;
    if (value) tug.begin(pointer().position);
    else tug.end();
}

void Picker_Pull::everyFrame() {
    // Judged once the finger has passed 10: a way of 45 pulls the thing out at once, one of 18 by
    // half.
    if (!picker->Collition_Stayed || !picker->tug.over(HalfPick)) return;
    if (picker->tug.way().length() >= FullPick) picker->Pick_Completely(picker->completePull_);
    else picker->Pick_Half(picker->litePull_);
}

void Picker::Pick_Half(Vec2 to) {
    // The flag flips at every slow pull. Starting from false, the first moves the thing a little
    // and the second goes on to the complete pull.
    if (std::exchange(halfpick, !halfpick)) return Pick_Completely(completePull_);
    pull(to);
    Tween(*picker_Object_, Tween::PunchTurn, {3, 0}).in(0.3f);
    playSound("pump-click");
}

void Picker::Pick_Completely(Vec2 to) {
    pull(to);
    if (UseVibration) vibrate();
}

// Moves the holder, not the tool, so the thing travels away from the tool's own collider; that is
// what leads to parted.
void Picker::pull(Vec2 to) {
    auto& player = picker_Object_->get<TweenPlayer>();
    player.tweenValue = {to.x, to.y};
    player.PlayTween();
}

// Only what it holds counts; a neighbour may come and go.
void Picker::parted(Collider& other) {
    // A full pull is about 177 long, more than the radii 90 + 34 = 124, so the thing comes clear
    // of the tool; the light pull, about 19, keeps them touching.
    if (!Collition_Stayed || pickable_ != &other.object) return;
    Collition_Stayed = false;
    other.disable();
    splash(pickableParent_->worldPosition(), "kit/spark");
    pickableParent_->grow(0).in(6);
    playSound("skin-remove");
    OpenPicker();
}

void Picker::OpenPicker() {
    // Handed to the limb first, so that it falls by itself and doesn't follow the jaws on their
    // way back.
    pickable_->moveTo(*leader().limb);
    pickable_->add<Falling>([](Falling& falls) { falls.speed = {220, 700}, falls.spin = -200, falls.gravityScale = 3; });
    pickable_->add<DestoryMe>();
    leader().ToolCanMove = true;
    object.get<Collider>().radius = reach;
    turnJaws(-openJaw, openJaw);
    later<&Picker::SetIntialPostion>(0.2f);
    // Wounds raise this count as they are made. With two of them the first leaves 1 and returns;
    // the second leaves 0, reports the last mark and ends the work 1.3 seconds later.
    if (--TotalObjectCount > 0) return;
    leader().lastMarkGone();
    later<&Picker::ToolWorkCompleted>(1.3f);
}

void Picker::SetIntialPostion() {
    // A tween still running would overwrite the position set next.
    game().tweens.stop(*picker_Object_, Tween::Move);
    picker_Object_->position = TwizzerIntialPostion;
}

void Picker::pointTheWay() {
    if (Collition_Stayed) hint().pull(object, completePull_);
    else if (TotalObjectCount > 0) CareTool::pointTheWay();
    else hint().off();
}

// ---- Placing them

Placed addTweezer(Tray& tray, Object& sole) {
    Object& region = sole.child("PimpleRegion").hidden();
    // The name of the tag pairs target and tool: both get TagAssigner::Twizer.
    Object& target = tagged(region.child("Pimple").at(25, -110).circle(62), TagAssigner::Twizer);
    target.image("Monster", "hyper_foot_care/splinters/pimple").get<Image>().takesHits = false;

    Object& tool = addCareTool(tray, "Tweezer", "hyper_foot_care/splinters/tweezers", TagAssigner::Twizer);
    tool.add<Twizer>().TwizerImage = tool["Picture"];
    return {tool, region};
}

static Object& addJaw(Object& holder, const std::string& name, const Picture& picture, float open) {
    // Placed at hinge minus tip and turning about its hinge, so at angle 0 the tip lies on the
    // holder's origin, where the jaws meet.
    Object& jaw = holder.image(name, picture).at(picture.point("hinge") - picture.point("tip")).turned(open);
    Image& image = jaw.get<Image>();
    image.pivot = Vec2{0.5f, 0.5f} + picture.point("hinge") / image.size;
    return jaw;
}

// Shards and pins take their places from the same ones.
static AsigneObjetsPostions& placesOn(Object& sole) {
    // Whichever picker comes first makes the five places, and the other finds them here; two
    // things each need four.
    if (auto* there = sole.look<AsigneObjetsPostions>()) return *there;
    auto& places = sole.add<AsigneObjetsPostions>();
    for (Vec2 at : {Vec2{-85, 85}, {-15, 10}, {60, 110}, {145, 25}, {220, 115}})
        places.AvaliablePostions.push_back(sole.child("Place").at(at));
    return places;
}

Placed addPicker(Tray& tray, Object& sole, TagAssigner::Tags what) {
    bool glass = what == TagAssigner::Glass;
    std::string name = glass ? "Glass" : "Pin";
    Object& tool = addCareTool(tray, name + "Picker", "hyper_foot_care/splinters/jaw-back", what, reach);
    // Two jaws take the place of the single picture that addCareTool made.
    tool["Picture"].destroy();
    constexpr float leans = -20;
    auto& moves = tool.get<MoveMe>();
    // Turns the tool's offset by the same -20 degrees as the jaws, so the two agree.
    moves.hang(Transform::of({}, leans, {1, 1}) * Vec2{moves.Difference_Value_X, moves.Difference_Value_Y});
    Object& holder = tool.child("Jaws").turned(leans);
    Picker& picker = tool.add<Picker>();
    tool.add<Picker_Pull>().picker = picker;
    picker.picker_Object_ = holder;
    picker.Back = addJaw(holder, "Back", "hyper_foot_care/splinters/jaw-back", openJaw);
    picker.Frount = addJaw(holder, "Frount", "hyper_foot_care/splinters/jaw-front", -openJaw);
    holder.add<TweenPlayer>([](TweenPlayer& player) {
        player.callType = CallType::Manual, player.duration = 0.3f, player.easeType = Ease::OutQuad;
    });

    Object& region = sole.child(name + "Region").hidden();
    region.add<PotionFrom_PickablePoint>([&](PotionFrom_PickablePoint& puts) {
        puts.asigneObjetsPostions_ = placesOn(sole), puts.NumberOfObjectsRequired = 2;
        // Runs later for each wound, hence the copies and the Ref. The raised count also picks the
        // picture, shard-1 and then shard-2, and the thing is a child of the wound because touched
        // takes its parent for that.
        puts.Pref_Objects = [=, picker = Ref(picker)](Object& wound) {
            std::string number = std::to_string(++picker->TotalObjectCount);
            wound.name = name + "Wound" + number;
            wound.picture("hyper_foot_care/splinters/wound").get<Image>().takesHits = false;
            std::string picture = "hyper_foot_care/splinters/" + std::string(glass ? "shard-" : "pin-") + number;
            Object& thing = wound.image(name + number, picture).at(0, glass ? 34 : 46).circle(34, {0, glass ? 0.0f : -12.0f});
            tagged(thing, what).get<Image>().takesHits = false;
        };
    });
    return {tool, region};
}

} // namespace HyperFootCare
