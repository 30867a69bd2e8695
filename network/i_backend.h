// The connection to the game's server: what the game can ask of it, and the signals that it raises.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "contracts/accounts/social_provider.h"
#include "engine/core/date_time.h"
#include "engine/core/signal.h"
#include "network/host_type.h"
#include "network/rest_api_request.h"

namespace gridlane {

class CorvexBackend;

/// UnknownPlayer: the server doesn't accept the stored token. LostPlayer: there was a token, but it can't be read any
/// more.
NAMED_ENUM(AuthenticationError, int, Unknown, NoResponse, SwitchDisallowed, MappedToDifferentAccount,
           AccountNotMappedToSocial, UnknownPlayer, LostPlayer)
NAMED_ENUM(AssociationError, int, Unknown, NoResponse, SameAccount, AlreadyAssociated, ExpiredAuthToken, BadRequest)

struct PublicPlayerData {
    std::string UserId{}, DisplayName{};
    std::optional<bool> Online{};
    std::vector<std::string> Achievements{};
};

struct SecurePlayerData {
    std::string UserId{};
    int64_t Currency1 = 0, Currency2 = 0, Currency3 = 0, Currency4 = 0;
    std::shared_ptr<const Json> Inventory{};
    std::vector<std::string> Achievements{};
    std::string City{}, Country{};
    float Latitude = 0, Longitude = 0;
};

/// Signing in with the platform's game centre needs all of these.
struct GameCenterIdentity {
    std::string PlayerId{}, PlayerName{}, PublicKeyUrl{}, Signature{};
    int64_t Timestamp = 0;
    std::string Salt{};
};

/// Callbacks and signals come on the main thread, never inside the call that caused them.
class IBackend : public Object {
public:
    using BoolAction = std::function<void(bool)>;
    using DataAction = std::function<void(const Json&)>;

    Signal<bool> LogInSuccess;  // true for a new player
    /// This server sends neither the player nor data with a failure, so the last two are null.
    Signal<AuthenticationError, std::shared_ptr<const PublicPlayerData>, std::shared_ptr<const Json>> LogInFailure;
    Signal<ESocialProvider> AssociateSuccess;
    Signal<ESocialProvider, AssociationError> AssociateFailure;
    Signal<> AccountDeleted;
    Signal<> UsedOnAnotherDevice;
    Signal<bool> ConnectionStateChanged;
    Signal<std::string> UserChanged;  // the new user's id
    Signal<> UpgradeRequired;
    Signal<> RegionUnsupported;
    Signal<> RegionSunsetDateReceived;
    Signal<> EndpointDisabled;
    Signal<> WentBackToCopy;
    Signal<std::string> LogWritten;
    Signal<std::string> LogErrorWritten;
    Signal<std::string> LogWarningWritten;

    virtual void Init(CorvexBackend& owner) = 0;
    /// Ends all work for good: nothing is sent, stored or reported after this.
    virtual void Stop() = 0;
    virtual void Connect() = 0;
    /// Sets a header that is sent with every request; an empty value removes it.
    virtual void SetDefaultHeader(const std::string& header, const std::string& value) = 0;

    virtual void LogInWithDeviceId(const std::string& deviceId, const std::string& displayName) = 0;
    virtual void LogInWithFacebook(const std::string& accessToken, bool allowSwitch) = 0;
    virtual void LogInWithGameCenter(const GameCenterIdentity& identity, bool allowSwitch) = 0;
    virtual void LogInWithPlayGameServices(const std::string& accessToken, bool allowSwitch) = 0;
    virtual void LogInWithAmazon(const std::string& accessToken, bool allowSwitch) = 0;
    virtual void LogInWithApple(const std::string& accessToken, bool allowSwitch) = 0;
    virtual void LogInWithCredentials(const std::string& userName, const std::string& password) = 0;

    virtual void AssociateFacebook(const std::string& accessToken, bool relogin, bool forceSwitch) = 0;
    virtual void AssociateGameCenter(const GameCenterIdentity& identity, bool relogin) = 0;
    virtual void AssociatePlayGameServices(const std::string& accessToken, bool relogin, bool forceSwitch) = 0;
    virtual void AssociateAmazon(const std::string& accessToken, bool relogin, bool forceSwitch) = 0;
    virtual void AssociateApple(const std::string& accessToken, bool relogin, bool forceSwitch) = 0;

    virtual void RegisterAccount(const std::string& userName, const std::string& password,
                                 const std::string& displayName, BoolAction done) = 0;
    virtual void RegisterForPushNotifications(const std::string& deviceToken, BoolAction done) = 0;
    virtual void UnregisterForPushNotifications(BoolAction done) = 0;
    virtual void GetSecurePlayerData(std::function<void(const SecurePlayerData&)> done) = 0;
    virtual void GetPlayerData(DataAction done) = 0;
    virtual void SetPlayerData(const Json& data, BoolAction done) = 0;
    virtual void UpdatePlayerData(const Json& upserted, const std::vector<std::string>& deletedKeys,
                                  BoolAction done) = 0;

    /// Sends a request. Without data (null) it is a GET, otherwise a POST. Execute gives the answer as untyped data,
    /// ExecuteRaw as the text that was received.
    virtual void Execute(const std::string& name, const Json& data, RESTAPIRequest::DictionaryAction success,
                         FailureAction failure, RequestPriority priority = RequestPriority::Normal,
                         std::shared_ptr<const TimeoutErrorSettings> settings = nullptr) = 0;
    virtual void ExecuteRaw(const std::string& name, const Json& data, RESTAPIRequest::RawDataAction success,
                            FailureAction failure, RequestPriority priority = RequestPriority::Normal,
                            std::shared_ptr<const TimeoutErrorSettings> settings = nullptr) = 0;

    virtual void LogOut() = 0;
    virtual void Disconnect() = 0;
    virtual void Reconnect() = 0;
    virtual void DeleteAccount(const std::string& endpoint, RESTAPIRequest::DictionaryAction success,
                               FailureAction failure) = 0;

    virtual std::string UserId() const = 0;
    virtual std::string UserToken() const = 0;
    virtual std::string UserTokenType() const = 0;
    virtual std::vector<std::string> UserTokenSocialTypes() const = 0;
    virtual std::vector<std::string> UserTokenSocialIDs() const = 0;
    virtual bool IsConnected() const = 0;
    virtual bool IsLoggedIn() const = 0;
    virtual HostType GetHostType() const = 0;
    virtual void SetHostType(HostType type) = 0;
    virtual std::string Host() const = 0;
    virtual void SetHost(const std::string& host) = 0;
    /// Whether a request is on its way or waits, also for the connection or for another attempt.
    virtual bool HasOpenRequests() const = 0;
    /// Where the server can save nothing at the moment, mostly because the disk is full. Empty while all is well.
    virtual std::string FullFolder() const = 0;
    virtual int NumRequests() const = 0;
    virtual int NumSuccessfulRequests() const = 0;
    virtual int NumFailedRequests() const = 0;
    virtual double RPS() const = 0;  // requests per second since the start of the session
    virtual bool AllowRequestRequeue() const = 0;
    virtual void SetAllowRequestRequeue(bool allow) = 0;
    virtual std::optional<DateTime> RegionWillSunsetAt() const = 0;
};

/// A connection that knows the player's address as the server sees it.
class IBackendIpAddress : public IBackend {
public:
    virtual std::string UserIpAddress() const = 0;
};

}  // namespace gridlane
