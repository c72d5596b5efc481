// His back hurts, and the answer lies in the spine.
#include "steps.h"

namespace Injection {
// "Ache" and "Spine" are names that the steps below refer to, so renaming a part here means
// changing it there too. The ache is drawn at {0, -122}, the place where most of the treatment
// happens.
const LevelEntry grandpa({
    .number = 5,
    .patient = "grandpa",
    .complaint = "Ouch, my old back! I can't even bend down.",
    .name = "Joe Stone",
    .dateOfBirth = "2 January 1949",
    .history = "He carried a wardrobe up the stairs. Since then he walks like a question mark.",
    .task = "Look at his spine, numb the skin, and take a little fluid for a test.",
    .room = "rooms/clinic-close",
    .body = {{"Back", "injection/level-5/back"},
             {"Ache", "injection/level-5/ache", {0, -122}},
             {"Spine", "injection/level-5/spine", {}, 0}},
    .steps =
        [] {
            // Swab, cream, both syringes and plaster share the place of the ache. The spine
            // syringe goes from 0 to 1, so it is filled, and its fluid is then what the tube in
            // the laboratory receives. The medicine comes after that test, and "Ache" dissolves
            // when it is done.
            return std::vector<StepEntry>{
                listen({{-90, 230}}),
                scan({.spots = {{{0, 330}}}, .bones = "injection/level-5/x-ray", .way = {{0, -180}, {}}}),
                swab({0, -122}),
                cream({0, -122}).then(dissolves({"Cream"})), // one looks at the spine
                syringe({.tool = "SpineSyringe",
                         .spots = {{{0, -122}, 35, 0.8f}},
                         .from = 0,
                         .to = 1,
                         .leaves = "injection/injection/red-point",
                         .under = "Spine"}),
                shakenTube("A little germ makes his back ache. Now we can help him!"),
                syringe({.tool = "Medicine", .spots = {{{0, -122}, 35, 0.8f}}}).done(dissolves({"Ache"})),
                plaster({0, -122}),
            };
        },
});
} // namespace Injection
