#include "ui/lists/ui_short_list_centrer.h"

#include <algorithm>

namespace gridlane {

DESCRIBED(UIShortListCentrer)

void UIShortListCentrer::LateUpdateCallback() {
    RectTransform& list = *Owner().Find<RectTransform>();
    float room = list.Owner().Parent()->GetRect()->Size().x - 2 * m_margin;
    float width = m_content->Size().x;
    width = width > 0 ? std::min(width, room) : room;
    if (width != list.SizeDelta().x) {
        list.SetSizeDelta({width, list.SizeDelta().y});
    }
}

}  // namespace gridlane
