// The battle for one sector of the war map.
#pragma once

#include "features/clubs/records/club_event_config.h"
#include "match/events/event_gl.h"

namespace gridlane {

/// Each sector always has one. It is dormant until a faction attacks. Then both sides race for points, until one side
/// has no holding time left or the battle's time is over. The server decides who has won, and replaces the event with a
/// new one. Later news of the same event changes this object.
class ClubEvent : public Object {
public:
    NAMED_ENUM_IN_CLASS(EventState, int, UNKNOWN = -1, REGISTERING, SCHEDULING, RUNNING, AWARDING, FINISHED,
                        RESCHEDULED, RETRY_AWARDING)
    /// Where points and players are counted. BalanceOfPower uses the server's last report, or the leaderboard if there
    /// was none; Leaderboard always uses the leaderboard.
    enum class CountFrom { BalanceOfPower, Leaderboard };

    /// The end date of an event that nobody has attacked.
    static const DateTime DORMANT_EVENT_DATETIME;

    explicit ClubEvent(EventData eventData);
    /// Reads an event as the sockets send it. Can be called on any thread. Throws if it can't be read.
    static std::shared_ptr<ClubEvent> FromJson(const Json& event);
    void CopyFromServer(const ClubEvent& clubEventFromServer);

    const std::shared_ptr<gridlane::EventGL>& EventGL() const { return m_eventGL; }
    const EventData& Data() const { return m_eventGL->m_eventData; }
    const GUID& Id() const { return Data().m_eventId; }
    const std::string& Name() const { return Data().m_name; }
    /// How many players have a place on one side.
    int BucketSize() const { return Data().m_bucketSize / 2; }

    bool IsDormant() const { return Data().m_endDateTime == DORMANT_EVENT_DATETIME; }
    /// Stays true when the battle is over.
    bool IsUnderAttack() const { return Id().IsValid() && m_defenderId.IsValid() && m_attackerId.IsValid(); }
    /// True if the server says so, if the time is over, or if one side has no holding time left.
    bool HasFinished() const;
    static bool HasFinishedState(EventState state);
    bool IsLeaderboardValid() const { return m_eventGL->m_leaderboardData.IsValid(); }

    int GetDefenderPoints(CountFrom from = CountFrom::BalanceOfPower) const { return Points(kDefender, from); }
    int GetAttackerPoints(CountFrom from = CountFrom::BalanceOfPower) const { return Points(kAttacker, from); }
    int GetDefenderPlayerCount(CountFrom from = CountFrom::BalanceOfPower) const { return Players(kDefender, from); }
    int GetAttackerPlayerCount(CountFrom from = CountFrom::BalanceOfPower) const { return Players(kAttacker, from); }
    /// While it is positive, the defender's holding time drains; while it is negative, the attacker's.
    int AttackersLead() const { return GetAttackerPoints() - GetDefenderPoints(); }
    /// -1 until CreateWinConditions was called.
    int GetDefenderHoldingTimeSecs() const { return HoldingTimeSecs(kDefender); }
    int GetAttackerHoldingTimeSecs() const { return HoldingTimeSecs(kAttacker); }

    void CreateWinConditions(const ClubEventConfig& config);
    /// Call it after each change of the points.
    void StartWinConditions();
    void Update(float dt);

    // Each list holds the defender's figure and then the attacker's. A list of any other size is ignored.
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
    // These are indexed by side, or empty.
    std::vector<ClubEventScoreThresholdWinCondition> m_winConditions;
    std::vector<int> m_updatedScores;
    std::vector<int> m_updatedPlayerCounts;
    bool m_hasFactionSatisfiedWinCondition = false;
};

}  // namespace gridlane
