/*
 * Keeps a list of work for each stage and runs these lists between the fixed steps of a frame. The
 * clock moves on before anything else, so all that follows sees the same frame times.
 */
#include "engine/program/frame.h"

#include <array>
#include <deque>

#include "engine/assets/scene_loader.h"
#include "engine/core/log.h"
#include "engine/program/clock.h"
#include "engine/program/input.h"
#include "engine/program/main_thread.h"
#include "engine/scene/frame_hooks.h"
#include "engine/scene/routine_run.h"

namespace engine {

namespace {

std::array<std::deque<std::function<void()>>, 5> s_work;  // work may add more

void RunStage(FrameStage stage) {
    auto& all = s_work[static_cast<size_t>(stage)];
    // Goes by index and asks for the size each time: work may add to its own stage, which
    // invalidates a deque's iterators, and what it adds still runs in this frame.
    for (size_t i = 0; i < all.size(); ++i) {
        // Caught for each piece of work, so that one failure doesn't keep the rest of the stage
        // from running.
        try {
            all[i]();
        } catch (...) {
            Log::Exception(ToText(stage));
        }
    }
}

}  // namespace

void Frame::Add(FrameStage stage, std::function<void()> work) {
    s_work[static_cast<size_t>(stage)].push_back(std::move(work));
}

void Frame::Run() {
    Clock::BeginFrame();
    MainThread::BeginFrame();
    FrameHooks::RunFirstFrames();
    Input::BeginFrame();
    RunStage(FrameStage::Input);
    MainThread::RunAnswers();
    FrameHooks::RunFrames();
    Routines::Run();
    RunStage(FrameStage::Animation);
    FrameHooks::RunLateFrames();
    RunStage(FrameStage::Cameras);
    RunStage(FrameStage::Layout);
    RunStage(FrameStage::Drawing);
    Routines::RunEndOfFrame();
    MainThread::RunPosted();
    FrameHooks::DestroyQueued();
    SceneLoader::BuildWaiting();
}

}  // namespace engine
