// A strip with all tiers of the season, filled as far as the player's points reach.
#pragma once

#include "engine/assets/object_template.h"
#include "features/progression/milestones/ui_milestone_reward_tier.h"

namespace gridlane {

/// A tier is as wide as the points that it takes. Earned tiers fade, the more the further they lie behind.
class UIMilestoneProgressDisplay : public UIElement {
    DESCRIBE(UIMilestoneProgressDisplay, UIElement, m_decreasingPanelAlphas, m_startLeafImage, m_finishLeafImage,
             m_finishLeafDefaultAlpha, m_finishLeafFillBarObject, m_rewardTiersTransform, m_playerProgressText,
             m_rewardTierTemplate)
public:
    void Setup(const MilestoneData& data, const PrizeClick& onClick);

private:
    /// The opacity of a tier that lies `distance` tiers before the last earned one. None for one that isn't earned.
    std::optional<float> GetTierAlpha(int distance) const;
    void SetNumberOfPanels(size_t count);

    std::vector<float> m_decreasingPanelAlphas{0.296875f, 0.25f, 0.203125f, 0.1484375f};
    Ref<Image> m_startLeafImage, m_finishLeafImage;
    float m_finishLeafDefaultAlpha = 0.196f;
    Ref<SceneObject> m_finishLeafFillBarObject, m_rewardTiersTransform;
    Ref<Label> m_playerProgressText;
    std::shared_ptr<ObjectTemplate> m_rewardTierTemplate;

    std::vector<Ref<UIMilestoneRewardTier>> m_rewardTiers;
};

}  // namespace gridlane
