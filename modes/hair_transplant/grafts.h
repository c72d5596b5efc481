// Grafts are pieces of skin with a few hairs, or single ones; and the machine that keeps them fresh.
#pragma once
#include "day.h"

namespace HairTransplant {
// Its cap opens when something is to come in.
class GraftMachine : public Behaviour {
public:
    Ref<Object> cap;
    Ref<Text> display; // tells how many grafts it holds

    void open();
    void close();
    void take(Object& graft); // sinks into it

    int count = 0; // grafts that it holds
    bool isOpen = false;
};
GraftMachine& addMachine(Object& stage, Vec2 place);
StepEntry closeMachine(GraftMachine& machine);
void logNextCut(const Step& knife);

// Grafts that tweezers bring into the machine. They stay in the hand until all are there.
struct Harvest {
    std::string tool{};
    Spots grafts{}; // which clear pictures on the stage
    std::string sound{};
};
StepEntry harvest(GraftMachine& machine, const Harvest& row);
} // namespace HairTransplant
