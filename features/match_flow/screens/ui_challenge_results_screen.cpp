#include "features/match_flow/screens/ui_challenge_results_screen.h"

#include "cards/card_record.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/card_care/information/ui_card_split_screen_info_popup.h"
#include "features/home/popups/yes_no_popup.h"
#include "features/match_flow/rounds/ui_car_info_display.h"
#include "features/match_flow/rounds/ui_star_bar.h"
#include "features/match_flow/screens/ui_race_scenario_intro_screen.h"
#include "features/match_flow/way_out.h"
#include "foundation/text/letter_case.h"
#include "match/campaign/location_list.h"
#include "match/engine/match_resolver.h"
#include "match/races/challenge_data.h"
#include "match/results/challenge_result.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIChallengeResultsScreen)

void UIChallengeResultsScreen::OnRefreshContent(const Param& parameter) {
    UIScreenWithTrack::OnRefreshContent(parameter);
    m_animatingScoresAndStarBarSkipped = false;
    HideButtonsAndFlags();
    SetTapToContinueFade(0);
    SetActiveStars(true);
    ResetWinReasons();
    m_controller = ControllerOf<IUIChallengeResultsScreenControllerV2>(parameter);
    m_controller->RefreshUI(*this);
}

void UIChallengeResultsScreen::OnWillTransitionIn() {
    UIScreenWithTrack::OnWillTransitionIn();
    m_isFullScreenTouchAllowed = false;
    Listen({UIEventCode::Card_Selected}, &UIChallengeResultsScreen::OnCardSelected);
    Listen({UIEventCode::Match_SkipClicked}, &UIChallengeResultsScreen::OnSkipButtonClicked);
}

void UIChallengeResultsScreen::OnHasTransitionedIn() {
    UIScreenWithTrack::OnHasTransitionedIn();
    m_isFullScreenTouchAllowed = true;
    m_controller->OnHasTransitionedIn(*this);
    if (!m_tutorialManager->IsStoryCompleted(TutorialStory::FirstMatch)) {  // later there are buttons that lead on
        m_tapToContinueFade = StartRoutine(FadeInTapToContinue());
    }
}

void UIChallengeResultsScreen::OnWillTransitionOut() {
    UIScreenWithTrack::OnWillTransitionOut();
    m_isFullScreenTouchAllowed = false;
    HideButtonsAndFlags();
    StopRoutine(m_tapToContinueFade);
    m_tapToContinueFade = StartRoutine(FadeOutTapToContinue());
}

void UIChallengeResultsScreen::OnHasTransitionedOut() {
    UIScreenWithTrack::OnHasTransitionedOut();
    StopAllRoutines();
    if (!m_screenManager->TopScreen().As<UIRaceScenarioIntroScreen>()) {
        Route(UIEventCode::ChallengeCardPanel_Hide);
    }
    m_controller = nullptr;
    ResetWinReasons();
}

// ---- What it shows

void UIChallengeResultsScreen::SetupResult(const ChallengeResult& result) {
    const ChallengeData& challenge = *result.ChallengeData();
    const Card& playerCard = result.PlayerCardRecord();
    const Card& opponentCard = result.OpponentCardRecord();
    SetupPlayerCard(playerCard, challenge);
    SetupOpponentCard(opponentCard, challenge);
    SetupResultLabelText(result.m_winner);
    SetupAdvicePromptGenerator(challenge, playerCard, opponentCard, result.m_winner == ChallengeWinner::Car1,
                               result.m_car1Stats.m_DNF);
    SetupCarInfoDisplays(result, challenge.m_winCondition, playerCard, opponentCard);
}

void UIChallengeResultsScreen::SetupPlayerCard(const Card& card, const ChallengeData& challenge) {
    m_raceNameLabel->SetText(ToUpper(challenge.DisplayName()));
    if (m_playerCard) {
        m_playerCard->Setup(card);
    }
}

void UIChallengeResultsScreen::SetupOpponentCard(const Card& card, const ChallengeData&) {
    if (m_opponentCard) {
        m_opponentCard->Setup(card);
    }
}

void UIChallengeResultsScreen::SetupResultLabelText(ChallengeWinner winner) {
    if (winner != ChallengeWinner::None) {
        m_resultLabel->SetText(Localisation::Localise(winner == ChallengeWinner::Car1   ? "CHALLENGE_RESULT_RACE_WON"
                                                      : winner == ChallengeWinner::Car2 ? "CHALLENGE_RESULT_RACE_LOST"
                                                                                        : "CHALLENGE_RESULT_DRAW"));
    }
}

void UIChallengeResultsScreen::SetupAdvicePromptGenerator(const ChallengeData& challenge, const Card& playerCard,
                                                          const Card& opponentCard, bool didPlayerWin,
                                                          bool didPlayerNotFinish) {
    m_challengeAdvicePromptGenerator.GenerateAdvicePrompt(challenge, *playerCard, *opponentCard, didPlayerWin,
                                                          didPlayerNotFinish);
}

void UIChallengeResultsScreen::SetupCarInfoDisplays(const ChallengeResult& result, WinCondition winCondition,
                                                    const Card& playerCard, const Card& opponentCard) {
    if (m_carInfos.size() == 2) {
        m_carInfos[0]->ShowSummary(winCondition, result.m_car1Stats, result.m_car2Stats, *playerCard);
        m_carInfos[1]->ShowSummary(winCondition, result.m_car2Stats, result.m_car1Stats, *opponentCard);
    }
}

void UIChallengeResultsScreen::SetStarBarsInitialStates(const HighestScoreMatchResolver* resolver,
                                                        int currentChallengeId, const StarPoints& starPoints) {
    SetActiveStars(resolver && starPoints);
    if (resolver && starPoints) {
        int lead = currentChallengeId == 0 ? 0 : resolver->PreviousPlayerScore() - resolver->PreviousOpponentScore();
        m_starBar->Show(*starPoints, lead);
    }
}

void UIChallengeResultsScreen::SetStarBarsInitialStates(const StarPoints& starPoints) {
    m_starBar->Show(starPoints.value_or(std::vector<int>()), 0);
}

void UIChallengeResultsScreen::SetActiveStars(bool isActive) {
    m_starBarRoot->SetActive(isActive);
}

void UIChallengeResultsScreen::SetWinnerUIElements(ChallengeWinner winner) {
    for (const Ref<SceneObject>& flag : m_playerWinFlags) {
        flag->SetActive(winner == ChallengeWinner::Car1);
    }
    for (const Ref<SceneObject>& flag : m_opponentWinFlags) {
        flag->SetActive(winner == ChallengeWinner::Car2);
    }
    bool isWon = winner == ChallengeWinner::Car1 || winner == ChallengeWinner::Car2;
    m_WinReason01->SetColor(isWon ? m_primaryReasonWinColour : m_primaryReasonDrawColor);
}

void UIChallengeResultsScreen::SetWinReasons(const std::vector<std::string>& reasons) {
    size_t next = 0;
    for (const Ref<Label>& label : {m_WinReason01, m_WinReason02, m_WinReason03}) {
        label->SetText(next < reasons.size() ? reasons[next] : "");
        label->Owner().Parent()->SetActive(next++ < reasons.size());
    }
    m_winReasonsRoot->SetActive(!reasons.empty());
}

// ---- Buttons

void UIChallengeResultsScreen::ShowButtons(ChallengeWinner winner) {
    if (m_tutorialManager->IsStoryCompleted(TutorialStory::FirstMatch)) {
        bool hasMoreRaces = m_matchEngine->CurrentChallengeID() < m_matchEngine->NumChallenges() - 1;
        SetActiveSkipButton(hasMoreRaces);
        SetNextRaceButtonActive(hasMoreRaces);
        m_finishButtonRoot->SetActive(!hasMoreRaces);
        SetActiveFBCloudShareButton(true);
    }
    SetActiveAdviceButton(winner != ChallengeWinner::Draw, winner == ChallengeWinner::Car2);
}

void UIChallengeResultsScreen::HideButtonsAndFlags() {
    SetActiveSkipButton(false);
    SetNextRaceButtonActive(false);
    m_finishButtonRoot->SetActive(false);
    SetActiveFBCloudShareButton(false);
    SetActiveAdviceButton(false, false);
    for (const auto& flags : {m_playerWinFlags, m_opponentWinFlags}) {
        for (const Ref<SceneObject>& flag : flags) {
            flag->SetActive(false);
        }
    }
}

void UIChallengeResultsScreen::SetActiveSkipButton(bool isActive) {
    UIUtils::SetGameObjectActive(m_skipButtonRoot, isActive);
}

void UIChallengeResultsScreen::SetNextRaceButtonActive(bool isActive) {
    UIUtils::SetGameObjectActive(m_nextRaceButtonRoot, isActive);
}

void UIChallengeResultsScreen::SetActiveFBCloudShareButton(bool isActive) {
    UIUtils::SetGameObjectActive(m_fbCloudShareButtonRoot, isActive);
}

void UIChallengeResultsScreen::SetActiveAdviceButton(bool isActive, bool didOpponentWin) {
    UIUtils::SetGameObjectActive(m_adviceButtonRoot,
                                 isActive && !m_challengeAdvicePromptGenerator.AdviceString().empty());
    StopRoutine(m_advicePulse);
    m_adviceButtonLabel->SetAlpha(1);
    if (isActive && didOpponentWin) {
        m_advicePulse = StartRoutine(PulseAdviceLabel());
    }
}

void UIChallengeResultsScreen::OnAdviceButtonClicked() {
    m_screenManager->ShowMessage(m_challengeAdvicePromptGenerator.AdviceString());
}

void UIChallengeResultsScreen::OnCardSelected(UICard& face) {
    PanelSide side = face.CardRecord() == m_matchEngine->PlayerCardRecord() ? PanelSide::Left : PanelSide::Right;
    if (Ref<PopupBase>& shown = m_cardBacks[static_cast<size_t>(side)]; !shown) {
        m_screenManager->Open<UICardSplitScreenInfoPopup>(
            Param::Of(CardSplitScreenInfo{side, face.CardRecord()}),
            WhileAlive(this, [&shown](UICardSplitScreenInfoPopup& popup) { shown = &popup; }));
    }
}

// ---- Moving on

void UIChallengeResultsScreen::SkipAnimations() {
    m_animatingScoresAndStarBarSkipped = true;
    m_starBar->SkipAnimation();
}

void UIChallengeResultsScreen::OnFullscreenClick() {
    if (m_isFullScreenTouchAllowed && !m_animatingScoresAndStarBarSkipped) {
        SkipAnimations();
        StartRoutine(MoveOn());
    }
}

Routine UIChallengeResultsScreen::MoveOn() {
    AWAIT(EndOfFrame);  // until the counters show their last numbers
    if (!m_matchEngine->CurrentChallengeResult()) {
        LeaveBrokenMatch(*m_screenManager);
        co_return;
    }
    if (m_matchEngine->State() != MatchState::ExitMatch) {
        m_matchEngine->ChangeState(MatchState::NextRound);
    }
    if (m_matchEngine->State() == MatchState::ExitMatch) {
        m_controller->OnDelayedMatchFinishedSwitchScreen(*this);
    } else {
        m_screenManager->Show<UIRaceScenarioIntroScreen>(m_controller->RaceScenarioIntroScreenController());
    }
}

void UIChallengeResultsScreen::OnSkipButtonClicked() {
    if (!m_isFullScreenTouchAllowed || m_animatingScoresAndStarBarSkipped) {
        return;
    }
    if (m_finishButtonRoot->IsActiveSelf()) {  // no race is left to skip
        OnFullscreenClick();
        return;
    }
    PlaySound(SoundClipName::ButtonBack);
    m_isFullScreenTouchAllowed = false;
    auto onAnswer = WhileAlive(this, [this](bool yes) {
        if (yes) {
            SkipMatch();
        }
    });
    m_screenManager->Open<UIYesNoPopup>(
        Localisation::Localise("POPUP_SKIP_MATCH_CONFIRMATION"),
        [onAnswer](UIYesNoPopup& popup) { popup.ClickedResult = onAnswer; },
        WhileAlive(this, [this] { m_isFullScreenTouchAllowed = HasTransitionedIn(); }));
}

void UIChallengeResultsScreen::SkipMatch() {
    SkipAnimations();
    if (m_matchEngine->CurrentChallengeResult()) {
        m_controller->OnSkipMatchPopupYes(*this);
    } else {
        LeaveBrokenMatch(*m_screenManager);
    }
}

void UIChallengeResultsScreen::CheckForBossBeatenTutorialStory(const ISinglePlayerMatchData* matchData) const {
    const LocationData* location = m_matchEngine->SelectedLocation();
    bool isBoss =
        matchData && location && location->NumMatches() > 0 && location->m_matchGuids.back() == matchData->Guid();
    if (!isBoss || m_matchEngine->CurrentMatchResolver()->Winner() != ChallengeWinner::Car1) {
        return;
    }
    TutorialStory story = m_matchEngine->GetBossBeatenTutorialStoryForSelectedLocation();
    if (story != TutorialStory::None && !m_tutorialManager->IsStoryCompleted(story)) {
        Route(UIEventCode::Tutorial_StartStoryConditional, story);
    }
}

}  // namespace gridlane
