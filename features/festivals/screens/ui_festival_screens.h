// The screens of a festival: its areas around the boss, and the matches of one area.
#pragma once

#include "features/festivals/tiles/ui_festival_area_tile.h"
#include "features/festivals/tiles/ui_festival_level_select_tile.h"
#include "features/festivals/tiles/ui_festival_overview_tile.h"
#include "ui/framework/efficient_screen_base.h"

namespace gridlane {

class UIFestivalAreasScreen;
class UIFestivalLevelSelectScreen;

class IUIFestivalOverviewScreenController {
public:
    using OverviewTiles = std::vector<std::shared_ptr<IUIFestivalOverviewTileController>>;
    virtual ~IUIFestivalOverviewScreenController() = default;
    virtual const OverviewTiles& OverviewTileControllers() const = 0;
};

class IUIFestivalAreasScreenController : public IUIScreenController<UIFestivalAreasScreen> {
public:
    using AreaTiles = std::vector<std::shared_ptr<IUIFestivalAreaTileController>>;
    /// All but the boss's.
    virtual const AreaTiles& AreaTileControllers() const = 0;
    virtual std::shared_ptr<IUIFestivalAreaBossTileController> BossTileController() const = 0;
};

class IUIFestivalLevelSelectScreenController : public IUIScreenController<UIFestivalLevelSelectScreen> {
public:
    using LevelTiles = std::vector<std::shared_ptr<IUIFestivalLevelSelectTileController>>;
    virtual const LevelTiles& LevelSelectTileControllers() const = 0;
    /// The tile to bring into view.
    virtual int LastLevelWonTileIndex() const = 0;
};

/// With the bars of home, in the light of the festival. By itself it is the overview of all festivals, which nothing
/// leads to.
class UIFestivalScreen : public EfficientScreenBase {
    DESCRIBE(UIFestivalScreen, EfficientScreenBase, m_backdrop)
public:
    void OnRefreshContent(const Param& parameter) override;
    /// An empty one changes nothing.
    void SetTitle(const std::string& title);
    void SetBackdrop(const std::string& path);

private:
    Ref<UILoadedImage> m_backdrop;
};

class UIFestivalAreasScreen : public UIFestivalScreen {
    DESCRIBE(UIFestivalAreasScreen, UIFestivalScreen, m_areaTiles, m_bossTile)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    std::vector<Ref<UIFestivalAreaTile>> m_areaTiles;  // those that a festival has no area for are hidden
    Ref<UIFestivalAreaBossTile> m_bossTile;
};

class UIFestivalLevelSelectScreen : public UIFestivalScreen {
    DESCRIBE(UIFestivalLevelSelectScreen, UIFestivalScreen)
public:
    void OnRefreshContent(const Param& parameter) override;
};

}  // namespace gridlane
