// Her hand gets a cannula: for a blood test, a cup of blood for the laboratory, and the drip.
#include "modes/injection/frames.h"
#include "steps.h"

namespace Injection {
// On what has been put there, a picture comes out in a few seconds: the cup fills, the bag gets empty.
static auto runs(const Picture& picture, Vec2 at, Image::Fill from, float part) {
    return [=](Step& step) {
        // Only for rows made by put(): the cast is unchecked and needs a PutStep whose staying
        // picture exists already. The new picture is its child, so the place counts from there and
        // the two go away together.
        Object& running = static_cast<PutStep&>(step).staying->image("Running", picture).at(at);
        running.get<Image>().fillFrom = from, running.get<Image>().fill = 0;
        // The reference is to the object itself, not to the local name, so it may be used after
        // this function has returned. Filling begins a second after the tool has done its work and
        // takes three more.
        step.done += [&running, part] { Tween(running, Tween::Fill, {part, 0}).after(1).in(3).ease(Ease::Linear); };
    };
}

const LevelEntry woman({
    .number = 3,
    .patient = "woman",
    .complaint = "I feel so hot and weak, Doctor. What is it?",
    .name = "Nora Lind",
    .dateOfBirth = "23 June 1991",
    .history = "She came back from a long journey with a fever, and can hardly drink.",
    .task = "Put a cannula into her hand, test her blood, and connect the drip.",
    .room = "rooms/clinic-close",
    .body = {{"Hand", "injection/level-3/hand"}},
    .checkUpFirst = true,
    .steps =
        [] {
            // The order carries meaning, since later rows clear away what earlier ones left. The
            // cannula dissolves the belt and the vein. The tube, the line and the drip share the
            // spot {0, 70}, so the tube goes after the wait and the line after its cup is filled,
            // before the next one arrives. The cup fills from the bottom to 1. For the bag it is
            // the picture of the empty part that grows from the top, and it stops at 0.65, so
            // about a third still looks full.
            return std::vector<StepEntry>{
                thermometer({.spot = onHim("woman", "mouth")}),
                listen(onHim("woman", "chest")),
                toTheBody(),
                belt({{6, 500}, 0, 0.85f}),
                findVein({0, 160}, "injection/level-3/vein"),
                swab({0, 200}),
                put({.tool = "Cannula",
                     .look = {.held = "injection/level-3/cannula"},
                     .spots = {{{0, 200}}},
                     .stays = "injection/level-3/cannula-in",
                     .goesIn = 107})
                    .done(dissolves({"Belt", "Vein"}))
                    .done([](Step& step) { step.hurts(1); }),
                frames({.name = "Tube",
                        .look = {.held = "injection/vein/tube-held"},
                        .spot = {.at = {0, 70}, .area = {110, 90}},
                        .sprites = {"injection/level-3/tube-0", "injection/level-3/tube-1", "injection/level-3/tube-2",
                                    "injection/level-3/tube-3", "injection/level-3/tube-4"},
                        .each = 0.6f,
                        .sound = "injection/tube-attached"}),
                waiting({.words = "Testing the blood", .result = "A virus from far away! She needs medicine."})
                    .then(dissolves({"Tube"})),
                put({.tool = "Line",
                     .look = {.held = "injection/level-3/tubing"},
                     .spots = {{{0, 70}}},
                     .stays = "injection/level-3/drain",
                     .drips = {290, -115},
                     .sound = "injection/tube-attached"})
                    .with(runs("injection/level-3/cup-blood", {290, -306}, Image::FromBottom, 1))
                    .then(dissolves({"Line"})),
                put({.tool = "Drip",
                     .look = {.held = "injection/level-3/drip", .sizeInTray = 0.36f},
                     .spots = {{{0, 70}}},
                     .stays = "injection/level-3/drip-hanging",
                     .sound = "injection/tube-attached"})
                    .with(runs("injection/level-3/bag-empty", {-250, 391}, Image::FromTop, 0.65f)),
                pause(3),
            };
        },
});
} // namespace Injection
