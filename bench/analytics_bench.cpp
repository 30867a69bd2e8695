// What reports cost the main thread in a running game whose player has 5,000 cards, while workers write the files. Web
// hits are built, but not sent.
#include <benchmark/benchmark.h>

#include "contracts/analytics/analytics_event_code.h"
#include "engine/program/workers.h"
#include "features/analytics/fanout/local_analytics_services.h"
#include "foundation/events/event_router.h"
#include "platform/services/corvex_analytics.h"
#include "tools/play/journey.h"

namespace gridlane {
namespace {

/// Sends a hundred reports in each round.
void Report(benchmark::State& state, const std::function<void()>& report) {
    TemporaryDataFolder folder;
    Journey journey({});
    journey.Give(gifts::EmptyGarage(), gifts::Cards(5000));
    journey.ReachHome();
    Workers::SetRepeatable(false);
    auto services = Scene::Find<LocalAnalyticsServices>(Inactive::Skip);
    for (auto _ : state) {
        for (int i = 0; i < 100; ++i) {
            report();
        }
        services->WriteSoon();
    }
    Workers::SetRepeatable(true);
    state.SetItemsProcessed(state.iterations() * 100);
}

void EventsThroughAllProviders(benchmark::State& state) {
    AnalyticsPayload payload;
    for (int i = 0; i < 16; ++i) {
        payload.Add({{fmt::format("Parameter{}", i), i * 37}});
    }
    Report(state, [&] { CorvexAnalytics::Log("Match.Complete", payload); });
}
BENCHMARK(EventsThroughAllProviders)->Unit(benchmark::kMillisecond)->Iterations(200);

void UserUpdatesWith5000Cards(benchmark::State& state) {
    Report(state, [] { Route(AnalyticsEventCode::UserUpdate); });
}
BENCHMARK(UserUpdatesWith5000Cards)->Unit(benchmark::kMillisecond)->Iterations(20);

}  // namespace
}  // namespace gridlane
