// Level 2: the patient's eyes, each large in a round glass. The player steers a cross onto each pupil, step by step.
#include "department.h"
#include "faces.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "shell/level-end.h"

namespace Eye {
// Four arrows that move a marker as long as one is held. A short press moves it one step.
class ButtonPad : public Behaviour {
public:
    enum Way { Left, Right, Top, Bottom };
    static constexpr float oneStep = 5, close = 25, pause = 0.1f, reach = 140;

    Event moved, arrived; // the marker
    Ref<Object> plus, goal, arrows[4];
    bool canMove = false;
    int presses = 0;

    void press(Way way) {
        canMove = true;
        start<&ButtonPad::hold>(way, ++presses);
    }
    void release() {
        canMove = false;
        moved();
    }
    bool isThere() const { return distance(plus->position, goal->position) < 0.01f; }

    // The arrow for the longer way to the target. While one is held it stays the same until its way is done.
    const Ref<Object>& next() {
        Vec2 way = goal->position - plus->position;
        if (!canMove || (sideways ? way.x : way.y) == 0) sideways = std::abs(way.x) >= std::abs(way.y);
        if (sideways) return arrows[way.x < 0 ? Left : Right];
        return arrows[way.y > 0 ? Top : Bottom];
    }

    // The target shines above and below when the column is right, and at its sides when the row is.
    void light() {
        Vec2 way = goal->position - plus->position;
        (*goal)["Upright"].show(way.x == 0);
        (*goal)["Crossbar"].show(way.y == 0);
    }

private:
    bool sideways = true;

    Routine hold(Way way, int press) {
        static constexpr Vec2 steps[] = {{-oneStep, 0}, {oneStep, 0}, {0, oneStep}, {0, -oneStep}};
        do {
            co_await seconds(pause);
            if (isThere()) co_return;
            Vec2 to = plus->position + steps[way];
            plus->position = {std::clamp(to.x, -reach, reach), std::clamp(to.y, -reach, reach)};
            Vec2 off = goal->position - plus->position;
            if (std::max(std::abs(off.x), std::abs(off.y)) <= close) plus->position = goal->position; // it snaps in
            light();
            check();
            Vec2 rest = goal->position - plus->position;
            if ((way == Left || way == Right ? rest.x : rest.y) == 0)
                co_return; // the column or the row is right: on with another arrow
        } while (canMove && press == presses);
    }
    void check() {
        if (isThere()) {
            later<&ButtonPad::pulse>(0.5f);
            playSound("eye/pad-match");
            arrived();
        }
        moved();
    }
    void pulse() { swell(*plus, 1.5f, 0.4f); }
};

class EyeTest : public Behaviour {
public:
    std::vector<Ref<ButtonPad>> pads;
    Ref<Object> question;
    int arrivedCount = 0;

    void pointTheWay() {
        for (auto& pad : pads)
            if (!pad->isThere()) return hint().tap(pad->next(), Hint::Hold);
        hint().off();
    }
    void plusArrived() {
        if (++arrivedCount != int(pads.size())) return;
        lastMove();
        patientFeels(Patient::Happy);
        start<&EyeTest::finish>();
    }
    void begin() {
        question->hide();
        pointTheWay();
    }
    void goToBoards() { leaveFor("GamePlay3", {}, curtainFalls()); }

private:
    Routine finish() {
        co_await seconds(2);
        playSound("eye/good-job");
        co_await seconds(0.1f);
        levelComplete();
    }
};

// A glass with an eye, and on it the target and the cross.
static ButtonPad& addPad(Scene& scene, EyeTest& manager, const std::string& name, float x, Vec2 from) {
    Object& screen = scene.image(name + "Glass", "eye/glasses/" + patientOfLevel() + (x < 0 ? "/left" : "/right")).at(x, -20);
    screen.image("Rim", "eye/test/rim");
    Object& target = screen.image("Target", "eye/test/cross");
    target.image("Upright", "eye/test/upright");
    target.image("Crossbar", "eye/test/crossbar");
    addPulse(target, 1.15f);
    Object& plus = screen.image("Plus" + name, "eye/test/plus").at(from);

    Object& place = scene.image(name + "Pad", "eye/test/pad").at(x, -400);
    ButtonPad& pad = place.add<ButtonPad>([&](ButtonPad& made) {
        made.plus = plus, made.goal = target;
        made.arrived += calling<&EyeTest::plusArrived>(manager);
        made.moved += calling<&EyeTest::pointTheWay>(manager);
    });
    static const struct {
        std::string name, arrow;
        Vec2 at;
    } arrows[] = {
        {"Left", "left", {-112, 0}}, {"Right", "right", {112, 0}}, {"Top", "top", {0, 112}}, {"Bottom", "bottom", {0, -112}}};
    for (int way = 0; way < 4; way++) {
        Object& button = place.image(name + arrows[way].name, "eye/test/arrow-button").at(arrows[way].at);
        button.image("Arrow", "eye/test/arrow-" + arrows[way].arrow);
        button.add<Button>();
        auto& touch = button.add<Touchable>();
        touch.onPress += calling<&ButtonPad::press>(pad, ButtonPad::Way(way));
        touch.onRelease += calling<&ButtonPad::release>(pad);
        pad.arrows[way] = button;
    }
    pad.light();
    return pad;
}

// Whoever comes back with clean eyes may go on to the boards instead.
static Object& addAfterSurgeryPopup(Scene& scene, EyeTest& manager) {
    Popup popup = addPopup(scene, "AfterSurgery", "kit/panel-small", "The eyes are clean!");
    bool boards = levelKeys.isOpen(4);
    addText(popup.panel, "Words", boards ? "What comes next?" : "Now let's test them.", 42, {480, 60}).at(0, 15);
    addButton(popup.panel, "Test", "kit/button-green", "Eye test", calling<&EyeTest::begin>(manager))
        .at(boards ? 130 : 0, -105)
        .scaled(0.9f);
    if (boards)
        addButton(popup.panel, "Boards", "kit/button-blue", "Exercises", calling<&EyeTest::goToBoards>(manager))
            .at(-130, -105)
            .scaled(0.9f);
    return popup.whole;
}

const EyeLevel testLevel({.number = 2, .scene = "GamePlay1"});
const SceneEntry eyeTest("GamePlay1", [](Scene& scene) {
    playEyeLevel(2);
    addBackground(scene, "rooms/clinic");
    Patient& patient = addEyePatient(scene);
    patient.pose("upright");
    patient.object.scaled(0.95f).at(Vec2{0, 310} - patient.point("mouth") * 0.95f);
    scene.image("Console", "eye/test/console").at(0, -278);

    auto& manager = scene.add<EyeTest>();
    manager.pads = {addPad(scene, manager, "Left", -192, {-85, 60}), addPad(scene, manager, "Right", 192, {70, -75})};
    furnishLevel(scene);
    manager.question = addAfterSurgeryPopup(scene, manager);

    if (store().getBool(Keys::eyesInfected)) {
        patient.feel(Patient::Sad);
        manager.later<&EyeTest::pointTheWay>(1);
    } else {
        patient.feel(Patient::Happy);
        openPopup(*manager.question);
        playSound("popup-woosh");
    }
});
} // namespace Eye
