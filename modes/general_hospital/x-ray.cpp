// The X-ray room: there is always a new patient, and somewhere in him a bone is broken. The player finds it with a scanner.
#include "ads/ads-wrapper.h"
#include "department.h"
#include "engine/device.h"
#include "kit/decorations.h"
#include "kit/effects.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/patient.h"
#include "kit/hint.h"
#include "shell/finish-popup.h"
#include "kit/sounds.h"

namespace GeneralHospital_Module {
static const std::string xRayArt = "general_hospital/x-ray/";
static const std::vector<std::string> faces{"boy", "woman", "grandpa", "girl", "man", "lady", "teen"}, pyjamas{"mint", "rose", "sky"};

// What was picked lately, so that it doesn't come again at once.
struct PersistantList {
    std::vector<int> uniqueRandomNumbers, uniqueRandomCharacterNumbers;

    static int pick(std::vector<int>& recent, size_t most, int choices) {
        if (recent.size() > most) recent.clear();
        int picked;
        do picked = randomInt(0, choices);
        while (std::ranges::count(recent, picked));
        recent.push_back(picked);
        return picked;
    }
};
static Static<PersistantList> recentPicks;

// ---- The scanner

// Follows the finger wherever that comes down, a little above it.
class XRayScannerMovement : public Behaviour {
public:
    static constexpr Vec2 offset{0, 130};
    Ref<Object> fault; // not seen before the scanner moves

    void dragStarted() override {} // it may be pressed itself
    void everyFrame() override {
        Pointer& finger = pointer();
        if (finger.wentDown) { // a press on a button is not meant for it
            Object* hit = finger.hitAt(finger.position).object.get();
            follows = !hit || hit->isUnder(object);
        }
        follows = follows && finger.down && game().timeScale == 1;
        bool held = finger.hand.get() == &object;
        if (follows) {
            if (!held) finger.take(object), fault->alpha = 1;
            object.get<Collider>().enable(); // where it waits at first, it finds nothing
            finger.carry(offset);
        } else if (held) {
            finger.letGo();
        }
        object.setWorldPosition(withinView(object.worldPosition()));
    }

private:
    bool follows = false;
};

// Knows where the break is, and finds it when the scanner rests there long enough.
class XRayScannerMechanics : public Behaviour {
public:
    static inline const std::string HospitalSurgery = "HospitalSurgery";
    static inline Static<bool> GenralHospital; // the break is one of the first set
    static constexpr int availableSurgeries = 8;

    Ref<ProgressBar> faultFoundedSlider;
    Ref<Object> faultSp;
    std::vector<Vec2> faultPos, faultPos_HospitalSugery;
    int number = 0;
    Event IsFaultFound_;

    void firstFrame() override {
        if (done("Surgery", availableSurgeries) && !hospitalDone()) ChangeFaultPositons_HospitalSurgery();
        else ChangeFaultPositons();
    }
    void ChangeFaultPositons() {
        GenralHospital = true;
        number = done("Surgery", availableSurgeries) ? PersistantList::pick(recentPicks->uniqueRandomNumbers, 6, 7)
                                                     : count("Surgery", availableSurgeries - 1);
        faultSp->at(faultPos.at(size_t(number)));
    }
    void ChangeFaultPositons_HospitalSurgery() {
        GenralHospital = false;
        number = count(HospitalSurgery, int(faultPos_HospitalSugery.size()) - 1);
        faultSp->at(faultPos_HospitalSugery.at(size_t(number)));
    }

    void touching(Collider& other) override {
        if (other.object.tag != "Fault" || found >= 1) return;
        playUnlessPlaying("sugar-check");
        atFault = game().now(Clock::Game);
        faultFoundedSlider->UpdateBarFill(found += 0.005f);
        if (found < 1) return;
        store().set("RepeatSurgery", "NO"); // the next one has a new face
        if (!GenralHospital) store().set(HospitalSurgery + std::to_string(number + 1), 1);
        IsFaultFound_();
    }
    void everyFrame() override {
        faultFoundedSlider->object.show(rests() && found < 1);
    }

    bool rests() const { return found > 0 && game().now(Clock::Game) - atFault < 0.1; }

private:
    static bool done(const std::string& key, int level) { return store().getBool(key + std::to_string(level)); }
    bool hospitalDone() const { return done(HospitalSurgery, int(faultPos_HospitalSugery.size())); }
    static int count(const std::string& key, int most) {
        int all = 0;
        for (int level = 1; level <= most; level++) all += done(key, level);
        return all;
    }
    float found = 0;
    double atFault = 0; // when it was there last
};

// ---- After the break is found

static void leaveRoom(Came way, const std::string& scene) {
    if (leaving()) return;
    howHeCame = way;
    leaveFor(scene, loadingPanel(), bannerAndBreak(0, 2, AdPlacement::SelectionScene, 2));
}

static FinishPopup& addXRayFinish() {
    static const std::string foot = "SelectionScene_FootSurgery";
    bool IsFoot = sceneExists(foot);
    auto GoHome = [] { leaveRoom(Came::ByNext, selectionScene); };
    auto LoadMainmenu = [] { leaveRoom(Came::ByHome, selectionScene); };
    auto DonePressed = [IsFoot] { leaveRoom(Came::ByChoice, IsFoot ? foot : "SelectionScreen_Dentist"); };
    return addFinishPopup({.ways = {{"FinishHome", "Home", "kit/button-blue", LoadMainmenu},
                                    {"FinishNext", "Next patient", "kit/button-green", GoHome},
                                    {"FinishOther", IsFoot ? "To the foot surgery" : "To the dentist", "kit/button-blue", DonePressed}},
                           .skill = [] { return randomInt(0, 6); }, .breakAfter = 0.7f});
}

// The patient comes in, then the scanner; at the end the popup opens.
class RandomCharacters : public Behaviour {
public:
    Ref<PositionTween> TweenPosition_;
    Ref<ScaleTween> ScannerScale_;
    Ref<Object> fault, Hint; // Hint: where to look next
    Ref<Collider> glass;
    Ref<XRayScannerMechanics> mechanics;
    Ref<FinishPopup> finish;
    int looks = 0;
    double since = 0; // the last place that was new

    void firstFrame() override { start<&RandomCharacters::enter>(); }
    Routine enter() {
        TweenPosition_->enable();
        co_await seconds(1.2f);
        ScannerScale_->object.show();
        ScannerScale_->enable();
        since = game().now(Clock::Game);
        repeat<&RandomCharacters::showTheWay>(0.6f, 0.3f);
    }
    // A ring leads the scanner from place to place. To the break it leads only who has seen nothing new for a while.
    void showTheWay() {
        double now = game().now(Clock::Game);
        if (mechanics->rests()) return since = now, hint().off();
        if (glass->contains(Hint->worldPosition())) {
            if (++looks <= 4) since = now;
            Hint->at(0, 320 - 200 * float(looks % 4));
        }
        bool tells = now - since > 10;
        hint().lead(ScannerScale_->object, tells ? fault : Hint, ::Hint::Stay);
        hint().way = XRayScannerMovement::offset;
    }
    Routine found() {
        cancel<&RandomCharacters::showTheWay>();
        hint().off();
        playSound("tool-done");
        Object& plaster = fault->parent->image("Plaster", "general_hospital/scanner/plaster").at(fault->position).scaled(0);
        letThrough(plaster);
        plaster.grow(0.9f).in(0.4f).ease(Ease::OutBack);
        fault->dissolve(0).after(0.3f).in(0.3f).then([fault = fault] { fault->hide(); });
        Object& sparks = addSparkle(*fault->parent, "Sparks").at(fault->position);
        sparks.show();
        patientFeels(Patient::Relieved);
        patientCries(true);
        co_await seconds(1.2f);
        if (leaving()) co_return;
        analytics("Quillix_LevelCompleted_GenralHospital" + game().sceneName);
        finish->object.show();
    }
};

// Any head fits on any pyjamas, which leave no other skin to be seen.
static Object& addFigure(Scene& scene, const std::string& wears) {
    std::string repeat = store().getString("RepeatSurgery"); // empty: he is the first
    int face = std::clamp(store().getInt("FaceNumber"), 0, int(faces.size()) - 1), before = face;
    if (repeat != "YES") do face = randomInt(0, int(faces.size()));
        while (face == before && !repeat.empty());
    store().set("FaceNumber", face);
    store().set("RepeatSurgery", "YES");

    constexpr float size = 1.1f;
    constexpr Vec2 mouth{0, 165};
    Object& figure = scene.child("Figure").at(-900, 0);
    Patient& patient = addPatient(figure, faces[size_t(face)]);
    patient.object.scaled(size).at(mouth - patient.point("mouth") * size);
    patient.object["body"].at(patient.point("mouth") - mouth / size).scaled(1 / size).get<Image>().show(xRayArt + wears + "/pyjamas");
    patient.feel(Patient::Sad);
    return figure;
}

const SceneEntry xRayRoom(SelectionManager::levelNames_.back(), [](Scene& scene) {
    SelectionManager::Levelno_ = int(SelectionManager::levelNames_.size()) - 1;
    addBackground(scene, "rooms/laboratory");
    scene.image("Lamp", "injection/vein/lamp").at(0, 450).add<LookAtMouse>().maxDistance = 70;
    addText(scene, "Task", "Find the broken bone!", 56, {720, 80}).at(0, -655);

    std::vector<int>& bodies = recentPicks->uniqueRandomCharacterNumbers;
    int body = PersistantList::pick(bodies, 2, int(pyjamas.size()));
    bodies.push_back(body); // twice, so that every second patient differs from the one before
    const std::string& wears = pyjamas[size_t(body)];
    Object& figure = addFigure(scene, wears);

    Object& scanner = scene.image("Scanner", "check-up/scanner").at(0, -455).scaled(0).circle(100).hidden();
    scanner.get<Collider>().enabled = false;
    Ref<Collider> glass = scanner.child("Glass").box(376, 296).get<Collider>();
    Object& bones = figure.image("Bones", xRayArt + wears + "/bones");
    Object& fault = figure.image("Fault", "general_hospital/scanner/fault").scaled(0.8f).circle(60).tagged("Fault");
    fault.alpha = 0;
    seenThrough(bones, *glass), seenThrough(fault, *glass);

    auto& mechanics = scanner.add<XRayScannerMechanics>([&](XRayScannerMechanics& it) {
        it.faultSp = fault;
        it.faultFoundedSlider = addProgressBar(scanner, {0, 250});
        Picture shown = xRayArt + wears + "/pyjamas";
        for (int i = 0; i < 8; i++) // elsewhere on each
            it.faultPos.push_back(shown.point("bone-" + std::to_string((i + 3 * body) % 8 + 1)));
        it.faultPos_HospitalSugery.assign(it.faultPos.rbegin(), it.faultPos.rbegin() + 5);
    });
    scanner.add<XRayScannerMovement>().fault = fault;

    auto& room = scene.add<RandomCharacters>();
    room.TweenPosition_ = figure.add<PositionTween>([](PositionTween& comes) {
        comes.from = {-900, 0}, comes.duration = 1, comes.ease = Ease::OutQuad, comes.enabled = false;
    });
    room.ScannerScale_ = scanner.add<ScaleTween>([](ScaleTween& grows) {
        grows.to = {0.8f, 0.8f}, grows.duration = 0.5f, grows.ease = Ease::OutBack, grows.enabled = false;
    });
    room.Hint = scene.child("FirstLook").at(0, 320).box(160, 160);
    room.fault = fault;
    room.glass = glass, room.mechanics = mechanics;
    room.finish = addXRayFinish();
    mechanics.IsFaultFound_ += calling<&RandomCharacters::found>(room);
    furnishRoom(scene);
});
} // namespace GeneralHospital_Module
