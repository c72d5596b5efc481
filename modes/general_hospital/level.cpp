/*
 * Turns the written row of a level into a room that can be played. HospitalRow::open lets the row
 * build its close-up and its steps, puts the patient beside it with small copies of his troubles,
 * and hands the steps to a treatment on the tray. From there events lead on: the end of the
 * narration begins the treatment, and winning it starts the celebration. The copies watch the
 * close-up frame by frame, so the steps needn't know of them.
 */
#include "level.h"
#include "department.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/likeness.h"
#include "narration.h"
#include "shell/level-end.h"
#include "kit/sounds.h"

namespace GeneralHospital {
// The treatment of a level, and what follows its last step: the popup, and below it a sign, a stamp and sparks.
class Celebration : public Behaviour {
public:
    Ref<Treatment> treatment;
    Ref<Object> sign, stamp1, stamp2;
    std::array<Ref<Object>, 3> sparkles;

    void begin() { treatment->begin(); }
    // The local PlayerWaits lives until this routine ends, so it spans the whole show. The sign
    // slides in after 0.8 seconds, the stamp falls at 1.6, and the sparks follow at 1.7, 1.8 and
    // 1.9.
    Routine celebrate() {
        PlayerWaits now;
        levelComplete();
        playSound("good-job");
        co_await seconds(0.8f);
        sign->show().moveX(-190).in(0.5f).ease(Ease::OutBack);
        co_await seconds(0.8f);
        stamp();
        for (auto& sparks : sparkles) {
            co_await seconds(0.1f);
            sparks->show();
        }
    }
    void stamp() {
        // A draw of 0 takes the first stamp, anything else the second; the other one stays hidden.
        // The chosen one starts at double size and shrinks to 1, as if pressed down.
        Object& stamp = randomInt(0, 2) ? *stamp2 : *stamp1;
        stamp.show().scaled(2);
        stamp.grow(1).in(0.2f).ease(Ease::InQuad);
    }
};

static void addCelebration(Celebration& manager) {
    Object& place = game().overlay(Layer::Messages).child("Celebration");
    // Waits hidden far to the left, at -620, from where celebrate slides it to -190.
    manager.sign = place.image("Sign", "general_hospital/signs/sign").at(-620, -580).hidden();
    addText(*manager.sign, "Words", "Healthy", 42, {180, 80}).at(48, 2);
    // The return type is spelled out because a lambda would otherwise return the Object by value
    // and not the one in the scene.
    auto stamp = [&](const char* name, const Picture& picture, const char* words, Colour colour) -> Object& {
        Object& made = place.image(name, picture).at(190, -580).hidden();
        addText(made, "Words", words, 34, {94, 50}, colour).at(0, -26);
        return made;
    };
    manager.stamp1 = stamp("Stamp1", "general_hospital/signs/stamp-1", "Strong", rgb(0x2f9a40));
    manager.stamp2 = stamp("Stamp2", "general_hospital/signs/stamp-2", "Brave", rgb(0xd63d70));
    for (size_t i = 0; i < 3; i++) manager.sparkles[i] = addSparkle(place, "CompleteParticle").at(260 * (float(i) - 1), -560);
}

// What lies on the patient is there as long as what it was copied from still lies on the close-up.
class SameTroubles : public Behaviour {
public:
    Ref<Object> body;
    std::vector<std::pair<Ref<Object>, Ref<Object>>> copies; // of what, and the copy

    void lateFrame() override {
        for (auto& [trouble, copy] : copies) {
            // The copy goes as soon as the trouble is gone, hidden or hung on another parent, such
            // as a thorn that moves to the pliers. The test for a missing trouble comes first, so
            // that nothing is read from it.
            copy->show(trouble && trouble->shown() && trouble->parent == body.get());
            if (copy->shown()) copy->alpha = trouble->alpha, copy->scale = trouble->scale;
        }
    }
};

void showTroubles(Patient& patient, const HospitalRow& level, Object& body) {
    auto& [parts, from, to, size] = level.seen;
    // A point p of the close-up lands at mouth + to + (p - from) * size. For the arm, from {0,
    // 400}, to {72, -300} and size 0.5 put this object at {72, -500} from the mouth; the graze at
    // {0, 400} adds {0, 200} and lies at {72, -300}.
    Object& all = patient.object.child("Troubles").at(patient.point("mouth") + to - from * size).scaled(size);
    auto& same = all.add<SameTroubles>();
    same.body = body;
    for (auto& name : parts) {
        Object& trouble = body[name];
        Object& copy =
            all.child(name + "Seen").at(trouble.position).turned(trouble.rotation).scaled(trouble.scale.x, trouble.scale.y);
        copyPictures(trouble, copy);
        same.copies.emplace_back(trouble, copy);
    }
}

void HospitalRow::open(Scene& scene) const {
    Entrance::level = number - 1;
    Entrance::isGirl = who == "girl" || who == "scout";
    addBackground(scene, room);
    Object& body = scene.child("Body");
    // Calling steps also builds the pictures in body, so it must come before showTroubles, which
    // looks them up by name.
    std::vector<StepEntry> rows = steps(body);
    Patient& face = addFace(scene, who);
    face.feel(Patient::Sad);
    showTroubles(face, *this, body);
    // Needs the Troubles child that showTroubles has just made.
    seenThrough(face.object["Troubles"], (*face.object.parent)["Glass"].get<Collider>());

    Tray& tray = addTray(scene, 1);
    tray.pause = 0.3f;
    auto& manager = scene.add<Celebration>();
    manager.treatment = treat(scene, tray, rows, never);
    wins(*manager.treatment, calling<&Celebration::celebrate>(manager));
    addCelebration(manager);

    addNarration(scene, *this, body).over += calling<&Celebration::begin>(manager);
    furnishRoom(scene);
    // The function keeps a pointer to this row, so the row must outlive the level being played.
    playLevel({.mode = ConstantsForMode::ICU, .won = [this] { levelWon(number); }, .between = Level::HomeKeepsLevel});
}
} // namespace GeneralHospital
