// The hub: which departments are open, what they cost, and the way into them.
#pragma once
#include "engine/particles.h"
#include "page-book.h"
#include "departments.h"

// Rotation::enter calls this only after changeScene has returned true, so a change of scene that
// did not come about is not counted.
void countFirstMode(const std::string& scene); // for those who count what a new player enters first

// The handlers form two layers. Mode_Heart, Mode4 and their like pass a department number, a price
// number and an action to enter; the action is a method of the second layer, such as
// Mode2ButtonMethod, which leads to the scene and knows nothing of numbers or prices. Calling the
// second layer directly therefore leaves enter out.
class ModeSelection : public Behaviour {
public:
    Ref<Object> mode1Button, mode2Button, mode3Button, mode4Button, mode5Button, modeGenralSurgeryButton,
        modeFootSurgeryButton, modeInjectionSurgeryButton;
    Ref<Object> btnGO; // pressed last
    Ref<Object> MiniGamesPanal;
    // The handlers below number the departments 0 to 8, as many as there are entries here and in
    // coinRequired_.
    std::array<Ref<Object>, 9> mode_;       // pictures that cover the padlock of an open department
    std::array<int, 9> coinRequired_{};     // prices in "TotalCoins"
    Ref<Object> notEnoughCoinPopup_, donthaveCoins_, notYetOpen;
    Ref<Text> coinrequiredText_;
    Ref<Particles> RewardPartical;
    Ref<Object> Mini1, Mini2, Mini3, miniFootHyper; // padlocks
    Ref<PageBook> Book_;
    std::vector<Action> FunctionNames_; // what opens each leaf of the book
    Action genralLevels;                // shows the levels of the general hospital

    void firstFrame() override;

    void Mode_Heart() { enter(0, 0, [this] { Mode1ButtonMethod(); }); }
    void Mode_Eye() { enter(1, 1, [this] { Mode2ButtonMethod(); }); }
    void Mode_Dentist() { enter(2, 2, [this] { Mode3ButtonMethod(); }); }
    void Mode4() { enter(3, 3, [this] { Mode4ButtonMethod(); }); }
    // Departments 4, 5 and 6 have numbers of their own but share price number 4. The lambda copies
    // the scene's name, since the parameter is gone once this method has returned.
    void Mode5(std::string scene) { enter(4, 4, [=, this] { OpenMini(scene); }); }
    void Mode6(std::string scene) { enter(5, 4, [=, this] { OpenMini(scene); }); }
    void Mode7(std::string scene) { enter(6, 4, [=, this] { OpenMini(scene); }); }
    void Mode_Genral() { enter(7, 7, [this] { ModeGenralButtonMethod(); }); }
    void Mode_FootSurgery() { enter(8, 8, [this] { ModeFootSurgeryButtonMethod(); }); }

    void Mode1ButtonMethod();
    void Mode2ButtonMethod() { press(mode2Button, 0.03f, "EyeSurgery", "_SelectionScreen"); }
    void Mode3ButtonMethod() { press(mode3Button, 0.03f, "Dentist", "SelectionScreen_Dentist"); }
    void Mode4ButtonMethod() { press(mode4Button, 0.03f, "HyperFoot", "Gameplay_Hyper"); }
    void Mode5ButtonMethod();
    void ModeGenralButtonMethod();
    void ModeFootSurgeryButtonMethod() {
        press(modeFootSurgeryButton, 0.03f, "FootSurgery", "SelectionScene_FootSurgery");
    }
    void ModeInjectionButtonMethod() {
        press(modeInjectionSurgeryButton, 0.02f, "Injection", "SelectionScene_Injection");
    }
    // Goes straight to OpenMini, without the department and price that Mode5 hands to enter.
    void MiniGame_ButtonMethod(std::string scene) { OpenMini(scene); }
    void OpenMini(std::string scene) { enterAfter(0.03f, "", scene); }

    // The page opens 0.2 seconds after the call, so a caller can't count on it being open on
    // return.
    void ModeOpen() { later<&ModeSelection::openPage>(0.2f); }
    void VipCostumer();
    void Give_VedioReward();
    void RewardedVideoComplete() { Give_VedioReward(); }
    void ClosePanal() { MiniGamesPanal->hide(); }
    void GoToMM() { LoadSceane("MainMenu"); }
    void unlockAll();
    void CheckLocked();

    Routine clickAnimation();
    void enterAfter(float wait, const std::string& event, const std::string& scene);
    void LoadSceane(const std::string& scene, float wait = 0);
    Routine openMiniGames();

    // One slot for the whole class, so it can be filled or called without a ModeSelection at hand.
    static inline Static<std::function<void()>> specialCustomer; // the foot care's preparation for his visit

private:
    // Department and price are separate numbers because they can differ: Mode6 passes 5 and 4.
    void enter(int department, int price, const Action& then);
    void press(Ref<Object> button, float wait, std::string event, std::string scene);
    void animate(const Ref<Object>& button);
    void openPage();
    Ref<Object> marker(int department) const;
};
