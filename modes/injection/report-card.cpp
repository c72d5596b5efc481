/*
 * Builds the card for a measurement, plays its writing step by step and holds the caller until the
 * player closes it. Both report() functions choose the lines, the tick and the signature, and pass
 * them to the static write(). That one lays out the sheet, shrinks or empties whatever is to
 * appear, and then waits for ReportCard::write() to bring it in. After that it waits for close()
 * to clear `open`, the flag the two share.
 */
#include "report-card.h"
#include "department.h"
#include "kit/kit.h"
#include "kit/sounds.h"

namespace Injection {
ReportSheet writeSheet(Object& card, const std::string& heading, const std::string& who, const std::vector<std::string>& lines) {
    addText(card, "Heading", heading, 52, {440, 80}, white).at(0, 289);
    card.image("Portrait", "patients/" + who + "/portrait").at(-156, 160).scaled(0.66f);
    ReportSheet sheet;
    // Index 0 is the highest bar and shows bar-5, index 4 the lowest and shows bar-1.
    // ReportCard::write() counts on this order.
    constexpr Vec2 bars[] = {{187, 163}, {136, 156}, {85, 148}, {34, 140}, {-17, 132}};
    for (int i = 0; i < 5; i++)
        sheet.bars.push_back(card.image("Bar", "injection/report/bar-" + std::to_string(5 - i)).at(bars[i]));
    float y = 29;
    for (auto& words : lines) {
        Object& line = addText(card, "Line", words, 38, {380, 60}).at(-30, y);
        line.get<Text>().align = Text::Left;
        sheet.lines.push_back(line);
        sheet.ticks.push_back(card.image("Tick", emptyTick).at(194, y).get<Image>());
        // Lines stand 78 apart from y 29 down, so four of them lie at 29, -49, -127 and -205. The
        // result line in write() below uses the same two numbers.
        y -= 78;
    }
    return sheet;
}

Routine ReportCard::write() {
    PlayerWaits now(PlayerWaits::Words);
    playSound("popup-woosh");
    co_await seconds(0.6f);
    // Grows found + 1 bars from the lowest up: 0 gives index 4 alone, 3 gives 4, 3, 2 and 1.
    for (size_t i = bars.size(); i-- > size_t(4 - found);) {
        bars[i]->grow(1).in(0.4f).ease(Ease::OutBack);
        co_await seconds(0.2f);
    }
    for (auto& line : lines) {
        line->grow(1).in(0.3f).ease(Ease::OutBack);
        co_await seconds(1);
    }
    playSound("injection/notepad-tick");
    Image& tick = *ticks.at(size_t(ticked));
    tick.picture = greenTick;
    tick.fill = 0;
    Tween(tick.object, Tween::Fill, {1, 0}).in(0.4f);
    if (signs) Tween(signature->object, Tween::Fill, {1, 0}).in(0.4f);
    co_await seconds(0.4f);
    ok->grow(1).in(0.4f).ease(Ease::OutBack);
    // The back key is handed to OK only now, when the writing is done and the button has begun to
    // grow.
    takeBackKey(*ok);
}

// A second tap finds `open` already false and does nothing. The card is destroyed only after its
// 0.3 seconds of shrinking, because the waiting routine still has to read `open` from it.
void ReportCard::close() {
    if (!std::exchange(open, false)) return;
    playSound("button-tap");
    card->grow(0).in(0.3f).ease(Ease::InBack).then([card = Ref(object)] { card->destroy(); });
}

// The strings and lines are taken by value, so the coroutine owns them however long it is
// suspended.
static Routine write(std::string heading, std::string who, std::vector<std::string> lines, int known, int ticked, int found,
                     bool signs) {
    Popup popup = addPopup(game().overlay(Layer::ReportCard), "ReportCard", "injection/report/card", "");
    ReportCard& card = popup.whole.add<ReportCard>();
    card.card = popup.panel;
    card.ticked = ticked, card.found = found, card.signs = signs;
    ReportSheet sheet = writeSheet(popup.panel, heading, who, lines);
    card.lines = sheet.lines, card.ticks = sheet.ticks;
    static const char* const results[] = {"Normal", "A little high", "High", "Very high"};
    // With fewer than four lines the result gets a line of its own below them, at -127 after two.
    // It joins card.lines last and so grows last, and it has no tick box.
    if (lines.size() < 4) { // otherwise the lines are the results
        Object& result = addText(popup.panel, "Result", lines[size_t(ticked)] + ": " + results[found], 36, {440, 60})
                             .at(0, 29 - 78 * float(lines.size()));
        card.lines.push_back(result);
    }
    for (auto& line : card.lines) line->scaled(0);
    // Boxes of earlier measurements are green from the start. Only the one at `ticked` is drawn in
    // before the player's eyes.
    for (int i = 0; i < known; i++) card.ticks[size_t(i)]->picture = greenTick;
    card.bars = sheet.bars;
    for (auto& bar : sheet.bars) bar->scaled(0);
    card.signature = popup.panel.image("Signature", "injection/report/signature").at(-98, -320).get<Image>();
    card.signature->fill = 0;
    card.ok =
        addButton(popup.panel, "ReportOk", "kit/button-green", "OK", calling<&ReportCard::close>(card)).at(0, -452).scaled(0);
    openPopup(popup.whole, 0.4f);
    co_await card.write();
    while (card.open) co_await nextStep();
}

// Here `found` also picks the line to tick, as the four lines are the four results. It must lie
// between 0 and 3.
Routine report(std::string heading, int found) {
    return write(heading, patientName(Chosen::patient), {"Normal", "A little high", "Needs rest", "Needs medicine"}, 0, found,
                 found, true);
}
Routine report(std::string heading, std::string who, std::vector<std::string> lines, int ticked, int found) {
    // Worked out before the lines are moved away. Of three lines, only ticked 2 gives 3 == 3 and
    // brings the signature.
    bool last = ticked + 1 == int(lines.size());
    return write(heading, who, std::move(lines), ticked, ticked, found, last);
}
} // namespace Injection
