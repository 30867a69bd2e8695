/*
 * Draws the points and level prizes of the current track, and claims a level when its stage is
 * clicked. A track change or leaving the screen merely sets m_doForceStageChange, and the next
 * RefreshUI then builds the stages anew. Stage states are set at each refresh that has a track
 * with rewards, and again after a claim. One claim runs at a time, guarded by m_isClaimingReward,
 * which both the answer and the failure clear.
 */
#include "features/progression/achievements/screen/achievements_timeline_controller.h"

#include "engine/core/while_alive.h"
#include "features/progression/achievements/screen/achievements_screen_controller.h"

namespace gridlane {

DESCRIBED(AchievementsTimelineController)

AchievementsTimelineController::AchievementsTimelineController(AchievementsScreenController& screenController)
    : m_screenController(&screenController) {
    screenController.Manager().AchievementsTrackChanged.Add(this, &AchievementsTimelineController::OnTrackChanged);
}

void AchievementsTimelineController::RefreshUI(UIAchievementsTimeline& timeline) {
    const AchievementsManager& manager = m_screenController->Manager();
    const AchievementsTrack& track = manager.CurrentlyActiveTrackData();
    // Leaves before the flag is read, so a pending rebuild waits until there is a track with
    // rewards.
    if (!track || track->LevelRewards().empty()) {
        return;
    }
    m_timeline = &timeline;
    m_track = track;
    bool isAnotherTrack = std::exchange(m_doForceStageChange, false);
    int claimable = manager.GetOverallClaimablePrizesCount();
    // A drop in the count, say from 3 to 2, means that something was claimed, and the points are
    // counted up. A rise from 2 to 3 shows them at once. The new count is stored even when the
    // track has changed, but then the two counts aren't compared.
    bool hasClaimed = claimable < std::exchange(m_numberOfPrizesLeftToClaim, claimable) && !isAnotherTrack;

    using enum UIAchievementsTimeline::Change;
    std::shared_ptr<AchievementsPlayerDatum> datum = manager.CurrentlyActivePlayerDatum();
    timeline.SetPointsNameText(manager.GetLocalisedCurrentPointsName());
    timeline.SetProgress(track->Type(), datum ? datum->CurrentPoints() : 0, track->MaxLicensePoints(),
                         hasClaimed ? Counted : AtOnce);
    if (isAnotherTrack) {
        BuildStages();
    }
    SetStageStates();
}

void AchievementsTimelineController::HasTransitionedOut(UIAchievementsTimeline& timeline) {
    timeline.FreeStages();
    // With no track, SetStageStates does nothing, so an answer that comes after the screen has
    // closed doesn't touch the freed stages.
    m_track = nullptr;
    m_doForceStageChange = true;
}

void AchievementsTimelineController::BuildStages() {
    const std::vector<AchievementsLevelRewardData>& levels = m_track->LevelRewards();
    const UIAchievementsTimeline::Stages& stages = m_timeline->CreateStages(levels.size());
    for (size_t i = 0; i < levels.size(); ++i) {
        stages[i]->SetButtonAction(WhileAlive(this, [this, i] { Claim(static_cast<int>(i)); }));
        stages[i]->SetPrizeDisplays(levels[i].Prizes);
        stages[i]->SetPointsAmount(m_track->Type(), levels[i].Points);
        // With four levels, the stage at index 3 is the final one.
        stages[i]->SetIsFinalPrize(i + 1 == levels.size());
    }
}

void AchievementsTimelineController::SetStageStates() const {
    using enum UIAchievementsTimelineStage::StageState;
    if (!m_track) {
        return;
    }
    // Looks the data up by m_track and not by the current track, because the stages were made for
    // m_track.
    std::shared_ptr<AchievementsPlayerDatum> datum = m_screenController->Manager().GetPlayerDatum(m_track->Id());
    for (int level = 0; const auto& stage : m_timeline->GetStages()) {
        // Without player data, each stage is shown as active but not claimable.
        stage->SetState(!datum                                          ? Active
                        : datum->CanClaimLevelReward(level, *m_track)   ? ActiveCanClaim
                        : datum->HasClaimedLevelReward(level, *m_track) ? ActiveClaimed
                                                                        : Active);
        ++level;
    }
}

void AchievementsTimelineController::Claim(int level) {
    AchievementsManager& manager = m_screenController->Manager();
    std::shared_ptr<AchievementsPlayerDatum> datum = manager.CurrentlyActivePlayerDatum();
    // Clicks are ignored while another claim runs, without player data, or on a level that can't
    // be claimed now.
    if (m_isClaimingReward || !datum || !datum->CanClaimLevelReward(level, *m_track)) {
        return;
    }
    m_isClaimingReward = true;
    manager.RequestClaimAchievementTrackerReward(
        *m_track, level,
        WhileAlive(this, [this, track = m_track, level](
                             const AchievementsClaimRewardResponseDto& answer) { OnClaimed(*track, level, answer); }),
        WhileAlive(this, [this] { m_isClaimingReward = false; }));
}

void AchievementsTimelineController::OnClaimed(const AchievementsTrackData& track, int level,
                                               const AchievementsClaimRewardResponseDto& answer) {
    m_isClaimingReward = false;
    const AchievementsLevelRewardData& reward = track.LevelRewards().at(static_cast<size_t>(level));
    m_screenController->AwardPrizes(
        track.Type(), answer, reward.Prizes,
        WhileAlive(m_screenController.Get(), &AchievementsScreenController::TryDisplayCompleteAllOnboardingObjectives));
    SetStageStates();
    // Sends one analytic for each prize, so a level with three prizes sends three.
    for (const std::shared_ptr<EventPrizeData>& prize : reward.Prizes) {
        OnboardClaimPrizeAnalytic analytic(track, reward.Points, *prize);
        m_analyticsService->SendAnalytic(analytic);
    }
}

}  // namespace gridlane
