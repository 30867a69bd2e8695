// Reads and writes times: the server's dates, countdowns, race times.
#pragma once

#include <limits>
#include <string>
#include <string_view>

#include "engine/core/date_time.h"

namespace gridlane {

class TimeUtils {
public:
    static constexpr double Ms2Min = 1.6666666851961054e-05;  // 1/60000 in single precision
    static constexpr int Min2Ms = 60000;
    static constexpr int64_t ONE_SECOND_MS = 1000;
    static constexpr int DAYS_IN_A_YEAR = 365;
    static constexpr int64_t kSecondsInADay = 86400;
    static constexpr std::string_view JavaScriptISOTimeFormat = "yyyy-MM-dd'T'HH:mm:ss.fff'Z'";
    static constexpr std::string_view JavaScriptISOTimeFormatAccurate = "yyyy-MM-dd'T'HH:mm:ss.fffffff'Z'";
    static constexpr TimeSpan INVALID_TIME{std::numeric_limits<int64_t>::min()};
    static constexpr DateTime INVALID_DATETIME{};

    /// Reads a date from the server. Every text that isn't exactly in its form, milliseconds included, gives
    /// INVALID_DATETIME.
    static DateTime ParseJavaScriptISODateTimeString(std::string_view text);
    static std::string BuildJavaScriptTimeString(DateTime time);

    /// A countdown in all units from the largest down: "1d 0h 0m 5s". "0s" when the time is up.
    static std::string BuildTimeString(TimeSpan span, std::string_view day, std::string_view hour,
                                       std::string_view minute, std::string_view second);
    static std::string BuildTimeString(DateTime now, DateTime comparison, std::string_view day, std::string_view hour,
                                       std::string_view minute, std::string_view second);
    /// Appends the same, but nothing when the time is up.
    static void BuildTimeString(std::string& builder, TimeSpan span, std::string_view day, std::string_view hour,
                                std::string_view minute, std::string_view second);

    /// The same in the player's language. The labels are looked up once and kept for the whole run.
    static void TryPopulateLocalisations();
    static std::string BuildTimeText(TimeSpan span);
    static void BuildLocalisedDateTimeText(std::string& builder, TimeSpan span);
    /// Appends only the two largest units: "2d 5h". Appends nothing when the time is up.
    static void BuildDynamicLocalisedTimeText(std::string& builder, TimeSpan span);
    /// For a countdown that is looked at every frame: appends the new text and returns true only when it differs from
    /// that of `previous`.
    static bool RefreshDynamicLocalisedTimeText(std::string& builder, TimeSpan updated, TimeSpan previous);

    /// A countdown as on a clock: "05:07"; "0" when the time is up.
    static std::string BuildShortTimeString(TimeSpan span);
    static std::string BuildShortTimeString(DateTime now, DateTime comparison);
    /// A race time: "12:34" are seconds and hundredths. Minutes are left out unless `showMinutes` is set.
    static std::string BuildRaceTimeStringFromSeconds(double seconds, bool showMinutes);

    static constexpr int SecondsInADay(int days) { return days * static_cast<int>(kSecondsInADay); }
    /// The device's local time for file names: "24-12-31_23-59-59".
    static std::string GetDateNowTimestamp();
    /// The time since 1970. A time that isn't marked as UTC is taken for the device's local time.
    static int64_t ToUnixTime(DateTime time);
    static int64_t ToUnixTimeMilliSeconds(DateTime time);

private:
    static inline std::string m_localisedDay;
    static inline std::string m_localisedHour;
    static inline std::string m_localisedMinute;
    static inline std::string m_localisedSecond;
    static inline bool m_localisationsComplete = false;
};

}  // namespace gridlane
