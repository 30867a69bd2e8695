// Cuts off what lies outside a rectangle.
#pragma once

#include "engine/scene/component.h"

namespace engine {

/// Everything below its object shows, and hears the pointer, only inside the object's rectangle. A turned rectangle
/// cuts along the upright rectangle around it.
class Mask : public Component {
    DESCRIBE(Mask, Component, cornerRadius)
public:
    float CornerRadius() const { return cornerRadius; }
    void SetCornerRadius(float radius);

private:
    float cornerRadius = 0;  // in canvas units
};

}  // namespace engine
