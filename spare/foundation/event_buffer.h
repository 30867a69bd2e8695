// Collects events and routes them later in the frame.
#pragma once

#include <queue>
#include <string>
#include <variant>

#include "engine/scene/component.h"

namespace gridlane {

/// Events are routed through the game's router in the order in which they came. Events that handlers add meanwhile are
/// routed in the same run.
class EventBuffer : public Component {
    DESCRIBE(EventBuffer, Component, routeOnFrameUpdate, routeOnLateFrameUpdate)
public:
    void BufferEvent(EnumValue code, const Param& parameter = {}) { m_eventQueue.push({code, parameter}); }
    void BufferEvent(const std::string& name, const Param& parameter = {}) { m_eventQueue.push({name, parameter}); }

    bool routeOnFrameUpdate = false;
    bool routeOnLateFrameUpdate = true;  // route them after the updates of all components

protected:
    void OnFrame() override;
    void OnLateFrame() override;

private:
    struct RoutedEvent {
        std::variant<EnumValue, std::string> eventType;
        Param parameter;
    };
    void SendEvents();

    std::queue<RoutedEvent> m_eventQueue;
};

}  // namespace gridlane
