// The game's session with its server: how it gets a token, keeps it, renews it, and links social accounts to it.
#pragma once

#include "network/rest_api_pipeline.h"
#include "network/session_token.h"
#include "network/stored_token.h"

namespace gridlane {

struct SessionAnswer;
struct SessionRequest;

/// A new installation goes the way of LoginWalk, and keeps the token from its end for the next start. That way makes a
/// new player, so it never begins for somebody who has played on this device before. When their token is lost or
/// refused, the login fails, until DeleteTokens allows the game to forget them.
class CorvexBackend_RESTAPI : public RestApiPipeline {
public:
    /// The address of the host must end with a slash.
    CorvexBackend_RESTAPI(HostType type, const std::string& host,
                          std::shared_ptr<IHttpClient> http = HttpClient::Shared());

    /// A player who has an access token logs in again. Without one the way to it begins, without a social account.
    void LogInWithDeviceId(const std::string& deviceId, const std::string& displayName) override;
    void LogInWithFacebook(const std::string& accessToken, bool allowSwitch) override;
    void LogInWithPlayGameServices(const std::string& accessToken, bool allowSwitch) override;
    void LogInWithAmazon(const std::string& accessToken, bool allowSwitch) override;
    void LogInWithApple(const std::string& accessToken, bool allowSwitch) override;

    /// Link a social account to the player. If it belongs to another player already, that fails, unless `forceSwitch`
    /// changes to that player; with `relogin`, the game then logs in as them.
    void AssociateFacebook(const std::string& accessToken, bool relogin, bool forceSwitch) override;
    void AssociatePlayGameServices(const std::string& accessToken, bool relogin, bool forceSwitch) override;
    void AssociateAmazon(const std::string& accessToken, bool relogin, bool forceSwitch) override;
    void AssociateApple(const std::string& accessToken, bool relogin, bool forceSwitch) override;

    void LogOut() override {}

    /// The server doesn't support these: they raise std::logic_error.
    void Connect() override { NotImplemented("Connect"); }
    void Disconnect() override { NotImplemented("Disconnect"); }
    void Reconnect() override { NotImplemented("Reconnect"); }
    void LogInWithGameCenter(const GameCenterIdentity&, bool) override { NotImplemented("LogInWithGameCenter"); }
    void LogInWithCredentials(const std::string&, const std::string&) override {
        NotImplemented("LogInWithCredentials");
    }
    void AssociateGameCenter(const GameCenterIdentity&, bool) override { NotImplemented("AssociateGameCenter"); }
    void RegisterAccount(const std::string&, const std::string&, const std::string&, BoolAction) override {
        NotImplemented("RegisterAccount");
    }
    void RegisterForPushNotifications(const std::string&, BoolAction) override {
        NotImplemented("RegisterForPushNotifications");
    }
    void UnregisterForPushNotifications(BoolAction) override { NotImplemented("UnregisterForPushNotifications"); }
    void GetSecurePlayerData(std::function<void(const SecurePlayerData&)>) override {
        NotImplemented("GetSecurePlayerData");
    }
    void GetPlayerData(DataAction) override { NotImplemented("GetPlayerData"); }
    void SetPlayerData(const Json&, BoolAction) override { NotImplemented("SetPlayerData"); }
    void UpdatePlayerData(const Json&, const std::vector<std::string>&, BoolAction) override {
        NotImplemented("UpdatePlayerData");
    }

    std::string UserId() const override;
    std::string UserToken() const override { return token.Text(); }
    std::string UserTokenType() const override { return token.Type(); }
    std::vector<std::string> UserTokenSocialTypes() const override { return token.SocialTypes(); }
    std::vector<std::string> UserTokenSocialIDs() const override { return token.SocialIDs(); }
    bool IsLoggedIn() const override { return m_walk.HasArrived(); }
    HostType GetHostType() const override { return hostType; }
    /// Changes the kind of host, but keeps the token in use.
    void SetHostType(HostType type) override;
    std::string UserIpAddress() const override { return userIpAddress; }
    std::optional<DateTime> RegionWillSunsetAt() const override { return regionWillSunsetAt; }

    /// Deletes the stored tokens, so that the next start finds none. A running client keeps its own.
    static void DeleteTokens() { StoredToken::DeleteAll(); }

protected:
    void StepSession() override;
    std::string BearerToken() const override;
    AnswerRule::Then RenewToken(RESTAPIRequest& request) override;

    [[noreturn]] static void NotImplemented(const char* operation);
    /// The content of a login request. `body` holds the social account if there is one.
    virtual Json LoginBody(Json body) const;
    virtual AuthenticationError ErrorOfLogin(int status, const std::string& message) const;
    virtual AssociationError ErrorOfAssociation(int status, const std::string& message) const;
    /// Whether, if a login follows after an account was linked, only that login reports the success.
    virtual bool WaitsForRelogin() const { return true; }

private:
    using State = RESTAPIConnectionState;

    void WriteToken();
    void CheckUserChange();

    void LogIn(ESocialProvider provider, const std::string& accessToken);
    void QueueAhead(const SessionRequest& kind, const Json& body);
    RESTAPIRequest MakeSessionRequest(const SessionRequest& kind, const Json& body);
    void OnSessionAnswer(const SessionRequest& kind, const SessionAnswer& answer);
    void OnSessionRequestFailed(const SessionRequest& kind, int status, const std::string& message);

    void Associate(ESocialProvider provider, const std::string& accessToken, bool relogin, bool forceSwitch);
    void OnAssociated(ESocialProvider provider, const std::string& answer, Json account, bool relogin,
                      bool forceSwitch);
    void OnAssociationFailed(ESocialProvider provider, int status, const std::string& message);

    HostType hostType;
    StoredToken m_storedToken;
    SessionToken token;
    LoginWalk m_walk;
    bool newPlayer = true;
    std::string previousUserId;
    std::string userIpAddress;
    std::optional<DateTime> regionWillSunsetAt;
};

}  // namespace gridlane
