// What each track costs at 1280 × 720 on the middle quality level, in the dearest scenery that its races have: the
// seconds until its first picture, the frames a second along its whole length, and a frame without the drawing.
#include <benchmark/benchmark.h>

#include <chrono>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/test_frame.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"
#include "features/race_view/rendering/camera_settings.h"
#include "features/race_view/rendering/shader_lods.h"
#include "features/race_view/scenery/road.h"

namespace gridlane {

namespace {

constexpr int kFrames = 40;

const std::pair<std::string, std::string> kTracks[] = {
    {"Airfield", "Nighttime"},       {"Descent", "Alpine"},        {"Dunes", "Hot"},
    {"ForestStage", "AlpineWet"},    {"FrozenLake", "AlpineSnow"}, {"Harbour", "TemperateWet"},
    {"KartTrack", "TemperateWet"},   {"Kilometre", "Temperate"},   {"Meadow", "TemperateWet"},
    {"OldTown", "Nighttime"},        {"PassRoad", "AlpineWet"},    {"Quarry", "Alpine"},
    {"QuarterMile", "TemperateWet"}, {"RiverFord", "Temperate"},   {"SnowPass", "AlpineSnow"},
    {"Speedway", "TemperateWet"}};

double SecondsOf(const std::function<void()>& work) {
    auto begin = std::chrono::steady_clock::now();
    work();
    Graphics::Finish();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
}

/// A frame as the camera behind a car sees it.
void ShowFrame(const SceneObject& track, Transform& camera, int frame) {
    const Course& course = track.Find<Road>()->GetCourse();
    float along = course.Finish() * static_cast<float>(frame) / kFrames;
    track.Find<TrackData>()->m_player->GetTransform().SetPosition(course.At(along));
    camera.SetPosition(course.At(along - 12) + glm::vec3(0, 4, 0));
    camera.LookAt(course.At(along + 8) + glm::vec3(0, 1.5f, 0));
    TestFrame::RunFrames(1);
    Graphics::Finish();
}

void Track(benchmark::State& state, const std::string& name, const std::string& scenery) {
    TestFrame scene;
    Window::Get().Resize({1280, 720});
    Graphics::SetQualityLevel(ShaderLods::MidLod);
    ShaderLods::Create();
    CameraSettings::SetCurrentWeather(scenery.ends_with("Wet") ? WeatherEffect::Rain : WeatherEffect::None);
    Transform& camera = Assets::Get<ObjectTemplate>("RaceCamera")->Instantiate().GetTransform();
    Ref<SceneObject> track;
    state.counters["load_s"] = SecondsOf([&] {
        track = Assets::Get<ObjectTemplate>("Track" + name)->Instantiate();
        Assets::Get<ObjectTemplate>("Scenery" + scenery)->Instantiate(track.Get());
        ShowFrame(*track, camera, 0);
    });

    int frame = 0;
    for (auto _ : state) {
        ShowFrame(*track, camera, frame++);
    }
    state.counters["frames"] = {kFrames, benchmark::Counter::kIsRate};

    Graphics::SetDrawing(false);
    state.counters["undrawn_ms"] = 1000.0 / kFrames * SecondsOf([&] {
                                       for (frame = 0; frame < kFrames; ++frame) {
                                           ShowFrame(*track, camera, frame);
                                       }
                                   });
    Graphics::SetDrawing(true);
    CameraSettings::SetCurrentWeather(WeatherEffect::None);
    Window::Get().Resize(WindowOptions().size);
}

const bool s_registered = [] {
    for (const auto& [name, scenery] : kTracks) {
        benchmark::RegisterBenchmark(("Track/" + name + "/" + scenery).c_str(), Track, name, scenery)
            ->Iterations(kFrames)
            ->UseRealTime()
            ->MeasureProcessCPUTime()
            ->Unit(benchmark::kMillisecond);
    }
    return true;
}();

}  // namespace

}  // namespace gridlane
