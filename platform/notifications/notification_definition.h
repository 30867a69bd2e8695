// A notification, as features describe it.
#pragma once

#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/members.h"

namespace gridlane {

struct CorvexHashEntryDef {
    std::string Key{};
    std::string Value{};
    MEMBERS(CorvexHashEntryDef, Key, Value)
};

struct CorvexDefinition {
    std::string m_notificationName{};  // a newer one of that name takes the older one's place
    std::string m_title{};
    std::string m_body{};
    std::string m_androidChannelId = "0000";
    int m_fireSecondsFromNow = 300;
    int m_badgeNumber = 1;
    std::vector<CorvexHashEntryDef> m_parameters{};  // given back to the game when it is shown
    MEMBERS(CorvexDefinition, m_notificationName, m_title, m_body, m_androidChannelId, m_fireSecondsFromNow,
            m_badgeNumber, m_parameters)

    TimeSpan TriggerTime() const { return TimeSpan::FromSeconds(m_fireSecondsFromNow); }
};

}  // namespace gridlane
