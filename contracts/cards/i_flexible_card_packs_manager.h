// Card packs that the server defines.
#pragma once

#include <memory>
#include <string>

#include "foundation/injectable.h"

namespace gridlane {

struct FlexiblePackData;

class IFlexibleCardPacksManager : public IInjectable {
public:
    /// What a request to that endpoint appends, so that the server leaves out the packs that are known here.
    virtual std::string GetHashForEndpoint(const std::string& endpoint) const = 0;
    virtual void AddPacksData(const std::shared_ptr<FlexiblePackData>& packs) = 0;
};

/// For packs that last until the program ends, without being saved.
class IFlexibleCardPacksManagerRuntime : public IInjectable {
public:
    virtual void AddRuntimePack(const std::shared_ptr<FlexiblePackData>& packs) = 0;
};

}  // namespace gridlane
