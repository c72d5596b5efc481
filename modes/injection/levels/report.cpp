#include "report.h"
#include "game-manager.h"
#include "modes/injection/report-card.h"
#include "shell/kit.h"
#include "tool.h"

namespace Injection {
void ReportManager::SetReport(ReportType report) {
    manager().ToolCanMove = false;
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
    for (Image& tick = *Results_[report]; tick.fill < 1; tick.fill = std::min(1.0f, tick.fill + 0.05f))
        co_await seconds(0.02f);
    OkButton_->scaled(0).show();
    OkButton_->grow(1).in(0.4f).ease(Ease::OutBack);
}

Routine ReportManager::OK_() {
    OkButton_->grow(0).in(0.3f);
    co_await seconds(0.3f);
    for (size_t i = Tweens_.size(); i-- > 0;) {
        Tweens_[i]->grow(0).in(0.3f);
        co_await seconds(0.1f);
    }
    Report->grow(0).in(0.3f).ease(Ease::InBack);
    co_await seconds(0.3f);
    MainPanal->hide();
    manager().ToolCanMove = true;
}

void addReport(Scene& scene, const std::string& patient) {
    auto& report = scene.add<ReportManager>();
    Popup popup = addPopup(game().overlay(Layer::ReportCard), "CheckUpReport", "injection/report/card", "");
    report.MainPanal = popup.parent;
    report.Report = popup.panel;
    ReportSheet sheet = writeSheet(popup.panel, {"Temperature", "Blood pressure", "Heartbeat"});
    sheet.heading.words = "Check-up";
    sheet.portrait.show("patients/" + patient + "/portrait");
    report.Tweens_ = sheet.lines;
    for (auto& box : sheet.ticks) {
        Image& tick = box->object.image("Done", greenTick).get<Image>();
        tick.fill = 0;
        report.Results_.push_back(tick);
    }
    report.OkButton_ = addButton(popup.panel, "CheckUpOk", "kit/button-green", "OK", calling<&ReportManager::OK>(report))
                           .at(150, -370).hidden();
}
} // namespace Injection
