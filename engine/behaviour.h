// What an object does. A behaviour overrides the handlers it needs and reads like the step that it plays.
#pragma once
#include "log.h"
#include "maths.h"
#include "ref.h"
#include "routine.h"
#include <string>

class Collider;
class Frame;
class Graphic;

class Behaviour : public Tracked {
public:
    Behaviour();
    ~Behaviour() override;

    Object& object;
    bool enabled = true;      // change it with enable() once the scene plays
    bool lastsHidden = false; // its routines wait while it is hidden, and then go on; those of others end

    virtual void created() {}     // once, before anything else
    virtual void activated() {}   // each time it comes into effect, the first time included
    virtual void firstFrame() {}  // once, in the step after it first came into effect
    virtual void everyFrame() {}  // 120 times a second
    virtual void lateFrame() {}   // after everybody's everyFrame, waits and tweens
    virtual void animate() {}     // together with the tweens
    virtual void deactivated() {} // each time it goes out of effect
    virtual void destroyed() {}

    virtual void touched(Collider&) {} // a collider met one on this object

    // Whoever overrides one of these, even with nothing in it, takes the finger from what lies under the object.
    virtual void pressed() {} // the finger came down on the object
    virtual void released() {}
    virtual void tapped() {} // down and up again on the same object
    virtual void dragStarted() {}
    virtual void dragged() {}
    virtual void dragEnded() {}     // also for what the finger carries without having pressed on it
    virtual void fingerEntered() {} // the finger, being down, came over the object
    virtual void fingerLeft() {}

    virtual void paused() {}      // the window lost the focus
    virtual void resumed() {}     // and has it again
    virtual void quitting() {}    // the game is about to end
    virtual void sceneLoaded() {} // told to what is kept from scene to scene

    void enable(bool on = true);
    void disable() { enable(false); }
    bool inEffect() const; // enabled, on an object that is shown with all its parents
    void destroy();        // the behaviour alone; its object stays

    // Routines: `start<&Cloth::finish>()`. Several of one kind may run side by side; stop ends them all.
    template <auto method, class... Args> std::weak_ptr<Running> start(Args... args) {
        return begin((self<method>().*method)(std::move(args)...), idOf<method>());
    }
    template <auto method> void stop() { stopRoutines(idOf<method>()); }
    void stopRoutines(const void* id = nullptr);

    // Calls in game time, also of routines. They live on while the object is hidden.
    template <auto method, class... Args> void later(float delay, Args... args) {
        call(delay, 0, idOf<method>(), [this, args...] { run<method>(args...); });
    }
    template <auto method> void repeat(float first, float period) {
        call(first, period, idOf<method>(), [this] { run<method>(); });
    }
    template <auto method> void cancel() { cancelCalls(idOf<method>()); }
    void cancelCalls(const void* id = nullptr);

    // Runs a method now; a routine is started on this behaviour.
    template <auto method, class... Args> void run(Args... args) {
        if constexpr (std::is_same_v<decltype((self<method>().*method)(args...)), Routine>) start<method>(args...);
        else (self<method>().*method)(args...);
    }

    // Which handlers a class overrides, so that the others cost nothing; and the kinds that are asked for most.
    enum Hears : unsigned { Every = 1, Late = 2, Animation = 4, Touch = 8, Press = 16, Drag = 32, Enter = 64 };
    enum Kinds : unsigned { IsGraphic = 128, IsFrame = 256, IsCollider = 512 };
    unsigned hears = 0;
    bool isCreated = false, isActivated = false, hadFirstFrame = false;

private:
    template <auto method> struct Id { static constexpr char place = 0; };
    template <auto method> static const void* idOf() { return &Id<method>::place; }
    template <class Class, class Method> static Class classOf(Method Class::*);
    template <auto method> auto& self() {
        using Class = decltype(classOf(method));
        if constexpr (std::is_base_of_v<Behaviour, Class>) return static_cast<Class&>(*this);
        else return dynamic_cast<Class&>(*this);
    }

    std::weak_ptr<Running> begin(Routine routine, const void* id);
    void call(float delay, float period, const void* id, std::function<void()> action);

    std::vector<std::shared_ptr<Running>> running;
    std::vector<std::shared_ptr<Call>> calls;
    friend struct Running;
};

template <class T> constexpr unsigned handlersOf() {
#define OVERRIDES(handler, ...)                                                                                                  \
    !requires { requires std::is_same_v<decltype(&T::handler), void (Behaviour::*)(__VA_ARGS__)>; }
    unsigned hears = 0;
    if (OVERRIDES(everyFrame)) hears |= Behaviour::Every;
    if (OVERRIDES(lateFrame)) hears |= Behaviour::Late;
    if (OVERRIDES(animate)) hears |= Behaviour::Animation;
    if (OVERRIDES(touched, Collider&)) hears |= Behaviour::Touch;
    if (OVERRIDES(pressed) || OVERRIDES(released) || OVERRIDES(tapped)) hears |= Behaviour::Press;
    if (OVERRIDES(dragStarted) || OVERRIDES(dragged) || OVERRIDES(dragEnded)) hears |= Behaviour::Drag;
    if (OVERRIDES(fingerEntered) || OVERRIDES(fingerLeft)) hears |= Behaviour::Enter;
    if (std::is_base_of_v<Graphic, T>) hears |= Behaviour::IsGraphic;
    if (std::is_base_of_v<Frame, T>) hears |= Behaviour::IsFrame;
    if (std::is_base_of_v<Collider, T>) hears |= Behaviour::IsCollider;
    return hears;
#undef OVERRIDES
}

// Calls a handler; what goes wrong in it is logged and ends only that handler.
void guarded(const Behaviour& behaviour, const std::function<void()>& handler);
void guarded(const std::string& who, const std::function<void()>& handler);
