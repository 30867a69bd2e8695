/*
 * Offers the quick matches named in the player's history and takes the chosen one to the choice of
 * a deck. A refresh drops the old selection and fills the buttons. From the transition in, the
 * screen listens for a tapped tile, selects its match in the engine and opens the deck screen.
 */
#include "spare/features/ui_pick_quick_match_screen.h"

#include "contracts/match/i_match_engine.h"
#include "contracts/race_view/track_camera_mode.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/ui_event_code.h"
#include "features/events/list/ui_pick_event_match_screen.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/match_list.h"
#include "player/progress/player_match_history.h"

namespace gridlane {

DESCRIBED(UIPickQuickMatchScreen)

void UIPickQuickMatchScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    // Otherwise a match chosen earlier would stay selected while the player is still choosing.
    m_matchEngine->SelectNothing();
    SetupButtons(m_history->QuickMatchGuids());
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
    Route(UIEventCode::BackgroundVFX_Play);
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::UIBackground);
    // If there is no such screen, the previous one stays as it was.
    if (Ref<ScreenBase> events = m_screenManager->Get<UIPickEventMatchScreen>()) {
        m_prevScreen = events;
    }
}

void UIPickQuickMatchScreen::SetupButtons(const std::vector<GUID>& matches) {
    // The smallest of the three numbers keeps every index valid: 3 matches and 2 buttons set up 2.
    // Buttons beyond it are left unchanged.
    size_t count =
        std::min({matches.size(), m_quickMatchButtons.size(), size_t{MatchData::kNumQuickMatchDifficultyLevels}});
    for (size_t difficulty = 0; difficulty < count; ++difficulty) {
        // The position stands for the difficulty, so the matches and the buttons must be in the
        // same order. A match that isn't found is logged, and the others are still set up.
        if (const MatchData* match = DesignTable<MatchList>()->GetEntryByGuid(matches[difficulty])) {
            m_quickMatchButtons[difficulty]->Setup(*match);
        } else {
            DebugUtils::LogError(this, "UIPickQuickMatchScreen:OnRefreshContent - " +
                                           ToText(static_cast<MatchData::MatchTypeEnum>(difficulty)) +
                                           " has not been received from the server!");
        }
    }
}

void UIPickQuickMatchScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::Match_Selected}, &UIPickQuickMatchScreen::OnMatchSelected);
}

void UIPickQuickMatchScreen::OnMatchSelected(const Param& parameter) {
    // A tile that has been given only a picture has no match, and tapping it does nothing.
    const auto* tile = parameter.As<UIQuickMatch>();
    if (!tile) {
        DebugUtils::LogError(this, "UIPickQuickMatchScreen:OnMatchSelected expected to receive a UIQuickMatch!");
    } else if (tile->MatchData()) {
        // Selected first, because the deck screen is told only the mode and not the match.
        m_matchEngine->SetSelectedMatch(tile->MatchData());
        m_screenManager->Show<UIPickPlayerDeckScreen>(PickPlayerDeckMode::PickingForMatch);
    }
}

}  // namespace gridlane
