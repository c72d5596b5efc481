#include "chest.h"
#include "kit/kit.h"

namespace Heart {
static const std::string art = "heart/organs/";

void Heart_Animation::beat() { swell(object, 1.08f, 0.35f); }

void Heart_Animation::ReplaceFreshHeart() {
    object.get<Image>().picture = art + "heart";
    StartHeartBeat();
}

void Chest::open(float wide, float seconds) {
    constexpr float halfSkin = 340, halfOpening = 260; // as they are drawn
    edge->grow({std::max(wide, 0.001f), 1}).in(seconds).ease(Ease::InOutSine);
    for (auto& half : skin)
        Tween(*half, Tween::Fill, {(halfSkin - halfOpening * wide) / (2 * halfSkin), 0}).in(seconds).ease(Ease::InOutSine);
    bones->grow({1 + std::max(0.0f, wide - afterCut) * 0.7f, 1}).in(seconds).ease(Ease::InOutSine); // they make way
}

void Chest::layOpen() {
    open(1, 0);
    for (int side : {0, 1}) {
        lungs[side]->moveX(side ? 130 : -130).in(0);
        membranes[side]->hide();
    }
}

Chest& addChest(Scene& scene, const std::string& who) {
    Object& body = scene.child("Chest").at(Chest::middle);
    Chest& chest = body.add<Chest>();
    chest.who = who;
    body.image("Inside", art + "inside");
    body.image("Vessels", art + "vessels");
    chest.heartPlace = body.child("HeartPlace").at(0, -30);
    chest.heart = chest.heartPlace->image("Heart", art + "heart-old").add<Heart_Animation>();
    chest.heart->StartHeartBeat();
    for (int side : {0, 1}) chest.lungs[side] = body.image(side ? "LungRight" : "LungLeft", art + (side ? "lung-right" : "lung-left"));
    for (int side : {0, 1})
        chest.membranes[side] = body.image(side ? "MembraneRight" : "MembraneLeft", art + (side ? "membrane-right" : "membrane-left"));
    chest.bones = body.child("Bones");
    chest.bones->image("Ribs", art + "ribs");
    for (int side : {0, 1}) {
        Image& half = body.image("Skin", "heart/chest/" + who + "/skin").get<Image>();
        half.fillFrom = side ? Image::FromRight : Image::FromLeft;
        half.fill = 0.5f;
        chest.skin[side] = half.object;
    }
    chest.edge = body.image("Edge", "heart/chest/" + who + "/open").scaled(0.001f, 1);
    addBackground(scene, art + "room"); // it frames the chest
    letThrough(body);
    return chest;
}
} // namespace Heart
