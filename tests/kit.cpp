// Treatments, popups and panels, the one way out of a scene, and who may stop the time.
#include "kit-stage.h"
#include "kit/curtain.h"
#include "kit/hint.h"
#include "kit/instruments.h"
#include "kit/leave.h"
#include "kit/sounds.h"
#include "modes/heart/slow-down.h"
#include <SDL.h>
#include <SDL_mixer.h>

// Plays treatments, popups and scene changes with a scripted finger and compares what is seen,
// where things lie and what was noted. Most tests build a scene with begin() or play(), let time
// go by with pass() and step(), and then read the notes. told() empties the notes as it reads
// them, so each reading holds only what came since the last one, in its order. The empty scene
// here is the goal for the tests that leave the stage.
const SceneEntry elsewhere("Elsewhere", [](Scene&) {});

TEST_F(Kit, ATreatmentThatWasHiddenGoesOnWhenItIsShownAgain) {
    play([](Scene& scene) {
        Object& view = scene.child("View");
        treat(view, addTray(view, 2),
              {spray({.tool = "Can", .look = {.held = "kit/star"}, .spots = {{.at = {0, 200}}}}), put(plaster({0, 0}))}, 0)
            .finished += [] { note("finished"); };
    });
    auto hidden = [this] { scene()["View"].hide(), pass(1), scene()["View"].show(), pass(0.5f); };
    hidden(); // before it begins
    pass(0.5f), hidden();
    Vec2 home = place("Can");
    // The finger stays down from here until the view is shown again, so the can is hidden while it
    // is held. It is then let go 300 units from its spot, has done no work yet, and must be
    // dragged once more.
    press(home), press(home + Vec2{20, 20}), press({0, -100});
    hidden(); // with a tool in the hand
    press({0, -100}, false), pass(1);
    hand.drag("Can", "CanSpot"), pass(0.5f);
    hidden(); // at work
    pass(4);
    hand.drag("Plaster", "PlasterSpot"), pass(0.2f);
    hidden();
    pass(2);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, APieceStaysInTheTweezersWhileTheyAreHidden) {
    play([](Scene& scene) {
        Object& view = scene.child("View");
        view.image("Thorn", "kit/star").at(0, 200).scaled(0.5f);
        treat(view, addTray(view, 1),
              {carry({.tool = "Tweezers",
                      .look = {.held = "instruments/tweezers"},
                      .pieces = {{.at = {0, 200}, .clears = "Thorn"}},
                      .dish = {250, -300}})},
              0)
            .finished += [] { note("finished"); };
    });
    pass(0.7f);
    hand.drag("Tweezers", "TweezersSpot");
    scene()["View"].hide(), pass(1), scene()["View"].show(), pass(1);
    // The thorn began as a child of the view. Being under the tweezers now means that it was
    // gripped and was not given back while both were out of sight.
    EXPECT_TRUE(scene()["Thorn"].isUnder(scene()["Tweezers"]));
    hand.drag("Tweezers", "TweezersDish"), pass(3);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, WhatIsHiddenBehindACloseUpOpensNoSecondOne) {
    play([](Scene& scene) {
        Object& view = scene.child("View");
        treat(view, addTray(view, 1), {happens("Look", lookAtOne)}, 0).finished += [] { note("finished"); };
    });
    pass(1);
    scene()["View"].hide(), pass(1), scene()["View"].show(), pass(1);
    // Close-ups hang directly under the scene, so its children are counted by name. Looking one up
    // by name would succeed just as well if a second lay behind it.
    EXPECT_EQ(std::ranges::count(scene().children, "Closer", [](auto& one) { return one->name; }), 1);
    hand.drag("Plaster", "PlasterSpot"), pass(4);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, PopupsStopPressesAndDecorationsLetThemThrough) {
    begin(2, {put(plaster({0, 200}))});
    Vec2 home = place("Plaster"), middle{0, 400};
    addButton(scene(), "Go", "kit/button-green", "Go", [] { note("button"); }).at(middle.x, middle.y);
    Object& card = scene().child("Card").at(350, 600).plain(white, {20, 20});
    card.add<TakesPress>();
    // The shine covers the whole stage but takes no presses. Only its parent does, and that is 20
    // units wide and stands elsewhere, so the first round below must still reach both the button
    // and the tool.
    card.child("Shine").plain(white, {3000, 3000});
    // Tries both kinds of input: a full tap where the button is, then a pull of 20 units at the
    // plaster. The plaster is let go again and has a second to get home, so each round starts
    // alike.
    auto answering = [&] {
        press(middle), press(middle, false);
        press(home), press(home + Vec2{20, 20});
        if (tool("Plaster").inHand()) note("tool");
        press(home + Vec2{20, 20}, false), pass(1);
        return told();
    };
    EXPECT_EQ(answering(), "button, tool");
    Popup popup = addPopup(scene(), "News", "kit/panel-small", "", Popup::Stands);
    popup.panel.at(middle.x, middle.y);
    popup.whole.show();
    EXPECT_EQ(answering(), "");
    popup.panel.hide();
    EXPECT_EQ(answering(), "") << "the dark layer alone";
    popup.panel.show(), popup.whole["Dark"].hide();
    // The panel was moved onto the button, so without the dark layer it stops that tap only, and
    // the pull at the tray goes past it.
    EXPECT_EQ(answering(), "tool") << "the panel alone";
    popup.whole.hide();
    EXPECT_EQ(answering(), "button, tool");
    Object& loading = addLoadingPanel(scene()).show();
    EXPECT_EQ(answering(), "");
    loading.hide();
}

TEST_F(Kit, AStepThatHasItsTurnTwiceTellsEachRowItsOwn) {
    auto row = visit({.tool = "Stapler", .look = {.held = "kit/star"}, .spots = {{{0, 100}}}});
    // Both rows use one stapler and one spot. If the step kept a single callback for both turns,
    // the same word would be noted twice. The second turn is also the last, so its note and the
    // end of the treatment come in one reading.
    begin(2, {row.then([] { note("first"); }), again("Stapler").then([] { note("second"); })});
    for (const char* then : {"first", "second, finished"}) {
        hand.drag("Stapler", "StaplerSpot");
        pass(2);
        EXPECT_EQ(told(), then);
    }
}

TEST_F(Kit, ScissorsAreOnlyHeardWhenTheyCut) {
    store().set("SfxKeySound", 1);
    // The second asked for by before lies between the two looks: 0.1 seconds after the drag there
    // must be silence, 1.1 seconds after it the sound.
    begin(2, {snip({.spots = {{{0, 100}}}, .before = 1})});
    hand.drag("Scissors", "ScissorsSpot"), pass(0.1f);
    EXPECT_FALSE(sourceOf("scissor-cutting").playing());
    pass(1);
    EXPECT_TRUE(sourceOf("scissor-cutting").playing());
}

TEST_F(Kit, EveryKindOfStepChangesThePartsOfItsSpot) {
    const Spot spot{.at = {0, 200}, .clears = "Thorn", .brings = "Skin"};
    const ToolLook look{.held = "kit/star"};
    // Each kind gets the very same spot and look, so a kind that forgets to clear or to bring a
    // part stands out. The name beside it goes into the failure message, as the checks are the
    // same for all of them.
    const std::pair<const char*, StepEntry> kinds[] = {
        {"plain", ::step<Step>("Tool", look, {spot})},
        {"put", put({.tool = "Tool", .look = look, .spots = {spot}})},
        {"visit", visit({.tool = "Tool", .look = look, .spots = {spot}})},
        {"rub", rub({.tool = "Tool", .look = look, .spots = {spot}, .seconds = 0.05f})},
        {"rub that leaves something",
         rub({.tool = "Tool", .look = look, .spots = {spot}, .seconds = 0.05f, .leaves = "kit/spark"})},
        {"beam", beam({.tool = "Tool", .look = look, .spots = {spot}, .seconds = 0.05f})},
        {"spray", spray({.tool = "Tool", .look = look, .spots = {spot}})},
        {"taps", taps({.name = "Tool", .spot = spot})},
    };
    for (auto& [kind, row] : kinds) {
        play([&](Scene& scene) {
            scene.image("Thorn", "kit/star").at(0, 200);
            scene.image("Skin", "kit/spark").at(0, 200).hidden();
            treat(scene, addTray(scene, 2), {row}, 0);
        });
        pass(0.7f);
        EXPECT_EQ(scene()["Skin"].alpha, 0) << kind;
        // The tray tells how to work: if it holds something called Tool, that is dragged to the
        // spot, otherwise the finger goes to the place itself.
        if (scene().find("Tray/Tool")) hand.drag("Tool", "ToolSpot");
        else press({0, 200}), press({0, 200}, false);
        pass(4);
        EXPECT_EQ(scene()["Thorn"].alpha, 0) << kind;
        EXPECT_TRUE(scene()["Skin"].shown() && scene()["Skin"].alpha == 1) << kind;
    }
}

TEST_F(Kit, WhatSlidesUnderTheSkinAtSeveralPlacesStaysThere) {
    begin(2,
          {put({.tool = "Drain", .look = {.held = "kit/star"}, .spots = {{.at = {0, 200}}, {.at = {0, -200}}}, .goesIn = 30})});
    hand.drag("Drain", "DrainSpot");
    pass(3);
    const Image& left = scene()["DrainMark/Part"].get<Image>();
    // The spot is at y = -200 and goesIn = 30 moves the part up from there: -200 + 30 = -170.
    EXPECT_NEAR(left.object.worldPosition().y / canvasUnit, -170, 1); // the nearer one
    // The picture must still be cut short after the work is over. A full one would lie on top of
    // the skin again.
    EXPECT_LT(left.fill, 0.9f);
}

TEST_F(Kit, WhatIsWipedAwayStaysAwayWhenItIsRubbedAgain) {
    play([](Scene& scene) {
        scene.image("Stain", "kit/star").at(0, 200);
        Rub row{.tool = "Swab", .look = {.held = "kit/star"}, .spots = {{.at = {0, 200}, .clears = "Stain"}}, .seconds = 0.3f};
        treat(scene, addTray(scene, 2), {rub(row), again("Swab")}, 0);
    });
    pass(0.7f);
    hand.drag("Swab", "SwabSpot", 1);
    pass(2);
    // Stops the test here if the first turn has not wiped the stain away, since nothing after it
    // would mean anything then.
    ASSERT_EQ(scene()["Stain"].alpha, 0);
    // Added only after the first turn has ended, so the one note expected below belongs to the
    // second.
    scene()["SwabStep"].get<Step>().done += [] { note("done"); };
    Vec2 home = place("Swab");
    // The finger is not lifted after the last position, so the swab goes on rubbing through the
    // loop below.
    press(home), press(home + Vec2{20, 20}), press({0, 100}), press({0, 190});
    float seen = 0;
    // The highest alpha of all 200 steps is kept. A stain that came back for a moment and was
    // rubbed off again would be at 0 by the end and go unnoticed.
    for (int i = 0; i < 200; i++) step(), seen = std::max(seen, scene()["Stain"].alpha);
    EXPECT_EQ(seen, 0);
    EXPECT_EQ(told(), "done");
    press({0, 190}, false);
}

TEST_F(Kit, WhatShrinksIsAsEasilyHitAsBefore) {
    play([](Scene& scene) {
        Spots drops = addTroubles(scene, "Drop", {"kit/star"}, {{0, 200}});
        Rub row{.tool = "Swab", .look = {.held = "kit/star"}, .spots = drops, .shrinks = true};
        treat(scene, addTray(scene, 2), {rub(row)}, 0);
    });
    pass(0.7f);
    // Measured from the bounds of the collider and not from the picture, because the picture is
    // what shrinks: the drop must fall below 0.8 of its size while this height stays the same.
    auto height = [this] {
        Rect place = scene()["SwabSpot"].get<Collider>().shape().bounds;
        return place.high.y - place.low.y;
    };
    float before = height();
    hand.drag("Swab", "SwabSpot", 1);
    EXPECT_LT(scene()["Drop1"].scale.y, 0.8f);
    EXPECT_NEAR(height(), before, 0.001f);
}

TEST_F(Kit, ATurnAgainMayAskForMoreThanTheFirst) {
    begin(2, {put(plaster({0, 200})), again("Plaster").kept(1).with([](Step& step) { note(step.name); })});
    // Both turns share one Step object. What again() asks for must reach it only when the second
    // turn begins, so keepFor is 0 until the first plaster is on and 1 afterwards. The callback
    // given to with() waits for that moment too, and its note is the step's name.
    EXPECT_EQ(scene()["PlasterStep"].get<Step>().keepFor, 0);
    hand.drag("Plaster", "PlasterSpot"), pass(3);
    EXPECT_EQ(told(), "Plaster");
    EXPECT_EQ(scene()["PlasterStep"].get<Step>().keepFor, 1);
}

TEST_F(Kit, AHastyPressBringsTheNeedleOfTheCuffBackAndThePumpingGoesOn) {
    begin(2, {cuff({.spot = {{0, 100}}, .pump = {0, 200}, .counts = Heart::calmPresses, .needle = {120, 60, 0}})});
    hand.drag("Cuff", "CuffSpot");
    pass(1);
    auto pump = [&] { hand.tap("Pump"); };
    // The second press follows the first without a pause and is the hasty one. The three after it
    // are half a second apart, and the treatment must still reach its end with them.
    pump(), pump(); // at once
    for (int i = 0; i < 3; i++) pass(0.5f), pump();
    pass(8);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, ACloseUpHasToolsOfItsOwnWhateverTheSceneHas) {
    play([](Scene& scene) {
        // The scene has a picture called Pill and a treatment with a Plaster, and the close-up
        // uses both names again. A tool looked up by name in the whole scene could be one that
        // lies outside the view.
        scene.image("Pill", "kit/star");
        treat(scene, addTray(scene, 2), {put(plaster({0, 200}))}, never);
        Object& view = openCloseUp("View", "kit/panel-small");
        treat(view, addTray(view, 2),
              {put(plaster({0, 200})), put({.tool = "Pill", .look = {.held = "kit/star"}, .spots = {{.at = {0, 0}}}})}, 0);
    });
    for (const char* tool : {"Plaster", "Pill"})
        EXPECT_TRUE(scene()["View/Treatment"].get<Treatment>()[tool].tool->object.isUnder(scene()["View"]));
}

TEST_F(Kit, WhatStepsLeaveLiesWhereTheyWorkedAndFadesTogether) {
    play([](Scene& scene) {
        scene.child("Leg").at(200, 200);
        treat(scene, addTray(scene, 2),
              {
                  visit({.tool = "Stapler",
                         .look = {.held = "kit/star"},
                         .spots = {{.at = {10, 0}, .on = "Leg"}, {.at = {0, 90}, .on = "Leg"}},
                         .leaves = "kit/spark"}),
                  put({.tool = "Plaster", .look = {.held = "kit/star"}, .spots = {{{-200, 100}}, {{-200, 300}}}})
                      .done(dissolves({"Stapler"})),
              },
              0);
    });
    pass(0.7f);
    // Each tool has two spots and is dragged once for each, so the plaster has its turn only after
    // the second staple.
    for (const char* tool : {"Stapler", "Stapler", "Plaster", "Plaster"}) {
        hand.drag(tool, std::string(tool) + "Spot");
        pass(4);
        // The leg stands at {200, 200} and the first spot is {10, 0} on it, so its mark belongs at
        // {210, 200}. It is looked at after each of the four works, as later ones must not move
        // it.
        EXPECT_NEAR(distance(place("StaplerMark"), {210, 200}), 0, 0.1f);
    }
    // Other children of the leg pass. Of the staples each one must have faded, because dissolves()
    // is given the tool and not a single spot.
    for (auto& mark : scene()["Leg"].children) EXPECT_TRUE(mark->name != "StaplerMark" || mark->alpha == 0);
    // The mark found by name lies at one spot and the plaster itself at the other: 300 - 100 =
    // 200.
    EXPECT_NEAR(distance(place("PlasterMark"), place("Plaster")), 200, 1); // each place has its own
}

TEST_F(Kit, WhoWasIllGetsBetterAndNeverFallsBack) {
    play([](Scene& scene) { addPatient(scene, "boy").feel(Patient::Ill); });
    auto looksIll = [this] { return scene()["sick"].shown() || scene()["sweat"].shown(); };
    // After a tenth of the treatment he looks ill again once the smile has passed, which the first
    // check of the second round shows. After half of it the illness is over for good, even when he
    // is told to feel Ill below.
    for (float treated : {0.1f, 0.5f}) {
        EXPECT_TRUE(looksIll());
        patientRecovers(treated);
        patientFeels(Patient::Happy, 1);
        EXPECT_FALSE(looksIll()) << "he smiles";
        pass(2);
    }
    patientFeels(Patient::Ill);
    EXPECT_FALSE(looksIll());
}

TEST_F(Kit, WhatIsDoneInACloseUpIsOnlyAPartOfTheTreatment) {
    play([](Scene& scene) {
        addPatient(scene, "boy").feel(Patient::Ill);
        auto sting = [](Object&) {
            return std::vector{put({.tool = "Tablet", .look = {.held = "kit/star"}, .spots = {{.at = {0, 0}}}}), pause(1)};
        };
        treat(scene, addTray(scene, 2),
              {happens("Sting", [sting] { return lookCloser("View", "rooms/clinic", 1, sting); }), put(plaster({0, 200})),
               put(plaster({0, 300}))},
              0);
    });
    pass(3);
    hand.drag("Tablet", "TabletSpot");
    // The tablet is all the work there is in the close-up, but only a part of one of the three
    // outer steps. While the view is open he must stay Ill, and only when it has closed does a
    // third of the whole count and lift him to Sad.
    while (scene().find("View")) {
        EXPECT_EQ(the<Patient>()->atLeast, Patient::Ill);
        step();
    }
    pass(0.1f);
    EXPECT_EQ(the<Patient>()->atLeast, Patient::Sad);
}

TEST_F(Kit, APanelComesFromTheSideFromTheFirstMomentOn) {
    begin(1, {put(plaster({0, 200})).with([](Step& step) { step.sidePanel("Panel", "kit/star", {200, 0}); })});
    Object& panel = scene()["Panel"];
    // No step lies between show() and the look at the position. A panel that moved aside only with
    // the next step would be seen at x = 200 for one frame before it slid in.
    panel.show();
    EXPECT_GT(panel.position.x, 700);
    pass(0.6f);
    EXPECT_EQ(panel.position.x, 200);
}

TEST_F(Kit, NothingIsDemonstratedInTheDark) {
    begin(1, {put(plaster({0, 200}))});
    the<Curtain>()->close();
    // With nothing in the way the ring is there half a second after begin(), as the next test
    // shows. None after 1.5 seconds therefore means that the curtain holds it back.
    pass(1.5f);
    EXPECT_FALSE(findInSight("Ring"));
    the<Curtain>()->openSlowly();
    pass(1.2f);
    EXPECT_TRUE(findInSight("Ring"));
}

TEST_F(Kit, NothingIsDemonstratedBehindAPopup) {
    begin(1, {put(plaster({0, 200}))});
    Popup popup = addPopup(scene(), "News", "kit/panel", "", Popup::Stands);
    addButton(popup.panel, "Go", "kit/button-green", "Go", [] {}).at(0, 200); // lies just there
    pass(0.5f);
    // The popup is built but not shown yet. Its button lies on the plaster's spot and must not
    // keep the ring away while it can't be seen.
    EXPECT_TRUE(findInSight("Ring"));
    popup.whole.show(), step();
    EXPECT_FALSE(findInSight("Ring"));
    popup.whole.hide(), step();
    EXPECT_TRUE(findInSight("Ring"));
}

TEST_F(Kit, TheFirstWayOutWinsWhateverHappensToItsButton) {
    Object& button = scene().child("Button");
    // leaveFor() tells whether the way was taken: the first call is, and the second is refused
    // while the first is still under way.
    EXPECT_TRUE(leaveFor("Elsewhere", {}, curtainFalls()));
    EXPECT_FALSE(leaveFor("ModeSelection"));
    button.destroy();
    scene().child("Popup").add<HoldsTime>(); // too late to stop the time
    // The change belongs to the falling curtain and not to the button: 0.9 seconds after the start
    // the old scene is still there, at 1.1 seconds the new one is.
    pass(0.9f);
    EXPECT_EQ(run.timeScale, 1);
    EXPECT_EQ(run.sceneName, "Stage");
    pass(0.2f);
    EXPECT_EQ(run.sceneName, "Elsewhere");
    pass(2.1f);
    EXPECT_FALSE(the<Curtain>()->cloth->enabled) << "the new scene is seen";
}

TEST_F(Kit, TimeStandsStillUntilTheLastOneLetsGo) {
    Ref<Object> pause = scene().child("Pause"), question = scene().child("Question");
    // Time stops as soon as one is added, without a step. Hiding the object and destroying it both
    // let go, but time runs again only when no holder is left. After destroy() a step is given
    // before looking.
    for (auto& one : {pause, question}) one->add<HoldsTime>();
    EXPECT_EQ(run.timeScale, 0);
    pause->hide();
    EXPECT_EQ(run.timeScale, 0);
    question->destroy();
    step();
    EXPECT_EQ(run.timeScale, 1);
    scene().child("Pause").add<HoldsTime>();
    run.load("Elsewhere");
    step(2);
    EXPECT_EQ(run.timeScale, 1) << "a new scene begins with nobody holding it";
}

TEST_F(Kit, APressAnywhereBringsAllThatIsTypedAndWhatFollows) {
    Object& story = addText(scene(), "Story", "It hurts so much!", 40, {600, 100});
    Object& answer = addText(scene(), "Answer", "We will help you.", 40, {600, 100}).hidden();
    for (Object* words : {&story, &answer})
        words->add<Typewriter>([](Typewriter& typing) { typing.rest = 1, typing.each = 0.1f; });
    // The answer is hidden until the story is fully typed, so it starts only through this call.
    // That makes a chain of two, which a single press has to bring to its end.
    story.get<Typewriter>().typed += [&answer] { answer.show(); };
    answer.get<Typewriter>().typed += [] { note("typed"); };
    auto words = [](Object& typed) { return typed.get<Text>().words; };
    pass(2.05f);
    // The first letter comes after the rest of 1 second and another every 0.1 seconds, so the
    // letters from 1.0 to 2.0 are there at 2.05: eleven, spaces included.
    EXPECT_EQ(words(story), "It hurts so");
    press({0, -500}), press({0, -500}, false);
    // Shorter than the rest of 1 second that the answer would take before its first letter, so its
    // words can only be there because of the press.
    pass(0.3f);
    EXPECT_EQ(words(story) + words(answer), "It hurts so much!We will help you.");
    EXPECT_EQ(told(), "typed");
    // The press is spent on the words and must not make time run faster as well.
    EXPECT_EQ(run.timeScale, 1);
    story.hide(), story.show(); // it is told once more
    pass(2.05f);
    EXPECT_EQ(words(story), "It hurts so");
}

TEST_F(Kit, WhoWaitsForAToolThatWorksAloneLetsItGoOnQuicklyWithAPress) {
    begin(2, {spray({.tool = "Spray", .look = {.held = "kit/star"}, .spots = {{}}, .puffs = 8}), put(plaster({0, 200}))});
    hand.drag("Spray", "SpraySpot");
    pass(0.4f);
    press({300, 0}), press({300, 0}, false); // it belongs to what he has just done
    EXPECT_EQ(run.timeScale, 1);
    pass(0.5f);
    // The same kind of tap, but about a second after the drag and no longer a part of it. Now it
    // counts as impatience, and time runs faster.
    press(place("Spray")), press(place("Spray"), false);
    EXPECT_GT(run.timeScale, 1);
    pass(1.5f);
    EXPECT_TRUE(scene()["PlasterSpot"].inScene());
    // Nobody has to switch the hurry off: it ends once the plaster waits for the player.
    EXPECT_EQ(run.timeScale, 1);
}

TEST_F(Kit, WhoHasHurriedHasHisTimeAsSoonAsItIsHisTurn) {
    auto work = []() -> Routine {
        // A local of the coroutine, so it lives through all the waits below, the close-up and the
        // message included, and ends with the routine.
        PlayerWaits now;
        co_await seconds(4);
        co_await lookAtOne();
        co_await seconds(4);
        Message result{.name = "Result", .words = "A cold"};
        co_await tell(result);
    };
    begin(1, {happens("Work", work)});
    pass(1);
    auto hurry = [this] { press({300, 300}), press({300, 300}, false); };
    // Each round hurries through a wait of 4 seconds until something is asked of the player, first
    // in the close-up and then in the message. From there on time has its normal pace, and
    // pressing again must not change that, although the routine is still running.
    for (std::string asked : {"PlasterSpot", "ResultOk"}) {
        hurry();
        EXPECT_GT(run.timeScale, 1);
        hand.wait(3);
        ASSERT_TRUE(findInSight(asked) || !allNamed(asked).empty()) << asked;
        hurry();
        EXPECT_EQ(run.timeScale, 1) << asked;
        if (asked == "PlasterSpot") hand.drag("Plaster", asked), pass(2.5f);
    }
}

TEST_F(Kit, OnlyALoopedSoundGoesOnInTheLoudspeaker) {
    // SDL looks at these variables when the sound is opened, so they have to be set before
    // openSound(). Its disk driver writes the samples to a file, here one that keeps nothing, so
    // no sound card is needed.
    for (auto [setting, value] :
         {std::pair{"SDL_AUDIODRIVER", "disk"}, {"SDL_DISKAUDIOFILE", "/dev/null"}, {"SDL_DISKAUDIODELAY", "1"}})
        setenv(setting, value, 1);
    openSound();
    loopSound("button-tap");
    playSound("laser"); // lasts longer
    // The channels are taken in the order of starting: 0 is the looped tap, 1 the laser. The mixer
    // runs in real time and not by step(), which is why the wait below uses SDL_Delay().
    ASSERT_TRUE(Mix_Playing(0) && Mix_Playing(1));
    while (Mix_Playing(1)) SDL_Delay(1);
    // The laser is the longer of the two, so by now the tap would have ended if it were not
    // looped.
    EXPECT_TRUE(Mix_Playing(0));
    closeSound();
}

TEST_F(Kit, TheSoundOfAWorkWaitsWithItWhileTimeStandsStill) {
    loopSound("laser");
    Object& question = scene().child("Question");
    question.add<HoldsTime>();
    step();
    EXPECT_FALSE(sourceOf("laser").playing());
    loopSound("laser"); // the tool is still in the hand, and is moved
    step();
    EXPECT_FALSE(sourceOf("laser").playing());
    question.hide();
    step();
    // Nobody calls loopSound() after the question has gone. The sound must come back by itself
    // once time runs.
    EXPECT_TRUE(sourceOf("laser").playing());
}
