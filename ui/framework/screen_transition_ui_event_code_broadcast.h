// Routes events when the animation of a transition begins and ends.
#pragma once

#include "contracts/ui/ui_event_code.h"
#include "engine/animation/state_behaviour.h"

namespace gridlane {

/// Add it to a state of a screen's animator. The screen manager considers a transition complete only when it has
/// received both events. Their parameter is the screen.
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
    bool m_exitEventDelay = false;  // set the first time, so that the last picture is drawn before the event
    bool m_exitEventFired = false;
};

}  // namespace gridlane
