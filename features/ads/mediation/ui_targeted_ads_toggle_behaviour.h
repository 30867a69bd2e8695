// The toggle that shows whether adverts may be personalised.
#pragma once

#include "contracts/consent/i_targeted_ads_helper.h"
#include "engine/ui/toggle.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// The toggle's owner stores the player's choice. Until the player has chosen, the toggle stays as it is.
class UITargetedAdsToggleBehaviour : public UIElement {
    DESCRIBE(UITargetedAdsToggleBehaviour, UIElement, m_toggle, m_targetedAdsHelper)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<Toggle> m_toggle;
    Use<ITargetedAdsHelper> m_targetedAdsHelper;
};

}  // namespace gridlane
