// What the department keeps ready and no treatment needs yet. These scenes open only by name.
#include "department.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "shell/finish-popup.h"
#include "shell/level-end.h"
#include "shell/scene-loader.h"

namespace Injection_Module {
// A mouth that flaps, or a red light that blinks: shown and hidden by turns as long as its object is there.
class Blinking : public Behaviour {
public:
    float each = 0.2f;
    Ref<Image> picture;

    void activated() override { start<&Blinking::blink>(); }
    Routine blink() {
        for (bool on = true;; on = !on) {
            // Only the image is switched, never the object, so the object that runs this routine
            // stays active. At 0.2 seconds a full round of on and off takes 0.4. The picture has
            // to be set before the object becomes active.
            picture->enable(on);
            co_await seconds(each);
        }
    }
};
class speakAnimScript : public Blinking {};
class slowDownAnim : public Blinking {
public:
    // Half the time of the base: a full round takes 0.2 seconds, five in each second.
    slowDownAnim() { each = 0.1f; }
};

// A pump that counts releases instead of presses: sixteen of them, and it is done.
class BPToolScript : public Behaviour {
public:
    int pressCount = 0;
    Ref<Object> niddle;
    Event done;

    void pressed() override {
        playSound("pump-click");
        object.get<Image>().picture = "check-up/pump-pressed";
    }
    void released() override {
        object.get<Image>().picture = "check-up/pump";
        // The angle is worked out from the count, not added to the needle's present one, so quick
        // releases can't lose a part while the last turn still runs. The first gives 170 degrees,
        // the sixteenth 20.
        niddle->turn(180 - 10.0f * float(++pressCount)).in(0.2f);
        if (pressCount < 16) return;
        // The pump is switched off before done is raised, so whoever listens already finds it
        // disabled.
        disable();
        done();
    }
};
} // namespace Injection_Module

namespace Injection {
// Glides to a place and a height of view; without one it goes back.
class CamFocus2D : public Behaviour {
public:
    Vec2 camTargetPosition;
    float camTargetOrthoSize = worldHeight;

    // Callers give canvas units; the targets are kept in world units, like the camera's own
    // position and the scene's viewHeight.
    void SetCamValues(Vec2 place, float height) { camTargetPosition = place * canvasUnit, camTargetOrthoSize = height * canvasUnit; }
    void ResetCam() { SetCamValues({}, canvasHeight); }
    void everyFrame() override {
        // A share of the way that is left, so the glide slows as it nears its goal. At 60 frames a
        // second it is about a sixth each frame. The limit of 1 makes a frame longer than 0.1
        // seconds land on the target instead of beyond it.
        float part = std::min(1.0f, game().delta(Clock::Game) * 10);
        Scene& scene = *game().scene;
        scene.camera.position = mix(scene.camera.position, camTargetPosition, part);
        scene.viewHeight = std::lerp(scene.viewHeight, camTargetOrthoSize, part);
    }
};

// Leans towards what it looks at, but only so far.
class LookAtObject : public Behaviour {
public:
    float power = 1, maxDistance = 20;
    Ref<Object> target;

    void everyFrame() override {
        // The target is brought into the parent's space, because position is relative to the
        // parent. The parent's middle is thus the resting place.
        Vec2 way = object.parent->world().inverse() * target->worldPosition() * power;
        // With maxDistance 20, a way of 50 is multiplied by 20 / 50 and comes out 20 long, while
        // one of 10 keeps its length. The inner maximum also keeps a length of zero from being
        // divided by.
        object.position = way * std::min(1.0f, maxDistance / std::max(maxDistance, way.length()));
    }
};

// Puts something at one of its places.
class PositionCollider : public Behaviour {
public:
    std::vector<Vec2> places;
    // An index beyond the places throws instead of reading past them.
    void SetCollider(size_t index) { object.position = places.at(index); }
};

// One of several patients, and what is heard of him. A press brings the next.
class CharacterAnimator : public Behaviour {
public:
    std::vector<Ref<Object>> Character_;
    size_t CharacterNumber_ = 0;

    void pressed() override {
        static const char* const states[] = {"Normal", "Smile", "Thinking", "Irritated", "Crying", "CryAndHurt"};
        // The count is never wound back; voices repeat after six and pictures after as many as
        // there are. With three pictures, the fourth press plays "Crying" beside picture 1.
        // Character_ must not be empty when a press comes, since its size divides the count.
        PlayEmotionSounds(states[++CharacterNumber_ % 6]);
        SetCharacter(CharacterNumber_ % Character_.size());
    }
    void SetCharacter(size_t number) {
        // Each picture is set, shown or hidden, so it doesn't matter which one was visible before.
        // The count for the next press isn't touched.
        for (size_t i = 0; i < Character_.size(); i++) Character_[i]->show(i == number);
    }
    static void PlayEmotionSounds(const std::string& State) {
        static const std::map<std::string, std::string> voices{
            {"Normal", "happy-kid-3"}, {"Smile", "happy-kid-1"}, {"Thinking", "sad-kid-3"},
            {"Irritated", "sad-man-2"}, {"Crying", "sad-kid-2"}, {"CryAndHurt", "sad-kid-1"}};
        // A state without a voice stays silent.
        if (auto voice = voices.find(State); voice != voices.end()) playSound(voice->second);
    }
};

// As high as the view, however far that is.
class ScaleHeightToScreenHeight : public Behaviour {
public:
    // viewHeight is in world units and the picture's size in canvas units, hence the division. At
    // a view 900 canvas units high, a picture of 1200 gets 0.75. It is worked out anew each frame,
    // so it follows the camera's glide; the width is left alone.
    void lateFrame() override { object.scale.y = game().scene->viewHeight / canvasUnit / object.get<Image>().size.y; }
};
} // namespace Injection

namespace Injection_Module {
const SceneEntry gallery("InjectionGallery", [](Scene& scene) {
    addBackground(scene, "rooms/clinic").add<Injection::ScaleHeightToScreenHeight>();
    auto& camera = scene.add<Injection::CamFocus2D>();
    // The button keeps a reference to the behaviour that was added to the scene, not to a local
    // copy, so it can still be used after this function has returned.
    addButton(scene, "Closer", "kit/button-blue", "Closer", [&] { camera.SetCamValues({0, 100}, 900); }).at(-150, -580);
    addButton(scene, "Back", "kit/button-blue", "Back", [&] { camera.ResetCam(); }).at(150, -580);

    Object& eye = scene.child("Eye").at(0, 380);
    Object& target = scene.image("Target", "kit/star").at(-200, 200);
    auto& places = target.add<Injection::PositionCollider>([](auto& one) { one.places = {{-200, 200}, {200, 300}, {0, 560}}; });
    target.add<Button>().clicked += [&places] { places.SetCollider(size_t(randomInt(0, 3))); };
    // The pupil is a child of the eye, so it leans around the eye's middle and follows the star
    // when that changes its place.
    eye.image("Pupil", "injection/menu/pupil").add<Injection::LookAtObject>([&](auto& look) { look.target = target; });

    Object& visitor = scene.child("Visitor").at(200, 150);
    auto& character = visitor.add<Injection::CharacterAnimator>();
    for (const char* who : {"boy", "girl", "grandpa"})
        character.Character_.push_back(visitor.image(who, std::string("patients/") + who + "/portrait"));
    // The portraits were all added visible; this leaves only the first.
    character.SetCharacter(0);

    Object& mouth = scene.image("Mouth", "patients/boy/mouth-open").at(0, 150);
    mouth.add<speakAnimScript>([&](auto& flaps) { flaps.picture = mouth.get<Image>(); });
    // Hidden at the start; the pump's done shows it further down.
    Object& alarm = scene.image("Alarm", "kit/alarm").hidden();
    alarm.add<slowDownAnim>([&](auto& blinks) { blinks.picture = alarm.get<Image>(); });
    letThrough(mouth), letThrough(alarm);

    Object& gauge = scene.image("Gauge", "check-up/gauge").at(-200, -250);
    Object& pump = scene.image("Pump", "check-up/pump").at(100, -100);
    pump.add<BPToolScript>([&](BPToolScript& one) {
        // The needle must start at 180, the angle from which BPToolScript counts down.
        one.niddle = gauge.image("Needle", "check-up/gauge-needle").turned(180);
        one.done += [&alarm] { alarm.show(); };
    });
    furnishRoom(scene, false);
});

// The patient's flag; every further win opens them all.
static void unlockLevel() {
    int played = store().getInt(MyConstants::Current_Inj_Level);
    auto flag = [](int patient) { return "Injectionlevel_" + std::to_string(patient) + "_unlock"; };
    bool last = played == 7 && !store().getBool(flag(8));
    // What is played counts from 0 and the flags from 1: 3 sets "Injectionlevel_4_unlock". Numbers
    // outside 0 to 7 set no flag.
    if (played >= 0 && played < 8) store().setBool(flag(played + 1), true);
    if (!last) store().set(MyConstants::Injectionlevel, 9);
}

static Routine done() { co_await seconds(4); }

class Appears : public Behaviour {
public:
    Ref<Object> popup;
    void firstFrame() override { later<&Appears::show>(1); }
    void show() { popup->show(); }
};

const SceneEntry finish("FinishPopUp_Injection", [](Scene& scene) {
    reportLevel("LevelProgression_Injection", "Completed", store().getAmount(MyConstants::Current_Inj_Level, 1));
    unlockLevel();
    addBackground(scene, "rooms/clinic");
    // Both ways back to the selection differ only in what is noted in howHeCame and in the routine
    // handed to leaveFor. The way is passed as a function, so its routine is made at the press and
    // not while the scene is built.
    auto go = [](Came how, auto way) {
        return [how, way] {
            howHeCame = how;
            leaveFor("SelectionScene_Injection", loadingPanel(), way());
        };
    };
    addFinishPopup({.ways = {{"Done", "Done", "kit/button-green", go(Came::ByNext, done)},
                             {"FinishHome", "Home", "kit/button-blue",
                              go(Came::ByHome, [] { return bannerAndBreak(0, 4, AdPlacement::LoadingScene2); })},
                             {"Menu", "Menu", "kit/button-blue", [] { leaveFor("Mainmenu", {}); }}},
                    .breakAfter = 2})
        .object.show();
});

// The same without coins, and it comes a little later.
const SceneEntry winEffect("WInEffect", [](Scene& scene) {
    addBackground(scene, "rooms/clinic");
    FinishPopup& popup = addFinishPopup({.ways = {{"Done", "Done", "kit/button-green", [] { leaveFor("SelectionScene_Injection"); }}},
                                         .skill = [] { return randomInt(4, 6); }, .breakAfter = 0.7f, .coins = 0});
    // The popup is still hidden, as the scene above shows by calling show on it. The wait
    // therefore sits on its parent, and popup is filled in here before the first frame asks for
    // it.
    popup.object.parent->add<Appears>().popup = popup.object;
});
} // namespace Injection_Module
