// The instruments of a check-up, with what they show beside the patient.
#pragma once
#include "steps.h"

// Most measure something. `measured` tells it, and the treatment waits until that is over: a report with its OK, say. It hears
// how bad it is, from 0 to 3.
using Report = std::function<Routine(int found)>;
// With `tells` an instrument takes its time and says on its panel what it has found: a number, or normal, high or low.

struct Thermometer {
    Spot spot{};
    Vec2 readout{260, -60};
    Report measured{};
    bool tells = false;
    int from = 92;                            // it counts up from here,
    std::pair<int, int> finds{104, 104};      // to what chance wants between these
    std::function<void(int degrees)> found{}; // is told
};
StepEntry thermometer(Thermometer row);

// Sits on the arm and is pumped up. With the last press the gauge is full, and the air goes out.
struct Cuff {
    Spot spot{};
    Picture held = "check-up/cuff"; // as it goes round his arm
    Vec2 pump{};                    // where its rubber bulb hangs then
    Vec2 gauge{-230, -250};
    int presses = 7;
    bool well = false; // all is normal; otherwise what chance wants
    CountPresses counts = oneMore;
    Report measured{};
    std::vector<float> needle{}; // it turns there press by press, and the last one tells; they may be slow or quick
    int finds = 0;               // or it pumps itself up to this pressure, and counts
};
StepEntry cuff(Cuff row);

struct Stethoscope {
    Spot spot{};
    Vec2 monitor{190, -250};
    float monitorSize = 1;
    bool well = false;
    Report measured{};
    bool tells = false;
};
StepEntry stethoscope(Stethoscope row);
Object& addHeartMonitor(Step& step, Vec2 at); // draws a heart's line again and again; hidden

// Laid down on a spot it does good for a while, in a cloud. The hand is free meanwhile.
struct Stay {
    std::string tool{};
    ToolLook look{};
    Spots spots{};
    float seconds = 2;
    Picture cloud = "kit/smoke";
    Vec2 over{150, 60};  // so large
    std::string sound{}; // goes on meanwhile
};
StepEntry stay(Stay row);

// Deep breaths.
struct Mask {
    Spot spot{};
    float seconds = 3;
    std::string breath{}; // heard meanwhile
};
StepEntry mask(Mask row);

// The window of a scanner shows the bones under it. The player leads it over all spots; or he lays it down, and it goes on by
// itself along its way. Then it comes back, and all bones are seen for a while.
struct Scan {
    std::string tool = "Scanner";
    ToolLook look{.held = "check-up/scanner", .sizeInTray = 0.35f};
    Spots spots{};
    Picture bones{};                                                 // of the body
    std::vector<Vec2> way{};                                         // on the canvas, if it goes alone
    float lasts = 2;                                                 // seconds that all are seen
    std::string hums = "sugar-check", finds = "tool-found", shows{}; // on its way, at the end, and as long as all are seen
};
class ScanStep : public Step {
public:
    Scan row;
    Ref<Object> seen, bones; // in the window, and on the body

    void use(const Scan& given);
    bool alone() const { return !row.way.empty(); }
    Routine byHand() override;
    Routine work() override;
    float turnedInHand() const override { return 0; }
};
StepEntry scan(Scan row);
