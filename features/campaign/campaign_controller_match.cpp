// The campaign's rules for one match, from the hand to the result.
#include <algorithm>

#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/match/i_random_hand_generator.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/analytics/screen_transition_time.h"
#include "features/campaign/campaign_controller.h"
#include "features/campaign/campaign_mode_manager.h"
#include "features/match_flow/previews/ui_track_with_opponents_preview_panel.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "features/match_flow/screens/ui_challenge_exit_match_screen.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "features/match_flow/way_out.h"
#include "match/campaign/match_list.h"
#include "match/engine/hand.h"
#include "match/engine/match_resolver.h"
#include "match/engine/match_utils.h"
#include "network/records/match_records.h"
#include "network/requests/match_requests.h"
#include "platform/audio/play_sound.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

namespace {

/// Players who were moved from the driving lessons to the older tutorial got this car in addition to their first five.
const GUID kMigrationConvertible("44863515-a98e-423c-899c-44f697478974");

}  // namespace

// ---- Picking the hand

void CampaignController::RefreshUI(IPickPlayerDeckScreen& screen) {
    GameModeController::RefreshUI(screen);
    // The list is replaced until both stories are completed: with the first match done and the
    // second still open, it still is. This comes after the base refresh, so that refresh can't
    // undo it.
    if (FeatureSetManager::NewToOldFTUEMigration() &&
        !(m_tutorialManager->IsStoryCompleted(TutorialStory::FirstMatch) &&
          m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch))) {
        screen.SetOverrideCardRecordList(NewestCards());
    }
}

// The convertible is looked for before the cut; when the player has it, the limit is one card
// higher, since it came on top of the first cards.
CardRecordList CampaignController::NewestCards() const {
    CardRecordList cards = m_playerDeckService->KeptCards();
    bool hasConvertible =
        std::ranges::any_of(cards, [](const auto& card) { return card->CardData().Guid() == kMigrationConvertible; });
    // Newest first; cards added at the same moment keep the order in which the deck service gave
    // them.
    std::ranges::stable_sort(cards, std::greater(), &CardRecord::DateTimeAdded);
    // The minimum keeps resize from growing the list: with 3 kept cards and a limit of 6 it stays
    // at 3, instead of gaining empty entries.
    cards.resize(std::min<size_t>(cards.size(), Hand::k_maxHandSize + (hasConvertible ? 1 : 0)));
    return cards;
}

void CampaignController::RefreshUI(UITrackWithOpponentsPreviewPanel& panel) {
    if (m_currentMatchData) {
        panel.ShowMatch(*m_currentMatchData);
    }
}

void CampaignController::GetRandomHand() {
    if (!m_randomHandGenerator || !m_currentMatchData) {
        GameModeController::GetRandomHand();
        return;
    }
    PlaySound(SoundClipName::ButtonForward);
    auto [hand, error] = m_randomHandGenerator->GetRandomHand(
        m_currentMatchData->EligibilityGroup(), m_playerLevelService->Level(), m_currentMatchData->Name());
    // An empty error means success; otherwise it is a key to localise, and the hand is not used.
    if (error.empty()) {
        Route(UIEventCode::Hand_SetWithCards, hand);
    } else {
        m_screenManager->ShowMessage(m_localisationService->Localise(error));
    }
}

// The rating is tested first, so a hand above the limit gets that message even if it also fails
// the match's requirements. A total equal to the limit passes; without a current match the answer
// is no.
bool CampaignController::OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen&) {
    if (m_matchEngine->PlayerHand()->TotalHandRating() > HandRatingLimit()) {
        ShowHandAboveMaxRatingReason();
        return false;
    }
    return m_currentMatchData && MeetsRequirements(m_currentMatchData->EligibilityGroup().get());
}

// Only the hand is read from the passed engine; m_matchEngine is set up when the answer to the
// start request arrives. m_currentMatchData must be set by then, which
// OnPickPlayerDeckScreenCanPlayMatch checks.
void CampaignController::SetupMatch(IMatchEngine& matchEngine) {
    if (!m_campaignModeManager) {
        return;
    }
    if (m_tapGoScreenTimeAnalyticsService) {
        m_tapGoScreenTimeAnalyticsService->Dispose();
    }
    m_tapGoScreenTimeAnalyticsService = std::make_shared<ScreenTransitionTimeAnalyticsService>(
        m_analyticsService, "TapGo", typeid(UIQuickChallengeCardPickScreenWithOpponentHand));
    // Started before the request is sent, so that the wait for the server falls within the
    // measured time.
    m_tapGoScreenTimeAnalyticsService->StartTimer();

    auto started = [this](const std::shared_ptr<RootNetworkResponseDto>&) {
        // The answer comes later, so the manager is tested again. The match is selected before it
        // is set up, and the screen is shown last, when the engine already has the match.
        if (m_campaignModeManager) {
            m_matchEngine->SetSelectedMatch(m_currentMatchData);
            m_matchEngine->SetupMatch({});
            m_matchEngine->SetChallengeSetData(m_currentMatchData->GetChallengeSetData());
            m_screenManager->Show<UIQuickChallengeCardPickScreenWithOpponentHand>(this);
        }
    };
    m_campaignModeManager->RequestStartMatch(*m_currentMatchData, *matchEngine.PlayerHand(), WhileAlive(this, started));
}

// ---- Setting a card against each race

void CampaignController::OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) {
    screen.SetTitleLabelText(m_currentMatchData->Name());
    screen.SetQuitButtonLabelText(m_localisationService->Localise("BACK"));
    // TakeShowQuitButton stands first so that it is called on each refresh, also during the first
    // tutorial match; the other way round, the short circuit would skip it.
    screen.SetQuitButtonActive(screen.TakeShowQuitButton() &&
                               !m_tutorialManager->IsStoryStarted(TutorialStory::FirstMatch));
}

void CampaignController::OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase&) {
    Route(UIEventCode::BottomBar_Hide);
    Route(GameEventCode::Match_Quit, m_currentMatchData);
    if (m_campaignModeManager) {
        // Sent without callbacks: the player returns to the hand screen at once and doesn't wait
        // for the answer.
        m_campaignModeManager->RequestQuitMatch(nullptr, nullptr, false);
    }
    KeepGarageAsLeft();
    ShowHandFor(*m_currentMatchData);
}

void CampaignController::DoResolveMatch(UIQuickChallengeCardPickScreen&) {
    if (!m_campaignModeManager) {
        return;
    }
    // By the time this runs, CampaignModeManager::RequestResolveMatch has already handed out
    // progress, prizes and cards, even if the match is then left for lack of result data.
    auto resolved = [this](const std::shared_ptr<ResolveCampaignMatchResponseDto>& answer) {
        if (!m_campaignModeManager) {
            return;
        }
        if (!answer->resultData) {
            LeaveBrokenMatch(*m_screenManager);
            return;
        }
        // The round data goes in before the races start. The start is reported only here, so an
        // answer without result data sends no Match_Start.
        MatchUtils::ReceiveNetworkResolveRoundData(answer->resultData->roundData);
        Route(AnalyticsEventCode::Match_Start, m_currentMatchData);
        StartRaces();
    };
    m_campaignModeManager->RequestResolveMatch(*m_currentMatchData, *m_matchEngine->PlayerHand(),
                                               WhileAlive(this, resolved));
}

// ---- The result

void CampaignController::SendMatchResultAnalytic(MatchResolver& matchResolver) {
    MatchResultData result;
    result.match = m_currentMatchData;
    result.matchResolver = matchResolver;
    Route(AnalyticsEventCode::Match_Result, result);
}

void CampaignController::OnChallengeExitMatchScreenRefreshUI(UIChallengeExitMatchScreen& screen) {
    // Kept in the member because OnChallengeExitMatchScreenSwitchToPrevScreen chooses the next
    // screen by it, and that must agree with what this screen showed.
    m_isPrizePickAllowed = IsPrizePickAllowed();
    screen.SetPrizePickAllowed(m_isPrizePickAllowed);
}

void CampaignController::OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen&) {
    // A prize pick has precedence, and TeachUpgradingAfterDefeat isn't called then. If that
    // returns true, the hand screen opens again for the same match.
    if (m_isPrizePickAllowed) {
        m_screenManager->Show<UICardAwardScreen>(this);
    } else if (TeachUpgradingAfterDefeat()) {
        ShowHandFor(*m_currentMatchData);
    } else {
        RepeatGameplayLoop();
    }
}

}  // namespace gridlane
