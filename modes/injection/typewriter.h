// Types words letter by letter: a patient's complaint, his thanks.
#pragma once
#include "engine/game.h"

namespace Injection_Module {
class TypeWriterMorvane : public Behaviour {
public:
    float Speed = 0.03f;      // a letter
    float startingDelay_ = 0; // before the first letter and after the last one
    Event typed;

    void created() override;
    void activated() override { start<&TypeWriterMorvane::PlayText>(); }
    Routine PlayText();

private:
    Ref<Text> textField; // of its own object; what stands there is what it types
    std::string story;
};
} // namespace Injection_Module
