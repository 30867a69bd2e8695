// Pictures of other players.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "foundation/injectable.h"

namespace engine {
class Texture;
}  // namespace engine

namespace gridlane {

class IFacebookSocialService : public IInjectable {
public:
    /// Gets a player's picture; it is null when there is none.
    virtual void FetchFacebookProfilePicture(const std::string& socialId,
                                             std::function<void(std::shared_ptr<Texture>)> completedAction,
                                             bool tryToDownload) = 0;
    virtual void ClearFacebookProfilePicCache() = 0;
};

}  // namespace gridlane
