// What decides how a car grips and climbs, in controls. They can be moved, but that changes no car.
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
    /// The fingerprints are those on wet asphalt. Each label tells what its slider can show of the figure.
    void Show(const CardData& car);

private:
    Ref<DropDown> m_driveType, m_tyreType, m_clearanceType;
    Ref<Slider> m_hillAbility, m_cornering, m_acceleration, m_braking;
    Ref<Label> m_hillAbilityText, m_corneringText, m_accelerationText, m_brakingText;
    std::string m_hillAbilityCaption = "Hill Ability: ";
};

}  // namespace gridlane
