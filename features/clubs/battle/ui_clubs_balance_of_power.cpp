/*
 * Turns the points of two sides into a pointer angle and a coloured dial, with a mark for each
 * score threshold that lies far enough from the middle. Pointer and marks share AngleOf and the
 * same highest threshold, so a mark lies exactly where the pointer stands at that lead. The marks
 * are rebuilt when the event config changes, and SetupUI builds them if there are none yet. The
 * config must be present by then.
 */
#include "features/clubs/battle/ui_clubs_balance_of_power.h"

#include "contracts/game/game_event_code.h"
#include "features/clubs/clubs_manager.h"

namespace gridlane {

DESCRIBED(UIClubsBalanceOfPower)

float UIClubsBalanceOfPower::AngleOf(int leadOfTheRight, int maxThresholdScore) {
    // With a highest threshold of 200, a lead of 50 gives 22.5 degrees, and a lead of 300 stops at
    // 90.
    return maxThresholdScore > 0 ? std::clamp(90.f * leadOfTheRight / maxThresholdScore, -90.f, 90.f) : 0;
}

void UIClubsBalanceOfPower::AwakeCallback() {
    Listen({GameEventCode::ClubEvent_UpdatedClubEventConfig},
           &UIClubsBalanceOfPower::SetupBalanceOfPowerThresholdIndicatorObjects)
        .SetKeep(true);
}

void UIClubsBalanceOfPower::SetupUI(int leftSidePoints, const Color& leftSideColour, int rightSidePoints,
                                    const Color& rightSideColor) {
    if (m_bopThresholdIndicatorObjects.empty()) {  // the rules may have come before this widget was made
        SetupBalanceOfPowerThresholdIndicatorObjects();
    }
    float angle = AngleOf(rightSidePoints - leftSidePoints, GetMaxThresholdScore());
    m_leftCurveRadialImage->SetColor(leftSideColour);
    // The fill is a share of the whole disc. A tie gives 90 / 360 = 0.25, half of the visible
    // upper half; -90 degrees gives 0.5 and 90 gives 0.
    m_leftCurveRadialImage->SetFillAmount((90 - angle) / 360);
    m_rightCurveImage->SetColor(rightSideColor);
    m_balanceTip->SetLocalAngles({0, 0, angle});
}

// Takes the maximum over both sides, so that equal leads move the pointer equally far in either
// direction.
int UIClubsBalanceOfPower::GetMaxThresholdScore() const {
    const ClubEventConfig& config = m_clubsManager->War().Config().value();
    int highest = 0;
    for (const auto* thresholds : {&config.AttackerScoreThresholds, &config.DefenderScoreThresholds}) {
        for (const ScoreThreshold& threshold : *thresholds) {
            highest = std::max(highest, threshold.score);
        }
    }
    return highest;
}

void UIClubsBalanceOfPower::SetupBalanceOfPowerThresholdIndicatorObjects() {
    // The list is emptied as the old marks are destroyed, so repeated updates don't pile up marks.
    for (const Ref<SceneObject>& mark : std::exchange(m_bopThresholdIndicatorObjects, {})) {
        mark->Destroy();
    }
    AddMark(0);
    const ClubEventConfig& config = m_clubsManager->War().Config().value();
    // The attackers' thresholds go to the negative side, where the pointer stands while the left
    // side leads. With a highest score of 200, an attackers' threshold of 100 is marked at -45.
    for (auto [thresholds, side] :
         {std::pair(&config.AttackerScoreThresholds, -1), {&config.DefenderScoreThresholds, 1}}) {
        for (const ScoreThreshold& threshold : *thresholds) {
            // A threshold within one degree of the middle would merge with the mark at 0, so it
            // gets none.
            if (float angle = AngleOf(threshold.score, GetMaxThresholdScore()); angle > 1) {
                AddMark(side * angle);
            }
        }
    }
}

void UIClubsBalanceOfPower::AddMark(float angle) {
    SceneObject& mark = m_thresholdTemplate->Instantiate(m_balanceOfPowerThresholdParent.Get());
    mark.GetTransform().SetLocalAngles({0, 0, angle});
    m_bopThresholdIndicatorObjects.emplace_back(&mark);
}

}  // namespace gridlane
