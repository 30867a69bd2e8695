#include "features/analytics/profile_timers.h"

#include <map>

#include "engine/core/format.h"
#include "engine/program/clock.h"

namespace gridlane {

namespace {

std::map<std::string, std::shared_ptr<ProfileTimer>>& Timers() {
    static std::map<std::string, std::shared_ptr<ProfileTimer>> timers;
    return timers;
}

}  // namespace

void ProfileTimer::Start() {
    m_runningSince = m_runningSince.value_or(Clock::RealTime());
}

void ProfileTimer::Pause() {
    m_secondsBefore = TotalSeconds();
    m_runningSince.reset();
}

void ProfileTimer::Dispose() {
    Pause();
    ProfileTimers::RemoveTimer(m_name);
}

double ProfileTimer::TotalSeconds() const {
    return m_secondsBefore + (m_runningSince ? Clock::RealTime() - *m_runningSince : 0);
}

std::string ProfileTimer::ToString() const {
    return Format("T: {0} - {1}ms", m_name, TotalMilliseconds());
}

std::shared_ptr<ProfileTimer> ProfileTimers::CreateTimer(const std::string& name) {
    return Timers().try_emplace(name, std::make_shared<ProfileTimer>(name)).first->second;
}

void ProfileTimers::RemoveTimer(const std::string& name) {
    Timers().erase(name);
}

}  // namespace gridlane
