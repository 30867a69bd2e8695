// The pictures of other players. Each is fetched from the social network once in a run.
#pragma once

#include <unordered_map>
#include <vector>

#include "contracts/player/i_facebook_social_service.h"
#include "engine/core/object.h"

namespace gridlane {

/// The player needn't be signed in there. If a picture can't be fetched, the callbacks that asked for it are kept, and
/// called when a later attempt succeeds.
class ProfilePictureCache : public Object, public IFacebookSocialService {
public:
    using Completed = std::function<void(std::shared_ptr<Texture>)>;

    /// Without `tryToDownload` the callback gets only a picture that is loaded already. Lists use that while they are
    /// scrolled.
    void FetchFacebookProfilePicture(const std::string& socialId, Completed completedAction,
                                     bool tryToDownload) override;
    /// Also forgets the callbacks that still wait for a picture.
    void ClearFacebookProfilePicCache() override;

private:
    void GetFacebookPicture(const std::string& socialId, Completed completedAction);
    void ProcessReceivedTexture(const std::string& socialId, const std::shared_ptr<Texture>& picture);

    std::unordered_map<std::string, std::shared_ptr<Texture>> m_cache;
    std::unordered_map<std::string, std::vector<Completed>> m_pendingRequests;
};

}  // namespace gridlane
