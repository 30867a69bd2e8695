// The row of messages. A button that loads more appears when the player scrolls to its end.
#pragma once

#include <functional>

#include "engine/ui/canvas_group.h"
#include "features/marketing/inbox/ui_inbox_message.h"
#include "features/marketing/inbox/ui_inbox_message_tile.h"
#include "platform/languages/localisation.h"
#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

class UIInboxMessageGrid : public UIGenericGrid<UIInboxMessageTile> {
    DESCRIBE(UIInboxMessageGrid, UIPooledScroller, m_inboxMessage, m_loadMoreMessagesButton, m_loadingSpinner,
             m_noMessagesToDisplayText, m_noMessagesReason, OnLoadMoreClicked)
public:
    static constexpr float kScrolledToEndMinThreshold = 0.9f;

    /// The inbox's controller sets both; they are cleared when the screen goes.
    std::function<void(UIInboxMessage& view, int index)> OnPopulateMessage;
    std::function<void()> OnLoadMore;

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionOut() override;
    void OnHasTransitionedOut() override { ClearUsedGridEntries(); }

    void OpenMessage(int index);
    /// Call it after messages were added: the row scrolls to the new ones.
    void RefreshGridEntries();
    void DisplayLoadingSpinner(bool isShown) { m_loadingSpinner->SetActive(isShown); }
    void DisplayLoadMoreMessagesButton(bool isShown) { m_loadMoreMessagesButton->Owner().SetActive(isShown); }
    void SetNoMessagesToDisplayTextActive(bool isShown) { m_noMessagesToDisplayText->SetActive(isShown); }
    void SetNoMessagesToDisplayText(std::string_view key) { m_noMessagesReason->SetText(Localisation::Localise(key)); }

protected:
    void UpdateCallback() override;

private:
    void OnLoadMoreClicked();

    Ref<UIInboxMessage> m_inboxMessage;
    Ref<CanvasGroup> m_loadMoreMessagesButton;
    Ref<SceneObject> m_loadingSpinner;
    Ref<SceneObject> m_noMessagesToDisplayText;
    Ref<Label> m_noMessagesReason;
};

class UIInboxMessageGridEntry : public UIGenericGridEntry<UIInboxMessageTile> {
    DESCRIBE(UIInboxMessageGridEntry, UIGridEntry, m_tile, OnClicked)
public:
    void IsOffscreenCallback() override;

private:
    void OnClicked();
};

}  // namespace gridlane
