// Routes an event that was chosen in the layout.
#pragma once

#include "engine/scene/component.h"

namespace gridlane {

/// For buttons and animations to call. Only a UIEventCode is routed, with this object.
class UIEventCodeBroadcast : public Component {
    DESCRIBE(UIEventCodeBroadcast, Component, m_eventCode, Broadcast)
public:
    void Broadcast();

private:
    EnumValue m_eventCode;
};

}  // namespace gridlane
