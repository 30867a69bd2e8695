// One message of the inbox. It fills its tile in the row, and the view in which the message is read.
#pragma once

#include <memory>

#include "features/marketing/campaigns/corvex_campaigns_texture_helper.h"
#include "features/marketing/inbox/inbox_message_analytics_handler.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class UIInboxMessage;
class UIInboxMessageTile;

/// The controller holds the message's picture only while its tile is in view.
class InboxMessageTileController : public Object, public IUIElementController<UIInboxMessageTile> {
public:
    InboxMessageTileController(CampaignMessage message, CorvexCampaignsTextureHelper* textures)
        : m_campaignDetails(std::move(message)), m_campaignsTextureHelper(textures) {}

    const CampaignMessage& Message() const { return m_campaignDetails; }
    void RefreshUI(UIInboxMessageTile& tile) override;
    void RefreshUI(UIInboxMessage& view);
    void IsOffscreenCallback();

    void LoadMessageTexture();
    bool IsLoadingTexture() const { return m_isLoadingTexture; }
    void SetKeepTextureLoaded(bool keep) { m_doKeepTextureLoaded = keep; }

    /// Sends an analytics event about this message.
    void Report(InboxMessageAnalyticsHandler::Type type) const;

private:
    void OnTextureLoaded();
    std::shared_ptr<Texture> Thumbnail() const;

    CampaignMessage m_campaignDetails;
    Ref<CorvexCampaignsTextureHelper> m_campaignsTextureHelper;
    std::shared_ptr<DynamicImageHandle> m_thumbnailImageHandle;
    Ref<UIInboxMessageTile> m_lastRefreshedTile;  // gets the picture when it has arrived
    bool m_isLoadingTexture = false;
    bool m_doKeepTextureLoaded = false;
};

}  // namespace gridlane
