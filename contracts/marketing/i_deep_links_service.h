// Links from outside into the game.
#pragma once

#include <memory>

#include "foundation/injectable.h"

namespace gridlane {

class DeepLinkData;

class IDeepLinksService : public IInjectable {
public:
    virtual void HandleDeepLink(const std::shared_ptr<DeepLinkData>& link) = 0;
    /// True until the link has led the player to its place, or nowhere.
    virtual bool IsFollowingLink() const = 0;
};

}  // namespace gridlane
