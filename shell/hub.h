// The hub: which departments are open, what they cost, and the way into them.
#pragma once
#include "counter.h"
#include "departments.h"
#include "engine/particles.h"
#include "page-book.h"

void countFirstMode(const std::string& scene); // for those who count what a new player enters first

// Shows how many coins are stored. A gift rains into it.
class Purse : public Behaviour {
public:
    std::string key;
    Ref<Counter> coins;
    Ref<Particles> rain;

    void firstFrame() override { coins->begin(store().getAmount(key)); }
    void everyFrame() override { coins->countOnTo(store().getAmount(key)); }
    void give() { store().add(key, 100), rain->play(); }
};

class Hub : public Behaviour {
public:
    struct Door {
        const Department* department;
        Ref<Object> button, picture; // the picture covers the padlock once the department is open
    };
    std::vector<Door> doors; // in the order of the book
    Ref<Purse> fund;
    Ref<PageBook> book;
    static constexpr float enterSize = 1.15f;   // of the doors' buttons
    static inline Static<std::string> listLeft; // the list of levels that was open when the player left the hub

    void firstFrame() override;
    void openDoor(size_t number);
    void visit();
    const Department* visitedDepartment() const; // by the special customer
    Routine explainFund();
    Routine tellMissing(int coins);
    void fillFund(Ref<Object> notice); // for a watched video
    void goHome() { leaveThrough("MainMenu"); }

private:
    void openPage(size_t number);
    void leaveTo(const Department& department);
    void leaveThrough(const std::string& scene, float wait = 0);
};

// The book, a leaf for each, and the arrows that turn them. The hub remembers the one that lay open.
Hub& addBook(Scene& scene, const std::vector<const Department*>& pages);

// Turns when the player flicks it sideways, and comes to rest by itself.
class Spinner : public Behaviour {
public:
    float speed = 0; // degrees a second

    void everyFrame() override;

private:
    float fingerWas = 0;
    double nextLook = 0; // at the finger
};

// A button that swells, swings a few times, and begins again.
class SwingingButton : public Behaviour {
public:
    float degrees = 0, swingTime = 1; // how far it swings; each way takes half the time
    int swingsEach = 1;
    bool loop = true;
    Vec2 swollen;
    float swellTime = 1, rest = 0;

    void created() override { start<&SwingingButton::swing>(); }
    void hold() { held = true, object.stopTweens(); }
    void goOn() { held = false; } // with the movement after that in which it was held

private:
    Routine swing();
    Routine moved(float time);
    bool held = false;
};
