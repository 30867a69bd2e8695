#include "features/garage/grids/card_grid_fitter.h"

#include "engine/ui/layout.h"
#include "features/garage/grids/ui_card_deck_grid.h"

namespace gridlane {

DESCRIBED(CardGridFitter)

float CardGridFitter::WidthOfPanel() const {
    constexpr float kGap = 24;
    return m_panel && m_panel->IsActiveInHierarchy() ? kGap - m_panel->Parent()->GetRect()->OffsetMin().x : 0;
}

void CardGridFitter::LateUpdateCallback() {
    float covered = WidthOfPanel();
    glm::vec2 room = Owner().GetRect()->Size() - glm::vec2(covered, 0);
    if (std::exchange(m_fittedTo, room) == room || room.y <= 0) {
        return;
    }
    float height = m_list->Size().y;
    float scale = std::min(room.y / height, m_largestScale);
    if (scale > 1 && scale < 1.1f) {
        scale = 1;  // the original size is sharper than a slightly larger one
    }
    m_list->SetLocalScale({scale, scale, 1});
    // Moves the left edge so that the first card stays in line with the buttons above.
    float margin = m_grid->Owner().Find<LayoutGroup>()->GetPadding().left;
    m_list->SetSize({(room.x - margin) / scale + margin, height});
    m_list->SetAnchoredPosition({-covered, m_list->AnchoredPosition().y});
    m_grid->SetCompact(scale < 1);
}

}  // namespace gridlane
