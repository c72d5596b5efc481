// A patient, drawn in layers, so that his face can show how he feels. He blinks by himself.
#pragma once
#include "engine/game.h"
#include "sounds.h"

class Patient : public Behaviour {
public:
    std::string who; // "baby", "boy", "girl", "man", "woman", "grandpa", "lady", "teen", "scout"
    // Ill until he is treated, brave under the needle, relieved when it is over, and only then he smiles; the others pass.
    enum Face { Calm, Happy, Sad, Pain, Aah, Ill, Brave, Relieved, Asleep, Frowning, Doubtful };
    Face shown = Calm;  // at this moment
    Face atLeast = Ill; // that he has recovered to
    bool asleep = false;

    void feel(Face face); // from now on
    void feelFor(Face face, float seconds);
    void recovers(Face face); // who was ill feels at least so well from now on: Sad or Brave, and never falls back
    void sleeps();            // his eyes stay closed, and his face calm, whatever is done
    void wakes();             // and is relieved
    void talk(bool on);       // the mouth moves
    void layer(const std::string& name, bool on); // "sick", "cheeks", "sweat"
    void blinks(bool on);
    void HalfBlink() { closeEyes("eyes-half"); }
    void pose(const std::string& name);        // he sits, unless he is "upright"
    Vec2 point(const std::string& name) const; // "mouth", "arm", "chest", from the middle of his frame

    void activated() override { blinks(blinking); }
    void deactivated() override { cancel<&Patient::blink>(); }

private:
    void look(Face face);
    void lookAsHeFeels() { look(mood); }
    void blink();
    void closeEyes(const std::string& lids);
    void openEyes();
    void moveMouth();
    void show(const std::string& part, const std::string& picture);

    Face mood = Calm;
    bool blinking = true, unwell = false; // unwell: until he is relieved
    bool looksAtUs() const { return !asleep && shown != Pain && shown != Asleep; }
};

// Patients are counted from 1.
inline std::string oneOf(std::initializer_list<const char*> patients, int number) {
    return patients.begin()[std::clamp(number, 1, int(patients.size())) - 1];
}
// 1 to 8 in the order of the waiting room.
std::string patientName(int number);
Patient& addPatient(Object& parent, const std::string& who);

// What `content` puts into it is seen in a round window.
Object& addRoundPicture(Object& parent, const std::string& name, Vec2 place,
                        const std::function<Object&(Object& window)>& content);
// Only his face, in a round window in the upper right corner, for scenes that show another part of him.
Patient& addFace(Object& parent, const std::string& who, Vec2 place = {290, 590});

// He feels better with each part of his treatment that is over, from 0 to 1.
void patientRecovers(float part);
// How the scene's patient takes it, for a while or from now on, and what is heard of it.
void patientFeels(Patient::Face face, float seconds); // then he looks as well as he is by now
void patientFeels(Patient::Face face);
void patientSpeaks(Mood mood); // never two voices at once; who sleeps is silent
// Who is operated sleeps, also in his portrait. In a table of steps: syringe({…}).sleeps(), and bandage().wakes(); who sleeps
// from the beginning is told so when he is placed: addFace(scene, who).sleeps().
void patientSleeps();
void patientWakes();
