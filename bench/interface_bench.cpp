// What the interface costs a frame, without the work of the graphics card.
#include <benchmark/benchmark.h>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/test_frame.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/scroll_view.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"

namespace engine {
namespace {

// A scene with one canvas to build on. The base class is set up before the canvas is created, and
// both before the constructor's body runs. Drawing is a global switch: it is off as long as a page
// lives, and the destructor turns it on for the benchmarks that follow in the same process.
struct Page : TestFrame {
    Page() : canvas(SceneObject::Create("Canvas")) {
        Window::Get();
        Graphics::SetDrawing(false);
        canvas.AddComponent<CanvasScaler>();
        canvas.AddComponent<CanvasInput>();
        canvas.AddComponent<Canvas>();
    }
    ~Page() { Graphics::SetDrawing(true); }

    SceneObject& canvas;
};

/// Half of the elements are surfaces, half are labels; each frame ten labels get another text.
void TenOfTwoThousandElementsChange(benchmark::State& state) {
    Page page;
    std::vector<Ref<Label>> labels;
    for (int i = 0; i < 1000; ++i) {
        SceneObject& surface = SceneObject::Create("surface", &page.canvas);
        // Lays out 25 rows of 40. The integer division has to come first: 41 is column 1 of row 1,
        // which gives x = 45 - 900 = -855 and y = 40 - 500 = -460.
        surface.GetRect()->SetAnchoredPosition({i % 40 * 45 - 900, i / 40 * 40 - 500});
        surface.GetRect()->SetSizeDelta({40, 36});
        surface.AddComponent<Image>().SetCornerRadius(8);
        SceneObject& text = SceneObject::Create("text", &surface);
        text.GetRect()->Stretch();
        labels.emplace_back(text.AddComponent<Label>());
        labels.back()->SetText(std::to_string(i));
    }
    int64_t frame = 0;
    for (auto _ : state) {
        for (int i = 0; i < 10; ++i) {
            // Goes through the labels in tens and starts again after 100 frames: frame 3 sets
            // labels 30 to 39 to "21", frame 103 sets them to "721". A label thus gets a new text
            // when its turn comes again.
            labels[static_cast<size_t>((frame * 10 + i) % 1000)]->SetText(std::to_string(frame * 7 % 10000));
        }
        TestFrame::RunFrames(1);
        ++frame;
    }
}
BENCHMARK(TenOfTwoThousandElementsChange)->Unit(benchmark::kMillisecond);

/// All entries exist; each has a surface and two labels.
void AListOfFiveThousandEntriesIsScrolled(benchmark::State& state) {
    Page page;
    SceneObject& object = Assets::Get<ObjectTemplate>("ScrollList")->Instantiate(&page.canvas);
    ScrollView& list = *object.Find<ScrollView>();
    auto entry = Assets::Get<ObjectTemplate>("WidgetPageEntry");
    for (int i = 0; i < 5000; ++i) {
        SceneObject& made = entry->Instantiate(&list.Content()->Owner());
        made.FindChild("Text")->Find<Label>()->SetText("Entry " + std::to_string(i));
        made.FindChild("Rating")->Find<Label>()->SetText(std::to_string(i));
    }
    // The first frames after 5000 entries are made stay outside the timing, which is about
    // scrolling alone.
    TestFrame::RunFrames(2);
    float position = 1;
    for (auto _ : state) {
        // Goes from 1 towards 0 in about 10,000 frames, then jumps back to 1, so that the list
        // keeps moving however many iterations are run.
        position = position > 0.001f ? position - 0.0001f : 1;  // 40 canvas units per frame
        list.SetVerticalPosition(position);
        TestFrame::RunFrames(1);
    }
}
BENCHMARK(AListOfFiveThousandEntriesIsScrolled)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
