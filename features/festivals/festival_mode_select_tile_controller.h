// Fills a festival's tile among everything that is played alone. A tap enters the festival, or tells the player what
// they lack.
#pragma once

#include "features/campaign/mode_selection/ui_single_player_mode_select_tile.h"
#include "features/festivals/festival_data.h"
#include "features/festivals/tiles/ui_festival_tile_badges.h"

namespace gridlane {

class ICurrencyService;
class IEventModeManager;
class IPlayerLevelService;
class ITutorialManager;

/// It looks up stars, passes and level each time, so the tile is up to date when the player comes back from the
/// festival.
class FestivalModeSelectTileController : public Object,
                                         public IUISinglePlayerModeTileController,
                                         public IUIElementController<UIFestivalTileLock>,
                                         public IUIElementController<UIFestivalTileProgression> {
    DESCRIBE(FestivalModeSelectTileController, Object, m_screenManager, m_tutorialManager, m_eventModeManager,
             m_currencyService, m_playerLevelService)
public:
    enum class FestivalTileObjectState { COMPLETE, PARTIAL, LOCKED, LOCKEDSTARS };

    FestivalModeSelectTileController(const FestivalData& festival, FestivalSyncData sync);

    FestivalTileObjectState State() const;
    void RefreshUI(UISinglePlayerModeSelectTile& tile) override;
    void RefreshUI(UISinglePlayerModeSelectTileProgress& progress) override;
    void RefreshUI(UIFestivalTileLock& lock) override;
    void RefreshUI(UIFestivalTileProgression& progression) override;
    void OnButtonClicked() override;
    void Dispose() override { m_eventSubscriptions.clear(); }

private:
    enum class Missing { Nothing, Stars, Level, Passes };
    Missing WhatIsMissing() const;
    void Explain(Missing missing);
    void OnPopupYes(PopupBase& popup);

    Use<IScreenManager> m_screenManager;
    Use<ITutorialManager> m_tutorialManager;
    Use<IEventModeManager> m_eventModeManager;
    Use<ICurrencyService> m_currencyService;
    Use<IPlayerLevelService> m_playerLevelService;
    const FestivalData& m_festivalData;
    FestivalSyncData m_sync;
    const FestivalPlayerData& m_festivalPlayerData;
    Ref<PopupBase> m_notEnoughPassesYesNoPopup;
    Subscriptions m_eventSubscriptions;
};

}  // namespace gridlane
