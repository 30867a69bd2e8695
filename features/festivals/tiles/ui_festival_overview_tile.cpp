/*
 * Lets a controller fill in a festival's tile and sends later taps back to it with a light haptic
 * impact, while a tap before the first Refresh does nothing.
 */
#include "features/festivals/tiles/ui_festival_overview_tile.h"

#include "platform/haptics.h"

namespace gridlane {

DESCRIBED(UIFestivalOverviewTile)

void UIFestivalOverviewTile::Refresh(IUIFestivalOverviewTileController& controller) {
    m_controller = controller;
    controller.RefreshUI(*this);
}

void UIFestivalOverviewTile::OnClicked() {
    if (m_controller) {
        Haptics::Play(HapticFeedback::LightImpact);
        m_controller->OnButtonClicked();
    }
}

void UIFestivalOverviewTile::LoadFestivalImage(const std::string& path) {
    path.empty() ? Clear() : m_festivalImage->Setup(path, ScreenImageFlags::Panel);
}

}  // namespace gridlane
