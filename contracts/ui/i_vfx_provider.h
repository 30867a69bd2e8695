// Provides the effects that play over the screens, and the place for them.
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
