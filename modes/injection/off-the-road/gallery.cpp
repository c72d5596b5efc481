// What the department keeps ready, and no treatment needs yet.
#include "kit/kit.h"
#include "kit/sounds.h"
#include "modes/injection/department.h"

namespace Injection {
// A mouth that flaps, or a red light: shown and hidden by turns, as long as its object is there.
class Blinking : public Behaviour {
public:
    float each = 0.2f;

    void activated() override { start<&Blinking::blink>(); }
    Routine blink() {
        for (bool on = true;; on = !on) {
            object.get<Image>().enable(on);
            co_await seconds(each);
        }
    }
};
class speakAnimScript : public Blinking {};
class slowDownAnim : public Blinking {
public:
    slowDownAnim() { each = 0.1f; }
};

// A pump that counts how often it is let go of. After sixteen times it is done.
class CountingPump : public Behaviour {
public:
    int pressCount = 0;
    Ref<Object> needle;
    Event done;

    void pressed() override {
        playSound("pump-click");
        object.get<Image>().picture = "check-up/pump-pressed";
    }
    void released() override {
        object.get<Image>().picture = "check-up/pump";
        needle->turn(180 - 10.0f * float(++pressCount)).in(0.2f);
        if (pressCount < 16) return;
        disable();
        done();
    }
};

// Glides to a place and a height of the view.
class CamFocus2D : public Behaviour {
public:
    Vec2 camTargetPosition;
    float camTargetOrthoSize = worldHeight;

    void SetCamValues(Vec2 place, float height) {
        camTargetPosition = place * canvasUnit, camTargetOrthoSize = height * canvasUnit;
    }
    void ResetCam() { SetCamValues({}, canvasHeight); }
    void everyFrame() override {
        float part = std::min(1.0f, game().delta(Clock::Game) * 10);
        Scene& scene = *game().scene;
        scene.camera.position = mix(scene.camera.position, camTargetPosition, part);
        scene.viewHeight = std::lerp(scene.viewHeight, camTargetOrthoSize, part);
    }
};

// As high as the view, however far that is.
class ScaleHeightToScreenHeight : public Behaviour {
public:
    void lateFrame() override { object.scale.y = game().scene->viewHeight / canvasUnit / object.get<Image>().size.y; }
};

// Leans towards what it looks at, but only so far.
class LookAtObject : public Behaviour {
public:
    float power = 1, maxDistance = 20;
    Ref<Object> target;

    void everyFrame() override {
        Vec2 way = object.parent->world().inverse() * target->worldPosition() * power;
        object.position = way * std::min(1.0f, maxDistance / std::max(maxDistance, way.length()));
    }
};

// Puts something at one of its places.
class PositionCollider : public Behaviour {
public:
    std::vector<Vec2> places;
    void SetCollider(size_t index) { object.position = places.at(index); }
};

// One of several patients, and what is heard of him. A tap brings the next.
class CharacterAnimator : public Behaviour {
public:
    std::vector<Ref<Object>> characters;
    size_t number = 0;

    void tapped() override {
        static const char* const states[] = {"Normal", "Smile", "Thinking", "Irritated", "Crying", "CryAndHurt"};
        PlayEmotionSounds(states[++number % 6]);
        SetCharacter(number % characters.size());
    }
    void SetCharacter(size_t shown) {
        for (size_t i = 0; i < characters.size(); i++) characters[i]->show(i == shown);
    }
    static void PlayEmotionSounds(const std::string& state) {
        static const std::map<std::string, std::string> voices{{"Normal", "happy-kid-3"}, {"Smile", "happy-kid-1"},
                                                               {"Thinking", "sad-kid-3"}, {"Irritated", "sad-man-2"},
                                                               {"Crying", "sad-kid-2"},   {"CryAndHurt", "sad-kid-1"}};
        if (auto voice = voices.find(state); voice != voices.end()) playSound(voice->second);
    }
};

const SceneEntry gallery("Gallery_Injection", [](Scene& scene) {
    addBackground(scene, "rooms/clinic").add<ScaleHeightToScreenHeight>();
    auto& camera = scene.add<CamFocus2D>();
    addButton(scene, "Closer", "kit/button-blue", "Closer", [&] { camera.SetCamValues({}, 1250); }).at(-150, -580);
    addButton(scene, "Farther", "kit/button-blue", "Back", [&] { camera.ResetCam(); }).at(150, -580);

    Object& star = scene.image("Star", "kit/star").at(-60, 560);
    auto& places = star.add<PositionCollider>([](auto& one) { one.places = {{60, 250}, {-60, 560}}; });
    star.add<Button>().clicked += [&places] { places.SetCollider(places.object.position.x > 0); };
    scene.child("Eye").at(0, 380).image("Pupil", "injection/menu/pupil").add<LookAtObject>().target = star;

    Object& visitor = scene.child("Visitor").at(200, 150);
    auto& visitors = visitor.add<CharacterAnimator>();
    for (const char* who : {"boy", "girl", "grandpa"}) {
        visitors.characters.push_back(visitor.image(who, std::string("patients/") + who + "/portrait"));
        visitors.characters.back()->get<Image>().takesHits = true;
    }
    visitors.SetCharacter(0);

    Object& talker = addPatient(scene, "boy").object.at(-220, 60).scaled(0.4f);
    talker.image("TalkingMouth", "patients/boy/mouth-open").add<speakAnimScript>();
    Object& alarm = scene.image("Alarm", "kit/alarm").hidden();
    alarm.add<slowDownAnim>();

    Object& gauge = scene.image("Gauge", "check-up/gauge").at(-200, -250);
    Object& pump = scene.image("Pump", "check-up/pump").at(100, -200);
    pump.add<CountingPump>([&](CountingPump& one) {
        one.needle = gauge.image("Needle", "check-up/gauge-needle").turned(180);
        one.done += [&alarm] { alarm.show(); };
    });
    furnishRoom(scene);
});
} // namespace Injection
