#include "leg.h"
#include "department.h"
#include "kit/decorations.h"
#include "kit/kit.h"
#include "last-popup.h"
#include "leg-order.h"
#include "kit/sounds.h"
#include "shell/level-end.h"
#include <map>

namespace FootSurgery_Module {
// ---- The patient

GamePlayManager& patient() { return *findFirst<GamePlayManager>(); }

void GamePlayManager::GenerateRandomCharacter() {
    if (currentCharacter) currentCharacter->object.parent->destroy();
    Patient& figure = addFace(object, characters.at(size_t(ch_no)), {});
    figure.blinks(false);
    Object &eyes = figure.object["eyes"], &lids = figure.object.image("Lids", "patients/" + figure.who + "/eyes-closed");
    lids.get<Image>().window = eyes.get<Image>().window;
    lids.toIndex(eyes.index() + 1);
    lids.add<Blinks>();
    figure.feel(Patient::Sad);
    currentCharacter = figure;
}

void GamePlayManager::CharacterIsInPain() { currentCharacter->feel(Patient::Pain); }
void GamePlayManager::CharacterIsNormal() { currentCharacter->feel(Patient::Calm); }
void GamePlayManager::CharacterIsHappy() {
    bool atLast = tools && tools->now + 1 >= tools->steps.size(); // until then he only smiles
    currentCharacter->feel(atLast ? Patient::Happy : Patient::Calm);
}

void GamePlayManager::speak(const std::string& line) { playSound("foot/" + line + (ch_no < 2 ? "-woman" : "-man")); }

void SlideCharacter::MoveCharacter(bool toRight, float time) {
    float x = std::abs(object.position.x);
    object.moveX(toRight ? x : -x).in(time).ease(Ease::Linear);
}

// ---- From leg to leg

void ManagerLegsSwipe::firstFrame() {
    if (isRandom && randomInt(0, 2) == Right) {
        orientation = Right;
        start<&ManagerLegsSwipe::ChangeLeg>(true, 0.0f);
    } else {
        leftLegTools->later<&Treatment::begin>(1, size_t(0));
    }
}

void ManagerLegsSwipe::LevelComplete(bool done) {
    if (moving) return;
    if (done) return won();
    moving = true;
    start<&ManagerLegsSwipe::ChangeLeg>(orientation == Left, 0.25f);
    orientation = orientation == Left ? Right : Left;
}

Routine ManagerLegsSwipe::ChangeLeg(bool leftToRight, float time) {
    constexpr float far = 518; // from where a leg waits to where it is treated
    Ref<Object> leaving = leftToRight ? leftLeg : rightLeg, coming = leftToRight ? rightLeg : leftLeg;
    float way = leftToRight ? far : -far, gone = leaving->position.x + way;
    leaving->moveX(gone).in(3 * time).ease(Ease::Linear);
    leaving->dissolve(0).in(time);
    co_await seconds(time);
    leaving->hide();
    leaving->stopTweens();
    leaving->position.x = gone;
    leaving->alpha = 1;
    findFirst<SlideCharacter>()->MoveCharacter(leftToRight, time);
    coming->show().moveX(coming->position.x + way).in(time).ease(Ease::Linear);
    co_await seconds(time);
    (leftToRight ? rightLegTools : leftLegTools)->begin();
    moving = false;
}

// ---- The scene

// One tool at a time, at the lower left; the foot has the rest of the screen.
static Tray& addLegTray(Scene& scene) {
    Tray& tray = addTray(scene, 1);
    tray.object.get<Image>().show("foot/leg-room/tray");
    tray.in = {-290, -500}, tray.out = {-560, -500};
    tray.object.at(tray.out);
    return tray;
}

int nextPatient() {
    if (!store().has(Constants::Character)) store().set(Constants::Character, randomInt(0, int(GamePlayManager::characters.size())));
    return std::clamp(store().getInt(Constants::Character), 0, 3);
}

static void openScene(Scene& scene, const LegScene::Row& row) {
    addBackground(scene, "foot/leg-room/couch");
    GamePlayManager& who = scene.child("Character").at(-268, 300).scaled(1.3f).add<GamePlayManager>();
    who.ch_no = nextPatient();
    who.GenerateRandomCharacter();
    who.object.add<SlideCharacter>();

    auto& manager = scene.add<ManagerLegsSwipe>();
    std::string skin = "foot/legs/" + std::string(who.characters[size_t(who.ch_no)]);
    Object& left = scene.image("LeftLeg", skin + "/left");
    Object& right = scene.image("RightLeg", skin + "/right").at(-518, 0);
    Tray& tray = addLegTray(scene);
    auto place = [&](Object& leg, const LegScene::Steps& steps) -> Treatment& {
        std::vector<StepEntry> rows = steps(leg);
        letThrough(leg);
        return treat(leg, tray, rows, never);
    };
    Treatment *leftTools = &place(left, row.left), *last = leftTools;
    if (row.right) {
        last = &place(right, row.right);
        leftTools->finished += calling<&ManagerLegsSwipe::Move>(manager);
        manager.rightLegTools = *last;
    }
    who.tools = *last;
    manager.leftLeg = left, manager.rightLeg = right, manager.leftLegTools = *leftTools;
    right.hide();

    furnishLegRoom(scene);
    scene.add<LoadSceneScript>();
    LastPopup& popup = playFootLevel(scene, row.level, [name = row.name] { LoadSceneScript::LoadScene(name); });
    wins(*last, calling<&ManagerLegsSwipe::LevelComplete>(manager, true));
    manager.won += calling<&LastPopup::LastPopUpScaleUp>(popup);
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
} // namespace FootSurgery_Module
