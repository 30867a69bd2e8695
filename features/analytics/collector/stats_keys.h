// The counters that the analytics keep on this device.
#pragma once

#include <string>

#include "engine/core/guid.h"

namespace gridlane::stats {

inline constexpr const char* kNumSessions = "NumSessions";
inline constexpr const char* kTimeInGame[] = {"TimeInGame_Day0", "TimeInGame_Day1", "TimeInGame_Day2"};  // in minutes
inline constexpr const char* kWillPayEventSent = "WillPayEventSent";
inline constexpr const char* kSeenEligibilityPopup = "seenEligibilityPopup";

inline constexpr const char* kMatchCount = "MatchCount";  // counts the matches of the campaign and the first match
inline constexpr const char* kLastHandLimit = "LastHandLimit";
inline constexpr const char* kLastCareerEvent = "CareerEvent";
inline constexpr const char* kCurrentEventId = "CurrentEventId";
inline constexpr const char* kCurrentLadderId = "CurrentLadderId";
inline constexpr const char* kEventWins = "EventWins";
inline constexpr const char* kEventTop10Finishes = "EventTop10Finishes";

inline constexpr const char* kTotalPacks = "TotalPacks";
inline constexpr const char* kStandardPacks = "TotalStandardPacks";
inline constexpr const char* kPremiumPacks = "TotalPremiumPacks";
inline constexpr const char* kFusesStarted = "FusesStarted";
inline constexpr const char* kCardsSold = "CardsSold";
inline constexpr const char* kTotalSpend = "TotalSpend";  // real money, in the reference currency
inline constexpr const char* kLastAdWatched = "LastAdWatched";

// The counters of one event or ladder. They are deleted when the server no longer knows it.
inline std::string NumMatches(const GUID& id) {
    return id.ToString() + ".NumMatches";
}
inline std::string NumWins(const GUID& id) {
    return id.ToString() + ".NumWins";
}
inline std::string NumLosses(const GUID& id) {
    return id.ToString() + ".NumLosses";
}
inline std::string BucketSize(const GUID& id) {
    return id.ToString() + ".BucketSize";
}
inline std::string EventCriteria(const GUID& id, size_t index) {
    return id.ToString() + ".EventCriteria" + std::to_string(index);
}

/// The counter of one offer. It is never deleted.
inline std::string NumViews(const GUID& id) {
    return id.ToString() + "-NumViews";
}

}  // namespace gridlane::stats
