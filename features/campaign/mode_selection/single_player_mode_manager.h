// Leads the player from the home screen to everything that is played alone.
#pragma once

#include "contracts/game/i_game_part.h"
#include "features/campaign/mode_selection/ui_single_player_mode_select_screen.h"
#include "platform/variables/game_mode_enum.h"

namespace gridlane {

class CampaignList;
class FestivalModeManager;
class IDependencyInjector;
class IFtueManager;
class IPlayerService;
class ITutorialManager;
class PlayerMatchHistory;

/// On SinglePlayerMode_RequestShowModeSelectScreen it syncs the campaign and then the festivals, makes a tile for each,
/// and shows them. If a sync fails, the player stays where they are. If the NavigationData of the lessons or of the
/// campaign has named a place, the player is taken straight there.
class SinglePlayerModeManager : public Component, public IGamePart {
    DESCRIBE(SinglePlayerModeManager, Component, m_screenManager, m_history, m_festivals, m_ftueManager, m_campaignList,
             m_tutorialManager, m_playerService, m_dependencyInjector)
public:
    SinglePlayerModeManager();

    /// A location may have failed to open before it.
    void OnBootSynced(const GameSyncResponseDto&) override { m_initialSyncDone = false; }
    void ForgetPlayer() override;

protected:
    void OnCreated() override;

private:
    void OnRequestShowModeSelectScreen();
    Routine SyncAndShow();
    void ClickFirstFestivalTile();

    void MakeTiles();
    void AddTile(const std::shared_ptr<IUISinglePlayerModeTileController>& tile);
    bool HasLessonsTile() const;
    void AddLessonsTile();
    void AddCampaignTiles(bool isLearning);
    void AddFestivalTiles();
    void Land();
    void Enter(const std::shared_ptr<GameModeEnum>& mode);

    std::shared_ptr<GameModeEnum> m_campaignGameModeEnum;
    std::shared_ptr<GameModeEnum> m_ftueGameModeEnum;
    Use<IScreenManager> m_screenManager;
    Use<PlayerMatchHistory> m_history;
    Use<FestivalModeManager> m_festivals;
    Use<IFtueManager> m_ftueManager;
    Use<CampaignList> m_campaignList;
    Use<ITutorialManager> m_tutorialManager;
    Use<IPlayerService> m_playerService;
    Use<IDependencyInjector> m_dependencyInjector;

    std::shared_ptr<SinglePlayerModeSelectGridController> m_modeSelectGridController;
    std::vector<std::shared_ptr<IUISinglePlayerModeTileController>> m_tileControllers;  // in the order of the screen
    std::optional<size_t> m_firstFestivalTileId;
    bool m_initialSyncDone = false;
    // Where the player is to be taken after the sync. The next request replaces it, also when the sync has failed.
    Param m_lesson;
    Param m_place;
    Started m_showing;
    Subscriptions m_eventSubs;
};

}  // namespace gridlane
