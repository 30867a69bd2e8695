// Gives all images below an object the same colour.
#pragma once

#include "ui/widgets/adjusters/image_setters.h"

namespace gridlane {

class UIImageColorSetter : public UIImageSetter {
    DESCRIBE(UIImageColorSetter, UIImageSetter, m_sharedColor)
public:
    const Color& SharedColor() const { return m_sharedColor; }
    void SetSharedColor(const Color& color);

private:
    Color m_sharedColor;
};

}  // namespace gridlane
