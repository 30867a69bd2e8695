// Tokens upgrade or fuse a card instead of cash and other cards. Players also get them when their cards are corrected.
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

/// If a car has been moved to another tier, the boot sync says so. The game then asks the server to reset the upgraded
/// cards and pay tokens for them, and a red dot leads the player to the summary. There are no tokens until the first
/// boot sync. Other classes get this service only while the feature CLIENT_FuseAndUpgradeTokens is on, but cards are
/// always corrected.
class FuseAndUpgradeTokensContext : public Component, public IFuseAndUpgradeTokensService {
    DESCRIBE(FuseAndUpgradeTokensContext, Component, m_dependencyInjector, m_analyticsService, m_networkRequestHandler,
             m_screenManager)
public:
    static constexpr const char* kCRCPopupSeenKey = "CRCPopupSeen";

    /// Only the first call for each player has an effect.
    void Initialise(bool areCardCorrectionsRequired);
    void ForgetPlayer();
    static void SetCRCFlowSeen(bool isSeen);

    bool HasTokens() override { return m_player.dataCollection && m_player.dataCollection->HasTokens(); }
    std::vector<GUID> GetFuseTokenGuidsByTier(int tier) const override { return Guids(Kind::Fuse, tier); }
    std::vector<GUID> GetUpgradeTokenGuidsByTier(int tier) const override { return Guids(Kind::Upgrade, tier); }
    int GetUpgradeTokenCountByTier(int tier) override { return Count(Kind::Upgrade, tier); }
    int GetFuseTokenCountByTier(int tier) override { return Count(Kind::Fuse, tier); }
    std::string GetAnalyticStringOfHeldFuseTokens() override { return AnalyticsString(Kind::Fuse); }
    std::string GetAnalyticStringOfHeldUpgradeTokens() override { return AnalyticsString(Kind::Upgrade); }
    /// Does nothing while the summary is open or being fetched.
    void RequestCRCSummaryFlow(std::function<void()> onSuccess, std::function<void()> onFailure) override;
    bool RequiresCRCRedDot() override;

private:
    using Kind = FuseAndUpgradeTokensDataCollection::Kind;

    std::vector<GUID> Guids(Kind kind, int tier) const;
    int Count(Kind kind, int tier) { return m_player.dataCollection ? m_player.dataCollection->Count(kind, tier) : 0; }
    std::string AnalyticsString(Kind kind) {
        return m_player.dataCollection ? m_player.dataCollection->AnalyticsString(kind) : "";
    }

    Routine RequestGarageCorrection();
    void SendInitiatedAnalytic();
    Routine GetCorrectionsSummaryAndCommenceCRCFlow(std::function<void()> onSuccess, std::function<void()> onFailure);
    void InitiateFlowHandler();

    Use<IDependencyInjector> m_dependencyInjector;
    Use<IAnalyticsService> m_analyticsService;
    Use<IGenericNetworkRequestHandler> m_networkRequestHandler;
    Use<IScreenManager> m_screenManager;

    struct OfPlayer {
        std::shared_ptr<FuseAndUpgradeTokensDataCollection> dataCollection{};  // null until Initialise is called
        std::optional<CardCorrectionSummaryData> summaryData{};
        bool isSummaryRequestInProgress = false;
    };
    OfPlayer m_player;
    Ref<CRCSummaryUIFlowHelper> m_flowHandler;  // exists as long as its popup
};

}  // namespace gridlane
