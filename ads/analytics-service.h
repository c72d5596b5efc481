// Says once when events can't be recorded, and drops what comes through it until it is known that they can.
#pragma once
#include "engine/game.h"

class AnalyticsService : public Behaviour {
public:
    void created() override { later<&AnalyticsService::open>(0); }
    void report(const std::string& event);

private:
    void open();
    bool ready = false;
};
