// Opens the popups that ask the player to agree to something.
#pragma once

#include "contracts/consent/i_targeted_ads_helper.h"
#include "contracts/game/i_game_part.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/core/describe.h"
#include "features/consent/app_tracking_authorization.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

class LegalPopupsCreationHelper : public Object, public IGamePart, public IInjectable {
    DESCRIBE(LegalPopupsCreationHelper, Object, m_targetedAdsHelper, m_screenManager)
public:
    void OnGameCreated() override;

    /// Asks whether the player wants personalised adverts. If the system has that question, the system asks; otherwise
    /// a popup does.
    void ShowTargetAdsPopup();

private:
    void AskSystemForTrackingPermission();
    /// The server sends the date of its terms. If they are new, the player has to agree to them.
    void OnReceivedTermsOfServiceDate(std::string date);

    Use<ITargetedAdsHelper> m_targetedAdsHelper;
    Use<IScreenManager> m_screenManager;
    RouterSubscription m_termsSubscription;
};

}  // namespace gridlane
