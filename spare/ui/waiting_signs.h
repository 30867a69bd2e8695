// Signs that show that something is being loaded.
#pragma once

#include "engine/ui/image.h"
#include "spare/ui/rect_adjusters.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// A placeholder for a picture that is being loaded. It fits pictures of any size.
class UILoadingSpinner : public UIElement {
    DESCRIBE(UILoadingSpinner, UIElement, m_iconTransformFitter)
public:
    void Fit() const;

private:
    OptionalRef<TransformFitter> m_iconTransformFitter;
};

/// Turns an image by a fixed angle in each frame, so that it stops when the game hangs.
class Throbber : public Component {
    DESCRIBE(Throbber, Component, Image, UpdateSpeed)
public:
    Ref<engine::Image> Image;
    float UpdateSpeed = 1;  // degrees per frame

protected:
    void OnFrame() override;
};

}  // namespace gridlane
