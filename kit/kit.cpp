/*
 * Builds widgets and effects from plain scene objects: a parent gets a named child, pictures,
 * words and behaviours are hung below it, and the caller receives a reference to tune or animate.
 * Popups, the loading panel and the bursts are made hidden, so building them and showing them are
 * separate steps. The names given to children matter, because later code finds parts by them. The
 * message routine at the end ties the pieces together: it builds a popup, adds its words and
 * button, opens it and waits until it is gone.
 */
#include "kit.h"
#include "sounds.h"
#include "decorations.h"
#include "effects.h"
#include "hand.h"

Object& addBackground(Scene& scene, const Picture& picture) {
    return scene.image("Background", picture).scaled(1.004f); // its soft edges lie outside
}

Object& addText(Object& parent, const std::string& name, const std::string& words, float letters, Vec2 room, Colour colour) {
    Object& made = parent.text(name, words, letters, colour);
    made.get<Text>().size = room;
    return made;
}

// Letters and their box follow the picture's size: on a button 100 high the letters are 42, in a
// box 70 high and 84% of the width.
Object& addButton(Object& parent, const std::string& name, const Picture& picture, const std::string& label, Action action) {
    Object& button = parent.image(name, picture);
    button.add<Button>().clicked += std::move(action);
    Vec2 size = button.get<Image>().size;
    Object& text = addText(button, "Label", label, size.y * 0.42f, {size.x * 0.84f, size.y * 0.7f}, white).at(0, 4);
    text.get<Text>().shadow = {0, 0, 0, 0.25f};
    return button;
}

Object& addRoundButton(Object& parent, const std::string& name, const std::string& colour, const std::string& icon,
                       Action action) {
    Object& button = parent.image(name, "kit/round-" + colour);
    button.add<Button>().clicked += std::move(action);
    button.image("Icon", "kit/" + icon).at(0, 3).scaled(0.8f);
    return button;
}

// The spacing comes from where the first and last stand at the call, shown or not, so the row
// needs two or more entries with its ends at their proper places. Each hidden one shifts the start
// by half a gap: of five at -200 to 200 with two hidden, the count starts at 1, and the other
// three land at -100, 0 and 100.
void closeGaps(const std::vector<Ref<Object>>& row) {
    const Vec2 first = row.front()->position, gap = (row.back()->position - first) / float(row.size() - 1);
    float place = float(std::ranges::count(row, false, &Object::shown)) / 2;
    for (auto& one : row)
        if (one->shown()) one->at(first + gap * place++);
}

static void darken(Object& object, float alpha) {
    object.plain({0, 0, 0, alpha}, {canvasWidth + 4, canvasHeight + 4}).get<Image>().stopsPresses = true;
}

Popup addPopup(Object& parent, const std::string& name, const Picture& picture, const std::string& title, Popup::Panel kind) {
    Object& popup = parent.child(name);
    darken(popup.child("Dark"), 0.45f);
    // The comparison serves as the scale: 0 for one that grows, which stays invisible until
    // openPopup, and 1 for one that stands.
    Object& panel = popup.image("Panel", picture).scaled(kind == Popup::Stands);
    Image& image = panel.get<Image>();
    image.stopsPresses = true;
    // On a panel 600 high the title's middle lies at 195, so its box of 130 ends 40 below the
    // upper edge.
    if (!title.empty()) addText(panel, "Title", title, 50, {image.size.x - 90, 130}).at(0, image.size.y / 2 - 105);
    takeBackKey(popup); // nothing is asked above it
    popup.hide();
    return {popup, panel};
}

// Finds the panel by its name, so it works on what addPopup built. OutBack carries it a little
// past full size before it settles.
void openPopup(Object& whole, float seconds) { whole.show()["Panel"].grow(1).in(seconds).ease(Ease::OutBack); }

Bar addBar(Object& parent, const std::string& name, Vec2 place) {
    Object& frame = parent.image(name, "kit/bar-frame").at(place);
    Image& filling = frame.image("Fill", "kit/bar-fill").get<Image>();
    filling.fill = 0;
    return {frame, filling};
}

// The dark layer is made first, so that the ride and the words are drawn over it.
Object& addLoadingPanel(Object& parent, const std::string& name) {
    Object& panel = parent.child(name);
    darken(panel.child("Dark"), 0.88f);
    addRide(panel);
    addHoppingWords(panel, "Words", "Loading...", 56, white).object.at(0, -125);
    panel.hide();
    return panel;
}

// Hiding at the end is set before the caller's settings, and makes the object ready to be shown
// again for another burst.
static Object& burst(Object& parent, const std::string& name, const std::function<void(Particles&)>& configure) {
    Object& made = parent.child(name);
    made.add<Particles>([&](Particles& particles) {
        particles.hidesWhenDone = true;
        configure(particles);
    });
    made.hide();
    return made;
}

Object& addSparkle(Object& parent, const std::string& name) {
    return burst(parent, name, [](Particles& p) {
        p.pictures = {"kit/spark", "kit/star"};
        p.burst = 16, p.life = 0.7f, p.speed = 380, p.spin = 200, p.particleSize = 0.5f, p.endSize = 0.1f;
    });
}

Object& addConfetti(Object& parent, const std::string& name) {
    return burst(parent, name, [](Particles& p) {
        p.pictures = {"kit/confetti-1", "kit/confetti-2", "kit/confetti-3", "kit/confetti-4"};
        // The pull works against the upward shot: a piece going straight up at 1100 turns after
        // about 0.85 seconds and falls for the rest of its 2.2.
        p.burst = 70, p.life = 2.2f, p.speed = 1100, p.direction = 90, p.spread = 110, p.pull = {0, -1300};
        p.spin = 400, p.endSize = 0.8f;
    });
}

Object& addPurse(Object& parent, const std::string& name, const Picture& coin) {
    Object& purse = parent.image(name, "kit/coin-bar");
    purse.image("Coin", coin).at(-85, 0);
    addText(purse, "Coins", "0", 42, {130, 60}, white).at(20, 0);
    return purse;
}

// Both places are in the parent's units. With a count of 0 nothing flies and `arrived` is not
// called.
void flyCoins(Object& parent, Vec2 from, Vec2 purse, int count, const Action& arrived, const Picture& picture) {
    for (int i = 0; i < count; i++) {
        Object& coin = spawn(parent, "FlyingCoin", [&](Object& made) {
            made.picture(picture).at(from + Vec2{randomFloat(-130, 130), randomFloat(-70, 70)}).scaled(0);
        });
        // Coins start 0.1 seconds apart, and each sets off 0.2 after its start, before it has
        // quite finished growing. It arrives 0.65 after its start, so the last of five lands at
        // 1.05.
        float start = float(i) * 0.1f;
        coin.grow(1.1f).after(start).in(0.25f).ease(Ease::OutBack);
        // The closure keeps its own copy of `arrived`, as the caller's may be gone by the time a
        // coin lands.
        coin.move(purse).after(start + 0.2f).in(0.45f).ease(Ease::InQuad).then([coin = Ref(coin), arrived] {
            arrived();
            coin->destroy();
        });
    }
}

// Reaches the images that are below the object now; one added later is not cut by the window.
void seenThrough(const Object& top, Collider& window) {
    window.enabled = false; // it touches nobody
    for (Behaviour* one : behavioursBelow(top))
        if (auto* image = dynamic_cast<Image*>(one)) image->window = window;
}

// Takes the scale at the call as the resting size, so scale the object first: from 0.5, a size of
// 1.08 pulses up to 0.54.
ScaleTween& addPulse(Object& object, float size, float seconds) {
    return object.add<ScaleTween>([&](ScaleTween& pulse) {
        pulse.from = object.scale;
        pulse.to = object.scale * size;
        pulse.duration = seconds;
        pulse.style = Loop::PingPong;
        pulse.ease = Ease::InOutSine;
    });
}

// The time is for one whole swing, from one side to the other, which is twice the given degrees.
RotationTween& addRocking(Object& object, float degrees, float seconds) {
    return object.add<RotationTween>([&](RotationTween& rocking) {
        rocking.from = {-degrees, 0}, rocking.to = {degrees, 0}, rocking.duration = seconds;
        rocking.style = Loop::PingPong, rocking.ease = Ease::InOutSine;
    });
}

Object& openCloseUp(const std::string& name, const Picture& picture) {
    Scene& scene = *game().scene;
    Object& closeUp = scene.image(name, picture);
    // Presses are stopped from the start, even while the picture is still fading in.
    closeUp.get<Image>().stopsPresses = true;
    closeUp.get<Image>().size += Vec2{4, 4}; // no edge of what it covers is seen
    closeUp.alpha = 0;
    closeUp.dissolve(1).in(0.4f);
    // The new picture lies on top of the scene, so these two are raised over it again. A scene may
    // lack either; just its direct children are searched.
    for (const char* stays : {"Settings", "Portrait"}) {
        auto part = std::ranges::find(scene.children, stays, [](auto& child) { return child->name; });
        if (part != scene.children.end()) (*part)->toFront();
    }
    return closeUp;
}

// It goes on covering what is below until the fade ends, and only then is destroyed.
void closeCloseUp(const Ref<Object>& closeUp) {
    closeUp->dissolve(0).in(0.3f).then([closeUp] {
        if (closeUp) closeUp->destroy(); // the button may have been pressed twice
    });
}

// The message is taken by value, so the routine keeps it while it waits.
Routine tell(Message message) {
    Popup popup = addPopup(game().overlay(Layer::Messages), message.name, message.panel, message.title);
    Object& panel = popup.panel;
    Vec2 size = panel.get<Image>().size;
    addText(panel, "Words", message.words, 42, {size.x - 110, size.y / 3})
        .at(0, size.y * (message.title.empty() ? 0.14f : 0.03f));
    // Runs before the button is made, so the button lies over whatever is added here.
    if (message.more) message.more(panel);
    Ref<Object> open = popup.whole;
    Object& ok = addButton(panel, message.name + "Ok", "kit/button-green", message.label, [open] { open->destroy(); });
    // From now on Back does what the button does, where the popup by itself would have ignored it.
    takeBackKey(ok.at(0, 82 - size.y / 2));
    playSound("popup-woosh");
    openPopup(*open);
    // Held in a local so that it lasts as long as the wait. Destroying the popup empties `open`,
    // which ends the loop, whoever destroyed it.
    Hand::Press press({ok}, Hand::Press::Once, {.quiet = true});
    while (open) co_await nextStep();
}
