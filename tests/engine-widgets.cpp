// Buttons, sliders, lists, particles and sources of sound.
#include "engine/particles.h"
#include "engine/widgets.h"
#include "shell/scroll-view.h"
#include "stage.h"

// Drives the widgets through the same pointer that a finger would, and reads the results from
// their fields, the notes and the state of their objects. Each call of finger feeds one position
// and then takes one step, so a row of calls is a movement over as many frames. Sparks and sounds
// need no finger; there the tests let time pass, and hide and show the objects.
class Widgets : public Stage {
protected:
    void finger(Vec2 at, bool down = true) {
        run.pointer.feed(at, down);
        step();
    }
};

TEST_F(Widgets, AButtonReturnsToItsSizeUnlessSomethingElseChangedIt) {
    auto& button = scene().child("Button").plain(white, {100, 100}).scaled(0.5f).add<Button>();
    // Hides the button during its own click, and it must still get its size of 0.5 back.
    button.clicked += [&] { button.object.hide(); };
    finger({0, 0}), finger({0, 0}, false);
    EXPECT_FALSE(button.object.shown());
    EXPECT_EQ(button.object.scale.x, 0.5f);
    button.object.show();
    finger({0, 0});
    button.object.scaled(0); // its popup closes
    // The release must not restore the size from before the press, or the closed popup's button
    // would appear again.
    finger({0, 0}, false);
    EXPECT_EQ(button.object.scale.x, 0);
}

TEST_F(Widgets, ASliderIsPulledBetweenItsEnds) {
    Object& bar = scene().child("Bar").at(100, 0).plain(white, {200, 40});
    auto& slider = bar.add<Slider>();
    slider.bar = bar.get<Image>();
    slider.knob = scene().child("Knob");
    slider.high = 5, slider.value = 5, slider.pulls = true;
    slider.changed += [&] { note(std::to_string(int(slider.value))); };
    step();
    EXPECT_EQ(slider.knob->position.x, 200);
    // The bar covers x from 0 to 200 for values from 0 to 5, so 40 gives 1. Beyond the ends the
    // value is held, and the last pull changes nothing and is not noted.
    finger({40, 0}), finger({400, 0}), finger({-300, 0}), finger({-350, 0});
    EXPECT_EQ(told(), "1, 5, 0");
    EXPECT_EQ(slider.bar->fill, 0);
    EXPECT_EQ(slider.knob->position.x, 0);
    slider.set(9);
    EXPECT_EQ(slider.value, 5);
}

TEST_F(Widgets, AListIsPulledAndGlides) {
    for (bool sideways : {false, true}) {
        Object& list = scene().child("List").plain(white, {300, 300});
        list.add<Frame>().size = {300, 300};
        auto& view = list.add<ScrollView>();
        view.content = list.child("Content");
        view.contentSize = {900, 900};
        view.sideways = sideways;
        auto at = [&](float way) { return sideways ? Vec2{-way, 0} : Vec2{0, way}; };
        view.setPosition(1);
        finger(at(0)), finger(at(60));
        // Content of 900 in a frame of 300 leaves 600 to travel, so a pull of 60 moves the list by
        // a tenth.
        EXPECT_NEAR(view.position(), 0.9f, 1e-4f);
        finger(at(60)), pass(0.5f), finger(at(60), false), pass(0.5f);
        EXPECT_NEAR(view.position(), 0.9f, 0.02f) << "a finger that rested leaves it there";
        // Lifted while still moving, unlike above, so the list keeps its speed.
        finger(at(0)), finger(at(30)), finger(at(60)), finger(at(60), false);
        float released = view.position();
        pass(1);
        EXPECT_LT(view.position(), released - 0.1f) << "it glides on";
        // Five pulls of 280 are more than the 600 there are, and the list has to come to rest
        // exactly at its end.
        for (int i = 0; i < 5; i++) finger(at(-140)), finger(at(140)), finger(at(140), false), step();
        pass(2);
        EXPECT_EQ(view.position(), 0);
        list.destroy();
    }
}

TEST_F(Widgets, SparksHideWhenDoneAndPlayAgainWhenShown) {
    auto& sparks = scene().child("Sparks").add<Particles>([](Particles& one) {
        one.pictures = {Picture()};
        one.burst = 10, one.life = 0.5f, one.hidesWhenDone = true;
    });
    // The second round shows that being shown again is enough to start the burst anew.
    for (int i = 0; i < 2; i++) {
        step(2);
        EXPECT_TRUE(sparks.playing());
        run.timeScale = 0;
        pass(3);
        EXPECT_TRUE(sparks.object.shown()) << "they fly in game time";
        run.timeScale = 1;
        pass(1);
        EXPECT_FALSE(sparks.object.shown());
        sparks.object.show();
    }
    auto& flow = scene().child("Flow").add<Particles>([](Particles& one) {
        one.pictures = {Picture()};
        one.rate = 20, one.duration = 1, one.playsByItself = false;
    });
    step();
    EXPECT_FALSE(flow.playing());
    flow.play();
    pass(1.1f);
    // New sparks come for one second, but it counts as playing until the last one is gone.
    EXPECT_TRUE(flow.playing());
    pass(1.1f);
    EXPECT_FALSE(flow.playing());
}

TEST_F(Widgets, PauseAndStopSilenceOnlyWhatSoundsNow) {
    static const SoundInfo tune{"tune", "", 2};
    auto& source =
        scene().child("Radio").add<AudioSource>([](AudioSource& one) { one.clip.info = &tune, one.playsByItself = true; });
    EXPECT_TRUE(source.playing());
    pass(1.5f);
    source.pause();
    EXPECT_FALSE(source.playing());
    pass(1);
    source.resume();
    // Only time that sounds counts towards the 2 seconds: 1.5 before the pause and 0.4 now make
    // 1.9, and the next 0.2 go past the end.
    pass(0.4f);
    EXPECT_TRUE(source.playing());
    pass(0.2f);
    EXPECT_FALSE(source.playing());

    source.play(), source.pause(), source.play();
    EXPECT_TRUE(source.playing());
    source.object.hide();
    EXPECT_FALSE(source.playing());
    source.play();
    EXPECT_FALSE(source.playing()) << "what is hidden is silent";
    source.object.show();
    EXPECT_TRUE(source.playing());
    // Without this, showing the object would start the sound again, as it did just above.
    source.playsByItself = false;
    source.object.hide(), source.object.show();
    EXPECT_FALSE(source.playing());
}
