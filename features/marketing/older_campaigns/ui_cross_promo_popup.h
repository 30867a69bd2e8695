// Shows one message of the older client. It has a button when the message leads somewhere.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "features/marketing/older_campaigns/campaign.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

/// Its parameter is a Campaign, which counts as seen once the popup closes: nobody is greeted by it again the next day.
class UICrossPromoPopup : public PopupBase {
    DESCRIBE(UICrossPromoPopup, PopupBase, m_title, m_image, m_promotionInteractionButton,
             m_promotionInteractionButtonText, OnPromotionClicked)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

private:
    void OnCampaignsUpdated();
    void ShowCampaign();
    void OnPromotionClicked();

    Ref<Label> m_title;
    Ref<RawImage> m_image;
    Ref<SceneObject> m_promotionInteractionButton;
    Ref<Label> m_promotionInteractionButtonText;

    Ref<Campaign> m_cachedCampaign;
};

}  // namespace gridlane
