// Four patients wait for the doctor. The one who steps forward is examined.
#include "department.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "menus.h"

namespace Eye {
// A patient in front. He comes in from the left each time.
class PatientInFront : public Behaviour {
public:
    // Counted from 1, as it is stored for the chosen patient, while the lists in WaitingPatients
    // count from 0.
    int number = 1;

    void activated() override { object.move({}); }
    // Going back to the left edge while hidden gives the next activated its full way in.
    void deactivated() override { object.at(-1083, 0); }
    void tapped() override {
        // A further tap while the room is being left would store the patient and start the loading
        // again.
        if (leaving()) return;
        hint().off();
        playSound("character-selection");
        store().set(Keys::patient, number);
        leaveFor("GamePlayCommon", {}, throughLoading(2.5f));
    }
};

class WaitingPatients : public Behaviour {
public:
    // Both lists run in step: index i is patient i + 1 in either one. One patient is shown in
    // front, and his waiting figure is hidden meanwhile.
    std::vector<Ref<Object>> front, waiting;
    int inFront = 0;

    // Needs a filled list, which the scene provides while it is being built.
    void firstFrame() override { hint().tap(front[0]); }
    void next() { bring(inFront + 1); }
    void before() { bring(inFront - 1); }
    // Takes an index from 0 and wraps it once round: with four patients, -1 becomes 3 and 4
    // becomes 0. Adding the count first matters, since % keeps the sign of a negative number.
    void bring(int number) {
        if (leaving()) return;
        hint().off();
        playSound("popup-woosh");
        int count = int(front.size());
        inFront = (number + count) % count;
        for (int i = 0; i < count; i++) {
            front[size_t(i)]->show(i == inFront);
            waiting[size_t(i)]->show(i != inFront);
        }
    }
};

const SceneEntry patients("SelectionScene_Eye", [](Scene& scene) {
    addBackground(scene, "rooms/waiting-room");
    addTitle(scene, "Who is next?", 64).object.at(20, 630);
    Object &back = scene.child("Back").at(0, -190), &front = scene.child("Front").at(0, -260);
    auto& manager = scene.add<WaitingPatients>();
    constexpr float places[] = {-325, 325, -215, 215};
    for (int number : {1, 2, 3, 4}) {
        auto place = [number](Object& row, const std::string& name, float size) -> Object& {
            // The size goes into the box and the picture, not into the body's own scale: 0.36
            // gives a box of about 119 by 360.
            Object& body = row.child(name + std::to_string(number)).box(330 * size, 1000 * size); // his picture is broader
            body.image("Figure", "patients/" + patientCalled(number) + "/figure").scaled(size);
            return body;
        };
        // Patient 1 starts in front, which agrees with inFront being 0.
        Object& waiting = place(back, "Waiting", 0.36f).at(places[number - 1], 0).show(number > 1);
        waiting.add<Button>().clicked += calling<&WaitingPatients::bring>(manager, number - 1);
        Object& shown = place(front, "Patient", 0.85f).at(-1083, 0).show(number == 1);
        shown.add<PatientInFront>().number = number;
        manager.waiting.push_back(waiting), manager.front.push_back(shown);
    }
    addRoundButton(scene, "LeftButton", "blue", "back", calling<&WaitingPatients::before>(manager)).at(-325, -560);
    addRoundButton(scene, "RightButton", "blue", "next", calling<&WaitingPatients::next>(manager)).at(325, -560);
    furnishMenu(scene);
});
} // namespace Eye
