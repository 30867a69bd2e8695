// What the server tells about an event. It is the same for all players.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "contracts/match/flexible_criteria_data.h"
#include "contracts/match/match_fwd.h"
#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "engine/core/json_fwd.h"

namespace gridlane {

class CardGroupData;
struct EventDto;

struct EventData {
    static constexpr size_t kTrackPreviewChallengeSetsRequired = 4;

    /// Reads a club's event from the messages of the clubs' sockets. Throws when something necessary is missing.
    static EventData FromJson(const Json& event);
    /// What the record leaves out stays as it is. Throws if an id or a list of queries can't be read.
    void OnNetworkRefresh(const EventDto& event);

    const std::string& AnalyticsName() const { return m_analyticsName.empty() ? m_name : m_analyticsName; }
    /// The multiplier with one decimal place at most: "1.5", "2".
    std::string GetEventBonusMultiplierAsString() const;
    /// Null when the game doesn't know the group.
    const CardGroupData* EligibilityCardGroupData(size_t index) const;
    /// Empty unless the event has four sets of five races that the game knows.
    std::vector<const ChallengeSetData*> PreviewChallengeSets() const;

    bool AdmitsLevel(int level) const { return m_minRQ <= level && level <= m_maxRQ; }
    bool AdmitsTrophies(int trophies) const { return m_minEloScore <= trophies && trophies <= m_maxEloScore; }

    GUID m_eventId{};
    std::string m_name{};
    std::string m_analyticsName{};
    std::string m_tag{};  // for the analytics
    std::string m_image{};
    DateTime m_startDateTime{};
    DateTime m_endDateTime{};
    std::vector<GUID> m_challengeSetIDs{};  // each match is raced on one of them

    // Who may enter. If a prize car is named, m_requirePrizeCard tells whether the player must have had it, or must
    // not.
    int m_minRQ = 0;
    int m_maxRQ = 0;
    int m_minEloScore = -9999;
    int m_maxEloScore = 9999;
    std::string m_prizeCardEntryRequirement{};
    bool m_requirePrizeCard = false;

    // What a hand must contain: a number of cards of each group, or what the criteria demand.
    std::vector<GUID> m_eligibilityCardGroupIds{};
    std::vector<int> m_eligibilityCardsRequired{};
    std::shared_ptr<FlexibleCriteriaData> m_flexibleCriteria{};
    int m_maxHandRQ = 0;
    bool m_noDuplicates = false;

    // Which cards win more points.
    GUID m_bonusPointRequirement{};  // a group of cards
    std::shared_ptr<FlexibleCriteriaData> m_bonusFlexibleCriteria{};
    int m_bonusPointMultiplier = 100;  // percent

    int m_bucketSize = 0;              // the number of players on one leaderboard
    int m_ticketRegenerationTime = 0;  // milliseconds
    GUID m_tieredPrizeId{};
    GUID m_eventCardPackId{};  // the pack that is offered beside the event
    bool m_prizesAwarded = false;
};

}  // namespace gridlane
