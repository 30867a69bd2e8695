// The background behind the cards: blue for the player's own cars, black for all cars.
#pragma once

#include "engine/scene/component.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// Uses the template GarageBackdrop.
class GarageBackdrop : public Component {
    DESCRIBE(GarageBackdrop, Component, m_allCarsBlackBackgroundPanel, m_myCarsRegularBlueBackgroundPanel)

protected:
    void OnCreated() override;

private:
    void OnSwitch(EnumValue code, const Param& parameter);

    Ref<SceneObject> m_allCarsBlackBackgroundPanel;
    Ref<SceneObject> m_myCarsRegularBlueBackgroundPanel;
    RouterSubscription m_subscription;
};

}  // namespace gridlane
