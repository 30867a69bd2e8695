// Telling others: a post on Facebook, a text with a picture through the platform's share sheet, an invitation to
// friends.
#pragma once

#include <filesystem>

#include "contracts/accounts/social_provider.h"
#include "engine/core/signal.h"
#include "engine/view/texture.h"

namespace gridlane {

class CorvexSocial;

NAMED_ENUM(EAudienceFilter, int, k_eAll, k_eAppUsers, k_eAppNonUsers)

/// Each provider that was asked answers once, by one of the signals. The calls themselves only tell whether Facebook's
/// dialog was opened at once, which it isn't while permissions are being checked. A player who has withdrawn those is
/// signed out instead.
class SocialPosting : public Object {
public:
    static constexpr int k_nTwitterMaxPostImageFileSize = 2 << 20;

    Signal<ESocialProvider> PostSuccess;
    /// Also for what the player cancelled.
    Signal<ESocialProvider> PostFail;
    /// For an invitation: to how many it went.
    Signal<ESocialProvider, std::string> PostSuccessResponse;

    SocialPosting(CorvexSocial& social, std::string postAppUrl);

    static bool CanPostWithoutLoggingIn(ESocialProvider) { return false; }
    /// Facebook gets the game's link in place of the picture.
    bool Post(const std::string& status, const std::filesystem::path& picture, ESocialProvider providers);
    bool PostImage(const std::string& status, std::string_view png, ESocialProvider providers);
    bool PostTexture(const std::string& status, const Texture& texture, ESocialProvider providers);
    /// Always true.
    bool PostScreenShot(const std::string& status, ESocialProvider providers);
    bool SendRequest(const std::string& message, const std::string& title, EAudienceFilter audience,
                     ESocialProvider providers);

private:
    bool FBPost(const std::string& status);
    bool FBSendRequest(const std::string& message, const std::string& title, EAudienceFilter audience);
    bool WithBasicPermissions(std::function<void()> showDialog);

    Ref<CorvexSocial> m_social;
    std::string m_sPostAppURL;
};

}  // namespace gridlane
