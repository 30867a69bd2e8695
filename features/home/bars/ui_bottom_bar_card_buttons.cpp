/*
 * Turns clicks on the garage bar's three buttons into routed events and keeps the button of the
 * current view disabled. A click first passes TakesClick, which can hold back further clicks, and
 * then goes out through Route. The CardFilterQuery events sent here are also ones this bar listens
 * to, so the buttons change through the same SetButtonsToReflectMode whoever sent the event.
 * OnScreenIsReady ends the hold once a garage or gallery screen reports that it is ready.
 */
#include "features/home/bars/ui_bottom_bar_card_buttons.h"

#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/scene/scene_object.h"
#include "features/garage/gallery/gallery_screens.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"
#include "ui/framework/screen_base.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIBottomBarCardButtons)

void UIBottomBarCardButtons::OnWillTransitionIn() {
    UIBottomBar::OnWillTransitionIn();
    Listen({UIEventCode::CardFilterQuery_SwitchToMyCars}, &UIBottomBarCardButtons::OnSwitchedToMyCars);
    Listen({UIEventCode::CardFilterQuery_SwitchToAllCars}, &UIBottomBarCardButtons::OnSwitchedToAllCars);
    Listen({UIEventCode::BottomBar_Cars_ShowButtonPressed}, &UIBottomBarCardButtons::OnShowButtonPressed);
    Listen({UIEventCode::Screen_IsReadyForOverlays}, &UIBottomBarCardButtons::OnScreenIsReady);
}

void UIBottomBarCardButtons::OnGalleryClicked() {
    if (!TakesClick(ButtonTypes::GalleryButton)) {
        return;
    }
    // Sent without a title, so the top bar's OnSwitchCars leaves its title alone and
    // TopBar_SetTitle below supplies it.
    Route(UIEventCode::CardFilterQuery_SwitchToMyCars);
    Route(UIEventCode::BottomBar_CarGalleryClicked);
    Route(UIEventCode::TopBar_SetTitle, Localisation::Localise("BOTTOM_BAR_GALLERY"));
}

void UIBottomBarCardButtons::OnAllCarsClicked() {
    if (!TakesClick(ButtonTypes::AllCarsButton)) {
        return;
    }
    Route(UIEventCode::BottomBar_AllCarsClicked, PickPlayerDeckMode::CardManagementAllCards);
    Route(UIEventCode::CardFilterQuery_SwitchToAllCars, Localisation::Localise("BOTTOM_BAR_ALL_CARS"));
}

void UIBottomBarCardButtons::OnMyCarsClicked() {
    if (!TakesClick(ButtonTypes::MyCarsButton)) {
        return;
    }
    Route(UIEventCode::BottomBar_MyCarsClicked);
    Route(UIEventCode::CardFilterQuery_SwitchToMyCars, Localisation::Localise("BOTTOM_BAR_MY_CARS"));
}

bool UIBottomBarCardButtons::TakesClick(ButtonTypes clicked) {
    if (m_isButtonClicked) {
        return false;
    }
    // The current type is read before the click's events can change it. From MyCarsButton to
    // AllCarsButton gives false, and the next click is taken as well; from GalleryButton to
    // MyCarsButton gives true, and later clicks are refused.
    m_isButtonClicked = CanChangeButtonTypeState(m_currentButtonType, clicked);
    return true;
}

bool UIBottomBarCardButtons::CanChangeButtonTypeState(ButtonTypes current, ButtonTypes clicked) {
    return current == ButtonTypes::GalleryButton || clicked == ButtonTypes::GalleryButton;
}

void UIBottomBarCardButtons::SetButtonsToReflectMode(ButtonTypes type) {
    m_currentButtonType = type;
    UIUtils::SetGameObjectActive(m_galleryButton, true);
    UIUtils::SetText(m_galleryButtonText, Localisation::Localise("BOTTOM_BAR_GALLERY_V2"));
    // A type matches one button at most, so the others stay clickable.
    UIUtils::SetButtonInteractable(m_myCarsButton, type != ButtonTypes::MyCarsButton);
    UIUtils::SetButtonInteractable(m_allCarsButton, type != ButtonTypes::AllCarsButton);
    UIUtils::SetButtonInteractable(m_galleryButton, type != ButtonTypes::GalleryButton);
}

void UIBottomBarCardButtons::OnSwitchedToMyCars() {
    SetButtonsToReflectMode(ButtonTypes::MyCarsButton);
}

void UIBottomBarCardButtons::OnSwitchedToAllCars() {
    SetButtonsToReflectMode(ButtonTypes::AllCarsButton);
}

void UIBottomBarCardButtons::OnShowButtonPressed(BottomBarCardButton type) {
    SetButtonsToReflectMode(type);
}

void UIBottomBarCardButtons::OnScreenIsReady(ScreenBase& screen) {
    // A report from another kind of screen leaves the hold in place, since the click's destination
    // may still be on its way.
    if (screen.As<IPickPlayerDeckScreen>() || screen.As<UIPickManufacturerScreen>()) {
        m_isButtonClicked = false;
    }
}

}  // namespace gridlane
