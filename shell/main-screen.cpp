#include "main-screen.h"
#include "ads/cross-promotion.h"
#include "engine/device.h"
#include "engine/widgets.h"
#include "kit/fade.h"
#include "kit/popups.h"
#include "kit/sound-controller.h"

void MainScreen::firstFrame() {
    for (auto& department : {"dentist", "eye"}) DepartmentSounds::switchOff(department);
    if (auto injection = DepartmentSounds::of("injection")) injection->StopBgMusic();
    start<&MainScreen::animateButtons>();
    SoundController::sc_->object.show();
    SoundController::sc_->PlayBgMusic();
    (*CrossPromotion::instance_)->ShowPanel();
}

Routine MainScreen::animateButtons() {
    co_await seconds(0.5f);
    for (auto& button : {rateButton, moreButton, musicButton}) {
        start<&MainScreen::hop>(button);
        co_await seconds(0.2f);
    }
    playButton->get<PlayButtonMovingIn>().enable();
}

Routine MainScreen::hop(Ref<Object> button) {
    co_await seconds(0.1f);
    button->moveY(18).in(0.1f).ease(Ease::Linear);
    co_await seconds(0.1f);
    co_await seconds(0.01f);
    button->moveY(0).in(0.1f).ease(Ease::Linear);
}

void MainScreen::PlayClicked(Ref<Object> button) {
    SoundController::sc_->PlayButtonTap();
    button->get<Button>().interactable = false;
    start<&MainScreen::PlayClickedDelay>();
}

Routine MainScreen::OpenLevel_En(std::string scene) {
    auto quit = Singleton<QuitBtn>::Instance();
    auto loading = [&](bool on) {
        if (quit) quit->isLoading = on;
    };
    Fade::Fade_->FadeInFadeOut();
    co_await seconds(0.7f);
    loading_screen->show();
    loading(true);
    co_await seconds(1.5f);
    co_await seconds(1.5f);
    Fade::Fade_->FadeInFadeOut();
    co_await seconds(0.7f);
    loading(false);
    game().load(scene);
}

void MainScreen::RateClicked() {
    SoundController::sc_->PlayButtonTapSound();
}

void MainScreen::MoreClicked() {
    SoundController::sc_->PlayButtonTapSound();
    start<&MainScreen::MoreClickedDelay>();
}

Routine MainScreen::MoreClickedDelay() {
    co_await seconds(0.3f);
    SoundController::sc_->PlayButtonTapSound();
    openAddress(::setting("more games"));
}

void MainScreen::MusicClicked() { SoundController::sc_->StopBgMusic(); }

void MainScreen::QuitClicked() {
    QuitPopupGO->show();
    game().timeScale = 0;
}

void MainScreen::QuitYesClicked() {
    game().timeScale = 1;
    game().quit();
}

void MainScreen::QuitNoClicked() {
    game().timeScale = 1;
    QuitPopupGO->hide();
}

Routine PlayButtonMovingIn::moveIn(Ref<Object> button) {
    co_await seconds(0.1f);
    button->moveX(20).in(0.1f).ease(Ease::Linear);
    if (auto* src = object.look<AudioSource>()) src->play();
    co_await seconds(0.1f);
    co_await seconds(0.01f);
    button->moveX(0).in(0.1f).ease(Ease::Linear);
    co_await seconds(0.1f);
    object.get<PlayButtonScaling>().enable();
}

void PlayButtonScaling::activated() {
    soundPlay = true;
    repeat<&PlayButtonScaling::PlayScalingPingPongStart>(0.5f, 2.5f);
}

Routine PlayButtonScaling::PlayScalingPingPong(Ref<Object> button) {
    co_await seconds(0.01f);
    if (soundPlay && src) src->play();
    button->grow(1.15f).in(0.1f).ease(Ease::Linear).loop(Loop::PingPong);
    co_await seconds(0.4f);
    button->stopTweens();
    button->scale = {1, 1};
    StopSound(); // the first pulse calls; the others are quiet
}
