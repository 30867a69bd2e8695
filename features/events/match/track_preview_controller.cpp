/*
 * Opens and closes the track preview, and swaps it with the bottom bar that holds the player's
 * hand. RefreshUI fills the panel and hands it the two callbacks; from then on m_isInTrackPreview
 * tells whether the bar is hidden and has to be brought back.
 */
#include "features/events/match/track_preview_controller.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/ui/hand_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "match/races/challenge_set_list.h"

namespace gridlane {

void TrackPreviewController::RefreshUI(UITrackPreviewPanel& panel) {
    panel.SetForTrackPreview(WhileAlive(this, &TrackPreviewController::Toggle),
                             WhileAlive(this, &TrackPreviewController::Close));
    // Set directly instead of through Close, which would also bring up the bottom bar if a preview
    // was open.
    m_isInTrackPreview = false;
    panel.ToggleTrackPreviewPanel(false);
    panel.SetEventNameTitleText(m_event.m_name);
    // Each set takes the next row, so the panel needs at least as many rows as there are sets.
    for (int row = 0; const ChallengeSetData* set : m_event.PreviewChallengeSets()) {
        panel.Row(row++).Setup(set->Challenges());
    }
}

void TrackPreviewController::Toggle(UITrackPreviewPanel& panel) {
    if (m_isInTrackPreview) {
        Close(panel);
        return;
    }
    m_isInTrackPreview = true;
    Route(UIEventCode::BottomBar_Hide);
    panel.ToggleTrackPreviewPanel(true);
    // Sent on opening only; the way through Close has returned above.
    Route(AnalyticsEventCode::Generic_Event,
          std::make_shared<PreviewTracksetAnalytic>(m_analyticGameModeName, m_event.AnalyticsName()));
}

void TrackPreviewController::Close(UITrackPreviewPanel& panel) {
    panel.ToggleTrackPreviewPanel(false);
    // Only the call that really ends a preview restores the bar. Closing a panel that is already
    // closed leaves the bar and the hand's mode alone.
    if (std::exchange(m_isInTrackPreview, false)) {
        // The bar must be shown in this mode, so that it comes back with the cards that the player has picked.
        Route(UIEventCode::Hand_SetMode, HandMode::PickingForChallenge);
        Route(UIEventCode::BottomBar_Show, "BottomBarPlayerHand");
        Route(UIEventCode::Hand_SetMode, HandMode::PickingForMatch);
        Route(UIEventCode::BottomBar_ShowHandLevel, true);
        Route(UIEventCode::BottomBar_ShowHandNextButton, true);
    }
}

PreviewTracksetAnalytic::PreviewTracksetAnalytic(const std::string& eventType, const std::string& eventName,
                                                 std::optional<int> ladderRung)
    : PlainAnalytic("PreviewTrackSet.Open", {{"EventType", eventType}}) {
    if (!eventName.empty()) {
        Add({{"EventName", eventName}});
    }
    // Tests whether a rung was given, not its value, so rung 0 is sent as "0".
    if (ladderRung) {
        Add({{"LadderRung", std::to_string(*ladderRung)}});
    }
}

}  // namespace gridlane
