// The operating room's patient: his chest from above, with a round window in it once it is open; and how a level says what
// is done there. Each has one entry:
//
//     const SurgeryLevel level6({
//         .number = 6, .story = "A valve of this heart is worn out. Put a new one in!", .open = true,
//         .steps = [](Chest&) -> std::vector<StepEntry> { return {lookThroughWindow("HeartAorta", changeValve)}; },
//     });
//
// The level is won with the player's last move in its last step, or in the close-up that this step opens.
#pragma once
#include "kit/row-entry.h"
#include "kit/steps.h"

namespace Heart {
// Beats slowly, as the patient sleeps.
class BeatingHeart : public Behaviour {
public:
    void startBeating() { stopBeating(), repeat<&BeatingHeart::beat>(0.5f, 1.5f); }
    void stopBeating() { cancel<&BeatingHeart::beat>(); }
    void isWell();     // it is well again
    void becomesNew(); // the old one is away, and the new one not yet in its place

private:
    void beat();
};

class Chest : public Behaviour {
public:
    static constexpr Vec2 middle{0, 150};   // on the canvas. The parts are counted from here; spots may lie `on` them:
    static constexpr float radius = 290;    // "Chest", "HeartPlace", "Heart", "LungLeft", "Bones"...
    static constexpr float afterCut = 0.8f; // of the radius

    std::string who;
    Ref<BeatingHeart> heart;
    Ref<Object> inside;                                    // all that the skin covers
    Ref<Object> heartPlace, lungs[2], membranes[2], bones; // left, right
    Ref<Object> skin, glow, window;                        // in the skin; as wide as its scale
    Spots blood;                                           // seen once it is open

    void open(float wide, float seconds);               // 0 closed, 1 as wide as can be
    void layOpen();                                     // from the start: the lungs have made way for the heart
    void cutOpen();                                     // along the cut, so far that the ribs are seen, and blood runs
    void cutBone(const Spot& joint, bool apart = true); // one sees through the gap
    void showHeart();                                   // what lies over it makes way
    void coverBones();                                  // the membranes come to lie over them
    void sew(float left, float height);                 // so much of the cut is still open, and there
    void cover();                                       // with a blanket
    bool isOpen() const { return window->scale.x > 0.01f; }
    void everyFrame() override;

    // Where the ribcage is joined to the ribs, and the heart to its vessels.
    static Spots joints(const std::string& name);
    static Spots vessels(const std::string& name, float turned = 0);

private:
    Vec2 seen, seenAt; // the window as it is cut out of the skin
};
Chest& addChest(Scene& scene, const std::string& who);

struct SurgeryRow {
    int number{}; // 4 to 8; 2 and 3 for whom the clinic can't help
    std::string story{};
    bool open = false; // the chest is open from the start, the heart beats in it, and the patient sleeps
    std::function<std::vector<StepEntry>(Chest&)> steps{}; // tools come one by one
};
using SurgeryLevel = RowEntry<SurgeryRow>;
} // namespace Heart
