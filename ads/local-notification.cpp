/*
 * Plans the next reminder when the window loses or regains the focus: picks a text, keeps its
 * index in the store and writes the plan as JSON to the data folder. Each plan goes to the same
 * file name, so one stands at a time.
 */
#include "local-notification.h"
#include "engine/device.h"
#include <ctime>
#include <nlohmann/json.hpp>

using namespace EmojiList;

const std::array<std::string, 5> Reminder::contents{
    hospital_ + " Hurry up, Doctor! It's an emergency! " + maskFace_,
    injection_ + injection_ + " Doctor! Your 2 patients are waiting! " + tempFace_ + hospital_,
    blood_ + blood_ + blood_ + " Doctor! Your patients need help! " + injection_ + blood_,
    manDoc_ + " Do you know that your heart beats about 35 million times a year? " + pill_,
    pill_ + " It's an emergency! A patient is in critical condition. " + ambulance_,
};

const KeptEntry notification([] { game().canvas(Layer::Services).child("Notification").add<Reminder>(); });

void Reminder::schedule() {
    int index = randomInt(0, int(contents.size()));
    content = contents[size_t(index)];
    // The hub has yet to answer the one that the player came with.
    if (store().getString("NotificationClicked") != "yes") store().set("_fromNotification", index);

    // 39,600 seconds; "repeat after hours" below states the same span and has to change with it.
    std::time_t due = std::time(nullptr) + 11 * 60 * 60;
    char time[32];
    // Date, time and offset take 24 characters, which with the closing zero fit in 32.
    std::strftime(time, sizeof time, "%FT%T%z", std::localtime(&due));
    log("Notification at " + std::string(time) + ": " + content);
    // runApp() sets no data folder for a script or without a window; the choice is then just
    // logged.
    if (dataFolder.empty()) return;
    nlohmann::json plan{
        {"channel",
         {{"id", "channel_id"}, {"name", "Default Channel"}, {"description", "Generic notifications"}, {"importance", 4}}},
        {"title", title},
        {"text", content},
        {"icon", "icon"},
        {"due", time},
        {"repeat after hours", 11}};
    replaceFile(dataFolder / "notification.json", plan.dump(1) + '\n');
}
