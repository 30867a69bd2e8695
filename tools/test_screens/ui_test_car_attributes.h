// Shows the attributes that decide how a car grips and climbs. The controls can be moved, but that doesn't change the
// car.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"

namespace gridlane {

class UITestCarAttributes : public Component {
    DESCRIBE(UITestCarAttributes, Component, m_driveType, m_tyreType, m_clearanceType, m_hillAbility, m_hillAbilityText,
             m_hillAbilityCaption, m_cornering, m_corneringText, m_acceleration, m_accelerationText, m_braking,
             m_brakingText)
public:
    void Setup();
    /// The fingerprints are those for wet asphalt. A label shows the value of its slider, which can't exceed the
    /// slider's range.
    void Show(const CardData& car);

private:
    Ref<DropDown> m_driveType, m_tyreType, m_clearanceType;
    Ref<Slider> m_hillAbility, m_cornering, m_acceleration, m_braking;
    Ref<Label> m_hillAbilityText, m_corneringText, m_accelerationText, m_brakingText;
    std::string m_hillAbilityCaption = "Hill Ability: ";
};

}  // namespace gridlane
