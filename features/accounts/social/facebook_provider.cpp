/*
 * Signs the player in at Facebook, loads their record, friends and pictures, and checks
 * permissions through graph queries. A sign-in runs from FBLogIn, if need be by way of the SDK's
 * initialisation, to FBLoginSucceeded, which requests the player's data; CorvexSocial hears of
 * success only when that has arrived. Then the publish permissions are looked up and the scores
 * are asked for. Two marks carry the state between callbacks: m_bFBUserMeDataRequested is set with
 * the request, m_sFBPlayerUserID with the answer. FBLogOut clears both, so that the next sign-in
 * starts afresh.
 */
#include "features/accounts/social/facebook_provider.h"

#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "engine/view/graphics.h"
#include "features/accounts/social/corvex_social.h"
#include "features/consent/app_tracking_authorization.h"
#include "foundation/text/compare.h"
#include "platform/corvex_core.h"

namespace gridlane {

namespace {

constexpr ESocialProvider kFacebook = ESocialProvider::k_eFacebook;
// UserFields() fills in the picture size: with 128 by 128 the end reads
// picture.width(128).height(128).
constexpr char k_sFBUserFieldsFormat[] = "id,name,gender,locale,picture.width({0}).height({1})";

void Log(const std::string& text) {
    CorvexCore::Log("CorvexSocial[Facebook]: " + text);
}

void LogError(const std::string& text) {
    CorvexCore::LogError("CorvexSocial[Facebook]: " + text);
}

void DebugLog(const std::string& text) {
    CorvexCore::DebugLog("CorvexSocial[Facebook]: " + text);
}

/// The text at that place of the record, or an empty one.
std::string TextAt(const Json& record, const char* pointer) {
    // The check for an object comes first because value() throws on other types. A missing path
    // gives null, and null, like a number, ends as an empty text.
    const Json& value = record.is_object() ? record.value(Json::json_pointer(pointer), Json()) : Json();
    return value.is_string() ? value.get<std::string>() : "";
}

// Takes the boolean as well as the text "true" in any case, since FBPostScore passes the raw text
// of an answer.
bool IsTrue(const Json& value) {
    return value == true || (value.is_string() && EqualsIgnoreCase(value.get<std::string>(), "true"));
}

}  // namespace

void FacebookProvider::LogDetail(const std::string& text) const {
    if (m_settings.m_bFacebookLogging) {
        Log(text);
    }
}

// ---- Start

void FacebookProvider::TryInitialiseFacebook() {
    // The flag is only set when the SDK isn't initialised yet. A second call finds it set and
    // leaves, so Init isn't started twice at the same time.
    if (m_sdk->IsInitialized() || std::exchange(m_isInitisalisingFacebook, true)) {
        return;
    }
    Log("Initialising facebook...");
    m_sdk->Init(WhileAlive(this, &FacebookProvider::FBInitComplete), WhileAlive(this, &FacebookProvider::FBHideGame));
}

void FacebookProvider::FBInitComplete() {
    Log("FB.Init completed");
    m_isInitisalisingFacebook = false;
    if (AppTrackingAuthorization::IsAppTrackingPermissionRequired()) {
        CorvexCore::Log("CorvexSocial::Facebook App Tracking status " +
                        ToText(AppTrackingAuthorization::AuthorizationStatus()));
        // Handed over before ActivateApp, so that the activation already follows the player's
        // choice.
        SetAdvertiserTrackingEnabled(AppTrackingAuthorization::HasAppTrackingAuthorizationBeenGiven());
    }
    m_sdk->ActivateApp();
    // Taken out before it is used, so that one call of FBLogIn leads to one attempt. A session
    // that already exists goes on to FBLoginSucceeded even if nobody asked for a sign-in.
    bool isLogInWanted = std::exchange(m_isLogInWanted, false);
    if (FBIsLoggedIn()) {
        FBLoginSucceeded();
    } else if (isLogInWanted) {
        FBLogIn();
    }
}

void FacebookProvider::FBHideGame(bool isGameShown) {
    m_isInitisalisingFacebook = false;
    Log(std::string("Facebook is ") + (isGameShown ? "removing" : "showing") + " web view.");
    // The game hears of Facebook's web view as a change of focus: false when the view appears,
    // true when it goes.
    CorvexCore::GlobalBroadcastMessage("OnApplicationFocus", isGameShown);
}

void FacebookProvider::OnResumed() {
    if (m_sdk->IsInitialized()) {
        m_sdk->ActivateApp();
    } else {
        // Each return to the app gives an SDK that isn't initialised another try; while one is
        // still running, the call does nothing.
        TryInitialiseFacebook();
    }
}

void FacebookProvider::SetAdvertiserTrackingEnabled(bool enabled) {
    CorvexCore::Log(Format("CorvexSocial::Facebook::SetAdvertiserTrackingEnabled {0}", enabled));
    m_sdk->SetAdvertiserTrackingEnabled(enabled);
}

// ---- Signing in and out

void FacebookProvider::FBLogIn() {
    if (!m_sdk->IsInitialized()) {  // the initialisation may find that the player is signed in already
        // FBInitComplete picks up this wish and either finds a session or calls FBLogIn again.
        m_isLogInWanted = true;
        TryInitialiseFacebook();
        return;
    }
    if (FBIsLoggedIn()) {
        FBLoginSucceeded();
        return;
    }
    Log("Logging in...");
    auto answered = [this](const IFacebookSdk::SignInResult& result) {
        // Cancelling may come without an error text, so it is tested separately and gets a text of
        // its own for the log.
        if (!result.error.empty() || result.isCancelled) {
            FBLoginFailed(result.error.empty() ? "Cancelled Login" : result.error);
        } else {
            FBLoginSucceeded();
        }
    };
    m_sdk->LogIn(m_settings.m_sFacebookBasicPermissions, WhileAlive(this, answered));
}

void FacebookProvider::FBLoginFailed(const std::string& error) {
    LogError("Login failed, error: " + error);
    m_social->ReportLogIn(kFacebook, false);
}

void FacebookProvider::FBLoginSucceeded() {
    // The first call in a session requests the data and reports nothing yet; OnUserMeData does
    // that. A later call, when the data is there, reports success at once.
    if (!std::exchange(m_bFBUserMeDataRequested, true)) {
        SetupUserData_ClassicMode();
    } else if (m_social->IsLoggedIn(kFacebook)) {  // otherwise the answer is still to come, and will report it
        Log("Logged in, user me data already requested, so not requesting it again.");
        m_social->ReportLogIn(kFacebook, true);
    }
}

void FacebookProvider::FailAndLogOut() {
    m_social->ReportLogIn(kFacebook, false);
    // Signing out also clears m_bFBUserMeDataRequested. If it stayed set, the next
    // FBLoginSucceeded would wait for an answer that has already failed.
    FBLogOut();
}

void FacebookProvider::FBLogOut() {
    Log("Logged out.");
    m_sdk->LogOut();
    m_bFBUserMeDataRequested = false;
    m_sFBPlayerUserID.clear();
    // Back to "not known", which differs from a list without friends.
    m_fbPlayerFriends.reset();
    // Raised last, so that listeners find the player's id and friends already gone.
    CorvexSocial::NetworkLogOut.Raise(kFacebook);
}

std::string FacebookProvider::FBAccessToken() const {
    const IFacebookSdk::AccessToken* token = m_sdk->CurrentAccessToken();
    return token ? token->text : "";
}

// ---- The player and their friends

std::string FacebookProvider::UserFields() const {
    return Format(k_sFBUserFieldsFormat, m_pictureSize.x, m_pictureSize.y);
}

void FacebookProvider::SetupPlayer(const Json& record) {
    m_sFBPlayerUserID = TextAt(record, "/id");
    SocialUsers::FBSetupUser(*m_social->PlayerUser(), record);
    LogDetail("adding facebook user data for " + m_social->PlayerUser()->m_sName);
    // Comes after FBSetupUser, because it reads the picture's address and the provider from the
    // stored users.
    FBRequestUserPictures();
}

void FacebookProvider::SetupUserData_LimitedMode() {
    Log("Logged in, requesting user's limited profile data...");
    std::optional<IFacebookSdk::Profile> profile = m_sdk->CurrentProfile();
    if (!profile) {
        FailAndLogOut();
        return;
    }
    // Laid out like a graph answer, with the picture's address at /picture/data/url, so that the
    // same code can read both.
    SetupPlayer({{"name", profile->name},
                 {"email", profile->email},
                 {"id", profile->userId},
                 {"picture", {{"data", {{"url", profile->imageAddress}}}}}});
    Log("User me limited profile received (" + profile->name);
    m_social->ReportLogIn(kFacebook, true);
}

void FacebookProvider::SetupUserData_ClassicMode() {
    Log("Logged in, requesting user's me data...");
    std::string fields = UserFields();
    // One query brings the player and their friends: the same fields are asked for twice, and
    // "installed" is added for the friends so that ReadFriends can tell who plays.
    FB_API("me?fields=" + fields + ",friends.fields(" + fields + ",installed)", false,
           Reading(WhileAlive(this, &FacebookProvider::OnUserMeData)));
}

void FacebookProvider::OnUserMeData(const std::string& error, const Json& me) {
    // An empty answer without an error arrives as null, so it fails here too.
    if (!error.empty() || !me.is_object()) {
        LogError("ERROR receiving user me data: " + error);
        FailAndLogOut();
        return;
    }
    SocialUser& player = *m_social->PlayerUser();
    // Signing out and in again while a request is under way leaves two answers to come. The first
    // sets the id and reports the sign-in; the second ends here without a report.
    if (!m_sFBPlayerUserID.empty()) {
        Log("Duplicate user me data received (" + player.m_sName + " so ignoring it.");
        return;
    }
    SetupPlayer(me);
    Log("User me data received (" + player.m_sName);
    // Read before the report, so that listeners of NetworkLogInSuccess can already count the
    // friends.
    ReadFriends(me);
    m_social->ReportLogIn(kFacebook, true);
    // Follows the report, so the sign-in doesn't wait for the permissions or depend on them.
    FBRequestPublishPermissions();
}

void FacebookProvider::ReadFriends(const Json& me) {
    Json friends = me.value(Json::json_pointer("/friends/data"), Json());
    // Without a friends entry the list stays unknown. An entry that is empty, or isn't an array,
    // makes it known with no friends in it.
    if (friends.is_null()) {
        return;
    }
    m_fbPlayerFriends.emplace();
    for (const Json& friendRecord : friends.is_array() ? friends : Json::array()) {
        if (friendRecord.is_object() && IsTrue(friendRecord.value("installed", Json()))) {
            LogDetail("adding friend: " + TextAt(friendRecord, "/name"));
            m_fbPlayerFriends->push_back(friendRecord);
        }
    }
}

std::string FacebookProvider::FBFriendID(int index) const {
    // The range check also covers an unknown list, whose count is -1: no index is below that.
    return index >= 0 && index < FBNumFriends() ? TextAt((*m_fbPlayerFriends)[static_cast<size_t>(index)], "/id") : "";
}

// The pointer leads into m_fbPlayerFriends, so it is valid only until ReadFriends builds the list
// anew or FBLogOut drops it.
const Json* FacebookProvider::FBGetFriendHash(const std::string& facebookId) const {
    for (int i = 0; i < FBNumFriends(); ++i) {
        if (FBFriendID(i) == facebookId) {
            return &(*m_fbPlayerFriends)[static_cast<size_t>(i)];
        }
    }
    return nullptr;
}

// Only a friend from the player's list becomes a user; for any other id the result is null.
std::shared_ptr<SocialUser> FacebookProvider::FBGetAddUserFriend(const std::string& facebookId) const {
    const Json* record = FBGetFriendHash(facebookId);
    return record ? m_social->Users().FBGetAddUser(*record) : nullptr;
}

void FacebookProvider::FBRequestUserPictures() {
    if (!m_settings.m_bFacebookDownloadUserPictures) {
        return;
    }
    for (const std::shared_ptr<SocialUser>& user : m_social->Users().All()) {
        std::string address = TextAt(user->m_fbUserHash, "/picture/data/url");
        // Makes repeated calls harmless: users whose picture is there or on its way are passed
        // over, as are those without an address.
        if (!user->IsKnownTo(kFacebook) || user->m_fbProfilePicture || user->m_isFBPictureLoading || address.empty()) {
            continue;
        }
        LogDetail("Requesting profile picture data for user:" + user->m_sName + " at url:" + address);
        user->m_isFBPictureLoading = true;
        // Holds the user by shared pointer, so the record outlives its removal from the list until
        // the picture arrives.
        auto loaded = [this, user](std::shared_ptr<Texture> picture) {
            if (!std::exchange(user->m_isFBPictureLoading, false)) {
                return;  // the player has signed out meanwhile
            }
            user->m_fbProfilePicture = std::move(picture);
            if (user->m_fbProfilePicture) {
                LogDetail("Profile picture received for user: " + user->m_sName);
                CorvexSocial::ProfilePictureLoaded.Raise(user);
            }
            // Raised even if no picture came, unlike ProfilePictureLoaded.
            CorvexSocial::NewUserData.Raise(kFacebook);
        };
        m_sdk->LoadPicture(address, WhileAlive(this, loaded));
    }
}

void FacebookProvider::FetchFacebookProfilePic(const std::string& facebookId,
                                               std::function<void(std::shared_ptr<Texture>)> callback) {
    // Quality levels 0 and 1 get 64 pixels, higher ones 128. The size is kept in m_pictureSize, so
    // later calls of UserFields() ask for it too.
    int size = Graphics::QualityLevel() < 2 ? 64 : 128;
    m_pictureSize = {size, size};
    m_sdk->LoadPicture(Format("v4.0/{0}/picture?type=square&height={1}&width={2}",
                              facebookId.empty() ? m_settings.m_sFacebookTestUserId : facebookId, size, size),
                       std::move(callback));
}

// ---- Permissions

bool FacebookProvider::DoesCurrentFBAccessTokenHavePermissions(const std::string& permission) const {
    const IFacebookSdk::AccessToken* token = m_sdk->CurrentAccessToken();
    return token && std::ranges::count(token->permissions, permission) > 0;
}

bool FacebookProvider::DoesCurrentFBAccessTokenHaveAllRequiredPermissions() const {
    // True for an empty list of permissions, even without a token. Otherwise a missing token makes
    // it false.
    return std::ranges::all_of(m_settings.m_sFacebookBasicPermissions, [this](const std::string& permission) {
        return DoesCurrentFBAccessTokenHavePermissions(permission);
    });
}

bool FacebookProvider::DoesCurrentFBAccessTokenHaveFriendsPermissions() const {
    return DoesCurrentFBAccessTokenHavePermissions("user_friends");
}

void FacebookProvider::FBArePermissionsGranted(std::vector<std::string> required, std::function<void(bool)> answered) {
    if (required.empty()) {
        answered(true);
        return;
    }
    // Works on its own copy of the list and strikes out what is granted; what remains is missing.
    // If two are required and one is declined, one remains and the answer is false. After a failed
    // query nothing is struck out, so that gives false as well.
    auto compare = [required, answered](const std::string&, const Json& answer) mutable {
        Json permissions = answer.is_object() ? answer.value("data", Json()) : Json();
        for (const Json& permission : permissions.is_array() ? permissions : Json::array()) {
            std::string name = TextAt(permission, "/permission"), status = TextAt(permission, "/status");
            DebugLog("FBArePermissionsGranted received: " + name + " : " + status);
            if (status == "granted" && std::erase(required, name) > 0) {
                DebugLog("permission " + name + " granted.");
            }
        }
        answered(required.empty());
    };
    FB_API("/me/permissions", false, Reading(compare));
}

void FacebookProvider::FBRequestPublishPermissions() {
    auto answered = [this](bool areGranted) {
        if (areGranted) {
            Log("Publish permissions already granted.");
            // With the permissions in place the scores are asked for right away; otherwise
            // Reauthorize does it once the player has answered.
            m_social->ScoresWanted.Raise(kFacebook);
        } else {
            Reauthorize(m_settings.m_sFacebookPublishPermissions);
        }
    };
    FBArePermissionsGranted(m_settings.m_sFacebookPublishPermissions, WhileAlive(this, answered));
}

void FacebookProvider::FBRequestFriendsPermissions() {
    auto answered = [this](bool areGranted) {
        if (areGranted) {
            Log("Friends permissions already granted.");
        } else {
            Reauthorize(m_settings.m_sFacebookBasicPermissions);
        }
    };
    // Unlike for publishing, nothing more happens if the permission is there. If not, the whole
    // basic set is requested again.
    FBArePermissionsGranted({"user_friends"}, WhileAlive(this, answered));
}

/// The scores are fetched whether or not the player grants the permissions.
void FacebookProvider::Reauthorize(const std::vector<std::string>& permissions) {
    auto signedIn = [this](const IFacebookSdk::SignInResult& result) {
        if (result.error.empty()) {
            Log("Publish permissions granted.");
        } else {
            LogError("Publish permissions denied. Error: " + result.error +
                     " Check your app isn't in Sandbox mode and a non-developer is trying to access it, "
                     "or you are not auto-logged in as a different user than is authorising in Facebook.");
        }
        m_social->ScoresWanted.Raise(kFacebook);
    };
    m_sdk->LogIn(permissions, WhileAlive(this, signedIn));
}

// ---- The graph

void FacebookProvider::FB_API(const std::string& query, bool posts,
                              std::function<void(const IFacebookSdk::GraphResult&)> answered, IFacebookSdk::Form form) {
    // A token that the caller has put into the form or the query is kept; otherwise the current
    // one is added, empty if there is no session.
    if (!form.contains("access_token") && query.find("access_token=") == std::string::npos) {
        form["access_token"] = FBAccessToken();
    }
    // Queries may start with a slash or not: "/me/permissions" goes out as "me/permissions".
    m_sdk->Graph(query.starts_with('/') ? query.substr(1) : query, posts, form, std::move(answered));
}

std::function<void(const IFacebookSdk::GraphResult&)> FacebookProvider::Reading(Answered answered) const {
    return [answered = std::move(answered)](const IFacebookSdk::GraphResult& result) {
        Json answer;
        std::string error = result.error;
        // Text that can't be parsed is turned into an error, so no exception reaches the SDK from
        // here. An empty text leaves a null answer without an error, which is why receivers check
        // the type.
        if (error.empty() && !result.text.empty()) {
            try {
                answer = ParseJson(result.text);
            } catch (const std::exception& exception) {
                error = exception.what();
            }
        }
        answered(error, answer);
    };
}

void FacebookProvider::FBGetScores(int maximum, Answered answered) {
    Log("Requesting leaderboard scores...");
    FB_API(Format("{0}/scores?limit={1}&fields=user.fields({2}),score,application", m_settings.m_sFacebookAppKey,
                  maximum, UserFields()),
           false, Reading(std::move(answered)));
}

void FacebookProvider::FBPostScore(const std::string& facebookId, int64_t score, std::function<void(bool)> completed) {
    Log(Format("Posting leaderboard score ({0})...", score));
    if (facebookId.empty()) {
        Log("FBPostScore requires a valid userID, score not posted.");
        completed(false);
        return;
    }
    // The provider may be gone when the answer comes, so self is tested before it is used. The
    // caller hears false in that case, as it does when the permission is missing.
    FBArePermissionsGranted(m_settings.m_sFacebookPublishPermissions, [=, self = Ref(this)](bool areGranted) {
        DebugLog(Format(areGranted ? "publish_actions permission granted. Posting score:{0}..."
                                   : "publish_actions permission revoked. Unable to post score:{0}",
                        score));
        if (!areGranted || !self) {
            completed(false);
            return;
        }
        self->FB_API(facebookId + "/scores", true,
                     [completed](const IFacebookSdk::GraphResult& result) {
                         // The body is compared as plain text: the post counts only if there is no
                         // error and the body reads "true".
                         completed(result.error.empty() && IsTrue(result.text));
                     },
                     {{"score", std::to_string(score)}});
    });
}

}  // namespace gridlane
