// Where the patient gets what he needs: a lens for each eye, or the glasses that suit him.
#include "ads/ads-wrapper.h"
#include "department.h"
#include "engine/device.h"
#include "faces.h"
#include "finish.h"
#include "kit/kit.h"
#include "kit/steps.h"
#include "shell/level-end.h"

namespace Eye::Fitting {
static const std::string art = "eye/fitting/";

// Shared by both levels of the scene: it lets the patient speak, counts the lenses that sit and
// ends the level. addLenses() sets speech, addGlasses() sets popup, and each is used only in its
// own half.
class FittingRoom : public Behaviour {
public:
    Ref<Patient> patient;
    Ref<LevelCompletePopup> popup; // after the glasses
    int wellChosen = 0;            // lenses that sit
    Ref<Object> speech;

    // Each eye calls this when its right lens has finished turning. The first call only counts,
    // the second ends the level.
    void lensSits() {
        if (++wellChosen != 2) return;
        analytics("Quillix_LevelCompleted_Eye" + std::to_string(chosenLevel));
        levelComplete();
        later<&FittingRoom::darken>(1.2f); // first he looks about
    }
    void darken() { the<Curtain>()->closeAndOpen(); }
    void says(std::string words, bool glad) {
        if (glad) patient->feelFor(Patient::Happy, 1);
        // The fade-out of the words before may still be waiting, and would hide the new ones too
        // early.
        speech->stopTweens();
        (*speech)["Words"].get<Text>().words = words;
        speech->show().dissolve(1).in(0.1f);
        speech->dissolve(0).after(2.2f).in(0.3f);
    }
    void glassesChosen() {
        // Once the finish screen is up, another press on Done must not report and complete the
        // level again.
        if (popup->object.shown()) return;
        levelProgression("Completed");
        levelComplete();
        playSound("eye/good-job");
    }

    // For those who work on it: the other half of the scene, and another end.
    void everyFrame() override {
        // The level is set before leaving, because levelHere() reads it when the scene opens anew
        // and picks the half by it.
        for (auto [key, level] : {std::pair{Key::A, 7}, {Key::S, 8}})
            if (pointer().developerKey(key)) chosenLevel = level, leaveFor("GamePlay4", {});
        if (pointer().developerKey(Key::D)) levelProgression("Home"), levelComplete();
    }

    // The place of an eye in the scene, and how far apart both are.
    Vec2 eye(const char* side) const {
        // The point is marked in the picture of the eyes and goes through the patient's own
        // transform. So patient must be set, and a result is out of date once he is moved or
        // scaled.
        return patient->object.local() * patient->object["eyes"].get<Image>().picture.point(side);
    }
    Vec2 betweenEyes() const { return (eye("left") + eye("right")) / 2; }
};

// ---- The lenses

constexpr int lenses = 8;

// What he sees through a lens that is so far from the one he needs.
static Picture view(int away) { return art + (away ? "blurred-" + std::to_string(away) : "sharp"); }

// One of the patient's eyes. It shows the lens that is tried: the nearer its number, the sharper is what he sees, and he says so.
class EyeWithLens : public Behaviour {
public:
    Ref<FittingRoom> room;
    Ref<Object> test, tick;
    int needed = randomInt(1, lenses + 1);
    // Lens numbers from 1 to 8 differ by 7 at most, so with 8 at the start the first lens tried
    // counts as nearer.
    int away = lenses; // the last lens from the one he needs

    // Gives the distance from the needed lens, 0 for the right one. If 5 is needed, lens 3 gives
    // 2, then lens 4 gives 1 and is "a bit better", then lens 7 gives 2 and is "worse".
    int looksThrough(int number) {
        int before = std::exchange(away, std::abs(number - needed));
        playSound("eye/lens-attached");
        test->get<Image>().picture = view(away);
        // A verdict on the lens before may still be waiting its 0.6 seconds, and would speak over
        // this one. The room is shared, so this holds for the other eye's verdict too.
        room->cancel<&FittingRoom::says>();
        if (!away) return room->says("Now I see it!", true), away;
        room->patient->feelFor(Patient::Pain, 0.6f); // first he has to look
        room->later<&FittingRoom::says>(0.6f,
                                        away < before   ? "A bit better."
                                        : away > before ? "Worse!"
                                                        : "The same.",
                                        away < before);
        playSound("eye/pop-out");
        return away;
    }
    // Call it after looksThrough(), whose result in away decides whether the lens stays on the eye
    // or fades.
    void wears(int number) {
        object.get<Image>().show("eye/lenses/" + std::to_string(number) + "/lens");
        // A wrong lens fades to 0 at its end. The fade is stopped before the lens is made visible,
        // or it would go on and hide the new one.
        object.stopTweens();
        object.alpha = 1;
        stop<&EyeWithLens::turnAbout>();
        start<&EyeWithLens::turnAbout>(away == 0);
    }

private:
    // The turning takes 0.3 + 2 * 0.6 = 1.5 seconds. A wrong lens then fades; the right one swells
    // and shrinks for 0.6 more, and only then is it ticked and counted.
    Routine turnAbout(bool right) {
        object.grow(1).in(0);
        co_await seconds(0.3f);
        for (float angle : {90.0f, -90.0f}) {
            object.turn(angle).in(0.6f);
            co_await seconds(0.6f);
        }
        if (!right) {
            object.dissolve(0).in(0.3f); // it lies in the tray again
            co_return;
        }
        for (float size : {1.3f, 1.0f}) {
            object.grow(size).in(0.3f);
            co_await seconds(0.3f);
        }
        tick->show();
        room->lensSits();
    }
};

// All lenses can be tried again and again. What an eye saw through one is shown beside it, on that side. The hint shows how
// to try one; from then on he compares, and only who rests is led to the next one that was not tried yet, page by page.
class LensInTray : public AnyToolStep {
public:
    // Where the strip stands for each page. addLenses() places the lenses by the same numbers with
    // the sign turned, so both must change together.
    static constexpr float pages[] = {634, -125, -850};
    static constexpr int perPage = 3;
    std::vector<Ref<EyeWithLens>> eyes;
    Ref<Object> strip, left, right;
    // The page that is open, from 1 to 3.
    int count = 1;
    double touched = 0;

    LensInTray() { wish.shown.quiet = true; }
    Routine byHand() override {
        size_t eye = size_t(at);
        // The number of a lens is its place among the tools plus one, so tools must keep the order
        // in which addLenses() filled it.
        int lens = int(std::ranges::find(tools, tool) - tools.begin()) + 1;
        if (int away = eyes[eye]->looksThrough(lens)) {
            seenThrough(*tool, eye).show().get<Image>().picture = view(away);
            while (isHeld()) co_await nextStep();
            if (hand().holds()) co_return; // he goes on with it
        } else {
            for (auto& lens : tools) seenThrough(*lens, eye).hide(); // the other eye may need any of them
            playUnlessPlaying("tool-drop"), tool->start<&Tool::goHome>();
            setTreated(eye);
        }
        // The right lens comes here, and also a wrong one that was let go at the eye: that one
        // turns as well, and then fades.
        eyes[eye]->wears(lens);
    }
    void showTargets() override {
        AnyToolStep::showTargets();
        // The hint at a page arrow is taken back first. It is asked for again below only if the
        // next lens lies on another page.
        press.end();
        if (!itsTurn()) return;
        size_t eye = open(0) ? 0 : 1;
        // It holds eye by reference. When the line below changes the eye, the search further down
        // asks about that one.
        auto isNew = [&](const Ref<Tool>& lens) { return !seenThrough(*lens, eye).shown(); };
        // A lens in the hand that the left eye has already tried is led to the right eye, if that
        // one is still open.
        if (tool && tool->inHand() && open(1) && !isNew(tool)) eye = 1;
        wish.shown.sign = targets[eye].object;
        constexpr double compares = 7; // seconds
        double now = game().now(Clock::Game);
        if (pointer().down || pointer().wentUp) touched = now;
        // Before the first touch touched is 0 and the hint may speak. After a touch at second 20
        // it keeps quiet until second 27, and a finger that stays down puts this off.
        wish.shown.quiet = touched > 0 && now - touched < compares;
        if (wish.shown.quiet) return;
        // The lens an eye needs is never marked as tried, so an open eye still has that one to be
        // found. The lines below rely on it.
        auto next = std::ranges::find_if(tools, isNew);
        wish.tools = tools;
        // The next lens comes first in wish.tools only; the order of tools itself is left alone
        // for byHand().
        std::swap(wish.tools.front(), wish.tools[size_t(next - tools.begin())]);
        // Lens 7 has index 6 and lies on page 6 / 3 + 1 = 3. From page 1 the hint asks for the
        // right arrow, and once more on page 2.
        int page = int(next - tools.begin()) / perPage + 1;
        if (page != count) press.places = {page < count ? left : right}, press.ask();
    }
    // These small pictures are also the memory of what was tried: one that is shown means that
    // this eye has looked through this lens.
    static Object& seenThrough(const Tool& lens, size_t eye) { return (*lens.rest)[eye == 0 ? "left" : "right"]; }

    void pageOn() { turn(1); }
    void pageBack() { turn(-1); }
    void turn(int by) {
        // The clamp keeps the index into pages within its three entries.
        count = std::clamp(count + by, 1, 3);
        strip->moveX(pages[count - 1]).in(0.8f);
        left->show(count > 1), right->show(count < 3);
        // On the new page the hint may have to point at a lens instead of an arrow.
        showTargets();
    }
};

// Builds the level of the lenses: for each eye a thought and a worn lens, then the speech bubble,
// the tray with its three pages, and the step that joins them. The patient must already be in his
// place.
static void addLenses(Scene& scene) {
    auto& manager = *the<FittingRoom>();
    manager.patient->feel(Patient::Doubtful); // he sees little
    static const struct {
        const char *side, *eye, *tick;
        float testAt;
    } eyes[] = {{"left", "LeftLense", "LeftTick", -275}, {"right", "RightLense", "RightTick", 275}};
    std::vector<Ref<EyeWithLens>> both;
    Spots spots;
    for (auto& one : eyes) {
        Object& test = scene.image("Test", view(lenses)).at(one.testAt, 410);
        test.image("Thought", art + "thought").at(0, -112);
        Object& tick = test.image(one.tick, "kit/tick").at(72, -34).hidden();
        Object& lens = scene.child("Worn").picture({}).at(manager.eye(one.side));
        both.push_back(
            lens.add<EyeWithLens>([&](EyeWithLens& made) { made.room = manager, made.test = test, made.tick = tick; }));
        // Spots and eyes are filled in the same order, since LensInTray uses one index for both: 0
        // is left, 1 is right.
        spots.push_back({.at = lens.position, .name = one.eye, .area = {104, 104}});
    }

    Object& speech = scene.child("Says").at(110, -270).hidden();
    speech.image("Bubble", "kit/speech").scaled(0.7f, -0.62f); // his mouth is above
    addText(speech, "Words", "", 46, {300, 70}).at(0, -16);
    manager.speech = speech;

    Tray& tray = addShelf(scene, "kit/tray", {0, -600}, lenses);
    Object& strip = tray.object.child("InnerPanel").at(LensInTray::pages[0], 20);
    std::vector<Ref<Tool>> all;
    for (int i = 0; i < lenses; i++) {
        int page = i / LensInTray::perPage, place = i % LensInTray::perPage;
        float middle = page < 2 ? 0 : 0.5f; // the last page has only two
        std::string number = std::to_string(i + 1);
        Tool& lens = addTool(tray, "Lens" + number, {.held = "eye/lenses/" + number + "/lens"});
        lens.calm = true;
        lens.object.moveTo(strip);
        // Lens 8 is at place 1 of the last page: 850 + (1 - 1 + 0.5) * 182 = 941. With the strip
        // at -850 it appears at 91, and lens 7 at -91. The same point is kept as its home in the
        // strip.
        lens.object.at(lens.home = {-LensInTray::pages[page] + (float(place) - 1 + middle) * 182, 0});
        lens.livesIn = strip;
        for (auto& [side, x] : {std::pair{"left", -58.0f}, {"right", 58.0f}}) {
            lens.rest->image(side, view(lenses)).at(x, -40).scaled(0.36f).hidden();
        }
        all.push_back(lens);
    }
    treat(scene, tray,
          {stepByHand<LensInTray>("Lenses", spots, [&](LensInTray& step) {
               auto arrow = [&](const char* name, const char* icon, float x, Action action) {
                   return Ref<Object>(addRoundButton(tray.object, name, "blue", icon, std::move(action)).at(x, 12).scaled(0.95f));
               };
               step.left = arrow("LensesBefore", "back", -328, calling<&LensInTray::pageBack>(step));
               step.right = arrow("LensesNext", "next", 328, calling<&LensInTray::pageOn>(step));
               // The tray opens on page 1, from which there is no way back.
               step.left->hide();
               step.strip = strip, step.tools = all, step.eyes = both;
           }).done(lastMove)});
}

// ---- The glasses

class Glasses : public Behaviour {
public:
    Ref<Object> worn, done; // what he wears, and the button that ends it all
    Ref<Picker> tray;
    float size = 1;

    void wear(int number) {
        worn->get<Image>().show(art + "glasses-" + std::to_string(number));
        worn->at(-794, -364).scaled(0).show();
        playSound("tool-done");
        worn->grow(size);
        // The holder stands 75 below the middle between the eyes, so this point is that middle.
        worn->move({0, 75});
        patientFeels(Patient::Relieved);
        if (!done->shown()) later<&Glasses::showDone>(1);
    }
    void showDone() {
        // Two choices within a second call this twice. Without the check the button would shrink
        // to nothing and grow again.
        if (!done->shown()) done->show().scaled(0).grow(1).in(0.3f).ease(Ease::OutBack);
    }

    // Pairs 1 to 7 are open from the start and have no key; pair 8 is kept as "glasses_8".
    static std::string key(int number) { return number < 8 ? "" : "glasses_" + std::to_string(number); }
    static bool isOpen(int number) { return number < 8 || store().getBool(key(number)); }
    void unlock(int number) {
        // Stored before the tray is refreshed, because isOpen() reads it from the store.
        store().setBool(key(number), true);
        tray->refresh();
    }
};

constexpr float trayTop = -390; // canvas units

static void addGlasses(Scene& scene) {
    auto& manager = *the<FittingRoom>();
    auto& glasses = scene.child("Glasses").at(manager.betweenEyes() - Vec2{0, 75}).add<Glasses>();
    // Fits the glasses to the face: eyes 224 apart give size 1, eyes 280 apart give 1.25.
    glasses.size = distance(manager.eye("left"), manager.eye("right")) / 224;
    glasses.worn = glasses.object.child("Worn").picture({}).hidden();

    std::vector<Choice> pairs;
    for (int number = 1; number <= 10; number++)
        pairs.push_back(
            {.name = "Glasses" + std::to_string(number),
             .look = [number](Object& button) { button.image("Pair", art + "glasses-" + std::to_string(number)).scaled(0.35f); },
             .choose = calling<&Glasses::wear>(glasses, number),
             .isOpen = [number] { return Glasses::isOpen(number); },
             .lock = "kit/video",
             .whenClosed =
                 [&glasses, number] {
                     // The tray is handed to glasses only further down, when the picker exists.
                     // This runs at a press, so it finds it.
                     Tween((*glasses.tray->buttons[size_t(number - 1)])["Padlock"], Tween::PunchTurn, {25, 0}).in(0.5f);
                     the<AdsWrapper>()->ShowRewardedAd(calling<&Glasses::unlock>(glasses, number));
                 }});
    Picker& tray = addPicker(scene, "GlassesTray", std::move(pairs),
                             {.button = art + "place",
                              .columns = 5,
                              .rows = 2,
                              .gap = {154, 124},
                              .lockAt = {66, -34},
                              .scale = 0.8f,
                              .pointsOut = false});
    tray.object.at(0, -540);
    for (size_t i = 0; i < tray.buttons.size(); i++) {
        Object& button = *tray.buttons[i];
        button["Lock"].image("Shade", "kit/round-blue").at(66, -34).scaled(0.55f).toBack();
        auto finger = [] { return pointer().worldPosition(); };
        auto& pull = button.get<Touchable>(); // who brings them to the face has chosen them, too
        // Otherwise the pulled pair could pass beneath the buttons that are drawn later.
        pull.onDragStart += [&button] { button.toFront(); };
        pull.onDrag += [&button, finger] { button["Pair"].setWorldPosition(finger()); };
        pull.onDragEnd += [&button, &tray, finger, i] {
            // The picture returns to its button in either case; the pair on the face is an object
            // of its own.
            button["Pair"].at(0, 0);
            // Above the tray, letting go counts as a press on the same button; lower down nothing
            // is chosen. The finger is in world units, so the edge is converted first.
            if (finger().y > trayTop * canvasUnit) tray.press(i);
        };
    }
    glasses.tray = tray;

    manager.popup = addEyeFinish();
    AfterLevel::played->popup = manager.popup->object;
    glasses.done =
        addButton(scene, "Done", "kit/button-green", "Done", calling<&FittingRoom::glassesChosen>(manager)).at(0, -310).hidden();
    hint().tap(tray.buttons[0]);
}

const EyeLevel lensLevel({.number = 7, .scene = "GamePlay4", .task = "Find the right lens for each eye!", .add = addLenses});
const EyeLevel glassesLevel({.number = 8, .scene = "GamePlay4", .task = "Choose glasses for your patient!", .add = addGlasses});

const SceneEntry fitting("GamePlay4", [](Scene& scene) {
    // Read before playEyeLevel() writes the level. If another scene's level was still chosen, this
    // gives the first row found for this scene, and the next line makes it the chosen one.
    const EyeRow& level = levelHere();
    playEyeLevel(level.number);
    addBackground(scene, "rooms/clinic-close");
    addText(scene, "Description", level.task, 46, {480, 120}).at(20, 635);

    auto& manager = scene.add<FittingRoom>();
    Patient& patient = addEyePatient(scene);
    manager.patient = patient;
    patient.object.scaled(1.75f);
    // He is scaled first, since betweenEyes() measures the scaled face. This brings the middle
    // between his eyes to (0, 130).
    patient.object.position = Vec2{0, 130} - manager.betweenEyes();
    scene.image("Shelf", art + "shelf").at(0, -545);
    // Only now, because both halves place their things by the eyes of the patient where he finally
    // stands.
    level.add(scene);
    furnishLevel(scene);
});
} // namespace Eye::Fitting
