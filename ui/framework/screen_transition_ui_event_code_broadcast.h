// Tells by events when a transition begins and when it has ended.
#pragma once

#include "contracts/ui/ui_event_code.h"
#include "engine/animation/state_behaviour.h"

namespace gridlane {

/// Belongs to a state of a screen's animation. The screen manager takes a transition for complete only when it has
/// heard both events; they carry the screen.
class ScreenTransitionUIEventCodeBroadcast : public StateBehaviour {
    DESCRIBE(ScreenTransitionUIEventCodeBroadcast, StateBehaviour, m_stateEnterUIEventCode, m_stateExitUIEventCode,
             m_exitEventDelay)
public:
    void OnEnter(Animator& animator) override;
    void OnUpdate(Animator& animator) override;

private:
    static void Route(UIEventCode code, const Animator& animator);

    UIEventCode m_stateEnterUIEventCode = UIEventCode::None;
    UIEventCode m_stateExitUIEventCode = UIEventCode::None;
    bool m_exitEventDelay = false;  // the first time, the last picture is drawn before the event
    bool m_exitEventFired = false;
};

}  // namespace gridlane
