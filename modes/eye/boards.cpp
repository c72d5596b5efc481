// The eye exercises: a board with numbers, a letter chart, and a machine whose wires are cut.
#include "department.h"
#include "kit/effects.h"
#include "kit/hint.h"
#include "kit/kit.h"
#include "shell/level-end.h"

namespace Eye {
static const std::string art = "eye/boards/";

// What the three boards share: the patient beside them, how far he is, and the end.
class GamePlay3Manager : public Behaviour {
public:
    Ref<ProgressBar> progress;
    bool finished = false;

    void answered(bool right, float part) {
        hint().off();
        patientFeels(right ? Patient::Happy : Patient::Sad, 1.2f);
        progress->UpdateBarFill(part);
    }
    void FinishGamePlay3() {
        if (!std::exchange(finished, true)) levelComplete();
    }

    // Doors for those who work on it.
    void everyFrame() override {
        if (pointer().developerKey(Key::W)) OpenWirePanel();
        if (pointer().developerKey(Key::E)) FinishGamePlay3E();
    }
    void OpenWirePanel() {
        Constants_Eye::GP_NO = 6;
        leaveFor("GamePlay3", {});
    }
    void FinishGamePlay3E() { leaveFor("GamePlay4", {}, curtainFalls()); }
};

// ---- Answers on cards

class AnswerCard : public Behaviour {
public:
    std::string answer;
    float rests = 0; // seconds until it is judged, by what the board shows then
    std::function<void(const std::string& answer)> judge;

    void show(const std::string& next) {
        cancel<&AnswerCard::give>(); // a second tap was meant for the answer before
        answer = next;
        object.name = "Answer" + next;
        object["Words"].get<Text>().words = next;
        object.show();
    }
    void tapped() override {
        double now = game().now(Clock::Game);
        if (now < answersFrom) return; // a double tap is one answer
        answersFrom = now + 0.3;
        swell(object, 1.3f, 0.3f);
        if (rests > 0) later<&AnswerCard::give>(rests, answer);
        else judge(answer);
    }
    void give(std::string chosen) { judge(chosen); }

private:
    double answersFrom = 0;
};

using Cards = std::vector<Ref<AnswerCard>>;

static Cards addCards(Object& parent, float rests, std::function<void(const std::string&)> judge) {
    Cards cards;
    for (float x : {-238.0f, 0.0f, 238.0f}) {
        Object& card = parent.image("Answer", art + "card").at(x, -425);
        addText(card, "Words", "", 120, {150, 140}, white).at(0, 10).get<Text>().shadow = {0, 0, 0, 0.25f};
        card.child("Corner").at(42, -58);
        cards.push_back(card.add<AnswerCard>([&](AnswerCard& made) { made.judge = judge, made.rests = rests; }));
    }
    return cards;
}

// Three different answers, one of them the right one. Returns where a hand may point at it and hide nothing.
static Ref<Object> deal(const Cards& cards, std::vector<std::string> others, const std::string& target) {
    std::erase(others, target);
    for (auto& card : cards) {
        auto drawn = others.begin() + randomInt(0, int(others.size()));
        card->show(*drawn);
        others.erase(drawn);
    }
    auto& right = cards[size_t(randomInt(0, int(cards.size())))];
    right->show(target);
    return right->object["Corner"];
}

// ---- The numbers

class NumberBoard : public Behaviour {
public:
    Ref<GamePlay3Manager> _gamePlay3Manager;
    Ref<Object> board123GO;
    Cards buttons123;
    std::string strOfCorrectNumberBtn;
    int numberCount = 0;
    static constexpr int last = 10; // right answers that bring another number

    void firstFrame() override { NewNumberTargetAssign(); }
    void everyFrame() override {
        if (pointer().developerKey(Key::A)) NewNumberTargetAssign();
    }
    void NewNumberTargetAssign() {
        stop<&NumberBoard::PopNumberAnimE>();
        std::vector<std::string> randomList;
        for (int number = 1; number <= 10; number++) randomList.push_back(std::to_string(number));
        strOfCorrectNumberBtn = randomList[size_t(randomInt(0, 10))];
        board123GO->name = "Board" + strOfCorrectNumberBtn;
        (*board123GO)["Number"].get<Text>().words = strOfCorrectNumberBtn;
        start<&NumberBoard::PopNumberAnimE>(deal(buttons123, randomList, strOfCorrectNumberBtn));
    }
    void judge(const std::string& answer) {
        if (_gamePlay3Manager->finished) return;
        bool right = answer == strOfCorrectNumberBtn;
        _gamePlay3Manager->answered(right, float(numberCount + right) / (last + 1));
        if (!right) return SoundController_Eye::PLAY_PopoutSound();
        NextNumberTarget();
        SoundController_Eye::PLAY_DoneEffectSound();
    }
    void NextNumberTarget() {
        if (numberCount < last) {
            numberCount++;
            return NewNumberTargetAssign();
        }
        _gamePlay3Manager->FinishGamePlay3();
        SoundController_Eye::PLAY_WeldoneSound();
    }

    // Everything shrinks away, and comes back one by one.
    Routine PopNumberAnimE(Ref<Object> right) {
        board123GO->grow(0).in(0.3f);
        for (auto& button : buttons123) {
            button->object.grow(0).in(0.15f);
            co_await seconds(0.15f);
        }
        co_await seconds(1.35f);
        SoundController_Eye::PLAY_PopupSound();
        board123GO->grow(1.3f).in(0.1f);
        co_await seconds(0.1f);
        board123GO->grow(1).in(0.05f);
        co_await seconds(0.3f);
        for (auto& button : buttons123) {
            button->object.grow(1.3f).in(0.15f);
            co_await seconds(0.15f);
            button->object.grow(1).in(0.15f);
            SoundController_Eye::PLAY_TweezerSound();
            co_await seconds(0.15f);
        }
        if (numberCount == 0) hint().tap(right);
    }
};

static void addNumberBoard(Scene& scene, GamePlay3Manager& manager) {
    Object& panel = scene.child("ParentNumber");
    panel.add<NumberBoard>([&](NumberBoard& numbers) {
        numbers._gamePlay3Manager = manager;
        Object& board = panel.image("Board", art + "numbers").at(0, 150).scaled(0);
        addText(board, "Number", "", 290, {380, 320}).at(0, -30);
        numbers.board123GO = board;
        numbers.buttons123 = addCards(panel, 0.6f, [&numbers](const std::string& answer) { numbers.judge(answer); });
        for (auto& button : numbers.buttons123) button->object.scaled(0);
    });
}

// ---- The letters

// Each row of a chart has one letter more than the row above it.
struct Chart {
    std::string letters;
    size_t firstRow;
};
static const Chart charts[] = {{"ABDUVBABCZMBVZUABCZDW", 1}, {"ZVULQBBAZCBVMAU", 1}, {"XSKRYZCBVAVBAZ", 2}};

class BoardAbcParent : public Behaviour {
public:
    Ref<GamePlay3Manager> _gamePlay3Manager;
    Ref<Object> boardGO, stickGO;
    Cards buttonsAbc;
    std::vector<Ref<Text>> letters;
    std::string strOfCurrentAbcTargetToAssign;
    int abcCount = 0;
    static constexpr int last = 10;

    void print(const Chart& chart) {
        std::vector<std::string> rows;
        for (size_t at = 0, next = chart.firstRow; at < chart.letters.size(); at += next++)
            rows.push_back(chart.letters.substr(at, next));
        constexpr float smaller = 0.86f, height = 610, width = 540; // each row than the one above; and the paper
        float size = std::min(170.0f, height * (1 - smaller) / (1 - std::pow(smaller, float(rows.size()))));
        float top = height / 2 - 20;
        for (auto& row : rows) {
            float gap = std::min(size * 1.5f, width / float(row.size()));
            for (size_t i = 0; i < row.size(); i++) {
                Vec2 place{(float(i) - float(row.size() - 1) / 2) * gap, top - size / 2};
                letters.push_back(boardGO->text("Letter", row.substr(i, 1), size * 0.88f, inkBlue).at(place).get<Text>());
            }
            top -= size, size *= smaller;
        }
    }
    void firstFrame() override { later<&BoardAbcParent::AbcTargetSet>(0.76f); }
    void everyFrame() override {
        if (pointer().developerKey(Key::Q)) AbcTargetSet();
        if (pointer().developerKey(Key::S)) NewAbcTargetAssign();
    }
    void judge(const std::string& answer) {
        if (_gamePlay3Manager->finished) return;
        bool right = answer == strOfCurrentAbcTargetToAssign;
        _gamePlay3Manager->answered(right, float(abcCount - !right) / last);
        if (right) AbcTargetSet();
    }
    void AbcTargetSet() {
        if (abcCount == last) {
            stickGO->hide();
            _gamePlay3Manager->FinishGamePlay3();
            return SoundController_Eye::PLAY_GoodJobWithChimeAndApplaudSound();
        }
        SoundController_Eye::PLAY_PopupSound();
        abcCount++;
        Text& target = *letters[size_t(randomInt(0, int(letters.size())))];
        for (auto& letter : letters) letter->colour = letter.get() == &target ? rgb(0xe8413f) : inkBlue;
        strOfCurrentAbcTargetToAssign = target.words;
        stickGO->name = "StickAt" + target.words;
        Vec2 below = target.object.position - Vec2{0, target.letters * 0.5f};
        stickGO->move(below - stickGO->get<Image>().picture.point("tip") * stickGO->scale.x);
        NewAbcTargetAssign();
    }
    void NewAbcTargetAssign() {
        std::vector<std::string> randomListAbc;
        for (char letter = 'A'; letter <= 'Z'; letter++) randomListAbc.emplace_back(1, letter);
        Ref<Object> right = deal(buttonsAbc, randomListAbc, strOfCurrentAbcTargetToAssign);
        if (abcCount == 1) hint().tap(right);
    }
};

static void addLetterBoard(Scene& scene, GamePlay3Manager& manager) {
    Object& panel = scene.child("ParentAbc");
    panel.add<BoardAbcParent>([&](BoardAbcParent& chart) {
        chart._gamePlay3Manager = manager;
        chart.boardGO = panel.image("Chart", art + "chart").at(0, 105);
        chart.print(charts[randomInt(0, 3)]);
        chart.stickGO = chart.boardGO->image("Stick", art + "stick").at(300, -420).scaled(0.6f);
        chart.buttonsAbc = addCards(panel, 0, [&chart](const std::string& answer) { chart.judge(answer); });
        for (auto& button : chart.buttonsAbc) button->object.hide(); // until there is something to answer
    });
}

// ---- Stars that show a way, and those that follow the finger

// A star of the way shrinks, and can be lit again.
class StarHint : public Behaviour {
public:
    void activated() override { start<&StarHint::StarHintAnimE>(); }
    Routine StarHintAnimE() {
        object.grow(0).in(2);
        co_await seconds(2);
        object.scale = {1, 1};
        object.hide();
    }
};

class HintForStar : public Behaviour {
public:
    std::vector<Ref<Object>> hintStar;

    void activated() override { start<&HintForStar::HintAnimE>(); }
    Routine HintAnimE() {
        for (auto& star : hintStar) {
            star->show();
            co_await seconds(0.1f);
        }
        co_await seconds(5);
        object.hide();
    }
};

class Star : public Behaviour {
public:
    void firstFrame() override {
        object.grow(0).in(2).then([star = Ref(object)] { star->destroy(); });
    }
};

static Object& starOf(Object& star, float size) {
    Image& image = star.picture("kit/star").get<Image>();
    image.size = {size, size};
    image.takesHits = false;
    return star;
}

class StarTrailGenerator : public Behaviour {
public:
    Ref<Object> parentOfStar;

    void activated() override { start<&StarTrailGenerator::StarGeneratorAnimE>(); }
    void everyFrame() override { object.setWorldPosition(pointer().worldPosition()); }
    Routine StarGeneratorAnimE() {
        for (;;) {
            spawn(*parentOfStar, "Star", [this](Object& star) {
                starOf(star, 46).add<Star>();
                star.setWorldPosition(object.worldPosition());
            });
            co_await seconds(0.1f);
        }
    }
};

// ---- The wires

// Hangs between two points.
class Cable : public Behaviour {
public:
    std::vector<Ref<Line>> lines; // its dark edge, itself, and the light on it

    void lay(Vec2 from, Vec2 to) {
        Vec2 bend{(to.x - from.x) * 0.45f, 0};
        for (size_t i = 0; i < lines.size(); i++) {
            lines[i]->points.clear();
            for (float t = 0; t <= 1.001f; t += 1.0f / 20) {
                Vec2 a = mix(from, from + bend, t), b = mix(from + bend, to - bend, t), c = mix(to - bend, to, t);
                lines[i]->points.push_back(mix(mix(a, b, t), mix(b, c, t), t) + Vec2{0, i == 2 ? 5.0f : 0.0f});
            }
        }
    }
};

static Cable& addCable(Object& parent, const std::string& name, Colour colour) {
    Object& object = parent.child(name);
    return object.add<Cable>([&](Cable& cable) {
        Colour dark = colour * Colour{0.6f, 0.6f, 0.6f, 1}, light = mix(colour, white, 0.65f);
        for (auto& [tone, width] : {std::pair{dark, 30.0f}, {colour, 22.0f}, {light, 5.0f}})
            cable.lines.push_back(object.child("Line").add<Line>([&](Line& line) { line.colour = tone, line.width = width; }));
    });
}

// A joined wire jumps for joy.
class WireEnable : public Behaviour {
public:
    void firstFrame() override { swell(object, 1.3f, 0.2f); }
};

class Wire;

class WireManager : public Behaviour {
public:
    Ref<GamePlay3Manager> _gamePlay3Manager;
    Ref<Object> SelectedSecondHalf; // the end under the finger
    Ref<Object> hintWireJoin, starTrail;
    std::vector<Ref<Wire>> ends;
    std::vector<Ref<Object>> joined; // the wires that appear
    int countDoneWireJoin = 0;

    void firstFrame() override { start<&WireManager::HintForWireE>(); }
    void EnableWire(size_t wire) {
        joined[wire]->show();
        SoundController_Eye::PLAY_WireSnapSound();
        countDoneWireJoin++;
        _gamePlay3Manager->answered(true, float(countDoneWireJoin) / float(joined.size()));
        hintWireJoin->hide();
        CheckCounter();
    }
    void CheckCounter() {
        if (countDoneWireJoin < int(joined.size())) return;
        _gamePlay3Manager->FinishGamePlay3();
        SoundController_Eye::PLAY_GoodJobWithChimeAndApplaudSound();
    }
    void StartTrail() { starTrail->show(); }
    void StopTrail() { starTrail->hide(); }
    Routine HintForWireE();
    void showOpenWire();
};

// A loose end. It can be pulled to its other half; dropped elsewhere, it swings back.
class Wire : public Behaviour {
public:
    Ref<Object> mySecondHalf;
    Ref<WireManager> _wireManager;
    Ref<Cable> cable;
    Vec2 socket, home;
    size_t number = 0;

    void pressed() override {
        pointer().take(object);
        object.toFront();
        _wireManager->StartTrail();
    }
    void dragged() override { pointer().carry(); }
    void fingerEntered() override { _wireManager->SelectedSecondHalf = object; }
    void fingerLeft() override { _wireManager->SelectedSecondHalf = nullptr; }
    void released() override {
        _wireManager->StopTrail();
        object.move(home).in(0.35f).ease(Ease::OutBack);
        if (!mySecondHalf || _wireManager->SelectedSecondHalf != mySecondHalf) return;
        for (auto& half : {mySecondHalf, Ref(object)}) {
            half->get<Wire>().cable->object.hide();
            half->hide();
        }
        _wireManager->EnableWire(number);
    }
    void lateFrame() override { cable->lay(socket, object.position - Vec2{60 * object.scale.x, 0}); }
};

void WireManager::showOpenWire() {
    for (auto& end : ends) {
        if (!end->object.shown()) continue;
        auto& stars = hintWireJoin->get<HintForStar>().hintStar;
        for (size_t i = 0; i < stars.size(); i++)
            stars[i]->position = mix(end->home, end->mySecondHalf->get<Wire>().home, float(i) / float(stars.size() - 1));
        hintWireJoin->show();
        if (countDoneWireJoin == 0) hint().lead(end->object, end->mySecondHalf);
        return;
    }
}

Routine WireManager::HintForWireE() {
    for (float wait : {3.0f, 6.0f, 6.0f}) {
        co_await seconds(wait);
        showOpenWire();
    }
}

static void addWireBoard(Scene& scene, GamePlay3Manager& manager) {
    constexpr size_t count = 6;
    static const Colour colours[count] = {rgb(0xf4504d), rgb(0xffc21f), rgb(0x45c554), rgb(0x35b6f2), rgb(0xa972f0), rgb(0xff8a2b)};
    Object& panel = scene.image("ParentWireJoin", art + "machine").at(0, -110);
    Object &whole = panel.child("Joined"), &cables = panel.child("Cables"), &sockets = panel.child("Sockets"),
           &ends = panel.child("Ends");
    auto& wires = panel.add<WireManager>([&](WireManager& made) { made._gamePlay3Manager = manager; });

    std::vector<size_t> rows[2]; // on the right the wires leave in another order
    for (auto& side : rows)
        for (size_t wire = 0; wire < count; wire++) side.push_back(wire);
    std::ranges::shuffle(rows[1], game().random);

    auto rowAt = [](size_t row) { return 370 - 142 * float(row); };
    for (size_t wire = 0; wire < count; wire++) {
        std::string name = std::to_string(wire + 1);
        Ref<Wire> halves[2];
        for (int side : {0, 1}) {
            float way = side ? -1 : 1, y = rowAt(rows[side][wire]);
            Object& end = ends.image(side ? name + "-1" : name, art + "plug").at(-150 * way, y - 12).scaled(way, 1);
            end.get<Image>().colour = colours[wire];
            end.image("Mark", art + "mark-" + name).at(-9, 3).get<Image>().takesHits = false;
            end.box(170, 124).get<Collider>().takesHits = true;
            sockets.image("Socket", art + "socket").at(-296 * way, y);
            halves[side] = end.add<Wire>([&](Wire& half) {
                half._wireManager = wires, half.number = wire;
                half.socket = {-296 * way, y}, half.home = end.position;
                half.cable = addCable(cables, "Half", colours[wire]);
            });
            wires.ends.push_back(halves[side]);
        }
        halves[0]->mySecondHalf = halves[1]->object, halves[1]->mySecondHalf = halves[0]->object;
        Vec2 from = halves[0]->socket, to = halves[1]->socket, centre = (from + to) / 2;
        Cable& cable = addCable(whole, "Wire" + name, colours[wire]);
        cable.lay(from - centre, to - centre);
        cable.object.at(centre).hidden().add<WireEnable>();
        wires.joined.push_back(cable.object);
    }

    Object& way = panel.child("HintWireJoin").hidden();
    wires.hintWireJoin = way;
    way.add<HintForStar>([&](HintForStar& path) {
        for (int i = 0; i < 9; i++) {
            Object& star = starOf(way.child("HintStar"), 54).hidden();
            star.add<StarHint>();
            path.hintStar.push_back(star);
        }
    });
    Object& trail = panel.child("StarTrail").hidden();
    wires.starTrail = trail;
    trail.add<StarTrailGenerator>().parentOfStar = panel.child("Stars");
    trail.add<Particles>([](Particles& sparks) {
        sparks.pictures = {"kit/spark"}, sparks.rate = 30, sparks.speed = 120, sparks.particleSize = 0.4f;
    });
}

const SceneEntry boards("GamePlay3", [](Scene& scene) {
    static const struct {
        const char* task;
        void (*add)(Scene&, GamePlay3Manager&);
    } boards[] = {{"Which number is on the board?", addNumberBoard},
                  {"Which letter does the stick show?", addLetterBoard},
                  {"Join the wires of one colour!", addWireBoard}};
    int level = levelOf(4, 6);
    auto& board = boards[level - 4];
    playEyeLevel(scene, level);
    addBackground(scene, "rooms/clinic");
    addText(scene, "Description", board.task, 46, {440, 120}).at(-50, 625);
    auto& manager = scene.add<GamePlay3Manager>();
    board.add(scene, manager);
    manager.progress = addProgressBar(scene, {0, -645});
    manager.progress->object.show();
    addFace(scene, patientOfLevel());
    furnishLevel(scene);
});
} // namespace Eye
