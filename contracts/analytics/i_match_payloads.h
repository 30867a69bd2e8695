// What the collector of the analytics says of every match, for modes that report their matches themselves.
#pragma once

#include "contracts/analytics/analytics_payload.h"
#include "contracts/match/match_fwd.h"

namespace gridlane {

/// Found by Game::Find; none while nobody collects.
class IMatchPayloads {
public:
    virtual ~IMatchPayloads() = default;
    virtual void AddMatchCompletePayload(AnalyticsPayload& payload, const MatchResolver& resolver,
                                         const std::string& matchCountKey) = 0;
    virtual void AddCurrentHandPayload(AnalyticsPayload& payload) = 0;
    virtual void AddEventDataPayload(AnalyticsPayload& payload, const EventGL& event,
                                     const MatchResolver& resolver) = 0;
};

}  // namespace gridlane
