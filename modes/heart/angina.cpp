#include "angina.h"
#include "department.h"
#include "kit/curtain.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/music.h"

namespace Heart {
// ---- What lies in the tray

enum Slot { Empty, Mask, Stethoscope, Electrode, Temperature, Cuff, Capsule, Injection, Rod, Glucometer, Clothes };

constexpr Slot trays[patients][8] = {
    {Mask, Stethoscope, Temperature, Cuff, Capsule, Rod, Capsule, Empty},
    {Electrode, Electrode, Temperature, Cuff, Capsule, Rod, Capsule, Empty},
    {Mask, Stethoscope, Temperature, Cuff, Injection, Rod, Capsule, Clothes},
    {Mask, Stethoscope, Temperature, Cuff, Capsule, Glucometer, Capsule, Empty},
    {Electrode, Electrode, Cuff, Empty, Injection, Rod, Capsule, Clothes},
};
// The slots that a level takes, in their order.
static const std::vector<int> ways[] = {{0, 1, 2, 4, 7}, {2, 3, 6, 5}, {2, 3, 5}};

std::vector<StepEntry> toolIn(const Clinic& clinic, int place) {
    switch (trays[clinic.number - 1][place]) {
    case Empty: return {};
    case Mask: return {oxygen(clinic)};
    case Stethoscope: return {heartbeat(clinic)};
    case Electrode: return {electrode(clinic, place == 1)};
    case Temperature: return {temperature(clinic)};
    case Cuff: return {bloodPressure(clinic)};
    case Capsule: return capsule(clinic);
    case Injection: return {injection(clinic)};
    case Rod: return stent(clinic);
    case Glucometer: return {sugar(clinic)};
    default: return {clothes(clinic)};
    }
}

// ---- What the nurse tells

static const char* const stories[patients][3] = {
    {"Oscar's chest hurts when he runs. Find out why!", "Oscar has to rest on every stair. Help his blood flow!",
     "Oscar wants to win his race. Help his heart!"},
    {"Nora's heart hops like a frog. Listen to it!", "Nora is tired all day long. Help her blood flow!",
     "Nora wants to dance again. Help her heart!"},
    {"Grandpa Joe has a pain in his chest. Help him!", "Grandpa Joe loves cheese too much. Help his blood flow!",
     "Grandpa Joe wants to fly a kite. Help his heart!"},
    {"Iris's chest feels tight. Examine her!", "Iris feels dizzy. Measure her sugar before surgery!",
     "Iris's heart is weak. Get her ready for surgery!"},
    {"Leo's heart races, even in bed. Calm it down!", "Leo eats crisps all day. Help his blood flow!",
     "Leo wants to skate again. Help his heart!"},
};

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

static void openClinic(Scene& scene, int number) {
    Clinic clinic = addClinic(scene, number);
    std::vector<StepEntry> steps;
    for (int place : ways[clinic.level - 1])
        for (auto& row : toolIn(clinic, place)) steps.push_back(row);
    bool goesOn = steps.back().name == "Glucometer";
    playChosenLevel(scene, stories[number - 1][clinic.level - 1], steps, goesOn ? goOn : Action());
}

static const bool rooms = [] {
    for (int number = 1; number <= patients; number++)
        SceneEntry("Angina_Char" + std::to_string(number), [number](Scene& scene) { openClinic(scene, number); });
    return true;
}();

} // namespace Heart
