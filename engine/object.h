// Everything that stands in a scene: a placed thing with a name, children, and behaviours.
#pragma once
#include "behaviour.h"
#include "picture.h"
#include "tween.h"
#include <concepts>
#include <functional>
#include <string_view>

class Object : public Tracked {
public:
    Object(std::string name, Object* parent);
    ~Object() override;

    std::string name, tag = "Untagged";
    Vec2 position; // in units of the parent: canvas units for all that a scene places
    float rotation = 0;
    Vec2 scale{1, 1};
    float alpha = 1; // of the object with all that hangs under it

    Object* parent;
    std::vector<std::unique_ptr<Object>> children;
    std::vector<std::unique_ptr<Behaviour>> behaviours;

    // Building a scene. Each call returns an object, so that they chain:
    //     scene.image("Cloth", "kit/cloth").at(-250, -560).box(90, 90).add<Cloth>();
    Object& child(std::string name);
    Object& image(std::string name, const Picture& picture); // a child with a picture
    Object& text(std::string name, std::string words, float size, Colour colour = white);
    Object& picture(const Picture& picture); // a picture on the object itself
    Object& plain(Colour colour, Vec2 size); // or a plain rectangle
    Object& at(float x, float y) { return position = {x, y}, *this; }
    Object& at(Vec2 place) { return position = place, *this; }
    Object& turned(float degrees) { return rotation = degrees, *this; }
    Object& scaled(float x, float y) { return scale = {x, y}, *this; }
    Object& scaled(float s) { return scaled(s, s); }
    Object& tagged(std::string tag_) { return tag = std::move(tag_), *this; }
    Object& hidden() { return hide(), *this; }
    Object& box(float width, float height, Vec2 offset = {}); // a collider
    Object& circle(float radius, Vec2 offset = {});

    // Adds a behaviour. In a running scene it starts at once, after `configure`.
    template <std::derived_from<Behaviour> T, class Configure = void (*)(T&)> T& add(Configure configure = [](T&) {}) {
        Adding place(*this);
        auto made = std::make_unique<T>();
        T& behaviour = *made;
        behaviour.hears = handlersOf<T>();
        configure(behaviour);
        adopt(std::move(made));
        return behaviour;
    }
    // The first behaviour of a type (or an interface), also a disabled one; `get` insists on it.
    template <class T> T* look() const {
        for (auto& behaviour : behaviours)
            if (T* found = dynamic_cast<T*>(behaviour.get()); found && !behaviour->gone()) return found;
        return nullptr;
    }
    template <class T> T& get() const {
        if (T* found = look<T>()) return *found;
        throw NothingThere("'" + name + "' has no " + plainName(typeid(T)));
    }
    template <class T> T* lookUpwards() {
        for (Object* at = this; at; at = at->parent)
            if (T* found = at->look<T>()) return found;
        return nullptr;
    }

    Object& show(bool on = true);
    Object& hide() { return show(false); }
    bool shown() const { return active; } // its own switch
    bool inScene() const { return live; } // shown together with all its parents
    void destroy();
    bool isUnder(const Object& other) const; // the other itself included

    // Below this object: by name or by a path such as "Tray/Cloth", hidden ones too.
    Object* find(std::string_view path) const;
    Object& operator[](std::string_view path) const;
    Object& childAt(size_t index) const; // hidden ones count

    // A new parent; place, turn and size on the screen stay. The newcomer is the last child.
    void moveTo(Object& newParent);
    void toFront() { toIndex(1 << 20); }
    void toBack() { toIndex(0); }
    void toIndex(size_t index);
    size_t index() const;

    Transform local() const { return Transform::of(position, rotation, scale); }
    Transform world() const;
    Vec2 worldPosition() const { return world() * Vec2{}; }
    void setWorldPosition(Vec2 place);

    // Movements. Without further words they take 1 s, and all but the last two slow down towards the end (see tween.h):
    //     cloth.move(home).in(0.4f).ease(Ease::OutBack);
    Tween move(Vec2 to) { return {*this, Tween::Move, to}; }
    Tween moveX(float x) { return Tween(*this, Tween::Move, {x, 0}).only(true, false); }
    Tween moveY(float y) { return Tween(*this, Tween::Move, {0, y}).only(false, true); }
    Tween turn(float degrees) { return {*this, Tween::Turn, {degrees, 0}}; }
    Tween grow(Vec2 to) { return {*this, Tween::Scale, to}; }
    Tween grow(float to) { return grow({to, to}); }
    Tween fade(float opacity) { return {*this, Tween::Fade, {opacity, 0}}; } // of its picture or text
    Tween dissolve(float to) { return {*this, Tween::Dissolve, {to, 0}}; }   // with all that hangs under it
    void stopTweens();

private:
    // Tells behaviours under construction where they belong.
    struct Adding {
        explicit Adding(Object& object) : before(std::exchange(current, &object)) {}
        ~Adding() { current = before; }
        Object* before;
        static Object* current;
    };
    void adopt(std::unique_ptr<Behaviour> behaviour);

    bool active = true, live = false;
    friend class Behaviour;
    friend void settle(Object&);
};

// Whether a picture, a collider or a frame covers a point of the world.
template <class Shape> bool covers(const Shape& shape, Vec2 world) {
    Transform place = shape.object.world();
    return !place.flat() && shape.covers(place.inverse() * world);
}

// Runs the handlers that a change below an object calls for. While something is being built, nobody is told.
void settle(Object& top);
void forEachBelow(Object& top, const std::function<void(Object&)>& visit); // itself first; hidden ones too
struct Building {
    Building() { ++depth; }
    ~Building() { end(); }
    void end() { depth -= std::exchange(open, false); }
    bool open = true;
    static inline int depth = 0;
    static inline std::vector<Ref<Object>> changed; // meanwhile, also elsewhere
};

// Builds an object with all that hangs under it before any of its handlers runs: for what appears while the scene
// plays.
Object& spawn(Object& parent, std::string name, const std::function<void(Object&)>& build);

// Finding what is shown, the scene before what is kept, in tree order.
Ref<Object> findObject(std::string_view name);
Ref<Object> findTagged(std::string_view tag);
void forEachShown(const std::function<bool(Object&)>& visit); // ends when a visit returns true

// Calls a method of every behaviour on an object that answers to an interface, whoever that is, perhaps nobody:
//     tell(boy, &Patient::sleeps);
template <class Interface, class Method, class... Args>
void tell(const Ref<Object>& object, Method Interface::*method, Args... args) {
    if (!object) return;
    std::vector<Ref<Behaviour>> listeners;
    for (auto& behaviour : object->behaviours)
        if (dynamic_cast<Interface*>(behaviour.get())) listeners.push_back(behaviour.get());
    for (auto& listener : listeners)
        if (listener) guarded(*listener, [&] { (dynamic_cast<Interface&>(*listener).*method)(args...); });
}

// An action for buttons and events: calls a method of a behaviour if it is still there, and starts it if it is a
// routine.
//     button.clicked += calling<&Gear::fold>(gear);
using Action = std::function<void()>;
template <auto method, class T, class... Args> Action calling(T& target, Args... args) {
    return [target = Ref<T>(target), args...] {
        if (target) guarded(*target, [&] { target->template run<method>(args...); });
    };
}

// What happens at some moment, as the scene wires it.
struct Event {
    std::vector<Action> actions;

    Event& operator+=(Action action) { return actions.push_back(std::move(action)), *this; }
    explicit operator bool() const { return !actions.empty(); }
    void operator()() const {
        auto now = actions; // one of them may change who listens
        for (auto& action : now) guarded("A listener", action);
    }
};
