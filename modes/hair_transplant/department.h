// The hair transplant: three patients, three days each. What is stored of them, which days are open, and who comes next.
#pragma once
#include "shell/departments.h"
#include "shell/rotation.h"

namespace HairTransplant {
inline const std::string selectionScene = "SelectionScreen_Hair";
constexpr int patients = 3, days = 3;
std::string patientCalled(int number); // as in kit/patient.h

constexpr float waitingTime = 60;                  // seconds from a won day until the next one opens
inline Static<int> chosenPatient;                  // 1 to 3; 0 until one is chosen
inline const std::string showsDays = "ISGAMEPLAY"; // the selection shows the days of that patient first

// Moments that outlast the game.
namespace Moments {
void saveNow(const std::string& key);       // now
float secondsSince(const std::string& key); // the seconds since then
} // namespace Moments

// A day of a patient.
struct Appointment {
    int patient = 1, day = 1;

    std::string scene() const { return "CH_" + std::to_string(patient) + "_" + std::to_string(day); }
    Appointment next() const { return {patient, day + 1}; }

    bool isWon() const;
    bool isOpen() const;                     // the first day always is; the others after a while, or for a video
    float waitsFor() const;                  // so many seconds until it opens, if the day before is won
    void won() const;                        // the next one opens after a while
    void open() const;                       // at once
    void chosen(bool endsTurn = true) const; // to be treated now; the rotation then goes on to another department

    void askForVideo() const; // that opens it; the player may stop watching
    void videoWatched() const;
    void forgetVideo() const;

private:
    std::string key(const char* before, const char* between) const;
};
std::vector<Appointment> appointments(); // all nine
int nextAppointment();                   // the first of them that is open and not yet won; -1 if there is none

void showDaysOf(int patient);                          // in the selection
void furnishHair(Scene& scene, Action home = nullptr); // with the stars in the gear, too
void leaveByGear(const std::string& scene);
void forgetVideos(); // forgets all videos that were asked for
} // namespace HairTransplant
