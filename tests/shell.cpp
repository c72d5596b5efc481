// What every department stands on: sounds and their switches, the curtain, pauses and the question before leaving.
#include "engine/device.h"
#include "engine/script.h"
#include "kit/curtain.h"
#include "kit/kit.h"
#include "kit/picker.h"
#include "kit/popups.h"
#include "kit/gear.h"
#include "kit/music.h"
#include "kit/sounds.h"
#include "kit/steps.h"
#include "shell/departments.h"
#include "shell/emergency.h"
#include "shell/level-end.h"
#include "shell/page-book.h"
#include "stage.h"

class Shell : public Stage {
protected:
    // The list is kept in a variable because begin and end must belong to the same container; two
    // calls could return two different ones.
    bool heard(const std::string& sound) {
        auto playing = soundsPlaying();
        return std::find(playing.begin(), playing.end(), sound) != playing.end();
    }
};

// Finds by trial which switches a sound obeys: one key at a time is set to 0 while the other stays
// 1, and the keys that silence the sound are collected. In "Stage" the laser falls silent when
// SfxKeySound is 0 but not when keysound is, so its set holds SfxKeySound alone. An empty set
// means that neither key alone silences the sound there.
TEST_F(Shell, ASoundAsksTheSwitchesOfItsDepartment) {
    using Keys = std::set<std::string>;
    struct Case {
        const char *place, *sound;
        Keys silencedBy;
    };
    for (auto& [place, sound, silencedBy] : {
             Case{"Stage", "laser", {"SfxKeySound"}},
             Case{"Stage", "pump-click", {}},
             Case{"GPSelectionScreen", "tool-pick-up", {"SfxKeySound"}},
             Case{"GPSelectionScreen", "pressure-maximum", {"keysound"}},
             Case{"SelectionScene_Injection", "pump-click", {"keysound"}},
             Case{"GamePlay1", "pump-click", {"SfxKeySound"}},
             Case{"Splash_Genral", "temperature", {}},
             Case{"SelectionSceneFat", "temperature", {}},
         }) {
        run.load(place), step();
        Keys found;
        for (const char* key : {"keysound", "SfxKeySound"}) {
            // Both go back to 1 first, or the key tried before would still be off and take the
            // blame for the silence.
            store().set("keysound", 1), store().set("SfxKeySound", 1);
            store().set(key, 0);
            // A sound left playing from the round before would count as heard, so it is stopped
            // before it is asked for anew.
            stopSound(sound), playSound(sound);
            if (!heard(sound)) found.insert(key);
        }
        EXPECT_EQ(found, silencedBy) << sound << " in " << place;
    }
    loopSound("laser");
    store().set("SfxKeySound", 0);
    stopSound("laser");
    EXPECT_FALSE(heard("laser")) << "what goes on can always be ended";
}

TEST_F(Shell, MusicThatOneDepartmentSilencesIsHeardInTheOthers) {
    store().set("keysound", 1), store().set("showConsent", 1);
    for (const char* place : {"Splash_Genral", "SelectionSceneFat"}) {
        run.load(place), step();
        Music::turn(false);
        // "Music" counts the other way round from keysound: 1 stands for silenced, 0 for playing.
        // That keysound is still 1 shows that the department has written its own key and left the
        // common one alone.
        EXPECT_EQ(store().getInt("Music"), 1);
        EXPECT_EQ(store().getInt("keysound"), 1);
        run.load("ModeSelection"), step(2);
        EXPECT_TRUE(heard("injection/music"));
        Music::turn(false), Music::turn(true); // who wants it in the hub wants it everywhere
        // This also leaves the key at 0, so the second place starts with its music on, like the
        // first.
        EXPECT_EQ(store().getInt("Music"), 0);
    }
}

// Starting one music has to end the other, since both would otherwise go on together. Turning
// music off silences whichever plays and, in this scene, writes 0 to keysound.
TEST_F(Shell, OneMusicAtATime) {
    store().set("keysound", 1);
    Music::play("main-menu-music");
    EXPECT_TRUE(heard("main-menu-music") && !heard("background-music"));
    Music::play("background-music");
    EXPECT_TRUE(!heard("main-menu-music") && heard("background-music"));
    Music::turn(false);
    EXPECT_FALSE(heard("main-menu-music") || heard("background-music"));
    EXPECT_EQ(store().getInt("keysound"), 0);
}

// Walks ten times through the hub and its neighbours, with the hub entered from both sides. A
// music started twice, or one not ended on leaving, would make the count 2, and one that fails to
// start would make it 0.
TEST_F(Shell, ComingAndGoingLeavesOneMusic) {
    store().set("keysound", 1);
    store().set("showConsent", 1);
    for (int i = 0; i < 10; i++)
        for (const char* place : {"ModeSelection", "MainMenu", "ModeSelection", "SelectionScene_Injection"}) {
            run.load(place);
            pass(1.5f);
            auto playing = soundsPlaying();
            // Matches by ending, so "main-menu-music", "background-music" and "injection/music"
            // all count, whichever the scene has chosen.
            EXPECT_EQ(std::ranges::count_if(playing, [](auto& name) { return name.ends_with("music"); }), 1) << place;
        }
}

TEST_F(Shell, TheMainMenuSilencesItsMusicAndBringsItBack) {
    store().set("showConsent", 1);
    for (int on : {1, 0}) { // as he had it elsewhere
        store().set("keysound", on);
        run.load("MainMenu");
        pass(3);
        EXPECT_EQ(heard("background-music"), on);
        PlayerHand hand([this] { step(); });
        // Two taps lead away from the starting state and back to it. Starting at 1, the music goes
        // off and on while keysound stays 1. Starting at 0, the first tap writes 1 and the second
        // brings back 0.
        for (int now : {int(!on), on}) {
            hand.tap("Music");
            EXPECT_EQ(heard("background-music"), now);
            EXPECT_EQ(findInSight("Music/Icon")->get<Image>().picture.name(), now ? "kit/music-on" : "kit/music-off");
            EXPECT_EQ(store().getInt("keysound"), on || now) << "what was on is only silenced here";
        }
    }
}

// The door is tapped once by the hand and a moment later again at the same place, where the opened
// list may lie by now. The second tap must neither close that list nor reach through to something
// else that takes its place.
TEST_F(Shell, ASecondTapLeavesOpenWhatTheFirstHasOpened) {
    run.load("ModeSelection");
    pass(2.5f);
    PlayerHand hand([this] { step(); });
    // A door may lie on a later leaf, so the pages are turned until it is in sight; the wait after
    // each turn lets the leaf come to rest before the next look.
    for (auto& [door, list] : {std::pair{"Entergeneral-hospital", "GeneralLevels"},
                               {"Enterhair-transplant", "HairLevels"},
                               {"Enterfat-surgery", "FatLevels"},
                               {"Entermini-games", "MiniGames"}}) {
        while (!findInSight(door)) hand.tap("PageNext"), pass(1.2f);
        hand.tap(door);
        pass(0.25f);
        // The finger is still where the hand has tapped the door. Its position is read instead of
        // looking for the door again, which the list may cover.
        Vec2 finger = pointer().position;
        // Press and release are fed with no step between them, the shortest tap there can be.
        pointer().feed(finger, true), pointer().feed(finger, false);
        pass(0.5f);
        EXPECT_TRUE(findInSight(list + std::string("Close"))) << list;
        hand.tap(list + std::string("Close"));
        pass(0.5f);
    }
}

// Both swipes begin on a button that leads to another scene. The first, to the right, has no leaf
// to go to and stays at 0; the second, to the left, goes to 1. Neither may count as a press of the
// button.
TEST_F(Shell, ASwipeOverAButtonOnlyTurnsThePage) {
    run.load("ModeSelection");
    pass(2.5f);
    PlayerHand hand([this] { step(); });
    auto& book = *the<PageBook>();
    for (auto [way, leaf] : {std::pair{100.0f, 0}, {-100.0f, 1}}) { // before the first leaf there is none
        hand.pull("Enterinjection", {way, 0});
        pass(1.5f);
        // An assertion that ends the test, because after a change of scene `book` could refer to
        // something that is gone.
        ASSERT_EQ(run.sceneName, "ModeSelection");
        EXPECT_EQ(book.leaf, leaf);
    }
    // Goes back to the leaf with the button and taps it without a swipe, which proves that the
    // button does work and that it was the swipe that kept it from being pressed.
    hand.tap("PageBack");
    pass(1.5f);
    hand.tap("Enterinjection");
    pass(1);
    EXPECT_EQ(run.sceneName, "SelectionScene_Injection");
}

// Closes the curtain one second into its slow opening. Closing has to call off that opening, or
// its end would still switch the cloth off later and uncover the scene being left.
TEST_F(Shell, TheCurtainStaysClosedWhenASceneIsLeftWhileItOpens) {
    Curtain& curtain = *the<Curtain>();
    Image& cloth = *curtain.cloth;
    curtain.openSlowly();
    pass(1);
    EXPECT_LT(cloth.opacity, 0.1f) << "who can't see anything thinks that it is locked";
    // The cloth is nearly clear by now but still switched on: it is switched off at the end of the
    // opening, not when it has faded.
    EXPECT_TRUE(cloth.enabled);
    curtain.close();
    pass(1.5f); // by now the opening would have ended
    EXPECT_TRUE(cloth.enabled);
    EXPECT_FLOAT_EQ(cloth.opacity, 1);
    // An opening asked for after the interruption must still run to its end and switch the cloth
    // off.
    curtain.open();
    pass(1.1f);
    EXPECT_FALSE(cloth.enabled);
}

// HoldsTime stops the game's time, while `pass` goes on stepping. The curtain therefore has to
// measure its opening by time that a pause doesn't stop, or it would stay shut for as long as the
// pause lasts.
TEST_F(Shell, TheCurtainOpensAlsoBehindAPause) {
    the<Curtain>()->openSlowly();
    scene().child("Pause").add<HoldsTime>();
    pass(2.1f);
    EXPECT_FALSE(the<Curtain>()->cloth->enabled);
}

// Opens, closes, opens and closes again, the last two calls coming 0.1 s apart, before the second
// opening's 0.2 s are over. What that opening still had to do must be dropped, or it would stop
// time after the game has been resumed.
TEST_F(Shell, AQuickResumeIsNotOvertakenByThePause) {
    Popup panel = addPopup(scene(), "PausePopup", "kit/panel-small", "Pause");
    auto& pause = scene().add<PausingPopup>();
    // The component is added by hand here, so it must be given both objects before `open` works
    // with them.
    pause.popup = panel.whole, pause.panel = panel.panel;
    pause.open(0.2f, 0.2f);
    pass(0.3f);
    EXPECT_EQ(run.timeScale, 0);
    pause.close(0.2f, 0.5f);
    pass(0.1f);
    pause.open(0.2f, 0.2f);
    pass(0.1f);
    pause.close(0.2f, 0.5f);
    pass(0.6f);
    // Time has to run again and the popup has to be gone; either one alone would leave the player
    // stuck or looking at a dead panel.
    EXPECT_EQ(run.timeScale, 1);
    EXPECT_FALSE(panel.whole.inScene());
}

TEST_F(Shell, BackThatClosesAPopupAsksNothingMore) {
    Object& popup = scene().child("Popup");
    takeBackKey(popup, [&popup] { popup.hide(); });
    ExitQuestion& exit = addExitPopup(scene());
    // Shortly after a scene begins the exit question doesn't answer Back at all, so without this
    // wait the test would pass for the wrong reason.
    pass(4);
    pointer().feedKey(Key::Back, true), pass(0.3f);
    EXPECT_FALSE(popup.shown() || exit.popup->inScene());
}

TEST_F(Shell, WhatASceneGetsWrongIsToldAtOnce) {
    play([](Scene& scene) { addPicker(scene, "Levels", {}, {.button = "kit/round-blue", .columns = 1, .rows = 1}); });
    pass(4);
    EXPECT_TRUE(wasLogged("Scene 'Played' is not complete: there is nothing to choose in 'Levels'"));
    play([](Scene& scene) { wins(treat(scene, addTray(scene, 1), {})); });
    pass(4);
    EXPECT_TRUE(wasLogged("Scene 'Played' is not complete: there is no step in its treatment"));
    // Plays a scene with one step for each tool named, on a tray with the given number of places.
    // The inner function copies its values, as the scene it is registered for may keep it after
    // this call has returned.
    auto holding = [&](int places, auto... tools) {
        play([=](Scene& scene) {
            ToolLook look{.held = "kit/star"};
            treat(scene, addTray(scene, places), {put({.tool = tools, .look = look, .spots = {{{0, 100}}}})...}, never);
        });
    };
    // The complaints provoked above would otherwise be counted as errors of the trays that follow.
    clearLog();
    // Two tools on two places fit, and a tray with a single place takes three tools without
    // complaint. It is three tools on two places that make the third one lie on another.
    holding(2, "Swab", "Plaster"), holding(1, "Swab", "Plaster", "Drain");
    EXPECT_EQ(errorsLogged(), 0);
    holding(2, "Swab", "Plaster", "Drain");
    EXPECT_TRUE(wasLogged("The tool 'Drain' lies on another: its tray has only 2 places"));
    play([](Scene& scene) { treat(scene, addTray(scene, 1), {carry({.tool = "Tweezers", .pieces = {{{0, 100}}}})}); });
    EXPECT_TRUE(wasLogged("Scene 'Played' is not complete: 'Tweezers' takes nothing away: its spot clears nothing"));
}

// The same key is pressed twice, first with the panel open and then with it hidden. The picker
// stays at page 0 the first time and goes to page 1 the second, which shows that the panel was
// what held it back.
TEST_F(Shell, ArrowKeysTurnNoPagesBehindAnOpenPanel) {
    std::vector<Choice> choices;
    for (const char* name : {"One", "Two"}) choices.push_back({.name = name});
    // One button to a page turns two choices into two pages, and opensAt fixes the first page at
    // 0, so that a turn can be told from the starting page.
    Picker& picker =
        addPicker(scene(), "Levels", choices, {.button = "kit/round-blue", .columns = 1, .rows = 1, .opensAt = [] { return 0; }});
    Object& panel = addPopup(scene(), "Panel", "kit/panel", "", Popup::Stands).whole.show();
    for (bool open : {true, false}) {
        panel.show(open);
        pointer().feedKey(Key::Left, true), pass(0.5f);
        // The release needs a step of its own, or the next round would find the key still down
        // instead of newly pressed.
        pointer().feedKey(Key::Left, false), step();
        EXPECT_EQ(picker.page, open ? 0 : 1);
    }
}

// Taps three times where the arrow is, though there is one turn to make. The second and third tap
// come on the last page, where the large button may reach under the finger, and still nothing may
// be chosen.
TEST_F(Shell, WhoTurnsOnceMoreThanThereArePagesChoosesNothing) {
    std::vector<Choice> choices;
    for (const char* name : {"One", "Two"}) choices.push_back({.name = name, .choose = [] { note("chosen"); }});
    PickerLook large{.button = "patients/man/figure", .columns = 1, .rows = 1, .opensAt = [] { return 0; }};
    Picker& picker = addPicker(scene(), "People", choices, large);
    // The place is taken once, before the first turn, because the player's finger stays there
    // whatever becomes of the arrow.
    Vec2 arrow = toCanvas(*picker.after, picker.after->worldPosition());
    for (int i = 0; i < 3; i++) {
        pointer().feed(arrow, true), pass(0.1f);
        pointer().feed(arrow, false), pass(0.6f);
    }
    EXPECT_EQ(picker.page, 1);
    EXPECT_EQ(told(), "");
}

TEST_F(Shell, LeavingIsAskedForAndTheGameStandsStillMeanwhile) {
    ExitQuestion& exit = addExitPopup(scene());
    // Pressing and releasing get a step each, so that every call is seen as a new press.
    auto press = [&] {
        pointer().feedKey(Key::Back, true);
        step();
        pointer().feedKey(Key::Back, false);
        step();
    };
    pass(1);
    press();
    EXPECT_FALSE(exit.popup->inScene()) << "the scene has only just begun";
    pass(2.1f);
    // A sound that goes on is needed to see that it falls silent with the game and comes back with
    // it.
    store().set("SfxKeySound", 1), loopSound("laser");
    press();
    pass(0.3f);
    EXPECT_TRUE(exit.popup->inScene());
    EXPECT_EQ(run.timeScale, 0);
    EXPECT_FALSE(sourceOf("laser").playing());

    Object& pause = scene().child("Pause");
    pause.add<HoldsTime>(); // above a pause, time stands still on
    exit.stay();
    // The question no longer holds time, but the pause beneath it still does. Time runs again when
    // the last holder is gone, and it does so at once, without waiting for a step; the sound
    // follows one step later.
    EXPECT_EQ(run.timeScale, 0);
    pause.hide();
    EXPECT_EQ(run.timeScale, 1);
    step();
    EXPECT_TRUE(sourceOf("laser").playing());
    pass(0.1f);
    press(); // before it has closed
    pass(1);
    // Back was pressed 0.1 s into the closing. The question has to turn round and stay, not be
    // hidden a moment later by the end of the closing it has given up.
    EXPECT_TRUE(exit.popup->inScene());
    exit.stay();
    pass(0.6f);
    // The scene itself takes the key here without giving it anything to do, so Back no longer
    // reaches the question.
    takeBackKey(scene()); // it is being left
    press();
    EXPECT_FALSE(exit.popup->inScene());
}

// Follows the gear through a whole round: folded out, music off and on, folded in, home. The wheel
// refuses clicks while it unfolds and must accept them again afterwards, or the later click
// couldn't fold it.
TEST_F(Shell, TheGearFoldsOutAndSwitchesTheMusic) {
    store().set("keysound", 1);
    Gear& gear = addGear(scene(), [] { note("home"); }, {0, 0});
    step();
    Music::play("background-music");
    gear.wheel->get<Button>().click();
    EXPECT_FALSE(gear.wheel->get<Button>().interactable) << "a double press would fold it back at once";
    pass(1.1f);
    EXPECT_EQ(gear.music->position, gear.way.music);
    gear.music->get<Button>().click();
    EXPECT_FALSE(heard("background-music"));
    EXPECT_EQ(store().getInt("keysound"), 0);
    gear.music->get<Button>().click();
    EXPECT_TRUE(heard("background-music"));
    gear.wheel->get<Button>().click();
    pass(1);
    // Folded in, the home button is back at its resting place of 0, 0.
    EXPECT_EQ(gear.home->position, Vec2());
    gear.home->get<Button>().click();
    EXPECT_EQ(told(), "home");
}

// Loads both menus first without a store address and then with one. Without it "Rate" is missing
// and the neighbouring button stands at 0; with it "Rate" appears and the neighbour moves aside,
// to 70 in one menu and 65 in the other.
TEST_F(Shell, AButtonThatOpensAPageIsSeenOnlyWhileTheOwnerNamesOne) {
    store().set("showConsent", 1);
    const std::string shop = "https://example.org/shop";
    // These two pages are taken away in both rounds, so that the store page alone decides what is
    // seen.
    for (const char* page : {"more games", "privacy policy"}) settings().erase(page);
    for (const std::string& address : {std::string(), shop}) {
        settings()["store page"] = address;
        const int named = !address.empty();
        for (auto [place, stays, alone, beside] :
             {std::tuple{"MainMenu", "Music", 0.0f, 70.0f}, {"Mainmenu_Eye", "Restart", 0.0f, 65.0f}}) {
            run.load(place), pass(7);
            // World positions are divided by canvasUnit to compare them in the units of the
            // layout.
            EXPECT_NEAR(findInSight(stays)->worldPosition().x / canvasUnit, named ? beside : alone, 1) << place;
            EXPECT_FALSE(findInSight("More")) << place;
            ASSERT_EQ(bool(findInSight("Rate")), named) << place;
            if (!named) continue;
            // Both menus log the same line, so the entry of the first must not be left to answer
            // for the second.
            clearLog();
            PlayerHand([this] { step(); }).tap("Rate"), pass(0.5f);
            EXPECT_TRUE(wasLogged("Opens " + shop)) << place;
        }
    }
}

// A department with two switches for its music, one of them the other way round.
const DepartmentEntry forest({.selection = "ForestSelection",
                              .music = "main-menu-music",
                              .switches = {{.key = "Music", .on = 0}, {}},
                              .effects = {{{"ForestSounds"}}}});
// Two of the three levels are open, so the newest open one is Level2, at index 1. With one button
// to a page, the page number is also the index of the level.
const SceneEntry forestSelection("ForestSelection", [](Scene& scene) {
    std::vector<Choice> levels;
    for (int i = 1; i <= 3; i++)
        levels.push_back({.name = "Level" + std::to_string(i),
                          .choose = [i] { note("level " + std::to_string(i)); },
                          .isOpen = [i] { return i < 3; }});
    addPicker(scene, "Levels", levels, {.button = "kit/round-blue", .columns = 1, .rows = 1});
    if (howHeCame == Came::ByNext) beginsWith = "Level2";
    furnish(scene, "ForestSelection");
});

// Comes to the same scene twice. The first time, by Next, Level2 begins without being chosen; the
// second load sets nothing, so howHeCame must have gone back by itself, or the level would begin
// again.
TEST_F(Shell, ADepartmentBringsItsMusicItsSoundsAndTheNextLevel) {
    store().set("keysound", 1), store().set("SfxKeySound", 1);
    howHeCame = Came::ByNext;
    run.load("ForestSelection");
    step(2);
    EXPECT_EQ(told(), "level 2");
    EXPECT_TRUE(heard("main-menu-music"));
    Music::turn(false);
    EXPECT_EQ(store().getInt("Music"), 1);
    playSound("laser");
    // Both common switches are on, but this department's effects ask "ForestSounds", which has not
    // been set here.
    EXPECT_FALSE(heard("laser")) << "its own switch is off";
    run.load("ForestSelection");
    step(2);
    EXPECT_EQ(told(), "") << "Home leaves the choice to him";
    EXPECT_EQ(the<Picker>()->page, 1) << "at the newest open level";
    run.load("Stage");
    step(2);
    // Back in "Stage" the laser asks SfxKeySound again, which is still 1: the forest's switches
    // end with the forest.
    playSound("laser");
    EXPECT_TRUE(heard("laser"));
}

TEST(SavingWatch, WhoCantSaveIsToldWhereHeCanReadIt) {
    // /dev/null is not a directory, so no file can be made beneath it and saving is bound to fail.
    Game run{"/dev/null/saved.json", 1};
    run.begin("Splash");
    for (float time = 0; time < 8; time += stepLength) run.step();
    EXPECT_TRUE(findObject("SavingOk"));
}

// Seconds are rounded before they are split into minutes and rest. 299.6 becomes 300 and so 05:00;
// splitting first would leave 4 minutes and 59.6 seconds, which rounds to 04:60. What lies below
// zero is shown as 00:00.
TEST(Emergency, ClocksNeverShowSixtySeconds) {
    for (auto [seconds, shown] :
         {std::pair{299.6f, "05:00"}, {299.4f, "04:59"}, {59.7f, "01:00"}, {0.4f, "00:00"}, {-1.0f, "00:00"}}) {
        auto [minutes, rest] = EmergencyClock::clock(seconds);
        EXPECT_EQ(minutes + ":" + rest, shown) << seconds;
    }
}
