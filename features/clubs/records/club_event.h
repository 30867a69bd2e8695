// The battle for one sector of the war map.
#pragma once

#include "features/clubs/records/club_event_config.h"
#include "match/events/event_gl.h"

namespace gridlane {

/// Each sector has one at all times. It is dormant until a faction attacks; then both sides race each other for points
/// until one has no holding time left or the end has come. The server decides who has won, and puts a new one in its
/// place. Later news of the same event change it in place.
class ClubEvent : public Object {
public:
    NAMED_ENUM_IN_CLASS(EventState, int, UNKNOWN = -1, REGISTERING, SCHEDULING, RUNNING, AWARDING, FINISHED,
                        RESCHEDULED, RETRY_AWARDING)
    /// Where points and players are counted: in the server's last report of the balance of power if there was one, or
    /// on the leaderboard in any case.
    enum class CountFrom { BalanceOfPower, Leaderboard };

    /// The end of an event that nobody has attacked.
    static const DateTime DORMANT_EVENT_DATETIME;

    explicit ClubEvent(EventData eventData);
    /// As the sockets tell it; on any thread. Throws when it can't be read.
    static std::shared_ptr<ClubEvent> FromJson(const Json& event);
    void CopyFromServer(const ClubEvent& clubEventFromServer);

    const std::shared_ptr<gridlane::EventGL>& EventGL() const { return m_eventGL; }
    const EventData& Data() const { return m_eventGL->m_eventData; }
    const GUID& Id() const { return Data().m_eventId; }
    const std::string& Name() const { return Data().m_name; }
    /// The places of one side.
    int BucketSize() const { return Data().m_bucketSize / 2; }

    bool IsDormant() const { return Data().m_endDateTime == DORMANT_EVENT_DATETIME; }
    /// Stays true after its end.
    bool IsUnderAttack() const { return Id().IsValid() && m_defenderId.IsValid() && m_attackerId.IsValid(); }
    /// By the server's word, by the clock, or because a holding time has run out.
    bool HasFinished() const;
    static bool HasFinishedState(EventState state);
    bool IsLeaderboardValid() const { return m_eventGL->m_leaderboardData.IsValid(); }

    int GetDefenderPoints(CountFrom from = CountFrom::BalanceOfPower) const { return Points(kDefender, from); }
    int GetAttackerPoints(CountFrom from = CountFrom::BalanceOfPower) const { return Points(kAttacker, from); }
    int GetDefenderPlayerCount(CountFrom from = CountFrom::BalanceOfPower) const { return Players(kDefender, from); }
    int GetAttackerPlayerCount(CountFrom from = CountFrom::BalanceOfPower) const { return Players(kAttacker, from); }
    /// What drains the defender's holding time; its opposite drains the attacker's.
    int AttackersLead() const { return GetAttackerPoints() - GetDefenderPoints(); }
    /// -1 before the win conditions are made.
    int GetDefenderHoldingTimeSecs() const { return HoldingTimeSecs(kDefender); }
    int GetAttackerHoldingTimeSecs() const { return HoldingTimeSecs(kAttacker); }

    void CreateWinConditions(const ClubEventConfig& config);
    /// After each change of the points.
    void StartWinConditions();
    void Update(float dt);

    // Each takes the defender's figure, then the attacker's, and ignores any other list.
    void UpdateScores(const std::vector<int>& scores);
    void UpdatePlayerCount(const std::vector<int>& playerCounts);
    void UpdateDurations(const std::vector<int64_t>& timesLeftMS);
    template <class T>
    static bool IsBalanceOfPowerUpdateListValid(const std::vector<T>& list) {
        return list.size() == 2;
    }

    int m_dataVersion = 0;
    GUID m_seasonId;
    GUID m_defenderId;
    GUID m_attackerId;  // invalid while nobody attacks
    EventState m_eventState = EventState::UNKNOWN;

private:
    enum Side : size_t { kDefender, kAttacker };

    EventLeaderboardEntries LinesOf(Side side) const;
    int Points(Side side, CountFrom from) const;
    int Players(Side side, CountFrom from) const;
    int HoldingTimeSecs(Side side) const;
    void NoteWhetherSatisfied();

    std::shared_ptr<gridlane::EventGL> m_eventGL;
    // By side, or empty.
    std::vector<ClubEventScoreThresholdWinCondition> m_winConditions;
    std::vector<int> m_updatedScores;
    std::vector<int> m_updatedPlayerCounts;
    bool m_hasFactionSatisfiedWinCondition = false;
};

}  // namespace gridlane
