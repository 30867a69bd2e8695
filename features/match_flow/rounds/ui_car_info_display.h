// How one car is doing in a race, and how it did in the end: its dial and lights, its time, its points.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "contracts/match/race_types.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace gridlane {

class RaceClock;
struct ChallengeStats;

/// The race screen and the result screen have one for each car. A layout may leave out any of its parts.
class UICarInfoDisplay : public Component {
    DESCRIBE(UICarInfoDisplay, Component, m_scorePanel, m_eventScorePanel, m_speedoPanel, m_speedoLabel, m_speedoImage,
             m_scorePenaltyDisplay, m_brakeLight, m_dnfIndicator, m_tractionLimited, m_finishingTimeLabel,
             m_finishingDeltaLabel, m_finishFlag)
public:
    /// Call it before the start. `isSinglePlayer` chooses between the two panels for the score.
    void Reset(bool isSinglePlayer);
    void HideScorePanels();
    /// Shows the car as it is at the clock's time; `car` is Car1 or Car2.
    void UpdateCarDisplay(const ChallengeResult& result, ChallengeWinner car, const RaceClock& clock);
    /// Shows, after the race, the figure that decides a race of that kind.
    void ShowSummary(WinCondition winCondition, const ChallengeStats& own, const ChallengeStats& other,
                     const CardRecord& card);
    void ShowScore(int points);

private:
    struct Moment;

    void UpdateSpeedo(float metresASecond, const CardRecord& card);
    void ShowBothFailed(const Moment& now);
    void ShowWinner(const Moment& now);
    void ShowLoser(const Moment& now);
    void ShowTime(float seconds);
    void ShowGap(float own, float winner);
    void HideOutcome();
    void ShowInFront(bool isInFront, bool hasWon) const;

    OptionalRef<SceneObject> m_scorePanel, m_eventScorePanel, m_speedoPanel, m_brakeLight, m_dnfIndicator;
    OptionalRef<SceneObject> m_finishFlag;  // says that the dial stays at the speed over the line
    Ref<Label> m_speedoLabel;
    Ref<Image> m_speedoImage;
    OptionalRef<Image> m_tractionLimited;
    OptionalRef<Label> m_scorePenaltyDisplay, m_finishingTimeLabel, m_finishingDeltaLabel;

    int m_lastDNFScore = 0;
};

}  // namespace gridlane
