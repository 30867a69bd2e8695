// A route to ten handlers, beside the same call through Boost.Signals2.
#include <benchmark/benchmark.h>

#include <boost/signals2.hpp>
#include <thread>

#include "foundation/events/event_router.h"

namespace gridlane {
namespace {

NAMED_ENUM(BellCode, int, Rang)

/// Starts a thread, because the game has some too: from the first one on, shared pointers count atomically, which is
/// slower.
const bool s_hasThreads = (std::thread([] {}).join(), true);

class Counter : public Object {
public:
    void OnRang(EnumValue, const Param& parameter) { sum += *parameter.As<int>(); }
    int sum = 0;
};

/// Components belong to the scene, plain objects to whoever shares them.
template <bool kShared>
void RouteToTen(benchmark::State& state) {
    EventRouter& router = EventRouter::Global();
    std::vector<std::shared_ptr<Counter>> shared;
    std::array<Counter, 10> owned;
    Subscriptions subscriptions;
    for (Counter& counter : owned) {
        shared.push_back(std::make_shared<Counter>());
        Counter* owner = kShared ? shared.back().get() : &counter;
        subscriptions.Listen(owner, {BellCode::Rang}, &Counter::OnRang);
    }
    Param parameter = 1;
    for (auto _ : state) {
        router.RouteEvent(BellCode::Rang, parameter);
    }
    benchmark::DoNotOptimize(owned[0].sum + shared[0]->sum);
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(RouteToTen<false>)->Name("Route/ten handlers of components");
BENCHMARK(RouteToTen<true>)->Name("Route/ten handlers of shared objects");

void SignalToTen(benchmark::State& state) {
    boost::signals2::signal<void(EnumValue, const Param&)> signal;
    std::array<Counter, 10> counters;
    for (Counter& counter : counters) {
        signal.connect([&counter](EnumValue code, const Param& parameter) { counter.OnRang(code, parameter); });
    }
    Param parameter = 1;
    for (auto _ : state) {
        signal(BellCode::Rang, parameter);
    }
    benchmark::DoNotOptimize(counters[0].sum);
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(SignalToTen)->Name("Route/ten slots of Boost.Signals2");

void RouteToNobody(benchmark::State& state) {
    EventRouter router;
    for (auto _ : state) {
        router.RouteEvent(BellCode::Rang);
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(RouteToNobody)->Name("Route/nobody listens");

}  // namespace
}  // namespace gridlane
