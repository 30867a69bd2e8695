/*
 * Routes the event code that is set in the layout. A value that isn't a UIEventCode counts as
 * None, and None isn't routed.
 */
#include "spare/ui/ui_event_code_broadcast.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/scene/scene_object.h"
#include "foundation/events/event_router.h"

namespace gridlane {

DESCRIBED(UIEventCodeBroadcast)

void UIEventCodeBroadcast::Broadcast() {
    UIEventCode code = m_eventCode.As<UIEventCode>().value_or(UIEventCode::None);
    if (code != UIEventCode::None) {
        Route(EnumValue(code), &Owner());
    }
}

}  // namespace gridlane
