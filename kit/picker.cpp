/*
 * Lays choices out on pages side by side and leads each button to press, which chooses, does what
 * is set for a closed choice, or has refuse tell which comes first. A turn slides the row of
 * pages, and openPage then settles it: page, arrows and the timer of the hint. Choices and buttons
 * share one index. Whether a choice is open is asked anew at each use, but locks and pulses change
 * only with refresh.
 */
#include "picker.h"
#include "hint.h"
#include "leave.h"
#include "pagination.h"
#include "sounds.h"

void showNumber(Object& button, int number) {
    Object& badge = button.image("Badge", "kit/round-blue").at(37, -33).scaled(0.38f);
    addText(badge, "Number", std::to_string(number), 74, {90, 90}, white).at(0, 6);
}

void showNumbered(Object& button, const Picture& picture, float size, int number) {
    button.image("Picture", picture).at(0, 3).scaled(size);
    showNumber(button, number);
}

void showPatient(Object& button, const std::string& who, int number) {
    showNumbered(button, "patients/" + who + "/portrait", 0.44f, number);
}

void Picker::firstFrame() {
    refresh();
    // With six to a page, choice 7 opens page 1. If nothing is open, -1 is raised to 0.
    openPage(std::max(0, comesNext()) / perPage);
}

void Picker::pointOut() {
    // With one choice to a page, the hand points at the one in view, even if it isn't the newest.
    int choice = perPage == 1 ? page : comesNext();
    if (choice >= 0 && choice / perPage == page && choices[size_t(choice)].isOpen()) hint().tap(buttons[size_t(choice)]);
}

int Picker::newestBefore(size_t end) const {
    // A signed number, so that the search can run down to -1 when nothing before `end` is open.
    int found = int(end) - 1;
    while (found >= 0 && !choices[size_t(found)].isOpen()) found--;
    return found;
}

void Picker::refresh() {
    for (size_t i = 0; i < choices.size(); i++) {
        bool open = choices[i].isOpen();
        (*buttons[i])["Lock"].show(!open);
        // A closed choice without an action has a dead button; its taps arrive through the
        // Touchable that addPicker adds.
        buttons[i]->get<Button>().interactable = open || choices[i].whenClosed;
        if (auto* pulse = buttons[i]->look<ScaleTween>()) pulse->enable(look.pointsOut && int(i) == comesNext());
    }
}

void Picker::openPage(int number) {
    page = std::clamp(number, 0, lastPage());
    // Page 2 at a width of 600 puts the row at -1200.
    pages->position.x = -look.pageWidth * float(page);
    // Both arrows are made together or not at all, so one test is enough for the two.
    if (before) before->alpha = page > 0, after->alpha = page < lastPage(); // one more press there hits nothing else
    turned();
    if (look.pointsOut) later<&Picker::pointOut>(3);
}

void Picker::turn(int by) {
    // While a page slides, counting goes on from its goal: two quick presses on page 0 lead to
    // page 2, unless pagesRest is set.
    int from = turning ? goal : page, next = std::clamp(from + by, 0, lastPage());
    if (next == from || (turning && look.pagesRest)) return;
    cancel<&Picker::pointOut>();
    hint().off();
    turning = true, goal = next;
    playSound("popup-woosh");
    pages->moveX(-look.pageWidth * float(next)).in(0.35f).ease(Ease::OutQuad).then([this, next] {
        // A slide that was overtaken by a later turn must not settle on its own page.
        if (next != goal) return;
        turning = false;
        openPage(next);
    });
}

void Picker::press(size_t number) {
    if (leaving() || (turning && int(number) / perPage != goal)) return; // one press counts, and the end of a swipe is none
    // A copy, so that the action stays alive even if it takes the picker away.
    Choice choice = choices[number];
    if (!choice.isOpen() && !choice.whenClosed) {
        // Only one refusal runs at a time, as they share `word`; the next one removes the bubble
        // that a stopped one left.
        stop<&Picker::refuse>();
        return void(start<&Picker::refuse>(number));
    }
    hint().off();
    playSound("button-tap");
    choice.isOpen() ? choice.choose() : choice.whenClosed();
}

Routine Picker::refuse(size_t number) {
    if (word) word->destroy();
    playSound("tool-refused");
    Tween((*buttons[number])["Padlock"], Tween::PunchTurn, {25, 0}).in(0.5f);
    // If 0 to 2 are open and 4 is pressed, this is 2. On the same page that button says "Me
    // first!", otherwise the pressed one says "First comes number 3!".
    int first = newestBefore(number);
    bool here = first >= 0 && first / perPage == page; // it speaks itself
    Object& speaker = *buttons[here ? size_t(first) : number];
    Object& bubble = object.image("ComesFirst", "kit/speech").scaled(0.5f);
    Vec2 at = speaker.position + pages->position;
    // Keeps the bubble from the right edge: with pages 600 wide, its x is at most 180.
    bubble.at(std::min(at.x + 60, look.pageWidth / 2 - 120), at.y + 110);
    addText(bubble, "Words", here ? "Me first!" : "First comes number " + std::to_string(first + 1) + "!", 70, {400, 150})
        .at(0, 26);
    bubble.get<Image>().colour = rgb(0xffe08a); // on white panels
    Tween(speaker, Tween::PunchScale, {0.2f, 0.2f}).in(0.5f);
    word = bubble;
    co_await seconds(2);
    word->destroy();
}

// The first open choice of this name is pressed. True means that it was found, though press may
// still ignore it, such as while the scene is being left.
bool Picker::press(const std::string& name) {
    for (size_t i = 0; i < choices.size(); i++)
        if (choices[i].name == name && choices[i].isOpen()) return press(i), true;
    return false;
}

Picker& addPicker(Object& parent, const std::string& name, std::vector<Choice> choices, const PickerLook& look) {
    if (choices.empty()) throw NothingThere("there is nothing to choose in '" + name + "'");
    Picker& picker = parent.child(name).add<Picker>();
    Object& pages = picker.object.child("Pages");
    picker.look = look, picker.pages = pages;
    picker.perPage = look.columns * look.rows;
    // Few choices shrink the grid: two of them with 3 columns and 2 rows get 2 columns and 1 row,
    // and with a gap of 180 stand at -90 and 90.
    int count = int(choices.size()), columns = std::clamp(count, 1, look.columns),
        rows = std::min(look.rows, (count + columns - 1) / columns);
    for (size_t i = 0; i < choices.size(); i++) { // a few stand in the middle
        int place = int(i) % picker.perPage, column = place % columns, row = place / columns;
        Vec2 at{(float(column) - float(columns - 1) / 2) * look.gap.x + look.pageWidth * float(int(i) / picker.perPage),
                (float(rows - 1) / 2 - float(row)) * look.gap.y};
        Object& button = pages.image(choices[i].name, look.button).at(at).scaled(look.scale);
        if (choices[i].look) choices[i].look(button);
        Object& lock = button.child("Lock").hidden();
        lock.image("Padlock", choices[i].lock).at(look.lockAt).scaled(look.lockSize);
        button.add<Button>().clicked += [&picker, i] { picker.press(i); };
        // Hears taps that the button doesn't take, so that a closed choice can answer. The test
        // keeps one tap on a working button from counting twice.
        button.add<Touchable>().onTap += [&picker, i] {
            if (!picker.buttons[i]->get<Button>().interactable) picker.press(i);
        };
        addPulse(button, 1.06f).enabled = false;
        picker.buttons.push_back(button);
    }
    // Moved only now, because the loop still reads them.
    picker.choices = std::move(choices);
    if (picker.lastPage() == 0) return picker;
    auto arrow = [&](const char* end, const char* icon, float side, int by) {
        return Ref<Object>(addRoundButton(picker.object, name + end, "blue", icon, [&picker, by] {
                               picker.turn(by);
                           }).at(look.arrows.x * side, look.arrows.y));
    };
    picker.before = arrow("Before", "back", -1, -1);
    picker.after = arrow("Next", "next", 1, 1);
    // A finger that goes left pulls the next page in, so left turns forward.
    picker.object.add<Pagination>(
        [&](Pagination& swipe) { swipe.left = [&picker] { picker.turn(1); }, swipe.right = [&picker] { picker.turn(-1); }; });
    return picker;
}
