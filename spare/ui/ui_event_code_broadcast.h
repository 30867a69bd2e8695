// Routes an event that is chosen in the layout.
#pragma once

#include "engine/scene/component.h"

namespace gridlane {

/// Buttons and animations can call it. It only routes UIEventCodes, with this object as the parameter.
class UIEventCodeBroadcast : public Component {
    DESCRIBE(UIEventCodeBroadcast, Component, m_eventCode, Broadcast)
public:
    void Broadcast();

private:
    EnumValue m_eventCode;
};

}  // namespace gridlane
