// Starts levels of the departments that have no selection of their own in the hub, and picks the next game by turns.
#pragma once
#include "engine/game.h"

class LevelController : public Behaviour {
public:
    static inline Static<Ref<LevelController>> Instance;
    static inline Static<bool> FromHomeButton; // set by the hair transplant: the rotation repeats his last day
    static inline Static<bool> rotates;        // it has chosen who is treated now, and goes on after Next
    static inline Static<std::string> LastGameName, lastPlayed;

    // What the departments' first scenes ask for: the level or the patient to start.
    static inline Static<int> genralLevel, fatPatient, hairPatient;

    std::vector<std::string> HairNames, Plasticsurgery_Names, Plasticsurgery_MiniGame_Names; // only what exists
    bool withMiniGames_ = false, withFatSurgery = false;

    void created() override { keepFirst(Instance, *this); }
    void firstFrame() override;

    void PlayPlasticSurgery(int PlasticLevelNumber);
    void PlayHairTransPlant(int HairTransPlantLevel, int Charno);
    void PlayFatSurgery(int patient);
    void PlayGenralSurgery(int Level);

    void Play();
    void NextGamePlay();
    void OpenHairGamePlay();
    void OpenPlasticSurgery();
    void OpenFatSurgery();
    void OpenHair();

    // From `a` up to, not including, `b`, and never the same twice running.
    static int Randomfinder(Static<int>& last, int a, int b);

private:
    const std::vector<std::string>& plasticScenes() const {
        return withMiniGames_ ? Plasticsurgery_MiniGame_Names : Plasticsurgery_Names;
    }
    static inline Static<int> lastRandom_, lastRandom_Plastic_, lastRandom_Fat_;
};

// For the hub's level buttons.
namespace PlayMyLevels {
void PlayMe_PlasticSurgery(int level);
void PlayMe_Hair(int level);
void PlayMe_fat(int patient);
void PlayMe_Genral(int level);
} // namespace PlayMyLevels
