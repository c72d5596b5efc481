#include "hub.h"
#include "engine/device.h"
#include "engine/particles.h"
#include "engine/widgets.h"
#include "scene-loader.h"

static bool isOpen(const HubPage& page) { return page.key.empty() || store().getInt(page.key) == 1; }

void Hub::firstFrame() {
    if (store().getInt("MODE_2_unlock") != 1) { // at the first visit all departments open
        for (auto& key : {"MODE_2_unlock", "MODE_5_unlock", "MODE_6_unlock", "MODE_7_unlock"})
            store().set(key, 1);
        for (auto& door : doors)
            if (!door.department->page.key.empty()) store().set(door.department->page.key, 1);
    }
    for (auto& door : doors) door.picture->get<Image>().enable(isOpen(door.department->page));
    if (!doors.empty()) Music::play(doors[0].department->music, wholeHouse); // the hub has its first department's
}

void Hub::openPage(size_t number) {
    const Door& door = doors[number];
    const HubPage& page = door.department->page;
    if (!isOpen(page)) {
        int coins = store().getAmount(fundKey);
        if (coins < page.price) {
            missing->words = std::to_string(page.price - coins);
            tooExpensive->show();
            return;
        }
        store().set(page.key, 1);
        store().set(fundKey, coins - page.price);
        door.picture->get<Image>().enable();
    }
    start<&Hub::clickAnimation>(door.button);
    if (page.list.empty()) return leaveTo(*door.department);
    if (!page.event.empty()) analytics("Quillix_ModeSelected_" + page.event);
    listLeft = page.list;
    (*game().scene)[page.list].show();
}

Routine Hub::clickAnimation(Ref<Object> button) {
    button->scaled(enterSize);
    button->grow(0.8f * enterSize).in(0.15f);
    co_await seconds(0.14f);
    button->grow(enterSize).in(0.15f);
}

void Hub::leaveTo(const Department& department) {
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
    if (store().getString("FirstTimeInGame", "Yes") != "Yes") return;
    analytics("GameDesigneFirstMode" + scene);
    store().set("FirstTimeInGame", "No");
}

const Department* Hub::visitedDepartment() const {
    for (auto& door : doors)
        if (door.department->visited) return door.department;
    return nullptr;
}

void Hub::visit() {
    const Department& department = *visitedDepartment();
    leaveTo(department);
    department.visited();
}

void Hub::giveCoins() {
    store().add(fundKey, 100);
    if (coinRain) coinRain->play();
}
