/*
 * Presents one match on a UIMatch tile and answers its taps. RefreshUI writes the whole tile from
 * the match, its location and the player's history and prizes. The lock is worked out by
 * IsMatchUnlocked, both when the tile is drawn and again when the covering button of a locked tile
 * is tapped. A tap on the tile itself routes Match_Selected with the match data.
 */
#include "features/campaign/matches/campaign_pick_match_controller.h"

#include "cards/card_data.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_prize_service.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/campaign/race_picture.h"
#include "foundation/text/letter_case.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/campaign/opponent_list.h"
#include "match/engine/match_utils.h"
#include "match/prizes/match_prize_record.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/haptics.h"
#include "platform/languages/localisation.h"
#include "player/progress/campaign_and_location_utils.h"

namespace gridlane {

DESCRIBED(CampaignPickMatchController)

void CampaignPickMatchController::RefreshUI(UIMatch& tile) {
    ShowPictureAndQuote(tile);
    ShowOpponent(tile);
    ShowWinnings(tile);
    ShowLock(tile);
    // The highlight stays off during a lesson, even for the match to play next.
    tile.SetHighlightPanelActive(m_isHighlighted && !m_ftueManager->IsLessonInProgress());
    // Players count from 1, so the match at index 2 is labelled 3.
    tile.SetIndexLabelText(m_locationData.IndexOfMatch(m_matchData.Guid()) + 1);
    tile.SetIndexLabelActive(m_matchData.IsCampaignMatch());
    tile.SetSurfaceLabelText(MatchUtils::DetermineSurfaceLabelForMatch(m_matchData));
    tile.SetEligibility(m_matchData.EligibilityGroup().get());
    tile.SetWeather(m_matchData.GetWeatherType());
}

void CampaignPickMatchController::ShowPictureAndQuote(UIMatch& tile) const {
    // The last match of a location is the boss's. The stars text counts the matches before it: in
    // a location of 10 with 4 won, it shows 4 and "/9".
    if (m_matchData.IsCampaignMatch() && m_matchData.Guid() == m_locationData.m_matchGuids.back()) {
        std::shared_ptr<PlayerLocationState> state =
            m_singlePlayerMatchHistoryService->GetLocationState(m_locationData);
        tile.SetLockedStarsText(state ? state->MatchesWon() : 0, m_locationData.NumMatches() - 1);
        tile.SetMatchImage(m_locationData.GetBossImagePath());
        tile.SetBossNameLabelText(m_locationData.m_bossShortName);
        tile.SetQuoteLabelText(m_locationData.BossShortQuote());
    } else {
        RacePicture picture = RacePicture::Of(m_matchData.GetChallengeSetData());
        tile.SetMatchImage(picture.path, picture.fallback);
        tile.SetBossNameLabelText("");
        tile.SetQuoteLabelText(m_matchData.Quote());
    }
}

void CampaignPickMatchController::ShowOpponent(UIMatch& tile) const {
    // Only the first card of the opponent's hand is shown; without one, the tile gets a
    // placeholder picture and text.
    const CardData* car = m_matchData.GetOpponentData()->GetHandCardDataForCampaignMatch(m_matchData, 0);
    tile.SetOpponentCarImage(car ? car->GetCardImagePath() : "MissingCarImage_Thumb");
    tile.SetOpponentCarLabelText(car ? ToUpper(car->Name()) : "*OPPONENT NA*");
}

void CampaignPickMatchController::ShowWinnings(UIMatch& tile) const {
    std::shared_ptr<PlayerMatchState> state = m_singlePlayerMatchHistoryService->GetMatchState(m_matchData);
    tile.SetStarsIndicator(state ? state->m_stars : 0);
    if (std::shared_ptr<MatchPrizeRecord> board = m_playerPrizeService->GetMatchPrizeRecord(&m_matchData)) {
        tile.SetPrizeIndicators(*board);
        tile.SetPrizeCountLabel(board->GetNumPrizesClaimed(), board->MaxPrizeEntries());
    }
}

void CampaignPickMatchController::ShowLock(UIMatch& tile) {
    std::string reason;
    // The reason isn't used here. OnLockedButtonClicked asks for it again when the player wants to
    // know.
    bool isUnlocked = IsMatchUnlocked(reason);
    tile.ResetButtonState();
    tile.SetButtonInteractable(isUnlocked);
    tile.SetSecondaryButtonActive(!isUnlocked && FeatureSetManager::NewFTUE() && m_ftueManager->IsUsingNewFtue());
    // The tile keeps this callback and may outlive the controller, so WhileAlive guards the call.
    tile.SetSecondaryButtonCallback(WhileAlive(this, &CampaignPickMatchController::OnLockedButtonClicked));
}

bool CampaignPickMatchController::IsMatchUnlocked(std::string& reason) const {
    if (!m_matchData.IsCampaignMatch()) {
        return true;
    }
    if (FeatureSetManager::NewFTUE()) {
        int number = CampaignAndLocationUtils::GetMatchIdFromCampaignData(m_targetCampaign, m_matchData);
        // A negative number means that the match has no place in the target campaign. It counts as
        // locked, and `reason` stays empty.
        if (number < 0 || m_ftueManager->IsCampaignMatchLocked(number, reason)) {
            return false;
        }
    }
    // The mere existence of a match state unlocks the match, even if it holds no stars.
    return m_singlePlayerMatchHistoryService->GetMatchState(m_matchData) != nullptr;
}

void CampaignPickMatchController::OnLockedButtonClicked() {
    std::string reason;
    // Checked afresh, as the match may have been unlocked since the tile was drawn.
    if (IsMatchUnlocked(reason)) {
        return;
    }
    // An empty reason means that no lesson is behind the lock, so a general message is shown.
    // Otherwise the lesson's text travels with the event.
    if (reason.empty()) {
        m_screenManager->ShowMessage(Localisation::Localise("CAMPAIGN_MATCH_LOCKED"));
    } else {
        Route(GameEventCode::Ftue_TryOpenLockedCampaignMatch, reason);
    }
}

void CampaignPickMatchController::OnClicked(UIMatch&) {
    // Until this tutorial story is completed, taps on the tile do nothing.
    if (m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch)) {
        Haptics::Play(HapticFeedback::LightImpact);
        // Receivers get a pointer to match data that this controller only refers to and doesn't
        // own.
        Route(UIEventCode::Match_Selected, &m_matchData);
    }
}

}  // namespace gridlane
