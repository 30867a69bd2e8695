#include <benchmark/benchmark.h>

#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "server/events/event_bucket.h"
#include "server/players.h"

namespace gridlane {

namespace {

/// A bucket that nobody has opened between the start and the end of its event. All matches of the computer drivers are
/// played, including the choice of their hands, and saved. Each round uses another event.
void EventMatchesOfComputerPlayers(benchmark::State& state) {
    LoadDesignSheets("data/sheets");
    Players players("");
    DateTime first = DateTime::Of(2030, 6, 1);
    std::vector<CalendarRun> runs =
        DesignTable<EventDesigns>()->Schedule().Between(first, first + TimeSpan::FromDays(365));
    std::ranges::sort(runs, {}, &CalendarRun::start);
    int64_t matches = 0;
    size_t round = 0;
    for (auto _ : state) {
        ScheduledEvent event(runs.at(round++));
        GUID bucket = EventBucket::WithRoom(players.Shared(), event.Run());
        EventBucket(players.Shared(), event, bucket, event.Run().start);
        for (const auto& line : EventBucket(players.Shared(), event, bucket, event.Run().end).Leaderboard()) {
            matches += *line->numMatches;
        }
        players.Shared().KeepChanges();
    }
    state.SetItemsProcessed(matches);
}
BENCHMARK(EventMatchesOfComputerPlayers)->Iterations(16)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace gridlane
