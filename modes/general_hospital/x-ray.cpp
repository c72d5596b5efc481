// The X-ray room: there is always a new patient, and somewhere in him a bone is broken. The player finds it with a scanner.
#include "ads/ads-wrapper.h"
#include "department.h"
#include "engine/device.h"
#include "kit/decorations.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"
#include "shell/level-complete.h"
#include "shell/level-end.h"

namespace GeneralHospital {
static const std::string xRayArt = "general_hospital/x-ray/";
static const std::vector<std::string> faces{"boy", "woman", "grandpa", "girl", "man", "lady", "teen"},
    pyjamas{"mint", "rose", "sky"};

// What was picked lately, so that it doesn't come again at once.
struct RecentPicks {
    std::vector<int> places, bodies;

    static int pick(std::vector<int>& recent, size_t most, int choices) {
        if (recent.size() > most) recent.clear();
        int picked;
        do picked = randomInt(0, choices);
        while (std::ranges::count(recent, picked));
        recent.push_back(picked);
        return picked;
    }
};
static Static<RecentPicks> recentPicks;

// ---- The scanner

// The break lies somewhere else each time: on and on with each foot that is healed, then at five more places, of which it is
// remembered which are done, and then wherever chance wants.
struct Break {
    int place, remembered; // remembered: the number under which it is stored, if it is

    static Break next(int places) {
        constexpr int feet = 8, more = 5;
        if (healed("Surgery", feet) == 0) return {all("Surgery", feet - 1), 0};
        int done = all(moreKey, more - 1);
        if (healed(moreKey, more) == 0) return {places - 1 - done, done + 1};
        return {RecentPicks::pick(recentPicks->places, 6, 7), 0};
    }
    void heal() const {
        store().set("RepeatSurgery", "NO"); // the next one has a new face
        if (remembered > 0) store().set(moreKey + std::to_string(remembered), 1);
    }

private:
    static inline const std::string moreKey = "HospitalSurgery";
    static int healed(const std::string& key, int level) { return store().getBool(key + std::to_string(level)); }
    static int all(const std::string& key, int most) {
        int sum = 0;
        for (int level = 1; level <= most; level++) sum += healed(key, level);
        return sum;
    }
};

// Shows the bones under it, and finds the break when it has been there long enough. A ring leads it to the patient; to the break
// it leads only who sees it already, or has searched for long.
class FindsBreak : public ScanStep {
public:
    Break broken;
    Ref<Object> look;
    float searched = 0; // seconds

    void everyFrame() override {
        if (!itsTurn() || worksUnheld()) return;
        if (tool->inHand()) searched += float(stepLength);
        look->show(!tool->inHand());
        wish.shown.sign = searched > patience ? nullptr : look;
    }
    void over(size_t) override {
        playUnlessPlaying("sugar-check");
        searched = patience + 1;
    }
    Routine byHand() override { return Step::byHand(); } // it has stayed long enough
    Routine work() override {
        broken.heal();
        playSound("tool-found");
        mark("general_hospital/scanner/plaster", targets[0].spot).scaled(0).grow(0.9f).in(0.4f).ease(Ease::OutBack);
        patientFeels(Patient::Relieved);
        patientSpeaks(Mood::Happy);
        co_await seconds(0.4f);
    }
    Routine putAway() override {
        tool->object.hide();
        co_return;
    }

private:
    static constexpr float patience = 20;
};

// ---- After the break is found

static void leaveRoom(Came way, const std::string& scene) {
    if (leaving()) return;
    howHeCame = way;
    leaveFor(scene, loadingPanel(), bannerAndBreak(0, 2, AdPlacement::SelectionScene, 2));
}

static LevelCompletePopup& addXRayFinish() {
    static const std::string foot = "SelectionScene_FootSurgery";
    bool feet = sceneExists(foot);
    auto leaves = [](Came way, const std::string& scene) { return [=] { leaveRoom(way, scene); }; };
    return addLevelComplete({.ways = {{"FinishNext", "Next patient", leaves(Came::ByNext, selectionScene)},
                                      {"FinishHome", "Home", leaves(Came::ByHome, selectionScene)},
                                      {"FinishOther", feet ? "Mend feet" : "Mend teeth",
                                       leaves(Came::ByChoice, feet ? foot : "SelectionScreen_Dentist")}},
                             .skill = [] { return randomInt(0, 6); },
                             .pays = LevelResult::Fund,
                             .breakAfter = 0.7f});
}

// Any head and hands fit any pyjamas.
static Object& addFigure(Scene& scene, const std::string& wears) {
    std::string repeat = store().getString("RepeatSurgery"); // empty: he is the first
    int face = std::clamp(store().getInt("FaceNumber"), 0, int(faces.size()) - 1), before = face;
    if (repeat != "YES") do
            face = randomInt(0, int(faces.size()));
        while (face == before && !repeat.empty());
    store().set("FaceNumber", face);
    store().set("RepeatSurgery", "YES");

    constexpr float size = 1.1f;
    constexpr Vec2 mouth{0, 165};
    Object& figure = scene.child("Figure").at(-900, 0);
    figure.moveX(0).in(1).ease(Ease::OutQuad);
    Patient& patient = addPatient(figure, faces[size_t(face)]);
    patient.object.scaled(size).at(mouth - patient.point("mouth") * size);
    patient.object["body"]
        .at(patient.point("mouth") - mouth / size)
        .scaled(1 / size)
        .get<Image>()
        .show(xRayArt + wears + "/pyjamas");
    figure.image("Hands", "general_hospital/hands/" + faces[size_t(face)] + "/hands");
    patient.feel(Patient::Brave);
    return figure;
}

const SceneEntry xRayRoom(xRayScene, [](Scene& scene) {
    Entrance::level = levelKeys.count;
    addBackground(scene, "rooms/laboratory");
    scene.image("Lamp", "injection/vein/lamp").at(0, 450).add<DriftsToFinger>().maxDistance = 70;
    Object& task = addText(scene, "Task", "Find the broken bone!", 56, {720, 80}).at(0, -655);

    std::vector<int>& bodies = recentPicks->bodies;
    int body = RecentPicks::pick(bodies, 2, int(pyjamas.size()));
    bodies.push_back(body); // twice, so that every second patient differs from the one before
    const std::string& wears = pyjamas[size_t(body)];
    Object& figure = addFigure(scene, wears);

    std::vector<Vec2> places; // elsewhere on each
    for (int i = 0; i < 8; i++)
        places.push_back(Picture(xRayArt + wears + "/pyjamas").point("bone-" + std::to_string((i + 3 * body) % 8 + 1)));
    Break broken = Break::next(int(places.size()));
    Spot fault{.at = places[size_t(broken.place)], .name = "Fault", .area = {110, 110}};
    const Scan scanner{.look = {.held = "check-up/scanner", .sizeInTray = 0.4f, .reach = 110},
                       .spots = {fault},
                       .bones = xRayArt + wears + "/bones"};
    Tray& trolley = addShelf(scene, "general_hospital/scanner/trolley", {262, -430}, 1);
    Treatment& search = treat(
        scene, trolley,
        {step<FindsBreak>(scanner,
                          [&](FindsBreak& step) {
                              step.broken = broken;
                              step.look = scene.child("FirstLook").at(0, 0).box(160, 160);
                              step.tool->grip = Tool::Anywhere;
                              Ref<Object> seen =
                                  step.seen->image("Break", "general_hospital/scanner/fault").at(fault.at).scaled(0.8f).hidden();
                              step.taken += [seen] { seen->show(); }; // and not where the scanner waits at first
                              step.keepFor = 4;
                              step.keptBar = addProgressBar(*step.tool->held, {0, 240});
                          })},
        1.2f);
    Object& finish = addXRayFinish().object;
    playLevel({.selection = selectionScene, .popup = finish});
    wins(search, [&search, &task, &figure, &finish] {
        task.hide();
        analytics("Quillix_LevelCompleted_GenralHospital" + game().sceneName);
        search.marks->moveX(900).in(0.5f).ease(Ease::InQuad); // he walks home with his plaster
        figure.moveX(900).in(0.5f).ease(Ease::InQuad).then([&finish] { finish.show(); });
    });
    furnishRoom(scene);
});
} // namespace GeneralHospital
