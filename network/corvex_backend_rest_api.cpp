/*
 * Gets and renews the token by which the server knows the player, and links social accounts to
 * that player. m_walk says how far the session is: StepSession queues the request for its present
 * state, and OnSessionAnswer takes the new token and moves the walk on, from Factory through
 * Register and Login to Access. Once logged in, RenewToken has a token refreshed that was turned
 * away, and LogIn queues a login of its own. Associate may bring the token of another player,
 * which replaces the present one only when the caller forces it. Token and walk must fit together,
 * because UserId reads both.
 */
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
#include "platform/languages/language.h"
#include "platform/time/time_utils.h"

namespace gridlane {

/// What the session needs of an answer.
struct SessionAnswer {
    // The empty defaults let a request give the token alone; only kLogin fills in the other
    // fields.
    std::string token{};
    std::string ip{};
    std::string regionWillSunsetAt{};
    bool wentBackToCopy = false;
};

/// One step on the way to an access token.
struct SessionRequest {
    const char* path;
    // The state that the walk reaches once the answer is accepted.
    RESTAPIConnectionState next;
    // Throws RecordError when the answer can't be read or holds no token, which MakeSessionRequest
    // turns into a failure with status 200.
    SessionAnswer (*read)(const std::string& answer);
};

namespace {

using State = RESTAPIConnectionState;

constexpr int kMostRenewals = 2;  // in a row: a server whose tokens are all expired gives no better ones
constexpr const char* kAssociatePath = "api/game/associate";
constexpr int kAttemptsToAssociate = 3;  // the player waits for it, and can play without

const std::string& TextOf(const OptionalText& token) {
    if (token->empty()) {
        throw RecordError("The answer holds no token");
    }
    return *token;
}

template <class T>
std::shared_ptr<T> Read(const std::string& text) {
    // A null record becomes one with default values, so callers can read its fields without a
    // check; a token missing from it is then noticed by TextOf.
    std::shared_ptr<T> answer = ReadRecord<T>(text);
    return answer ? answer : std::make_shared<T>();
}

// These four must live as long as the program: callbacks keep references to them, and
// OnSessionAnswer and OnSessionRequestFailed recognise the login by the address of kLogin. A copy
// of kLogin would not count as a login.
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

/// The token in the answer to a link request; an empty one when the answer holds none that can be read.
SessionToken TokenOfAssociation(const std::string& answer) {
    try {
        // An absent token is no error here, unlike in TextOf: OnAssociated finds that the token
        // names no user, and reports the failure to the caller.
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
    // The id is made once and stored, so that every later login from this installation sends the
    // same one.
    if (!CorvexPlayerPrefs::HasKey(kKey, false)) {
        CorvexPlayerPrefs::SetString(kKey, GUID::Generate().ToString(), false);
    }
    return CorvexPlayerPrefs::GetString(kKey, "", false);
}

// The part of a login or link request that names the social account. LoginBody can add its own
// entries to it.
Json SocialAccount(ESocialProvider provider, const std::string& accessToken) {
    return {{"socialType", SessionToken::SocialTypeOf(provider)}, {"socialAccessToken", accessToken}};
}

}  // namespace

CorvexBackend_RESTAPI::CorvexBackend_RESTAPI(HostType type, const std::string& host, std::shared_ptr<IHttpClient> http)
    : RestApiPipeline(host, std::move(http)), hostType(type) {
    // Takes up the session where the stored token left it. Without a stored token, token and walk
    // keep their initial values.
    std::optional<StoredToken::Content> stored = m_storedToken.Read(type);
    if (!stored) {
        return;
    }
    token = SessionToken(stored->text);
    if (stored->kind == State::Access) {
        // Must come before UserId() is asked below, because that looks at the walk's token type as
        // well as at the token.
        m_walk.Arrive(State::Access);
        newPlayer = false;
        // Otherwise the first CheckUserChange would take the stored player for a new one and raise
        // UserChanged.
        previousUserId = UserId();
    } else {
        m_walk.RestAt(stored->kind);
    }
}

void CorvexBackend_RESTAPI::WriteToken() {
    if (IsStopped()) {
        return;  // the player may just have deleted the account, and all tokens with it
    }
    m_storedToken.Write(hostType, {token.Text(), m_walk.TokenType()});
    BackendDebugLog("Wrote the token for " + ToText(hostType));
}

std::string CorvexBackend_RESTAPI::UserId() const {
    return m_walk.TokenType() >= State::Register ? token.UserId() : "";
}

void CorvexBackend_RESTAPI::SetHostType(HostType type) {
    BackendDebugLog("The host type is now " + ToText(type));
    hostType = type;
}

void CorvexBackend_RESTAPI::CheckUserChange() {
    // From no user to "a" only the signal is raised, and waiting changes stay. From "a" to "b"
    // they are dropped first, because they belong to "a", and that happens before the signal so
    // that changes made by its listeners survive.
    if (IsLoggedIn() && UserId() != previousUserId) {
        if (!previousUserId.empty()) {
            DropWaitingChanges();
        }
        // Set before the signal is raised, so a listener that leads back here finds no further
        // change.
        previousUserId = UserId();
        UserChanged.Raise(previousUserId);
    }
}

// The way to an access token

std::string CorvexBackend_RESTAPI::BearerToken() const {
    // The first request asks for a token and so goes out without one, even if an old one is still
    // held.
    return m_walk.At() == State::Factory ? "" : token.Text();
}

// Queues the request that the walk's present state calls for. It can be called again while that
// request waits, because QueueAhead adds no second one. In the Access state there is nothing to
// do.
void CorvexBackend_RESTAPI::StepSession() {
    // The exchange comes first in the condition, so the flag is cleared even when the player is
    // logged in.
    if (std::exchange(wasTurnedAway, false) && !IsLoggedIn()) {
        m_walk.End();  // or the same request would go out in every frame
    }
    // An outdated program or an unsupported region stops the walk before Register and Login, but
    // not before Factory.
    bool mayGoOn = !upgradeRequired && !regionUnsupported;
    if (m_walk.At() == State::Factory) {
        QueueAhead(kFactory, {{"appId", DeviceFacts::GetBundleIdentifier()},
                              {"appVersion", DeviceFacts::GetBundleVersion()},
                              {"deviceId", DeviceIdentity::DeviceIdentifier()}});
    } else if (m_walk.At() == State::Register && mayGoOn) {
        QueueAhead(kRegister, {{"locale", Locale()}});
    } else if (m_walk.At() == State::Login && mayGoOn) {
        QueueAhead(kLogin, LoginBody(Json::object()));
    }
}

// Decides what becomes of a request whose token was turned away: dropped, failed, or sent again
// behind a refresh.
AnswerRule::Then CorvexBackend_RESTAPI::RenewToken(RESTAPIRequest& request) {
    using Then = AnswerRule::Then;
    // Without an access token there is nothing to refresh. If the walk may start again, this
    // request is dropped, since StepSession makes new ones.
    if (!IsLoggedIn()) {
        return m_walk.BeginAnew() ? Then::Drop : Then::Fail;
    }
    if (request.Url == Host() + kRefresh.path) {
        return Then::Drop;  // the request that waits for the token asks for another one, or gives up
    }
    // Counted for each request: the first and second time give 1 and 2, and the request is
    // retried; the third gives 3, and it fails.
    if (++request.Renewals > kMostRenewals) {
        return Then::Fail;
    }
    // Several requests turned away together share one refresh, because QueueAhead ignores the
    // later calls.
    QueueAhead(kRefresh, Json::object());
    return Then::Retry;
}

/// Queues a request for a token, for which everything else waits, unless one of its kind waits already.
void CorvexBackend_RESTAPI::QueueAhead(const SessionRequest& kind, const Json& body) {
    // Only the address is compared. If such a request waits already, the new body is discarded.
    if (!IsQueued(Host() + kind.path)) {
        RESTAPIRequest request = MakeSessionRequest(kind, body);
        // Replaces the place Login that MakeSessionRequest sets, which a login queued by LogIn or
        // OnAssociated keeps.
        request.QueuePlace = RESTAPIRequest::Place::Token;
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
                // Covers OnSessionAnswer as well, which throws the same error for a token that
                // names no player.
                try {
                    OnSessionAnswer(kind, kind.read(text));
                } catch (const RecordError& error) {
                    OnSessionRequestFailed(kind, 200, error.what());
                }
            },
        .FailureCallback = [this, &kind](int status,
                                         const std::string& message) { OnSessionRequestFailed(kind, status, message); },
        .QueuePlace = RESTAPIRequest::Place::Login};
}

void CorvexBackend_RESTAPI::OnSessionAnswer(const SessionRequest& kind, const SessionAnswer& answer) {
    SessionToken newToken(answer.token);
    if (kind.next != State::Register && newToken.UserId().empty()) {
        throw RecordError("The token names no player");  // it would replace a good one, and lock the player out
    }
    // The order matters: CheckUserChange asks IsLoggedIn and UserId, so it needs the new token and
    // the new state.
    token = std::move(newToken);
    m_walk.Arrive(kind.next);
    CheckUserChange();
    if (&kind == &kLogin) {
        userIpAddress = answer.ip;
        // A date from an earlier login must not outlast an answer without one. The new date is set
        // before the signal, so that listeners can read it.
        regionWillSunsetAt.reset();
        if (!answer.regionWillSunsetAt.empty()) {
            regionWillSunsetAt = TimeUtils::ParseJavaScriptISODateTimeString(answer.regionWillSunsetAt);
            RegionSunsetDateReceived.Raise();
        }
        if (answer.wentBackToCopy) {
            WentBackToCopy.Raise();
        }
        LogInSuccess.Raise(newPlayer);
        // Only the first successful login reports a new player; later ones in the same session
        // report false.
        newPlayer = false;
    }
    // The token for registering isn't written by itself. The one for the login is, so that a
    // restart goes on with the same player and doesn't register another.
    if (IsLoggedIn() || kind.next == State::Login) {  // from there on the player exists
        WriteToken();
    }
}

void CorvexBackend_RESTAPI::OnSessionRequestFailed(const SessionRequest& kind, int status, const std::string& message) {
    if (WasDropped(status)) {
        return;  // the login begins anew once the player has read the message
    }
    IncrementBackoffIndex();
    // Before the login a 401 only sends the walk back to its start, and listeners hear nothing of
    // it. When BeginAnew refuses, the failure is reported like any other.
    if (status == 401 && !IsLoggedIn() && m_walk.BeginAnew()) {
        return;
    }
    Log::Error(fmt::format("Received status code: {} - {}", status, WithoutSecrets(message)));
    // Only the login's messages are interpreted. The other requests of the session always report
    // Unknown.
    LogInFailure.Raise(&kind == &kLogin ? ErrorOfLogin(status, message) : AuthenticationError::Unknown, nullptr,
                       nullptr);
}

// Adds what every login sends to the given body, which is either empty or holds a social account.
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
    // Only the server's own words count, and not an answer that came in pieces: this one may cost the whole game.
    if (status == 401 && IsLoggedIn() && message == SessionToken::kUnknownToken) {
        return AuthenticationError::UnknownPlayer;
    }
    // The whole text must match, here and below; with a single word more the result is Unknown.
    if (status == 400 && message == "Social mapping is attached to a different account") {
        return AuthenticationError::MappedToDifferentAccount;
    }
    if (status == 400 && message == "No account associated with social details") {
        return AuthenticationError::AccountNotMappedToSocial;
    }
    return AuthenticationError::Unknown;
}

void CorvexBackend_RESTAPI::LogIn(ESocialProvider provider, const std::string& accessToken) {
    // A new attempt lifts the earlier refusals. Otherwise StepSession would end the walk or stop
    // before Register.
    upgradeRequired = wasTurnedAway = false;
    // No walk is begun in this case, because it would register a new player in place of the lost
    // one. WhileAlive ties the report to the life of this object.
    if (!IsLoggedIn() && m_storedToken.IsLost()) {
        MainThread::Answer(
            WhileAlive(this, [this] { LogInFailure.Raise(AuthenticationError::LostPlayer, nullptr, nullptr); }));
        return;
    }
    // On this way StepSession sends the requests, and their login names no social account.
    // Provider and access token matter only once the player is logged in.
    if (!IsLoggedIn()) {
        m_walk.Begin();
        return;
    }
    if (IsQueued(Host() + kLogin.path)) {
        return;  // everybody hears how that one ends
    }
    Json account = provider == ESocialProvider::k_eNone ? Json::object() : SocialAccount(provider, accessToken);
    Queue(MakeSessionRequest(kLogin, LoginBody(std::move(account))));
}

// Neither argument is used: the factory request takes the device's id from DeviceIdentity.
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
    // Kept as JSON beside its text, because OnAssociated may need the same account for a new
    // login.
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
           .Priority = RequestPriority::Urgent,
           .TimeoutErrorRequestSettings = std::make_shared<TimeoutErrorSettings>(TimeoutErrorSettings{
               .MaxAttempts = kAttemptsToAssociate, .ErrorMessage = "The server doesn't answer"})});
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
    // Must be worked out before the token is replaced, because UserId() reads the present one.
    // With "a" logged in and a token for "b", the link fails as AlreadyAssociated unless
    // forceSwitch is set, and the token of "a" stays.
    bool isAnotherPlayer = IsLoggedIn() && newToken.UserId() != UserId();
    if (isAnotherPlayer && !forceSwitch) {
        AssociateFailure.Raise(provider, AssociationError::AlreadyAssociated);
        return;
    }
    token = std::move(newToken);
    WriteToken();
    if (isAnotherPlayer && relogin) {
        BackendDebugLog("Associate: Relogging in...");
        // Refusals met by the previous player don't count for the next one.
        upgradeRequired = regionUnsupported = false;
        Queue(MakeSessionRequest(kLogin, LoginBody(std::move(account))));
    }
    CheckUserChange();
    AssociateSuccess.Raise(provider);
    // LogInSuccess comes from here when no new login was queued or nobody waits for it. Otherwise
    // OnSessionAnswer raises it once that login is answered, so it isn't raised here too early.
    if (!isAnotherPlayer || !relogin || !WaitsForRelogin()) {
        LogInSuccess.Raise(newPlayer);
    }
}

AssociationError CorvexBackend_RESTAPI::ErrorOfAssociation(int status, const std::string& message) const {
    // Comes first, because a dropped request has no message from the server that could be
    // compared.
    if (WasDropped(status)) {
        return AssociationError::NoResponse;
    }
    constexpr std::pair<std::string_view, AssociationError> kMessages[] = {
        {"Social mapping already exists", AssociationError::SameAccount},
        {"jwt expired", AssociationError::ExpiredAuthToken},
        {"invalid_grant: Bad Request", AssociationError::BadRequest},
    };
    for (const auto& [text, error] : kMessages) {
        // A part of the message is enough here, unlike in ErrorOfLogin: "Error: jwt expired" with
        // status 400 gives ExpiredAuthToken, but with status 401 it gives Unknown.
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
    // Only an expired social token makes the session forget the account. After other errors the
    // token keeps what it says about it.
    if (error == AssociationError::ExpiredAuthToken) {
        token.ForgetSocialAccount(SessionToken::SocialTypeOf(provider));
    }
    AssociateFailure.Raise(provider, error);
}

// Throws instead of calling back, so the caller of such an operation learns of it at once and
// doesn't wait for an answer.
void CorvexBackend_RESTAPI::NotImplemented(const char* operation) {
    throw std::logic_error(fmt::format("{} is not implemented", operation));
}

}  // namespace gridlane
