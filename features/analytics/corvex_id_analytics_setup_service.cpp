/*
 * Hands the player's id to CorvexAnalytics and adds the advertising id to payloads. Setup must run
 * before StartSession, because from then on SetNewestIdfa uses m_advertisingId, which is empty
 * until Setup fills it.
 */
#include "features/analytics/corvex_id_analytics_setup_service.h"

#include "contracts/game/module_table.h"
#include "platform/device_identity.h"
#include "platform/services/corvex_analytics.h"

namespace gridlane {

DESCRIBED(CorvexIdAnalyticsSetupService)

static const bool s_registered = ModuleTable::Register<CorvexIdAnalyticsSetupService>();

void CorvexIdAnalyticsSetupService::Setup() {
    m_advertisingId = DeviceIdentity::AdvertisingIdentifierWithFallback();
    CorvexAnalytics::SetUserID(m_loginService->UserId());
}

void CorvexIdAnalyticsSetupService::StartSession() {
    m_hasStarted = true;
    CorvexAnalytics::StartSession();
}

void CorvexIdAnalyticsSetupService::SetNewestIdfa(AnalyticsPayload& payload) const {
    if (m_hasStarted) {
        payload.Set("LatestAdId", HasOptedIn() ? m_advertisingId : "00000000-0000-0000-0000-000000000000");
    }
}

// An advertising id equal to the vendor's identifier counts as not opted in.
bool CorvexIdAnalyticsSetupService::HasOptedIn() const {
    return m_advertisingId != DeviceIdentity::VendorIdentifier();
}

}  // namespace gridlane
