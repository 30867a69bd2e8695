// The pictures of other players, fetched from the social network once for the run.
#pragma once

#include <unordered_map>
#include <vector>

#include "contracts/player/i_facebook_social_service.h"
#include "engine/core/object.h"

namespace gridlane {

/// Who asks for a picture that can't be fetched goes on waiting, and is served when a later try brings it.
class ProfilePictureCache : public Object, public IFacebookSocialService {
public:
    using Completed = std::function<void(std::shared_ptr<Texture>)>;

    /// A list that is being scrolled asks without `tryToDownload`, and gets only what is there already.
    void FetchFacebookProfilePicture(const std::string& socialId, Completed completedAction,
                                     bool tryToDownload) override;
    /// Also forgets those who wait.
    void ClearFacebookProfilePicCache() override;

private:
    void GetFacebookPicture(const std::string& socialId, Completed completedAction);
    void ProcessReceivedTexture(const std::string& socialId, const std::shared_ptr<Texture>& picture);

    std::unordered_map<std::string, std::shared_ptr<Texture>> m_cache;
    std::unordered_map<std::string, std::vector<Completed>> m_pendingRequests;
};

}  // namespace gridlane
