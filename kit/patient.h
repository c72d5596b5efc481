// A patient, drawn in layers, so that his face can show how he feels. He blinks by himself.
#pragma once
#include "engine/game.h"

class Patient : public Behaviour {
public:
    std::string who; // "baby", "boy", "girl", "man", "woman", "grandpa", "lady", "teen"
    enum Face { Calm, Happy, Sad, Pain, Aah };

    void feel(Face face);
    void feelFor(Face face, float seconds); // and then calm again
    void calm() { feel(Calm); }
    void talk(bool on); // the mouth moves
    void layer(const std::string& name, bool on); // "sick", "cheeks", "sweat", "tears"

    void activated() override { later<&Patient::blink>(randomFloat(1, 3)); }
    void deactivated() override { cancel<&Patient::blink>(); }

private:
    void blink();
    void openEyes();
    void moveMouth();
    void show(const std::string& part, const std::string& picture);

    Face face = Calm;
};

// Patients 1 to 8 in the order of the waiting room.
std::string patientName(int number);
Patient& addPatient(Object& parent, const std::string& who);

// Only his face, in a round window, for scenes that show another part of him.
Patient& addFace(Object& parent, const std::string& who, Vec2 place);

// How the scene's patient takes it.
void patientFeels(Patient::Face face, float seconds);
