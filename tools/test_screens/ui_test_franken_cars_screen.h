// The test match screen, with each car's hidden attributes below its card.
#pragma once

#include "tools/test_screens/ui_test_match_screen.h"

namespace gridlane {

class UITestCarAttributes;

class UITestFrankenCarsScreen : public UITestMatchScreen {
    DESCRIBE(UITestFrankenCarsScreen, UITestMatchScreen, m_playerAttributes, m_opponentAttributes)
protected:
    void SetupUI() override;

private:
    Ref<UITestCarAttributes> m_playerAttributes, m_opponentAttributes;
};

}  // namespace gridlane
