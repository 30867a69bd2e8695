// What a worker does with a downloaded bundle: check its CRC, and read its index.
#include <benchmark/benchmark.h>

#include "platform/downloads/asset_bundle.h"

namespace gridlane {
namespace {

/// Includes a copy of the bundle, which stands for reading the file.
void CheckAndOpen(benchmark::State& state) {
    std::map<std::string, std::string> pictures;
    for (int i = 0; i < 300; ++i) {
        pictures[fmt::format("Car_{}", i)] = std::string(35'000, static_cast<char>(i));
    }
    std::string bytes = AssetBundle::Pack(pictures);
    uint32_t crc = AssetBundle::CrcOf(bytes);
    for (auto _ : state) {
        benchmark::DoNotOptimize(AssetBundle::Open(bytes, crc));
    }
    state.SetBytesProcessed(state.iterations() * std::ssize(bytes));
}
BENCHMARK(CheckAndOpen)->Name("Bundles/check and open 10 MB")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gridlane
