// A section of the debug panel that is an object of the scene. Used for what belongs to no single part of the game.
#pragma once

#include "engine/scene/component.h"

namespace gridlane {

/// It is listed under its object's name as long as it lives. All of them are in the template "DebugTools".
class DebugSectionComponent : public Component {
    DESCRIBE(DebugSectionComponent, Component, m_priority)
public:
    virtual void RenderDebugPanel() {}

protected:
    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    int m_priority = 0;
};

}  // namespace gridlane
