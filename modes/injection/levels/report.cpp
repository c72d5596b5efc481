/*
 * Shows the check-up card and ticks off one test at a time. addReport builds the card once, with a
 * line for each of the three tests that the level contains. SetReport then opens it, blocks the
 * tools and starts the routine that brings in the lines, the tick and the OK button. OK_ folds
 * everything up in reverse and frees the tools again.
 */
#include "report.h"
#include "game-manager.h"
#include "modes/injection/report-card.h"
#include "kit/kit.h"
#include "tool.h"

namespace Injection {
void ReportManager::SetReport(ReportType report) {
    manager().ToolCanMove = false;
    // A closing that is still running would hide the card just opened and free the tools.
    stop<&ReportManager::OK_>();
    MainPanal->show();
    OkButton_->hide();
    for (auto& line : Tweens_) line->scale = {0, 0};
    Report->grow(1).in(0.5f).ease(Ease::OutBack);
    play("popup-woosh");
    start<&ReportManager::PlayReport_>(report);
}

Routine ReportManager::PlayReport_(ReportType report) {
    co_await seconds(1);
    for (auto& line : Tweens_) {
        line->grow(1).in(0.3f).ease(Ease::OutBack);
        co_await seconds(0.15f);
    }
    co_await seconds(0.3f);
    play("injection/notepad-tick");
    // Fills the tick in about 20 steps of 0.02 seconds. A tick filled earlier stays full, so the
    // card gathers the results. The report must belong to a test of this level, as others have no
    // picture here.
    for (Image& tick = *Results_[report]; tick.fill < 1; tick.fill += 0.05f)
        co_await seconds(0.02f);
    OkButton_->scaled(0).show();
    OkButton_->grow(1).in(0.4f).ease(Ease::OutBack);
}

Routine ReportManager::OK_() {
    OkButton_->grow(0).in(0.3f);
    co_await seconds(0.3f);
    // Counts down without passing below 0, which size_t can't hold: three lines give 2, 1, 0.
    for (size_t i = Tweens_.size(); i-- > 0;) {
        Tweens_[i]->grow(0).in(0.3f);
        co_await seconds(0.1f);
    }
    Report->grow(0).in(0.3f).ease(Ease::InBack);
    co_await seconds(0.3f);
    MainPanal->hide();
    // Only now, when the card no longer covers the scene.
    manager().ToolCanMove = true;
}

static bool has(const Level& level, const std::string& step) {
    for (auto& process : level.ProcessSequence_)
        for (auto& one : process.Tools_)
            if (one.name == step) return true;
    return false;
}

void addReport(Scene& scene, const Level& level) {
    // The place in this table is the index into Results_, so the order must match the values of
    // ReportType.
    static const std::pair<const char*, const char*> tests[] = {
        {"Thermometer", "Temperature"}, {"Cuff", "Blood pressure"}, {"Stethoscope", "Heartbeat"}};
    std::vector<std::string> lines;
    for (auto& [step, words] : tests)
        if (has(level, step)) lines.push_back(words);

    auto& report = scene.add<ReportManager>();
    Popup popup = addPopup(game().overlay(Layer::ReportCard), "CheckUpReport", "injection/report/card", "");
    report.MainPanal = popup.parent;
    report.Report = popup.panel;
    ReportSheet sheet = writeSheet(popup.panel, lines);
    sheet.heading.words = "Check-up";
    sheet.portrait.show("patients/" + level.patient + "/portrait");
    report.Tweens_ = sheet.lines;
    for (size_t i = 0, line = 0; i < std::size(tests); i++) {
        if (!has(level, tests[i].first)) continue;
        report.Results_[i] = sheet.ticks[line++]->object.image("Done", greenTick).get<Image>();
        report.Results_[i]->fill = 0;
    }
    report.OkButton_ =
        addButton(popup.panel, "CheckUpOk", "kit/button-green", "OK", calling<&ReportManager::OK>(report))
            .at(150, -370)
            .hidden();
}
} // namespace Injection
