/*
 * Keeps stopwatches in one map, by name. A watch stores the seconds of its finished runs and the
 * start of the current one, so its total is worked out when asked for.
 */
#include "features/analytics/profile_timers.h"

#include <map>

#include "engine/core/format.h"
#include "engine/program/clock.h"

namespace gridlane {

namespace {

std::map<std::string, std::shared_ptr<NormalTimedInfo>>& Timers() {
    static std::map<std::string, std::shared_ptr<NormalTimedInfo>> timers;
    return timers;
}

}  // namespace

void NormalTimedInfo::Start() {
    m_runningSince = m_runningSince.value_or(Clock::RealTime());
}

void NormalTimedInfo::Pause() {
    // The total must be taken before the start is cleared. With 3 seconds stored and a run from 10
    // to 14, it stores 7.
    m_secondsBefore = TotalSeconds();
    m_runningSince.reset();
}

void NormalTimedInfo::Dispose() {
    Pause();
    ProfileTimers::RemoveTimer(m_name);
}

double NormalTimedInfo::TotalSeconds() const {
    return m_secondsBefore + (m_runningSince ? Clock::RealTime() - *m_runningSince : 0);
}

std::string NormalTimedInfo::ToString() const {
    return Format("T: {0} - {1}ms", m_name, TotalMilliseconds());
}

std::shared_ptr<NormalTimedInfo> ProfileTimers::CreateTimer(const std::string& name) {
    // An existing watch is returned as it is, with its time.
    return Timers().try_emplace(name, std::make_shared<NormalTimedInfo>(name)).first->second;
}

void ProfileTimers::RemoveTimer(const std::string& name) {
    Timers().erase(name);
}

}  // namespace gridlane
