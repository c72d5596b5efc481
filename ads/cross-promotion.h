// Shows another game of ours now and then: a panel with a picture that a feed on the internet names. Without
// a feed in the settings nothing is fetched and nothing shown.
#pragma once
#include "engine/device.h"
#include "engine/game.h"

// A game that the feed promotes.
struct Promoted {
    std::string id;
    std::vector<std::string> pictures; // their addresses
};
// What a feed offers inside the application `own`. Whatever is not as it should be is left out.
std::vector<Promoted> readFeed(const std::string& xml, const std::string& own);

class CrossPromotion : public Behaviour {
public:
    Ref<Image> image;
    Ref<Object> panel;
    std::string url = setting("promotion feed"), storePage = setting("promotion page");
    std::string application = setting("application");

    std::vector<Promoted> links;
    std::string page;
    bool first = true, ready = false;

    void firstFrame() override { renew(); }
    void sceneLoaded() override;

    void renew();
    bool ShowPanel(); // 2 s later, if there is something to show
    void visit();
    void close();

private:
    Routine fetch();
    void chooseGame();
    Routine fetchPicture(std::string imageLink);
    Routine comeUp();
    std::map<std::string, Picture> known;
};

// Shows one of several icons of other games, a different one each time.
class GameIcons : public Behaviour {
public:
    std::vector<Ref<Object>> icons;

    void firstFrame() override { showOne(); }
    void showOne();
    void IconClick(std::string url) { openAddress(url); }
};
void addGameIcons(Scene& scene, Vec2 place); // those that have an address in the settings
