/*
 * Fills a message's tile: a controller of the matching type, passed as the refresh parameter, is
 * asked to supply the content, and any other parameter leaves the tile unchanged.
 */
#include "features/marketing/inbox/ui_inbox_message_tile.h"

#include "ui/framework/ui_controllers.h"

namespace gridlane {

DESCRIBED(UIInboxMessageTile)

void UIInboxMessageTile::OnRefreshContent(const Param& parameter) {
    if (auto* controller = parameter.As<IUIElementController<UIInboxMessageTile>>()) {
        controller->RefreshUI(*this);
    }
}

void UIInboxMessageTile::Show(const CorvexCampaignDetails& message) {
    SetIsMessageNew(message.IsMessageNew);
    m_dateText->SetText(message.Date());
    m_titleText->SetText(message.Header);
}

}  // namespace gridlane
