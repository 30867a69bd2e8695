/*
 * Refreshes the screens of a festival from the controller passed as the parameter. The base class
 * first brings up the bars; then the derived screen hands itself to the controller's RefreshUI,
 * which can use the public setters for title and backdrop. The areas screen also deals out tile
 * controllers to its fixed tiles.
 */
#include "features/festivals/screens/ui_festival_screens.h"

#include "contracts/ui/ui_event_code.h"

namespace gridlane {

DESCRIBED(UIFestivalScreen)
DESCRIBED(UIFestivalAreasScreen)
DESCRIBED(UIFestivalLevelSelectScreen)

void UIFestivalScreen::OnRefreshContent(const Param& parameter) {
    EfficientScreenBase::OnRefreshContent(parameter);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
}

void UIFestivalScreen::SetTitle(const std::string& title) {
    if (!title.empty()) {
        Route(UIEventCode::TopBar_SetTitle, title);
    }
}

void UIFestivalScreen::SetBackdrop(const std::string& path) {
    m_backdrop->Setup(path, ScreenImageFlags::Panel);
}

void UIFestivalAreasScreen::OnRefreshContent(const Param& parameter) {
    UIFestivalScreen::OnRefreshContent(parameter);
    auto* controller = parameter.As<IUIFestivalAreasScreenController>();
    // Without a controller the bars are still shown, but the tiles stay as they are.
    if (!controller) {
        return;
    }
    controller->RefreshUI(*this);
    const auto& areas = controller->AreaTileControllers();
    // Goes over the tiles rather than the areas, so that spare ones get hidden: with 6 tiles and 4
    // areas, tiles 4 and 5 are switched off.
    for (size_t slot = 0; slot < m_areaTiles.size(); ++slot) {
        m_areaTiles[slot]->Owner().SetActive(slot < areas.size());
        if (slot < areas.size()) {
            m_areaTiles[slot]->AcceptController(*areas[slot]);
        }
    }
    // The controller must supply a boss, as the pointer is dereferenced right away. The hint shows
    // only while the boss is closed.
    std::shared_ptr<IUIFestivalAreaBossTileController> boss = controller->BossTileController();
    m_bossTile->AcceptController(*boss);
    m_wayToBossHint->SetActive(!boss->IsOpen());
}

void UIFestivalLevelSelectScreen::OnRefreshContent(const Param& parameter) {
    UIFestivalScreen::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIFestivalLevelSelectScreenController>()) {
        controller->RefreshUI(*this);
    }
}

}  // namespace gridlane
