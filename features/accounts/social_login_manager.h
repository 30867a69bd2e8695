// Links the player's account to a social one when they ask for it.
#pragma once

#include "contracts/accounts/i_social_login_service.h"
#include "contracts/game/i_game_part.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/core/describe.h"
#include "network/i_backend.h"

namespace gridlane {

class LoginManager;

/// One request at a time; each ends in one of its two callbacks. When the social account belongs to another player, the
/// game changes over to that one if the player agrees, and the request ends once it has their state.
class SocialLoginManager : public Object, public ISocialLoginService, public IGamePart {
    DESCRIBE(SocialLoginManager, Object, m_screenManager, m_localisationService, m_loginManager)
public:
    void OnGameCreated() override;
    void LoginToSocialProvider(ESocialProvider provider, bool forceSwitch, std::function<void()> onLoginSuccess,
                               std::function<void()> onLoginFailure) override;

    bool IsWaitingForSocialLogin() const override { return m_requestedLoginProvider != ESocialProvider::k_eNone; }

private:
    void OnUserChanged() { m_userChanged = true; }
    void OnServerLoginSuccess();
    void OnServerLoginFailed(AuthenticationError error);
    void OnBootSyncSucceeded();
    void OnAssociateFail(ESocialProvider provider, AssociationError error);
    void OnSocialLoginFailed(ESocialProvider provider);
    void Tell(const std::string& key, ESocialProvider provider);
    void Finish(bool hasSucceeded);

    Use<IScreenManager> m_screenManager;
    Use<ILocalisationService> m_localisationService;
    Use<LoginManager> m_loginManager;

    ESocialProvider m_requestedLoginProvider = ESocialProvider::k_eNone;
    bool m_userChanged = false;  // since the request began
    std::function<void()> m_onLoginSuccess;
    std::function<void()> m_onLoginFailure;
};

}  // namespace gridlane
