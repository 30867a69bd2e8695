// The bar at the top of most screens: the player's picture, level and balances, and the buttons for back, home and
// options.
#pragma once

#include "contracts/home/i_top_bar.h"
#include "contracts/player/currency_event.h"
#include "contracts/ui/hand_mode.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/animation/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "features/home/bars/balance_counter.h"
#include "features/home/bars/experience_bar.h"
#include "features/home/popups/ui_dot_notifications_element.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class IBackButtonService;
class ICurrencyService;
class IFtueManager;
class IMatchEngine;
class ITutorialManager;
class PlayerLevel;
class ScreenBase;
class SocialUser;

/// Screens control it by the TopBar events.
class UITopBar : public UIElement, public ITopBar {
    DESCRIBE(UITopBar, UIElement, m_xpBarFill, m_levelLabel, m_cashLabel, m_goldLabel, m_eloScoreLabel, m_screenTitle,
             m_backButton, m_optionsButton, m_currencyButton, m_helpshiftButton, m_universalHomeButton,
             m_universalHomeButtonDotNotificationElement, m_waysOut, m_profileImage, m_XPLerpSpeed, m_screenManager,
             m_currencyService, m_playerLevelService, m_ftueManager, m_tutorialManager, m_match, m_back,
             OnBackButtonClicked, OnHomeButtonClicked, OnOptionsButtonClicked, OnCurrencyButtonClicked,
             OnHelpShiftButtonClicked)
public:
    static constexpr std::string_view kTransitionOn = "TopBarTransitionOn";
    static constexpr std::string_view kTransitionOff = "TopBarTransitionOff";
    static constexpr Color kPlayerLevelInvalidColour = 0xEF4123_rgb;

    /// The home button doesn't work on the home screen, while the player gets a card, and during a lesson.
    void CheckHomeButtonInteractability();
    void SetTitleLabel(const std::string& title);

    void UnlockUpdateAnimsAt(double gameTime) override { m_updateUnlock = gameTime; }
    glm::vec3 GetDefaultVFXPosition() const override;
    glm::vec3 GetCurrencyPosition() const override;
    glm::vec3 GetGoldPosition() const override;
    glm::vec3 GetLevelPosition() const override;
    /// The end of the filled part of the experience bar.
    glm::vec3 GetXPPosition() const override;

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

protected:
    void AwakeCallback() override;
    void StartCallback() override;
    void UpdateCallback() override;

private:
    static constexpr double kCashSFXDeltaTime = 1.5;  // in seconds, for steps of one; larger steps sound more often
    static constexpr int kCashSFXMaxSpeed = 30;

    // The buttons.
    void OnBackButtonClicked();
    void OnHomeButtonClicked();
    void OnOptionsButtonClicked();
    void OnCurrencyButtonClicked();
    void OnHelpShiftButtonClicked();
    bool CanSetHomeButtonInteractable() const;
    bool MayLeaveLesson() const;

    // Handlers of events.
    void OnShow();
    void OnHide();
    void OnShowButton(EnumValue code, bool show);
    void OnEnableButton(EnumValue code, bool enable);
    Ref<Button> ButtonFor(EnumValue code) const;
    void OnShowBackButton(bool show);
    void OnEloScoreChanged(int score);
    void OnSetTitle(std::string title);
    void OnLockAnimations(bool lock);
    void OnSwitchCars(const Param& title);
    void OnScreenWillTransitionIn(ScreenBase& screen);
    void ShowDefaultPhoto();
    void OnProfilePictureLoaded(std::shared_ptr<SocialUser> user);
    void LoadProfilePhoto();
    void OnBalanceChanged(CurrencyChangeEventData change);

    Routine SwitchOffWhenGone();
    void ShowBalances();
    void CountBalances();
    void SetLevelLabel(int level);
    void OnLevelSet(int level);
    void OnLevelChanged() { m_xpBar.RunToEnd(); }
    void OnHandSetMode(HandMode mode);
    void UpdateLevelLabel();
    void SetXPBarFill(int xp);
    void AnimateXPBar();

    OptionalRef<Image> m_xpBarFill;
    OptionalRef<Label> m_levelLabel;
    OptionalRef<Label> m_cashLabel;
    OptionalRef<Label> m_goldLabel;
    OptionalRef<Label> m_eloScoreLabel;
    OptionalRef<Label> m_screenTitle;
    OptionalRef<Button> m_backButton;
    OptionalRef<Button> m_optionsButton;
    OptionalRef<Button> m_currencyButton;
    OptionalRef<Button> m_helpshiftButton;
    OptionalRef<Button> m_universalHomeButton;
    Ref<CanvasGroup> m_waysOut;  // off while a popup must be answered
    OptionalRef<UIDotNotificationsElement> m_universalHomeButtonDotNotificationElement;
    OptionalRef<Image> m_profileImage;
    float m_XPLerpSpeed = 0.275f;  // in lengths of the bar per second
    Use<IScreenManager> m_screenManager;
    Use<ICurrencyService> m_currencyService;
    Use<PlayerLevel> m_playerLevelService;
    Use<IFtueManager> m_ftueManager;
    Use<ITutorialManager> m_tutorialManager;
    Use<IMatchEngine> m_match;
    Use<IBackButtonService> m_back;

    Ref<Animator> m_animator;
    Ref<Canvas> m_parentCanvas;
    Ref<CanvasInput> m_parentGraphicRaycaster;
    Started m_switchingOff;
    std::shared_ptr<Sprite> m_defaultProfileImageSprite;

    Color m_initialLevelLabelColour;
    HandMode m_handMode = HandMode::None;
    bool m_doUpdateLevelLabel = false;  // true on the screen where the player picks a hand

    BalanceCounter m_cash;
    BalanceCounter m_gold;
    double m_nextCashSFX = 0;  // in unscaled time

    ExperienceBar m_xpBar;

    bool m_hasWayBack = true;
    bool m_isLocked = false;
    double m_updateUnlock = -1;  // the game time at which the lock ends by itself
};

}  // namespace gridlane
