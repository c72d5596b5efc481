// When objects hear what, and what becomes of those that are hidden, destroyed or kept.
#include "stage.h"

// The Services canvas belongs to the game and not to the scene, so what is moved there outlives
// the next load.
static void keep(Object& object) { object.moveTo(game().canvas(Layer::Services)); }

using Objects = Stage;

static Witness& witness(Object& parent, const std::string& name) { return parent.child(name).add<Witness>(); }

// The lists show three waves: the scene's objects are all created in tree order, then activated in
// tree order, and only then are the kept ones created and activated. A disabled behaviour is still
// created, but one on a hidden object hears nothing until it is shown.
TEST_F(Objects, AllOfASceneIsCreatedBeforeAnythingBegins) {
    play([](Scene& scene) {
        Witness& tray = witness(scene, "Tray");
        witness(tray.object, "Cloth");
        witness(scene, "Sleeper").enabled = false;
        witness(scene, "Popup").object.hide();
        keep(witness(scene, "Music").object);
        // No handler has run yet, because they wait until the function that builds the scene has
        // returned. It may therefore wire things in any order.
        EXPECT_EQ(told(), "");
    });
    EXPECT_EQ(told(), "Tray created, Cloth created, Sleeper created, Tray activated, Cloth activated, "
                      "Music created, Music activated");
    step();
    // In a step the kept object comes before the scene, the reverse of the order in which they
    // were created.
    EXPECT_EQ(told(), "Music first frame, Tray first frame, Cloth first frame");

    findObject("Sleeper")->get<Witness>().enable();
    scene()["Popup"].show();
    // Sleeper was created with the scene and only lacked its activation. Popup was hidden, so its
    // creation was put off and now comes first.
    EXPECT_EQ(told(), "Sleeper activated, Popup created, Popup activated");
    step();
    EXPECT_EQ(told(), "Sleeper first frame, Popup first frame");
}

TEST_F(Objects, HidingAndShowingInOneStepRunsBothHandlers) {
    Witness& cup = witness(scene().child("Tray"), "Cup");
    step();
    // Reading the notes also empties them, so this drops what was told on creation and the next
    // check starts from nothing.
    told();
    cup.object.show();
    EXPECT_EQ(told(), "");
    cup.object.hide();
    cup.object.show();
    EXPECT_EQ(told(), "Cup deactivated, Cup activated");
    // What counts is whether the behaviour is enabled and its object visible, both together.
    // Hiding the parent tells of one deactivation, disabling after that tells of none, and showing
    // the parent wakes nothing while the cup is still disabled.
    cup.object.parent->hide();
    cup.disable();
    EXPECT_EQ(told(), "Cup deactivated");
    cup.object.parent->show();
    EXPECT_EQ(told(), "");
    cup.enable();
    step();
    EXPECT_EQ(told(), "Cup activated");
}

// Destroying has two parts. References and lookups come up empty at once, but the object itself
// stays in memory until the step ends, so a handler may destroy its own object and still run to
// its last line.
TEST_F(Objects, WhatIsDestroyedIsGoneAtOnceAndLeavesAtTheEndOfTheStep) {
    Witness& cup = witness(scene().world, "Cup");
    step();
    told();
    Ref<Object> object = cup.object;
    Ref<Witness> reference = cup;
    cup.on["every frame"] = [&] {
        cup.object.destroy();
        // Both references, the search by name and the search by type must agree that it is gone,
        // although the memory behind them still exists.
        EXPECT_FALSE(object || reference || findObject("Cup") || the<Witness>());
        EXPECT_THROW(object->hide(), NothingThere);
        note("still here");
    };
    step();
    EXPECT_EQ(told(), "still here, Cup deactivated, Cup destroyed");

    // Destroyed in its own creation, it is never activated. It therefore gets no deactivation
    // either, only the farewell.
    scene().child("Stillborn").add<Witness>([](Witness& one) { one.on["created"] = [&] { one.object.destroy(); }; });
    step(2);
    EXPECT_EQ(told(), "Stillborn created, Stillborn destroyed");
}

TEST_F(Objects, AFarewellMayEndFurtherThings) {
    Witness &cup = witness(scene(), "Cup"), &saucer = witness(scene(), "Saucer"), &spoon = witness(scene(), "Spoon");
    saucer.object.box(50, 50);
    cup.object.box(50, 50);
    step();
    told();
    // This runs while the spoon is being taken away, so the list of things to end grows during the
    // work. The cup gets a second Witness, which still wakes, and is then put under a saucer
    // already destroyed. Two behaviours on the cup make two pairs of farewells at the end.
    spoon.on["destroyed"] = [&] {
        saucer.object.destroy();
        cup.object.add<Witness>();
        cup.object.moveTo(saucer.object); // and goes with it
    };
    spoon.object.destroy();
    // The additional steps show that nobody is told of the end twice.
    step(3);
    EXPECT_EQ(told(), "Spoon deactivated, Spoon destroyed, Cup created, Cup activated, "
                      "Saucer deactivated, Saucer destroyed, Cup deactivated, Cup destroyed, Cup deactivated, "
                      "Cup destroyed");
}

// A load asked for within a handler takes effect only after that handler is done, so its note
// comes before the chair's farewell. The kept radio gets no farewell at all.
TEST_F(Objects, KeptOnesGoOnInTheNextScene) {
    Witness &radio = witness(scene(), "Radio"), &chair = witness(scene(), "Chair");
    keep(radio.object);
    step();
    told();
    // Handlers for every frame run even when time stands still. The new scene must find the scale
    // back at 1.
    run.timeScale = 0;
    chair.on["every frame"] = [&] {
        run.load("Nowhere");
        EXPECT_TRUE(wasLogged("There is no scene 'Nowhere'"));
        run.load("Played");
        note("the handler goes on");
    };
    // The name is looked up during the call to load, as the logged fault for 'Nowhere' shows, so
    // this entry has to exist before the step below.
    SceneEntry("Played", [&](Scene& scene) {
        EXPECT_EQ(run.timeScale, 1);
        EXPECT_FALSE(findObject("Chair"));
        witness(scene, "Radio");
    });
    step();
    EXPECT_EQ(told(), "the handler goes on, Chair deactivated, Chair destroyed, Radio created, Radio activated");
    EXPECT_NE(findObject("Radio").get(), &radio.object) << "the scene comes before what is kept";
    // No step follows, since a lookup passes over a destroyed object at once.
    findObject("Radio")->destroy();
    EXPECT_EQ(findObject("Radio").get(), &radio.object);
}

// Early goes with its scene, while Late is kept. When Copy then arrives in the new scene, the kept
// one is still the answer, unlike in a search by name, where the scene comes first.
TEST_F(Objects, TheOneOfItsKindIsThePresentOrTheFirstThatIsKept) {
    struct Nurse : Behaviour {};
    // Hidden before the behaviour is added, which shows that this search also counts hidden ones.
    auto arrive = [&](const std::string& name) { return Ref<Nurse>(scene().child(name).hidden().add<Nurse>()); };
    EXPECT_FALSE(the<Nurse>());
    auto early = arrive("Early");
    EXPECT_EQ(the<Nurse>(), early);
    play([](Scene&) { EXPECT_FALSE(the<Nurse>()); });
    auto late = arrive("Late");
    EXPECT_EQ(the<Nurse>(), late);
    keep(late->object);
    play([](Scene&) {});
    arrive("Copy");
    EXPECT_EQ(the<Nurse>(), late);
}

// Kept objects hear of a new scene only after its function has run. One that the function destroys
// is passed over, though it was there when the load began.
TEST_F(Objects, WhatANewSceneTakesAwayHearsNothingOfIt) {
    struct Banner : Behaviour {
        void sceneLoaded() override { note(object.name + " stays"); }
    };
    Ref<Object> first = scene().child("First"), second = scene().child("Second");
    for (auto& one : {first, second}) one->add<Banner>(), keep(*one);
    play([&](Scene&) { first->destroy(); });
    EXPECT_EQ(told(), "Second stays");
}

// Each handler, listener, ending of a movement and scene function is called under its own guard: a
// fault is logged, and what comes next still runs.
TEST_F(Objects, AFaultEndsOnlyItsOwnHandler) {
    // Static, so that the lambdas below can use it without capturing it. It stays empty, and each
    // use throws.
    static Ref<Object> nothing;
    struct Button {
        Event clicked;
    } button;
    Witness &clumsy = witness(scene(), "Clumsy"), &careful = witness(scene(), "Careful");
    clumsy.on["every frame"] = [] { nothing->hide(); };
    careful.on["every frame"] = [] { note("careful"); };
    button.clicked += [] { nothing->hide(); };
    button.clicked += [] { note("second listener"); };
    // The fault has now happened once. The next step shows that the careful one is still served
    // after it.
    step(1);
    told();
    step();
    EXPECT_EQ(told(), "careful");
    EXPECT_TRUE(wasLogged("Witness of 'Clumsy': there is no Object"));
    button.clicked();
    EXPECT_EQ(told(), "second listener");

    clumsy.on["every frame"] = [] {};
    // The movement lasts 0.01 s and three steps last 0.025 s, so it is over in time. The fault in
    // what follows it must not keep the object from its goal.
    clumsy.object.move({9, 9}).in(0.01f).then([] { nothing->hide(); });
    step(3);
    EXPECT_EQ(clumsy.object.position, (Vec2{9, 9}));

    clumsy.object.destroy(), careful.object.destroy(), step(), told();
    play([](Scene& scene) {
        witness(scene, "First");
        nothing->hide();
    });
    EXPECT_EQ(told(), "First created, First activated") << "an incomplete scene still plays";
}

// A message goes to the behaviours on the object that have the interface, whether or not they are
// enabled or visible. With none there, nothing happens and nothing is thrown.
TEST_F(Objects, AMessageReachesWhoeverAnswersToIt) {
    struct Wakeable {
        virtual ~Wakeable() = default;
        virtual void wake(int times) = 0;
    };
    struct Sleeper : Behaviour, Wakeable {
        void wake(int times) override { note("awake " + std::to_string(times)), object.destroy(); }
    };
    struct Clumsy : Behaviour, Wakeable {
        void wake(int) override { Ref<Object>()->hide(); }
    };
    Object& bed = scene().child("Bed").hidden();
    tell(bed, &Wakeable::wake, 1);
    bed.add<Clumsy>();
    bed.add<Sleeper>().disable();
    // Clumsy was added first and throws, yet Sleeper still hears the message. It then destroys the
    // bed, so the third message finds an empty reference.
    tell(bed, &Wakeable::wake, 2);
    tell(Ref<Object>(bed), &Wakeable::wake, 3);
    EXPECT_EQ(told(), "awake 2") << "disabled and hidden ones too, but nobody who is gone";
}

TEST_F(Objects, WhatIsSpawnedIsWiredBeforeItWakes) {
    Object& tray = scene().child("Tray");
    tray.add<Witness>();
    step();
    told();
    // While the building function runs, handlers are held back for the whole game and not just for
    // the new object: the hidden tray is told only after the panel has woken. That is why a
    // handler for "created" set in here is in time.
    spawn(scene(), "Popup", [&](Object& popup) {
        witness(popup, "Panel").on["created"] = [] { note("wired"); };
        tray.hide();
        EXPECT_EQ(told(), "");
    });
    EXPECT_EQ(told(), "Panel created, wired, Panel activated, Tray deactivated");
}

// The fault reaches the caller, and the half-built popup goes without its panel ever being
// created. What the function did to other objects is not undone, so the tray stays hidden and
// hears of it.
TEST_F(Objects, WhatCannotBeBuiltLeavesNothingBehind) {
    Witness& tray = witness(scene(), "Tray");
    step();
    told();
    auto fails = [&](Object& popup) {
        witness(popup, "Panel");
        tray.object.hide();
        popup["Title"];
    };
    EXPECT_THROW(spawn(scene(), "Popup", fails), NothingThere);
    EXPECT_EQ(told(), "Tray deactivated");
    step();
    EXPECT_FALSE(scene().find("Popup"));
}

// Moving to another parent recalculates position, rotation and scale. The scales used here are
// equal in size on both axes, apart from mirroring. Uneven ones combined with a turn would give a
// slant that these three values cannot express.
TEST_F(Objects, ANewParentChangesNothingOnTheScreen) {
    Object& tray = scene().child("Tray").at(40, -300).turned(30).scaled(0.5f);
    tray.child("Last");
    Object& layer = scene().child("Layer").at(-10, 5).scaled(-2, 2);
    for (Vec2 scale : {Vec2{1, 1}, Vec2{-1, 1}, Vec2{2, -2}}) {
        Object& tool = tray.child("Tool").at(17, 23).turned(45).scaled(scale.x, scale.y);
        // A point away from the middle also moves when rotation or mirroring comes out wrong,
        // which the position alone would not show.
        Vec2 tip = tool.world() * Vec2{10, 20};
        tool.moveTo(layer);
        EXPECT_LT(distance(tool.world() * Vec2{10, 20}, tip), 1e-4f);
        tool.moveTo(tray);
        EXPECT_LT(distance(tool.position, {17, 23}), 1e-2f);
        EXPECT_LT(distance(tool.scale, scale), 1e-4f);
        // The angle may come back with whole turns added, so it is wrapped before it is compared.
        EXPECT_NEAR(wrapped(tool.rotation), 45, 1e-2f);
        // A returning child goes to the end. Earlier tools stay in the tray, so the index is 1,
        // then 2, then 3.
        EXPECT_EQ(tool.index(), tray.children.size() - 1);
    }
    // With scale 0 there is no direction left to read from the axes. The result must still be
    // plain zeros.
    Object& closed = scene().child("Closed").scaled(0);
    closed.moveTo(layer);
    EXPECT_EQ(closed.scale, Vec2{});
}

TEST_F(Objects, NamesAreFoundInTreeOrder) {
    scene().child("Empty").child("Tool").hide();
    Object& shown = scene().child("Tray").child("Tool").tagged("Sharp");
    // The hidden Tool under Empty comes earlier in the tree, but a search through the whole game
    // passes over it.
    EXPECT_EQ(findObject("Tool").get(), &shown);
    EXPECT_EQ(findTagged("Sharp").get(), &shown);
    EXPECT_EQ(&scene()["Tray/Tool"], &shown);
    EXPECT_FALSE(scene()["Tool"].shown()) << "below a known object hidden ones are found too";
    EXPECT_EQ(scene().childAt(0).childAt(0).name, "Tool");
    EXPECT_THROW(scene().childAt(7), NothingThere);
}

// The two values are static and outlive both games, yet each new Game must find them at their
// starting values. In the second round coins is 3 again, not the 10 left behind, and marker does
// not point into the game that has ended.
TEST(Values, EachRunBeginsWithFreshOnes) {
    static Static<int> coins{3};
    static Static<Ref<Object>> marker;
    for (int run = 0; run < 2; run++) {
        Game game({}, 1);
        EXPECT_EQ(*coins, 3);
        EXPECT_FALSE(*marker);
        coins = 10;
        marker = Ref<Object>(game.canvas(Layer::Services));
        EXPECT_EQ(*coins, 10);
        EXPECT_TRUE(*marker);
    }
}
