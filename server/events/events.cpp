// Tells the game which events are on and how the player stands in them, sells tickets, and pays the prizes at the end.
#include "foundation/sheets/design_table.h"
#include "match/prizes/tiered_event_prize_data.h"
#include "network/requests/event_requests.h"
#include "server/events/event_entry.h"
#include "server/events/event_packs.h"
#include "server/game_server.h"
#include "server/inventory.h"
#include "server/matches/prize_boards.h"
#include "server/matches/prizes.h"
#include "server/player_language.h"
#include "server/progression/goal_counter.h"
#include "server/progression/prize_growth.h"

namespace gridlane {

namespace {

void Sync(Call& call, const EventsSyncRequest& request, EventSyncV3ResponseDto& answer) {
    // Holds the events that are on now and the one that follows each of them.
    std::vector<CalendarRun> runs = ScheduledEvent::Announced(call.server.Now());
    auto& playerData = answer.eventPlayerData.emplace();
    auto& boards = answer.prizeBoards.emplace();
    for (const GUID& id : EventEntry::EventsOf(*call.player)) {
        EventEntry entry(call, id);
        playerData.push_back(entry.PlayerData());
        boards.push_back(FindPrizeBoard(*call.player, entry.Event().PrizeBoardId()));
        // An event that is over is no longer among the announced ones. It is added for as long as
        // the player has an entry in it, so that the game still knows the event whose prizes can
        // be claimed. Those that are still on are there already and would appear twice.
        if (entry.IsOver()) {
            runs.push_back(entry.Event().Run());
        }
    }
    auto& events = answer.events.emplace();
    for (const CalendarRun& run : runs) {
        const EventDesign& design = ScheduledEvent::DesignOf(run);
        EventDto& event = *events.emplace_back(ScheduledEvent::Describe(run));
        // Describe has filled in the name from the sheet's column "Name", which is replaced here
        // by the one in the player's language.
        event.name = InLanguageOf(*call.player, design.name, design.germanName);
        event.prizesAwarded = call.server.Now() >= run.end;
    }
    PrizeGrowth growth(*call.player, call.server.Now());
    // The game gets each table with this player's own cash amounts. Grown returns copies, so the
    // shared tables stay as designed.
    std::ranges::transform(DesignTable<EventPrizeTables>()->All(), std::back_inserter(answer.tieredPrizes.emplace()),
                           [&growth](const auto& table) { return EventPrizeTables::Grown(*table, growth); });
    answer.inventoryItems = InventoryOf(*call.player, request.inventoryItemChecksum);
    // If the hashes match, both fields stay unset and the game keeps the packs that it has.
    if (request.packsHash != EventPacks().hash) {
        answer.flexibleCardPacks = EventPacks().packs;
        answer.flexibleCardPacksChecksum = EventPacks().hash;
    }
}

void SendLeaderboard(Call& call, const EventLeaderboardRequest& request, LeaderboardV2ResponseDto& answer) {
    // The entry's constructor refuses players who aren't in the event, so a leaderboard is sent to
    // its own entrants only.
    answer.leaderboard = EventEntry(call, request.eventId).Bucket().Leaderboard();
}

void BuyTickets(Call& call, const BuyEventTicketsRequest& request, EventResetTicketResponseDto& answer) {
    EventEntry entry(call, request.eventId);
    // Checked first, so that nobody pays for tickets that can't be used any more.
    if (entry.IsOver()) {
        throw Refusal(400, "This event has ended");
    }
    entry.BuyTickets();
    answer.eventPlayerDarta = entry.PlayerData();
}

void GivePrizes(Call& call, const EventPrizes& prizes, ClaimEventPrizeV2ResponseDto& answer) {
    auto& packCards = answer.cardPackCards.emplace();
    auto& singleCards = answer.individualCards.emplace();
    auto& items = answer.inventoryPrizes.emplace();
    for (const std::shared_ptr<EventPrizeData>& prize : prizes) {
        // Cards out of packs and cards won singly go into separate lists of the answer. Items are
        // listed by id as well.
        std::ranges::copy(GrantPrize(call, *prize),
                          std::back_inserter(prize->IsCardPackType() ? packCards : singleCards));
        if (prize->Type() == PrizeType::InventoryItems) {
            items.emplace_back(prize->Guid().ToString());
        }
    }
    // Read after the loop, so that it includes the items just won.
    answer.inventory = HeldItems(*call.player);
    CountAsWonIn(*call.player, MatchMode::Event);
}

void GiveTrophies(ServerPlayer& player, int trophies) {
    std::optional<int32_t>& score = player.Change<UserDto>().eloScore;
    // A missing score counts as 0, and the score never falls below 0: 20 trophies with a change of
    // -30 end at 0. Only a gain counts for the goal.
    score = std::max(score.value_or(0) + trophies, 0);
    if (trophies > 0) {
        CountDeed(player, {ObjectiveType::CollectTrophies, trophies});
    }
}

// Works out the place, then the tier, then pays. The entry ends last, after which its constructor
// refuses the player, so prizes can't be claimed twice.
void Claim(Call& call, const ClaimEventPrizeRequest& request, ClaimEventPrizeV2ResponseDto& answer) {
    EventEntry entry(call, request.eventId);
    if (!entry.IsOver()) {
        throw Refusal(400, "This event hasn't ended yet");
    }
    const TieredPrizeDto& table = DesignTable<EventPrizeTables>()->Named(entry.Event().Design().prizeTable);
    TieredEventPrizeData tiers;
    tiers.OnNetworkRefresh(*EventPrizeTables::Grown(table, PrizeGrowth(*call.player)));
    answer.eventName = entry.Event().NameFor(*call.player);
    answer.analyticsName = entry.Event().Data().AnalyticsName();
    answer.tieredPrizeId = table.id;
    answer.numEntrants = EventDesign::kBucketSize;
    answer.finalPosition = entry.Bucket().PositionOf(entry.Seat());
    answer.numMatches = entry.Bucket().Seat(entry.Seat()).numMatches;

    // Tiers are numbered from 1. A player who earned none gets the number after the last one: with
    // 5 tiers that is 6, which isn't listed, so the game is told -1 and the trophies are the
    // table's default.
    int tier = tiers.GetTierEarned(*answer.finalPosition, *answer.numMatches).value_or(tiers.NumListedTiers() + 1);
    bool isListed = tier <= tiers.NumListedTiers();
    answer.finalTier = isListed ? tier : -1;
    // A higher number is a worse tier. If the position alone would give tier 2 but the number of
    // matches allows only tier 4, the player was rejected from the better one.
    answer.rejectedFromTier = tier > tiers.GetTierNumber(*answer.finalPosition);
    GivePrizes(call, tiers.GetPrizes(tier), answer);
    // Taken from the table as designed, which is the same as in the grown one, since only cash
    // grows.
    GiveTrophies(*call.player, (isListed ? table.tiers->at(tier - 1)->eloPrize : table.defaultEloPrize).value_or(0));
    entry.End();
}

const Endpoint s_sync(&Sync);
const Endpoint s_leaderboard(&SendLeaderboard);
const Endpoint s_buyTickets(&BuyTickets);
const Endpoint s_claim(&Claim);

}  // namespace

}  // namespace gridlane
