// The hospital from outside, with the way in.
#include "ads/cross-promotion.h"
#include "engine/device.h"
#include "shell/consent.h"
#include "shell/kit.h"
#include "shell/main-screen.h"
#include "shell/popups.h"

static void addConsentDialog(Scene& scene) {
    auto& consent = scene.add<ConsentScript>();
    consent.PrivacyPolicy = setting("privacy policy");
    Popup popup = addPopup(game().overlay(Layer::ExitPopup), "Consent", "kit/panel", "");
    popup.panel.scaled(1);
    popup.panel.image("Picture", "shell/menu/consent").at(0, 225).scaled(0.75f);
    addText(popup.panel, "Title", "Your privacy", 54, {520, 70}).at(0, 85);
    addText(popup.panel, "Question", "May we and our partners choose advertisements that suit you?", 34, {520, 130})
        .at(0, -10);
    addButton(popup.panel, "ConsentYes", "kit/button-green", "Yes", calling<&ConsentScript::Yes>(consent))
        .at(140, -150);
    addButton(popup.panel, "ConsentNo", "kit/button-blue", "No", calling<&ConsentScript::No>(consent)).at(-140, -150);
    addButton(popup.panel, "ConsentLater", "kit/button-grey", "Ask me later", calling<&ConsentScript::Decline>(consent))
        .at(-140, -280);
    addButton(popup.panel, "PrivacyPolicy", "kit/button-grey", "Privacy policy",
              calling<&ConsentScript::openPrivacyPolicy>(consent))
        .at(140, -280);
    consent.dialog = popup.parent;
}

static void addQuitPopup(Scene& scene, MainScreen& screen) {
    Popup popup = addPopup(scene, "QuitPopup", "kit/panel-small", "Leave the hospital?");
    popup.panel.scaled(1);
    addButton(popup.panel, "QuitYes", "kit/button-red", "Yes", calling<&MainScreen::QuitYesClicked>(screen))
        .at(-125, -90).scaled(0.88f);
    addButton(popup.panel, "QuitNo", "kit/button-green", "No", calling<&MainScreen::QuitNoClicked>(screen))
        .at(125, -90).scaled(0.88f);
    screen.QuitPopupGO = popup.parent;
}

const SceneEntry mainMenu("MainMenu", [](Scene& scene) {
    auto& screen = scene.add<MainScreen>();
    addBackground(scene, "shell/menu/background");
    Object& title = scene.image("Title", "shell/menu/title").at(0, 470);
    addText(title, "Name", productName, 76, {560, 150}, white).get<Text>().shadow = {0, 0, 0, 0.3f};
    scene.image("Nurse", "shell/menu/nurse").at(190, -120);

    auto& slot = scene.child("PlaySlot").at(-150, -250);
    auto& play = slot.image("Play", "shell/menu/play").at(-600, 0);
    play.add<Button>().clicked += calling<&MainScreen::PlayClicked>(screen, Ref(play));
    auto& pulse = play.add<PlayButtonScaling>();
    pulse.src = play.add<AudioSource>([](AudioSource& source) { source.clip = "button-pulse"; });
    pulse.enabled = false;
    auto& moving = play.add<PlayButtonMovingIn>();
    moving.enabledEvent += calling<&PlayButtonMovingIn::ButtonMoveIn>(moving, Ref(play));
    moving.enabled = false;
    screen.playButton = play;

    auto small = [&](const char* name, const char* icon, float x, Action action) {
        return Ref<Object>(
            addRoundButton(scene.child(std::string(name) + "Slot").at(x, -590), name, "blue", icon, std::move(action)));
    };
    screen.rateButton = small("Rate", "rate", -140, calling<&MainScreen::RateClicked>(screen));
    screen.moreButton = small("More", "more", 0, calling<&MainScreen::MoreClicked>(screen));
    screen.musicButton = small("Music", "music-on", 140, calling<&MainScreen::MusicClicked>(screen));
    addRoundButton(scene, "Quit", "red", "exit", calling<&MainScreen::QuitClicked>(screen)).at(325, 635).scaled(0.8f);

    addGameIcons(scene, {-340, 648});

    screen.loading_screen = addLoadingPanel(scene);
    addQuitPopup(scene, screen);
    addConsentDialog(scene);
    addExitPopup(scene, true);
});
