// Level 6: six cut wires, whose halves are pulled together.
#include "boards.h"
#include "kit/kit.h"

namespace Eye {
// Hangs between two points.
class Cable : public Behaviour {
public:
    std::vector<Ref<Line>> lines; // its dark edge, itself, and the light on it

    // Draws a cubic curve by repeated mixing, with 21 points for each line. The two inner control
    // points lie 45% of the width inwards at the height of their ends, so the cable leaves both
    // ends level: from x -296 to 296 they are at about -30 and 30. A cable running leftwards works
    // too, as the bend changes sign.
    void lay(Vec2 from, Vec2 to) {
        Vec2 bend{(to.x - from.x) * 0.45f, 0};
        for (size_t i = 0; i < lines.size(); i++) {
            lines[i]->points.clear();
            // Twenty float steps of 0.05 may add up to slightly more than 1; the small margin
            // keeps the last point, without which the cable would stop short.
            for (float t = 0; t <= 1.001f; t += 1.0f / 20) {
                Vec2 a = mix(from, from + bend, t), b = mix(from + bend, to - bend, t), c = mix(to - bend, to, t);
                lines[i]->points.push_back(mix(mix(a, b, t), mix(b, c, t), t) + Vec2{0, i == 2 ? 5.0f : 0.0f});
            }
        }
    }
};

static Cable& addCable(Object& parent, const std::string& name, Colour colour) {
    Object& object = parent.child(name);
    return object.add<Cable>([&](Cable& cable) {
        Colour dark = colour * Colour{0.6f, 0.6f, 0.6f, 1}, light = mix(colour, white, 0.65f);
        // The order counts: lay raises the line at index 2, the light. The colour is 8 narrower
        // than the dark line, which leaves an edge of 4 on either side.
        for (auto& [tone, width] : {std::pair{dark, 30.0f}, {colour, 22.0f}, {light, 5.0f}})
            cable.lines.push_back(object.child("Line").add<Line>([&](Line& line) { line.colour = tone, line.width = width; }));
    });
}

class Wire;

class WireBoard : public Behaviour {
public:
    Ref<BoardGame> exercise;
    Ref<Object> underFinger;  // the end under the finger
    Ref<Object> starWay;      // its stars light up along the way
    Ref<Particles> starTrail; // follows the finger
    // Two for each wire, left then right, in the order of the wires.
    std::vector<Ref<Wire>> ends;
    std::vector<Ref<Object>> joined; // the wires that appear
    int joinedCount = 0;

    void firstFrame() override { start<&WireBoard::showWays>(); }
    // Called once both halves are hidden. The count goes up before the answer is reported, so the
    // third wire reports 3 / 6 = 0.5, and the sixth makes check finish the exercise.
    void join(size_t wire) {
        joined[wire]->show();
        Tween(*joined[wire], Tween::Punch, {0, 26}).in(0.5f); // for joy
        playSound("eye/wire-snap");
        joinedCount++;
        exercise->answered(true, float(joinedCount) / float(joined.size()));
        // The stars may still be marking the pair that was just joined.
        starWay->hide();
        check();
    }
    void check() {
        if (joinedCount < int(joined.size())) return;
        exercise->finish();
        playSound("eye/good-job");
    }
    // The end that was wrongly met shrinks for a moment, not the one that was dragged. The count
    // stays, so the reported progress does too.
    void refuse(Object& end) {
        playSound("eye/pop-out");
        exercise->answered(false, float(joinedCount) / float(joined.size()));
        Tween(end, Tween::PunchScale, {-0.2f, -0.2f}).in(0.3f);
    }
    Routine showWays();
    // Its body stands below Wire, because it reads members of that class, which is only declared
    // at this point.
    void showOpenWire();
};

// A loose end. It can be pulled to its other half; dropped elsewhere, it swings back.
class Wire : public Behaviour {
public:
    Ref<Object> otherHalf;
    Ref<WireBoard> board;
    Ref<Cable> cable;
    Ref<Image> lamp; // in its socket
    // The cable starts at the fixed socket; home is where the end rests and returns to. Both are
    // positions inside the panel.
    Vec2 socket, home;
    size_t number = 0;

    void pressed() override {
        pointer().take(object);
        object.toFront();
    }
    void dragged() override {
        object.setWorldPosition(pointer().worldPosition());
        board->starTrail->playAt(pointer().worldPosition());
    }
    void fingerEntered() override { board->underFinger = object; }
    void fingerLeft() override { board->underFinger = nullptr; }
    void released() override {
        board->starTrail->stop();
        // The way home begins whatever the end was dropped on. Dropped on nothing or on itself, it
        // costs no wrong answer.
        object.move(home).in(0.35f).ease(Ease::OutBack);
        Ref<Object> other = board->underFinger;
        if (!otherHalf || !other || other == object) return;
        if (other != otherHalf) return board->refuse(*other);
        // Both halves go, with their cables, and both lamps light up; join then shows the whole
        // wire instead. Hidden ends are also how showOpenWire knows that a wire is done.
        for (auto& half : {otherHalf, Ref(object)}) {
            half->get<Wire>().cable->object.hide();
            half->get<Wire>().lamp->picture = boardArt + "socket-lit";
            half->hide();
        }
        board->join(number);
    }
    // Laid anew each frame, so the cable follows both drag and swing. The mirrored scale picks the
    // side that faces the socket: at rest the left cable ends at -150 - 60 = -210, the right one
    // at 150 + 60 = 210.
    void lateFrame() override { cable->lay(socket, object.position - Vec2{60 * object.scale.x, 0}); }
};

// Marks the first wire that is still open and stops there; with none open it does nothing.
void WireBoard::showOpenWire() {
    for (auto& end : ends) {
        if (!end->object.shown()) continue;
        auto& stars = starWay->show().children;
        for (size_t i = 0; i < stars.size(); i++) {
            // Dividing by one less than the count puts the first star on one end and the last on
            // the other; of nine, the fifth is halfway. It needs at least two stars.
            stars[i]->at(mix(end->home, end->otherHalf->get<Wire>().home, float(i) / float(stars.size() - 1))).scaled(0);
            // Each star pops up a tenth of a second after the one before, then fades over 2
            // seconds. The extra 0.01 lets the pop come first.
            stars[i]->grow(0.6f).after(0.1f * float(i)).in(0);
            stars[i]->grow(0).after(0.1f * float(i) + 0.01f).in(2);
        }
        if (joinedCount == 0) hint().lead(end->object, end->otherHalf);
        return;
    }
}

Routine WireBoard::showWays() {
    // The waits add up, so the hints come about 3, 9 and 15 seconds in, and then no more.
    for (float wait : {3.0f, 6.0f, 6.0f}) {
        co_await seconds(wait);
        showOpenWire();
    }
}

static void addWireBoard(Scene& scene) {
    constexpr size_t count = 6;
    static const Colour colours[count] = {rgb(0xf4504d), rgb(0xffc21f), rgb(0x45c554),
                                          rgb(0x35b6f2), rgb(0xa972f0), rgb(0xff8a2b)};
    Object& panel = scene.image("ParentWireJoin", boardArt + "machine").at(0, -110);
    Object &whole = panel.child("Joined"), &cables = panel.child("Cables"), &sockets = panel.child("Sockets"),
           &ends = panel.child("Ends");
    auto& wires = panel.add<WireBoard>([&](WireBoard& made) { made.exercise = the<BoardGame>(); });

    // rows[side][wire] is the row where that wire sits. The left side keeps its order; after the
    // shuffle a wire may still happen to face its own half.
    std::vector<size_t> rows[2]; // on the right the wires leave in another order
    for (auto& side : rows)
        for (size_t wire = 0; wire < count; wire++) side.push_back(wire);
    std::ranges::shuffle(rows[1], game().random);

    auto rowAt = [](size_t row) { return 370 - 142 * float(row); };
    for (size_t wire = 0; wire < count; wire++) {
        std::string name = std::to_string(wire + 1);
        Ref<Wire> halves[2];
        for (int side : {0, 1}) {
            // The right side mirrors the left through this sign, in places and picture alike:
            // sockets at -296 and 296, ends at -150 and 150.
            float way = side ? -1 : 1, y = rowAt(rows[side][wire]);
            Object& end =
                ends.image(side ? name + "-1" : name, boardArt + (side ? "jack" : "plug")).at(-150 * way, y - 12).scaled(way, 1);
            end.get<Image>().colour = colours[wire];
            end.image("Mark", boardArt + "mark-" + name).at(-9, 3);
            end.box(170, 124).get<Collider>().takesHits = true;
            Image& lamp = sockets.image("Socket", boardArt + "socket").at(-296 * way, y).get<Image>();
            halves[side] = end.add<Wire>([&](Wire& half) {
                half.board = wires, half.number = wire, half.lamp = lamp;
                half.socket = {-296 * way, y}, half.home = end.position;
                half.cable = addCable(cables, "Half", colours[wire]);
            });
            wires.ends.push_back(halves[side]);
        }
        // Possible only now that both halves exist; each needs the other to recognise a match.
        halves[0]->otherHalf = halves[1]->object, halves[1]->otherHalf = halves[0]->object;
        // The whole wire is laid around its own middle and then put there. From (-296, 370) to
        // (296, 228) the middle is (0, 299), and the curve runs from (-296, 71) to (296, -71).
        Vec2 from = halves[0]->socket, to = halves[1]->socket, centre = (from + to) / 2;
        Cable& cable = addCable(whole, "Wire" + name, colours[wire]);
        cable.lay(from - centre, to - centre);
        cable.object.at(centre).hidden();
        wires.joined.push_back(cable.object);
    }

    wires.starWay = panel.child("HintWireJoin").hidden();
    for (int i = 0; i < 9; i++) wires.starWay->image("HintStar", "kit/star").scaled(0);
    wires.starTrail = panel.child("StarTrail").add<Particles>([](Particles& stars) {
        stars.pictures = {"kit/star", "kit/spark"}, stars.rate = 30, stars.life = 1.5f, stars.speed = 60;
        stars.particleSize = 0.45f, stars.endSize = 0, stars.playsByItself = false;
    });
}

const EyeLevel wireLevel({.number = 6, .scene = "GamePlay3", .task = "Join wires of the same colour!", .add = addWireBoard});
} // namespace Eye
