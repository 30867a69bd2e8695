// The current battle pass as its screens see it.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "match/prizes/event_prize_data.h"

namespace gridlane {

struct Goal;
struct Reward;

/// One objective, matched with the player's progress by its index in the pass.
class MilestoneObjectivePanelData : public Object {
public:
    explicit MilestoneObjectivePanelData(const Goal& goal);
    /// Described by the goal's own text.
    MilestoneObjectivePanelData(const Goal& goal, int progress);

    int ObjectiveType() const { return m_objectiveType; }
    int BattlePassIndex() const { return m_battlePassIndex; }
    /// The name of its type; the number of one that the game doesn't know.
    const std::string& Description() const { return m_description; }
    /// The key of a text that takes the target.
    std::string TextKey() const;
    int Target() const { return m_target; }
    int PointsValue() const { return m_pointsValue; }
    /// -1 until it is known; then the objective is neither started nor unstarted.
    int Progress() const { return m_playerProgress; }
    void SetProgress(int progress) { m_playerProgress = progress; }

    bool IsComplete() const { return m_playerProgress >= m_target; }
    bool IsStarted() const { return m_playerProgress > 0; }
    bool IsUnstarted() const { return m_playerProgress == 0; }

private:
    int m_objectiveType;
    int m_battlePassIndex;
    std::string m_description;
    int m_target;
    int m_pointsValue;
    int m_playerProgress = -1;
};

NAMED_ENUM(PrizeStatus, int, NotEarnt, Claimable, Claimed)

/// One prize of the pass and the points at which it is earned.
class MilestonePrizeTierData : public EventPrizeData {
public:
    MilestonePrizeTierData(const Reward& reward, int prizeTier, int pointsToClaim)
        : EventPrizeData(reward), m_prizeTier(prizeTier), m_pointsToClaim(pointsToClaim) {}

    int PrizeTier() const { return m_prizeTier; }  // from 0
    int PointsToClaim() const { return m_pointsToClaim; }
    PrizeStatus Status() const { return m_prizeStatus; }
    void SetStatus(PrizeStatus status) { m_prizeStatus = status; }

private:
    int m_prizeTier;
    int m_pointsToClaim;
    PrizeStatus m_prizeStatus = PrizeStatus::NotEarnt;
};

/// The battle pass updates it in place. Tiers are in the order of their points; the grand prize is the last but one.
class MilestoneData : public Object {
public:
    MilestoneData(std::string trackerId, DateTime start, DateTime finish, DateTime objectivesReset, int points)
        : m_trackerIDString(std::move(trackerId)),
          m_startDate(start),
          m_finishDate(finish),
          m_objectivesResetDate(objectivesReset),
          m_playerPoints(points) {}

    using PrizeTiers = std::vector<std::shared_ptr<MilestonePrizeTierData>>;
    using Objectives = std::vector<std::shared_ptr<MilestoneObjectivePanelData>>;

    const std::string& MilestoneIDString() const { return m_trackerIDString; }
    const PrizeTiers& PrizeTierData() const { return m_prizeTierData; }
    void SetPrizeTierData(PrizeTiers tiers) { m_prizeTierData = std::move(tiers); }
    const Objectives& ObjectivesData() const { return m_objectivesData; }
    void SetObjectivesData(Objectives objectives) { m_objectivesData = std::move(objectives); }
    DateTime StartDate() const { return m_startDate; }
    DateTime FinishDate() const { return m_finishDate; }
    DateTime ObjectiveRefreshDate() const { return m_objectivesResetDate; }
    int PlayerPoints() const { return m_playerPoints; }
    void SetPlayerPoints(int points) { m_playerPoints = points; }

    /// -1 for none.
    int LastEarnedTier() const;
    /// Both are null when there are too few tiers. The next one is the last once all others are earned.
    std::shared_ptr<MilestonePrizeTierData> GetGrandPrizeTierData() const;
    std::shared_ptr<MilestonePrizeTierData> GetNextPrizeTierData() const;
    /// The tier that the player is working on, from "1", or "Complete".
    std::string CurrentAnalyticTierString() const;

private:
    std::string m_trackerIDString;
    PrizeTiers m_prizeTierData;
    Objectives m_objectivesData;
    DateTime m_startDate;
    DateTime m_finishDate;
    DateTime m_objectivesResetDate;
    int m_playerPoints;
};

}  // namespace gridlane
