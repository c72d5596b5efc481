/*
 * Takes a game of bricks from its introduction to the result and keeps the points. introduce()
 * sets Playing, addScore() or lose() decides the outcome through finish(), and end() shows the
 * popup before completed() reports that the game is over. Points go into the store as soon as the
 * game is decided, and those that follow are added as they come. Without a result panel the game
 * waits for begin() and ends with the over event.
 */
#include "main-game.h"
#include "kit/kit.h"
#include "shooter.h"

namespace Injection::Bricks {
// ---- From the introduction to the end

void BrickGame::firstFrame() {
    if (!result) return;
    introduction->show();
    later<&BrickGame::introduce>(1.2f);
}

void BrickGame::begin() {
    the<Curtain>()->closeAndOpen();
    start<&BrickGame::introduce>();
}

Routine BrickGame::introduce() {
    co_await seconds(0.1f);
    introduction->show();
    co_await seconds(1.9f);
    the<Curtain>()->close();
    co_await seconds(0.05f);
    introduction->hide();
    the<Curtain>()->open();
    field->show();
    state = Playing;
}

void BrickGame::addScore(int points) {
    score += points;
    scoreText->words = withCommas(score);
    progress->fill = float(score) / float(goal);
    // finish() has stored the score so far, so only the new points are added: after an end at
    // 7520, a further 20 adds 20 to PTS and not 7540.
    if (decided) keep(points); // balls that still fly
    else if (score >= goal) finish(true);
}

void BrickGame::finish(bool won) {
    // The first outcome stands, so germs at the line cannot turn a win into a loss, and the score
    // is not stored twice.
    if (std::exchange(decided, true)) return;
    keep(score);
    start<&BrickGame::end>(won);
}

void BrickGame::keep(int points) {
    store().add("PTS", points);
    // PTS grows with every call, but the best score is replaced only by a higher one.
    if (score <= store().getInt("HIGHSCORE")) return;
    record = true;
    store().set("HIGHSCORE", score);
}

// Nobody laughs at the player who has won.
static Routine burstTheLast() {
    // Gathered as Refs before the first wait, since a germ may be gone when its turn comes.
    // burst() is called instead of hit(), so these germs bring no points.
    std::vector<Ref<Germ>> germs;
    for (Behaviour* one : behavioursBelow(*match().field))
        if (auto* germ = dynamic_cast<Germ*>(one)) germs.push_back(germ);
    for (auto& germ : germs) {
        if (!germ || !germ->enabled) continue; // a ball may still have hit it
        germ->burst();
        playSound("injection/brick-breaks");
        co_await seconds(0.06f);
    }
    co_await seconds(0.3f);
}

Routine BrickGame::end(bool won) {
    if (won) co_await burstTheLast();
    playSound(won ? "win" : "injection/game-over");
    (*ending)["Title"].get<Text>().words = won ? "Well done!" : "Good try!";
    (*ending)["Words"].get<Text>().words = won ? "Most of the germs are beaten." : "The germs came too close.";
    openPopup(*ending, 0.4f);
    for (auto* prize : {"WonStar", "Confetti"}) (*ending)[prize].show(won);
    co_await seconds(2);
    // The curtain closes here and completed() opens it again.
    the<Curtain>()->close();
    completed();
}

void BrickGame::completed() {
    the<Curtain>()->open();
    field->hide();
    state = Over;
    over();
    if (!result) return;
    (*result)["Score"].get<Text>().words = withCommas(score);
    (*result)["Best"].get<Text>().words = record ? "That is your best!" : "Your best: " + withCommas(store().getInt("HIGHSCORE"));
    result->show();
}

std::string withCommas(int number) {
    std::string words = std::to_string(number);
    // Works from the right, so an inserted comma does not shift the places still to come: 1234567
    // becomes 1234,567 and then 1,234,567. A minus sign would be counted as a digit.
    for (int at = int(words.size()) - 3; at > 0; at -= 3) words.insert(size_t(at), ",");
    return words;
}

Object& shout(const std::string& words, Vec2 place, float letters) {
    Object& made = match().field->text("Shout", words, letters);
    place = {std::clamp(place.x, -200.0f, 200.0f), std::min(place.y, 400.0f)};
    made.at(place).scaled(0.4f);
    Text& text = made.get<Text>();
    text.weight = 700;
    text.shadow = {0.1f, 0.05f, 0.3f, 0.6f};
    made.grow(1).in(0.25f).ease(Ease::OutBack);
    made.moveY(place.y + 90).in(1).ease(Ease::OutQuad);
    // The fade ends at 0.65 + 0.35 = 1 second, together with the rise, and then the text is
    // destroyed; a caller must not keep the returned reference longer.
    made.fade(0).in(0.35f).after(0.65f).then([shouted = Ref(made)] { shouted->destroy(); });
    return made;
}

// ---- The game on its own

void BrickSplash::created() {
    auto atFirst = [](const char* key, auto value) { // the check-up's game may have been played before
        // Only missing keys are written, so stored points and upgrades outlast the next start.
        if (!store().has(key)) store().set(key, value);
    };
    atFirst("IS_LAUNCHED_FOR_FIRSTTIME", 1);
    atFirst("HIGHSCORE", 0);
    atFirst("PTS", 0);
    atFirst("BALL_SHOOT_RATE", 0.2f);
    atFirst("SHOOTING_SPEED", 1.0f);
    atFirst("SHOOTING_POWER", 1);
    // This and the minimum below equal the fallbacks in GermField::addRow(), so the rows come out
    // alike without the splash.
    atFirst("MAX_BLOCK_NUMBER", 10);
    atFirst("MIN_BLOCK_NUMBER", 1);
    atFirst("SHOOTING_POWER_LEVEL", 0);
    atFirst("SHOOTING_SPEED_LEVEL", 0);
    atFirst("UPGRADE_SPEED_PTS", 50);
    atFirst(" UPGRADE_POWER_PTS", 50); // the blank has been there since the first release
    atFirst("SOUND_ON", 1);
    later<&BrickSplash::loadMain>(2);
}
} // namespace Injection::Bricks
