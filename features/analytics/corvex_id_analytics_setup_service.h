// Gives the analytics services the player's id.
#pragma once

#include "contracts/accounts/i_login_service.h"
#include "contracts/analytics/i_analytics_setup_service.h"
#include "engine/core/describe.h"

namespace gridlane {

/// The id is that of the game server, never the one that advertisers use.
class CorvexIdAnalyticsSetupService : public Object, public IAnalyticsSetupService, public IAnalyticsIdfaPayloadHelper {
    DESCRIBE(CorvexIdAnalyticsSetupService, Object, m_loginService)
public:
    void Setup() override;
    void StartSession() override;
    bool HasStarted() const override { return m_hasStarted; }
    /// Not before the session has started. All zeros for a player who doesn't want to be followed.
    void SetNewestIdfa(AnalyticsPayload& payload) const override;
    bool HasOptedIn() const;

private:
    Use<ILoginService> m_loginService;
    std::string m_advertisingId;
    bool m_hasStarted = false;
};

}  // namespace gridlane
