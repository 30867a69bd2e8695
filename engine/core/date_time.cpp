/*
 * Does calendar arithmetic on a count of ticks since the start of year 1. Find is the one place
 * that turns calendar parts into ticks, and Of builds on it; Year, Month and Day go the other way
 * through CalendarDay. Conversions between local and universal time and additions pass their
 * result through Checked, which keeps it within the years 1 to 9999.
 */
#include "engine/core/date_time.h"

#include <chrono>
#include <cmath>
#include <ctime>
#include <stdexcept>

namespace engine {

namespace {

constexpr std::chrono::sys_days kFirstDay{std::chrono::year(1) / 1 / 1};

std::chrono::year_month_day CalendarDay(const DateTime& time) {
    // The division drops the time of day; day number 31 is February 1 of year 1.
    return kFirstDay + std::chrono::days(time.ticks / TimeSpan::kTicksPerDay);
}

DateTime Checked(int64_t ticks, DateTimeKind kind) {
    if (ticks < 0 || ticks > DateTime::kMaxTicks) {
        throw std::out_of_range("A date lies outside the years 1 to 9999");
    }
    return {ticks, kind};
}

/// How far the local clock is ahead of UTC at that moment.
TimeSpan LocalOffset(int64_t unixSeconds) {
    std::time_t seconds = unixSeconds;
    std::tm local{};
    localtime_r(&seconds, &local);
    // tm_gmtoff counts seconds east of UTC, with daylight saving time included.
    return {local.tm_gmtoff * TimeSpan::kTicksPerSecond};
}

}  // namespace

TimeSpan TimeSpan::FromMilliseconds(double milliseconds) {
    // Rounding comes before scaling, so 1.6 ms becomes 2 ms, or 20,000 ticks.
    double ticks = std::round(milliseconds) * kTicksPerMillisecond;
    // Written as a negation so that NaN is refused too. The limit lies just below the largest
    // int64_t, so the cast below can't overflow.
    if (!(std::abs(ticks) < 9.2e18)) {
        throw std::out_of_range("A duration is too long");
    }
    return {static_cast<int64_t>(ticks)};
}

std::optional<DateTime> DateTime::Find(int year, int month, int day, int hour, int minute, int second,
                                       int64_t fraction) {
    std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                                     std::chrono::day(static_cast<unsigned>(day))};
    auto within = [](int64_t value, int64_t limit) { return value >= 0 && value < limit; };
    // The calendar check must come before the conversion to days; it also knows leap years, so
    // February 29 passes only in those.
    if (year < 1 || year > 9999 || !date.ok() || !within(hour, 24) || !within(minute, 60) || !within(second, 60) ||
        !within(fraction, TimeSpan::kTicksPerSecond)) {
        return std::nullopt;
    }
    int64_t days = (std::chrono::sys_days(date) - kFirstDay).count();
    return DateTime{days * TimeSpan::kTicksPerDay + hour * TimeSpan::kTicksPerHour +
                    minute * TimeSpan::kTicksPerMinute + second * TimeSpan::kTicksPerSecond + fraction};
}

DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second, int millisecond,
                      DateTimeKind kind) {
    std::optional<DateTime> time =
        Find(year, month, day, hour, minute, second, millisecond * TimeSpan::kTicksPerMillisecond);
    if (!time) {
        throw std::out_of_range("There is no such date and time");
    }
    return {time->ticks, kind};
}

int DateTime::Year() const {
    return static_cast<int>(CalendarDay(*this).year());
}
int DateTime::Month() const {
    return static_cast<int>(static_cast<unsigned>(CalendarDay(*this).month()));
}
int DateTime::Day() const {
    return static_cast<int>(static_cast<unsigned>(CalendarDay(*this).day()));
}
int DateTime::DayOfWeek() const {
    // Day 0, January 1 of year 1, is a Monday, hence the 1; day 6 gives 0, a Sunday.
    return static_cast<int>((ticks / TimeSpan::kTicksPerDay + 1) % 7);
}

DateTime DateTime::ToUniversalTime() const {
    if (kind == DateTimeKind::Utc) {
        return *this;
    }
    int64_t asIfUtc = UnixSeconds();
    // LocalOffset needs a true UTC moment, but only the local reading is known, so a first offset
    // serves to get near it. Say a zone goes from +1 h to +2 h at 01:00 UTC. Local 01:30, read as
    // UTC, gives +2 h; the moment corrected by that, 23:30, gives the right +1 h, and the result
    // is 00:30.
    TimeSpan offset = LocalOffset(asIfUtc - LocalOffset(asIfUtc).ticks / TimeSpan::kTicksPerSecond);
    return Checked(ticks - offset.ticks, DateTimeKind::Utc);
}

DateTime DateTime::ToLocalTime() const {
    if (kind == DateTimeKind::Local) {
        return *this;
    }
    return Checked(ticks + LocalOffset(UnixSeconds()).ticks, DateTimeKind::Local);
}

DateTime operator+(DateTime time, TimeSpan span) {
    int64_t ticks = 0;
    bool isTooLong = __builtin_add_overflow(time.ticks, span.ticks, &ticks);
    // A sum that doesn't fit into 64 bits is passed on as -1, which Checked refuses like any other
    // date out of range.
    return Checked(isTooLong ? -1 : ticks, time.kind);
}

}  // namespace engine
