// The effects with which a card or a prize lands.
#pragma once

#include <glm/vec3.hpp>

#include "contracts/match/prize_type.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// A quiet stand-in: the effects themselves come with the opening of packs.
class UICardDropVFXController : public UIElement {
    DESCRIBE(UICardDropVFXController, UIElement)
public:
    void PlayCardBackDropVFX(SceneObject& /*parent*/, PrizeType /*prizeType*/, int /*cardTier*/,
                             glm::vec3 /*localPosition*/ = {}) {}
    void PlayCardFrontDropVFX(SceneObject& /*parent*/, PrizeType /*prizeType*/, int /*cardTier*/) {}
    void PlayCardDropWishlist(SceneObject& /*backParent*/, SceneObject& /*frontParent*/) {}
    void StopCardDropVFX() {}
    void DestroyCardDropVFX() {}
};

}  // namespace gridlane
