// What the finger reaches, and who hears of it.
#include "engine/widgets.h"
#include "stage.h"

// Turns the two overridable calls into events, so that a test can listen to entering and leaving
// in the same way as to the other six.
class Felt : public Touchable {
public:
    Event onEnter, onLeave;
    void fingerEntered() override { onEnter(); }
    void fingerLeft() override { onLeave(); }
};

class Finger : public Stage {
protected:
    // A picture that notes what the finger does to it.
    Object& thing(Object& parent, const std::string& name, Vec2 place = {}, Vec2 size = {100, 100}) {
        // The picture lies around its place, so with the usual size it reaches 50 to each side: a
        // finger at 20 is still on it, one at 300 is not.
        Object& made = parent.child(name).at(place).plain(white, size);
        listen(made);
        return made;
    }
    void listen(Object& object) {
        auto& touchable = object.add<Felt>();
        const std::pair<Event*, const char*> events[] = {{&touchable.onPress, "press"}, {&touchable.onRelease, "release"},
                                                         {&touchable.onTap, "tap"},     {&touchable.onDragStart, "dragStart"},
                                                         {&touchable.onDrag, "drag"},   {&touchable.onDragEnd, "dragEnd"},
                                                         {&touchable.onEnter, "enter"}, {&touchable.onLeave, "leave"}};
        // Both texts are copied into the listener, which lives on after this function and its
        // table are gone.
        for (auto [event, what] : events) *event += [name = object.name, what = std::string(what)] { note(name + " " + what); };
    }
    void finger(Vec2 at, bool down = true) {
        // Feeding only queues the event, and the step makes it heard.
        run.pointer.feed(at, down);
        step();
    }
    void tap(Vec2 at) { finger(at), finger(at, false); }
};

// A finger that moves by 4 still taps, one that moves by 20 drags, and a drag ends without a tap.
TEST_F(Finger, TapsAndDragsAreToldApart) {
    thing(scene(), "Cup");
    tap({10, 10});
    EXPECT_EQ(told(), "Cup press, Cup enter, Cup release, Cup tap, Cup leave");
    finger({0, 0}), finger({4, 0}), finger({4, 0}, false); // not quite still
    EXPECT_EQ(told(), "Cup press, Cup enter, Cup release, Cup tap, Cup leave");
    // The step without movement brings no drag. The three that are heard belong to 20, 300 and
    // 310, and the last comes from the movement in the lifting itself, which pushes the release
    // into the next step.
    finger({0, 0}), finger({20, 0}), step(), finger({300, 0}), finger({310, 0}, false);
    EXPECT_EQ(told(), "Cup press, Cup enter, Cup dragStart, Cup drag, Cup leave, Cup drag, Cup drag");
    step();
    EXPECT_EQ(told(), "Cup release, Cup dragEnd") << "one step after the last movement";
    finger({500, 0}, false), finger({0, 0}, false);
    EXPECT_EQ(told(), "") << "a finger does not hover";
}

// With a collider and no picture, the drag starts together with the press and is told in each
// step, even while the finger rests. Three steps down give three drags, and lifting still counts
// as a tap.
TEST_F(Finger, ThroughAColliderADragComesInEveryStep) {
    listen(scene().child("Plunger").circle(50));
    finger({0, 0}), step(2);
    finger({0, 0}, false);
    EXPECT_EQ(told(), "Plunger press, Plunger enter, Plunger dragStart, Plunger drag, Plunger drag, Plunger drag, "
                      "Plunger release, Plunger tap, Plunger dragEnd, Plunger leave");
}

TEST_F(Finger, TheTopmostGetsIt) {
    Object& low = thing(scene(), "Low");
    thing(scene(), "High");
    // Asks what lies under a point without pressing, so no handler is told anything.
    auto hit = [&](Vec2 at = {}) {
        Ref<Object> object = run.pointer.hitAt(at).object;
        return object ? object->name : "";
    };
    EXPECT_EQ(hit(), "High");
    low.get<Image>().order = 1;
    EXPECT_EQ(hit(), "Low") << "drawn above it";
    scene().child("Deaf").plain(white, {500, 500}); // an effect lets it through
    EXPECT_EQ(hit(), "Low");
    // It reaches from -150 to 750 and so covers the middle. It has no handler, but it keeps
    // presses from whatever lies below, which is why the tap further down is heard by nobody.
    scene().child("Dark").at(300, 0).plain(black, {900, 900}).get<Image>().stopsPresses = true;
    EXPECT_EQ(hit(), "Low") << "the order counts more than the tree";
    low.get<Image>().order = 0;
    EXPECT_EQ(hit(), "Dark");
    tap({0, 0});
    EXPECT_EQ(told(), "");
    scene()["Dark"].scaled(0);
    // A disabled handler is passed over and lets the finger through to the next picture.
    scene()["High"].get<Touchable>().disable();
    EXPECT_EQ(hit(), "Low");

    Object& window = scene().child("Window");
    // The frame shows 30 to each side while its content reaches 50, so at 40 the content is there
    // but cut off.
    window.add<Frame>().size = {60, 60};
    thing(window, "Content");
    EXPECT_EQ(hit(), "Content");
    EXPECT_EQ(hit({40, 0}), "Low") << "cut off there";

    thing(run.canvas(Layer::Loading), "Kept", {0, 0}, {10, 10});
    EXPECT_EQ(hit(), "Kept");
    // The scene slides 100 to the left on the screen, while the game's own canvas ignores the
    // camera. The content's middle is now at -100, and y = 20 is still inside the frame.
    scene().camera.position = {100 * canvasUnit, 0};
    EXPECT_EQ(hit(), "Kept");
    EXPECT_EQ(hit({-100, 20}), "Content");
    run.canvas(Layer::Loading)["Kept"].destroy();
}

// Press, tap and click go to the nearest handler above the picture that was hit, here from the
// icon to the button. Entering and leaving are heard by the list around it as well.
TEST_F(Finger, TheNearestHandlerUpwardsHears) {
    Object& list = thing(scene(), "List", {}, {400, 400});
    auto& button = list.child("Button").plain(white, {80, 80}).add<Button>();
    button.clicked += [] { note("clicked"); };
    button.object.child("Icon").plain(white, {20, 20});
    tap({0, 0});
    EXPECT_EQ(told(), "List enter, clicked, List leave");
    finger({0, 0});
    EXPECT_LT(button.object.scale.x, 1);
    // The button takes no drags, so the movement goes on up to the list. From then on the press is
    // lost to the button, and lifting the finger over it again does not click.
    finger({0, 90});
    EXPECT_EQ(button.object.scale.x, 1) << "the list is pulled, the button let go of";
    finger({0, 0}), finger({0, 0}, false);
    EXPECT_EQ(told(), "List enter, List dragStart, List drag, List drag, List dragEnd, List leave");
    button.interactable = false;
    tap({0, 0});
    EXPECT_EQ(told(), "List enter, List leave") << "it lets nothing through";
}

TEST_F(Finger, PicturesOnAnotherObjectAreOnlyToBeLookedAt) {
    thing(scene(), "Cup");
    Object& card = thing(scene(), "Card", {300, 0});
    // Its 800 around x = 300 reach from -100 to 700, and so over the cup at 0.
    Object& ribbon = card.child("Ribbon").plain(white, {800, 60}); // it reaches over the cup
    tap({0, 0});
    EXPECT_EQ(told(), "Cup press, Cup enter, Cup release, Cup tap, Cup leave");
    // Now a hit on the ribbon counts, and goes to the handler of its parent, the card.
    ribbon.get<Image>().takesHits = true;
    tap({0, 0});
    EXPECT_EQ(told(), "Card press, Card enter, Card release, Card tap, Card leave");
}

// Once begun, a drag belongs to its object even when the picture is off or the parent has changed.
// Entering and leaving go on following what lies under the finger, so the target is entered
// without being pressed.
TEST_F(Finger, ADragStaysWithItsObject) {
    Object& tool = thing(scene(), "Tool");
    thing(scene(), "Target", {200, 0});
    Object& layer = scene().child("Layer");
    finger({0, 0}), finger({20, 0});
    tool.get<Image>().disable();
    tool.moveTo(layer);
    told();
    finger({200, 0});
    EXPECT_EQ(told(), "Tool leave, Target enter, Tool drag");
    finger({200, 0}, false);
    EXPECT_EQ(told(), "Tool release, Tool dragEnd, Target leave");

    tool.get<Image>().enable();
    finger({0, 0}), finger({20, 0});
    tool.hide();
    // Drops whatever was told up to the hiding, since only what follows it counts here.
    told();
    finger({300, 300}), finger({300, 300}, false);
    EXPECT_EQ(told(), "") << "a hidden one hears nothing more";
}

TEST_F(Finger, WhatItHolds) {
    Object& tool = scene().child("Tool").at(50, 50);
    tool.move({300, 300}).in(1);
    finger({0, 0});
    // Taking hold ends a movement under way. Otherwise the flight to 300 would go on pulling at
    // the object.
    run.pointer.take(tool);
    Vec2 taken = tool.position;
    step(100);
    EXPECT_EQ(tool.position, taken) << "its flight has ended";
    finger({399, 0});
    // Put past the edge by hand, it is brought back from 450 to 400 when the finger lifts.
    tool.at(450, 0);
    finger({399, 0}, false);
    EXPECT_FALSE(run.pointer.carried);
    EXPECT_NEAR(tool.position.x, 400, 0.01f) << "what stays there must be within reach";
}

TEST_F(Finger, LosingTheFocusLetsGoWithoutATap) {
    thing(scene(), "Cup");
    finger({0, 0});
    // The release is told within this call and does not wait for a step.
    run.pointer.end();
    EXPECT_EQ(told(), "Cup press, Cup enter, Cup release, Cup leave");
    step(3);
    EXPECT_FALSE(run.pointer.down);
}

TEST_F(Finger, QuickEventsAreNotLost) {
    thing(scene(), "Cup");
    thing(scene(), "Plate", {200, 0});
    // All four finger events are fed before the first step. They must come out one after the
    // other, as a press and a lift merged into one step would lose the tap.
    for (Vec2 at : {Vec2{0, 0}, {200, 0}}) run.pointer.feed(at, true), run.pointer.feed(at, false);
    run.pointer.feedKey(Key::Back, true), run.pointer.feedKey(Key::Back, false);
    step();
    // The lifting of the key has been fed too, but it must not swallow the press: for this step
    // the key still counts as down.
    EXPECT_TRUE(run.pointer.keyDown(Key::Back));
    step(6);
    EXPECT_FALSE(run.pointer.keyDown(Key::Back));
    EXPECT_EQ(told(), "Cup press, Cup enter, Cup release, Cup tap, Cup leave, "
                      "Plate press, Plate enter, Plate release, Plate tap, Plate leave");
}
