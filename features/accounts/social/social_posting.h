// Lets the player tell others about the game: by a post on Facebook, by a text with a picture through the platform's
// share sheet, or by an invitation to friends.
#pragma once

#include <filesystem>

#include "contracts/accounts/social_provider.h"
#include "engine/core/signal.h"
#include "engine/view/texture.h"

namespace gridlane {

class CorvexSocial;

NAMED_ENUM(EAudienceFilter, int, k_eAll, k_eAppUsers, k_eAppNonUsers)

/// Each provider answers once, by one of the signals. The functions only return whether Facebook's dialog was opened at
/// once. If permissions have to be checked first, it opens later; and if the player has withdrawn them, they are signed
/// out instead.
class SocialPosting : public Object {
public:
    static constexpr int k_nTwitterMaxPostImageFileSize = 2 << 20;

    Signal<ESocialProvider> PostSuccess;
    /// Also raised when the player has cancelled.
    Signal<ESocialProvider> PostFail;
    /// For an invitation, the text is the number of friends who got it.
    Signal<ESocialProvider, std::string> PostSuccessResponse;

    SocialPosting(CorvexSocial& social, std::string postAppUrl);

    static bool CanPostWithoutLoggingIn(ESocialProvider) { return false; }
    /// On Facebook the game's link takes the place of the picture.
    bool Post(const std::string& status, const std::filesystem::path& picture, ESocialProvider providers);
    bool PostImage(const std::string& status, std::string_view png, ESocialProvider providers);
    bool PostTexture(const std::string& status, const Texture& texture, ESocialProvider providers);
    /// Always returns true.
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
