// Fits things to the screen, however wide or high the camera sees. The key R does it anew.
#pragma once
#include "engine/game.h"

namespace HairTransplant {
class FitsScreen : public Behaviour {
public:
    void firstFrame() override { fit(); }
    void everyFrame() override {
        if (pointer().developerKey(Key::R)) fit();
    }
    // Canvas units that are seen.
    static Vec2 seen() {
        float height = game().scene->viewHeight / canvasUnit;
        return {height * canvasWidth / canvasHeight, height};
    }

protected:
    virtual void fit() = 0;
};

// Holds an object at a corner, an edge or the centre.
class MySetAnchor : public FitsScreen {
public:
    enum MyAnchorPoint { LeftBottom, RightBottom, TopLeft, TopRight, CenterBottom, CenterTop, CenterLeft, CenterRight, Center };
    MyAnchorPoint MyAnchorPoint_ = LeftBottom;

    void SetAnchor() {
        static constexpr Vec2 places[]{{0, 0}, {1, 0}, {0, 1}, {1, 1}, {0.5f, 0}, {0.5f, 1}, {0, 0.5f}, {1, 0.5f}, {0.5f, 0.5f}};
        object.setWorldPosition((places[MyAnchorPoint_] - Vec2{0.5f, 0.5f}) * seen() * canvasUnit);
    }

protected:
    void fit() override { SetAnchor(); }
};

// As wide as the screen, and as high as that makes it.
class ScaleWidthToScreenWidth : public FitsScreen {
protected:
    void fit() override {
        if (auto* image = object.look<Image>(); image && image->size.x > 0) object.scaled(seen().x / image->size.x);
    }
};

// Fills the screen.
class BgScaleToScreenSize : public FitsScreen {
protected:
    void fit() override {
        if (auto* image = object.look<Image>(); image && image->size.x > 0) object.scale = seen() / image->size;
    }
};
} // namespace HairTransplant
