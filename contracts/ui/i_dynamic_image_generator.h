// Pictures that are made while the game runs, shared by all who show the same one.
#pragma once

#include <memory>

#include "engine/core/param.h"
#include "foundation/injectable.h"

namespace gridlane {

class DynamicImageHandle;

class IDynamicImageGenerator : public IInjectable {
public:
    /// Null when no picture can be made of it.
    virtual std::shared_ptr<DynamicImageHandle> GetTextureForObject(const Param& targetObject) = 0;
    virtual void ReleaseTexture(DynamicImageHandle& handle) = 0;
    virtual void Dispose() = 0;
};

}  // namespace gridlane
