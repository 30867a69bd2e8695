/*
 * Connects one goal and the player's progress in it with the tile that displays them. RefreshUI
 * fills the tile and hands it a click callback, which either claims the prizes or navigates to
 * where the goal can be worked on. A claim sends a request through the manager. Its answer goes to
 * OnClaimed, which awards the prizes and refreshes the screen once they have been shown. Tiles can
 * change hands while a request runs, so the button text is written through ShowButtonText, which
 * first checks that the tile still belongs to this controller.
 */
#include "features/progression/achievements/screen/achievements_tile_controller.h"

#include <algorithm>

#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/onboarding/lessons/ftue_lesson.h"
#include "features/progression/achievements/screen/achievements_screen_controller.h"
#include "features/progression/objectives/objective_analytics.h"
#include "features/progression/objectives/objective_navigation_helper.h"
#include "foundation/log/debug_utils.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "platform/languages/localisation.h"
#include "player/progress/campaign_and_location_utils.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(AchievementsTileController)

AchievementsTileController::AchievementsTileController(AchievementsScreenController& screenController,
                                                       AchievementsGoal goal,
                                                       std::shared_ptr<const AchievementsPlayerDatum> datum)
    : m_screenController(&screenController), m_goal(std::move(goal)), m_datum(std::move(datum)) {}

bool AchievementsTileController::CanClaimPrizes() const {
    // Depends on the current time as well as the progress, so it is asked anew at each use and not
    // stored.
    return m_goal->CanClaimPrizes(Progress(), m_screenController->Manager().Now());
}

void AchievementsTileController::RefreshUI(UIAchievementsTile& tile) {
    using enum UIAchievementsTile::TileState;
    // Progress beyond the target is cut off: 12 of 10 is shown as 10/10.
    tile.SetProgress(std::min(Progression(), m_goal->TargetAmount), m_goal->TargetAmount);
    tile.SetDescription(m_goal->GetDescription(m_campaignList.Get()));
    ShowPrizes(tile);
    // A daily login goal hides its button while there is nothing to claim and nothing collected,
    // so it never offers the text for going somewhere.
    tile.SetButtonActive(m_goal->Type != ObjectiveType::CollectDailyLogin || CanClaimPrizes() || IsCollected());
    ShowButtonText(tile);
    tile.SetState(CanClaimPrizes() ? ActiveWithClaimPrize : IsCollected() ? InactiveClaimedPrize : Active);
    // The tile keeps this callback and may outlast the controller, hence WhileAlive.
    tile.SetButtonClickCallback(WhileAlive(this, [this](UIAchievementsTile& clicked) { OnButtonClick(clicked); }));
}

void AchievementsTileController::ShowPrizes(UIAchievementsTile& tile) const {
    // One display more than there are rewards, for the points. Two rewards give three displays: 0
    // and 1 hold the rewards, the last holds the points. As there is at least one, back() is valid
    // even without rewards.
    auto displays = tile.CreatePrizeDisplays(m_goal->Rewards.size() + 1);
    for (size_t i = 0; i < m_goal->Rewards.size(); ++i) {
        displays[i]->SetupPrize(*m_goal->Rewards[i]);
    }
    constexpr auto kPoints = UIUtils::Icons::LicensePoints;
    displays.back()->SetupNumericPrize(UIUtils::GetIcon(kPoints), m_goal->PointsAwarded,
                                       UIUtils::GetIconColor(kPoints));
}

void AchievementsTileController::ShowButtonText(const Ref<UIAchievementsTile>& tile) const {
    if (tile && tile->IsFilledBy(*this)) {
        // The running claim is tested first, because the progress may still say that the prizes
        // can be claimed.
        tile->SetButtonText(Localisation::Localise(m_isClaimingPrize  ? "TEXT_PRIZE_CLAIMING"
                                                   : IsCollected()    ? "PRIZE_CLAIMED"
                                                   : CanClaimPrizes() ? "BUTTON_CLAIM"
                                                                      : "OBJECTIVES_GO_BUTTON"));
    }
}

void AchievementsTileController::OnButtonClick(UIAchievementsTile& tile) {
    if (CanClaimPrizes() && !m_isClaimingPrize) {
        ClaimPrize(tile);
    } else if (!IsCollected()) {
        Navigate();
    }
}

// ---- The way to the goal

void AchievementsTileController::Navigate() {
    ObjectiveNavigationHelper& navigation = m_screenController->Navigation();
    auto type = static_cast<int>(m_goal->Type);
    // Goals without a way to them end here, and send no analytic either.
    if (!navigation.HasNavigationMethodFor(type)) {
        return;
    }
    const AchievementsTrack& track = m_screenController->Manager().CurrentlyActiveTrackData();
    // Filled before navigating, so that it records the progress and the track as they were at the
    // click. It is sent after the attempt, whatever came of it.
    ObjectiveLinkPressedAnalytic analytic(m_goal->AnalyticsName, m_goal->TargetAmount, Progression(),
                                          track->IsOnboarding()
                                              ? AchievementsManager::kBannerNotificationAnalyticsSourceOnboarding
                                              : track->AnalyticsName());
    navigation.TryNavigateTo(type, Target());
    m_analyticsService->SendAnalytic(analytic);
}

Param AchievementsTileController::Target() const {
    using enum ObjectiveType;
    switch (m_goal->Type) {
        case CompleteFtueFlag:
            return m_ftueManager->GetNavigationData(m_goal->ObjectiveParam);
        case CompleteCampaignMatchThreeStars: {
            const LocationData* location = m_campaignList->GetLocationData(TryGetGuidFromObjectiveParam());
            // A location that is unknown or still locked gives an empty target, not a pointer that
            // leads the player there.
            bool isOpen = location && CampaignAndLocationUtils::HasUnlockedLocationByStars(
                                          *m_singlePlayerMatchHistoryService, *location);
            return isOpen ? Param(location) : Param();
        }
        case CompleteSpecificEvent:
        case WinSpecificEvent:
        case CompleteSpecificLadder:
        case WinSpecificLadder:
            return TryGetGuidFromObjectiveParam();
        // The other types are navigated to by their type alone.
        default:
            return {};
    }
}

GUID AchievementsTileController::TryGetGuidFromObjectiveParam() const {
    try {
        // The parameter is free text, and the constructor throws if it isn't a GUID. The error is
        // logged and the invalid GUID returned, so a badly written goal doesn't break the click.
        return GUID(m_goal->ObjectiveParam);
    } catch (const FormatError& error) {
        DebugUtils::LogError(this, error.what());
        return GUID::Invalid;
    }
}

// ---- The claim

void AchievementsTileController::ClaimPrize(const Ref<UIAchievementsTile>& tile) {
    // Set before the text is shown, because ShowButtonText reads it.
    m_isClaimingPrize = true;
    ShowButtonText(tile);
    // Keeps this controller alive: the grid may be rebuilt meanwhile, but the player must still see the prizes.
    auto self = Ref(this).Share();
    m_screenController->Manager().RequestClaimSingleAchievementReward(
        *m_goal, [self, tile](const AchievementsClaimRewardResponseDto& answer) { self->OnClaimed(tile, answer); },
        [self, tile] {
            // After a failure the text is worked out again, and offers the claim once more if the
            // goal still allows it.
            self->m_isClaimingPrize = false;
            self->ShowButtonText(tile);
        });
}

void AchievementsTileController::OnClaimed(const Ref<UIAchievementsTile>& tile,
                                           const AchievementsClaimRewardResponseDto& answer) {
    Route(AnalyticsEventCode::Generic_Event, std::make_shared<OnboardClaimedAnalytic>(*m_goal));
    // The callback below captures the screen and not this controller, which may have been replaced
    // by the time the prizes have been shown.
    AchievementsScreenController* screen = m_screenController.Get();
    screen->AwardPrizes(screen->Manager().CurrentTrackType(), answer, m_goal->Rewards,
                        WhileAlive(screen, [screen, tile] {
                            screen->TryDisplayCompleteAllOnboardingObjectives();  // earlier, it would cover the prizes
                            screen->RefreshScreen();
                            Route(UIEventCode::Achievements_OnPrizeClaimed, tile);
                        }));
    // From here on the button text follows the progress data again.
    m_isClaimingPrize = false;
    ShowButtonText(tile);
}

}  // namespace gridlane
