#include "engine/program/test_frame.h"

#include "engine/program/input.h"
#include "engine/program/workers.h"

namespace engine {

TestFrame::TestFrame() {
    Scene::Clear();
    Input::Clear();
    Clock::StopAt(DateTime::Of(2024, 3, 7, 12, 0, 0, 0, DateTimeKind::Utc));
}

TestFrame::~TestFrame() {
    Scene::Clear();
    Input::Clear();
    Clock::RunFreely();
}

void TestFrame::RunFrames(int count, double secondsEach) {
    for (int i = 0; i < count; ++i) {
        Clock::Advance(secondsEach);
        Frame::Run();
        Workers::Finish();
    }
}

void TestFrame::RunSeconds(double seconds) {
    double end = Clock::RealTime() + seconds - 1e-9;
    while (Clock::RealTime() < end) {
        RunFrames(1);
    }
}

}  // namespace engine
