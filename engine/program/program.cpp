#include "engine/program/program.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <thread>
#include <utility>
#include <vector>

#include "engine/core/preferences.h"
#include "engine/program/clock.h"
#include "engine/program/frame.h"
#include "engine/program/input.h"
#include "engine/scene/frame_hooks.h"
#include "engine/scene/scene.h"

namespace engine {

namespace {

using namespace std::chrono_literals;

struct State {
    std::atomic<bool> quitting = false;
    std::atomic<int> exitStatus = 0;
    bool paused = false;
    bool expectsReturn = false;
    int frameRate = -1;
    double displayRate = 0;
    std::function<void()> poll;
    std::vector<std::function<bool()>> lastErrands;
};
State s_state;

/// The shortest time that a frame may take, in seconds. When the display already keeps about the right pace, this only
/// prevents frames from racing if the display doesn't wait after all.
double ShortestFrame() {
    double wanted = s_state.frameRate > 0 ? s_state.frameRate : 60;
    bool displayKeepsPace = s_state.displayRate > 0 && s_state.displayRate < wanted * 1.3;
    return displayKeepsPace ? 0.8 / s_state.displayRate : 1 / wanted;
}

/// Sleeps between frames so that the pace is right on average: what one sleep misses, the next one makes up for.
class Pace {
public:
    void WaitForNextFrame() {
        auto frame =
            std::chrono::duration_cast<std::chrono::nanoseconds>(std::chrono::duration<double>(ShortestFrame()));
        m_next = std::max(m_next + frame, std::chrono::steady_clock::now() - frame);
        std::this_thread::sleep_until(m_next);
    }

private:
    std::chrono::steady_clock::time_point m_next = std::chrono::steady_clock::now();
};

void RunErrands(const std::vector<std::function<bool()>>& errands) {
    // Each is asked in every frame, because the question may start the work.
    auto isAnyUnfinished = [&errands] {
        return std::ranges::count_if(errands, [](const auto& isUnfinished) { return isUnfinished(); }) > 0;
    };
    Pace pace;
    auto giveUp = std::chrono::steady_clock::now() + 2s;
    while (isAnyUnfinished() && std::chrono::steady_clock::now() < giveUp) {
        Program::SetPaused(false);
        Frame::Run();
        pace.WaitForNextFrame();
    }
}

}  // namespace

int Program::Run(std::optional<int> frames) {
    Pace pace;
    while (!s_state.quitting && frames != 0) {
        if (s_state.poll) {
            s_state.poll();
        }
        if (s_state.paused) {
            WhilePaused().Raise();
            std::this_thread::sleep_for(20ms);
            continue;
        }
        Frame::Run();
        if (frames) {
            --*frames;
        }
        pace.WaitForNextFrame();
    }
    s_state.quitting = true;
    RunErrands(std::exchange(s_state.lastErrands, {}));
    FrameHooks::TellQuit();
    Scene::Clear();
    Preferences::Save();
    s_state.quitting = false;
    return s_state.exitStatus.exchange(0);
}

void Program::Quit(int exitStatus) {
    s_state.quitting = true;
    s_state.exitStatus = exitStatus;
}

bool Program::IsQuitting() {
    return s_state.quitting;
}

void Program::AddLastErrand(std::function<bool()> isUnfinished) {
    s_state.lastErrands.push_back(std::move(isUnfinished));
}

void Program::SetPaused(bool paused) {
    if (paused && !s_state.paused) {
        Input::LetGo();
        RunErrands(std::vector(s_state.lastErrands));  // a pause may last for days, or end with a kill
    }
    if (std::exchange(s_state.paused, paused) != paused) {
        Clock::SetPaused(paused);
        FrameHooks::TellPause(paused);
    }
}

bool Program::IsPaused() {
    return s_state.paused;
}

Signal<>& Program::WhilePaused() {
    static auto* signal = new Signal<>;
    return *signal;
}

void Program::ExpectReturn() {
    s_state.expectsReturn = true;
}

void Program::NoteFocus() {
    if (std::exchange(s_state.expectsReturn, false) && !s_state.paused) {
        FrameHooks::TellPause(false);
    }
}

void Program::SetPoll(std::function<void()> poll) {
    s_state.poll = std::move(poll);
}

int Program::TargetFrameRate() {
    return s_state.frameRate;
}

void Program::SetTargetFrameRate(int framesPerSecond) {
    s_state.frameRate = framesPerSecond;
}

void Program::SetDisplayRate(double framesPerSecond) {
    s_state.displayRate = framesPerSecond;
}

}  // namespace engine
