// The hub: which departments are open, what they cost, and the way into them.
#pragma once
#include "engine/particles.h"
#include "page-book.h"
#include "departments.h"

void countFirstMode(const std::string& scene); // for those who count what a new player enters first

class Hub : public Behaviour {
public:
    struct Door {
        const Department* department;
        Ref<Object> button, picture; // the picture covers the padlock once the department is open
    };
    std::vector<Door> doors; // in the order of the book
    Ref<Object> tooExpensive;
    Ref<Text> missing;
    Ref<Particles> coinRain;
    Ref<PageBook> book;
    static constexpr float enterSize = 1.15f;   // of the doors' buttons
    static inline Static<std::string> listLeft; // the list of levels that was open when the player left the hub

    void firstFrame() override;
    void openDoor(size_t number) { later<&Hub::openPage>(0.2f, number); } // the page may turn meanwhile
    void visit();
    const Department* visitedDepartment() const; // by the special customer
    void giveCoins();
    void goHome() { leaveThrough("MainMenu"); }

private:
    void openPage(size_t number);
    void leaveTo(const Department& department);
    void leaveThrough(const std::string& scene, float wait = 0);
    Routine clickAnimation(Ref<Object> button);
};
