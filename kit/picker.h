// Levels or patients to choose from: pages that arrows or a swipe turn, a lock on what is closed, and a pulse on the newest
// open one.
#pragma once
#include "kit.h"

struct Choice {
    std::string name;                    // of its button
    std::function<void(Object&)> look{}; // what is seen on the button
    Action choose{};
    std::function<bool()> isOpen = [] { return true; };
    Picture lock = "kit/padlock"; // a video or a clock tells how it opens
    Action whenClosed{};          // what a press does then; without it, one hears which comes first
};

// What a round button shows: a face or another picture, and a number at its edge.
void showNumber(Object& button, int number);
void showNumbered(Object& button, const Picture& picture, float size, int number);
void showPatient(Object& button, const std::string& who, int number);

struct PickerLook {
    Picture button;
    int columns = 3, rows = 2;
    Vec2 gap{180, 170}; // from one to the next
    float pageWidth = canvasWidth;
    Vec2 lockAt{};
    float lockSize = 0.6f;
    Vec2 arrows{310, 0}; // the right one; without a second page there are none
    float scale = 1;
    bool pointsOut = true;          // the newest one pulses, and after a while a hand taps on it
    std::function<int()> opensAt{}; // on the page of this choice, not of the newest one
    bool pagesRest = false;         // an arrow that is pressed while a page slides does nothing
};

class Picker : public Behaviour {
public:
    PickerLook look;
    std::vector<Choice> choices;
    std::vector<Ref<Object>> buttons; // one for each
    Ref<Object> pages, before, after;
    int page = 0, perPage = 1;
    bool turning = false; // to another page
    Event turned;

    void firstFrame() override;
    void refresh(); // after something was opened
    void turn(int by);
    void openPage(int number); // at once
    void pointOut();
    int newest() const { return newestBefore(choices.size()); } // the last open one; -1 if all are closed
    int newestBefore(size_t end) const;
    int comesNext() const { return look.opensAt ? look.opensAt() : newest(); }
    void press(size_t choice); // as the player would
    bool press(const std::string& name);
    int lastPage() const { return (int(choices.size()) - 1) / perPage; }

private:
    Routine refuse(size_t choice);
    Ref<Object> word;
    int goal = 0; // the page that slides in
};
Picker& addPicker(Object& parent, const std::string& name, std::vector<Choice> choices, const PickerLook& look);
