// The card on which a measurement is written down, and the bar that glides towards its value.
#pragma once
#include "engine/tween-components.h"
#include "kit/tween-player.h"

// What is written on a clipboard: a heading, the patient's portrait, and lines with a box each.
struct ReportSheet {
    Text& heading;
    Image& portrait;
    std::vector<Ref<Object>> lines;
    std::vector<Ref<Image>> ticks;
};
ReportSheet writeSheet(Object& card, const std::vector<std::string>& lines);
inline const std::string emptyTick = "injection/report/tick-empty", greenTick = "injection/report/tick-green";

class ReportController : public Behaviour {
public:
    static inline Static<Ref<ReportController>> Instance;

    Ref<Object> Report_Bg, Report, OkButton; // card and button carry the players that bring them in
    std::vector<Ref<Image>> ticks;
    std::vector<Ref<Object>> Texts; // the lines, each with a ScaleTween
    Ref<Image> Sign;
    float timetoAnimate = 0.6f;
    std::vector<Ref<TweenPlayer_Injection>> IntensityBars; // the highest index grows first
    Ref<Text> Heading_;
    Ref<Image> portrait;

    void created() override { keepFirst(Instance, *this, Layer::ReportCard); }
    void everyFrame() override;

    void ReportIn(std::string HeadingText);
    void ReportOut();
    void OpenClose(bool, std::string HeadingText) { ReportIn(HeadingText); }
    Routine reportIn_(std::string heading);
    Routine reportOut_();

private:
    void cleanCard();
};

// Plays something, then shows the report.
class ReportTap : public Behaviour {
public:
    Ref<PositionTween> Animator_;
    Ref<Object> ReportPopup_;

    void ActiveteAnimation() { start<&ReportTap::play>(); }
    Routine play();
};

namespace Injection_Module {
class ProgressBar : public Behaviour {
public:
    Ref<Image> progressBarFill;
    bool useScale = true; // shown as the fill's height, otherwise as its fill amount

    void UpdateBarFill(float newValue) { fillValue = std::clamp(newValue, 0.0f, 1.0f); }
    void everyFrame() override;

private:
    float fillValue = 0;
};

// A bar with its frame, and the bar's behaviour on another object, as those that feed it expect.
ProgressBar& addProgressBar(Object& parent, Vec2 place, Object& owner);
} // namespace Injection_Module
