// What a frame of a race costs the program itself, with two cars, their dust and their sound. Nothing is drawn.
#include <benchmark/benchmark.h>

#include "engine/assets/assets.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
#include "foundation/sheets/design_sheets.h"
#include "tools/race_view/race_studio.h"

namespace gridlane {

static void RaceFrame(benchmark::State& state, const char* race) {
    LoadDesignSheets(Assets::Root() / "sheets");
    RaceStudio studio(RaceStudio::Rigs::On);
    studio.Load({race, TrackModelVariant::Temperate, "Nordwand Winter 2014", "Iwana 1987"});
    studio.Start();
    studio.TakePicture();
    Window::Get().SetWatched(true);
    Graphics::SetDrawing(false);
    for (auto _ : state) {
        TestFrame::RunFrames(1);
    }
    Graphics::SetDrawing(true);
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK_CAPTURE(RaceFrame, dust, "Forest Stage")->Iterations(1000)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(RaceFrame, rain, "Harbour Circuit Wet")->Iterations(1000)->Unit(benchmark::kMillisecond);

}  // namespace gridlane
