// The check-up: the patient lies in the clinic, is examined with three instruments, and made ready for his operation.
#include "bed.h"
#include "cotton.h"
#include "department.h"
#include "figure.h"
#include "kit/curtain.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "kit/leave.h"

namespace FatSurgery {
static Treatment& examine(Object& scene, const Bed& bed) {
    return treat(scene, addTray(scene, 3),
                 {
                     cuff({.spot = {.at = bed.point("arm"), .size = 0.65f, .name = "BpCollider"}, .finds = 120}),
                     stethoscope({.spot = {.at = bed.point("chest"), .size = 0.8f, .name = "SthethCollider"}}),
                     thermometer({.spot = {.at = bed.point("mouth"), .size = 0.8f, .name = "ThermCollider"}}),
                 },
                 2);
}

// It is set up together with the examination but given never as its start, so it waits until
// begin() is called when the examination is finished.
static Treatment& prepare(Object& scene, const Bed& bed) {
    Spots areas;
    // The name is made before the area is added, so size() + 1 counts from XrayCollider1 to
    // XrayCollider4.
    for (Vec2 place : {Vec2{0, 250}, Vec2{-180, 20}, belly, Vec2{180, -60}})
        areas.push_back({.at = place, .name = "XrayCollider" + std::to_string(areas.size() + 1), .area = {100, 100}});
    return treat(scene, addTray(scene, 3),
                 {
                     scan({.spots = areas, .bones = "fat_surgery/bodies/bones"}).done([bed] { pullUpGown(bed); }),
                     injectInto({.at = belly + Vec2{20, 15}, .turned = 155, .size = 0.8f}),
                     dipCotton(),
                     spreadCream({.at = belly, .name = "character", .area = {260, 170}}, "belly-cream"),
                 },
                 never);
}

const SceneEntry checkUp("FatGamePlay1", [](Scene& scene) {
    // This clears both sides and the slim belly, so that the operating room, which chooses by
    // these flags, starts with the left side of the belly.
    Progress::beginAnew();
    addBackground(scene, "rooms/clinic");
    Bed bed = addBed(scene, patient(), slim);
    bed.patient.feel(Patient::Sad);
    addBelly(bed, patient());
    bed.object.at(0, -1450);
    bed.object.move({}).after(0.7f).in(0.5f).ease(Ease::OutQuad);

    Treatment &first = examine(scene, bed), &second = prepare(scene, bed);
    lockIcons(first);
    lockIcons(second);
    // Capturing these references binds the treatments themselves, not this function's locals, so
    // the handler can run long after the setup has returned.
    first.finished += [&first, &second] {
        first.tray->start<&Tray::slide>(false);
        second.begin();
    };
    second.finished += [] { leaveFor("FatGamePlay2", {}, curtainFalls()); };
    furnishTreatment(scene);
});
} // namespace FatSurgery
