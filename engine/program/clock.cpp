/*
 * Keeps one set of times for the whole program, which BeginFrame moves on and the getters read. A
 * frame's length is the difference between two readings of RealTime, one at the start of each
 * frame. RealTime comes from the machine's clock or, after StopAt, from a number that Advance
 * moves.
 */
#include "engine/program/clock.h"

#include <algorithm>
#include <chrono>
#include <ctime>

namespace engine {

namespace {

constexpr double kLongestFrame = 1.0 / 3;  // seconds; a longer stall adds no more than this to the game time

/// The steady clock stands still while the machine sleeps; this one doesn't.
double SecondsSinceBoot() {
    timespec now{};
    ::clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}

const double s_start = SecondsSinceBoot();

double Uptime() {
    return SecondsSinceBoot() - s_start;
}

struct Times {
    double game = 0;
    double unscaled = 0;
    float frame = 0;
    float unscaledFrame = 0;
    float scale = 1;
    int64_t frames = 0;
    double lastFrame = -1;    // real time at which the frame began; below 0 before the first
    double pausedSince = -1;  // below 0 while not paused
    double paused = 0;
    bool stopped = false;  // a test moves the time
    double stoppedAt = 0;
    DateTime utc;
};
Times s_times;

}  // namespace

double Clock::GameTime() {
    return s_times.game;
}
float Clock::FrameTime() {
    return s_times.frame;
}
double Clock::UnscaledTime() {
    return s_times.unscaled;
}
float Clock::UnscaledFrameTime() {
    return s_times.unscaledFrame;
}
double Clock::RealTime() {
    return s_times.stopped ? s_times.stoppedAt : Uptime();
}
// During a pause this shows the moment at which it began, less all earlier pauses. Paused at 10
// and resumed at 15, it shows 10 throughout and, at a real time of 20, 15.
double Clock::PausableTime() {
    return (s_times.pausedSince >= 0 ? s_times.pausedSince : RealTime()) - s_times.paused;
}
int64_t Clock::Frame() {
    return s_times.frames;
}
float Clock::TimeScale() {
    return s_times.scale;
}
void Clock::SetTimeScale(float scale) {
    s_times.scale = scale;
}

DateTime Clock::UtcNow() {
    if (s_times.stopped) {
        return s_times.utc;
    }
    using Ticks = std::chrono::duration<int64_t, std::ratio<1, TimeSpan::kTicksPerSecond>>;
    auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    return {DateTime::kUnixEpochTicks + std::chrono::duration_cast<Ticks>(sinceEpoch).count(), DateTimeKind::Utc};
}

DateTime Clock::LocalNow() {
    return UtcNow().ToLocalTime();
}

void Clock::BeginFrame() {
    double now = RealTime();
    double passed = s_times.lastFrame < 0 ? 0 : now - s_times.lastFrame;
    s_times.lastFrame = now;
    ++s_times.frames;
    s_times.unscaledFrame = static_cast<float>(passed);
    // The limit holds for the game time only, and not in tests: a stall of 2 seconds at scale 0.5
    // adds 2 to the unscaled time but 1/6 to the game time.
    s_times.frame = static_cast<float>(s_times.stopped ? passed : std::min(passed, kLongestFrame)) * s_times.scale;
    s_times.unscaled += passed;
    s_times.game += s_times.frame;
}

void Clock::SetPaused(bool paused) {
    if (paused && s_times.pausedSince < 0) {
        s_times.pausedSince = RealTime();
    } else if (!paused && s_times.pausedSince >= 0) {
        s_times.paused += RealTime() - std::exchange(s_times.pausedSince, -1);
        // Without this the next frame would count the pause as time that passed.
        s_times.lastFrame = RealTime();
    }
}

void Clock::StopAt(DateTime utc) {
    s_times = Times();
    s_times.stopped = true;
    // Real time restarts at 0, so what is advanced before the first frame counts as that frame's
    // length.
    s_times.lastFrame = 0;
    s_times.utc = utc;
}

// Moves real time and the calendar; the frame clocks follow at the next BeginFrame.
void Clock::Advance(double seconds) {
    s_times.stoppedAt += seconds;
    s_times.utc = s_times.utc + TimeSpan::FromTicks(std::llround(seconds * TimeSpan::kTicksPerSecond));
}

void Clock::RunFreely() {
    s_times = Times();
}

}  // namespace engine
