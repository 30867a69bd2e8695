// The first thing that runs: the game waits until the player has been asked what must be asked.
#pragma once

#include "engine/scene/scene_object.h"
#include "features/consent/app_tracking_authorization.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// Chooses by the player's region what the consent manager asks.
class ConsentFlow : public Component {
    DESCRIBE(ConsentFlow, Component, m_ageGateObject, m_appTracking, m_main, m_applyRegionRestrictions,
             m_alwaysDisplayAgeGate, m_adServices)
protected:
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    Routine Start();
    /// With the saved game goes what the player said.
    void Reset();

    Ref<SceneObject> m_ageGateObject;  // with an IAgeGate
    Ref<AppTrackingAuthorization> m_appTracking;
    Ref<SceneObject> m_main;  // the game; inactive until all is answered
    bool m_applyRegionRestrictions = true;
    bool m_alwaysDisplayAgeGate = false;
    std::string m_adServices;  // tells where the player is; empty: the game's own server does
    RouterSubscription m_saveGameDeletedSubscription;
};

}  // namespace gridlane
