// Fills the timeline with the current track, and claims the prizes of its levels.
#pragma once

#include "features/progression/achievements/screen/ui_achievements_timeline.h"
#include "features/progression/achievements/tracks/achievements_track_data.h"

namespace gridlane {

class AchievementsScreenController;
class IAnalyticsService;

class AchievementsTimelineController : public Object {
    DESCRIBE(AchievementsTimelineController, Object, m_analyticsService)
public:
    explicit AchievementsTimelineController(AchievementsScreenController& screenController);

    /// If a goal has been claimed since the last refresh, the points are counted up.
    void RefreshUI(UIAchievementsTimeline& timeline);
    void HasTransitionedOut(UIAchievementsTimeline& timeline);

private:
    void OnTrackChanged(AchievementsTrack) { m_doForceStageChange = true; }
    void BuildStages();
    void SetStageStates() const;
    void Claim(int level);
    void OnClaimed(const AchievementsTrackData& track, int level, const AchievementsClaimRewardResponseDto& answer);

    Use<IAnalyticsService> m_analyticsService;
    Ref<AchievementsScreenController> m_screenController;
    Ref<UIAchievementsTimeline> m_timeline;
    AchievementsTrack m_track;  // the one for which the stages were made
    int m_numberOfPrizesLeftToClaim = 0;
    bool m_doForceStageChange = true;
    bool m_isClaimingReward = false;
};

}  // namespace gridlane
