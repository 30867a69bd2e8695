/*
 * Turns times into text and numbers and back. The countdown texts split a span into days, hours,
 * minutes and seconds, skip leading zero units and differ in how many of the rest they show. The
 * overloads that take a builder append to it without clearing it, and those returning a string are
 * built on them. The localised ones share labels that are filled at first use.
 */
#include "platform/time/time_utils.h"

#include "engine/program/clock.h"
#include "platform/languages/localisation.h"

namespace gridlane {

namespace {

using Units = std::array<int, 4>;  // days, hours, minutes, seconds
using Labels = std::array<std::string_view, 4>;

Units UnitsOf(TimeSpan span) {
    return {span.Days(), span.Hours(), span.Minutes(), span.Seconds()};
}

// Stops at the seconds even if they are 0, so the index is valid for every span: {0, 0, 5, 7}
// gives 2 and {0, 0, 0, 0} gives 3.
size_t LargestUnit(const Units& units) {
    size_t unit = 0;
    while (unit < 3 && units[unit] == 0) {
        ++unit;
    }
    return unit;
}

/// Appends the units from the largest one down, at most `most` of them: "1d 2h". Appends nothing when the time is up.
void AppendUnits(std::string& text, TimeSpan span, const Labels& labels, size_t most) {
    if (span <= TimeSpan()) {
        return;
    }
    Units units = UnitsOf(span);
    size_t first = LargestUnit(units);
    // Zeros after the first unit are kept. With `most` at 2, {2, 0, 4, 9} gives "2d 0h", and {0,
    // 0, 0, 9} gives just "9s" because the units end there.
    for (size_t i = first; i < std::min(first + most, units.size()); ++i) {
        fmt::format_to(std::back_inserter(text), "{}{}{}", i == first ? "" : " ", units[i], labels[i]);
    }
}

}  // namespace

DateTime TimeUtils::ParseJavaScriptISODateTimeString(std::string_view text) {
    return DateTime::Parse(text, JavaScriptISOTimeFormat).value_or(INVALID_DATETIME);
}

std::string TimeUtils::BuildJavaScriptTimeString(DateTime time) {
    return time.ToText(JavaScriptISOTimeFormat);
}

std::string TimeUtils::BuildTimeString(TimeSpan span, std::string_view day, std::string_view hour,
                                       std::string_view minute, std::string_view second) {
    std::string text;
    BuildTimeString(text, span, day, hour, minute, second);
    // The text is empty only when the time is up. A span of less than a second already comes back
    // as "0s" from the units.
    return text.empty() ? "0" + std::string(second) : text;
}

std::string TimeUtils::BuildTimeString(DateTime now, DateTime comparison, std::string_view day, std::string_view hour,
                                       std::string_view minute, std::string_view second) {
    return BuildTimeString(comparison - now, day, hour, minute, second);
}

void TimeUtils::BuildTimeString(std::string& builder, TimeSpan span, std::string_view day, std::string_view hour,
                                std::string_view minute, std::string_view second) {
    AppendUnits(builder, span, {day, hour, minute, second}, 4);
}

void TimeUtils::TryPopulateLocalisations() {
    if (m_localisationsComplete) {
        return;
    }
    for (auto [label, key] :
         {std::pair(&m_localisedDay, "TIME_DAY"), std::pair(&m_localisedHour, "TIME_HOUR"),
          std::pair(&m_localisedMinute, "TIME_MINUTE"), std::pair(&m_localisedSecond, "TIME_SECOND")}) {
        // A label that is already filled is left alone. Once the flag is set, a change of language
        // no longer reaches these texts.
        if (label->empty()) {
            *label = Localisation::Localise(key);
        }
    }
    m_localisationsComplete = true;
}

std::string TimeUtils::BuildTimeText(TimeSpan span) {
    TryPopulateLocalisations();
    return BuildTimeString(span, m_localisedDay, m_localisedHour, m_localisedMinute, m_localisedSecond);
}

void TimeUtils::BuildLocalisedDateTimeText(std::string& builder, TimeSpan span) {
    TryPopulateLocalisations();
    BuildTimeString(builder, span, m_localisedDay, m_localisedHour, m_localisedMinute, m_localisedSecond);
}

void TimeUtils::BuildDynamicLocalisedTimeText(std::string& builder, TimeSpan span) {
    TryPopulateLocalisations();
    AppendUnits(builder, span, {m_localisedDay, m_localisedHour, m_localisedMinute, m_localisedSecond}, 2);
}

bool TimeUtils::RefreshDynamicLocalisedTimeText(std::string& builder, TimeSpan updated, TimeSpan previous) {
    if (updated <= TimeSpan()) {
        return false;
    }
    Units units = UnitsOf(updated);
    // One past the last unit on display: {0, 3, 20, 5} shows hours and minutes, so 3 units are
    // compared.
    size_t shown = std::min<size_t>(LargestUnit(units) + 2, units.size());
    // Below one second the text is appended at every call, whether or not it is the same as
    // before.
    bool lastSecond = updated < TimeSpan{TimeSpan::kTicksPerSecond};
    // The comparison starts at the days, not at the largest unit, so a step from 1h 0m 0s to 59m
    // 59s is noticed by its hours. From 1d 2h 31m to 1d 2h 30m nothing shown changes, and the
    // result is false.
    if (!lastSecond && std::equal(units.begin(), units.begin() + shown, UnitsOf(previous).begin())) {
        return false;
    }
    BuildDynamicLocalisedTimeText(builder, updated);
    return true;
}

std::string TimeUtils::BuildShortTimeString(TimeSpan span) {
    if (span <= TimeSpan()) {
        return "0";
    }
    Units units = UnitsOf(span);
    // The format applies to each joined unit: {0, 1, 0, 9} gives "01:00:09", and nine seconds
    // alone give "09".
    return fmt::format("{:02}", fmt::join(units.begin() + LargestUnit(units), units.end(), ":"));
}

std::string TimeUtils::BuildShortTimeString(DateTime now, DateTime comparison) {
    return BuildShortTimeString(comparison - now);
}

std::string TimeUtils::BuildRaceTimeStringFromSeconds(double seconds, bool showMinutes) {
    // Negative seconds and NaN fail the comparison and count as 0. Hundredths are cut off, not
    // rounded: 62.345 gives "02:34", or "01:02:34" with minutes.
    TimeSpan time = seconds > 0 ? TimeSpan::FromSeconds(seconds) : TimeSpan();
    std::string text = fmt::format("{:02}:{:02}", time.Seconds(), time.Milliseconds() / 10);
    return showMinutes ? fmt::format("{:02}:{}", time.Minutes(), text) : text;
}

std::string TimeUtils::GetDateNowTimestamp() {
    return Clock::LocalNow().ToText("yy-MM-dd_HH-mm-ss");
}

int64_t TimeUtils::ToUnixTime(DateTime time) {
    return time.ToUniversalTime().UnixSeconds();
}

int64_t TimeUtils::ToUnixTimeMilliSeconds(DateTime time) {
    // Counted in ticks from the epoch, so the milliseconds survive; the integer division drops
    // what is finer.
    return (time.ToUniversalTime().ticks - DateTime::kUnixEpochTicks) / TimeSpan::kTicksPerMillisecond;
}

}  // namespace gridlane
