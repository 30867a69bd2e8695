// Tells by events when a transition begins and when it has ended.
#pragma once

#include "ui/framework/ui_event_code.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace gridlane {

/// Belongs to one state of a screen's animator. The screen manager takes a transition for complete only when it has
/// heard both events; they carry the screen.
class ScreenTransitionUIEventCodeBroadcast {
public:
    ScreenTransitionUIEventCodeBroadcast(UIEventCode enter, UIEventCode exit)
        : m_stateEnterUIEventCode(enter), m_stateExitUIEventCode(exit) {}

    void OnStateEnter(const SceneObject& animated);
    /// The state is over from a normalised time of 1 on.
    void OnStateUpdate(const SceneObject& animated, float normalisedTime);

private:
    static void Route(UIEventCode code, const SceneObject& animated);

    UIEventCode m_stateEnterUIEventCode;
    UIEventCode m_stateExitUIEventCode;
    bool m_exitEventDelay = false;  // the first time, the last picture is drawn before the event
    bool m_exitEventFired = false;
};

}  // namespace gridlane
