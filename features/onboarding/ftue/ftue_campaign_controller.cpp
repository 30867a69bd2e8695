/*
 * Runs the campaign of lessons, from the list of tiles to the races of a lesson's match.
 * ShowMatchScreen builds the tile controllers, focuses one and opens the list. A chosen tile, or a
 * lesson handed over on the way in, leads to Select, which stores the match, fills the hand and
 * opens the card pick screen. From there DoResolveMatch scores the races and starts them. The
 * screen callbacks in between adjust what the base class has set up, and they rely on the match
 * that Select stored.
 */
#include "features/onboarding/ftue/ftue_campaign_controller.h"

#include <numeric>

#include "contracts/game/game_event_code.h"
#include "contracts/race_view/track_camera_mode.h"
#include "contracts/ui/hand_mode.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "features/campaign/mode_selection/ui_single_player_mode_select_screen.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "features/onboarding/ftue/ftue_manager.h"
#include "features/onboarding/ftue/ftue_tile_controllers.h"
#include "features/onboarding/lessons/ftue_lesson.h"
#include "foundation/log/debug_utils.h"
#include "match/engine/hand.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"

namespace gridlane {

// Subscribes for the controller's whole life, so a lesson completed while another screen is on top
// still moves the focus.
FtueCampaignController::FtueCampaignController(FtueManager& manager, FtueCampaignData campaign,
                                               IDependencyInjector& injector)
    : GameModeController(manager, injector),
      m_ftueManager(manager),
      m_campaignData(std::move(campaign)),
      m_lessonCompleted(EventRouter::Global().Subscribe(this, {GameEventCode::Ftue_LessonCompleted},
                                                        &FtueCampaignController::OnLessonCompleted)) {}

void FtueCampaignController::Dispose() {
    GameModeController::Dispose();
    // Without this, completed lessons would go on calling a controller that has been disposed of.
    m_lessonCompleted.Dispose();
}

// ---- The list

void FtueCampaignController::ShowMatchScreen(const Param& navigationData) {
    // The tiles come first, because GotoPickMatchScreen takes the focus from them.
    ConstructCampaignPickMatchControllers();
    GotoPickMatchScreen();

    const auto* lesson = navigationData.As<FtueLesson>();
    std::shared_ptr<FtueMatchData> match = lesson ? m_ftueManager->GetMatchData(*lesson->LessonData()) : nullptr;
    // A locked lesson leaves the player on the list, which is already open by now. The reason is
    // needed for the call but isn't shown here.
    if (std::string reason; match && !m_ftueManager->IsLessonLocked(match->LessonId(), reason)) {
        Select(*match);
    }
}

void FtueCampaignController::ConstructCampaignPickMatchControllers() {
    m_pickMatchControllers.clear();
    // The number is taken before the tile is added, so the tiles count from 1. The prize, if there
    // is one, comes after all the matches.
    for (const std::shared_ptr<FtueMatchData>& match : m_campaignData.m_matches) {
        m_pickMatchControllers.push_back(std::make_shared<FtuePickCampaignMatchController>(
            *m_ftueManager, match, static_cast<int>(m_pickMatchControllers.size()) + 1));
    }
    if (m_campaignData.m_awardLesson) {
        m_pickMatchControllers.push_back(
            std::make_shared<FtueFinalPrizeController>(*m_ftueManager, m_campaignData.m_awardLesson));
    }
}

void FtueCampaignController::GotoPickMatchScreen() {
    FocusLastPassedLesson();
    m_screenManager->ShowScreen(kLessonListScreen, this);
}

/// Focuses the lesson that was passed last, so that the next one shows beside it. When all are passed, the list starts
/// at its beginning again.
void FtueCampaignController::FocusLastPassedLesson() {
    auto passed = static_cast<size_t>(m_ftueManager->GetCompletedFTUELessonsCount());
    // The count of passed lessons serves as a position, which fits as long as they are passed in
    // list order. With 6 tiles, 3 passed gives index 2, the third tile, while 0 or 6 gives index
    // 0. Testing for 0 first keeps the unsigned subtraction from wrapping round.
    size_t focus = passed == 0 || passed >= m_pickMatchControllers.size() ? 0 : passed - 1;
    m_focusedPickMatchController = m_pickMatchControllers.empty() ? nullptr : m_pickMatchControllers[focus];
}

void FtueCampaignController::RefreshUI(UIPickMatchScreen& screen) {
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
    Route(UIEventCode::BackgroundVFX_Play);
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::UIBackground);
    screen.SetCompleteLabelActive(true);
    // The total includes the prize tile, so 5 matches with a prize make 6.
    screen.SetCompletedMatchesProgress(m_ftueManager->GetCompletedFTUELessonsCount(),
                                       static_cast<int>(m_pickMatchControllers.size()));
    screen.SetPrevScreen(m_screenManager->Get<UISinglePlayerModeSelectScreen>());
}

/// Refreshes the tiles after a lesson of the campaign. The others aren't shown on them.
void FtueCampaignController::OnLessonCompleted(FtueLesson& lesson) {
    if (m_ftueManager->GetOrderedLesson(lesson.FtueLessonId())) {
        // The focus moves whichever screen is on top, but the refresh is sent just when the list
        // is there to take it.
        FocusLastPassedLesson();
        if (m_screenManager->TopScreen().As<UIPickMatchScreen>()) {
            Route(UIEventCode::Screen_RefreshContent, this);
        }
    }
}

void FtueCampaignController::OnMatchTypeClicked(UIPickMatchScreen&, int matchTypeIndex) {
    PlaySound(SoundClipName::ButtonForward);
    m_matchEngine->SetMatchResolver(matchTypeIndex);
}

void FtueCampaignController::OnMatchSelected(UIPickMatchScreen&, const ISinglePlayerMatchData& matchData) {
    // The list screen knows the match by its general interface, while Select needs the lesson's id
    // and cards. Another kind of match is logged and ignored.
    if (const auto* match = dynamic_cast<const FtueMatchData*>(&matchData)) {
        Select(*match);
    } else {
        DebugUtils::LogError(this, "Match data not FtueMatchData, aborting");
    }
}

// ---- A match

void FtueCampaignController::Select(const FtueMatchData& match) {
    // A completed lesson isn't played again. Its summary opens instead, and the current match
    // stays as it was.
    if (m_ftueManager->IsLessonComplete(match.LessonId())) {
        if (std::shared_ptr<FtueLesson> lesson = m_ftueManager->GetOrderedLesson(match.LessonId())) {
            lesson->OpenSummaryPopup();
        }  // else the account is gone
        return;
    }
    // Stored before anything else, since SetupMatch and the title of the card pick screen read it.
    m_currentMatchData = match;
    m_matchEngine->SetSelectedMatch(&match);
    m_matchEngine->ResetMatch();

    Route(UIEventCode::BottomBar_Show, "BottomBarPlayerHand");
    Route(UIEventCode::Hand_SetMode, HandMode::PickingForMatch);
    Route(UIEventCode::Hand_SetMode, HandMode::PickingForChallenge);
    // A lesson that lends no cards is played with the player's current hand.
    RestoreHand(match.TargetPlayerCards().empty() ? GetCurrentHand() : match.TargetPlayerCards());
    Route(UIEventCode::BottomBar_ShowHandLevel, true);
    SetupMatch(*m_matchEngine);
    // Sent last, when the hand is filled and the card pick screen has been requested.
    Route(GameEventCode::Ftue_MatchSelected, &match);
}

/// `cards` are those that the lesson lends. A slot for which it lends none isn't drawn at all.
void FtueCampaignController::RestoreHand(const CardRecordList& cards) const {
    // A slot is used if it has both a card and a race: 5 cards for 3 races fill slots 0 to 2.
    int races = std::min(static_cast<int>(cards.size()), m_matchEngine->NumChallenges());
    // Goes through the unused slots too, so that cards from an earlier hand don't stay in them.
    for (int slot = 0; slot < Hand::k_maxHandSize; ++slot) {
        bool isUsed = slot < races;
        Route(UIEventCode::Hand_SetWithCard,
              HandSetWithCardData{.cardRecord = isUsed ? cards[static_cast<size_t>(slot)] : nullptr,
                                  .slot = slot,
                                  .notifyCleared = false,
                                  .isDisabled = !isUsed,
                                  .showDisabledContent = isUsed ? std::nullopt : std::optional(false)});
    }
}

// Needs a match stored by Select, and hands it to the engine before the setup.
void FtueCampaignController::SetupMatch(IMatchEngine& matchEngine) {
    matchEngine.SetSelectedMatch(m_currentMatchData.Get());
    matchEngine.SetupMatch({});
    m_screenManager->Show<UIQuickChallengeCardPickScreenWithOpponentHand>(this);
}

void FtueCampaignController::RefreshUI(UIChallengeCardPickScreenBase& screen) {
    // The base class goes first, so that the settings below have the last word.
    GameModeController::RefreshUI(screen);
    screen.SetActiveRefreshButton(false);
    screen.SetTitleLabelText(Localisation::Localise(m_currentMatchData->Name()));
}

void FtueCampaignController::OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) {
    screen.SetQuitButtonLabelText(Localisation::Localise("BACK"));
    screen.SetQuitButtonActive(false);
}

void FtueCampaignController::OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase&) {
    KeepGarageAsLeft();
    m_screenManager->Show<UIPickPlayerDeckScreen>(this);
    // Set on the top screen, so it has to follow the Show above. Going back from the garage then
    // leads to the list of lessons.
    m_screenManager->TopScreen()->SetPrevScreen(m_screenManager->GetScreen(kLessonListScreen));
}

// Scores all races before the first one is shown. The match score is the sum of their leads: 30,
// -10 and 5 give 25, and no races give 0.
void FtueCampaignController::DoResolveMatch(UIQuickChallengeCardPickScreen&) {
    std::vector<int> leads = m_matchEngine->ResolveLocalMatch();
    m_matchResultScore = std::reduce(leads.begin(), leads.end());
    StartRaces();
}

void FtueCampaignController::RefreshUI(UIChallengeResultsScreen& screen) {
    GameModeController::RefreshUI(screen);
    screen.SetActiveStars(false);
}

void FtueCampaignController::OnHasTransitionedIn(UIChallengeResultsScreen& screen) {
    GameModeController::OnHasTransitionedIn(screen);
    // Comes after the base class's own step, so that the button ends up hidden whatever that step
    // did with it.
    screen.SetActiveSkipButton(false);
}

}  // namespace gridlane
