// The patient's file: two pages on a clipboard, written while the player reads. With the last Next the level
// begins.
#pragma once
#include "game-manager.h"

namespace Injection {
class PatientFilePopupController : public Behaviour {
public:
    Ref<Object> fileHolder;
    std::vector<Ref<Object>> files; // its pages
    size_t currentFile = 0;
    Ref<Object> task; // what is typed on the second page
    float startDelay = 2, fileDisappearDuration = 1;
    Vec2 fileChangeTemPosition{760, 0}, fileHolderEndPosition{0, 1300};

    void firstFrame() override { later<&PatientFilePopupController::FileAppear>(startDelay); }

    void FileAppear();
    void OnFileChange();
    void FileFinished();

private:
    Routine FileChange();
    void begin();

    bool appeared = false, changing = false, finished = false;
};

// The patient with what he tells, and the file that covers him.
void addIntroduction(Scene& scene, GameManager& game);
} // namespace Injection
