// Asks once whether advertisements may be personal. Until there is an answer, the main screen waits behind it.
#pragma once
#include "engine/game.h"

class Consent : public Behaviour {
public:
    std::string PrivacyPolicy; // its address
    Ref<Object> dialog;

    static bool showConsent() { return store().getInt("showConsent") == 0; }
    static bool getuserconsent() { return store().getInt("setConsent") != 0; }

    void firstFrame() override;
    void quitting() override { cameFromOtherScene(); }

    void Yes() { answer(true, true, "Yes"); }
    void No() { answer(true, false, "No"); }
    void Decline() { answer(false, false, "Decline"); } // asks again at the next start
    void openPrivacyPolicy();
    void ShowConsentDialog() { dialog->show(); }

private:
    void answer(bool final, bool consent, const std::string& button);
    bool cameFromOtherScene(); // and forgets it
};
