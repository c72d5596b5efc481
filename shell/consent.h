// Asks once whether advertisements may be personal, if there are any. Until there is an answer, the main screen waits behind it.
#pragma once
#include "engine/game.h"

class Consent : public Behaviour {
public:
    std::string policy; // its address
    Ref<Object> dialog;

    static bool isUnanswered() { return store().getInt("showConsent") == 0; }

    void firstFrame() override;
    void quitting() override { cameFromOtherScene(); }

    void agree() { answer(true, true, "Yes"); }
    void refuse() { answer(true, false, "No"); }
    void putOff() { answer(false, false, "Decline"); } // asks again at the next start
    void openPrivacyPolicy();
    void ask() { dialog->show(); }

private:
    void answer(bool final, bool consent, const std::string& button);
    bool cameFromOtherScene(); // and forgets it
};
