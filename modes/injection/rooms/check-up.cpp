// The check-up: in the clinic for patients 1 to 5, who swallow a tablet at its end; in bed for the others.
#include "kit/instruments.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "kit/turns.h"
#include "modes/injection/bricks/main-game.h"
#include "modes/injection/department.h"
#include "modes/injection/report-card.h"

namespace Injection {
// The room with the patient, and where things go on him.
struct Room {
    // addRoom fills these by position, so a new or moved field has to be changed there too. The
    // three points are where the instruments are put, and size scales them to the patient.
    Ref<Object> object;
    Vec2 mouth, arm, chest;
    float size = 1;
};

// Background, seat and patient all hang on one "Room" object, so that hiding this one clears the
// whole view for the brick game. Patient 1 lies on a mat seen from close by and gets instruments
// at 0.7; the others have a chair and 0.8.
static Room addRoom(Scene& scene, int number) {
    Object& room = scene.child("Room");
    room.image("Background", number == 1 ? "rooms/clinic-close" : "rooms/clinic");
    room.image("Seat", number == 1 ? "check-up/mat" : "check-up/chair");
    Patient& patient = addPatient(room, patientName(number));
    patient.feel(Patient::Ill);
    return {room, patient.point("mouth"), patient.point("arm"), patient.point("chest"), number == 1 ? 0.7f : 0.8f};
}

// He has still to be treated.
static StepEntry notYetWell(const StepEntry& row) {
    return row.with([](Step& step) { step.heals = false; });
}

static Report measured(const std::string& heading) {
    // The heading is copied into the report, which is called later with the value found.
    return [heading](int found) { return report(heading, found); };
}
static void winces() { // nobody likes to see an instrument come
    patientFeels(Patient::Doubtful, 1);
    patientSpeaks(Mood::Doubtful);
}
// Only the spot and the report are overwritten, so whatever else the caller sets in the row stays.
// In bed that is a healthy reading with 120 as the value found.
static StepEntry bloodPressure(const Room& room, Cuff row = {}) {
    row.spot = {.at = room.arm, .size = room.size, .name = "BpCollider"};
    row.measured = measured("Blood pressure");
    return cuff(row).taken(winces);
}
static StepEntry temperature(const Room& room) {
    return thermometer(
               {.spot = {.at = room.mouth, .size = room.size, .name = "TemperatueColl"}, .measured = measured("Temperature")})
        .taken(winces);
}
// In the clinic no report is given, and the empty default goes on to the stethoscope; in bed the
// value appears under "Heartbeat".
static StepEntry heartbeat(const Room& room, Report measured = {}) {
    return stethoscope({.spot = {.at = room.chest, .size = room.size, .name = "SthethColl"},
                        .monitor = {225, -330},
                        .monitorSize = 0.8f,
                        .measured = measured})
        .taken(winces);
}
static StepEntry oxygen(const Room& room) { return mask({.spot = {.at = room.mouth, .name = "OxygenColl"}}).taken(winces); }

// Gives the player 1.5 seconds to see the happy face before the curtain comes down.
static Routine lookAtHim() {
    co_await seconds(1.5f);
    co_await curtainFalls();
}

// Hands back the message's own routine, so the row lasts as long as the message does. It stands
// last in the first treatment, and the second one begins after it.
static Routine halfTime() {
    takeBackKey(*game().scene); // the rest leads straight on to the treatment
    return tell({.name = "HalfTime", .panel = "kit/panel", .title = "Well done!", .more = [](Object& panel) {
                     panel.image("Mask", "check-up/mask").at(-120, 75).scaled(0.5f);
                     panel.image("Tablet", "check-up/tablet").at(130, 75).scaled(1.2f);
                     addText(panel, "Why", "Now some fresh air, and a tablet for the germs.", 42, {520, 110}).at(0, -130);
                 }});
}

const SceneEntry checkUp("GamePlay1_Injection", [](Scene& scene) {
    int number = chosenPatient(1, 5);
    auto& bricks = Bricks::addBrickGame(scene); // behind the room, which goes away for it
    Room room = addRoom(scene, number);
    furnishRoom(scene);

    // The first tray is for cuff, thermometer and stethoscope, the second for mask and tablet. The
    // half-time message needs no place, as it brings no tool.
    Tray &first = addTray(scene, 3), &second = addTray(scene, 2);
    // Made before the first treatment because that one's ending refers to it. With "never" it does
    // not start by itself but waits for begin() below.
    Treatment& ending = treat(scene, second,
                              {
                                  oxygen(room),
                                  notYetWell(put({.tool = "Tablet",
                                                  .look = {.held = "check-up/tablet"},
                                                  .spots = {{.at = room.mouth, .name = "TabletColl"}},
                                                  .vanishes = true,
                                                  .sound = "capsule-eating"})
                                                 .taken(winces)),
                              },
                              never);
    Treatment& beginning =
        treat(scene, first, {bloodPressure(room), temperature(room), heartbeat(room), notYetWell(happens("HalfTime", halfTime))});
    // Hands over from one treatment to the other: the first tray slides out while the second
    // treatment begins.
    beginning.finished += [&first, &ending] {
        first.start<&Tray::slide>(false);
        ending.begin();
    };
    greyOutIcons(beginning);
    greyOutIcons(ending);

    // The tablet shoots at the germs inside him, then he is well enough for his treatment.
    std::vector<Ref<Object>> hidden{room.object, second.object};
    // Room and second tray step aside together. The list is copied into both handlers, since the
    // local one is gone when they are called.
    ending.finished += [&bricks, hidden] {
        for (auto& one : hidden) one->hide();
        bricks.begin();
    };
    // The reverse of the above: the same two objects come back, the patient is happy, and the
    // tablet sparkles before the scene is left for the treatment.
    bricks.over += [hidden, &ending] {
        for (auto& one : hidden) one->show();
        patientFeels(Patient::Happy, 1);
        ending["Tablet"].sparkle(0);
        leaveFor(treatmentRoom(), {}, lookAtHim());
    };
});

// Patients 6 to 8 have one treatment with four instruments in a single tray, with no tablet and no
// brick game, and go straight on to their own treatment scene.
const SceneEntry inBed("GamePlay1_BD_Injection", [](Scene& scene) {
    Room room = addRoom(scene, chosenPatient(6, 8));
    furnishRoom(scene);
    Treatment& treatment = treat(scene, addTray(scene, 4),
                                 {oxygen(room), bloodPressure(room, {.well = true, .finds = 120}), temperature(room),
                                  heartbeat(room, measured("Heartbeat"))});
    treatment.finished += leadsTo("GamePlay2_BD_Injection");
    greyOutIcons(treatment);
});
} // namespace Injection
