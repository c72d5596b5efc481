// The card on which a measurement is written down. The treatment waits for its OK.
#pragma once
#include "engine/tween-components.h"

namespace Injection {
// What the lines on a clipboard are, each with a box.
struct ReportSheet {
    std::vector<Ref<Object>> lines, bars;
    std::vector<Ref<Image>> ticks;
};
ReportSheet writeSheet(Object& card, const std::string& heading, const std::string& who, const std::vector<std::string>& lines);
inline const std::string emptyTick = "injection/report/tick-empty", greenTick = "injection/report/tick-green";

class ReportCard : public Behaviour {
public:
    Ref<Object> card, ok;
    std::vector<Ref<Image>> ticks;
    std::vector<Ref<Object>> lines, bars;
    Ref<Image> signature;
    int ticked = 0;     // the line that is ticked now
    int found = 0;      // so many of the upper bars grow
    bool signs = false; // nothing is left to measure
    bool open = true;

    Routine write();
    void close();
};

// Writes how bad it is, 0 to 3, on the card, and ends when the player has closed it.
Routine report(std::string heading, int found);
// The same on a card with a line for each measurement. Those before `ticked` are known already.
Routine report(std::string heading, std::string who, std::vector<std::string> lines, int ticked, int found);
} // namespace Injection
