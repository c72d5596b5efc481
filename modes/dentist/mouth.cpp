#include "mouth.h"
#include "kit/kit.h"
#include <map>

namespace Dentist {
namespace {
struct Place {
    Vec2 at;
    float turned, size;
};
constexpr Place places[Mouth::teeth]{
    {{-226, 146}, 24, 0.86f}, {{-144, 196}, 11, 0.95f}, {{-49, 211}, 2, 1}, {{49, 211}, -2, 1}, {{144, 196}, -11, 0.95f}, {{226, 146}, -24, 0.86f},
    {{-203, -144}, -24, 0.94f}, {{-126, -184}, -11, 1}, {{-42, -199}, -3, 1}, {{42, -199}, 3, 1}, {{126, -184}, 11, 1}, {{203, -144}, 24, 0.94f},
};
} // namespace

Vec2 Mouth::at(int tooth) { return places[tooth - 1].at; }
Object& Mouth::tooth(int number) const { return object["Tooth" + std::to_string(number)]; }

Mouth& addMouth(Object& parent, const std::string& who) {
    Object& mouth = parent.child("Mouth");
    mouth.image("Inside", "dentist/teeth/inside");
    for (int i = 0; i < Mouth::teeth; i++)
        mouth.image("Tooth" + std::to_string(i + 1), i < 6 ? "dentist/teeth/upper" : "dentist/teeth/lower")
            .at(places[i].at).turned(places[i].turned).scaled(places[i].size);
    mouth.image("Face", "dentist/mouth/" + who + "/face");
    if (std::string beard = "dentist/mouth/" + who + "/beard"; pictureExists(beard)) mouth.image("Beard", beard);
    letThrough(mouth);
    return mouth.add<Mouth>([&](Mouth& made) { made.who = who; });
}

static std::map<int, MouthLevel::Row>& levels() {
    static std::map<int, MouthLevel::Row> all;
    return all;
}
MouthLevel::MouthLevel(Row row) { levels()[row.number] = std::move(row); }

const MouthLevel::Row* levelWith(int number) {
    auto found = levels().find(number);
    return found == levels().end() ? nullptr : &found->second;
}

Routine lookCloser(std::string name, Picture picture, int tools, std::function<std::vector<StepEntry>(Object&)> steps) {
    Object& view = openCloseUp(name, picture);
    Ref<Object> open = view;
    std::vector<StepEntry> rows = steps(view);
    treat(view, addTray(view, tools), rows, 0.5f).finished += [open] { closeCloseUp(open); };
    while (open) co_await nextStep();
}
} // namespace Dentist
