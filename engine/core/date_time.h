// Points in time and durations, from year 1 to 9999 in steps of 100 ns.
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/enum_type.h"

namespace engine {

/// A duration in ticks of 100 ns.
struct TimeSpan {
    static constexpr int64_t kTicksPerMillisecond = 10'000;
    static constexpr int64_t kTicksPerSecond = 10'000'000;
    static constexpr int64_t kTicksPerMinute = 60 * kTicksPerSecond;
    static constexpr int64_t kTicksPerHour = 60 * kTicksPerMinute;
    static constexpr int64_t kTicksPerDay = 24 * kTicksPerHour;

    int64_t ticks = 0;

    static constexpr TimeSpan FromTicks(int64_t ticks) { return {ticks}; }
    /// Rounded to the nearest millisecond, like all durations given as a fraction.
    static TimeSpan FromMilliseconds(double milliseconds);
    static TimeSpan FromSeconds(double seconds) { return FromMilliseconds(seconds * 1e3); }
    static TimeSpan FromMinutes(double minutes) { return FromMilliseconds(minutes * 60e3); }
    static TimeSpan FromHours(double hours) { return FromMilliseconds(hours * 3600e3); }
    static TimeSpan FromDays(double days) { return FromMilliseconds(days * 86400e3); }

    constexpr double TotalMilliseconds() const { return static_cast<double>(ticks) / kTicksPerMillisecond; }
    constexpr double TotalSeconds() const { return static_cast<double>(ticks) / kTicksPerSecond; }
    constexpr double TotalMinutes() const { return static_cast<double>(ticks) / kTicksPerMinute; }
    constexpr double TotalHours() const { return static_cast<double>(ticks) / kTicksPerHour; }
    constexpr double TotalDays() const { return static_cast<double>(ticks) / kTicksPerDay; }

    /// The parts of the duration as a person writes it, all with its sign: days, then 0..23, 0..59, 0..59, 0..999.
    constexpr int Days() const { return static_cast<int>(ticks / kTicksPerDay); }
    constexpr int Hours() const { return static_cast<int>(ticks / kTicksPerHour % 24); }
    constexpr int Minutes() const { return static_cast<int>(ticks / kTicksPerMinute % 60); }
    constexpr int Seconds() const { return static_cast<int>(ticks / kTicksPerSecond % 60); }
    constexpr int Milliseconds() const { return static_cast<int>(ticks / kTicksPerMillisecond % 1000); }

    friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.ticks + b.ticks}; }
    friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.ticks - b.ticks}; }
    friend constexpr TimeSpan operator-(TimeSpan a) { return {-a.ticks}; }
    friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;
};

NAMED_ENUM(DateTimeKind, uint8_t, Unspecified, Utc, Local)

/// A date and time of day. Comparing and subtracting look at the ticks only, not at the kind.
struct DateTime {
    static constexpr int64_t kMaxTicks = 3'155'378'975'999'999'999;
    static constexpr int64_t kUnixEpochTicks = 621'355'968'000'000'000;

    int64_t ticks = 0;  // since 0001-01-01 00:00
    DateTimeKind kind = DateTimeKind::Unspecified;

    /// Raises std::out_of_range for a date that doesn't exist.
    static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0,
                       DateTimeKind kind = DateTimeKind::Unspecified);
    /// The same for a date that may not exist; then there is no result. `fraction` is the part of the second, in ticks.
    static std::optional<DateTime> Find(int year, int month, int day, int hour, int minute, int second,
                                        int64_t fraction);

    /// Reads a text that has exactly this pattern (see ToText); no result for any other text or for a date that doesn't
    /// exist. A time zone in the text is ignored.
    static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern);
    /// Reads the forms in which people write dates: 12/31/2024 (month first) or 2024-12-31, with or without a time.
    static std::optional<DateTime> Parse(std::string_view text);
    static constexpr DateTime FromUnixSeconds(int64_t seconds) {
        return {kUnixEpochTicks + seconds * TimeSpan::kTicksPerSecond, DateTimeKind::Utc};
    }
    static constexpr DateTime Min() { return {}; }
    static constexpr DateTime Max() { return {kMaxTicks}; }

    int Year() const;
    int Month() const;      // 1..12
    int Day() const;        // 1..31
    int DayOfWeek() const;  // 0 is Sunday
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    int Millisecond() const { return TimeOfDay().Milliseconds(); }
    TimeSpan TimeOfDay() const { return {ticks % TimeSpan::kTicksPerDay}; }
    DateTime Date() const { return {ticks - ticks % TimeSpan::kTicksPerDay, kind}; }
    int64_t UnixSeconds() const { return (ticks - kUnixEpochTicks) / TimeSpan::kTicksPerSecond; }

    /// Writes the time by a pattern of yyyy, MM, dd, HH, mm, ss, a letter f for each decimal of the second, yy for a
    /// short year, and hh with tt for AM and PM; a single letter writes no leading zero. 'Quoted' and all other letters
    /// stand for themselves.
    std::string ToText(std::string_view pattern) const;

    /// An unspecified time counts as local when it is converted to universal time, and as universal the other way
    /// round.
    DateTime ToUniversalTime() const;
    DateTime ToLocalTime() const;

    /// Both raise std::out_of_range when the result lies outside the years 1 to 9999.
    friend DateTime operator+(DateTime time, TimeSpan span);
    friend DateTime operator-(DateTime time, TimeSpan span) { return time + -span; }
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return {a.ticks - b.ticks}; }
    friend constexpr bool operator==(DateTime a, DateTime b) { return a.ticks == b.ticks; }
    friend constexpr auto operator<=>(DateTime a, DateTime b) { return a.ticks <=> b.ticks; }
};

}  // namespace engine
