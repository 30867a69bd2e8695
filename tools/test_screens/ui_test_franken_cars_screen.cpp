/*
 * Gives each car of the test match screen a panel of attributes that follows its picker.
 */
#include "tools/test_screens/ui_test_franken_cars_screen.h"

#include "cards/card_record.h"
#include "tools/test_screens/ui_test_car_attributes.h"
#include "tools/test_screens/ui_test_car_picker.h"

namespace gridlane {

DESCRIBED(UITestFrankenCarsScreen)

void UITestFrankenCarsScreen::SetupUI() {
    auto follow = [this](Ref<UITestCarPicker> side, Ref<UITestCarAttributes> attributes) {
        attributes->Setup();
        // The references are captured by value, because the listener outlives this call.
        side->changed.Add(this, [side, attributes] { attributes->Show(side->Card()->CardData()); });
    };
    follow(m_player, m_playerAttributes);
    follow(m_opponent, m_opponentAttributes);
    // Comes last, because the base sets up the pickers, and their first cards should already reach
    // the attributes.
    UITestMatchScreen::SetupUI();
}

}  // namespace gridlane
