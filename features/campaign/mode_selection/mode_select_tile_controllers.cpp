/*
 * Fills the mode tiles and turns a tap on one into a request to enter its mode. RefreshUI pulls
 * the current lesson, location or stars each time it is called, so a tile is as fresh as its last
 * refresh. The lessons and the plain campaign enter their mode directly. The version for several
 * campaigns overrides IsOpen, which changes both how the inherited refresh draws the tile and
 * whether a tap enters the campaign or explains the lock.
 */
#include "features/campaign/mode_selection/mode_select_tile_controllers.h"

#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/player/i_player_service.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/campaign/mode_selection/ui_campaign_location_lock.h"
#include "features/campaign/race_picture.h"
#include "features/onboarding/ftue/ftue_match_data.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "platform/haptics.h"
#include "platform/languages/localisation.h"
#include "player/progress/campaign_and_location_utils.h"

namespace gridlane {

namespace {

void Enter(const std::shared_ptr<GameModeEnum>& mode) {
    Haptics::Play(HapticFeedback::LightImpact);
    Route(GameEventCode::GameMode_RequestEnterGameMode, mode);
}

RacePicture PictureOfNextLesson(const IFtueManager& lessons) {
    std::shared_ptr<FtueMatchData> match = lessons.GetCurrentCampaignMatchData();
    // The general picture also covers a player who has a lesson waiting but has made no progress.
    // The null check comes first because the match is dereferenced below.
    if (!match || lessons.GetCampaignProgress() == 0) {
        return {"CampaignTestTracks"};
    }
    // A picture set for the lesson itself wins. Only when its path is empty is one derived from
    // the challenge set.
    return match->CustomImagePath().empty() ? RacePicture::Of(match->GetChallengeSetData())
                                            : RacePicture{match->CustomImagePath()};
}

}  // namespace

// ---- The driving lessons

FtueModeSelectTileController::FtueModeSelectTileController(std::shared_ptr<GameModeEnum> mode, IFtueManager& lessons)
    : m_ftueModeEnum(std::move(mode)), m_ftueManager(lessons) {}

void FtueModeSelectTileController::RefreshUI(UISinglePlayerModeSelectTile& tile) {
    RacePicture picture = PictureOfNextLesson(*m_ftueManager);
    tile.SetButtonInteractable(true);
    tile.SetBackgroundImage(picture.path, picture.fallback);
    tile.SetBackgroundImageDesaturation(false);
    tile.SetTitle(Localisation::Localise("FTUE_TILE_TITLE"));
    tile.SetSubTitle("");
    // Sends the address of the tile just filled, after its texts and picture are in place.
    Route(GameEventCode::Ftue_SetFtueSinglePlayerTile, &tile);
}

void FtueModeSelectTileController::RefreshUI(UISinglePlayerModeSelectTileProgress& progress) {
    progress.SetProgress(m_ftueManager->GetCampaignProgress());
}

void FtueModeSelectTileController::OnButtonClicked() {
    Enter(m_ftueModeEnum);
}

// ---- A campaign

CampaignModeSelectTileController::CampaignModeSelectTileController(std::shared_ptr<GameModeEnum> mode,
                                                                   const CampaignData& campaign, LocationShown shown,
                                                                   ISinglePlayerMatchHistoryService& history)
    : m_campaignGameModeEnum(std::move(mode)),
      m_campaignData(campaign),
      m_locationShown(std::move(shown)),
      m_playerMatchHistory(history) {}

void CampaignModeSelectTileController::RefreshUI(UISinglePlayerModeSelectTile& tile) {
    bool isOpen = IsOpen();
    // The callback is asked again on each refresh and its result is dereferenced unchecked, so it
    // must return a location.
    const LocationData& location = *m_locationShown();
    tile.SetButtonInteractable(true);
    // The plain controller is always open and never gets to the locked picture. Here only an
    // overridden IsOpen leads to it, along with the loss of colour.
    tile.SetBackgroundImage(isOpen ? location.GetLocationImagePath() : location.GetLocationLockedImagePath());
    tile.SetBackgroundImageDesaturation(!isOpen);
    tile.SetTitle(Localisation::Localise(m_campaignData.Name()));
    tile.SetSubTitle(location.Name());
}

void CampaignModeSelectTileController::RefreshUI(UISinglePlayerModeSelectTileProgress& progress) {
    int percent =
        CampaignAndLocationUtils::GetTotalNumLocationStarsWonPercentage(*m_playerMatchHistory, m_campaignData);
    // The tile takes a fraction, so 45 percent becomes 0.45. Without the cast, integer division
    // would give 0 for anything below 100.
    progress.SetProgress(static_cast<float>(percent) / 100);
}

void CampaignModeSelectTileController::OnButtonClicked() {
    Enter(m_campaignGameModeEnum);
}

// ---- One of several campaigns

CampaignModeSelectTileControllerV2::CampaignModeSelectTileControllerV2(
    std::shared_ptr<GameModeEnum> mode, const CampaignData& campaign, LocationShown shown,
    ISinglePlayerMatchHistoryService& history, IPlayerService& player, IScreenManager& screenManager)
    : CampaignModeSelectTileController(std::move(mode), campaign, std::move(shown), history),
      m_playerService(player),
      m_screenManager(screenManager) {}

const LocationData& CampaignModeSelectTileControllerV2::FirstLocation() const {
    // The first location stands for the whole campaign when it comes to locks. The campaign must
    // have at least one, as front() on an empty list is undefined.
    return *m_campaignData.Locations().front();
}

bool CampaignModeSelectTileControllerV2::IsUnlockedByStars() const {
    return CampaignAndLocationUtils::HasUnlockedLocationByStars(*m_playerMatchHistory, FirstLocation());
}

bool CampaignModeSelectTileControllerV2::IsUnlockedByRq() const {
    return CampaignAndLocationUtils::HasUnlockedLocationByRQ(*m_playerService, FirstLocation());
}

void CampaignModeSelectTileControllerV2::RefreshUI(UICampaignLocationLock& lock) {
    // The conditions are negated because a lock is shown for what is still missing. The two are
    // independent, so one can be gone while the other remains.
    lock.SetLocksEnabled(!IsUnlockedByStars(), !IsUnlockedByRq());
    lock.SetStarText(m_playerMatchHistory->GetTotalNumLocationStarsWon(), FirstLocation().m_starsToUnlock);
    lock.SetRQText(FirstLocation().m_rqToUnlock);
}

void CampaignModeSelectTileControllerV2::OnButtonClicked() {
    if (IsOpen()) {
        // The request below carries only the mode, so the chosen campaign travels inside the
        // shared mode object and must be set first. It is passed as a pointer and has to outlive
        // that use.
        m_campaignGameModeEnum->NavigationData = &m_campaignData;
        Enter(m_campaignGameModeEnum);
    } else {
        m_screenManager->ShowMessage(WhyLocked());
    }
}

std::string CampaignModeSelectTileControllerV2::WhyLocked() const {
    int stars = FirstLocation().m_starsToUnlock;
    int rq = FirstLocation().m_rqToUnlock;
    // Called only when the campaign is closed, so at least one condition fails, and meeting the
    // level means that the stars are missing. If 40 stars and level 8 are asked for and only the
    // level is met, the text names 40. If neither is met, it names both.
    return IsUnlockedByRq()      ? Localisation::LocaliseFormat("NEW_CAMPAIGNS_INSUFFICIENT_STARS", stars)
           : IsUnlockedByStars() ? Localisation::LocaliseFormat("NEW_CAMPAIGNS_INSUFFICIENT_RQ", rq)
                                 : Localisation::LocaliseFormat("NEW_CAMPAIGNS_INSUFFICIENT_BOTH", stars, rq);
}

}  // namespace gridlane
