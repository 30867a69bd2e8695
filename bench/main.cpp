// gridlane-bench: prints how fast things are. The game's log would stand between the results.
#include <benchmark/benchmark.h>
#include <spdlog/spdlog.h>

int main(int count, char** arguments) {
    spdlog::set_level(spdlog::level::off);
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments)) {
        return 1;
    }
    benchmark::RunSpecifiedBenchmarks();
}
