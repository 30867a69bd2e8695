// The animations on the result of a race: the scores, the star bar, and the two labels that ask for a tap.
#include "engine/program/clock.h"
#include "features/match_flow/rounds/ui_star_bar.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"
#include "foundation/maths/curve_utils.h"
#include "foundation/text/local_text.h"
#include "match/engine/match_resolver.h"
#include "match/results/challenge_result.h"
#include "platform/audio/play_sound.h"

namespace gridlane {

namespace {

// These times drive the label that asks for a tap. The fade-out time is for a full fade from 1 to
// 0, so a label that is only partly visible is gone sooner.
constexpr double kTapToContinueFadeInDelay = 0.2;  // seconds
constexpr double kTapToContinueFadeInDuration = 1;
constexpr double kTapToContinueFadeOutDuration = 0.5;

}  // namespace

void UIChallengeResultsScreen::DoAnimateScores(const ChallengeResult& result, const MatchResolver& score) {
    // Each result other than Car2 passes false here, so the player's label is then the one that
    // counts.
    DoAnimateMainGain(result.Car1Score(), result.Car2Score(), result.m_winner == ChallengeWinner::Car2,
                      score.PlayerGain(), score.OpponentGain());
    DoAnimateIndividualScores(score.PreviousPlayerScore(), score.PlayerScore(), score.PreviousOpponentScore(),
                              score.OpponentScore(), result.m_winner == ChallengeWinner::Car1);
}

// One label at most counts down, as the other is hidden before the routine starts. With scores of
// 850 and 790 and no opponent win, the player's label starts from 60.
void UIChallengeResultsScreen::DoAnimateMainGain(int playerScore, int opponentScore, bool didOpponentWin,
                                                 int playerGain, int opponentGain) {
    (didOpponentWin ? m_playerDeduction : m_opponentDeduction)->Owner().SetActive(false);
    StartRoutine(didOpponentWin ? CountDown(m_opponentDeduction, opponentScore - playerScore, opponentGain)
                                : CountDown(m_playerDeduction, playerScore - opponentScore, playerGain));
}

void UIChallengeResultsScreen::DoAnimateIndividualScores(int previousPlayerScore, int playerScore,
                                                         int previousOpponentScore, int opponentScore,
                                                         bool didPlayerWin) {
    StartRoutine(didPlayerWin ? CountUp(m_playerScore, previousPlayerScore, playerScore)
                              : CountUp(m_opponentScore, previousOpponentScore, opponentScore));
}

void UIChallengeResultsScreen::DoAnimateStars(const StarBarMove& move, bool didPlayerWin,
                                              const StarPoints& starPoints) {
    if (starPoints) {
        m_starBar->Animate(move, didPlayerWin, *starPoints);
    }
}

Routine UIChallengeResultsScreen::CountDown(Ref<Label> label, int from, int points) {
    label->Owner().SetActive(true);
    // The margin in `from` sets the first figure, while `points` sets how long the count lasts.
    // With 30 and 50 the label reaches 0 after 30 points and stays there until 50 have been
    // counted.
    for (double start = Clock::GameTime(); !m_animatingScoresAndStarBarSkipped && PointsCountedSince(start) < points;) {
        label->SetText(LocalText::Number(std::max(from - PointsCountedSince(start), 0)));
        AWAIT(NextFrame);
    }
    label->Owner().SetActive(false);
}

Routine UIChallengeResultsScreen::CountUp(Ref<Label> label, int from, int to) {
    if (from < to) {
        PlaySound(SoundClipName::PointAddRemove);
    }
    for (double start = Clock::GameTime();
         !m_animatingScoresAndStarBarSkipped && from + PointsCountedSince(start) < to;) {
        label->SetText(LocalText::Number(from + PointsCountedSince(start)));
        AWAIT(NextFrame);
    }
    // The loop shows only figures below `to`, and a tap can end it early, so the exact total is
    // written here in both cases.
    label->SetText(LocalText::Number(to));
}

Routine UIChallengeResultsScreen::FadeInTapToContinue() {
    AWAIT(Seconds(kTapToContinueFadeInDelay));
    // The clock starts after the delay, so the fade begins at 0. The clamp in SetTapToContinueFade
    // makes the value exactly 1 at the end, which ends the loop.
    for (double start = Clock::RealTime(); m_tapToContinueNormalisedFadeTime < 1;) {
        AWAIT(NextFrame);
        SetTapToContinueFade(static_cast<float>((Clock::RealTime() - start) / kTapToContinueFadeInDuration));
    }
}

Routine UIChallengeResultsScreen::FadeOutTapToContinue() {
    // Starts from the present level, so a fade-in that was cut short does not jump. From 0.4 it
    // takes 0.2 seconds.
    const float from = m_tapToContinueNormalisedFadeTime;
    for (double start = Clock::RealTime(); m_tapToContinueNormalisedFadeTime > 0;) {
        AWAIT(NextFrame);
        SetTapToContinueFade(from - static_cast<float>((Clock::RealTime() - start) / kTapToContinueFadeOutDuration));
    }
}

void UIChallengeResultsScreen::SetTapToContinueFade(float fade) {
    m_tapToContinueNormalisedFadeTime = std::clamp(fade, 0.f, 1.f);
    m_tapToContinueLabel->SetAlpha(CurveUtils::SineInOut(m_tapToContinueNormalisedFadeTime));
    m_tapToContinueLabel->Owner().SetActive(fade > 0);
}

Routine UIChallengeResultsScreen::PulseAdviceLabel() {
    while (true) {
        // The sine spends more than half of each turn below 0.3, so the label rests at that level
        // between pulses. The loop has no end and runs until its routine is stopped.
        m_adviceButtonLabel->SetAlpha(std::max(static_cast<float>(std::sin(3.5 * Clock::GameTime())), 0.3f));
        AWAIT(NextFrame);
    }
}

}  // namespace gridlane
