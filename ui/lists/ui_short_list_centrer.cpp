#include "ui/lists/ui_short_list_centrer.h"

#include <algorithm>

namespace gridlane {

DESCRIBED(UIShortListCentrer)

void UIShortListCentrer::LateUpdateCallback() {
    RectTransform& list = *Owner().Find<RectTransform>();
    float width = m_content->Size().x;
    width = width > 0 ? std::min(width, m_mostWidth) : m_mostWidth;
    if (width != list.SizeDelta().x) {
        list.SetSizeDelta({width, list.SizeDelta().y});
    }
}

}  // namespace gridlane
