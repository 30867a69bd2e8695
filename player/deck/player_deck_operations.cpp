// What happens when the player keeps, sells, locks or fuses cards, and when the server answers.
#include <algorithm>

#include "cards/card_record.h"
#include "cards/card_record_offline_data.h"
#include "cards/card_rules.h"
#include "cards/i_card_view.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/i_analytics_service.h"
#include "contracts/game/game.h"
#include "contracts/network/failure_text.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/while_alive.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/requests/deck_requests.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "player/deck/card_answers.h"
#include "player/deck/holding_pool.h"
#include "player/deck/player_deck.h"

namespace gridlane {

// The request changes nothing by itself: `receive` runs only when the answer holds a card record.
// No failure handler is passed, so after a refusal the deck stays as it was.
template <class Request, class Answer>
void PlayerDeck::Ask(const Request& request, std::string_view name, std::string_view key,
                     std::shared_ptr<CardRecordDto> Answer::* record,
                     void (PlayerDeck::*receive)(const CardRecordDto&)) {
    // The lambda outlives this call and copies `name` and `key` only as views. Pass string
    // literals, because the characters must still exist when the answer comes.
    auto answered = [=, this](const std::shared_ptr<Answer>& answer) {
        if (HasCard(*this, (*answer).*record, name, key)) {
            (this->*receive)(*((*answer).*record));
        }
    };
    // The answer can arrive after the deck is gone, and the lambda uses `this`. WhileAlive ties it
    // to the deck's lifetime.
    m_genericNetworkRequestHandler->Send(request, WhileAlive(this, answered));
}

// ---- Holding and keeping

void PlayerDeck::OnCardHold(const Param& parameter) {
    std::shared_ptr<CardRecord> card = CardOfEvent(*this, parameter);
    // A screen may still offer a card that was sold or has expired in this run. Without the last
    // test it could be held a second time.
    if (!card || IsKeptCard(*card) || m_givenUp.contains(card->Guid())) {
        return;
    }
    // The card is tracked only if the pile took it, but the event below is routed in both cases.
    if (m_heldCards.Add(card)) {
        Track(card);
    }
    m_awardedCardThisSession = true;
    Route(GameEventCode::PlayerDeck_CardHeld, card);
}

void PlayerDeck::OnCardKeep(const Param& parameter) {
    std::shared_ptr<CardRecord> card = CardOfEvent(*this, parameter);
    CheckForExpiredHeldCards();
    // If the check above has just ended this card's hold, it is now among the given up cards and
    // the method stops here. Without that test it would look like a card that was never held, and
    // the next branch would put it into the garage.
    if (!card || IsKeptCard(*card) || m_givenUp.contains(card->Guid())) {
        return;
    }
    if (!IsHeldCard(*card)) {  // the server has put the card straight into the garage
        AddKeptCard(card);
        Route(GameEventCode::PlayerDeck_CardKept, card);
    } else if (FeatureSetManager::HoldingPoolBatching()) {
        KeepLocally(GetHeldCard(card->Guid()), HeldCardChoice::Keep);
    } else {
        Ask(KeepCardRequest{card->Guid()}, "NetworkKeepCard", "cardRecord", &KeepCardResponseDto::cardRecord,
            &PlayerDeck::ReceiveNetworkKeptCard);
    }
}

void PlayerDeck::OnCardKeepAndLock(const Param& parameter) {
    std::shared_ptr<CardRecord> card = ICardView::CardOf(parameter);
    CheckForExpiredHeldCards();
    // Unlike in OnCardKeep, a card that isn't held is ignored, so one whose hold has just ended
    // needs no separate test.
    if (!card || !IsHeldCard(*card)) {
        return;
    }
    if (FeatureSetManager::HoldingPoolBatching()) {
        KeepLocally(GetHeldCard(card->Guid()), HeldCardChoice::KeepAndLock);
    } else {
        Ask(KeepAndLockCardRequest{card->Guid()}, "NetworkKeepAndLockCard", "cardRecord",
            &KeepAndLockedResponseDto::cardRecord, &PlayerDeck::ReceiveNetworkKeptCard);
    }
}

// The card must be held when this is called. Pass a pointer of your own, not a reference into the
// held list, because the card is taken out of that list while `card` is still needed.
void PlayerDeck::KeepLocally(const std::shared_ptr<CardRecord>& card, HeldCardChoice choice) {
    m_holdingPool->Choose(*card, choice);
    RemoveCard(m_heldCards, card->Guid());
    AddKeptCard(card);
    Route(GameEventCode::PlayerDeck_HeldCardKept, card);
}

// There are three cases. A held card moves to the garage. A card that is neither held nor kept,
// for example because its hold ended while the request was under way, is built anew from the
// record. A card that is already kept is left alone.
void PlayerDeck::ReceiveNetworkKeptCard(const CardRecordDto& record) {
    GUID id(*record.cardRecordId);
    if (std::shared_ptr<CardRecord> held = RemoveCard(m_heldCards, id)) {
        // The server's values are applied before the card is added and announced, so listeners
        // already see them.
        held->UpdateWithServerState(record);
        AddKeptCard(held);
        Route(GameEventCode::PlayerDeck_HeldCardKept, held);
    } else if (std::shared_ptr<CardRecord> card = GetKeptCard(id) ? nullptr : NewCard(record)) {
        AddKeptCard(card);
        Route(GameEventCode::PlayerDeck_CardKept, card);
    }
}

void PlayerDeck::CheckForExpiredHeldCards() {
    if (HeldCards().empty()) {
        return;
    }
    // The time is read once, so all cards are measured against the same moment.
    DateTime now = Game::ServerTime();
    ExpireCardsRequest expired;
    // The loop runs over a copy, last card first, because GiveUp changes the held list.
    for (const std::shared_ptr<CardRecord>& card : CardRecordList(HeldCards().rbegin(), HeldCards().rend())) {
        // A hold that ends at 12:00:00 is over at exactly 12:00:00. IsHeldCard is asked again for
        // each card, because a listener to an earlier card's event may have removed this one from
        // the list.
        if (card->DateTime() <= now && IsHeldCard(*card) && GiveUp(card->Guid())) {
            expired.cardRecordIds.push_back(card->Guid());
            Route(GameEventCode::PlayerDeck_HeldCardExpired, card);
        }
    }
    if (expired.cardRecordIds.empty()) {
        return;
    }
    // A failure is only logged. The cards stay given up, and this method doesn't send them again.
    auto failed = [this](int statusCode, const std::string& message) {
        DebugUtils::LogError(this, "PlayerDeck:NetworkExpireHeldCards - " + FailureText(statusCode, message),
                             "NetworkExpireHeldCards");
    };
    m_genericNetworkRequestHandler->Send(expired, nullptr, WhileAlive(this, failed), {.quiet = true});
}

// ---- Selling

void PlayerDeck::OnCardSell(const Param& parameter) {
    std::shared_ptr<CardRecord> card = CardOfEvent(*this, parameter);
    CheckForExpiredHeldCards();
    if (!card || (!IsHeldCard(*card) && !IsKeptCard(*card))) {  // the card is already gone when the player taps twice
        return;
    }
    // Only held cards can be sold at once. A kept card takes the path below and stays in the
    // garage until the server has answered.
    if (IsHeldCard(*card) && FeatureSetManager::HoldingPoolBatching()) {
        SellLocally(GetHeldCard(card->Guid()));
        return;
    }
    Game::SetRequestContext(RequestAnalyticsContext::SellCard, card->Guid().ToString(), "");
    Ask(SellCardRequest{card->Guid()}, "NetworkSellCard", "cardRecord", &SellCardResponseDto::cardRecord,
        &PlayerDeck::ReceiveNetworkSoldCard);
}

// The cash change and the event lie between the start and the end of the request context. When
// listeners hear of the sale, the card has left the deck and the cash is booked.
void PlayerDeck::SellLocally(const std::shared_ptr<CardRecord>& card) {
    m_analyticsService->StartRequestContext(RequestAnalyticsContext::SellCard, card->Guid().ToString(), "");
    GiveUp(card->Guid());
    m_holdingPool->Choose(*card, HeldCardChoice::Sell);
    AddCashOfSale(card->SaleValue());
    Route(GameEventCode::PlayerDeck_HeldCardSold, card);
    m_analyticsService->EndRequestContext();
}

void PlayerDeck::AddCashOfSale(int cash) {
    int balance = m_currencyAdjustmentService->GetBalance(CurrencyType::Cash);
    // The call takes the new balance and then the change: with a balance of 500 and a sale for
    // 120, it gets 620 and 120.
    m_currencyAdjustmentService->ChangeCurrencyLocal(CurrencyType::Cash, balance + cash, cash);
}

void PlayerDeck::ReceiveNetworkSoldCard(const CardRecordDto& record) {
    GUID id(*record.cardRecordId);
    // This must be read before GiveUp, which removes the card from either list. Afterwards each
    // sale would be reported as that of a held card.
    bool wasKept = GetKeptCard(id) != nullptr;
    // If the card has gone in the meantime, no event is routed. Unlike SellLocally, this method
    // adds no cash.
    if (std::shared_ptr<CardRecord> card = GiveUp(id)) {
        Route(EnumValue(wasKept ? GameEventCode::PlayerDeck_KeptCardSold : GameEventCode::PlayerDeck_HeldCardSold),
              card);
    }
}

// ---- Locking

void PlayerDeck::OnCardLocked(const Param& parameter) {
    // Only an event without a card is ignored here. Whether the card is kept or already locked
    // isn't checked before the server is asked.
    if (std::shared_ptr<CardRecord> card = CardOfEvent(*this, parameter)) {
        Ask(LockCardRequest{card->Guid()}, "NetworkLockCard", "lockedCard", &LockCardResponseDto::lockedCard,
            &PlayerDeck::ReceiveNetworkLockedCard);
    }
}

void PlayerDeck::OnCardUnlocked(const Param& parameter) {
    if (std::shared_ptr<CardRecord> card = CardOfEvent(*this, parameter)) {
        Ask(UnlockCardRequest{card->Guid()}, "NetworkUnlockCard", "unlockedCard", &UnlockCardResponseDto::unlockedCard,
            &PlayerDeck::ReceiveNetworkUnlockedCard);
    }
}

// ---- Fusing

void PlayerDeck::OnCardFuseCards(const CardFuseCardsData& fuse) {
    constexpr size_t kFeederSlots = 3;
    // The list must have one entry for each feeder slot, and an empty slot is null. The size is
    // tested first, so the rules only ever see three entries.
    if (fuse.cardsToFuse.size() != kFeederSlots ||
        !HasValidCardRecordsSetForFuse(fuse.cardRecord, fuse.cardsToFuse, fuse.numCardsRequired)) {
        return;
    }
    FuseCardRequest request{fuse.cardRecord->Guid(), PartName(fuse.part)};
    for (const std::shared_ptr<CardRecord>& feeder : fuse.cardsToFuse) {
        // Empty slots are left out of the request: if the rules accept {A, null, B}, it carries
        // just the GUIDs of A and B.
        if (feeder) {
            request.feederCardRecordIds.push_back(feeder->Guid());
        }
    }
    auto answered = [this](const std::shared_ptr<FuseCardResponseDto>& answer) {
        // Both parts are needed. If one is missing, neither the upgrade nor the loss of the
        // feeders is applied.
        if (answer->upgradedCard && answer->fusedCards) {
            ReceiveNetworkFusedCards(*answer->upgradedCard, *answer->fusedCards);
        } else {
            DebugUtils::LogError(
                this, "PlayerDeck:NetworkFuseCards - did not receive the response keys: upgradedCard, fusedCards",
                "NetworkFuseCards");
        }
    };
    m_genericNetworkRequestHandler->Send(request, WhileAlive(this, answered));
}

void PlayerDeck::ReceiveNetworkFusedCards(const CardRecordDto& upgraded, const RecordList<CardRecordDto>& feeders) {
    // No event is routed yet, because the fuse is announced below, after the feeders have left the
    // deck. If the upgraded card is no longer kept, the feeders stay too.
    std::shared_ptr<CardRecord> card = ReceiveNetworkUpdatedKeptCard(upgraded, GameEventCode::None);
    if (!card) {
        return;
    }
    CardRecordOfflineData::AddCardRecordOfflineData(*card);
    CardRecordList eaten;
    for (const std::shared_ptr<CardRecordDto>& feeder : feeders) {
        // The list keeps one entry for each feeder in the answer, and it is null if the deck no
        // longer had that card. Listeners must expect nulls.
        eaten.push_back(feeder ? GiveUp(GUID(*feeder->cardRecordId)) : nullptr);
    }
    Route(GameEventCode::PlayerDeck_CardFusing, card);
    Route(GameEventCode::PlayerDeck_CardsUsedForFusing, std::move(eaten));
}

// ---- Buying slots

void PlayerDeck::OnSlotBuy(CardSlotPackData& pack) {
    // The context is set before the request is sent. The event that follows a successful answer
    // carries no number, so listeners have to ask for the slot count themselves.
    Game::SetRequestContext(RequestAnalyticsContext::GarageSlot, std::to_string(pack.Quantity()), "");
    // The slots themselves come with the player's profile in the answer.
    m_genericNetworkRequestHandler->Send(PurchaseGarageSlotsRequest{pack.Quantity()},
                                         [](const auto&) { Route(GameEventCode::PlayerDeck_NumFreeSlotsChanged); });
}

}  // namespace gridlane
