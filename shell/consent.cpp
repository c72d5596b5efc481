/*
 * Settles the question with two stored numbers: showConsent tells whether it is done with,
 * setConsent what was chosen.
 */
#include "consent.h"
#include "ads/ads-wrapper.h"
#include "engine/device.h"

bool Consent::cameFromOtherScene() {
    bool came = store().getInt("Coming_From_OtherScene") == 1;
    // The mark is cleared as it is read, so it spares the player the question once; quitting()
    // clears it too, so that it does not wait for the next run.
    if (came) store().set("Coming_From_OtherScene", 0);
    return came;
}

void Consent::firstFrame() {
    if (cameFromOtherScene()) return;
    bool asks = isUnanswered() && advertisementsFilled();
    dialog->show(asks);
    if (!asks) log(store().getInt("setConsent") == 1 ? "Consent Given as True" : "Consent Given as False");
    log("Initailizing start called...");
}

void Consent::answer(bool final, bool consent, const std::string& button) {
    dialog->hide();
    if (final) store().set("showConsent", 1);
    store().set("setConsent", int(consent));
    log("Consent: " + button + " pressed Consent Given " + std::to_string(store().getInt("setConsent")));
}

void Consent::openPrivacyPolicy() {
    store().set("showConsent", 1);
    openAddress(policy);
}
