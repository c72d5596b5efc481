/*
 * Builds the scene of a day from its row and leads the patient through its stages. HairRow::open
 * lets the row furnish the stages, adds the portrait, and then hands the steps to the treatment,
 * whose end wakes the patient and wins the level. A step made by onStage changes the stage behind
 * the curtain and points the treatment's marks and targets at the new one, so that the steps after
 * it work there. The large heads copy the portrait's mood in every frame, so a step need only
 * change the portrait.
 */
#include "day.h"
#include "end-of-day.h"
#include "kit/decorations.h"
#include "kit/curtain.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/music.h"
#include "kit/sounds.h"
#include "shell/level-end.h"

namespace HairTransplant {
// ---- Stages

Object& Stages::stage(int number) {
    while (int(scenes.size()) <= number) scenes.push_back(object.child("Stage" + std::to_string(scenes.size())).hidden());
    // Asking for stage 2 first also makes 0 and 1, so that index and child name agree. All of them
    // start hidden.
    return *scenes[size_t(number)];
}

void Stages::change(int close, int open) {
    closes = close, opens = open;
    start<&Stages::changeNow>();
}

// At the first change closes is -1, and the stage is shown without a curtain. Later the old stage
// is hidden and the new one shown after one second, the first of the curtain's two times.
Routine Stages::changeNow() {
    if (closes >= 0) {
        the<Curtain>()->closeAndOpen(1, 1.1f);
        co_await seconds(1);
        stage(closes).hide();
    }
    log("openScene_index : " + std::to_string(opens));
    stage(opens).show();
}

namespace {
// What the following steps leave on the patient, and their targets, belong to a stage.
class StageStep : public Step {
public:
    Ref<Stages> stages;
    int number = 0;

    // Runs twice: while the steps are set up, so that those listed after it get their places on
    // this stage, and again when its turn comes, because by then the last onStage of the list has
    // left its own stage in the treatment.
    void place() {
        Object& stage = stages->stage(number);
        if (!stage.find("Marks")) stage.child("Marks"), stage.child("Targets");
        treatment->marks = stage["Marks"], treatment->targets = stage["Targets"];
    }
    void begin() override {
        begins();
        start<&StageStep::change>();
    }
    Routine change() {
        PlayerWaits now;
        // Read before change() overwrites it. -1 means that no stage has been opened yet.
        int before = stages->opens;
        stages->change(before, number);
        place();
        // 2.1 seconds are the curtain's two times together, 1 and 1.1, so the next step begins
        // when it is over.
        co_await seconds(before < 0 ? 0 : 2.1f);
        co_await finish();
    }
};
} // namespace

// Needs the scene's child "Stages", which HairRow::open adds before it asks for the steps.
StepEntry onStage(int number) {
    return stepByHand<StageStep>("Stage" + std::to_string(number) + "Turn", {}, [number](StageStep& step) {
        step.stages = (*game().scene)["Stages"].get<Stages>();
        step.number = number;
        step.place();
        if (step.treatment->steps.empty()) step.stages->stage(number).show(); // the patient lies there from the beginning
    });
}

// ---- A day

// Now and then the patient raises his brows, and his lids half close. A developer's keys show his faces.
class RaisesBrows : public Behaviour {
public:
    void firstFrame() override { repeat<&RaisesBrows::raise>(1, 7); }
    void everyFrame() override {
        auto& patient = object.get<Patient>();
        for (auto [key, face] : {std::pair{Key::Q, Patient::Calm},
                                 {Key::W, Patient::Frowning},
                                 {Key::E, Patient::Pain},
                                 {Key::R, Patient::Frowning},
                                 {Key::T, Patient::Asleep}})
            if (pointer().developerKey(key)) patient.feel(face);
        if (pointer().developerKey(Key::R))
            object["mouth"].get<Image>().picture = "patients/" + patient.who + "/mouth-pain"; // more than W
    }
    void raise() {
        object.get<Patient>().HalfBlink();
        object["brows"].moveY(14).in(0.3f).ease(Ease::Linear);
        object["brows"].moveY(0).after(1).in(0.3f).ease(Ease::Linear);
    }
};

// The large face sleeps, wakes and is sad as the portrait is, and blinks by itself.
class FollowsPortrait : public Behaviour {
public:
    Ref<Patient> portrait;
    bool happy = false;

    void everyFrame() override {
        // Shut for the first 0.14 of every 4.3 seconds of game time: at 8.65 seconds the rest is
        // 0.05, and the eyes are closed.
        bool blinks = std::fmod(double(game().steps) * stepLength, 4.3) < 0.14;
        look(object, portrait->asleep || blinks ? "asleep" : happy ? "happy" : suffers() ? "sad" : "calm");
    }
    // Names the faces that don't suffer, so a face added to Patient looks sad here until it is
    // listed.
    bool suffers() const {
        Patient::Face face = portrait->shown;
        return face != Patient::Calm && face != Patient::Happy && face != Patient::Relieved;
    }
};

void HairRow::open(Scene& scene, int patient) const {
    Appointment today{patient, number};
    std::string who = patientCalled(patient);
    chosenPatient = patient; // also if he came another way

    addBackground(scene, room);
    auto& stages = scene.child("Stages").add<Stages>();
    std::vector<StepEntry> rows = steps(stages, who);
    Patient& face = addFace(scene, who);
    // The heads exist only now, because steps() has just built them. A head from behind has
    // another name and no face to change.
    for (auto& stage : stages.scenes)
        if (Object* head = stage->find("Head")) head->add<FollowsPortrait>().portrait = face;
    wearHair(face, today.day);
    face.object["eyes"].add<DriftsToFinger>().maxDistance = 9;
    face.object.add<RaisesBrows>();

    Treatment& treatment = treat(scene, addTray(scene, 1), rows);
    for (auto& step : treatment.steps) {
        if (!step->tool) continue;
        step->begins += [] { playSound("membrane-woosh"); }; // the tray brings it
        step->taken += [] { playSound("tool-begin"); };
    }

    // The stage open at the end must have a "Head" from addHead, so a day can't end at the back of
    // the head.
    treatment.finished += [&stages] {
        patientWakes();
        stages.stage(stages.opens)["Head"].get<FollowsPortrait>().happy = true;
    };
    // A special row leads back to the selection and has no end of day; for the others that must
    // exist first, since winning and the home button both call it.
    if (special) {
        playLevel({.selection = selectionScene});
        wins(treatment);
        furnishHair(scene);
    } else {
        auto& end = addEndOfDay(scene, today);
        wins(treatment, calling<&EndOfDay::end>(end));
        furnishHair(scene, calling<&EndOfDay::homePressed>(end));
    }
    Music::play("hair_transplant/day-music");
}

// ---- The head

static Object& addLayers(Object& stage, const std::string& who, const char* name, std::initializer_list<const char*> there,
                         std::initializer_list<const char*> later) {
    Object& head = stage.child(name);
    auto add = [&](const char* part) -> Object& { return head.image(part, "hair_transplant/head/" + who + "/" + part); };
    for (const char* part : there) add(part);
    for (const char* part : later) add(part).alpha = 0;
    return head;
}

Object& addHead(Object& stage, const std::string& who, Lies on) {
    stage.image("Pillow", "hair_transplant/head/" + who + "/pillow");
    if (on == InBasin) stage.image("Basin", "hair_transplant/after-care/basin"); // over it
    Object& head =
        addLayers(stage, who, "Head", {"front", "calm"}, {"asleep", "sad", "happy", "sprouts", "hair-cut", "hair", "hair-wet"});
    for (const char* part : {"first-hairs", "holes"}) { // below the hair that covers them
        Object& planted = head.image(part, "hair_transplant/strip/" + who + "/" + part);
        planted.alpha = 0;
        // Index 1 is right above "front". "holes" goes there second and pushes "first-hairs" up to
        // 2, so the hairs are drawn over their holes.
        planted.toIndex(1);
    }
    head.image("towel", "hair_transplant/head/" + who + "/towel");
    return head;
}

// An unknown name hides all four faces. On a head that follows the portrait, a look set from
// elsewhere lasts only until the next frame.
void look(Object& head, const std::string& face) {
    for (const char* one : {"calm", "asleep", "sad", "happy"}) head[one].alpha = one == face;
}

Object& addHeadFromBehind(Object& stage, const std::string& who) {
    Object& head = stage.child("HeadFromBehind");
    for (const char* part : {"back", "back-hair"}) head.image(part, "hair_transplant/behind/" + who + "/" + part);
    head.image("shaved", "hair_transplant/strip/" + who + "/shaved").alpha = 0;
    head.image("combed", "hair_transplant/behind/" + who + "/combed").alpha = 0;
    return head;
}

// Can be called again on the same patient, as planting does: pictures that are already there are
// reused and only switched. Day 1 shows "thinning", day 2 adds "budding", and from day 3 both give
// way to the full hair.
void wearHair(Patient& patient, int day) {
    const std::string own = "hair_transplant/head/" + patient.who + "/";
    auto add = [&](const char* name, bool on) {
        Object* there = patient.object.find(name);
        Image& hair = (there ? *there : patient.object.image(name, own + name)).show(on).get<Image>();
        hair.window = patient.object["head"].get<Image>().window;
    };
    add("thinning", day < 3);
    add("budding", day == 2);
    if (patient.who == "grandpa") return add("hairdo", day > 2); // what he has leaves the top free
    patient.layer("hair", day > 2);
    if (Object* behind = patient.object.find("hair-back"))
        behind->get<Image>().picture = day > 2 ? "patients/" + patient.who + "/hair-back" : own + "sides";
}
} // namespace HairTransplant
