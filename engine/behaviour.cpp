/*
 * Keeps a behaviour's routines and delayed calls. Both are listed with the id of the method they
 * came from, so that stopping or cancelling can pick one kind or, with a null id, all. Cancelled
 * calls are only marked, and swept from the list when the next one is made.
 */
#include "behaviour.h"
#include "game.h"
#include <algorithm>
#include <cxxabi.h>

std::string plainName(const std::type_info& type) {
    int status = 0;
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), std::free);
    return status ? type.name() : name.get();
}

// Object::Adding::current has to point at the object that receives the behaviour, so none can be
// made on its own.
Behaviour::Behaviour() : object(*Object::Adding::current) {}

Behaviour::~Behaviour() { cancelCalls(); }

bool Behaviour::inEffect() const { return enabled && object.inScene() && !gone(); }

void Behaviour::enable(bool on) {
    if (enabled == on) return;
    enabled = on;
    settle(object);
}

void Behaviour::destroy() {
    *there = false;
    stopRoutines();
    cancelCalls();
    game().someoneWent();
}

std::weak_ptr<Running> Behaviour::begin(Routine routine, const void* id) {
    if ((!object.inScene() && !lastsHidden) || gone()) {
        logError("'" + object.name + "' is hidden and does not start a routine of " + plainName(typeid(*this)));
        return {};
    }
    auto fresh = std::make_shared<Running>(std::move(routine), *this, id);
    fresh->self = fresh;
    fresh->routine.handle.promise().running = fresh.get();
    running.push_back(fresh);
    // On a shown object the routine runs at once up to its first wait; on a hidden one, which
    // lastsHidden allows, it is left to nextStep().
    if (object.inScene()) fresh->resume(fresh->routine.handle);
    else nextStep().await_suspend(fresh->routine.handle);
    return fresh;
}

void Behaviour::stopRoutines(const void* id) {
    // A copy, so that the loop holds even if stopping one changes `running`.
    auto all = running;
    for (auto& one : all)
        if (!id || one->id == id) one->stop();
}

void Behaviour::call(float delay, float period, const void* id, std::function<void()> action) {
    std::erase_if(calls, [](auto& call) { return call->cancelled; });
    auto call = std::make_shared<Call>();
    // The call owns its action, so a shared pointer to it in here would keep it alive for ever. A
    // period of 0 means once: the call is marked as done before the action runs.
    call->action = [this, call = std::weak_ptr(call), action = std::move(action)] {
        if (auto alive = call.lock(); alive && alive->period == 0) alive->cancelled = true;
        guarded(*this, action);
    };
    call->period = period;
    call->id = id;
    calls.push_back(call);
    game().schedule.add(clockOf(object, Clock::Game), delay, call);
}

void Behaviour::cancelCalls(const void* id) {
    for (auto& call : calls)
        if (!id || call->id == id) call->cancelled = true;
}
