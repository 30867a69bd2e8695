// A timed event or a club's event as the game plays it: what it is, its leaderboard, and the match at hand.
#pragma once

#include "match/events/event_data.h"
#include "match/events/event_leaderboard_data.h"
#include "match/events/event_opponent_data.h"

namespace gridlane {

class EventGL : public Object {
public:
    static constexpr int k_InvalidOpponentIndex = -1;

    explicit EventGL(EventLeaderboardData::Factory factory = std::make_shared<NormalEventLeaderboardEntryDataFactory>(),
                     EventData eventData = {})
        : m_eventData(std::move(eventData)), m_leaderboardData(std::move(factory)) {}

    const GUID& Id() const { return m_eventData.m_eventId; }
    bool EventHasStarted(DateTime serverTime) const { return serverTime >= m_eventData.m_startDateTime; }
    bool EventHasFinished(DateTime serverTime) const { return serverTime > m_eventData.m_endDateTime; }
    bool IsRunning(DateTime serverTime) const { return EventHasStarted(serverTime) && !EventHasFinished(serverTime); }

    /// Those on offer for the next match; none of them is selected.
    void OnNetworkRefreshOpponentData(const std::vector<std::shared_ptr<OpponentDto>>& opponents);
    /// Null until one is selected.
    const EventOpponentData* OpponentData() const;
    /// Of the match at hand. Null when none was chosen, and with an error in the log when the game doesn't know it.
    const ChallengeSetData* ChallengeSet() const;

    /// Takes over later news of the same event, and keeps what they don't tell.
    void CopyFromServer(const EventGL& other);

    EventData m_eventData;
    EventLeaderboardData m_leaderboardData;
    bool m_isClubEvent = false;
    std::vector<EventOpponentData> m_opponents;
    int m_selectedOpponentIndex = k_InvalidOpponentIndex;
    GUID m_challengeSetGuid;
    bool m_eventStartedNotificationSent = false;
    bool m_eventFinishedNotificationSent = false;
};

}  // namespace gridlane
