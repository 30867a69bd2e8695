// The result of one race: who has won and why, and what it adds to the match.
#pragma once

#include "contracts/match/i_match_engine.h"
#include "engine/ui/label.h"
#include "features/match_flow/match_screen_controllers.h"
#include "features/match_flow/rounds/ui_challenge_advice_prompt_generator.h"
#include "features/match_flow/star_bar.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/ui_screen_with_track.h"

namespace gridlane {

class HighestScoreMatchResolver;
class ITutorialManager;
class UICard;
class UICarInfoDisplay;
class UIStarBar;

/// A tap anywhere moves on. The two large cards belong to UIChallengeCardPanel, which lies above this screen.
class UIChallengeResultsScreen : public UIScreenWithTrack {
    DESCRIBE(UIChallengeResultsScreen, UIScreenWithTrack, m_carInfos, m_playerCard, m_opponentCard, m_playerScore,
             m_opponentScore, m_playerWinFlags, m_opponentWinFlags, m_playerDeduction, m_opponentDeduction, m_starBar,
             m_starBarRoot, m_resultLabel, m_raceNameLabel, m_skipButtonRoot, m_nextRaceButtonRoot, m_finishButtonRoot,
             m_adviceButtonRoot, m_fbCloudShareButtonRoot, m_adviceButtonLabel, m_tapToContinueLabel, m_winReasonsRoot,
             m_WinReason01, m_WinReason02, m_WinReason03, m_primaryReasonWinColour, m_primaryReasonDrawColor,
             m_tutorialManager, m_matchEngine, OnFullscreenClick, OnSkipButtonClicked, OnAdviceButtonClicked)
public:
    using Card = std::shared_ptr<CardRecord>;

    // ---- Before it comes in
    /// Calls the next five setters with what they need from one result.
    void SetupResult(const ChallengeResult& result);
    void SetupPlayerCard(const Card& card, const ChallengeData& challenge);
    void SetupOpponentCard(const Card& card, const ChallengeData& challenge);
    void SetupResultLabelText(ChallengeWinner winner);
    void SetupAdvicePromptGenerator(const ChallengeData& challenge, const Card& playerCard, const Card& opponentCard,
                                    bool didPlayerWin, bool didPlayerNotFinish);
    void SetupCarInfoDisplays(const ChallengeResult& result, WinCondition winCondition, const Card& playerCard,
                              const Card& opponentCard);
    /// Shows the star bar as it was before this race. It is hidden when the match has no stars, or is scored in another
    /// way and `resolver` is null.
    void SetStarBarsInitialStates(const HighestScoreMatchResolver* resolver, int currentChallengeId,
                                  const StarPoints& starPoints);
    /// Shows an empty star bar.
    void SetStarBarsInitialStates(const StarPoints& starPoints);
    void SetActiveStars(bool isActive);
    void SetWinnerUIElements(ChallengeWinner winner);
    void ResetWinReasons() { SetWinReasons({}); }
    void SetWinReasons(const std::vector<std::string>& reasons);

    // ---- Once it is in
    /// Shows those buttons of the next four that the match allows now.
    void ShowButtons(ChallengeWinner winner);
    void SetActiveSkipButton(bool isActive);
    void SetNextRaceButtonActive(bool isActive);
    void SetActiveFBCloudShareButton(bool isActive);
    /// After a lost race the button pulses to draw attention.
    void SetActiveAdviceButton(bool isActive, bool didOpponentWin);

    // ---- Counting (ui_challenge_results_screen_counting.cpp). A tap makes all of it jump to its end.
    /// Calls the next two functions for the race that was scored last.
    void DoAnimateScores(const ChallengeResult& result, const MatchResolver& score);
    void DoAnimateMainGain(int playerScore, int opponentScore, bool didOpponentWin, int playerGain, int opponentGain);
    void DoAnimateIndividualScores(int previousPlayerScore, int playerScore, int previousOpponentScore,
                                   int opponentScore, bool didPlayerWin);
    void DoAnimateStars(const StarBarMove& move, bool didPlayerWin, const StarPoints& starPoints);

    // ---- Moving on
    void OnFullscreenClick();
    void OnSkipButtonClicked();
    void OnAdviceButtonClicked();
    /// Starts the story that follows the first win over a boss.
    void CheckForBossBeatenTutorialStory(const ISinglePlayerMatchData* matchData) const;

    BackKeyAction OnBackKey() const override { return BackKeyAction::SkipMatch; }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;
    void OnHasTransitionedOut() override;

private:
    void HideButtonsAndFlags();
    Routine MoveOn();
    void SkipMatch();
    void SkipAnimations();
    void OnCardSelected(UICard& face);

    Routine CountDown(Ref<Label> label, int from, int points);
    Routine CountUp(Ref<Label> label, int from, int to);
    Routine FadeInTapToContinue();
    Routine FadeOutTapToContinue();
    void SetTapToContinueFade(float fade);
    Routine PulseAdviceLabel();

    std::vector<Ref<UICarInfoDisplay>> m_carInfos;  // the player's first, then the opponent's
    OptionalRef<UICard> m_playerCard, m_opponentCard;
    Ref<PopupBase> m_cardBacks[2];  // while they are open, the popups with the backs of the two cards
    Ref<Label> m_playerScore, m_opponentScore, m_playerDeduction, m_opponentDeduction;
    std::vector<Ref<SceneObject>> m_playerWinFlags, m_opponentWinFlags;
    Ref<UIStarBar> m_starBar;
    Ref<SceneObject> m_starBarRoot, m_winReasonsRoot;
    Ref<Label> m_resultLabel, m_raceNameLabel, m_adviceButtonLabel, m_tapToContinueLabel;
    OptionalRef<SceneObject> m_skipButtonRoot, m_nextRaceButtonRoot, m_adviceButtonRoot, m_fbCloudShareButtonRoot;
    Ref<SceneObject> m_finishButtonRoot;  // shown after the last race
    Ref<Label> m_WinReason01, m_WinReason02, m_WinReason03;
    Color m_primaryReasonWinColour, m_primaryReasonDrawColor;
    Use<ITutorialManager> m_tutorialManager;
    Use<IMatchEngine> m_matchEngine;

    Use<IUIChallengeResultsScreenControllerV2> m_controller;
    UIChallengeAdvicePromptGenerator m_challengeAdvicePromptGenerator;
    bool m_isFullScreenTouchAllowed = false;
    bool m_animatingScoresAndStarBarSkipped = false;  // set when the player has moved on, which happens only once
    float m_tapToContinueNormalisedFadeTime = 0;
    Started m_tapToContinueFade, m_advicePulse;
};

}  // namespace gridlane
