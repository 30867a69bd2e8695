// Everybody whom the social providers have told us about.
#pragma once

#include <functional>
#include <vector>

#include "features/accounts/social/social_user.h"

namespace gridlane {

/// The player is the first, and is called "Player" until a provider knows a name. What several providers tell about the
/// same person is merged into one record.
class SocialUsers {
public:
    using User = std::shared_ptr<SocialUser>;

    SocialUsers() { AddUser(m_playerUser); }

    const std::vector<User>& All() const { return m_users; }
    const User& PlayerUser() const { return m_playerUser; }

    /// Returns the user's new index.
    int AddUser(const User& user);
    /// These return null when there is no such user.
    User GetUser(int index) const;
    User GetUser(const std::string& name) const;
    User GetAddUser(const std::string& name);
    void RemoveUser(const User& user) { std::erase(m_users, user); }
    /// Forgets what these providers have told. Returns the users whom no other provider knows; they are removed. The
    /// player always stays.
    std::vector<User> RemoveUsers(ESocialProvider providers);
    /// Another player begins: nothing of what was known about the last one may be taken for theirs.
    void ForgetPlayer() { *m_playerUser = SocialUser(kUnnamed); }

    /// Returns false without a record. Values that the record lacks stay as they were, except the gender.
    static bool FBSetupUser(SocialUser& user, const Json& record);
    User FBGetUser(const std::string& facebookId) const;
    /// The first user of that name whom Facebook doesn't know.
    User FBGetNonFBUser(const std::string& name) const;
    User FBGetAddUser(const Json& record);

    static void SetupUser_GPGS(SocialUser& user, const std::shared_ptr<PlayGamesProfile>& profile);
    User GetUser_GPGS(const std::string& playerId) const;

private:
    static constexpr const char* kUnnamed = "Player";

    User Find(const std::function<bool(const SocialUser&)>& isMeant) const;

    std::vector<User> m_users;
    int m_nNextCorvexUserID = 0;
    User m_playerUser = std::make_shared<SocialUser>(kUnnamed);
};

}  // namespace gridlane
