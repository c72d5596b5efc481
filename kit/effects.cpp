/*
 * Sets up particles, a gliding bar, hopping words and typed text. The bar follows its part frame
 * by frame, and the typewriter works out from the clock how many letters are due. The particles
 * made here don't play by themselves: whoever adds them has to start them.
 */
#include "effects.h"
#include "kit.h"
#include "leave.h"
#include "sounds.h"

Particles& addMist(Object& parent, const std::string& name, const std::vector<Picture>& pictures, Vec2 area) {
    return parent.child(name).add<Particles>([&](Particles& mist) {
        mist.pictures = pictures, mist.area = area;
        mist.rate = 14, mist.life = 1.3f, mist.speed = 110, mist.spread = 110;
        mist.particleSize = 0.3f, mist.endSize = 0.6f, mist.playsByItself = false;
    });
}

Particles& addBubbles(Object& parent) {
    return parent.child("Bubbles").add<Particles>([](Particles& bubbles) {
        bubbles.pictures = {"kit/bubble"};
        bubbles.burst = 7, bubbles.life = 0.9f, bubbles.area = {180, 40}, bubbles.speed = 170, bubbles.spread = 70;
        bubbles.particleSize = 0.35f, bubbles.endSize = 0.6f, bubbles.playsByItself = false;
    });
}

Routine HoppingWords::hopAgain() {
    // The wait runs from the start of one hop to the start of the next, as hop() isn't awaited. 19
    // letters take 0.1 + 19 × 0.11 = 2.19 s, just within 2.2.
    for (float wait = 1;; wait = 2.2f) {
        co_await seconds(wait);
        start<&HoppingWords::hop>();
    }
}

Routine HoppingWords::hop() {
    co_await seconds(0.1f);
    if (!sound.empty()) playSound(sound);
    for (auto& letter : letters) {
        letter->moveY(letter->position.y + 12).in(0.05f).ease(Ease::Linear);
        co_await seconds(0.05f);
        co_await seconds(0.01f);
        // Goes to 0, not to where it was, so letters have to rest at 0, as addHoppingWords()
        // places them.
        letter->moveY(0).in(0.05f).ease(Ease::Linear);
        co_await seconds(0.05f);
    }
}

HoppingWords& addHoppingWords(Object& parent, const std::string& name, const std::string& words, float letters, Colour colour) {
    Object& line = parent.child(name);
    float left = -wordsWidth(words, letters) / 2;
    return line.add<HoppingWords>([&](HoppingWords& hopping) {
        for (size_t i = 0; i < words.size(); i++) {
            std::string letter(1, words[i]);
            if (letter == " ") continue;
            // Where the letter ends, measured with all that stands before it, spaces too. With A
            // 20 and B 30 wide, left is -25, and the middles come to -15 and 10.
            float right = left + wordsWidth(words.substr(0, i + 1), letters);
            Object& made = line.text(letter, letter, letters, colour);
            hopping.letters.push_back(made.at(right - wordsWidth(letter, letters) / 2, 0));
        }
    });
}

void ProgressBar::everyFrame() { filling->fill += (part - filling->fill) * std::min(1.0f, game().delta(Clock::Game) * 10); }

void ProgressBar::showPart(float next) {
    constexpr float almost = 0.92f; // a bar that looks full is full
    set(almost * next);
    // Has to come before show(): a bar that is about to appear starts at its value instead of
    // gliding there from an old one.
    if (!object.shown()) filling->fill = part;
    object.show(next > 0 && next < 0.999f);
}

ProgressBar& addProgressBar(Object& parent, Vec2 place) {
    Bar bar = addBar(parent, "Progress", place);
    return bar.frame.scaled(0.88f).hidden().add<ProgressBar>([&](ProgressBar& progress) { progress.filling = bar.filling; });
}

void Typewriter::created() {
    text = object.look<Text>();
    story = std::exchange(text->words, "");
    // No word begins on one line and jumps to the next. Small letters are a little wider.
    float room = 0.9f * text->size.x;
    // line is where the current line starts. At each space it is measured with the next word
    // added; if that is too wide, this space becomes the break. The length of story stays the
    // same, so later positions still hold.
    for (size_t line = 0, space = story.find(' '); space != std::string::npos; space = story.find(' ', space + 1)) {
        size_t end = std::min(story.find(' ', space + 1), story.size());
        if (wordsWidth(story.substr(line, end - line), text->letters, text->weight) < room) continue;
        story[space] = '\n', line = space + 1;
    }
}

Routine Typewriter::type() {
    PlayerWaits now(PlayerWaits::Words);
    complete = false, text->words = "";
    co_await seconds(rest);
    double begun = game().now(Clock::Game);
    for (size_t letters = 0; letters < story.size(); co_await nextStep()) {
        // Taken from the clock, so a slow frame catches up with several letters: after 0.1 s at
        // 0.03 each, 3 + 1 = 4 are due.
        size_t due = std::min(story.size(), size_t((game().now(Clock::Game) - begun) / each) + 1);
        if (std::exchange(letters, due) == due) continue;
        text->words = story.substr(0, letters);
        for (char later : story.substr(letters))
            if (later == '\n') text->words += "\n "; // what stands there doesn't move when a line is added
        playSound("letter-tick");
    }
    co_await seconds(rest);
    complete = true;
    typed();
}
