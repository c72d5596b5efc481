#include "toothpaste.h"
#include "kit/kit.h"
#include "kit/treatment.h"
#include "kit/sounds.h"

namespace Dentist {
static const std::string pasteArt = "dentist/level-3/";
static const std::string honey = "Honey";

// Stirs what is in the bowl when it is tapped, once everything is in.
class BowlStick : public Behaviour {
public:
    Ref<Object> paste, pieces; // these become paste
    bool canMove = false, done = false;

    void EnableStick() {
        object.turn(0).in(0.3f).ease(Ease::Linear);
        object.move({40, 125}).in(0.3f).ease(Ease::Linear);
        object.get<ScaleTween>().enable();
        canMove = true;
        hint().tap(object);
    }
    void pressed() override {
        if (!std::exchange(canMove, false)) return;
        hint().off();
        object.get<ScaleTween>().disable();
        object.scale = {1, 1};
        start<&BowlStick::stir>();
    }

private:
    Routine stir() {
        loopSound("dentist/mixing", true);
        paste->dissolve(1).in(7);
        pieces->dissolve(0).after(1).in(6);
        for (int i = 0; i < 10; i++) {
            object.moveX(i % 2 ? 100 : -100).in(0.8f).ease(Ease::InOutSine);
            object.turn(i % 2 ? -14 : 14).in(0.8f).ease(Ease::InOutSine);
            co_await seconds(0.8f);
        }
        loopSound("dentist/mixing", false);
        object.move({180, 120}).in(1);
        object.turn(-40).in(1);
        co_await seconds(2);
        done = true;
    }
};

// Takes what the recipe asks for, in any order, one thing at a time.
class BowlCollider : public Behaviour {
public:
    std::vector<Ref<Step>> wanted;
    Ref<Step> unwanted;
    Ref<BowlStick> bowlStick_;
    Ref<Object> pieces;
    int in_bowl = 0, vegetable = 0;

    void takes(Ref<Step> one) {
        std::erase(wanted, one);
        for (auto& other : wanted) other->tool->sleep(); // as long as this one shakes over the bowl
        unwanted->tool->sleep();
        hint().off();
    }
    void hasTaken() {
        if (++in_bowl == 3) return later<&BowlCollider::CanMoveStick>(1);
        for (auto& other : wanted) other->tool->wake(*other);
        unwanted->tool->wake(*unwanted);
        wanted.front()->pointTheWay();
    }
    void CanMoveStick() { bowlStick_->EnableStick(); }
};

// From the shelf into the bowl and back.
class MoveObjects_Script : public Step {
public:
    Ref<BowlCollider> bowl;
    Ref<Object> piece, icon; // in the bowl, and on the recipe
    Ref<Particles> ObjectParticles; // fall into the bowl

    Routine work() override {
        bowl->takes(this);
        if (name == honey) playSound("dentist/honey-drop");
        else playSound(++bowl->vegetable == 1 ? "dentist/scrap-pick" : "dentist/vegetable");
        icon->dissolve(0.4f).in(0.2f);
        piece->dissolve(1).in(2);
        for (int i = 0; i < 7; i++) {
            tool->held->turn(i % 2 ? -10 : 10).in(0.3f);
            co_await seconds(0.3f);
            ObjectParticles->playAt(tool->object.world() * tool->tip());
        }
        ObjectParticles->stop();
        tool->held->turn(0).in(0.2f);
    }
    Routine putAway() override {
        co_await Step::putAway();
        tool->object.dissolve(name == honey ? 0 : 0.45f).in(0.3f); // the honey's stick sinks into its jar
        bowl->hasTaken();
    }
};

// The recipe doesn't ask for it: it can be taken, but goes back to the shelf.
class UnwantedObject : public Step {
public:
    Ref<BowlCollider> bowl;

    bool open(size_t) const override { return false; }
    void pointTheWay() override { bowl->wanted.front()->pointTheWay(); }
};

static BowlCollider& addBowl(Object& kitchen) {
    Object& bowl = kitchen.child("Bowl").at(0, -330);
    bowl.image("Back", pasteArt + "bowl-back");
    Object &pieces = bowl.child("Pieces"), &paste = bowl.image("Paste", pasteArt + "paste");
    paste.alpha = 0;
    Object& stick = bowl.image("BowlStick", pasteArt + "stick").at(190, 120).turned(-40);
    bowl.image("Front", pasteArt + "bowl-front");
    addPulse(stick).enabled = false;
    auto& stirs = stick.add<BowlStick>([&](BowlStick& made) { made.paste = paste, made.pieces = pieces; });
    bowl.add<Touchable>().onPress += [&stirs] { stirs.pressed(); }; // wherever one stirs
    return bowl.add<BowlCollider>([&](BowlCollider& made) { made.bowlStick_ = stirs, made.pieces = pieces; });
}

static Tray& addShelf(Object& kitchen) {
    Object& board = kitchen.image("Shelf", pasteArt + "board").at(0, 60);
    return board.add<Tray>([&](Tray& shelf) {
        shelf.places = 4;
        shelf.in = shelf.out = board.position, shelf.slides = 0;
        shelf.layer = kitchen.child("InHand");
    });
}

// Honey and two of three vegetables, as the recipe above the shelf tells.
static void Bar_Script(Object& kitchen, Tray& shelf, BowlCollider& bowl) {
    Object& bar = kitchen.image("RecipeBar", pasteArt + "recipe").at(-800, 400);
    bar.moveX(0).after(0.5f).in(1).ease(Ease::OutQuad);
    auto picture = [](Object& parent, const std::string& name, const std::string& picture, Vec2 at) -> Object& {
        return parent.image(name, pasteArt + picture).at(at);
    };

    Names all{"Tomato", "Cucumber", "Carrot"};
    std::ranges::shuffle(all, game().random);
    float column = -150;
    for (const std::string& name : {all[0], honey, all[1]}) {
        bool sweet = name == honey;
        ToolLook look{.held = pasteArt + name, .sizeInTray = 1, .reach = 50};
        Spot overBowl{.at = {0, -170}, .name = name + "InBowl", .area = {420, 220}};
        auto wire = [&](MoveObjects_Script& step) {
            step.bowl = bowl;
            step.icon = picture(bar, name + "Icon", sweet ? "Honey-jar" : name, {column, 12}).scaled(0.62f);
            step.piece = picture(*bowl.pieces, name + "Piece", name + "-pieces", {column * 0.6f, sweet ? 66.0f : 78.0f});
            step.piece->alpha = 0;
            step.ObjectParticles = kitchen.child("Crumbs").add<Particles>([&](Particles& crumbs) {
                crumbs.pictures = {pasteArt + name + "-pieces"};
                crumbs.rate = 7, crumbs.life = 0.35f, crumbs.area = {60, 0}, crumbs.speed = 0, crumbs.pull = {0, -1500};
                crumbs.particleSize = 0.3f, crumbs.endSize = 0.3f, crumbs.spin = 200, crumbs.playsByItself = false;
            });
            Tool& tool = *step.tool;
            if (sweet) {
                letThrough(picture(shelf.object, "HoneyJar", "Honey-jar", tool.home + Vec2{0, 78}));
                tool.rest->child("Jar").at(-26, -34).box(130, 150).add<Touchable>(); // who takes the jar gets its stick
            }
            tool.object.at(tool.home += sweet ? Vec2{26, 112} : Vec2{0, 76});
        };
        Treatment& alone = treat(kitchen, shelf, {step<MoveObjects_Script>(name, look, {overBowl}, wire)}, 0.5f);
        bowl.wanted.push_back(alone.steps.front());
        column += 150;
    }
    ToolLook look{.held = pasteArt + all[2], .sizeInTray = 1, .reach = 50};
    Treatment& rest = treat(kitchen, shelf, {step<UnwantedObject>(all[2], look, {{}}, [&](UnwantedObject& step) {
        step.bowl = bowl;
        step.tool->calm = true;
        step.tool->object.at(step.tool->home += Vec2{0, 76}).alpha = 0.6f;
    })}, 0.5f);
    bowl.unwanted = rest.steps.front();
}

Routine mixToothpaste() {
    playSound("popup-woosh");
    Ref<Object> panel = openCloseUp("ToothPastePanel", pasteArt + "kitchen");
    Ref<BowlStick> stick;
    spawn(*panel, "Kitchen", [&](Object& kitchen) {
        BowlCollider& bowl = addBowl(kitchen);
        stick = bowl.bowlStick_;
        Bar_Script(kitchen, addShelf(kitchen), bowl);
        addText(kitchen, "Words", "Mix the toothpaste!", 42, {400, 110}).at(-45, 612);
    });
    while (!stick->done) co_await nextStep();
    panel->moveY(-100).in(0.2f).ease(Ease::Linear);
    co_await seconds(0.15f);
    panel->moveY(1700).in(1).ease(Ease::Linear);
    co_await seconds(1.2f);
    panel->destroy();
}
} // namespace Dentist
