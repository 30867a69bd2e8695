// The background behind the cards: blue for the player's own cars, black for all cars.
#pragma once

#include "engine/scene/component.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// Uses the template GarageBackdrop. The decoration of the season hangs where the requirements of a match are listed,
/// so it isn't there while the player picks a hand.
class GarageBackdrop : public Component {
    DESCRIBE(GarageBackdrop, Component, m_allCarsBlackBackgroundPanel, m_myCarsRegularBlueBackgroundPanel,
             m_seasonalBackgroundPanel)

protected:
    void OnCreated() override;

private:
    void OnSwitch(EnumValue code, const Param& parameter);

    Ref<SceneObject> m_allCarsBlackBackgroundPanel;
    Ref<SceneObject> m_myCarsRegularBlueBackgroundPanel;
    Ref<SceneObject> m_seasonalBackgroundPanel;
    RouterSubscription m_subscription;
};

}  // namespace gridlane
