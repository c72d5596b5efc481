// The waiting room. Each patient has a page with his next day; whoever taps on him sees all three, with what they wait for.
#include "ads/ads-wrapper.h"
#include "countdown.h"
#include "day.h"
#include "kit/curtain.h"
#include "kit/kit.h"
#include "kit/leave.h"
#include "kit/sounds.h"

namespace HairTransplant {
namespace {
// ---- Which panel is open

class WaitingRoom : public Behaviour {
public:
    Ref<Object> people, daysPanel, backButton;
    std::array<Ref<Object>, patients> daysOf;
    Came came = Came::ByChoice;

    // If goOn() returns true, the room is already being left or handed to the rotation, so no
    // panel opens and both stay hidden.
    void firstFrame() override {
        if (came != Came::ByNext || Rotation::rotates || !goOn()) openPanel();
    }
    // The stored flag alone is not enough: without a chosen patient there would be no days to
    // show, so the people open instead.
    void openPanel() {
        bool chosen = store().getBool(showsDays) && chosenPatient > 0;
        log(chosen ? "OPen Gameplay Selection " + std::to_string(chosenPatient) : "Open Char Selection");
        open(chosen);
    }
    void showDays(int patient) {
        if (busy()) return;
        // Set before the change starts, because open() reads it later to find whose days to show.
        chosenPatient = patient;
        log("CHAR NO: " + std::to_string(patient));
        playSound("character-selection");
        start<&WaitingRoom::change>(true);
    }
    void showPeople() {
        if (busy()) return;
        playSound("play-tap");
        start<&WaitingRoom::change>(false);
    }
    void startDay(Appointment day) {
        if (busy()) return;
        playSound("character-selection");
        day.chosen();
        leaveFor(day.scene(), {}, curtainFalls());
    }
    bool busy() const { return changing || leaving(); } // one press counts at a time

private:
    // The next day of somebody, or whoever will be the first to have one. After all nine the rotation decides.
    bool goOn() {
        // Three ways out. If an appointment is open now, its day starts. If nothing playable is
        // left, the rotation takes over. Otherwise everybody has to wait, and the patient with the
        // shortest wait is chosen, for whom firstFrame() then opens the panel.
        auto all = appointments();
        // The index counts in the full list, so it has to be used before anything is erased from
        // it.
        if (int next = nextAppointment(); next >= 0) return startDay(all[size_t(next)]), true;
        std::erase_if(all, [](auto& one) { return one.isWon() || !sceneExists(one.scene()); });
        if (all.empty()) return Rotation::goOn(), true;
        // Only a day whose day before is won has a wait that counts; the others get 1e9 and so
        // come last. If patient 1 waits 600 for day 2 and patient 2 waits 90, patient 2 is chosen;
        // on a tie the earlier one in the list.
        auto waits = [](const Appointment& one) { return Appointment{one.patient, one.day - 1}.isWon() ? one.waitsFor() : 1e9f; };
        chosenPatient = std::ranges::min(all, {}, waits).patient;
        // openPanel() reads this flag right after the return of false, and so opens his days
        // rather than the people.
        store().setBool(showsDays, true);
        return false;
    }
    void open(bool days) {
        people->show(!days);
        daysPanel->show(days), backButton->show(days);
        // Patients count from 1 and the array from 0. At most one row is shown, as each of them
        // fills the same panel.
        for (int i = 0; i < patients; i++) daysOf[size_t(i)]->show(days && i + 1 == chosenPatient);
    }
    // The panels are swapped 0.6 s after the curtain sets off, so that the swap happens behind it.
    // Until then changing keeps busy() true, and further presses do nothing.
    Routine change(bool days) {
        changing = true;
        co_await seconds(0.1f);
        the<Curtain>()->closeAndOpen(0.5f, 0.7f);
        co_await seconds(0.6f);
        open(days);
        changing = false;
    }
    bool changing = false;
};

// ---- The page of a patient

class PatientPage : public Behaviour {
public:
    int patient = 1, selected = 1;
    Ref<WaitingRoom> manager;
    Ref<Patient> figure;
    Ref<Text> pinNumber; // the number of the selected day
    Ref<Slider> pinSlider;
    Ref<Object> lock;
    std::array<Ref<Object>, days> stars;
    float pinValue = 0, pin = 0; // where it travels to, and how far it has come

    void activated() override { placePin(); }
    // Looked up in every frame, because the selected day changes with the pin and a day that waits
    // can open while the page is shown.
    void everyFrame() override { lock->show(!Appointment{patient, selected}.isOpen()); }
    void pinPulled() {
        // The pin comes to rest at 17, 51 or 85, and the limits 35 and 65 lie between these, so
        // each resting place gives its own day.
        int day = pinSlider->value < 35 ? 1 : pinSlider->value < 65 ? 2 : 3;
        if (day != selected) log("Selecting Gameplay " + std::to_string(day));
        select(day);
    }
    void play() {
        if (manager->busy()) return;
        Appointment day{patient, selected};
        pinSlider->pulls = false;
        // A closed day doesn't start; its patient's days open instead.
        if (day.isOpen()) manager->startDay(day);
        else manager->showDays(patient); // there he sees what it waits for
    }

private:
    // Puts the pin on the first day that isn't won. The loop stops at the last day even if that is
    // won too, so a patient who is through is sent back to day 1 by the check after it.
    void placePin() {
        int next = 1;
        while (next < days && Appointment{patient, next}.isWon()) next++;
        if (Appointment{patient, days}.isWon()) next = 1;
        // The page can be shown again while the pin is still on its way. The old journey has to
        // end before the values are reset.
        cancel<&PatientPage::movePin>();
        pinSlider->value = pin = 0, pinSlider->pulls = true;
        // Day 1 gives 17, day 2 gives 51 and day 3 gives 85.
        pinValue = 17 + 34 * float(next - 1);
        select(1);
        // For a later day the pin starts from 0 and travels, and movePin() shows the stars when it
        // arrives. For day 1 it is set at once, and the stars follow from here.
        if (next > 1) return repeat<&PatientPage::movePin>(1, 0.02f);
        pinSlider->set(pinValue);
        // This has to come after select(1), which puts the hair of day 1 on him.
        if (Appointment{patient, days}.isWon()) wearHair(*figure, days); // his own from now on, until a day is chosen
        showStars();
    }
    // Moves the pin one unit per call. While the room is busy or a finger is down it only waits
    // for the next call.
    void movePin() {
        if (manager->busy() || pointer().down) return;
        // pin counts in whole numbers, so an exact comparison works: as soon as the slider stands
        // elsewhere, somebody else has moved it and the journey ends.
        if (pinSlider->value == pin && pin < pinValue) return pinSlider->set(++pin);
        cancel<&PatientPage::movePin>(); // also if the player has taken it
        showStars();
    }
    void showStars() {
        // The won days light up one after the other, at 0.4, 0.8 and 1.2 s.
        for (int day = 1; day <= days; day++)
            if (Appointment{patient, day}.isWon())
                stars[size_t(day - 1)]->grow(0.7f).after(0.4f * float(day)).in(0.5f).ease(Ease::OutBack);
    }
    // Brings the number, the hair and the mood in line with the day. A won day always shows
    // relief; an unwon first day is sad, and an unwon later one calm.
    void select(int day) {
        selected = day;
        pinNumber->words = std::to_string(day);
        wearHair(*figure, day);
        figure->feel(Appointment{patient, day}.isWon() ? Patient::Relieved : day == 1 ? Patient::Sad : Patient::Calm);
    }
};

void addPatientPage(Object& page, int number, WaitingRoom& manager) {
    Image& touch = page.get<Image>(); // he answers wherever he is touched
    // Without a picture and with alpha 0 the image is not seen, but its 470 by 600 still take the
    // touch.
    touch.picture = {}, touch.plain = true, touch.colour = {1, 1, 1, 0}, touch.size = {470, 600};
    Patient& figure = addPatient(page, patientCalled(number));
    figure.object.at(0, -30).scaled(0.78f);
    figure.pose("upright");

    page.image("Desk", "hair_transplant/potions/counter-top").at(0, -390);
    Object& frame = page.image("PinSlider", "kit/slider-frame").at(0, -446).scaled(1.15f);
    Image& fill = frame.image("Fill", "kit/slider-fill").get<Image>();
    auto& level = page.add<PatientPage>();
    for (int day = 1; day <= days; day++) {
        Vec2 place{137 * float(day - 2), 56};
        frame.image("Day", "kit/star-empty").at(place).scaled(0.5f);
        level.stars[size_t(day - 1)] = frame.image("Star", "kit/star").at(place).scaled(0);
    }
    Object& pin = frame.image("Pin", "kit/round-yellow").scaled(0.75f);
    level.pinNumber = addText(pin, "Number", "1", 66, {80, 80}).at(0, 6).get<Text>();
    pin.get<Image>().takesHits = true; // it sticks out
    level.pinSlider = frame.add<Slider>([&](Slider& slider) {
        // A range up to 100 is what pinPulled() and placePin() reckon in; their limits and resting
        // places would have to change with it.
        slider.high = 100, slider.bar = fill, slider.knob = pin, slider.pulls = true;
        slider.changed += calling<&PatientPage::pinPulled>(level);
    });
    level.patient = number, level.manager = manager, level.figure = figure;

    std::string name = "PlayPatient" + std::to_string(number);
    Object& play = addButton(page, name, "kit/button-green", "Play", calling<&PatientPage::play>(level)).at(0, -545);
    addPulse(play);
    level.lock = play.image("Lock", "kit/padlock").at(112, 22).scaled(0.55f);
}

// ---- The page of a day

// A gleam that passes over the picture whenever it is shown.
class PassingGleam : public Behaviour {
public:
    void activated() override {
        // Back to the left first: after one pass the gleam stands at 700, and a second showing
        // would have no way to go.
        object.at(-700, -100);
        object.moveX(700).after(1).in(1).ease(Ease::Linear);
    }
};

// For those who don't want to wait.
void watchVideo(const Appointment& day, const Ref<Picker>& row, const WaitingRoom& manager) {
    if (manager.busy()) return;
    log("Rewarded Button Click");
    day.askForVideo();
    // The answer comes later, so the day and the row are copied into the callback. The row is
    // tested there, because it may be gone by the time the video ends.
    the<AdsWrapper>()->ShowRewardedAd([day, row] {
        day.videoWatched();
        playSound("tool-found");
        if (row) row->refresh();
    });
}

void addDayPage(Object& page, const Appointment& day) {
    std::string number = std::to_string(day.day);
    addText(page, "Title", "Day " + number, 60, {400, 80}).at(0, 318);
    Object& window = page.child("Window").at(0, 70).plain(rgb(0xbfe8fb), {500, 400});
    window.add<Frame>().size = {500, 400};
    Object& head = addHead(window, patientCalled(day.patient)).at(0, -22).scaled(0.46f);
    look(head, "happy");
    // The head shows how far the earlier days have brought him: nothing yet on day 1, sprouts on
    // day 2, hair on day 3.
    if (day.day > 1) head[day.day == 2 ? "sprouts" : "hair"].alpha = 1;
    window.image("Gleam", "life/shine").scaled(1.6f, 5).add<PassingGleam>();
    if (day.isWon()) page.image("Won", "kit/star").at(215, 250);
}

// As long as it is shown, something else isn't.
class TakesPlaceOf : public Behaviour {
public:
    Ref<Object> other;
    void activated() override { other->hide(); }
    void deactivated() override {
        // When the whole page is torn down, the other object may have gone first.
        if (other) other->show();
    }
};

// Play on an open day; on a closed one the clock and the video, as soon as the day before is won.
void addWayIn(Object& page, const Appointment& day, const Ref<Picker>& row, WaitingRoom& manager) {
    std::string number = std::to_string(day.day);
    Object& play = addButton(page, "PlayDay" + number, "kit/button-green", "Play", calling<&WaitingRoom::startDay>(manager, day))
                       .at(0, -240);
    addPulse(play);
    // The lock is looked up and not made here, so the page must already have it. That is why
    // addDays() calls this on the finished row.
    Object& lock = page["Lock"];
    lock.add<TakesPlaceOf>([&](TakesPlaceOf& sign) { sign.other = play; });
    lock["Padlock"].at(195, -70).scaled(1.3f);
    if (day.day == 1) return;
    // A clock would say nothing here, since the wait has not begun. The page just names the day
    // that has to be won first.
    if (Appointment before{day.patient, day.day - 1}; !before.isWon()) {
        addText(lock, "After", "After day " + std::to_string(before.day), 46, {400, 70}).at(0, -230);
        return;
    }
    Countdown& clock = addCountdown(lock, day, {0, -175});
    // When the time is up the row is refreshed, so that it asks isOpen() again and Play can take
    // the place of the lock.
    clock.opened += calling<&Picker::refresh>(*row);
    Object& video =
        addButton(lock, "VideoDay" + number, "kit/button-blue", "Now", [&manager, day, row] { watchVideo(day, row, manager); });
    video.at(0, -275).image("Video", "kit/video").at(-90, 4);
}

// Gives the index of a page, not the number of a day: with days 1 and 2 won it returns 2, the page
// of day 3. With all won it returns 0.
int firstUnfinished(int patient) {
    for (int day = 1; day <= days; day++)
        if (!Appointment{patient, day}.isWon()) return day - 1;
    return 0;
}

Object& addDays(Object& panel, int patient, WaitingRoom& manager) {
    std::vector<Choice> all;
    for (int number = 1; number <= days; number++) {
        Appointment day{patient, number};
        all.push_back({.name = "Day" + std::to_string(number),
                       .look = [day](Object& page) { addDayPage(page, day); },
                       .choose = calling<&WaitingRoom::startDay>(manager, day),
                       .isOpen = [day] { return day.isOpen(); }});
    }
    Picker& row = addPicker(panel, "DaysOf" + std::to_string(patient), std::move(all),
                            {.button = "kit/panel",
                             .columns = 1,
                             .rows = 1,
                             .arrows = {335, -470},
                             .pointsOut = false,
                             .opensAt = [patient] { return firstUnfinished(patient); },
                             .pagesRest = true});
    for (int i = 0; i < days; i++) addWayIn(*row.buttons[size_t(i)], {patient, i + 1}, row, manager);
    return row.object;
}
} // namespace

// Only the last day is asked about, so a patient in the middle of his treatment still counts as
// untreated. Like firstUnfinished() it returns an index from 0, and 0 again when everybody is
// through.
static int firstUntreated() {
    for (int number = 1; number <= patients; number++)
        if (!Appointment{number, days}.isWon()) return number - 1;
    return 0;
}

const SceneEntry selection(selectionScene, [](Scene& scene) {
    forgetVideos(); // who broke off a video asks anew
    addBackground(scene, "rooms/waiting-room");
    // Made before the panels, because their buttons are bound to it. Its references are filled in
    // further down, before its first frame needs them.
    auto& manager = scene.add<WaitingRoom>();
    manager.came = howHeCame;

    // Both panels start hidden, and WaitingRoom decides in its first frame which one is seen.
    Object& people = scene.child("CharacterPanel").hidden();
    addText(people, "Title", "Who is next?", 60, {480, 84}).at(0, 640);
    std::vector<Choice> all;
    for (int number = 1; number <= patients; number++)
        all.push_back({.name = "Patient" + std::to_string(number),
                       .look = [&manager, number](Object& page) { addPatientPage(page, number, manager); },
                       .choose = [&manager, number] { manager.showDays(number); }});
    addPicker(people, "People", std::move(all),
              {.button = "kit/panel",
               .columns = 1,
               .rows = 1,
               .arrows = {335, -545},
               .pointsOut = false,
               .opensAt = firstUntreated,
               .pagesRest = true});

    Object& panel = scene.child("DayPanel").hidden();
    manager.people = people, manager.daysPanel = panel;
    for (int number = 1; number <= patients; number++) manager.daysOf[size_t(number - 1)] = addDays(panel, number, manager);
    Object& back = addRoundButton(scene, "BackToPeople", "blue", "back", calling<&WaitingRoom::showPeople>(manager));
    back.at(-215, 645).scaled(0.8f);
    back["Icon"].get<Image>().show("hair_transplant/tools/people");
    manager.backButton = back.hidden();
    furnishHair(scene, [] { leaveByGear("ModeSelection"); });
});
} // namespace HairTransplant
