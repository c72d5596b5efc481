#include "effects.h"
#include "kit.h"
#include "sounds.h"

void RewardButtonAnimation::PlayTween() {
    stop<&RewardButtonAnimation::startShaking>();
    start<&RewardButtonAnimation::startShaking>();
}

void RewardButtonAnimation::StopTween() {
    stop<&RewardButtonAnimation::startShaking>();
    object.stopTweens();
}

Routine RewardButtonAnimation::startShaking() {
    for (float time; (time = nextMove()) >= 0;) co_await seconds(time);
}

// Begins the next movement and tells how long it takes; less than nothing at the end.
float RewardButtonAnimation::nextMove() {
    auto grow = [&](Vec2 size) {
        object.grow(size).in(scaleDuration / 2).ease(easeTypeScale);
        return scaleDuration / 2;
    };
    auto turn = [&](float degrees) {
        object.turn(degrees).in(perRotationDuration / 2).ease(easeTypeShake);
        return perRotationDuration / 2;
    };
    switch (move++) {
    case 0: startSize = object.scale, startRotation = object.rotation; return delayBetween;
    case 1: return grow(scaleTo);
    case 2: return grow(startSize);
    case 3: swings = numberOfVibrations; return delayBetween;
    case 4: return turn(zDegreeOffset);
    case 5: return turn(-zDegreeOffset);
    case 6: return turn(startRotation);
    }
    if (!loop) return -1;
    move = --swings > 0 ? 4 : 1;
    return swings > 0 ? nextMove() : delayBetween;
}

Routine SliderShineAnim::StartSlide() {
    co_await seconds(startWaitTime);
    for (;;) {
        for (; start <= 1; start += game().delta(Clock::Game) * speed) {
            shine->position.x = std::lerp(-reach, reach, start);
            shine->get<Image>().opacity = 4 * start * (1 - start);
            co_await nextStep();
        }
        start = 0;
        shine->position.x = -reach;
        co_await seconds(repeatWaitTime);
    }
}

static SliderShineAnim& addShine(Object& parent, const std::function<void(Collider&)>& shape, float reach) {
    Object& place = parent.child("Shine");
    Collider& window = place.add<Collider>([&](Collider& collider) { shape(collider), collider.enabled = false; });
    Object& gleam = place.image("Gleam", "life/shine");
    Image& image = gleam.get<Image>();
    image.window = window;
    image.takesHits = false;
    return place.add<SliderShineAnim>([&](SliderShineAnim& shine) {
        shine.shine = gleam, shine.reach = reach + image.size.x / 2;
        gleam.at(-shine.reach, 0);
    });
}

SliderShineAnim& addShine(Object& parent, Vec2 size) {
    return addShine(parent, [=](Collider& window) { window.size = size; }, size.x / 2);
}

SliderShineAnim& addRoundShine(Object& parent, float radius) {
    return addShine(parent, [=](Collider& window) { window.radius = radius; }, radius);
}

void FillImageTween::StartFill() {
    stop<&FillImageTween::startFilling>();
    start<&FillImageTween::startFilling>();
}

Routine FillImageTween::startFilling() {
    co_await seconds(delay);
    fillingImage->fill = 0;
    for (float count = 0, step = 1 / (duration * 100); fillingImage->fill < 1;) {
        co_await nextStep();
        fillingImage->fill = count += step;
    }
    for (auto& button : activeButtonOnComplete) button->interactable = true;
}

Particles& addMist(Object& parent, const std::string& name, const std::vector<Picture>& pictures, Vec2 area) {
    return parent.child(name).add<Particles>([&](Particles& mist) {
        mist.pictures = pictures, mist.area = area;
        mist.rate = 14, mist.life = 1.3f, mist.speed = 110, mist.spread = 110;
        mist.particleSize = 0.3f, mist.endSize = 0.6f, mist.playsByItself = false;
    });
}

Particles& addBubbles(Object& parent) {
    return parent.child("Bubbles").add<Particles>([](Particles& bubbles) {
        bubbles.pictures = {"kit/bubble"};
        bubbles.burst = 7, bubbles.life = 0.9f, bubbles.area = {180, 40}, bubbles.speed = 170, bubbles.spread = 70;
        bubbles.particleSize = 0.35f, bubbles.endSize = 0.6f, bubbles.playsByItself = false;
    });
}

void TextCounterTween::PlayCount() {
    stop<&TextCounterTween::count>(); // two at once would write over each other
    start<&TextCounterTween::count>();
}

void TextCounterTween::countOnTo(int next) {
    countFrom = std::exchange(countTo, float(next));
    PlayCount();
}

Routine TextCounterTween::count() {
    co_await seconds(delay);
    Clock clock = ignoreTimeScale ? Clock::Real : Clock::Game;
    for (float time = 0; time < duration; time += game().delta(clock)) {
        show(std::lerp(countFrom, countTo, time / duration));
        co_await nextStep();
    }
    show(countTo);
}

void TextCounterTween::show(float value) {
    char digits[40];
    std::snprintf(digits, sizeof digits, isFloat ? "%.2f" : "%02.0f", value);
    textShow->words = digits;
}

Routine LettersAnimation::playAnimationStart() {
    for (float wait = 1;; wait = 2.2f) {
        co_await seconds(wait);
        start<&LettersAnimation::playAnimation>();
    }
}

Routine LettersAnimation::playAnimation() {
    co_await seconds(0.1f);
    if (!sound.empty()) playSound(sound);
    for (auto& letter : letters) {
        letter->moveY(letter->position.y + 12).in(0.05f).ease(Ease::Linear);
        co_await seconds(0.05f);
        co_await seconds(0.01f);
        letter->moveY(0).in(0.05f).ease(Ease::Linear);
        co_await seconds(0.05f);
    }
}

LettersAnimation& addHoppingWords(Object& parent, const std::string& name, const std::string& words, float letters,
                                  Colour colour) {
    Object& line = parent.child(name);
    float left = -wordsWidth(words, letters) / 2;
    return line.add<LettersAnimation>([&](LettersAnimation& hopping) {
        for (size_t i = 0; i < words.size(); i++) {
            std::string letter(1, words[i]);
            if (letter == " ") continue;
            float right = left + wordsWidth(words.substr(0, i + 1), letters);
            Object& made = line.text(letter, letter, letters, colour);
            hopping.letters.push_back(made.at(right - wordsWidth(letter, letters) / 2, 0));
        }
    });
}

Routine ScrollMe::scroll() {
    while (Scroll_->position() < To_) {
        Scroll_->setPosition(Scroll_->position() + 0.01f);
        co_await seconds(Speed_);
    }
}

void ProgressBar::everyFrame() {
    Image& bar = *progressBarFill;
    float shown = useScale ? bar.object.scale.y : float(bar.fill);
    shown += (fillValue - shown) * std::min(1.0f, game().delta(Clock::Game) * 10);
    if (useScale) bar.object.scale.y = shown;
    else bar.fill = shown;
}

void ProgressBar::showPart(float part) {
    UpdateBarFill(part);
    object.show(part > 0 && part < 0.999f);
}

ProgressBar& addProgressBar(Object& parent, Vec2 place) {
    Object& frame = parent.image("Progress", "kit/bar-frame").at(place).scaled(0.88f).hidden();
    Image& fill = frame.image("Fill", "kit/bar-fill").get<Image>();
    fill.fill = 0;
    letThrough(frame);
    return frame.add<ProgressBar>([&](ProgressBar& bar) { bar.progressBarFill = fill, bar.useScale = false; });
}

void TypeWriterMorvane::created() {
    textField = object.look<Text>();
    story = std::exchange(textField->words, "");
}

Routine TypeWriterMorvane::PlayText() {
    co_await seconds(startingDelay_);
    tapped = false;
    for (size_t letters = 0; letters < story.size() && !tapped;) {
        playSound("letter-tick");
        textField->words += story[letters++];
        co_await seconds(Speed);
    }
    textField->words = story;
    co_await seconds(startingDelay_);
    complete = true;
    typed();
}
