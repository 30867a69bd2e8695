/*
 * Opens the festival's screens one level at a time: the areas, the matches of an area, and the
 * deck screen for one match. Each request checks its data, stores the choice in m_current and then
 * shows the screen with this controller behind it; the first two also rebuild their tiles. The
 * RefreshUI overloads read titles and backdrops from m_current. The requests therefore build on
 * each other, as the matches are looked up by the festival stored in the step before.
 */
#include "features/festivals/festival_controller.h"

#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_prize_popups.h"
#include "contracts/ui/ui_event_code.h"
#include "features/analytics/screen_transition_time.h"
#include "features/campaign/mode_selection/ui_single_player_mode_select_screen.h"
#include "features/festivals/festival_mode_manager.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "foundation/dependency_injector.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_table.h"

namespace gridlane {

DESCRIBED(FestivalController)

FestivalController::FestivalController(FestivalModeManager& modeManager, IDependencyInjector& injector)
    : GameModeController(modeManager, injector), m_festivals(modeManager), m_progress(modeManager.MainPlayerData()) {
    // The overview tiles are built once, here, whereas the tiles for areas and matches are rebuilt
    // with each request.
    for (const FestivalData& festival : DesignTable<FestivalsDataList>()->Data()) {
        m_overviewTileControllers.push_back(std::make_shared<FestivalOverviewTileController>(festival, *this));
    }
}

void FestivalController::Dispose() {
    GameModeController::Dispose();
    // The member is emptied before the timer is disposed, so a second call to Dispose finds
    // nothing to do.
    if (auto timer = std::exchange(m_screenTimer, nullptr)) {
        timer->Dispose();
    }
}

void FestivalController::TimeScreen(const std::string& transitionType, const std::type_info& screen) {
    if (m_screenTimer) {
        m_screenTimer->Dispose();
    }
    m_screenTimer = std::make_shared<ScreenTransitionTimeAnalyticsService>(m_analyticsService, transitionType, screen);
    m_screenTimer->StartTimer();
}

// ---- The areas

bool FestivalController::RequestShowFestivalAreasScreen(const FestivalData* festival) {
    // m_progress is taken once, in the constructor. If it was null then, this check refuses every
    // festival.
    if (!festival || !m_progress) {
        DebugUtils::LogError(this, "Possible m_currentFestivalData is null or unknown error.");
        return false;
    }
    const FestivalPlayerData& progress = m_progress->GetFestivalPlayerData(festival->Guid());
    // A festival without areas is refused without an error, and m_current keeps the earlier
    // choice.
    if (progress.TotalAreasCount() == 0) {
        return false;
    }
    m_current.festivalData = festival;
    // A player who already has progress no longer needs the onboarding, so its story is completed
    // here. The routine runs on the mode manager, and the areas screen doesn't wait for it.
    if (progress.AnyPlayerProgressInFestivals() &&
        !m_tutorialManager->IsStoryCompleted(TutorialStory::FestivalsOnboarding)) {
        m_festivals->StartRoutine(m_tutorialManager->CompleteStory(TutorialStory::FestivalsOnboarding));
    }
    ConstructAreaTileControllers(progress);
    // The timer starts before Show so that the measured time includes the change of screen.
    TimeScreen("ChampionshipArea", typeid(UIFestivalAreasScreen));
    m_screenManager->Show<UIFestivalAreasScreen>(this);
    return true;
}

void FestivalController::ConstructAreaTileControllers(const FestivalPlayerData& progress) {
    m_areaTileControllers.clear();
    for (const FestivalAreaPlayerData& won : progress.m_festivalAreasPlayerData) {
        const FestivalAreaData& area = *DesignTable<FestivalAreaDataList>()->GetEntryByGuid(won.Guid());
        // The last area is the boss area and gets its own tile: of 5 areas, 4 go into the list.
        // Comparing addresses works because won refers to the element itself and not to a copy.
        if (&won == &progress.m_festivalAreasPlayerData.back()) {
            m_areaBossTileController = std::make_shared<FestivalAreaBossTileController>(progress, area, won, *this);
        } else {
            m_areaTileControllers.push_back(std::make_shared<FestivalAreaTileController>(area, won, *this));
        }
    }
}

void FestivalController::RefreshUI(UIFestivalAreasScreen& screen) {
    screen.SetPrevScreen(m_screenManager->Get<UISinglePlayerModeSelectScreen>());
    screen.SetTitle(m_current.festivalData->Name());
    screen.SetBackdrop(m_current.festivalData->m_imageLink + "Backdrop");
}

// ---- The matches of an area

bool FestivalController::RequestShowLevelSelectScreen(const FestivalAreaData* area) {
    if (!area) {
        DebugUtils::LogError(this, "Possible m_currentFestivalAreaData is null or unknown error.");
        return false;
    }
    // The area is stored before its tiles are built, so it stays the current one even if there are
    // no matches and the screen doesn't change.
    m_current.areaData = area;
    ConstructLevelSelectTileControllers(*area);
    if (m_levelSelectTileControllers.empty()) {
        return false;
    }
    m_screenManager->Show<UIFestivalLevelSelectScreen>(this);
    return true;
}

void FestivalController::ConstructLevelSelectTileControllers(const FestivalAreaData& area) {
    const FestivalAreaPlayerData& progress = m_progress->GetAreaPlayerData(m_current.festivalData->Guid(), area.Guid());
    m_levelSelectTileControllers.clear();
    m_lastLevelWonTileIndex = 0;
    for (const FestivalMatchPlayerData& played : progress.m_festivalMatchesPlayerData) {
        const FestivalMatchData* match = DesignTable<FestivalMatchDataList>()->GetEntryByGuid(played.Guid());
        if (!match) {
            DebugUtils::LogError(this, "Match with GUID " + played.Guid().ToString() + " does not exist!",
                                 "CreateMatchData");
            continue;
        }
        if (played.m_wins > 0 && m_tutorialManager->IsStoryCompleted(TutorialStory::FestivalsOnboarding)) {
            // The size before the push is the index of the tile about to be added. Counting tiles
            // and not records matters when a record is skipped: if the first and third matches are
            // won and the second has no data, the result is 1. Until the onboarding story is
            // completed it stays 0.
            m_lastLevelWonTileIndex = static_cast<int>(m_levelSelectTileControllers.size());
        }
        auto tile = std::make_shared<FestivalLevelSelectTileController>(*match, progress, played, *this);
        // The tile is made by hand, so its services have to be injected before the screen can use
        // it.
        m_dependencyInjector->Inject(*tile);
        m_levelSelectTileControllers.push_back(tile);
    }
}

void FestivalController::RefreshUI(UIFestivalLevelSelectScreen& screen) {
    // The engine is reset whenever the list is refreshed, so this also happens on the way back
    // from a match.
    m_matchEngine->ResetMatch();
    screen.SetPrevScreen(m_screenManager->Get<UIFestivalAreasScreen>());
    screen.SetTitle(m_current.areaData->Name());
    screen.SetBackdrop(m_current.festivalData->m_imageLink + "Backdrop");
}

bool FestivalController::GotoPickPlayerDeckScreenForMatch(const FestivalMatchData* match) {
    if (!match) {
        DebugUtils::LogError(this, "Possible m_currentMatchData is null or unknown error.");
        return false;
    }
    m_current.matchData = match;
    // The engine gets the match before the deck screen appears. SetupMatch selects it again when
    // play begins.
    m_matchEngine->SetSelectedMatch(match);
    m_screenManager->Show<UIPickPlayerDeckScreen>(this);
    return true;
}

}  // namespace gridlane
