// What is reported of the goals and prizes of every track. The names are those of the first week, where they began.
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

/// One prize of a level.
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

/// The goals whose completion has been reported, in a file for each player, so that none is reported twice. Trouble
/// with the file is only logged. A player whose id is no safe part of a file's name gets none.
class ReportedCompletions {
public:
    explicit ReportedCompletions(std::string userId);

    /// False when it is there already.
    bool Add(const std::string& goalId) { return m_completedAchievements.insert(goalId).second; }
    void Save() const;
    /// What is known in this run stays, and is saved again.
    void DeleteFile() const;

private:
    void Load();

    std::string m_userId;
    std::filesystem::path m_file;  // empty for none
    std::set<std::string> m_completedAchievements;
};

}  // namespace gridlane
