/*
 * Connects the start of the game with the consent dialog, the game's own question about targeted
 * adverts, and the analytics. The answers about the dialog come from ConsentManager, while the
 * choice about adverts is read from the targeted ads helper.
 */
#include "features/consent/startup_consent.h"

#include "contracts/game/module_table.h"
#include "features/consent/ccpa_consent.h"
#include "features/consent/consent_manager.h"

namespace gridlane {

DESCRIBED(StartupConsent)

static const bool s_registered = ModuleTable::Register<StartupConsent>();

bool StartupConsent::MustHaveCmp() const {
    return ConsentManager::Get()->MustHaveCmp();
}

bool StartupConsent::TryShowTargetedAdsPopup() {
    if (m_targetedAdsHelper->Consent() != TargetedAdsConsent::None || MustHaveCmp()) {
        return false;
    }
    m_legalPopups->ShowTargetAdsPopup();
    // True means that the popup was requested, not that the player has answered it.
    return true;
}

void StartupConsent::SendBootAnalytics(IAnalyticsService& analytics) {
    Ref<ConsentManager> manager = ConsentManager::Get();
    // Either handler may be null and is then skipped. The source is set before sending, so that
    // the report can carry it.
    auto send = [&](const auto& handler) {
        if (handler) {
            handler->SetSource(ConsentPopupTriggerSource::Boot);
            analytics.SendAnalytic(*handler);
        }
    };
    send(manager->AttFlowAnalyticsHandler());
    send(manager->CmpFlowAnalyticHandler());
    if (manager->UsercentricsFailedToInitialise()) {
        analytics.SendAnalytic("CMP.FailedToInitialise");
    }
}

void StartupConsent::SetDataUseLimited(bool isLimited) {
    if (isLimited) {
        CCPAConsent::LimitDataUse();
    } else {
        CCPAConsent::DontLimitDataUse();
    }
}

}  // namespace gridlane
