/*
 * Shows a leaderboard's rows in tiles and holds back picture downloads while the player scrolls.
 * ShowRows makes a controller for each row, and a controller fills the tile it is given. The drag
 * handlers and UpdateImages share m_isScrolling, which the controllers read to decide whether a
 * tile may download. Once a drag has ended and a short delay has passed, the tiles in use ask for
 * their pictures again.
 */
#include "features/progression/item_leaderboards/ui_item_leaderboard_grid.h"

#include "contracts/accounts/i_social_service.h"
#include "contracts/player/i_facebook_social_service.h"
#include "engine/core/while_alive.h"
#include "foundation/text/local_text.h"
#include "match/events/event_opponent_data.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIItemLeaderboardTile)
DESCRIBED(UIItemLeaderboardGridEntry)
DESCRIBED(UIItemLeaderboardGrid)
DESCRIBED(UIItemLeaderboardDrags)

namespace {

/// How many rows are visible above that of the player: those are the next to overtake.
constexpr size_t kRowsAbovePlayer = 3;

class ItemLeaderboardTileController : public Object, public IUIElementController<UIItemLeaderboardTile> {
public:
    ItemLeaderboardTileController(ItemLeaderboardEntryData row, UIItemLeaderboardGrid& grid)
        : m_data(std::move(row)), m_grid(&grid) {}

    void RefreshUI(UIItemLeaderboardTile& tile) override {
        // Show comes first: it stores the row that SetIcons reads, and it clears the picture.
        tile.Show(m_data);
        tile.SetIcons(!m_grid->IsScrolling());
    }

private:
    ItemLeaderboardEntryData m_data;
    Ref<UIItemLeaderboardGrid> m_grid;
};

}  // namespace

void UIItemLeaderboardTile::OnRefreshContent(const Param& parameter) {
    if (auto* controller = parameter.As<IUIElementController<UIItemLeaderboardTile>>()) {
        controller->RefreshUI(*this);
    }
}

void UIItemLeaderboardTile::Show(const ItemLeaderboardEntryData& row) {
    m_row = row;
    m_rankText->SetText(row.rank == ItemLeaderboardEntryData::kNoRank ? "-" : LocalText::Number(row.rank));
    m_name->SetText(row.name);
    m_itemCount->SetText(LocalText::Number(row.score));
    m_BGImage->SetColor(row.isPlayer ? m_userBGColor : m_defaultBGColor);
    for (const Ref<Label>& label : {m_rankText, m_name, m_itemCount}) {
        label->SetColor(row.isPlayer ? m_userTextColor : m_defaultTextColor);
    }
    // Removes the picture of the row that the tile showed before, which would otherwise stay until
    // a new one arrives.
    SetUserSprite(nullptr);
    // For a computer's row, socialId selects the driver's picture.
    bool isDriver = row.isComputer && !row.socialId.empty();
    m_driverPicture->Owner().SetActive(isDriver);
    if (isDriver) {
        m_driverPicture->Setup(EventOpponentData::DriverPictureName(row.socialId), ScreenImageFlags::Misc);
    }
}

void UIItemLeaderboardTile::SetIcons(bool mayDownload) {
    if (m_row.isPlayer) {
        SetUserSprite(m_socialService->PlayerFacebookId().empty() ? nullptr
                                                                  : m_socialService->PlayerFacebookProfilePic());
        return;
    }
    auto show = [this, asked = m_row.socialId](const std::shared_ptr<Texture>& picture) {
        if (asked == m_row.socialId && !m_row.isPlayer) {  // by now the tile may show another row
            SetUserSprite(picture);
        }
    };
    if (!m_row.isComputer) {
        // A download needs both a list at rest and a player who is signed in to Facebook.
        bool isSignedIn = !m_socialService->PlayerFacebookId().empty();
        m_facebookService->FetchFacebookProfilePicture(m_row.socialId, WhileAlive(this, show),
                                                       mayDownload && isSignedIn);
    }
}

void UIItemLeaderboardTile::SetUserSprite(const std::shared_ptr<Texture>& picture) {
    UIUtils::SetImageSprite(m_playerProfilePic, picture);
    m_playerProfilePic->Owner().SetActive(picture != nullptr);
    m_defaultProfilePic->SetActive(!picture);
}

void UIItemLeaderboardGrid::ShowRows(const ItemLeaderboardEntries& rows, bool isPlayerFocused) {
    m_tileControllers.clear();
    size_t focus = 0;
    for (const ItemLeaderboardEntryData& row : rows) {
        if (isPlayerFocused && row.isPlayer) {
            // The size is the index of this row, as it hasn't been added yet. Index 10 gives focus
            // 7; index 2 is raised to 3 and gives 0, where a plain subtraction would wrap around.
            focus = std::max(m_tileControllers.size(), kRowsAbovePlayer) - kRowsAbovePlayer;
        }
        m_tileControllers.push_back(std::make_shared<ItemLeaderboardTileController>(row, *this));
    }
    // An empty list has no tile to focus on. Tiles and focus are both set before the refresh,
    // since the grid offers them as its data source.
    m_focussedTile = rows.empty() ? nullptr : m_tileControllers[focus];
    OnRefreshContent({});
}

void UIItemLeaderboardGrid::OnDragStart() {
    m_isScrolling = true;
    // Stops an update still waiting from the last drag, which would otherwise end the scrolling
    // state in the middle of this one.
    StopRoutine(m_updatingImages);
}

void UIItemLeaderboardGrid::OnDragFinish() {
    // The list still counts as scrolling until the delay in UpdateImages is over.
    m_updatingImages = StartRoutine(UpdateImages());
}

Routine UIItemLeaderboardGrid::UpdateImages() {
    AWAIT(Seconds(m_secondsBeforeUpdateImages));
    m_isScrolling = false;
    // Tiles filled during the drag were not allowed to download, so those in use are asked again.
    for (const Ref<UIGridEntry>& entry : GridEntriesUsed()) {
        entry.As<UIItemLeaderboardGridEntry>()->Tile()->SetIcons(true);
    }
}

}  // namespace gridlane
