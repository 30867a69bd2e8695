// Shows at which providers the player is signed in. It helps to look into troubles with an account.
#pragma once

#include "contracts/accounts/social_provider.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/label.h"

namespace gridlane {

/// Shows only the last four characters of each token, since tokens are secrets.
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
