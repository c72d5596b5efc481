// The promotion of our other games, with a feed from a server that does not always mean well.
#include "ads/app-open.h"
#include "ads/cross-promotion.h"
#include "ads/download.h"
#include "engine/script.h"
#include "stage.h"
#include <SDL_image.h>
#include <arpa/inet.h>
#include <poll.h>
#include <thread>
#include <unistd.h>

// Answers on the loopback address: what it was given, or what never ends.
class Server {
public:
    // From path to body. A path that is not in here gets a 404, except "/endless".
    std::map<std::string, std::string> pages;

    Server() {
        // Port 0 lets the system choose a free one, so tests running side by side do not collide.
        // getsockname then tells which it was, for the address.
        sockaddr_in place{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
        socklen_t size = sizeof place;
        bind(door, reinterpret_cast<sockaddr*>(&place), size);
        listen(door, 8);
        getsockname(door, reinterpret_cast<sockaddr*>(&place), &size);
        address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
        thread = std::jthread([this](std::stop_token stop) {
            while (!stop.stop_requested()) {
                // Waits 20 milliseconds at most, so that a request to stop is noticed soon even if
                // nobody calls. Callers are served one after the other.
                pollfd news{door, POLLIN, 0};
                if (poll(&news, 1, 20) > 0) serve(accept(door, nullptr, nullptr), stop);
            }
        });
    }
    ~Server() {
        // The thread has to be over before the door is closed, because it still polls it.
        thread.request_stop(), thread.join();
        close(door);
    }
    std::string address;

private:
    void serve(int line, const std::stop_token& stop) {
        // A caller that connects and says nothing would otherwise hold up the server, and the join
        // at the end, for good.
        timeval second{1, 0};
        setsockopt(line, SOL_SOCKET, SO_RCVTIMEO, &second, sizeof second);
        // Reading one byte less than there is room for leaves a zero at the end, which the string
        // below needs.
        char question[4000] = {};
        read(line, question, sizeof question - 1);
        std::string path = question;
        // Takes what stands between the first two spaces: "GET /feed HTTP/1.1" becomes "/feed
        // HTTP/1.1" and then "/feed".
        path = path.substr(path.find(' ') + 1);
        path = path.substr(0, path.find(' '));
        auto say = [&](const std::string& text) {
            // MSG_NOSIGNAL turns a caller who has hung up into a failed send instead of a signal
            // that ends the whole test. That failure is also what ends the endless page.
            return send(line, text.data(), text.size(), MSG_NOSIGNAL) == ssize_t(text.size());
        };
        auto page = pages.find(path);
        say(page == pages.end() && path != "/endless" ? "HTTP/1.0 404 Gone\r\n\r\n" : "HTTP/1.0 200 OK\r\n\r\n");
        if (page != pages.end()) say(page->second);
        while (path == "/endless" && !stop.stop_requested() && say("<a>")) usleep(50'000);
        // No length was sent, so closing the line is what tells the caller that the page is
        // complete.
        close(line);
    }
    int door = socket(AF_INET, SOCK_STREAM, 0);
    std::jthread thread;
};

static std::string picture(int width, int height, bool jpeg = false) {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 24, SDL_PIXELFORMAT_RGB24);
    SDL_FillRect(surface, nullptr, SDL_MapRGB(surface->format, 250, 120, 40));
    // Room for a megabyte. The position of the writer tells how much was used, so it is read
    // before the closing, and the rest is cut off.
    std::string file(1 << 20, '\0');
    SDL_RWops* out = SDL_RWFromMem(file.data(), int(file.size()));
    jpeg ? IMG_SaveJPG_RW(surface, out, 0, 90) : IMG_SavePNG_RW(surface, out, 0);
    file.resize(size_t(SDL_RWtell(out)));
    SDL_RWclose(out);
    SDL_FreeSurface(surface);
    return file;
}

// Names our own game twice, as allowed in the bundles and among the links. Only cake.shop is left
// to promote.
static std::string feed(const std::string& pictureAddress) {
    return "<feed><group><Bundles><app id='doctor-game' value='True'/></Bundles><Links><Data "
           "id='doctor-game'>"
           "<Image value='http://x/own.png'/></Data><Data id='cake.shop'><Image value='" +
           pictureAddress + "'/></Data></Links></group></feed>";
}

class Feed : public Stage {
protected:
    Feed() {
        // An advertisement at the start would lie over the panel that these tests look for.
        the<WelcomeAd>()->atStart = false;
        store().set("AdsOff", 0);
    }
    ~Feed() {
        // The patience is shared by all tests, so the one that shortens it must not leave it so.
        // No feed, however broken, may log an error.
        Download::patience = 10;
        EXPECT_EQ(errorsLogged(), 0);
    }

    // Fetches a feed and, if it names one, the picture. Whether there is something to show then.
    bool offers(const std::string& url) {
        promotion.url = url;
        // One component serves all calls, so it is set back to the state before its first fetch.
        // The log is cleared too, or an old "No promotion" would end the waiting at once.
        promotion.first = true, promotion.ready = false;
        clearLog();
        promotion.renew();
        // The answer comes in real time from the server's thread, so each step is followed by a
        // real millisecond.
        for (int i = 0; i < 5000 && !promotion.ready && !wasLogged("No promotion"); i++) step(), usleep(1000);
        // Exactly one of the two must have happened. This also fails if the waiting ran out with
        // neither.
        EXPECT_NE(promotion.ready, wasLogged("No promotion"));
        return promotion.ShowPanel();
    }
    CrossPromotion& promotion = *the<CrossPromotion>();
    Server server;
};

TEST_F(Feed, ItsPanelShowsThePictureAndLeadsToTheGame) {
    server.pages = {{"/feed", feed(server.address + "/cake.png")}, {"/cake.png", picture(900, 450)}};
    promotion.storePage = "https://example.org/games/";
    ASSERT_TRUE(offers(server.address + "/feed"));
    // The panel comes two seconds after it was asked for: not yet at 1.9, there at 2.1.
    pass(1.9f);
    EXPECT_FALSE(findInSight("Promotion"));
    pass(0.2f);
    ASSERT_TRUE(findInSight("Promotion/Picture"));
    EXPECT_EQ(promotion.image->picture.info()->w, 900);
    // Fitted to a width of 520 with its shape kept: 450 * 520 / 900 = 260.
    EXPECT_EQ(promotion.image->size, (Vec2{520, 260}));
    PlayerHand([this] { step(); }).tap("PromotionOpen");
    EXPECT_TRUE(wasLogged("Opens https://example.org/games/cake.shop"));
    EXPECT_FALSE(findInSight("Promotion"));
    EXPECT_TRUE(promotion.ShowPanel()); // the picture is known by now
    run.load("Stage");
    pass(3);
    EXPECT_FALSE(findInSight("Promotion")); // it was meant for the scene before
}

TEST_F(Feed, WhatIsBrokenHugeOrEndlessIsLeftAlone) {
    // Shortens the wait for the endless pages.
    Download::patience = 1;
    std::string good = picture(20, 20), cut = good.substr(0, good.size() / 2);
    // Each page has one thing wrong. The wide ones are small files with 1100 pixels in a row, the
    // huge one is a good feed behind three million spaces, and the broken one stops before its
    // closing tags.
    server.pages = {{"/good.png", good},
                    {"/good.jpg", picture(40, 20, true)},
                    {"/cut.png", cut},
                    {"/wide.png", picture(1100, 2)},
                    {"/wide.jpg", picture(1100, 2, true)},
                    {"/huge", std::string(3'000'000, ' ') + feed(server.address + "/good.png")},
                    {"/broken", feed(server.address + "/good.png").substr(0, 200)}};
    const std::pair<const char*, bool> feeds[] = {{"/huge", false}, {"/broken", false}, {"/endless", false}, {"/missing", false}};
    for (auto& [page, works] : feeds) EXPECT_EQ(offers(server.address + page), works) << page;
    const std::pair<const char*, bool> pictures[] = {{"/good.png", true},  {"/good.jpg", true},    {"/cut.png", false},
                                                     {"/wide.png", false}, {"/wide.jpg", false},   {"/endless", false},
                                                     {"/huge", false},     {"/missing.png", false}};
    for (auto& [page, works] : pictures) {
        // The feed itself is good here, so the outcome depends on the picture alone.
        server.pages["/feed"] = feed(server.address + page);
        EXPECT_EQ(offers(server.address + "/feed"), works) << page;
    }
}

TEST(FeedText, OnlyWhatIsAsItShouldBeCounts) {
    auto text = [](const std::string& value, const std::string& id, const std::string& image) {
        return "<feed><!-- ours --><a><b><Bundles><x id='me' value='" + value + "'/></Bundles></b><Links><Data id='" + id +
               "'><!-- new --><Image value='" + image + "'/></Data></Links></a></feed>";
    };
    // Capitals do not matter in the value, but "yes" below is not taken for true.
    EXPECT_EQ(readFeed(text("TRUE", "cake", "https://x/1.png"), "me").size(), 1u);
    // Each differs from the good one in a single point: the value, our own id, an address that is
    // not a web address, an id with characters for paths and commands. The last two are an
    // unclosed feed and an empty one.
    for (auto& bad : {text("false", "cake", "https://x/1.png"), text("yes", "cake", "https://x/1.png"),
                      text("true", "me", "https://x/1.png"), text("true", "cake", "file:///etc/passwd"),
                      text("true", "../../cake; rm", "https://x/1.png"), std::string("<feed>"), std::string()})
        EXPECT_TRUE(readFeed(bad, "me").empty()) << bad;
    std::string many = "<f><a><Bundles><x id='me' value='true'/></Bundles><Links>";
    // However many entries a feed has, the list made from it must stay short.
    for (int i = 0; i < 2000; i++) many += "<Data id='g'><Image value='http://x'/></Data>";
    EXPECT_LT(readFeed(many + "</Links></a></f>", "me").size(), 100u);
}
