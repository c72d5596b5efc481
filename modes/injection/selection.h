// The waiting room: eight patients behind their doors, of whom those up to the newest open one can be
// treated, and a carousel to look at them all.
#pragma once
#include "process-levels.h"
#include "scene-switch.h"
#include "kit/popups.h"

namespace Injection_Module {
class SelectionScene : public Behaviour {
public:
    static inline Static<bool> FromNextButton; // the last level was left by Next: go on by itself
    static inline Static<int> Chr_sel_Start_End_Report_{5}; // the patient of the last start, 1 to 8

    std::vector<Ref<Object>> levels;   // the doors; the lock is their child at index 1
    std::vector<Ref<Object>> checkUps; // the button beside each
    std::vector<Ref<Injection::HyperInjectionLevels>> InjectionHyperlevels;
    std::vector<Ref<Object>> cutomer; // the figures of the carousel
    Ref<SwitchNextScene> switchNextScene_;
    Ref<Exit_Vantor> exit;
    Ref<Object> loading;
    bool isClick = true; // the carousel stands still

    void firstFrame() override;
    void everyFrame() override;

    void CharacterSelected(int patient) { choose(patient, false); }
    void CheckUpSelected(int patient) { choose(patient, true); }
    void SetMyUnlockLevel(int index);
    void LoadScene(); // treats the patient that the carousel shows
    void LeftArrow(Ref<Object> arrow) { slide(arrow, -1); }
    void RightArrow(Ref<Object> arrow) { slide(arrow, 1); }
    void backButton();
    void FirstLevel(int level) { start<&SelectionScene::openProcessLevel>(level); }
    void CheckForHyperInjectionLock();
    void LoadtheLevel(int number);

    Routine startPatient(bool checkUp);
    Routine openProcessLevel(int level);

private:
    void choose(int patient, bool checkUp);
    void continueAfterNext();
    void slide(const Ref<Object>& arrow, int step);
};

// Whom the detail scene and the final story show, 1 to 8.
int treatedPatient();
} // namespace Injection_Module
