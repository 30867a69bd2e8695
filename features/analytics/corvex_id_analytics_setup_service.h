// Gives the player's id to the analytics services.
#pragma once

#include "contracts/accounts/i_login_service.h"
#include "contracts/analytics/i_analytics_setup_service.h"
#include "engine/core/describe.h"

namespace gridlane {

/// The services know the player by the game server's id, never by the advertising id.
class CorvexIdAnalyticsSetupService : public Object, public IAnalyticsSetupService, public IAnalyticsIdfaPayloadHelper {
    DESCRIBE(CorvexIdAnalyticsSetupService, Object, m_loginService)
public:
    void Setup() override;
    void StartSession() override;
    bool HasStarted() const override { return m_hasStarted; }
    /// Adds the advertising id; all zeros for a player who doesn't want to be tracked. Does nothing before the session
    /// has started.
    void SetNewestIdfa(AnalyticsPayload& payload) const override;
    bool HasOptedIn() const;

private:
    Use<ILoginService> m_loginService;
    std::string m_advertisingId;
    bool m_hasStarted = false;
};

}  // namespace gridlane
