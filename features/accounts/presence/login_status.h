// Shows at which providers the player is signed in, for those who look into an account's troubles.
#pragma once

#include "contracts/accounts/social_provider.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"

namespace gridlane {

/// Of a token only the last four characters show.
class LoginStatus : public Component {
    DESCRIBE(LoginStatus, Component, m_facebookPanel, m_facebookLoginStatus, m_facebookAuthToken, m_googlePanel,
             m_googleLoginStatus, m_googleAuthToken, m_applePanel, m_appleLoginStatus, m_appleAuthToken)
protected:
    void OnFirstFrame() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnStatusChanged(ESocialProvider provider);
    void Refresh(ESocialProvider provider);

    Ref<SceneObject> m_facebookPanel;
    Ref<Label> m_facebookLoginStatus;
    Ref<Label> m_facebookAuthToken;
    Ref<SceneObject> m_googlePanel;
    Ref<Label> m_googleLoginStatus;
    Ref<Label> m_googleAuthToken;
    Ref<SceneObject> m_applePanel;
    Ref<Label> m_appleLoginStatus;
    Ref<Label> m_appleAuthToken;
};

}  // namespace gridlane
