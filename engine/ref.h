// References that know when the thing they point to is gone.
#pragma once
#include <memory>
#include <stdexcept>
#include <typeinfo>

// Thrown by the use of an empty reference. It ends the handler or routine that it happens in, nothing else.
struct NothingThere : std::runtime_error {
    using runtime_error::runtime_error;
};

std::string plainName(const std::type_info& type);

// What can be referred to: objects and behaviours.
class Tracked {
public:
    Tracked() = default;
    Tracked(const Tracked&) = delete;
    Tracked& operator=(const Tracked&) = delete;
    virtual ~Tracked() { *there = false; }

    bool gone() const { return !*there; }

    std::shared_ptr<bool> there = std::make_shared<bool>(true);
};

// Reads as empty once its target has been destroyed; using it then is logged and never crashes.
template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target(target) {
        if (target) there = target->there;
    }
    Ref(T& target) : Ref(&target) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : Ref(other.get()) {}

    T* get() const { return there && *there ? target : nullptr; }
    explicit operator bool() const { return get(); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* alive = get()) return *alive;
        throw NothingThere("there is no " + plainName(typeid(T)));
    }
    friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }

private:
    T* target = nullptr;
    std::shared_ptr<bool> there;
};

int currentRun();

// A value that lives for one run of the game: each new run, also within one test program, begins with `first`.
template <class T> class Static {
public:
    Static() = default;
    Static(T first) : first(first), value(first) {}

    T& operator*() {
        if (run != currentRun()) value = first, run = currentRun();
        return value;
    }
    auto operator->() {
        if constexpr (requires { value.operator->(); }) return (**this).operator->();
        else return &**this;
    }
    operator T&() { return **this; }
    Static& operator=(T next) {
        **this = std::move(next);
        return *this;
    }
    Static& operator=(const Static& other) { // what it is now, not what it begins with
        return *this = T(other.run == currentRun() ? other.value : other.first);
    }

private:
    T first{}, value{};
    int run = 0;
};
