// The bar with the player's hand: five slots, the rating and its limit, and the button that goes on with it.
#pragma once

#include <optional>
#include <string_view>

#include "contracts/ui/hand_mode.h"
#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/view/look.h"
#include "features/home/bars/ui_bottom_bar.h"
#include "foundation/injectable.h"

namespace gridlane {

class ChallengeData;
class IMatchEngine;
class IPlayerLevelService;
class IScreenManager;
class ITutorialManager;
class UICardStatHighlighter;
class UIHand;

/// Its object is "BottomBarPlayerHand". While the player picks a hand, it reads that of the match engine in every
/// frame. While they set the cards for the races, a legend of the important figures replaces the rating and the button
/// ("Mid" in its animation).
class UIBottomBarPlayerHand : public UIBottomBar, public IInjectable {
    DESCRIBE(UIBottomBarPlayerHand, UIBottomBar, m_hand, m_handCardKey, m_handRatingTitle, m_handLevelLabel,
             m_handLevelLabel2, m_handNextButton, m_handNextButtonAnimator, m_incompleteHandLabel,
             m_handRQProgressBarFill, m_allCarsFilterDisableMaskObject, m_validHandColourTint, m_invalidHandColourTint,
             m_progressBarLerpFactor, m_screenManager, m_tutorialManager, m_matchEngine, m_playerLevelService,
             OnNextClicked, OnTransitionedToMid)

public:
    static constexpr std::string_view kTransitionBack = "BottomBarTransitionBack";
    static constexpr std::string_view kTransitionToMid = "BottomBarTransitionToMid";
    static constexpr std::string_view kTransitionOnMid = "BottomBarTransitionOnMid";
    static constexpr std::string_view kPlayerHandInvalidTrigger = "PlayerHandInvalid";
    static constexpr std::string_view kPlayerHandCompleteTrigger = "PlayerHandComplete";
    static constexpr std::string_view kPlayerHandIncompleteTrigger = "PlayerHandIncomplete";

    const Ref<UIHand>& CurrentHand() const { return m_hand; }

    /// They choose the animation by the screen on top and ignore the parameter. After the first race of a match the bar
    /// stays hidden.
    void Show(std::string_view = {}) override;
    void Hide(std::string_view = {}) override;

    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;

protected:
    void UpdateCallback() override;

private:
    void OnNextClicked();
    void OnTransitionedToMid();
    void OnHandSetMode(HandMode mode);
    void OnHandUpdateStatHighlights(ChallengeData& race);
    void OnShowHandLevel(bool show);
    void OnShowHandNextButton(bool show);
    void OnSwitchCars(EnumValue code, const Param& parameter);

    /// The button may spend a ticket, and comes up where "Play" was a moment ago: a second tap on that isn't meant for
    /// it. It can't notice by itself that it comes up, because it stays active while the bar is hidden.
    void BeCarefulAnew();
    void BeginPickingForMatch();
    void BeginPickingForChallenge();
    void ShowKey(bool show);
    bool IsOnOpponentSkipScreen() const;

    void UpdateHandSelectionState(bool force);
    bool IsRatingAllowed(int rating, int target) const;
    void SetupHandNextButton(std::string_view trigger);
    void MoveProgressBar(float goal, bool jump);
    void UpdateHandAssistance();

    Ref<UIHand> m_hand;
    Ref<UICardStatHighlighter> m_handCardKey;
    Ref<Label> m_handRatingTitle;
    Ref<Label> m_handLevelLabel;   // the rating of the hand
    Ref<Label> m_handLevelLabel2;  // the limit for the rating
    Ref<Button> m_handNextButton;
    Ref<Animator> m_handNextButtonAnimator;
    Ref<Label> m_incompleteHandLabel;
    Ref<Image> m_handRQProgressBarFill;
    Ref<SceneObject> m_allCarsFilterDisableMaskObject;
    Color m_validHandColourTint = Look::kGood;
    Color m_invalidHandColourTint = Look::kBad;
    float m_progressBarLerpFactor = 0.1f;  // the share of the remaining way that it moves in each frame
    Use<IScreenManager> m_screenManager;
    Use<ITutorialManager> m_tutorialManager;
    Use<IMatchEngine> m_matchEngine;
    Use<IPlayerLevelService> m_playerLevelService;

    HandMode m_handMode = HandMode::None;
    std::string_view m_handNextButtonTrigger;
    std::optional<std::pair<int, int>> m_shownRatingAndTarget;
    bool m_stepInitialHandSelectionState = false;  // it has been updated since it was shown
};

}  // namespace gridlane
