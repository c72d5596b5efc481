// Level 6: six cut wires, whose halves are pulled together.
#include "boards.h"
#include "kit/kit.h"

namespace Eye {

// ---- Stars that show a way, and those that follow the finger

// A star of the way shrinks, and can be lit again.
class StarHint : public Behaviour {
public:
    void activated() override { start<&StarHint::StarHintAnimE>(); }
    Routine StarHintAnimE() {
        object.stopTweens();
        object.scale = {1, 1};
        object.grow(0).in(2);
        co_await seconds(2);
        object.hide();
    }
};

class HintForStar : public Behaviour {
public:
    std::vector<Ref<Object>> hintStar;

    void activated() override { start<&HintForStar::HintAnimE>(); }
    Routine HintAnimE() {
        for (auto& star : hintStar) star->hide(); // a join may have cut the last way short
        for (auto& star : hintStar) {
            star->show();
            co_await seconds(0.1f);
        }
        co_await seconds(5);
        object.hide();
    }
};

class Star : public Behaviour {
public:
    void firstFrame() override {
        object.grow(0).in(2).then([star = Ref(object)] { star->destroy(); });
    }
};

static Object& starOf(Object& star, float size) {
    Image& image = star.picture("kit/star").get<Image>();
    image.size = {size, size};
    image.takesHits = false;
    return star;
}

class StarTrailGenerator : public Behaviour {
public:
    Ref<Object> parentOfStar;

    void activated() override { start<&StarTrailGenerator::StarGeneratorAnimE>(); }
    void everyFrame() override { object.setWorldPosition(pointer().worldPosition()); }
    Routine StarGeneratorAnimE() {
        for (;;) {
            spawn(*parentOfStar, "Star", [this](Object& star) {
                starOf(star, 46).add<Star>();
                star.setWorldPosition(object.worldPosition());
            });
            co_await seconds(0.1f);
        }
    }
};

// ---- The wires

// Hangs between two points.
class Cable : public Behaviour {
public:
    std::vector<Ref<Line>> lines; // its dark edge, itself, and the light on it

    void lay(Vec2 from, Vec2 to) {
        Vec2 bend{(to.x - from.x) * 0.45f, 0};
        for (size_t i = 0; i < lines.size(); i++) {
            lines[i]->points.clear();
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
        for (auto& [tone, width] : {std::pair{dark, 30.0f}, {colour, 22.0f}, {light, 5.0f}})
            cable.lines.push_back(object.child("Line").add<Line>([&](Line& line) { line.colour = tone, line.width = width; }));
    });
}

// A joined wire jumps for joy.
class WireEnable : public Behaviour {
public:
    void firstFrame() override { Tween(object, Tween::Punch, {0, 26}).in(0.5f); }
};

class Wire;

class WireManager : public Behaviour {
public:
    Ref<GamePlay3Manager> _gamePlay3Manager;
    Ref<Object> SelectedSecondHalf; // the end under the finger
    Ref<Object> hintWireJoin, starTrail;
    std::vector<Ref<Wire>> ends;
    std::vector<Ref<Object>> joined; // the wires that appear
    int countDoneWireJoin = 0;

    void firstFrame() override { start<&WireManager::HintForWireE>(); }
    void EnableWire(size_t wire) {
        joined[wire]->show();
        playSound("eye/wire-snap");
        countDoneWireJoin++;
        _gamePlay3Manager->answered(true, float(countDoneWireJoin) / float(joined.size()));
        hintWireJoin->hide();
        CheckCounter();
    }
    void CheckCounter() {
        if (countDoneWireJoin < int(joined.size())) return;
        _gamePlay3Manager->FinishGamePlay3();
        playSound("eye/good-job");
    }
    void refuse(Object& end) {
        playSound("eye/pop-out");
        _gamePlay3Manager->answered(false, float(countDoneWireJoin) / float(joined.size()));
        Tween(end, Tween::PunchScale, {-0.2f, -0.2f}).in(0.3f);
    }
    void StartTrail() { starTrail->show(); }
    void StopTrail() { starTrail->hide(); }
    Routine HintForWireE();
    void showOpenWire();
};

// A loose end. It can be pulled to its other half; dropped elsewhere, it swings back.
class Wire : public Behaviour {
public:
    Ref<Object> mySecondHalf;
    Ref<WireManager> _wireManager;
    Ref<Cable> cable;
    Ref<Image> lamp; // in its socket
    Vec2 socket, home;
    size_t number = 0;

    void pressed() override {
        pointer().take(object);
        object.toFront();
        _wireManager->StartTrail();
    }
    void dragged() override { pointer().carry(); }
    void fingerEntered() override { _wireManager->SelectedSecondHalf = object; }
    void fingerLeft() override { _wireManager->SelectedSecondHalf = nullptr; }
    void released() override {
        _wireManager->StopTrail();
        object.move(home).in(0.35f).ease(Ease::OutBack);
        Ref<Object> other = _wireManager->SelectedSecondHalf;
        if (!mySecondHalf || !other || other == object) return;
        if (other != mySecondHalf) return _wireManager->refuse(*other);
        for (auto& half : {mySecondHalf, Ref(object)}) {
            half->get<Wire>().cable->object.hide();
            half->get<Wire>().lamp->picture = boardArt + "socket-lit";
            half->hide();
        }
        _wireManager->EnableWire(number);
    }
    void lateFrame() override { cable->lay(socket, object.position - Vec2{60 * object.scale.x, 0}); }
};

void WireManager::showOpenWire() {
    for (auto& end : ends) {
        if (!end->object.shown()) continue;
        auto& stars = hintWireJoin->get<HintForStar>().hintStar;
        for (size_t i = 0; i < stars.size(); i++)
            stars[i]->position = mix(end->home, end->mySecondHalf->get<Wire>().home, float(i) / float(stars.size() - 1));
        hintWireJoin->show();
        if (countDoneWireJoin == 0) hint().lead(end->object, end->mySecondHalf);
        return;
    }
}

Routine WireManager::HintForWireE() {
    for (float wait : {3.0f, 6.0f, 6.0f}) {
        co_await seconds(wait);
        showOpenWire();
    }
}

void addWireBoard(Scene& scene, GamePlay3Manager& manager) {
    constexpr size_t count = 6;
    static const Colour colours[count] = {rgb(0xf4504d), rgb(0xffc21f), rgb(0x45c554), rgb(0x35b6f2), rgb(0xa972f0), rgb(0xff8a2b)};
    Object& panel = scene.image("ParentWireJoin", boardArt + "machine").at(0, -110);
    Object &whole = panel.child("Joined"), &cables = panel.child("Cables"), &sockets = panel.child("Sockets"),
           &ends = panel.child("Ends");
    auto& wires = panel.add<WireManager>([&](WireManager& made) { made._gamePlay3Manager = manager; });

    std::vector<size_t> rows[2]; // on the right the wires leave in another order
    for (auto& side : rows)
        for (size_t wire = 0; wire < count; wire++) side.push_back(wire);
    std::ranges::shuffle(rows[1], game().random);

    auto rowAt = [](size_t row) { return 370 - 142 * float(row); };
    for (size_t wire = 0; wire < count; wire++) {
        std::string name = std::to_string(wire + 1);
        Ref<Wire> halves[2];
        for (int side : {0, 1}) {
            float way = side ? -1 : 1, y = rowAt(rows[side][wire]);
            Object& end = ends.image(side ? name + "-1" : name, boardArt + "plug").at(-150 * way, y - 12).scaled(way, 1);
            end.get<Image>().colour = colours[wire];
            end.image("Mark", boardArt + "mark-" + name).at(-9, 3).get<Image>().takesHits = false;
            end.box(170, 124).get<Collider>().takesHits = true;
            Image& lamp = sockets.image("Socket", boardArt + "socket").at(-296 * way, y).get<Image>();
            halves[side] = end.add<Wire>([&](Wire& half) {
                half._wireManager = wires, half.number = wire, half.lamp = lamp;
                half.socket = {-296 * way, y}, half.home = end.position;
                half.cable = addCable(cables, "Half", colours[wire]);
            });
            wires.ends.push_back(halves[side]);
        }
        halves[0]->mySecondHalf = halves[1]->object, halves[1]->mySecondHalf = halves[0]->object;
        Vec2 from = halves[0]->socket, to = halves[1]->socket, centre = (from + to) / 2;
        Cable& cable = addCable(whole, "Wire" + name, colours[wire]);
        cable.lay(from - centre, to - centre);
        cable.object.at(centre).hidden().add<WireEnable>();
        wires.joined.push_back(cable.object);
    }

    Object& way = panel.child("HintWireJoin").hidden();
    wires.hintWireJoin = way;
    way.add<HintForStar>([&](HintForStar& path) {
        for (int i = 0; i < 9; i++) {
            Object& star = starOf(way.child("HintStar"), 54).hidden();
            star.add<StarHint>();
            path.hintStar.push_back(star);
        }
    });
    Object& trail = panel.child("StarTrail").hidden();
    wires.starTrail = trail;
    trail.add<StarTrailGenerator>().parentOfStar = panel.child("Stars");
    trail.add<Particles>([](Particles& sparks) {
        sparks.pictures = {"kit/spark"}, sparks.rate = 30, sparks.speed = 120, sparks.particleSize = 0.4f;
    });
}
} // namespace Eye
