// Timed sequences: coroutines that wait in game time, and calls that come later.
//
//     Routine Cloth::finish() {
//         object.move(home).in(0.4f);
//         co_await seconds(0.3f);
//         object.hide();
//     }
//
// `start<&Cloth::finish>()` runs it at once up to its first wait. It belongs to the behaviour that it is started
// on, and ends for good when that behaviour's object is destroyed or hidden, unless it `lastsHidden`. Pass arguments
// by value, but no `{...}` within a co_await: g++ 12 destroys what is made there twice.
#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <queue>
#include <utility>
#include <vector>

class Behaviour;
class Object;

// Game time follows the time scale. Real time does not. Both stand still under a full-screen advertisement;
// device time never does.
enum class Clock { Game, Real, Device };

struct Running;

class [[nodiscard]] Routine {
public:
    struct promise_type {
        promise_type() {}
        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        auto final_suspend() noexcept {
            struct Back {
                bool await_ready() noexcept { return false; }
                std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> done) noexcept {
                    return done.promise().caller ? done.promise().caller : std::noop_coroutine();
                }
                void await_resume() noexcept {}
            };
            return Back{};
        }
        void return_void() {}
        void unhandled_exception() {
            if (!caller) throw;
            fault = std::current_exception();
        }

        std::coroutine_handle<> caller;
        std::exception_ptr fault; // of a part, on its way to the caller
        Running* running = nullptr;
    };
    using Handle = std::coroutine_handle<promise_type>;

    explicit Routine(Handle handle) : handle(handle) {}
    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine() {
        if (handle) handle.destroy();
    }

    // `co_await other()` runs another routine to its end as a part of this one, which may catch what goes wrong there.
    bool await_ready() const { return false; }
    std::coroutine_handle<> await_suspend(Handle caller) {
        handle.promise().caller = caller;
        handle.promise().running = caller.promise().running;
        return handle;
    }
    void await_resume() {
        if (handle.promise().fault) std::rethrow_exception(handle.promise().fault);
    }

    Handle handle;
};

struct Wait {
    float time;
    Clock clock;

    bool await_ready() const { return false; }
    void await_suspend(Routine::Handle routine);
    void await_resume() {}
};

inline Wait seconds(float time) { return {time, Clock::Game}; }
inline Wait realSeconds(float time) { return {time, Clock::Real}; }
inline Wait nextStep() { return {0, Clock::Real}; }

// A routine on its way. The handle that `start` returns may be kept to end it later.
struct Running {
    Running(Routine routine, Behaviour& owner, const void* id) : routine(std::move(routine)), owner(&owner), id(id) {}

    void resume(std::coroutine_handle<> at);
    void stop();

    Routine routine;
    Behaviour* owner;
    const void* id;
    std::weak_ptr<Running> self;
    bool stopped = false, busy = false;
};

// One call in the future, perhaps repeated.
struct Call {
    std::function<void()> action;
    float period = 0;
    const void* id = nullptr;
    bool cancelled = false;
};

// What is due at which time.
class Schedule {
public:
    void run();
    void add(Clock clock, double delay, std::shared_ptr<Call> call);

private:
    struct Due {
        double time;
        long number, step;
        std::shared_ptr<Call> call;
        bool operator<(const Due& other) const { return time != other.time ? time > other.time : number > other.number; }
    };
    std::priority_queue<Due> due[3];
    long count = 0;
};
