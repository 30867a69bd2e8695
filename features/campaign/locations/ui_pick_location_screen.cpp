/*
 * Connects the map screen to its controller. A refresh stores the controller and lets it fill the
 * screen; from the transition in, the screen listens for Location_Selected and passes the chosen
 * location on.
 */
#include "features/campaign/locations/ui_pick_location_screen.h"

#include "contracts/ui/ui_event_code.h"
#include "features/campaign/locations/ui_location_grid.h"
#include "foundation/log/debug_utils.h"
#include "match/campaign/location_list.h"

namespace gridlane {

DESCRIBED(UIPickLocationScreen)

bool UIPickLocationScreen::ReadyForTransitionIn() const {
    // Without a controller the grid stays empty, and there is nothing to wait for.
    return !m_controller || m_locationGrid->HasBeenPopulated();
}

void UIPickLocationScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    // A parameter of another type leaves no controller, and selections are then ignored.
    m_controller = parameter.As<IUIPickLocationScreenController>();
    if (m_controller) {
        m_controller->RefreshUI(*this);
    }
}

void UIPickLocationScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::Location_Selected}, &UIPickLocationScreen::OnLocationSelected);
}

void UIPickLocationScreen::OnLocationSelected(const Param& parameter) {
    const auto* tile = parameter.As<UILocation>();
    // The event may carry a tile or the location itself. The error below is only for neither; a
    // tile without location data passes quietly.
    const LocationData* location = tile ? tile->LocationData() : parameter.As<LocationData>();
    if (!tile && !location) {
        DebugUtils::LogError(
            this, "UIPickLocationScreen:OnLocationSelected expected to receive a UILocation or LocationData!");
    } else if (location && m_controller) {
        m_controller->OnLocationSelected(*this, *location);
    }
}

}  // namespace gridlane
