// A person whom one or more of the social providers know.
#pragma once

#include <memory>
#include <string>

#include "contracts/accounts/social_provider.h"
#include "engine/core/enum_type.h"
#include "engine/core/json.h"
#include "engine/core/object.h"
#include "engine/view/texture.h"
#include "features/accounts/social/play_games_sdk.h"

namespace gridlane {

NAMED_ENUM(ESocialUserGender, int, k_eUnknown, k_eFemale, k_eMale)

class SocialUser : public Object {
public:
    explicit SocialUser(std::string name) : m_sName(std::move(name)) {}

    ESocialProvider m_eProvider = ESocialProvider::k_eNone;  // all providers that know this person
    int m_nCorvexUserID = 0;                                 // never reused for another person
    std::string m_sName;
    ESocialUserGender m_eGender = ESocialUserGender::k_eUnknown;
    std::string m_sLocale;
    int m_nAgeRangeMin = 0;
    int m_nAgeRangeMax = 200;
    std::string m_sBirthday;
    std::string m_sEmail;

    Json m_fbUserHash;  // the person as Facebook describes them; null if it doesn't
    std::shared_ptr<Texture> m_fbProfilePicture;
    bool m_isFBPictureLoading = false;
    std::shared_ptr<PlayGamesProfile> m_gusUserProfile;
    bool m_bGPGSIsWaitingForImage = false;

    bool IsKnownTo(ESocialProvider provider) const { return HasAny(m_eProvider, provider); }
    /// The picture from Facebook, else the one from Play Games, else the default picture.
    std::shared_ptr<Texture> ProfilePicture() const;
    /// These are empty if the provider doesn't know this person.
    std::string FacebookID() const;
    std::string GooglePlayID() const;
    /// The id at the first of these providers that knows this person.
    std::string SocialId(ESocialProvider providers) const;
};

}  // namespace gridlane
