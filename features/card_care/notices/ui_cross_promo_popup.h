// Shows the picture of one campaign, with a button where it leads somewhere.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class ICrossPromotion;

/// Opened with an ICrossPromotion. One with a button counts as seen when that is pressed, any other at once.
class UICrossPromoPopup : public PopupBase {
    DESCRIBE(UICrossPromoPopup, PopupBase, m_image, m_promotionInteractionButton, m_promotionInteractionButtonText,
             OnPromotionClicked)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    void OnCampaignsUpdated();
    void OnPromotionClicked();

    Ref<RawImage> m_image;
    Ref<SceneObject> m_promotionInteractionButton;
    Ref<Label> m_promotionInteractionButtonText;

    Ref<ICrossPromotion> m_cachedCampaign;
};

}  // namespace gridlane
