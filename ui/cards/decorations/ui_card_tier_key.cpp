/*
 * Shows a card's tier as a material and a rarity text, and fades them through one canvas group.
 * Both ways of changing the alpha stop m_fade first, so that an older fade can't overwrite the
 * newer value.
 */
#include "ui/cards/decorations/ui_card_tier_key.h"

#include "cards/card_record.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/program/clock.h"
#include "foundation/maths/curve_utils.h"
#include "ui/cards/faces/screen_utils.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardTierKey)

void UICardTierKey::Setup(const CardRecord& cardRecord) {
    int tier = cardRecord.CardData().Tier();
    if (m_cardTierImage) {
        m_cardTierImage->SetMaterial(ScreenUtils::GetUIMaterialForTier(*m_screenManager, tier));
    }
    UIUtils::SetText(m_cardTierLabel, CardTierData::TierToRarityString(tier));
}

void UICardTierKey::HideImmediate() {
    StopRoutine(m_fade);
    if (m_canvasGroup) {
        m_canvasGroup->SetAlpha(0);
    }
}

void UICardTierKey::FadeTo(float alpha) {
    StopRoutine(m_fade);
    // Fade begins at the opposite end, so without this check Show would make a fully visible key
    // jump to 0 first.
    if (m_canvasGroup && m_canvasGroup->Alpha() != alpha) {
        m_fade = StartRoutine(Fade(alpha));
    }
}

Routine UICardTierKey::Fade(float to) {
    double start = Clock::GameTime();
    for (float t = 0; t < 1; t = static_cast<float>(Clock::GameTime() - start) / kFadeDuration) {
        m_canvasGroup->SetAlpha(std::lerp(1 - to, to, CurveUtils::CubicInOut(t)));
        AWAIT(NextFrame);
    }
    // The loop ends before it draws t >= 1, so the exact end value is set here. FadeTo compares
    // against it.
    m_canvasGroup->SetAlpha(to);
}

}  // namespace gridlane
