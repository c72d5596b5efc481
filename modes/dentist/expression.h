// How the dentist's patients live: their faces, a head that sways while it waits, and what blinks and smiles on the wall.
#pragma once
#include "engine/tween-components.h"
#include "kit/patient.h"

namespace Dentist {
// The head of a patient sways.
class FaceRotation : public Behaviour {
public:
    void created() override;
    void firstFrame() override { StartFaceAnim(); }
    void lateFrame() override;
    void StartFaceAnim();
    void StopFaceAnim(); // and is upright

private:
    Routine FaceRotationE();
    Ref<Object> neck;
};

// One face at a time, on a patient.
class SetExpression : public Behaviour {
public:
    Ref<ScaleTween> tweenBase_; // he trembles
    Ref<FaceRotation> faceRotation_;

    void created() override;
    void Happy() { feel(Patient::Happy); }
    void Normal() { feel(Patient::Calm); }
    void Simple() { feel(Patient::Brave); }
    void Pain() {
        feel(Patient::Pain);
        later<&SetExpression::Happy>(4);
    }
    void PainExtreme() {
        feel(Patient::Pain);
        tweenBase_->enable();
    }
    void StartFace() { faceRotation_->StartFaceAnim(); }
    void StopFace() { faceRotation_->StopFaceAnim(); }

private:
    void feel(Patient::Face face);
};
} // namespace Dentist
