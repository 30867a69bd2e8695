/*
 * Keeps named time periods and compares them with the local clock. The authored list is copied
 * into a map by name when the component is created, and lookups and changes then work on the map.
 * Dates are held as texts and turned into DateTime values when a period is first tested or when a
 * text is replaced.
 */
#include "spare/foundation/timed_content_manager.h"

#include "engine/program/clock.h"
#include "foundation/text/parse.h"

namespace gridlane {

DESCRIBED(TimedContentManager)

DateTime TimedContentManager::TimePeriod::Parse(std::string_view text) const {
    std::optional<DateTime> date = DateTime::Parse(text);
    if (!date) {
        Log::Error(fmt::format("Invalid DateTime string {} {}", m_sName, text));
    }
    // A text that can't be read becomes Min. As an end date this closes the period, since no time
    // lies before it.
    return date.value_or(DateTime::Min());
}

void TimedContentManager::TimePeriod::ReparseStartDate(std::string text) {
    m_sStartDateString = std::move(text);
    m_startDate = Parse(m_sStartDateString);
}

void TimedContentManager::TimePeriod::ReparseEndDate(std::string text) {
    m_sEndDateString = std::move(text);
    m_endDate = Parse(m_sEndDateString);
}

bool TimedContentManager::TimePeriod::IsWithinTimePeriod(DateTime now) {
    // Min for the start and Max for the end mark a date that may not have been read yet. A text
    // that really means one of them is just parsed again with the same result.
    if (!m_sStartDateString.empty() && m_startDate == DateTime::Min()) {
        ReparseStartDate(m_sStartDateString);
    }
    if (!m_sEndDateString.empty() && m_endDate == DateTime::Max()) {
        ReparseEndDate(m_sEndDateString);
    }
    return m_bActive && now > m_startDate && now < m_endDate;
}

// When two entries share a name, the later one replaces the earlier.
void TimedContentManager::OnCreated() {
    for (const TimePeriod& period : m_timePeriodsArray) {
        m_timePeriods.insert_or_assign(period.m_sName, period);
    }
}

TimedContentManager::TimePeriod* TimedContentManager::GetNamedTimePeriod(const std::string& name) {
    auto at = m_timePeriods.find(name);
    // The pointer leads into the map, whose entries stay where they are when others are added.
    return at == m_timePeriods.end() || name.empty() ? nullptr : &at->second;
}

TimedContentManager::TimePeriod& TimedContentManager::CreateNamedTimePeriod(const std::string& name) {
    auto [at, isNew] = m_timePeriods.try_emplace(name);
    if (isNew) {
        at->second.m_sName = name;
    } else {
        Log::Error("We seem to be trying to create a TimePeriod which already exists");
    }
    return at->second;
}

bool TimedContentManager::IsWithinTimePeriod(const std::string& name) {
    TimePeriod* period = GetNamedTimePeriod(name);
    return period && period->IsWithinTimePeriod(Clock::LocalNow());
}

bool TimedContentManager::IsWithinAnyTimePeriod() {
    // The clock is read once, so that all periods are compared with the same moment.
    return std::ranges::any_of(m_timePeriods,
                               [now = Clock::LocalNow()](auto& named) { return named.second.IsWithinTimePeriod(now); });
}

TimeSpan TimedContentManager::GetElapsedTime(const std::string& name) {
    const TimePeriod* period = GetNamedTimePeriod(name);
    return period ? Clock::LocalNow() - period->startDate() : TimeSpan();
}

TimeSpan TimedContentManager::GetRemainingTime(const std::string& name) {
    const TimePeriod* period = GetNamedTimePeriod(name);
    return period ? period->endDate() - Clock::LocalNow() : TimeSpan();
}

// "Sale_Start.2024-02-01" gives the name "Sale", the attribute "Start" and the value "2024-02-01".
// The name ends at the first underscore, so it can't contain one itself. A text without a dot, or
// without an underscore before it, is ignored.
void TimedContentManager::SetAttribute(std::string_view text) {
    size_t dot = text.find('.');
    size_t underscore = text.substr(0, dot).find('_');
    if (dot == std::string_view::npos || underscore == std::string_view::npos) {
        return;
    }
    std::string name(text.substr(0, underscore));
    std::string_view attribute = text.substr(underscore + 1, dot - underscore - 1);
    // Whatever follows a second underscore is dropped: "Start_x" counts as "Start".
    attribute = attribute.substr(0, attribute.find('_'));
    std::string_view value = text.substr(dot + 1);

    TimePeriod* known = GetNamedTimePeriod(name);
    TimePeriod& period = known ? *known : CreateNamedTimePeriod(name);
    if (attribute == "Active") {
        // A value that is no bool leaves the present setting as it is.
        period.m_bActive = Parse<bool>(value).value_or(period.m_bActive);
    } else if (attribute == "Start") {
        period.ReparseStartDate(std::string(value));
    } else if (attribute == "End") {
        period.ReparseEndDate(std::string(value));
    }
}

}  // namespace gridlane
