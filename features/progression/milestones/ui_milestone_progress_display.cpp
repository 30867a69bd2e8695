/*
 * Gives each prize tier a panel and works out its share of the strip. Setup first matches the
 * number of panels to the tiers, then walks the tiers with the previous one's points at hand, and
 * last sets the total and both ends. The tiers must come by rising points, and PrizeTier must
 * count from 0, since it is the index of the panel.
 */
#include "features/progression/milestones/ui_milestone_progress_display.h"

#include "foundation/text/local_text.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIMilestoneProgressDisplay)

void UIMilestoneProgressDisplay::Setup(const MilestoneData& data, const PrizeClick& onClick) {
    const MilestoneData::PrizeTiers& tiers = data.PrizeTierData();
    SetNumberOfPanels(tiers.size());
    int points = data.PlayerPoints();
    int reached = 0;  // the points of the previous tier
    int activeTier = 0;
    for (const std::shared_ptr<MilestonePrizeTierData>& tier : tiers) {
        // Tiers at 100 and 250 points take 100 and 150. With 175 points the first is full and the
        // second is at 75 / 150 = 0.5. The minimum of 1 avoids a division by zero.
        int span = std::max(tier->PointsToClaim() - reached, 1);
        // Ends as the last tier that the player has begun: exactly 100 points still belong to the
        // tier that ends at 100.
        activeTier = points > reached ? tier->PrizeTier() : activeTier;
        m_rewardTiers[static_cast<size_t>(tier->PrizeTier())]->Setup(
            tier,
            {.weighting = span,
             .progress = std::clamp(static_cast<float>(points - reached) / static_cast<float>(span), 0.0f, 1.0f),
             .alpha = GetTierAlpha(data.LastEarnedTier() - tier->PrizeTier()),
             .isGrandPrize = tier == data.GetGrandPrizeTierData()},
            onClick);
        reached = tier->PointsToClaim();
    }
    m_playerProgressText->SetText(LocalText::Format("{0}/{1}", points, reached));
    m_finishLeafFillBarObject->SetActive(points >= reached);
    UIUtils::SetImageAlpha(m_startLeafImage, *GetTierAlpha(activeTier + 1));
    UIUtils::SetImageAlpha(m_finishLeafImage, points >= reached ? *GetTierAlpha(0) : m_finishLeafDefaultAlpha);
}

std::optional<float> UIMilestoneProgressDisplay::GetTierAlpha(int distance) const {
    if (distance < 0) {
        return std::nullopt;
    }
    // Larger distances share the last value: with the four defaults, 3 and 7 both give 0.1484375.
    // The list must not be empty, or at() throws.
    return m_decreasingPanelAlphas.at(std::min(static_cast<size_t>(distance), m_decreasingPanelAlphas.size() - 1));
}

void UIMilestoneProgressDisplay::SetNumberOfPanels(size_t count) {
    // Panels go from the end, so the others keep their index.
    for (; m_rewardTiers.size() > count; m_rewardTiers.pop_back()) {
        m_rewardTiers.back()->Owner().Destroy();
    }
    while (m_rewardTiers.size() < count) {
        Ref<UIMilestoneRewardTier> panel =
            m_rewardTierTemplate->Instantiate(m_rewardTiersTransform.Get()).Find<UIMilestoneRewardTier>();
        panel->BroadcastOnInit({});
        panel->LocaliseTextComponents();
        m_rewardTiers.push_back(panel);
    }
}

}  // namespace gridlane
