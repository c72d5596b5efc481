/*
 * Shows the operated chest in layers, with bones, membranes, lungs and heart under the skin. The
 * methods mostly just move or scale things; `everyFrame` reads the window's size and place, cuts
 * the matching hole out of the skin's coat, hides the inside while it is closed and spreads the
 * bones. So the tweens set the pace and the picture follows them. `addChest` has to build the
 * parts first, and the spots refer to them by name.
 */
#include "chest.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "surgery-tools.h"

namespace Heart {
static const std::string organs = "heart/organs/";
constexpr float aside = 140; // where the lungs leave the heart free

// ---- The heart

void BeatingHeart::beat() { swell(object, 1.08f, 0.35f); }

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

void Chest::open(float wide, float seconds) { window->grow(std::max(wide, 0.001f)).in(seconds).ease(Ease::InOutSine); }

// All makes way for the window.
void Chest::everyFrame() {
    inside->show(isOpen());
    // With lungs at -140 and 140 this is 1, and 0 when they share one x. A window at full scale
    // then widens the bones to 1 + 0.2 * 1.85 = 1.37, or to 1.25 with the lungs together; up to
    // `afterCut` they keep their width.
    float apart = (lungs[1]->position.x - lungs[0]->position.x) / (2 * aside);
    bones->scale.x = 1 + std::max(0.0f, window->scale.x - afterCut) * (1.25f + 0.6f * apart);
    Vec2 now = isOpen() ? window->scale * radius : Vec2{};
    // Skips the painting while size and place have changed by less than 1. `seen` keeps its old
    // value then, so slow moves add up and still get drawn.
    if (distance(now, seen) < 1 && distance(window->position, seenAt) < 1) return;
    seen = now, seenAt = window->position;
    Coat& coat = *skin->get<Image>().coat;
    // The whole skin is filled again first, or a window that shrinks or moves would leave its old
    // hole behind.
    coat.paint({}, 2 * canvasHeight);
    if (!isOpen()) return;
    // Circles along its height make an ellipse.
    float focus = std::sqrt(std::max(0.0f, now.y * now.y - now.x * now.x)), end = focus * focus / now.y;
    // A window 145 by 232 gives an `end` of 141.4 and four circles. The outermost has radius 90.6,
    // and 141.4 + 90.6 = 232 just touches the tip.
    int circles = 1 + int(end / std::max(8.0f, now.x / 4));
    for (int i = 0; i < circles; i++) {
        // A round window has focus 0 and gets one circle at its middle; the tests here and below
        // avoid a division by zero.
        float y = circles > 1 ? std::lerp(-end, end, float(i) / float(circles - 1)) : 0;
        float round = focus > 0 ? now.x * std::sqrt(1 - y * y / (focus * focus)) : now.x;
        coat.paint(window->position - skin->position + Vec2{0, y}, round, false);
    }
}

void Chest::layOpen() {
    open(1, 0);
    glow->hide();
    (*bones)["Ribs"].hide();
    for (int side : {0, 1}) {
        lungs[side]->moveX(side ? aside : -aside).in(0);
        membranes[side]->hide();
    }
}

void Chest::cutOpen() {
    // Starts as a narrow slit of the cut's full height; 0.02 lies above the 0.01 of `isOpen`, so
    // the inside shows at once.
    window->scaled(0.02f, afterCut);
    open(afterCut, 0.8f);
    glow->fade(0).in(0.3f); // for good: the new heart is well
    for (auto& drop : blood) object[drop.clears].dissolve(1).after(0.5f).in(0.3f);
}

void Chest::cutBone(const Spot& joint, bool apart) {
    constexpr float gap = 34;
    Vec2 from = joint.at + Vec2{0, -6}, to = from;                      // with its shadow
    if (joint.turned == 0) from.x *= 1.12f, to.x *= 0.82f;              // a rib, as far as it has lain on the ribcage
    else from = joint.at + Vec2{-40, 14}, to = joint.at + Vec2{40, 14}; // the breastbone
    // A rib at x 136 is cut from 152.3 to 111.5 in nine dabs, as 0.125 is exact in binary and the
    // last lands on 1. Painting back uses 6 more, so no rim of the gap remains.
    for (float part = 0; part <= 1; part += 0.125f)
        (*bones)["Ribs"].get<Image>().coat->paint(mix(from, to, part), apart ? gap : gap + 6, !apart);
}

void Chest::showHeart() {
    for (int side : {0, 1}) {
        lungs[side]->moveX(side ? aside : -aside).in(0.6f);
        membranes[side]->dissolve(0).in(0.4f);
    }
}

void Chest::coverBones() {
    for (auto& film : membranes) film->toFront();
}

void Chest::sew(float left, float height) {
    // At 0 `open` leaves a scale of 0.001, which `isOpen` counts as closed: the skin is whole
    // again, and the scar appears instead of a last move.
    open(afterCut * left, 0.3f);
    if (left > 0) window->moveY(height).in(0.3f);
    else object["Scar"].dissolve(1).in(0.3f);
}

void Chest::cover() {
    Object& blanket = the<Treatment>()->marks->image("Blanket", organs + "blanket").at(0, -1250);
    blanket.moveY(-100).after(0.2f).in(0.6f).ease(Ease::OutQuad);
    playSound("cotton-rub");
}

Spots Chest::joints(const std::string& name) {
    // The breastbone comes first, then five ribs on either side at heights 122, 61, 0, -61 and
    // -122, eleven in all. `cutBone` tells the two kinds apart by `turned`.
    Spots spots{{.at = {0, 178}, .turned = 90}};
    for (float side : {-1.0f, 1.0f})
        for (int i = 0; i < 5; i++) spots.push_back({.at = {136 * side, 122 - 61 * float(i)}});
    for (auto& spot : spots) spot.name = name, spot.area = {56, 56}, spot.on = "Bones";
    return spots;
}

Spots Chest::vessels(const std::string& name, float turned) {
    Spots spots{{.at = {-120, 120}, .turned = 62},
                {.at = {-36, 152}, .turned = 11},
                {.at = {47, 154}, .turned = -11},
                {.at = {124, 114}, .turned = -62}};
    for (auto& spot : spots) spot.turned += turned, spot.name = name, spot.area = {60, 60}, spot.on = "HeartPlace";
    return spots;
}

Chest& addChest(Scene& scene, const std::string& who) {
    addBackground(scene, organs + "bed").at(0, 501);
    Object& body = scene.child("Chest").at(Chest::middle);
    Chest& chest = body.add<Chest>();
    chest.who = who;
    Object& inside = body.child("Inside").hidden();
    chest.inside = inside;
    inside.image("Walls", organs + "inside");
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
    inside.child("Cage"); // the ribcage lies between the ribs, also while they are spread
    chest.bones = inside.child("Bones");
    chest.bones->image("RibEnds", organs + "rib-ends");
    auto& ribs = chest.bones->image("Ribs", organs + "ribs").get<Image>();
    ribs.coat = std::make_shared<Coat>(ribs, true);

    chest.skin = body.image("Skin", "heart/chest/" + who + "/skin");
    auto& skin = chest.skin->get<Image>();
    skin.coat = std::make_shared<Coat>(skin, true);
    chest.glow = body.image("Glow", organs + "glow").at(24, -30);
    body.image("Scar", tools + "scar").alpha = 0;
    chest.window = body.image("Window", "heart/chest/" + who + "/rim").scaled(0.001f);
    for (Vec2 place : {Vec2{-187, 128}, {221, 46}, {-216, -64}, {176, -142}}) {
        // `cutOpen` brings these drops into view by the name stored in `clears`, so picture and
        // spot must share it.
        std::string drop = "Blood" + std::to_string(chest.blood.size() + 1);
        body.image(drop, tools + "blood").at(place).alpha = 0;
        chest.blood.push_back({.name = "knife_blood", .area = {80, 80}, .on = drop, .clears = drop});
    }
    addBackground(scene, organs + "gown"); // it frames the chest
    return chest;
}
} // namespace Heart
