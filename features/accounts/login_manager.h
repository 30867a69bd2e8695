// Signs the player in to the game server, by this device's own identity or with a linked account.
#pragma once

#include "contracts/accounts/i_login_service.h"
#include "engine/core/signal.h"
#include "engine/scene/component.h"
#include "network/i_backend.h"

namespace gridlane {

/// How the player last signed in. The names are stored.
NAMED_ENUM(LoginMethod, int, Amazon = -2, None, DeviceId, GooglePlay, Apple, Facebook)

/// If the player can't be signed in to a linked account, or the server refuses it, the next method is tried; the last
/// is the device's own identity. Every login ends in success, in failure, or with the demand to update the game.
class LoginManager : public Component, public ILoginService {
    DESCRIBE(LoginManager, Component)
public:
    Signal<> ServerLoginSuccess;
    Signal<> ServerLoginFail;
    Signal<ESocialProvider> AssociateSuccess;
    Signal<ESocialProvider, AssociationError> AssociateFail;

    /// Starts a login. Success, failure and the demand for an update are all false until it has ended.
    void StartLogin();
    bool LoginSucceeded() const { return m_loginSucceeded; }
    bool LoginFailed() const { return m_loginFailed; }
    /// Why the last login has failed.
    AuthenticationError LoginError() const { return m_loginError; }
    bool UpgradeRequired() const { return m_upgradeRequired; }
    /// Whether a sign-in with a linked account is still unanswered; the login waits for it.
    bool IsIsWaitingForSocialLogin() const { return m_awaitedLogIns != ESocialProvider::k_eNone; }

    /// Signs the player in at the provider and links that account to the game's. If it belongs to another player
    /// already, `forceSwitch` makes the game change over to that player; whoever has something to lose is asked first.
    /// With `relogin` a login follows.
    void Associate(ESocialProvider provider, bool forceSwitch, bool relogin);

    /// Starts to talk to the server as a new client. The answers to requests that are under way are lost.
    void CreateNewSession() override;
    bool IsAssociated(ESocialProvider provider) const override;
    bool IsAssociated(ESocialProvider provider, std::string& socialID) const override;
    bool IsLoggedIn() const override;
    std::string GetDetailedUserId() const override;
    bool IsNewUser() const override { return m_isNewUser; }
    std::string UserId() const override;

    static LoginMethod ServerLoginMethod();
    static void SetServerLoginMethod(LoginMethod method);

protected:
    void OnCreated() override;

private:
    /// Whether the player wants to be signed in to the platform's games account at each start.
    static std::optional<bool> IsSocialEnabled();
    static void SetIsSocialEnabled(bool isEnabled);
    void OnNetworkLogIn(ESocialProvider provider, bool hasSucceeded);
    void OnNetworkLogOut(ESocialProvider provider);
    bool IsWaitingFor(ESocialProvider provider) const { return HasAny(m_awaitedLogIns, provider); }

    Routine DoLogin();
    /// Whether the account that is signed in to the provider logs in the game that is played on this device.
    bool LeadsToOwnGame(ESocialProvider provider) const;
    /// Ends when the provider has answered; at once if it isn't active, or if the player is signed in already.
    Routine SocialLogin(ESocialProvider provider);
    Routine DoAssociate(ESocialProvider provider, bool forceSwitch, bool relogin);
    void SendAssociation(ESocialProvider provider, bool forceSwitch, bool relogin) const;
    Routine AskToChangeOver(ESocialProvider provider);
    void OnServerLoginSuccess(bool newPlayer);
    void OnServerLoginFail(AuthenticationError error);
    /// Links a new account to the games account that the player is signed in to. Returns whether the login goes on.
    bool AssociateAfterLogin();
    void EndLogin();
    void LoginToSupport() const;
    void OnAssociated(ESocialProvider provider);
    void OnAssociationFailed(ESocialProvider provider, AssociationError error);
    void FailToAssociate(ESocialProvider provider, AssociationError error);

    Started m_login;
    bool m_loginFailed = false;
    AuthenticationError m_loginError = AuthenticationError::Unknown;
    bool m_loginSucceeded = false;
    bool m_upgradeRequired = false;
    bool m_isAssociatingAfterLogin = false;  // the server has accepted the login, but an account is still being linked
    std::string m_triedToAssociate;          // the player for whom that was tried; one attempt in a run is enough
    bool m_asksToChangeOver = false;         // if the account that is being linked belongs to another player
    ESocialProvider m_awaitedLogIns = ESocialProvider::k_eNone;
    bool m_wasAccountDeleted = false;
    bool m_isNewUser = true;
};

}  // namespace gridlane
