/*
 * Remembers the shared colour and tints the images with it.
 */
#include "spare/ui/ui_image_color_setter.h"

namespace gridlane {

DESCRIBED(UIImageColorSetter)

void UIImageColorSetter::SetSharedColor(const Color& color) {
    m_sharedColor = color;
    Tint(color);
}

}  // namespace gridlane
