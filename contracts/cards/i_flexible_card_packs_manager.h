// Card packs that the server defines.
#pragma once

#include <memory>
#include <string>

#include "foundation/injectable.h"

namespace gridlane {

struct FlexiblePackData;

class IFlexibleCardPacksManager : public IInjectable {
public:
    /// The hash of the packs that are known here. A request to that endpoint sends it along, so that the server leaves
    /// those packs out.
    virtual std::string GetHashForEndpoint(const std::string& endpoint) const = 0;
    virtual void AddPacksData(const std::shared_ptr<FlexiblePackData>& packs) = 0;
};

/// Takes packs that are kept only until the program ends.
class IFlexibleCardPacksManagerRuntime : public IInjectable {
public:
    virtual void AddRuntimePack(const std::shared_ptr<FlexiblePackData>& packs) = 0;
};

}  // namespace gridlane
