// Messages of the maker to its players.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "foundation/injectable.h"

namespace engine {
class Texture;
}  // namespace engine

namespace gridlane {

class CorvexCampaignDetails;

class ICorvexCampaignsService : public IInjectable {
public:
    using CampaignsAction =
        std::function<void(const std::vector<std::shared_ptr<CorvexCampaignDetails>>& campaigns, bool success)>;

    virtual void Setup() = 0;
    virtual void RequestAllInboxCampaigns(CampaignsAction callback) = 0;
    virtual void RequestInboxCampaigns(int startIndex, int endIndex, CampaignsAction callback) = 0;
    virtual void RequestAllInterstitialCampaigns(CampaignsAction callback) = 0;
    virtual void RequestInterstitialCampaigns(int startIndex, int endIndex, CampaignsAction callback) = 0;
    /// The picture is null when it can't be had.
    virtual void RequestPrimaryCampaignTexture(const std::shared_ptr<CorvexCampaignDetails>& campaign,
                                               std::function<void(std::shared_ptr<Texture>)> callback) = 0;
    virtual void ReleaseCampaignTexture(const std::shared_ptr<Texture>& texture) = 0;
    virtual int NumberOfUnseenInboxCampaigns() const = 0;
    virtual int NumberOfUnreadInboxCampaigns() const = 0;
    virtual int NumberOfUnreadInterstitialCampaigns() const = 0;
    virtual int NumberOfInboxCampaigns() const = 0;
    virtual bool HasCampaignBeenSeen(const std::string& campaign) const = 0;
    virtual bool HasCampaignBeenRead(const std::string& campaign) const = 0;
    virtual void MarkCampaignAsRead(const std::shared_ptr<CorvexCampaignDetails>& campaign) = 0;
    virtual void MarkCampaignAsSeen(const std::shared_ptr<CorvexCampaignDetails>& campaign) = 0;
    virtual void SaveCampaignsState() = 0;
};

}  // namespace gridlane
