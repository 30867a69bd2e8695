/*
 * Turns the progress of an animator state into two events that carry the screen: one on entry, one
 * when the normalised time has reached 1. OnEnter rearms the exit event, which OnUpdate then
 * routes at most once per entry.
 */
#include "ui/framework/screen_transition_ui_event_code_broadcast.h"

#include "engine/animation/animator.h"
#include "engine/scene/scene_object.h"
#include "foundation/events/event_router.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

DESCRIBED(ScreenTransitionUIEventCodeBroadcast)

void ScreenTransitionUIEventCodeBroadcast::Route(UIEventCode code, const Animator& animator) {
    if (code != UIEventCode::None) {
        EventRouter::Global().RouteEvent(code, animator.Owner().Find<ScreenBase>());
    }
}

void ScreenTransitionUIEventCodeBroadcast::OnEnter(Animator& animator) {
    m_exitEventFired = false;
    Route(m_stateEnterUIEventCode, animator);
}

void ScreenTransitionUIEventCodeBroadcast::OnUpdate(Animator& animator) {
    if (m_exitEventFired || animator.NormalisedTime() < 1) {
        return;
    }
    // This update only sets the flag; the event follows in the next one.
    if (!m_exitEventDelay) {
        m_exitEventDelay = true;
        return;
    }
    m_exitEventFired = true;
    Route(m_stateExitUIEventCode, animator);
}

}  // namespace gridlane
