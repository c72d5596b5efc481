// How things were carried before there was a hand for all of them, on a shelf to try them.
#include "kit/gear.h"
#include "kit/kit.h"
#include "kit/music.h"
#include "modes/foot/department.h"
#include "modes/foot/leg-order.h"

namespace FootSurgery {
// Comes to the front, turned as it is used, and flies home.
class ItemsDrag : public Behaviour {
public:
    float homeTime = 0.1f, beginRot = 0;

    void firstFrame() override { home = object.position; }
    void dragStarted() override {
        object.toFront();
        turn(beginRot);
        dragged();
    }
    void dragged() override { object.setWorldPosition(pointer().worldPosition()); }
    void dragEnded() override { moveToolBack(); }
    void moveToolBack() {
        object.move(home).in(homeTime).ease(Ease::Linear);
        turn(0);
    }

private:
    void turn(float to) { object.turn(to).in(0.5f).ease(Ease::OutBack); }
    Vec2 home;
};

// Another picture of it is carried.
class MoveTool : public ItemsDrag {
public:
    Ref<Object> movingTool; // its first child

    void firstFrame() override {
        ItemsDrag::firstFrame();
        movingTool = object.childAt(0);
        homeTime = 0.8f, beginRot = 30;
    }
    void dragStarted() override {
        cancel<&MoveTool::changeImages>();
        carry(true);
        ItemsDrag::dragStarted();
    }
    void dragEnded() override {
        ItemsDrag::dragEnded();
        later<&MoveTool::changeImages>(0.5f);
    }
    void changeImages() { carry(false); }

private:
    void carry(bool on) {
        movingTool->show(on);
        object.get<Image>().opacity = on ? 0 : 1;
    }
};

// Pulses as soon as it may be used.
class Move_Tool : public Behaviour {
public:
    Ref<ScaleTween> pulse;
    bool canMove = false;

    void created() override {
        pulse = addPulse(object);
        pulse->enabled = false;
    }
    void canInteract() {
        pulse->enable();
        canMove = true;
    }
};

// Can only be carried then, no longer pulses, and takes its time to fly home.
class ToolsEventController : public ItemsDrag {
public:
    Ref<Move_Tool> state;

    void created() override {
        state = object.add<Move_Tool>();
        homeTime = 0.9f, beginRot = -20;
    }
    void dragStarted() override {
        if (!state->canMove) return;
        state->pulse->disable();
        ItemsDrag::dragStarted();
    }
    void dragged() override {
        if (state->canMove) ItemsDrag::dragged();
    }
    void dragEnded() override {
        if (state->canMove) ItemsDrag::dragEnded();
    }
};

// Hides a lock whose key is stored.
class KeyToCheck : public Behaviour {
public:
    std::string keyToCheck;
    void firstFrame() override { object.show(!store().getBool(keyToCheck)); }
};

// A gear whose buttons fan out. Its music button silences the whole game, as long as the player stays.
class SettingButtonsScript2 : public Behaviour {
public:
    void firstFrame() override {
        object.get<Gear>().way = {.home = {0, -125}, .music = {90, -92}, .rate = {123, 0}, .outIn = 0.2f, .backIn = 0.2f};
    }
    void everyFrame() override {
        if (bool off = !Music::isOn(); std::exchange(isSilent, off) != off) silence(off);
    }
    void destroyed() override { silence(false); }

private:
    bool isSilent = false;
};

const SceneEntry oldTools("OldTools_FootSurgery", [](Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    scene.image("Shelf", "kit/tray").at(0, -520);
    auto thing = [&](const char* name, const Picture& picture, float x) -> Object& {
        return scene.image(name, picture).at(x, -500).scaled(0.7f);
    };
    thing("Ice", "general_hospital/tools/ice", -250).add<ItemsDrag>();
    Object& file = thing("File", "foot/leg-tools/cracker", -85);
    file.image("Carried", "foot/leg-tools/cracker").scaled(1.15f).hidden();
    file.add<MoveTool>();
    auto& soap = thing("Soap", "foot/leg-tools/soap", 85).add<ToolsEventController>();
    auto& massager = thing("Massager", "foot/leg-tools/massager", 250).add<Move_Tool>();
    addButton(scene, "Enable", "kit/button-green", "Go", [&] { soap.state->canInteract(), massager.canInteract(); }).at(0, -300);
    scene.image("Lock", "kit/padlock").add<KeyToCheck>().keyToCheck = levelKeys[2];
    furnishLegRoom(scene);
    scene["Settings"].add<SettingButtonsScript2>();
});
} // namespace FootSurgery
