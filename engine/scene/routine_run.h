// How routines run. Only the frame loop and Component use this.
#pragma once

#include "engine/scene/routine.h"

namespace engine {

/// The two moments of a frame at which waiting routines go on, in the order in which they were started.
class Routines {
public:
    /// Continues the routines whose time has come or whose condition holds.
    static void Run();
    /// Continues the routines that wait for the end of the frame, but none that begins to wait during this call.
    static void RunEndOfFrame();

private:
    static void RunDue();
    static void DropEndedLines();
};

namespace detail {

/// One started routine with all its parts. It is kept for reuse when it has ended and no handle is left.
class RoutineRun {
public:
    enum class State : uint8_t { Running, Completed, Broken };

    static Started Start(Component& host, Routine routine);
    void Stop();
    static void StopAll(Component& host);
    State GetState() const { return m_state; }

    void AddHandle() { ++m_handles; }
    void DropHandle();

private:
    friend class engine::Routines;
    friend struct RoutinePromise;

    void Wake();
    bool ConditionHolds();
    void GoOn();
    void End(State state);
    bool OwnersLive() const;
    void WaitUntil(Wait::For what, double due);

    Routine::Handle m_body;       // the routine itself
    Routine::Handle m_innermost;  // the part that goes on next
    Component* m_host = nullptr;
    RoutineRun* m_next = nullptr;  // the next routine of the same component
    RoutineRun* m_previous = nullptr;
    RoutineRun* m_waiting = nullptr;  // the first routine that waits for this one
    RoutineRun* m_nextWaiting = nullptr;
    const std::function<bool()>* m_condition = nullptr;  // lives in the coroutine that waits for it
    size_t m_place = 0;                                  // its index in the schedule
    int m_handles = 0;
    State m_state = State::Running;
    bool m_inStep = false;
    bool m_stepsOn = false;  // a part began or ended: go on in the same step
    bool m_stopping = false;
};

}  // namespace detail
}  // namespace engine
