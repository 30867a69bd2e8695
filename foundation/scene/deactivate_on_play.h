#pragma once

#include "engine/scene/component.h"

namespace gridlane {

/// Stands on objects that only help to build the scene, and switches them off when the game runs.
class DeactivateOnPlay : public Component {
    DESCRIBE(DeactivateOnPlay, Component)
protected:
    void OnFirstFrame() override;
};

}  // namespace gridlane
