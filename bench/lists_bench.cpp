// What a flung list costs a frame, without the work of the graphics card. A row is a picture and ten labels.
#include <benchmark/benchmark.h>

#include "engine/assets/assets.h"
#include "engine/program/test_frame.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
#include "tools/widgets/sample_lists.h"

namespace gridlane {
namespace {

// Works for list classes that have both fields named below. The component is added at run time, so
// its fields are filled here, before the count is set and the content refreshed.
template <class List>
void AListIsFlung(benchmark::State& state) {
    TestFrame frame;
    Window::Get();
    Graphics::SetDrawing(false);
    SceneObject& canvas = SceneObject::Create("Canvas");
    canvas.AddComponent<Canvas>();
    SceneObject& window = Assets::Get<ObjectTemplate>("ListDown")->Instantiate(&canvas);
    window.GetRect()->Stretch();
    List& list = window.FindChild("Content")->AddComponent<List>();
    const ClassInfo& type = list.Class();
    // Fields are found by their names as text, so the compiler doesn't notice when one is renamed.
    type.FindField("m_gridEntryPrefab")->In<std::shared_ptr<ObjectTemplate>>(list) =
        Assets::Get<ObjectTemplate>("SampleRow");
    type.FindField("m_numVisibleGridEntries")->In<float>(list) = 0;
    list.SetCount(static_cast<int>(state.range(0)));
    list.OnRefreshContent({});
    TestFrame::RunFrames(3);

    float speed = 6000;  // a new row in each frame
    for (auto _ : state) {
        // Turns around at either end. The absolute value matters if the list is still at 1 a frame
        // later: the speed stays -6000, where a plain change of sign would send it back to 6000.
        speed = list.Progress() == 1 ? -std::abs(speed) : list.Progress() == 0 ? std::abs(speed) : speed;
        // Set anew in each frame, so that the fling doesn't die down during the measurement.
        list.ParentScrollRect()->SetVelocity({0, speed});
        TestFrame::RunFrames(1);
    }
    state.counters["frames"] = {static_cast<double>(state.iterations()), benchmark::Counter::kIsRate};
    Graphics::SetDrawing(true);
}
BENCHMARK(AListIsFlung<NumberedScroll>)->Arg(50)->Arg(5000)->Arg(50000)->Unit(benchmark::kMillisecond);
BENCHMARK(AListIsFlung<NumberedScroller>)->Arg(50)->Arg(5000)->Arg(50000)->Unit(benchmark::kMillisecond);
BENCHMARK(AListIsFlung<NumberedBookends>)->Arg(5000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace gridlane
