// The steps that a level's table may name, each with what can be said about it. Places are those of the
// canvas, and pictures of the body are 800 x 1422, so that all of them fit together at the same place.
#pragma once
#include "tool.h"

namespace Injection {
// What stays on the patient or shows on his skin is called by its step: `ends = {"Belt"}` takes the belt off.
using Names = std::vector<std::string>;

// ---- Check-up

// Its tip goes to the spot, and a readout beside the patient shows the temperature.
struct Thermometer {
    Spot spot{};
    Vec2 readout{260, -60};
};
Step thermometer(Thermometer row);

// Sits on the arm where it is put, and is pumped up.
struct Cuff {
    Vec2 at{};
    PictureName worn{}; // of the body
    Vec2 pump{}, gauge{-230, -250};
    int presses = 5;
};
Step cuff(Cuff row);

struct Stethoscope {
    Spot spot{};
    Vec2 monitor{190, -220};
};
Step stethoscope(Stethoscope row);

// The window of the scanner shows the bones under it, then the whole picture is seen.
struct XRay {
    PictureName bones{}; // of the body
    Vec2 from{}, to{};   // its way over the patient
};
Step xRay(XRay row);

// ---- Skin

// Six strokes with the tool's working end. What they leave goes soon.
struct Rub {
    std::string name{};
    Vec2 at{};
    PictureName tool{};
    Vec2 workingEnd{};
    PictureName leaves{};
    float size = 1; // of what it leaves
};
Step rub(Rub row);
Step swab(Vec2 at);
Step cream(Vec2 at);

// The vein comes out by taps. With a bar they are possible only while its pointer is in the green.
struct VeinTaps {
    Vec2 at{};
    PictureName vein{};
    Vec2 veinAt{}; // its frame
    Vec2 bar{};
};
Step veinTaps(VeinTaps row);

// A hand that comes at a tap and pinches the skin. At its next turn it lets go.
struct Pinch {
    Vec2 from{}, to{}; // its palm
};
Step pinch(Pinch row);

// ---- What is put on the patient

// It stays there, as it is or as another picture.
struct Put {
    std::string name{};
    PictureName tool{};
    Vec2 workingEnd{};
    Spot spot{};
    float inTray = 0.6f;
    PictureName stays{};   // of the body
    float goesIn = 0;      // so far it slides under the skin
    bool vanishes = false; // nothing stays of it
    Vec2 drips{};          // blood runs from here for a while
    Names ends{};
    std::string sound = "cotton-rub";
};
Step put(Put row);
Step belt(Spot spot);
Step plaster(); // on the last prick

// ---- Needles

// A syringe that is emptied into the patient, at one spot after the other.
struct Shot {
    std::string name = "Syringe";
    std::vector<Spot> spots{};
    float wait = 1, emptying = 1.5f; // before the needle goes in, and while the plunger moves
    PictureName swelling{};          // under the skin
    PictureName under{};             // the bones below, seen as long as the step lasts
    Names ends{};
    Names shows{};     // parts of the body that take on colour,
    float colour = 1;  // so much of it
    bool prick = true; // leaves a mark
};
Step shot(Shot row);

// The player holds the control to draw faster, and lets go before the bar is red.
struct BloodDraw {
    Spot spot{};
    Names ends{};
    Vec2 bar{-310, 60}, control{245, -340};
};
Step drawBlood(BloodDraw row);

// ---- Pictures and movements

// A row of pictures that begins at a tap or, if there is one, when the tool arrives. At its next turn it
// plays backward.
struct Frames {
    std::string name{};
    Spot spot{};
    Vec2 area{200, 200};
    std::vector<PictureName> sprites{};
    std::string shownBy{}; // the part of the body whose picture changes; otherwise it is a new one
    Vec2 place{};          // and stands here
    PictureName tool{};
    Vec2 workingEnd{};
    float delayBetweenFrames = 0.15f;
    std::string sound = "cotton-rub";
};
Step frames(Frames row);

// Movements that the tool sets off on itself and on parts of the body.
struct Simultanius {
    enum TweenType { RelativeMoveTo, RelativeRotateTo, RelativeScaleTo };
    std::string tweenObject{}; // empty: the tool
    TweenType tweenTypes = RelativeMoveTo;
    Vec2 relativeTweenValue{}; // of a turn, x counts
    Ease easeType = Ease::InOutQuad;
};
struct ConsecutiveTweens {
    std::vector<Simultanius> SimultaniusTweens{};
    float delayBefore = 0, duration = 0.5f, delayAfter = 0;
    std::string sound{};
    bool nextOnTrigger = false; // it goes on when the tool comes again
};
struct Motion {
    std::string name{};
    PictureName tool{};
    Vec2 workingEnd{};
    Spot spot{};
    std::vector<ConsecutiveTweens> consecutiveTweens{};
};
Step motion(Motion row);

// ---- Laboratory

// A tap for each tube; then one of them shows what he has.
struct TubeRack {
    std::string result{};
};
Step tubeRack(TubeRack row);

// The syringe is emptied into a tube while it is held. Then the tube is shaken until the blood tells.
struct ShakenTube {
    std::string result{};
};
Step shakenTube(ShakenTube row);

// Time passes, with a tube that changes its colour if there is a result.
struct Waiting {
    std::string words{};
    float seconds = 5;
    std::string result{};
    Names ends{};
};
Step waiting(Waiting row);
} // namespace Injection
