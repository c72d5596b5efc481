// Tools in clumsy and in quick hands.
#include "kit/hint.h"
#include "kit/instruments.h"
#include "kit/syringe.h"
#include "kit/turns.h"
#include "modes/heart/slow-down.h"
#include "kit-stage.h"

// Checks how tools are taken, carried, dropped and put to work by fingers that are hasty, slow or
// careless. A test lays its steps out with begin or play, moves the finger with press, drag, pull
// or tap, lets time go by with step and pass, and then asks where the tool is or what told() has
// collected. There, "finished" means that the whole treatment is done and an empty answer that
// something is still due. A press is one step with the finger down unless it is given false, and
// pressing at home and then 20 further on is the usual way to take a tool.
TEST_F(Kit, ADroppedToolFliesHomeAndIsCaughtOnItsWay) {
    begin(2, {put(plaster({0, 200})), put(plaster({0, 0}))});
    Vec2 home = place("Plaster");
    press(home), press(home + Vec2{20, 20}), press({0, -100}), press({0, -100}, false);
    pass(0.1f);
    Vec2 flying = place("Plaster");
    EXPECT_GT(distance(flying, home), 30);
    press(flying), press(flying + Vec2{0, 30});
    EXPECT_TRUE(tool("Plaster").inHand());
    press({0, -100}, false);
    pass(1);
    EXPECT_NEAR(distance(place("Plaster"), home), 0, 0.5f);
    hand.drag("Plaster", "PlasterSpot");
    pass(0.4f);
    Vec2 placed = place("Plaster");
    press(placed), press({0, 0}), press({0, 0}, false); // it works now
    EXPECT_EQ(place("Plaster"), placed);
}

TEST_F(Kit, AToolOnItsWayHomeIsTakenAtOnce) {
    for (int places : {1, 2}) {
        begin(places, {::step<Step>("Tweezer", {.held = "kit/star"}, {{{-200, 100}}, {{0, 200}}, {{200, 100}}})});
        auto treated = [] { return std::ranges::count((*the<Treatment>())["Tweezer"].targets, true, &Step::Target::treated); };
        for (int shard = 1; shard <= 3; shard++) {
            hand.drag("Tweezer", "TweezerSpot");
            // Waits until this shard is treated, and two steps more, so that the next drag meets
            // the tool just as it sets out for home.
            for (int i = 0; i < 60 && treated() < shard; i++) step();
            step(2);
        }
        EXPECT_EQ(treated(), 3);
        pass(1);
        EXPECT_EQ(told(), "finished");
    }
}

TEST_F(Kit, AToolThatStillWorksIsTakenFromWhereItLiesAsARule) {
    for (float later : {0.05f, 0.3f, 0.6f}) {
        begin(2, {visit({.tool = "Needle",
                         .look = {.held = "kit/star", .reach = 25},
                         .spots = {{{-150, 170}}, {{150, 170}}},
                         .inOrder = true})});
        Vec2 home = place("Needle");
        hand.drag("Needle", "NeedleSpot");
        pass(later);
        // The finger presses on the empty place in the tray while the needle may still be at work
        // on the first spot, and ends 55 below the second one.
        press(home), press(home + Vec2{0, 100}), press({150, 115}), press({150, 115}, false);
        pass(3);
        EXPECT_EQ(told(), "finished") << later;
    }
}

TEST_F(Kit, WhatIsLetGoOfInTheStepThatFillsItsTimeLiesThereAsItWorks) {
    // Tries each step in a small range around the moment at which the half second is full, because
    // letting go in just that step is the delicate case.
    for (int steps = 50; steps <= 62; steps++) {
        begin(2, {mask({.spot = {.at = {0, 200}}, .seconds = 3}).kept(0.5f)});
        Vec2 home = place("Mask"), there = Hand::fingerBelow({0, 200});
        press(home), press(home + Vec2{20, 20}), press(there);
        // A reference, so that the loop below sees the time begin to run.
        const float& kept = scene()["MaskStep"].get<Step>().targets[0].kept;
        for (int i = 0; i < 100 && kept == 0; i++) step();
        step(steps), press(there, false), pass(0.6f);
        // The mask may be home or may lie there in sight. Neither would mean that it had vanished
        // from the player's view.
        EXPECT_TRUE(tool("Mask").isHome() || tool("Mask").held->shown()) << steps;
    }
}

TEST_F(Kit, QuickTapsOnADropperCount) {
    for (int pause = 6; pause <= 24; pause += 3) // steps: from twelve taps a second to four
        for (int later = 0; later < 12; later++) {
            begin(2, {drip({.look = {.held = "kit/star"}, .spots = {{{-200, 0}}}, .drops = 6})});
            hand.drag("Dropper", "DropperSpot");
            step(later);
            for (int taps = 0; taps < 6; taps++) {
                Vec2 at = place("Dropper");
                // The finger is down for 4 steps and up for the pause, so a tap takes 10 steps at
                // the quickest and 28 at the slowest.
                pointer().feed(at, true), step(4), pointer().feed(at, false), step(pause);
            }
            pass(5);
            EXPECT_EQ(told(), "finished") << pause << ' ' << later;
        }
}

TEST_F(Kit, ADropCountsWhereTheFingerIsAlthoughTheToolHangsAboveIt) {
    for (bool rests : {false, true}) {
        Put row = plaster({0, 200});
        // A small area keeps the size of the spot from making up for the gap between the finger,
        // at 190, and the tool, above 210.
        row.spots[0].area = {10, 10};
        begin(2, {put(row)});
        Vec2 home = place("Plaster");
        press(home), press(home + Vec2{20, 20}), press({0, 0}), press({0, 190});
        EXPECT_GT(place("Plaster").y, 210) << "it hides neither itself nor its target";
        if (rests) pass(0.4f);
        else press({0, 190}, false);
        pass(0.4f);
        EXPECT_NEAR(distance(place("Plaster"), {0, 200}), 0, 1) << (rests ? "after a rest" : "let go");
        press({0, 190}, false), pass(1.5f);
        EXPECT_EQ(told(), "finished");
    }
}

TEST_F(Kit, ADropCountsWhereTheHintsHandLetsGo) {
    Put row = plaster({200, 200});
    row.look.held = "kit/dropper"; // held above its tip
    row.spots[0].area = {20, 20};
    begin(2, {put(row)});
    pass(1.5f);
    Vec2 home = place("Plaster"), shown = hint().object["Hand"].worldPosition() / canvasUnit;
    // The hint's hand has to be more than 50 above the spot, or the finger wouldn't be tried in
    // the place that this test is about.
    ASSERT_GT(shown.y, 250);
    press(home), press(home + Vec2{20, 20}), press({0, 0}), press(shown), press(shown, false);
    pass(2);
    EXPECT_EQ(told(), "finished");
}

// Also after it has leant the other way, at the edge of the screen, whenever it comes back from there.
TEST_F(Kit, AToolLeansInTheHandAsTheHintShowsIt) {
    for (float later = 0; later < 3; later += 0.25f) {
        Vec2 at{110, 100}, there = Hand::fingerBelow(at), edge{350, 400};
        begin(1, {put({.tool = "Needle", .look = {.held = "instruments/needle"}, .spots = {{.at = at}}}).kept(5)});
        Vec2 home = place("Needle");
        // Takes the tool from the tray to a place and gives it 0.6 s there to lean over.
        auto take = [&](Vec2 to) { press(home), press(home + Vec2{20, 20}), press(to), pass(0.6f); };
        take(edge), pass(later), press(edge, false);
        pass(1);
        // The hint is given up to 300 steps to show its picture of the tool, whose side is noted
        // before the tool is taken again.
        for (int i = 0; i < 300 && !hint().object["Likeness"].shown(); i++) step();
        float shown = hint().object["Likeness"].scale.x;
        take(there);
        // The sign tells the side on which each of them leans, so the product is above 0 just when
        // both lean the same way.
        EXPECT_GT(shown * tool("Needle").side, 0) << later;
        press(there, false);
    }
}

TEST_F(Kit, TheHintCarriesAScannerOnFromWhereItHangs) {
    begin(2, {scan({.spots = {{{-200, 300}}, {{250, 300}}}, .bones = "fat_surgery/bodies/bones"})});
    // This serves the first spot, so the hint has to appear once more for the way from there to
    // the second.
    hand.drag("Scanner", "ScannerSpot");
    for (int i = 0; i < 300 && !findInSight("Likeness/Part"); i++) step();
    EXPECT_TRUE(findInSight("Likeness/Part"));
}

TEST_F(Kit, ARefusedToolIsAnsweredAndOneThatWasOnlyTouchedIsNot) {
    begin(2, {put(plaster({0, 200}))});
    Vec2 home = place("Plaster");
    // The small move goes first and the real refusal second: the log keeps what was written, so
    // the other way round the first refusal would spoil the second check.
    for (Vec2 to : {home + Vec2{30, 40}, Vec2{-300, -200}}) {
        press(home), press(home + Vec2{20, 20}), press(to), press(to, false);
        pass(1);
        EXPECT_NEAR(distance(place("Plaster"), home), 0, 0.5f);
        // The x of -300 marks the second round, the one in which the tool was carried away from
        // its tray and dropped where nothing needs it.
        EXPECT_EQ(wasLogged("'Plaster' is refused"), to.x == -300);
    }
}

TEST_F(Kit, EveryToolIsAsForgivingAsTheOthersAndASprayReachesFarther) {
    const Spot there{.at = {0, 100}};
    const std::pair<const char*, StepEntry> tools[]{
        {"Mask", mask({.spot = there})},
        {"Stethoscope", stethoscope({.spot = there})},
        {"Cuff", cuff({.spot = there})},
        {"Plaster", put(plaster(there.at))},
        {"Spray", spray({.tool = "Spray", .look = {.held = "kit/star"}, .spots = {there}})}};
    for (auto& [name, row] : tools)
        for (float beside : {100.0f, 160.0f, 240.0f}) {
            begin(2, {row});
            Vec2 home = place(name), to = Hand::fingerBelow(there.at) + Vec2{beside, 0};
            // Goes round by the edge of the screen at 380, so that the tool comes to the spot from
            // the side and stops at the distance that is tried.
            press(home), press({380, home.y}), press({380, to.y}), press(to), press(to, false);
            pass(0.1f);
            // At 100 beside the spot all of them hold, at 160 just the spray does, since its limit
            // is 210 and not 130, and at 240 none.
            EXPECT_EQ(tool(name).isHome(), beside > (name == std::string("Spray") ? 210 : 130)) << name << ' ' << beside;
        }
}

TEST_F(Kit, TheHintWaitsUntilTheToolIsHome) {
    begin(2, {put(plaster({0, 200}))});
    // Takes the tool at different moments of the hint.
    for (float looks : {0.5f, 1.5f, 2.5f}) { // at its hand
        pass(looks);
        Vec2 home = place("Plaster");
        press(home), press(home + Vec2{20, 20}), press({-320, 500}), pass(0.2f), press({-320, 500}, false);
        // Looks at each step of the flight, because a hint that shows up for a moment and goes
        // again would be missed afterwards.
        for (; tool("Plaster").fliesHome; step()) EXPECT_FALSE(findInSight("Likeness/Part")) << looks;
    }
}

// Three drops that come too early: before the pill's turn, before its place has arrived, and two
// at once while a mask works for seconds. Each has to be remembered and must count as soon as it
// can.
TEST_F(Kit, NothingIsLostWhileSomethingStillMoves) {
    play([](Scene& scene) {
        scene.child("Bowl").at(-700, 200);
        treat(scene, addTray(scene, 3),
              {put(plaster({0, 0})), put({.tool = "Pill", .look = {.held = "kit/star"}, .spots = {{.on = "Bowl"}}})}, 0)
            .finished += [] { note("finished"); };
    });
    pass(0.7f);
    Vec2 pill = place("Pill");
    auto drop = [&] { press(pill), press(pill + Vec2{20, 20}), press({200, 150}), press({200, 200}), press({200, 200}, false); };
    hand.drag("Plaster", "PlasterSpot");
    // The bowl starts outside the screen and is put in its place while the plaster is still at
    // work.
    scene()["Bowl"].at(200, 200);
    drop(); // before its turn
    pass(2.5f);
    EXPECT_EQ(told(), "finished");

    begin(2, {put({.tool = "Pill", .look = {.held = "kit/star"}, .spots = {{.at = {-700, 200}}}})});
    // This is a new scene with another tray, so the pill's place is read again.
    pill = place("Pill");
    // The place takes 0.6 s to arrive, and the pill is dropped where it will be.
    scene()["PillSpot"].move({200, 200}).in(0.6f).ease(Ease::Linear);
    drop(); // before the place has come
    pass(2.5f);
    EXPECT_EQ(told(), "finished");

    begin(3, {mask({.spot = {.at = {0, 200}}, .seconds = 4}), put(plaster({0, 0})),
              put({.tool = "Pill", .look = {.held = "kit/star"}, .spots = {{.at = {200, 200}}}})});
    hand.drag("Mask", "MaskSpot");
    pass(1);
    for (auto& [tool, to] : {std::pair("Plaster", Vec2{0, 0}), std::pair("Pill", Vec2{200, 200})}) {
        Vec2 from = place(tool);
        press(from), press(from + Vec2{20, 20}), press(to), press(to, false);
    }
    pass(10); // a while before its turn
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, WhatHasToBeHeldGoesOnWhereItWasLeft) {
    begin(2, {put(plaster({0, 100})).kept(1)});
    Vec2 there = Hand::fingerBelow({0, 100}), away{300, -200};
    // Each round holds the plaster there for 0.6 s. One is less than the full second that is
    // needed, two make 1.2 s, so the time has to add up over both.
    for (int i = 0; i < 2; i++) {
        EXPECT_EQ(told(), "");
        Vec2 home = place("Plaster");
        press(home), press(home + Vec2{20, 20}), press(there);
        pass(0.6f);
        // The finger leads the plaster away before it goes up, so that it isn't left lying on its
        // spot.
        press(away), press(away, false);
        pass(2);
    }
    EXPECT_EQ(told(), "finished");
}

// Each is brought to its spot once and let go of: it may have begun, but the player has to end it.
TEST_F(Kit, NothingThatThePlayerDoesIsFinishedWithoutHim) {
    const ToolLook star{.held = "kit/star"};
    const Spots spot{{{0, 100}}};
    const std::pair<const char*, StepEntry> kinds[]{
        {"rubbed", rub({.tool = "Tool", .look = star, .spots = spot, .leaves = "kit/spark"})},
        {"pointed", beam({.tool = "Tool", .look = star, .spots = spot, .leaves = "kit/spark"})},
        {"held", put({.tool = "Tool", .look = star, .spots = spot}).kept(1)},
        {"dripped", drip({.tool = "Tool", .look = star, .spots = spot})},
        {"pulled", trace({.tool = "Tool", .look = star, .from = {0, 100}, .to = {0, -200}})},
        {"pushed", syringe({.tool = "Tool", .spots = spot})},
        {"pressed", syringe({.tool = "Tool", .spots = spot, .plunger = Plunger::ByPress})}};
    for (auto& [kind, row] : kinds) {
        begin(2, {row});
        hand.drag("Tool", "ToolSpot");
        // Long enough for a step that wrongly goes on by itself to come to its end.
        pass(20);
        EXPECT_EQ(told(), "") << kind;
    }
}

TEST_F(Kit, WhatIsLetGoOfFliesHomeAndKeepsWhatIsDone) {
    begin(2, {rub({.tool = "Swab", .look = {.held = "kit/star"}, .spots = {{{0, 100}}}, .leaves = "kit/spark"})});
    Vec2 home = place("Swab");
    float shownAsDone = 0;
    for (int times = 0; times < 3; times++) {
        EXPECT_EQ(told(), "");
        // Rubs for 0.4 s at a time: twice is too little, and the third time finishes it because
        // the first two still count.
        hand.drag("Swab", "SwabSpot", 0.4f);
        pass(1);
        EXPECT_NEAR(distance(place("Swab"), home), 0, 0.5f);
        // After the third time nothing is left to do, so the ring is compared just for the first
        // two.
        if (times < 2) {
            EXPECT_GT(hint().shown.done, shownAsDone) << "its ring tells how far he is";
        }
        shownAsDone = hint().shown.done;
    }
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, WhoLetsGoTooEarlyIsShownTheMovementNotTheWay) {
    Rub row = swab({{0, 300}});
    // With five seconds of rubbing to do, the short drag below leaves most of it undone.
    row.seconds = 5;
    begin(2, {rub(row)});
    pass(3); // he has seen the way
    hand.drag("Swab", "SwabSpot");
    for (int i = 0; i < 8; i++) {
        pass(0.25f);
        Ref<Object> shown = findInSight("Likeness/Part");
        ASSERT_TRUE(shown);
        // Looks eight times within two seconds. A hint that began at the tray again would be found
        // far from the spot in one of them.
        EXPECT_LT(distance(shown->parent->position, {0, 300}), 120);
    }
}

TEST_F(Kit, WhoRubsWithHisFingerOnASmallPlaceBringsTheToolThere) {
    for (bool touched : {false, true}) // and has slipped off
        for (Vec2 finger : {Vec2{0, 100}, {0, 120}, {90, 100}}) {
            begin(2, {beam({.tool = "Brush",
                            .look = {.held = "kit/star"},
                            .spots = {{.at = {0, 100}, .area = {50, 50}}},
                            .leaves = "kit/spark"})});
            Vec2 home = place("Brush");
            press(home), press(home + Vec2{20, 20});
            if (touched) press(Hand::fingerBelow({0, 100})), pass(0.2f);
            // Two steps on the right and two on the left, 80 apart, 120 steps in all.
            for (int i = 0; i < 120; i++) press(finger + Vec2{i % 4 < 2 ? 40.0f : -40.0f, 0});
            press(finger, false), pass(1);
            EXPECT_EQ(told(), "finished") << touched << ' ' << finger.x << ' ' << finger.y;
        }
}

TEST_F(Kit, AnotherToolCanBeTakenWhileOneGoesOnByItself) {
    begin(3, {together("Both", {mask({.spot = {.at = {-200, 100}}}), rub(swab({{200, 100}}))})});
    hand.drag("Mask", "MaskSpot");
    // The mask is still at work when the swab is taken, and both belong to the same step.
    pass(0.5f);
    hand.drag("Swab", "SwabSpot");
    EXPECT_EQ(told(), "");
    pass(5);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, AStrokeTreatsAllThatItCrosses) {
    const ToolLook star{.held = "kit/star"};
    const Spots row{{{-200, 100}}, {{0, 100}}, {{200, 100}}};
    for (auto& kind :
         {visit({.tool = "Tool", .look = star, .spots = row, .seconds = 1}), spray({.tool = "Tool", .look = star, .spots = row}),
          trace({.tool = "Tool", .look = star, .from = row[0].at, .to = {-200, 0}, .then = {row[1].at, row[2].at}})}) {
        begin(2, {kind});
        Vec2 home = place("Tool");
        press(home), press(home + Vec2{20, 20});
        // One stroke along y = 60, 40 below the row, from beyond its left end to beyond its right
        // one.
        for (float x = -380; x < 240; x += 20) press({x, 60});
        press({240, 60}, false);
        // The finger is gone by now, and the tool has to work off by itself what the stroke has
        // crossed.
        pass(16);
        EXPECT_EQ(told(), "finished");
    }
}

TEST_F(Kit, AQuickStrokeOverARowInOrderTreatsAllOfIt) {
    begin(2, {visit({.tool = "Needle",
                     .look = {.held = "kit/star", .reach = 25},
                     .spots = {{{-240, 100}}, {{-80, 100}}, {{80, 100}}, {{240, 100}}},
                     .inOrder = true})});
    Vec2 home = place("Needle");
    press(home), press(home + Vec2{20, 20});
    press({-240, 60});
    pass(0.2f); // it begins with the first one
    // Crosses the whole row in ten steps of 60, much faster than the needle can treat it. The
    // crossed spots have to be remembered, in their order.
    for (float x = -240; x <= 300; x += 60) press({x, 60});
    pass(0.1f); // and has done that
    press({300, 60}, false);
    pass(5);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, ASlowStrokeCountsAlsoWhereItEnds) {
    for (float speed : {3.0f, 6.0f, 12.0f}) {
        begin(2, {spray({.tool = "Can", .look = {.held = "kit/star"}, .spots = {{{-200, 100}}, {{0, 100}}, {{200, 100}}}})});
        Vec2 home = place("Can");
        press(home), press(home + Vec2{20, 20});
        // Ends right below the last spot and not beyond it, so that spot has to count although the
        // finger doesn't leave it again.
        for (float x = -200; x <= 200; x += speed) press({x, 60});
        press({200, 60}, false);
        pass(12);
        EXPECT_EQ(told(), "finished") << speed;
    }
}

TEST_F(Kit, OneStrokeBringsASyringeAndPullsIt) {
    begin(2, {syringe({.spots = {{.at = {0, 200}}}, .from = 0, .to = 1, .plunger = Plunger::ByPull})});
    Vec2 home = place("Syringe");
    press(home), press(home + Vec2{20, 20});
    // Up to 55 below the spot, which is where the syringe reaches it, and then down again without
    // lifting: the same stroke has to bring it and draw it.
    for (float y = -300; y < 145; y += 25) press({0, y});
    for (float y = 145; y > -60; y -= 25) press({0, y});
    press({0, -60}, false);
    pass(4);
    EXPECT_EQ(told(), "finished");
    begin(2, {syringe({.spots = {{.at = {0, 200}}}, .from = 0, .to = 1, .plunger = Plunger::ByPull})});
    // The counterpart: the syringe is brought in the same way, but nobody pulls, so it may not
    // fill by itself.
    hand.drag("Syringe", "SyringeSpot");
    pass(4);
    EXPECT_EQ(told(), "") << "nobody has pulled";
}

TEST_F(Kit, WhoHoldsAPlungerMovesItAndWhoHoldsAKnifeDoesNot) {
    const Spots spot{{{0, 200}}};
    const std::pair<bool, StepEntry> rows[]{
        {true, syringe({.tool = "Tool", .spots = spot})},
        {true, syringe({.tool = "Tool", .spots = spot, .plunger = Plunger::ByPress})},
        {false, trace({.tool = "Tool", .look = {.held = "kit/star"}, .from = {0, 200}, .to = {0, -200}})}};
    for (auto& [moves, row] : rows) {
        begin(2, {row});
        hand.drag("Tool", "ToolSpot");
        pass(2);
        Vec2 at = place(moves ? "Plunger" : "Tool");
        // The finger holds still for four seconds. That has to be enough for a plunger of either
        // kind, but a knife must not cut without being led.
        press(at), pass(4), press(at, false);
        pass(2);
        EXPECT_EQ(told(), moves ? "finished" : "");
    }
}

TEST_F(Kit, AToolDoesNothingOnItsWayToAFingerThatIsStillDown) {
    // Both steps use the same tool, and the second has its place at the middle, on the straight
    // way from the tray to the finger.
    begin(2, {rub(swab({{0, 400}})), put({.tool = "Swab", .look = {.held = "kit/star"}, .spots = {{{0, 0}}}})});
    Vec2 home = place("Swab");
    press(home), press(home + Vec2{20, 20});
    for (float x = -300; x <= 0; x += 20) press({x, 345});
    for (int i = 0; i < 40; i++) press({float(i % 2) * 30, 345}); // he goes on although it is done
    press({0, 345}, false);
    pass(3);
    EXPECT_EQ(told(), "") << "the next place lies between the tray and the finger";
    // The second step of the same tool has its spot under a name of its own, Swab2Spot.
    hand.drag("Swab", "Swab2Spot");
    pass(3);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, EachMarkSparklesWhenItIsGone) {
    begin(2, {rub(swab({{-200, 100}, {200, 100}}))});
    int sparkles = 0;
    // Counts how often the sparkles are switched on, so one that came twice for the same mark
    // would show too.
    scene()["Sparks"].add<Witness>().on["activated"] = [&] { sparkles++; };
    for (int mark = 1; mark <= 2; mark++) {
        hand.drag("Swab", "SwabSpot");
        pass(1);
        EXPECT_EQ(sparkles, mark);
    }
}

TEST_F(Kit, AFastHandMissesNothingOnItsWay) {
    begin(2, {visit({.tool = "Needle", .look = {.held = "kit/star"}, .spots = {{{0, 100}}}})});
    Vec2 home = place("Needle");
    press(home), press(home + Vec2{20, 20});
    press({-300, 45});
    pass(0.15f);
    // The two positions lie 300 to the left and 300 to the right of the spot, so it counts just if
    // the way between them is looked at as well.
    press({300, 45}); // within one step
    pass(3);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, RubbingToAndFroOnASpotCountsAsWell) {
    Rub row = swab({{0, 100}});
    // The spot is tall and narrow, and the finger moves up and down inside it without leaving it.
    row.spots[0].area = {30, 200};
    begin(2, {rub(row)});
    Vec2 home = place("Swab");
    press(home), press(home + Vec2{20, 20});
    for (int i = 0; i < 12; i++) press({0, 50}), press({0, 150});
    press({0, 100}, false);
    pass(1);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, WhatAToolAlreadyLiesOnCountsWhenItsTurnComes) {
    begin(2, {rub(swab({{0, 100}})),
              visit({.tool = "Swab", .look = {.held = "kit/star"}, .spots = {{{0, 100}}, {{10, 100}}}, .inOrder = true})});
    hand.drag("Swab", "SwabSpot");
    pass(1);
    // The spots are 10 apart, so the swab lies on the second one before that has its turn. No new
    // movement onto it can be expected then.
    hand.drag("Swab", "Swab2Spot", 2); // both lie under it
    pass(1);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, AHastyHandIsWarnedAndCanStillFinish) {
    begin(2,
          {trace({.tool = "Pen", .look = {.held = "kit/star"}, .from = {0, 200}, .to = {0, -200}, .waits = Heart::hastyStroke}),
           syringe({.spots = {{{0, 0}}}, .plunger = Plunger::ByPress, .counts = Heart::calmPresses, .depth = 0})});
    // The caption counts as seen while its scale is above 0. It has to be back at 0 two seconds
    // later, when the pen is tried again.
    auto warned = [&] { return scene()["SlowDown/Caption"].scale.x > 0; };
    hand.drag("Pen", "PenSpot");
    pass(0.3f);
    press({0, 200}), pointer().feed({0, -200}, true), step(2); // all of it at once
    press({0, -200}, false);
    pass(0.4f);
    EXPECT_TRUE(warned());
    pass(2);
    EXPECT_FALSE(warned());
    // The same line once more, this time as a pull, to show that the warning hasn't spoilt the
    // step.
    hand.pull("Pen", {0, -420});
    pass(1.5f);
    hand.drag("Syringe", "SyringeSpot");
    pass(1);
    auto pump = [&](int times, float pause) {
        for (int i = 0; i < times; i++) hand.tap("Plunger"), pass(pause);
    };
    pump(3, 0.1f), pass(0.4f);    // all begin anew
    pump(3, 0.4f), pump(2, 0.1f); // only the last one has to come again
    pass(1);
    EXPECT_EQ(told(), "");
    pump(1, 1);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, WhoBringsTheKnifeQuicklyIsNotWarnedBeforeHeCuts) {
    begin(2,
          {trace({.tool = "Pen", .look = {.held = "kit/star"}, .from = {0, 200}, .to = {0, -200}, .waits = Heart::hastyStroke})});
    Vec2 home = place("Pen"), from = Hand::fingerBelow({0, 200});
    press(home), press(home + Vec2{20, 20});
    for (int i = 1; i <= 12; i++) pointer().feed(mix(home, from, float(i) / 12), true), step();
    // A jerk of 12 as the finger arrives mustn't be taken for a hasty cut.
    press(from - Vec2{0, 12}); // not quite still
    pass(0.5f);
    EXPECT_FALSE(tool("Pen").inHand()) << "it lies on the line";
    // The caption need not exist at all as long as there was no warning, so it is looked for
    // before its scale is read.
    EXPECT_FALSE(findObject("SlowDown/Caption") && scene()["SlowDown/Caption"].scale.x > 0);
    // Steps of 10 down the line of 400, which is slow enough not to be warned.
    for (float y = from.y; y > -200; y -= 10) press({0, y});
    press({0, -200}, false), pass(1);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, OnlyTheLastTenthOfAPullGoesByItself) {
    begin(2, {trace({.tool = "Pen", .look = {.held = "kit/star"}, .from = {0, 200}, .to = {0, -200}})});
    hand.drag("Pen", "PenSpot");
    pass(0.3f);
    hand.pull("Pen", {0, -200});
    pass(1);
    EXPECT_EQ(told(), "") << "half of it is not enough";
    // Together with the 200 before, this makes 370 of the 400, or 92.5 percent. What is left is
    // less than a tenth and goes by itself.
    hand.pull("Pen", {0, -170});
    pass(1);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, ALineIsCutWhenTheFingerHasPassedItsEnd) {
    for (float begins : {100.0f, 60.0f}) {
        begin(2, {trace({.tool = "Knife", .look = {.held = "kit/star"}, .from = {0, 100}, .to = {0, -90}})});
        Vec2 home = place("Knife");
        press(home), press(home + Vec2{20, 20});
        for (float x = -300; x <= 0; x += 20) press({x, begins});
        // The line ends at -90 and the finger goes on to -100. The knife hangs above the finger,
        // so it is the finger's place that has to count here.
        for (float y = begins; y > -100; y -= 10) press({0, y});
        press({0, -100}, false);
        pass(2);
        EXPECT_EQ(told(), "finished") << begins;
    }
}

TEST_F(Kit, AfterEachOfSeveralLinesTheKnifeWaitsInTheAir) {
    for (Vec2 ends : {Vec2{-60, 0}, {-60, -60}, {90, -90}}) { // at the end of the line, past it, and under the next ones
        // Three lines that start side by side, each going 90 down. The later ones are given just
        // by their starts.
        begin(2, {trace({.tool = "Knife",
                         .look = {.held = "kit/star", .reach = 20},
                         .from = {-60, 100},
                         .to = {-60, 10},
                         .then = {{0, 100}, {60, 100}}})});
        Vec2 home = place("Knife"), from = Hand::fingerBelow({-60, 100});
        press(home), press(home + Vec2{20, 20}), press({-200, from.y}), press(from);
        pass(0.3f);
        for (int i = 1; i <= 10; i++) press(mix(from, {-60, 0}, float(i) / 10));
        press(ends), press(ends, false);
        pass(2);
        // Two lines are still to be cut, so the knife may not fly back to the tray after the
        // first.
        EXPECT_GT(distance(place("Knife"), home), 300) << ends.x << ' ' << ends.y;
        hand.drag("Knife", "KnifeSpot");
        // Goes 50 further than the line is long, and still just the second line may be done, not
        // the third.
        hand.pull("Knife", {0, -140});
        pass(1);
        EXPECT_EQ(std::ranges::count((*the<Treatment>())["Knife"].targets, true, &Step::Target::treated), 2);
    }
}

TEST_F(Kit, AQuickCutIsACut) {
    begin(2, {trace({.tool = "Knife", .look = {.held = "kit/star"}, .from = {0, 100}, .to = {0, -90}})});
    Vec2 home = place("Knife");
    press(home), press(home + Vec2{20, 20}), press({-200, 100}), press({-100, 100}), press({0, 80});
    // The whole line of 190 goes by in two jumps, of 140 and of 100, so no position on it is fed
    // at its end.
    press({0, -60}), press({0, -160}), press({0, -160}, false);
    pass(2);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, AToolThatRestsOnItsSpotIsLetGoOfWhenItsWorkIsDone) {
    begin(2, {visit({.tool = "Pliers", .look = {.held = "kit/star"}, .spots = {{{0, 0}}, {{0, 200}}}})});
    Vec2 home = place("Pliers");
    // The finger is led away at once, while the pliers are still at work on the first spot.
    press(home), press(home + Vec2{20, 20}), press({0, 0}), press({300, -200});
    pass(0.1f);
    EXPECT_NEAR(distance(place("Pliers"), {0, 0}), 0, 1);
    press({300, -200}, false);
    pass(0.2f);
    // Letting go changes nothing while they work. They go home later, and not to where the finger
    // was.
    EXPECT_NEAR(distance(place("Pliers"), {0, 0}), 0, 1);
    pass(1);
    EXPECT_NEAR(distance(place("Pliers"), home), 0, 1);
    hand.drag("Pliers", "PliersSpot");
    pass(1);
    EXPECT_EQ(told(), "finished");
}

// A step for the tests below that takes three taps on its tool and waits half a second before it
// asks for each. The tests also tap sooner than that, so a tap that comes during the wait has to
// be kept for the question that follows.
class Pump : public Step {
    Routine work() override {
        for (int taps = 0; taps < 3; taps++) {
            co_await seconds(0.5f);
            co_await toolTapped();
        }
        co_await seconds(0.5f);
    }
};
TEST_F(Kit, AToolThatIsTappedAtWorkKeepsItsSize) {
    begin(2, {::step<Pump>("Pump", {.held = "kit/star", .sizeInTray = 0.5f}, {{{0, 0}}})});
    hand.drag("Pump", "PumpSpot");
    for (int taps = 0; taps < 3; taps++) {
        // The first half second is over by then, so the step is asking for its tap and the tool
        // beats to show it.
        pass(0.8f);
        EXPECT_GE(tool("Pump").object.scale.x, 1) << "it beats";
        hand.tap("Pump");
        pass(0.1f);
        // After the tap it has to be back at full size, neither left in the middle of a beat nor
        // at the half size that it has in the tray.
        EXPECT_NEAR(tool("Pump").object.scale.x, 1, 0.001f);
    }
    pass(1);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, QuickTapsOnAToolAtWorkCount) {
    begin(2, {::step<Pump>("Pump", {.held = "kit/star"}, {{{0, 0}}})});
    hand.drag("Pump", "PumpSpot");
    pass(0.8f);
    // The taps come 0.3 s apart while the step asks about every half second, so the later ones
    // arrive before they are asked for.
    for (int taps = 0; taps < 3; taps++) hand.tap("Pump"), pass(0.3f);
    pass(1.5f);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, WhoPressesOnWhereTapsAreAskedGoesOnTapping) {
    begin(2, {::step<Pump>("Pump", {.held = "kit/star"}, {{{0, 0}}}), taps({.name = "Knee", .spot = {{0, 0}}, .times = 4})});
    hand.drag("Pump", "PumpSpot");
    // The finger goes down once and stays down. That has to stand in for the three taps on the
    // pump and for the four on the knee.
    press({0, 0});
    pass(8);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, AnyOfSeveralToolsMayBeLetGoOfBeforeTheyHaveTheirTurn) {
    store().set("level_7_unlock_Eye", 1);
    run.load("GamePlay4");
    step(2);
    Vec2 lens = place("Lens3");
    // Lifts one of the lenses 600 up, almost at once after loading, and then lets go of it. The
    // test passes if the game gets through the seconds after that without a failure.
    for (float up = 0; up < 600; up += 20) pointer().feed(lens + Vec2{0, up}, true), step();
    press(pointer().position, false);
    pass(3);
}

TEST_F(Kit, AToolThatIsPressedTooEarlyIsAnswered) {
    for (bool closer : {false, true}) {
        play([=](Scene& scene) {
            Object& view = closer ? openCloseUp("CloseUp", "rooms/clinic") : scene;
            treat(view, addTray(view, 2), {put(plaster({0, 100})), rub(swab({{0, 200}}))}, 0);
        });
        pass(0.7f);
        whenTooEarly(*the<Treatment>(), [](Tool& tool) { note(tool.object.name); });
        // Both tools are pressed, but just the swab may be answered. What told() collects isn't
        // emptied by asking, so the swab stands there twice further down.
        for (const char* name : {"Swab", "Plaster"})
            press(toCanvas(tool(name).object, tool(name).object.worldPosition())), press({0, 0}, false);
        EXPECT_EQ(told(), "Swab") << "the other one has its turn";
        press(toCanvas(tool("Swab").object, tool("Swab").object.worldPosition()));
        pass(1.5f);
        press({0, 0}, false);
        EXPECT_EQ(told(), "Swab, Swab") << "who has pulled at it for long sees it again as he lets go";
    }
}

TEST_F(Kit, AToolThatHasDoneItsWorkIsNotRefusedWhenTheFingerLifts) {
    begin(2, {rub(swab({{0, 200}})), put(plaster({0, 100}))});
    whenTooEarly(*the<Treatment>(), [](Tool& tool) { note(tool.object.name); });
    // Puts the finger just so far below the spot that the tool comes to lie on it.
    press(place("Swab")), press(Vec2{0, 200} - Hand::aboveFinger({0, 200}));
    pass(2);
    // The swab has to be done while the finger is still down, otherwise lifting it would prove
    // nothing.
    ASSERT_TRUE(tool("Swab").isShut());
    press(pointer().position, false);
    EXPECT_EQ(told(), "");
}

TEST_F(Kit, WhatNeedsAnotherToolShakesItsHead) {
    play([](Scene& scene) {
        Spots germ = addTroubles(scene, "Germ", {"kit/drop"}, {{0, 200}});
        Put star{.tool = "Plaster", .look = {.held = "kit/star"}, .spots = germ};
        treat(scene, addTray(scene, 2), {rub(swab({{0, -200}})), put(star).with(refusesOtherTools)}, 0);
    });
    pass(0.7f);
    for (const char* name : {"Swab", "Plaster"}) {
        press(place(name));
        press(place("Germ1") - Hand::aboveFinger({0, 200}));
        bool shakes = false;
        // The germ swings to and fro around x = 0, so it is looked at in each step; a single look
        // could meet it just in the middle.
        for (int i = 0; i < 60; i++) step(), shakes |= std::abs(place("Germ1").x) > 10;
        EXPECT_EQ(shakes, std::string(name) == "Swab") << name;
        press({0, -200}), pass(0.5f), press({0, -200}, false);
        pass(3);
    }
}

TEST_F(Kit, AToolThatIsDroppedJustBeforeItsTurnGoesThereByItself) {
    for (bool closer : {false, true}) {
        play([=](Scene& scene) {
            Object& view = closer ? openCloseUp("CloseUp", "rooms/clinic") : scene;
            Put drop{.tool = "Drop", .look = {.held = "kit/star"}, .spots = {{.at = {0, 200}}}};
            treat(view, addTray(view, 2), {put(plaster({0, 100})), put(drop)}, 0).finished += [] { note("finished"); };
        });
        pass(0.7f);
        Vec2 early = place("Drop");
        hand.drag("Plaster", "PlasterSpot");
        for (Vec2 at : {early, early + Vec2{0, 200}, Vec2{0, 150}}) press(at);
        press({0, 150}, false);
        // The plaster's step isn't over yet, so the drop may not have counted so far. It has to be
        // remembered and go there by itself.
        EXPECT_EQ(told(), "");
        pass(4);
        EXPECT_EQ(told(), "finished") << (closer ? "in a close-up" : "");
    }
}

TEST_F(Kit, OfPlacesSideBySideTheOneCountsThatIsNearestToWhereTheToolIsBrought) {
    const Spots both{{{-45, 200}}, {{45, 200}}};
    auto treated = [](size_t spot) { return (*the<Treatment>())["Star"].targets[spot].treated; };
    begin(2, {put(plaster({0, -100})), ::step<Step>("Star", {.held = "kit/star"}, both)});
    Vec2 home = place("Star"); // closer to the right one
    hand.drag("Plaster", "PlasterSpot");
    // The finger ends at x = -20, which is 25 from the left spot and 65 from the right one,
    // although the tool's home is nearer to the right.
    for (Vec2 at : {home, home + Vec2{0, 200}, Vec2{-20, 145}}) press(at); // before its turn
    press({-20, 145}, false);
    for (int i = 0; i < 300 && !treated(0) && !treated(1); i++) step();
    EXPECT_TRUE(treated(0));

    begin(2, {::step<AnyToolStep>("Star", {.held = "kit/star"}, both, [](AnyToolStep& step) {
              // The step accepts either of two tools. The second is added to the same tray and
              // then brought in place of the first.
              step.tools = {step.tool, addTool(*step.treatment->tray, "Other", {.held = "kit/star"})};
          })});
    // At x = 20 the right spot is the nearer one, 25 away against 65. The choice has to follow the
    // tool that was brought, not the one still lying in the tray.
    for (Vec2 at : {place("Other"), Vec2{20, 145}}) press(at);
    pass(0.3f);
    EXPECT_TRUE(treated(1)) << "wherever the first of several tools lies";
}

TEST_F(Kit, APieceThatIsLetGoOfOnItsWayGoesToTheDish) {
    for (bool inOneStroke : {true, false}) {
        play([](Scene& scene) {
            scene.image("Thorn", "kit/star").at(-200, 200).scaled(0.5f);
            treat(scene, addTray(scene, 1),
                  {carry({.tool = "Tweezers",
                          .look = {.held = "instruments/tweezers"},
                          .pieces = {{.at = {-200, 200}, .clears = "Thorn"}},
                          .dish = {250, -300}})},
                  0)
                .finished += [] { note("finished"); };
        });
        pass(0.7f);
        Vec2 home = place("Tweezers"), at{-200, 150};
        // Stays at the piece for some steps, so that the tweezers can grip it before they are led
        // on.
        press(home), press(home + Vec2{20, 20}), press(at), press(at), press(at);
        if (inOneStroke) {
            at = {200, 250};
        } else {
            // The other way: the finger goes up after the grip and a second stroke, just 30 long,
            // sets the piece moving.
            press(at, false);
            pass(1);
            press(at), at += {30, 0}; // a short one
        }
        press(at);
        // A gripped piece hangs on the picture of the tweezers and so moves with them.
        EXPECT_EQ(scene()["Thorn"].parent, tool("Tweezers").held.get());
        press(at, false);
        pass(4);
        EXPECT_EQ(told(), "finished");
        Vec2 size = scene()["Thorn"].scale;
        // A thorn that was turned round with the tweezers would have an x of the opposite sign to
        // its y, so comparing the two shows it.
        EXPECT_NEAR(size.x, size.y, 0.001f) << "although the tweezers have turned round on the way";
    }
}

TEST_F(Kit, APieceThatIsPulledAwayFromTheDishHangsThere) {
    play([](Scene& scene) {
        scene.image("Thorn", "kit/star").at(0, 200).scaled(0.5f);
        treat(scene, addTray(scene, 1),
              {carry({.tool = "Tweezers",
                      .look = {.held = "instruments/tweezers"},
                      .pieces = {{.at = {0, 200}, .clears = "Thorn"}},
                      .dish = {250, -300}})},
              0)
            .finished += [] { note("finished"); };
    });
    pass(0.7f);
    Vec2 home = place("Tweezers"), at{0, 150};
    press(home), press(home + Vec2{20, 20}), press(at), press(at), press(at);
    for (Vec2 away : {Vec2{-200, 300}, Vec2{-250, 350}}) { // in the same stroke, and in one of its own
        press(away), press(away, false);
        pass(2);
        // Away from the dish the tweezers neither go home nor on to the dish when they are let go,
        // however long that lasts here.
        EXPECT_TRUE(tool("Tweezers").inHand());
        // Takes them again by their tip, ready for the next round or for the way to the dish.
        press(tool("Tweezers").end());
    }
    // Now the movement goes down towards the dish, and letting go on the way there has to be
    // enough.
    press({0, 100}), press({0, 100}, false);
    pass(3);
    EXPECT_EQ(told(), "finished");
}

TEST_F(Kit, AQuickHandThatHasFilledTheDishIsNotRefused) {
    // The log also holds what was written earlier, and the check at the end has to see just this
    // test's refusals.
    clearLog();
    play([](Scene& scene) {
        treat(scene, addTray(scene, 1),
              {carry({.tool = "Tweezers",
                      .look = {.held = "instruments/tweezers"},
                      .pieces = addTroubles(scene, "Thorn", {"kit/star"}, {{-200, 200}, {0, 200}}, 0.5f),
                      .dish = {250, -300}})},
              0);
    });
    pass(0.7f);
    // The second drag follows without a pause, while the first piece may still be on its way out.
    hand.drag("Tweezers", "TweezersSpot"), hand.drag("Tweezers", "TweezersDish");
    pass(1);
    // Under the bowl means that the thorn really arrived there and isn't merely out of sight.
    EXPECT_TRUE(scene()["Thorn1"].isUnder(scene()["TweezersBowl"]));
    EXPECT_FALSE(wasLogged("is refused"));
}

TEST_F(Kit, WhatWaitsOutsideTheScreenCantBeTouched) {
    begin(2, {put(plaster({0, 820}))});
    Vec2 home = place("Plaster");
    // The finger follows the spot beyond the upper edge, but the tool has to stop at it and stay
    // in the hand.
    press(home), press(home + Vec2{20, 20}), press({0, 700}), press({0, 900});
    EXPECT_TRUE(tool("Plaster").inHand());
    EXPECT_LE(place("Plaster").y, canvasHeight / 2 + 0.1f);
    press({0, 900}, false);
}

TEST_F(Kit, AToolComesToTheFingerButNotToATapOrWhenThatIsOnAButton) {
    for (Tool::Grip grip : {Tool::Anywhere, Tool::AsTheFinger}) {
        play([=](Scene& scene) {
            Tray& tray = addTray(scene, 1);
            tray.grip = grip;
            treat(scene, tray, {put(plaster({0, 300}))}, 0);
            scene.child("Button").at(300, 0).box(100, 100).add<TakesPress>();
        });
        pass(0.7f);
        Vec2 rest = place("Plaster");
        scene()["PlasterStep"].get<Step>().taken += [] { note("taken"); };
        // This press begins on the button and belongs to it, even though the finger then moves
        // off.
        press({300, 0}), press({0, 0}), press({0, 0}, false);
        // A tap in the open, without any movement, mustn't call the tool either.
        press({100, 0}), press({100, 0}, false);
        pass(1);
        EXPECT_EQ(place("Plaster"), rest);
        press({100, 0}), press({200, 50});
        // With Anywhere the tool comes to hang above the finger. With AsTheFinger it stays as far
        // from it as it was and makes the same way, 100 to the right and 50 up.
        Vec2 wanted = grip == Tool::Anywhere ? Vec2{200, 50} + Hand::aboveFinger({}) : rest + Vec2{100, 50};
        EXPECT_NEAR(distance(place("Plaster"), wanted), 0, 0.5f);
        press({200, 50}, false);
        pass(1);
        EXPECT_EQ(told(), "taken"); // once, and it is home again
        EXPECT_NEAR(distance(place("Plaster"), rest), 0, 0.5f);
    }
}

TEST_F(Kit, AToolThatIsGoneHarmsNoOther) {
    begin(3, {put(plaster({0, 200}))});
    auto star = [this](const std::string& name) { return Ref(addTool(scene()["Tray"].get<Tray>(), name, {.held = "kit/star"})); };
    Ref<Tool> gone = star("Gone"), goes = star("Goes");
    gone->object.destroy(), step();
    Hand::Bring wish;
    // The tool that still exists stands before the one that is gone, so the request meets the good
    // one first and must still leave it unmarked when it fails.
    wish.tools = {goes, gone};
    EXPECT_THROW(wish.ask(), NothingThere);
    EXPECT_FALSE(goes->isWanted());
    wish.tools = {goes}, wish.places = {scene()["PlasterSpot"]}, wish.ask();
    // This tool goes away while the request for it is open. The steps after that have to get over
    // it, and the plaster has to be free for its own work.
    goes->object.destroy(), step(3);
    hand.drag("Plaster", "PlasterSpot"), pass(2);
    EXPECT_EQ(told(), "finished");
}
