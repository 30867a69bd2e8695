// Makes pictures while the game runs. All who show the same one share it.
#pragma once

#include <memory>

#include "engine/core/param.h"
#include "foundation/injectable.h"

namespace gridlane {

class DynamicImageHandle;

class IDynamicImageGenerator : public IInjectable {
public:
    /// The picture of an object; null when none can be made of it.
    virtual std::shared_ptr<DynamicImageHandle> GetTextureForObject(const Param& targetObject) = 0;
    virtual void ReleaseTexture(DynamicImageHandle& handle) = 0;
    virtual void Dispose() = 0;
};

}  // namespace gridlane
