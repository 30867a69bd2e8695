/*
 * Holds the player's cards in two piles, kept and held, and changes them as the server's records
 * and the player's actions arrive. A whole deck replaces both piles, and the choices that
 * HoldingPool still stores are then applied on top. Single changes run through Track or
 * RemoveCard, which keep the updater, the cache and the time stamp in step, while the census
 * follows the kept pile alone. At the start, CalculateSavedDeckHashAsync must have finished before
 * DeckHash has a value or the stored cards can take the place of records from the server.
 */
#include "player/deck/player_deck.h"

#include <algorithm>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/card_record_updater.h"
#include "cards/card_rules.h"
#include "cards/card_upgrade_resolver.h"
#include "cards/packs/card_pack_list.h"
#include "cards/tables/card_manufacturer_list.h"
#include "contracts/accounts/i_provider_achievements.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/analytics/i_analytics_service.h"
#include "contracts/game/game.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/json.h"
#include "engine/program/clock.h"
#include "engine/program/workers.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/campaign/opponent_list.h"
#include "player/deck/holding_pool.h"
#include "player/player.h"
#include "player/player_default_user_profile.h"

namespace gridlane {

DESCRIBED(PlayerDeck)

namespace {

constexpr const char* kHashFailure = " Failed to generate hash from data. Aborting ";

const bool s_registered = ModuleTable::Register<PlayerDeck>();

}  // namespace

void PlayerDeck::OnCreated() {
    // The counts for each car are in the shared card table, so an empty count clears what an
    // earlier deck has left there.
    m_census.Count({});
    using enum GameEventCode;
    m_subscriptions.Listen(this, {Network_ReceivedPlayerDeck}, &PlayerDeck::OnNetworkReceivedPlayerDeck);
    m_subscriptions.Listen(this, {Network_ReceivedCardRecords}, &PlayerDeck::OnNetworkReceivedCardRecords);
    m_subscriptions.Listen(this, {Network_ReceivedUserPrizeCarData}, &PlayerDeck::OnNetworkReceivedUserPrizeCarData);
    m_subscriptions.Listen(this, {PlayerDeck_SetNumFreeSlots}, &PlayerDeck::OnSetNumFreeSlots);
    m_subscriptions.Listen(this, {SaveGameDeleted}, &PlayerDeck::OnSaveGameDeleted);
    m_subscriptions.Listen(this, {AnalyticsEventCode::Card_Get}, &PlayerDeck::OnCardGet);
    m_subscriptions.Listen(this, {UIEventCode::Card_Hold}, &PlayerDeck::OnCardHold);
    m_subscriptions.Listen(this, {UIEventCode::Card_Keep}, &PlayerDeck::OnCardKeep);
    m_subscriptions.Listen(this, {UIEventCode::Card_KeepAndLock}, &PlayerDeck::OnCardKeepAndLock);
    m_subscriptions.Listen(this, {UIEventCode::Card_Sell}, &PlayerDeck::OnCardSell);
    m_subscriptions.Listen(this, {UIEventCode::Card_Lock}, &PlayerDeck::OnCardLocked);
    m_subscriptions.Listen(this, {UIEventCode::Card_Unlock}, &PlayerDeck::OnCardUnlocked);
    m_subscriptions.Listen(this, {UIEventCode::Card_FuseCards}, &PlayerDeck::OnCardFuseCards);
    m_subscriptions.Listen(this, {UIEventCode::Slot_Buy}, &PlayerDeck::OnSlotBuy);
}

void PlayerDeck::OnFrame() {
    if (Clock::UnscaledTime() >= m_nextHeldCardExpirationCheckTime) {
        m_nextHeldCardExpirationCheckTime = Clock::UnscaledTime() + 1;
        CheckForExpiredHeldCards();
    }
    m_cache.Update();
    for (const std::shared_ptr<CardRecord>& card : Updater().Update()) {
        Route(GameEventCode::PlayerCardServicing_CardServiced, card);
    }
}

void PlayerDeck::OnPause(bool paused) {
    if (paused) {
        // The system may end a paused app without another call, so the changes can't wait for the
        // next frame.
        m_cache.Flush();
    }
}

void PlayerDeck::ForgetPlayer() {
    m_userPrizeCardDataGuids.clear();
    m_awardedCardThisSession = false;
}

CardRecordUpdater& PlayerDeck::Updater() {
    // Built on first use, which must come after the injector has been set.
    if (!m_cardRecordUpdater) {
        m_cardRecordUpdater = std::make_shared<CardRecordUpdater>(*m_dependencyInjector);
    }
    return *m_cardRecordUpdater;
}

// ---- What others ask about the deck

std::shared_ptr<CardRecord> PlayerDeck::GetKeptCard(const GUID& cardRecord) const {
    return m_keptCards.Find(cardRecord);
}

std::shared_ptr<CardRecord> PlayerDeck::GetHeldCard(const GUID& cardRecord) const {
    return m_heldCards.Find(cardRecord);
}

bool PlayerDeck::IsKeptCard(const CardRecord& card) const {
    return GetKeptCard(card.Guid()) != nullptr;
}

bool PlayerDeck::IsHeldCard(const CardRecord& card) const {
    return GetHeldCard(card.Guid()) != nullptr;
}

bool PlayerDeck::HasKeptCardOfType(const CardData& car) const {
    return HasKeptCardWithGuid(car.Guid());
}

bool PlayerDeck::HasKeptCardWithGuid(const GUID& car) const {
    const CardData* row = Game::CardList()->GetEntryByGuid(car);
    // Reads the count that the census keeps in the car's row, without a walk through the pile. An
    // unknown car has no row and gives false.
    return row && row->GarageKeptInstancesCount() > 0;
}

bool PlayerDeck::HasHeldCardOfType(const CardData& car) const {
    return HasHeldCardWithGuid(car.Guid());
}

bool PlayerDeck::HasHeldCardWithGuid(const GUID& car) const {
    // The census doesn't count held cards, so this has to look through the pile.
    return std::ranges::any_of(HeldCards(), [&car](const auto& card) { return card->CardData().Guid() == car; });
}

bool PlayerDeck::ContainsCardsThatAreUpgraded() const {
    return std::ranges::any_of(KeptCards(), &CardRecord::IsUpgraded);
}

bool PlayerDeck::ContainsCardsThatRequireServicing() const {
    return std::ranges::any_of(KeptCards(), &CardRecord::RequiresService);
}

int PlayerDeck::FreeSlots() const {
    // If the server counts 5 free slots and 2 cards are chosen to be kept but not yet confirmed, 3
    // are left.
    return m_freeSlotsOnServer - m_holdingPool->CardsToKeep();
}

bool PlayerDeck::CanSellCard(const CardRecord& card) const {
    // A held card isn't part of the hand, so selling it can't spoil one. For a kept card, the
    // others decide.
    return !card.Guid().IsValid() || IsHeldCard(card) ||
           LeavesAHand(KeptCardsSortedByHandRating(), card, Game::Player()->PlayerRQ());
}

int PlayerDeck::GetNumUniqueKeptCards() const {
    int cars = 0;
    for (const CardManufacturerData& manufacturer : Game::CardManufacturerList()->AllCardManufacturers()) {
        // Each car has one maker, so the sum counts no car twice.
        cars += GetNumUniqueManufacturerKeptCards(manufacturer);
    }
    return cars;
}

int PlayerDeck::GetNumUniqueManufacturerKeptCards(const CardManufacturerData& manufacturer) const {
    return m_census.DifferentCarsOf(manufacturer.Guid());
}

// ---- Adding and removing cards

void PlayerDeck::AddKeptCard(const std::shared_ptr<CardRecord>& card) {
    if (m_keptCards.Add(card)) {
        // The census comes before ReportAchievements, which recognises the first card of a tier by
        // a count of exactly 1.
        m_census.Add(card);
        Track(card);
        ReportAchievements(card->CardData().Tier());
    }
}

std::shared_ptr<CardRecord> PlayerDeck::RemoveKeptCard(const GUID& id) {
    std::shared_ptr<CardRecord> card = RemoveCard(m_keptCards, id);
    if (card) {
        m_census.Remove(card);
    }
    return card;
}

// Serves both piles and so leaves the census alone. Whoever takes a kept card out this way must
// correct the census, as RemoveKeptCard does.
std::shared_ptr<CardRecord> PlayerDeck::RemoveCard(CardPile& pile, const GUID& id) {
    std::shared_ptr<CardRecord> card = pile.Take(id);
    if (card) {
        Updater().Remove(*card);
        m_cache.Forget(id);
        Stamp();
    }
    return card;
}

std::shared_ptr<CardRecord> PlayerDeck::GiveUp(const GUID& id) {
    // The id stays in this set until a whole deck from the server contains the card again. The
    // pool forgets its choice too, so that it sends nothing for a card that is gone.
    m_givenUp.insert(id);
    m_holdingPool->Forget(id);
    return GetKeptCard(id) ? RemoveKeptCard(id) : RemoveCard(m_heldCards, id);
}

void PlayerDeck::RemoveCardRecords(CardRecordList& cards) {
    // The caller's list is emptied before the first event, so a handler that comes back here can't
    // announce the same cards twice.
    for (const std::shared_ptr<CardRecord>& card : std::exchange(cards, {})) {
        Route(GameEventCode::PlayerDeck_CardRemoved, card);
    }
}

void PlayerDeck::Track(const std::shared_ptr<CardRecord>& card) {
    if (card->IsServiceTimeSet()) {
        Updater().Add(card);
    }
    // Must follow each change of a card, or the stored copy keeps the old figures.
    m_cache.Note(*card);
    Stamp();
}

// If the last stamp is tick 1000 and the clock says 1000 or even 900, the new one is 1001.
void PlayerDeck::Stamp() {
    // Each change must give a new time stamp, even if the clock hasn't moved.
    m_lastModifiedDateTime = std::max(Clock::UtcNow(), m_lastModifiedDateTime + TimeSpan::FromTicks(1));
}

void PlayerDeck::ReportAchievements(int tierOfNewCard) {
    constexpr int kLowestTierOfNote = 3;
    // The first card of tier 3 gives a count of 1 and is reported, the second gives 2 and isn't.
    // Tiers 1 and 2 are never reported.
    if (tierOfNewCard >= kLowestTierOfNote && m_census.CardsOfTier(tierOfNewCard) == 1) {
        m_achievements->ReportAchievement("OWN_TIER" + std::to_string(tierOfNewCard), 100);
    }
    // The progress is a percentage: 40 cards give 40, and 250 cards give 100.
    m_achievements->ReportAchievement("OWN_100", static_cast<float>(std::min(m_keptCards.Count(), 100)));
}

// ---- Receiving the whole deck

void PlayerDeck::OnNetworkReceivedPlayerDeck(const Param& parameter) {
    // An event without records falls back on the cards that were read from the device.
    if (const auto* records = parameter.As<RecordList<CardRecordDto>>()) {
        ReceiveNetworkPlayerDeck(*records);
    } else if (m_localStoredCards && m_localStoredCards->cards) {
        ReceiveNetworkPlayerDeck(*m_localStoredCards->cards);
    } else {
        DebugUtils::LogError(this, "PlayerDeck:OnNetworkReceivedPlayerDeck expected to receive a List<object>!");
    }
}

void PlayerDeck::ReceiveNetworkPlayerDeck(const RecordList<CardRecordDto>& records) {
    // Track moves the stamp for each card. The value from before is kept so that the whole deck
    // counts as a single change of one millisecond.
    DateTime stampBefore = m_lastModifiedDateTime;
    m_keptCards.Clear();
    m_heldCards.Clear();
    m_cache.ForgetAll();
    Updater().Clear();
    for (const std::shared_ptr<CardRecordDto>& record : records) {
        // A missing record or a missing state becomes kNone and is skipped, like any state other
        // than kept or held.
        auto state = record && record->state ? static_cast<CardServerState>(*record->state) : CardServerState::kNone;
        if (state != CardServerState::kKept && state != CardServerState::kHeld) {
            continue;
        }
        std::shared_ptr<CardRecord> card = NewCard(*record);
        // If the same card comes twice, the first record wins, whichever pile it went to.
        if (card && !IsKeptCard(*card) && !IsHeldCard(*card)) {
            (state == CardServerState::kKept ? m_keptCards : m_heldCards).Add(card);
            // The server still has this card, so it is no longer given up. ApplyChoices puts it
            // back into the set if its sale is still to be sent.
            m_givenUp.erase(card->Guid());
            Track(card);
        }
    }
    // This moves cards into the kept pile without telling the census, so it has to run before
    // Count. It also shortens the held pile before that is sorted.
    ApplyChoices();
    m_heldCards.SortByHoldExpiry();
    m_census.Count(KeptCards());
    CardUpgradeResolver::CalculateAhead(KeptCards());
    m_lastModifiedDateTime = stampBefore + TimeSpan::FromMilliseconds(1);
    Route(GameEventCode::PlayerDeck_ReceivedDeck);
}

/// The server still holds the new cars of which it hasn't heard yet that the player has kept or sold them.
void PlayerDeck::ApplyChoices() {
    std::unordered_set<GUID> heldOnServer;
    int cashOfSales = 0;
    // Loops over a copy, because the body takes cards out of the pile.
    for (const std::shared_ptr<CardRecord>& card : CardRecordList(HeldCards())) {
        heldOnServer.insert(card->Guid());
        std::optional<HeldCardChoice> choice = m_holdingPool->ChoiceFor(card->Guid());
        if (choice == HeldCardChoice::Sell) {
            m_givenUp.insert(card->Guid());
            RemoveCard(m_heldCards, card->Guid());
            cashOfSales += card->SaleValue();
        } else if (choice) {
            // Only the pile changes. Track has already put the card into the cache, with the state
            // that the server gave.
            m_keptCards.Add(m_heldCards.Take(card->Guid()));
        }
    }
    // The set also contains the cards that were just sold or moved. Without them the pool would
    // take their choices as carried out and never send them.
    m_holdingPool->OnDeckReceived(heldOnServer);
    if (cashOfSales > 0) {
        m_analyticsService->StartRequestContext(RequestAnalyticsContext::BatchSell, "", "");
        // Sales for 300 and 200 add 500 in one step, within the same analytics context as a batch
        // sale.
        AddCashOfSale(cashOfSales);
        m_analyticsService->EndRequestContext();
    }
}

std::shared_ptr<CardRecord> PlayerDeck::NewCard(const CardRecordDto& record) const {
    try {
        // The constructor may throw, for instance for an unknown car. Catching it here costs one
        // card instead of the whole deck.
        return std::make_shared<CardRecord>(record);
    } catch (const std::exception&) {
        const char* which = record.state == static_cast<int>(CardServerState::kHeld)
                                ? "PlayerDeck:ReceiveNetworkPlayerDeck - New held card"
                                : "PlayerDeck:ReceiveNetworkKeptCard - New kept card";
        DebugUtils::LogError(this, fmt::format("{} has an invalid CardData GUID: {}", which, *record.cardId));
        return nullptr;
    }
}

// ---- Changes of kept cards

template <class ServerRecord>
std::shared_ptr<CardRecord> PlayerDeck::UpdateKeptCard(const GUID& id, const ServerRecord& record, GameEventCode event,
                                                       std::string_view method) {
    // Changes only cards that are already kept. An unknown id is logged and gives null, and no
    // card is created.
    std::shared_ptr<CardRecord> card = GetKeptCard(id);
    if (!card) {
        DebugUtils::LogError(
            this, fmt::format("PlayerDeck:{} - could not find a kept card with GUID: {}", method, id.ToString()),
            method);
        return nullptr;
    }
    const CardData& car = card->CardData();
    card->UpdateWithServerState(record);
    // The update can turn the card into another car. Remove would then read the tier and maker of
    // the new car and lower the wrong counts, so everything is counted again.
    if (&card->CardData() != &car) {
        m_census.Count(KeptCards());
    }
    Track(card);
    // With None the caller gets the change without an event.
    if (event != GameEventCode::None) {
        Route(EnumValue(event), card);
    }
    return card;
}

std::shared_ptr<CardRecord> PlayerDeck::ReceiveNetworkUpdatedKeptCard(const CardRecordDto& record,
                                                                      GameEventCode event) {
    // Here __func__ is the name of this method, so the log tells which way the record came.
    return UpdateKeptCard(GUID(*record.cardRecordId), record, event, __func__);
}

std::shared_ptr<CardRecord> PlayerDeck::ReceiveNetworkUpdatedKeptCard(const Json& record, GameEventCode event) {
    auto id = record.find("cardRecordId");
    // An id that is missing or isn't text becomes a default GUID instead of an exception.
    return UpdateKeptCard(id != record.end() && id->is_string() ? GUID(id->get<std::string>()) : GUID(), record, event,
                          __func__);
}

void PlayerDeck::NetworkUpdateKeptCardWithEvent(const Json& cardRecord, GameEventCode event) {
    ReceiveNetworkUpdatedKeptCard(cardRecord, event);
}

void PlayerDeck::NetworkUpdateKeptCardWithEvent(const CardRecordDto& cardRecord, GameEventCode event) {
    ReceiveNetworkUpdatedKeptCard(cardRecord, event);
}

void PlayerDeck::ReceiveNetworkLockedCard(const CardRecordDto& record) {
    UpdateKeptCard(GUID(*record.cardRecordId), record, GameEventCode::PlayerDeck_CardLocked, __func__);
}

void PlayerDeck::ReceiveNetworkUnlockedCard(const CardRecordDto& record) {
    UpdateKeptCard(GUID(*record.cardRecordId), record, GameEventCode::PlayerDeck_CardUnlocked, __func__);
}

void PlayerDeck::OnNetworkReceivedCardRecords(const Param& parameter) {
    if (const auto* records = parameter.As<RecordList<CardRecordDto>>()) {
        for (const std::shared_ptr<CardRecordDto>& record : *records) {
            GUID id(record ? *record->cardRecordId : "");
            if (std::shared_ptr<CardRecord> held = GetHeldCard(id)) {
                // A held card is updated in place and stays in its pile.
                held->UpdateWithServerState(*record);
                Track(held);
            } else if (record && !m_holdingPool->ChoiceFor(id)) {
                // Reached only if no choice for the card is outstanding. HoldingPool forgets its
                // choices before it routes the answer, so the records of newly kept cards do get
                // here.
                ReceiveNetworkUpdatedKeptCard(*record, GameEventCode::None);
            }
        }
    } else if (const auto* untyped = parameter.As<Json>(); untyped && untyped->is_array()) {
        for (const Json& record : *untyped) {
            ReceiveNetworkUpdatedKeptCard(record, GameEventCode::None);
        }
    }
}

// ---- Prize cars

void PlayerDeck::OnNetworkReceivedUserPrizeCarData(const std::vector<std::string>& cars) {
    for (const std::string& text : cars) {
        if (GUID car(text); car.IsValid()) {
            m_userPrizeCardDataGuids.insert(car);
        }
    }
}

void PlayerDeck::OnCardGet(const CardGetData& got) {
    if (got.card && got.card->IsPrizeCar()) {
        // Inserted before the event, so that listeners already find the car in the set.
        m_userPrizeCardDataGuids.insert(got.card->Guid());
        Route(GameEventCode::PlayerDeck_PrizeCarReceived, got.card->Guid());
    }
}

// ---- The first match of the tutorial

void PlayerDeck::SetupForFirstTutorialMatch() {
    const MatchData* lastMatch = Game::CampaignList()->DefaultCampaign().Locations().back()->Matches().back();
    for (const OpponentData::HandCard& lent : lastMatch->GetOpponentData()->m_handCards) {
        if (const CardData* car = Game::CardList()->GetEntryByGuid(lent.m_modelOrGroupGuid)) {
            // Goes straight into the pile. The lent cards thus stay out of the census and the
            // cache, and earn no achievements.
            m_keptCards.Add(std::make_shared<CardRecord>(*car));
        }
    }
    Stamp();
    Route(GameEventCode::PlayerDeck_ReceivedDeck);
}

void PlayerDeck::FinaliseFirstTutorialMatch() {
    for (const std::shared_ptr<CardRecord>& card : CardRecordList(KeptCards())) {
        // For a lent card the census finds nothing to remove and leaves its counts as they are.
        RemoveKeptCard(card->Guid());
    }
    Route(UIEventCode::Hand_Clear);
}

// ---- Reading the stored cards

Routine PlayerDeck::CalculateSavedDeckHashAsync() {
    // While the reading goes on, DeckHash gives nothing instead of an old hash.
    m_localStoredCards.reset();
    std::future<DeckCache::Stored> reading = m_cache.Read();
    AWAIT(NextFrame);  // even if the worker is quick, so that every start takes the same frames
    AWAIT(Until([&reading] { return Workers::IsDone(reading); }));
    try {
        // The future is ready, so get doesn't block. It throws here what went wrong on the worker
        // thread.
        m_localStoredCards = reading.get();
    } catch (const std::exception& error) {
        // An empty entry has the hash kNoDeckHash and no cards, so the start goes on as if nothing
        // were stored.
        m_localStoredCards.emplace();
        DebugUtils::LogError(this, std::string(kHashFailure) + error.what());
    }
}

std::optional<std::string> PlayerDeck::DeckHash() const {
    // No value means that the reading hasn't finished, which differs from the text kNoDeckHash for
    // a device without stored cards.
    return m_localStoredCards ? std::optional(m_localStoredCards->hash) : std::nullopt;
}

std::string PlayerDeck::CalculateSavedDeckHash() {
    try {
        // Blocks the calling thread until the worker has read the cache. Unlike the routine above,
        // it passes an error on to the caller after logging it.
        return m_cache.Read().get().hash;
    } catch (const std::exception& error) {
        DebugUtils::LogError(this, std::string(kHashFailure) + error.what(), "ComputeLocalPlayerDeckHash");
        throw;
    }
}

}  // namespace gridlane
