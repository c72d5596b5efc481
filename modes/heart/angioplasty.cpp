// The rod goes into the arm. In the artery a balloon presses the fat flat, a mesh keeps it open, and the blood flows.
#include "angina.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"
#include "shell/level-end.h"

namespace Heart {
static const std::string arteryArt = "heart/angioplasty/";

// The scene is one coroutine: the rod comes in, the player pumps, and the rest runs by itself.
// `openArtery` fills the refs after adding this behaviour, so they may be read from the first
// frame on and not earlier.
class Angioplasty : public Behaviour {
public:
    Ref<Object> rod, balloon, mesh; // the tube with its balloon, and the mesh
    Ref<Object> fatLeft, fatRight;  // fat on both walls
    Ref<Object> pumpPanel, pump;    // its panel, and the handle
    std::vector<Ref<Object>> blood; // its cells

    void firstFrame() override { start<&Angioplasty::opens>(); }

    Routine opens() { // the artery
        co_await goesIn();
        co_await pumpUp();
        // The winning press is the last pump stroke, so this comes before the rod leaves; no input
        // is needed after it.
        lastMove();
        co_await comesOut();
    }

    // Balloon and mesh sit 330 above the rod's origin, so at -330 they come to rest at height 0,
    // level with the fat.
    static constexpr float rodIn = -330, rodOut = -1300, pumpIn = 235, pumpOut = 620, handleUp = 108;

private:
    Routine goesIn() {
        PlayerWaits now;
        playSound("level-1-pop");
        co_await seconds(0.4f);
        rod->moveY(rodIn).in(1.6f).ease(Ease::InOutQuad);
        playSound("pipe-in");
        co_await seconds(2);
        pumpPanel->moveX(pumpIn).in(0.5f).ease(Ease::OutBack);
        co_await seconds(0.5f);
    }
    Routine pumpUp() { // until the mesh is wide
        Hand::Press pumping({pumpPanel}, Hand::Press::Often, {.sign = (*pump)["Knob"]});
        // The mesh starts at 0.5 and gains 0.05 a press, so ten presses open it. The limit lies
        // just under 1 because rounded sums may miss 1 and would ask for an eleventh.
        while (mesh->scale.x < 0.999f)
            if ((co_await pumping).tapped) press();
    }
    void press() {
        for (auto& part : {mesh, balloon}) part->scale.x += 0.05f;
        // From 0.9, nine full squeezes leave 0.135; the tenth would give 0.05, and the floor holds
        // it at 0.1, so some fat stays on the wall.
        for (auto& fat : {fatLeft, fatRight}) fat->grow({std::max(0.1f, fat->scale.x - 0.085f), 1}).in(0.15f);
        playSound("balloon-blow");
        pump->at(0, handleUp - 46).moveY(handleUp).in(0.3f);
    }
    Routine comesOut() {
        PlayerWaits now;
        pumpPanel->moveX(pumpOut).in(0.5f).ease(Ease::InBack);
        co_await seconds(0.7f);
        playSound("balloon-release");
        // Until now the mesh is a child of the rod. It has to change parents before the rod moves,
        // or it would be drawn out too.
        mesh->moveTo(object); // it stays there, and holds the walls
        mesh->grow({1.25f, 1}).in(0.4f).ease(Ease::OutBack);
        balloon->grow({0.15f, 1}).in(1).ease(Ease::Linear);
        co_await seconds(1.4f);
        playSound("pipe-out");
        rod->moveY(rodOut).in(1).ease(Ease::InQuad);
        findObject("Rod")->hide(); // it has left the arm
        co_await seconds(0.6f);
        for (size_t i = 0; i < blood.size(); i++)
            blood[i]
                ->move({blood[i]->position.x * 0.8f, -800})
                .in(1.6f + 0.2f * float(i % 4))
                .ease(Ease::Linear)
                .loop(Loop::Loop);
        playSound("particles");
        co_await seconds(2.6f);
        closeCloseUp(object);
        playSound("popup-woosh");
    }
};

static Routine openArtery() {
    Object& artery = openCloseUp("RodPopup", arteryArt + "artery");
    // Turns empty when `comesOut` closes the close-up; that ends the waiting loop at the bottom
    // and lets the step finish.
    Ref<Object> open = artery;
    auto& work = artery.add<Angioplasty>();
    for (int i = 0; i < 9; i++) { // the blood waits above the fat
        Vec2 place{float(i % 3 - 1) * 105 + float(i / 3 % 2) * 30, 420 + float(i / 3) * 90 + float(i % 2) * 26};
        work.blood.push_back(artery.image("Cell", arteryArt + "cell").at(place));
    }
    auto fat = [&](const std::string& side, float towards) -> Ref<Object> {
        // The base stands on the wall and the picture 88 inward, so narrowing the base draws the
        // fat back to the wall: on the left its middle goes from -100.8 at scale 0.9 to -171.2 at
        // 0.1.
        Object& base = artery.child("Fat-" + side).at(-180 * towards, 0).scaled(0.9f, 1);
        base.image("Look", arteryArt + "fat-" + side).at(88 * towards, 0);
        return base;
    };
    work.fatLeft = fat("left", 1), work.fatRight = fat("right", -1);
    work.rod = artery.child("Catheter").at(0, Angioplasty::rodOut);
    work.rod->image("Tube", arteryArt + "catheter");
    work.balloon = work.rod->image("Baloon", arteryArt + "balloon").at(0, 330).scaled(0.5f, 1);
    work.mesh = work.rod->image("Jaali", arteryArt + "stent").at(0, 330).scaled(0.5f, 1);
    work.pumpPanel = artery.image("PumpPanel", arteryArt + "pump-panel").at(Angioplasty::pumpOut, -420);
    work.pump = work.pumpPanel->image("Handle", arteryArt + "pump-handle").at(0, Angioplasty::handleUp);
    work.pump->get<Image>().takesHits = true;
    work.pump->child("Knob").at(0, 108); // here the hint presses
    work.pumpPanel->image("Pump", arteryArt + "pump").at(0, -60);
    artery.get<Image>().stopsPresses = true;
    work.pumpPanel->add<TakesPress>();
    while (open) co_await nextStep();
}

std::vector<StepEntry> stent(const Clinic& clinic) {
    return {
        put({.tool = "Rod",
             .look = {.held = arteryArt + "rod", .sizeInTray = 0.55f, .turned = 75},
             .spots = {{.at = clinic.arm + Vec2{30, 0}, .turned = 100, .size = 0.6f, .name = "RodCollider"}},
             .goesIn = 156,
             .hurts = false,
             .sound = "level-1-injection"}),
        happens("Artery", openArtery).then(soothe),
    };
}
} // namespace Heart
