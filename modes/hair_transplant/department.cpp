// The hair transplant, in the order of play:
//     selection    the waiting room, where the patient and his day are chosen; a countdown tells when that opens
//     days/        surgery (with potion and grafts), scalp-care, hair-wash. They are written as day.h tells
//     end-of-day   the panels after the last tool, and the notification that the next day has opened
// steps has the tools that several days use.
#include "department.h"
#include "day.h"
#include "engine/device.h"
#include "kit/gear.h"
#include "kit/kit.h"
#include "kit/patient.h"
#include "shell/scene-loader.h"
#include <chrono>

namespace HairTransplant {
// The numbers wrap nothing here: 1 is the man, 2 the woman and 3 the grandpa, in the order that
// appointments() counts the patients.
std::string patientCalled(int number) { return oneOf({"man", "woman", "grandpa"}, number); }

// ---- The calendar

static long long milliseconds() {
    using namespace std::chrono;
    // In a script the time is the number of steps so far times the length of a step, so waiting
    // depends on the steps played and not on the real clock.
    if (dataFolder.empty()) return llround(double(game().steps) * stepLength * 1000); // a script has its own time
    return duration_cast<std::chrono::milliseconds>(system_clock::now().time_since_epoch()).count();
}

// Kept as decimal text, which secondsSince() reads back with strtoll.
void Moments::saveNow(const std::string& key) { store().set(key, std::to_string(milliseconds())); }

float Moments::secondsSince(const std::string& key) {
    std::string date = store().text(key);
    // A day without a date has thus nothing left to wait for: waitsFor() gives 0.
    if (date.empty()) return 1e9f; // long ago
    // The subtraction is done in double, and only the small difference becomes a float.
    // Milliseconds since 1970 have 13 digits, and a float keeps about 7, so whole minutes would
    // get lost.
    return float((double(milliseconds()) - double(strtoll(date.c_str(), nullptr, 10))) / 1000);
}

// ---- The days

std::string Appointment::key(const char* before, const char* between) const {
    // Patient 2 on day 3 gives "DATE_C2_G3" for "DATE_C" and "_G". Saved games are found by these
    // keys, so their form must stay.
    return before + std::to_string(patient) + between + std::to_string(day);
}

bool Appointment::isWon() const { return store().getBool(key("CHAR_", "_G")); }

// After 25 seconds 35 are left, and after 70 none. A date in the future is replaced by the present
// one, so the full 60 seconds start again, never more.
float Appointment::waitsFor() const {
    float passed = Moments::secondsSince(key("DATE_C", "_G"));
    if (passed < 0) Moments::saveNow(key("DATE_C", "_G")); // the clock was set back: from now on
    return std::max(0.0f, waitingTime - std::max(0.0f, passed));
}

// Asking can also store something: once the wait is over, the day is unlocked for good, and a
// clock that is set back later can't close it. The day before must be asked for too, because a day
// without a date has no wait left and would open at once.
bool Appointment::isOpen() const {
    if (!sceneExists(scene())) return false; // still being built
    if (day == 1 || store().getBool(key("UNLOCK_C", "_G"))) return true;
    if (!Appointment{patient, day - 1}.isWon() || waitsFor() > 0) return false;
    open();
    return true;
}

void Appointment::open() const {
    store().setBool(key("UNLOCK_C", "_G"), true);
    log(key("UNLOCK_C", "_G") + " :-- Level Unlock");
}

void Appointment::askForVideo() const { store().setBool(key("REWARDEDCLICK_C", "_G"), true); }

void Appointment::forgetVideo() const {
    // Only a flag that is set gets written, since forgetVideos() comes by here for all nine days.
    if (std::string asked = key("REWARDEDCLICK_C", "_G"); store().getBool(asked)) store().setBool(asked, false);
}

// The stored unlock is what isOpen() looks at before the day before and the countdown, so the
// video skips both.
void Appointment::videoWatched() const {
    forgetVideo();
    store().setBool(key("REWARDED_C", "_G"), true);
    log("Unlock Gamplay (rewarded): " + key("UNLOCK_C", "_G"));
    open();
}

void Appointment::won() const {
    // This must come before the win is stored, as isWon() tells a first win from a replay. A
    // replay leaves the date alone, or the countdown to the next day would start anew. The last
    // day has no next one to date.
    if (day < days && !isWon()) Moments::saveNow(next().key("DATE_C", "_G"));
    store().setBool(key("CHAR_", "_G"), true);
    Rotation::repeats = false; // or the rotation would repeat an old day
}

void Appointment::chosen(bool endsTurn) const {
    chosenPatient = patient;
    Rotation::lastScene = scene();
    if (endsTurn) Rotation::lastPlayed = selectionScene;
}

// Patient by patient, so a day stands at (patient - 1) * 3 + day - 1: patient 2 on day 3 is at 5.
// nextAppointment() returns such a position, and levels() names its buttons in the same order.
std::vector<Appointment> appointments() {
    std::vector<Appointment> all;
    for (int patient = 1; patient <= patients; patient++)
        for (int day = 1; day <= days; day++) all.push_back({patient, day});
    return all;
}

// Goes through the days in order and stops at the first hit. isOpen() may unlock days on the way.
int nextAppointment() {
    auto all = appointments();
    auto next = std::ranges::find_if(all, [](auto& one) { return one.isOpen() && !one.isWon(); });
    return next == all.end() ? -1 : int(next - all.begin());
}

void showDaysOf(int patient) {
    chosenPatient = patient;
    // Stored before the change of scene, so that the selection finds it when it starts.
    store().setBool(showsDays, true);
    changeScene(selectionScene);
}

void furnishHair(Scene& scene, Action home) {
    furnish(scene, selectionScene, std::move(home));
    addRateButton(scene["Settings"].get<Gear>());
}

// The opposite of showDaysOf(): the flag is cleared, so the selection doesn't begin with the days
// of a patient.
void leaveByGear(const std::string& scene) {
    Rotation::repeats = true;
    store().setBool(showsDays, false);
    changeScene(scene);
}

void forgetVideos() {
    for (const Appointment& one : appointments()) one.forgetVideo();
}

// ---- In the hub's list

static std::vector<Choice> levels() {
    std::vector<Choice> all;
    // The callbacks below capture the appointment by value, because this list is gone after the
    // loop while the buttons live on. The name is made before the entry is added, hence the + 1:
    // the first is "HairLevels1", the last "HairLevels9".
    for (const Appointment& one : appointments())
        all.push_back({.name = "HairLevels" + std::to_string(all.size() + 1),
                       .look =
                           [one](Object& button) {
                               Patient& face = addFace(button, patientCalled(one.patient), {0, 3});
                               face.object.parent->scaled(0.9f);
                               wearHair(face, one.day);
                               showNumber(button, one.day);
                               if (one.isWon()) button.image("Won", "kit/tick").at(-40, 40).scaled(0.65f);
                           },
                       .choose =
                           [one] {
                               Rotation::enter(one.scene());
                               one.chosen();
                           },
                       .isOpen = [one] { return one.isOpen(); },
                       .whenClosed = [one] { showDaysOf(one.patient); }});
    return all;
}

// ---- In the rotation

// All days of one patient, and then it's another department's turn.
static bool takeTurn() {
    // The store holds the patient and day that were handed out last, so each turn first moves on
    // from them. With nothing stored it begins at patient 1, day 1; then come days 2 and 3, and
    // after day 3 another patient starts at day 1.
    static const std::string hairChar = "Hair_Char", hairDay = "HairChar_GpNO";
    static Static<int> last;
    int patient = store().getInt(hairChar), day = store().getInt(hairDay);
    if (patient == 0) patient = last = 1, day = 1;
    else if (day < days) day++;
    else patient = Rotation::another(last, 1, patients + 1), day = 1;
    store().set(hairChar, patient);
    store().set(hairDay, day);
    Appointment today{patient, day};
    // Only day 3 ends the turn; after days 1 and 2 the rotation stays with this patient.
    today.chosen(day == days);
    leaveFor(today.scene());
    return true;
}

// The list and next belong together: next gives a position in the list that levels builds.
const DepartmentEntry hairTransplant({.selection = selectionScene,
                                      .music = "hair_transplant/music",
                                      .levels = levels,
                                      .page = {.place = 8,
                                               .name = "Hair transplant",
                                               .door = "Enterhair-transplant",
                                               .picture = "shell/hub/hair-transplant",
                                               .words = "Three heads, three days",
                                               .list = "HairLevels",
                                               .next = nextAppointment},
                                      .turn = 1,
                                      .takeTurn = takeTurn});
} // namespace HairTransplant
