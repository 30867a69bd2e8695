#include "features/accounts/social_login_manager.h"

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/ui/i_interruptions.h"
#include "features/accounts/change_of_game.h"
#include "features/accounts/login_manager.h"
#include "features/accounts/social/corvex_social.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/corvex_backend.h"
#include "platform/corvex_core.h"

namespace gridlane {

DESCRIBED(SocialLoginManager)

static const bool s_registered = ModuleTable::Register<SocialLoginManager>();

void SocialLoginManager::OnGameCreated() {
    Ref<CorvexBackend> backend = CorvexBackend::Get();
    backend->ServerLogInSuccess.Add(this, &SocialLoginManager::OnServerLoginSuccess);
    backend->ServerLogInFail.Add(this, [this](AuthenticationError error, auto, auto) { OnServerLoginFailed(error); });
    backend->UserChanged.Add(this, &SocialLoginManager::OnUserChanged);
    CorvexSocial::NetworkLogInFail.Add(this, &SocialLoginManager::OnSocialLoginFailed);
    Game::LoginManager()->AssociateFail.Add(this, &SocialLoginManager::OnAssociateFail);
    Game::Find<INetworkSyncService>()->ServerBootSyncSuccessEvent.Add(this, &SocialLoginManager::OnBootSyncSucceeded);
}

void SocialLoginManager::LoginToSocialProvider(ESocialProvider provider, bool forceSwitch,
                                               std::function<void()> onLoginSuccess,
                                               std::function<void()> onLoginFailure) {
    if (IsWaitingForSocialLogin()) {
        CorvexCore::LogWarning(
            "Cannot Associate with a Soccial Account, as we are already waiting for the results of another social "
            "login attempt.");
        return;
    }
    m_onLoginSuccess = std::move(onLoginSuccess);
    m_onLoginFailure = std::move(onLoginFailure);
    m_requestedLoginProvider = provider;
    m_userChanged = false;
    if (CorvexSocial::Get()->IsAvailable(provider)) {
        m_loginManager->Associate(provider, forceSwitch, true);
    } else {
        OnSocialLoginFailed(provider);  // no answer would ever come
    }
}

void SocialLoginManager::OnServerLoginSuccess() {
    if (!IsWaitingForSocialLogin()) {
        return;
    }
    Route(GameEventCode::Network_RequestSucceeded);
    if (m_userChanged) {
        Route(GameEventCode::Network_SocialUserProfileHasChanged);
    } else {
        Finish(true);
    }
}

/// Without a change, the server's answer has got lost: it was a message to the player, after which the game syncs anew.
void SocialLoginManager::OnBootSyncSucceeded() {
    if (IsWaitingForSocialLogin()) {
        Finish(m_userChanged);
    }
}

void SocialLoginManager::OnServerLoginFailed(AuthenticationError error) {
    if (IsWaitingForSocialLogin() && !m_userChanged) {  // otherwise the new player's login is tried in other ways
        DebugUtils::LogError(this, "(error = " + ToText(error) + ")");
        Route(GameEventCode::Network_RequestFailed);
        Finish(false);
    }
}

void SocialLoginManager::OnSocialLoginFailed(ESocialProvider provider) {
    if (IsWaitingForSocialLogin() && provider == m_requestedLoginProvider) {
        DebugUtils::LogError(this, "provider : " + ToText(provider));
        Route(GameEventCode::Network_RequestFailed);
        Finish(false);
    }
}

void SocialLoginManager::OnAssociateFail(ESocialProvider provider, AssociationError error) {
    if (!IsWaitingForSocialLogin()) {
        return;
    }
    if (error == AssociationError::ExpiredAuthToken) {
        Tell("SOCIAL_LOGIN_ERROR_AUTH_TOKEN_EXPIRED", provider);
        CorvexSocial::Get()->LogOut(provider);
    } else if (error != AssociationError::AlreadyAssociated) {  // that was the player's own choice
        DebugUtils::LogError(this, "Provider - " + ToText(provider));
        Tell(error == AssociationError::SameAccount ? "SOCIAL_LOGIN_ERROR_OTHER_ACCOUNT" : "SOCIAL_LOGIN_ERROR",
             provider);
    }
    Finish(false);
}

/// A late answer may find the player at something else.
void SocialLoginManager::Tell(const std::string& key, ESocialProvider provider) {
    Game::Find<IInterruptions>()->InTurn(
        Interruption::Popup, [screens = m_screenManager,
                              message = m_localisationService->LocaliseFormat(key, {ChangeOfGame::NameOf(provider)})] {
            screens->ShowMessage(message);
        });
}

void SocialLoginManager::Finish(bool hasSucceeded) {
    std::function<void()> finished = hasSucceeded ? m_onLoginSuccess : m_onLoginFailure;
    m_onLoginSuccess = m_onLoginFailure = nullptr;
    m_requestedLoginProvider = ESocialProvider::k_eNone;
    if (finished) {
        finished();
    }
}

}  // namespace gridlane
