// The controllers that fill the tiles of the festivals' screens, and handle the taps on them. They point into the
// progress that the FestivalController keeps, and do nothing once that controller is gone.
#pragma once

#include "features/festivals/progress/festival_player_data.h"
#include "features/festivals/screens/ui_festival_screens.h"
#include "match/festivals/festival_match_data_list.h"
#include "match/festivals/festival_prizes_data_list.h"
#include "match/festivals/festivals_data_list.h"

namespace gridlane {

class FestivalController;
class ICurrencyService;
class IDependencyInjector;
class IPlayerDeckService;

class FestivalOverviewTileController : public IUIFestivalOverviewTileController {
public:
    FestivalOverviewTileController(const FestivalData& festival, FestivalController& controller);
    void RefreshUI(UIFestivalOverviewTile& tile) override;
    void OnButtonClicked() override;

private:
    const FestivalData& m_data;
    Ref<FestivalController> m_festivalController;
};

/// Shows the prize of the area's last match, which fades as the player wins stars in the area.
class FestivalAreaTileController : public IUIFestivalAreaTileController {
public:
    FestivalAreaTileController(const FestivalAreaData& area, const FestivalAreaPlayerData& progress,
                               FestivalController& controller);
    void RefreshUI(UIFestivalAreaTile& tile, UIFestivalTileProgression& progression) override;
    void OnButtonClick() override;

private:
    const FestivalAreaData& m_areaData;
    const FestivalAreaPlayerData& m_areaPlayerData;
    Ref<FestivalController> m_controller;
};

class FestivalAreaBossTileController : public IUIFestivalAreaBossTileController {
public:
    FestivalAreaBossTileController(const FestivalPlayerData& festival, const FestivalAreaData& area,
                                   const FestivalAreaPlayerData& progress, FestivalController& controller);
    void RefreshUI(UIFestivalAreaBossTile& tile, UIFestivalAreaBossTileProgression& progression) override;
    bool IsOpen() const override { return m_festivalPlayerData.IsAreaOpen(m_areaData.Guid()); }
    void OnButtonClick() override;

private:
    const FestivalPlayerData& m_festivalPlayerData;
    const FestivalAreaData& m_areaData;
    const FestivalAreaPlayerData& m_areaPlayerData;
    Ref<FestivalController> m_controller;
};

class FestivalLevelSelectTileController : public IUIFestivalLevelSelectTileController {
    DESCRIBE(FestivalLevelSelectTileController, Object, m_currencyService, m_playerDeckService, m_screenManager,
             m_dependencyInjector)
public:
    FestivalLevelSelectTileController(const FestivalMatchData& match, const FestivalAreaPlayerData& area,
                                      const FestivalMatchPlayerData& progress, FestivalController& controller);
    void RefreshUI(UIFestivalLevelSelectTile& tile) override;
    /// Opens the screen for picking a hand if the player has enough passes.
    void OnButtonClicked() override;
    void OnFirstPrizeButtonClick() override;
    void OnSecondPrizeButtonClick(size_t prizeIndex) override;

private:
    void ShowPrizes(UIFestivalLevelSelectTile& tile) const;
    void ShowTerms(UIFestivalLevelSelectTile& tile) const;
    void ShowCar(const CardData* car) const;

    Use<ICurrencyService> m_currencyService;
    Use<IPlayerDeckService> m_playerDeckService;
    Use<IScreenManager> m_screenManager;
    Use<IDependencyInjector> m_dependencyInjector;
    const FestivalMatchData& m_matchData;
    const FestivalPrizeData& m_prizeData;
    const FestivalAreaPlayerData& m_areaPlayerData;
    const FestivalMatchPlayerData& m_matchPlayerData;
    Ref<FestivalController> m_festivalController;
};

}  // namespace gridlane
