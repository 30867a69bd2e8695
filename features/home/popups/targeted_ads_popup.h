// Asks the player once whether they want personalised adverts.
#pragma once

#include "contracts/consent/i_targeted_ads_helper.h"
#include "features/home/popups/yes_no_popup.h"

namespace gridlane {

class UITargetedAdsPopup : public UIYesNoPopup {
    DESCRIBE(UITargetedAdsPopup, UIYesNoPopup, m_privacyAndCookiesPolicyUrl, m_targetedAdsHelper, OnPcpPolicyUrlClick)
public:
    /// The popup can't be closed without an answer, because the game waits for it.
    bool MayBeLeft() const override { return false; }
    void OnHasTransitionedIn() override;

protected:
    void UpdateCallback() override;
    void OnYesClicked() override;
    void OnNoClicked() override;

private:
    void OnPcpPolicyUrlClick();

    std::string m_privacyAndCookiesPolicyUrl;
    Use<ITargetedAdsHelper> m_targetedAdsHelper;
    double m_askedAt = 0;  // in real time
};

}  // namespace gridlane
