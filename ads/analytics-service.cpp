#include "analytics-service.h"

const KeptEntry analyticsService([] { game().canvas(Layer::Services).child("Analytics").add<AnalyticsService>(); });

void AnalyticsService::created() { later<&AnalyticsService::open>(0); }

void AnalyticsService::open() {
    // Without a folder of the player's the events go to the log alone.
    bool writable = dataFolder.empty() || record("");
    dependencyStatus = writable ? Available : UnavailableOther;
    ready = writable;
    if (!writable) logError("Could not resolve all analytics dependencies: UnavailableOther");
}

void AnalyticsService::LogEvent(const std::string& info) {
    if (ready) analytics(info);
}
