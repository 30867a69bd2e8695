/*
 * Labels a button with a match and routes the shortcut itself when tapped, so that the receiver
 * can read the match from it. Setup has to come first, because until then the match is null.
 */
#include "features/campaign/ui_match_shortcut.h"

#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "foundation/events/event_router.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"

namespace gridlane {

DESCRIBED(UIMatchShortcut)

void UIMatchShortcut::Setup(const LocationData& location, const gridlane::MatchData& match) {
    m_matchData = &match;
    // Compares addresses, so the match must be the very object in the location's list. The third
    // one is found at offset 2 and gets number 3.
    auto number = std::ranges::find(location.Matches(), &match) - location.Matches().begin() + 1;
    m_nameLabel->SetText(Format("{0} {1}", location.Name(), static_cast<int>(number)));
    m_button->SetInteractable(m_matchHistory->GetMatchState(match) != nullptr);
}

void UIMatchShortcut::OnClicked() {
    Route(UIEventCode::Match_Selected, this);
}

}  // namespace gridlane
