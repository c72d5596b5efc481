// The hospital from outside, with the way in.
#include "ads/cross-promotion.h"
#include "engine/device.h"
#include "shell/consent.h"
#include "kit/decorations.h"
#include "kit/kit.h"
#include "shell/gleam.h"
#include "shell/main-screen.h"
#include "kit/patient.h"
#include "kit/popups.h"
#include "kit/preferences.h"

// Asks by itself until there is an answer, which a small button can change later.
static void addConsentDialog(Scene& scene) {
    // The dialog's buttons and the small one on the scene all call this one component. It sits on
    // the scene, while the dialog hangs on the overlay for exit popups.
    auto& consent = scene.add<Consent>();
    consent.policy = setting("privacy policy");
    Popup popup = addPopup(game().overlay(Layer::ExitPopup), "Consent", "kit/panel", "", Popup::Stands);
    popup.panel.image("Picture", "shell/menu/consent").at(0, 225).scaled(0.75f);
    addText(popup.panel, "Title", "Your privacy", 54, {520, 70}).at(0, 85);
    addText(popup.panel, "Question", "Please ask a grown-up: may we and our partners choose advertisements that suit you?", 34,
            {520, 130})
        .at(0, -10);
    addButton(popup.panel, "ConsentYes", "kit/button-green", "Yes", calling<&Consent::agree>(consent)).at(140, -150);
    addButton(popup.panel, "ConsentNo", "kit/button-blue", "No", calling<&Consent::refuse>(consent)).at(-140, -150);
    // The back key does what this button does: it puts the question off and counts neither as a
    // yes nor as a no.
    takeBackKey(addButton(popup.panel, "ConsentLater", "kit/button-grey", "Ask me later", calling<&Consent::putOff>(consent))
                    .at(-140, -280));
    addButton(popup.panel, "PrivacyPolicy", "kit/button-grey", "Privacy policy", calling<&Consent::openPrivacyPolicy>(consent))
        .at(140, -280);
    popup.whole.add<HoldsTime>();
    consent.dialog = popup.whole;
    addButton(scene, "Privacy", "kit/button-grey", "Privacy", calling<&Consent::ask>(consent)).at(320, -672).scaled(0.5f);
}

// The caller gets the component, not the popup, because it still has to bind the exit button to
// open(). The No button keeps references to it and to the nurse, so both must live as long as that
// button.
static PausingPopup& addQuitPopup(Scene& scene, Patient& nurse) {
    Popup popup = addPopup(scene, "QuitPopup", "kit/panel-small", "Leave the hospital?");
    popup.panel.at(0, -270); // the nurse looks sad above it
    PausingPopup& quit = scene.add<PausingPopup>();
    quit.popup = popup.whole, quit.panel = popup.panel;
    addButton(popup.panel, "QuitYes", "kit/button-red", "Yes", [] { game().quit(); }).at(-125, -90).scaled(0.88f);
    // Closing by No or by the back key also calms the nurse, who was put into Pain by the exit
    // button. A further way to close the popup would have to do the same, or she stays sad.
    takeBackKey(addButton(popup.panel, "QuitNo", "kit/button-green", "No",
                          [&quit, &nurse] { quit.close(0, 0), nurse.feel(Patient::Calm); })
                    .at(125, -90)
                    .scaled(0.88f));
    return quit;
}

// Only x changes: the height is read from the object during this call, so place it before letting
// it drift. The x it was given is replaced. begun counts seconds of the way as already past, by a
// negative delay: cloud-1 has 12 of its 70 seconds behind it, so the clouds do not set out from
// the edge together.
static void drift(Object& object, float from, float to, float seconds, float begun = 0) {
    object.add<PositionTween>([&](PositionTween& way) {
        way.from = {from, object.position.y}, way.to = {to, object.position.y};
        way.duration = seconds, way.delay = -begun, way.style = Loop::Loop;
    });
}

// Clouds, a bird that comes by now and then, and leaves in the wind.
static void addSky(Scene& scene) {
    Object& sky = scene.child("Sky");
    // Each entry holds the picture, its height, the seconds for one crossing and the seconds
    // already gone.
    for (auto [picture, y, seconds, begun] :
         {std::tuple{"cloud-1", 300.0f, 70.0f, 12.0f}, {"cloud-2", 655.0f, 95.0f, 60.0f}, {"cloud-3", 278.0f, 85.0f, 55.0f}})
        drift(sky.image("Cloud", std::string("shell/menu/") + picture).at(0, y).scaled(0.8f), -540, 540, seconds, begun);

    Object& bird = sky.image("Bird", "shell/menu/bird").at(0, 268).scaled(0.6f);
    // The far end makes the bird rare. Up to 540, where the clouds end their way, it flies 1000 of
    // its 3060 units, about a third. The rest is spent out of sight before it starts again.
    drift(bird, -460, 2600, 24, 2);
    Object& wing = bird.image("Wing", "shell/menu/bird-wing").at(-4, 5);
    // With the pivot on its edge the wing stays fixed there while its height changes. A negative
    // height of -0.5 mirrors it to the other side, which makes the downstroke.
    wing.get<Image>().pivot = {0.5f, 0};
    wing.add<ScaleTween>([](ScaleTween& flapping) {
        flapping.from = {1, 1}, flapping.to = {1, -0.5f}, flapping.duration = 0.16f, flapping.style = Loop::PingPong;
    });

    // Makes a maker: the outer call picks the picture, and the inner function dresses one leaf
    // each time the spawner wants one. The picture is captured by value, since the outer call is
    // long over by then.
    auto leaf = [](const char* picture) {
        return [picture](Object& leaf) {
            leaf.picture(picture).scaled(0.7f).get<Image>().pivot.y = 3; // it swings as if it hung on a thread
            addRocking(leaf, 24, 1.3f);
            // The fall takes 8 to 11 seconds, so leaves do not come down in step. Each one
            // destroys itself at the end, or they would pile up for as long as the menu is open.
            leaf.moveY(-900).in(randomFloat(8, 11)).ease(Ease::Linear).then([&leaf] { leaf.destroy(); });
        };
    };
    auto& leaves = sky.child("Leaves").at(0, 900).add<ItemSpawner>();
    leaves.items = {leaf("shell/menu/leaf-1"), leaf("shell/menu/leaf-2")};
    leaves.pause = 3.5f;
}

// The nurse feels with the player, and holds a balloon.
static Patient& addNurse(Scene& scene) {
    Patient& nurse = addPatient(scene, "nurse");
    nurse.object.at(190, -120).name = "Nurse";
    Object& string = nurse.object.child("String").at(133, 92);
    // Behind the nurse, so that the string seems to come out of her hand.
    string.toBack();
    string.add<Line>([](Line& thread) { thread.width = 4, thread.colour = rgb(0xf7fbff); });
    auto& thread = string.add<JointedLine>();
    constexpr int count = 9;
    // part runs from 0 at the hand to 1 at the balloon and scales the sway. Joint 0 does not move
    // at all, joint 4 is 85 up and goes from -6 to +9, joint 8 is 170 up and goes from -12 to +18.
    // The delays run from -0.6 to 0, so the lower joints are ahead and the wave travels upwards.
    for (int i = 0; i < count; i++) {
        float part = float(i) / (count - 1);
        Object& joint = string.child("Joint").at(0, 170 * part);
        joint.add<PositionTween>([&](PositionTween& waving) {
            waving.from = joint.position - Vec2{12 * part, 0}, waving.to = joint.position + Vec2{18 * part, 5 * part};
            waving.duration = 1.7f, waving.delay = 0.6f * (part - 1);
            waving.style = Loop::PingPong, waving.ease = Ease::InOutSine;
        });
        // The line follows this order, from the hand up. The balloon is a child of the last joint
        // and so goes wherever the string's end goes.
        thread.joints.push_back(joint);
        if (i == count - 1) addRocking(joint.image("Balloon", "shell/menu/balloon").at(0, 62), 4, 1.7f);
    }
    return nurse;
}

// Where the finger comes down.
static void addPetals(Scene& scene) {
    Object& petals = scene.child("Petals");
    petals.add<ParticleOnTap>();
    petals.add<Particles>([](Particles& burst) {
        burst.pictures = {"life/petal-1", "life/petal-2"};
        burst.burst = 7, burst.speed = 260, burst.pull = {0, -420}, burst.spin = 200, burst.particleSize = 0.6f;
        burst.playsByItself = false;
    });
}

// Silent until the caller plays it, which happens when the play button has come.
static Particles& addSparks(Scene& scene) {
    return scene.child("Sparks").add<Particles>([](Particles& burst) {
        burst.pictures = {"kit/spark", "kit/star"};
        burst.burst = 18, burst.speed = 520, burst.spin = 200, burst.particleSize = 0.5f, burst.endSize = 0.1f;
        burst.playsByItself = false;
    });
}

const SceneEntry mainMenu("MainMenu", [](Scene& scene) {
    // Comes first because the buttons below are bound to its methods, and its references are
    // filled in as the objects are made.
    auto& screen = scene.add<MainScreen>();
    addBackground(scene, "shell/menu/background");
    addSky(scene);
    Object& ambulance = addAmbulance(scene).at(290, -470).scaled(0.5f);
    ambulance.add<ShowsWhilePressed>().part = ambulance["Siren"];
    Object& title = scene.image("Title", "shell/menu/title").at(0, 470);
    addText(title, "Name", productName, 76, {560, 150}, white).at(0, -14).get<Text>().shadow = {0, 0, 0, 0.3f};
    auto& nurse = addNurse(scene);
    addPetals(scene);
    Particles& sparks = addSparks(scene);

    // The slot stays put while the button, made 600 to the left of it, comes in. That is why the
    // rays belong to the slot and the sparks use its position rather than the button's.
    auto& slot = scene.child("PlaySlot").at(-150, -250);
    Object& rays = slot.image("Rays", "shell/complete/rays").scaled(0.5f);
    rays.get<Image>().opacity = 0;
    rays.add<Spins>().speed = 12;
    auto& play = slot.image("Play", "shell/menu/play").at(-600, 0);
    play.add<Button>().clicked += calling<&MainScreen::play>(screen);
    // A second handler beside the one that starts the game; += adds and does not replace.
    play.get<Button>().clicked += calling<&Patient::feel>(nurse, Patient::Happy);
    addRoundGleam(play, 108).firstAfter = 3;
    screen.playButton = play;
    screen.playComes += [&rays, &sparks, &slot] { rays.fade(0.9f), sparks.playAt(slot.worldPosition()); };

    // Each button sits in a slot of its own, named after it with "Slot" added. The lines below
    // find the slots by these names, so a renamed button needs its new name there too.
    auto small = [&](const char* name, const char* icon, float x, Action action) {
        return Ref<Object>(
            addRoundButton(scene.child(std::string(name) + "Slot").at(x, -590), name, "blue", icon, std::move(action)));
    };
    screen.rateButton = small("Rate", "rate", -140, calling<&MainScreen::follow>(screen, std::string("store page")));
    screen.moreButton = small("More", "more", 0, calling<&MainScreen::follow>(screen, std::string("more games")));
    screen.musicButton = small("Music", "music-on", 140, calling<&MainScreen::switchMusic>(screen));
    // A button without an address to follow is hidden. This has to be settled before closeGaps,
    // which gets the slots from left to right.
    scene["RateSlot"].show(!setting("store page").empty());
    scene["MoreSlot"].show(!setting("more games").empty());
    closeGaps({scene["RateSlot"], scene["MoreSlot"], scene["MusicSlot"]});
    PausingPopup& quit = addQuitPopup(scene, nurse);
    // The popup must exist by now, since the button opens it. The nurse's pain is added as a
    // second handler on the same press.
    Object& leave = addRoundButton(scene, "Quit", "red", "exit", calling<&PausingPopup::open>(quit, 0.15f, 0.0f));
    leave.at(325, 635).scaled(0.8f).get<Button>().clicked += calling<&Patient::feel>(nurse, Patient::Pain);

    addGameIcons(scene, {-340, 648});

    addConsentDialog(scene);
    addExitPopup(scene);
});
