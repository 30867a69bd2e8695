// The bar of the garage, which leads to the player's cars, to all cars, and to the gallery.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "features/home/bars/ui_bottom_bar.h"
#include "features/home/bars/ui_bottom_bar_buttons.h"

namespace gridlane {

class ScreenBase;

class UIBottomBarCardButtons : public UIBottomBar {
    DESCRIBE(UIBottomBarCardButtons, UIBottomBar, m_galleryButton, m_galleryButtonText, m_myCarsButton, m_allCarsButton,
             OnGalleryClicked, OnMyCarsClicked, OnAllCarsClicked)
public:
    using ButtonTypes = BottomBarCardButton;

    void OnWillTransitionIn() override;

private:
    void OnGalleryClicked();
    void OnMyCarsClicked();
    void OnAllCarsClicked();
    /// Returns false after a click that leads to another screen, until that screen is ready.
    bool TakesClick(ButtonTypes clicked);
    /// Whether the click leads to another screen. "My cars" and "All cars" are on the same one.
    static bool CanChangeButtonTypeState(ButtonTypes current, ButtonTypes clicked);

    void SetButtonsToReflectMode(ButtonTypes type);
    void OnSwitchedToMyCars();
    void OnSwitchedToAllCars();
    void OnShowButtonPressed(BottomBarCardButton type);
    void OnScreenIsReady(ScreenBase& screen);

    OptionalRef<Button> m_galleryButton;
    OptionalRef<Label> m_galleryButtonText;
    OptionalRef<Button> m_myCarsButton;
    OptionalRef<Button> m_allCarsButton;
    ButtonTypes m_currentButtonType = ButtonTypes::GalleryButton;
    bool m_isButtonClicked = false;
};

}  // namespace gridlane
