// Things that fit themselves to the screen, however much of it the camera sees. The key R does it anew.
#include "kit/kit.h"
#include "modes/hair_transplant/department.h"

namespace HairTransplant {
namespace {
class FitsScreen : public Behaviour {
public:
    void firstFrame() override { fit(); }
    void everyFrame() override {
        if (pointer().developerKey(Key::R)) fit();
    }

protected:
    virtual void fit() = 0;
    static Vec2 seen() { // canvas units
        float height = game().scene->viewHeight / canvasUnit;
        return {height * canvasWidth / canvasHeight, height};
    }
};

// Holds an object at a corner, an edge or the centre.
class MySetAnchor : public FitsScreen {
public:
    enum MyAnchorPoint { LeftBottom, RightBottom, TopLeft, TopRight, CenterBottom, CenterTop, CenterLeft, CenterRight, Center };
    MyAnchorPoint MyAnchorPoint_ = LeftBottom;

    Vec2 place() const {
        static constexpr Vec2 places[]{{0, 0}, {1, 0}, {0, 1}, {1, 1}, {0.5f, 0}, {0.5f, 1}, {0, 0.5f}, {1, 0.5f}, {0.5f, 0.5f}};
        return places[MyAnchorPoint_] - Vec2{0.5f, 0.5f};
    }

private:
    void fit() override { object.setWorldPosition(place() * seen() * canvasUnit); }
};

// As wide as the screen, and as high as that makes it.
class ScaleWidthToScreenWidth : public FitsScreen {
    void fit() override { object.scaled(seen().x / object.get<Image>().size.x); }
};

// Fills the screen.
class BgScaleToScreenSize : public FitsScreen {
    void fit() override { object.scale = seen() / object.get<Image>().size; }
};
} // namespace

// Each star goes when it is tapped, and the last one leaves the words behind.
const SceneEntry screenFitting("ScreenFitting_Hair", [](Scene& scene) {
    scene.viewHeight = worldHeight * 0.7f;
    scene.image("Background", "kit/panel").add<BgScaleToScreenSize>();
    scene.image("Bar", "kit/tray").add<ScaleWidthToScreenWidth>();
    Object& words = addText(scene, "Words", "It fits!", 60, {300, 80}).at(0, 120).hidden();
    static Static<int> left;
    left = 9;
    for (int point = 0; point < 9; point++) {
        auto& corner = scene.child("Corner").add<MySetAnchor>();
        corner.MyAnchorPoint_ = MySetAnchor::MyAnchorPoint(point);
        Object& star = corner.object.image("Star" + std::to_string(point), "kit/star").at(corner.place() * -130); // beside it
        star.add<Button>().clicked += [&star, &words] {
            star.hide();
            words.show(--left == 0);
        };
    }
});
} // namespace HairTransplant
