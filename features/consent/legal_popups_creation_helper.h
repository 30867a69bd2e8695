// Opens the popups in which the player agrees to something.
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

    /// Asks whether advertising may be made for this player: the system does where it has that question, else a popup.
    void ShowTargetAdsPopup();

private:
    void AskSystemForTrackingPermission();
    /// The server tells from when its terms are. New ones have to be agreed to.
    void OnReceivedTermsOfServiceDate(const Param& date);

    Use<ITargetedAdsHelper> m_targetedAdsHelper;
    Use<IScreenManager> m_screenManager;
    RouterSubscription m_termsSubscription;
};

}  // namespace gridlane
