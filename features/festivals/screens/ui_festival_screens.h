// The screens of a festival: its areas around the boss, and the matches of one area.
#pragma once

#include "contracts/ui/i_card_showcase.h"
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
    /// All areas except the boss's.
    virtual const AreaTiles& AreaTileControllers() const = 0;
    virtual std::shared_ptr<IUIFestivalAreaBossTileController> BossTileController() const = 0;
};

class IUIFestivalLevelSelectScreenController : public IUIScreenController<UIFestivalLevelSelectScreen> {
public:
    using LevelTiles = std::vector<std::shared_ptr<IUIFestivalLevelSelectTileController>>;
    virtual const LevelTiles& LevelSelectTileControllers() const = 0;
    /// The tile to which the list scrolls.
    virtual int LastLevelWonTileIndex() const = 0;
};

/// What the festivals' screens have in common: the bars of the home screen, and the look of the festival. Used on its
/// own, it is an overview of all festivals, but nothing in the game leads there.
class UIFestivalScreen : public EfficientScreenBase {
    DESCRIBE(UIFestivalScreen, EfficientScreenBase, m_backdrop)
public:
    void OnRefreshContent(const Param& parameter) override;
    /// Does nothing for an empty text.
    void SetTitle(const std::string& title);
    void SetBackdrop(const std::string& path);

private:
    Ref<UILoadedImage> m_backdrop;
};

class UIFestivalAreasScreen : public UIFestivalScreen {
    DESCRIBE(UIFestivalAreasScreen, UIFestivalScreen, m_areaTiles, m_bossTile, m_wayToBossHint)
public:
    void OnRefreshContent(const Param& parameter) override;

private:
    std::vector<Ref<UIFestivalAreaTile>> m_areaTiles;  // those without an area are hidden
    Ref<UIFestivalAreaBossTile> m_bossTile;
    Ref<SceneObject> m_wayToBossHint;
};

class UIFestivalLevelSelectScreen : public UIFestivalScreen, public ICardShowcase {
    DESCRIBE(UIFestivalLevelSelectScreen, UIFestivalScreen)
public:
    void OnRefreshContent(const Param& parameter) override;
};

}  // namespace gridlane
