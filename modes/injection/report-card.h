// The card on which a measurement is written down. The treatment waits for its OK.
#pragma once
#include "engine/tween-components.h"

namespace Injection_Module {
// What the lines on a clipboard are, each with a box.
struct ReportSheet {
    std::vector<Ref<Object>> lines, bars;
    std::vector<Ref<Image>> ticks;
};
ReportSheet writeSheet(Object& card, const std::string& heading, const std::string& who, const std::vector<std::string>& lines);
inline const std::string emptyTick = "injection/report/tick-empty", greenTick = "injection/report/tick-green";

class ReportController : public Behaviour {
public:
    Ref<Object> Report, OkButton;
    std::vector<Ref<Image>> ticks;
    std::vector<Ref<Object>> Texts, IntensityBars;
    Ref<Image> Sign;
    int ticked = -1;  // the line that is ticked; by chance
    bool open = true;

    Routine ReportIn();
    void ReportOut();
};

// Writes the card and ends when the player has closed it. Lines before `ticked` are known already.
Routine report(std::string heading);
Routine report(std::string heading, std::string who, std::vector<std::string> lines, int ticked);
} // namespace Injection_Module
