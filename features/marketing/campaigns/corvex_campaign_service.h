// Knows which messages there are for the player, and which of them they have seen and read.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "contracts/accounts/i_login_service.h"
#include "contracts/game/freshness.h"
#include "contracts/game/i_game_part.h"
#include "contracts/marketing/i_corvex_campaigns_service.h"
#include "features/marketing/campaign_server/campaign_client.h"
#include "features/marketing/campaign_server/seen_campaigns.h"
#include "features/marketing/campaigns/corvex_campaign_details.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// After each boot sync it asks which campaigns belong in the inbox and which over the home screen. The messages
/// themselves are fetched anew for each request. A message that the player has seen stays seen, whatever later versions
/// it gets.
class CorvexCampaignService : public CampaignClient<CorvexCampaignService>,
                              public ICorvexCampaignsService,
                              public ICorvexCampaignDebugService,
                              public IGamePart {
    DESCRIBE(CorvexCampaignService, CorvexSingleton<CorvexCampaignService>, m_loginService)
public:
    void Setup() override;
    /// Some messages are meant for one player only, and the next request for the ids may fail.
    void ForgetPlayer() override;

    void RequestInboxCampaigns(int startIndex, int endIndex, CampaignsAction callback) override;
    void RequestInterstitialCampaigns(int startIndex, int endIndex, CampaignsAction callback) override;
    void RequestPrimaryCampaignTexture(const CampaignMessage& campaign, TextureAction callback) override;

    int NumberOfUnseenInboxCampaigns() const override { return CountMissing(m_inboxCampaignIds, *m_seenCampaigns); }
    int NumberOfUnreadInboxCampaigns() const override { return CountMissing(m_inboxCampaignIds, m_readCampaigns); }
    int NumberOfUnreadInterstitialCampaigns() const override {
        return CountMissing(m_interstitialCampaignIds, m_readCampaigns);
    }
    int NumberOfInboxCampaigns() const override { return static_cast<int>(m_inboxCampaignIds.size()); }

    bool HasCampaignBeenSeen(const std::string& campaign) const override { return m_seenCampaigns->Has(campaign); }
    bool HasCampaignBeenRead(const std::string& campaign) const override { return m_readCampaigns.Has(campaign); }
    void MarkCampaignAsRead(const CampaignMessage& campaign) override;
    void MarkCampaignAsSeen(const CampaignMessage& campaign) override;
    void MarkCampaignAsUnread(const CampaignMessage& campaign) override;
    void MarkCampaignAsUnseen(const CampaignMessage& campaign) override;
    void SaveCampaignsState() override;

protected:
    void OnCreated() override;

private:
    using Ids = std::vector<std::string>;

    static int CountMissing(const Ids& ids, const SeenCampaigns& list);
    void OnSaveGameDeleted();
    void AskAgain() { StartRoutine(GetCampaignIds()); }
    Routine GetCampaignIds();
    void Classify(const Answer& answer, const Json& response);
    Routine RequestCampaigns(const Ids* ids, int startIndex, int endIndex, CampaignsAction callback);
    Routine LoadTextureFromWeb(std::string url, TextureAction callback);

    Use<ILoginService> m_loginService;
    std::string m_advertisingID;
    bool m_isClassifying = false;  // until this is done requests wait, or they would find no campaigns
    Ids m_inboxCampaignIds;
    Ids m_interstitialCampaignIds;
    Freshness m_freshness{this, &CorvexCampaignService::AskAgain};
    std::shared_ptr<SeenCampaigns> m_seenCampaigns = SeenCampaigns::Shared();
    SeenCampaigns m_readCampaigns{"ReadCampaigns"};
    RouterSubscription m_subscription;
};

}  // namespace gridlane
