// The ladders: how many syncs the server answers, what choosing a run's opponents costs, and a frame of the rungs.
#include <benchmark/benchmark.h>

#include "engine/scene/scene.h"
#include "engine/ui/scroll_view.h"
#include "features/ladders/rungs/ui_dungeon_ladder_prize_grid_entry.h"
#include "foundation/sheets/design_sheets.h"
#include "network/requests/ladder_requests.h"
#include "tests/server/asking_player.h"
#include "tools/play/features/ladders.h"

namespace gridlane {
namespace {

const DateTime kNow = DateTime::Of(2030, 6, 1, 12);

/// Includes writing the answer and reading it again.
void Sync(benchmark::State& state, auto makeRequest) {
    LoadDesignSheets("data/sheets");
    GameServer server({.now = [] { return kNow; }});
    AskingPlayer player(server);
    auto request = makeRequest(player);
    player.Ask(request);
    for (auto _ : state) {
        benchmark::DoNotOptimize(player.Ask(request));
    }
    state.counters["syncs/s"] = benchmark::Counter(state.iterations(), benchmark::Counter::kIsRate);
}

void LadderSyncOfAll(benchmark::State& state) {
    Sync(state, [](AskingPlayer& player) {
        return LadderSyncAllRequest{*player.Ask(LadderSyncAllRequest{})->inventoryItems->inventoryItemsChecksum};
    });
}
BENCHMARK(LadderSyncOfAll)->Unit(benchmark::kMillisecond);

void LadderSyncOfThirtyRungs(benchmark::State& state) {
    Sync(state, [](AskingPlayer&) { return LadderSyncRequest{LadderRun::Running("Summit", kNow)->id}; });
}
BENCHMARK(LadderSyncOfThirtyRungs)->Unit(benchmark::kMillisecond);

/// Chooses opponents once, on a server that has simulated few of their cars yet.
void LadderOpponentsOfTwentyRungs(benchmark::State& state) {
    LoadDesignSheets("data/sheets");
    for (auto _ : state) {
        benchmark::DoNotOptimize(LadderRun::Running("GrandTour", kNow)->Opponents().size());
    }
}
BENCHMARK(LadderOpponentsOfTwentyRungs)->Unit(benchmark::kMillisecond)->Iterations(1);

/// Scrolls from the first of thirty rungs to the last in two seconds. Only the main thread's CPU time counts; nothing
/// is drawn.
void LadderScrolling(benchmark::State& state) {
    constexpr int kFrames = 120;
    TemporaryDataFolder dataFolder;
    Journey journey({});
    journey.Give(gifts::ReadyForLadders(), gifts::RungsBeaten("CountryMiles", 15), gifts::RungsBeaten("GrandTour", 10),
                 gifts::RungsBeaten("Summit", 1));
    journey.ReachHome();
    ReachLadder(journey, "Summit");
    Ref rungs = Scene::Find<UIDungeonLadderGrid>(Inactive::Skip)->Owner().FindAbove<ScrollView>(Inactive::Skip);
    double all = 0, longest = 0;
    for (auto _ : state) {
        for (int frame = 0; frame <= kFrames; ++frame) {
            double start = journey.GetDevice().OwnMilliseconds();
            rungs->SetHorizontalPosition(static_cast<float>(frame) / kFrames);
            journey.GetDevice().RunFrame();
            all += journey.GetDevice().OwnMilliseconds() - start;
            longest = std::max(longest, journey.GetDevice().OwnMilliseconds() - start);
        }
    }
    state.counters["frames/s"] = kFrames / all * 1000;
    state.counters["longest frame, ms"] = longest;
}
BENCHMARK(LadderScrolling)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
}  // namespace gridlane
