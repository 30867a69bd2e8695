/*
 * Builds the single-player tiles and brings the player to them or straight into a mode. A request
 * first takes the wanted lesson or place out of the mode objects, then SyncAndShow fetches
 * campaign progress and festivals in turn. Only when both succeed does MakeTiles rebuild the
 * controllers, after which Land uses them. The order matters, since the tiles read the synced data
 * and Land hands their grid controller to the screen.
 */
#include "features/campaign/mode_selection/single_player_mode_manager.h"

#include "contracts/festivals/festival_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "features/campaign/campaign_mode_manager.h"
#include "features/campaign/mode_selection/mode_select_tile_controllers.h"
#include "features/festivals/festival_mode_manager.h"
#include "features/festivals/festival_mode_select_tile_controller.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/festivals/festivals_data_list.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "player/progress/campaign_and_location_utils.h"
#include "player/progress/player_match_history.h"

namespace gridlane {

DESCRIBED(SinglePlayerModeManager)

namespace {

const bool s_registered = ModuleTable::Register<SinglePlayerModeManager>();

}  // namespace

SinglePlayerModeManager::SinglePlayerModeManager()
    : m_campaignGameModeEnum(Assets::Get<GameModeEnum>(CampaignModeManager::kGameMode)),
      m_ftueGameModeEnum(Assets::Get<GameModeEnum>("FtueMode")) {}

void SinglePlayerModeManager::OnCreated() {
    m_eventSubs.Listen(this, {GameEventCode::SinglePlayerMode_RequestShowModeSelectScreen},
                       &SinglePlayerModeManager::OnRequestShowModeSelectScreen);
    m_eventSubs.Listen(this, {FestivalEventCode::FTUE_SINGLEPLAYER_MODE_SELECT_SCREEN_CLICKED},
                       &SinglePlayerModeManager::ClickFirstFestivalTile);
}

void SinglePlayerModeManager::OnRequestShowModeSelectScreen() {
    // Both are taken even while a sync is running. Land reads these members at the end, so the
    // latest request decides where the player goes.
    m_lesson = m_ftueGameModeEnum->TakeNavigationData();
    m_place = m_campaignGameModeEnum->TakeNavigationData();
    if (!m_showing.IsRunning()) {
        m_showing = StartRoutine(SyncAndShow());
    }
}

Routine SinglePlayerModeManager::SyncAndShow() {
    Reply progress = m_history->NetworkRequestCampaignProgress(false);
    AWAIT(progress);
    // Without progress the routine ends early, and the tiles from an earlier request stay as they
    // were.
    if (!progress) {
        co_return;
    }
    // The exchange lets only the first pass through, and it comes after the progress has arrived.
    if (!std::exchange(m_initialSyncDone, true)) {
        Route(GameEventCode::SinglePlayerMode_RequestUnlockLocationsSinceLastSession);
    }
    Reply festivals = m_festivals->RequestSync();
    AWAIT(festivals);
    if (festivals) {
        MakeTiles();
        Land();
    }
}

void SinglePlayerModeManager::ForgetPlayer() {
    // If no tiles were built there is nothing to undo. Otherwise the screen's stored parameter is
    // cleared as well, or it would still refer to the old player's grid.
    if (std::exchange(m_modeSelectGridController, nullptr)) {
        m_screenManager->Get<UISinglePlayerModeSelectScreen>()->SetLastParameter({});
    }
}

// ---- The tiles

/// The lessons are the first tile until the player has completed them, and then the last.
void SinglePlayerModeManager::MakeTiles() {
    // The list is emptied before the old controllers are disposed of, so the new tiles start from
    // index 0.
    for (const auto& tile : std::exchange(m_tileControllers, {})) {
        tile->Dispose();
    }
    m_modeSelectGridController = std::make_shared<SinglePlayerModeSelectGridController>();

    // Progress is a fraction: at 0.5 the lessons come first, and at 1 they are added last.
    bool isLearning = HasLessonsTile() && m_ftueManager->GetCampaignProgress() < 1;
    if (isLearning) {
        AddLessonsTile();
    }
    AddCampaignTiles(isLearning);
    size_t tilesBefore = m_tileControllers.size();
    AddFestivalTiles();
    // The count before adding is the index of the first festival. With the lessons and two
    // campaigns ahead, that is 3. Lessons appended later don't shift it. If no festival was added,
    // there is no index.
    m_firstFestivalTileId = m_tileControllers.size() > tilesBefore ? std::optional(tilesBefore) : std::nullopt;
    if (HasLessonsTile() && !isLearning) {
        AddLessonsTile();
    }
}

void SinglePlayerModeManager::AddTile(const std::shared_ptr<IUISinglePlayerModeTileController>& tile) {
    m_tileControllers.push_back(tile);
    m_modeSelectGridController->AddModeSelectTileController(tile);
}

bool SinglePlayerModeManager::HasLessonsTile() const {
    // The feature set is required in any case. After that, either the player is on the new
    // lessons, or they have finished the story of the second match and a path exists for them.
    return FeatureSetManager::NewFTUE() &&
           (m_ftueManager->IsUsingNewFtue() ||
            (m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch) && m_ftueManager->HasFtuePath()));
}

void SinglePlayerModeManager::AddLessonsTile() {
    AddTile(std::make_shared<FtueModeSelectTileController>(m_ftueGameModeEnum, *m_ftueManager));
}

void SinglePlayerModeManager::AddCampaignTiles(bool isLearning) {
    auto openLocationOf = [this](const CampaignData& campaign) {
        // Runs when a tile is refreshed, not when it is made, so a location opened in the meantime
        // is found.
        return CampaignAndLocationUtils::GetFirstUnlockedLocation(campaign, m_history->GetLastPlayedLocation(campaign),
                                                                  *m_ftueManager);
    };
    if (FeatureSetManager::MultipleCampaigns()) {
        for (const CampaignData& campaign : m_campaignList->Campaigns()) {
            // The callback and the controller keep references to the campaign, so the campaign
            // list must outlive the tiles.
            AddTile(std::make_shared<CampaignModeSelectTileControllerV2>(
                m_campaignGameModeEnum, campaign, [openLocationOf, &campaign] { return openLocationOf(campaign); },
                *m_history, *m_playerService, *m_screenManager));
        }
    } else {
        const CampaignData& campaign = m_campaignList->DefaultCampaign();
        auto shown = [this, openLocationOf, &campaign, isLearning] {
            // During the lessons the tile shows the unlocked location, afterwards the last one
            // played. The flag is copied, so the choice stays fixed until the tiles are rebuilt.
            return isLearning ? openLocationOf(campaign) : m_history->GetLastPlayedLocation(campaign);
        };
        AddTile(
            std::make_shared<CampaignModeSelectTileController>(m_campaignGameModeEnum, campaign, shown, *m_history));
    }
}

void SinglePlayerModeManager::AddFestivalTiles() {
    // Sorts by unlock order and, unlike a plain map, keeps festivals with equal orders. Orders 2,
    // 1, 2 come out as 1, then both 2s in table order.
    std::multimap<int, const FestivalData*> byUnlockOrder;
    for (const FestivalData& festival : DesignTable<FestivalsDataList>()->Data()) {
        byUnlockOrder.emplace(festival.m_unlockOrder, &festival);
    }
    for (const auto& [order, festival] : byUnlockOrder) {
        auto tile = std::make_shared<FestivalModeSelectTileController>(
            *festival, FestivalSyncData{*m_festivals->Config(), m_festivals->MainPlayerData()});
        // The tile is made by hand, so its dependencies are injected before the grid gets it.
        m_dependencyInjector->Inject(*tile);
        AddTile(tile);
    }
}

void SinglePlayerModeManager::ClickFirstFestivalTile() {
    if (m_firstFestivalTileId) {
        m_tileControllers[*m_firstFestivalTileId]->OnButtonClicked();
    }
}

// ---- Where the player lands

void SinglePlayerModeManager::Land() {
    // Taken before the branches, so that a request for a lesson, which wins, doesn't leave a place
    // behind for later.
    Param place = std::exchange(m_place, {});
    if (std::exchange(m_lesson, {})) {
        Enter(m_ftueGameModeEnum);
    } else if (place.As<ModeMap>() || place.As<LocationData>()) {
        // The request handler took this data out of the mode, so it is put back before entering.
        m_campaignGameModeEnum->NavigationData = place;
        Enter(m_campaignGameModeEnum);
    } else if (m_screenManager->TopScreen().As<UISinglePlayerModeSelectScreen>()) {
        // The screen is already on top, so it is given the new tiles instead of being shown again.
        Route(UIEventCode::Screen_RefreshContent, m_modeSelectGridController);
    } else {
        m_screenManager->Show<UISinglePlayerModeSelectScreen>(m_modeSelectGridController);
    }
}

/// Enters the mode without showing the tiles. The back button still leads to them.
void SinglePlayerModeManager::Enter(const std::shared_ptr<GameModeEnum>& mode) {
    // Going back reuses the screen's last parameter, so it is replaced with the newly built grid.
    // If there is no such screen, this is skipped and the mode is still entered.
    if (Ref<ScreenBase> tiles = m_screenManager->Get<UISinglePlayerModeSelectScreen>()) {
        tiles->SetLastParameter(m_modeSelectGridController);
    }
    Route(GameEventCode::GameMode_RequestEnterGameMode, mode);
}

}  // namespace gridlane
