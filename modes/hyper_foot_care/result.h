// How a visit ends: with pictures of before and after, the coins, and the ways on.
#pragma once
#include "shell/counter.h"

namespace HyperFootCare {

inline Static<bool> specialCustomer; // he is here, and nobody who waits has his turn
inline Static<int> visits;           // since the game was opened
// For those who count visits: "Started" tells how many went before; "Completed" comes after the last step, and with the result.
void report(const std::string& moment);
void nextVisit();
void goHome(std::string moment);

class Result : public Behaviour {
public:
    Ref<Object> limb, panel, before, after, video;
    Ref<Counter> coins;

    void activated() override;
    void takeBreak(); // for an advertisement
    void askForDouble();
    void payTwice();
    Routine share(); // all of it, as a picture
};
Result& addResult(Object& limb);
void showIn(Object& frame, const Object& limb);

} // namespace HyperFootCare
