/*
 * Places a card's back over the left or right half of the screen, as the CardSplitScreenInfo
 * parameter asks.
 */
#include "features/card_care/information/ui_card_split_screen_info_popup.h"

#include "cards/card_record.h"
#include "foundation/log/debug_utils.h"
#include "ui/cards/faces/ui_card_back.h"

namespace gridlane {

DESCRIBED(UICardSplitScreenInfoPopup)

void UICardSplitScreenInfoPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    // With any other parameter, the panel and the card back stay as they were.
    const auto* info = parameter.As<CardSplitScreenInfo>();
    if (!info) {
        DebugUtils::LogError(this,
                             "UICardSplitScreenInfoPopup:OnRefreshContent expected to receive a two object[] "
                             "containing a PanelSide and a UICard!");
        return;
    }
    // The right side gives 0.5, so the panel spans 0.5 to 1 of the width.
    float left = info->side == PanelSide::Left ? 0 : 0.5f;
    m_panelRoot->SetAnchors({left, 0}, {left + 0.5f, 1});
    m_cardBack->Setup(info->card);
}

}  // namespace gridlane
