#pragma once

#include "engine/scene/component.h"

namespace gridlane {

/// Base of the player's components. Each of them manages one thing, such as the deck or the level.
class PlayerComponent : public Component {
    DESCRIBE(PlayerComponent, Component)
protected:
    PlayerComponent() = default;
};

}  // namespace gridlane
