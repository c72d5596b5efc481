#include "level-launcher.h"
#include "scene-loader.h"
#include "departments.h"
#include "mode-selection.h"

static const std::string hairChar = "Hair_Char", hairDay = "HairChar_GpNO"; // the patient of the rotation, and his day

static std::vector<std::string> existing(std::initializer_list<const char*> names) {
    std::vector<std::string> found;
    for (auto& name : names)
        if (sceneExists(name)) found.push_back(name);
    return found;
}

void LevelController::firstFrame() {
    withFatSurgery = sceneExists("SelectionSceneFat");
    HairNames = {"CH_1_1", "CH_1_2", "CH_1_3", "CH_2_1", "CH_2_2", "CH_2_3", "CH_3_1", "CH_3_2", "CH_3_3"};
    Plasticsurgery_Names = existing({"CheekSurgery", "FingerSurgery", "LipSurgery", "NoseGamePlay"});
    Plasticsurgery_MiniGame_Names =
        existing({"CheekSurgery", "FingerSurgery", "LipSurgery", "MiniGame-1", "NoseGamePlay", "MiniGame-1"});
}

int LevelController::Randomfinder(Static<int>& last, int a, int b) {
    int next = randomInt(a, b);
    while (next == last && b - a > 1) next = randomInt(a, b);
    return last = next;
}

static void enter(const std::string& scene) {
    if (changeScene(scene)) countFirstMode(scene);
}

void LevelController::PlayPlasticSurgery(int level) {
    if (level < 0 || level >= int(Plasticsurgery_Names.size())) return;
    enter(Plasticsurgery_Names[size_t(level)]);
}

void LevelController::PlayHairTransPlant(int level, int patient) {
    const std::string& scene = HairNames.at(size_t(level));
    enter(scene);
    hairPatient = patient;
    LastGameName = scene;
    lastPlayed = "HairTransplant";
}

void LevelController::PlayFatSurgery(int patient) {
    fatPatient = patient;
    enter("SelectionSceneFat");
}

void LevelController::PlayGenralSurgery(int level) {
    genralLevel = level;
    enter("SelectionScene_GenralHospital");
}

void LevelController::Play() {
    rotates = true;
    if (!std::exchange(*FromHomeButton, false)) return NextGamePlay();
    if (LastGameName->empty()) OpenHairGamePlay();
    else leaveFor(LastGameName);
}

// Three days of one hair patient, a plastic surgery, a fat surgery, and from the beginning. What has no scene yet
// is passed over.
void LevelController::NextGamePlay() {
    if (*lastPlayed == "HairTransplant" && !plasticScenes().empty()) OpenPlasticSurgery();
    else if (withFatSurgery && (*lastPlayed == "HairTransplant" || *lastPlayed == "PlasticSurger")) OpenFatSurgery();
    else OpenHairGamePlay();
}

void LevelController::OpenHairGamePlay() {
    log("Open Hair Transplant");
    int patient = store().getInt(hairChar), day = store().getInt(hairDay);
    if (patient == 0) {
        patient = lastRandom_ = 1;
        day = 1;
    } else if (day < 3) {
        day++;
    } else {
        patient = Randomfinder(lastRandom_, 1, 4);
        day = 1;
    }
    store().set(hairChar, patient);
    store().set(hairDay, day);
    if (day == 3) lastPlayed = "HairTransplant";
    hairPatient = patient;
    LastGameName = "CH_" + std::to_string(patient) + "_" + std::to_string(day);
    leaveFor(LastGameName);
    log(LastGameName);
}

void LevelController::OpenPlasticSurgery() {
    auto& scenes = plasticScenes();
    LastGameName = scenes.at(size_t(Randomfinder(lastRandom_Plastic_, 0, int(scenes.size()))));
    lastPlayed = "PlasticSurger";
    leaveFor(LastGameName);
}

void LevelController::OpenFatSurgery() {
    lastPlayed = "Fat";
    fatPatient = Randomfinder(lastRandom_Fat_, 1, 4);
    if (leaveFor("SelectionSceneFat")) howHeCame = Came::ByTurn;
}

void LevelController::OpenHair() {
    LastGameName = HairNames.at(size_t(Randomfinder(lastRandom_Plastic_, 0, int(HairNames.size()))));
    lastPlayed = "HairTransplant";
    leaveFor(LastGameName);
}

namespace PlayMyLevels {
static void withLauncher(const std::function<void(LevelController&)>& call) {
    if (auto launcher = *LevelController::Instance) call(*launcher);
}
void PlayMe_PlasticSurgery(int level) {
    withLauncher([=](auto& launcher) { launcher.PlayPlasticSurgery(level); });
}
void PlayMe_Hair(int level) {
    withLauncher([=](auto& launcher) { launcher.PlayHairTransPlant(level, level <= 2 ? 1 : level <= 5 ? 2 : 3); });
}
void PlayMe_fat(int patient) {
    withLauncher([=](auto& launcher) { launcher.PlayFatSurgery(patient); });
}
void PlayMe_Genral(int level) {
    withLauncher([=](auto& launcher) { launcher.PlayGenralSurgery(level); });
}
} // namespace PlayMyLevels

const KeptEntry launcher([] { game().canvas(Layer::Services).child("LevelController").add<LevelController>(); });
