/*
 * Plays an advertising network inside the game. A request makes an object with an Ad on it,
 * answer() decides after a delay whether it is filled, and present() turns it into a banner panel
 * or a card over the whole screen. Events don't run where they happen: report() puts them in the
 * network's mail, and deliver() runs them in order later. A banner keeps checking what lies
 * beneath it, and shrinks or hides.
 */
#include "ad-network.h"
#include "kit/kit.h"

static bool filled(AdKind kind) { return kind == AdKind::Rewarded ? !store().getBool("AdsOff") : advertisementsFilled(); }

// ---- What is seen

constexpr int rewardTakes = 5; // seconds

// A refusal leaves ready as it was, so the same advertisement can be tried again later. Rewarded
// ones may open at a time scale of 0, but not while the game stands still.
void Ad::present() {
    bool fillsScreen = kind != AdKind::Banner;
    bool asked = kind == AdKind::Rewarded; // the others never come over a question that holds the time
    if (!filled(kind) || (fillsScreen && (game().standsStill() || (!asked && game().timeScale == 0))))
        return report(&AdEvents::failedToShow);
    ready = false;
    fillsScreen ? addCard() : addPanel();
    report(&AdEvents::opened);
}

void Ad::addPanel() {
    static const struct {
        const char* picture;
        float scale;
    } looks[] = {{"shell/ads/banner", 0.8f}, {"shell/ads/strip", 1}, {"shell/ads/rectangle", 0.85f}};
    // The object sits on the screen edge, 1 for top and -1 for bottom, and the panel hangs inwards
    // from it. Scaling the object therefore keeps the panel at the edge.
    float side = position == BannerPosition::Top ? 1 : -1;
    object.at(0, side * canvasHeight / 2).scaled(looks[int(size)].scale);
    spawn(object, "Panel", [&](Object& panel) {
        Image& image = panel.picture(looks[int(size)].picture).get<Image>();
        panel.at(0, -side * image.size.y / 2);
        addText(panel, "Words", "Advertisement", 40, {400, 70}).at(0, size == BannerSize::MediumRectangle ? -95 : 3);
    });
    repeat<&Ad::giveWay>(0, 0.25f);
    giveWay();
}

void Ad::addCard() {
    bool paid = kind == AdKind::Rewarded;
    object.toFront();
    spawn(object, "Card", [&](Object& card) {
        card.picture("shell/ads/card").get<Image>().stopsPresses = true;
        addText(card, "Title", "Advertisement", 60, {560, 80}).at(0, -45);
        words = addText(card, "Words", "Your patients are waiting!", 40, {560, 60}).at(0, -125).get<Text>();
        if (paid) {
            Object& frame = card.image("Bar", "kit/bar-frame").at(0, -200);
            bar = frame.image("Fill", "kit/bar-fill").get<Image>();
            bar->fill = 0;
        }
        addButton(card, "CloseAd", paid ? "kit/button-grey" : "kit/button-green", paid ? "No, thanks" : "Continue",
                  calling<&Ad::close>(*this))
            .at(0, -315);
    });
    // Set only for cards. Without it close() does nothing, so Back leaves banners alone; with it
    // AdUnit::load() asks for nothing new.
    onScreen = true;
    game().standStill(object);
    if (paid) start<&Ad::countDown>();
}

Routine Ad::countDown() {
    Tween(bar->object, Tween::Fill, {1, 0}).in(rewardTakes).ease(Ease::Linear);
    for (int left = rewardTakes; left > 0; left--) {
        words->words = "Your reward comes in " + std::to_string(left);
        co_await seconds(1);
    }
    words->words = "The reward is yours!";
    object["CloseAd"].get<Image>().show("kit/button-green");
    object["CloseAd/Label"].get<Text>().words = "Continue";
    report(&AdEvents::earned);
}

void Ad::everyFrame() {
    if (pointer().keyDown(Key::Back)) close();
}

void Ad::close() {
    if (!std::exchange(onScreen, false)) return;
    report(&AdEvents::closed);
    // Goes through the mail behind the closed event, so that its listeners still find the
    // advertisement.
    network->tell([ad = Ref(this)] {
        if (ad) ad->object.destroy();
    });
}

// Whether a part of the screen holds something that the player wants: words, a button, a tool, a spot for it.
// What lies under a popup or a loading screen does not count, nor does what is hidden by a tenth only.
static bool wanted(const Rect& area) {
    auto hides = [&](Object& object, const Rect& place) {
        Vec2 size = place.high - place.low;
        Vec2 common{std::min(place.high.x, area.high.x) - std::max(place.low.x, area.low.x),
                    std::min(place.high.y, area.high.y) - std::max(place.low.y, area.low.y)};
        // A button of 100 by 50 has an area of 5000: an overlap of 100 by 4 is below the tenth of
        // 500 and is ignored, one of 100 by 5 counts.
        if (common.x <= 0 || common.y <= 0 || common.x * common.y < size.x * size.y / 10) return false;
        Ref<Object> top = pointer().hitAt(place.centre()).object;
        return !top || top->isUnder(object) || listener(top.get(), Behaviour::Press | Behaviour::Drag);
    };
    bool found = false;
    Ref<Object> carried = pointer().carried; // it only passes by
    forEachShown([&](Object& object) {
        // The networks live on this canvas, and without the test a banner would find its own
        // words.
        if (object.isUnder(game().canvas(Layer::Advertisements)) || (carried && object.isUnder(*carried))) return false;
        for (auto& one : object.behaviours) {
            if (!one->enabled) continue;
            Rect place;
            if (auto* graphic = dynamic_cast<Graphic*>(one.get())) {
                Object* hears = listener(&object, Behaviour::Press | Behaviour::Drag);
                bool touchable = hears && (hears == &object || graphic->takesHits);
                if (!touchable && !dynamic_cast<Text*>(graphic)) continue;
                place = onCanvas(*graphic);
            } else if (auto* collider = dynamic_cast<Collider*>(one.get())) place = onCanvas(*collider);
            else continue;
            if ((found = hides(object, place))) return true;
        }
        return false;
    });
    return found;
}

void Ad::giveWay() {
    if (kind != AdKind::Banner || !object.shown() || object.children.empty()) return;
    Vec2 panel = object["Panel"].get<Image>().size;
    // A strip is tried at 1, 0.9, 0.8, 0.7 and 0.6. If it still covers something at 0.6, the scale
    // drops to 0.5, the loop ends and the banner is hidden. Nothing here makes it larger again.
    for (; object.scale.x > 0.55f; object.scaled(object.scale.x - 0.1f)) {
        float width = panel.x * object.scale.x / 2, edge = object.position.y;
        float inner = edge - std::copysign(panel.y * object.scale.y, edge);
        if (!wanted({{-width, std::min(edge, inner)}, {width, std::max(edge, inner)}})) return;
    }
    object.hide();
}

// ---- What is told

void Ad::report(Event AdEvents::*what) {
    network->tell([ad = Ref(this), what] {
        if (ad) ((*ad).*what)();
    });
}

void AdNetwork::created() { repeat<&AdNetwork::deliver>(0, float(stepLength)); }

void AdNetwork::tell(Action news) {
    std::lock_guard lock(door);
    mail.push_back(std::move(news));
}

void AdNetwork::deliver() {
    std::vector<Action> now;
    {
        // The lock is held for the swap only. The news may call tell() again, which would lock the
        // same mutex a second time; what it adds waits for the next delivery.
        std::lock_guard lock(door);
        now.swap(mail);
    }
    for (auto& news : now) guarded(*this, news);
}

void AdNetwork::initialize(bool consent_) {
    consent = consent_;
    later<&AdNetwork::start>(answersAfter);
}

void AdNetwork::start() {
    // Comes before the event, as its listeners call AdUnit::load(), which turns back without it.
    isInitialized = true;
    tell([this] { initialized(); });
}

Ad& AdNetwork::request(AdKind kind, const std::string& unit, BannerSize size, BannerPosition position) {
    log("Ad request " + unit + ", npa " + (consent ? "0" : "1")); // 1: no personal advertisements
    static const char* const names[] = {"Banner", "Interstitial", "RewardedAd", "AppOpenAd"};
    Object& place = spawn(object, names[int(kind)], [&](Object& made) {
        made.add<Ad>([&](Ad& ad) {
            ad.kind = kind, ad.unit = unit, ad.size = size, ad.position = position;
            ad.network = *this;
        });
    });
    Ad& ad = place.get<Ad>();
    later<&AdNetwork::answer>(answersAfter, Ref(ad));
    return ad;
}

void AdNetwork::answer(Ref<Ad> ad) {
    if (!ad) return; // nobody waits for it any more
    // ready must be set before the report, since listeners of loaded may show the advertisement at
    // once.
    ad->ready = filled(ad->kind) && has(*ad);
    ad->report(ad->ready ? &AdEvents::loaded : &AdEvents::failed);
}
