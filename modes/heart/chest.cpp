#include "chest.h"
#include "department.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "surgery-tools.h"

namespace Heart {
static const std::string organs = "heart/organs/", teddy = "heart/teddy/";

// ---- The heart

void BeatingHeart::beat() { swell(object, 1.08f, 0.35f); }

void BeatingHeart::fallAsleep() {
    stopBeating();
    object.get<Image>().picture = organs + "heart-asleep";
}

void BeatingHeart::isWell() {
    object.get<Image>().picture = organs + "heart";
    startBeating();
}

void BeatingHeart::becomesNew() {
    object.moveTo(*the<Chest>()->heartPlace);
    object.at(0, 0).turned(0).scaled(1).hide();
    object.get<Image>().picture = organs + "heart";
}

// ---- The chest

void Chest::open(float wide, float seconds) {
    window->grow(std::max(wide, 0.001f)).in(seconds).ease(Ease::InOutSine);
}

// All makes way for the window.
void Chest::everyFrame() {
    inside->show(isOpen());
    eyes->show(!the<Patient>()->asleep); // he sleeps when his friend does
    bones->scale.x = 1 + std::max(0.0f, window->scale.x - afterCut) * 1.1f;
    Vec2 now{isOpen() ? radius * window->scale.x : 0, window->position.y};
    if (distance(now, seen) < 1) return;
    seen = now;
    Coat& coat = *skin->get<Image>().coat;
    coat.paint({}, 2 * canvasHeight);
    if (isOpen()) coat.paint(window->position - skin->position, now.x, false);
}

void Chest::layOpen() {
    open(1, 0);
    for (int side : {0, 1}) {
        lungs[side]->moveX(side ? 130 : -130).in(0);
        membranes[side]->hide();
    }
}

void Chest::cutOpen() {
    open(afterCut, 0.8f);
    for (auto& ball : fluff) object[ball].dissolve(1).after(0.1f).in(0.3f);
}

void Chest::coverBones() { bones->toIndex(membranes[0]->index()); }

void Chest::sew(float left, float height) {
    open(afterCut * left, 0.3f);
    if (left > 0) window->moveY(height).in(0.3f);
    else the<Treatment>()->marks->image("Pull", tools + "pull").at(middle + Vec2{0, 186}).scaled(0).grow(0.8f).in(0.3f).ease(Ease::OutBack);
}

void Chest::cover() {
    if (!isOpen()) return;
    Object& blanket = the<Treatment>()->marks->image("Blanket", teddy + "blanket").at(0, -1250);
    addText(blanket, "Words", "Sweet dreams, Teddy!", 46, {460, 70}, rgb(0x5563c4)).at(0, 560);
    blanket.moveY(-152).in(0.4f).ease(Ease::OutQuad);
    playSound("cotton-rub");
}

std::vector<Spot> Chest::joints(const std::string& name) {
    std::vector<Spot> spots{{.at = {0, 222}, .turned = 90}};
    for (float side : {-1.0f, 1.0f})
        for (int i = 0; i < 5; i++) spots.push_back({.at = {118 * side, 170 - 80 * float(i)}});
    for (auto& spot : spots) spot.name = name, spot.area = {56, 56}, spot.on = "Bones";
    return spots;
}

std::vector<Spot> Chest::vessels(const std::string& name, float turned) {
    std::vector<Spot> spots{{.at = {-120, 120}, .turned = 62}, {.at = {-36, 152}, .turned = 11},
                            {.at = {47, 154}, .turned = -11}, {.at = {124, 114}, .turned = -62}};
    for (auto& spot : spots) spot.turned += turned, spot.name = name, spot.area = {60, 60}, spot.on = "HeartPlace";
    return spots;
}

Chest& addChest(Scene& scene) {
    Object& body = scene.child("Chest").at(Chest::middle);
    Chest& chest = body.add<Chest>();
    Object& inside = body.child("Inside").hidden();
    chest.inside = inside;
    inside.image("Walls", teddy + "inside");
    inside.image("Vessels", organs + "vessels");
    chest.heartPlace = inside.child("HeartPlace").at(0, -30);
    chest.heartPlace->image("Nest", organs + "nest");
    chest.heart = chest.heartPlace->image("Heart", organs + "heart-old").add<BeatingHeart>();
    chest.heart->startBeating();
    auto both = [&](Ref<Object>(&parts)[2], const std::string& name, const std::string& picture) {
        parts[0] = inside.image(name + "Left", organs + picture + "-left");
        parts[1] = inside.image(name + "Right", organs + picture + "-right");
    };
    both(chest.lungs, "Lung", "lung");
    both(chest.membranes, "Membrane", "membrane");
    chest.bones = inside.child("Bones");
    chest.bones->image("Ribs", organs + "ribs");

    chest.skin = body.image("Skin", teddy + "tummy");
    auto& skin = chest.skin->get<Image>();
    skin.coat = std::make_shared<Coat>(skin, true);
    chest.window = body.image("Window", teddy + "rim").scaled(0.001f);
    for (Vec2 place : {Vec2{-142, 120}, {146, 40}, {-140, -60}, {132, -130}}) {
        chest.fluff.push_back("Blood" + std::to_string(chest.fluff.size() + 1));
        body.image(chest.fluff.back(), "sticky/fluff").at(place).scaled(0.56f).alpha = 0;
    }
    addBackground(scene, teddy + "bear"); // he is open only in the middle
    std::string owner = oneOf({"Oscar", "Nora", "Joe", "Iris", "Leo"}, Chosen::patient);
    addText(scene, "Name", owner + "'s teddy", 44, {320, 60}, rgb(0x5aaeea)).at(230, -292); // sewn on the blanket
    chest.eyes = scene.image("Eyes", teddy + "eyes").at(Chest::middle + Vec2{-40, 440});
    return chest;
}
} // namespace Heart
