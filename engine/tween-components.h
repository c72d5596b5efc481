#pragma once
#include "object.h"
class ScaleTween : public Behaviour { public: Vec2 from, to; float duration = 1; Loop style = Loop::Once; Ease ease = Ease::Linear; };
