/*
 * Keeps the bar in step with the match engine's hand. A Hand_SetMode event picks one of two
 * layouts. In PickingForMatch, the frame update reads the rating, the target and the number of
 * cards while the bar is visible, and sets the button, the texts and the progress bar from them.
 * In PickingForChallenge that reading rests, and the key gets its race from the current challenge
 * or from highlight events. Show and OnHandSetMode both reset part of the remembered state, so
 * that the next frame update writes the texts afresh.
 */
#include "features/garage/ui_bottom_bar_player_hand.h"

#include "contracts/match/i_match_engine.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/i_opponent_skip_screen.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/animation/animator.h"
#include "engine/ui/careful_button.h"
#include "features/events/match/ui_challenge_card_event_vs_screen.h"
#include "match/engine/hand.h"
#include "match/engine/match_utils.h"
#include "match/ladders/ladder_gl.h"
#include "match/races/challenge_data.h"
#include "platform/haptics.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/ui_card_stat_highlighter.h"
#include "ui/cards/hands/ui_hand.h"
#include "ui/framework/screen_base.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIBottomBarPlayerHand)

// ---- Showing and hiding

void UIBottomBarPlayerHand::Show(std::string_view) {
    // Any ID but 0 ends the call before the base class is asked, and the flag below keeps its
    // value.
    if (m_matchEngine->CurrentChallengeID() != 0) {
        return;
    }
    UIBottomBar::Show(m_screenManager->TopScreen().As<UIChallengeCardEventVSScreen>() ? kTransitionOnMid : "");
    // Makes the next update while picking a forced one: the texts are written even if the numbers
    // are the same, and the progress bar jumps to its place instead of gliding there.
    m_stepInitialHandSelectionState = false;
}

void UIBottomBarPlayerHand::Hide(std::string_view) {
    // The screen on top at the moment of the call decides, so a call before or after a change of
    // screens can choose a different animation.
    bool goesBack = m_screenManager->TopScreen().As<IPickPlayerDeckScreen>() || IsOnOpponentSkipScreen();
    UIBottomBar::Hide(goesBack ? kTransitionBack : "");
}

void UIBottomBarPlayerHand::OnWillTransitionIn() {
    UIBottomBar::OnWillTransitionIn();
    Listen({UIEventCode::Hand_SetMode}, &UIBottomBarPlayerHand::OnHandSetMode);
    Listen({UIEventCode::Hand_UpdateStatHighlights}, &UIBottomBarPlayerHand::OnHandUpdateStatHighlights);
    Listen({UIEventCode::BottomBar_ShowHandLevel}, &UIBottomBarPlayerHand::OnShowHandLevel);
    Listen({UIEventCode::BottomBar_ShowHandNextButton}, &UIBottomBarPlayerHand::OnShowHandNextButton);
    Listen({UIEventCode::CardFilterQuery_SwitchToAllCars, UIEventCode::CardFilterQuery_SwitchToMyCars,
            UIEventCode::AllCarsFilteringBackdrop},
           &UIBottomBarPlayerHand::OnSwitchCars);
    // A dropped card needs this event of its own: if it replaces one of the same rating, say 20
    // for 20, the pair of rating and target stays equal and the frame update leaves the assistance
    // alone.
    Listen({UIEventCode::Card_Dropped}, &UIBottomBarPlayerHand::UpdateHandAssistance);
    Listen({UIEventCode::Screen_HasTransitionedIn}, &UIBottomBarPlayerHand::BeCarefulAnew);
}

void UIBottomBarPlayerHand::OnHasTransitionedIn() {
    UIBottomBar::OnHasTransitionedIn();
    UpdateHandAssistance();
}

void UIBottomBarPlayerHand::OnTransitionedToMid() {
    Route(UIEventCode::BottomBar_CompleteTransitionToMid);
}

// ---- Events

void UIBottomBarPlayerHand::OnHandSetMode(HandMode mode) {
    // An empty pair differs from any real one, so the next frame update writes the texts for the
    // new mode. The progress bar still glides, because that update isn't forced.
    m_shownRatingAndTarget.reset();
    m_handMode = mode;
    if (m_handMode == HandMode::PickingForMatch) {
        BeginPickingForMatch();
    } else if (m_handMode == HandMode::PickingForChallenge) {
        BeginPickingForChallenge();
    }
}

// Swaps the key for the rating and the button. The hand gets as many places as the match takes,
// whereas picking for a challenge uses the largest hand size.
void UIBottomBarPlayerHand::BeginPickingForMatch() {
    if (m_isVisible && m_animator->State() != kTransitionOn) {
        m_animator->Play(kTransitionOn);  // the player comes straight back from setting the cards
    }
    ShowKey(false);
    OnShowHandNextButton(true);
    BeCarefulAnew();
    OnShowHandLevel(true);
    m_hand->Setup(m_handMode, *m_matchEngine->PlayerHand(), MatchHandSize(*m_matchEngine));
}

// After the garage, the lessons or in the first tutorial match, the bar is brought up by the base
// class directly, which passes by the challenge ID check in this class's Show. Otherwise only a
// bar that is fully on moves to the middle, and on the opponent skip screen it stays where it is.
void UIBottomBarPlayerHand::BeginPickingForChallenge() {
    Ref<ScreenBase> top = m_screenManager->TopScreen();
    bool followsGarage = top && top->PrevScreen().As<IPickPlayerDeckScreen>();
    bool followsLessons = top && top->Owner().Name() == "PickFtueMatchScreen";
    if (followsGarage || followsLessons || m_tutorialManager->IsStoryStarted(TutorialStory::FirstMatch)) {
        UIBottomBar::Show(kTransitionToMid);
    } else if (m_isVisible && m_animator->State() == kTransitionOn && !IsOnOpponentSkipScreen()) {
        m_animator->Play(kTransitionOnMid);  // the legend replaces the rating
    }
    ShowKey(!IsOnOpponentSkipScreen());
    m_hand->Setup(m_handMode, *m_matchEngine->PlayerHand(), Hand::k_maxHandSize);
}

// To hide the key, it is also set up with nulls, so it isn't left with the challenge and the hand
// that it was given last.
void UIBottomBarPlayerHand::ShowKey(bool show) {
    m_handCardKey->Owner().SetActive(show);
    m_handCardKey->Setup(show ? m_matchEngine->CurrentChallenge().get() : nullptr, nullptr,
                         show ? m_matchEngine->PlayerHand().Get() : nullptr);
}

// Ignored on the opponent skip screen, since BeginPickingForChallenge has turned the key off
// there.
void UIBottomBarPlayerHand::OnHandUpdateStatHighlights(ChallengeData& race) {
    if (m_handMode == HandMode::PickingForChallenge && !IsOnOpponentSkipScreen()) {
        m_handCardKey->Setup(&race, nullptr, nullptr);
    }
}

bool UIBottomBarPlayerHand::IsOnOpponentSkipScreen() const {
    return m_screenManager->TopScreen().As<IOpponentSkipScreen>() != nullptr;
}

void UIBottomBarPlayerHand::OnShowHandLevel(bool show) {
    UIUtils::SetGameObjectActive(m_handLevelLabel, show);
}

void UIBottomBarPlayerHand::OnShowHandNextButton(bool show) {
    UIUtils::SetGameObjectActive(m_handNextButton, show);
}

// The two switch events are told apart by their code: all cars masks the hand, the player's own
// cars unmask it. The backdrop event carries the wanted state itself, and without one the mask
// stays as it is.
void UIBottomBarPlayerHand::OnSwitchCars(EnumValue code, const Param& parameter) {
    bool isMasked = code == UIEventCode::AllCarsFilteringBackdrop
                        ? parameter.ValueOr(m_allCarsFilterDisableMaskObject->IsActiveSelf())
                        : code == UIEventCode::CardFilterQuery_SwitchToAllCars;
    m_allCarsFilterDisableMaskObject->SetActive(isMasked);
    Owner().Find<CanvasGroup>()->SetInteractable(!isMasked);
}

void UIBottomBarPlayerHand::BeCarefulAnew() {
    CarefulButton::NoteNewMeaning(Owner());
}

void UIBottomBarPlayerHand::OnNextClicked() {
    Haptics::Play(HapticFeedback::LightImpact);
    Route(UIEventCode::BottomBar_NextClicked);
}

// ---- The rating and the button

void UIBottomBarPlayerHand::UpdateCallback() {
    UIBottomBar::UpdateCallback();
    if (m_handMode == HandMode::PickingForMatch && m_isVisible) {
        // The exchange returns false just once after Show, so that one update is forced and the
        // later ones aren't.
        UpdateHandSelectionState(!std::exchange(m_stepInitialHandSelectionState, true));
    }
}

void UIBottomBarPlayerHand::UpdateHandSelectionState(bool force) {
    const Hand& hand = *m_matchEngine->PlayerHand();
    int rating = hand.TotalHandRating();
    int target = MatchUtils::GetVisualTargetRQ(*m_matchEngine, *m_playerLevelService);
    // The rating is judged before the number of cards: a hand over the limit gets the invalid
    // trigger whether it is full or not.
    SetupHandNextButton(!IsRatingAllowed(rating, target)                      ? kPlayerHandInvalidTrigger
                        : hand.NumCardsSet() == MatchHandSize(*m_matchEngine) ? kPlayerHandCompleteTrigger
                                                                              : kPlayerHandIncompleteTrigger);
    // Unlike the button and the progress bar, which are looked at in each update, this part waits
    // for a new pair or a forced update.
    if (force || m_shownRatingAndTarget != std::pair(rating, target)) {
        m_shownRatingAndTarget = {rating, target};
        m_handLevelLabel->SetText(" " + std::to_string(rating));
        m_handLevelLabel2->SetText("/" + std::to_string(target));
        bool isLevelLimit = target == m_playerLevelService->Level();  // the match itself may allow a much higher rating
        m_handRatingTitle->SetText(
            Localisation::Localise(isLevelLimit ? "HAND_RATING_UP_TO_LEVEL" : "HAND_RATING_TITLE"));
        m_handRQProgressBarFill->SetColor(rating > target ? m_invalidHandColourTint : m_validHandColourTint);
        // If the match takes 5 cards, 4 set cards choose the text for one missing card, and any
        // other number chooses the general hint.
        bool lacksOne = hand.NumCardsSet() + 1 == MatchHandSize(*m_matchEngine);
        m_incompleteHandLabel->SetText(
            Localisation::Localise(lacksOne ? "HAND_INCOMPLETE_ONE" : "HAND_INCOMPLETE_HINT"));
        UpdateHandAssistance();
    }
    // A rating of 60 with a target of 80 fills 0.75 of the bar, and 90 fills all of it. The
    // comparison comes first, so 0 of 0 gives 1 without a division by zero.
    MoveProgressBar(rating >= target ? 1 : static_cast<float>(rating) / static_cast<float>(target), force);
}

// A ladder with a comparator of its own replaces the target: the rating must fit its current zone
// and not exceed the player's level. So a rating below the target can still be refused. Without
// such a ladder, a rating equal to the target passes.
bool UIBottomBarPlayerHand::IsRatingAllowed(int rating, int target) const {
    std::shared_ptr<LadderGL> ladder = m_matchEngine->SelectedLadder();
    return ladder && ladder->GetCurrentRQComparitor()
               ? rating <= m_playerLevelService->Level() && ladder->DoesRQSatisfyCurrentZone(rating)
               : rating <= target;
}

/// Only a hand with empty places disables the button. If the rating isn't allowed, the button works, and tells the
/// player why.
void UIBottomBarPlayerHand::SetupHandNextButton(std::string_view trigger) {
    bool isInteractable = trigger != kPlayerHandIncompleteTrigger;
    // This runs in each frame while picking, so without the early return the trigger would be set
    // and the event routed again every time. The second test also catches a button whose state no
    // longer matches its trigger.
    if (trigger == m_handNextButtonTrigger && m_handNextButton->IsInteractableSelf() == isInteractable) {
        return;
    }
    m_handNextButton->SetInteractable(isInteractable);
    // The former trigger is reset so that it can't take effect after the new one. The member is
    // only a view, which stays valid because the caller passes the static constants.
    m_handNextButtonAnimator->ResetTrigger(std::exchange(m_handNextButtonTrigger, trigger));
    m_handNextButtonAnimator->SetTrigger(trigger);
    // The second flag tells whether the rating is allowed. An invalid hand sends true and false, a
    // complete one true and true, an incomplete one false and true.
    Route(UIEventCode::OnHandNextButtonEnable,
          HandNextButtonEnableData{isInteractable, trigger != kPlayerHandInvalidTrigger});
}

void UIBottomBarPlayerHand::MoveProgressBar(float goal, bool jump) {
    RectTransform& fill = m_handRQProgressBarFill->GetRectTransform();
    if (float shown = fill.LocalScale().x; shown != goal) {
        // With a factor of 0.1, a bar at 0.5 with the goal 1 goes to 0.55 and then to 0.595.
        // Closer than 0.01 it is set to the goal, because such steps would otherwise shrink
        // without arriving.
        shown = std::lerp(shown, goal, std::clamp(m_progressBarLerpFactor, 0.f, 1.f));
        fill.SetLocalScale({jump || std::abs(shown - goal) < 0.01f ? goal : shown, 1, 1});
    }
}

// Transitions and dropped cards lead here in any mode, hence the check.
void UIBottomBarPlayerHand::UpdateHandAssistance() {
    if (m_handMode == HandMode::PickingForMatch) {
        m_hand->UpdateHandAssistanceState(m_matchEngine->PlayerHand()->TotalHandRating(),
                                          MatchUtils::GetVisualTargetRQ(*m_matchEngine, *m_playerLevelService),
                                          MatchHandSize(*m_matchEngine));
    }
}

}  // namespace gridlane
