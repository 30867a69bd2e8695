// The platform's older shop, whose items are paid for with money, a video, an offer wall or a like. The game doesn't
// create it by itself.
#pragma once

#include <string>
#include <vector>

#include "contracts/ads/i_ads_manager.h"
#include "platform/corvex_singleton.h"

namespace gridlane::Corvex {

class StoreManager : public CorvexSingleton<StoreManager> {
    DESCRIBE(StoreManager, CorvexSingleton<StoreManager>, m_storeItems)
public:
    NAMED_ENUM_IN_CLASS(StoreItemType, int, IAP, IncentivisedVideoAd, OfferWall, FacebookLike)
    NAMED_ENUM_IN_CLASS(StoreItemReward, int, Cash, Gold, Tickets)

    struct StoreItem {
        std::string m_sName{};
        StoreItemType m_purchaseType{};
        StoreItemReward m_rewardType{};
        bool m_bIsAvailable = true;
        std::string m_sIAPProductId{};
        AdZone m_adZone = AdZone::Default;
        std::string m_sSocialPage = "pages/community.html";  // the page that the player has to like
        MEMBERS(StoreItem, m_sName, m_purchaseType, m_rewardType, m_bIsAvailable, m_sIAPProductId, m_adZone,
                m_sSocialPage)
    };

    std::vector<StoreItem> m_storeItems;

    static bool HasLikedOnFacebook();
    static void SetHasLikedOnFacebook(bool hasLiked);

    /// The first item with that name; null when there is none.
    const StoreItem* FindStoreItem(const std::string& name) const;
    bool IsItemAvailable(const StoreItem& item) const;
    /// What isn't known stays empty, or -1 for the quantity.
    bool GetItemReward(const StoreItem& item, std::string& currency, int& quantity) const;
    void PurchaseItem(const StoreItem& item);
};

}  // namespace gridlane::Corvex
