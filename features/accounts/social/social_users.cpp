#include "features/accounts/social/social_users.h"

#include "features/accounts/social/corvex_social.h"
#include "foundation/text/parse.h"

namespace gridlane {

namespace {

constexpr ESocialProvider kFacebook = ESocialProvider::k_eFacebook;
constexpr ESocialProvider kPlayGames = ESocialProvider::k_eGooglePlayGameServices;

std::string TextOr(const Json& record, const char* key, const std::string& otherwise) {
    auto entry = record.find(key);
    if (entry == record.end()) {
        return otherwise;
    }
    return entry->is_string() ? entry->get<std::string>() : "";
}

/// Facebook writes some numbers as texts.
int NumberOf(const Json& value) {
    return value.is_string() ? Parse<int32_t>(value.get<std::string>()).value_or(0) : value.get<int>();
}

}  // namespace

// ---- One person

std::shared_ptr<Texture> SocialUser::ProfilePicture() const {
    if (IsKnownTo(kFacebook) && m_fbProfilePicture) {
        return m_fbProfilePicture;
    }
    std::shared_ptr<Texture> picture = IsKnownTo(kPlayGames) ? m_gusUserProfile->Image() : nullptr;
    return picture ? picture : CorvexSocial::Get()->DefaultProfilePicture();
}

std::string SocialUser::FacebookID() const {
    return m_fbUserHash.is_object() ? m_fbUserHash.value("id", "") : "";
}

std::string SocialUser::GooglePlayID() const {
    return m_gusUserProfile ? m_gusUserProfile->id : "";
}

std::string SocialUser::SocialId(ESocialProvider providers) const {
    if (HasAny(providers & m_eProvider, kFacebook)) {
        return FacebookID();
    }
    return HasAny(providers & m_eProvider, kPlayGames) ? GooglePlayID() : "";
}

// ---- All of them

int SocialUsers::AddUser(const User& user) {
    user->m_nCorvexUserID = m_nNextCorvexUserID++;
    m_users.push_back(user);
    return user->m_nCorvexUserID;
}

SocialUsers::User SocialUsers::Find(const std::function<bool(const SocialUser&)>& isMeant) const {
    auto user = std::ranges::find_if(m_users, [&](const User& known) { return isMeant(*known); });
    return user == m_users.end() ? nullptr : *user;
}

SocialUsers::User SocialUsers::GetUser(int index) const {
    return Find([&](const SocialUser& user) { return user.m_nCorvexUserID == index; });
}

SocialUsers::User SocialUsers::GetUser(const std::string& name) const {
    return Find([&](const SocialUser& user) { return user.m_sName == name; });
}

SocialUsers::User SocialUsers::GetAddUser(const std::string& name) {
    User user = GetUser(name);
    if (!user) {
        user = std::make_shared<SocialUser>(name);
        AddUser(user);
    }
    return user;
}

std::vector<SocialUsers::User> SocialUsers::RemoveUsers(ESocialProvider providers) {
    std::vector<User> removed;
    for (const User& user : m_users) {
        if (HasAny(providers, kFacebook)) {
            user->m_fbUserHash = nullptr;
            user->m_fbProfilePicture = nullptr;
            user->m_isFBPictureLoading = false;
        }
        if (HasAny(providers, kPlayGames)) {
            user->m_gusUserProfile = nullptr;
            user->m_bGPGSIsWaitingForImage = false;
        }
        user->m_eProvider = user->m_eProvider & ~providers;
        if (user->m_eProvider == ESocialProvider::k_eNone && user != m_playerUser) {
            removed.push_back(user);
        }
    }
    for (const User& user : removed) {
        RemoveUser(user);
    }
    return removed;
}

// ---- What Facebook tells about people

bool SocialUsers::FBSetupUser(SocialUser& user, const Json& record) {
    if (!record.is_object()) {
        return false;
    }
    user.m_fbUserHash = record;
    user.m_eProvider = user.m_eProvider | kFacebook;
    if (auto name = record.find("name"); name != record.end()) {
        user.m_sName = name->is_string() ? name->get<std::string>() : JsonText(*name);
    }
    std::string gender = TextOr(record, "gender", "");
    user.m_eGender = gender.empty()       ? ESocialUserGender::k_eUnknown
                     : gender == "female" ? ESocialUserGender::k_eFemale
                                          : ESocialUserGender::k_eMale;
    user.m_sLocale = TextOr(record, "locale", user.m_sLocale);
    user.m_sBirthday = TextOr(record, "birthday", user.m_sBirthday);
    user.m_sEmail = TextOr(record, "email", user.m_sEmail);
    auto ages = record.find("age_range");
    if (ages != record.end() && ages->contains("min") && ages->contains("max")) {
        user.m_nAgeRangeMin = NumberOf(ages->at("min"));
        user.m_nAgeRangeMax = NumberOf(ages->at("max"));
    }
    return true;
}

SocialUsers::User SocialUsers::FBGetUser(const std::string& facebookId) const {
    return Find([&](const SocialUser& user) { return user.IsKnownTo(kFacebook) && user.FacebookID() == facebookId; });
}

SocialUsers::User SocialUsers::FBGetNonFBUser(const std::string& name) const {
    return Find([&](const SocialUser& user) { return !user.IsKnownTo(kFacebook) && user.m_sName == name; });
}

SocialUsers::User SocialUsers::FBGetAddUser(const Json& record) {
    if (User known = FBGetUser(record.value("id", ""))) {
        return known;
    }
    std::string name = record.value("name", "");
    User user = FBGetNonFBUser(name);
    if (!user) {
        user = std::make_shared<SocialUser>(name);
        AddUser(user);
    }
    FBSetupUser(*user, record);
    return user;
}

// ---- What Play Games tells about people

void SocialUsers::SetupUser_GPGS(SocialUser& user, const std::shared_ptr<PlayGamesProfile>& profile) {
    user.m_gusUserProfile = profile;
    user.m_eProvider = user.m_eProvider | kPlayGames;
    if (user.m_eProvider == kPlayGames || user.m_sName.empty()) {
        user.m_sName = profile->userName;  // a name that Facebook gave is kept
    }
}

SocialUsers::User SocialUsers::GetUser_GPGS(const std::string& playerId) const {
    return Find([&](const SocialUser& user) { return user.IsKnownTo(kPlayGames) && user.GooglePlayID() == playerId; });
}

}  // namespace gridlane
