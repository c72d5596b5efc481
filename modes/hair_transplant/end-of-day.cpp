/*
 * Builds and plays what follows the last tool of a day. addEndOfDay() prepares the panels beside
 * the screen when the scene is set up, and end() later slides them in: first the stars, then, from
 * day 2 on, a panel with the countdown or the thanks. The Home button sits on the panel that comes
 * last. Until the panels have arrived, homePressed() leaves the day early; afterwards it leads on
 * to the result.
 */
#include "end-of-day.h"
#include "day.h"
#include "kit/curtain.h"
#include "kit/kit.h"
#include "kit/popups.h"
#include "kit/sounds.h"
#include "notification.h"
#include "shell/level-end.h"

namespace HairTransplant {
void slideIn(const Ref<Object>& popup, float after) {
    popup->show();
    (*popup)["Panel"].moveY(0).after(after).in(0.7f).ease(Ease::OutBack);
}
// The popup is hidden only when the panel has arrived, or the slide wouldn't be seen. The callback
// keeps its own copy of the reference, since it runs after this call has returned.
void slideAway(const Ref<Object>& popup, float to) {
    (*popup)["Panel"].moveY(to).in(0.7f).ease(Ease::InBack).then([popup] { popup->hide(); });
}

// ---- The way to the panel

Routine EndOfDay::end() {
    PlayerWaits now;
    log("GameplayEnd");
    co_await showStars();
    if (waits) co_await showWaiting();
    // From here on homePressed() finishes the day instead of leaving it.
    stands = true;
    levelComplete(); // shows its Home
}

Routine EndOfDay::showStars() {
    playSound("popup-woosh");
    slideIn(starsPanel);
    co_await seconds(0.7f);
    playSound("good-job");
    // The stars start 0.1 seconds apart but grow for 0.4, so they overlap: with three of them this
    // returns after 0.3 seconds, while the last is still growing.
    for (auto& item : (*starsPanel)["Panel/Items"].children) {
        item->show();
        item->grow(1).in(0.4f).ease(Ease::OutBack);
        playSound("particles");
        co_await seconds(0.1f);
    }
}

Routine EndOfDay::showWaiting() {
    co_await seconds(0.8f);
    slideAway(starsPanel);
    co_await seconds(0.3f); // they cross
    playSound("popup-woosh");
    slideIn(waitingPanel);
    co_await seconds(0.7f);
}

// ---- Home

void EndOfDay::homePressed() {
    // The gear, the back key and the button all come here, so goes lets only the first press start
    // goHome().
    if (stands) {
        if (!std::exchange(goes, true)) start<&EndOfDay::goHome>();
    } else if (waits) {
        leaveFor(selectionScene, {}, curtainFalls());
    } else {
        leaveByGear(selectionScene);
    }
}

// The waits follow the movements: the panel gets 0.5 seconds of its 0.7 before the curtain moves,
// and the result is shown 0.8 seconds after that. The flag makes the selection show this patient's
// days afterwards.
Routine EndOfDay::goHome() {
    playSound("play-tap");
    co_await seconds(0.2f);
    slideAway(panel());
    playSound("popup-woosh");
    co_await seconds(0.5f);
    the<Curtain>()->closeAndOpen();
    co_await seconds(0.8f);
    store().setBool(showsDays, true);
    showResult();
}

// ---- What the panels hold

static Object& addPanel(const char* name, const std::string& title) {
    Popup popup = addPopup(game().overlay(Layer::LevelComplete), name, "kit/panel-small", title, Popup::Stands);
    popup.panel.at(0, parked);
    return popup.whole;
}

static void addPatientOf(Object& panel, const Appointment& today, Vec2 place) {
    Patient& face = addFace(panel, patientCalled(today.patient), place);
    // On day 1 the face already wears the hair of day 2; days 2 and 3 wear their own.
    wearHair(face, std::max(2, today.day));
    face.feel(Patient::Relieved);
}

static void addStars(Object& panel, const Appointment& today) {
    Object& items = panel.child("Items").at(0, 6).scaled(0.85f);
    for (int day = 1; day <= days; day++) {
        // The stars stand at -150, 0 and 150. On day 2 the first two are full and the third is
        // empty. They begin at size 0 and hidden, for showStars() to grow.
        Object& star =
            items.image("Star", day <= today.day ? "kit/star" : "kit/star-empty").at(150 * float(day - 2), 0).scaled(0).hidden();
        addText(star, "Day", "Day " + std::to_string(day), 32, {140, 44}).at(0, -74);
    }
}

EndOfDay& addEndOfDay(Scene& scene, const Appointment& today) {
    auto& end = scene.child("EndOfDay").add<EndOfDay>();
    end.today = today, end.waits = today.day > 1;
    end.starsPanel = addPanel("ToolComplete", "Well done!");
    addStars((*end.starsPanel)["Panel"], today);

    Ref<Object> last = end.starsPanel;
    if (end.waits) {
        last = end.waitingPanel = addPanel("EndOfDay", today.day < days ? "See you soon!" : "Thank you!");
        if (today.day < days) {
            Countdown& next = addCountdown((*last)["Panel"], today.next(), {0, -20});
            // When a won day is replayed, the next one may be open already. Otherwise the
            // countdown's signal brings the notification.
            if (!today.next().isOpen()) // or it is no news
                next.opened += calling<&NextDayNews::dayOpened>(addNotification(end), today.next());
        } else {
            addStars((*last)["Panel"], today);
            // showStars() grows only the stars of the first panel, so these are set to full size
            // at once.
            for (auto& star : (*last)["Panel/Items"].children) star->scaled(1).show();
        }
    }
    // This is the stars panel on day 1 and the waiting panel on the other days.
    Object& panel = (*last)["Panel"];
    addPatientOf(panel, today, {0, 232});
    Object& home = addButton(panel, "DayHome", "kit/button-green", "OK", calling<&EndOfDay::homePressed>(end));
    home.at(0, -132).scaled(0.8f).hidden();
    takeBackKey(home, calling<&EndOfDay::homePressed>(end));

    // The day is captured by value, as the callback outlives this call. Home is hidden until
    // levelComplete() shows it.
    playLevel({.selection = selectionScene, .won = [today] { today.won(); }, .between = Level::Waits, .popup = home});
    return end;
}
} // namespace HairTransplant
