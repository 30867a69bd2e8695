// A timed event or a club's event as the game plays it: its data, its leaderboard and the current match.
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

    /// Takes over the opponents among whom the player chooses for the next match. None is selected yet.
    void OnNetworkRefreshOpponentData(const std::vector<std::shared_ptr<OpponentDto>>& opponents);
    /// Null until the player has selected an opponent.
    const EventOpponentData* OpponentData() const;
    /// The races of the current match. Null when none are chosen. If the game doesn't know them, it also logs an error.
    const ChallengeSetData* ChallengeSet() const;

    /// Takes over newer data of the same club event. The leaderboard and the match stay if that has none.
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
