/*
 * Sways a patient's head and changes his face. The swaying routine turns the neck alone, which
 * serves as a pivot; late in each frame that turn is handed on to the layers of the head, so
 * whatever turns the neck turns them too. A new face first ends the trembling.
 */
#include "expression.h"
#include "kit/kit.h"

namespace Dentist {
void FaceRotation::created() { neck = object.child("Neck").at(object.get<Patient>().point("mouth") + Vec2{0, -95}); }

// All layers but the body turn around the neck.
void FaceRotation::lateFrame() {
    Vec2 middle = neck->position;
    Transform turned = Transform::of({}, neck->rotation, {1, 1});
    for (auto& layer : object.children) {
        if (layer->name == "body" || layer.get() == neck.get()) continue;
        layer->rotation = neck->rotation;
        // Keeps the neck in place: a point p of the layer lands at turned * p + middle - turned *
        // middle, which is middle again for p = middle. Upright, the position comes out as 0.
        layer->position = middle - turned * middle;
    }
}

void FaceRotation::StartFaceAnim() {
    stop<&FaceRotation::FaceRotationE>();
    start<&FaceRotation::FaceRotationE>();
}

void FaceRotation::StopFaceAnim() {
    stop<&FaceRotation::FaceRotationE>();
    neck->turn(0).in(0.5f).ease(Ease::Linear);
}

Routine FaceRotation::FaceRotationE() {
    while (true) {
        neck->turn(10).in(1).ease(Ease::InOutSine);
        co_await seconds(1);
        neck->turn(-10).in(2).ease(Ease::InOutSine);
        co_await seconds(2);
        neck->turn(0).in(1).ease(Ease::InOutSine);
        co_await seconds(float(randomInt(1, 4)));
    }
}

void SetExpression::created() {
    tweenBase_ = addPulse(object, 1.015f, 0.05f);
    tweenBase_->enabled = false;
    faceRotation_ = object.look<FaceRotation>();
}

void SetExpression::feel(Patient::Face face) {
    tweenBase_->disable();
    // The pulse can be caught half-way, so the size goes back to where it starts.
    object.scale = tweenBase_->from;
    object.get<Patient>().feel(face);
}
} // namespace Dentist
