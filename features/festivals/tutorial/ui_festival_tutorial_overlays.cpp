#include "features/festivals/tutorial/ui_festival_tutorial_overlays.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/festivals/festival_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "features/campaign/mode_selection/ui_single_player_mode_select_screen.h"
#include "features/festivals/festival_mode_select_tile_controller.h"
#include "platform/haptics.h"

namespace gridlane {

DESCRIBED(UIFestivalTutorialOverlay)
DESCRIBED(UIHomeScreenFestivalTutorialOverlay)
DESCRIBED(UISinglePlayerSelectScreenFestivalTutorialOverlay)
DESCRIBED(UIFestivalStepsTutorialOverlay)
DESCRIBED(UIFestivalAreaScreenTutorialOverlay)
DESCRIBED(UIFestivalLevelSelectScreenTutorialOverlay)

void UIHomeScreenFestivalTutorialOverlay::OnPlayerClick() {
    Haptics::Play(HapticFeedback::LightImpact);
    Route(GameEventCode::SinglePlayerMode_RequestShowModeSelectScreen);
    SetActive(false);
}

void UISinglePlayerSelectScreenFestivalTutorialOverlay::OnRefreshContent(const Param& parameter) {
    UIFestivalTutorialOverlay::OnRefreshContent(parameter);
    auto grid = m_screenManager->TopScreen()->Owner().FindBelow<UISinglePlayerModeSelectGrid>(Inactive::Include);
    if (!grid) {
        return;
    }
    for (const Ref<UIGridEntry>& entry : grid->GridEntriesUsed()) {
        if (entry->DataObject().As<FestivalModeSelectTileController>()) {
            glm::vec3 middle =
                entry->GetRectTransform().ToWorld() * glm::vec4(entry->GetRectTransform().GetRect().Center(), 0, 1);
            m_highlightPanel->SetPosition(middle);
            m_pointer->SetPosition({middle.x, m_pointer->Position().y, m_pointer->Position().z});
            return;
        }
    }
}

void UISinglePlayerSelectScreenFestivalTutorialOverlay::OnPlayerClick() {
    Haptics::Play(HapticFeedback::LightImpact);
    Route(FestivalEventCode::FTUE_SINGLEPLAYER_MODE_SELECT_SCREEN_CLICKED);
}

void UIFestivalStepsTutorialOverlay::OnEnableCallback() {
    UIFestivalTutorialOverlay::OnEnableCallback();
    Route(AnalyticsEventCode::Generic_Event, m_analyticsEvent);
    m_currentStep = 0;
    OnPlayerClick();
}

void UIFestivalStepsTutorialOverlay::OnPlayerClick() {
    size_t step = m_currentStep++;
    if (step >= m_steps.size()) {
        OnTapBeyondSteps(step - m_steps.size());
        return;
    }
    for (size_t other = 0; other < m_steps.size(); ++other) {
        m_steps[other]->SetActive(other == step);
    }
}

void UIFestivalAreaScreenTutorialOverlay::OnTapBeyondSteps(size_t tap) {
    if (tap == 0) {
        Route(FestivalEventCode::FTUE_FESTIVAL_AREA_SCREEN_CLICKED);
    } else {
        Route(UIEventCode::Tutorial_CompleteStory, TutorialStory::FestivalsOnboarding);
    }
}

void UIFestivalLevelSelectScreenTutorialOverlay::OnTapBeyondSteps(size_t) {
    Route(AnalyticsEventCode::Generic_Event, "Flow.Festivals.End");
    Route(UIEventCode::Tutorial_CompleteStory, TutorialStory::FestivalsOnboarding);
    Route(FestivalEventCode::FTUE_FESTIVAL_COMPLETE);
}

}  // namespace gridlane
