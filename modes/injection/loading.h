// The department's loading panel: a bar that fills, and three dots that begin to dance one after the other.
#pragma once
#include "engine/tween-components.h"

namespace Injection_Module {
class LoadingScript : public Behaviour {
public:
    Ref<Image> BarImage;
    std::vector<Ref<ScaleTween>> circleAnimators;

    void firstFrame() override;
    void deactivated() override { fillingSound(false); }
    void FillAmountFunction();
    Routine dots();

private:
    void fillingSound(bool on);
};

LoadingScript& addLoadingBar(Object& parent, Vec2 place);
Object& addLoading(); // a panel with the bar, over the whole scene; hidden
} // namespace Injection_Module
