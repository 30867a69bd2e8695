// The messages of one visit to the noticeboard, newest first. They are loaded four at a time.
#pragma once

#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "features/marketing/inbox/inbox_message_tile_controller.h"
#include "ui/lists/i_ui_generic_grid_controller.h"

namespace gridlane {

class UIInboxMessageGrid;

/// A message counts as seen once it enters the row, and as read once it is opened.
class CampaignsInboxController : public Object,
                                 public IUIGenericGridController<UIInboxMessageTile>,
                                 public IUIElementController<UIInboxMessageGrid> {
public:
    static constexpr size_t kMessagesToLoadAtOnceCount = 4;

    CampaignsInboxController(ICorvexCampaignsService* service, Component* routineRunner);

    /// Fetches the messages, and the pictures of the first ones. It ends even when the server fails or doesn't answer.
    Routine Setup();
    /// Call it when the row shows the messages that have been loaded.
    void MarkAsSeen();
    /// False also if the server couldn't be asked.
    bool HasOtherMessages(const CampaignsInboxController& than) const;
    /// Lets go of all pictures.
    void Dispose();

    void RefreshUI(UIInboxMessageGrid& grid) override;
    const TileControllers<UIInboxMessageTile>& ElementControllers(TilesOf<UIInboxMessageTile>) const override {
        return m_tiles;
    }
    /// The row scrolls to the first of the messages that were loaded last.
    TileController<UIInboxMessageTile> FocusedElement(TilesOf<UIInboxMessageTile>) const override;

private:
    void OnCampaignsLoaded(CampaignMessages messages, bool success);
    Routine PreloadMessages();
    Routine LoadMore(Ref<UIInboxMessageGrid> grid);
    void OpenMessage(UIInboxMessage& view, int index);
    InboxMessageTileController& TileAt(size_t index) const;
    bool HasMore() const { return m_tiles.size() < m_campaignDetailsList.size(); }

    Ref<ICorvexCampaignsService> m_campaignsService;
    Ref<Component> m_routineRunner;
    std::shared_ptr<CorvexCampaignsTextureHelper> m_campaignsTextureHelper;
    CampaignMessages m_campaignDetailsList;
    bool m_campaignDetailsLoaded = false;
    bool m_hasFailed = false;                     // the server couldn't be asked
    TileControllers<UIInboxMessageTile> m_tiles;  // one for each message that has been loaded so far, in the same order
    Started m_loadingMore;
};

}  // namespace gridlane
