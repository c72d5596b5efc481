// The reward for a treated patient of the injection department.
#include "shell/reward-box.h"
#include "kit/decorations.h"
#include "kit/kit.h"
#include "kit/popups.h"
#include "kit/sounds.h"
#include "shell/level-end.h"

// Builds the box in its closed and its open state at once and hands the parts to the component.
// Only the closed one is in sight, and pressing it calls RewardBox::open.
static void addBox(Scene& scene, RewardBox& reward) {
    scene.image("Rays", "shell/complete/rays").at(0, 135).scaled(0.5f).add<Spins>().speed = 9;
    // The closed box, the open one and the lid share this spot, so that changing one picture for
    // another does not make the box jump.
    constexpr Vec2 stand{0, -35}; // on the table
    reward.table = scene.image("Table", "shell/complete/table").at(0, -380);
    Object& box = scene.image("RewardBox", "shell/complete/box-closed").at(stand);
    box.add<Button>().clicked += calling<&RewardBox::open>(reward);
    addPulse(box, 1.05f);
    reward.closedBox = box;
    reward.openBox = scene.image("OpenBox", "shell/complete/box-open").at(stand).hidden();
    reward.lid = scene.image("BoxLid", "shell/complete/box-lid").at(stand).hidden();
    // All 60 pieces come in one burst and only when played, unlike the glitter below, which has a
    // steady rate and is not kept from playing by itself.
    reward.burst = scene.child("Burst").at(0, 25).add<Particles>([](Particles& burst) {
        burst.pictures = {"kit/star", "kit/spark", "kit/coin"};
        burst.burst = 60, burst.life = 1.5f, burst.speed = 900, burst.spread = 140, burst.pull = {0, -900};
        burst.spin = 300, burst.playsByItself = false, burst.particleSize = 0.6f;
    });
    reward.glitter = scene.child("Glitter").at(0, -25).add<Particles>([](Particles& glitter) {
        glitter.pictures = {"kit/spark"};
        glitter.rate = 14, glitter.area = {420, 300}, glitter.speed = 60, glitter.particleSize = 0.5f;
    });
}

static void addFireworks(Scene& scene, RewardBox& reward) {
    // The rockets are not told to wait. It is the hidden parent that holds all four back, so the
    // component needs just this one reference to set them off.
    Object& fireworks = scene.child("Fireworks").hidden();
    for (Vec2 at : {Vec2{-260, 480}, Vec2{250, 560}, Vec2{-150, 250}, Vec2{280, 300}})
        fireworks.child("Rocket").at(at).add<Particles>([](Particles& rocket) {
            rocket.pictures = {"shell/complete/firework-1", "shell/complete/firework-2", "shell/complete/firework-3",
                               "shell/complete/firework-4"};
            rocket.rate = 26, rocket.duration = 6, rocket.life = 0.9f, rocket.speed = 300, rocket.pull = {0, -200};
        });
    reward.fireworks = fireworks;
}

// What flies out of it, and where each thing comes to rest.
static void addContents(Scene& scene, RewardBox& reward) {
    // These are empty objects that only mark positions. To let something come to rest elsewhere,
    // move its mark and not the thing itself.
    auto place = [&](const char* name, float x, float y) { return Ref<Object>(scene.child(name).at(x, y)); };
    reward.center = place("Centre", 0, 60);
    reward.goodJobTo = place("GoodJobPlace", 0, 470);
    reward.offerTo = place("DoublePlace", 0, -260);
    // Starts at the height of the box and has its mark at 470, so it rises out of it. The coins
    // start from the same point and go to 190.
    reward.goodJob = scene.image("GoodJob", "shell/complete/good-job").at(0, -60).scaled(0.9f).hidden();
    addText(*reward.goodJob, "Words", "Good job!", 72, {430, 100}, white).at(0, -16);
    reward.coinsTo = place("CoinsPlace", 0, 190); // what flies there passes behind the number
    reward.coins = scene.image("Coins", "shell/complete/coins").at(0, -60).hidden();
    // Hidden on its own besides the coins it belongs to, so showing the coins does not yet show
    // the number.
    Object& plate = reward.coins->image("Plate", "shell/complete/count-plate").at(0, -165).hidden();
    // The count is a float printed without decimals: 250 gives "+250 Coins". The first text, "+0
    // Coins", has the same form, so nothing changes its look when the counting begins.
    reward.coinsText = addText(plate, "Count", "+0 Coins", 62, {390, 80}, white).at(0, 4).add<Counter>([](Counter& counter) { counter.each = 0.01f, counter.words = "+%.0f Coins"; });
    Object& panel = scene.image("DoubleReward", "shell/complete/double-panel").at(0, -260).scaled(0.95f).hidden();
    reward.question = addText(panel, "Words", "Double your coins?", 50, {480, 70}).at(0, 20).get<Text>();
    reward.offer = panel;
    reward.watchButton = addButton(panel, "Watch", "kit/button-pale", "Watch",
                                   calling<&RewardBox::watchVideo>(reward)).at(140, -90);
    (*reward.watchButton)["Label"].at(24, 4).get<Text>().colour = rgb(0x6a45b8);
    // Despite its name it has no Button here. It is a child of the panel and not of the Watch
    // button, so hiding or moving that button alone would leave the sign behind. The label is
    // shifted to the right to make room for it.
    reward.claimButton = panel.image("Video", "kit/video").at(68, -87).scaled(0.7f); // a sign on that button
    reward.claimButton->get<Image>().colour = rgb(0x6a45b8);
    reward.noThanksButton = addButton(panel, "NoThanks", "kit/button-grey", "No thanks",
                                      calling<&RewardBox::decline>(reward)).at(-140, -90);
}

static void addWaysOn(Scene& scene, RewardBox& reward) {
    // The place starts at scale 0 and hidden, and its tween brings it to size. OutBack goes a
    // little beyond that size and then settles.
    auto comes = [&](const char* name, float x, float size) -> Object& { // pops in when it is shown
        Object& made = scene.child(name).at(x, -590).scaled(0).hidden();
        made.add<ScaleTween>([=](ScaleTween& pop) { pop.to = {size, size}, pop.duration = 0.4f, pop.ease = Ease::OutBack; });
        return made;
    };
    Object &home = comes("HomePlace", -240, 0.85f), &next = comes("NextPlace", 145, 1.4f);
    addButton(home, "RewardHome", "kit/button-blue", "Home", calling<&RewardBox::goHome>(reward));
    // The pulse and the popping in both change a scale. They get along because one works on the
    // button and the other on the place around it.
    addPulse(addButton(next, "RewardNext", "kit/button-green", "Next",
                       calling<&RewardBox::goOn>(reward)));
    reward.homeButton = home, reward.nextButton = next;
}

const SceneEntry closedBox("_Final Screen Popup", [](Scene& scene) {
    auto& reward = scene.add<RewardBox>();
    addBackground(scene, "shell/complete/background");
    addBox(scene, reward);
    addFireworks(scene, reward);
    addContents(scene, reward);
    addWaysOn(scene, reward);
    // The back key leaves the same way as the Home button.
    takeBackKey(scene, calling<&RewardBox::goHome>(reward));
    // The selection may belong to no department. Then the scene gets no effect switches at all.
    if (const Department* department = departmentWith(AfterLevel::selection()))
        scene.add<HasEffectSwitches>([&](auto& one) { one.own = department->effects; });
});
