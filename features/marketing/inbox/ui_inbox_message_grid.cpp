/*
 * Runs the scrolling row of messages and passes its clicks to callbacks that are set from outside.
 * A click on an entry climbs to the grid, which hands the reading view and the message's index to
 * OnPopulateMessage. Both callbacks are dropped when the screen starts to leave, and clicks after
 * that do nothing.
 */
#include "features/marketing/inbox/ui_inbox_message_grid.h"

#include <algorithm>

#include "features/marketing/inbox/inbox_message_tile_controller.h"

namespace gridlane {

DESCRIBED(UIInboxMessageGrid)
DESCRIBED(UIInboxMessageGridEntry)

void UIInboxMessageGrid::OnRefreshContent(const Param& parameter) {
    UIGenericGrid::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIElementController<UIInboxMessageGrid>>()) {
        controller->RefreshUI(*this);
    }
}

void UIInboxMessageGrid::OnWillTransitionOut() {
    UIGenericGrid::OnWillTransitionOut();
    OnPopulateMessage = nullptr;
    OnLoadMore = nullptr;
}

void UIInboxMessageGrid::UpdateCallback() {
    UIGenericGrid::UpdateCallback();
    bool areAllInView = static_cast<float>(GridDataSource().Count()) <= m_numVisibleGridEntries;
    // Rises from 0 at a progress of 0.9 to 1 at the end: 0.95 gives 0.5. Below 0.9 it is negative,
    // so the button is invisible and takes no clicks. A row that is wholly in view counts as
    // scrolled to its end.
    float nearness = areAllInView ? 1 : (Progress() - kScrolledToEndMinThreshold) / (1 - kScrolledToEndMinThreshold);
    m_loadMoreMessagesButton->SetAlpha(std::clamp(nearness, 0.f, 1.f));
    m_loadMoreMessagesButton->SetBlocksPointer(nearness > 0);
}

void UIInboxMessageGrid::RefreshGridEntries() {
    // Kept across DetectChanges, so that the scroll to the focus starts from where the player was.
    glm::vec2 place = ScrollerRectTransform().AnchoredPosition();
    DetectChanges(true);
    ScrollerRectTransform().SetAnchoredPosition(place);
    UpdateVisibility();
    ScrollToObject(GridDataSourceFocus());
}

void UIInboxMessageGrid::OpenMessage(int index) {
    if (OnPopulateMessage) {
        OnPopulateMessage(*m_inboxMessage, index);
    }
}

void UIInboxMessageGrid::OnLoadMoreClicked() {
    if (OnLoadMore) {
        OnLoadMore();
    }
}

void UIInboxMessageGridEntry::IsOffscreenCallback() {
    if (auto* controller = m_dataObject.As<InboxMessageTileController>()) {
        // The controller forgets this tile, so a picture still loading won't land on it once it
        // shows another message.
        controller->IsOffscreenCallback();
    }
    Tile()->SetThumbnailTexture(nullptr);
}

void UIInboxMessageGridEntry::OnClicked() {
    Owner().FindAbove<UIInboxMessageGrid>(Inactive::Include)->OpenMessage(DataIndex());
    Tile()->SetIsMessageNew(false);
}

}  // namespace gridlane
