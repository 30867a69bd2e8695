// Lets the game's start ask for the player's consent, and tell what they have decided.
#pragma once

#include "contracts/consent/i_startup_consent.h"
#include "engine/core/describe.h"
#include "features/consent/legal_popups_creation_helper.h"

namespace gridlane {

class StartupConsent : public Object, public IStartupConsent {
    DESCRIBE(StartupConsent, Object, m_targetedAdsHelper, m_legalPopups)
public:
    bool MustHaveCmp() const override;
    bool TryShowTargetedAdsPopup() override;
    void SendBootAnalytics(IAnalyticsService& analytics) override;
    void SetDataUseLimited(bool isLimited) override;

private:
    Use<ITargetedAdsHelper> m_targetedAdsHelper;
    Use<LegalPopupsCreationHelper> m_legalPopups;
};

}  // namespace gridlane
