// The cards that the player owns.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/game/game_event_code.h"
#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "engine/core/json_fwd.h"
#include "engine/core/object.h"
#include "foundation/injectable.h"

namespace gridlane {

struct CardRecordDto;
class PlayerDeck;

/// A held card was won and waits in the holding pool; a kept one stands in the garage. A full sync replaces all records
/// by new objects.
class IPlayerDeckService : public IInjectable {
public:
    /// Finds a card by the identifier of its record; null when there is none.
    virtual std::shared_ptr<CardRecord> GetKeptCard(const GUID& cardRecord) const = 0;
    virtual std::shared_ptr<CardRecord> GetHeldCard(const GUID& cardRecord) const = 0;
    virtual bool HasHadPrizeCardWithGuid(const GUID& car) const = 0;
    virtual bool ContainsCardsThatAreUpgraded() const = 0;
    virtual int GetNumTierCardsKept(int tier) const = 0;  // 1..7
    virtual bool HasKeptCardOfType(const CardData& car) const = 0;
    /// Updates one kept card in place, and routes the event with that card.
    virtual void NetworkUpdateKeptCardWithEvent(const Json& cardRecord, GameEventCode event) = 0;
    virtual void NetworkUpdateKeptCardWithEvent(const CardRecordDto& cardRecord, GameEventCode event) = 0;
    virtual Ref<PlayerDeck> PlayerDeckInstance() = 0;
    /// Both are the deck's own lists: copy one before walking it while cards may change. Their order means
    /// nothing, and is another after a restart.
    virtual const CardRecordList& HeldCards() const = 0;
    virtual const CardRecordList& KeptCards() const = 0;
    /// When the deck was last changed. Code that keeps a copy compares it.
    virtual DateTime LastModifiedDateTime() const = 0;
    virtual int TotalNumCardSlots() const = 0;
    /// 0 also when gifts have overfilled the garage.
    virtual int NumKeptCardSlotsAvailable() const = 0;
    virtual bool AwardedCardThisSession() const = 0;
};

}  // namespace gridlane
