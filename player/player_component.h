#pragma once

#include "engine/scene/component.h"

namespace gridlane {

/// Base of the components that the player's object is made of: each owns one matter, such as the deck or the level.
class PlayerComponent : public Component {
    DESCRIBE(PlayerComponent, Component)
protected:
    PlayerComponent() = default;
};

}  // namespace gridlane
