/*
 * Passes each question about a shop item, and each purchase, to whatever its purchase type calls
 * for: the purchase manager, the ads manager or a web page. A Facebook like has no such manager,
 * so a flag in the player prefs stands for it: PurchaseItem sets it, and IsItemAvailable then
 * stops offering the item.
 */
#include "spare/features/store_manager.h"

#include <algorithm>

#include "contracts/game/game.h"
#include "features/ads/mediation/ads_manager.h"
#include "platform/corvex_player_prefs.h"
#include "platform/system_dialog.h"
#include "spare/features/iap_manager.h"

namespace gridlane::Corvex {

DESCRIBED(StoreManager)

namespace {

constexpr char kLikedKey[] = "LikedOnFacebook";

}  // namespace

bool StoreManager::HasLikedOnFacebook() {
    return CorvexPlayerPrefs::GetInt(kLikedKey, 0) == 1;
}

void StoreManager::SetHasLikedOnFacebook(bool hasLiked) {
    CorvexPlayerPrefs::SetInt(kLikedKey, hasLiked ? 1 : 0);
}

const StoreManager::StoreItem* StoreManager::FindStoreItem(const std::string& name) const {
    auto item = std::ranges::find(m_storeItems, name, &StoreItem::m_sName);
    // The pointer leads into m_storeItems, so it holds only until that vector changes.
    return item == m_storeItems.end() ? nullptr : &*item;
}

bool StoreManager::IsItemAvailable(const StoreItem& item) const {
    // An item switched off in its own data is unavailable whatever the managers would say.
    if (!item.m_bIsAvailable) {
        return false;
    }
    switch (item.m_purchaseType) {
        case StoreItemType::IAP:
            return IAPManager::Get()->IsIAPAvailable(item.m_sIAPProductId);
        case StoreItemType::IncentivisedVideoAd:
            return Game::AdsManager()->IsIncentivisedVideoAvailable(item.m_adZone);
        case StoreItemType::OfferWall:
            return Game::AdsManager()->IsOfferWallAvailable(item.m_adZone);
        case StoreItemType::FacebookLike:
            return !HasLikedOnFacebook();
    }
    // Reached only if the type holds a value outside the four named ones.
    return false;
}

bool StoreManager::GetItemReward(const StoreItem& item, std::string& currency, int& quantity) const {
    // Both results are reset before the first return, so a caller doesn't find old values in them
    // even when the answer is false.
    currency.clear();
    quantity = -1;
    if (!item.m_bIsAvailable) {
        return false;
    }
    switch (item.m_purchaseType) {
        case StoreItemType::IAP:
            return IAPManager::Get()->GetIAPReward(item.m_sIAPProductId, currency, quantity);
        case StoreItemType::IncentivisedVideoAd:
            return Game::AdsManager()->GetIncentivisedVideoReward(currency, quantity, item.m_adZone);
        case StoreItemType::OfferWall:
            // True here comes with an empty currency and a quantity of -1.
            return true;
        case StoreItemType::FacebookLike:
            // The item names only the kind of reward, so the quantity stays -1.
            currency = ToText(item.m_rewardType);
            return true;
    }
    return false;
}

// Availability isn't checked here; a caller that needs it asks IsItemAvailable first.
void StoreManager::PurchaseItem(const StoreItem& item) {
    switch (item.m_purchaseType) {
        case StoreItemType::IAP:
            IAPManager::Get()->StartIAPPurchase(item.m_sIAPProductId);
            break;
        case StoreItemType::IncentivisedVideoAd:
            Game::AdsManager()->ShowIncentivisedVideo(item.m_adZone);
            break;
        case StoreItemType::OfferWall:
            Game::AdsManager()->ShowOfferWall(item.m_adZone);
            break;
        case StoreItemType::FacebookLike:
            SystemDialog::ShowWebPage(item.m_sSocialPage);
            // Set as soon as the page has been requested, without waiting for what the player does
            // there.
            SetHasLikedOnFacebook(true);
            break;
    }
}

}  // namespace gridlane::Corvex
