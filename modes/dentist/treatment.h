// The scene of levels 2 to 8.
#pragma once
#include "department.h"
#include "kit/treatment.h"

namespace Dentist {
class MouthTreatment : public Behaviour {
public:
    Ref<Treatment> treatment;
    std::vector<Ref<Step>> sideTools;
    Ref<Object> greenOxygen; // the gauge on its bottle, while no closer look covers it

    Ref<Step> current() const;
    bool treats() const;        // the tool that has its turn is at work
    bool toolSelected() const;  // any tool is, or one holds something; the braces need no hand
    void everyFrame() override; // the hint waits for what the side tools do

private:
    Ref<Object> inUse; // of them
};
} // namespace Dentist
