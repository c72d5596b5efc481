#include "toothpaste.h"
#include "kit/kit.h"
#include "kit/treatment.h"
#include "sound-controller.h"

namespace Dentist {
static const std::string art = "dentist/level-3/";

// Stirs what is in the bowl when it is tapped, once everything is in.
class BowlStick : public Behaviour {
public:
    Ref<Object> paste;
    std::vector<Ref<Object>> pieces; // that become paste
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
        SoundController_Dentist::MixingVeg(true);
        paste->dissolve(1).in(7);
        for (auto& piece : pieces) piece->dissolve(0).after(1).in(6);
        for (int i = 0; i < 10; i++) {
            object.moveX(i % 2 ? 100 : -100).in(0.8f).ease(Ease::InOutSine);
            object.turn(i % 2 ? -14 : 14).in(0.8f).ease(Ease::InOutSine);
            co_await seconds(0.8f);
        }
        SoundController_Dentist::MixingVeg(false);
        object.move({180, 120}).in(1);
        object.turn(-40).in(1);
        co_await seconds(2);
        done = true;
    }
};

// Takes what the recipe asks for, in any order, one at a time.
class BowlCollider : public Behaviour {
public:
    std::vector<Ref<Step>> wanted;
    Ref<BowlStick> bowlStick_;
    int in_bowl = 0, vegetable = 0;

    void rest(bool on) { // nothing is taken while something shakes over the bowl
        for (auto& one : wanted) on ? one->tool->sleep() : one->tool->wake(*one);
        if (on) hint().off();
        else if (!wanted.empty()) wanted.front()->pointTheWay();
    }
    void CanMoveStick() { bowlStick_->EnableStick(); }
};

class Ingredient : public Step {
public:
    Ref<BowlCollider> bowl;
    Ref<Object> piece, icon; // in the bowl, and on the recipe

    Routine work() override {
        std::erase(bowl->wanted, Ref<Step>(this));
        bowl->rest(true);
        if (name == "Honey") SoundController_Dentist::PlayHoneyDrop();
        else SoundController_Dentist::PlayVegetableCutting(++bowl->vegetable);
        icon->dissolve(0.4f).in(0.2f);
        piece->dissolve(1).in(2);
        for (int i = 0; i < 7; i++) {
            tool->held->turn(i % 2 ? -10 : 10).in(0.3f);
            co_await seconds(0.3f);
        }
        tool->held->turn(0).in(0.2f);
    }
    Routine putAway() override {
        co_await Step::putAway();
        tool->object.dissolve(name == "Honey" ? 0 : 0.45f).in(0.3f); // the stick sinks into its jar
        if (++bowl->in_bowl == 3) bowl->later<&BowlCollider::CanMoveStick>(1);
        else bowl->rest(false);
    }
};

static void furnishKitchen(Object& work, Ref<BowlStick>& stick) {
    addText(work, "Words", "Mix the toothpaste!", 42, {400, 110}).at(-45, 612);
    Object& bar = work.image("RecipeBar", art + "recipe").at(0, 900);
    bar.moveY(400).after(0.5f).in(1).ease(Ease::OutQuad);

    Object& bowl = work.child("Bowl").at(0, -330);
    bowl.image("Back", art + "bowl-back");
    Object& pieces = bowl.child("Pieces");
    Object& paste = bowl.image("Paste", art + "paste");
    paste.alpha = 0;
    Object& stirrer = bowl.image("BowlStick", art + "stick").at(190, 120).turned(-40);
    bowl.image("Front", art + "bowl-front");
    letThrough(work);
    stirrer.get<Image>().takesHits = true;
    addPulse(stirrer).enabled = false;
    stick = stirrer.add<BowlStick>([&](BowlStick& made) { made.paste = paste; });
    auto& takes = bowl.add<BowlCollider>([&](BowlCollider& made) { made.bowlStick_ = stick; });

    Object& board = work.image("Board", art + "board").at(0, 60);
    board.get<Image>().takesHits = false;
    Tray& shelf = board.add<Tray>([&](Tray& tray) {
        tray.places = 4;
        tray.in = tray.out = board.position;
        tray.layer = work.child("InHand");
    });

    Names vegetables{"Tomato", "Cucumber", "Carrot"};
    std::ranges::shuffle(vegetables, game().random);
    float place = -150;
    for (const std::string& name : {vegetables[0], std::string("Honey"), vegetables[1], vegetables[2]}) {
        std::string picture = name == "Honey" ? "honey" : std::string(1, char(std::tolower(name[0]))) + name.substr(1);
        bool honey = name == "Honey";
        if (name == vegetables[2]) { // the recipe does without it
            board.image(name, art + picture).at(shelf.nextPlace() + Vec2{0, 76}).get<Image>().takesHits = false;
            board[name].alpha = 0.6f;
            continue;
        }
        Object& icon = bar.image(name + "Icon", art + (honey ? "honey-jar" : picture)).at(place, 12).scaled(0.62f);
        Object& piece = pieces.image(name + "Piece", art + picture + "-pieces").at(place * 0.6f, honey ? 66 : 78);
        piece.alpha = 0;
        letThrough(bar);
        letThrough(piece);
        place += 150;
        stick->pieces.push_back(piece);

        ToolLook look{.held = art + (honey ? "honey-stick" : picture), .sizeInTray = 1, .reach = 50};
        Treatment& treatment = treat(work, shelf, {step<Ingredient>(name, look, {{.at = {0, -170}, .name = name + "InBowl", .area = {420, 220}}},
                                                                   [&](Ingredient& made) {
            made.bowl = takes, made.piece = piece, made.icon = icon;
            Tool& tool = *made.tool;
            tool.home += honey ? Vec2{26, 112} : Vec2{0, 76};
            tool.object.at(tool.home);
        })}, 0.5f);
        takes.wanted.push_back(treatment.steps.front());
        if (honey) board.image("HoneyJar", art + "honey-jar").at(treatment.steps.front()->tool->home - Vec2{26, 34}).get<Image>().takesHits = false;
    }
    shelf.layer->toFront();
}

Routine mixToothpaste() {
    SoundController_Dentist::PlayPopupWooshSound();
    Ref<Object> panel = openCloseUp("ToothPastePanel", art + "kitchen");
    Ref<BowlStick> stick;
    spawn(*panel, "Work", [&](Object& work) { furnishKitchen(work, stick); });
    while (!stick->done) co_await nextStep();
    panel->moveY(-100).in(0.2f).ease(Ease::Linear);
    co_await seconds(0.15f);
    panel->moveY(1700).in(1).ease(Ease::Linear);
    co_await seconds(1.2f);
    panel->destroy();
}
} // namespace Dentist
