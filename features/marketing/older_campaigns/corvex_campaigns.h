// The older client of the campaign server. It keeps all messages in memory, and asks for them anew every hour.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/signal.h"
#include "features/marketing/campaign_server/campaign_client.h"
#include "features/marketing/campaign_server/seen_campaigns.h"
#include "features/marketing/older_campaigns/campaign.h"
#include "features/marketing/older_campaigns/corvex_campaigns_logging.h"

namespace gridlane {

/// For this client a message that comes in a higher version counts as unseen again.
class CorvexCampaigns : public CampaignClient<CorvexCampaigns> {
    DESCRIBE(CorvexCampaigns, CorvexSingleton<CorvexCampaigns>, m_refreshTime, m_loadCreativeImagesOnCreation,
             m_logLevel)
public:
    using Campaigns = std::vector<Ref<Campaign>>;

    /// Raised after each answer, even a failed one. The campaigns of the previous answer are gone by then.
    Signal<> CampaignsUpdated;

    void StartGettingCampaigns();
    void StopGettingCampaigns(bool unloadImages);
    bool IsGettingCampaigns() const { return m_campaignRefreshRoutine.IsRunning(); }
    void ForceRefresh();
    /// Stops for good: the client can't be started again. Does nothing while there are no messages for the inbox.
    void DestroyCampaigns();
    /// The seconds until the next refresh.
    double NextRefreshTime() const;

    const Campaigns& AllCampaigns() const { return m_campaigns; }
    Campaigns CampaignsOf(CampaignIntent intent) const;
    Campaigns InboxCampaigns() const { return CampaignsOf(CampaignIntent::InboxMessage); }
    Campaigns InterstitialCampaigns() const { return CampaignsOf(CampaignIntent::Interstitial); }
    int CampaignCount(CampaignIntent intent) const { return static_cast<int>(CampaignsOf(intent).size()); }
    Campaigns UnseenCampaigns(CampaignIntent intent) const;
    bool HasUnseenCampaigns(CampaignIntent intent) const { return !UnseenCampaigns(intent).empty(); }
    /// Whether there are messages for the inbox. Interstitials don't count.
    bool HasAnyCampaigns() const { return CampaignCount(CampaignIntent::InboxMessage) > 0; }
    bool HasSeenCampaign(const Campaign& campaign) const {
        return m_seenCampaigns->HasSince({campaign.Id(), campaign.Version()});
    }
    /// Remembers the message, and saves the list at once.
    void AddSeenCampaign(const std::string& id, int version);

    /// Both do nothing while there are no messages for the inbox.
    void LoadImages();
    void UnloadImages(bool primary, bool thumbnails);

    const std::string& UserId() const { return m_userId; }
    void SetUserId(std::string id) { m_userId = std::move(id); }
    void SetUserAdvertisingID(std::string id) { userAdvertisingId = std::move(id); }
    CorvexCampaignsLogging::LogLevel LogLevel() const { return m_logLevel; }

protected:
    void OnCreated() override;

private:
    Routine RefreshNowAndThen();
    Routine Fetch();
    void OnAnswer(const Answer& answer);
    void AddCampaign(const CampaignDetails& details);
    void DropCampaigns();

    int m_refreshTime = 3600;  // seconds
    bool m_loadCreativeImagesOnCreation = false;
    CorvexCampaignsLogging::LogLevel m_logLevel = CorvexCampaignsLogging::LogLevel::Info;

    Campaigns m_campaigns;
    bool m_isDestroyed = false;
    std::shared_ptr<SeenCampaigns> m_seenCampaigns = SeenCampaigns::Shared();
    Started m_campaignRefreshRoutine;
    std::optional<double> m_lastFetchTime;
    std::string userAdvertisingId;
    std::string m_userId;
};

}  // namespace gridlane
