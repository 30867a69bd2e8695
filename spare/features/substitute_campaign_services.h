// Campaign services that need no server, for development. The game itself uses neither.
#pragma once

#include <set>
#include <string>

#include "contracts/marketing/i_corvex_campaigns_service.h"
#include "features/marketing/campaigns/corvex_campaign_details.h"

namespace gridlane {

/// A service without any messages.
class NullCorvexCampaignService : public Object, public ICorvexCampaignsService {
public:
    void Setup() override {}
    // Answers before it returns, with an empty list, so a caller waiting for the callback can go
    // on.
    void RequestInboxCampaigns(int, int, CampaignsAction callback) override { callback({}, true); }
    void RequestInterstitialCampaigns(int, int, CampaignsAction callback) override { callback({}, true); }
    // There is no picture to give, so the callback must cope with null.
    void RequestPrimaryCampaignTexture(const CampaignMessage&, TextureAction callback) override { callback(nullptr); }
    int NumberOfUnseenInboxCampaigns() const override { return 0; }
    int NumberOfUnreadInboxCampaigns() const override { return 0; }
    int NumberOfUnreadInterstitialCampaigns() const override { return 0; }
    int NumberOfInboxCampaigns() const override { return 0; }
    bool HasCampaignBeenSeen(const std::string&) const override { return false; }
    bool HasCampaignBeenRead(const std::string&) const override { return false; }
    void MarkCampaignAsRead(const CampaignMessage&) override {}
    void MarkCampaignAsSeen(const CampaignMessage&) override {}
    // The test service inherits this as well, so its marks last only as long as the object.
    void SaveCampaignsState() override {}
};

/// Fifteen messages and two interstitials, with the game's own pictures. What the player has seen and read isn't saved.
class TestCorvexCampaignsService : public NullCorvexCampaignService, public ICorvexCampaignDebugService {
public:
    // Has to run before the requests, since both lists are empty until then.
    void Setup() override;
    // The callback runs inside this call, so the caller must be ready for it before asking.
    void RequestInboxCampaigns(int startIndex, int endIndex, CampaignsAction callback) override {
        callback(PartOf(m_inbox, startIndex, endIndex), true);
    }
    void RequestInterstitialCampaigns(int startIndex, int endIndex, CampaignsAction callback) override {
        // The indices count within the interstitials alone: the first is at 0, although its id is
        // "15".
        callback(PartOf(m_interstitials, startIndex, endIndex), true);
    }
    void RequestPrimaryCampaignTexture(const CampaignMessage& campaign, TextureAction callback) override;
    int NumberOfInboxCampaigns() const override { return static_cast<int>(m_inbox.size()); }
    // Goes by the id's text, such as "3"; an id that was never marked counts as not seen.
    bool HasCampaignBeenSeen(const std::string& campaign) const override { return m_seen.contains(campaign); }
    bool HasCampaignBeenRead(const std::string& campaign) const override { return m_read.contains(campaign); }
    void MarkCampaignAsRead(const CampaignMessage& campaign) override;
    void MarkCampaignAsUnread(const CampaignMessage& campaign) override;
    // Changes only the set, since IsMessageNew follows reading and not seeing. Marking twice has
    // no further effect.
    void MarkCampaignAsSeen(const CampaignMessage& campaign) override { m_seen.insert(campaign->ID); }
    // An id that isn't in the set is simply passed over.
    void MarkCampaignAsUnseen(const CampaignMessage& campaign) override { m_seen.erase(campaign->ID); }

private:
    // Filled by Setup in the order of the samples, so the position of a message equals its id.
    CampaignMessages m_inbox;
    CampaignMessages m_interstitials;
    // Holds ids from both lists, which works because no id occurs in both.
    std::set<std::string> m_seen;
    // Must agree with IsMessageNew of the messages, so change it through the two methods that mark
    // them.
    std::set<std::string> m_read;
};

}  // namespace gridlane
