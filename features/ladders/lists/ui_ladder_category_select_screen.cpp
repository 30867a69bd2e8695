/*
 * Connects the category screen and its tiles to their controllers. The screen lets its controller
 * fill it and then refreshes its base, while a tile refreshes its base first, then stores its
 * controller and is filled by it. Later frames and taps go to the stored controller.
 */
#include "features/ladders/lists/ui_ladder_category_select_screen.h"

#include "features/home/popups/ui_dot_notifications_element.h"
#include "features/ladders/lists/ladder_tile_controllers.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UILadderCategorySelectScreen)
DESCRIBED(UILadderCategorySelectTile)
DESCRIBED(UILadderCategorySelectGrid)
DESCRIBED(UILadderCategorySelectGridEntry)

void UILadderCategorySelectScreen::OnRefreshContent(const Param& parameter) {
    if (auto* controller = parameter.As<IUIScreenController<UILadderCategorySelectScreen>>()) {
        controller->RefreshUI(*this);
    }
    ScreenBase::OnRefreshContent(parameter);
}

void UILadderCategorySelectTile::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    // Share gives the tile its own share of the controller, which it keeps until another replaces
    // it.
    if (auto controller = parameter.Share<LadderCategorySelectTileController>()) {
        m_tileController = controller;
        m_notificationElement->SetActiveStatus(true);
        controller->RefreshUI(*this);
    }
}

void UILadderCategorySelectTile::UpdateCallback() {
    if (m_tileController) {
        m_tileController->UpdateUI(*this);
    }
}

void UILadderCategorySelectTile::OnButtonClick() {
    // The local copy keeps the controller alive until the handler returns, even if the tap leads
    // to this tile getting another one.
    if (std::shared_ptr controller = m_tileController) {
        controller->OnButtonClick();
    }
}

void UILadderCategorySelectTile::SetBackgroundImage(const std::string& imageName) {
    m_backgroundImage->Setup(imageName, ScreenImageFlags::Panel);
}

void UILadderCategorySelectTile::SetRedDotValue(int value) {
    m_notificationElement->SetValue(value);
}

}  // namespace gridlane
