// The snapshot of the player that the analytics services keep as properties. It is taken again whenever much of it may
// have changed.
#pragma once

#include <array>

#include "contracts/accounts/i_login_service.h"
#include "contracts/analytics/i_ab_test_service.h"
#include "contracts/analytics/i_analytics_setup_service.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/clubs/i_clubs_manager.h"
#include "contracts/player/i_fuse_and_upgrade_tokens_service.h"
#include "contracts/player/i_player_service.h"
#include "features/analytics/collector/analytics_handlers.h"

namespace gridlane {

class UserUpdateAnalytics : public AnalyticsHandlers {
    DESCRIBE(UserUpdateAnalytics, AnalyticsHandlers, m_playerService, m_loginService, m_abTestService,
             m_analyticsIdfaPayloadHelper, m_clubsManager, m_wishlistService, m_fuseAndUpgradeTokensService)
public:
    void OnUserUpdate();
    /// Describes the best hand that the player could form from these cards, and the best single cards.
    static void AddPlayerDeckPayload(AnalyticsPayload& payload, const CardRecordList& keptCards, int level);

protected:
    void OnCreated() override;

private:
    void AddIdentity(AnalyticsPayload& payload) const;
    void AddProgress(AnalyticsPayload& payload) const;
    void UpdateAndAddTimeInGameStats(AnalyticsPayload& payload) const;
    void AddWealth(AnalyticsPayload& payload) const;
    void AddClub(AnalyticsPayload& payload) const;
    void AddCircumstances(AnalyticsPayload& payload) const;

    Use<IPlayerService> m_playerService;
    Use<ILoginService> m_loginService;
    // Any of these may be missing; its properties are then left out.
    Use<IABTestService> m_abTestService;
    Use<IAnalyticsIdfaPayloadHelper> m_analyticsIdfaPayloadHelper;
    Use<IClubsManager> m_clubsManager;
    Use<ICarWishlistService> m_wishlistService;
    Use<IFuseAndUpgradeTokensService> m_fuseAndUpgradeTokensService;

    std::array<float, std::size(stats::kTimeInGame)> m_timeInGameAtStartup{};  // in minutes
};

}  // namespace gridlane
