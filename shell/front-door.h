// A department's own front door, for a start without the rest of the hospital: a splash that opens the menu after a while, and a
// menu whose Play leads on.
//     const FrontDoorEntry door({.splash = {.name = "Splash_Eye", .looks = ...}, .menu = "MainScreen_Eye", .looks = ...});
#pragma once
#include "departments.h"
#include "kit/leave.h"

struct FrontDoor {
    struct Splash {
        std::string name{};                    // of its scene; none: only the menu
        float waits = 4;                       // until that opens
        std::vector<std::string> switchesOn{}; // stored as 1, each time
        std::function<void(Scene&)> looks{};
    };
    struct Play {
        Vec2 at{0, -590};
        float size = 1.2f;
        float firstBeat = 0; // so many seconds later it swells after each of the pauses, again and again
        std::vector<float> pauses{};
        float beats = 1.15f, each = 0.1f; // so large, and how long each way takes
        std::string sound = "button-tap", leadsTo = "ModeSelection";
        std::function<Ref<Object>()> cover{}; // as loadingPanel
        std::function<Routine()> way{};
        float loads = 0; // seconds, if there is no more to it
        Action then{};   // as soon as it was pressed
    };
    struct Link { // a round button that opens a page of settings.txt, and is hidden while that names none
        std::string name, icon, page;
        Vec2 at;
        float size = 1;
    };
    Splash splash{};
    std::string menu{};
    // The pictures, the gear and what moves. The "PlayPlace" and the links are there already, and lie above all.
    std::function<void(Scene&)> looks{};
    Play play{};
    std::vector<Link> links{};
    float linksWait = 0.3f; // before the page opens
};

struct FrontDoorEntry {
    explicit FrontDoorEntry(FrontDoor door);
};
std::vector<FrontDoor::Link> usualLinks(Vec2 first, Vec2 gap); // more games, the store's page, and the privacy policy
