// Levels 4 and 5: which number is on the board, and which letter does the stick show? The answers lie on cards.
#include "boards.h"
#include "kit/kit.h"

namespace Eye {

// ---- Answers on cards

class AnswerCard : public Behaviour {
public:
    std::string answer;
    float rests = 0;                                      // seconds until it is judged, by what the board shows then
    std::function<bool(const std::string& answer)> judge; // whether it is right

    void show(const std::string& next) {
        // With a delay, an older tap could otherwise be judged against the new question.
        cancel<&AnswerCard::give>(); // a second tap was meant for the answer before
        answer = next;
        object.name = "Answer" + next;
        object["Words"].get<Text>().words = next;
        object.show();
    }
    void tapped() override {
        double now = game().now(Clock::Game);
        if (now < answersFrom) return; // a double tap is one answer
        // Taps within the next 0.3 seconds are dropped: after one at 10.0, the next that counts is
        // at 10.3 or later.
        answersFrom = now + 0.3;
        swell(object, 1.3f, 0.3f);
        if (rests > 0) later<&AnswerCard::give>(rests, answer);
        else give(answer);
    }
    // Takes its own copy, so it doesn't hang on `answer`, which show replaces. A false from judge
    // does no more than shake the card; what follows a right answer is the board's business.
    void give(std::string chosen) {
        if (!judge(chosen)) Tween(object, Tween::PunchTurn, {14, 0}).in(0.5f); // it shakes its head
    }

private:
    double answersFrom = 0;
};

using Cards = std::vector<Ref<AnswerCard>>;

// Another question than the last one.
static std::string another(std::vector<std::string> all, const std::string& last) {
    // The first time `last` is empty and nothing is removed. At least one other entry must be
    // left, as the draw below needs something to choose from; its upper bound is left out, so the
    // index stays inside.
    std::erase(all, last);
    return all[size_t(randomInt(0, int(all.size())))];
}

// Makes three cards without words; deal fills them. With `rests` at 0 a tap is judged at once,
// otherwise after that many seconds.
static Cards addCards(Object& parent, float rests, std::function<bool(const std::string&)> judge) {
    Cards cards;
    for (float x : {-238.0f, 0.0f, 238.0f}) {
        Object& card = parent.image("Answer", boardArt + "card").at(x, -425);
        addText(card, "Words", "", 120, {150, 140}, white).at(0, 10).get<Text>().shadow = {0, 0, 0, 0.25f};
        card.child("Corner").at(42, -58);
        cards.push_back(card.add<AnswerCard>([&](AnswerCard& made) { made.judge = judge, made.rests = rests; }));
    }
    return cards;
}

// Three different answers, one of them the right one. Returns where a hand may point at it and hide nothing.
static Ref<Object> deal(const Cards& cards, std::vector<std::string> others, const std::string& target) {
    // Without the target, the draws below are all wrong answers, and each is taken out once drawn,
    // so none comes twice. All three cards draw, so at least three others must remain.
    std::erase(others, target);
    for (auto& card : cards) {
        auto drawn = others.begin() + randomInt(0, int(others.size()));
        card->show(*drawn);
        others.erase(drawn);
    }
    auto& right = cards[size_t(randomInt(0, int(cards.size())))];
    // Covers one of the three wrong answers just dealt, which leaves two wrong and one right.
    right->show(target);
    return right->object["Corner"];
}

// ---- The numbers

class NumberBoard : public Behaviour {
public:
    Ref<BoardGame> exercise;
    Ref<Object> board;
    Cards cards;
    std::string wanted; // empty while nothing is asked
    std::string asked;  // before
    int count = 0;
    // The count starts at 0 and may rise to 10, so eleven numbers are asked in all.
    static constexpr int last = 10; // right answers that bring another number

    void firstFrame() override { askNext(); }
    void everyFrame() override {
        if (pointer().developerKey(Key::A)) askNext();
    }
    void askNext() {
        // Only one change may run, even if a key asks for another in the middle of it. `wanted` is
        // emptied before it starts, so that taps on the leaving cards count for nothing.
        stop<&NumberBoard::changeCards>();
        wanted.clear();
        start<&NumberBoard::changeCards>();
    }
    Ref<Object> ask() {
        std::vector<std::string> all;
        for (int number = 1; number <= 10; number++) all.push_back(std::to_string(number));
        // `asked` outlives the clearing of `wanted`, and so keeps the same number from coming
        // twice running.
        wanted = asked = another(all, asked);
        board->name = "Board" + asked;
        Text& number = (*board)["Number"].get<Text>();
        // 290 for the first number, about 252 for the second and 72 for the eleventh.
        number.words = asked, number.letters = 290 * std::pow(0.87f, float(count)); // each time a little smaller
        return deal(cards, all, asked);
    }
    bool judge(const std::string& answer) {
        // True here means only that the card doesn't shake its head; nothing is counted.
        if (exercise->finished || wanted.empty()) return true;
        // Settled before next() runs, which empties `wanted`.
        bool right = answer == wanted;
        // The first right answer gives 1/11, the eleventh 11/11. A wrong one leaves the bar at
        // what was reached: with three right so far, 3/11.
        exercise->answered(right, float(count + right) / (last + 1));
        if (right) next();
        playSound(right ? "tool-done" : "eye/pop-out");
        return right;
    }
    void next() {
        if (count < last) {
            count++;
            return askNext();
        }
        exercise->finish();
        playSound("eye/well-done");
    }

    // Everything shrinks away, and comes back one by one.
    Routine changeCards() {
        board->grow(0).in(0.3f);
        for (auto& button : cards) {
            button->object.stopTweens(); // another tap would bring it back
            button->object.grow(0).in(0.15f);
            co_await seconds(0.15f);
        }
        // Asked only when the board and cards have shrunk, so nobody sees the words change.
        Ref<Object> right = ask();
        co_await seconds(0.3f);
        playSound("popup-woosh");
        board->grow(1.3f).in(0.1f);
        co_await seconds(0.1f);
        board->grow(1).in(0.05f);
        for (auto& button : cards) {
            co_await seconds(0.15f);
            swell(button->object, 1.3f, 0.15f);
            playSound("tweezer-pick");
        }
        // The wait for help starts when the last card is on its way back, so the time of the
        // change isn't taken from it.
        exercise->waitsFor(right);
    }
};

static void addNumberBoard(Scene& scene) {
    Object& panel = scene.child("ParentNumber");
    panel.add<NumberBoard>([&](NumberBoard& numbers) {
        // The scene adds its BoardGame before it calls the level's `add`, so it can be found here.
        numbers.exercise = the<BoardGame>();
        Object& board = panel.image("Board", boardArt + "numbers").at(0, 150).scaled(0);
        addText(board, "Number", "", 290, {380, 320}).at(0, -30);
        numbers.board = board;
        numbers.cards = addCards(panel, 0.6f, [&numbers](const std::string& answer) { return numbers.judge(answer); });
        // They start at nothing, like the board, because the first question comes through
        // changeCards too, which makes them grow.
        for (auto& button : numbers.cards) button->object.scaled(0);
    });
}

// ---- The letters

// Each row of a chart has one letter more than the row above it.
struct Chart {
    std::string letters;
    // How many letters the top row has. The length of `letters` should be the sum of its rows, or
    // the last row comes out short: 21 is 1 + 2 + 3 + 4 + 5 + 6, and 14 is 2 + 3 + 4 + 5.
    size_t firstRow;
};
static const Chart charts[] = {{"ABDUVBABCZMBVZUABCZDW", 1}, {"ZVULQBBAZCBVMAU", 1}, {"XSKRYZCBVAVBAZ", 2}};

class LetterBoard : public Behaviour {
public:
    Ref<BoardGame> exercise;
    Ref<Object> paper, stick;
    Cards cards;
    std::vector<Ref<Text>> letters;
    std::string wanted; // empty while nothing is asked
    std::string asked;  // before
    int count = 0;
    static constexpr int last = 10;

    void print(const Chart& chart) {
        std::vector<std::string> rows;
        // `at` moves on by the row just taken, and only then does `next` grow: with a first row of
        // 1 the rows start at 0, 1, 3, 6, 10 and 15.
        for (size_t at = 0, next = chart.firstRow; at < chart.letters.size(); at += next++)
            rows.push_back(chart.letters.substr(at, next));
        constexpr float smaller = 0.86f, height = 610, width = 540; // each row than the one above; and the paper
        // The rows shrink as a geometric series, and this is the first term for which their sum
        // fills the height: about 143 for six rows. Four rows would give 188, so the limit of 170
        // holds.
        float size = std::min(170.0f, height * (1 - smaller) / (1 - std::pow(smaller, float(rows.size()))));
        float top = height / 2 - 20;
        for (auto& row : rows) {
            float gap = std::min(size * 1.5f, width / float(row.size()));
            for (size_t i = 0; i < row.size(); i++) {
                // Centres the row: three letters stand at -1, 0 and 1 gaps from the middle.
                Vec2 place{(float(i) - float(row.size() - 1) / 2) * gap, top - size / 2};
                letters.push_back(paper->text("Letter", row.substr(i, 1), size * 0.88f, inkBlue).at(place).get<Text>());
            }
            top -= size, size *= smaller;
        }
    }
    void firstFrame() override { later<&LetterBoard::askNext>(0.76f); }
    void everyFrame() override {
        if (pointer().developerKey(Key::Q)) askNext();
        if (pointer().developerKey(Key::S)) dealCards();
    }
    bool judge(const std::string& answer) {
        if (exercise->finished || wanted.empty()) return true;
        bool right = answer == wanted;
        // `count` already includes the question that is open, so a wrong answer takes it off
        // again: at the fourth question right gives 0.4, wrong 0.3.
        exercise->answered(right, float(count - !right) / last);
        // With `wanted` empty, further taps are ignored until the next question.
        if (right) wanted.clear(), start<&LetterBoard::change>();
        return right;
    }
    // The cards leave, and come back with other letters.
    Routine change() {
        co_await seconds(0.2f); // he sees which one it was
        // After the tenth answer the cards stay, and askNext ends the exercise instead of asking.
        if (count == last) co_return askNext();
        for (auto& button : cards) {
            button->object.stopTweens();
            button->object.grow(0).in(0.15f);
        }
        // Lets the cards shrink away first, so that the new letters are dealt unseen.
        co_await seconds(0.15f);
        askNext();
        for (auto& button : cards) button->object.grow(1).in(0.2f).ease(Ease::OutBack);
    }
    void askNext() {
        if (count == last) {
            stick->hide();
            exercise->finish();
            return playSound("eye/good-job");
        }
        playSound("popup-woosh");
        count++;
        std::vector<Ref<Text>> others = letters;
        // Removes each print of the last letter, not just the one pointed at, since a chart holds
        // the same letter several times. `others` is a copy, so the chart itself keeps them.
        std::erase_if(others, [this](auto& letter) { return letter->words == asked; });
        Text& target = *others[size_t(randomInt(0, int(others.size())))];
        for (auto& letter : letters) letter->colour = letter.get() == &target ? rgb(0xe8413f) : inkBlue;
        wanted = asked = target.words;
        stick->name = "StickAt" + target.words;
        Vec2 below = target.object.position - Vec2{0, target.letters * 0.5f};
        // Sets the stick so that its tip, not its middle, touches the lower edge of the letter.
        // The tip is a point of the unscaled picture and has to be scaled along; stick and letters
        // both lie on the paper, so their positions compare.
        stick->move(below - stick->get<Image>().picture.point("tip") * stick->scale.x);
        dealCards();
    }
    void dealCards() {
        std::vector<std::string> all;
        for (char letter = 'A'; letter <= 'Z'; letter++) all.emplace_back(1, letter);
        exercise->waitsFor(deal(cards, all, wanted));
    }
};

static void addLetterBoard(Scene& scene) {
    Object& panel = scene.child("ParentAbc");
    panel.add<LetterBoard>([&](LetterBoard& chart) {
        chart.exercise = the<BoardGame>();
        chart.paper = panel.image("Chart", boardArt + "chart").at(0, 105);
        // Draws 0, 1 or 2; the bound has to grow with the list of charts.
        chart.print(charts[randomInt(0, 3)]);
        chart.stick = chart.paper->image("Stick", boardArt + "stick").at(300, -420).scaled(0.6f);
        chart.cards = addCards(panel, 0, [&chart](const std::string& answer) { return chart.judge(answer); });
        for (auto& button : chart.cards) button->object.hide(); // until there is something to answer
    });
}

// This level and the next name the same scene, which calls `add` to get its own board.
const EyeLevel numberLevel({.number = 4, .scene = "GamePlay3", .task = "Which number is on the board?", .add = addNumberBoard});
const EyeLevel letterLevel({
    .number = 5,
    .scene = "GamePlay3",
    .task = "Which letter does the stick show?",
    .add = addLetterBoard,
});
} // namespace Eye
