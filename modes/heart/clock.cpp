#include "clock.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"

namespace Heart {
// ---- Giving up

void Gameover::ShowPopup() {
    object.show();
    playSound("alarm");
    start<&Gameover::BG_Blink>();
    text->grow(1).in(0.3f).ease(Ease::OutBack);
}

Routine Gameover::BG_Blink() {
    Object& red = object["Alarm"];
    while (true) {
        co_await seconds(0.2f);
        red.fade(1).in(0.15f).realTime();
        co_await seconds(0.2f);
        red.fade(0).in(0.15f).realTime();
    }
}

void Gameover::HomeClick() {
    stopRoutines();
    leaveFor("GPSelectionScreen");
}

// ---- The countdown

void GpTimer::DisplayTime() {
    char words[16];
    snprintf(words, sizeof words, "%02d : %02d", timer / 60, timer % 60);
    timerText->words = words;
    bar->fill = float(timer) / float(totalTime);
}

void GpTimer::BringBar() {
    DisplayTime();
    object.moveY(640).in(0.2f).ease(Ease::OutBack);
    later<&GpTimer::Timer>(2);
}

void GpTimer::TimerStart() {
    if (timer > 0) {
        timer--;
        return DisplayTime();
    }
    cancel<&GpTimer::TimerStart>();
    GameOverPanel->show();
    playSound("clock-finish");
    panel->grow(1).in(0.2f).ease(Ease::OutBack);
}

bool GpTimer::close() {
    if (panel->scale.x < 0.9f || game().tweens.running(*panel)) return false;
    panel->grow(0).in(0.2f).ease(Ease::InBack).then([all = GameOverPanel] { all->hide(); });
    return true;
}

void GpTimer::RewardedVideoComplete() {
    if (close()) later<&GpTimer::UpgradeTimer>(0.5f);
}

void GpTimer::UpgradeTimer() {
    timer = totalTime = 60;
    DisplayTime();
    later<&GpTimer::Timer>(1);
}

void GpTimer::ClickCancel() {
    if (close()) gameover->later<&Gameover::ShowPopup>(0.2f);
}

void GpTimer::BarBack() {
    cancelCalls();
    GameOverPanel->hide();
    object.moveY(840).after(0.5f).in(0.2f).ease(Ease::InBack);
}

GpTimer& addClock(Scene& scene) {
    Object& frame = scene.image("Clock", "kit/bar-frame").at(-30, 840).scaled(0.8f);
    GpTimer& clock = frame.add<GpTimer>();
    clock.bar = frame.image("Fill", "kit/bar-fill").get<Image>();
    clock.timerText = addText(frame, "Time", "", 44, {220, 60}, inkBlue).get<Text>();
    frame.image("Icon", "heart/tools/clock").at(-210, 6).scaled(1.1f);

    Popup popup = addPopup(game().overlay(Layer::Messages), "TimeUp", "kit/panel", "Time is up!");
    clock.GameOverPanel = popup.parent, clock.panel = popup.panel;
    popup.panel.image("Bell", "heart/tools/time-up").at(0, 60);
    addButton(popup.panel, "MoreTime", "kit/button-green", "+1 minute", calling<&GpTimer::RewardedVideoComplete>(clock)).at(0, -130);
    addButton(popup.panel, "GiveUp", "kit/button-blue", "Give up", calling<&GpTimer::ClickCancel>(clock)).at(0, -260).scaled(0.8f);

    Popup over = addPopup(game().overlay(Layer::Messages), "GameOver", "kit/panel-small", "Try again!");
    clock.gameover = over.parent.add<Gameover>();
    Object& alarm = over.parent.image("Alarm", "kit/alarm");
    alarm.get<Image>().opacity = 0, alarm.get<Image>().takesHits = false;
    alarm.toIndex(over.panel.index());
    clock.gameover->text = over.panel;
    over.panel.image("Bell", "heart/tools/time-up").at(0, 215).scaled(0.8f);
    Action home = calling<&Gameover::HomeClick>(*clock.gameover);
    clock.gameover->home = addButton(over.panel, "GameOverHome", "kit/button-green", "Home", home).at(0, -70);
    return clock;
}
} // namespace Heart
