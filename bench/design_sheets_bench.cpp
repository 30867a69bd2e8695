#include <benchmark/benchmark.h>

#include "cards/card_list.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"

namespace gridlane {
namespace {

/// Reads all tables from their files, and fits the acceleration curve of every car.
void LoadAllSheets(benchmark::State& state) {
    for (auto _ : state) {
        LoadDesignSheets("data/sheets");
    }
}
BENCHMARK(LoadAllSheets)->Unit(benchmark::kMillisecond);

/// What a race does at each step: the acceleration at a speed.
void AccelerationAtASpeed(benchmark::State& state) {
    LoadDesignSheets("data/sheets");
    PerformanceCurve curve = DesignTable<CardList>()->AllCards().front()->Curve();
    float speed = 1;
    for (auto _ : state) {
        benchmark::DoNotOptimize(speed);
        benchmark::DoNotOptimize(curve.GetModelCurveAcceleration(curve.GetModelCurveTimeFromSpeed(speed)));
    }
}
BENCHMARK(AccelerationAtASpeed);

}  // namespace
}  // namespace gridlane
