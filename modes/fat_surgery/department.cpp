// The fat surgery, in the order of play:
//     selection      the cards
//     story          at home the patient tells why he comes
//     check-up       in his bed, with three instruments and the scanner
//     operation      each side is opened and closed again; between that, inside looks through the camera
//     last-screens   he is well again, and comes back for his arms: operation and inside once more
//     final-care     after which the last screen follows again
// bed and figure draw him; cotton has what makes the skin ready.
#include "department.h"
#include "ads/ads-wrapper.h"
#include "kit/leave.h"
#include "kit/patient.h"
#include "kit/popups.h"
#include "kit/turns.h"

namespace FatSurgery {
void Progress::beginAnew() {
    beginArms();
    bellyIsSlim = false;
}

void Progress::beginArms() { leftIsDone = rightIsDone = false; }

std::string patientCalled(int number) { return oneOf({"man", "grandpa", "woman", "lady"}, number); }
std::string patient() { return patientCalled(Progress::chosen); }

void tickIfHealed(Object& card, int number, Vec2 at, float size) {
    if (store().getBool(healedKey(number))) card.image("Treated", "kit/tick").at(at).scaled(size);
}

void lockIcons(Treatment& treatment) {
    greyOutIcons(treatment);
    whenTooEarly(treatment, swellInTray);
}

void goHome(Routine onTheWay) {
    if (!leaveFor(selectionScene, loadingPanel(), std::move(onTheWay))) return; // the treatment goes on
    Progress::beginAnew();
    howHeCame = Came::ByHome;
}

void furnishTreatment(Scene& scene) {
    addPause(scene, {-235, 645}, {{"PauseHome", "home", [] { goHome(); }}});
    furnish(scene, selectionScene, [] { goHome(bannerAndBreak(1, 2, AdPlacement::LoadingScene2)); });
}

static std::vector<Choice> levels() {
    std::vector<Choice> all;
    for (int number = 1; number <= patients; number++)
        all.push_back({.name = "FatLevels" + std::to_string(number),
                       .look =
                           [number](Object& button) {
                               showPatient(button, patientCalled(number), number);
                               tickIfHealed(button, number, {-40, 40}, 0.65f);
                           },
                       .choose =
                           [number] {
                               Progress::invited = number;
                               Rotation::enter(selectionScene);
                           }});
    return all;
}

static bool takeTurn() {
    static Static<int> last;
    Rotation::lastPlayed = selectionScene;
    Progress::invited = Rotation::another(last, 1, 4);
    if (leaveFor(selectionScene)) howHeCame = Came::ByTurn;
    return true;
}

const DepartmentEntry fatSurgery({.selection = selectionScene,
                                  .music = "fat_surgery/music",
                                  .switches = {{.shared = true}, {"Music", 0}},
                                  .effects = {},
                                  .levels = levels,
                                  .page = {.place = 9,
                                           .name = "Fat surgery",
                                           .door = "Enterfat-surgery",
                                           .picture = "shell/hub/fat-surgery",
                                           .words = "A story in four parts",
                                           .list = "FatLevels",
                                           .reached = [] { return std::max(1, int(Progress::invited)); }},
                                  .turn = 3,
                                  .takeTurn = takeTurn});
} // namespace FatSurgery
