/*
 * Drives a race view frame by frame and draws only when a picture is wanted. The constructor makes
 * the view and its watcher; then Load, Start and RunTo follow in this order, each waiting through
 * RunUntil. TakePicture can come between them, and runs a frame of its own.
 */
#include "tools/race_view/race_studio.h"

#include "engine/assets/assets.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"

namespace gridlane {

RaceStudio::RaceStudio(Rigs rigs) {
    Window::Get().SetWatched(false);
    if (rigs == Rigs::On) {
        Scene::SetActive(*Scene::Create("CameraSetup"));
    }
    m_raceView = Assets::Get<ObjectTemplate>("RaceView")->Instantiate().Find<ChallengeRenderer>();
    m_watcher = SceneObject::Create("Watcher").AddComponent<RaceWatcher>();
    RunFrames(1);
}

RaceStudio::~RaceStudio() {
    Window::Get().SetWatched(true);
}

// Tests the condition before each frame, so one that already holds costs none. After 36000 frames
// it throws instead of hanging.
void RaceStudio::RunUntil(const std::function<bool()>& holds) {
    constexpr int kMostFrames = 60 * 60 * 10;
    for (int frame = 0; !holds(); ++frame) {
        if (frame == kMostFrames) {
            throw std::runtime_error("The race view doesn't get on");
        }
        RunFrames(1);
    }
}

void RaceStudio::Load(const RaceToWatch& race) {
    m_watcher->Load(race);
    RunUntil([&] { return m_watcher->GetState() == RaceWatcher::State::Loaded; });
}

void RaceStudio::Start() {
    m_watcher->Start();
    RunUntil([&] { return m_watcher->GetState() == RaceWatcher::State::Racing; });
}

void RaceStudio::RunTo(float metres) {
    RunUntil([&] {
        bool isThere = m_watcher->Time() >= 0 && m_raceView->CarOf(Racer::Player).Distance() >= metres;
        // The end of the race counts as arrival, since a car may never get as far as asked.
        return isThere || m_watcher->GetState() == RaceWatcher::State::Over;
    });
}

Picture RaceStudio::TakePicture() {
    Window::Get().SetWatched(true);
    // A camera's weather begins when the camera first draws, and takes a while to fill the air.
    if (CameraSettings::CurrentWeather() != WeatherEffect::None) {
        Graphics::SetDrawing(false);
        RunFrames(2, 0);
        for (const auto& emitter : m_watcher->ShownCamera().Owner().FindAllBelow<ParticleEmitter>(Inactive::Skip)) {
            // Fifty steps of 0.05 put each emitter 2.5 seconds ahead.
            for (int step = 0; step < 50; ++step) {
                emitter->Advance(0.05f);
            }
        }
        Graphics::SetDrawing(true);
    }
    RunFrames(1);
    Window::Get().SetWatched(false);
    return Window::Get().Read();
}

}  // namespace gridlane
