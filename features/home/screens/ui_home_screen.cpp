/*
 * Fills the buttons, dots and pictures of the home screen, and opens what waits for the player. A
 * refresh sets up the buttons, asks for the bars and puts the lessons in order; the way in adds
 * the listeners; once the screen is in, a routine goes through the popups. Locks are worked out in
 * the setup methods, which run again when the level changes, while the numbers in the dots are
 * read anew in every update. A tap on a locked mode gets a message, and other taps must pass the
 * tutorial check before they lead anywhere.
 */
#include "features/home/screens/ui_home_screen.h"

#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/game_event_code.h"
#include "contracts/home/i_red_dot.h"
#include "contracts/marketing/popup_state_report.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/ftue_utils.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/progression/i_daily_reward_service.h"
#include "contracts/race_view/track_camera_mode.h"
#include "contracts/store/i_player_offer_service.h"
#include "contracts/store/i_webshop_popup_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"
#include "features/campaign/race_picture.h"
#include "features/garage/gallery/gallery_screens.h"
#include "features/store/offers/home/ui_offer_panel.h"
#include "foundation/events/event_router.h"
#include "match/ladders/ladder_prize.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "platform/variables/game_mode_enum.h"
#include "player/player_default_user_profile.h"
#include "ui/framework/popup_base.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIHomeScreen)

void UIHomeScreen::AwakeCallback() {
    ScreenBase::AwakeCallback();
    // Registered once, with the keep flag, while the listeners in OnWillTransitionIn are added on
    // each way in. This event brings the object that UpdateCallback reads the challenges number
    // from; until it has come, that dot gets no value.
    Listen({GameEventCode::Ladder_HomescreenRedDotReady}, &UIHomeScreen::OnRedDotReady).SetKeep(true);
}

void UIHomeScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    LoadSinglePlayerImage();
    SetupEventsButton();
    SetupLadderButton();
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::TopBar_ShowBackButton, false);
    Route(UIEventCode::TopBar_ShowOptionsButton, true);
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
    Route(UIEventCode::BackgroundVFX_Play);
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::UIBackground);
    DoTutorialSafetyChecks();
}

void UIHomeScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    m_matchEngine->SelectNothing();
    Listen({GameEventCode::Network_Available, GameEventCode::Network_Unavailable}, &UIHomeScreen::OnNetworkChanged);
    Listen({UIEventCode::Screen_WillTransitionIn}, &UIHomeScreen::OnScreenWillTransitionIn);
    Listen({UIEventCode::Screen_HasTransitionedOut}, &UIHomeScreen::OnScreenHasTransitionedOut);
    // A new level runs both setups again, so a mode that unlocks while the screen is open changes
    // its button at once. A change of ladder concerns the ladder button only.
    Listen({GameEventCode::PlayerLevel_LevelSet}, &UIHomeScreen::SetupEventsButton);
    Listen({GameEventCode::PlayerLevel_LevelSet, GameEventCode::Ladder_CurrentLadderChanged},
           &UIHomeScreen::SetupLadderButton);
    if (m_dailyRewardDot) {
        m_dailyRewardDot->SetActiveStatus(true);
    }
    if (FeatureSetManager::NewFTUE()) {
        SetupEventsButton();
    }
}

void UIHomeScreen::OnHasTransitionedIn() {
    ScreenBase::OnHasTransitionedIn();
    // An earlier run may still be waiting inside a popup service when the screen comes in again. A
    // second run beside it could offer the same popups twice.
    if (!m_popups.IsRunning()) {
        m_popups = StartRoutine(DisplayPopups());
    }
}

// ---- The buttons to the game modes

void UIHomeScreen::LoadSinglePlayerImage() {
    if (m_singlePlayerModeSelectImage) {
        std::string track = RacePicture::OfNextMatch().path;
        // Without a path for the next match, the picture named in the screen's own data is used.
        m_singlePlayerModeSelectImage->Setup(track.empty() ? m_singlePlayerModeSelectImageName : track,
                                             ScreenImageFlags::Home, true);
    }
}

void UIHomeScreen::SetupEventsButton() {
    // At most one of the two needs is true. Unlocked events need nothing; locked ones need the
    // test tracks under the new lessons, or else a level. So the level label and the locked panel
    // appear together, and never beside the test tracks panel.
    bool isUnlocked = m_eventModeManager->HasUnlockedEvents();
    bool needsTestTracks = !isUnlocked && IsNewFtueInUse();
    bool needsLevel = !isUnlocked && !needsTestTracks;
    if (m_eventsRedDot) {
        m_eventsRedDot->SetActiveStatus(isUnlocked);
    }
    LoadEventsImage(isUnlocked);
    UIUtils::SetButtonInteractable(m_eventsButton, true);  // locked, it says what opens the events
    UIUtils::SetText(m_eventsRQLabel, m_defaultPlayerUserProfile->DefaultUserProfile().EventsUnlockRQ());
    UIUtils::SetGameObjectActive(m_eventsRQLabel, needsLevel);
    UIUtils::SetGameObjectActive(m_completeTestTracksPanel, needsTestTracks);
    UIUtils::SetGameObjectActive(m_eventsLockedPanel, needsLevel);
}

void UIHomeScreen::LoadEventsImage(bool hasUnlockedEvents) {
    // Without the unlocked picture neither of the pair is touched, so the locked one keeps
    // whatever state it had.
    if (!m_eventsImage) {
        return;
    }
    UIUtils::SetGameObjectActive(m_eventsImage, hasUnlockedEvents);
    UIUtils::SetGameObjectActive(m_eventsImageLocked, !hasUnlockedEvents);
    // Only the picture that is active gets set up. The other is switched off and needs no loading,
    // which HasPrewarmed relies on.
    const Ref<UILoadedImage>& shown = hasUnlockedEvents ? m_eventsImage : m_eventsImageLocked;
    if (shown) {
        shown->Setup(hasUnlockedEvents ? m_eventsUnlockedImageName : m_eventsLockedImageName, ScreenImageFlags::Home,
                     true);
    }
}

void UIHomeScreen::SetupLadderButton() {
    int unlockLevel = m_defaultPlayerUserProfile->DefaultUserProfile().LadderUnlockRQ();
    // The level that unlocks the ladder is itself enough: with a requirement of 5, level 4 is
    // locked and level 5 is open. OnChallengesClicked makes the same comparison and must stay in
    // step with this one.
    bool isLocked = m_playerLevelVariable->Value() < unlockLevel;
    UIUtils::SetText(m_challengesRQLabel, unlockLevel);
    if (m_challengesButton) {
        m_challengesButton->Setup(true);
        m_challengesButton->SetLockPanel(isLocked);
    }
    if (m_challengesRedDot) {
        m_challengesRedDot->SetActiveStatus(!isLocked);
    }
}

void UIHomeScreen::OnRedDotReady(IRedDot& data) {
    // Keeps hold of the sender's object rather than its number, so that each update can ask it for
    // the current value. The object therefore has to live as long as this screen reads from it.
    m_challengesRedDotData = &data;
    SetupLadderButton();
}

void UIHomeScreen::OnNetworkChanged(EnumValue code) {
    // One handler serves both network events: the comparison is true for Network_Available and
    // false for Network_Unavailable.
    UIUtils::SetButtonInteractable(m_eventsButton, code == GameEventCode::Network_Available);
}

void UIHomeScreen::UpdateCallback() {
    ScreenBase::UpdateCallback();
    if (m_challengesRedDotData && m_challengesRedDot) {
        m_challengesRedDot->SetValue(m_challengesRedDotData->GetRedDotValue());
    }
    if (m_eventsRedDot && m_eventModeManager->HasUnlockedEvents()) {
        m_eventsRedDot->SetValue(m_eventModeManager->NumberPlayableEvents());
    }
    // This dot is a plain yes or no: 1 while a gift could be offered, otherwise 0. It asks the
    // same question as the popup and the tap, so a dot with 1 means that a tap allowed by the
    // tutorial opens the claim.
    if (m_dailyRewardDot) {
        m_dailyRewardDot->SetValue(CanDisplayDailyRewardPopup() ? 1 : 0);
    }
}

bool UIHomeScreen::TakesTap(HapticFeedback feedback) const {
    if (!m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch)) {
        return false;
    }
    Haptics::Play(feedback);
    return true;
}

void UIHomeScreen::OnCampaignMatchClicked() {
    if (TakesTap(HapticFeedback::LightImpact)) {
        Route(GameEventCode::SinglePlayerMode_RequestShowModeSelectScreen);
    }
}

void UIHomeScreen::OnEventsMatchClicked() {
    // The lock is tested before TakesTap, so a locked button explains itself even while the
    // tutorial still holds back other taps, and it does so without haptic feedback.
    if (!m_eventModeManager->HasUnlockedEvents()) {
        int unlockLevel = m_defaultPlayerUserProfile->DefaultUserProfile().EventsUnlockRQ();
        m_screenManager->ShowMessage(IsNewFtueInUse()
                                         ? Localisation::Localise("HOME_EVENTS_LOCKED_SCHOOL")
                                         : Localisation::LocaliseFormat("HOME_EVENTS_LOCKED", unlockLevel));
    } else if (TakesTap(HapticFeedback::LightImpact)) {
        Route(GameEventCode::MultiPlayerMode_RequestShowModeSelectScreen);
    }
}

void UIHomeScreen::OnChallengesClicked() {
    int unlockLevel = m_defaultPlayerUserProfile->DefaultUserProfile().LadderUnlockRQ();
    if (m_playerLevelVariable->Value() < unlockLevel) {
        m_screenManager->ShowMessage(Localisation::LocaliseFormat("HOME_CHALLENGES_LOCKED", unlockLevel));
    } else if (TakesTap(HapticFeedback::LightImpact)) {
        Route(GameEventCode::GameMode_RequestEnterGameMode, Assets::Get<GameModeEnum>("LadderMode"));
    }
}

void UIHomeScreen::OnCollectionClicked() {
    if (TakesTap(HapticFeedback::LightImpact)) {
        m_screenManager->Show<UIPickManufacturerScreen>();
    }
}

/// If there is a gift that the player hasn't claimed yet, it is offered first. The calendar opens after the claim.
void UIHomeScreen::OnDailyRewardsClicked() {
    if (!TakesTap(HapticFeedback::SelectionChange)) {
        return;
    }
    if (CanDisplayDailyRewardPopup()) {
        m_screenManager->OpenPopup(k_DailyRewardClaimPopupName, m_dailyRewardService->CurrentReward());
    } else {
        Route(UIEventCode::BottomBar_DailyRewardsClicked);
    }
}

// ---- While a popup is open, the back button of the top bar closes it

void UIHomeScreen::OnScreenWillTransitionIn(ScreenBase& screen) {
    if (screen.As<PopupBase>()) {
        Route(UIEventCode::TopBar_ShowOptionsButton, false);
        Route(UIEventCode::TopBar_ShowBackButton, true);
    }
}

void UIHomeScreen::OnScreenHasTransitionedOut(ScreenBase& screen) {
    // When several popups are open, the end of one isn't enough. The options button returns only
    // when none is left, since the back button is still needed to close the others.
    if (screen.As<PopupBase>() && m_screenManager->NumPopupsOpen() == 0) {
        Route(UIEventCode::TopBar_ShowOptionsButton, true);
        Route(UIEventCode::TopBar_ShowBackButton, false);
    }
}

// ---- Lessons

bool UIHomeScreen::IsNewFtueInUse() const {
    // The manager is tested before it is called, because it may be missing. In that case the old
    // lessons apply.
    return FeatureSetManager::NewFTUE() && m_ftueManager && m_ftueManager->IsUsingNewFtue();
}

/// If the first lesson was interrupted, it starts again. For players who have cards already it counts as completed.
void UIHomeScreen::DoTutorialSafetyChecks() {
    const ITutorialManager& stories = *m_tutorialManager;
    // Cards are taken as proof that the first lesson was played, but not during a migration or
    // under the new lessons. In those cases, or without cards, the most that happens is that
    // FirstHand begins, and only after FirstMatch is completed and while FirstHand has no state
    // yet.
    if (m_playerDeckService->KeptCards().empty() || FeatureSetManager::NewToOldFTUEMigration() || IsNewFtueInUse()) {
        if (stories.IsStoryCompleted(TutorialStory::FirstMatch) && stories.IsStoryNone(TutorialStory::FirstHand)) {
            Route(UIEventCode::Tutorial_StartStoryMandatory, TutorialStory::FirstHand);
        }
        return;
    }
    // From here on the player has cards. Only a FirstHand that was left halfway needs repair;
    // otherwise the refresh changes nothing.
    if (!stories.IsStoryStarted(TutorialStory::FirstHand)) {
        return;
    }
    Route(UIEventCode::Tutorial_CompleteStory, TutorialStory::FirstHand);
    if (stories.IsStoryStarted(TutorialStory::FirstMatch)) {
        Route(UIEventCode::Tutorial_CompleteStory, TutorialStory::FirstMatch);
    }
    // FirstLocation follows last, after the stories before it have been closed, and only if it has
    // no state yet. A player who is already in it or past it isn't sent back.
    if (stories.IsStoryNone(TutorialStory::FirstLocation)) {
        Route(UIEventCode::Tutorial_StartStoryMandatory, TutorialStory::FirstLocation);
    }
}

// ---- What waits for the player

bool UIHomeScreen::CanDisplayPopups() const {
    if (!m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch)) {
        return false;
    }
    // Without a lesson manager the completed story is enough. With one, the lesson that unlocks
    // the daily rewards must be complete too, and no two-part lesson may be left half done.
    return !m_ftueManager ||
           (m_ftueManager->IsTutorialFlagLessonComplete(IFtueManager::LessonIdUnlockingDailyRewards) &&
            FtueUtils::AreStartedTwoPartLessonsComplete(*m_ftueManager));
}

bool UIHomeScreen::CanDisplayDailyRewardPopup() const {
    return CanDisplayPopups() && m_dailyRewardService->IsGiftAvailable();
}

Routine UIHomeScreen::DisplayPopups() {
    if ((m_ftueManager && m_ftueManager->IsLessonInProgress()) || m_screenManager->IsAnyPopupLoadingOrActive()) {
        co_return;  // a lesson that was cut off goes on first
    }
    if (FeatureSetManager::WebshopV2() && CanDisplayPopups() && m_webshopPopupService) {
        // The routine stops here until the webshop is finished. That can take a while, so
        // CanDisplayPopups is asked again for each later step instead of being remembered from the
        // start.
        AWAIT(m_webshopPopupService->DisplayPopups(m_screenManager.Get()));
    }
    // Asked once and kept, so that the report below and the opening of the popup can't disagree.
    // The report goes out in both cases, with WontDisplay when there is no gift to offer.
    bool showsDailyReward = CanDisplayDailyRewardPopup();
    Route(UIEventCode::Interstitials_ReportOptionalPopupStatus,
          PopupStateReport{k_DailyRewardClaimPopupName,
                           showsDailyReward ? PopupState::WaitingToClose : PopupState::WontDisplay});
    if (showsDailyReward) {
        m_screenManager->OpenPopup(k_DailyRewardClaimPopupName, m_dailyRewardService->CurrentReward());
    }
    if (FeatureSetManager::HomeScreenOfferPopups() && CanDisplayPopups() && m_playerOfferService) {
        AWAIT(m_playerOfferService->DisplayHomeScreenPopups(m_screenManager.Get()));
    }
    AWAIT(NextFrame);
}

// ---- Pictures

void UIHomeScreen::DoPrewarm() {
    // Uses the same loading methods as the refresh, so the pictures fetched early are chosen by
    // the same rules as those shown later.
    LoadSinglePlayerImage();
    LoadEventsImage(m_eventModeManager->HasUnlockedEvents());
    SetupLadderButton();
    if (m_offersPanel) {
        m_offersPanel->DoPrewarm();
    }
}

bool UIHomeScreen::HasPrewarmed() const {
    auto isThere = [](const Ref<UILoadedImage>& image) {
        // An image counts as ready when there is nothing more to wait for: it is missing, switched
        // off, loaded, or has failed. Counting failures keeps one broken picture from holding up
        // the prewarm for good. With events unlocked, for example, the locked picture is inactive
        // and passes at once.
        return !image || !image->Owner().IsActiveSelf() || image->IsImageLoaded() || image->LastImageLoadFailed();
    };
    return isThere(m_singlePlayerModeSelectImage) && isThere(m_eventsImage) && isThere(m_eventsImageLocked) &&
           isThere(m_ladderImage) && (!m_offersPanel || m_offersPanel->HasPrewarmed());
}

}  // namespace gridlane
