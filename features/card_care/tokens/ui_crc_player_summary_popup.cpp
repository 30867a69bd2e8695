/*
 * Fills a column for each tier with names, pictures and texts. The popup doesn't gather them
 * itself: on refresh it hands itself to the flow helper in its parameter, which can call back
 * through ShowTierSummary. The texts arrive ready to show.
 */
#include "features/card_care/tokens/ui_crc_player_summary_popup.h"

#include "cards/tables/card_tier_list.h"
#include "contracts/analytics/analytics_event_code.h"
#include "features/card_care/tokens/ui_token_count.h"
#include "foundation/events/event_router.h"
#include "player/tokens/card_correction_summary.h"

namespace gridlane {

DESCRIBED(UICRCTierSummary)
DESCRIBED(UICRCPlayerSummaryPopup)

void UICRCTierSummary::Setup(int tier, const ICRCPlayerSummaryPopup::TierSummary& summary) {
    m_tierName->SetText(CardTierData::TierToRarityString(tier));
    m_upgradeImage->SetSprite(UITokenCount::PictureOf(CardTokenKind::Upgrade, tier));
    m_upgradeText->SetText(summary.upgradeText);
    m_fuseImage->SetSprite(UITokenCount::PictureOf(CardTokenKind::Fuse, tier));
    m_fuseText->SetText(summary.fuseText);
    m_cardsText->SetText(summary.cardsText);
}

void UICRCPlayerSummaryPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    // With any other parameter the columns keep what they showed before.
    if (const auto* flow = parameter.As<CRCSummaryUIFlowHelper>()) {
        flow->RefreshUI(*this);
    }
}

void UICRCPlayerSummaryPopup::ShowTierSummary(int tier, const TierSummary& summary) {
    // Tier 1 is at index 0. Tier 0, or a tier without a column, makes at() throw.
    m_tierSummaries.at(static_cast<size_t>(tier - 1))->Setup(tier, summary);
}

void UICRCPlayerSummaryPopup::OnInfoButtonPressed() {
    m_screenManager->OpenPopup("CRCInfoPopup");
    Route(AnalyticsEventCode::Generic_Event, "CRC.TriptychViewed");
}

}  // namespace gridlane
