/*
 * Advertises other games with a popup and with icons. renew() fetches the feed the first time and
 * picks from the kept list afterwards; readFeed() turns the XML into games with picture addresses,
 * chooseGame() draws one at random, and fetchPicture() loads its picture and sets ready. Before
 * that ShowPanel() refuses; afterwards it opens the popup two seconds later. Closing it chooses
 * the next game. The routines run over many frames, so a new choice stops an unfinished picture
 * and a new scene stops a waiting popup.
 */
#include "cross-promotion.h"
#include "decode-picture.h"
#include "download.h"
#include "kit/kit.h"
#include <fstream>
#include <pugixml.hpp>

constexpr size_t largestFeed = 200'000, largestPicture = 1'000'000, mostPictures = 20;
constexpr int widestPicture = 1024;
constexpr Vec2 pictureRoom{520, 340};

static bool isAddress(const std::string& text) { return text.starts_with("http://") || text.starts_with("https://"); }

// The id is appended to the store address, so it may hold only characters that need no escaping
// there.
static bool isPlain(const std::string& id) {
    return !id.empty() && id.size() <= 100 && std::all_of(id.begin(), id.end(), [](unsigned char letter) {
        return std::isalnum(letter) || letter == '.' || letter == '_' || letter == '-';
    });
}

// Looks at any depth of the group for an entry with our own id whose parent is Bundles. The value
// is compared in lower case, so True and TRUE count as well.
static bool enables(const pugi::xml_node& group, const std::string& own) {
    auto entry = group.find_node([&](const pugi::xml_node& node) {
        std::string value = node.attribute("value").value();
        for (char& letter : value) letter = char(std::tolower(static_cast<unsigned char>(letter)));
        return node.parent().name() == std::string("Bundles") && node.attribute("id").value() == own && value == "true";
    });
    return bool(entry);
}

std::vector<Promoted> readFeed(const std::string& xml, const std::string& own) {
    std::vector<Promoted> links;
    pugi::xml_document feed;
    if (!feed.load_buffer(xml.data(), xml.size())) return links;
    for (auto& group : feed.document_element().children()) {
        if (!enables(group, own)) continue;
        links.clear(); // the last group that speaks for us counts
        // Counts over all games of the group: three games of 8 pictures each keep 8, 8 and 4.
        size_t pictures = 0;
        auto list = group.find_node([](auto& node) { return node.name() == std::string("Links"); });
        for (auto& data : list.children("Data")) {
            Promoted game{data.attribute("id").value(), {}};
            if (game.id == own || !isPlain(game.id)) continue;
            for (auto& image : data.children("Image"))
                if (std::string address = image.attribute("value").value(); isAddress(address) && pictures < mostPictures)
                    game.pictures.push_back(address), pictures++;
            // chooseGame() picks from pictures without a test, so a game without one must not get
            // in.
            if (!game.pictures.empty()) links.push_back(game);
        }
    }
    return links;
}

void CrossPromotion::renew() {
    if (std::exchange(first, false)) start<&CrossPromotion::fetch>();
    else chooseGame();
}

Routine CrossPromotion::fetch() {
    if (url.empty()) co_return;
    std::string text;
    if (isAddress(url)) {
        Download feed(url, largestFeed, "");
        while (feed.running()) co_await nextStep();
        if (feed.complete) text = feed.data;
    } else {
        text.resize(largestFeed);
        std::ifstream in(url);
        in.read(text.data(), std::streamsize(text.size()));
        // gcount() is what was really read: 0 for a missing file, at most largestFeed for a longer
        // one.
        text.resize(size_t(in.gcount()));
    }
    links = readFeed(text, application);
    if (links.empty()) log("No promotion in " + url);
    chooseGame();
}

void CrossPromotion::chooseGame() {
    ready = false;
    if (links.empty()) return;
    const Promoted& game = links[size_t(randomInt(0, int(links.size())))];
    page = storePage.empty() ? "" : storePage + game.id;
    // An older download could otherwise finish later and put its picture above the page of the new
    // game.
    stop<&CrossPromotion::fetchPicture>();
    start<&CrossPromotion::fetchPicture>(game.pictures[size_t(randomInt(0, int(game.pictures.size())))]);
}

Routine CrossPromotion::fetchPicture(std::string imageLink) {
    Picture& picture = known[imageLink];
    // Empty for a new address and also after a failed try, which is thus repeated.
    if (!picture) {
        Download file(imageLink, largestPicture);
        while (file.running()) co_await nextStep();
        if (file.complete) picture = decodePicture(file.data, widestPicture);
    }
    if (!picture) {
        log("No promotion picture in " + imageLink);
        co_return;
    }
    image->show(picture);
    // The smaller factor keeps the proportions: 1040 by 510 gives 0.5 and 0.667, so it becomes 520
    // by 255. Small pictures grow in the same way.
    image->size = image->size * std::min(pictureRoom.x / image->size.x, pictureRoom.y / image->size.y);
    ready = true;
}

bool CrossPromotion::ShowPanel() {
    if (!ready || store().getBool("AdsOff")) return false;
    log("yes");
    start<&CrossPromotion::comeUp>();
    return true;
}

Routine CrossPromotion::comeUp() {
    co_await seconds(2);
    panel->show();
}

// It was meant for the scene before.
void CrossPromotion::sceneLoaded() {
    stop<&CrossPromotion::comeUp>();
    panel->hide();
}

void CrossPromotion::visit() {
    // Comes before close(), which chooses another game and so changes page.
    openAddress(page);
    close();
}

void CrossPromotion::close() {
    panel->hide();
    renew();
}

void GameIcons::showOne() {
    if (!icons.empty()) icons[size_t(randomInt(0, int(icons.size())))]->show();
}

void addGameIcons(Scene& scene, Vec2 place) {
    auto& manager = scene.add<GameIcons>();
    for (std::string number : {"1", "2"}) {
        std::string address = setting("game " + number);
        if (address.empty()) continue;
        Object& icon = scene.image("Game" + number, "shell/ads/promotion-icon-" + number).at(place).scaled(0.45f);
        icon.add<Button>().clicked += calling<&GameIcons::IconClick>(manager, address);
        // Hidden until showOne() picks it.
        manager.icons.push_back(icon.hidden());
    }
}

const KeptEntry promotion([] {
    game().canvas(Layer::Services).child("CrossPromotion").add<CrossPromotion>([](CrossPromotion& promotion) {
        Popup popup = addPopup(game().canvas(Layer::Tickers), "Promotion", "shell/ads/promotion", "", Popup::Stands);
        addText(popup.panel, "Title", "Our other games", 54, {420, 80}, white).at(0, 288);
        promotion.panel = popup.whole;
        // Stays without a picture until fetchPicture() has one.
        promotion.image = popup.panel.image("Picture", "").at(0, 42).get<Image>();
        addButton(popup.panel, "PromotionOpen", "kit/button-green", "Have a look", calling<&CrossPromotion::visit>(promotion))
            .at(0, -225);
        takeBackKey(addRoundButton(popup.panel, "PromotionClose", "red", "close", calling<&CrossPromotion::close>(promotion))
                        .at(312, 342)
                        .scaled(0.8f));
    });
});
