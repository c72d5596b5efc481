#include "notification.h"
#include "day.h"
#include "kit/kit.h"
#include "kit/sounds.h"

namespace HairTransplant {
void NotificationPopup::ShowNotification(Appointment opened) {
    log("Show Notification!");
    (*icon)["Number"].get<Text>().words = std::to_string(opened.day);
    if (!std::exchange(isShowNotification, true)) start<&NotificationPopup::announce>();
}

Routine NotificationPopup::announce() {
    co_await seconds(1);
    playSound("tool-found");
    icon->show().grow(0.75f).in(0.5f).ease(Ease::OutBack);
    repeat<&NotificationPopup::IconAnimation>(2, 5);
}

void NotificationPopup::IconAnimation() { Tween(*icon, Tween::PunchTurn, {12, 0}).after(0.8f).in(0.8f); }

void NotificationPopup::ShowNotificationPopup() {
    cancel<&NotificationPopup::IconAnimation>();
    playSound("settings-click");
    trans->show();
    notifiPopup->moveY(0).after(0.2f).in(0.7f).ease(Ease::OutBack);
}

void NotificationPopup::Cancel() {
    playSound("settings-click");
    notifiPopup->moveY(1000).in(0.7f).ease(Ease::InBack).then([this] { trans->hide(); });
    icon->grow(0).after(1).in(0.5f).ease(Ease::InBack);
    isShowNotification = false;
}

void NotificationPopup::Home() {
    notifiPopup->moveY(-1000).in(0.7f).ease(Ease::InBack).then([this] { trans->hide(); });
    day->HomeClick();
}

NotificationPopup& addNotification(GameplayEndScript& end) {
    Object& place = end.GameplayEndPopup->child("Notification"); // and goes with it
    auto& news = place.add<NotificationPopup>();
    news.day = end;
    Object& icon = addRoundButton(place, "NextDay", "yellow", "star", calling<&NotificationPopup::ShowNotificationPopup>(news));
    addText(icon, "Number", "", 56, {80, 70}, inkBlue).at(0, 4);
    news.icon = icon.at(0, 560).scaled(0).hidden();

    std::string who = patientCalled(end.today.patient);
    Popup popup = addPopup(place, "NextDayNews", "kit/panel-small", "The next day is here!", Popup::Stands);
    news.trans = popup.parent, news.notifiPopup = popup.panel;
    popup.panel.at(0, 1000);
    Patient& face = addFace(popup.panel, who, {0, 232});
    wearHair(face, end.today.next().day);
    face.feel(Patient::Relieved);
    news.picture = face.object;
    Object& sign = popup.panel.image("Day", "kit/round-yellow").at(0, -10);
    addText(sign, "Number", std::to_string(end.today.next().day), 66, {80, 80}).at(0, 6);
    auto button = [&](const char* name, const char* picture, const char* words, float x, Action action) {
        addButton(popup.panel, name, picture, words, std::move(action)).at(x, -122).scaled(0.85f);
    };
    button("NewsHome", "kit/button-green", "Home", 130, calling<&NotificationPopup::Home>(news));
    button("NewsClose", "kit/button-blue", "Close", -130, calling<&NotificationPopup::Cancel>(news));
    return news;
}
} // namespace HairTransplant
