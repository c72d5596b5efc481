#include "report-card.h"
#include "selection.h"
#include "kit/kit.h"
#include "kit/patient.h"

void ReportController::everyFrame() {
    if (pointer().developerKey(Key::A)) ReportIn("Tempurature");
    if (pointer().developerKey(Key::B)) ReportIn("Blood Pressure");
    if (pointer().developerKey(Key::D)) ReportOut();
}

void ReportController::ReportIn(std::string HeadingText) {
    stop<&ReportController::reportOut_>();
    stop<&ReportController::reportIn_>();
    cleanCard(); // an interrupted closing may have left it half cleared
    start<&ReportController::reportIn_>(HeadingText);
}

void ReportController::ReportOut() {
    stop<&ReportController::reportIn_>();
    start<&ReportController::reportOut_>();
}

Routine ReportController::reportIn_(std::string heading) {
    Heading_->words = heading;
    portrait->show("patients/" + patientName(Injection_Module::treatedPatient()) + "/portrait");
    Report->show();
    auto& slide = Report->get<TweenPlayer_Injection>();
    slide.duration = timetoAnimate;
    Report_Bg->show();
    Sign->enable();
    slide.PlayTween();
    co_await seconds(timetoAnimate);

    for (int i = int(IntensityBars.size()) - 1; i > randomInt(1, 3); i--) {
        auto& bar = IntensityBars[size_t(i)];
        bar->PlayTween();
        co_await seconds(bar->duration - 0.2f);
    }
    for (auto& line : Texts) {
        line->show();
        co_await seconds(1);
    }
    if (!ticks.empty()) ticks[size_t(randomInt(0, int(ticks.size())))]->picture = greenTick;
    for (auto& tick : ticks) {
        tick->enable();
        co_await seconds(0.1f);
    }
    Sign->fill = 1;
    OkButton->get<TweenPlayer_Injection>().PlayTween();
    game().timeScale = 0;
}

Routine ReportController::reportOut_() {
    OkButton->get<TweenPlayer_Injection>().PlayTweenReverse();
    Report->get<TweenPlayer_Injection>().PlayTweenReverse();
    game().timeScale = 1;
    co_await seconds(1);
    for (auto& line : Texts) {
        line->get<ScaleTween>().playReverse();
        co_await seconds(1);
        line->hide();
    }
    cleanCard();
    Report->hide();
    Report_Bg->hide();
}

void ReportController::cleanCard() {
    for (auto& line : Texts) line->hide();
    for (auto& tick : ticks) tick->picture = emptyTick;
    Sign->fill = 0;
    Sign->disable();
    for (auto& bar : IntensityBars) {
        bar->object.stopTweens();
        bar->object.scale = {0, 0};
    }
}

Routine ReportTap::play() {
    Animator_->enable();
    co_await seconds(Animator_->duration);
    ReportPopup_->show();
}

ReportSheet writeSheet(Object& card, const std::vector<std::string>& lines) {
    ReportSheet sheet{addText(card, "Heading", "", 52, {440, 80}, white).at(0, 289).get<Text>(),
                      card.image("Portrait", "").at(-156, 160).scaled(0.66f).get<Image>(),
                      {},
                      {}};
    float y = 29;
    for (auto& words : lines) {
        Object& line = addText(card, "Line", words, 38, {380, 60}).at(-30, y);
        line.get<Text>().align = Text::Left;
        sheet.lines.push_back(line);
        sheet.ticks.push_back(card.image("Tick", emptyTick).at(194, y).get<Image>());
        y -= 78;
    }
    return sheet;
}

const KeptEntry reportCard([] {
    Object& place = game().canvas(Layer::ReportCard).child("ReportCard");
    auto& report = place.add<ReportController>();
    auto player = [](Object& object, TweenType type, Vec3 value) -> TweenPlayer_Injection& {
        return object.add<TweenPlayer_Injection>([&](TweenPlayer_Injection& tween) {
            tween.callType = CallType::Manual;
            tween.tweenType = type;
            tween.tweenValue = value;
            tween.duration = 0.4f;
            tween.easeType = Ease::OutBack;
            tween.ignoreTimeScale = true; // time stops when the button comes
        });
    };
    Object& card = place.image("Report", "injection/report/card").at(0, 1250).hidden();
    card.get<Image>().stopsPresses = true;
    ReportSheet sheet = writeSheet(card, {"Normal", "A little high", "Needs rest", "Needs medicine"});
    player(card, TweenType::MoveTo, {0, 40, 0});
    report.Report = card;
    report.Report_Bg = card.child("Shade").hidden(); // goes and comes with the card
    report.Heading_ = sheet.heading;
    report.portrait = sheet.portrait;
    report.Texts = sheet.lines;
    report.ticks = sheet.ticks;
    for (auto& line : report.Texts) {
        line->add<ScaleTween>([](ScaleTween& grow) {
            grow.from = {0, 0}, grow.to = {1, 1}, grow.duration = 0.3f;
        });
        line->hide();
    }

    constexpr Vec2 bars[] = {{187, 163}, {136, 156}, {85, 148}, {34, 140}, {-17, 132}};
    for (int i = 0; i < 5; i++) {
        Object& bar =
            card.image("Bar", "injection/report/bar-" + std::to_string(5 - i)).at(bars[i]).scaled(0);
        report.IntensityBars.push_back(player(bar, TweenType::ScaleTo, {1, 1, 1}));
    }
    report.Sign = card.image("Signature", "injection/report/signature").at(-98, -320).get<Image>();
    report.Sign->enabled = false;
    Object& ok =
        addButton(card, "ReportOk", "kit/button-green", "OK", calling<&ReportController::ReportOut>(report));
    player(ok.at(150, -370).scaled(0), TweenType::ScaleTo, {1, 1, 1});
    report.OkButton = ok;
});

namespace Injection_Module {
void ProgressBar::everyFrame() {
    Image& bar = *progressBarFill;
    float shown = useScale ? bar.object.scale.y : float(bar.fill);
    shown += (fillValue - shown) * std::min(1.0f, game().delta(Clock::Game) * 10);
    if (useScale) bar.object.scale.y = shown;
    else bar.fill = shown;
}

ProgressBar& addProgressBar(Object& parent, Vec2 place, Object& owner) {
    Object& frame = parent.image("Progress", "kit/bar-frame").at(place);
    Image& fill = frame.image("Fill", "kit/bar-fill").get<Image>();
    fill.fill = 0;
    return owner.add<ProgressBar>(
        [&](ProgressBar& bar) { bar.progressBarFill = fill, bar.useScale = false; });
}
} // namespace Injection_Module
