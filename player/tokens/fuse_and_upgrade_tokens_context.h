// Tokens, which upgrade or fuse a card in place of cash and cards; and the correction of cards, which pays in them.
#pragma once

#include <optional>

#include "contracts/player/i_fuse_and_upgrade_tokens_service.h"
#include "engine/scene/component.h"
#include "player/tokens/card_correction_summary.h"
#include "player/tokens/fuse_and_upgrade_tokens_data_collection.h"

namespace gridlane {

class IDependencyInjector;
class IGenericNetworkRequestHandler;
class IScreenManager;

/// When a car has moved to another tier, the boot sync says so. Then this has the server set back the upgraded cards
/// and pay tokens for them, and a red dot leads the player to the summary. Until the first boot sync there are no
/// tokens. As a service it is there only while the feature CLIENT_FuseAndUpgradeTokens is on; cards are corrected
/// either way.
class FuseAndUpgradeTokensContext : public Component, public IFuseAndUpgradeTokensService {
    DESCRIBE(FuseAndUpgradeTokensContext, Component, m_dependencyInjector, m_analyticsService, m_networkRequestHandler,
             m_screenManager)
public:
    static constexpr const char* kCRCPopupSeenKey = "CRCPopupSeen";

    /// Only the first call for each player has an effect.
    void Initialise(bool areCardCorrectionsRequired);
    void ForgetPlayer();
    static void SetCRCFlowSeen(bool isSeen);

    bool HasTokens() override { return m_dataCollection && m_dataCollection->HasTokens(); }
    std::vector<GUID> GetFuseTokenGuidsByTier(int tier) const override { return Guids(Kind::Fuse, tier); }
    std::vector<GUID> GetUpgradeTokenGuidsByTier(int tier) const override { return Guids(Kind::Upgrade, tier); }
    int GetUpgradeTokenCountByTier(int tier) override { return Count(Kind::Upgrade, tier); }
    int GetFuseTokenCountByTier(int tier) override { return Count(Kind::Fuse, tier); }
    std::string GetAnalyticStringOfHeldFuseTokens() override { return AnalyticsString(Kind::Fuse); }
    std::string GetAnalyticStringOfHeldUpgradeTokens() override { return AnalyticsString(Kind::Upgrade); }
    /// Does nothing while the summary is open or on its way.
    void RequestCRCSummaryFlow(std::function<void()> onSuccess, std::function<void()> onFailure) override;
    bool RequiresCRCRedDot() override;

private:
    using Kind = FuseAndUpgradeTokensDataCollection::Kind;

    std::vector<GUID> Guids(Kind kind, int tier) const;
    int Count(Kind kind, int tier) { return m_dataCollection ? m_dataCollection->Count(kind, tier) : 0; }
    std::string AnalyticsString(Kind kind) { return m_dataCollection ? m_dataCollection->AnalyticsString(kind) : ""; }

    Routine RequestGarageCorrection();
    void SendInitiatedAnalytic();
    Routine GetCorrectionsSummaryAndCommenceCRCFlow(std::function<void()> onSuccess, std::function<void()> onFailure);
    void InitiateFlowHandler();

    Use<IDependencyInjector> m_dependencyInjector;
    Use<IAnalyticsService> m_analyticsService;
    Use<IGenericNetworkRequestHandler> m_networkRequestHandler;
    Use<IScreenManager> m_screenManager;

    std::shared_ptr<FuseAndUpgradeTokensDataCollection> m_dataCollection;  // once initialised
    std::optional<CardCorrectionSummaryData> m_summaryData;
    bool m_isSummaryRequestInProgress = false;
    Ref<CRCSummaryUIFlowHelper> m_flowHandler;  // lives as long as its popup
};

}  // namespace gridlane
