/*
 * Wraps a clock in a function that carries its own state from call to call. A call first lifts a
 * clock that lags too far behind the latest time, then keeps the result from falling below the
 * last answer plus the real time passed since.
 */
#include "server/steady_time.h"

#include "engine/program/clock.h"
#include "network/formatters/member_formats.h"

namespace gridlane {

struct LatestTime : Record {
    int64_t ticks = 0;

    RECORD(LatestTime, Record, ticks)
};
FORMATTERS(LatestTime)

std::function<DateTime()> SteadyTime(std::function<DateTime()> clock, SharedState& shared) {
    int64_t saved = shared.Get<LatestTime>().ticks;
    return [clock = std::move(clock), &shared, saved, latest = saved, told = DateTime(), toldAt = 0.0]() mutable {
        constexpr int64_t kWeek = 7 * TimeSpan::kTicksPerDay;
        DateTime time = clock();
        // With the clock 10 days behind the latest time, 9 are missing beyond the one permitted;
        // rounded up to whole weeks, 14 days are added.
        if (int64_t missing = latest - kFarthestTimeGoesBack.ticks - time.ticks; missing > 0) {
            time.ticks += (missing + kWeek - 1) / kWeek * kWeek;
        }
        double now = Clock::RealTime();
        auto passed = static_cast<int64_t>((now - std::exchange(toldAt, now)) * TimeSpan::kTicksPerSecond);
        told = time = std::max(time, told + TimeSpan::FromTicks(passed));
        latest = std::max(latest, time.ticks);
        if (latest > saved + TimeSpan::kTicksPerMinute) {
            saved = latest;
            shared.Change<LatestTime>().ticks = latest;  // is written with the next player's changes
        }
        return time;
    };
}

}  // namespace gridlane
