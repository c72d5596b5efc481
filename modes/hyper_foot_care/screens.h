// What stands around a treatment: the patient's card, the bar with its steps, and the result.
#pragma once
#include "engine/widgets.h"
#include "foot.h"
#include "kit/preferences.h"

namespace HyperFootCare {

inline const std::string CurrentLevelIndex_Hyper = "CurrentLevelIndex_Hyper"; // the next patient: 0 to 7 a foot, 8 the hand, 9 any

// Chooses what is treated.
struct GameManager_BodyParts {
    static constexpr int footLevels_ = 7, handLevels_ = 8, both_ = 8; // the last ones of their kind
    static inline Static<bool> fromnotification_;                     // a special customer is here
    static bool choosesHand();
};

struct ProgressBarImage_Hyper {
    Ref<Object> slot, tickImage;
};

class UIController_Hyper : public Behaviour {
public:
    static inline Static<int> levelSinceStart; // patients since the game was opened

    Ref<Object> inGameUIPanel, pauseButton, patientDetailsPanel, fakeFoot;
    Ref<Object> fadePanel, fadePanel_GamePlay; // of the beginning, and between the sides of a foot
    std::vector<ProgressBarImage_Hyper> progressBarImages;
    Ref<Object> completePanel, panel;
    Ref<Text> coinText_;
    Ref<Object> rewardButton;
    int coins = 0, currentcoins = 0;

    void firstFrame() override { showBanner(); }
    void showBanner(); // also after a pause
    static void report(const std::string& moment);

    void showCard();
    void closeCard();
    void InitializeProgressBar(const Level_Hyper& level);
    void UpdateProgressBar(size_t done); // the next one begins, if there is one

    void LevelCompleted();
    void ShowRewardVedio();
    void Reward();
    void ShowAdWhenCompleted();
    static void AdsCalling(); // after every second patient
    void LoadNextLevel();
    void RestartLeve();
    void MainMenu() { goHome("BackToMainMenu"); }
    void HomeButton() { goHome("Home"); }

private:
    void goHome(const std::string& moment);
    Routine count();
};

// Keeps a picture of what was treated, before and after, and saves the result for others.
class ShareScreenShot : public Behaviour {
public:

    Ref<Object> limb;
    Ref<Object> ssImage_Before, ssImage_After; // their frames
    float tm = 0.3f;                           // seconds until a picture is taken

    void TakeScreenShot(bool before) { later<&ShareScreenShot::keep>(tm, before); }
    Routine Share_screen_shot();
    void showResult();

private:
    void keep(bool before);
};

// Writes the patient's card.
class PatientDetails_Hyper : public Behaviour {
public:
    Ref<Text> patientName, patientId, roomNumber;
    std::vector<const char*> patientNamesList;

    void firstFrame() override;
};

// Tells when the result is to be shown.
class ResultPanel : public Behaviour {
public:
    void activated() override { the<UIController_Hyper>()->LevelCompleted(); }
};

UIController_Hyper& addScreens(Scene& scene);

} // namespace HyperFootCare
