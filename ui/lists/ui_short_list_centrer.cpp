/*
 * Sets the list's width in each late update from the longest content since the last refresh, which
 * clears that maximum so that the list can become shorter again.
 */
#include "ui/lists/ui_short_list_centrer.h"

#include <algorithm>

namespace gridlane {

DESCRIBED(UIShortListCentrer)

void UIShortListCentrer::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    m_longest = 0;
}

void UIShortListCentrer::LateUpdateCallback() {
    RectTransform& list = *Owner().Find<RectTransform>();
    float room = list.Owner().Parent()->GetRect()->Size().x - 2 * m_margin;
    m_longest = std::max(m_longest, m_content->Size().x);
    // Until the content has a width, the list takes all the room: a parent of 1000 with margin 50
    // gives 900, while content of 600 gives 600.
    float width = m_longest > 0 ? std::min(m_longest, room) : room;
    if (width != list.SizeDelta().x) {
        list.SetSizeDelta({width, list.SizeDelta().y});
    }
}

}  // namespace gridlane
