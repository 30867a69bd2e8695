// What the server says of an event, the same for all players.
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

    /// A club's event, as its sockets tell it. Throws when something that it needs is missing.
    static EventData FromJson(const Json& event);
    /// What the record leaves out stays as it is. Throws for an id or a list of queries that can't be read.
    void OnNetworkRefresh(const EventDto& event);
    /// All but the criteria and what only analytics read, which a club's sockets don't tell.
    void CopyFromServer(const EventData& other);

    const std::string& AnalyticsName() const { return m_analyticsName.empty() ? m_name : m_analyticsName; }
    /// To one decimal: "1.5", "2".
    std::string GetEventBonusMultiplierAsString() const;
    /// Null when the game doesn't know the group.
    const CardGroupData* EligibilityCardGroupData(size_t index) const;
    /// Empty unless it has four sets of five races that the game knows.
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

    // Who may enter. A prize car that is named must have been owned, or must never have been.
    int m_minRQ = 0;
    int m_maxRQ = 0;
    int m_minEloScore = -9999;
    int m_maxEloScore = 9999;
    std::string m_prizeCardEntryRequirement{};
    bool m_requirePrizeCard = false;

    // What a hand must hold: so many cards of each group, or what the criteria say.
    std::vector<GUID> m_eligibilityCardGroupIds{};
    std::vector<int> m_eligibilityCardsRequired{};
    std::shared_ptr<FlexibleCriteriaData> m_flexibleCriteria{};
    int m_maxHandRQ = 0;
    bool m_noDuplicates = false;

    // Which cards win more points.
    GUID m_bonusPointRequirement{};  // a group
    std::shared_ptr<FlexibleCriteriaData> m_bonusFlexibleCriteria{};
    int m_bonusPointMultiplier = 100;  // percent

    int m_bucketSize = 0;              // players on one leaderboard
    int m_ticketRegenerationTime = 0;  // milliseconds
    GUID m_tieredPrizeId{};
    GUID m_eventCardPackId{};  // on offer beside it
    bool m_prizesAwarded = false;
};

}  // namespace gridlane
