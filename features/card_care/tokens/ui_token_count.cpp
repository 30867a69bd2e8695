/*
 * Shows how many tokens of one kind and tier the player has, as a picture and a number. Without
 * tokens the picture fades and a quiet text replaces the number. PictureOf also serves other
 * widgets that need just the picture.
 */
#include "features/card_care/tokens/ui_token_count.h"

#include "cards/tables/card_tier_list.h"
#include "engine/assets/assets.h"
#include "engine/core/format.h"
#include "engine/view/look.h"
#include "engine/view/sprite.h"
#include "foundation/text/local_text.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UITokenCount)

namespace {

/// The tier's colour made lighter, because red and violet are too dark to read on a panel.
Color ReadableTierColour(int tier) {
    constexpr float kTowardsWhite = 0.35f;
    Color colour = UIUtils::GetTierColour(std::clamp(tier, 1, kNumTiers));
    // Moves each channel 35% of the way to 1: 0 becomes 0.35, 0.6 becomes 0.74, and 1 stays 1.
    auto lighten = [](float channel) { return std::lerp(channel, 1.f, kTowardsWhite); };
    return {lighten(colour.r), lighten(colour.g), lighten(colour.b)};
}

}  // namespace

std::shared_ptr<Sprite> UITokenCount::PictureOf(CardTokenKind kind, int tier) {
    // The sprite is found by a name built from kind and tier. Tiers outside the range take the
    // nearest picture, so 0 gives that of tier 1.
    return Assets::Get<Sprite>(Format("Item{0}Token{1}", ToText(kind), std::clamp(tier, 1, kNumTiers)));
}

void UITokenCount::Setup(CardTokenKind kind, int tier, int quantity) {
    m_image->SetSprite(PictureOf(kind, tier));
    UIUtils::SetImageAlpha(m_image, quantity > 0 ? 1 : 0.35f);
    m_quantityText->SetText(quantity > 0 ? LocalText::Number(quantity)
                                         : Localisation::Localise("TOKENS_NO_TOKENS_OWNED"));
    m_quantityText->SetColor(quantity > 0 ? ReadableTierColour(tier) : Look::kQuiet);
}

}  // namespace gridlane
