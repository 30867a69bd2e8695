#include "features/ads/rewards/progressive_ads_context.h"

#include "contracts/ads/i_ads_manager.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "features/ads/rewards/progressive_ads_manager.h"
#include "features/ads/screens/progressive_ads_screen_controller.h"
#include "network/records/rewarded_ad_records.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(ProgressiveAdsContext)

static const bool s_registered = ModuleTable::Register<ProgressiveAdsContext>();

void ProgressiveAdsContext::OnCreated() {
    m_routerSubscriptions.Listen(this, {GameEventCode::Network_RecievedProgressiveAdsConfig},
                                 &ProgressiveAdsContext::OnConfigReceived);
    m_routerSubscriptions.Listen(this, {GameEventCode::ProgressiveAds_RequestProgressiveAdsScreen},
                                 &ProgressiveAdsContext::OnScreenRequested);
}

void ProgressiveAdsContext::OnFrame() {
    if (m_progressiveAdsManager) {
        m_progressiveAdsManager->Update();
    }
}

bool ProgressiveAdsContext::IsClaimInProgress() const {
    return m_progressiveAdsManager && m_progressiveAdsManager->IsClaimInProgress();
}

CardUpgradeType ProgressiveAdsContext::ProgressiveAdsUpgradeType() const {
    return m_progressiveAdsManager ? m_progressiveAdsManager->ProgressiveAdsUpgrade() : CardUpgradeType::Engine;
}

void ProgressiveAdsContext::OnConfigReceived(const RewardedAdListDto& record) {
    if (!m_progressiveAdsManager) {
        m_progressiveAdsManager = std::make_shared<ProgressiveAdsManager>();
        m_dependencyInjector->Inject(*m_progressiveAdsManager);
    }
    m_progressiveAdsManager->SetLadders(AdsLadders(record));
}

void ProgressiveAdsContext::OnScreenRequested() {
    if (m_progressiveAdsManager && m_progressiveAdsManager->HasLadders()) {
        m_screenManager->Show<UIProgressiveAdsScreen>(
            std::make_shared<ProgressiveAdsScreenController>(m_progressiveAdsManager));
    } else {
        m_screenManager->ShowMessage(Localisation::Localise(kPopupNoAdsAvailableLocalisationKey));
    }
}

}  // namespace gridlane
