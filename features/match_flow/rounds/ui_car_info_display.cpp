/*
 * Works out what one car's display shows at a moment of the race, and what it shows afterwards.
 * UpdateCarDisplay wraps the result, both cars' stats and the clock in a Moment, refreshes dial
 * and lights from the car's graphs, then hands over to ShowBothFailed, ShowWinner or ShowLoser.
 * Graphs are read at the clock's playback time, whereas finishes are compared with its race time.
 * Outcome parts that have appeared mostly stay until HideOutcome, so Reset has to come before each
 * race; ShowSummary clears them itself.
 */
#include "features/match_flow/rounds/ui_car_info_display.h"

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "features/match_flow/rounds/race_clock.h"
#include "features/match_flow/rounds/ui_score.h"
#include "match/engine/match.h"
#include "match/races/challenge_data.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICarInfoDisplay)

namespace {

// Does nothing if the layout has no such label. Otherwise it also activates the label, which
// HideOutcome had switched off.
void ShowRaceTime(const Ref<Label>& label, const char* sign, float seconds, bool showMinutes) {
    if (label) {
        label->SetText(sign + RaceTimeText(seconds, showMinutes, label->FontSize()));
        label->Owner().SetActive(true);
    }
}

}  // namespace

// The race as seen from one car at one time. It holds only references, so it mustn't outlive the
// call that builds it.
struct UICarInfoDisplay::Moment {
    const ChallengeResult& result;
    const ChallengeStats& own;
    const ChallengeStats& other;
    const RaceClock& clock;

    // Takes seconds of the race, not of the playback. In a race of 40 seconds played in 20, a
    // finish at 30 is reached when the clock stands at 15.
    bool HasReached(float raceSeconds) const { return clock.RaceTime() >= raceSeconds; }
    bool Wins() const {
        // Tells the cars apart by address, so `own` must refer to the stats inside `result`; a
        // copy would pass for Car2.
        return result.m_winner == (&own == &result.m_car1Stats ? ChallengeWinner::Car1 : ChallengeWinner::Car2);
    }
    /// What the winner has earned so far. It grows until the other car has finished too.
    int Points() const;
    /// By distance or by speed, whichever decides the race.
    bool IsInFront() const;
};

int UICarInfoDisplay::Moment::Points() const {
    if (other.m_DNF) {
        // There is no figure to compare with, so a failed opponent is worth a fixed number of
        // points under any win condition.
        return ChallengeResolver::k_pointsLossForDNF;
    }
    const ChallengeData& challenge = *result.ChallengeData();
    auto score = [&](float winner, float loser) {
        // Only a race to the finish is won by the lower figure, the time.
        bool highestWins = challenge.m_winCondition != WinCondition::FirstToFinish;
        return Game::Match()->CurrentChallengeResolver().CalculateScoreFromStatsDelta(
            challenge, winner, loser, highestWins, result.m_bonusPointMultiplier);
    };
    switch (challenge.m_winCondition) {
        case WinCondition::FirstToFinish:
            // The running clock stands in for the loser's time. With a winner at 18 and the clock
            // at 20 this scores 18 against 20, and it stops changing when the loser is in, because
            // RaceTime ends at the longer time.
            return score(own.m_timeTaken, clock.RaceTime());
        case WinCondition::TopSpeed:
            return score(own.m_highestSpeedReached, other.m_highestSpeedReached);
        case WinCondition::GreatestDistance:
            // Reads the loser's distance at this moment, not its final one; the final speed below
            // is treated likewise.
            return score(own.m_distanceTravelled, clock.GraphsOf(other).GetDistanceAlongTrack(clock.Time()));
        case WinCondition::TopSpeedAcrossFinishLine:
            return score(own.m_finalSpeed, clock.GraphsOf(other).GetSpeedAtTime(clock.Time()));
    }
    return 0;
}

bool UICarInfoDisplay::Moment::IsInFront() const {
    // From here the result decides, not the graphs: a loser that is still driving may be faster at
    // this moment than the winner.
    if (result.HasWinnerFinished(clock.RaceTime()) || clock.IsOver()) {
        return Wins();
    }
    WinCondition condition = result.ChallengeData()->m_winCondition;
    RaceGraphs graphs = clock.GraphsOf(own);
    RaceGraphs others = clock.GraphsOf(other);
    // Strictly greater, so with level cars, as on a standing start, neither is in front.
    return condition == WinCondition::FirstToFinish || condition == WinCondition::GreatestDistance
               ? graphs.GetDistanceAlongTrack(clock.Time()) > others.GetDistanceAlongTrack(clock.Time())
               : graphs.GetSpeedAtTime(clock.Time()) > others.GetSpeedAtTime(clock.Time());
}

void UICarInfoDisplay::Reset(bool isSinglePlayer) {
    UIUtils::SetGameObjectActive(m_scorePanel, isSinglePlayer);
    UIUtils::SetGameObjectActive(m_eventScorePanel, !isSinglePlayer);
    UIUtils::SetGameObjectActive(m_brakeLight, false);
    UIUtils::SetBehaviourActive(m_tractionLimited, false);
    m_speedoLabel->SetText("");
    m_speedoImage->SetFillAmount(0);
    // ShowBothFailed counts up from this value, so a leftover from the last race would show at
    // once.
    m_lastDNFScore = 0;
    HideOutcome();
    ShowInFront(false, false);
}

// Updates both panels, whether shown or not, and passes over one that is left out or has no
// UIScore.
void UICarInfoDisplay::ShowInFront(bool isInFront, bool hasWon) const {
    for (const Ref<SceneObject>& panel : {m_scorePanel, m_eventScorePanel}) {
        if (Ref<UIScore> score = panel ? panel->Find<UIScore>() : nullptr) {
            score->ShowInFront(isInFront, hasWon);
        }
    }
}

void UICarInfoDisplay::HideScorePanels() {
    UIUtils::SetGameObjectActive(m_scorePanel, false);
    UIUtils::SetGameObjectActive(m_eventScorePanel, false);
}

void UICarInfoDisplay::UpdateCarDisplay(const ChallengeResult& result, ChallengeWinner car, const RaceClock& clock) {
    bool isPlayer = car == ChallengeWinner::Car1;
    const Moment now{result, isPlayer ? result.m_car1Stats : result.m_car2Stats,
                     isPlayer ? result.m_car2Stats : result.m_car1Stats, clock};
    RaceGraphs graphs = clock.GraphsOf(now.own);
    UpdateSpeedo(graphs.GetSpeedAtTime(clock.Time()),
                 isPlayer ? *result.PlayerCardRecord() : *result.OpponentCardRecord());
    UIUtils::SetBehaviourActive(m_tractionLimited, graphs.IsTractionLimited(clock.Time()));
    UIUtils::SetGameObjectActive(m_brakeLight, graphs.ShowsBrakeLights(clock.Time()));
    // Being in front can change during the race; having won is shown only once the winner has
    // finished.
    ShowInFront(now.IsInFront(), now.Wins() && result.HasWinnerFinished(clock.RaceTime()));
    UIUtils::SetGameObjectActive(m_finishFlag, !now.own.m_DNF && now.HasReached(now.own.m_timeTaken));
    // Tested before the winner, so that a car that failed along with the other gets neither a time
    // nor a winner's points. If the result names neither car as winner, both go to ShowLoser.
    if (now.own.m_DNF && now.other.m_DNF) {
        ShowBothFailed(now);
    } else if (result.m_winner == car) {
        ShowWinner(now);
    } else {
        ShowLoser(now);
    }
}

void UICarInfoDisplay::ShowBothFailed(const Moment& now) {
    constexpr int kStep = 2;
    constexpr int kMost = ChallengeResolver::k_minScoreDifference;
    // One section that asks for a minimum speed is enough to stop the points from counting up
    // below.
    bool asksForSpeed = std::ranges::any_of(now.result.ChallengeData()->m_challengeSections, [](const auto& section) {
        return section.m_targetSpeedHandler == TargetSpeedHandler::GoFasterThan;
    });
    if (now.HasReached(now.own.m_timeTaken)) {
        UIUtils::SetGameObjectActive(m_dnfIndicator, true);
        // The car's own failure takes away the points that it had gathered while it was still
        // going.
        UIUtils::SetGameObjectActive(m_scorePenaltyDisplay, false);
    } else if (!asksForSpeed && now.own.m_distanceTravelled > now.other.m_distanceTravelled &&
               now.HasReached(now.other.m_DNFTime)) {
        // Each call adds 2 up to the limit, so the label shows 2, 4, 6 and so on, at a pace set by
        // how often the display is updated.
        m_lastDNFScore = std::min(m_lastDNFScore + kStep, kMost);
        ShowScore(m_lastDNFScore);
    }
}

void UICarInfoDisplay::ShowWinner(const Moment& now) {
    if (now.HasReached(now.own.m_timeTaken)) {
        ShowTime(now.own.m_timeTaken);
        // With no points the label is left as it was, rather than showing a zero.
        if (int points = now.Points(); points > 0) {
            ShowScore(points);
        }
    }
}

void UICarInfoDisplay::ShowLoser(const Moment& now) {
    if (now.own.m_DNF) {
        // Set on each update, so the sign is off until the car's time is reached.
        UIUtils::SetGameObjectActive(m_dnfIndicator, now.HasReached(now.own.m_timeTaken));
    } else if (now.own.m_timeTaken < now.other.m_timeTaken) {  // first at the line, but speed decides
        if (now.HasReached(now.own.m_timeTaken)) {
            ShowTime(now.own.m_timeTaken);
        }
    } else if (now.HasReached(now.other.m_timeTaken)) {
        // From the winner's finish on, the loser's time and gap run live. With finishes at 18 and
        // 20, the clock at 19 shows 19 and +1; at the end they stand at 20 and +2.
        ShowTime(now.clock.RaceTime());
        if (!now.other.m_DNF) {
            ShowGap(now.clock.RaceTime(), now.other.m_timeTaken);
        }
    }
}

// Clears the outcome first, as the same display may still show another race. For GreatestDistance
// it then shows nothing, and the dial is hidden too.
void UICarInfoDisplay::ShowSummary(WinCondition winCondition, const ChallengeStats& own, const ChallengeStats& other,
                                   const CardRecord& card) {
    bool isBySpeed = winCondition == WinCondition::TopSpeed || winCondition == WinCondition::TopSpeedAcrossFinishLine;
    HideOutcome();
    UIUtils::SetGameObjectActive(m_speedoPanel, isBySpeed);
    if (isBySpeed) {
        UpdateSpeedo(own.m_finalSpeed, card);
    } else if (winCondition == WinCondition::FirstToFinish && own.m_DNF) {
        UIUtils::SetGameObjectActive(m_dnfIndicator, true);
    } else if (winCondition == WinCondition::FirstToFinish) {
        ShowTime(own.m_timeTaken);
        // The gap goes to the slower car only, and only if the other one finished.
        if (!other.m_DNF && own.m_timeTaken > other.m_timeTaken) {
            ShowGap(own.m_timeTaken, other.m_timeTaken);
        }
    }
}

void UICarInfoDisplay::UpdateSpeedo(float metresASecond, const CardRecord& card) {
    float mph = std::max(metresASecond / kMilesPerHour, 0.f);
    // Cuts off the fraction, so 59.9 reads 59.
    m_speedoLabel->SetText(std::to_string(static_cast<int>(mph)));
    // Half of the top speed fills half the dial, and anything from the top speed up fills it. A
    // top speed of 0 also ends up at 1, without a division.
    m_speedoImage->SetFillAmount(mph < card.TopSpeed() ? mph / card.TopSpeed() : 1);
}

void UICarInfoDisplay::ShowTime(float seconds) {
    constexpr bool kShowMinutes = true;
    ShowRaceTime(m_finishingTimeLabel, "", seconds, kShowMinutes);
}

void UICarInfoDisplay::ShowGap(float own, float winner) {
    float seconds = RaceGap(own, winner);
    // Minutes appear only in a gap of 60 seconds or more, unlike in finishing times, which have
    // them in any case.
    ShowRaceTime(m_finishingDeltaLabel, "+", seconds, seconds >= 60);
}

void UICarInfoDisplay::ShowScore(int points) {
    UIUtils::SetText(m_scorePenaltyDisplay, points);
    UIUtils::SetGameObjectActive(m_scorePenaltyDisplay, true);
}

// Leaves the score panels, the dial and the lights alone; Reset deals with those.
void UICarInfoDisplay::HideOutcome() {
    UIUtils::SetGameObjectActive(m_dnfIndicator, false);
    UIUtils::SetGameObjectActive(m_finishFlag, false);
    for (const Ref<Label>& label : {m_scorePenaltyDisplay, m_finishingTimeLabel, m_finishingDeltaLabel}) {
        UIUtils::SetGameObjectActive(label, false);
    }
}

}  // namespace gridlane
