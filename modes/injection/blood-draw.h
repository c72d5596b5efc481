// The blood draw of patients 6 to 8. Its scenes are wired by name: what is dragged, where it may go, what follows.
#pragma once
#include "engine/tween-components.h"
#include "kit/popups.h"
#include "sound-bank.h"

namespace Injection_Module {
// Plays the scenes' clips by number, perhaps a little later.
class SoundEffectPlay : public Behaviour {
public:
    enum Clip { Button, Oxygen, Temperature, HeartBeat, BeltPlace, Rub, Pain, BloodFill, IntoBottle, Pressure, Congrats };
    std::vector<Sound> clips;

    void audioClipSound(int clip, float delay = 0) {
        number = clip;
        later<&SoundEffectPlay::audioplaysound>(delay);
    }
    void audioplaysound() {
        if (number >= 0 && number < int(clips.size())) object.get<AudioSource>().playOnce(clips[size_t(number)]);
    }

private:
    int number = 0;
};
void playClip(int clip, float delay = 0); // of the scene's player

// The hand that shows the next step: from one thing to another, or on it.
class HandGuide : public Behaviour {
public:
    std::string from, to;
    Vec2 way;

    void next(std::string start, std::string goal, Vec2 further) { from = start, to = goal, way = further; }
    void show(bool on);
};

// What all these scenes have in a corner: a gear, the way home, and a music switch of their own.
class ChainSettings : public Behaviour {
public:
    Ref<AudioSource> music;

    void firstFrame() override;
    void settingBtnClick();
    void musicButton();
    void settigAnimFinish();

private:
    bool settingClick = true; // folded in
};

// The finger's side: what it drags and taps, and the way to the next scene.
class TouchTools : public Behaviour {
public:
    Ref<Object> BloodParticleTesting, FadeObj, Tool1, movingInjectionGp1;
    float SpeedOfWork = 2, liquidFillAmount_ = 0.016f;

    void firstFrame() override;
    void everyFrame() override;

    void BeginDrag(Object& pressed);
    void Drag(Object& pressed);
    void EndDrag(Object& pressed);
    void HomeButton();
    void BackButtonTestingScene();
    void BloodParticleScene() { BloodParticleTesting->show(); }
    void CallGamePlay2() { leaveFor("GamePlay2_BD_Injection"); }
    void CallGamePlay3() { leaveFor("GamePlay3_BD_Injection"); }
    void CallGamePlay4();
    void CallGamePlay5() { leaveFor("FinalScreen_BD_Injection"); }

    void beltStretchFunction();
    void HandPressFunction();
    void SyrengeMoveOut();
    void beltShrinkFunction();
    void injectionFillingDrag();  // in the laboratory
    void injectionFillingDrag2(); // at the arm

    Routine DisableImage(Ref<Object> moving, Ref<Object> tray);
    Routine ButtonViberation(Ref<Object> object);
    Routine NextToolAnimate(Ref<Object> tray);
    Routine HandPressAnimation();
    Routine ReverseHandAnimation();
    Routine NextGamePlay();
    Routine LoadScene(std::string scene);

private:
    void leaveFor(std::string scene);
    void pulseTapHere();
    bool pullPlunger(bool log);

    Ref<Object> imageToMove;
    Vec2 lastTouchPosition;
    bool shaking = false;
};

// The target's side: what a tool does where it is dropped.
class CollisionCheck : public Behaviour {
public:
    void touched(Collider& other) override;

    void beltOn(Object& tool);
    void rub(Object& tool);
    void syringeIntoVein(Object& tool);
    void bottleOnSyringe(Object& tool) { start<&CollisionCheck::BloodBottleAnimation>(Ref(tool)); }
    void bottleIntoBag(Object& tool);
    void maskOn(Object& tool);
    void cuffOn(Object&) { repeat<&CollisionCheck::bpTextAnimation>(0.1f, 0.1f); }
    void thermometerIn(Object& tool);
    void stethoscopeOn(Object& tool);
    void intoBottle(Object& tool);
    void ontoTarget(Object& tool);
    void slideIntoMachine(Object& tool);

    Routine MoveBack(Ref<Object> tool);
    Routine SyrengeAnimFinish();
    Routine BloodBottleAnimation(Ref<Object> bottle);
    Routine bottleMoveToBag(Ref<Object> bottle);
    Routine InjectionAnimationDestroy(Ref<Object> syringe, float depth);
    Routine CallBloodTestingScene();
    Routine scaleTemperatureBar(Ref<Object> thermometer);
    Routine SthethAnimation(Ref<Object> stethoscope);
    void bpTextAnimation();
    void SthehAnimRepeat();
    void HeartAnim();

private:
    Routine bringBack(Ref<Object> tool, std::string tray);
    int BpValue = 0;
    bool sthethAnim1 = false, sthethAnim2 = false;
};

// An image that is dragged through the scene's controller.
class ChainTool : public Behaviour {
public:
    void dragStarted() override;
    void dragged() override;
    void dragEnded() override;
};

// The healed patient says thank you.
class FinalScreen_BloodDraw : public Behaviour {
public:
    Ref<Object> CongratesScreen, Loading_;
    float wordsPerSecond = 2;

    void firstFrame() override { start<&FinalScreen_BloodDraw::TextStart>(); }
    void everyFrame() override;
    void AnimRepeat() { start<&FinalScreen_BloodDraw::AnimationStart>(); }
    Routine TextStart();
    Routine TextComplete();
    Routine AnimationStart();
    void HomeButton();
    Routine goHome();

private:
    bool leaving = false;
    float timeElapsed = 0;
    bool textAnimBool = false;
};
} // namespace Injection_Module
