// The current battle pass in the form in which the screens show it.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "match/prizes/event_prize_data.h"

namespace gridlane {

struct Goal;
struct Reward;

/// One objective with the player's progress. The two are matched by the objective's index in the pass.
class MilestoneObjectivePanelData : public Object {
public:
    explicit MilestoneObjectivePanelData(const Goal& goal);
    /// Takes the goal's own text as the description.
    MilestoneObjectivePanelData(const Goal& goal, int progress);

    int ObjectiveType() const { return m_objectiveType; }
    int BattlePassIndex() const { return m_battlePassIndex; }
    /// The name of the objective's type, or its number if the game doesn't know the type.
    const std::string& Description() const { return m_description; }
    /// The language key of a text into which the target is filled.
    std::string TextKey() const;
    int Target() const { return m_target; }
    int PointsValue() const { return m_pointsValue; }
    /// Returns -1 until the progress is known. Until then, IsStarted and IsUnstarted are both false.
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

/// One prize of the pass, and how many points the player needs for it.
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

/// The battle pass updates this object instead of replacing it. Tiers are sorted by their points, and the grand prize
/// is the last but one.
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

    /// Returns -1 when no tier has been earned.
    int LastEarnedTier() const;
    /// Both return null when there are too few tiers. When all are earned, the last tier counts as the next.
    std::shared_ptr<MilestonePrizeTierData> GetGrandPrizeTierData() const;
    std::shared_ptr<MilestonePrizeTierData> GetNextPrizeTierData() const;
    /// "Complete", or the number of the tier that the player is working on, starting from "1".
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
