// The game of balls and bricks: in the check-up, and on its own.
#include "main-game.h"
#include "modes/injection/department.h"
#include "kit/kit.h"
#include "shell/departments.h"
#include "shooter.h"

namespace Injection::Bricks {
// Built hidden, and the returned object becomes the controller's introduction.
static Object& addIntroduction(Object& parent) {
    Object& card = parent.child("Introduction");
    card.image("Picture", "injection/bricks/intro").at(0, 80);
    addText(card, "Words", "Help the tablet to beat the germs!", 60, {680, 150}, white).at(0, -260);
    return card.hidden();
}

// Two linings stand one canvas height apart, and both take the game object as their reference. The
// germ field sits on the same Body object and is returned, since the shooter and the row caller
// have to be tied to it.
static GermField& addBody(Object& game) {
    Object& body = game.child("Body");
    for (float y : {0.0f, canvasHeight})
        body.image("Lining", "injection/bricks/body").at(0, y).add<EndlessLining>().reference = game;
    return body.add<GermField>();
}

// The shooter gets hold of the whole hint, words and hand together, and hides it when the first
// shot is released.
static void addHint(Object& game, Shooter& shooter) {
    Object& hint = game.child("AimHint");
    Text& words = addText(hint, "Words", "Drag to aim,\nlet go to shoot!", 46, {600, 130}, white).at(0, -230).get<Text>();
    words.shadow = {0.1f, 0.05f, 0.3f, 0.6f};
    // The hand slides from x = -150 to 190 and back again without end, showing the drag that the
    // words describe.
    hint.image("Hand", "kit/hand").at(-150, -380).moveX(190).in(1.1f).ease(Ease::InOutSine).loop(Loop::PingPong);
    shooter.hint = hint;
}

static void addHeader(Object& game, BrickGame& controller) {
    Object& header = game.image("Header", "injection/bricks/header").at(0, 621);
    // The bar comes back in two parts: the frame, which carries the star and the score, and the
    // filling, which the controller keeps as its progress.
    auto [bar, filling] = addBar(header, "Bar", {-90, -10});
    controller.progress = filling;
    bar.image("Goal", "kit/star").at(240, 4).scaled(0.75f);
    controller.scoreText = addText(bar, "Score", "0", 40, {300, 50}).get<Text>();
}

// Hidden twice over: the group is not shown and its panel has size 0. Whoever opens it must show
// the group, grow the panel and fill in Title and Words, which start empty.
static Object& addFinal(Object& game) {
    Object& ending = game.child("Final");
    Object& panel = ending.image("Panel", "kit/panel-wide").scaled(0);
    panel.image("WonStar", "kit/star").at(0, 150).scaled(1.4f);
    addText(panel, "Title", "", 76, {580, 100}).at(0, 40);
    addText(panel, "Words", "", 40, {580, 70}).at(0, -60);
    addConfetti(ending, "Confetti").at(0, -100);
    return ending.hidden();
}

// What the collected points buy. Each level costs twice as much as the one before.
class Upgrade : public Behaviour {
public:
    // The ninth purchase is the last. Starting from 50 the prices run 50, 100, 200 and so on up to
    // 12,800.
    static constexpr int most = 9;
    std::string level, price; // keys
    // Runs after a purchase is paid for and puts the actual improvement into the store.
    Action better;
    Ref<Text> reached, cost;

    // The price lives in the store and starts at 50. The clamp keeps a damaged value from making
    // an upgrade free or, with a negative price, from handing out points.
    int next() const { return std::clamp(store().getInt(price, 50), 1, 1'000'000); }
    // Read afresh each frame, because both upgrades spend the same points: buying one can put the
    // other out of reach.
    void everyFrame() override {
        int now = store().getInt(level);
        reached->words = "Level " + std::to_string(now);
        cost->words = now < most ? withCommas(next()) : "Full";
        object.alpha = canBuy() ? 1 : 0.5f;
    }
    bool canBuy() const { return store().getInt(level) < most && store().getInt("PTS") >= next(); }
    // A dimmed button can still be pressed, so the check is repeated here. With 120 points at
    // level 0, the purchase takes 50, sets the price to 100 and the level to 1, and leaves 70
    // points.
    void buy() {
        if (!canBuy()) return;
        playSound("injection/booster");
        // Pay before the price is doubled: next() reads the stored price, so the other order would
        // charge the new one.
        store().add("PTS", -next());
        store().set(price, next() * 2);
        store().add(level, 1);
        better();
    }
};

static void addUpgrade(Object& shop, float x, const std::string& name, const char* picture, const char* level, const char* price,
                       Action better) {
    Object& button = shop.image(name, "kit/button-blue").at(x, -75);
    // The keys are filled in while the component is being added; the two texts follow below,
    // before a frame needs them.
    auto& upgrade =
        button.add<Upgrade>([&](Upgrade& one) { one.level = level, one.price = price, one.better = std::move(better); });
    button.add<Button>().clicked += calling<&Upgrade::buy>(upgrade);
    button.image("Picture", std::string("injection/bricks/") + picture).at(-82, 4).scaled(0.75f);
    upgrade.cost = addText(button, "Price", "", 42, {150, 60}, white).at(35, 4).get<Text>();
    // The level hangs on the shop, not on the button, so it does not share the button's dimming.
    upgrade.reached = addText(shop, name + "Level", "", 34, {250, 50}).at(x, 0).get<Text>();
}

// Points for faster and for stronger balls.
static void addShop(Object& result) {
    struct Points : Behaviour {
        void everyFrame() override {
            object.get<Text>().words = "Your points: " + withCommas(std::max(0, store().getInt("PTS")));
        }
    };
    Object& shop = result.image("Shop", "kit/panel-wide").at(0, -545);
    addText(shop, "Points", "", 42, {560, 60}).at(0, 75).add<Points>();
    // Nine levels raise the factor from 1 to 1.9, which stays under the limit of 3 that
    // Shooter::speed() sets.
    addUpgrade(shop, -150, "Speed", "ball-speed", "SHOOTING_SPEED_LEVEL", "UPGRADE_SPEED_PTS",
               [] { store().set("SHOOTING_SPEED", store().getFloat("SHOOTING_SPEED", 1) + 0.1f); });
    // Nine levels raise the damage of a hit from 1 to 10.
    addUpgrade(shop, 150, "Power", "ball-power", "SHOOTING_POWER_LEVEL", " UPGRADE_POWER_PTS",
               [] { store().set("SHOOTING_POWER", std::clamp(store().getInt("SHOOTING_POWER", 1), 1, 99) + 1); });
}

// Builds the match for both uses and leaves introduction and field hidden for the controller to
// show. The result panel is not made here; a scene that wants one sets it afterwards.
BrickGame& addBrickGame(Object& parent) {
    Object& root = parent.child("BrickGame");
    auto& controller = root.add<BrickGame>();
    root.image("Inside", "injection/bricks/body");
    controller.introduction = addIntroduction(root);

    Object& game = root.child("Game");
    auto& germs = addBody(game);
    // The qualifier is needed: inside its own initialiser the new variable already hides the
    // namespace's name.
    Object& line = game.image("Line", "injection/bricks/line").at(0, Bricks::line);
    // Shooter::nextVolley() restores this same colour when the danger is over, so change both
    // together.
    line.get<Image>().colour = rgb(0xffffff, 0.35f);
    Object& dots = game.child("AimDots");
    // The trail shrinks and fades: the first dot has size 1 and opacity 0.9, the twentieth 0.43
    // and 0.14. More than 23 dots would push the opacity below zero.
    for (int i = 0; i < 20; i++)
        dots.image("Dot", "injection/bricks/dot").scaled(1 - 0.03f * float(i)).get<Image>().opacity = 0.9f - 0.04f * float(i);
    Object& balls = game.child("Balls");

    // The pivot of the barrel. The shooter measures its aim from the barrel's position, so stand
    // and barrel must share this point.
    constexpr Vec2 bolt{0, -600};
    game.image("Stand", "injection/bricks/shooter-stand").at(bolt);
    Object& barrel = game.image("Barrel", "injection/bricks/shooter").at(bolt);
    // A child of the barrel, so it turns with it. The barrel points up when its rotation is 0.
    Object& loaded = barrel.image("Loaded", "injection/bricks/ball").at(0, 150);
    addPulse(loaded, 1.25f);
    addHeader(game, controller);

    game.child("Highest").at(0, 488).box(600, 10).add<CallsNextRow>().generator = germs;
    // An invisible plane that takes the drags, while its collider is a thin strip 300 below its
    // middle. A row with germs that touches the strip loses the match.
    Object& field = game.child("Aim").plain(rgb(0, 0), {canvasWidth, 1240}).at(0, -90).box(600, 10, {0, -300});
    Shooter& shooter = field.add<Shooter>();
    shooter.generator = germs;
    shooter.barrel = barrel;
    shooter.loaded = loaded;
    shooter.balls = balls;
    shooter.aimDots = dots.hidden();
    shooter.dangerLine = line;
    // Placed beside the barrel and not inside it, so that the number stays upright while the
    // barrel turns.
    shooter.ballCount = addText(game, "BallCount", "", 44, {80, 50}, white).at(bolt + Vec2{62, -42}).get<Text>();
    shooter.hurry = game.image("Hurry", "kit/resume").at(300, -600).hidden();
    shooter.hurry->image("Second", "kit/resume").at(40, 0);
    // Field and shooter refer to each other, so this link has to wait until both exist.
    germs.shooter = shooter;
    addHint(game, shooter);

    controller.ending = addFinal(game);
    controller.field = game.hidden();
    return controller;
}

const SceneEntry brickSplash("MiniGame-1", [](Scene& scene) {
    addBackground(scene, "injection/bricks/body");
    scene.image("Picture", "injection/bricks/intro").at(0, 100);
    addText(scene, "Title", "Balls against germs", 80, {660, 110}, white).at(0, -270);
    scene.add<BrickSplash>();
});

// The game on its own: the same match as in the check-up, with a result panel and the shop added.
const SceneEntry brickGame("Main", [](Scene& scene) {
    auto& controller = addBrickGame(scene);
    furnish(scene, "SelectionScene_Injection", [] { leaveFor("ModeSelection"); });

    Object& result = scene.image("Result", "kit/panel").at(0, 130);
    addText(result, "Title", "Your score", 60, {520, 90}).at(0, 250);
    addText(result, "Score", "", 130, {520, 170}).at(0, 110);
    addText(result, "Best", "", 42, {520, 70}).at(0, 0);
    // Loading the same scene again builds a fresh match, while bought upgrades stay in the store.
    addButton(result, "Again", "kit/button-green", "Play again", [] { leaveFor("Main", {}); }).at(0, -130).scaled(1.2f);
    addButton(result, "Hub", "kit/button-blue", "Hospital", [] { leaveFor("ModeSelection"); }).at(0, -260).scaled(1.2f);
    addShop(result);
    // The shop is a child of the result, so it appears and disappears with it.
    controller.result = result.hidden();
});
} // namespace Injection::Bricks
