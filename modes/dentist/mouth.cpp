/*
 * Builds the patient's mouth from pictures and finds its teeth again by number. addMouth() stacks
 * the layers from back to front: inside, water, teeth, the layer on the teeth, face, and hair. The
 * poses come from one table, which Mouth::at() reads too, while Mouth::tooth() looks up the object
 * by its name.
 */
#include "mouth.h"
#include "kit/kit.h"

namespace Dentist {
namespace {
struct Place {
    Vec2 at;
    float turned, size;
};
// In the order of the tooth numbers, so the first six have to be the upper row: addMouth() picks
// the picture by index.
constexpr Place places[Mouth::teeth]{
    {{-228, 126}, 24, 0.86f}, {{-145, 172}, 11, 0.95f}, {{-49, 184}, 2, 1},         {{49, 184}, -2, 1},
    {{145, 172}, -11, 0.95f}, {{228, 126}, -24, 0.86f}, {{-203, -144}, -24, 0.94f}, {{-126, -184}, -11, 1},
    {{-42, -199}, -3, 1},     {{42, -199}, 3, 1},       {{126, -184}, 11, 1},       {{203, -144}, 24, 0.94f},
};
} // namespace

// Teeth count from 1, the table from 0. There is no check, so 1 to 12 are the valid numbers.
Vec2 Mouth::at(int tooth) { return places[tooth - 1].at; }
Object& Mouth::tooth(int number) const { return object["Tooth" + std::to_string(number)]; }

Mouth& addMouth(Object& parent, const std::string& who) {
    Object& mouth = parent.child("Mouth");
    mouth.image("Inside", "dentist/teeth/inside");
    Object& water = mouth.image("Water", "dentist/tools/water").at(0, -128);
    for (int i = 0; i < Mouth::teeth; i++)
        mouth.image("Tooth" + std::to_string(i + 1), i < 6 ? "dentist/teeth/upper" : "dentist/teeth/lower")
            .at(places[i].at)
            .turned(places[i].turned)
            .scaled(places[i].size);
    Object& onTeeth = mouth.child("OnTeeth");
    mouth.image("Face", "dentist/mouth/" + who + "/face");
    // Hair is optional: a patient without such a picture simply gets none. Both kinds carry the
    // name "Beard".
    for (const char* hair : {"beard", "moustache"})
        if (std::string grows = "dentist/mouth/" + who + "/" + hair; pictureExists(grows)) mouth.image("Beard", grows);
    return mouth.add<Mouth>([&](Mouth& made) { made.who = who, made.water = water, made.onTeeth = onTeeth; });
}
} // namespace Dentist
