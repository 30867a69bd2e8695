// How routines run. Only the frame loop and Component use this.
#pragma once

#include "engine/scene/routine.h"

namespace engine {

/// The stations of a frame at which waiting routines go on, in the order in which they were started.
class Routines {
public:
    /// The ones whose time has come or whose condition holds.
    static void Run();
    /// The ones that wait for the end of the frame, but none that begins to wait in here.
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
    static void StopNamed(Component& host, std::string_view functionName);
    State GetState() const { return m_state; }

    void AddHandle() { ++m_handles; }
    void DropHandle();

private:
    friend class engine::Routines;
    friend struct RoutinePromise;

    static void StopEach(Component& host, bool (*matches)(const RoutineRun&, std::string_view), std::string_view name);
    void Wake();
    bool ConditionHolds();
    void GoOn();
    void End(State state);
    bool OwnersLive() const;
    void WaitUntil(Wait::For what, double due);

    Routine::Handle m_body;       // the routine itself
    Routine::Handle m_innermost;  // the part that goes on next
    Component* m_host = nullptr;
    RoutineRun* m_next = nullptr;  // on the same host
    RoutineRun* m_previous = nullptr;
    RoutineRun* m_waiting = nullptr;  // the first that waits for this one
    RoutineRun* m_nextWaiting = nullptr;
    const std::function<bool()>* m_condition = nullptr;  // in the frame of the part that waits for it
    size_t m_place = 0;                                  // in the schedule
    int m_handles = 0;
    State m_state = State::Running;
    bool m_inStep = false;
    bool m_stepsOn = false;  // a part began or ended: go on in the same step
    bool m_stopping = false;
};

}  // namespace detail
}  // namespace engine
