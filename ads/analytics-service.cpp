#include "analytics-service.h"
#include "engine/device.h"

const KeptEntry analyticsService([] { game().canvas(Layer::Services).child("Analytics").add<AnalyticsService>(); });

void AnalyticsService::open() {
    ready = dataFolder.empty() || record(""); // without a folder of the player's they go to the log alone
    if (!ready) logError("Could not resolve all analytics dependencies: UnavailableOther");
}

void AnalyticsService::report(const std::string& event) {
    if (ready) analytics(event);
}
