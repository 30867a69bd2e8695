#include "ui/framework/screen_transition_ui_event_code_broadcast.h"

#include "engine/scene/scene_object.h"
#include "foundation/events/event_router.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

void ScreenTransitionUIEventCodeBroadcast::Route(UIEventCode code, const SceneObject& animated) {
    if (code != UIEventCode::None) {
        EventRouter::Global().RouteEvent(code, animated.Find<ScreenBase>());
    }
}

void ScreenTransitionUIEventCodeBroadcast::OnStateEnter(const SceneObject& animated) {
    m_exitEventFired = false;
    Route(m_stateEnterUIEventCode, animated);
}

void ScreenTransitionUIEventCodeBroadcast::OnStateUpdate(const SceneObject& animated, float normalisedTime) {
    if (m_exitEventFired || normalisedTime < 1) {
        return;
    }
    if (!m_exitEventDelay) {
        m_exitEventDelay = true;
        return;
    }
    m_exitEventFired = true;
    Route(m_stateExitUIEventCode, animated);
}

}  // namespace gridlane
