/*
 * Builds the steps with which legs are treated: a factory fills in tool, look, spots and timing
 * and returns a StepEntry, either through a step class from here or through a ready one of the
 * kit. The classes override hooks: show draws how far a spot is worn, byHand goes on while the
 * player leads the tool, and work does what happens by itself on the spot. Spots refer to pictures
 * by name, so the names given when a picture is hung up must match those looked up later.
 * Particles and layers are made in the setup lambdas, before work uses them.
 */
#include "leg-steps.h"
#include "germs.h"
#include "kit/instruments.h"
#include "kit/kit.h"
#include "kit/syringe.h"
#include "kit/sounds.h"
#include "leg.h"

namespace FootSurgery {

static const std::string tools = "foot/leg-tools/";

// The rings lie at the places themselves, what sticks in them 42 * size higher: with size 1 and
// place {-20, -170} the thing is at {-20, -128}. Both are numbered from 1, and rings() and
// PullsOut rely on the ring being called like its thing plus "Ring".
Spots stuck(Object& leg, const std::string& name, const std::vector<Picture>& pictures, const std::vector<Vec2>& places,
            float size) {
    std::vector<Vec2> above;
    for (auto& place : places) above.push_back(place + Vec2{0, 42 * size});
    for (size_t i = 0; i < places.size(); i++)
        leg.child(name + std::to_string(i + 1) + "Ring").at(places[i]).image("Picture", splinters + "ring").scaled(size);
    return addTroubles(leg, name, pictures, above, size);
}
// Makes spots of the rings in the order of the things, "Glass1" giving "Glass1Ring", so that a
// later step can clean them.
Spots rings(const Spots& stuck) {
    Names all;
    for (auto& thing : stuck) all.push_back(thing.clears + "Ring");
    return on(all);
}
// Only the picture within the ring is exchanged. The ring keeps its name and place, so
// cotton(rings(...)) still finds it.
void bleed(Object& ring) { ring["Picture"].get<Image>().show(splinters + "blood-mark"); }

// The picture that the tool is put on is also the one that is cleared. Only names are stored here,
// so a spot may be described before its picture exists.
Spots on(const Names& pictures) {
    Spots spots;
    for (auto& picture : pictures) spots.push_back({.area = {110, 110}, .on = picture, .clears = picture});
    return spots;
}
// Works on its own copy, so the spots of the caller keep their area and can serve another step.
static Spots sized(Spots spots, Vec2 area) {
    for (auto& spot : spots) spot.area = area;
    return spots;
}
// Narrower than the 110 of on(), because neighbours may be only 95 apart, as at x = -25, 70 and
// 165 in boots.cpp.
constexpr Vec2 rubbed{80, 120}; // around what is rubbed, which lies side by side

void glad() {
    patientFeels(Patient::Happy, 1.5f);
    patientSpeaks(Mood::Happy);
}

// Asks for the step that is current when the sparks start. The names in quiet must therefore be
// spelled like the tool of the step, such as "Injection" for suckOut.
void Relief::activated() {
    if (!std::ranges::count(quiet, treatment->steps[treatment->now]->name)) glad();
}

// ---- Rubbed away

// The bar shows how far the spot in work is, not all of them.
class SpotBySpot : public RubStep {
protected:
    // A row without .bar has no bar to show, as with the tissue, hence the check.
    void show(size_t target) override {
        RubStep::show(target);
        if (bar) bar->showPart(worn[target]);
    }
};

// It hurts a little as long as it is rubbed.
class StingingCotton : public SpotBySpot {
    // Each call sets the pain for another half second, so nothing has to end it when the rubbing
    // stops.
    void show(size_t target) override {
        patientFeels(Patient::Pain, 0.5f);
        SpotBySpot::show(target);
    }
};

StepEntry cotton(const Spots& dirt) {
    return step<StingingCotton>(Rub{.tool = "Cotton",
                                    .look = {.held = "instruments/pad", .sizeInTray = 0.75f},
                                    .spots = sized(dirt, rubbed),
                                    .bar = true,
                                    .soils = "general_hospital/tools/soil-dirt",
                                    .sound = "cotton-rub"});
}

StepEntry cracker(const Spots& hardSkin) {
    return step<SpotBySpot>(Rub{.tool = "Cracker",
                                .look = {.held = tools + "cracker", .sizeInTray = 0.55f},
                                .spots = sized(hardSkin, rubbed),
                                .bar = true,
                                .sound = "foot/cracker"});
}

StepEntry tissue(const Spots& drops) {
    return step<StingingCotton>(Rub{.tool = "Tissue",
                                    .look = {.held = "eye/tools/tissue", .sizeInTray = 0.7f},
                                    .spots = sized(drops, rubbed),
                                    .soils = "general_hospital/tools/soil-wet",
                                    .sound = "cotton-rub"});
}

// Bubbles rise from the foam in the end.
class Soap : public SpotBySpot {
public:
    Ref<Particles> bubbles;

    // Nothing is awaited: the bubbles are started and the step can go on while they rise. The
    // co_return is what makes this a coroutine at all.
    Routine work() override {
        playSound("foot/bubbles");
        bubbles->playAt(here().object->worldPosition());
        co_return;
    }
};

StepEntry soap(const Spots& dirt) {
    Rub row{.tool = "Soap",
            .look = {.held = tools + "soap", .sizeInTray = 0.75f},
            .spots = sized(dirt, rubbed),
            .bar = true,
            .sound = "foot/soap"};
    // One particle system on the panels serves all spots; work() places it anew at the one just
    // washed.
    return step<Soap>(row, [](Soap& step) { step.bubbles = addBubbles(*step.treatment->panels); });
}

StepEntry shower(const Spots& dirt, float seconds) {
    Beam row{.tool = "Shower",
             .look = {.held = tools + "shower", .sizeInTray = 0.55f},
             .spots = dirt,
             .seconds = seconds,
             .jet = tools + "water",
             .sound = "shower"};
    // The jet already exists when this runs, so its place, width and rate are adjusted here and
    // not in the row.
    return step<BeamStep>(row, [](BeamStep& step) {
        step.jet->object.position.y += 58; // it hangs over what it washes
        step.jet->area = {130, 10}, step.jet->rate = 90;
    });
}

// ---- Placed on each

// A germ dies at once, a wart shrinks.
class Laser : public BeamStep {
    // Not a coroutine itself: death, voice and pain begin as soon as it is called, and the routine
    // of BeamStep is handed on to do the rest. A wart has no Germ, so look gives null there and
    // only the shrinking is left.
    Routine work() override {
        if (auto* germ = here().clears->look<Germ>()) germ->die();
        patient().says("laser");
        patientFeels(Patient::Pain, 2);
        return BeamStep::work();
    }
};

StepEntry laser(const Spots& germsOrWarts) {
    return step<Laser>(
        Beam{.tool = "Laser", .look = {.held = "instruments/laser"}, .spots = germsOrWarts, .alone = true, .shrinks = true});
}

// Pulls something out, carries it off the screen, and comes back for the next.
class PullsOut : public Step {
public:
    bool bleeds = false;

    // The waits keep the order visible: close, lift, carry off, hide. The ring is found by the
    // name of the thing, so this works only on spots made by stuck().
    Routine work() override {
        Object& dirt = *here().clears;
        playSound("tweezer-pick");
        patient().says("germs");
        patientFeels(Patient::Pain, 0.9f);
        co_await seconds(0.3f); // until the tweezers have closed on it
        // From here on it hangs on the tool and travels with it.
        dirt.moveTo(*tool->held);
        Object& ring = treatment->part(dirt.name + "Ring");
        // A bleeding ring stays for a later step to clean; without blood it fades by itself over
        // two seconds, while the tweezers are already moving on.
        if (bleeds) bleed(ring);
        else ring.dissolve(0).in(2);
        Ref<Object> carried = dirt;
        // The way takes 0.5 seconds and the wait 0.6, so the tool has arrived outside before its
        // load is hidden. Otherwise it would vanish in view, or come back with the tool for the
        // next one.
        tool->object.move({-560, 35}).in(0.5f).ease(Ease::Linear);
        co_await seconds(0.6f);
        carried->hide();
    }
};

// glad comes from here because LegRow::open lists "Tweezer" among the quiet steps; without that
// entry the patient would be glad twice.
StepEntry tweezer(const Spots& stuck, bool bleeds) {
    return step<PullsOut>("Tweezer", {.held = "instruments/tweezers", .reach = 25}, stuck,
                          [=](PullsOut& step) { step.bleeds = bleeds; })
        .then(glad);
}

// The skin gives in, and the dirt vanishes in the cup.
class SuctionCup : public Step {
public:
    Ref<Particles> dust;

    SuctionCup() { wish.sweeps = true; }
    // Takes 1.3 seconds for each spot: 0.3 until the cup grips, then 1 in which the dirt shrinks
    // to nothing. The sound is looped, so it has to be stopped here too.
    Routine work() override {
        loopSound("foot/suction");
        dust->playAt(here().object->worldPosition());
        co_await seconds(0.3f);
        here().clears->grow(0).in(1).ease(Ease::Linear);
        co_await seconds(1);
        dust->stop();
        stopSound("foot/suction");
    }
};

StepEntry suction(const Spots& dirt) {
    return step<SuctionCup>("Suction", {.held = tools + "suction", .sizeInTray = 0.55f}, dirt, [](SuctionCup& step) {
        // Made once for all spots. It must not play by itself, since work() starts it where the
        // cup stands.
        step.dust = step.treatment->panels->child("Dust").add<Particles>([](Particles& dust) {
            dust.pictures = {"kit/smoke"};
            dust.rate = 30, dust.life = 0.5f, dust.area = {150, 150}, dust.speed = 30;
            dust.particleSize = 0.4f, dust.endSize = 0.05f, dust.playsByItself = false;
        });
    });
}

// The content goes from 0 to 1, so the syringe starts empty and fills. The spots come by value
// because the needle's turn and size are written into them.
StepEntry suckOut(Spots boils, int presses, float seconds, const Action& moves) {
    for (auto& spot : boils) spot.turned = 40, spot.size = 0.7f;
    return syringe({.tool = "Injection",
                    .spots = boils,
                    .content = "syringe/clear",
                    .from = 0,
                    .to = 1,
                    .plunger = Plunger::ByPress,
                    .presses = presses,
                    .seconds = seconds,
                    .moves = moves,
                    .flows = "foot/suction"});
}

// Flies off when the tube is taken, and back when that returns to the tray.
class Cap : public Behaviour {
public:
    Ref<Tool> tube;
    bool isCapRemoved = false;

    // Acts only when the tube leaves the tray or returns. std::exchange stores the new state and
    // gives back the old one; without this comparison both movements would start afresh in every
    // frame.
    void everyFrame() override {
        bool removed = !tube->isHome();
        if (std::exchange(isCapRemoved, removed) == removed) return;
        // Along the line to the tip: with the tip at {0, 100} the cap sits at 88 and flies to 160
        // while it fades.
        object.move(tube->tip() * (removed ? 1.6f : shut)).in(0.2f);
        object.dissolve(removed ? 0 : 1).in(0.2f);
    }
    static constexpr float shut = 0.88f; // of the way to the tip
};

static void addCap(Tool& tube) {
    Vec2 tip = tube.tip();
    // The angle from straight up, positive to the left: a tip at {0, 10} gives 0, one at {-10, 10}
    // gives 45 and one at {10, 0} gives -90.
    float turned = std::atan2(-tip.x, tip.y) * 180 / std::numbers::pi_v<float>;
    Object& cap = tube.held->image("Cap", "foot/surgery/cap").at(tip * Cap::shut).turned(turned);
    cap.add<Cap>().tube = tube;
}

// Tube, massager: it does its work as long as the player leads it to and fro there. He may also lay it down: then the
// rest goes by itself.
class Spreads : public RubStep {
    // Passes over RubStep and takes the turn that Step gives.
    float turnedInHand() const override { return Step::turnedInHand(); }

protected:
    // starts can come twice for one spot, first by hand and again when the tool is laid down
    // halfway, so it must bear being repeated. stops comes before heals, or without it if the tool
    // is led away.
    virtual void starts() = 0;
    virtual void alone() {} // he has laid it down
    virtual void stops() {}
    virtual void heals() = 0;

    // Returns without marking the spot when the tool is led on to another one; in the other cases
    // the spot counts as treated, and work() sees from worn whether something is left to do.
    Routine byHand() override {
        float passes = 0.25f; // seconds: perhaps it is only on its way to another one
        // Counts down in steps of stepLength and ends early when the tool is no longer held there,
        // so that merely crossing a spot starts no sound or drops.
        for (; passes > 0 && isHeld(); passes -= float(stepLength)) co_await nextStep();
        if (isHeld()) starts();
        co_await RubStep::byHand();
        if (!here().treated && tool->inHand() && hand().presses()) co_return stops(); // led away
        setTreated(size_t(at));
    }
    Routine work() override {
        // At 1 the player has done it all by hand, and only the ending follows. Below that the
        // tool is laid down and the rest runs by itself.
        if (worn[size_t(at)] < 1) layDown(), starts(), alone();
        co_await RubStep::work();
        stops(), heals();
    }
};

// It leaves something on the cut, and both fade.
class Salve : public Spreads {
public:
    // In the order of the targets, since show() and heals() use one index for layer, wear and
    // target.
    std::vector<Ref<Object>> layers; // on each
    Ref<Particles> drops;

private:
    // The sound is spared if it still plays, as this may be called again for the same spot.
    void starts() override {
        playUnlessPlaying("foot/gel");
        drops->playAt(here().object->worldPosition());
        tool->start<&Tool::squeeze>(row.seconds);
    }
    // The layer grows with the work, to 0.375 at half and 0.75 at the end. RubStep::show is not
    // called, so the cut stays as it is until heals() fades both.
    void show(size_t cut) override { layers[cut]->scaled(0.75f * worn[cut]); }
    void heals() override {
        for (auto& healed : {layers[size_t(at)], here().clears}) healed->dissolve(0).after(0.3f).in(1);
    }
};

static StepEntry salve(const std::string& tool, const ToolLook& tube, const Spots& cuts, const Picture& layer) {
    return step<Salve>(Rub{.tool = tool, .look = tube, .spots = cuts, .seconds = 1.25f, .sound = ""}, [layer](Salve& step) {
        addCap(*step.tool);
        step.drops = addMist(*step.treatment->panels, "GelDrops", {"kit/bubble"}, {90, 10});
        // No steady stream, but six drops each time the system is played.
        step.drops->rate = 0, step.drops->burst = 6;
        // The layer becomes a sibling of the cut at the same position and starts at size 0, unseen
        // until show() lets it grow. All layers share one name, so they are kept by reference.
        for (auto& target : step.targets) {
            Object& cut = *target.clears;
            step.layers.push_back(cut.parent->image("GelLayer", layer).at(cut.position).scaled(0));
        }
    });
}

StepEntry gel(const Spots& cuts, const std::string& tool, const Picture& tube) {
    return salve(tool, {.held = tube, .sizeInTray = 0.5f}, cuts, "general_hospital/troubles/gel");
}

StepEntry ointment(const Spots& cuts) {
    // A copy, because the tilt is meant for this step alone.
    Spots tilted = cuts;
    for (auto& cut : tilted) cut.turned = -25;
    return salve("Ointment", {.held = tools + "ointment", .sizeInTray = 0.5f, .turned = 55}, tilted, tools + "cream");
}

// ---- The last of all

StepEntry iceBag(const Spots& sore) {
    return stay({.tool = "IceBag",
                 .look = {.held = "general_hospital/tools/ice", .sizeInTray = 0.7f},
                 .spots = sore,
                 .sound = "foot/ice"});
}

// "Spray" is one of the quiet steps in LegRow::open, so the closing line spoken here stands alone.
StepEntry coolingSpray(const Spots& sore) {
    return spray({.tool = "Spray",
                  .look = {.held = "instruments/spray", .sizeInTray = 0.5f, .reach = 45},
                  .spots = sized(sore, {130, 130}),
                  .puffs = 2,
                  .first = 0.1f,
                  .each = 0.5f,
                  .pause = 0.3f})
        .then([] { patient().says("level-complete"); });
}

// Both names must belong to pictures that the level has hung on the leg.
StepEntry bandage(const std::string& wound, const std::string& dressing) {
    return wrap({{.area = {100, 100}, .on = wound, .clears = wound}}, dressing).then([] {
        // patient() would dereference null in a scene without a LegPatient, hence the question
        // first.
        if (the<LegPatient>()) patient().says("level-complete");
    });
}

// Alone it goes down over the foot and up again.
class Massager : public Spreads {
    void starts() override {
        loopSound("foot/massager");
        patientFeels(Patient::Happy, row.seconds);
    }
    // The redness fades as the work advances. worn times seconds is the time worked so far, so the
    // tool trembles by 3 to either side at 120 radians a second, about 19 times.
    void show(size_t sore) override {
        marks[sore]->alpha = 1 - worn[sore];
        tool->held->position.x = 3 * std::sin(120 * worn[sore] * row.seconds);
    }
    // Three stretches of 1.5 seconds fill the 4.5 of the row: to the start, down with a turn of
    // -45, and up again.
    void alone() override {
        const float each = row.seconds / 3;
        const struct {
            Vec2 to;
            float turned;
        } way[]{{{60, 45}, 0}, {{10, -435}, -45}, {{60, 45}, 0}};
        for (int i = 0; auto& [to, turned] : way) {
            // The tip's offset is taken off so that the tip, not the middle of the tool, reaches
            // the point. Both movements of a stretch share one delay, so i is raised only in the
            // second.
            tool->object.move(to - tool->tip()).after(each * float(i)).in(each).ease(Ease::Linear);
            tool->object.turn(turned).after(each * float(i++)).in(each).ease(Ease::OutBack);
        }
    }
    void stops() override { stopSound("foot/massager"); }
    // Nothing is left to fade, as show() has already brought the mark to 0.
    void heals() override { patient().says("level-complete"); }
};

StepEntry massager(const Spots& sore) {
    return step<Massager>(Rub{.tool = "Massager",
                              .look = {.held = tools + "massager", .sizeInTray = 0.75f},
                              .spots = sized(sore, {150, 150}),
                              .seconds = 4.5f,
                              .sound = ""});
}
} // namespace FootSurgery
