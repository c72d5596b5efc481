/*
 * Runs the hub: a book with one leaf for each department, whose button buys the department if it
 * is closed and then enters it. A tap goes through openDoor() to openPage(), which either reports
 * the missing coins, shows a list of levels in this scene, or leaves for the department's own
 * scene. What is open and what the player owns is kept in the store, so doors and pictures follow
 * from the stored keys. The spinner and the swinging button at the end are independent of the
 * book.
 */
#include "hub.h"
#include "engine/device.h"
#include "engine/particles.h"
#include "engine/widgets.h"
#include "gleam.h"
#include "kit/kit.h"
#include "kit/pagination.h"
#include "scene-loader.h"

static bool isOpen(const HubPage& page) { return page.key.empty() || store().getInt(page.key) == 1; }

void Hub::firstFrame() {
    if (store().getInt("MODE_2_unlock") != 1) { // at the first visit all departments open
        for (auto& key : {"MODE_2_unlock", "MODE_5_unlock", "MODE_6_unlock", "MODE_7_unlock"}) store().set(key, 1);
        for (auto& door : doors)
            if (!door.department->page.key.empty()) store().set(door.department->page.key, 1);
    }
    if (!store().getBool("FirstTimeGameOpen")) {
        store().add(coinsKey, 500);
        store().setBool("FirstTimeGameOpen", true);
    }
    // Must follow the first-visit block above, which stores the keys that are read here.
    for (auto& door : doors) door.picture->get<Image>().enable(isOpen(door.department->page));
    Music::play(doors.at(0).department->music, wholeHouse); // the hub has its first department's
}

void Hub::openDoor(size_t number) {
    cancel<&Hub::openPage>();            // a double tap opens it once
    later<&Hub::openPage>(0.2f, number); // the page may turn meanwhile
}

void Hub::openPage(size_t number) {
    const Door& door = doors[number];
    const HubPage& page = door.department->page;
    if (!isOpen(page)) {
        int coins = store().getAmount(fundKey);
        // Nothing is spent here: with 120 coins and a price of 300, the notice names the missing
        // 180.
        if (coins < page.price) return void(start<&Hub::tellMissing>(page.price - coins));
        store().set(page.key, 1);
        // The purchase doesn't end the tap; the code below enters the department straight away.
        store().add(fundKey, -page.price);
        door.picture->get<Image>().enable();
    }
    // The button rests at 1.15, not 1, so the swell is reckoned from that: 0.8 * 1.15 = 0.92.
    swell(*door.button, 0.8f * enterSize, 0.15f, enterSize);
    if (page.list.empty()) return leaveTo(*door.department);
    if (!page.event.empty()) analytics("Quillix_ModeSelected_" + page.event);
    listLeft = page.list;
    (*game().scene)[page.list].show();
}

void Hub::leaveTo(const Department& department) {
    // Tested before the event is sent, so taps during a departure are not counted.
    if (leaving()) return;
    if (!department.page.event.empty()) analytics("Quillix_ModeSelected_" + department.page.event);
    leaveThrough(department.selection, department.page.wait);
}

static Routine throughAdvertisements(float wait) {
    co_await seconds(wait);
    co_await bannerAndBreak(0, 1, AdPlacement::SelectionScene);
}

void Hub::leaveThrough(const std::string& scene, float wait) {
    if (leaveFor(scene, loadingPanel(), throughAdvertisements(wait))) countFirstMode(scene);
}

void countFirstMode(const std::string& scene) {
    // A missing entry reads as "Yes", so a new player is counted once; the "No" stored below ends
    // it.
    if (store().getString("FirstTimeInGame", "Yes") != "Yes") return;
    analytics("GameDesigneFirstMode" + scene);
    store().set("FirstTimeInGame", "No");
}

const Department* Hub::visitedDepartment() const {
    for (auto& door : doors)
        if (door.department->visited) return door.department;
    return nullptr;
}

// Needs a department whose `visited` is set, since the pointer is used without a test. If several
// have one, the first in the book's order is taken.
void Hub::visit() {
    const Department& department = *visitedDepartment();
    leaveTo(department);
    department.visited();
}

Routine Hub::explainFund() {
    return tell({.name = "FundNotice", .words = "Hearts, X-rays and special guests bring hospital coins for new departments."});
}

// For a closed department.
Routine Hub::tellMissing(int coins) {
    return tell({.name = "NotEnoughCoins", .title = "You still need", .more = [=, this](Object& panel) {
                     panel.image("Coin", "kit/hospital-coin").at(-185, 5).scaled(1.2f);
                     addText(panel, "Missing", std::to_string(coins), 56, {120, 70}).at(-85, 5);
                     // The button keeps a reference to the whole notice, so that fillFund() can
                     // remove it once the video has been watched.
                     Object& video = addButton(panel, "FillFund", "kit/button-blue", "+100", [this, notice = Ref(panel.parent)] {
                         the<AdsWrapper>()->ShowRewardedAd(calling<&Hub::fillFund>(*this, notice));
                     });
                     video.at(120, 5).scaled(0.88f).image("Video", "kit/video").at(-70, 4);
                     video["Label"].at(40, 4);
                 }});
}

void Hub::fillFund(Ref<Object> notice) {
    notice->destroy();
    // With a purse on screen the coins also rain into it; without one they are only stored.
    fund ? fund->give() : store().add(fundKey, 100);
}

static void addLeaf(Hub& hub, const Department& department) {
    const HubPage& page = department.page;
    // The leaf's origin lies at its left edge, and the paper is shifted back by the same 350, so
    // it is centred while the leaf turns about the spine.
    Object& leaf = hub.book->object.child(page.name).at(-350, 0); // its spine
    Object& paper = leaf.image("Paper", "shell/hub/book-page").at(350, 0);
    addText(paper, "Name", page.name, 64, {560, 90}).at(0, 350);
    Object& lock = paper.image("Closed", "kit/padlock").at(0, 110);
    // Added after the padlock so that it lies over it; firstFrame() disables the picture of a
    // closed department, and the padlock shows.
    Object& picture = paper.image("Picture", page.picture).at(0, 100).scaled(1.25f);
    if (page.paint) page.paint(picture);
    if (!page.key.empty()) {
        addText(lock, "Price", std::to_string(page.price), 44, {140, 60}).at(35, -110);
        lock.image("Coin", "kit/hospital-coin").at(-45, -110);
    }
    addText(paper, "Words", page.words, 36, {520, 90}).at(0, -165);
    // The current size of `doors` is the index this door gets from the push_back below, so the two
    // must stay in step.
    Object& enter = addButton(paper, page.door, "kit/button-green", "Enter", calling<&Hub::openDoor>(hub, hub.doors.size()));
    enter.at(0, -300).scaled(Hub::enterSize);
    Gleam& gleam = addGleam(enter, {200, 88});
    gleam.firstAfter = 1.5f;
    gleam.object.at(0, 5);
    hub.book->leaves.push_back(leaf);
    hub.doors.push_back({&department, enter, picture});
}

Hub& addBook(Scene& scene, const std::vector<const Department*>& pages) {
    static Static<std::map<std::string, int>> leaves; // that lay open in each book when the player went
    // The reference outlives this function inside the handler below. That works because the map is
    // static and a std::map doesn't move its entries when others are added.
    int& leafLeft = (*leaves)[game().sceneName];
    Hub& hub = scene.add<Hub>();
    PageBook& book = scene.child("Book").at(0, 20).add<PageBook>();
    hub.book = book;
    book.object.add<Pagination>(
        [&](Pagination& swipe) { swipe.left = calling<&PageBook::next>(book), swipe.right = calling<&PageBook::back>(book); });
    for (auto* department : pages) addLeaf(hub, *department);
    book.leaf = leafLeft;
    Object& back = addRoundButton(scene, "PageBack", "blue", "back", calling<&PageBook::back>(book)).at(-320, -530);
    Object& next = addRoundButton(scene, "PageNext", "blue", "next", calling<&PageBook::next>(book)).at(320, -530);
    // The arrows vanish at the ends of the book: with five leaves, `next` is hidden at leaf 4, as
    // 4 + 1 is not below 5.
    book.turned += [&book, &back, &next, &leafLeft] {
        leafLeft = book.leaf;
        back.show(book.leaf > 0);
        next.show(book.leaf + 1 < int(book.leaves.size()));
    };
    return hub;
}

void Spinner::everyFrame() {
    constexpr double between = 0.3; // two looks
    // Loses 1% in each frame and stops at 30 or less, so from 100 it takes about 120 frames to
    // come to rest.
    speed = speed > 30 ? speed - 0.01f * speed : 0;
    object.rotation += speed * game().delta(Clock::Game);
    double now = game().now(Clock::Game);
    Pointer& finger = pointer();
    // A new press starts measuring from its own position, so the gap since the last touch doesn't
    // count as a flick.
    if (finger.wentDown) fingerWas = finger.position.x, nextLook = now + between;
    if (!finger.down || now <= nextLook) return;
    nextLook += between;
    // The distance moved since the last look is added as degrees a second: 120 units give 120
    // more. Both directions speed it up alike.
    speed += std::abs(finger.position.x - std::exchange(fingerWas, finger.position.x));
}

Routine SwingingButton::swing() {
    // The starting pose comes last in both lists below, so each round ends where it began and
    // errors don't add up.
    Vec2 size = object.scale;
    float upright = object.rotation;
    do {
        co_await seconds(rest);
        for (Vec2 next : {swollen, size}) {
            object.grow(next).in(swellTime / 2).ease(Ease::OutQuad);
            co_await moved(swellTime / 2);
        }
        co_await seconds(rest);
        // One swing is three turns of half `swingTime` each, so it lasts 1.5 times `swingTime`.
        // Without `loop` there is just one swing.
        for (int i = 0; i < (loop ? swingsEach : 1); i++)
            for (float next : {degrees, -degrees, upright}) {
                object.turn(next).in(swingTime / 2).ease(Ease::OutQuad);
                co_await moved(swingTime / 2);
            }
    } while (loop);
}

Routine SwingingButton::moved(float time) {
    co_await seconds(time);
    while (held) co_await nextStep();
}
