/*
 * Feeds one inbox message to its tile in the row and to the reading view, and loads its picture on
 * demand. A tile refreshed before the picture is there shows its fallback and is remembered;
 * OnTextureLoaded later fills that tile, unless IsOffscreenCallback has dropped it in between. The
 * image handle and the loading flag together decide whether another load starts.
 */
#include "features/marketing/inbox/inbox_message_tile_controller.h"

#include "contracts/game/game.h"
#include "engine/core/while_alive.h"
#include "features/marketing/campaigns/corvex_campaign_cta_handler.h"
#include "features/marketing/inbox/ui_inbox_message.h"
#include "features/marketing/inbox/ui_inbox_message_tile.h"

namespace gridlane {

void InboxMessageTileController::RefreshUI(UIInboxMessageTile& tile) {
    tile.Show(*m_campaignDetails);
    tile.SetThumbnailTexture(Thumbnail());
    if (!m_thumbnailImageHandle) {
        // Set before the load starts, so that OnTextureLoaded finds a tile to fill however soon it
        // is called. If a load is already running, its picture goes to this newer tile.
        m_lastRefreshedTile = &tile;
        LoadMessageTexture();
    }
}

void InboxMessageTileController::RefreshUI(UIInboxMessage& view) {
    // The view gets the picture as it is now: one that arrives later goes to the tile alone.
    view.Open(*m_campaignDetails, Thumbnail(), WhileAlive(this, [this] {
        Report(InboxMessageAnalyticsHandler::Type::CTAButtonClicked);
        CorvexCampaignCTAHandler::OpenCTATarget(m_campaignDetails->CallToActionType,
                                                m_campaignDetails->CallToActionString);
    }));
}

void InboxMessageTileController::IsOffscreenCallback() {
    m_lastRefreshedTile = nullptr;  // the tile will be used for another message
    if (m_thumbnailImageHandle && !m_doKeepTextureLoaded) {
        // Clearing the handle makes the next RefreshUI of a tile load the picture again.
        std::exchange(m_thumbnailImageHandle, nullptr)->Release();
    }
}

void InboxMessageTileController::LoadMessageTexture() {
    if (!std::exchange(m_isLoadingTexture, true)) {
        m_campaignsTextureHelper->LoadCampaignTexture(m_campaignDetails,
                                                      WhileAlive(this, &InboxMessageTileController::OnTextureLoaded));
    }
}

void InboxMessageTileController::OnTextureLoaded() {
    m_isLoadingTexture = false;
    m_thumbnailImageHandle = m_campaignsTextureHelper->GetTextureForObject(m_campaignDetails);
    if (Ref<UIInboxMessageTile> tile = std::exchange(m_lastRefreshedTile, nullptr)) {
        tile->SetThumbnailTexture(Thumbnail());
    }
}

std::shared_ptr<Texture> InboxMessageTileController::Thumbnail() const {
    return m_thumbnailImageHandle ? m_thumbnailImageHandle->Texture() : nullptr;
}

void InboxMessageTileController::Report(InboxMessageAnalyticsHandler::Type type) const {
    InboxMessageAnalyticsHandler analytic(*m_campaignDetails, type);
    Game::Find<IAnalyticsService>()->SendAnalytic(analytic);
}

}  // namespace gridlane
