// The main screen: its small buttons hop in, and Play leads to the hub.
#pragma once
#include "kit/popups.h"

class MainScreen : public Behaviour {
public:
    Ref<Object> rateButton, moreButton, musicButton, playButton;

    void firstFrame() override;

    void PlayClicked(Ref<Object> button);
    void OpenLevel(const std::string& scene);
    void RateClicked();
    void MoreClicked();
    void MusicClicked();

    Routine animateButtons();
    Routine hop(Ref<Object> button);

private:
    void showMusic();
    void open(std::string page);
    bool quiet = false, wasOff = false; // wasOff: when the screen opened
};

// Slides the play button into its place; then it begins to pulse.
class PlayButtonMovingIn : public Behaviour {
public:
    Event enabledEvent; // what the scene wants to happen when the main screen calls it in

    void activated() override { enabledEvent(); }
    void ButtonMoveIn(Ref<Object> button) { start<&PlayButtonMovingIn::moveIn>(button); }
    Routine moveIn(Ref<Object> button);
};

class PlayButtonScaling : public Behaviour {
public:
    Ref<AudioSource> src;
    bool soundPlay = true;

    void activated() override;
    void PlayScalingPingPongStart() { start<&PlayButtonScaling::PlayScalingPingPong>(Ref(object)); }
    void StopSound() { soundPlay = false; }
    Routine PlayScalingPingPong(Ref<Object> button);
};
