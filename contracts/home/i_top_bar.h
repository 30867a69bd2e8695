// The bar with the player's level and balances, as the lower floors see it: effects fly towards it.
#pragma once

#include <glm/vec3.hpp>

namespace gridlane {

/// It is a component below the screen "TopBarScreen". Places are in world space.
class ITopBar {
public:
    virtual ~ITopBar() = default;
    virtual glm::vec3 GetCurrencyPosition() const = 0;
    virtual glm::vec3 GetGoldPosition() const = 0;
    virtual glm::vec3 GetLevelPosition() const = 0;
    virtual glm::vec3 GetXPPosition() const = 0;
    virtual glm::vec3 GetDefaultVFXPosition() const = 0;
    /// While the bar is locked, its numbers stand still. It counts on from that game time, when the prizes reach it.
    virtual void UnlockUpdateAnimsAt(double gameTime) = 0;
};

}  // namespace gridlane
