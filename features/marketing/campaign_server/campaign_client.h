// What the older and the newer client of the campaign server have in common.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "features/marketing/campaign_server/campaign_details.h"
#include "features/marketing/campaign_server/corvex_server.h"
#include "platform/remote_config/remote_config.h"

namespace gridlane {

/// Returns none when the answer isn't a list of campaigns.
std::optional<std::vector<CampaignDetails>> ReadCampaigns(const Json& answer);
/// The campaign ids in the remote configuration: the values of all keys with "CPCampaign" in their name, except "None".
std::vector<std::string> CampaignIdsOf(const RemoteConfig::Values& values);
bool AreTargetedAdsAllowed();
/// Answers on the main thread, once the app platform has been checked. The id is empty unless the player allows
/// targeted advertising.
void RequestAdvertisingId(std::function<void(std::string)> answered);

template <class T>
class CampaignClient : public CorvexServer<T> {
protected:
    /// The campaigns that the server has named; none when the request has failed.
    using Answer = std::optional<std::vector<CampaignDetails>>;

    std::string GetDevServerBaseAddress() const override { return MakersServices::Address(); }
    std::string GetSandboxServerBaseAddress() const override { return MakersServices::Address(); }
    std::string GetProductionServerBaseAddress() const override { return MakersServices::Address(); }

    /// Fetches and activates the remote configuration. `ids` stays empty when that fails.
    Routine FetchCampaignIds(std::optional<std::vector<std::string>>& ids) {
        AWAIT(m_remoteConfig->Fetch(TimeSpan::FromMinutes(5)));
        if (m_remoteConfig->LastFetchStatus() == RemoteConfig::FetchStatus::Success) {
            m_remoteConfig->Activate();
            ids = CampaignIdsOf(m_remoteConfig->AllValues());
        }
    }

    /// `response` is the JSON from which the answer was read, and null when the server sent anything else.
    void AskForCampaigns(CampaignRequest request, const std::string& userId,
                         std::function<void(const Answer&, const Json& response)> answered) {
        if (!userId.empty()) {
            request.campaignIds.push_back(userId);
        }
        if (!AreTargetedAdsAllowed()) {
            request.userAdId.clear();  // the player may have changed their mind since it was read
        }
        this->Post(request, CampaignRequest::kPath, [answered = std::move(answered)](bool, const Json& response) {
            answered(ReadCampaigns(response), response);
        });
    }

private:
    std::shared_ptr<RemoteConfig> m_remoteConfig = RemoteConfig::Default();
};

}  // namespace gridlane
