/*
 * Connects the store's widgets with the controller that decides their content. A refresh that
 * carries a controller stores it and lets it fill the screen through the tab, dot and grid methods
 * here; updates and transitions are then passed on to it. ShowGrid has to run before the grid
 * counts as populated, because from then on the update uses the sections that ShowGrid stored.
 */
#include "features/store/screen/ui_store_screen.h"

#include "features/store/screen/store_screen_controller.h"
#include "platform/languages/localisation.h"
#include "ui/lists/tabs/tab_menu_behaviours.h"

namespace gridlane {

DESCRIBED(UIStoreScreen)

void UIStoreScreen::OnRefreshContent(const Param& parameter) {
    // A parameter without a controller leaves the earlier one in place and doesn't call its
    // RefreshUI.
    if (auto controller = parameter.Share<StoreScreenController>()) {
        m_controller = controller;
        m_controller->RefreshUI(*this);
    }
    ScreenBase::OnRefreshContent(parameter);
}

void UIStoreScreen::ActivateTab(int index, IGridTabClickedListener<UIBoilerPlateTile>* listener) {
    auto behaviour = std::make_shared<UIGridTabMenuBehaviour<UIBoilerPlateTile>>(index, m_grid);
    behaviour->SetOnTabClickedListener(listener);
    m_uiTabbedMenu->AddTab(index, behaviour);
}

void UIStoreScreen::SetTabDot(int index, bool hasFreeContent, int numberOfNewTiles) {
    // An index without a dot raises std::out_of_range; a negative one becomes a huge size_t and
    // does the same.
    UIDotNotificationsElement& dot = *m_tabButtonNotificationDots.at(static_cast<size_t>(index));
    dot.SetActiveStatus(true);
    if (hasFreeContent) {
        dot.SetValue(Localisation::Localise("PRODUCT_FREE"));
    } else {
        dot.SetValue(numberOfNewTiles);
    }
}

void UIStoreScreen::ShowGrid(const std::shared_ptr<Sections>& sections) {
    m_sections = sections;
    m_uiTabbedMenu->OnRefreshContent(sections);
    m_grid->OnRefreshContent(sections);
}

void UIStoreScreen::UpdateCallback() {
    ScreenBase::UpdateCallback();
    if (m_controller && m_grid->HasBeenPopulated()) {
        m_controller->Update(*this);
        m_sections->OnGridScrollRectChanged(*m_grid);
    }
}

void UIStoreScreen::OnWillTransitionOut() {
    ScreenBase::OnWillTransitionOut();
    if (m_controller) {
        m_controller->OnWillTransitionOut(*this);
    }
}

void UIStoreScreen::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    if (m_controller) {
        m_controller->OnHasTransitionedOut(*this);
    }
}

}  // namespace gridlane
