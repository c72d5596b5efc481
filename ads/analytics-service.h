// Starts the record of events, and drops what comes through it while the record can't be written.
#pragma once
#include "engine/device.h"
#include "engine/game.h"

class AnalyticsService : public Behaviour {
public:
    enum DependencyStatus { Available = 0, UnavailableOther = 7 };
    DependencyStatus dependencyStatus = UnavailableOther;
    bool ready = false;

    void created() override;
    void LogEvent(const std::string& info);

private:
    void open();
};
