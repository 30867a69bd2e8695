#pragma once

#include "engine/scene/component.h"

namespace gridlane {

/// For objects that only help to build the scene: switches them off when the game runs.
class DeactivateOnPlay : public Component {
    DESCRIBE(DeactivateOnPlay, Component)
protected:
    void OnFirstFrame() override;
};

}  // namespace gridlane
