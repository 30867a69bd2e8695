// The player's cards: those in the garage, and those that were won and wait to be kept or sold.
#pragma once

#include <unordered_set>

#include "contracts/game/i_game_part.h"
#include "contracts/player/i_player_deck_service.h"
#include "foundation/events/event_router.h"
#include "player/deck/card_pile.h"
#include "player/deck/deck_cache.h"
#include "player/deck/garage_census.h"
#include "player/player_component.h"

namespace gridlane {

class CardManufacturerData;
class CardRecordUpdater;
class CardSlotPackData;
class HoldingPool;
class IAnalyticsService;
class ICurrencyAdjustmentService;
class IDependencyInjector;
class IGenericNetworkRequestHandler;
class IProviderAchievements;
struct CardFuseCardsData;
struct CardGetData;
enum class HeldCardChoice : uint8_t;

/// Only this class changes the two lists. Screens ask for a change by an event (left), and another event reports it
/// (right):
///
///   Card_Hold                     PlayerDeck_CardHeld
///   Card_Keep, Card_KeepAndLock   PlayerDeck_HeldCardKept; PlayerDeck_CardKept for a card that the server has kept
///   Card_Sell                     PlayerDeck_HeldCardSold, PlayerDeck_KeptCardSold
///   Card_Lock, Card_Unlock        PlayerDeck_CardLocked, PlayerDeck_CardUnlocked
///   Card_FuseCards                PlayerDeck_CardFusing, then PlayerDeck_CardsUsedForFusing
///   Slot_Buy                      PlayerDeck_NumFreeSlotsChanged
///
/// An event carries either the card or the view that shows it. Held cards are kept and sold at once, and the
/// HoldingPool tells the server. All other changes wait for the server's answer, and a refusal changes nothing.
class PlayerDeck : public PlayerComponent, public IPlayerDeckService, public IGamePart {
    DESCRIBE(PlayerDeck, PlayerComponent, m_genericNetworkRequestHandler, m_currencyAdjustmentService,
             m_dependencyInjector, m_analyticsService, m_achievements, m_holdingPool)
public:
    std::shared_ptr<CardRecord> GetKeptCard(const GUID& cardRecord) const override;
    std::shared_ptr<CardRecord> GetHeldCard(const GUID& cardRecord) const override;
    bool HasHadPrizeCardWithGuid(const GUID& car) const override { return m_userPrizeCardDataGuids.contains(car); }
    bool ContainsCardsThatAreUpgraded() const override;
    int GetNumTierCardsKept(int tier) const override { return m_census.CardsOfTier(tier); }
    bool HasKeptCardOfType(const CardData& car) const override;
    void NetworkUpdateKeptCardWithEvent(const Json& cardRecord, GameEventCode event) override;
    void NetworkUpdateKeptCardWithEvent(const CardRecordDto& cardRecord, GameEventCode event) override;
    Ref<PlayerDeck> PlayerDeckInstance() override { return this; }
    const CardRecordList& HeldCards() const override { return m_heldCards.Cards(); }
    const CardRecordList& KeptCards() const override { return m_keptCards.Cards(); }
    DateTime LastModifiedDateTime() const override { return m_lastModifiedDateTime; }
    int TotalNumCardSlots() const override { return m_keptCards.Count() + FreeSlots(); }
    int NumKeptCardSlotsAvailable() const override { return std::max(FreeSlots(), 0); }
    bool AwardedCardThisSession() const override { return m_awardedCardThisSession; }

    /// The weakest cards come first.
    const CardRecordList& KeptCardsSortedByHandRating() const { return m_census.ByHandRating(); }
    bool IsKeptCard(const CardRecord& card) const;
    bool IsHeldCard(const CardRecord& card) const;
    bool HasKeptCardWithGuid(const GUID& car) const;
    bool HasHeldCardWithGuid(const GUID& car) const;
    bool HasHeldCardOfType(const CardData& car) const;
    /// A kept card can be sold only if the others still make a hand. Whether it is locked isn't checked here.
    bool CanSellCard(const CardRecord& card) const;
    bool ContainsCardsThatRequireServicing() const;
    /// The number of different cars.
    int GetNumUniqueKeptCards() const;
    int GetNumUniqueManufacturerKeptCards(const CardManufacturerData& manufacturer) const;

    /// Like NetworkUpdateKeptCardWithEvent. Returns null and logs an error if the card isn't kept.
    std::shared_ptr<CardRecord> ReceiveNetworkUpdatedKeptCard(const CardRecordDto& record, GameEventCode event);
    std::shared_ptr<CardRecord> ReceiveNetworkUpdatedKeptCard(const Json& record, GameEventCode event);

    /// Lends the player the last boss's five cards. They are listed as kept cards, but no count includes them.
    void SetupForFirstTutorialMatch();
    /// Takes the lent cards away again, by emptying the garage.
    void FinaliseFirstTutorialMatch();

    /// Calculates the hash of the cards that the last run has stored. By it the server sees whether they have changed.
    Routine CalculateSavedDeckHashAsync();
    /// The hash, once it is known.
    std::optional<std::string> DeckHash() const;
    /// The hash of the cards that are stored now. Throws if the cache is damaged.
    std::string CalculateSavedDeckHash();
    /// Helps developers to find out why a sync has sent the whole deck.
    void TryLogPlayerDeckDiff(RecordList<CardRecordDto> serverDeck) { m_cache.LogDifferences(std::move(serverDeck)); }

    /// Routes PlayerDeck_CardRemoved for each card and empties the list. The deck's own lists don't change.
    static void RemoveCardRecords(CardRecordList& cards);

    void ForgetPlayer() override;

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnPause(bool paused) override;
    void OnQuit() override { m_cache.Flush(); }

private:
    // ---- Adding and removing cards (player_deck.cpp)
    void AddKeptCard(const std::shared_ptr<CardRecord>& card);
    /// Both return null when the card isn't there.
    std::shared_ptr<CardRecord> RemoveKeptCard(const GUID& id);
    std::shared_ptr<CardRecord> RemoveCard(CardPile& pile, const GUID& id);
    /// Removes a kept or held card that is sold, used up by a fuse or expired. Null when it isn't there.
    std::shared_ptr<CardRecord> GiveUp(const GUID& id);
    /// Call it after a card was added or has changed.
    void Track(const std::shared_ptr<CardRecord>& card);
    void Stamp();
    void ReportAchievements(int tierOfNewCard);
    CardRecordUpdater& Updater();

    void OnNetworkReceivedPlayerDeck(const Param& parameter);
    void ReceiveNetworkPlayerDeck(const RecordList<CardRecordDto>& records);
    void ApplyChoices();
    /// Returns null and logs an error if the record can't be read.
    std::shared_ptr<CardRecord> NewCard(const CardRecordDto& record) const;
    /// Held cards are updated too, unless the player has decided about them and the server hasn't heard of it yet.
    void OnNetworkReceivedCardRecords(const Param& parameter);
    template <class ServerRecord>
    std::shared_ptr<CardRecord> UpdateKeptCard(const GUID& id, const ServerRecord& record, GameEventCode event,
                                               std::string_view method);
    void OnNetworkReceivedUserPrizeCarData(const std::vector<std::string>& cars);
    void OnCardGet(const CardGetData& got);
    void OnSaveGameDeleted() { m_cache.Delete(); }

    // ---- What the player does (player_deck_operations.cpp)
    /// Sends the request, and calls `receive` with the card record that the answer has under `key`.
    template <class Request, class Answer>
    void Ask(const Request& request, std::string_view name, std::string_view key,
             std::shared_ptr<CardRecordDto> Answer::* record, void (PlayerDeck::*receive)(const CardRecordDto&));
    void OnCardHold(const Param& parameter);
    void OnCardKeep(const Param& parameter);
    void OnCardKeepAndLock(const Param& parameter);
    void OnCardSell(const Param& parameter);
    void OnCardLocked(const Param& parameter);
    void OnCardUnlocked(const Param& parameter);
    void OnCardFuseCards(const CardFuseCardsData& fuse);
    void OnSlotBuy(CardSlotPackData& pack);
    void ReceiveNetworkKeptCard(const CardRecordDto& record);
    void ReceiveNetworkSoldCard(const CardRecordDto& record);
    void ReceiveNetworkLockedCard(const CardRecordDto& record);
    void ReceiveNetworkUnlockedCard(const CardRecordDto& record);
    void ReceiveNetworkFusedCards(const CardRecordDto& upgraded, const RecordList<CardRecordDto>& feeders);
    /// Gives up the held cards whose time is over. It runs once a second, and whenever the player decides about a held
    /// card. Read from the event which card that is before you call this, because the view may not show it any more
    /// afterwards. The server leaves this to the game, because it may hear of a decision late.
    void CheckForExpiredHeldCards();

    void KeepLocally(const std::shared_ptr<CardRecord>& card, HeldCardChoice choice);
    void SellLocally(const std::shared_ptr<CardRecord>& card);
    void AddCashOfSale(int cash);
    /// Below 0 if the garage is overfilled.
    int FreeSlots() const;
    void OnSetNumFreeSlots(int slots) { m_freeSlotsOnServer = slots; }

    Use<IGenericNetworkRequestHandler> m_genericNetworkRequestHandler;
    Use<ICurrencyAdjustmentService> m_currencyAdjustmentService;
    Use<IDependencyInjector> m_dependencyInjector;
    Use<IAnalyticsService> m_analyticsService;
    Use<IProviderAchievements> m_achievements;
    Use<HoldingPool> m_holdingPool;
    Subscriptions m_subscriptions;

    CardPile m_keptCards;
    CardPile m_heldCards;
    GarageCensus m_census;
    /// Cards that were given up in this run, except those that the server has brought back. An open screen or a
    /// reward that hasn't been shown yet may still have such a card, but must not add it to the deck again.
    std::unordered_set<GUID> m_givenUp;
    std::unordered_set<GUID> m_userPrizeCardDataGuids;
    DateTime m_lastModifiedDateTime;
    bool m_awardedCardThisSession = false;
    double m_nextHeldCardExpirationCheckTime = 0;  // in unscaled time
    std::shared_ptr<CardRecordUpdater> m_cardRecordUpdater;

    DeckCache m_cache;
    /// It never changes, because every sync of this run is sent with the hash of these cards.
    std::optional<DeckCache::Stored> m_localStoredCards;

    int m_freeSlotsOnServer = 0;
};

}  // namespace gridlane
