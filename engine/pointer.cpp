/*
 * Turns a queue of finger samples and key changes into steps, and tells behaviours what happened
 * to them. run() takes what belongs to one step and calls press(), move() or release(), which ask
 * hitAt() what lies under the finger and listener() who answers for it. hitAt() reads two flat
 * lists, which list() rebuilds from the object tree after changed(). What press() finds stays in
 * `pressed` and `dragged` until the release, whatever the finger passes over meanwhile.
 */
#include "pointer.h"
#include "game.h"
#include "picture.h"

constexpr float dragThreshold = 6; // canvas units

// The scene's camera may have moved; what is kept is always seen plainly.
Vec2 Pointer::worldPosition() const { return game().scene->worldAt(position); }

constexpr unsigned byFinger = Behaviour::Press | Behaviour::Drag | Behaviour::Enter;

// `from` itself is asked first, and a null `from` gives null. One shared bit in `kind` is enough,
// so byFinger finds whoever hears a press, a drag or an entering. A disabled behaviour doesn't
// count, and the search goes on to the parent.
Object* listener(Object* from, unsigned kind) {
    for (Object* at = from; at; at = at->parent)
        for (auto& behaviour : at->behaviours)
            if (behaviour->hears & kind && behaviour->enabled && !behaviour->gone()) return at;
    return nullptr;
}

// What is drawn last comes first: the children before their parent.
void Pointer::list(Object& object, Object& root, bool heard, int frame) {
    // This comes before the children, so an object out of the scene takes all that hangs under it
    // off the list.
    if (!object.inScene() || object.gone()) return;
    unsigned kinds = 0;
    for (auto& one : object.behaviours) {
        kinds |= one->hears;
        heard = heard || (one->hears & byFinger && one->enabled && !one->gone());
    }
    // The frame goes in before the children are listed, so that they and the object's own graphic
    // carry its index. It is an index, not a pointer, because `frames` may move as it grows.
    if (kinds & Behaviour::IsFrame) frames.push_back({&object, frame}), frame = int(frames.size()) - 1;
    for (size_t i = object.children.size(); i-- > 0;) list(*object.children[i], root, heard, frame);
    if (kinds & (Behaviour::IsGraphic | Behaviour::IsCollider)) present.push_back({&object, &root, heard, frame});
}

// Graphics are asked before colliders. On an object with a graphic, a collider counts only if it
// `takesHits`. `order` is that of the object's last graphic.
static bool takesPress(Object& object, bool heard, Vec2 world, int& order, bool& throughCollider) {
    bool drawn = false;
    for (auto& one : object.behaviours)
        if (one->hears & Behaviour::IsGraphic) {
            auto& graphic = static_cast<const Graphic&>(*one);
            drawn = true, order = graphic.order;
            if (!graphic.enabled || !(graphic.stopsPresses || heard) || !covers(graphic, world)) continue;
            if (graphic.stopsPresses || graphic.takesHits || listener(&object, byFinger) == &object) return true;
        }
    for (auto& one : object.behaviours)
        if (heard && one->hears & Behaviour::IsCollider) {
            auto& collider = static_cast<const Collider&>(*one);
            if (collider.enabled && (collider.takesHits || !drawn) && covers(collider, world)) return throughCollider = true;
        }
    return false;
}

// One enabled frame that doesn't cover the point is enough, however far out it is; -1 ends the way
// outwards.
bool Pointer::cutOff(int frame, Vec2 world) const {
    for (; frame >= 0; frame = frames[size_t(frame)].outer)
        for (auto& one : frames[size_t(frame)].object->behaviours)
            if (one->hears & Behaviour::IsFrame && one->enabled && !covers(static_cast<const Frame&>(*one), world)) return true;
    return false;
}

Pointer::Hit Pointer::hitAt(Vec2 point, const Object* except) {
    if (std::exchange(listIsOld, false)) {
        present.clear(), frames.clear();
        auto roots = game().roots();
        for (size_t i = roots.size(); i-- > 0;) list(*roots[i], *roots[i], false, -1);
    }
    const Scene& scene = *game().scene;
    Vec2 inScene = scene.worldAt(point), onCanvas = point * canvasUnit;
    Hit found;
    int height = 0;
    const Object* canvas = nullptr;
    for (auto& one : present) {
        if (one.root != canvas && found.object) break; // those below it are covered
        canvas = one.root;
        Vec2 world = canvas == scene.parent ? inScene : onCanvas;
        int order = 0;
        bool throughCollider = false;
        // Within one root a later entry wins only with a higher order. With orders 0, 2 and 2 the
        // second is found: of equals, the one listed first is drawn last.
        if (takesPress(*one.object, one.heard, world, order, throughCollider) && (!found.object || order > height) &&
            !cutOff(one.frame, world) && !(except && one.object->isUnder(*except)))
            found = {*one.object, throughCollider}, height = order;
    }
    return found;
}

// The references are copied first, since a handler may change the object's behaviours or destroy
// some. Each is tested again just before its turn.
void Pointer::tellAll(const Ref<Object>& object, void (Behaviour::*handler)()) {
    if (!object || !object->inScene() || !game().runsNow(*object)) return;
    std::vector<Ref<Behaviour>> all;
    for (auto& behaviour : object->behaviours) all.push_back(behaviour.get());
    for (auto& behaviour : all)
        if (behaviour && behaviour->enabled) guarded(*behaviour, [&] { ((*behaviour).*handler)(); });
}

// Only the first insertion reaches keysFed, so a key that repeats while held counts once. One that
// is pressed and released between two steps is still seen by keyDown().
void Pointer::feedKey(Key key, bool on) {
    if (on && keysHeld.insert(key).second) keysFed.insert(key);
    if (!on) keysHeld.erase(key);
}

bool Pointer::developerKey(Key key) const { return game().developer && keyDown(key); }

void Pointer::sceneGone() {
    pressed = dragged = entered = released = carried = nullptr;
    dragging = false;
}

void Pointer::run() {
    keysDown = std::exchange(keysFed, {});
    wentDown = wentUp = false;
    Vec2 before = position;
    bool up = false;
    if (!fed.empty()) {
        Sample next = fed.front();
        position = next.position;
        // While the state stays the same, the last of the queued positions wins, and `moved` spans
        // them all.
        if (next.down == down) { // movements run together, presses and releases do not
            while (!fed.empty() && fed.front().down == down) position = fed.front().position, fed.pop_front();
        } else if (next.down) {
            // A press takes its own position as the one before, so the way to it isn't a movement.
            wentDown = true, before = position, fed.pop_front();
        } else if (position == before) { // otherwise the last movement comes first, in a step of its own
            // A release at (5, 0) after (0, 0) stays in the queue at first: this step moves there,
            // and the next finds the position unchanged and releases.
            up = true, fed.pop_front();
        }
    }
    moved = position - before;
    if (wentDown) press();
    if (up) release();
    else if (down) move();
}

void Pointer::press() {
    down = true;
    pressedAt = position;
    dragging = pulled = false;
    Hit hit = hitAt(position);
    throughCollider = hit.throughCollider;
    pressed = listener(hit.object.get(), Behaviour::Press);
    dragged = listener(hit.object.get(), Behaviour::Drag);
    tellAll(pressed, &Behaviour::pressed);
}

void Pointer::move() {
    // What is carried lies under the finger itself, so it is left out to find what is beneath it.
    Ref<Object> under = listener(hitAt(position, carried.get()).object.get(), Behaviour::Enter);
    if (under != entered) {
        tellAll(std::exchange(entered, under), &Behaviour::fingerLeft);
        tellAll(entered, &Behaviour::fingerEntered);
    }
    // Once 6 units away it stays pulled, even if the finger comes back.
    pulled |= distance(position, pressedAt) >= dragThreshold;
    if (!dragged) return;
    // The drag belongs to another object than the press, such as a list around a button. The press
    // is ended, so that the release can't tap it.
    if (pulled && pressed != dragged) swiped();
    // Through a collider the drag starts in the first step after the press, otherwise only once
    // the finger has pulled far enough.
    if (!dragging && (throughCollider || pulled)) dragging = true, tellAll(dragged, &Behaviour::dragStarted);
    if (dragging && (throughCollider || moved != Vec2{})) tellAll(dragged, &Behaviour::dragged);
}

void Pointer::swiped() { tellAll(std::exchange(pressed, nullptr), &Behaviour::released); }

void Pointer::end() {
    fed.clear();
    if (down) release(false);
}

void Pointer::release(bool mayTap) {
    down = false;
    wentUp = true;
    released = carried;
    Ref<Object> target = pressed;
    tellAll(target, &Behaviour::released);
    // A drag through a collider that stayed under 6 units can still end as a tap.
    bool wasDrag = dragging && pulled && dragged == target;
    if (mayTap && target && !wasDrag && listener(hitAt(position).object.get(), Behaviour::Press) == target.get())
        tellAll(target, &Behaviour::tapped);
    Ref<Object> ended = std::exchange(dragging, false) ? dragged : nullptr;
    tellAll(ended, &Behaviour::dragEnded);
    if (carried && carried != ended) tellAll(carried, &Behaviour::dragEnded); // taken by a press elsewhere
    tellAll(std::exchange(entered, nullptr), &Behaviour::fingerLeft);
    pressed = dragged = nullptr;
    if (!holdsOn) letGo();
}

// `holdsOn` is cleared here, so whoever wants it must set it after taking.
void Pointer::take(Object& object) {
    carried = object;
    holdsOn = false;
    game().tweens.stop(object, Tween::Move);
    game().touches.forget(object);
}

// What stays where it was let go of must still be within reach.
void Pointer::letGo() {
    carried = nullptr;
    holdsOn = false;
    Ref<Object> left = std::exchange(released, nullptr);
    // Outside a release `released` is empty, and nothing is moved. What a handler has already sent
    // on its way is left to that movement.
    if (!left || game().tweens.running(*left, Tween::Move)) return;
    Vec2 place = left->worldPosition(), inside = withinView(place);
    if (inside != place) left->setWorldPosition(inside);
}

Vec2 withinView(Vec2 place) {
    const Scene& scene = *game().scene;
    // Half of what the camera sees: with a view height of 10, 5 up and down, and as much more
    // sideways as the canvas is wider than high.
    Vec2 eye = scene.camera.position, edge = Vec2{canvasWidth, canvasHeight} * (scene.viewHeight / canvasHeight / 2);
    return {std::clamp(place.x, eye.x - edge.x, eye.x + edge.x), std::clamp(place.y, eye.y - edge.y, eye.y + edge.y)};
}
