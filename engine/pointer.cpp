#include "pointer.h"
#include "game.h"
#include "picture.h"

constexpr float dragThreshold = 6; // canvas units

// The scene's camera may have moved; what is kept is always seen plainly.
Vec2 Pointer::worldPosition() const {
    Scene& scene = *game().scene;
    return scene.camera.position + position * (scene.viewHeight / canvasHeight);
}

Object* listener(Object* from, unsigned kind) {
    for (Object* at = from; at; at = at->parent)
        for (auto& behaviour : at->behaviours)
            if (behaviour->hears & kind && behaviour->enabled && !behaviour->gone()) return at;
    return nullptr;
}

Pointer::Hit Pointer::hitAt(Vec2 point, const Object* except) const {
    constexpr unsigned any = Behaviour::Press | Behaviour::Drag | Behaviour::Enter;
    std::function<Hit(Object&, Vec2)> search = [&](Object& object, Vec2 world) -> Hit {
        if (!object.inScene() || object.gone() || &object == except) return {};
        if (auto* frame = object.look<Frame>(); frame && frame->enabled && !frame->contains(world)) return {};
        for (size_t i = object.children.size(); i-- > 0;)
            if (Hit hit = search(*object.children[i], world); hit.object) return hit;
        bool pictured = false;
        for (auto& behaviour : object.behaviours) {
            if (auto* graphic = dynamic_cast<Graphic*>(behaviour.get())) {
                pictured = true;
                if (graphic->enabled && graphic->takesHits && graphic->contains(world) &&
                    (graphic->stopsPresses || listener(&object, any)))
                    return {object, false};
            }
        }
        for (auto& behaviour : object.behaviours)
            if (auto* collider = dynamic_cast<Collider*>(behaviour.get()))
                if (collider->enabled && (collider->takesHits || !pictured) && collider->contains(world) &&
                    listener(&object, any))
                    return {object, true};
        return {};
    };
    auto roots = game().roots();
    for (size_t i = roots.size(); i-- > 0;) {
        bool inScene = roots[i] == game().scene->parent;
        Vec2 world = inScene ? game().scene->camera.position + point * (game().scene->viewHeight / canvasHeight)
                             : point * canvasUnit;
        if (Hit hit = search(*roots[i], world); hit.object) return hit;
    }
    return {};
}

void Pointer::tellAll(const Ref<Object>& object, void (Behaviour::*handler)()) {
    if (!object || !object->inScene() || !game().runsNow(*object)) return;
    std::vector<Ref<Behaviour>> all;
    for (auto& behaviour : object->behaviours) all.push_back(behaviour.get());
    for (auto& behaviour : all)
        if (behaviour && behaviour->enabled) guarded(*behaviour, [&] { ((*behaviour).*handler)(); });
}

void Pointer::feedKey(Key key, bool on) {
    if (on && keysHeld.insert(key).second) keysFed.insert(key);
    if (!on) keysHeld.erase(key);
}

bool Pointer::developerKey(Key key) const { return game().developer && keyDown(key); }

void Pointer::sceneGone() {
    pressed = dragged = entered = released = hand = nullptr;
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
        if (next.down == down) { // movements run together, presses and releases do not
            while (!fed.empty() && fed.front().down == down) position = fed.front().position, fed.pop_front();
        } else if (next.down) {
            wentDown = true, before = position, fed.pop_front();
        } else if (position == before) { // otherwise the last movement comes first, in a step of its own
            up = true, fed.pop_front();
        }
    }
    moved = position - before;
    if (wentDown) press();
    if (down) move();
    if (up) release();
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
    Ref<Object> under = listener(hitAt(position, hand.get()).object.get(), Behaviour::Enter);
    if (under != entered) {
        tellAll(std::exchange(entered, under), &Behaviour::fingerLeft);
        tellAll(entered, &Behaviour::fingerEntered);
    }
    pulled |= distance(position, pressedAt) >= dragThreshold;
    if (!dragged) return;
    if (!dragging && (throughCollider || pulled)) {
        dragging = true;
        if (pressed && pressed != dragged) tellAll(std::exchange(pressed, nullptr), &Behaviour::released);
        tellAll(dragged, &Behaviour::dragStarted);
    }
    if (dragging && (throughCollider || moved != Vec2{})) tellAll(dragged, &Behaviour::dragged);
}

void Pointer::end() {
    if (down) fed.clear(), release(false);
}

void Pointer::release(bool mayTap) {
    down = false;
    wentUp = true;
    released = hand;
    Ref<Object> target = pressed;
    tellAll(target, &Behaviour::released);
    bool wasDrag = dragging && pulled && dragged == target;
    if (mayTap && target && !wasDrag && listener(hitAt(position).object.get(), Behaviour::Press) == target.get())
        tellAll(target, &Behaviour::tapped);
    if (std::exchange(dragging, false)) tellAll(dragged, &Behaviour::dragEnded);
    tellAll(std::exchange(entered, nullptr), &Behaviour::fingerLeft);
    pressed = dragged = nullptr;
    letGo();
}

void Pointer::take(Object& object) {
    hand = object;
    carried = false;
    pulledBy = {};
    game().tweens.stop(object, Tween::Move);
    game().touches.forget(object);
}

void Pointer::carry(Vec2 offset) {
    if (!hand) return;
    Vec2 before = hand->worldPosition(), now = worldPosition() + offset * canvasUnit;
    hand->setWorldPosition(now);
    // Pulling counts all the way; the jump under the finger at the beginning does not.
    if (std::exchange(carried, true)) pulledBy += now - before;
}

// What stays where it was let go of must still be within reach.
void Pointer::letGo() {
    hand = nullptr;
    pulledBy = {};
    Ref<Object> left = std::exchange(released, nullptr);
    if (!left || game().tweens.running(*left, Tween::Move)) return;
    constexpr Vec2 edge{canvasWidth / 2 * canvasUnit, canvasHeight / 2 * canvasUnit};
    Vec2 place = left->worldPosition();
    Vec2 inside{std::clamp(place.x, -edge.x, edge.x), std::clamp(place.y, -edge.y, edge.y)};
    if (inside != place) left->setWorldPosition(inside);
}
