/*
 * Shows one stage: its state, points and prizes, and the action behind its button. SetState reads
 * m_stateProperties by position, so it depends on the sorting done in AwakeCallback. Stages are
 * reused from a pool, which is why the setters also switch off or resize what a former use may
 * have left behind.
 */
#include "features/progression/achievements/screen/ui_achievements_timeline_stage.h"

#include "features/progression/achievements/achievements_utils.h"
#include "features/progression/achievements/screen/state_properties.h"
#include "foundation/text/local_text.h"

namespace gridlane {

DESCRIBED(UIAchievementsTimelineStage)

namespace {

/// A prize's place in fractions of the box. There are two in a row, but a last one that is alone fills its row.
Rect PlaceOfPrize(size_t index, size_t count) {
    // With three prizes, the first two take the upper half side by side, and index 2 is alone: it
    // gets position (0, 0) and size (1, 0.5), the whole lower row. One or two prizes use the full
    // height.
    bool isAlone = index + 1 == count && index % 2 == 0;
    glm::vec2 size(isAlone ? 1 : 0.5f, count > 2 ? 0.5f : 1);
    return {{index % 2 == 0 ? 0 : 0.5f, index < 2 ? 1 - size.y : 0}, size};
}

}  // namespace

void UIAchievementsTimelineStage::AwakeCallback() {
    // The count is the last state plus one, so a state added after ActiveCanClaim has to change
    // this line too.
    SortStateProperties(m_stateProperties, static_cast<int>(StageState::ActiveCanClaim) + 1,
                        "UIAchievementsTimelineStage");
    UIElement::AwakeCallback();
    LocaliseTextComponents();
}

void UIAchievementsTimelineStage::SetState(StageState state) {
    m_canClaimMark->SetActive(state == StageState::ActiveCanClaim);
    m_claimedMark->SetActive(state == StageState::ActiveClaimed);
    m_unclaimedPointsAmount->Owner().SetActive(state == StageState::Active);
    m_claimedPointsAmount->Owner().SetActive(state != StageState::Active);
    m_prizeCanvasGroup->SetAlpha(m_stateProperties[static_cast<size_t>(state)].Alpha);
    m_prizeCanvasGroup->SetBlocksPointer(state != StageState::ActiveCanClaim);  // so that a tap claims them
}

void UIAchievementsTimelineStage::SetPointsAmount(AchievementsTrackType trackType, int amount) {
    std::string text = LocalText::Format("{0}{1}", AchievementsUtils::GetIconRepresentation(trackType), amount);
    // Both labels get the text, so SetState can switch between them later without knowing the
    // amount.
    m_unclaimedPointsAmount->SetText(text);
    m_claimedPointsAmount->SetText(text);
}

void UIAchievementsTimelineStage::SetPrizeDisplays(const EventPrizes& prizes) {
    // The layout follows the number of prizes shown, not the number given: six prizes on four
    // displays are placed as four.
    size_t count = std::min(prizes.size(), m_prizeDisplays.size());
    for (size_t i = 0; i < m_prizeDisplays.size(); ++i) {
        UIPrizeDisplay& display = *m_prizeDisplays[i];
        display.SetActive(i < count);
        if (i >= count) {
            continue;
        }
        Rect place = PlaceOfPrize(i, count);
        display.Owner().GetRect()->SetAnchors(place.min, place.Max());
        if (prizes[i]->IsCurrencyType()) {
            display.SetCurrencyPrize(prizes[i]->Type(), prizes[i]->IntValue(), UICurrencyPrize::Sign::OnNewLine);
        } else {
            display.SetupPrize(*prizes[i]);
        }
    }
}

void UIAchievementsTimelineStage::SetIsFinalPrize(bool isFinal) {
    m_finalPrizeContent->SetActive(isFinal);
    m_box->SetSizeDelta({m_box->SizeDelta().x, isFinal ? m_finalBoxHeight : m_boxHeight});
}

void UIAchievementsTimelineStage::OnButtonClick() {
    // Calls a copy, because the action may itself set another one through SetButtonAction, which
    // would destroy the function while it runs. Without an action a click does nothing.
    if (auto action = m_onButtonClickAction) {
        action();
    }
}

}  // namespace gridlane
