/*
 * Runs the bar at the top of the screen: balances, level, experience, title, photo and the ways
 * back. OnRefreshContent takes the current values from the services, and from OnWillTransitionIn
 * on the bar follows routed events. Changes in balances and experience become targets that
 * UpdateCallback approaches frame by frame, unless a lock from TopBar_LockAnimations pauses it.
 * OnShow and OnHide share the routine handle m_switchingOff, so a bar shown again while it is
 * leaving isn't switched off afterwards. The position getters at the end tell where won prizes fly
 * to.
 */
#include "features/home/bars/ui_top_bar.h"

#include "contracts/game/game_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/ftue_utils.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/currency_event.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/ui/i_back_button_service.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"
#include "features/accounts/social/corvex_social.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "foundation/events/event_router.h"
#include "match/engine/hand.h"
#include "platform/audio/play_sound.h"
#include "platform/haptics.h"
#include "player/player_level.h"
#include "ui/framework/popup_base.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UITopBar)

void UITopBar::AwakeCallback() {
    UIElement::AwakeCallback();
    m_animator = Owner().Find<Animator>();
    m_parentCanvas = Owner().FindAbove<Canvas>(Inactive::Include);
    m_parentGraphicRaycaster = Owner().FindAbove<CanvasInput>(Inactive::Include);
    if (m_levelLabel) {
        // Read before this class colours the label; UpdateLevelLabel goes back to it whenever the
        // level isn't red.
        m_initialLevelLabelColour = m_levelLabel->GetColor();
    }
    if (m_profileImage) {
        m_defaultProfileImageSprite = m_profileImage->GetSprite();
    }
    if (m_universalHomeButtonDotNotificationElement) {
        m_universalHomeButtonDotNotificationElement->SetActiveStatus(false);
    }
    Listen({UIEventCode::Screen_WillTransitionIn}, &UITopBar::OnScreenWillTransitionIn).SetKeep(true);
}

void UITopBar::StartCallback() {
    UIElement::StartCallback();
    ShowBalances();
}

void UITopBar::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    SetTitleLabel("");
    ShowBalances();
    SetLevelLabel(m_playerLevelService->Level());
    UIUtils::SetText(m_eloScoreLabel, m_playerLevelService->EloScore());
    SetXPBarFill(m_playerLevelService->XP());
    LoadProfilePhoto();
    // A refresh sets the bar on its way to being switched off, as OnHide does but without playing
    // the animation; OnShow cancels that. An earlier wait is stopped first, so two waits don't run
    // side by side.
    StopRoutine(m_switchingOff);
    m_switchingOff = StartRoutine(SwitchOffWhenGone());
}

void UITopBar::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    // A lock left over from the last time would keep the balances and the experience bar frozen.
    m_isLocked = false;
    Listen({UIEventCode::TopBar_Show}, &UITopBar::OnShow);
    Listen({UIEventCode::TopBar_Hide}, &UITopBar::OnHide);
    Listen({UIEventCode::TopBar_SetXP, GameEventCode::PlayerLevel_XPChanged}, &UITopBar::SetXPBarFill);
    // A new level shows when the bar has run to its end, so a prize that brings one has reached the bar before.
    Listen({GameEventCode::PlayerLevel_LevelChanged}, &UITopBar::OnLevelChanged);
    Listen({UIEventCode::TopBar_SetLevel, GameEventCode::PlayerLevel_LevelSet}, &UITopBar::OnLevelSet);
    Listen({UIEventCode::Hand_SetMode}, &UITopBar::OnHandSetMode);
    Listen({GameEventCode::PlayerLevel_EloScoreChanged}, &UITopBar::OnEloScoreChanged);
    Listen({UIEventCode::TopBar_SetTitle}, &UITopBar::OnSetTitle);
    Listen({UIEventCode::TopBar_ShowBackButton}, &UITopBar::OnShowBackButton);
    Listen({UIEventCode::TopBar_ShowOptionsButton, UIEventCode::TopBar_ShowHelpShiftButton}, &UITopBar::OnShowButton);
    Listen({UIEventCode::TopBar_EnableBackButton, UIEventCode::TopBar_EnableOptionsButton,
            UIEventCode::TopBar_EnableCurrencyButton, UIEventCode::TopBar_EnableHelpShiftButton},
           &UITopBar::OnEnableButton);
    Listen({UIEventCode::TopBar_LockAnimations}, &UITopBar::OnLockAnimations);
    Listen({UIEventCode::CardFilterQuery_SwitchToAllCars, UIEventCode::CardFilterQuery_SwitchToMyCars},
           &UITopBar::OnSwitchCars);
    Listen({GameEventCode::SaveGameDeleted}, &UITopBar::ShowDefaultPhoto);
    Listen({CurrencyEvent::BalanceChanged}, &UITopBar::OnBalanceChanged);
    // Removed before it is added, because this method runs at each transition in and a second
    // registration would run the handler twice.
    CorvexSocial::ProfilePictureLoaded.Remove(this);
    CorvexSocial::ProfilePictureLoaded.Add(this, &UITopBar::OnProfilePictureLoaded);
    CorvexSocial::NetworkLogOut.Remove(this);
    CorvexSocial::NetworkLogOut.Add(this, &UITopBar::LoadProfilePhoto);
}

// ---- Showing and hiding

void UITopBar::OnShow() {
    m_parentCanvas->SetEnabled(true);
    m_parentGraphicRaycaster->SetEnabled(true);
    // Without this, a pending SwitchOffWhenGone could turn the canvas off again after the bar has
    // been shown.
    StopRoutine(m_switchingOff);
    m_animator->Play(kTransitionOn);
    UIUtils::SetGameObjectActive(m_backButton, true);
    UIUtils::SetButtonInteractable(m_backButton, true);  // the prize board may have disabled it
    UIUtils::SetGameObjectActive(m_currencyButton, true);
    UIUtils::SetGameObjectActive(m_helpshiftButton, true);
    UIUtils::SetGameObjectActive(m_optionsButton, false);
    m_hasWayBack = true;
}

void UITopBar::OnHide() {
    m_animator->Play(kTransitionOff);
    StopRoutine(m_switchingOff);
    m_switchingOff = StartRoutine(SwitchOffWhenGone());
}

Routine UITopBar::SwitchOffWhenGone() {
    // Input goes first, so a bar on its way out takes no clicks, while the canvas stays on until
    // the animation has played to its end.
    m_parentGraphicRaycaster->SetEnabled(false);
    AWAIT(Until([this] { return m_animator->HasFinished(kTransitionOff); }));
    m_parentCanvas->SetEnabled(false);
}

bool UITopBar::CanSetHomeButtonInteractable() const {
    Ref<ScreenBase> top = m_screenManager->TopScreen();
    // A running lesson blocks the way home unless MayLeaveLesson allows it. The award screen and
    // the home screen itself block it in either case.
    return (!FtueUtils::AreAnyFTUELessonsRunning(m_ftueManager.Get(), *m_tutorialManager) || MayLeaveLesson()) &&
           !top.As<UICardAwardScreen>() && !top.As<UIHomeScreen>();
}

/// Some lessons leave the player alone after their first steps. Whoever may go back then may also go home.
bool UITopBar::MayLeaveLesson() const {
    return m_ftueManager && m_ftueManager->IsLessonInProgress() && m_back->IsActive() && !m_screenManager->TopPopup();
}

void UITopBar::CheckHomeButtonInteractability() {
    // m_hasWayBack follows whether the back button is shown, so hiding that button also disables
    // the home button.
    UIUtils::SetButtonInteractable(m_universalHomeButton, m_hasWayBack && CanSetHomeButtonInteractable());
}

// ---- Events

Ref<Button> UITopBar::ButtonFor(EnumValue code) const {
    switch (static_cast<UIEventCode>(code.value)) {
        case UIEventCode::TopBar_EnableBackButton:
            return m_backButton;
        case UIEventCode::TopBar_ShowOptionsButton:
        case UIEventCode::TopBar_EnableOptionsButton:
            return m_optionsButton;
        case UIEventCode::TopBar_EnableCurrencyButton:
            return m_currencyButton;
        // The show and enable codes of the help button end up here; the other codes that
        // OnShowButton and OnEnableButton listen to have their own cases.
        default:
            return m_helpshiftButton;
    }
}

void UITopBar::OnShowButton(EnumValue code, bool show) {
    UIUtils::SetGameObjectActive(ButtonFor(code), show);
}

void UITopBar::OnEnableButton(EnumValue code, bool enable) {
    UIUtils::SetButtonInteractable(ButtonFor(code), enable);
}

void UITopBar::OnShowBackButton(bool show) {
    UIUtils::SetGameObjectActive(m_backButton, show);
    m_hasWayBack = show;
}

void UITopBar::OnEloScoreChanged(int score) {
    UIUtils::SetText(m_eloScoreLabel, score);
}

void UITopBar::OnSetTitle(std::string title) {
    SetTitleLabel(title);
}

void UITopBar::SetTitleLabel(const std::string& title) {
    UIUtils::SetText(m_screenTitle, title);
}

void UITopBar::OnLockAnimations(bool lock) {
    m_isLocked = lock;
    // Otherwise an old unlock time that has already passed would end a new lock on the next frame.
    m_updateUnlock = -1;  // a prize that flew while nothing was locked has set it, too
}

void UITopBar::ShowDefaultPhoto() {
    if (m_profileImage) {
        m_profileImage->SetSprite(m_defaultProfileImageSprite);
        m_profileImage->SetColor({1, 1, 1});
    }
}

void UITopBar::OnProfilePictureLoaded(std::shared_ptr<SocialUser> user) {
    if (user == CorvexSocial::Get()->PlayerUser()) {
        LoadProfilePhoto();
    }
}

void UITopBar::LoadProfilePhoto() {
    Ref<CorvexSocial> social = CorvexSocial::Get();
    bool isKnown = social->IsLoggedIn(ESocialProvider::k_eFacebook) ||
                   social->IsLoggedIn(ESocialProvider::k_eGooglePlayGameServices);
    // Stays null without a login, and may be null with one; both end in the default photo.
    // OnProfilePictureLoaded calls this again when the player's picture has come.
    std::shared_ptr<Texture> picture = isKnown ? social->PlayerUser()->ProfilePicture() : nullptr;
    if (m_profileImage && picture) {
        UIUtils::SetImageSprite(m_profileImage, picture);
        m_profileImage->SetColor({1, 1, 1});
    } else {
        ShowDefaultPhoto();
    }
}

void UITopBar::OnSwitchCars(const Param& title) {
    // The gallery button sends the switch without a title, and then the present title stays.
    if (const auto* text = title.As<std::string>(); text && !text->empty()) {
        SetTitleLabel(*text);
    }
}

void UITopBar::OnScreenWillTransitionIn(ScreenBase& screen) {
    if (!screen.As<PopupBase>()) {  // a popup leaves the hand below as it is
        m_doUpdateLevelLabel = screen.As<IPickPlayerDeckScreen>() != nullptr;
        UpdateLevelLabel();
    }
}

// ---- Every frame

void UITopBar::UpdateCallback() {
    UIElement::UpdateCallback();
    Ref<PopupBase> popup = m_screenManager->TopPopup();
    // With a popup on top, the ways out work unless it ignores the back key. OnBackKey is called
    // here every frame to find out.
    m_waysOut->SetInteractable(!popup || popup->OnBackKey() != BackKeyAction::Ignore);
    CheckHomeButtonInteractability();
    if (m_isLocked) {
        // A value above 0 is the game time after which the lock ends; -1 means that no time is
        // set, so the lock holds until it is lifted elsewhere. Counting resumes on the next frame,
        // since this one returns either way.
        if (m_updateUnlock > 0 && Clock::GameTime() > m_updateUnlock) {
            m_updateUnlock = -1;
            m_isLocked = false;
        }
        return;
    }
    CountBalances();
    AnimateXPBar();
    UpdateLevelLabel();
}

// ---- Balances

void UITopBar::ShowBalances() {
    m_cash.Show(m_cashLabel, m_currencyService->GetBalance(CurrencyType::Cash));
    m_gold.Show(m_goldLabel, m_currencyService->GetBalance(CurrencyType::Gold));
}

void UITopBar::OnBalanceChanged(CurrencyChangeEventData change) {
    if (change.type == CurrencyType::Cash) {
        m_cash.CountTo(m_cashLabel, change.newBalance);
    } else if (change.type == CurrencyType::Gold) {
        m_gold.CountTo(m_goldLabel, change.newBalance);
    }
}

void UITopBar::CountBalances() {
    // Both counters step, because both arguments are evaluated, and the larger gain sets the pace
    // of the sound.
    int gain = std::max(m_cash.Step(m_cashLabel), m_gold.Step(m_goldLabel));
    if (gain > 0 && Clock::UnscaledTime() > m_nextCashSFX) {
        // A gain of 1 waits the whole kCashSFXDeltaTime and a bigger one waits less, but from
        // kCashSFXMaxSpeed upwards the wait shrinks no further. The test above keeps 0 out of the
        // division.
        m_nextCashSFX = Clock::UnscaledTime() + kCashSFXDeltaTime / std::min(gain, kCashSFXMaxSpeed);
        if (m_parentCanvas->IsEnabled()) {  // nobody sees a hidden bar count
            PlaySound(SoundClipName::Currency);
        }
    }
}

// ---- Level and experience

void UITopBar::SetLevelLabel(int level) {
    UIUtils::SetText(m_levelLabel, std::to_string(level) + " ");
}

/// The bar changes also when the new level begins with as much experience as the last one had.
void UITopBar::OnLevelSet(int level) {
    SetLevelLabel(level);
    SetXPBarFill(m_playerLevelService->XP());
}

void UITopBar::OnHandSetMode(HandMode mode) {
    m_handMode = mode;
    UpdateLevelLabel();
}

/// The level is red while the player picks a hand whose rating is too high for it.
void UITopBar::UpdateLevelLabel() {
    bool isPicking = m_doUpdateLevelLabel && m_handMode == HandMode::PickingForMatch;
    // Null outside hand picking or without a match, and a null hand counts as not too high.
    Ref<Hand> hand = isPicking && m_match ? m_match->PlayerHand() : nullptr;
    // A rating of 12 at level 10 is too high, a rating of 10 is not.
    bool isTooHigh = hand && hand->TotalHandRating() > m_playerLevelService->Level();
    UIUtils::SetTextColour(m_levelLabel, isTooHigh ? kPlayerLevelInvalidColour : m_initialLevelLabelColour);
}

void UITopBar::SetXPBarFill(int xp) {
    int xpRequired = m_playerLevelService->XPRequiredToLevelUp();
    // A requirement of 0 or less would spoil the division below, and an image that isn't of the
    // Filled type has no fill to move.
    if (!m_xpBarFill || m_xpBarFill->Type() != ImageType::Filled || xpRequired <= 0) {
        return;
    }
    // 150 of 600 points make a target of 0.25. When FillTo returns true the label goes back to the
    // previous level, and AnimateXPBar puts up the current one when Step returns true.
    if (m_xpBar.FillTo(*m_xpBarFill, static_cast<float>(xp) / static_cast<float>(xpRequired))) {
        SetLevelLabel(m_playerLevelService->PreviousLevel());
    }
}

void UITopBar::AnimateXPBar() {
    if (m_xpBarFill && m_xpBar.Step(*m_xpBarFill, m_XPLerpSpeed * Clock::FrameTime())) {
        SetLevelLabel(m_playerLevelService->Level());
    }
}

// ---- The buttons

void UITopBar::OnBackButtonClicked() {
    Haptics::Play(HapticFeedback::SelectionChange);
    m_back->GoBack();
}

void UITopBar::OnHomeButtonClicked() {
    if (!m_back->MayLeave()) {
        m_back->GoBack();  // takes a prize that is being shown
        return;
    }
    Haptics::Play(HapticFeedback::SelectionChange);
    Route(UIEventCode::GameMode_RequestExit);
    Ref<ScreenBase> top = m_screenManager->TopScreen();
    // Switching back is enough when the home screen comes directly before this one; otherwise it
    // is shown anew.
    if (top && top->PrevScreen().As<UIHomeScreen>()) {
        m_screenManager->SwitchBack();
    } else {
        m_screenManager->Show<UIHomeScreen>();
    }
}

void UITopBar::OnOptionsButtonClicked() {
    Haptics::Play(HapticFeedback::SelectionChange);
    Route(UIEventCode::TopBar_OptionsButtonClicked);
}

void UITopBar::OnCurrencyButtonClicked() {
    Haptics::Play(HapticFeedback::SelectionChange);
    Route(UIEventCode::TopBar_CurrencyButtonClicked);
}

void UITopBar::OnHelpShiftButtonClicked() {
    Route(UIEventCode::TopBar_HelpShiftButtonClicked);
}

// ---- Where won prizes fly to

glm::vec3 UITopBar::GetDefaultVFXPosition() const {
    return m_profileImage->GetTransform().Position();
}

glm::vec3 UITopBar::GetCurrencyPosition() const {
    return m_cashLabel->GetTransform().Position();
}

glm::vec3 UITopBar::GetGoldPosition() const {
    return m_goldLabel->GetTransform().Position();
}

glm::vec3 UITopBar::GetLevelPosition() const {
    return m_levelLabel->GetTransform().Position();
}

glm::vec3 UITopBar::GetXPPosition() const {
    std::array<glm::vec3, 4> corners = m_xpBarFill->GetRectTransform().WorldCorners();
    const glm::vec3& low = corners[0];
    const glm::vec3& high = corners[2];
    // The point at the end of the filled part, halfway up the bar. With x from 100 to 300 and a
    // fill of 0.25 it lies at x 150; y from 20 to 40 gives 30.
    return {low.x + (high.x - low.x) * m_xpBarFill->FillAmount(), (low.y + high.y) / 2,
            m_xpBarFill->GetTransform().Position().z};
}

}  // namespace gridlane
