// The sparks with which a card or a prize lands.
#pragma once

#include <glm/vec3.hpp>

#include "contracts/match/prize_type.h"

namespace engine {
class Transform;
}  // namespace engine

namespace gridlane {

/// A component that a layout may have. Effects are chosen by the kind of prize and, for a car, by its tier.
class ICardDropEffects {
public:
    virtual ~ICardDropEffects() = default;
    virtual void PlayCardBackDropVFX(engine::Transform& parent, PrizeType prizeType, int tier,
                                     glm::vec3 localPosition = {}) = 0;
    virtual void PlayCardFrontDropVFX(engine::Transform& parent, PrizeType prizeType, int tier) = 0;
    virtual void StopCardDropVFX() = 0;
    /// They are made anew when they are next played.
    virtual void DestroyCardDropVFX() = 0;
};

}  // namespace gridlane
