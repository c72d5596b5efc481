#include "germs.h"
#include "kit/kit.h"
#include "kit/sounds.h"
#include "leg-steps.h"

namespace FootSurgery_Module {
void GermActor::firstFrame() {
    start<&GermActor::live>();
    if (!sound.empty()) loopSound(sound, true);
}

void GermActor::StopAnimation() {
    if (!sound.empty()) stopSound(sound);
    object.stopTweens();
    stopRoutines();
    disable();
}

static GermActor::Stride walk(Vec2 to, float time, float wait) { return {false, to, time, wait}; }
static GermActor::Stride turn(float degrees, float time, float wait) { return {true, {degrees, 0}, time, wait}; }

Routine GermActor::goRound(Vec2 from, std::vector<Stride> way) {
    for (;;)
        for (auto& [turns, to, time, wait] : way) {
            (turns ? object.turn(to.x) : object.move(from + to)).in(time).ease(Ease::Linear);
            co_await seconds(wait);
        }
}

Routine AntAnimationScript::live() {
    return goRound({-115, -20}, {walk({139, -106}, 4, 4), turn(-120, 0, 0), walk({205, -147}, 2, 2), turn(-165, 0.5f, 0.5f),
                                 walk({212, -164}, 0.5f, 3), turn(-220, 0.5f, 0.5f), walk({100, -300}, 3, 3), turn(-11, 0.5f, 2.5f)});
}
Routine LobsterAnimationScript::live() {
    return goRound({-125, 110}, {walk({130, -65}, 4.5f, 4.5f), turn(-260, 0.5f, 3), turn(-360, 0.5f, 0.5f), walk({130, 80}, 3, 3),
                                 turn(-480, 0.5f, 0.5f), walk({250, 35}, 3, 3), turn(-230, 0.5f, 3)});
}
void LobsterAnimationScript::StopAnimation() {
    GermActor::StopAnimation();
    object.get<Image>().disable();
}

Routine EarthWormAnimationScript::live() {
    object.grow(1.1f).in(0.5f).ease(Ease::Linear).loop(Loop::PingPong);
    co_await seconds(0.5f);
}
void EarthWormAnimationScript::StopAnimation() {
    GermActor::StopAnimation();
    object.get<Image>().disable();
}

Routine GermsAnimationScript_Velmarro::live() {
    while (!ways.empty())
        for (auto& way : ways) {
            co_await seconds(way.wait);
            object.move(way.to).in(way.time).ease(Ease::OutBack);
        }
}

void GermsKillController::KillGerm() {
    playSound("dentist/killing-germs");
    tell(Ref<Object>(object), &GermActor::StopAnimation);
    object.fade(0).in(0.1f);
    Object& bubble = object.parent->image("Bubble", troubles + "bubble-home").at(object.position).scaled(0.3f);
    bubble.image("Passenger", object.get<Image>().picture).scaled(0.9f).toBack();
    letThrough(bubble);
    bubble.grow(1).in(0.4f).ease(Ease::OutBack);
    bubble.moveY(canvasHeight).after(0.5f).in(2).ease(Ease::InQuad);
    bubble.moveX(bubble.position.x + 60).after(0.5f).in(0.7f).ease(Ease::InOutSine).loop(Loop::PingPong);
    Object& splash = *GO_GermSplashImage;
    splash.moveTo(*object.parent);
    splash.turned(0).show().scaled(0);
    splash.grow(1).in(0.5f).ease(Ease::OutBack);
}

Object& addGerm(Object& leg, const std::string& name, const Picture& picture, Vec2 place) {
    Object& germ = leg.image(name, picture).at(place);
    Object& splash = germ.image(name + "Splash", troubles + "splash").hidden();
    germ.add<GermsKillController>([&](GermsKillController& end) { end.GO_GermSplashImage = splash; });
    return germ;
}
} // namespace FootSurgery_Module
