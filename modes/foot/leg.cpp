#include "leg.h"
#include "department.h"
#include "kit/decorations.h"
#include "kit/kit.h"
#include "last-popup.h"
#include "leg-order.h"
#include "kit/sounds.h"
#include "shell/level-end.h"
#include <map>

namespace FootSurgery {
LegPatient& patient() { return *the<LegPatient>(); }

void LegPatient::isHappy() {
    bool atLast = tools && tools->now + 1 >= tools->steps.size();
    patientFeels(atLast ? Patient::Happy : Patient::Calm);
}

void LegPatient::says(const std::string& line) { playSound("foot/" + line + (number < 2 ? "-woman" : "-man")); }

// The left leg leaves, the right one comes, and the patient moves to the other side.
class OtherLeg : public Behaviour {
public:
    static constexpr float far = 518; // from where a leg waits to where it is treated
    Ref<Object> left, right;
    Ref<Treatment> tools; // of the right one

    Routine comes() {
        constexpr float time = 0.25f;
        left->moveX(far).in(3 * time).ease(Ease::Linear);
        left->dissolve(0).in(time);
        co_await seconds(time);
        left->hide();
        Object& sits = patient().object;
        sits.moveX(-sits.position.x).in(time).ease(Ease::Linear);
        right->show().moveX(0).in(time).ease(Ease::Linear);
        co_await seconds(time);
        tools->begin();
    }
};

// One tool at a time, at the lower left; the foot has the rest of the screen.
static Tray& addLegTray(Scene& scene) {
    Tray& tray = addTray(scene, 1);
    tray.object.get<Image>().show("foot/leg-room/tray");
    tray.in = {-290, -500}, tray.out = {-560, -500};
    tray.object.at(tray.out);
    return tray;
}

int nextPatient() {
    if (!store().has(Keys::patient)) store().set(Keys::patient, randomInt(0, int(LegPatient::characters.size())));
    return std::clamp(store().getInt(Keys::patient), 0, 3);
}

static void openScene(Scene& scene, const LegScene::Row& row) {
    addBackground(scene, "foot/leg-room/couch");
    Patient& face = addFace(scene, LegPatient::characters[size_t(nextPatient())], {-292, 300});
    face.feel(Patient::Sad);
    LegPatient& who = face.object.parent->add<LegPatient>();
    who.number = nextPatient();

    Object& left = scene.image("LeftLeg", "foot/legs/" + who.who() + "/left");
    Object& right = scene.image("RightLeg", "foot/legs/" + who.who() + "/right").at(-OtherLeg::far, 0);
    Tray& tray = addLegTray(scene);
    auto place = [&](Object& leg, const LegScene::Steps& steps, float after) -> Treatment& {
        std::vector<StepEntry> rows = steps(leg);
        letThrough(leg);
        return treat(leg, tray, rows, after);
    };
    Treatment *first = &place(left, row.left, 1), *last = first;
    if (row.right) {
        last = &place(right, row.right, never);
        first->finished += calling<&OtherLeg::comes>(scene.add<OtherLeg>([&](OtherLeg& other) {
            other.left = left, other.right = right, other.tools = *last;
        }));
    }
    who.tools = *last;
    right.hide();

    furnishLegRoom(scene);
    scene.add<LegOrder>();
    LastPopup& popup = playFootLevel(scene, row.level, [name = row.name] { LegOrder::goOnFrom(name); });
    wins(*last, calling<&LastPopup::comes>(popup));
}

static std::map<int, std::string>& scenes() {
    static std::map<int, std::string> all;
    return all;
}
const std::vector<std::string>& LegScene::names() {
    static const std::vector<std::string> inOrder = [] {
        std::vector<std::string> names;
        for (auto& [level, name] : scenes()) names.push_back(name);
        return names;
    }();
    return inOrder;
}

LegScene::LegScene(Row row) {
    scenes()[row.level] = row.name;
    SceneEntry(row.name, [row](Scene& scene) { openScene(scene, row); });
}
} // namespace FootSurgery
