#include <benchmark/benchmark.h>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "match/races/challenge_list.h"
#include "match/simulation/challenge_resolver_helper.h"

namespace gridlane {
namespace {

std::shared_ptr<ChallengeData> Race(std::string_view name) {
    if (!DesignTable<ChallengeList>()) {
        LoadDesignSheets("data/sheets");
    }
    for (const auto& challenge : DesignTable<ChallengeList>()->Challenges()) {
        if (challenge->Name() == name) {
            return challenge;
        }
    }
    throw std::invalid_argument("There is no such race");
}

const CardData& Car() {
    return *DesignTable<CardList>()->AllCards().front();
}

/// One car on a race, without graphs. The threads share nothing but tables.
void RunsOf(benchmark::State& state, std::string_view name) {
    static std::shared_ptr<ChallengeData> race;
    if (state.thread_index() == 0) {
        race = Race(name);
    }
    std::unique_ptr<CardRecord> card;
    ChallengeResolverHelper solver;
    for (auto _ : state) {
        if (!card) {  // in the loop, which starts when all threads are ready and the tables are loaded
            card = std::make_unique<CardRecord>(Car(), true);
        }
        solver.SetUseModifiedBraking(true);
        benchmark::DoNotOptimize(solver.CalculateChallengeResult(*race, *card, nullptr, false).m_timeTaken);
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK_CAPTURE(RunsOf, Kilometre, "Kilometre")->Threads(1)->Threads(8)->UseRealTime();
BENCHMARK_CAPTURE(RunsOf, HillClimb, "Hill Climb")->UseRealTime();
BENCHMARK_CAPTURE(RunsOf, ForestStage, "Forest Stage")->UseRealTime();

/// What the same kilometre would cost if each step did nothing but ask the plain curve.
void PlainCurveOverAKilometre(benchmark::State& state) {
    Race("Kilometre");
    PerformanceCurve curve = Car().Curve();
    for (auto _ : state) {
        float speed = 0;
        for (float distance = 0; distance < 1000; distance += speed / 60) {
            speed += curve.GetModelCurveAcceleration(curve.GetModelCurveTimeFromSpeed(speed)) / 60;
        }
        benchmark::DoNotOptimize(speed);
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(PlainCurveOverAKilometre);

}  // namespace
}  // namespace gridlane
