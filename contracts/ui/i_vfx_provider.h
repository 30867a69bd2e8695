// Where effects over the screens are taken from and placed.
#pragma once

#include "engine/core/object.h"
#include "foundation/injectable.h"

namespace engine {
class Transform;
}  // namespace engine

namespace gridlane {

class ScreenVFX;

class IVFXProvider : public IInjectable {
public:
    virtual Ref<ScreenVFX> GetScreenVFX() const = 0;
    virtual Ref<Transform> GetTransform() const = 0;
};

}  // namespace gridlane
