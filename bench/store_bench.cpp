// The full store, scrolled from its first tile to its last.
#include <benchmark/benchmark.h>

#include "bench/drawn_frames.h"
#include "engine/ui/scroll_view.h"
#include "engine/view/graphics.h"
#include "tools/play/journey.h"

namespace gridlane {

namespace {

/// With the argument 0 everything is prepared and sent, but not drawn, which shows the cost of the program itself. With
/// 1 it is drawn, at 1280 by 720.
void StoreScrolling(benchmark::State& state) {
    constexpr int kFrames = 480;
    TemporaryDataFolder dataFolder;
    Journey journey{{}};
    journey.Give(gifts::Level(150));
    journey.ReachHome();
    journey.Tap("StoreButton");
    Ref<ScrollView> shelf = journey.Find("Shelf").Find<ScrollView>();
    Graphics::SetDrawing(state.range(0) == 1);
    for (auto _ : state) {
        for (int frame = 0; frame < kFrames; ++frame) {
            shelf->SetHorizontalPosition(static_cast<float>(frame) / kFrames);
            RunAndDrawFrame(journey);
        }
    }
    state.counters["frames"] = benchmark::Counter(kFrames, benchmark::Counter::kIsIterationInvariantRate);
}
BENCHMARK(StoreScrolling)->Apply(UndrawnAndDrawn)->Iterations(1);

}  // namespace

}  // namespace gridlane
