// Signs that something is on its way.
#pragma once

#include "engine/ui/image.h"
#include "ui/framework/ui_element.h"
#include "ui/widgets/adjusters/rect_adjusters.h"

namespace gridlane {

/// Stands in for a picture that is loading, whatever size that has.
class UILoadingSpinner : public UIElement {
    DESCRIBE(UILoadingSpinner, UIElement, m_iconTransformFitter)
public:
    void Fit() const;

private:
    OptionalRef<TransformFitter> m_iconTransformFitter;
};

/// Turns an image by a step in each frame, so that it stands still when the game does.
class Throbber : public Component {
    DESCRIBE(Throbber, Component, Image, UpdateSpeed)
public:
    Ref<engine::Image> Image;
    float UpdateSpeed = 1;  // degrees a frame

protected:
    void OnFrame() override;
};

}  // namespace gridlane
