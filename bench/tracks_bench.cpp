// What a race costs on each track at 1280 × 720 on the middle quality level, in a dear scenery: the seconds until its
// first picture, the frames a second along its whole length, and a frame without the drawing.
#include <benchmark/benchmark.h>

#include <chrono>

#include "cards/card_list.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
#include "features/race_view/rendering/shader_lods.h"
#include "foundation/sheets/design_sheets.h"
#include "tools/race_view/race_studio.h"

namespace gridlane {

namespace {

using enum TrackModelVariant;

// Places and frames multiply to the 40 iterations that each benchmark is registered with, and both
// counters divide by the same product. Change them only here, so that the batches still add up.
constexpr int kPlaces = 8;  // the places along the track where frames are measured
constexpr int kFramesEach = 5;

// The text both chooses the race in the studio and names the benchmark, so "Descent" runs as
// "Track/Descent".
const std::pair<std::string, TrackModelVariant> kRaces[] = {{"Top Speed Run", Nighttime},
                                                            {"Descent", Alpine},
                                                            {"Dunes", Hot},
                                                            {"Forest Stage Wet", AlpineWet},
                                                            {"Frozen Lake", AlpineSnow},
                                                            {"Harbour Circuit Wet", NighttimeWet},
                                                            {"Kart Track Wet", TemperateWet},
                                                            {"Kilometre", Temperate},
                                                            {"Meadow Wet", TemperateWet},
                                                            {"Old Town", Nighttime},
                                                            {"Hill Climb Wet", AlpineWet},
                                                            {"Quarry", Alpine},
                                                            {"Quarter Mile Wet", TemperateWet},
                                                            {"River Ford", Temperate},
                                                            {"Snow Pass", AlpineSnow},
                                                            {"Speedway Wet", TemperateWet}};

double SecondsOf(const std::function<void()>& work) {
    auto begin = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
}

// Every frame is finished before the next begins, so a time taken around this call holds the work
// of its own frames. The window counts as watched only in the meantime.
void ShowFrames(int count) {
    Window::Get().SetWatched(true);
    for (int frame = 0; frame < count; ++frame) {
        TestFrame::RunFrames(1);
        Graphics::Finish();
    }
    Window::Get().SetWatched(false);
}

/// A race between two cars that get over every bump.
RaceToWatch BetweenHighCars(const std::string& race, TrackModelVariant scenery) {
    // The sheets must be loaded by now, because the table is used without a check.
    std::vector<std::string> cars;
    for (const auto& car : DesignTable<CardList>()->AllCards()) {
        if (car->GroundClearance() == GroundClearanceType::High) {
            cars.push_back(fmt::format("{} {}", car->Model(), car->Year()));
        }
    }
    // Two neighbours from the middle of the list: of 10 high cars those at 5 and 6. At least three
    // are needed, since with two the second index would be 2 and at() would throw.
    return {race, scenery, cars.at(cars.size() / 2), cars.at(cars.size() / 2 + 1)};
}

void Track(benchmark::State& state, const std::string& race, TrackModelVariant scenery) {
    LoadDesignSheets("data/sheets");
    Window::Get().Resize({1280, 720});
    Graphics::SetQualityLevel(ShaderLods::MidLod);
    ShaderLods::Create();
    RaceStudio studio(RaceStudio::Rigs::On);
    // Loading happens once, ahead of the timed loop, and has its own clock. The first frame is
    // part of it, so work put off until the first picture counts too.
    state.counters["load_s"] = SecondsOf([&] {
        studio.Load(BetweenHighCars(race, scenery));
        ShowFrames(1);
    });
    studio.Start();

    // With 4000 m travelled by the first car the stretch is 500 m, and the places lie at 0, 500
    // and so on up to 3500 m, never at the finish itself.
    float stretch = studio.Watcher().Result().m_car1Stats.m_distanceTravelled / kPlaces;
    double undrawn = 0;
    // Each round accounts for five iterations at once, so 40 iterations give eight rounds.
    for (float metres = 0; state.KeepRunningBatch(kFramesEach); metres += stretch) {
        // The benchmark's clock stands still while the race moves on and the undrawn frames run.
        // These are timed by SecondsOf instead.
        state.PauseTiming();
        studio.RunTo(metres);
        ShowFrames(1);  // a new camera needs a frame to set itself up
        Graphics::SetDrawing(false);
        undrawn += SecondsOf([] { ShowFrames(kFramesEach); });
        // Drawing must be on again before the clock resumes, or the timed frames would be undrawn
        // as well.
        Graphics::SetDrawing(true);
        state.ResumeTiming();
        ShowFrames(kFramesEach);
    }
    // A rate is divided by the measured time without the pauses: 40 frames in 0.5 s give 80.
    state.counters["frames"] = {kPlaces * kFramesEach, benchmark::Counter::kIsRate};
    // Undrawn seconds become milliseconds for one frame: 0.2 s over 40 frames give 5.
    state.counters["undrawn_ms"] = 1000 * undrawn / (kPlaces * kFramesEach);
    Window::Get().Resize(WindowOptions().size);
}

// The initialiser runs before main, which is when the benchmarks must be registered. kRaces stands
// above it in the same file and is therefore already filled.
const bool s_registered = [] {
    for (const auto& [race, scenery] : kRaces) {
        benchmark::RegisterBenchmark(fmt::format("Track/{}", race).c_str(), Track, race, scenery)
            ->Iterations(kPlaces * kFramesEach)
            ->UseRealTime()
            ->MeasureProcessCPUTime()
            ->Unit(benchmark::kMillisecond);
    }
    return true;
}();

}  // namespace

}  // namespace gridlane
