/*
 * Builds a clinic level from a patient's row. `open` sets up the room, picks the tray places that
 * belong to the chosen level, lets their tools write steps from one shared `Clinic`, and plays the
 * joined list with that level's story. The hurting heart is put on the chest with the room and is
 * later found again by name, so `soothe` needs a room that `addClinic` has built. A level that
 * ends with the step "Glucometer" leads on to the transplant scene.
 */
#include "angina.h"
#include "department.h"
#include "kit/curtain.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/music.h"

namespace Heart {
// ---- Who comes

const ClinicPatient oscar({
    .number = 1,
    .tray = {oxygen, heartbeat, temperature, bloodPressure, capsule, stent, capsule},
    .stories = {"Oscar is hot, and his chest hurts. Find out why!", "Oscar has to rest on every stair. Help his blood flow!",
                "Oscar wants to win his race. Help his heart!"},
});
const ClinicPatient nora({
    .number = 2,
    .tray = {leftElectrode, rightElectrode, temperature, bloodPressure, capsule, stent, capsule},
    .stories = {"Nora is hot, and her heart hops. Listen to it!", "Nora is tired all day long. Help her blood flow!",
                "Nora wants to dance again. Help her heart!"},
});
const ClinicPatient joe({
    .number = 3,
    .tray = {oxygen, heartbeat, temperature, bloodPressure, injection, stent, capsule, clothes},
    .stories = {"Grandpa Joe is hot, and his chest hurts. Help him!", "Grandpa Joe loves cheese too much. Help his blood flow!",
                "Grandpa Joe wants to fly a kite. Help his heart!"},
});
// Her place 5 holds `sugar` where the others have `stent`, so levels 2 and 3 end with it and no
// artery is opened for her.
const ClinicPatient iris({
    .number = 4,
    .tray = {oxygen, heartbeat, temperature, bloodPressure, capsule, sugar, capsule},
    .stories = {"Iris is hot, and her chest feels tight. Examine her!", "Iris feels dizzy. Measure her sugar before surgery!",
                "Iris's heart is weak. Get her ready for surgery!"},
});
// The empty place 3 keeps `injection`, `stent`, `capsule` and `clothes` at 4 to 7, where the level
// lists expect them.
const ClinicPatient leo({
    .number = 5,
    .tray = {leftElectrode, rightElectrode, bloodPressure, nullptr, injection, stent, capsule, clothes},
    .stories = {"Leo's heart races, even in bed. Calm it down!", "Leo eats crisps all day. Help his blood flow!",
                "Leo wants to skate again. Help his heart!"},
});

// ---- The room

// His heart hurts until he is well.
static void addAche(Scene& scene, const Clinic& clinic) {
    Object& ache = scene.image("Ache", "heart/angina/ache-1").at(clinic.chest + Vec2{-8, 22}).scaled(0.62f);
    ache.add<Flipbook>([](Flipbook& beat) { beat.pages = {{"heart/angina/ache-1", 0.8f}, {"heart/angina/ache-2", 0.7f}}; });
}

void soothe() {
    Object& ache = *findObject("Ache");
    Object& glad = ache.parent->image("GladHeart", "heart/angina/glad").at(ache.position).scaled(ache.scale.x);
    glad.toIndex(ache.index());
    ache.hide();
    glad.grow(0).after(1.5f).in(0.4f).ease(Ease::InBack);
}

// His chest rises and falls, and his lap stays where it is.
static void breathe(Object& body) {
    // Growing by 0.016 would push a point at -290 down to -294.64; raising the body by 4.64 brings
    // it back. Both moves share time, ease and loop, or the lap would drift.
    constexpr float rise = 0.016f, lap = -290;
    body.grow({1, 1 + rise}).in(1.3f).ease(Ease::InOutSine).loop(Loop::PingPong);
    body.moveY(-lap * rise).in(1.3f).ease(Ease::InOutSine).loop(Loop::PingPong);
}

static Routine wayThere() {
    co_await seconds(1);
    co_await curtainFalls();
}
// Her heart is looked at next.
static void goOn() {
    Music::stop();
    leaveFor("5_HeartTransplant", {}, wayThere());
}

Clinic addClinic(Scene& scene, int number) {
    Chosen::patient = number;
    // Clamped before use, as the level less 1 is the index into `places` and `stories`.
    int level = Chosen::level = std::clamp<int>(Chosen::level, 1, 3);
    addBackground(scene, "rooms/clinic");
    scene.image("Chair", "check-up/chair");
    Patient& patient = addPatient(scene, patientCalled(number));
    patient.feel(Patient::Ill);
    breathe(patient.object["body"]);
    Clinic clinic{patient, number, level, patient.point("mouth"), patient.point("chest"), patient.point("arm")};
    addAche(scene, clinic);
    return clinic;
}

void ClinicRow::open(Scene& scene) const {
    // For Oscar, level 2 reads places 2, 3, 6, 5: temperature, pressure, capsule, then stent.
    // Place 7 is empty for him, so level 1 skips it.
    static const std::vector<size_t> places[] = {{0, 1, 2, 4, 7}, {2, 3, 6, 5}, {2, 3, 5}}; // of the tray, in their order
    Clinic clinic = addClinic(scene, number);
    std::vector<StepEntry> steps;
    for (size_t place : places[clinic.level - 1])
        if (tray[place]) std::ranges::copy(tray[place](clinic), std::back_inserter(steps));
    bool goesOn = steps.back().name == "Glucometer";
    playChosenLevel(scene, stories[size_t(clinic.level - 1)], steps, goesOn ? goOn : Action());
}
} // namespace Heart
