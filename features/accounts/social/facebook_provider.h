// Facebook, as the social layer uses it: who the player is there, which friends play too, scores and pictures.
#pragma once

#include "contracts/accounts/social_provider.h"
#include "engine/core/json.h"
#include "engine/core/members.h"
#include "features/accounts/social/facebook_sdk.h"

namespace gridlane {

class CorvexSocial;
class SocialUser;

class FacebookProvider : public Object {
public:
    struct Settings {
        std::string m_sFacebookAppKey{};
        std::vector<std::string> m_sFacebookBasicPermissions{};    // asked for at the sign-in
        std::vector<std::string> m_sFacebookPublishPermissions{};  // asked for after it
        bool m_bFacebookDownloadUserPictures = true;
        std::string m_sFacebookTestUserId{};  // whose picture stands in for an empty id
        bool m_bFacebookLogging = false;      // logs each friend and picture
        MEMBERS(Settings, m_sFacebookAppKey, m_sFacebookBasicPermissions, m_sFacebookPublishPermissions,
                m_bFacebookDownloadUserPictures, m_sFacebookTestUserId, m_bFacebookLogging)
    };
    using Answered = std::function<void(const std::string& error, const Json& answer)>;

    FacebookProvider(CorvexSocial& social, Settings settings, std::shared_ptr<IFacebookSdk> sdk)
        : m_social(social), m_settings(std::move(settings)), m_sdk(std::move(sdk)) {}

    /// A player who was signed in when the game ended is signed in again without being asked.
    void TryInitialiseFacebook();
    bool IsInitialized() const { return m_sdk->IsInitialized(); }
    /// To be called when the program comes back from the background.
    void OnResumed();

    bool FBIsLoggedIn() const { return m_sdk->IsLoggedIn(); }
    void FBLogIn();
    void FBLogOut();
    /// Takes the player's data from the sign-in's own profile. The graph isn't asked, so no friends become known.
    void SetupUserData_LimitedMode();
    /// A secret; empty while nobody is signed in.
    std::string FBAccessToken() const;
    /// Empty until Facebook has told who the player is.
    const std::string& FBLocalUserID() const { return m_sFBPlayerUserID; }
    /// The number of friends who play too; -1 while it isn't known.
    int FBNumFriends() const { return m_fbPlayerFriends ? static_cast<int>(m_fbPlayerFriends->size()) : -1; }
    const std::optional<std::vector<Json>>& FBGetFriendsList() const { return m_fbPlayerFriends; }
    /// These return an empty text, or null, when there is no such friend.
    std::string FBFriendID(int index) const;
    const Json* FBGetFriendHash(const std::string& facebookId) const;
    std::shared_ptr<SocialUser> FBGetAddUserFriend(const std::string& facebookId) const;

    bool DoesCurrentFBAccessTokenHavePermissions(const std::string& permission) const;
    bool DoesCurrentFBAccessTokenHaveAllRequiredPermissions() const;
    bool DoesCurrentFBAccessTokenHaveFriendsPermissions() const;
    void FBArePermissionsGranted(std::vector<std::string> required, std::function<void(bool)> answered);
    void FBRequestFriendsPermissions();
    const std::string& AppKey() const { return m_settings.m_sFacebookAppKey; }
    const std::vector<std::string>& BasicPermissions() const { return m_settings.m_sFacebookBasicPermissions; }
    /// For those who open Facebook's dialogs.
    IFacebookSdk& Sdk() const { return *m_sdk; }

    /// Sends a query to Facebook's graph, in the player's name unless the query or the form holds another token.
    void FB_API(const std::string& query, bool posts, std::function<void(const IFacebookSdk::GraphResult&)> answered,
                IFacebookSdk::Form form = {});
    /// Null when there is no such person, or no picture of them. Needs no sign-in.
    void FetchFacebookProfilePic(const std::string& facebookId, std::function<void(std::shared_ptr<Texture>)> callback);
    void FBGetScores(int maximum, Answered answered);
    void FBPostScore(const std::string& facebookId, int64_t score, std::function<void(bool)> completed);
    /// Requests the pictures of all users who have one that isn't loaded yet.
    void FBRequestUserPictures();

    /// Limits what Facebook may do with the player's data.
    void EnableLDU(bool enable) {
        m_sdk->SetDataProcessingOptions(enable ? std::vector<std::string>{"LDU"} : std::vector<std::string>{});
    }
    void SetAdvertiserTrackingEnabled(bool enabled);

private:
    void FBInitComplete();
    void FBHideGame(bool isGameShown);
    void FBLoginSucceeded();
    void FBLoginFailed(const std::string& error);
    void FailAndLogOut();
    void SetupUserData_ClassicMode();
    void SetupPlayer(const Json& record);
    void OnUserMeData(const std::string& error, const Json& me);
    void ReadFriends(const Json& me);
    void FBRequestPublishPermissions();
    void Reauthorize(const std::vector<std::string>& permissions);
    void LogDetail(const std::string& text) const;
    std::string UserFields() const;
    /// Wraps the callback: it gets the answer as parsed JSON, or null when there is none.
    std::function<void(const IFacebookSdk::GraphResult&)> Reading(Answered answered) const;

    Ref<CorvexSocial> m_social;
    Settings m_settings;
    std::shared_ptr<IFacebookSdk> m_sdk;
    bool m_isInitisalisingFacebook = false;
    bool m_isLogInWanted = false;  // signs in as soon as the initialisation is done
    bool m_bFBUserMeDataRequested = false;
    std::string m_sFBPlayerUserID;
    std::optional<std::vector<Json>> m_fbPlayerFriends;
    glm::ivec2 m_pictureSize{128, 128};
};

}  // namespace gridlane
