// The leg scenes' first menu, from before the foot department: whoever starts the game there finds the eight scenes, and a
// shelf with things to play with.
#include "engine/device.h"
#include "kit/kit.h"
#include "kit/picker.h"
#include "kit/popups.h"
#include "modes/foot/leg-order.h"
#include "modes/foot/leg-steps.h"
#include "modes/foot/leg.h"

namespace FootSurgery_Module {

// ---- Three ways to carry a thing

// It can be switched on, and takes its time to fly home.
class ToolsEventController : public Behaviour {
public:
    bool canMove = false, isBegin = false;
    Ref<ScaleTween> thisTweenScale;
    float startingAngle = 0, endingAgnle = 0;
    Vec2 stationaryPosition;

    void EnableTool() {
        thisTweenScale->enable();
        canMove = true;
    }
    void dragStarted() override {
        if (!canMove) return;
        stopRoutines();
        isBegin = true;
        thisTweenScale->disable();
        object.turn(startingAngle).in(0.5f).ease(Ease::OutBack);
        dragged();
    }
    void dragged() override {
        if (canMove && isBegin) object.setWorldPosition(pointer().worldPosition());
    }
    void dragEnded() override {
        if (canMove) MoveToolBack();
    }
    void MoveToolBack() { start<&ToolsEventController::moveBack>(); }

private:
    Routine moveBack() {
        object.move(stationaryPosition).in(0.9f).ease(Ease::Linear);
        object.turn(endingAgnle).in(0.5f).ease(Ease::OutBack);
        isBegin = false;
        co_await seconds(0.9f);
        thisTweenScale->enable();
    }
};

// Another picture of it is carried.
class MoveTool : public Behaviour {
public:
    Vec2 returnPosition;
    float beginRot = 0, endRot = 0;
    Ref<Object> movingTool; // its first child

    void firstFrame() override { movingTool = object.childAt(0); }
    void dragStarted() override {
        cancel<&MoveTool::ChangeImages>();
        movingTool->show();
        object.get<Image>().opacity = 0;
        object.turn(beginRot).in(0.5f).ease(Ease::OutBack);
        object.toFront();
        dragged();
    }
    void dragged() override { object.setWorldPosition(pointer().worldPosition()); }
    void dragEnded() override {
        object.move(returnPosition).in(0.8f).ease(Ease::Linear);
        object.turn(endRot).in(0.5f).ease(Ease::OutBack);
        later<&MoveTool::ChangeImages>(0.5f);
    }
    void ChangeImages() {
        movingTool->hide();
        object.get<Image>().opacity = 1;
    }
};

// Comes to the front, and is back at once.
class ItemsDrag : public Behaviour {
public:
    Vec2 FinalPos;

    void dragStarted() override {
        object.toFront();
        dragged();
    }
    void dragged() override { object.setWorldPosition(pointer().worldPosition()); }
    void dragEnded() override { object.move(FinalPos).in(0.1f); }
};

// Only pulses.
class Move_Tool : public Behaviour {
public:
    Ref<ScaleTween> thisGameobjectTweenScale;
    bool canMove = false;

    void CanInteract() {
        thisGameobjectTweenScale->enable();
        canMove = true;
    }
};

static void addShelf(Scene& scene) {
    scene.image("Shelf", "kit/tray").at(0, -520);
    auto thing = [&](const char* name, const Picture& picture, float x) -> Object& {
        return scene.image(name, picture).at(x, -500).scaled(0.7f);
    };
    Object& soap = thing("Soap", "foot/leg-tools/soap", -250);
    auto& slow = soap.add<ToolsEventController>([&](ToolsEventController& it) {
        it.thisTweenScale = addPulse(soap);
        it.startingAngle = -20, it.stationaryPosition = soap.position;
    });
    slow.EnableTool();

    Object& file = thing("File", "foot/leg-tools/cracker", -85);
    file.image("Carried", "foot/leg-tools/cracker").scaled(1.15f).hidden().get<Image>().takesHits = false;
    file.add<MoveTool>([&](MoveTool& it) { it.returnPosition = file.position, it.beginRot = 30; });

    Object& ice = thing("Ice", "general_hospital/tools/ice", 85);
    ice.add<ItemsDrag>().FinalPos = ice.position;

    Object& massager = thing("Massager", "foot/leg-tools/massager", 250);
    massager.add<Move_Tool>([&](Move_Tool& it) { it.thisGameobjectTweenScale = addPulse(massager); }).CanInteract();
}

// ---- The settings

// Its music button silences the whole game, as long as the player stays.
class SettingButtonsScript2 : public Behaviour {
public:
    Ref<Object> settingBtn;
    std::array<Ref<Object>, 3> buttons; // home, music, rate
    bool settingClick = true;           // they are folded in

    void firstFrame() override { showMusic(); }
    void destroyed() override { silence(false); }
    void settingBtnClick() { start<&SettingButtonsScript2::fan>(); }
    void MusicBtnClick() {
        bool on = !store().getBool(Constants::KEY_BGSOUND);
        store().setBool(Constants::KEY_BGSOUND, on);
        silence(!on);
        showMusic();
    }
    void HomeButtonClick(std::string scene) { leaveFor(scene); }
    void RateButtonClick() { openAddress(setting("store page")); }

private:
    void showMusic() {
        (*buttons[1])["Icon"].get<Image>().picture = store().getBool(Constants::KEY_BGSOUND) ? "kit/music-on" : "kit/music-off";
    }
    Routine fan() {
        static constexpr Vec2 open[]{{0, -125}, {90, -92}, {123, 0}};
        settingBtn->get<Button>().interactable = false;
        bool out = std::exchange(settingClick, !settingClick);
        for (size_t i = 0; i < buttons.size(); i++) buttons[i]->move(out ? open[i] : Vec2{}).in(0.2f);
        co_await seconds(0.2f);
        settingBtn->get<Button>().interactable = true;
    }
};

static void addSettings(Scene& scene) {
    auto& settings = scene.child("Settings").at(-335, 645).scaled(0.8f).add<SettingButtonsScript2>();
    auto button = [&](const char* name, const char* icon, Action action) -> Object& {
        return addRoundButton(settings.object, name, "blue", icon, std::move(action));
    };
    settings.buttons = {button("Home", "home", calling<&SettingButtonsScript2::HomeButtonClick>(settings, std::string("ModeSelection"))),
                        button("Music", "music-on", calling<&SettingButtonsScript2::MusicBtnClick>(settings)),
                        button("Rate", "rate", calling<&SettingButtonsScript2::RateButtonClick>(settings))};
    settings.settingBtn = button("Gear", "gear", calling<&SettingButtonsScript2::settingBtnClick>(settings));
}

const SceneEntry main("_Main", [](Scene& scene) {
    addBackground(scene, "rooms/clinic-close");
    addText(scene, "Title", "Whose feet are next?", 64, {680, 90}).at(0, 420);
    static const Names pictures{"foot/leg-troubles/ant", "foot/leg-troubles/wound", "general_hospital/troubles/boil-2",
                                "foot/leg-troubles/glass-1", "foot/leg-troubles/hammer", "foot/leg-troubles/foam", "foot/leg-troubles/pin-1",
                                "foot/bones/cast"};
    std::vector<Choice> choices;
    for (auto& name : LegScene::names())
        choices.push_back({.name = name,
                           .look = [picture = pictures[choices.size()]](Object& button) {
                               Object& trouble = button.image("Trouble", picture).at(0, 4);
                               trouble.scaled(70 / trouble.get<Image>().size.y).get<Image>().takesHits = false;
                           },
                           .choose = [name] { leadTo(name); }});
    addPicker(scene, "Scenes", choices, {.button = "kit/round-blue", .columns = 4, .rows = 2, .gap = {170, 190}, .scale = 1.3f}).object.at(0, 130);
    addShelf(scene);
    addSettings(scene);
    addExitPopup(scene);
});
} // namespace FootSurgery_Module
