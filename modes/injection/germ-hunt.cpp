/*
 * A round view is moved over the skin by pointer, stick or keys until it touches a germ of the
 * present stage. maskCollideWithGerms then locks the view, slides it into place and sends in that
 * stage's tool. The tool treats the germ when it reaches it and flies home. The antiseptic and the
 * laser free the view again through joystickEnable, while the dropper ends the hunt by asking for
 * the final popup.
 */
#include "germ-hunt.h"
#include "kit/patient.h"

void MoveTheHole::everyFrame() {
    if (!canMove || !pointer().down) return;
    // While the stick is held the pointer lies on it, and without this the view would jump there.
    if (stick && stick->held) return;
    object.setWorldPosition(pointer().worldPosition());
}

namespace Injection_Module {
void Joystick::everyFrame() {
    Vec2 way;
    if (held) way = (object.world().inverse() * pointer().worldPosition()) / reach;
    // Within reach the stick gives less than full strength; beyond it the length is cut to 1, so
    // (1.2, 1.6) becomes (0.6, 0.8).
    if (way.length() > 1) way = way / way.length();
    auto key = [](Key less, Key more) {
        return float(pointer().keyHeld(more)) - float(pointer().keyHeld(less));
    };
    // Keys are added after that limit, so an axis can pass 1, as 0.6 + 1 = 1.6. Only the knob's
    // picture is clamped; joyStickController just asks whether an axis is beyond 0.5.
    axes = way + Vec2{key(Key::Left, Key::Right), key(Key::Down, Key::Up)};
    knob->position = Vec2{std::clamp(axes.x, -1.0f, 1.0f), std::clamp(axes.y, -1.0f, 1.0f)} * reach;
}

void joyStickController::everyFrame() {
    constexpr float step = 0.1f, every = 1.0f / 30; // world units, seconds
    owed += game().delta(Clock::Game);
    // The view moves in fixed steps, at most one a frame. The rest of the time stays owed, so the
    // speed is about 3 world units a second at 60 frames as at 30.
    if (owed >= every) {
        owed -= every;
        // Cleared only when a step is due. Between steps the last answer stands, so the sound
        // doesn't break off in frames without a step.
        sound = false;
        auto move = [&](float axis, float at, float low, float high, Vec2 way) {
            if (!isJoyStickEnable) return;
            // The limit is tested before the step, so the last step may carry the view slightly
            // past it.
            if (axis > 0.5f && at < high) way = way * step;
            else if (axis < -0.5f && at > low) way = way * -step;
            else return;
            maskImage->setWorldPosition(maskImage->worldPosition() + way);
            sound = true;
        };
        move(Controller->axes.x, maskImage->position.x, -230, 230, {1, 0});
        move(Controller->axes.y, maskImage->position.y, -393, 323, {0, 1});
    }
    sounds([&](auto& bank) { bank.ScopeMovement(sound); });
}

void maskCollideWithGerms::touched(Collider& other) {
    struct Find {
        int stage;
        const char* name;
        int bacterium;
        Vec2 scope;
        float toolX;
    };
    // The three bacteria share stage 1 and can be found in any order. Their number tells the laser
    // which one to accept; 0 leaves the laser as it was.
    static const Find finds[] = {{0, "pimple", 0, {-177, 0}, 130},
                                 {1, "bacteria1", 1, {-30, 137}, 150},
                                 {1, "bacteria2", 2, {0, 374}, 150},
                                 {1, "bacteria3", 3, {-74, -199}, 150},
                                 {2, "dropperGerm", 0, {-163, 135}, 150}};
    for (const Find& find : finds) {
        if (find.stage != toolCount || !other.named(find.name)) continue;
        moveTheHole->canMove = false;
        if (MoveHint) MoveHint->hide();
        if (find.bacterium) {
            sounds([](auto& bank) { bank.PlayBacteriaAlert(); });
            laserTool_->currentBacteria = find.bacterium;
        }
        joystick_->isJoyStickEnable = false;
        // With the collider off, the view can't find another germ while it slides or while this
        // one is treated.
        boxColl_->disable();
        maskImg->move(find.scope).in(0.3f).ease(Ease::Linear);
        Tool& tool = *toolEnable.at(size_t(toolCount));
        tool.object.moveX(find.toolX).in(0.3f).ease(Ease::Linear);
        tool.canMoveEnable();
        return;
    }
}

void maskCollideWithGerms::joystickEnable() {
    moveTheHole->canMove = joystick_->isJoyStickEnable = true;
    boxColl_->enable();
}

Routine GamePlay3Manager::end() {
    co_await seconds(0.5f);
    sounds([](auto& bank) { bank.PlayPopUp(); });
    finalPopup->show();
}

void HuntTool::work(Collider& target, Vec2 spot, float time) {
    arrive(target);
    // This doesn't wait for the glide. The treat and attach routines begin with a pause at least
    // as long, and a changed time has to be changed there too.
    object.move(spot).in(time).ease(Ease::Linear);
}

Routine HuntTool::goHome() {
    co_await seconds(0.3f);
    flyHome();
    co_await seconds(0.3f);
    lookAtRest(true);
    // The slide out of view isn't waited for, so the caller goes on 0.6 seconds after its call,
    // while the tool still moves.
    object.moveX(750).in(0.3f).ease(Ease::Linear);
}

void AnticepticTool::touched(Collider& other) {
    if (!reaches(other, "pimple")) return;
    work(other, {-39, 296}, 0.5f);
    object.turn(80).in(1);
    start<&AnticepticTool::treat>(Ref(other.object));
}

Routine AnticepticTool::treat(Ref<Object> pimple) {
    co_await seconds(0.5f);
    sounds([](auto& bank) { bank.PlayAntiBacterial(); });
    while (droppingImg->fill < 1) {
        co_await seconds(0.05f);
        droppingImg->fill += 0.2f;
    }
    droppedImg->grow(1).in(0.5f).ease(Ease::Linear);
    co_await seconds(0.5f);
    object.turn(0).in(0.5f);
    droppingImg->fill = 0;
    pimple->hide();
    patientFeels(Patient::Happy, 2);
    co_await seconds(0.5f);
    droppedImg->fade(0).in(2).realTime();
    co_await goHome();
    maskCollideWithGerms_->laserGermParentEnable();
    maskCollideWithGerms_->joystickEnable();
}

void LaserTool::touched(Collider& other) {
    static const Vec2 spots[] = {{226, 125}, {265, 358}, {187, -226}};
    // Other bacteria under the laser are ignored until the view has found them. The test for less
    // than 1 also guards the index into spots, which starts at 0.
    if (currentBacteria < 1 || !reaches(other, "bacteria" + std::to_string(currentBacteria))) return;
    work(other, spots[currentBacteria - 1], 0.5f);
    start<&LaserTool::treat>(Ref(other.object));
}

Routine LaserTool::treat(Ref<Object> bacterium) {
    co_await seconds(0.5f);
    sounds([](auto& bank) { bank.LaserSound(true); });
    // Set before blink starts, because blink tests it first and would otherwise end at once.
    laserAnimBool = true;
    start<&LaserTool::blink>();
    co_await seconds(0.5f);
    Image& germ = bacterium->get<Image>();
    germ.picture = germ.picture.name() + "-dizzy";
    bacterium->fade(0).in(5).realTime();
    co_await seconds(2.2f);
    sounds([](auto& bank) { bank.LaserSound(false), bank.killingGermSound(); });
    laserAnimBool = false;
    // blink looks at its flag once in 0.2 seconds. This pause lets its last round end with the
    // light hidden before the tool flies home.
    co_await seconds(0.2f);
    co_await goHome();
    // The count is raised before the test, so the third germ brings on the dropper's.
    if (++bacteriaCount > 2) maskCollideWithGerms_->DropperGermEnable();
    maskCollideWithGerms_->joystickEnable();
}

Routine LaserTool::blink() {
    while (laserAnimBool) {
        co_await seconds(0.1f);
        laserLight->show();
        co_await seconds(0.1f);
        laserLight->hide();
    }
}

void DropperTool::touched(Collider& other) {
    if (!reaches(other, "dropperGerm")) return;
    work(other, {-117, 400}, 0.3f);
    start<&DropperTool::attach>();
}

Routine DropperTool::attach() {
    // A little longer than the glide of 0.3 seconds, so the dropper has arrived before it can be
    // squeezed.
    co_await seconds(0.31f);
    dropperDown = true;
    dropperImg->takesHits = true; // a tap squeezes it at once
    later<&DropperTool::dropperPointerDown>(0.6f);
}

void DropperTool::dropperPointerDown() {
    // A tap and the timer of 0.6 seconds both lead here. The first to come clears dropperDown, and
    // the other does nothing.
    if (!std::exchange(dropperDown, false)) return;
    sounds([](auto& bank) { bank.PlayAntiBacterial(); });
    drop->show();
    start<&DropperTool::squeeze>();
}

Routine DropperTool::squeeze() {
    co_await seconds(0.1f);
    drop->move({111, -236}).in(0.3f).ease(Ease::Linear);
    dropperImg->picture = dropperSprite[1];
    co_await seconds(0.3f);
    drop->hide();
    dropperImg->picture = dropperSprite[0];
    droppedImg->grow(1).in(0.5f).ease(Ease::Linear);
    co_await seconds(0.5f);
    germ->hide();
    droppedImg->fade(0).in(2).realTime();
    sounds([](auto& bank) { bank.PlayDropperSound(); });
    patientFeels(Patient::Happy, 5);
    co_await seconds(0.5f);
    co_await goHome();
    co_await seconds(0.5f);
    if (BloodParticleTesting) BloodParticleTesting->hide();
    gameManager3_->finalPopupEnable();
}
} // namespace Injection_Module
