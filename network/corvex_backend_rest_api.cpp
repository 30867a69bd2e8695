#include "network/corvex_backend_rest_api.h"

#include "contracts/network/outcome.h"
#include "engine/core/while_alive.h"
#include "engine/program/main_thread.h"
#include "network/formatters/record_formatter.h"
#include "network/records/session_responses.h"
#include "network/secrets.h"
#include "platform/corvex_player_prefs.h"
#include "platform/device_facts.h"
#include "platform/device_identity.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/kept_file.h"
#include "platform/languages/language.h"
#include "platform/time/time_utils.h"

namespace gridlane {

/// What the session needs of an answer.
struct SessionAnswer {
    std::string token{};
    std::string ip{};
    std::string regionWillSunsetAt{};
    bool wentBackToCopy = false;
};

/// One step on the way to an access token.
struct SessionRequest {
    const char* path;
    RESTAPIConnectionState next;
    SessionAnswer (*read)(const std::string& answer);
};

namespace {

using State = RESTAPIConnectionState;

constexpr const char* kNoToken = "Empty";              // stands for "no token" in the stored settings
constexpr std::string_view kHadTokenKey = "HadToken";  // kept among the general settings, which are in another file
constexpr int kMostRenewals = 2;  // in a row: a server whose tokens are all expired gives no better ones
constexpr const char* kAssociatePath = "api/game/associate";

const std::string& TextOf(const OptionalText& token) {
    if (token->empty()) {
        throw RecordError("The answer holds no token");
    }
    return *token;
}

template <class T>
std::shared_ptr<T> Read(const std::string& text) {
    std::shared_ptr<T> answer = ReadRecord<T>(text);
    return answer ? answer : std::make_shared<T>();
}

const SessionRequest kFactory{"reg/factory", State::Register, [](const std::string& text) {
                                  auto answer = Read<RegistrationFactoryResponseDto>(text);
                                  return SessionAnswer{TextOf(answer->registrationToken)};
                              }};
const SessionRequest kRegister{"api/game/register", State::Login, [](const std::string& text) {
                                   auto answer = Read<GameRegisterResponseDto>(text);
                                   return SessionAnswer{TextOf(answer->loginToken)};
                               }};
const SessionRequest kLogin{"api/game/login_v2", State::Access, [](const std::string& text) {
                                auto answer = Read<LoginResponseDto>(text);
                                return SessionAnswer{TextOf(answer->accessToken), *answer->ip,
                                                     *answer->regionWillSunsetAt, answer->wentBackToCopy};
                            }};
const SessionRequest kRefresh{"api/refresh", State::Access, [](const std::string& text) {
                                  auto answer = Read<RefreshResponseDto>(text);
                                  return SessionAnswer{TextOf(answer->accessToken)};
                              }};

std::string TokenKey(const std::string& hostType) {
    return "RESTAPIToken" + hostType;
}
std::string TokenTypeKey(const std::string& hostType) {
    return "RESTAPITokenType" + hostType;
}

/// The token in the answer to a link request; an empty one when the answer holds none that can be read.
SessionToken TokenOfAssociation(const std::string& answer) {
    try {
        return SessionToken(*Read<GameAssociateResponseDto>(answer)->accessToken);
    } catch (const RecordError& error) {
        Log::Error(fmt::format("The answer to an association can't be read: {}", error.what()));
        return {};
    }
}

/// The player's language in the form that the server uses: ES-MX.
std::string Locale() {
    return Language::LanguageCodeToString(Language::CurrentLanguage());
}

/// The id by which the attribution service would know this installation.
std::string InstallationId() {
    constexpr std::string_view kKey = "AppsFlyerId";
    if (!CorvexPlayerPrefs::HasKey(kKey, false)) {
        CorvexPlayerPrefs::SetString(kKey, GUID::Generate().ToString(), false);
    }
    return CorvexPlayerPrefs::GetString(kKey, "", false);
}

Json SocialAccount(ESocialProvider provider, const std::string& accessToken) {
    return {{"socialType", SessionToken::SocialTypeOf(provider)}, {"socialAccessToken", accessToken}};
}

}  // namespace

CorvexBackend_RESTAPI::CorvexBackend_RESTAPI(HostType type, const std::string& host, std::shared_ptr<IHttpClient> http)
    : RestApiPipeline(host, std::move(http)), hostType(type) {
    if (ReadStoredToken()) {
        newPlayer = false;
        previousUserId = UserId();
        state = State::Access;
    } else {
        bool isMissing = !std::filesystem::exists(Prefs::BuildPath("backend"));
        m_isTokenLost = tokenPrefs.WasRefused() || (isMissing && CorvexPlayerPrefs::HasKey(kHadTokenKey, false));
    }
}

// The stored token

bool CorvexBackend_RESTAPI::ReadStoredToken() {
    if (tokenPrefs.Count() == 0) {
        MigrateStoredToken();
    }
    std::string name = ToText(hostType);
    Log::Info("Reading the token for " + name);
    std::string text = tokenPrefs.GetString(TokenKey(name), "");
    if (text.empty() || text == kNoToken) {
        Log::Info("No token read.");
        return false;
    }
    token = SessionToken(text);
    tokenType = static_cast<State>(tokenPrefs.GetInt(TokenTypeKey(name), 0));
    return true;
}

/// Moves an old token to its present place: tokens were once kept among the general settings.
void CorvexBackend_RESTAPI::MigrateStoredToken() {
    Log::Info("Attempt to Migrate");
    if (CorvexPlayerPrefs::LocalPrefs().Count() == 0) {
        return;
    }
    Log::Info("We have data in local prefs to migrate");
    for (const EnumType::Entry& environment : TypeOf<HostType>().Entries()) {
        Log::Info("Try migrate environment " + environment.name);
        Log::Info("Did not find token in tokenPrefs. Looking in playerprefs");
        if (environment.name != ToText(HostType::Prod)) {
            continue;
        }
        Log::Info("Is prod environment");
        std::string text = CorvexPlayerPrefs::GetString(TokenKey(environment.name), "");
        if (text.empty() || text == kNoToken) {
            Log::Info("Migration failed");
            continue;
        }
        tokenPrefs.SetString(TokenKey(environment.name), text);
        tokenPrefs.SetInt(TokenTypeKey(environment.name), CorvexPlayerPrefs::GetInt(TokenTypeKey(environment.name), 0));
        Log::Info("Migration successful");
    }
}

void CorvexBackend_RESTAPI::WriteToken() {
    if (IsStopped()) {
        return;  // the player may just have deleted the account, and all tokens with it
    }
    std::string name = ToText(hostType);
    if (tokenPrefs.GetInt(TokenTypeKey(name), 0) != static_cast<int>(tokenType)) {
        tokenPrefs.SetInt(TokenTypeKey(name), static_cast<int>(tokenType));  // first: a token is of no use without it
    }
    tokenPrefs.SetString(TokenKey(name), token.Text());
    CorvexPlayerPrefs::SetBool(kHadTokenKey, true, false);
    BackendDebugLog("Wrote the token " + TokenKey(name));
}

void CorvexBackend_RESTAPI::DeleteTokens() {
    try {
        KeptFile(Prefs::BuildPath("backend")).Write("0\n");
    } catch (const std::exception& error) {
        Log::Error(fmt::format("Unable to delete backend prefs tokens, {}", error.what()));
    }
}

std::string CorvexBackend_RESTAPI::UserId() const {
    return tokenType >= State::Register ? token.UserId() : "";
}

void CorvexBackend_RESTAPI::SetHostType(HostType type) {
    BackendDebugLog("The host type is now " + ToText(type));
    hostType = type;
}

void CorvexBackend_RESTAPI::CheckUserChange() {
    if (state == State::Access && UserId() != previousUserId) {
        if (!previousUserId.empty()) {
            DropWaitingChanges();
        }
        previousUserId = UserId();
        UserChanged.Raise(previousUserId);
    }
}

// The way to an access token

std::string CorvexBackend_RESTAPI::BearerToken() const {
    return state == State::Factory ? "" : token.Text();
}

void CorvexBackend_RESTAPI::StepSession() {
    if (std::exchange(wasTurnedAway, false) && state != State::Access) {
        state = State::Unknown;  // stop until the next login, or the same request would go out in every frame
    }
    bool mayGoOn = !upgradeRequired && !regionUnsupported;
    if ((state == State::Register && tokenType != State::Register) ||
        (state == State::Login && tokenType != State::Login && tokenType != State::Access)) {
        state = State::Factory;
    } else if (state == State::Factory) {
        QueueAhead(kFactory, {{"appId", DeviceFacts::GetBundleIdentifier()},
                              {"appVersion", DeviceFacts::GetBundleVersion()},
                              {"deviceId", DeviceIdentity::DeviceIdentifier()}});
    } else if (state == State::Register && mayGoOn) {
        QueueAhead(kRegister, {{"locale", Locale()}});
    } else if (state == State::Login && mayGoOn) {
        QueueAhead(kLogin, LoginBody(Json::object()));
    }
}

AnswerRule::Then CorvexBackend_RESTAPI::RenewToken(RESTAPIRequest& request) {
    using Then = AnswerRule::Then;
    if (state != State::Access) {
        state = ++m_walksBegunAnew > kMostRenewals ? State::Unknown : State::Factory;
        return state == State::Unknown ? Then::Fail : Then::Drop;
    }
    if (request.Url == Host() + kRefresh.path) {
        return Then::Drop;  // the request that waits for the token asks for another one, or gives up
    }
    if (++request.Renewals > kMostRenewals) {
        return Then::Fail;
    }
    QueueAhead(kRefresh, Json::object());
    return Then::Retry;
}

/// Queues a request of the session before everything else that waits, unless one of its kind waits already.
void CorvexBackend_RESTAPI::QueueAhead(const SessionRequest& kind, const Json& body) {
    if (!IsQueued(Host() + kind.path)) {
        RESTAPIRequest request = MakeSessionRequest(kind, body);
        request.RequestTime = 0;
        Queue(std::move(request));
    }
}

/// Makes a request of the session. Its callbacks may keep a pointer to this object, because only this object calls
/// them.
RESTAPIRequest CorvexBackend_RESTAPI::MakeSessionRequest(const SessionRequest& kind, const Json& body) {
    return {
        .Url = Host() + kind.path,
        .Payload = body.dump(),
        .RawDataSuccessCallback =
            [this, &kind](const std::string& text) {
                try {
                    OnSessionAnswer(kind, kind.read(text));
                } catch (const RecordError& error) {
                    OnSessionRequestFailed(kind, 200, error.what());
                }
            },
        .FailureCallback = [this, &kind](int status,
                                         const std::string& message) { OnSessionRequestFailed(kind, status, message); },
        .Priority = RequestPriority::VeryUrgent};
}

void CorvexBackend_RESTAPI::OnSessionAnswer(const SessionRequest& kind, const SessionAnswer& answer) {
    token = SessionToken(answer.token);
    tokenType = state = kind.next;
    CheckUserChange();
    if (&kind == &kLogin) {
        userIpAddress = answer.ip;
        regionWillSunsetAt.reset();
        if (!answer.regionWillSunsetAt.empty()) {
            regionWillSunsetAt = TimeUtils::ParseJavaScriptISODateTimeString(answer.regionWillSunsetAt);
            RegionSunsetDateReceived.Raise();
        }
        if (answer.wentBackToCopy) {
            WentBackToCopy.Raise();
        }
        LogInSuccess.Raise(newPlayer);
        newPlayer = false;
    }
    if (state == State::Access) {
        WriteToken();
    }
}

void CorvexBackend_RESTAPI::OnSessionRequestFailed(const SessionRequest& kind, int status, const std::string& message) {
    if (WasDropped(status)) {
        return;  // the login begins anew once the player has read the message
    }
    IncrementBackoffIndex();
    Log::Error(fmt::format("Received status code: {} - {}", status, WithoutSecrets(message)));
    LogInFailure.Raise(&kind == &kLogin ? ErrorOfLogin(status, message) : AuthenticationError::Unknown, nullptr,
                       nullptr);
}

Json CorvexBackend_RESTAPI::LoginBody(Json body) const {
    body["locale"] = Locale();
    if (FeatureSetManager::Milestones()) {
        body["haveGoalsProgressed"] = "True";
    }
    body["appsFlyerId"] = InstallationId();
    body["platform"] = "android";
    return body;
}

AuthenticationError CorvexBackend_RESTAPI::ErrorOfLogin(int status, const std::string& message) const {
    if (status == 401 && state == State::Access && !IsExpiredToken(message)) {
        return AuthenticationError::UnknownPlayer;
    }
    if (status == 400 && message == "Social mapping is attached to a different account") {
        return AuthenticationError::MappedToDifferentAccount;
    }
    if (status == 400 && message == "No account associated with social details") {
        return AuthenticationError::AccountNotMappedToSocial;
    }
    return AuthenticationError::Unknown;
}

void CorvexBackend_RESTAPI::LogIn(ESocialProvider provider, const std::string& accessToken) {
    upgradeRequired = wasTurnedAway = false;
    if (m_isTokenLost) {
        MainThread::Answer(
            WhileAlive(this, [this] { LogInFailure.Raise(AuthenticationError::LostPlayer, nullptr, nullptr); }));
        return;
    }
    if (state != State::Access) {
        m_walksBegunAnew = 0;
        state = State::Factory;
        return;
    }
    if (IsQueued(Host() + kLogin.path)) {
        return;  // everybody hears how that one ends
    }
    Json account = provider == ESocialProvider::k_eNone ? Json::object() : SocialAccount(provider, accessToken);
    Queue(MakeSessionRequest(kLogin, LoginBody(std::move(account))));
}

void CorvexBackend_RESTAPI::LogInWithDeviceId(const std::string&, const std::string&) {
    regionUnsupported = false;
    LogIn(ESocialProvider::k_eNone, "");
}
void CorvexBackend_RESTAPI::LogInWithFacebook(const std::string& accessToken, bool) {
    regionUnsupported = false;
    LogIn(ESocialProvider::k_eFacebook, accessToken);
}
void CorvexBackend_RESTAPI::LogInWithPlayGameServices(const std::string& accessToken, bool) {
    regionUnsupported = false;
    LogIn(ESocialProvider::k_eGooglePlayGameServices, accessToken);
}
void CorvexBackend_RESTAPI::LogInWithAmazon(const std::string& accessToken, bool) {
    LogIn(ESocialProvider::k_eAmazon, accessToken);
}
void CorvexBackend_RESTAPI::LogInWithApple(const std::string& accessToken, bool) {
    LogIn(ESocialProvider::k_eApple, accessToken);
}

// Linked social accounts

void CorvexBackend_RESTAPI::AssociateFacebook(const std::string& accessToken, bool relogin, bool forceSwitch) {
    Associate(ESocialProvider::k_eFacebook, accessToken, relogin, forceSwitch);
}
void CorvexBackend_RESTAPI::AssociatePlayGameServices(const std::string& accessToken, bool relogin, bool forceSwitch) {
    Associate(ESocialProvider::k_eGooglePlayGameServices, accessToken, relogin, forceSwitch);
}
void CorvexBackend_RESTAPI::AssociateAmazon(const std::string& accessToken, bool relogin, bool forceSwitch) {
    Associate(ESocialProvider::k_eAmazon, accessToken, relogin, forceSwitch);
}
void CorvexBackend_RESTAPI::AssociateApple(const std::string& accessToken, bool relogin, bool forceSwitch) {
    Associate(ESocialProvider::k_eApple, accessToken, relogin, forceSwitch);
}

void CorvexBackend_RESTAPI::Associate(ESocialProvider provider, const std::string& accessToken, bool relogin,
                                      bool forceSwitch) {
    Json account = SocialAccount(provider, accessToken);
    std::string payload = account.dump();
    Queue({.Url = Host() + kAssociatePath,
           .Payload = std::move(payload),
           .RawDataSuccessCallback =
               [=, this](const std::string& text) {
                   BackendDebugLog("Associate success: ");
                   OnAssociated(provider, text, account, relogin, forceSwitch);
               },
           .FailureCallback = [=, this](int status,
                                        const std::string& message) { OnAssociationFailed(provider, status, message); },
           .Priority = RequestPriority::Urgent});
}

void CorvexBackend_RESTAPI::OnAssociated(ESocialProvider provider, const std::string& answer, Json account,
                                         bool relogin, bool forceSwitch) {
    SessionToken newToken = TokenOfAssociation(answer);
    if (newToken.UserId().empty()) {
        AssociateFailure.Raise(provider, AssociationError::Unknown);  // otherwise the caller would wait for ever
        return;
    }
    BackendDebugLog("Associate: Have token for user");
    BackendDebugLog(fmt::format("Associate: IsLoggedIn = {}", IsLoggedIn() ? "True" : "False"));
    BackendDebugLog(fmt::format("Associate: UserId = {}. access token userId = {}", UserId(), newToken.UserId()));
    bool isLoggedInAgain = false;
    if (!IsLoggedIn() || newToken.UserId() == UserId()) {
        BackendDebugLog("Associate: User not logged in, setting new token");
        token = std::move(newToken);
        WriteToken();
    } else {
        BackendDebugLog("Associate: Logged in");
        if (forceSwitch) {
            token = std::move(newToken);
            WriteToken();
            if (relogin) {
                BackendDebugLog("Associate: Relogging in...");
                upgradeRequired = regionUnsupported = false;
                Queue(MakeSessionRequest(kLogin, LoginBody(std::move(account))));
                isLoggedInAgain = true;
            }
            CheckUserChange();
        }
    }
    AssociateSuccess.Raise(provider);
    if (!isLoggedInAgain || !WaitsForRelogin()) {
        LogInSuccess.Raise(newPlayer);
    }
}

AssociationError CorvexBackend_RESTAPI::ErrorOfAssociation(int status, const std::string& message) const {
    constexpr std::pair<std::string_view, AssociationError> kMessages[] = {
        {"Social mapping already exists", AssociationError::SameAccount},
        {"jwt expired", AssociationError::ExpiredAuthToken},
        {"invalid_grant: Bad Request", AssociationError::BadRequest},
    };
    for (const auto& [text, error] : kMessages) {
        if (status == 400 && message.find(text) != std::string::npos) {
            return error;
        }
    }
    return AssociationError::Unknown;
}

void CorvexBackend_RESTAPI::OnAssociationFailed(ESocialProvider provider, int status, const std::string& message) {
    BackendDebugLog(
        fmt::format("Associate failed: status code = {}. errorMessage: {}", status, WithoutSecrets(message)));
    AssociationError error = ErrorOfAssociation(status, message);
    if (error == AssociationError::ExpiredAuthToken) {
        token.ForgetSocialAccount(SessionToken::SocialTypeOf(provider));
    }
    AssociateFailure.Raise(provider, error);
}

void CorvexBackend_RESTAPI::NotImplemented(const char* operation) {
    throw std::logic_error(fmt::format("{} is not implemented", operation));
}

}  // namespace gridlane
