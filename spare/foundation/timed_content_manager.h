#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/scene/component.h"

namespace gridlane {

/// Named periods, by the device's local clock: whether one is running now, and how long it still lasts.
class TimedContentManager : public Component {
    DESCRIBE(TimedContentManager, Component, m_timePeriodsArray)
public:
    class TimePeriod {
    public:
        std::string m_sName;
        std::string m_sStartDateString = "1/1/0001 12:00:00 AM";
        std::string m_sEndDateString = "12/31/9999 11:59:59 PM";
        bool m_bActive = true;
        MEMBERS(TimePeriod, m_sName, m_sStartDateString, m_sEndDateString, m_bActive)

        DateTime startDate() const { return m_startDate; }
        DateTime endDate() const { return m_endDate; }
        /// Whether the period is active and `now` lies between its start and end, neither included. The first call
        /// reads the authored texts.
        bool IsWithinTimePeriod(DateTime now);
        void ReparseStartDate(std::string text);
        void ReparseEndDate(std::string text);

    private:
        DateTime Parse(std::string_view text) const;

        DateTime m_startDate = DateTime::Min();
        DateTime m_endDate = DateTime::Max();
    };

    /// The period of that name, or null.
    TimePeriod* GetNamedTimePeriod(const std::string& name);
    /// Makes a period. If the name is taken, it logs an error and returns the one that exists.
    TimePeriod& CreateNamedTimePeriod(const std::string& name);

    bool IsWithinTimePeriod(const std::string& name);
    bool IsWithinAnyTimePeriod();
    /// The time since the start, negative before it; zero for an unknown name.
    TimeSpan GetElapsedTime(const std::string& name);
    /// The time until the end, negative after it; zero for an unknown name.
    TimeSpan GetRemainingTime(const std::string& name);

    /// Sets one value by a text such as "Sale_Start.2024-02-01". It may be the Start, End or Active of a period, which
    /// is created when it is missing.
    void SetAttribute(std::string_view text);

protected:
    void OnCreated() override;

private:
    std::vector<TimePeriod> m_timePeriodsArray;
    std::map<std::string, TimePeriod> m_timePeriods;
};

}  // namespace gridlane
