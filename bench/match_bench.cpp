#include <benchmark/benchmark.h>

#include "cards/card_list.h"
#include "foundation/sheets/design_sheets.h"
#include "match/campaign/location_list.h"
#include "network/requests/match_requests.h"
#include "tests/server/asking_player.h"

namespace gridlane {
namespace {

/// A whole match as the server sees it: two requests, ten runs, and the player saved after each. The argument is the
/// number of cards in the garage.
void MatchesResolved(benchmark::State& state) {
    LoadDesignSheets("data/sheets");
    DateTime now = DateTime::Of(2030, 6, 1, 12);
    GameServer server({.tokenLife = TimeSpan::FromDays(100'000), .now = [&now] { return now; }});
    AskingPlayer player(server);
    const CardData& car = *DesignTable<CardList>()->GetNormalCardsForTier(1).front();
    std::vector<GUID> hand(5);
    player.Do([&](Call& call) {
        for (size_t card = 0; card < static_cast<size_t>(state.range(0)); ++card) {
            hand[card % hand.size()].Set(*GiveCard(*call.player, car, now)->cardRecordId);
        }
    });
    GUID match = DesignTable<LocationList>()->Locations().front().m_matchGuids.front();
    for (auto _ : state) {
        now = now + TimeSpan::FromDays(1);  // gives the cards time to recover their races
        player.Ask(StartCampaignMatchRequest{match, hand});
        benchmark::DoNotOptimize(player.Ask(ResolveCampaignMatchRequest{match, hand}));
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(MatchesResolved)->Arg(5)->Arg(5000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gridlane
