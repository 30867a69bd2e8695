/*
 * Switches a side panel on and off and sends its requests on as routed events. The subscriptions
 * that OnShow makes last until Hide.
 */
#include "features/clubs/side_panels/ui_clubs_map_side_panel.h"

#include "contracts/ui/ui_event_code.h"
#include "features/clubs/clubs_manager.h"

namespace gridlane {

DESCRIBED(UIClubsMapSidePanel)

void UIClubsMapSidePanel::Show(const Param& parameter) {
    Owner().SetActive(true);
    OnShow(parameter);
}

void UIClubsMapSidePanel::Hide() {
    ClearEventSubscriptions();
    Owner().SetActive(false);
}

void UIClubsMapSidePanel::OnBackButtonClicked() {
    // Hides first, so that this can't undo what a listener to the event shows.
    Hide();
    Route(UIEventCode::ClubEvent_SidePanelBackButtonPressed);
}

void UIClubsMapSidePanel::GoToEvent(const GUID& eventId) const {
    if (std::shared_ptr<ClubEventDetail> detail = m_clubsManager->War().CreateClubEventDetail(eventId)) {
        Route(UIEventCode::ClubEvent_RequestGoToEventDetailsScreen, detail);
    }
}

}  // namespace gridlane
