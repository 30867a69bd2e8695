// Tokens that fuse or upgrade a card at once.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/guid.h"
#include "foundation/injectable.h"

namespace gridlane {

class IFuseAndUpgradeTokensService : public IInjectable {
public:
    virtual bool HasTokens() = 0;
    /// Tiers count from 1 to 7.
    virtual std::vector<GUID> GetFuseTokenGuidsByTier(int tier) const = 0;
    virtual std::vector<GUID> GetUpgradeTokenGuidsByTier(int tier) const = 0;
    virtual int GetUpgradeTokenCountByTier(int tier) = 0;
    virtual int GetFuseTokenCountByTier(int tier) = 0;
    virtual std::string GetAnalyticStringOfHeldFuseTokens() = 0;
    virtual std::string GetAnalyticStringOfHeldUpgradeTokens() = 0;
    /// Tells the player which cards the server has corrected, and what was given for them.
    virtual void RequestCRCSummaryFlow(std::function<void()> onSuccess, std::function<void()> onFailure) = 0;
    virtual bool RequiresCRCRedDot() = 0;
};

}  // namespace gridlane
