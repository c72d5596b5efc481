/*
 * Carries coroutines from one wait to the next. A Wait puts a Call into the Schedule, whose run()
 * makes the calls that are due on each clock; the call resumes the coroutine, and Running::stop()
 * takes it off its owner's list once it is done.
 */
#include "routine.h"
#include "game.h"

void Wait::await_suspend(Routine::Handle routine) {
    Running& running = *routine.promise().running;
    if (running.stopped) return;
    auto call = std::make_shared<Call>();
    // The weak reference is tested first, because the coroutine's handle is worthless once its
    // Running is gone.
    call->action = [self = running.self, routine] {
        auto alive = self.lock();
        if (!alive || alive->stopped) return;
        if (alive->owner->object.inScene()) alive->resume(routine);
        else nextStep().await_suspend(routine);
    };
    game().schedule.add(clockOf(running.owner->object, clock), time, call);
}

void Running::resume(std::coroutine_handle<> at) {
    // Keeps this alive until the end, as stop() below may erase the owner's reference to it.
    auto alive = self.lock();
    busy = true;
    guarded(*owner, [&] {
        try {
            at.resume();
        } catch (...) {
            stopped = true;
            throw;
        }
    });
    busy = false;
    if (stopped || routine.handle.done()) stop();
}

// A routine that is stopped while it runs still finishes its step.
void Running::stop() {
    stopped = true;
    if (!busy) std::erase_if(owner->running, [this](auto& one) { return one.get() == this; });
}

void Schedule::add(Clock clock, double delay, std::shared_ptr<Call> call) {
    due[int(clock)].push({game().now(clock) + delay, count++, game().steps, std::move(call)});
}

void Schedule::run() {
    constexpr double hair = 1e-5; // what sums of single-precision times may be off
    for (Clock clock : {Clock::Game, Clock::Real, Clock::Device}) {
        if (game().standsStill() && clock != Clock::Device) continue; // also for what is due at once
        auto& queue = due[int(clock)];
        std::vector<Due> tooYoung; // a wait takes at least one step
        while (!queue.empty() && queue.top().time <= game().now(clock) + hair) {
            Due next = queue.top();
            queue.pop();
            if (next.call->cancelled) continue;
            // What was added in this step is set aside until the queue has been gone through.
            // Otherwise a wait of 0 would come round again at once, without end.
            if (next.step == game().steps) {
                tooYoung.push_back(next);
                continue;
            }
            next.call->action();
            // Counted from when it was due, not from now, so that delays don't add up.
            if (next.call->period > 0 && !next.call->cancelled)
                queue.push({next.time + next.call->period, count++, next.step, next.call});
        }
        for (auto& one : tooYoung) queue.push(one);
    }
}
