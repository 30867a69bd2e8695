// The bar with the player's level and balances, as effects see it.
#pragma once

#include <glm/vec3.hpp>

namespace gridlane {

/// A component below the screen "TopBarScreen". Places are in the world.
class ITopBar {
public:
    virtual ~ITopBar() = default;
    virtual glm::vec3 GetCurrencyPosition() const = 0;
    virtual glm::vec3 GetGoldPosition() const = 0;
    virtual glm::vec3 GetLevelPosition() const = 0;
    virtual glm::vec3 GetXPPosition() const = 0;
    virtual glm::vec3 GetDefaultVFXPosition() const = 0;
    /// A locked bar counts on from that game time: what it shows changes when the prizes arrive.
    virtual void UnlockUpdateAnimsAt(double gameTime) = 0;
};

}  // namespace gridlane
