/*
 * Leads a match from the choice of the hand to the leaderboard. It shows one screen after another
 * with itself as the parameter, and the screens call back through RefreshUI and the click
 * handlers. The derived modes send the requests and come back in at ShowOpponents, ShowFirstRace
 * and OnMatchQuit. The event and the match engine share the state of the match: BeginMatch selects
 * the event in the engine, ShowOpponents sets the tracks, and the play button fixes the opponent
 * and deals the opponent's cards.
 */
#include "features/events/match/event_match_controller.h"

#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/analytics/screen_transition_time.h"
#include "features/events/match/track_preview_controller.h"
#include "features/garage/hand_check.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/home/popups/yes_no_popup.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "features/match_flow/way_out.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/purchase/store_item.h"
#include "match/eligibility/match_eligibility_utils.h"
#include "match/engine/hand.h"
#include "match/engine/match_bonus.h"
#include "match/engine/match_resolver.h"
#include "match/engine/match_utils.h"
#include "match/events/event_gl.h"
#include "match/results/challenge_result.h"
#include "platform/audio/play_sound.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "ui/cards/filter_options/card_filter_options_query_factory.h"

namespace gridlane {

DESCRIBED(EventMatchController)

EventMatchController::EventMatchController(GameModeManager& modeManager, std::shared_ptr<EventGL> event,
                                           std::string gameModeName, IDependencyInjector& injector)
    : GameModeController(modeManager, injector), m_eventGL(std::move(event)), m_gameModeName(std::move(gameModeName)) {}

void EventMatchController::Setup() {
    // The group is made from the event as it is now and doesn't follow later changes, which is why
    // Setup has to be called again after them.
    m_matchEligibilityGroup =
        MatchEligibilityUtils::CreateMatchEligilityGroup(*m_eventGL, *m_cardFilteringManager, *Game::CardGroupList());
}

void EventMatchController::Dispose() {
    GameModeController::Dispose();
    StopTapGoTimer();
}

void EventMatchController::StopTapGoTimer() {
    // The member is emptied before the timer is disposed of, so a second call does nothing. Both
    // Dispose and BeginMatch call this, in either case perhaps without a timer.
    if (auto timer = std::exchange(m_tapGoScreenTimeAnalyticsService, nullptr)) {
        timer->Dispose();
    }
}

void EventMatchController::OfferCardPack(const std::string& source) {
    std::shared_ptr<CardPackData> pack =
        Game::CardPackList()->GetCardPackByGuid(m_eventGL->m_eventData.m_eventCardPackId);
    // A store item is made only for a pack that was found; if there is none, the other branch is
    // taken even with the updated store.
    if (pack && FeatureSetManager::UpdatedStore()) {
        auto item = std::make_shared<StoreSingleItem>(pack, nullptr, source);
        item->CanTryRebuy = true;
        Route(GameEventCode::Store_RequestOfferOrUpsellPopup, item);
    } else {
        CardPackPopupPurchaseControllerFactory::OpenSale(pack, nullptr, source);
    }
}

// ---- The hand

void EventMatchController::ShowHand() {
    // Removes the tracks of an earlier match. Those of the next one are set in ShowOpponents, when
    // the server has named them.
    m_matchEngine->SetChallengeSetData(nullptr);
    m_screenManager->Show<UIPickPlayerDeckScreen>(this);
}

void EventMatchController::RefreshUI(UICardDeckOptions& options) {
    options.SetMode(PickPlayerDeckMode::PickingForMatch);
    options.SetInfoLabel("");
    // Uses the same group as the check in OnPickPlayerDeckScreenCanPlayMatch, so the cards offered
    // and the hands accepted follow the same requirements. The group is passed as null if there
    // are none.
    options.SetMatchEligibility(*CardFilterOptionsQueryFactory::CreateCardFilteringOptionsQuery(
        m_matchEligibilityGroup.get(), *m_cardFilteringManager, *Game::CardList()));
}

void EventMatchController::RefreshUI(UITrackPreviewPanel& panel) {
    if (m_eventGL->m_eventData.PreviewChallengeSets().empty()) {
        panel.DisableTrackPreview();
        return;
    }
    // Made anew at each refresh, so it starts closed and with a copy of the current event data.
    // The member keeps it alive, on which the callbacks it gives to the panel depend.
    m_trackPreviewController = std::make_shared<TrackPreviewController>(m_eventGL->m_eventData, m_gameModeName);
    m_trackPreviewController->RefreshUI(panel);
}

bool EventMatchController::OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen&) {
    // The checks run from the hand itself to the event's requirements, and the first that fails
    // ends them, so the player gets one reason at a time. An empty text from WhyRepetitive means
    // that this check is passed.
    HandCheck check(*m_matchEngine, m_playerLevelService->Level());
    if (std::string reason = check.WhyRepetitive(); !reason.empty()) {
        m_screenManager->ShowMessage(reason);
        return false;
    }
    if (!check.IsRatingAllowed()) {
        ShowHandAboveMaxRatingReason();
        return false;
    }
    return MeetsRequirements(m_matchEligibilityGroup.get());
}

void EventMatchController::BeginMatch() {
    // A timer may be left from an earlier attempt that never got as far as the opponents.
    StopTapGoTimer();
    // Its target is the screen that ShowOpponents opens after the server's answer. Started before
    // the request, it includes the wait for the server.
    m_tapGoScreenTimeAnalyticsService = std::make_shared<ScreenTransitionTimeAnalyticsService>(
        m_analyticsService, "TapGo", typeid(UIEventOpponentSkipScreen));
    m_tapGoScreenTimeAnalyticsService->StartTimer();
    // OnPlayButtonClicked does nothing unless an event is selected in the engine.
    m_matchEngine->SetSelectedEvent(m_eventGL);
}

// ---- The opponent

void EventMatchController::ShowOpponents(const OptionalText& challengeSetId,
                                         const OptionalRecords<OpponentDto>& opponents) {
    // An empty id leaves the event's set and the engine's as they are. Otherwise the id is stored
    // first, and then the event is asked for the set.
    if (!challengeSetId->empty()) {
        m_eventGL->m_challengeSetGuid = GUID(*challengeSetId);
        m_matchEngine->SetChallengeSetData(m_eventGL->ChallengeSet());
    }
    m_matchEngine->SetupMatch({});
    // Without new opponents the event keeps those it has. The update must come before the screen
    // is shown, because its RefreshUI fills the slot from the event.
    if (opponents) {
        m_eventGL->OnNetworkRefreshOpponentData(*opponents);
    }
    m_screenManager->Show<UIEventOpponentSkipScreen>(this);
}

void EventMatchController::RefreshUI(UIEventOpponentSkipScreen& screen) {
    m_selectedOpponentIndex = 0;
    screen.SetActiveQuitButton(true);
    screen.SetupOpponentSlot(m_selectedOpponentIndex, *m_eventGL);
    Route(UIEventCode::TopBar_Hide);
    Route(UIEventCode::Hand_SetMode, HandMode::PickingForChallenge);
}

void EventMatchController::ShowOpponent(UIEventOpponentSkipScreen& screen, int index) {
    // The arrows stop at both ends: from the first opponent, back asks for -1, and with five
    // opponents, next asks for 5 after the last. Neither changes the slot or plays a sound.
    if (index >= 0 && index < std::ssize(m_eventGL->m_opponents)) {
        PlaySound(SoundClipName::PickCard);
        m_selectedOpponentIndex = index;
        screen.SetupOpponentSlot(index, *m_eventGL);
    }
}

void EventMatchController::OnPlayButtonClicked(UIEventOpponentSkipScreen&) {
    // Ignores the button if the match isn't fully set up, and also a second tap when the next
    // screen is already on top. With an empty list of opponents, index 0 is not below the size 0,
    // so that case ends here too.
    if (!m_matchEngine->SelectedEvent() || !m_eventGL->m_challengeSetGuid.IsValid() ||
        m_selectedOpponentIndex >= std::ssize(m_eventGL->m_opponents) ||
        m_screenManager->TopScreen().As<UIChallengeCardEventVSScreen>()) {
        return;
    }
    PlaySound(SoundClipName::ButtonGo);
    // Leafing through the opponents changes only the controller's index. The event's own index is
    // set here, before the event is asked for the opponent whose cards are dealt, and OnMatchQuit
    // makes it invalid again.
    m_eventGL->m_selectedOpponentIndex = m_selectedOpponentIndex;
    m_matchEngine->OpponentHand()->SetCards(m_eventGL->OpponentData()->m_cards);
    m_screenManager->Show<UIChallengeCardEventVSScreen>(this);
}

void EventMatchController::RefreshUI(UIChallengeCardEventVSScreen& screen) {
    screen.ShowMatch(*m_eventGL);
}

// ---- Giving up

void EventMatchController::ShowQuitPopup() {
    PlaySound(SoundClipName::ButtonBack);
    // The popup may still be open when the controller is gone, so the callback is tied to the
    // controller's life.
    UIYesNoPopup::Ask(*m_screenManager, Localisation::Localise("POPUP_QUIT_EVENT_MATCH_CONFIRMATION"),
                      WhileAlive(this, &EventMatchController::QuitMatch));
}

void EventMatchController::OnMatchQuit() {
    // Sent before the index is reset, so that a listener called at once still finds the chosen
    // opponent in the event.
    Route(GameEventCode::Match_Quit, m_eventGL);
    m_eventGL->m_selectedOpponentIndex = EventGL::k_InvalidOpponentIndex;
    ShowLandingScreen();
}

// ---- The races

void EventMatchController::OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) {
    screen.SetTitleLabelText(m_eventGL->m_eventData.m_name);
    screen.SetQuitButtonLabelText(Localisation::Localise("QUIT_MATCH"));
    // The player can't quit during the story of the first match.
    screen.SetQuitButtonActive(!m_tutorialManager->IsStoryStarted(TutorialStory::FirstMatch));
}

void EventMatchController::ShowFirstRace(const std::shared_ptr<MatchResultDto>& result) {
    // Without a result there is nothing to race, so the match is left before its start is reported
    // to the analytics.
    if (!result) {
        LeaveBrokenMatch(*m_screenManager);
        return;
    }
    // The round data must be in place before StartRaces.
    MatchUtils::ReceiveNetworkResolveRoundData(result->roundData);
    Route(AnalyticsEventCode::Match_Start, m_eventGL);
    StartRaces();
}

GUID EventMatchController::GetBonusGroupId() const {
    return m_eventGL->m_eventData.m_bonusPointRequirement;
}

int EventMatchController::GetBonusPointMultiplier() const {
    return m_eventGL->m_eventData.m_bonusPointMultiplier;
}

bool EventMatchController::DoApplyBonusPoints() const {
    std::shared_ptr<ChallengeResult> result = m_matchEngine->CurrentChallengeResult();
    // Without a current result there is no bonus; otherwise the event's bonus rule is held against
    // it.
    return result && MatchBonus::Of(*m_eventGL, m_cardFilteringManager.Get()).IsEarnedBy(*result);
}

// ---- After the races

void EventMatchController::SendMatchResultAnalytic(MatchResolver& matchResolver) {
    MatchResultData result;
    result.event = m_eventGL;
    result.matchResolver = matchResolver;
    Route(AnalyticsEventCode::Match_Result, result);
}

void EventMatchController::OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen&) {
    // Despite the name, the way out leads forward to the leaderboard, not back to the screen
    // before.
    m_screenManager->Show<UIEventLeaderboardScreen>(this);
}

void EventMatchController::RefreshUI(UIEventLeaderboardScreen& screen) {
    screen.ShowEvent(m_eventGL);
}

}  // namespace gridlane
