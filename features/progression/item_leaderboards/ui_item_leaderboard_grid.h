// The rows of a leaderboard.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer.h"
#include "features/progression/item_leaderboards/item_leaderboard_data.h"
#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

class IFacebookSocialService;
class ISocialService;
class UILoadedImage;

class UIItemLeaderboardTile : public UIElement {
    DESCRIBE(UIItemLeaderboardTile, UIElement, m_BGImage, m_rankText, m_defaultProfilePic, m_playerProfilePic,
             m_driverPicture, m_name, m_itemCount, m_userBGColor, m_userTextColor, m_defaultBGColor, m_defaultTextColor,
             m_facebookService, m_socialService)
public:
    void Show(const ItemLeaderboardEntryData& row);
    /// If nothing may be downloaded, only pictures that the game already has are shown.
    void SetIcons(bool mayDownload);
    void OnRefreshContent(const Param& parameter) override;

private:
    void SetUserSprite(const std::shared_ptr<Texture>& picture);

    Ref<Image> m_BGImage;
    Ref<Label> m_rankText;
    Ref<SceneObject> m_defaultProfilePic;
    Ref<Image> m_playerProfilePic;
    Ref<UILoadedImage> m_driverPicture;
    Ref<Label> m_name, m_itemCount;
    Color m_userBGColor{1, 1, 1}, m_userTextColor{0, 0, 0};
    Color m_defaultBGColor{0, 0, 0}, m_defaultTextColor{1, 1, 1};
    Use<IFacebookSocialService> m_facebookService;
    Use<ISocialService> m_socialService;

    ItemLeaderboardEntryData m_row;
};

class UIItemLeaderboardGridEntry : public UIGenericGridEntry<UIItemLeaderboardTile> {
    DESCRIBE(UIItemLeaderboardGridEntry, UIGridEntry, m_tile)
};

/// Pictures are downloaded only while the player isn't scrolling.
class UIItemLeaderboardGrid : public UIPooledScroller {
    DESCRIBE(UIItemLeaderboardGrid, UIPooledScroller, m_secondsBeforeUpdateImages)
public:
    /// Scrolls to the player's row, or to the first one.
    void ShowRows(const ItemLeaderboardEntries& rows, bool isPlayerFocused);
    bool IsScrolling() const { return m_isScrolling; }
    void OnDragStart();
    void OnDragFinish();

    GridItems GridDataSource() const override { return GridItems(m_tileControllers); }
    Param GridDataSourceFocus() const override { return Param(m_focussedTile); }

private:
    Routine UpdateImages();

    float m_secondsBeforeUpdateImages = 1.0f / 30;
    TileControllers<UIItemLeaderboardTile> m_tileControllers;
    TileController<UIItemLeaderboardTile> m_focussedTile;
    Started m_updatingImages;
    bool m_isScrolling = false;
};

/// Sits beside the scroll view, which gets the drags, and reports them to the grid.
class UIItemLeaderboardDrags : public Component, public IBeginDrag, public IEndDrag {
    DESCRIBE(UIItemLeaderboardDrags, Component, m_grid)
public:
    void OnBeginDrag(PointerEvent&) override { m_grid->OnDragStart(); }
    void OnEndDrag(PointerEvent&) override { m_grid->OnDragFinish(); }

private:
    Ref<UIItemLeaderboardGrid> m_grid;
};

}  // namespace gridlane
