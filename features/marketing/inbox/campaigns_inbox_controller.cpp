/*
 * Loads the inbox for one visit and feeds it to the grid in batches. Setup requests all messages,
 * waits for OnCampaignsLoaded to sort and store them, and has PreloadMessages make the first
 * tiles. RefreshUI connects the grid, whose button then runs LoadMore for each further batch. The
 * number of tiles marks how far into the sorted list loading has come, so that list must keep its
 * order while tiles exist.
 */
#include "features/marketing/inbox/campaigns_inbox_controller.h"

#include <algorithm>

#include "engine/core/while_alive.h"
#include "engine/scene/scene_object.h"
#include "features/marketing/inbox/ui_inbox_message_grid.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

CampaignsInboxController::CampaignsInboxController(ICorvexCampaignsService* service, Component* routineRunner)
    : m_campaignsService(service),
      m_routineRunner(routineRunner),
      m_campaignsTextureHelper(std::make_shared<CorvexCampaignsTextureHelper>(service)) {}

Routine CampaignsInboxController::Setup() {
    m_campaignsService->RequestAllInboxCampaigns(WhileAlive(this, &CampaignsInboxController::OnCampaignsLoaded));
    // OnCampaignsLoaded sets this flag after a failure too, so the wait ends and the visit goes on
    // with the messages it was given.
    AWAIT(Until([this] { return m_campaignDetailsLoaded; }));
    AWAIT(PreloadMessages());
}

void CampaignsInboxController::OnCampaignsLoaded(CampaignMessages messages, bool success) {
    if (!success) {
        DebugUtils::LogError(this, "Failed to load corvex campaigns!");
    }
    // Messages with the same time keep the order in which they arrived, because the sort is
    // stable.
    std::ranges::stable_sort(messages, std::greater(), &CorvexCampaignDetails::TimeActivated);
    m_campaignDetailsList = std::move(messages);
    m_hasFailed = !success;
    m_campaignDetailsLoaded = true;
}

// Compares the ids in order. The same messages in another order count as different, while a new
// version under the same id doesn't.
bool CampaignsInboxController::HasOtherMessages(const CampaignsInboxController& than) const {
    constexpr auto kId = &CorvexCampaignDetails::ID;
    return !m_hasFailed && !std::ranges::equal(m_campaignDetailsList, than.m_campaignDetailsList, {}, kId, kId);
}

Routine CampaignsInboxController::PreloadMessages() {
    std::vector<std::shared_ptr<InboxMessageTileController>> batch;
    // The next batch begins where the tiles end: with 4 tiles it starts at index 4, the fifth
    // message.
    int first = static_cast<int>(m_tiles.size());
    for (const CampaignMessage& message : PartOf(m_campaignDetailsList, first, first + kMessagesToLoadAtOnceCount)) {
        batch.push_back(std::make_shared<InboxMessageTileController>(message, m_campaignsTextureHelper.get()));
        batch.back()->LoadMessageTexture();
    }
    AWAIT(Until([&] { return std::ranges::none_of(batch, &InboxMessageTileController::IsLoadingTexture); }));
    // Added only after the wait, so that m_tiles, which the grid reads, gets no tile that is still
    // loading its picture. Until then HasMore and the next start index don't change either.
    m_tiles.insert(m_tiles.end(), batch.begin(), batch.end());
}

void CampaignsInboxController::MarkAsSeen() {
    for (size_t index = 0; index < m_tiles.size(); ++index) {
        // The mark set below makes this check fail the next time, so a preview is reported once
        // per message although the method runs again after each batch.
        if (InboxMessageTileController& tile = TileAt(index);
            !m_campaignsService->HasCampaignBeenSeen(tile.Message()->ID)) {
            tile.Report(InboxMessageAnalyticsHandler::Type::Preview);
            m_campaignsService->MarkCampaignAsSeen(tile.Message());
        }
    }
}

void CampaignsInboxController::RefreshUI(UIInboxMessageGrid& grid) {
    grid.OnPopulateMessage = WhileAlive(this, &CampaignsInboxController::OpenMessage);
    // The started routine is kept so that Dispose can stop it.
    grid.OnLoadMore =
        WhileAlive(this, [this, &grid] { m_loadingMore = m_routineRunner->StartRoutine(LoadMore(&grid)); });
    grid.SetNoMessagesToDisplayTextActive(m_campaignDetailsList.empty());
    grid.SetNoMessagesToDisplayText(m_hasFailed ? "NOTICEBOARD_FAILED" : "NOTICEBOARD_EMPTY");
    grid.DisplayLoadMoreMessagesButton(HasMore());
    grid.DisplayLoadingSpinner(false);
}

Routine CampaignsInboxController::LoadMore(Ref<UIInboxMessageGrid> grid) {
    // Hidden before the first wait, so that the button can't start a second load meanwhile. Both
    // would begin at the same index and add the same messages twice.
    grid->DisplayLoadMoreMessagesButton(false);
    grid->DisplayLoadingSpinner(true);
    AWAIT(PreloadMessages());
    AWAIT(Until([&] { return grid->Owner().IsActiveInHierarchy(); }));  // a hidden row can't lay out its tiles
    MarkAsSeen();
    // For a moment all tiles leave the view. They keep their pictures, or they would have to fetch them again.
    auto keepTextures = [this](bool keep) {
        for (size_t index = 0; index < m_tiles.size(); ++index) {
            TileAt(index).SetKeepTextureLoaded(keep);
        }
    };
    keepTextures(true);
    grid->RefreshGridEntries();
    keepTextures(false);
    grid->DisplayLoadingSpinner(false);
    grid->DisplayLoadMoreMessagesButton(HasMore());
}

TileController<UIInboxMessageTile> CampaignsInboxController::FocusedElement(TilesOf<UIInboxMessageTile>) const {
    // With 8 tiles this is index 4. The minimum keeps the unsigned subtraction from wrapping when
    // there are fewer tiles than a full batch: 3 tiles give index 0.
    return m_tiles.empty() ? nullptr : m_tiles[m_tiles.size() - std::min(m_tiles.size(), kMessagesToLoadAtOnceCount)];
}

void CampaignsInboxController::OpenMessage(UIInboxMessage& view, int index) {
    InboxMessageTileController& tile = TileAt(static_cast<size_t>(index));
    tile.RefreshUI(view);
    tile.Report(InboxMessageAnalyticsHandler::Type::Read);
    m_campaignsService->MarkCampaignAsRead(tile.Message());
}

InboxMessageTileController& CampaignsInboxController::TileAt(size_t index) const {
    // The cast holds because PreloadMessages puts no other type of tile into m_tiles. An index
    // outside the loaded tiles makes at() throw; a negative one from OpenMessage has become a huge
    // number by then.
    return static_cast<InboxMessageTileController&>(*m_tiles.at(index));
}

// The routine is stopped first, or it could resume and work on the tiles and messages that are
// cleared below.
void CampaignsInboxController::Dispose() {
    m_routineRunner->StopRoutine(m_loadingMore);
    m_tiles.clear();
    m_campaignDetailsList.clear();
    m_campaignsTextureHelper->Dispose();
}

}  // namespace gridlane
