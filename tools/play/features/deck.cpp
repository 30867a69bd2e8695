/*
 * Builds gifts that change a player's cards and items on the server, and compares the garage, the
 * items and the slots of the game with those of the server. A gift is a function that runs later
 * with the player and the server; those for the last card share one helper, so they must follow
 * the gift that adds the card. For the comparison each side is turned into sorted lines of text,
 * written by the same code, so that a difference can be read directly. Held cards given to a
 * running game reach it by an event of their own.
 */
#include "tools/play/features/deck.h"

#include <fmt/ranges.h>

#include <random>
#include <set>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"
#include "platform/time/time_utils.h"
#include "player/inventory/inventory.h"
#include "player/inventory/item_list.h"
#include "server/cards/corrections.h"
#include "server/cards/workshop.h"
#include "server/game_server.h"
#include "server/inventory.h"
#include "server/player_cards.h"
#include "tools/play/comparison.h"
#include "tools/play/script.h"

namespace gridlane {

namespace gifts {

namespace {

// Wraps a change so that it applies to the card at the end of the stored list, which must not be
// empty. The card is looked up when the gift is given, so a card from an earlier gift in the same
// call is found.
Gift ToLastCard(std::function<void(CardRecordDto&, DateTime now)> change) {
    return [change](ServerPlayer& player, GameServer& server) {
        const RecordList<CardRecordDto>& cards = *player.Get<PlayerCards>().cards;
        CardRecordDto& last = *cards.at(cards.size() - 1);
        // Announces this one card as changed before the change is made, instead of the whole list.
        player.ChangeOnly<PlayerCards>(&last);
        change(last, server.Now());
    };
}

}  // namespace

Gift HeldCard(std::string name) {
    // The car is looked up when the gift is made. The gift keeps a pointer to its data, not a
    // copy, so that data must outlive it.
    return [car = &CarNamed(name)](ServerPlayer& player, GameServer& server) {
        GiveCard(player, *car, server.Now(), CardServerState::kHeld);
    };
}

Gift CardsOfTier(int tier, int count, CardServerState state) {
    return [=](ServerPlayer& player, GameServer& server) {
        const CardDataList& cars = DesignTable<CardList>()->GetNormalCardsForTier(tier);
        for (size_t index = 0; index < static_cast<size_t>(count); ++index) {
            // The cars are taken in the order of the list, and repeat only when the tier has run
            // out: with 3 cars and a count of 5, the indices are 0, 1, 2, 0, 1. The tier must have
            // at least one car, and the count must not be negative, as the cast would make it
            // huge.
            GiveCard(player, *cars[index % cars.size()], server.Now(), state);
        }
    };
}

Gift AllUpgradedAtRandom() {
    return [](ServerPlayer& player, GameServer&) {
        // The fixed seed makes the numbers the same in each run. They are drawn card by card in a
        // fixed order, so one more draw in the loops would change all the upgrades after it.
        std::mt19937 random{1};
        for (const std::shared_ptr<CardRecordDto>& card : *player.Change<PlayerCards>().cards) {
            for (auto* stage : {&card->engineMajor, &card->weightMajor, &card->chassisMajor}) {
                *stage = random() % 3 + 1;
            }
            for (auto* step : {&card->engineMinor, &card->weightMinor, &card->chassisMinor}) {
                *step = random() % 4;
            }
        }
    };
}

Gift Upgraded(int engine, int weight, int chassis) {
    auto level = [](int index) {
        // Splits a single level into the stage and the step within it, which are stored
        // separately.
        return UpgradeData{UpgradeData::GetStageIndex(index), UpgradeData::GetSubStageIndex(index)};
    };
    return ToLastCard([=](CardRecordDto& stored, DateTime now) {
        CardRecord card(stored, now);
        // The upgrades are applied to a CardRecord built from the stored card, so StoreUpgrades
        // has to write them back afterwards. The fourth entry isn't a parameter of the gift and
        // stays at level 0.
        card.ApplyUpgradesForBatchResolve({level(engine), level(weight), level(chassis), level(0)});
        StoreUpgrades(stored, card);
    });
}

Gift Fusing(CardUpgradeType part) {
    return ToLastCard([part](CardRecordDto& stored, DateTime now) { BeginFuse(stored, part, now); });
}

Gift RacesLeft(int races) {
    return ToLastCard([races](CardRecordDto& stored, DateTime now) {
        stored.racesTilService = races;
        // The end of the service is set to the present too, so that no later time from before
        // remains beside the new number of races.
        stored.serviceCompletesAt = TimeUtils::BuildJavaScriptTimeString(now);
    });
}

Gift Locked() {
    return ToLastCard([](CardRecordDto& stored, DateTime) { stored.locked = true; });
}

Gift Item(std::string name, int count) {
    // The name is needed only here; the gift keeps the id. The count is a change to what the
    // player has, not the new total.
    return [item = DesignTable<ItemList>()->Named(name).id, count](ServerPlayer& player, GameServer&) {
        ChangeItemCount(player, item, count);
    };
}

Gift CardsOfOlderTiers() {
    return [](ServerPlayer& player, GameServer& server) { GiveCardsOfOlderTiers(player, server.Now()); };
}

}  // namespace gifts

void DeliverHeldCards(Journey& journey) {
    for (const std::shared_ptr<CardRecordDto>& card : *journey.PlayerOnServer().Get<PlayerCards>().cards) {
        // Cards that the game already holds are skipped, so calling this again later doesn't
        // deliver them twice.
        if (IsHeld(*card) && !Game::Find<IPlayerDeckService>()->GetHeldCard(GUID(*card->cardRecordId))) {
            Route(UIEventCode::Card_Hold, std::make_shared<CardRecord>(*card));
        }
    }
}

namespace {

// ---- What game and server must agree on

using Lines = std::multiset<std::string>;

// The multiset sorts the lines, so the order in which each side stores its cards doesn't matter,
// but it keeps equal ones: "b", "a", "a" becomes "3:" followed by a, a and b. A plain set would
// hide a missing twin.
std::string Joined(const Lines& lines) {
    return fmt::format("{}:\n  {}\n", lines.size(), fmt::join(lines, "\n  "));
}

std::string Describe(const CardRecord& card, bool isKept) {
    return fmt::format("{} {} {}{}{}, upgrades {}, {} races left of {} played", card.Guid().ToString(),
                       card.CardData().Name(), isKept ? "kept" : "held", card.IsLocked() ? ", locked" : "",
                       card.FuseRequested() ? ", fusing" : "", card.AllStatsAnalyticDisplayString(),
                       card.ServiceInterval(), card.ChallengesPlayed());
}

std::string CardsInGame() {
    Ref<IPlayerDeckService> deck = Game::Find<IPlayerDeckService>();
    Lines cards;
    for (const CardRecordList* pile : {&deck->KeptCards(), &deck->HeldCards()}) {
        for (const std::shared_ptr<CardRecord>& card : *pile) {
            // Whether a card is kept follows from the pile it lies in, not from the card itself.
            cards.insert(Describe(*card, pile == &deck->KeptCards()));
        }
    }
    return Joined(cards);
}

std::string CardsOnServer(ServerPlayer& player) {
    Lines cards;
    for (const std::shared_ptr<CardRecordDto>& card : *player.Get<PlayerCards>().cards) {
        // The stored list can still contain cards whose time is over. They are left out, so they
        // don't count as a difference.
        if (!HasExpired(*card, Clock::UtcNow())) {
            // The stored card goes through the game's own class, so both sides compute the
            // displayed values in the same way.
            cards.insert(Describe(CardRecord(*card), IsKept(*card)));
        }
    }
    return Joined(cards);
}

// Both sides go through the same sheet and differ only in how they count. An item whose id isn't
// in the sheet appears on neither side.
std::string Items(const std::function<int(const GUID&)>& countOf) {
    Lines items;
    for (const ItemRow& item : DesignTable<ItemList>()->Data()) {
        // A count of 0 gives no line, so a stack that is empty on one side and absent on the other
        // is no difference.
        if (int count = countOf(item.id); count > 0) {
            items.insert(fmt::format("{} x {}", item.analyticsName, count));
        }
    }
    return Joined(items);
}

std::string ItemsInGame() {
    return Items([](const GUID& item) {
        std::shared_ptr<VirtualItem> stack = Game::Find<Inventory>()->GetItem(item);
        return stack ? stack->ItemCount() : 0;
    });
}

std::string ItemsOnServer(ServerPlayer& player) {
    return Items([&player](const GUID& item) { return ItemCount(player, item); });
}

const Comparison s_cards("cards", &CardsInGame, &CardsOnServer);
const Comparison s_items("items", &ItemsInGame, &ItemsOnServer);
const Comparison s_slots(
    "garage slots", [] { return std::to_string(Game::Find<IPlayerDeckService>()->TotalNumCardSlots()); },
    [](ServerPlayer& player) { return std::to_string(*player.Get<UserDto>().garageSlots); });

using A = const Arguments&;

// clang-format off
const ScriptStep s_steps[] = {
    {"give held card", "NAME", "won, and waiting to be kept or sold", [](A a) { return gifts::HeldCard(a.Text(0)); }},
    {"give tier cards", "COUNT COUNT", "of that tier, so many", [](A a) { return gifts::CardsOfTier(a.Count(0), a.Count(1)); }},
    {"give upgrades", "COUNT COUNT COUNT", "to the last card: engine, weight, chassis from 0 to 9", [](A a) { return gifts::Upgraded(a.Count(0), a.Count(1), a.Count(2)); }},
    {"give races", "COUNT", "that the last card has left", [](A a) { return gifts::RacesLeft(a.Count(0)); }},
    {"give item", "NAME COUNT", "FuseToken3, ComponentEngine", [](A a) { return gifts::Item(a.Text(0), a.Count(1)); }},
    {"give old cards", "", "which the next start has corrected", [](A) { return gifts::CardsOfOlderTiers(); }},
    {"deliver", "", "the held cards that were given while the game runs", [](Journey& j, A) { DeliverHeldCards(j); }},
};
// clang-format on

}  // namespace

}  // namespace gridlane
