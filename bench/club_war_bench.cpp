#include <benchmark/benchmark.h>

#include "foundation/sheets/design_sheets.h"
#include "server/clubs/war.h"

namespace gridlane {
namespace {

void FightSeasons(benchmark::State& state) {
    CalendarRun season = war_rules::Seasons().At(DateTime::Of(2030, 6, 1));
    for (auto _ : state) {
        season = war_rules::Seasons().After(season);
        War war(season);
        war.AdvanceTo(season.end);
        benchmark::DoNotOptimize(war.SectorsOf(0));
    }
    state.counters["hours of war"] = {(season.end - season.start).TotalHours(),
                                      benchmark::Counter::kIsIterationInvariantRate};
}

/// The longest time that anybody can wait for the map: the server computes a whole week of war, and still has to choose
/// and race all hands.
void ClubWarCaughtUpAfterAStart(benchmark::State& state) {
    LoadDesignSheets("data/sheets");
    FightSeasons(state);
}
BENCHMARK(ClubWarCaughtUpAfterAStart)->Iterations(1)->Unit(benchmark::kMillisecond);

void ClubWarFought(benchmark::State& state) {
    LoadDesignSheets("data/sheets");
    CalendarRun warmUp = war_rules::Seasons().At(DateTime::Of(2029, 1, 1));
    War(warmUp).AdvanceTo(warmUp.end);
    FightSeasons(state);
}
BENCHMARK(ClubWarFought)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gridlane
