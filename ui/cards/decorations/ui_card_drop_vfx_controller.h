// The effects with which a card or a prize lands.
#pragma once

#include <array>

#include "contracts/match/prize_type.h"
#include "engine/core/param.h"
#include "engine/scene/scene_object.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// One effect behind the card and one before it, in the colour of its tier, and the larger the rarer it is. They are
/// made once, and moved below whatever lands, whose size they take.
class UICardDropVFXController : public UIElement {
    DESCRIBE(UICardDropVFXController, UIElement)
public:
    void OnInit(const Param& parameter) override;

    void PlayCardBackDropVFX(SceneObject& parent, PrizeType prizeType, int cardTier, glm::vec3 localPosition = {});
    void PlayCardFrontDropVFX(SceneObject& parent, PrizeType prizeType, int cardTier);
    /// For a car that the player has wished for.
    void PlayCardDropWishlist(SceneObject& backParent, SceneObject& frontParent);
    void StopCardDropVFX();
    void DestroyCardDropVFX();

protected:
    void OnDestroyCallback() override;

private:
    enum Effect : size_t { kBack, kFront, kWishlistBack, kWishlistFront, kNumEffects };

    /// Made anew when it has gone with the card that it was below.
    SceneObject& Instance(Effect effect);
    /// None outside a canvas, where it couldn't be seen.
    Ref<SceneObject> Play(Effect effect, SceneObject& parent);

    std::array<Ref<SceneObject>, kNumEffects> m_effects;
};

}  // namespace gridlane
