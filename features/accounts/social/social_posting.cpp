#include "features/accounts/social/social_posting.h"

#include "engine/core/file.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/accounts/social/corvex_social.h"
#include "features/accounts/social/local_sharing.h"
#include "platform/corvex_core.h"
#include "platform/languages/localisation.h"
#include "platform/sharing/screenshots.h"

namespace gridlane {

namespace {

constexpr ESocialProvider kFacebook = ESocialProvider::k_eFacebook;
constexpr ESocialProvider kShare = ESocialProvider::k_eShare;
constexpr char kPictureFile[] = "PostScreenshot.png";

void LogFacebook(const std::string& text) {
    CorvexCore::Log("CorvexSocial[Facebook]: " + text);
}

/// Facebook's answer has one key that begins with "to" for each friend who was invited.
int CountRecipients(std::string_view answer) {
    int count = 0;
    for (size_t at = answer.find("to"); at != std::string_view::npos; at = answer.find("to", at + 2)) {
        ++count;
    }
    return count;
}

}  // namespace

SocialPosting::SocialPosting(CorvexSocial& social, std::string postAppUrl)
    : m_social(social), m_sPostAppURL(std::move(postAppUrl)) {}

bool SocialPosting::Post(const std::string& status, const std::filesystem::path& picture, ESocialProvider providers) {
    CorvexCore::Log("CorvexSocial.Post...");
    bool isDialogShown = HasAny(m_social->Active(providers), kFacebook) && FBPost(status);
    if (HasAny(m_social->Active(providers), kShare)) {
        LocalSharing::Offer({.title = Localisation::Localise("SHARE_TITLE"), .text = status, .picture = picture},
                            WhileAlive(this, [this](LocalSharing::Outcome outcome) {
                                (outcome == LocalSharing::Outcome::Shared ? PostSuccess : PostFail).Raise(kShare);
                            }));
    }
    CorvexCore::Log(Format("CorvexSocial.Post bDialog = {0}", isDialogShown));
    return isDialogShown;
}

bool SocialPosting::PostImage(const std::string& status, std::string_view png, ESocialProvider providers) {
    CorvexCore::Log("CorvexSocial.PostImage... " + ToText(m_social->Active(providers)) + "/" +
                    ToText(m_social->Active(ESocialProvider::k_eAll)));
    if (HasAny(m_social->Active(providers), kShare)) {
        File::Write(Screenshots::PathOf(kPictureFile), png);
    }
    return Post(status, Screenshots::PathOf(kPictureFile), providers);
}

bool SocialPosting::PostTexture(const std::string& status, const Texture& texture, ESocialProvider providers) {
    return PostImage(status, texture.Read().ToPng(), providers);
}

bool SocialPosting::PostScreenShot(const std::string& status, ESocialProvider providers) {
    std::filesystem::path picture = Screenshots::PathOf(kPictureFile);
    std::error_code ignored;
    std::filesystem::remove(picture, ignored);  // otherwise, if the new screenshot fails, the last one would be shared
    Screenshots::TakeScreenshot(kPictureFile, k_nTwitterMaxPostImageFileSize,
                                WhileAlive(this, [=, this] { Post(status, picture, providers); }), 2);
    return true;
}

bool SocialPosting::SendRequest(const std::string& message, const std::string& title, EAudienceFilter audience,
                                ESocialProvider providers) {
    return HasAny(m_social->Active(providers), kFacebook) && FBSendRequest(message, title, audience);
}

bool SocialPosting::WithBasicPermissions(std::function<void()> showDialog) {
    auto isShown = std::make_shared<bool>(false);
    FacebookProvider& facebook = m_social->Facebook();
    facebook.FBArePermissionsGranted(
        facebook.BasicPermissions(), WhileAlive(this, [=, this](bool areGranted) {
            *isShown = areGranted;
            if (areGranted) {
                showDialog();
                return;
            }
            CorvexCore::DebugLog("CorvexSocial[Facebook]: basic permission revoked logging out.");
            m_social->LogOut(kFacebook);
        }));
    return *isShown;
}

bool SocialPosting::FBPost(const std::string& status) {
    auto answered = WhileAlive(this, [this](const IFacebookSdk::DialogResult& result) {
        LogFacebook(result.HasSucceeded() ? "Post succeeded." : "Post failed or cancelled.");
        (result.HasSucceeded() ? PostSuccess : PostFail).Raise(kFacebook);
    });
    return WithBasicPermissions([=, this] { m_social->Facebook().Sdk().FeedShare(m_sPostAppURL, status, answered); });
}

bool SocialPosting::FBSendRequest(const std::string& message, const std::string& title, EAudienceFilter audience) {
    auto answered = WhileAlive(this, [this](const IFacebookSdk::DialogResult& result) {
        if (!result.HasSucceeded() || result.rawText.empty()) {
            LogFacebook("AppRequest failed or cancelled.");
            PostFail.Raise(kFacebook);
            return;
        }
        std::string count = std::to_string(CountRecipients(result.rawText));
        PostSuccessResponse.Raise(kFacebook, count);
        LogFacebook("AppRequest succeeded, sent to " + count + " users.");
    });
    std::string filter = audience == EAudienceFilter::k_eAll        ? ""
                         : audience == EAudienceFilter::k_eAppUsers ? "app_users"
                                                                    : "app_non_users";
    return WithBasicPermissions([=, this] { m_social->Facebook().Sdk().AppRequest(message, title, filter, answered); });
}

}  // namespace gridlane
