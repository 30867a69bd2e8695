// The only way by which the game reaches its server.
#pragma once

#include "network/i_backend.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

class RecordFormatter;
struct Record;

/// Passes everything on to the connection that Init gives it, and raises the connection's signals as its own. Before
/// Init it can only say that it isn't connected and that nobody is logged in.
class CorvexBackend : public CorvexSingleton<CorvexBackend> {
    DESCRIBE(CorvexBackend, CorvexSingleton<CorvexBackend>)
public:
    using HostType = gridlane::HostType;
    using AuthenticationError = gridlane::AuthenticationError;
    using AssociationError = gridlane::AssociationError;
    using PublicPlayerData = gridlane::PublicPlayerData;
    using SecurePlayerData = gridlane::SecurePlayerData;
    using IBackend = gridlane::IBackend;
    using IBackendIpAddress = gridlane::IBackendIpAddress;
    class Request;

    Signal<bool> ServerLogInSuccess;  // true for a new player
    Signal<AuthenticationError, std::shared_ptr<const PublicPlayerData>, std::shared_ptr<const Json>> ServerLogInFail;
    Signal<> AccountDeleted;
    Signal<ESocialProvider> AssociateSuccess;
    Signal<ESocialProvider, AssociationError> AssociateFail;
    Signal<> UsedOnAnotherDevice;
    Signal<std::string> UserChanged;  // the new user's id
    Signal<> UpgradeRequired;
    Signal<> EndpointDisabled;
    Signal<> RegionUnsupported;
    Signal<> RegionSunsetDateReceived;
    Signal<> WentBackToCopy;  // the server uses an older copy of its data, so the latest progress may be missing
    Signal<std::string> ServerLogWritten;
    Signal<std::string> ServerLogErrorWritten;
    Signal<std::string> ServerLogWarningWritten;

    /// The kind of server that this program was started for.
    static HostType CurrentHostType() { return s_hostType; }
    static void SetCurrentHostType(HostType type) { s_hostType = type; }

    /// Sets the connection. An earlier one is stopped first: it sends, stores and reports nothing more.
    void Init(std::shared_ptr<IBackend> backend);

    // These must not be called before Init.
    void SetDefaultHeader(const std::string& header, const std::string& value) {
        m_backend->SetDefaultHeader(header, value);
    }
    void LogOut() { m_backend->LogOut(); }
    void LogInWithDeviceId(const std::string& deviceId, const std::string& displayName) {
        m_backend->LogInWithDeviceId(deviceId, displayName);
    }
    void LogInWithFacebook(const std::string& accessToken, bool allowSwitch) {
        m_backend->LogInWithFacebook(accessToken, allowSwitch);
    }
    void LogInWithGameCenter(const GameCenterIdentity& identity, bool allowSwitch) {
        m_backend->LogInWithGameCenter(identity, allowSwitch);
    }
    void LogInWithPlayGameServices(const std::string& accessToken, bool allowSwitch) {
        m_backend->LogInWithPlayGameServices(accessToken, allowSwitch);
    }
    void LogInWithAmazon(const std::string& accessToken, bool allowSwitch) {
        m_backend->LogInWithAmazon(accessToken, allowSwitch);
    }
    void LogInWithApple(const std::string& accessToken, bool allowSwitch) {
        m_backend->LogInWithApple(accessToken, allowSwitch);
    }
    void LogInWithCredentials(const std::string& userName, const std::string& password) {
        m_backend->LogInWithCredentials(userName, password);
    }
    void AssociateFacebook(const std::string& accessToken, bool relogin, bool forceSwitch) {
        m_backend->AssociateFacebook(accessToken, relogin, forceSwitch);
    }
    void AssociateGameCenter(const GameCenterIdentity& identity, bool relogin) {
        m_backend->AssociateGameCenter(identity, relogin);
    }
    void AssociatePlayGameServices(const std::string& accessToken, bool relogin, bool forceSwitch) {
        m_backend->AssociatePlayGameServices(accessToken, relogin, forceSwitch);
    }
    void AssociateAmazon(const std::string& accessToken, bool relogin, bool forceSwitch) {
        m_backend->AssociateAmazon(accessToken, relogin, forceSwitch);
    }
    void AssociateApple(const std::string& accessToken, bool relogin, bool forceSwitch) {
        m_backend->AssociateApple(accessToken, relogin, forceSwitch);
    }
    void GetSecurePlayerData(std::function<void(const SecurePlayerData&)> done) {
        m_backend->GetSecurePlayerData(std::move(done));
    }
    void GetPlayerData(IBackend::DataAction done) { m_backend->GetPlayerData(std::move(done)); }
    void SetPlayerData(const Json& data, IBackend::BoolAction done) { m_backend->SetPlayerData(data, std::move(done)); }
    void UpdatePlayerData(const Json& upserted, const std::vector<std::string>& deletedKeys,
                          IBackend::BoolAction done) {
        m_backend->UpdatePlayerData(upserted, deletedKeys, std::move(done));
    }
    HostType Type() const { return m_backend->GetHostType(); }
    void SetType(HostType type) { m_backend->SetHostType(type); }
    std::string Host() const { return Ask(&IBackend::Host); }
    void SetHost(const std::string& host) { m_backend->SetHost(host); }

    // These may be called before Init, too.
    std::string UserId() const { return Ask(&IBackend::UserId); }
    std::string UserToken() const { return Ask(&IBackend::UserToken); }
    std::string UserTokenType() const { return Ask(&IBackend::UserTokenType); }
    std::vector<std::string> UserTokenSocialTypes() const { return Ask(&IBackend::UserTokenSocialTypes); }
    std::vector<std::string> UserTokenSocialIDs() const { return Ask(&IBackend::UserTokenSocialIDs); }
    bool IsConnected() const { return Ask(&IBackend::IsConnected); }
    bool IsLoggedIn() const { return Ask(&IBackend::IsLoggedIn); }
    bool AllowRequestRequeue() const { return Ask(&IBackend::AllowRequestRequeue); }
    void SetAllowRequestRequeue(bool allow) {
        if (m_backend) {
            m_backend->SetAllowRequestRequeue(allow);
        }
    }
    bool HasOpenRequests() const { return Ask(&IBackend::HasOpenRequests); }
    std::string FullFolder() const { return Ask(&IBackend::FullFolder); }
    int NumRequests() const { return Ask(&IBackend::NumRequests); }
    int NumSuccessfulRequests() const { return Ask(&IBackend::NumSuccessfulRequests); }
    int NumFailedRequests() const { return Ask(&IBackend::NumFailedRequests); }
    double RPS() const { return Ask(&IBackend::RPS); }
    std::optional<DateTime> RegionWillSunsetAt() const { return Ask(&IBackend::RegionWillSunsetAt); }
    /// The player's address as the server sees it; "No IP" when the connection doesn't know it.
    std::string UserIpAddress() const;

    /// Sends a request. Without data (null) it is a GET, otherwise a POST. An answer that can't be read counts as a
    /// failure.
    void Execute(const std::string& name, const Json& data, RESTAPIRequest::DictionaryAction success,
                 FailureAction failure);
    void Execute(const std::string& name, const Json& data, const RecordFormatter& answer,
                 std::function<void(const std::shared_ptr<Record>&)> success, FailureAction failure,
                 RequestPriority priority = RequestPriority::Normal,
                 std::shared_ptr<const TimeoutErrorSettings> settings = nullptr);
    template <class T>
    void Execute(const std::string& name, const Json& data,
                 std::type_identity_t<std::function<void(std::shared_ptr<T>)>> success, FailureAction failure,
                 RequestPriority priority = RequestPriority::Normal,
                 std::shared_ptr<const TimeoutErrorSettings> settings = nullptr) {
        Execute(
            name, data, T::StaticFormatter(),
            [success = std::move(success)](const std::shared_ptr<Record>& answer) {
                if (success) {
                    success(std::static_pointer_cast<T>(answer));
                }
            },
            std::move(failure), priority, std::move(settings));
    }
    void Execute(std::shared_ptr<Request> request, std::function<void(const std::shared_ptr<Request>&)> completed);
    /// Deletes the player's account. `success` gets the id of the deleted user, or an empty text when the server
    /// doesn't send it.
    void DeleteAccount(std::function<void(const std::string&)> success, FailureAction failure);

protected:
    void OnDestroyed() override;

private:
    static constexpr const char* kDeleteAccountEndpoint = "api/game/deleteuser";

    static inline HostType s_hostType = HostType::Prod;

    template <class R>
    R Ask(R (IBackend::*question)() const) const {
        return m_backend ? (m_backend.get()->*question)() : R();
    }

    std::shared_ptr<IBackend> m_backend;
};

/// A request as an object that a routine can wait for: AWAIT(Until([request] { return request->Complete(); })).
class CorvexBackend::Request : public Object {
public:
    Signal<> OnSuccess;
    Signal<int, std::string> OnFail;

    virtual std::string Name() const = 0;  // the endpoint's
    virtual int NumArgs() const = 0;       // how many entries Prepare adds
    virtual void Prepare(Json& payload) = 0;
    virtual void ParseResponse(const Json& answer) = 0;
    virtual void HandleError() {}

    bool Complete() const { return !m_inProgress; }
    bool Succeeded() const { return !m_inProgress && m_statusCode == 0; }
    int StatusCode() const { return m_statusCode; }
    const std::string& Error() const { return m_error; }

private:
    friend class CorvexBackend;
    bool m_inProgress = false;
    int m_statusCode = 0;
    std::string m_error;
};

}  // namespace gridlane
