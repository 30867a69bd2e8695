// A match with everything drawn, as a player without a graphics card has it: software does the card's work, in the
// game's own memory and on its processor. Its first race comes right after the start, when all that a race shows is new
// to the driver. Aims: no frame of more than 50 ms of the main thread's CPU, and 400 MB for the game. The memory here
// includes the server and the scripted player.
//
// The driver keeps its shaders on the disk. For the first match ever, set MESA_SHADER_CACHE_DIR to a new folder, and
// run `gridlane-rehearsal /tmp/rehearsed done` first, as the game does.
#include <benchmark/benchmark.h>

#include "engine/core/file.h"
#include "engine/program/workers.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/match.h"

namespace gridlane {
namespace {

double Megabytes() {
    std::string status = File::Read("/proc/self/status").value();
    return std::stod(status.substr(status.find(':', status.find("VmRSS")) + 1)) / 1000;
}

void DrawnMatch(benchmark::State& state) {
    constexpr int kRaces = 5;
    TemporaryDataFolder dataFolder;
    Journey journey({});
    journey.Give(gifts::Level(150));
    journey.ReachHome();
    ReachMatch(journey, 1);
    FillHand(journey);
    Workers::SetRepeatable(false);
    Graphics::SetDrawing(true);
    Graphics::SetGradual(true);
    Window::Get().SetWatched(true);

    double longest = 0;
    double mostMemory = 0;
    journey.GetDevice().onFrame = [&](double frame) {
        longest = std::max(longest, frame);
        mostMemory = std::max(mostMemory, Megabytes());
    };
    for (auto _ : state) {
        journey.Tap("GoButton");
        PlaceCards(journey);
        for (int race = 1; race <= kRaces; ++race) {
            TapThroughRace(journey);
            state.counters[fmt::format("race {}: longest frame, ms", race)] = std::exchange(longest, 0);
            state.counters[fmt::format("race {}: memory, MB", race)] = std::exchange(mostMemory, 0);
            journey.Tap("@0.5,0.05");
        }
    }
    journey.GetDevice().onFrame = nullptr;
}
BENCHMARK(DrawnMatch)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace gridlane
