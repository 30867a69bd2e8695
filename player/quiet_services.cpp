// What the game does until the player's possessions exist: there are none.
#include "contracts/game/module_table.h"
#include "contracts/player/i_facebook_social_service.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_prize_service.h"
#include "contracts/player/i_products_service.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "engine/program/main_thread.h"

namespace gridlane {
namespace {

class QuietPlayerDeck final : public Object, public IPlayerDeckService {
public:
    std::shared_ptr<CardRecord> GetKeptCard(const GUID&) const override { return nullptr; }
    std::shared_ptr<CardRecord> GetHeldCard(const GUID&) const override { return nullptr; }
    bool HasHadPrizeCardWithGuid(const GUID&) const override { return false; }
    bool ContainsCardsThatAreUpgraded() const override { return false; }
    int GetNumTierCardsKept(int) const override { return 0; }
    bool HasKeptCardOfType(const CardData&) const override { return false; }
    void NetworkUpdateKeptCardWithEvent(const Json&, GameEventCode) override {}
    void NetworkUpdateKeptCardWithEvent(const CardRecordDto&, GameEventCode) override {}
    Ref<PlayerDeck> PlayerDeckInstance() override { return nullptr; }
    const CardRecordList& HeldCards() const override { return m_noCards; }
    const CardRecordList& KeptCards() const override { return m_noCards; }
    DateTime LastModifiedDateTime() const override { return {}; }
    int TotalNumCardSlots() const override { return 0; }
    int NumKeptCardSlotsAvailable() const override { return 0; }
    bool AwardedCardThisSession() const override { return false; }

private:
    CardRecordList m_noCards;
};

class QuietPlayerPrizes final : public Object, public IPlayerPrizeService, public IPlayerPrizeNetworkService {
public:
    std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord(const EventGL*) const override { return nullptr; }
    std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord(const LadderGL*) const override { return nullptr; }
    std::shared_ptr<MatchPrizeRecord> GetMatchPrizeRecord(const ISinglePlayerMatchData*) const override {
        return nullptr;
    }
    std::shared_ptr<MatchPrizeRecord> GetCampaignMatchPrizeRecord(const GUID&) const override { return nullptr; }
    const std::unordered_map<GUID, std::shared_ptr<MatchPrizeRecord>>& LadderMatchPrizes() const override {
        return m_noPrizes;
    }
    void RequestAllCampaignPrizes(std::function<void(std::shared_ptr<UnlockedLocationProgressResponseDto>)>,
                                  FailureAction failureAction) override {
        MainThread::Post([failureAction] { failureAction(0, "There are no prizes yet"); });
    }

private:
    std::unordered_map<GUID, std::shared_ptr<MatchPrizeRecord>> m_noPrizes;
};

class QuietMatchHistory final : public Object, public ISinglePlayerMatchHistoryService {
public:
    std::shared_ptr<PlayerMatchState> GetMatchState(const MatchData&) const override { return nullptr; }
    std::shared_ptr<PlayerLocationState> GetLocationState(const LocationData&) const override { return nullptr; }
    const LocationData* GetLastPlayedLocation(const CampaignData&) const override { return nullptr; }
    void ResetRecentUnlockedLocation() override {}
    int GetTotalNumLocationMatchesWon() const override { return 0; }
    int GetTotalNumLocationStarsWon() const override { return 0; }
    const LocationData* RecentUnlockedLocation() const override { return nullptr; }
};

class QuietProducts final : public Object, public IProductsService {
public:
    std::shared_ptr<ProductData> GetProductForID(const std::string&) const override { return nullptr; }
    bool IsStoreSetup() const override { return false; }
    const std::vector<std::shared_ptr<ProductData>>& AllProducts() const override { return m_noProducts; }

private:
    std::vector<std::shared_ptr<ProductData>> m_noProducts;
};

class QuietInventory final : public Object, public IInventoryService {
public:
    bool DoesOwnItem(const GUID&) const override { return false; }
    std::shared_ptr<VirtualItem> GetItem(const GUID&) const override { return nullptr; }
    bool HasEnoughItems(const GUID&, int) const override { return false; }
    void AddItem(const GUID&, int) override {}
    std::shared_ptr<InventoryItem> GetItemDefinition(const GUID&) const override { return nullptr; }
    std::string GetCatalogueChecksum() const override { return ""; }
    std::vector<GUID> GetAllInventoryItemGuidsOfType(const std::string&) const override { return {}; }
    bool IsPopulated() const override { return false; }
};

class QuietProfilePictures final : public Object, public IFacebookSocialService {
public:
    void FetchFacebookProfilePicture(const std::string&, std::function<void(std::shared_ptr<Texture>)> completedAction,
                                     bool) override {
        MainThread::Post([completedAction] { completedAction(nullptr); });
    }
    void ClearFacebookProfilePicCache() override {}
};

const bool s_registered = ModuleTable::StandIn<QuietPlayerDeck>() && ModuleTable::StandIn<QuietPlayerPrizes>() &&
                          ModuleTable::StandIn<QuietMatchHistory>() && ModuleTable::StandIn<QuietProducts>() &&
                          ModuleTable::StandIn<QuietInventory>() && ModuleTable::StandIn<QuietProfilePictures>();

}  // namespace
}  // namespace gridlane
