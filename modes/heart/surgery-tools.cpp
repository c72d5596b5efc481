/*
 * Animates the surgeons' instruments and builds the rows that the levels put into their tables. A
 * builder names the tool, its look and its spots, and often a setup function hands the step the
 * chest, the heart or the pictures it will move; the step's coroutines then run when the player
 * uses the tool. Some rows lean on earlier ones: pipesOut() finds the pipes by the names that
 * pipesIn() gave them, and the taps of winds() turn the Spreader that use() has made.
 */
#include "surgery-tools.h"
#include "kit/kit.h"
#include "kit/decorations.h"
#include "kit/sounds.h"

namespace Heart {

// ---- Beside the patient

void HandTray::activated() {
    // The start is set anew at each arrival, so the tray slides in from outside wherever it was
    // before.
    object.position = outside();
    object.move(place).in(0.5f).ease(Ease::OutQuad);
    playSound("membrane-woosh");
}

void HandTray::goes() {
    playSound("membrane-woosh");
    // The children are hidden one by one before the tray itself; hiding only the tray would bring
    // its old load back with the next comes(). Those whose names begin with Hose are left switched
    // on.
    object.move(outside()).in(0.5f).ease(Ease::InQuad).then([this] {
        for (auto& one : object.children) one->show(one->name.starts_with("Hose"));
        object.hide();
    });
}

// The object is made hidden and gets its place at once, so that place is known before comes()
// shows it and activated() reads it.
template <class T> static T& addBeside(Object& view, const char* name, const Picture& picture, Vec2 place) {
    Object& made = view.image(name, picture).at(place).hidden();
    return made.add<T>([&](T& one) { one.place = place; });
}
HandTray& addHandTray(Object& view) { return addBeside<HandTray>(view, "HandTray", "instruments/hand-tray", {-150, -350}); }

// ---- The heart-lung machine

Routine FitsAnywhere::work() {
    playSound("collision");
    co_await seconds(0.5f);
    tool->stay(*treatment->marks);
    // A placed tool leaves the list, so the front of the list is the next one to use and its size
    // tells how many are left.
    std::erase(tools, tool);
}

namespace {
// One pipe after the other comes out of the machine.
class HeartPipes : public FitsAnywhere {
    void getReady() override {
        wish.shown.sign = ofItsColour();
        if (std::exchange(tool, tools.front()) == tool) return;
        // Starts 60 below its home and rises out of the machine.
        tool->object.show().moveY(tool->home.y - 60).from().in(0.35f).ease(Ease::OutBack);
    }
    // Only the pipe that has come out may be taken, though the others are in the list already.
    std::vector<Ref<Tool>> choice() const override { return {tool}; }

    // Where the hint leads, though it fits anywhere: from right to left they are red and blue by turns, as the pipes are.
    Ref<Object> ofItsColour() const {
        // With 4 pipes left the red Pipe1 is out and an odd index is sought, so the hint goes to
        // target 3; with 3 left it goes to 2, and so on. If the player has filled all places of
        // that colour, there is none to point at. The index is unsigned, so it is tested before it
        // is lowered.
        for (size_t i = targets.size(); i-- > 0;)
            if (!targets[i].treated && i % 2 != tools.size() % 2) return targets[i].object;
        return nullptr;
    }
};

class PipesOut : public Step {
public:
    bool flyAway = false; // up, with their hoses; otherwise the machine draws them in

    Routine work() override {
        playSound("collision");
        Object& pipe = *here().object->parent;
        Object& machine = treatment->part("Machine");
        // The pipe becomes a child of the machine first, because port() gives places in the
        // machine's own coordinates.
        pipe.moveTo(machine);
        // Targets count from 0 and pipes from 1: the first goes to port(1) at x = 52 - 130 = -78,
        // the fourth to port(4) at 78.
        Vec2 port = HeartMachine::port(at + 1);
        pipe.move(flyAway ? Vec2{pipe.position.x, 1400} : port).in(flyAway ? 0.7f : 0.3f).ease(Ease::InQuad);
        if (!flyAway) pipe.turn(0).in(0.3f);
        else machine["Hose" + std::to_string(at + 1)].dissolve(0).in(0.5f);
        co_await seconds(0.3f);
        // A pipe that is drawn in has arrived after these 0.3 seconds and can vanish. One that
        // flies away needs 0.7 and goes on moving while the next may be tapped.
        if (!flyAway) pipe.hide();
    }
};
} // namespace

HeartMachine& addHeartMachine(Object& view) {
    auto& machine = addBeside<HeartMachine>(view, "Machine", tools + "machine", {245, -350});
    machine.screen = machine.object.image("Beat", tools + "beat").at(0, -8).hidden();
    // The line is filled from nothing to its full width every 0.8 seconds. This runs from the
    // start, so beats() has only to show it.
    Tween(*machine.screen, Tween::Fill, {0, 0}).from().in(0.8f).loop(Loop::Loop);
    return machine;
}

StepEntry HeartMachine::pipesIn(const Spots& sockets) const {
    return stepByHand<HeartPipes>("Pipes", sockets, [machine = Ref(object)](HeartPipes& step) {
        for (int number = 1; number <= 4; number++) {
            // Odd pipes are red and even ones blue. ofItsColour() counts on these turns, so a
            // change here needs one there.
            bool red = number % 2 == 1; // as the vessel that is nearest to it
            Tool& pipe = addTool(*step.treatment->tray, "Pipe" + std::to_string(number),
                                 {.held = tools + (red ? "pipe-red" : "pipe"), .reach = 10});
            pipe.object.moveTo(*machine);
            pipe.object.at(port(number) + Vec2{0, 50}).scaled(1.15f).hide();
            pipe.stay(*machine);
            pipe.plate = machine->look<Image>();
            Object& socket = machine->child("Hose" + std::to_string(number)).at(port(number)).hidden();
            addHose(socket, pipe.object, {0, -48}, {0, -150}, rgb(red ? 0xf08aa2 : 0x78abea), rgb(red ? 0xffd0da : 0xcfe5ff));
            step.tools.push_back(pipe);
        }
        // A hose is seen only once its pipe is taken. Its number is what follows the four letters
        // of Pipe: Pipe3 shows Hose3.
        step.taken += [&step, machine] { (*machine)["Hose" + step.tool->object.name.substr(4)].show(); };
    });
}

StepEntry HeartMachine::pipesOut(bool flyAway) {
    // Each spot sits on a pipe, which is why PipesOut finds the pipe as the parent of its target.
    return stepByHand<PipesOut>("PipesOut", {{.on = "Pipe1"}, {.on = "Pipe2"}, {.on = "Pipe3"}, {.on = "Pipe4"}},
                                [flyAway](PipesOut& step) { step.flyAway = flyAway; });
}

// ---- The spreader

void Spreader::place(float wide, float seconds) {
    // The halves move apart evenly from the middle; at a width of 1 each is one chest radius away
    // from it.
    body->moveX(-Chest::radius * wide).in(seconds);
    side->moveX(Chest::radius * wide).in(seconds);
}

void Spreader::turnHandle() {
    // Counts up to 5 and then down again. isOpen is never set back, so one Spreader serves for one
    // opening and one closing.
    turned += isOpen ? -1 : 1;
    if (turned == turns) isOpen = true;
    playSound("screw-tight");
    handle->turn(-72.0f * float(turned)).in(0.2f);
    // Two turns of five give a width two fifths of the way from afterCut to 1, with the handle at
    // -144 degrees. Back at 0 turns the chest is as wide as after the cut.
    float wide = std::lerp(Chest::afterCut, 1.0f, float(turned) / turns);
    place(wide, 0.2f);
    chest->open(wide, 0.2f);
}

void Spreader::takeOut() {
    Object& all = tool->object;
    all.moveY(all.position.y - 50).in(0.1f).ease(Ease::Linear);
    // Waits until the lift of 0.1 seconds is over, so that the spreader leaves the chest before it
    // goes aside.
    all.moveX(1000).after(0.11f).in(0.3f).ease(Ease::Linear);
    chest->open(Chest::afterCut, 0.5f);
}

StepEntry Spreader::use(Chest& chest) {
    return step<Spreader>("Spreader", {.held = tools + "spreader", .reach = 60},
                          {{.at = Chest::middle, .name = "StrecherCollider", .area = {200, 200}}}, [&chest](Spreader& step) {
                              Object& held = *step.tool->held;
                              step.row.sound = "metal-collision";
                              step.chest = chest;
                              step.body = held.image("Left", tools + "spreader-left");
                              step.side = held.image("Right", tools + "spreader-right");
                              step.handle = held.image("Handle", tools + "spreader-handle").at(0, -264);
                              // Comes last, as it moves the two halves set above; with 0 seconds
                              // they stand there at once.
                              step.place(Chest::afterCut, 0);
                          });
}

StepEntry Spreader::winds() {
    return taps({.name = "SpreaderHandle",
                 .spot = {.at = {0, -264}, .area = {150, 130}, .on = "Spreader"},
                 .times = turns,
                 .each = [] { the<Spreader>()->turnHandle(); }})
        .with([](Step& step) { step.press.shown.lasts = true; });
}

// ---- The other instruments

namespace {
class RibCutter : public SnipStep {
    Routine move() override {
        co_await SnipStep::move();
        // Only after the snip has been played does the bone part.
        the<Chest>()->cutBone(here().spot);
    }
};

class Ribcage : public Step {
    Routine work() override {
        playSound("metal-collision");
        co_await seconds(0.3f);
        tool->object.grow(targets[0].spot.size).in(0.3f);
        co_await seconds(0.3f);
    }
    Routine putAway() override {
        // Stays with the target's parent instead of going back, so the ribcage travels with
        // whatever it was laid on, such as the hand tray.
        tool->stay(*targets[0].object->parent);
        co_return;
    }
};

// Pulls the two sides of an organ apart or back together. Target 0 is the left side and 1 the
// right, in the order in which hook() lists them. way() is what the side still has to go: with to
// = 300 the left one ends at -300, and a side at -90 has -210 before it.
class Hook : public Step {
public:
    Pull row;

    void begin() override {
        Step::begin();
        // With from = 150 the sides come to -105 and 105, 45 short of the spots where the hooks
        // take hold.
        if (row.to == 0) // what comes back peeps in
            for (int number : {0, 1}) side(number).moveX((number ? 1 : -1) * (row.from - 45)).in(0.5f);
    }
    Routine byHand() override {
        layDown();
        // The stroke that brings it may go on and pull.
        Hand::Pull pull({tool->object}, {way() > 0 ? 110.0f : -110.0f, 0});
        playSound("collision");
        co_await seconds(0.35f);
        tool->answers(true);
        // The player has to do only 0.3 of the pull, or tap; work() then brings the side all the
        // way.
        for (Hand::News his; pull.progress < 0.3f && !his.tapped; pull.progress += his.pulled) his = co_await pull;
        tool->answers(false);
        setTreated(size_t(at));
    }
    Routine work() override {
        playSound("membrane-woosh");
        tool->object.moveX(tool->object.position.x + way() * 0.7f).in(0.5f);
        side(at).moveX(side(at).position.x + way()).in(0.5f);
        co_await seconds(0.6f);
    }

private:
    Object& side(int number) { return treatment->part(row.what + (number == 0 ? "Left" : "Right")); }
    float way() { return (at == 0 ? -row.to : row.to) - side(at).position.x; }
};

class Massage : public Step {
public:
    Ref<BeatingHeart> heart;

    Routine work() override {
        // Even rounds squeeze and odd ones let go, so after ten of them tongs and heart are back
        // at their full size before the beating starts.
        for (int squeeze = 0; squeeze < 10; squeeze++) {
            bool tight = squeeze % 2 == 0;
            tool->held->grow({tight ? 0.86f : 1, 1}).in(0.3f);
            heart->object.grow(tight ? Vec2{0.9f, 1.06f} : Vec2{1, 1}).in(0.3f);
            co_await seconds(0.3f);
        }
        heart->startBeating();
        playSound("heartbeat");
        co_await seconds(0.8f);
    }
};

// They stay in the hand, which leaves one at each joint that it passes.
class Clips : public Step {
    Routine byHand() override {
        const Spot& joint = here().spot;
        playSound("tweezer-pick");
        mark(tools + "clip", joint).turned(joint.turned);
        the<Chest>()->cutBone(joint, false);
        // This byHand() does the whole treatment itself, so it also has to mark the joint as
        // treated.
        setTreated(size_t(at));
        co_return;
    }
};

// What is not yet sewn stays open.
class Sew : public VisitStep {
public:
    Ref<Chest> chest;

private:
    Routine move() override {
        co_await VisitStep::move();
        float height = 0, open = 0;
        // The spot just sewn is left out, as it may not be marked yet. With seven spots from 192
        // down to -192, the first stitch at 192 leaves 6 open whose heights add up to -192: sew()
        // gets 6/7 and -32. After the last stitch open is 0, and the test below avoids dividing by
        // it.
        for (size_t i = 0; i < targets.size(); i++)
            if (int(i) != at && !targets[i].treated) height += targets[i].spot.at.y, open++;
        chest->sew(open / float(targets.size()), open > 0 ? height / open : 0);
    }
};

class Medicine : public Step {
    Routine work() override { // along the stitches
        co_await seconds(0.5f);
        playSound("antiseptic");
        // Runs for 170, 85, 0, -85 and -170: five patches of foam, while the bottle sinks by the
        // same 85 each time to stay beside them.
        for (float y = 170; y > -180; y -= 85) {
            Object& wet = mark(tools + "foam", Chest::middle + Vec2{0, y}).scaled(0);
            wet.grow(1).in(0.4f);
            wet.dissolve(0).after(1.5f).in(3.5f);
            tool->object.moveY(tool->object.position.y - 85).in(0.25f).ease(Ease::Linear);
            co_await seconds(0.25f);
        }
        co_await seconds(0.3f);
    }
};
} // namespace

StepEntry cutRibs() {
    return step<RibCutter>(Snip{.tool = "Cutter",
                                .look = {.held = tools + "cutter", .sizeInTray = 0.42f, .reach = 28},
                                .spots = Chest::joints("PlierCollider"),
                                .before = 0.3f,
                                .sound = "plier-cut"});
}

StepEntry ribcage(const std::string& name, const Spot& goal) {
    return step<Ribcage>(name, {.held = "heart/organs/ribcage", .reach = 40}, {goal});
}

StepEntry hook(const Pull& row) {
    Spots spots;
    // Left has to come first, because Hook takes index 0 for the left side. The row is captured by
    // value, as it may be a temporary of the caller.
    for (float side : {-1.0f, 1.0f})
        spots.push_back({.at = {side * row.from, 20},
                         .turned = side < 0 ? 0.0f : -60.0f,
                         .name = row.spots + (side < 0 ? "_left" : "_right"),
                         .area = {90, 130},
                         .on = "Chest"});
    return step<Hook>(row.tool, {.held = tools + "hook", .sizeInTray = 0.5f}, spots, [row](Hook& step) { step.row = row; });
}

StepEntry massage(Chest& chest) {
    return step<Massage>("MassageTongs", {.held = tools + "tongs", .sizeInTray = 0.38f},
                         {{.name = "TongMassageCollider", .area = {130, 130}, .on = "HeartPlace"}},
                         [&chest](Massage& step) { step.heart = chest.heart; });
}

StepEntry clips(const Spots& joints) { return step<Clips>("Clips", {.held = tools + "clip", .sizeInTray = 1}, joints); }

StepEntry sewSkin(Chest& chest, const Visit& row) {
    return step<Sew>(row, [&chest](Sew& step) { step.chest = chest; });
}

StepEntry antiseptic() {
    const std::string bottle = "injection/germ-hunt/antiseptic";
    return step<Medicine>("Antiseptic", {.held = bottle + "-open", .inTray = bottle, .sizeInTray = 0.6f},
                          {{.at = Chest::middle + Vec2{0, 212}, .turned = 140, .name = "MedicineCollider"}});
}

StepEntry bandageChest(Chest& chest) {
    Spots spots;
    // Gives seven strips, from 222 down to -222. They are numbered from 1, since the size is read
    // after the spot was added, and stay invisible at first.
    for (float y = 222; y > -230; y -= 74) {
        spots.push_back({.at = {0, y}, .name = "BandageCollider", .area = {420, 60}, .on = "Chest"});
        chest.object.image("Strip" + std::to_string(spots.size()), tools + "strip").at(0, y).scaled(1.16f).alpha = 0;
    }
    return wrap(spots, "Strip", {.held = tools + "roll"}).with([](Step& step) {
        for (auto& target : step.targets) step.begins += [strip = target.brings] { strip->toFront(); }; // over the stitches
    });
}
} // namespace Heart
