/*
 * Leads the player through the blood-group test, from drawing the blood to the microscope. The
 * manager picks a result, exchanges the bottle for the tubes and shows the card after the third
 * drop. The syringe is steered by flags: touched() starts a routine that brings it into place,
 * drag and tap work only while their flags are set, and a closing routine clears them and sends
 * the syringe home. testTubeExistBool decides whether the blood goes into the tubes or onto the
 * slide, which is then carried to the microscope.
 */
#include "blood-test.h"
#include "kit/patient.h"

namespace Injection_Module {
// ---- The test

void GameManagerScript::firstFrame() {
    struct Result {
        int num1, num2;
        const char* group;
    };
    // The first row has the results with one reacting tube, the second those with two; -1 stands
    // for no second tube.
    static const Result results[2][3] = {{{0, -1, "A+"}, {1, -1, "B+"}, {2, -1, "AB+"}},
                                         {{0, 2, "B-"}, {0, 1, "O+"}, {1, 2, "A-"}}};
    // Both draws rely on randomInt leaving out its upper bound: 1 or 2 for the row, 0 to 2 for the
    // column. A 3 in either would read past the table.
    totalBloodResult = randomInt(1, 3);
    const Result& result = results[totalBloodResult - 1][randomInt(0, 3)];
    num1 = result.num1, num2 = result.num2, bloodTypeText = result.group;
    start<&GameManagerScript::open>();
}

Routine GameManagerScript::open() {
    co_await seconds(1);
    bloodTestTube1->moveX(-20).in(0.5f).ease(Ease::InBack);
    co_await seconds(0.3f);
    injectionParent->moveX(-10).in(1).ease(Ease::InBack);
    co_await seconds(1.2f);
    handhint->show();
}

Routine GameManagerScript::swapBottleAndTubes() {
    bloodTestTube1->moveX(-850).in(0.5f).ease(Ease::InBack);
    co_await seconds(0.5f);
    bloodTestTubes->moveX(0).in(0.5f).ease(Ease::InBack);
    co_await seconds(0.5f);
    sounds([](auto& bank) { bank.PlayBubbleSound(true); });
    // The syringe has been locked since fillingDone() and is freed only here, when the tubes have
    // arrived.
    movingInjection->canMoveEnable();
    hint3->show();
}

// The argument is ignored, because firstFrame() has already settled which tubes react.
void GameManagerScript::bloodShowInTube(int) {
    for (int tube : {num1, num2}) {
        if (tube < 0) continue;
        Object& reaction = *bloodShow.at(size_t(tube));
        // Made invisible before show(), or the reaction would flash up in full before it fades in.
        reaction.get<Image>().opacity = 0;
        reaction.show();
        reaction.fade(1).in(5).realTime();
    }
    FinalPopupShow();
}

Routine GameManagerScript::showResult() {
    sounds([](auto& bank) { bank.PlayThermometerSlide(); });
    Timer->show();
    co_await seconds(0.5f);
    needleTweenRotate_->playForward();
    co_await seconds(0.7f);
    sounds([](auto& bank) { bank.PlayTempAlert(); });
    co_await seconds(0.9f);
    Timer->get<PositionTween>().playReverse();
    sounds([](auto& bank) { bank.PlayThermometerSlide(); });
    co_await seconds(0.6f);
    sounds([](auto& bank) { bank.PlayBubbleSound(false); });
    showIf(bubbleParticles, false);
    // A num2 of -1 matches no spot, since the count starts at 0.
    for (int tube = 0; tube < int(resultSpots.size()); tube++)
        if (tube == num1 || tube == num2) resultSpots[size_t(tube)]->picture = clottedSpot;
    bloodText->words = "your blood group is " + bloodTypeText +
                       " and your patients’ have diagnosed with lethal virus in his blood cells,inject medicine to him.";
    sounds([](auto& bank) { bank.PlayPopUp(); });
    finalPopup->show();
}

// ---- The syringe

void InjectionTool::canMoveEnable() {
    canMove = true;
    toolRaycast->takesHits = true;
    // The plunger gives up its touches so that a drag takes hold of the whole syringe;
    // intoBottle() and overTarget() hand them back.
    plunger->takesHits = false;
}

void InjectionTool::pickedUp() {
    // On the way to the tubes hint3 shows while the syringe is carried; for the slide it is the
    // other way round, and backInTray() shows it.
    if (!toolUseFirst) showIf(hint3, testTubeExistBool);
}

void InjectionTool::backInTray() {
    if (toolUseFirst) showIf(hint);
    else showIf(hint3, !testTubeExistBool);
    lookAtRest(true);
}

// toolUseFirst divides the targets: while it is set only the bottle counts, and once fillingDone()
// has cleared it only the glass and the tubes do.
void InjectionTool::touched(Collider& other) {
    static const char* const tubes[] = {"fluid1", "fluid2", "fluid3"};
    static const Vec2 places[] = {{-126, 535}, {8, 535}, {138, 535}};
    if (toolUseFirst && reaches(other, "TestTube")) {
        arrive(other);
        object.moveTo(*workParent);
        start<&InjectionTool::intoBottle>(Vec2{0, 566});
    } else if (toolUseFirst && reaches(other, "StandBottle")) {
        arrive(other);
        object.toBack();
        start<&InjectionTool::intoBottle>(Vec2{-85, 460});
    } else if (!toolUseFirst && reaches(other, "glass")) {
        arrive(other);
        injectionHandleBool = injectionInsertBool = true;
        object.toFront();
        start<&InjectionTool::overTarget>(Vec2{-194, 207});
    }
    for (int tube = 0; tube < 3; tube++) {
        // isInTesting stays set until the tap in pointerDownDrop(), so brushing against a
        // neighbouring tube cannot start a second approach and overwrite BloodTubeNo.
        if (isInTesting || toolUseFirst || !reaches(other, tubes[tube])) continue;
        isInTesting = true;
        arrive(other);
        object.moveTo(*workParent);
        object.toBack();
        BloodTubeNo = tube;
        showIf(tubehints.at(size_t(tube)), false);
        showIf(hint3, false);
        start<&InjectionTool::overTarget>(places[tube]);
        return;
    }
}

Routine InjectionTool::intoBottle(Vec2 place) {
    injectionfillBool = true;
    object.move(place).in(1);
    object.turn(180).in(1);
    co_await seconds(1);
    showIf(hint2);
    for (float size : {1.3f, 1.0f}) {
        object.grow(size).in(0.15f).ease(Ease::Linear);
        co_await seconds(0.13f);
    }
    object.toBack();
    // fillingDrag() does nothing before this is set, so no blood can be drawn until the syringe is
    // in the bottle.
    injectionHandleBool = true;
    plunger->takesHits = true;
}

Routine InjectionTool::overTarget(Vec2 place) {
    object.move(place).in(0.5f);
    object.turn(180).in(0.5f);
    plunger->takesHits = true;
    co_await seconds(0.6f);
    showIf(hint4);
    // Over a tube a tap may now let the drop fall; over the slide this stays false and only the
    // plunger works. The wait of 0.6 seconds outlasts the move of 0.5, so a tap on the way does
    // nothing.
    bloodDropBool = testTubeExistBool;
}

void InjectionTool::fillingDrag() {
    if (!injectionHandleBool) return;
    // A reference, so the tests after movePlunger() read the present height. The finger gives only
    // the direction, as the step is SpeedOfWork however far it went. Filling ends at -58 and
    // squirting at 40; there the outer condition no longer holds, so a further drag does not start
    // the closing routine again.
    float& height = injectionHandle->position.y;
    float finger = pointer().position.y - lastTouchPosition.y;
    if (injectionfillBool && height > -58 && finger > 0) {
        sounds([](auto& bank) { bank.PlayInjFill(); });
        movePlunger(-SpeedOfWork);
        if (bloodInTestTube && bloodInTestTube->fill < 1)
            bloodInTestTube->fill -= SpeedOfWork - 1.2f + 0.002f;
        if (height <= -58) start<&InjectionTool::fillingDone>();
    } else if (injectionInsertBool && height < 40 && finger < 0) {
        sounds([](auto& bank) { bank.injectionBottleSound(); });
        movePlunger(SpeedOfWork);
        bloodInGlass->scale += {0.01f, 0.01f};
        if (height >= 40) start<&InjectionTool::squirtingDone>();
    }
    lastTouchPosition = pointer().position;
}

Routine InjectionTool::fillingDone() {
    // Cleared before the first wait, so a finger that is still dragging has no more effect. From
    // here on touched() looks for the tubes or the glass.
    injectionfillBool = injectionHandleBool = toolUseFirst = false;
    showIf(hint2, false);
    object.toFront();
    co_await seconds(0.5f);
    object.turn(90).in(1);
    co_await seconds(0.1f);
    lookAtRest(true);
    flyHome();
    plunger->takesHits = false;
    if (testTubeExistBool) {
        gameManager_->bloodFillingDone();
    } else {
        showIf(hint3);
        canMoveEnable();
        glass->enable();
    }
}

void InjectionTool::pointerDownDrop() {
    // The exchange clears the flag as it reads it, so one approach gives one drop however often
    // the player taps.
    if (!std::exchange(bloodDropBool, false)) return;
    isInTesting = false;
    sounds([](auto& bank) { bank.PlayInjDrop(); });
    showIf(hint4, false);
    start<&InjectionTool::dropInto>(BloodTubeNo);
}

Routine InjectionTool::dropInto(int tube) {
    Ref<Object> drop = bloodDrop.at(size_t(tube)), mixed = bloodmix.at(size_t(tube));
    injectionHandle->moveY(injectionHandle->position.y + 20).in(0.5f).ease(Ease::Linear);
    // A drop lowers the fluid's scale by 0.15, so the three of them take 0.45.
    fluidFill->grow({fluidFill->scale.x, fluidFill->scale.y - 0.15f}).in(0.5f).ease(Ease::Linear);
    drop->grow(1).in(0.3f).ease(Ease::Linear);
    co_await seconds(0.5f);
    drop->moveY(-36).in(0.5f).ease(Ease::Linear);
    co_await seconds(0.5f);
    object.turn(90).in(1);
    drop->fade(0).in(0.7f).realTime();
    object.moveTo(*stationaryParent);
    object.move(stationartyPos).in(0.3f).ease(Ease::Linear);
    mixed->get<Image>().opacity = 0;
    mixed->show();
    co_await seconds(0.5f);
    lookAtRest(true);
    mixed->fade(1).in(2.5f).realTime();
    co_await seconds(0.7f);
    // Counts finished drops: after the first and second the syringe is freed for another, and the
    // third starts the reactions instead.
    if (++count > 2) {
        gameManager_->bloodShowInTube(tube);
    } else {
        canMoveEnable();
        showIf(hint3);
    }
}

Routine InjectionTool::squirtingDone() {
    showIf(hint4, false);
    injectionInsertBool = injectionHandleBool = false;
    object.toFront();
    co_await seconds(0.5f);
    object.turn(90).in(0.3f);
    co_await seconds(0.3f);
    lookAtRest(true);
    flyHome();
    plunger->takesHits = false;
    // The syringe itself is not freed again; the slide is the next thing to be moved.
    nextSlide->canMoveEnable();
    showIf(nextToolHint);
}

// ---- Slide and microscope

void bloodSampleGlassTool::canMoveEnable() {
    canMove = true;
    toolRaycast->takesHits = true;
}

void bloodSampleGlassTool::touched(Collider& other) {
    if (!reaches(other, "machineGlass")) return;
    sounds([](auto& bank) { bank.PlayGlassPlate(); });
    arrive(other);
    showIf(particles);
    for (auto& part : object.children) part->hide(); // from now on it is seen as a part of the microscope
    other.object.get<Image>().enable();
    start<&bloodSampleGlassTool::look>();
}

Routine bloodSampleGlassTool::look() {
    co_await seconds(1);
    BloodParticlesPanel->show();
}

void CellsMove::firstFrame() {
    struct Path {
        const char* cell;
        Vec2 goal;
        float time;
    };
    static const Path paths[] = {{"whiteCell1", {108, -58}, 7},  {"whiteCell2", {-97, -84}, 10},
                                 {"whiteCell3", {-103, 315}, 8}, {"RedCell1", {-174, -214}, 9},
                                 {"RedCell2", {87, -63}, 5},     {"RedCell3", {159, 197}, 10},
                                 {"RedCell4", {-220, -418}, 3},  {"RedCell5", {216, -329}, 13},
                                 {"RedCell6", {-246, 53}, 11}};
    // A cell that is not found is skipped. The times differ between 3 and 13 seconds, so the cells
    // do not drift in step.
    for (const Path& path : paths)
        if (auto cell = findObject(path.cell))
            cell->move(path.goal).in(path.time).ease(Ease::Linear).loop(Loop::PingPong);
}

void OncollionOpen::touched(Collider& other) {
    if (!other.named("InfectedCell")) return;
    // The lens is stopped first, so that the player's finger does not work against the move that
    // follows.
    movehole_->canMove = false;
    object.move({108, 268}).in(0.3f).ease(Ease::Linear);
    BackButton_->show();
    patientFeels(Patient::Happy, 3);
}
} // namespace Injection_Module
