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

    Ref<Image> imgSprite;
    Ref<Object> PromotionObj;
    std::string url = setting("promotion feed"), storePage = setting("promotion page");
    std::string application = setting("application");

    std::vector<Promoted> links;
    std::string promoLink;
    bool ISFIRSTTIME = true, ISIMAGELOADED = false;

    void firstFrame() override { StartPromotion(); }
    void sceneLoaded() override;

    void StartPromotion();
    bool ShowPanel(); // 2 s later, if there is something to show
    void OpenLink();
    void ClosePanel();

private:
    Routine LoadXML();
    void LoadRandomPromo();
    Routine DownloadImage(std::string imageLink);
    Routine ShowPromotionalAds();
    std::map<std::string, Picture> known;
};

// Shows one of several icons of other games, a different one each time.
class CrossPromotionManager : public Behaviour {
public:
    std::vector<Ref<Object>> icons;

    void firstFrame() override { EnableIcon(); }
    void EnableIcon();
    void IconClick(std::string url) { openAddress(url); }
};
void addGameIcons(Scene& scene, Vec2 place); // those that have an address in the settings
