/*
 * Takes the card, or the list of used cards, out of an event's parameter, and logs an error in the
 * name of the listener's method if there is none. ChangedCard picks the wording by event, while
 * UsedCards has a single one. Both return null after logging, so callers must check the result.
 */
#include "cards/changed_card.h"

#include <unordered_map>

#include "cards/card_record.h"
#include "contracts/game/game_event_code.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

namespace {

/// The error in the log when an event carries no card: "UICardOptions:OnCardFused expected to a CardRecord!"
struct Complaint {
    // Views don't own their text. The literals used here last as long as the program, but a
    // temporary string would leave them dangling in the static table.
    std::string_view method;
    std::string_view text;

    void Log(const Object& listener) const {
        DebugUtils::LogError(&listener, fmt::format("{}:{} {}", listener.Class().name, method, text), method);
    }
};

Complaint ComplaintAbout(EnumValue event) {
    using enum GameEventCode;
    constexpr std::string_view kNoCard = "expected to a CardRecord!";
    constexpr std::string_view kNoCardReceived = "expected to receive a CardRecord!";
    static const std::unordered_map<EnumValue, Complaint> complaints{
        {PlayerCardUpgrades_CardUpgraded, {"OnCardUpgraded", kNoCard}},
        {PlayerCardUpgrades_CardFused, {"OnCardFused", kNoCard}},
        {PlayerCardServicing_CardServiced, {"OnCardServiced", kNoCard}},
        {PlayerDeck_CardLocked, {"OnCardLockStatusChanged", kNoCard}},
        {PlayerDeck_CardUnlocked, {"OnCardLockStatusChanged", kNoCard}},
        {PlayerDeck_CardFusing, {"OnCardFusing", kNoCardReceived}},
        {PlayerDeck_KeptCardSold, {"OnKeptCardSold", kNoCardReceived}},
        {PlayerDeck_HeldCardSold, {"OnHeldCardSold", kNoCardReceived}},
        {PlayerDeck_HeldCardKept, {"OnHeldCardKept", kNoCardReceived}},
        {PlayerDeck_HeldCardExpired, {"OnHeldCardExpired", kNoCardReceived}},
    };
    // Throws std::out_of_range for an event that isn't in the table. As this is reached only when
    // a card is missing, a forgotten entry doesn't show while events carry their cards.
    return complaints.at(event);
}

}  // namespace

std::shared_ptr<CardRecord> ChangedCard(const Object& listener, EnumValue event, const Param& parameter) {
    std::shared_ptr<CardRecord> card = parameter.Share<CardRecord>();
    if (!card) {
        ComplaintAbout(event).Log(listener);
    }
    return card;
}

const CardRecordList* UsedCards(const Object& listener, const Param& parameter) {
    const auto* cards = parameter.As<CardRecordList>();
    // Only null is reported; a list without cards is passed on.
    if (!cards) {
        Complaint{"OnCardsUsedForFusing", "expected to receive a CardRecord[]!"}.Log(listener);
    }
    return cards;
}

}  // namespace gridlane
