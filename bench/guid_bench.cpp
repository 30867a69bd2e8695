// Look-ups by GUID, as tables of cars, cards and offers do them all the time.
#include <benchmark/benchmark.h>

#include "engine/core/guid.h"

namespace gridlane {
namespace {

// The GUIDs are random, so each run fills the table with other keys.
void FindByGuid(benchmark::State& state) {
    std::vector<GUID> guids(static_cast<size_t>(state.range(0)));
    std::unordered_map<GUID, int> table;
    for (GUID& guid : guids) {
        guid = GUID::Generate();
        table[guid] = 1;
    }
    size_t next = 0;
    int found = 0;
    for (auto _ : state) {
        // Each GUID was put into the table above, so the result needs no check against end().
        found += table.find(guids[next])->second;
        // Wraps by comparison, without a division: of 100 GUIDs, 98 leads to 99 and 99 back to 0.
        next = next + 1 == guids.size() ? 0 : next + 1;
    }
    benchmark::DoNotOptimize(found);
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(FindByGuid)->Name("GUID/find")->Arg(100)->Arg(10000);

void ReadGuid(benchmark::State& state) {
    std::string text = GUID::Generate().ToString();
    for (auto _ : state) {
        benchmark::DoNotOptimize(GUID(text));
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(ReadGuid)->Name("GUID/from text");

}  // namespace
}  // namespace gridlane
