// Lets a routine wait for an event.
#pragma once

#include "engine/scene/routine.h"
#include "foundation/events/event_router.h"

namespace gridlane {

/// AWAIT(m_waiter.WaitForValues({GameEventCode::LoginSuccess, GameEventCode::LoginFailed}));
/// if (m_waiter.Resut() == GameEventCode::LoginFailed) ...
class EventWaiter : public Object {
public:
    /// Both end when routines run next after such an event. If there were several by then, the last one is the result.
    Routine WaitForType(const EnumType& type, Ref<EventRouter> router = EventRouter::Global());
    Routine WaitForValues(std::vector<EnumValue> codes, Ref<EventRouter> router = EventRouter::Global());

    EnumValue Resut() const { return m_result; }
    const Param& Parameter() const { return m_parameter; }

private:
    void React(EnumValue code, const Param& parameter);
    bool HasResult() const { return m_result.type != nullptr; }

    EnumValue m_result;
    Param m_parameter;
};

}  // namespace gridlane
