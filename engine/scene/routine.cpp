/*
 * Runs coroutines as routines that are spread over many frames. Starting one wraps the coroutine
 * in a RoutineRun, gives it a line in s_schedule and runs it at once up to its first wait. A wait
 * for a time or a frame writes into that line when, and by which clock, the routine goes on; Run
 * and RunEndOfFrame move the clocks and wake the lines that are due, in starting order. A part
 * shares the run of the routine that awaits it, while a joined routine has its own run and, when
 * it ends, wakes or stops those that wait for it.
 */
#include "engine/scene/routine.h"

#include <vector>

#include "engine/core/log.h"
#include "engine/program/clock.h"
#include "engine/scene/routine_run.h"
#include "engine/scene/scene_object.h"

namespace engine {

using detail::RoutineRun;

namespace {

constexpr double kNever = std::numeric_limits<double>::infinity();
constexpr size_t kClocks = 5;

/// A routine that waits; the lines are in the order in which the routines were started. A line is due when the clock
/// that it goes by has reached its time. Frames and ends of frames are counted like seconds.
struct Line {
    double due;
    Wait::For clock;
    RoutineRun* run;
};
std::vector<Line> s_schedule;
size_t s_endedLines = 0;
size_t s_endOfFrameWaits = 0;
std::array<double, kClocks> s_now{};
std::vector<RoutineRun*>& s_unused = *new std::vector<RoutineRun*>;  // handles may outlive everything else

double& Now(Wait::For clock) {
    return s_now[static_cast<size_t>(clock)];
}

/// The time at which a wait for the next frame is due, wherever in the present frame it begins.
double NextFrameNumber() {
    // In frame 10 this gives 11, while Run has set the clock to 10, so a wait that begins now
    // cannot be due again in the same pass.
    return static_cast<double>(Clock::Frame() + 1);
}

}  // namespace

Started::Started(RoutineRun* run) : m_run(run) {
    if (run) {
        run->AddHandle();
    }
}

Started::~Started() {
    if (m_run) {
        m_run->DropHandle();
    }
}

bool Started::IsRunning() const {
    return m_run && m_run->GetState() == RoutineRun::State::Running;
}

Started Component::StartRoutine(Routine routine) {
    if (!m_owner->IsActiveInHierarchy()) {
        Log::Warning(fmt::format("{} is inactive and starts no routine", m_owner->Path()));
        return {};
    }
    return RoutineRun::Start(*this, std::move(routine));
}

void Component::StopRoutine(const Started& routine) {
    if (routine.IsRunning()) {
        routine.m_run->Stop();
    }
}

void Component::StopAllRoutines() {
    RoutineRun::StopAll(*this);
}

void RoutineRun::DropHandle() {
    if (--m_handles == 0) {
        s_unused.push_back(this);
    }
}

Started RoutineRun::Start(Component& host, Routine routine) {
    if (s_unused.empty()) {
        s_unused.push_back(new RoutineRun);
    }
    RoutineRun* run = s_unused.back();
    s_unused.pop_back();
    *run = RoutineRun();
    run->m_handles = 1;  // one handle is the run's own, until it ends
    run->m_body = run->m_innermost = std::exchange(routine.m_coroutine, nullptr);
    run->m_body.promise().run = run;
    run->m_host = &host;
    run->m_next = host.m_routines;
    if (run->m_next) {
        run->m_next->m_previous = run;
    }
    host.m_routines = run;
    run->m_place = s_schedule.size();
    s_schedule.push_back({kNever, Wait::For::NextFrame, run});
    // Held before the first step, since the routine may end in it; without this handle the run
    // would then go back to s_unused before the caller gets it.
    Started started(run);
    run->GoOn();
    return started;
}

bool RoutineRun::OwnersLive() const {
    for (const RoutinePromise* part = &m_innermost.promise(); part; part = part->parent) {
        if (part->ofAnObject && !part->self.IsAlive()) {
            return false;
        }
    }
    return true;
}

void RoutineRun::Wake() {
    if (!OwnersLive()) {
        End(State::Broken);
    } else if (!m_condition || ConditionHolds()) {
        m_condition = nullptr;
        GoOn();
    } else if (m_stopping) {
        End(State::Broken);
    } else {
        WaitUntil(Wait::For::NextFrame, NextFrameNumber());
    }
}

/// An error in the condition is thrown by the routine's AWAIT.
bool RoutineRun::ConditionHolds() {
    m_inStep = true;
    bool holds = true;
    try {
        holds = (*m_condition)();
    } catch (...) {
        // The result stays true, so Wake resumes the coroutine and await_resume throws the error
        // there.
        m_innermost.promise().error = std::current_exception();
    }
    m_inStep = false;
    return holds && !m_stopping;
}

void RoutineRun::GoOn() {
    m_inStep = true;
    // A part that begins or ends only changes m_innermost and sets m_stepsOn; the loop then
    // resumes the new innermost coroutine, so no frame passes in between.
    do {
        m_stepsOn = false;
        m_innermost.resume();
    } while (m_stepsOn && !m_stopping);
    m_inStep = false;
    // Asked before done(), so a routine that stops itself and then returns without another wait
    // counts as Broken.
    if (m_stopping) {
        End(State::Broken);
    } else if (m_body.done()) {
        End(m_body.promise().error ? State::Broken : State::Completed);
    }
}

void RoutineRun::Stop() {
    if (m_inStep) {
        m_stopping = true;  // the coroutine is running right now; it ends at its next wait
    } else if (m_state == State::Running) {
        End(State::Broken);
    }
}

void RoutineRun::End(State state) {
    m_state = state;
    (m_previous ? m_previous->m_next : m_host->m_routines) = m_next;
    if (m_next) {
        m_next->m_previous = m_previous;
    }
    Line& line = s_schedule[m_place];
    // RunDue has already counted off a line that it woke and set its time to kNever, so only a
    // line that is still waiting is counted off here.
    s_endOfFrameWaits -= line.clock == Wait::For::EndOfFrame && line.due != kNever;
    line = {kNever, Wait::For::NextFrame, nullptr};
    // Only the last line can go at once; taking out another would shift the places that other runs
    // hold in m_place.
    if (m_place + 1 == s_schedule.size()) {
        s_schedule.pop_back();
    } else {
        ++s_endedLines;
    }
    if (m_body.promise().error) {
        try {
            std::rethrow_exception(m_body.promise().error);
        } catch (...) {
            Log::Exception(
                fmt::format("{} of {}", WithoutParameters(m_body.promise().function), m_host->m_owner->Path()));
        }
    }
    std::exchange(m_body, nullptr).destroy();
    RoutineRun* waiting = std::exchange(m_waiting, nullptr);
    while (waiting) {
        // The next one is read first, since waking this one may let it join another routine and
        // overwrite m_nextWaiting.
        RoutineRun* run = std::exchange(waiting, waiting->m_nextWaiting);
        if (run->m_state == State::Running && state == State::Completed) {
            run->Wake();
        } else {
            // Breaking spreads: if A waits for B and B waits for C, stopping C stops B, which
            // stops A.
            run->Stop();
        }
        run->DropHandle();
    }
    DropHandle();
}

void RoutineRun::StopAll(Component& host) {
    // Stopping one may end others, so the search begins anew each time.
    for (RoutineRun* run = host.m_routines; run;) {
        // Stop only marks a routine that is in its step and leaves it in the list; without this
        // case the loop would come back to it forever.
        if (run->m_stopping) {
            run = run->m_next;
        } else {
            run->Stop();
            run = host.m_routines;
        }
    }
}

void RoutineRun::WaitUntil(Wait::For what, double due) {
    s_schedule[m_place].clock = what;
    s_schedule[m_place].due = due;
    s_endOfFrameWaits += what == Wait::For::EndOfFrame;
}

namespace detail {

void RoutinePromise::Finished::await_suspend(Routine::Handle coroutine) noexcept {
    RoutinePromise& promise = coroutine.promise();
    if (promise.parent) {
        promise.run->m_innermost = Routine::Handle::from_promise(*promise.parent);
        promise.run->m_stepsOn = true;
    }
}

bool RoutinePromise::Waiting::await_ready() {
    return condition && (*condition)();
}

void RoutinePromise::Waiting::await_suspend(Routine::Handle) {
    using For = Wait::For;
    promise.run->m_condition = condition;
    if (what == For::EndOfFrame) {
        // With the count at 4 the wait is due at 5, which the next RunEndOfFrame reaches; a
        // routine that waits again from there is due at 6 and is left for the following call.
        promise.run->WaitUntil(what, Now(what) + 1);
    } else if (what == For::NextFrame || seconds <= 0) {
        promise.run->WaitUntil(For::NextFrame, NextFrameNumber());
    } else {
        promise.run->WaitUntil(what, (what == For::GameTime ? Clock::GameTime() : Clock::RealTime()) + seconds);
    }
}

void RoutinePromise::Waiting::await_resume() {
    if (promise.error) {
        // Taken out as it is thrown, so that an error the routine catches is not reported when it
        // ends.
        std::rethrow_exception(std::exchange(promise.error, nullptr));
    }
}

void RoutinePromise::Part::await_suspend(Routine::Handle coroutine) {
    part.parent = &coroutine.promise();
    part.run = part.parent->run;
    part.run->m_innermost = Routine::Handle::from_promise(part);
    part.run->m_stepsOn = true;
}

void RoutinePromise::Part::await_resume() {
    if (part.error) {
        std::rethrow_exception(part.error);
    }
}

bool RoutinePromise::Joining::await_ready() {
    return !other || other->m_state == RoutineRun::State::Completed;
}

void RoutinePromise::Joining::await_suspend(Routine::Handle coroutine) {
    RoutineRun* run = coroutine.promise().run;
    if (other->m_state == RoutineRun::State::Broken) {
        run->m_stopping = true;
        return;
    }
    // No clock reaches kNever, so only the other routine's End can wake this one.
    run->WaitUntil(Wait::For::Routine, kNever);
    // This one goes behind those that wait already.
    RoutineRun** last = &other->m_waiting;
    while (*last) {
        last = &(*last)->m_nextWaiting;
    }
    *last = run;
    run->m_nextWaiting = nullptr;
    run->AddHandle();  // it may be stopped before the other one ends
}

}  // namespace detail

void Routines::DropEndedLines() {
    size_t kept = 0;
    for (const Line& line : s_schedule) {
        if (line.run) {
            line.run->m_place = kept;
            s_schedule[kept] = line;
            ++kept;
        }
    }
    s_schedule.resize(kept);
    s_endedLines = 0;
}

void Routines::Run() {
    Now(Wait::For::NextFrame) = static_cast<double>(Clock::Frame());
    Now(Wait::For::GameTime) = Clock::GameTime();
    Now(Wait::For::RealTime) = Clock::RealTime();
    RunDue();
    // With 10 lines, 5 ended ones are left alone and 6 are removed. It happens after RunDue, whose
    // index would no longer fit if lines moved during its loop.
    if (s_endedLines * 2 > s_schedule.size()) {
        DropEndedLines();
    }
}

void Routines::RunEndOfFrame() {
    if (s_endOfFrameWaits > 0) {
        ++Now(Wait::For::EndOfFrame);
        RunDue();
    }
}

void Routines::RunDue() {
    // A step may start more routines: they come behind and are never due at once.
    for (size_t i = 0; i < s_schedule.size(); ++i) {
        Line& line = s_schedule[i];
        if (line.due <= s_now[static_cast<size_t>(line.clock)]) {
            s_endOfFrameWaits -= line.clock == Wait::For::EndOfFrame;
            // Reset before Wake, which may set a new time or end the routine. The line is not
            // touched afterwards, as a routine started in the step may make the vector move its
            // contents.
            line.due = kNever;
            line.run->Wake();
        }
    }
}

}  // namespace engine
