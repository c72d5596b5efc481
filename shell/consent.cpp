#include "consent.h"
#include "ads/ads-wrapper.h"
#include "engine/device.h"

bool Consent::cameFromOtherScene() {
    bool came = store().getBool("Coming_From_OtherScene");
    if (came) store().setBool("Coming_From_OtherScene", false);
    return came;
}

void Consent::firstFrame() {
    if (cameFromOtherScene()) return;
    bool asks = isUnanswered() && advertisementsFilled();
    dialog->show(asks);
    if (!asks)
        log(store().getBool("setConsent") ? "Consent Given as True" : "Consent Given as False");
    log("Initailizing start called...");
}

void Consent::answer(bool final, bool consent, const std::string& button) {
    dialog->hide();
    if (final) store().setBool("showConsent", true);
    store().setBool("setConsent", consent);
    log("Consent: " + button + " pressed Consent Given " + std::to_string(store().getInt("setConsent")));
}

void Consent::openPrivacyPolicy() {
    store().setBool("showConsent", true);
    openAddress(policy);
}
