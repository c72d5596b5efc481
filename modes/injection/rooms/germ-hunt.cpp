// The patient turns his back to us, and a scope looks under his skin: there hide germs, which are treated.
#include "germ-hunt.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "kit/steps.h"
#include "modes/injection/department.h"

namespace Injection {
static const std::string germArt = "injection/germ-hunt/";

// Turns the pointer into the stick's own coordinates and divides by its reach, so 1 means the rim.
// A pointer twice as far out still gives length 1, and shorter pushes keep their strength. When
// the stick is not held, the keys alone steer.
void Joystick::everyFrame() {
    Vec2 way;
    if (held) way = (object.world().inverse() * pointer().worldPosition()) / reach;
    if (way.length() > 1) way = way / way.length();
    // Two opposite keys held together cancel out to 0.
    auto key = [](Key less, Key more) { return float(pointer().keyHeld(more)) - float(pointer().keyHeld(less)); };
    axes = way + Vec2{key(Key::Left, Key::Right), key(Key::Down, Key::Up)};
    knob->position = Vec2{std::clamp(axes.x, -1.0f, 1.0f), std::clamp(axes.y, -1.0f, 1.0f)} * reach;
}

// Moves the scope as long as it may move.
class StickMovesScope : public Behaviour {
public:
    // Reads the axes each frame and moves the scope, unless a found germ has stopped it. Pushes up
    // to half strength are ignored, and so is everything while the game's time stands still.
    Ref<Joystick> stick;
    Ref<Lens> scope;

    void everyFrame() override {
        constexpr float speed = 420; // canvas units a second
        Vec2 way = stick->axes;
        bool moves = scope->canMove && way.length() > 0.5f && game().timeScale > 0;
        AudioSource& sound = sourceOf("injection/scope-move");
        // Settled before the early return below, so that the sound also falls silent when the
        // scope stops. It is paused and resumed, not started anew at each little push.
        if (!moves) sound.pause();
        else if (sound.isPaused()) sound.resume();
        else if (!sound.playing()) loopSound("injection/scope-move");
        // The stick disappears while a germ is being treated.
        stick->object.show(scope->canMove);
        if (!moves) return;
        // A full push for half a second moves the scope 210 units, whatever the frame rate, and
        // withinReach keeps it within its bounds.
        scope->object.position = Lens::withinReach(scope->object.position + way * (speed * game().delta(Clock::Game)));
    }
};

// A tool that comes when the scope has found what it is for.
template <class Kind> class HuntStep : public Kind {
public:
    using Kind::here, Kind::itsTurn, Kind::mark, Kind::targets, Kind::wish;
    Ref<Lens> scope;
    // Index in targets of the germ now under the scope, or -1 while the search is on.
    int found = -1;

    void begin() override {
        wish.sweeps = false; // each has to be found first
        // The scene hides all germs at first; each step shows its own when it begins, so a germ
        // meant for a later tool cannot be seen too early.
        for (auto& target : targets) germ(target).show();
        Kind::begin();
    }
    // Prepares the search for the next germ: nothing found, the scope free, and the hint leading
    // to the first target not yet treated. There must be one left, because the result of the
    // search is used without asking.
    void getReady() override {
        found = -1;
        scope->canMove = true;
        hint().lead(scope->object, germ(*std::ranges::find(targets, false, &Step::Target::treated)));
    }
    // The tool works on the found germ alone, even if others of the same step are in view.
    bool open(size_t target) const override { return int(target) == found && Kind::open(target); }
    // Called for whatever the scope touches, in each of the three steps, so it has to sort out
    // what concerns it. It ignores germs of other steps, treated ones, and a second germ while one
    // is already found.
    void see(const Object& germHere) {
        for (size_t i = 0; i < targets.size(); i++) {
            if (!itsTurn() || found >= 0 || targets[i].treated || &germ(targets[i]) != &germHere) continue;
            found = int(i);
            // Stopped before the glide below, so that the stick cannot pull the scope away from
            // the germ.
            scope->canMove = false;
            hint().off();
            scope->object.move(placeOf(germHere)).in(0.3f);
            whenFound();
        }
    }

protected:
    virtual void whenFound() {}
    // Needs a target whose "clears" is set, as the spots of this scene have it.
    static Object& germ(const Step::Target& target) { return *target.clears; }
    // From world units to canvas units, in which marks, tools and the scope are placed.
    static Vec2 placeOf(const Object& germ) { return germ.worldPosition() / canvasUnit; }
    // What drips on the germ makes it fade.
    Routine wash() {
        playSound("antiseptic");
        Object& wet = mark(germArt + "wet", placeOf(*here().clears)).scaled(0);
        wet.grow(0.9f).in(0.8f);
        // Only these 0.8 seconds are waited for. The germ and the wet patch go on fading after the
        // routine has ended.
        co_await seconds(0.8f);
        here().clears->dissolve(0).in(0.6f);
        wet.dissolve(0).after(0.6f).in(1.4f);
    }
};

class FindsGerms : public Behaviour {
public:
    // One entry for each hunting step, added while the scene is built. Every touch goes to all of
    // them, and see decides whose it is.
    std::vector<std::function<void(const Object& germ)>> tells;

    void touched(Collider& other) override {
        for (auto& step : tells) step(other.object);
    }
};

// The bottle tilts over the pimple, and pours.
class Antiseptic : public HuntStep<Step> {
    Routine work() override {
        Vec2 pimple = placeOf(*here().clears);
        // The bottle takes 0.6 seconds to tilt, and the wait of 0.7 lets it arrive before the jet
        // appears.
        tool->settle(pimple + Vec2{0, 75}, 115, 1, 0.6f);
        co_await seconds(0.7f);
        Object& jet = mark(germArt + "jet", pimple + Vec2{0, 35});
        jet.get<Image>().fillFrom = Image::FromTop;
        jet.get<Image>().fill = 0;
        Tween(jet, Tween::Fill, {1, 0}).in(0.25f);
        jet.dissolve(0).after(0.9f).in(0.2f);
        co_await wash();
        tool->settle(pimple + Vec2{90, 100}, 0, 1, 0.5f);
        patientFeels(Patient::Happy, 2);
        co_await seconds(0.5f);
    }
};

class GermLaser : public HuntStep<BeamStep> {
    void whenFound() override { playSound("injection/bacteria-alert"); }
    Routine work() override {
        Image& germ = here().clears->get<Image>();
        // Each laser germ needs a second picture with this ending: bacterium-1 becomes
        // bacterium-1-dizzy as soon as the beam starts.
        germ.picture = germ.picture.name() + "-dizzy";
        co_await BeamStep::work();
        playSound("injection/killing-germ");
    }
};

// The drop falls at a tap, or by itself.
class Dropper : public HuntStep<Step> {
    Routine byHand() override {
        layDown();
        co_await seconds(0.3f);
        co_await toolTapped(0.6f);
        // The germ counts as treated only after the tap, or after the wait has run out without
        // one.
        setTreated(size_t(at));
    }
    Routine work() override {
        co_await tool->squeeze(0.8f);
        co_await wash();
        playSound("injection/dropper");
        patientFeels(Patient::Happy, 5);
        co_await seconds(0.5f);
    }
};

static Routine allGone(std::string skin) {
    return tell({.name = "HuntDone",
                 .panel = "kit/panel",
                 .title = "All germs are gone!",
                 .label = "Next",
                 .more = [skin](Object& panel) {
                     // Two layers at the same place and size: the healthy skin, and the picture of
                     // the vanished germs over it.
                     for (auto& layer : {skin + "healthy", germArt + "gone"}) panel.image("Gone", layer).at(0, 85).scaled(1.3f);
                     addText(panel, "More", "An injection keeps them away.", 40, {520, 100}).at(0, -130);
                 }});
}

const SceneEntry germHunt("GamePlay3_Injection", [](Scene& scene) {
    int patient = chosenPatient(2, 5);
    const std::string skin = "injection/back/" + patientName(patient) + "/";
    addBackground(scene, "rooms/clinic-close");
    scene.image("Back", skin + "skin");
    Object& scope = scene.child("Scope").at(150, -100);
    Collider& lens = scope.child("Lens").circle(150).get<Collider>();
    Object& beneath = scene.child("Beneath");
    // Everything beneath the skin shrinks and shifts together: for patients 2 and 3 the germ at
    // {0, 374} comes to lie at y 374 * 0.8 - 19 = 280.2.
    if (patient <= 3) beneath.at(0, -19).scaled(0.8f); // a child
    // Shows a picture only through the lens. The place {0, 0} marks the tissue, which stays
    // visible and cannot be found, so no germ may be put exactly there.
    auto inside = [&](const char* name, const std::string& picture, Vec2 place) {
        Object& made = beneath.image(name, picture).at(place);
        seenThrough(made, lens);
        if (place != Vec2{}) made.scaled(0.8f).circle(50).hide();
    };
    inside("Tissue", skin + "tissue", {});
    inside("bacteria1", germArt + "bacterium-1", {-30, 137});
    inside("bacteria2", germArt + "bacterium-2", {0, 374});
    inside("bacteria3", germArt + "bacterium-3", {-74, -199});
    inside("pimple", "troubles/boil", {-130, 0});
    inside("dropperGerm", germArt + "germ", {-163, 135});
    scope.image("Rim", germArt + "scope");
    scope.circle(75).add<TakesPress>(); // a germ is found when all of it is seen
    scope.toFront();

    furnishRoom(scene, "Germs hide under\nmy skin. Find them!");
    Object& base = scene.image("Joystick", germArt + "joystick").at(-268, -560);
    auto& stick = base.add<Joystick>([&](Joystick& one) { one.knob = base.image("Knob", germArt + "joystick-knob"); });
    auto& hole = scope.add<Lens>([&](Lens& one) { one.stick = stick; });
    scene.add<StickMovesScope>([&](StickMovesScope& one) { one.stick = stick, one.scope = hole; });
    auto& finder = scope.add<FindsGerms>();

    auto on = [](const Names& germs) {
        Spots spots;
        // One name does three jobs: it names the spot, the object it lies on, and the object that
        // the step clears away.
        for (auto& germ : germs) spots.push_back({.name = germ, .area = {150, 150}, .on = germ, .clears = germ});
        return spots;
    };
    // Gives a step the scope and signs it up with the finder. Without this, the scope could touch
    // the germs but the step would never hear of it.
    auto hunts = [&](auto& step) { step.scope = hole, finder.tells.push_back([&step](const Object& germ) { step.see(germ); }); };
    Tray& tray = addTray(scene, 1);
    tray.in.x = 100, tray.out.x = 100; // beside the stick
    // The order of the rows is the order of the hunt: one pimple, three bacteria, one last germ,
    // then the message that leads on to the next scene.
    treat(scene, tray,
          {
              step<Antiseptic>("Antiseptic", {.held = germArt + "antiseptic-open", .sizeInTray = 0.5f}, on({"pimple"}), hunts),
              step<GermLaser>(Beam{.tool = "Laser",
                                   .look = {.held = "instruments/laser"},
                                   .spots = on({"bacteria1", "bacteria2", "bacteria3"}),
                                   .seconds = 1.6f,
                                   .alone = true},
                              hunts),
              step<Dropper>("Dropper", {.held = "kit/dropper"}, on({"dropperGerm"}), hunts),
              happens("AllGone", [skin] { return allGone(skin); }),
          })
        .finished += leadsTo("GamePlay4_Injection");
});
} // namespace Injection
