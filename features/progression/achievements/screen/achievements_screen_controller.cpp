/*
 * Fills the achievements screen from the manager's active track and moves the player off tracks
 * that have ended. RefreshUI first leaves such a track, then rebuilds the grid and sets the bars
 * and title; Update drives the countdown and the tab menu. The state in m_firstWeek decides which
 * tab menu is used and when the first week gives way to the other tracks. When a track ends or
 * resets while the screen is open, the result is a refresh, a message about the end of the week,
 * or a return to the previous screen.
 */
#include "features/progression/achievements/screen/achievements_screen_controller.h"

#include "cards/card_data_utils.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/popup_until_gone.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/progression/achievements/achievements_utils.h"
#include "foundation/dependency_injector.h"
#include "network/records/card_records.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "player/progress/prize_award_helper.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

AchievementsScreenController::AchievementsScreenController(std::shared_ptr<AchievementsManager> manager,
                                                           IDependencyInjector& injector,
                                                           std::shared_ptr<ObjectiveNavigationHelper> navigation)
    : m_achievementsManager(std::move(manager)),
      m_objectiveNavigationHelper(std::move(navigation)),
      m_dependencyInjector(&injector),
      m_screenManager(injector.GetInstance<IScreenManager>()),
      m_gridController(*this, injector),
      m_onAchievementTrackEndSubscription(EventRouter::Global().Subscribe(
          this, {GameEventCode::Achievements_TrackEnded}, &AchievementsScreenController::OnTrackEnded)),
      m_firstWeek(FeatureSetManager::DailyObjectivesAchievements() &&
                          AchievementsManager::HasSeenOnboardingCompletePopup()
                      ? FirstWeek::Over
                      : FirstWeek::Shown) {
    injector.Inject(m_timelineController);
    Manager().RepeatingAchievementsTrackReset.Add(this, &AchievementsScreenController::OnRepeatingTrackReset);
    // Has to follow the initialisation of m_firstWeek, which decides the menu.
    ChooseTabMenuController();
}

void AchievementsScreenController::ChooseTabMenuController() {
    if (m_tabMenuController) {
        m_tabMenuController->Dispose();
    }
    // EndIsTold still gets the onboarding menu, because the week stays visible behind its message.
    if (m_firstWeek == FirstWeek::Over) {
        m_tabMenuController = std::make_shared<DailyObjectivesAchievementsTabMenuController>(*this);
    } else {
        m_tabMenuController = std::make_shared<OnboardingAchievementsTabMenuController>(*this);
    }
}

// ---- The screen

void AchievementsScreenController::RefreshUI(UIAchievementsScreen& screen) {
    // Comes first because it may change the active track, which the grid, the title and the
    // countdown below depend on.
    LeaveEndedTrack();
    m_gridController.Refresh();
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::TopBar_ShowBackButton, true);
    Route(UIEventCode::BottomBar_Hide);
    Route(UIEventCode::TopBar_SetTitle, Manager().GetLocalisedCurrentScreenTitle());
    screen.SetActiveCountdownText(Manager().CurrentTrackType() != AchievementsTrackType::Permanent);
}

void AchievementsScreenController::Update(UIAchievementsScreen& screen) {
    const AchievementsTrack& track = Manager().CurrentlyActiveTrackData();
    if (track && track->Type() != AchievementsTrackType::Permanent) {
        screen.SetCountdownText(track->EndDate() - Manager().Now());
    }
    std::shared_ptr(m_tabMenuController)->Update();  // a copy, because the controller may be replaced during the call
}

bool AchievementsScreenController::IsOnTop() const {
    return m_screenManager->TopScreen().As<UIAchievementsScreen>();
}

void AchievementsScreenController::RefreshScreen() {
    if (IsOnTop()) {
        Route(UIEventCode::Screen_RefreshContent, Ref(this).Share());
    }
}

void AchievementsScreenController::RefreshInPlace() {
    if (Ref<UIAchievementsScreen> screen = m_screenManager->TopScreen().As<UIAchievementsScreen>()) {
        // Holds its own pointer to the track, to compare after the refresh. The scroll position is
        // put back only if the track is still the same, since it would mean nothing in another
        // track's list.
        AchievementsTrack shown = Manager().CurrentlyActiveTrackData();
        glm::vec2 place = screen->Goals().NormalizedPosition();
        RefreshScreen();
        if (shown == Manager().CurrentlyActiveTrackData()) {
            screen->Goals().SetNormalizedPosition(place);
        }
    }
}

void AchievementsScreenController::TurnTo(const Param& target) {
    // Loops over a copy, so that closing a popup can change the list of open ones.
    for (const Ref<PopupBase>& popup : std::vector(m_screenManager->PopupsOpen())) {
        popup->ClosePopup();
    }
    // The target is set before the active track is read, and the menu is chosen after both, so
    // that each step sees the result of the one before.
    Manager().SetNavigationData(target);
    Manager().ChangeAchievementsTrack(Manager().CurrentlyActiveTrackData()->Id());  // tells the timeline
    ChooseTabMenuController();
    RefreshScreen();
}

void AchievementsScreenController::AwardPrizes(AchievementsTrackType trackType,
                                               const AchievementsClaimRewardResponseDto& answer,
                                               const EventPrizes& prizes, std::function<void()> finish) const {
    // The inventory is requested once, however many of the prizes are inventory items.
    if (std::ranges::count(prizes, PrizeType::InventoryItems, &EventPrizeData::Type) > 0) {
        Route(GameEventCode::Network_RequestPlayerInventory);  // the answer lacks the player's new total
    }
    PrizeAwardHelper awards;
    m_dependencyInjector->Inject(awards);
    awards.AwardPrizes(AchievementsUtils::GetPrizeAnalayticsSource(trackType),
                       CardDataUtils::CardRecordListFromDtoConvertion(PresentRecords(answer.cardPackCards)),
                       CardDataUtils::CardRecordListFromDtoConvertion(PresentRecords(answer.individualCards)), prizes,
                       std::move(finish));
}

// ---- When time is up

/// That of a track which has ended while the player was elsewhere.
void AchievementsScreenController::LeaveEndedTrack() {
    const AchievementsTrack& track = Manager().CurrentlyActiveTrackData();
    // Here the change is made before the message, and closing the message does nothing more,
    // because this already runs at the start of a refresh. EndIsTold is left out: a message is
    // then pending or open, and its closing makes the change.
    if (m_firstWeek == FirstWeek::Shown && IsWeekToBeLeft()) {
        ChangeToDailyObjectivesMode();
        Tell("ONBOARDING_ACHIEVEMENTS_TRACK_ENDED", [] {});
    } else if (m_firstWeek == FirstWeek::Over && std::ranges::count(Manager().GetLocalTrackDataList(), track) == 0) {
        Manager().SetFirstAvailableCurrentlyActiveAchievementsTrack();
        ChooseTabMenuController();
    }
}

void AchievementsScreenController::OnTrackEnded(AchievementsTrackData& track) {
    // Nothing is lost by returning: LeaveEndedTrack catches up at the next RefreshUI.
    if (!IsOnTop()) {
        return;
    }
    if (!FeatureSetManager::DailyObjectivesAchievements()) {
        // Without the other tracks there is nothing to turn to, so the screen is left, but only if
        // the track that ended is the one being shown.
        if (&track == Manager().CurrentlyActiveTrackData().get()) {
            auto leave = [this] {
                // Checked again because the turn may come later, when another screen may be on
                // top; SwitchBack would then leave the wrong one.
                if (IsOnTop()) {
                    m_screenManager->SwitchBack();
                }
            };
            Game::Find<IInterruptions>()->InTurn(Interruption::Popup, WhileAlive(this, leave));
        }
    } else if (track.IsOnboarding() && IsWeekToBeLeft()) {
        TellEndOfWeek("ONBOARDING_ACHIEVEMENTS_TRACK_ENDED");
    } else {
        RefreshInPlace();
    }
}

/// Needed even if another track has changed, because the tabs have dots.
void AchievementsScreenController::ShowNews() {
    // A refresh now would let LeaveEndedTrack change the tracks before the player has closed the
    // message.
    if (!IsWeekToBeLeft()) {
        RefreshInPlace();
    }
}

// ---- From the first week to the other tracks

bool AchievementsScreenController::IsWeekToBeLeft() const {
    // Also true during EndIsTold. Code that must act just once has to check for Shown itself, as
    // TellEndOfWeek and LeaveEndedTrack do.
    return m_firstWeek != FirstWeek::Over && FeatureSetManager::DailyObjectivesAchievements() &&
           Manager().HasOnboardingTrackFinished();
}

void AchievementsScreenController::TryDisplayCompleteAllOnboardingObjectives() {
    if (IsWeekToBeLeft()) {
        TellEndOfWeek("ONBOARDING_ACHIEVEMENTS_COMPLETED_ALL");
    }
}

void AchievementsScreenController::TellEndOfWeek(const std::string& key) {
    // Claims the message and tests for an earlier claim in one step. If completing the last goal
    // and the end of the track both call this, the first finds Shown and goes on, the second finds
    // EndIsTold and returns, and one message appears.
    if (std::exchange(m_firstWeek, FirstWeek::EndIsTold) != FirstWeek::Shown) {
        return;
    }
    auto tell = [this, key] {
        if (!IsOnTop()) {
            // Without this step back, the state would stay at EndIsTold, LeaveEndedTrack would
            // skip the week, and later calls would return early.
            m_firstWeek = FirstWeek::Shown;  // it is told when the player comes back
            return;
        }
        // The week's track is removed only when the message closes, so the player doesn't see the
        // goals change behind it.
        Tell(key, [this] {
            ChangeToDailyObjectivesMode();
            RefreshScreen();
        });
    };
    Game::Find<IInterruptions>()->InTurn(Interruption::Popup, WhileAlive(this, tell));
}

void AchievementsScreenController::Tell(const std::string& key, std::function<void()> closed) {
    OpenPopupUntilGone("MessagePopup", Localisation::Localise(key), WhileAlive(this, std::move(closed)),
                       IfAlreadyOpen::Wait);
}

// The order matters. The week's track is removed before the data is updated and the first
// available track is picked, so that it can't be picked again, and the menu comes last because it
// depends on m_firstWeek. The stored flag makes the next visit start at Over. Refreshing the
// screen is left to the caller.
void AchievementsScreenController::ChangeToDailyObjectivesMode() {
    m_firstWeek = FirstWeek::Over;
    AchievementsManager::SetSeenOnboardingCompletePopup();
    Manager().RemoveOnboardingTrack();
    Manager().UpdateData();
    Manager().SetFirstAvailableCurrentlyActiveAchievementsTrack();
    ChooseTabMenuController();
}

}  // namespace gridlane
