// Buttons, bars and words that call for attention by themselves.
#pragma once
#include "engine/particles.h"
#include "engine/widgets.h"
#include "kit/tween-player.h"

// A button that swells, swings a few times, and begins again.
class RewardButtonAnimation : public Behaviour {
public:
    CallType callTypee = CallType::OnCreation;
    float zDegreeOffset = 0, perRotationDuration = 1; // how far it swings; each way takes half the time
    int numberOfVibrations = 1;
    bool loop = true;
    Vec2 scaleTo;
    float scaleDuration = 1, delayBetween = 0;
    Ease easeTypeShake = Ease::OutQuad, easeTypeScale = Ease::OutQuad;

    void created() override {
        if (callTypee == CallType::OnCreation) PlayTween();
    }
    void activated() override {
        if (callTypee == CallType::OnActivation) PlayTween();
    }
    void PlayTween(); // goes on after the movement in which it was stopped
    void StopTween();
    Routine startShaking();

private:
    float nextMove();

    int move = 0, swings = 0;
    Vec2 startSize;
    float startRotation = 0;
};

// A gleam that passes over something now and then.
class SliderShineAnim : public Behaviour {
public:
    float startWaitTime = 0, repeatWaitTime = 8;
    float start = 0, speed = 1; // where the gleam is, from 0 at one edge to 1 at the other; and its way in a second
    Ref<Object> shine;
    float reach = 0; // how far from the middle it is out of sight

    void activated() override { Behaviour::start<&SliderShineAnim::StartSlide>(); }
    Routine StartSlide();
};
// On a button or a bar: it gleams within `size`, or within a circle.
SliderShineAnim& addShine(Object& parent, Vec2 size);
SliderShineAnim& addRoundShine(Object& parent, float radius);

// An image that fills, and the buttons that can be pressed once it is full.
class FillImageTween : public Behaviour {
public:
    CallType callType = CallType::OnCreation;
    Ref<Image> fillingImage;
    std::vector<Ref<Button>> activeButtonOnComplete;
    float duration = 1, delay = 0; // a duration of 1 takes a hundred steps

    void created() override {
        if (callType == CallType::OnCreation) StartFill();
    }
    void activated() override {
        if (callType == CallType::OnActivation) StartFill();
    }
    void StartFill();
    Routine startFilling();
};

// A bar that glides towards its value.
class ProgressBar : public Behaviour {
public:
    Ref<Image> progressBarFill;
    bool useScale = true; // shown as the height of the filling, otherwise as its fill

    void UpdateBarFill(float newValue) { fillValue = std::clamp(newValue, 0.0f, 1.0f); }
    void showPart(float part); // seen only between the beginning and the end
    void everyFrame() override;

private:
    float fillValue = 0;
};
// At the upper edge. Hidden.
ProgressBar& addProgressBar(Object& parent, Vec2 place = {-42, 620});

// Breath, or the cold of ice. It rises as long as it plays.
Particles& addMist(Object& parent, const std::string& name, const std::vector<Picture>& pictures, Vec2 area);
// From soap, or a potion. Some rise each time they are played.
Particles& addBubbles(Object& parent);

// A number that counts up or down.
class TextCounterTween : public Behaviour {
public:
    Ref<Text> textShow;
    float countFrom = 1, countTo = 100, duration = 1, delay = 0;
    bool isFloat = false, ignoreTimeScale = false;

    void PlayCount();
    void countOnTo(int next); // from where it was going
    Routine count();

private:
    void show(float value);
};

// Fades a picture when it is told to.
class ColorAlphaTweenSet : public Behaviour {
public:
    Ref<Object> spriteRenderer;
    float delay = 0, duration = 1;

    void SetAlhpaValue(float alpha) { spriteRenderer->fade(alpha).after(delay).in(duration); }
};

// Types words letter by letter: a patient's complaint, his thanks. A tap completes them.
class TypeWriterMorvane : public Behaviour {
public:
    float Speed = 0.03f;      // a letter
    float startingDelay_ = 0; // before the first letter and after the last one
    Event typed;
    bool complete = false;

    void created() override;
    void activated() override { start<&TypeWriterMorvane::PlayText>(); }
    void everyFrame() override { tapped = tapped || pointer().wentDown; }
    Routine PlayText();

private:
    Ref<Text> textField; // of its own object; what stands there is what it types
    std::string story;
    bool tapped = false;
};

// Letters that hop one after the other, to a sound if there is one.
class LettersAnimation : public Behaviour {
public:
    std::vector<Ref<Object>> letters;
    std::string sound;

    void activated() override { start<&LettersAnimation::playAnimationStart>(); }
    Routine playAnimationStart();
    Routine playAnimation();
};
LettersAnimation& addHoppingWords(Object& parent, const std::string& name, const std::string& words, float letters,
                                  Colour colour);

// Scrolls a view up to a point, as if to show what there is.
class ScrollMe : public Behaviour {
public:
    Ref<ScrollView> Scroll_;
    float To_ = 0, Speed_ = 0; // 0 is the bottom, 1 the top; and the wait between two steps

    void firstFrame() override { start<&ScrollMe::scroll>(); }
    Routine scroll();
};
