/*
 * Announces on the waiting panel that the next day has opened. The countdown's signal calls
 * dayOpened(), which lets an icon pop up; a tap on it slides in a panel, from which the player
 * goes home or closes the news. Going home is left to the EndOfDay, so both ways out run the same
 * code.
 */
#include "notification.h"
#include "day.h"
#include "kit/kit.h"
#include "kit/sounds.h"

namespace HairTransplant {
void NextDayNews::dayOpened(Appointment opened) {
    log("Show Notification!");
    (*icon)["Number"].get<Text>().words = std::to_string(opened.day);
    // A repeated signal only renews the number while the icon is already announced.
    if (!std::exchange(announced, true)) start<&NextDayNews::announce>();
}

Routine NextDayNews::announce() {
    co_await seconds(1);
    playSound("tool-found");
    icon->show().grow(0.75f).in(0.5f).ease(Ease::OutBack);
    repeat<&NextDayNews::shakeIcon>(2, 5);
}

void NextDayNews::shakeIcon() { Tween(*icon, Tween::PunchTurn, {12, 0}).after(0.8f).in(0.8f); }

void NextDayNews::open() {
    // The icon has done its work once it is tapped, so it stops shaking.
    cancel<&NextDayNews::shakeIcon>();
    playSound("settings-click");
    slideIn(popup, 0.2f);
}

void NextDayNews::close() {
    playSound("settings-click");
    // This panel waits above the screen, at 1000, and goes back there, so that it can be opened
    // again from the same side.
    slideAway(popup, 1000);
    // The panel needs 0.7 seconds to leave, so the icon shrinks only after it is gone. With
    // announced cleared, another signal could bring the icon back.
    icon->grow(0).after(1).in(0.5f).ease(Ease::InBack);
    announced = false;
}

void NextDayNews::goHome() {
    slideAway(popup);
    // Here too, homePressed() decides by whether the panels have arrived.
    day->homePressed();
}

NextDayNews& addNotification(EndOfDay& end) {
    Object& place = end.waitingPanel->child("Notification"); // and goes with it
    auto& news = place.add<NextDayNews>();
    news.day = end;
    Object& icon = addRoundButton(place, "NextDay", "yellow", "star", calling<&NextDayNews::open>(news));
    addText(icon, "Number", "", 56, {80, 70}, inkBlue).at(0, 4);
    // At size 0 and hidden until announce() lets it grow.
    news.icon = icon.at(0, 560).scaled(0).hidden();

    std::string who = patientCalled(end.today.patient);
    Popup popup = addPopup(place, "NextDayNews", "kit/panel-small", "The next day is here!", Popup::Stands);
    news.popup = popup.whole;
    popup.panel.at(0, 1000);
    Patient& face = addFace(popup.panel, who, {0, 232});
    wearHair(face, end.today.next().day);
    face.feel(Patient::Relieved);
    Object& sign = popup.panel.image("Day", "kit/round-yellow").at(0, -10);
    addText(sign, "Number", std::to_string(end.today.next().day), 66, {80, 80}).at(0, 6);
    auto button = [&](const char* name, const char* picture, const char* words, float x, Action action) -> Object& {
        return addButton(popup.panel, name, picture, words, std::move(action)).at(x, -122).scaled(0.85f);
    };
    button("NewsHome", "kit/button-green", "Home", 130, calling<&NextDayNews::goHome>(news));
    // The back key closes the news and doesn't leave the day.
    takeBackKey(button("NewsClose", "kit/button-blue", "Close", -130, calling<&NextDayNews::close>(news)));
    return news;
}
} // namespace HairTransplant
