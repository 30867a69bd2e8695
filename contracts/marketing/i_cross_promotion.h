// What the cross-promotion popup needs of a campaign that advertises another game.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/core/signal.h"
#include "engine/view/texture.h"

namespace gridlane {

class ICrossPromotion {
public:
    virtual ~ICrossPromotion() = default;

    virtual std::string Name() const = 0;
    /// Where its button leads; empty for a campaign without one.
    virtual std::string GetCtaTarget() const = 0;
    /// A text or the key of one.
    virtual std::string GetButtonText() const = 0;
    virtual void OpenCtaTarget() = 0;
    /// At once when it is loaded already; with null when it can't be had.
    virtual void GetCreativeTexture(std::function<void(std::shared_ptr<Texture>)> callback) = 0;
    /// In its present version.
    virtual void MarkAsSeen() = 0;
    /// Raised when the campaigns have come anew, which may have changed this one.
    virtual Signal<>& CampaignsUpdated() = 0;
};

}  // namespace gridlane
