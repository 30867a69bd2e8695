/*
 * Runs the login as a chain of attempts, each with the method stored in the player prefs.
 * StartLogin starts DoLogin, which waits for the connection and open provider sign-ins and then
 * sends one request; the backend's signals bring the answer. A refusal usually stores the next
 * method and starts again, while a success may first link a games account before EndLogin reports
 * it. Linking has its own path, from Associate through the server's answer to an optional
 * question, and m_isAssociatingAfterLogin tells it whether a login is waiting for the outcome.
 */
#include "features/accounts/login_manager.h"

#include "contracts/game/game.h"
#include "contracts/ui/i_interruptions.h"
#include "engine/core/while_alive.h"
#include "features/accounts/change_of_game.h"
#include "features/accounts/game_utils.h"
#include "features/accounts/social/corvex_social.h"
#include "foundation/log/debug_utils.h"
#include "network/corvex_backend.h"
#include "network/corvex_backend_rest_api.h"
#include "network/server_addresses.h"
#include "network/session_token.h"
#include "platform/corvex_core.h"
#include "platform/corvex_player_prefs.h"
#include "platform/device_facts.h"
#include "platform/services/corvex_support.h"
#include "platform/system_dialog.h"
#include "player/player.h"

namespace gridlane {

DESCRIBED(LoginManager)

static const bool s_registered = ModuleTable::Register<LoginManager>();

namespace {

constexpr ESocialProvider kFacebook = ESocialProvider::k_eFacebook;
constexpr ESocialProvider kPlayGames = ESocialProvider::k_eGooglePlayGameServices;
constexpr ESocialProvider kApple = ESocialProvider::k_eApple;

constexpr std::string_view kMethodKey = "NewLoginMethod";
constexpr std::string_view kOldMethodKey = "LoginMethod";
constexpr std::string_view kSocialEnabledKey = "SocialEnabled";

void Log(const std::string& text) {
    CorvexCore::Log("LoginManager: " + text);
}

/// How each method signs in, and which method is tried next when that fails.
struct SocialMethod {
    LoginMethod method;
    ESocialProvider provider;
    const char* name;
    void (CorvexBackend::*logIn)(const std::string& accessToken, bool allowSwitch);
    LoginMethod withoutSignIn;  // the next method if the player isn't signed in at the provider
    LoginMethod afterRefusal;   // the next method if the game server refuses the provider's account
};
// Both fallback columns lead to the device id, so the attempts come to an end. Without a sign-in
// the path is Facebook, Google Play, device id; after refusals it is Facebook, Apple, Google Play,
// device id. A changed or added row must not create a circle, or DoLogin would loop without end.
constexpr SocialMethod kSocialMethods[]{
    {LoginMethod::GooglePlay, kPlayGames, "GPGS", &CorvexBackend::LogInWithPlayGameServices, LoginMethod::DeviceId,
     LoginMethod::DeviceId},
    {LoginMethod::Apple, kApple, "Apple", &CorvexBackend::LogInWithApple, LoginMethod::DeviceId,
     LoginMethod::GooglePlay},
    {LoginMethod::Facebook, kFacebook, "FB", &CorvexBackend::LogInWithFacebook, LoginMethod::GooglePlay,
     LoginMethod::Apple},
};

/// Null for the device's own identity, which needs no provider.
const SocialMethod* FindSocialMethod(LoginMethod method) {
    // LoginMethod::Amazon and LoginMethod::None have no row either, so a login with them uses the
    // device id too.
    const auto* found = std::ranges::find(kSocialMethods, method, &SocialMethod::method);
    return found == std::end(kSocialMethods) ? nullptr : found;
}

}  // namespace

// The handlers are attached before the session is created and the first sign-in starts, so that no
// answer is missed. SocialLogin in particular waits for a bit that only OnNetworkLogIn clears.
void LoginManager::OnCreated() {
    Ref<CorvexBackend> backend = CorvexBackend::Get();
    backend->ServerLogInSuccess.Add(this, &LoginManager::OnServerLoginSuccess);
    backend->ServerLogInFail.Add(this, [this](AuthenticationError error, auto, auto) { OnServerLoginFail(error); });
    backend->UpgradeRequired.Add(this, [this] {
        Log("Upgrade required");
        m_upgradeRequired = true;
    });
    backend->AssociateSuccess.Add(this, &LoginManager::OnAssociated);
    backend->AssociateFail.Add(this, &LoginManager::OnAssociationFailed);
    backend->AccountDeleted.Add(this, [this] { m_wasAccountDeleted = true; });
    CorvexSocial::NetworkLogInSuccess.Add(this, [this](ESocialProvider provider) { OnNetworkLogIn(provider, true); });
    CorvexSocial::NetworkLogInFail.Add(this, [this](ESocialProvider provider) { OnNetworkLogIn(provider, false); });
    CorvexSocial::NetworkLogOut.Add(this, &LoginManager::OnNetworkLogOut);
    CreateNewSession();
    // An optional without a value also differs from false, so a player who hasn't decided yet is
    // signed in here; only a stored "no" prevents it.
    if (IsSocialEnabled() != false) {
        StartRoutine(SocialLogin(kPlayGames));
    }
}

void LoginManager::CreateNewSession() {
    HostType host = CorvexBackend::CurrentHostType();
    Ref<CorvexBackend> backend = CorvexBackend::Get();
    backend->Init(std::make_shared<CorvexBackend_RESTAPI>(host, ServerAddresses::Of(host)));
    backend->SetDefaultHeader("Corvex-App-Version", DeviceFacts::GetBundleVersion());
    backend->SetDefaultHeader("Corvex-Data-Version", std::to_string(kGameDataVersion));
    LoginToSupport();  // who can't log in may write to the help desk, too
}

// ---- Stored choices

LoginMethod LoginManager::ServerLoginMethod() {
    // The new key wins whenever it exists, even if its text is unknown. In that case the device id
    // is used for now, but the stored text stays as it is.
    if (CorvexPlayerPrefs::HasKey(kMethodKey)) {
        std::string stored = CorvexPlayerPrefs::GetString(kMethodKey, "");
        Log("Server Login Method retrieval " + stored);
        if (std::optional<LoginMethod> method = EnumFromText<LoginMethod>(stored)) {
            return *method;
        }
        DebugUtils::LogErrorFromStatic("Exception caught: unknown login method '" + stored +
                                       "'. Defaulting to use DeviceId login method");
        return LoginMethod::DeviceId;
    }
    if (!CorvexPlayerPrefs::HasKey(kOldMethodKey)) {
        return LoginMethod::DeviceId;
    }
    // Old versions stored a number.
    constexpr LoginMethod kOldMethods[]{LoginMethod::DeviceId, LoginMethod::GooglePlay, LoginMethod::Facebook,
                                        LoginMethod::DeviceId, LoginMethod::Apple};
    // The old numbers can't be cast to LoginMethod, because the order differs: an old 2 means
    // Facebook, while 2 in the present enum is Apple. An old 3 becomes the device id.
    int old = CorvexPlayerPrefs::GetInt(kOldMethodKey, 0);
    if (old < 0 || old >= std::ssize(kOldMethods)) {
        DebugUtils::LogErrorFromStatic(
            fmt::format("Exception caught: unknown old login method {}. Defaulting to use DeviceId login method", old));
        return LoginMethod::DeviceId;
    }
    // The value moves to the new key as text, so this conversion runs once. An old number out of
    // range is left in place and reported at each call.
    CorvexPlayerPrefs::DeleteKey(kOldMethodKey);
    CorvexPlayerPrefs::SetString(kMethodKey, ToText(kOldMethods[old]));
    return kOldMethods[old];
}

void LoginManager::SetServerLoginMethod(LoginMethod method) {
    Log("Server login method setting " + ToText(method));
    CorvexPlayerPrefs::SetString(kMethodKey, ToText(method));
}

std::optional<bool> LoginManager::IsSocialEnabled() {
    int stored = CorvexPlayerPrefs::GetInt(kSocialEnabledKey, 0);
    // Stored are 1 for yes and -1 for no. A missing key reads as 0 and gives no value, which
    // callers must tell apart from false.
    return stored == 0 ? std::nullopt : std::optional(stored == 1);
}

void LoginManager::SetIsSocialEnabled(bool isEnabled) {
    CorvexPlayerPrefs::SetInt(kSocialEnabledKey, isEnabled ? 1 : -1);
}

// ---- Signing in to providers

Routine LoginManager::SocialLogin(ESocialProvider provider) {
    Ref<CorvexSocial> social = CorvexSocial::Get();
    if (!social->IsAvailable(provider) || social->IsLoggedIn(provider)) {
        co_return;
    }
    // The bit has to be set before LogIn is called. If the answer came during that call and the
    // bit were set afterwards, nobody would clear it, and both this routine and DoLogin would wait
    // for ever.
    m_awaitedLogIns = m_awaitedLogIns | provider;
    Log("Logging into social provider " + ToText(provider));
    social->LogIn(provider, false);
    AWAIT(Until([this, provider] { return !IsWaitingFor(provider); }));
}

void LoginManager::OnNetworkLogIn(ESocialProvider provider, bool hasSucceeded) {
    m_awaitedLogIns = m_awaitedLogIns & ~provider;
    // A player who declines once isn't asked at each start.
    if (provider != kFacebook && (hasSucceeded || !IsSocialEnabled())) {
        SetIsSocialEnabled(hasSucceeded);
    }
}

void LoginManager::OnNetworkLogOut(ESocialProvider provider) {
    if (provider != kFacebook) {
        SetIsSocialEnabled(false);
    }
}

// ---- Login

void LoginManager::StartLogin() {
    StopRoutine(m_login);  // one that still waits for a connection would log in a second time
    // m_triedToAssociate isn't reset here. It has to outlast the login that follows a link, or
    // that login would try to link again.
    m_loginFailed = m_loginSucceeded = m_upgradeRequired = m_isAssociatingAfterLogin = false;
    m_login = StartRoutine(DoLogin());
}

Routine LoginManager::DoLogin() {
    Log("DoLogin...");
    Ref<CorvexBackend> backend = CorvexBackend::Get();
    // Sign-ins that began elsewhere, such as the one in OnCreated, are awaited too, because their
    // result decides which branch is taken below.
    AWAIT(Until([this, backend] { return backend->IsConnected() && !IsIsWaitingForSocialLogin(); }));
    Ref<CorvexSocial> social = CorvexSocial::Get();
    Log("Starting login...");
    for (;;) {
        // The method is read again in each round, since the end of the loop stores the next one.
        // With Facebook stored and nobody signed in anywhere, the rounds are Facebook, Google Play
        // and device id, and the third sends the request.
        LoginMethod method = ServerLoginMethod();
        Log("Attempting login via " + ToText(method));
        const SocialMethod* way = FindSocialMethod(method);
        if (!way) {
            Log("Default = Logging in with device ID");
            backend->LogInWithDeviceId("", "");
            co_return;
        }
        // While somebody is logged in, an account that isn't linked to their game would be turned
        // down by LeadsToOwnGame anyway, so the player isn't bothered with its sign-in.
        bool mayLeadToOwnGame = !IsLoggedIn() || IsAssociated(way->provider);
        // Facebook isn't covered by the stored wish about games accounts, so a stored "no" doesn't
        // hold it back.
        if (mayLeadToOwnGame && (method == LoginMethod::Facebook || IsSocialEnabled() != false)) {
            AWAIT(SocialLogin(way->provider));
        }
        if (social->IsLoggedIn(way->provider) && LeadsToOwnGame(way->provider)) {
            Log(fmt::format("Logged into {}, attempting backend login", way->name));
            ((*backend).*way->logIn)(social->AccessToken(way->provider), true);
            co_return;
        }
        Log(fmt::format("Failed {} login, retrying with {}", way->name,
                        way->withoutSignIn == LoginMethod::DeviceId ? "device ID" : "new method"));
        // The fallback is stored, so later logins start from it as well and don't return to the
        // earlier method by themselves.
        SetServerLoginMethod(way->withoutSignIn);
    }
}

/// An account logs in the game that it is linked to, which must not replace another one without a question. And
/// somebody else may have signed in to the provider on this device.
bool LoginManager::LeadsToOwnGame(ESocialProvider provider) const {
    // Without a login there is no present game to protect, so any account will do. Otherwise the
    // id in the user token must equal that of the account signed in at the provider; being linked
    // to the same kind of provider isn't enough.
    std::string linked;
    return !IsLoggedIn() ||
           (IsAssociated(provider, linked) && linked == CorvexSocial::Get()->PlayerUser()->SocialId(provider));
}

void LoginManager::OnServerLoginSuccess(bool newPlayer) {
    Log(fmt::format("OnServerLoginSuccess, newUser={}", newPlayer ? "True" : "False"));
    m_loginFailed = m_upgradeRequired = false;
    // This must be set before AssociateAfterLogin, because DoAssociate uses it to decide whether
    // the player has something to lose.
    m_isNewUser = newPlayer;
    LoginToSupport();
    if (!AssociateAfterLogin()) {
        EndLogin();
    }
}

bool LoginManager::AssociateAfterLogin() {
    Ref<CorvexSocial> social = CorvexSocial::Get();
    // The flag is taken and cleared before the early return, so a deletion affects only the first
    // login after it.
    bool wasAccountDeleted = std::exchange(m_wasAccountDeleted, false);
    // The login that follows a link comes through here again. If the player id is the same, this
    // check ends it instead of starting another link.
    if (m_triedToAssociate == UserId() || IsAssociated(kFacebook)) {
        return false;
    }
    for (ESocialProvider provider : {kPlayGames, kApple}) {
        // After a deletion Play Games is tried even if the player isn't signed in to it, as
        // DoAssociate performs the sign-in itself.
        bool wantsIt = social->IsLoggedIn(provider) || (provider == kPlayGames && wasAccountDeleted);
        if (wantsIt && !IsAssociated(provider)) {
            // Both members are set before Associate, because DoAssociate may give up early and
            // then needs the first one to know that it must end the login.
            m_isAssociatingAfterLogin = true;
            m_triedToAssociate = UserId();
            Associate(provider, true, true);  // the server reports another login after it
            return true;
        }
    }
    return false;
}

void LoginManager::EndLogin() {
    m_isAssociatingAfterLogin = false;
    // The flag is set before the signal is raised, so listeners that ask LoginSucceeded() get
    // true.
    m_loginSucceeded = true;
    ServerLoginSuccess.Raise();
}

void LoginManager::LoginToSupport() const {
    std::string name = CorvexSocial::Get()->PlayerUser()->m_sName;
    // "Player" is treated like a missing name, and the game's own display name is used instead.
    // The Player object may not exist yet, in which case the name stays empty.
    if (name.empty() || name == "Player") {
        Ref<Player> player = Game::Find<Player>();
        name = player ? player->GetDisplayName() : "";
    }
    CorvexSupport::Get()->Login(UserId(), name, "");
}

void LoginManager::OnServerLoginFail(AuthenticationError error) {
    Log("Server login fail, error=" + ToText(error));
    const SocialMethod* way = FindSocialMethod(ServerLoginMethod());
    // No other method would help if the device's own identity is refused, or if the stored token can't be read or isn't
    // accepted. Trying one would only lose the player's choice of method.
    if (!way || error == AuthenticationError::UnknownPlayer || error == AuthenticationError::LostPlayer) {
        // The error and both flags are in place before the signal, so listeners can read
        // LoginError() at once.
        m_loginError = error;
        m_loginFailed = true;
        m_loginSucceeded = false;
        ServerLoginFail.Raise();
        return;
    }
    // The next method is stored first because StartLogin takes its method from there. A refused
    // Apple login, for example, goes on with Google Play.
    SetServerLoginMethod(way->afterRefusal);
    StartLogin();
}

// ---- Linked accounts

void LoginManager::Associate(ESocialProvider provider, bool forceSwitch, bool relogin) {
    StartRoutine(DoAssociate(provider, forceSwitch, relogin));
}

Routine LoginManager::DoAssociate(ESocialProvider provider, bool forceSwitch, bool relogin) {
    Ref<CorvexSocial> social = CorvexSocial::Get();
    AWAIT(SocialLogin(provider));
    if (!social->IsLoggedIn(provider)) {
        if (m_isAssociatingAfterLogin) {
            // No request was sent, so no answer from the server will end the login; without this
            // it would stay open.
            EndLogin();  // the player is logged in, only the account isn't linked
        }
        co_return;
    }
    // Whoever has something to lose gets a first request without the switch, even if the caller
    // allowed it. Only if the server answers AlreadyAssociated is there a conflict to ask about,
    // and a yes sends the request again with the switch. A player with nothing to lose switches
    // with the first request.
    m_asksToChangeOver = forceSwitch && ChangeOfGame::WouldLoseSomething(m_isNewUser);
    SendAssociation(provider, forceSwitch && !m_asksToChangeOver, relogin);
}

void LoginManager::SendAssociation(ESocialProvider provider, bool forceSwitch, bool relogin) const {
    Log("Associating " + ToText(provider));
    std::string token = CorvexSocial::Get()->AccessToken(provider);
    Ref<CorvexBackend> backend = CorvexBackend::Get();
    switch (provider) {
        case ESocialProvider::k_eFacebook:
            backend->AssociateFacebook(token, relogin, forceSwitch);
            break;
        case ESocialProvider::k_eGooglePlayGameServices:
            backend->AssociatePlayGameServices(token, relogin, forceSwitch);
            break;
        case ESocialProvider::k_eAmazon:
            backend->AssociateAmazon(token, relogin, forceSwitch);
            break;
        case ESocialProvider::k_eApple:
            backend->AssociateApple(token, relogin, forceSwitch);
            break;
        default:
            break;
    }
}

void LoginManager::OnAssociated(ESocialProvider provider) {
    Log("Associate succeeded");
    LoginMethod current = ServerLoginMethod();
    if (provider == kFacebook) {
        // A Facebook link replaces any stored method, while the others take over only from the
        // device id. Linking Apple while Google Play is stored leaves Google Play in use.
        SetServerLoginMethod(LoginMethod::Facebook);
    } else if (current == LoginMethod::DeviceId) {
        SetServerLoginMethod(provider == kPlayGames ? LoginMethod::GooglePlay
                             : provider == kApple   ? LoginMethod::Apple
                                                    : LoginMethod::Amazon);
    }
    AssociateSuccess.Raise(provider);
}

void LoginManager::OnAssociationFailed(ESocialProvider provider, AssociationError error) {
    Log("Associate failed: " + ToText(error));
    // The exchange stands first so that the flag is cleared whatever the error is. A second
    // AlreadyAssociated, after the player's yes, therefore counts as a failure and doesn't bring
    // the question back.
    if (std::exchange(m_asksToChangeOver, false) && error == AssociationError::AlreadyAssociated) {
        StartRoutine(AskToChangeOver(provider));
    } else {
        FailToAssociate(provider, error);
    }
}

/// A player who keeps their game is signed out of the other one's account, or each start would ask them again. That
/// comes last, because whoever wanted the link may store that the next start shall sign in.
Routine LoginManager::AskToChangeOver(ESocialProvider provider) {
    AWAIT(Until([this] {
        return !SystemDialog::IsOpen() &&  // otherwise this one would be dropped
               (m_isAssociatingAfterLogin || Game::Find<IInterruptions>()->MayInterrupt(Interruption::Popup));
    }));
    ChangeOfGame::Ask(provider, WhileAlive(this, [this, provider, asked = UserId()](bool changesOver) {
                          if (changesOver && UserId() == asked) {  // somebody else may have logged in meanwhile
                              // The request is sent directly, because going through Associate
                              // would work out the need for a question again and could ask the
                              // same player twice.
                              SendAssociation(provider, true, true);
                          } else {
                              FailToAssociate(provider, AssociationError::AlreadyAssociated);
                              CorvexSocial::Get()->LogOut(provider);
                          }
                      }));
}

void LoginManager::FailToAssociate(ESocialProvider provider, AssociationError error) {
    // Listeners hear of the failed link before EndLogin reports the successful login. The failure
    // concerns only the link, so the login still counts as a success.
    AssociateFail.Raise(provider, error);
    if (m_isAssociatingAfterLogin) {
        EndLogin();
    }
}

bool LoginManager::IsAssociated(ESocialProvider provider) const {
    std::string ignored;
    return IsAssociated(provider, ignored);
}

bool LoginManager::IsAssociated(ESocialProvider provider, std::string& socialID) const {
    socialID.clear();
    std::vector<std::string> types = CorvexBackend::Get()->UserTokenSocialTypes();
    std::string_view type = SessionToken::SocialTypeOf(provider);
    auto found = std::ranges::find(types, type);
    if (type.empty() || found == types.end()) {
        return false;
    }
    std::vector<std::string> ids = CorvexBackend::Get()->UserTokenSocialIDs();
    auto place = static_cast<size_t>(found - types.begin());
    // Types and ids are parallel lists matched by position. If the type is found at index 1 but
    // there is only one id, the account still counts as linked and the id is empty.
    socialID = place < ids.size() ? ids[place] : "";
    return true;
}

// ---- Who the player is

bool LoginManager::IsLoggedIn() const {
    return CorvexBackend::Get()->IsLoggedIn();
}

std::string LoginManager::UserId() const {
    return CorvexBackend::Get()->UserId();
}

std::string LoginManager::GetDetailedUserId() const {
    return GameUtils::GetUserIdString(*this);
}

}  // namespace gridlane
