/*
 * Keeps the achievements button in step with the service: whether it is visible, the number on its
 * dot and which icon it has. Refresh does all of this from the service's current state, and runs
 * when content is refreshed, when the transition in has ended and when a track ends. Two events
 * can also hide the button directly.
 */
#include "features/progression/achievements/ui_achievements_enter_behaviour.h"

#include "contracts/game/game_event_code.h"
#include "contracts/progression/i_achievements_service.h"
#include "features/progression/achievements/achievements_utils.h"
#include "features/progression/achievements/tracks/achievements_track_data.h"
#include "network/records/boot_sync_records.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

DESCRIBED(UIAchievementsEnterBehaviour)

void UIAchievementsEnterBehaviour::AwakeCallback() {
    UIElement::AwakeCallback();
    // The first icon is whatever sprite the image starts with, so it must be read before Refresh
    // can replace it.
    m_firstWeeksIcon = m_buttonIconImage->GetSprite();
    Listen({GameEventCode::Achievements_TrackEnded}, &UIAchievementsEnterBehaviour::OnTrackEnded).SetKeep(true);
    Listen({GameEventCode::Network_BootSyncComplete}, &UIAchievementsEnterBehaviour::OnBootSyncComplete).SetKeep(true);
    m_dotNotificationsElement->SetEventCodeListener(UIEventCode::Achievements_SetNotificationDot);
    m_dotNotificationsElement->SetActiveStatus(true);
}

void UIAchievementsEnterBehaviour::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    Refresh();
}

void UIAchievementsEnterBehaviour::OnHasTransitionedIn() {
    UIElement::OnHasTransitionedIn();
    Refresh();
}

void UIAchievementsEnterBehaviour::Refresh() {
    bool isShown = m_achievementsService && m_achievementsService->HasAchievementTracks();
    // Set in both cases, so a button that was hidden earlier comes back once there are tracks.
    Owner().SetActive(isShown);
    if (!isShown) {
        return;
    }
    m_dotNotificationsElement->SetValue(m_achievementsService->GetOverallClaimablePrizesCount());
    m_buttonIconImage->SetSprite(m_achievementsService->HasOnboardingTrackFinished() ? m_achievementsIcon
                                                                                     : m_firstWeeksIcon);
}

void UIAchievementsEnterBehaviour::OnBootSyncComplete(const GameSyncResponseDto& answer) {
    // This can only hide the button; showing it is left to Refresh.
    if (!AchievementsUtils::IsFeatureEnabled(answer)) {
        Owner().SetActive(false);
    }
}

void UIAchievementsEnterBehaviour::OnTrackEnded(const AchievementsTrackData& track) {
    // With daily objectives switched off, the end of onboarding hides the button. Otherwise
    // Refresh picks the icon anew.
    if (track.IsOnboarding() && !FeatureSetManager::DailyObjectivesAchievements()) {
        Owner().SetActive(false);
    } else {
        Refresh();
    }
}

}  // namespace gridlane
