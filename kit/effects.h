// Bars, mist, bubbles and words that move by themselves.
#pragma once
#include "engine/particles.h"
#include "engine/widgets.h"

// A bar that glides towards its value.
class ProgressBar : public Behaviour {
public:
    Ref<Image> filling;

    void set(float next) { part = std::clamp(next, 0.0f, 1.0f); }
    void showPart(float part); // seen only between the beginning and the end
    void everyFrame() override;

private:
    float part = 0;
};
// At the upper edge. Hidden.
ProgressBar& addProgressBar(Object& parent, Vec2 place = {-42, 620});

// Breath, or the cold of ice. It rises as long as it plays.
Particles& addMist(Object& parent, const std::string& name, const std::vector<Picture>& pictures, Vec2 area);
// From soap, or a potion. Some rise each time they are played.
Particles& addBubbles(Object& parent);

// Types words letter by letter: a patient's complaint, his thanks.
class Typewriter : public Behaviour {
public:
    float each = 0.03f; // seconds for a letter
    float rest = 0;     // before the first letter and after the last one
    Event typed;
    bool complete = false;

    void created() override;
    void activated() override { start<&Typewriter::type>(); }
    Routine type();

private:
    Ref<Text> text; // of its own object; what stands there is what it types
    std::string story;
};

// Letters that hop one after the other, to a sound if there is one.
class HoppingWords : public Behaviour {
public:
    std::vector<Ref<Object>> letters;
    std::string sound;

    void activated() override { start<&HoppingWords::hopAgain>(); }
    Routine hopAgain();
    Routine hop();
};
HoppingWords& addHoppingWords(Object& parent, const std::string& name, const std::string& words, float letters, Colour colour);
