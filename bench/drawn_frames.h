// For benchmarks of whole frames on the screen.
#pragma once

#include <benchmark/benchmark.h>

#include "engine/ui/canvas.h"
#include "engine/view/camera.h"
#include "engine/view/graphics.h"
#include "tools/play/journey.h"

namespace gridlane {

/// Runs and draws a frame, and returns when the graphics driver is done with it.
inline void RunAndDrawFrame(Journey& journey) {
    journey.GetDevice().RunFrame();
    Canvas::LayOutNow();
    Camera::DrawAll();
    Graphics::EndFrame();
    Graphics::Finish();
}

/// Runs the benchmark with the argument 0 (not drawn) and with 1 (drawn). The times include the driver's own threads.
inline void UndrawnAndDrawn(benchmark::internal::Benchmark* run) {
    run->Arg(0)->Arg(1)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);
}

}  // namespace gridlane
