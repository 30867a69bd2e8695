/*
 * Gives, finds, moves and removes a player's cards, and sends them at the boot sync. A card in the
 * list is either kept, which takes a garage slot, or held, which takes none and expires; MoveCard
 * turns held into kept, and any other move takes the card out of the list. The list, the slot
 * count in UserDto and each card's state have to change together, so other code should go through
 * these functions. Whoever changes a card announces it with ChangeOnly, as KeptCard and OwnedCard
 * do for their callers.
 */
#include "server/player_cards.h"

#include "cards/card_record.h"
#include "cards/new_car_time.h"
#include "cards/tables/card_tier_list.h"
#include "network/formatters/member_formats.h"
#include "network/requests/boot_sync_request.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/time/time_utils.h"
#include "player/deck/deck_hash.h"
#include "server/game_server.h"
#include "server/onboarding/stories.h"
#include "server/progression/goal_counter.h"

namespace gridlane {

FORMATTERS(PlayerCards)

namespace {

/// How long an expired card is kept for a game that hasn't reported yet what has become of it.
const TimeSpan kLongestSilence = TimeSpan::FromDays(30);

void CountSlots(ServerPlayer& player, int change) {
    std::optional<int32_t>& used = player.Change<UserDto>().garageSlotsUsed;
    used = used.value_or(0) + change;
}

// Works on a copy of the list and stores it only if a card went, so a call that finds nothing
// leaves the player's record unchanged. It doesn't touch the slot count; that is up to the caller.
void RemoveCards(ServerPlayer& player, const std::function<bool(const CardRecordDto&)>& isGone) {
    RecordList<CardRecordDto> cards = *player.Get<PlayerCards>().cards;
    if (std::erase_if(cards, [&](const auto& card) { return isGone(*card); }) > 0) {
        player.ChangeOnly<PlayerCards>().cards = std::move(cards);
    }
}

// Holds each prize car once. Nothing here takes a car off again when its card goes.
void RememberPrizeCar(PlayerCards& owned, const std::string& car) {
    if (std::ranges::none_of(*owned.prizeCars, [&car](const OptionalText& known) { return *known == car; })) {
        owned.prizeCars.Edit().emplace_back(car);
    }
}

}  // namespace

// m_places remembers where each card was in the list, but isn't updated when the list changes. So
// a remembered place counts only if it is in range and the card there has the right id; otherwise
// all places are collected anew and looked up once more. If A is removed from A, B, C, the old
// place 1 of B now holds C, and the old place 2 of C is out of range: both lead to a new
// collection.
std::shared_ptr<CardRecordDto> PlayerCards::Find(const GUID& id) const {
    auto lookUp = [this, text = id.ToString()]() -> std::shared_ptr<CardRecordDto> {
        auto place = m_places.find(text);
        bool isThere =
            place != m_places.end() && place->second < cards->size() && *(*cards)[place->second]->cardRecordId == text;
        return isThere ? (*cards)[place->second] : nullptr;
    };
    if (std::shared_ptr<CardRecordDto> card = lookUp()) {
        return card;
    }
    m_places.clear();
    for (size_t place = 0; place < cards->size(); ++place) {
        m_places.emplace(*(*cards)[place]->cardRecordId, place);
    }
    return lookUp();
}

// Returns the stored card itself, not a copy, so later changes to it reach the player's deck.
// Callers that want to keep the card as it was given must copy it.
std::shared_ptr<CardRecordDto> GiveCard(ServerPlayer& player, const CardData& car, DateTime now,
                                        CardServerState state) {
    auto card = std::make_shared<CardRecordDto>();
    card->cardRecordId = GUID::Generate().ToString();
    card->cardId = car.Guid().ToString();
    card->locked = false;
    // Stages count from 1 in the record, so 1 and 0 stand for a part without upgrades.
    card->engineMajor = card->weightMajor = card->chassisMajor = card->gearingMajor = 1;
    card->engineMinor = card->weightMinor = card->chassisMinor = card->gearingMinor = 0;
    card->cardWins = card->cardLosses = card->cardDraws = 0;
    card->state = static_cast<int>(state);
    card->racesTilService = car.TierData().ServiceInterval();
    card->dateStateChanged = card->dateTimeAdded = TimeUtils::BuildJavaScriptTimeString(now);
    if (IsHeld(*card)) {
        card->holdExpiresAt = TimeUtils::BuildJavaScriptTimeString(now + kNewCarTime);
    } else {
        CountSlots(player, 1);
    }

    auto& owned = player.ChangeOnly<PlayerCards>();
    owned.cards.Edit().push_back(card);
    if (car.IsPrizeCar()) {
        RememberPrizeCar(owned, *card->cardId);
    }
    // Counts held cards too, at the moment they are given; keeping one later doesn't count again.
    CountDeed(player, {.type = ObjectiveType::CollectCarAnywhere, .car = &car});
    return card;
}

bool IsKept(const CardRecordDto& card) {
    return card.state == static_cast<int>(CardServerState::kKept);
}

bool IsHeld(const CardRecordDto& card) {
    return card.state == static_cast<int>(CardServerState::kHeld);
}

// For callers that are about to change the card. The change is announced before it happens, so use
// Find if you only want to read.
std::shared_ptr<CardRecordDto> KeptCard(ServerPlayer& player, const GUID& id) {
    std::shared_ptr<CardRecordDto> card = player.Get<PlayerCards>().Find(id);
    if (!card || !IsKept(*card)) {
        throw Refusal(400, "That card is not in your garage");
    }
    player.ChangeOnly<PlayerCards>(card.get());
    return card;
}

// Like KeptCard, but takes held cards as well, even expired ones that are still in the list.
std::shared_ptr<CardRecordDto> OwnedCard(ServerPlayer& player, const GUID& id) {
    std::shared_ptr<CardRecordDto> card = player.Get<PlayerCards>().Find(id);
    if (!card) {
        throw Refusal(400, "That card is no longer yours");
    }
    player.ChangeOnly<PlayerCards>(card.get());
    return card;
}

CardRecordList KeptCardsOf(ServerPlayer& player, DateTime now) {
    CardRecordList kept;
    for (const std::shared_ptr<CardRecordDto>& card : *player.Get<PlayerCards>().cards) {
        if (IsKept(*card)) {
            kept.push_back(std::make_shared<CardRecord>(*card, now));
        }
    }
    return kept;
}

// `card` must be the object in the player's list, because it is removed by its address. All
// refusals come before the first change, so a refused move leaves everything as it was.
void MoveCard(ServerPlayer& player, CardRecordDto& card, CardServerState state, DateTime now) {
    bool isKeeping = state == CardServerState::kKept;
    if (isKeeping && IsKept(card)) {
        return;
    }
    // With 20 slots, 19 used ones let the card in and 20 don't. An empty count of used slots is
    // less than any number.
    if (const auto& profile = player.Get<UserDto>(); isKeeping && profile.garageSlotsUsed >= profile.garageSlots) {
        throw Refusal(400, "The garage is full");
    }
    if (!isKeeping) {
        RefuseIfStoryNeeds(player, card);
    }
    // Has to run before the state changes, because IsKept asks for the old one. Keeping a held
    // card adds a slot, giving up a kept one frees a slot, and giving up a held one changes
    // nothing.
    CountSlots(player, isKeeping ? 1 : IsKept(card) ? -1 : 0);
    card.state = static_cast<int>(state);
    card.dateStateChanged = TimeUtils::BuildJavaScriptTimeString(now);
    card.holdExpiresAt.reset();
    if (!isKeeping) {
        // Must stay last: the list may own the card, and then `card` is no longer valid after
        // this.
        RemoveCards(player, [&card](const CardRecordDto& any) { return &any == &card; });
    }
}

// Only held cards have an end, so the state is checked before the date is read. A hold is over at
// the very moment of its end.
bool HasExpired(const CardRecordDto& card, DateTime now) {
    return IsHeld(card) && TimeUtils::ParseJavaScriptISODateTimeString(*card.holdExpiresAt) <= now;
}

// Ids that aren't found, or whose card isn't held, are skipped without an error, and the result
// has just the cards that were changed. A hold that has already run out can still be prolonged
// this way.
RecordList<CardRecordDto> HoldUntil(ServerPlayer& player, const std::vector<OptionalText>& cards, DateTime end) {
    RecordList<CardRecordDto> held;
    for (const OptionalText& id : cards) {
        if (auto card = player.Get<PlayerCards>().Find(GUID(*id)); card && IsHeld(*card)) {
            player.ChangeOnly<PlayerCards>(card.get());
            card->holdExpiresAt = TimeUtils::BuildJavaScriptTimeString(end);
            held.push_back(card);
        }
    }
    return held;
}

// A card goes only if the game names it and the server's clock agrees, so one whose hold has been
// prolonged stays. No slot is freed, because an expired card is a held one.
void DropExpiredCards(ServerPlayer& player, const std::vector<GUID>& cards, DateTime now) {
    RemoveCards(player, [&](const CardRecordDto& card) {
        return HasExpired(card, now) && std::ranges::count(cards, GUID(*card.cardRecordId)) > 0;
    });
}

void StoreUpgrades(CardRecordDto& stored, const CardRecord& card) {
    auto store = [&card](CardUpgradeType part, std::optional<int32_t>& major, std::optional<int32_t>& minor) {
        // Stage indexes count from 0 but are stored from 1, so index 0 is stored as 1.
        major = card.GetUpgradeData(part).m_stageIndex + 1;
        minor = card.GetUpgradeData(part).m_subStageIndex;
    };
    store(CardUpgradeType::Engine, stored.engineMajor, stored.engineMinor);
    store(CardUpgradeType::Weight, stored.weightMajor, stored.weightMinor);
    store(CardUpgradeType::Chassis, stored.chassisMajor, stored.chassisMinor);
    store(CardUpgradeType::Gearing, stored.gearingMajor, stored.gearingMinor);
    // The game shows no upgrade button for a card that can be retuned, so the retune has to wait until nothing is left
    // to upgrade.
    stored.isRetuningDone = !card.IsFullyUpgraded() || !stored.lastRetunedAt->empty();
}

namespace {

/// The hash that the game computes if it has stored exactly these cards.
std::string HashOf(const RecordList<CardRecordDto>& cards, DateTime now) {
    HashRecords hashed;
    for (const std::shared_ptr<CardRecordDto>& card : cards) {
        hashed.push_back(CardRecord(*card, now).CreateCardRecordHashDto());
    }
    // Sorted so that the hash doesn't depend on the order in which the player got the cards.
    SortByCardRecordId(hashed);
    return ComputeDeckHash(hashed, FeatureSetManager::DualLicenceCards());
}

void AddDeck(Call& call, GameSyncResponseDto& answer) {
    // Asks whether the card had already expired 30 days ago: a hold that ended 29 days ago stays,
    // one that ended 31 days ago goes. This comes before the hash, which has to cover the list as
    // it is now.
    RemoveCards(*call.player, [lastWord = call.server.Now() - kLongestSilence](const CardRecordDto& card) {
        return HasExpired(card, lastWord);
    });
    const auto& owned = call.player->Get<PlayerCards>();
    std::string known = call.Read<BootSyncRequest>().deckHash;
    // The deck is sent only if the game has none or a different one. Otherwise playerDeck stays
    // empty, and the game goes on with its own cards.
    if (known == kNoDeckHash || known != HashOf(*owned.cards, call.server.Now())) {
        answer.playerDeck = *owned.cards;
    }
    // Sent every time, since the hash covers only the cards.
    answer.manufacturers = owned.prizeCars;
}
const BootSyncPart s_deck(&AddDeck);

}  // namespace

}  // namespace gridlane
