// What analytics is told of the goals and prizes of all tracks. The events are named after the first week, which was
// there before the other tracks.
#pragma once

#include <filesystem>
#include <set>

#include "contracts/analytics/plain_analytic.h"
#include "features/progression/achievements/tracks/achievements_track_data.h"

namespace gridlane {

class OnboardClaimedAnalytic : public PlainAnalytic {
public:
    explicit OnboardClaimedAnalytic(const AchievementsGoalData& goal);
};

/// Reports one prize of a level.
class OnboardClaimPrizeAnalytic : public PlainAnalytic {
public:
    OnboardClaimPrizeAnalytic(const AchievementsTrackData& track, int pointsRequired, const EventPrizeData& prize);
};

class OnboardExpiredAnalytic : public PlainAnalytic {
public:
    explicit OnboardExpiredAnalytic(const AchievementsGoalData& goal);
};

class OnboardCompleteAnalytic : public PlainAnalytic {
public:
    explicit OnboardCompleteAnalytic(const AchievementsGoalData& goal);
};

/// Remembers which goals have been reported as complete, so that none is reported twice. Each player has a file for
/// this, except when their id can't safely be part of a file name. Errors with the file are only logged.
class ReportedCompletions {
public:
    explicit ReportedCompletions(std::string userId);

    /// Returns false when the goal was reported before.
    bool Add(const std::string& goalId) { return m_completedAchievements.insert(goalId).second; }
    void Save() const;
    /// What is already in memory stays there, and the next Save writes it again.
    void DeleteFile() const;

private:
    void Load();

    std::string m_userId;
    std::filesystem::path m_file;  // empty when the player has no file
    std::set<std::string> m_completedAchievements;
};

}  // namespace gridlane
