// A player's deck that only holds the cards of a test.
#pragma once

#include "cards/card_record.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/core/json.h"
#include "network/records/card_records.h"

namespace gridlane {

// Stands in for the deck service with lists that a test fills directly. Apart from the kept and
// held lists and the recorded updates, its answers are fixed and don't follow the contents.
class TestDeck : public Object, public IPlayerDeckService {
public:
    // Returns the first kept card with this id, or null. The search calls Guid() through each
    // pointer, so kept must not contain null.
    std::shared_ptr<CardRecord> GetKeptCard(const GUID& guid) const override {
        auto card = std::ranges::find(kept, guid, &CardRecord::Guid);
        return card == kept.end() ? nullptr : *card;
    }
    std::shared_ptr<CardRecord> GetHeldCard(const GUID&) const override { return nullptr; }
    bool HasHadPrizeCardWithGuid(const GUID&) const override { return false; }
    bool ContainsCardsThatAreUpgraded() const override { return false; }
    int GetNumTierCardsKept(int) const override { return 0; }
    bool HasKeptCardOfType(const CardData&) const override { return false; }
    // Only records the update as text, with a space before the event; the kept card itself stays
    // unchanged.
    void NetworkUpdateKeptCardWithEvent(const Json& card, GameEventCode event) override {
        updates.push_back(JsonText(card) + " " + ToText(event));
    }
    // Updates sent as a record leave no trace in the list of updates.
    void NetworkUpdateKeptCardWithEvent(const CardRecordDto&, GameEventCode) override {}
    Ref<PlayerDeck> PlayerDeckInstance() override { return nullptr; }
    const CardRecordList& HeldCards() const override { return held; }
    const CardRecordList& KeptCards() const override { return kept; }
    DateTime LastModifiedDateTime() const override { return {}; }
    int TotalNumCardSlots() const override { return 100; }
    int NumKeptCardSlotsAvailable() const override { return 100; }
    bool AwardedCardThisSession() const override { return false; }

    CardRecordList kept;
    CardRecordList held;
    std::vector<std::string> updates;  // for each update the card as JSON, and the event
};

}  // namespace gridlane
