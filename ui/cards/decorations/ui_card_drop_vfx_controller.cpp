/*
 * Plays the effects around a card that is dropped, by lending a few reusable objects to the places
 * where they are needed. Instance creates an effect at its first use and keeps it in m_effects;
 * Play moves it below the given parent and switches it on. FitToPrize then adapts colour and
 * sparks to the prize. StopCardDropVFX takes the effects back for later use, while
 * DestroyCardDropVFX gives them up.
 */
#include "ui/cards/decorations/ui_card_drop_vfx_controller.h"

#include <utility>

#include "cards/tables/card_tier_list.h"
#include "cards/tune.h"
#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "engine/view/color.h"
#include "engine/view/look.h"
#include "ui/widgets/effects/ui_sparks.h"
#include "ui/widgets/prize_icons.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardDropVFXController)

namespace {

// Indexed by Effect, so the order here must follow that enumeration.
constexpr const char* kTemplates[] = {"CardDropBackFX", "CardDropFrontFX", "CardPackOpeningBackFXWishlist",
                                      "WishlistedCar"};

void FitToPrize(SceneObject& effect, PrizeType prizeType, int cardTier) {
    bool isCard = prizeType == PrizeType::Card;
    Color colour = isCard                                   ? UIUtils::GetTierColour(cardTier)
                   : PrizeIcons::IsCurrencyPrize(prizeType) ? PrizeIcons::GetPrizeColor(prizeType)
                                                            : Look::kLink;
    // Prizes other than cards get sparks like those of a card of tier 3.
    int rank = isCard ? cardTier : 3;
    for (const Ref<Graphic>& graphic : effect.FindAllBelow<Graphic>(Inactive::Include)) {
        graphic->SetColor(colour);
    }
    for (const Ref<UISparks>& sparks : effect.FindAllBelow<UISparks>(Inactive::Include)) {
        // The number grows with the square of the rank: rank 1 gives 18 sparks with a reach of
        // 0.33 for 0.75 seconds, rank 3 gives 50 with 0.59 for 1.15 seconds.
        sparks->count = 14 + 4 * rank * rank;
        sparks->reach = 0.2f + 0.13f * static_cast<float>(rank);
        sparks->seconds = 0.55f + 0.2f * static_cast<float>(rank);
    }
}

}  // namespace

SoundClipName UICardDropVFXController::ChimeOf(int cardTier) {
    using enum SoundClipName;
    constexpr SoundClipName kChimes[] = {Common, Uncommon, Rare, SuperRare, SuperRare, Legendary, Legendary};
    // Tiers outside the range take the nearest valid one, so 0 sounds like tier 1. The table needs
    // at least kNumTiers entries, or the index would run past its end.
    return kChimes[std::clamp(cardTier, 1, kNumTiers) - 1];
}

// Creates the two usual effects in advance, so that the first drop doesn't have to; those of the
// wishlist wait until they are played.
void UICardDropVFXController::OnInit(const Param& /*parameter*/) {
    Instance(kBack);
    Instance(kFront);
}

SceneObject& UICardDropVFXController::Instance(Effect effect) {
    if (!m_effects[effect]) {
        m_effects[effect] = &Assets::Get<ObjectTemplate>(kTemplates[effect])->InstantiateInactive(&Owner());
        if (Ref<UIElement> element = m_effects[effect]->Find<UIElement>()) {
            element->LocaliseTextComponents();
        }
    }
    return *m_effects[effect];
}

// Returns null, and leaves the effect where it is, if the parent doesn't belong to a canvas.
Ref<SceneObject> UICardDropVFXController::Play(Effect effect, SceneObject& parent) {
    if (!Canvas::Of(parent)) {
        return nullptr;
    }
    SceneObject& object = Instance(effect);
    // Switched off before the move and on after it, so that an effect which is still active starts
    // afresh in its new place.
    object.SetActive(false);
    object.SetParent(&parent, Keep::Local);
    object.GetRect()->Stretch();
    object.SetActive(true);
    return &object;
}

void UICardDropVFXController::PlayCardBackDropVFX(SceneObject& parent, PrizeType prizeType, int cardTier,
                                                  glm::vec3 localPosition) {
    if (Ref<SceneObject> effect = Play(kBack, parent)) {
        // The first sibling is drawn before the others, which puts the effect behind the card's
        // own content.
        effect->SetSiblingIndex(0);
        effect->GetRect()->SetAnchoredPosition(glm::vec2(localPosition));
        FitToPrize(*effect, prizeType, cardTier);
    }
}

void UICardDropVFXController::PlayCardFrontDropVFX(SceneObject& parent, PrizeType prizeType, int cardTier) {
    if (Ref<SceneObject> effect = Play(kFront, parent)) {
        FitToPrize(*effect, prizeType, cardTier);
    }
}

// These two aren't passed to FitToPrize and so keep the colours of their templates.
void UICardDropVFXController::PlayCardDropWishlist(SceneObject& backParent, SceneObject& frontParent) {
    Play(kWishlistBack, backParent);
    Play(kWishlistFront, frontParent);
}

void UICardDropVFXController::StopCardDropVFX() {
    for (const Ref<SceneObject>& effect : m_effects) {
        if (effect) {
            effect->SetActive(false);
            // Back below the owner, the effect no longer depends on the card's object and survives
            // if that is destroyed.
            effect->SetParent(&Owner(), Keep::Local);
        }
    }
}

void UICardDropVFXController::DestroyCardDropVFX() {
    for (Ref<SceneObject>& effect : m_effects) {
        if (effect) {
            // The reference is cleared before the object goes, so a later Instance creates a new
            // one.
            std::exchange(effect, nullptr)->Destroy();
        }
    }
}

void UICardDropVFXController::OnDestroyCallback() {
    // A playing effect hangs below a foreign parent, where the end of this owner wouldn't reach
    // it.
    DestroyCardDropVFX();
    UIElement::OnDestroyCallback();
}

}  // namespace gridlane
