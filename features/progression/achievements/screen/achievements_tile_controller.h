// Fills the tile of one goal. Its button claims the prizes, or leads to where the goal can be worked on.
#pragma once

#include "features/progression/achievements/screen/ui_achievements_tile.h"
#include "features/progression/achievements/tracks/achievements_player_datum.h"

namespace gridlane {

class AchievementsScreenController;
class IAnalyticsService;
class IFtueManager;
class ISinglePlayerMatchHistoryService;

// Made for a single goal, which stays the same for the controller's whole life. The tile calls
// RefreshUI when it receives this controller as its content.
class AchievementsTileController : public Object, public IUIElementController<UIAchievementsTile> {
    DESCRIBE(AchievementsTileController, Object, m_singlePlayerMatchHistoryService, m_analyticsService, m_ftueManager,
             m_campaignList)
public:
    AchievementsTileController(AchievementsScreenController& screenController, AchievementsGoal goal,
                               std::shared_ptr<const AchievementsPlayerDatum> datum);

    void RefreshUI(UIAchievementsTile& tile) override;

private:
    /// Null for a goal of which the server has sent no progress.
    const AchievementsGoalProgressData* Progress() const { return m_datum->GetGoalProgress(m_goal->Id); }
    // A goal without progress data counts as 0, so callers needn't test for null.
    int Progression() const { return Progress() ? Progress()->Progression : 0; }
    bool IsCollected() const { return Progress() && Progress()->HasClaimedPrize(); }
    bool CanClaimPrizes() const;

    void ShowPrizes(UIAchievementsTile& tile) const;
    // Takes a reference that may be empty, because it is also called when an answer arrives and
    // the tile may be gone.
    void ShowButtonText(const Ref<UIAchievementsTile>& tile) const;
    void OnButtonClick(UIAchievementsTile& tile);

    void Navigate();
    Param Target() const;
    GUID TryGetGuidFromObjectiveParam() const;

    void ClaimPrize(const Ref<UIAchievementsTile>& tile);
    void OnClaimed(const Ref<UIAchievementsTile>& tile, const AchievementsClaimRewardResponseDto& answer);

    Use<ISinglePlayerMatchHistoryService> m_singlePlayerMatchHistoryService;
    Use<IAnalyticsService> m_analyticsService;
    Use<IFtueManager> m_ftueManager;
    Use<CampaignList> m_campaignList;

    Ref<AchievementsScreenController> m_screenController;
    AchievementsGoal m_goal;
    // Must not be null, as Progress() uses it unchecked. A null progress inside it is allowed.
    std::shared_ptr<const AchievementsPlayerDatum> m_datum;
    // True from the request until its answer or failure. It belongs to this controller, so a new
    // one for the same goal starts with false.
    bool m_isClaimingPrize = false;
};

}  // namespace gridlane
