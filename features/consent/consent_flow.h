// The first thing that runs. The game waits until the player has answered the questions that the law demands.
#pragma once

#include "engine/scene/scene_object.h"
#include "features/consent/app_tracking_authorization.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// Sets up the consent manager, which asks what the player's region demands.
class ConsentFlow : public Component {
    DESCRIBE(ConsentFlow, Component, m_ageGateObject, m_appTracking, m_main, m_applyRegionRestrictions,
             m_alwaysDisplayAgeGate, m_adServices)
public:
    /// Asks a player who begins after another one was deleted in the same run. Until the end the game goes on behind
    /// the questions.
    Routine Ask();

protected:
    void OnCreated() override;
    void OnFirstFrame() override;

private:
    /// When the saved game is deleted, the player's answers are deleted too.
    void Reset();

    Ref<SceneObject> m_ageGateObject;  // has a component that is an IAgeGate
    Ref<AppTrackingAuthorization> m_appTracking;
    Ref<SceneObject> m_main;  // the game, which stays inactive until all is answered
    bool m_applyRegionRestrictions = true;
    bool m_alwaysDisplayAgeGate = false;
    std::string m_adServices;  // the server that knows the player's region; if empty, the game's own
    RouterSubscription m_saveGameDeletedSubscription;
};

}  // namespace gridlane
