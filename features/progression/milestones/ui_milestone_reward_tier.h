// One tier of the strip: a small picture of its prize, above a bar whose length shows the points that the tier takes.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "features/progression/milestones/ui_milestone_prizes.h"

namespace gridlane {

class UILoadedImage;

class UIMilestoneRewardTier : public UIElement {
    DESCRIBE(UIMilestoneRewardTier, UIElement, m_layoutElement, m_bGPanelImage, m_defaultBGImageAlpha, m_fillBar,
             m_pointsText, m_iconText, m_valueText, m_carImage, m_carTierEdging, m_packImage, m_itemImage,
             m_claimedTick, m_claimableMark, m_grandPrizePanel, m_infoPopupButton, m_inventoryService,
             OnInfoPopupButtonClicked)
public:
    struct Place {
        int weighting = 0;             // the points that the tier takes
        float progress = 0;            // from 0 to 1
        std::optional<float> alpha{};  // of the background; none for the usual opacity
        bool isGrandPrize = false;
    };
    void Setup(std::shared_ptr<MilestonePrizeTierData> tier, const Place& place, PrizeClick onClick);

private:
    /// The panel stays empty if the game doesn't know the prize.
    void ShowPrize(const EventPrizeData& prize);
    void OnInfoPopupButtonClicked() { m_onClickCallback(*m_rewardData); }

    Ref<LayoutElement> m_layoutElement;
    Ref<Image> m_bGPanelImage;
    float m_defaultBGImageAlpha = 0.196f;
    Ref<Image> m_fillBar;
    Ref<Label> m_pointsText, m_iconText, m_valueText;
    Ref<UILoadedImage> m_carImage;
    Ref<Image> m_carTierEdging;
    Ref<ICardPackView> m_packImage;
    Ref<UIInventoryRequirementElement> m_itemImage;
    Ref<SceneObject> m_claimedTick, m_claimableMark, m_grandPrizePanel, m_infoPopupButton;
    Use<IInventoryService> m_inventoryService;

    std::shared_ptr<MilestonePrizeTierData> m_rewardData;
    PrizeClick m_onClickCallback;
};

}  // namespace gridlane
