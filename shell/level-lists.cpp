/*
 * Builds the hub's level panels and decides which one stands open when the player comes back. Of
 * the departments that name a list, one with page.reached gets a winding way, the others get pages
 * of buttons. WalkedWay collects the pieces of the way and lays them at its first frame, while
 * ScrollsUp moves the view towards the current station. Hub::listLeft carries the name of the open
 * list between visits.
 */
#include "level-lists.h"
#include "departments.h"
#include "hub.h"
#include "kit/kit.h"
#include "scroll-view.h"

Routine ScrollsUp::scroll() {
    // From 0 to 1 this takes about a hundred steps with 0.01 s between them. A view already at or
    // past the goal does not move.
    for (auto& view = object.get<ScrollView>(); view.position() < to;) {
        view.setPosition(view.position() + 0.01f);
        co_await seconds(0.01f);
    }
}

void WalkedWay::firstFrame() {
    if (level == 1) pieces.at(0).bed->show();
    // Piece i joins levels i + 1 and i + 2. At level 4, last is 2: pieces 0 and 1 are put in place
    // at once and piece 2 slides in. At level 1 it is -1 and the loop does nothing.
    int last = level - 2; // it opens now
    for (int i = 0; i <= last && i < int(pieces.size()); i++) {
        auto& [path, bed] = pieces[size_t(i)];
        if (i < last) path->object.position = {};
        else bed->show(), path->enable();
    }
}

Popup addPagePanel(Scene& scene, const std::string& name, const std::string& title) {
    Popup made = addPopup(scene, name, "kit/panel", title, Popup::Stands);
    made.panel.at(0, 22);
    return made;
}

// Not where "Enter" was: a child taps twice.
void addClose(const Popup& popup) {
    takeBackKey(addRoundButton(popup.panel, popup.whole.name + "Close", "red", "close",
                               [list = Ref(popup.whole)] {
                                   list->hide();
                                   // addLevelLists shows the list that is named here, so a closed
                                   // one must not stay named.
                                   Hub::listLeft = "";
                               })
                    .at(268, 318)
                    .scaled(0.8f));
}

// A panel with the levels of a department.
static void addLevels(Scene& scene, const Department& department) {
    const std::string& name = department.page.list;
    Popup popup = addPagePanel(scene, name, department.page.name);
    Object& view = popup.panel.child("View").at(0, -50);
    view.add<Frame>().size = {640, 760};
    addPicker(view, name + "Pages", department.levels(),
              {.button = "kit/round-green",
               .rows = 3,
               .gap = {180, 150},
               .pageWidth = 640,
               .lockAt = {-38, -30},
               .lockSize = 0.42f,
               .arrows = {240, -280},
               .scale = 1.25f,
               .opensAt = department.page.next});
    addClose(popup);
}

// Or stations on a way that winds up, as far as the player has come.
static void addStory(Scene& scene, const Department& department) {
    Popup popup = addPagePanel(scene, department.page.list, department.page.name);
    constexpr Vec2 seen{600, 450};
    constexpr float step = 108; // four are seen at once
    std::vector<Choice> patients = department.levels();
    int parts = int(patients.size());
    Object& view = popup.panel.child("View").at(0, -30).plain({1, 1, 1, 0}, seen);
    view.add<Frame>().size = seen;
    Object& way = view.child("Way");
    auto& scroll = view.add<ScrollView>();
    scroll.content = way;
    scroll.contentSize = {seen.x, step * float(parts) + 20};
    scroll.setPosition(0);

    int current = department.page.reached();
    // Left and right by turns, centred on 0: with 10 parts, part 0 stands at -130, -486 and part 9
    // at 130, 486.
    auto station = [=](int part) { return Vec2{part % 2 == 0 ? -130.0f : 130.0f, (float(part) - float(parts - 1) / 2) * step}; };
    auto& walked = way.add<WalkedWay>([&](WalkedWay& made) { made.level = current; });
    for (int part = 0; part + 1 < parts; part++) {
        Vec2 middle = (station(part) + station(part + 1)) / 2, half = station(part + 1) - middle;
        Object& piece = way.child("Piece").at(middle);
        piece.add<Frame>().size = {seen.x, step};
        auto draw = [&](const char* name, float width, Colour colour) -> Object& {
            Object& made = piece.child(name);
            made.add<Line>([&](Line& path) { path.points = {half * -1, half}, path.width = width, path.colour = colour; });
            return made;
        };
        Object& bed = draw("Bed", 34, rgb(0xd3e6f0));
        // The line reaches one half to either side, so moved by -2.2 halves its upper end lies at
        // -1.2, short of the lower station. The tween stays disabled until WalkedWay enables it
        // for the piece that opens.
        auto& path = draw("Path", 18, rgb(0x54c957)).at(half * -2.2f).add<PositionTween>([&](PositionTween& opening) {
            opening.from = half * -2.2f, opening.delay = 0.8f, opening.enabled = false;
        });
        walked.pieces.push_back({path, bed});
    }
    for (int part = 0; part < parts; part++) {
        Choice& patient = patients[size_t(part)];
        patient.look(addButton(way, patient.name, "kit/round-green", "", patient.choose).at(station(part)).scaled(1.05f));
    }
    // Station 4 of 10 gives 3 / 9, a third of the way up.
    view.add<ScrollsUp>().to = float(current - 1) / (parts - 1);
    addClose(popup);
}

void addLevelLists(Scene& scene) {
    for (auto* department : departmentsInBook())
        if (!department->page.list.empty()) (department->page.reached ? addStory : addLevels)(scene, *department);
    // Who comes back finds the list from which he went, also after the phone, unless he was somewhere else meanwhile.
    auto* from = departmentWith(std::exchange(*selectionHere, ""));
    // A reference, so the choice below also stays in Hub::listLeft. If he comes from no known
    // department, the name already there stands.
    std::string& list = *Hub::listLeft;
    if (from) list = from->page.reached ? "" : from->page.list;
    if (!list.empty()) scene[list].show();
}
