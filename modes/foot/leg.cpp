/*
 * Turns a LegRow into a playable scene and keeps track of who is treated in it. LegRow::open sets
 * up the patient, the tray and one treatment for each leg; the tools of the second leg wait until
 * OtherLeg has slid it in after the first is finished. The treatment that comes last wins the
 * level, unless the row has an ending of its own. The patient's number lies in the store, so that
 * other screens can show the same person.
 */
#include "leg.h"
#include "department.h"
#include "kit/decorations.h"
#include "kit/kit.h"
#include "last-popup.h"
#include "leg-order.h"
#include "leg-steps.h"
#include "kit/sounds.h"
#include "shell/level-end.h"
#include <map>

namespace FootSurgery {
// Needs a LegPatient in the scene. open() adds it before it calls left or right, so these may
// already use it.
LegPatient& patient() { return *the<LegPatient>(); }

// The first two characters are women, so number 1 with "laser" plays "foot/laser-woman" and number
// 2 "foot/laser-man".
void LegPatient::says(const std::string& line) { playLine("foot/" + line + (number < 2 ? "-woman" : "-man")); }

// One leg leaves, the other one comes, and the patient moves to the other side.
class OtherLeg : public Behaviour {
public:
    static constexpr float far = 518; // from where a leg waits to where it is treated
    Ref<Object> leaving, coming;
    Ref<Treatment> tools; // of the one that comes

    Routine comes() {
        constexpr float time = 0.25f;
        // Goes to the mirror image of where the other leg waits: if that is at 518, this one heads
        // for -518. It has faded after a third of the way and is then hidden.
        leaving->moveX(-coming->position.x).in(3 * time).ease(Ease::Linear);
        leaving->dissolve(0).in(time);
        co_await seconds(time);
        leaving->hide();
        Object& sits = patient().object;
        // Mirrors the patient to the other side, from 292 to -292 or back, to make room for the
        // leg that comes.
        sits.moveX(-sits.position.x).in(time).ease(Ease::Linear);
        coming->show().moveX(0).in(time).ease(Ease::Linear);
        co_await seconds(time);
        // Only now, with the leg in place, may its tools appear.
        tools->begin();
    }
};

// One tool at a time, at the lower left; the foot has the rest of the screen.
static Tray& addLegTray(Scene& scene) {
    Tray& tray = addTray(scene, 1);
    tray.object.get<Image>().show("foot/leg-room/tray");
    tray.in = {-290, -500}, tray.out = {-560, -500};
    // Starts outside at the left; in and out differ only in x.
    tray.object.at(tray.out);
    return tray;
}

int nextPatient() {
    // Drawn once and then kept, so asking again gives the same person. The clamp keeps a stored
    // number within the four characters: 7 would become 3.
    if (!store().has(Keys::patient)) store().set(Keys::patient, randomInt(0, int(LegPatient::characters.size())));
    return std::clamp(store().getInt(Keys::patient), 0, 3);
}

void LegRow::open(Scene& scene) const {
    addBackground(scene, "foot/leg-room/couch");
    // A row with isRandom needs both legs, since right may then be called first.
    const bool rightFirst = isRandom && randomInt(0, 2) == 1;
    Patient& face = addFace(scene, LegPatient::characters[size_t(nextPatient())], {rightFirst ? 292.0f : -292.0f, 300});
    face.feel(Patient::Sad);
    LegPatient& who = face.object.parent->add<LegPatient>();
    who.number = nextPatient();

    Tray& tray = addLegTray(scene);
    auto place = [&](bool isRight, float after) -> Treatment& {
        Object& leg = scene.image(isRight ? "RightLeg" : "LeftLeg", "foot/legs/" + who.who() + (isRight ? "/right" : "/left"));
        // The leg function hangs up its pictures and returns the steps, so it runs before treat()
        // receives them.
        std::vector<StepEntry> rows = (isRight ? right : left)(leg);
        Treatment& tools = treat(leg, tray, rows, after);
        // These steps have a voice of their own or are followed by others; Relief says nothing
        // after them.
        tools.sparks->add<Relief>([&](Relief& relief) {
            relief.treatment = tools, relief.quiet = {"Cotton", "Soap", "Injection", "Tweezer", "Bandage", "Spray"};
        });
        return tools;
    };
    Treatment *first = &place(rightFirst, 1), *last = first;
    if (right) {
        // never keeps these tools from starting by themselves; OtherLeg::comes begins them.
        last = &place(!rightFirst, never);
        Object &leaves = *first->object.parent, &comes = *last->object.parent;
        // Waits on the side away from which the first leg will leave, hidden until its turn.
        comes.at(rightFirst ? OtherLeg::far : -OtherLeg::far, 0).hide();
        first->finished += calling<&OtherLeg::comes>(
            scene.add<OtherLeg>([&](OtherLeg& other) { other.leaving = leaves, other.coming = comes, other.tools = *last; }));
    }

    furnishLegRoom(scene);
    // Such a scene gets neither the order of levels nor the popup.
    if (ends) return ends(scene, *last);
    scene.add<LegOrder>();
    LastPopup& popup = playFootLevel(scene, number, [this] { LegOrder::goOnFrom(name); });
    wins(*last, calling<&LastPopup::show>(popup));
}

std::vector<std::string> legScenes() {
    // The map sorts by number; if two rows share one, the later row replaces the earlier.
    std::map<int, std::string> inOrder;
    for (auto& row : LegScene::all())
        if (!row.ends) inOrder[row.number] = row.name;
    std::vector<std::string> names;
    for (auto& [level, name] : inOrder) names.push_back(name);
    return names;
}
} // namespace FootSurgery
