// For benchmarks of whole frames on the screen.
#pragma once

#include <benchmark/benchmark.h>

#include "engine/ui/canvas.h"
#include "engine/view/camera.h"
#include "engine/view/graphics.h"
#include "tools/play/journey.h"

namespace gridlane {

/// Returns when the graphics driver is done with it.
inline void RunAndDrawFrame(Journey& journey) {
    journey.GetDevice().RunFrame();
    Canvas::LayOutNow();
    Camera::DrawAll();
    Graphics::EndFrame();
    Graphics::Finish();
}

/// Runs it with the argument 0 and with 1. The driver's own threads count too.
inline void UndrawnAndDrawn(benchmark::internal::Benchmark* run) {
    run->Arg(0)->Arg(1)->MeasureProcessCPUTime()->UseRealTime()->Unit(benchmark::kMillisecond);
}

}  // namespace gridlane
