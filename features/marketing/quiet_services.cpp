// What the game does until messages exist: there are none, and none is waited for.
#include "contracts/game/module_table.h"
#include "contracts/marketing/i_campaign_interstitial_service.h"
#include "contracts/marketing/i_corvex_campaigns_service.h"
#include "contracts/marketing/i_deep_links_service.h"
#include "engine/program/main_thread.h"

namespace gridlane {
namespace {

// Answers each request for messages with an empty list. All counts are zero and every message
// counts as seen and read, so a caller finds nothing to show.
class QuietCampaigns final : public Object, public ICorvexCampaignsService {
public:
    void Setup() override {}
    void RequestAllInboxCampaigns(CampaignsAction callback) override { Answer(callback); }
    // Both numbers are ignored, since any part of an empty list is empty.
    void RequestInboxCampaigns(int, int, CampaignsAction callback) override { Answer(callback); }
    void RequestAllInterstitialCampaigns(CampaignsAction callback) override { Answer(callback); }
    void RequestInterstitialCampaigns(int, int, CampaignsAction callback) override { Answer(callback); }
    void RequestPrimaryCampaignTexture(const std::shared_ptr<CorvexCampaignDetails>&,
                                       std::function<void(std::shared_ptr<Texture>)> callback) override {
        // Null stands for a picture that isn't there. The callback is answered all the same, so a
        // caller that waits for it can go on.
        MainThread::Post([callback] { callback(nullptr); });
    }
    // Nothing to release, as only null was handed out.
    void ReleaseCampaignTexture(const std::shared_ptr<Texture>&) override {}
    int NumberOfUnseenInboxCampaigns() const override { return 0; }
    int NumberOfUnreadInboxCampaigns() const override { return 0; }
    int NumberOfUnreadInterstitialCampaigns() const override { return 0; }
    int NumberOfInboxCampaigns() const override { return 0; }
    // True agrees with the count of zero unseen messages; false would present any id as something
    // new.
    bool HasCampaignBeenSeen(const std::string&) const override { return true; }
    bool HasCampaignBeenRead(const std::string&) const override { return true; }
    void MarkCampaignAsRead(const std::shared_ptr<CorvexCampaignDetails>&) override {}
    void MarkCampaignAsSeen(const std::shared_ptr<CorvexCampaignDetails>&) override {}
    void SaveCampaignsState() override {}

private:
    static void Answer(const CampaignsAction& callback) {
        // Posted instead of called in place. The lambda holds its own copy of the callback,
        // because the reference may be gone by the time it runs.
        MainThread::Post([callback] { callback({}, true); });
    }
};

class QuietInterstitials final : public Object, public ICampaignInterstitialService {
public:
    // True from the start, so that nobody waits for interstitials that won't come.
    bool HaveInterstitialsBeenDisplayed() const override { return true; }
};

class QuietDeepLinks final : public Object, public IDeepLinksService {
public:
    void HandleDeepLink(const std::shared_ptr<DeepLinkData>&) override {}
};

// Runs during static initialisation. The && registers the three in order, and a false result would
// skip those after it.
const bool s_registered = ModuleTable::StandIn<QuietCampaigns>() && ModuleTable::StandIn<QuietInterstitials>() &&
                          ModuleTable::StandIn<QuietDeepLinks>();

}  // namespace
}  // namespace gridlane
