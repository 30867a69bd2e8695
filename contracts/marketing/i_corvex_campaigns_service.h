// Messages of the game's maker to its players.
#pragma once

#include <algorithm>
#include <functional>
#include <limits>
#include <memory>
#include <string>
#include <vector>

#include "engine/view/texture.h"
#include "foundation/injectable.h"

namespace gridlane {

class CorvexCampaignDetails;

/// The items from one index up to another, as far as the list reaches.
template <class T>
std::vector<T> PartOf(const std::vector<T>& list, int startIndex, int endIndex) {
    int end = std::clamp(endIndex, 0, static_cast<int>(list.size()));
    return {list.begin() + std::clamp(startIndex, 0, end), list.begin() + end};
}

/// Every request is answered, on the main thread.
class ICorvexCampaignsService : public IInjectable {
public:
    using CampaignsAction =
        std::function<void(const std::vector<std::shared_ptr<CorvexCampaignDetails>>& campaigns, bool success)>;
    /// Called with the picture, or with null when it can't be had. The picture is freed when nobody holds it any more.
    using TextureAction = std::function<void(const std::shared_ptr<Texture>&)>;

    virtual void Setup() = 0;
    void RequestAllInboxCampaigns(CampaignsAction callback) { RequestInboxCampaigns(0, kAll, std::move(callback)); }
    virtual void RequestInboxCampaigns(int startIndex, int endIndex, CampaignsAction callback) = 0;
    void RequestAllInterstitialCampaigns(CampaignsAction callback) {
        RequestInterstitialCampaigns(0, kAll, std::move(callback));
    }
    virtual void RequestInterstitialCampaigns(int startIndex, int endIndex, CampaignsAction callback) = 0;
    virtual void RequestPrimaryCampaignTexture(const std::shared_ptr<CorvexCampaignDetails>& campaign,
                                               TextureAction callback) = 0;
    virtual int NumberOfUnseenInboxCampaigns() const = 0;
    virtual int NumberOfUnreadInboxCampaigns() const = 0;
    virtual int NumberOfUnreadInterstitialCampaigns() const = 0;
    virtual int NumberOfInboxCampaigns() const = 0;
    virtual bool HasCampaignBeenSeen(const std::string& campaign) const = 0;
    virtual bool HasCampaignBeenRead(const std::string& campaign) const = 0;
    /// These marks are lost at the end of the program, unless SaveCampaignsState is called.
    virtual void MarkCampaignAsRead(const std::shared_ptr<CorvexCampaignDetails>& campaign) = 0;
    virtual void MarkCampaignAsSeen(const std::shared_ptr<CorvexCampaignDetails>& campaign) = 0;
    virtual void SaveCampaignsState() = 0;

private:
    static constexpr int kAll = std::numeric_limits<int>::max();
};

class ICorvexCampaignDebugService {
public:
    virtual ~ICorvexCampaignDebugService() = default;
    virtual void MarkCampaignAsUnread(const std::shared_ptr<CorvexCampaignDetails>& campaign) = 0;
    virtual void MarkCampaignAsUnseen(const std::shared_ptr<CorvexCampaignDetails>& campaign) = 0;
};

}  // namespace gridlane
