// The effects that play when a card or a prize lands.
#pragma once

#include <array>

#include "contracts/audio/audio_event_code.h"
#include "contracts/match/prize_type.h"
#include "engine/core/param.h"
#include "engine/scene/scene_object.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// One effect plays behind the card and one in front of it, in the colour of its tier, and larger for rarer cards. The
/// effects are created once. Each time they are moved below the object that lands, and take its size.
class UICardDropVFXController : public UIElement {
    DESCRIBE(UICardDropVFXController, UIElement)
public:
    /// The sound of a car that the player has just got: the rarer, the longer and higher.
    static SoundClipName ChimeOf(int cardTier);

    void OnInit(const Param& parameter) override;

    void PlayCardBackDropVFX(SceneObject& parent, PrizeType prizeType, int cardTier, glm::vec3 localPosition = {});
    void PlayCardFrontDropVFX(SceneObject& parent, PrizeType prizeType, int cardTier);
    /// Plays the effects for a car on the player's wish list.
    void PlayCardDropWishlist(SceneObject& backParent, SceneObject& frontParent);
    void StopCardDropVFX();
    void DestroyCardDropVFX();

protected:
    void OnDestroyCallback() override;

private:
    enum Effect : size_t { kBack, kFront, kWishlistBack, kWishlistFront, kNumEffects };

    /// The object of the effect. It is created again if it was destroyed with the card that it was below.
    SceneObject& Instance(Effect effect);
    /// Returns null if the parent isn't on a canvas, because the effect couldn't be seen there.
    Ref<SceneObject> Play(Effect effect, SceneObject& parent);

    std::array<Ref<SceneObject>, kNumEffects> m_effects;
};

}  // namespace gridlane
