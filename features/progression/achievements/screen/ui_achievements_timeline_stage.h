// One level of a track: its prizes, shown above the part of the bar that leads to them.
#pragma once

#include "engine/ui/canvas_group.h"
#include "features/prizes/ui_prize_display.h"
#include "features/progression/achievements/tracks/achievements_track_type.h"
#include "match/prizes/prize_utils.h"

namespace gridlane {

class UIAchievementsTimelineStage : public UIElement {
    DESCRIBE(UIAchievementsTimelineStage, UIElement, m_stateProperties, m_prizeCanvasGroup, m_unclaimedPointsAmount,
             m_claimedPointsAmount, m_canClaimMark, m_claimedMark, m_finalPrizeContent, m_box, m_boxHeight,
             m_finalBoxHeight, m_prizeDisplays, OnButtonClick)
public:
    NAMED_ENUM_IN_CLASS(StageState, int, Active, ActiveClaimed, ActiveCanClaim)

    struct StageStateProperties {
        StageState State = StageState::Active;
        float Alpha = 1;  // the opacity of the prizes
        MEMBERS(StageStateProperties, State, Alpha)
    };

    void SetState(StageState state);
    void SetPointsAmount(AchievementsTrackType trackType, int amount);
    /// Shows the first four prizes; there is no room for more.
    void SetPrizeDisplays(const EventPrizes& prizes);
    /// The last stage of a track is larger.
    void SetIsFinalPrize(bool isFinal);
    void SetButtonAction(std::function<void()> action) { m_onButtonClickAction = std::move(action); }

protected:
    void AwakeCallback() override;

private:
    void OnButtonClick();

    std::vector<StageStateProperties> m_stateProperties;
    Ref<CanvasGroup> m_prizeCanvasGroup;
    Ref<Label> m_unclaimedPointsAmount, m_claimedPointsAmount;
    Ref<SceneObject> m_canClaimMark, m_claimedMark, m_finalPrizeContent;
    Ref<RectTransform> m_box;  // around the prizes
    float m_boxHeight = 0, m_finalBoxHeight = 0;
    std::vector<Ref<UIPrizeDisplay>> m_prizeDisplays;
    std::function<void()> m_onButtonClickAction;
};

}  // namespace gridlane
