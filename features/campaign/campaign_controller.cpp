/*
 * Decides which campaign screen comes next and what it shows. Setup has to run first, since it
 * chooses the campaign and builds the tiles of the map. Opening a location then builds the tiles
 * of its matches, a chosen match leads to the hand, and leaving the prizes leads back to the
 * matches or the map. The tile lists follow the order of the campaign's data, so an index found in
 * the data also finds the tile. While prizes of an earlier match are outstanding, the prize
 * methods answer for that match instead of the current one.
 */
#include "features/campaign/campaign_controller.h"

#include <algorithm>

#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_prize_service.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/analytics/screen_transition_time.h"
#include "features/campaign/campaign_mode_manager.h"
#include "features/campaign/locations/campaign_pick_location_controller.h"
#include "features/campaign/matches/campaign_pick_match_controller.h"
#include "features/campaign/mode_selection/ui_single_player_mode_select_screen.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/match_flow/screens/ui_card_award_screen.h"
#include "foundation/dependency_injector.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/engine/match.h"
#include "match/engine/match_resolver.h"
#include "match/prizes/match_prize_record.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "player/progress/campaign_and_location_utils.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

DESCRIBED(CampaignController)

namespace {

/// Null for an index outside the list.
template <class Tile>
TileController<Tile> At(const TileControllers<Tile>& tiles, int index) {
    // std::ssize is signed, so -1 stays below the size instead of turning into a huge number. With
    // 5 tiles, 0 to 4 give a tile, and -1 and 5 give null.
    return index >= 0 && index < std::ssize(tiles) ? tiles[static_cast<size_t>(index)] : nullptr;
}

/// Translates names like "Match 3". Matches with a name of their own keep it.
std::string LocalisedMatchName(const std::string& name, const ILocalisationService& localisation) {
    constexpr std::string_view kNumbered = "Match ";
    // "Match 3" has one space and is translated with "3" as its argument. A name such as "Match of
    // Kings" has two and is kept.
    bool isNumbered = name.starts_with(kNumbered) && std::ranges::count(name, ' ') == 1;
    return isNumbered ? localisation.LocaliseFormat("MATCH_NUMBER", {name.substr(kNumbered.size())}) : name;
}

}  // namespace

CampaignController::CampaignController(CampaignModeManager& modeManager, RateUsPopupHelper rateUsPopupHelper,
                                       IDependencyInjector& injector)
    : GameModeController(modeManager, injector),
      m_campaignModeManager(modeManager),
      m_rateUsPopupHelper(std::move(rateUsPopupHelper)),
      m_popupClosed(
          EventRouter::Global().Subscribe(this, {UIEventCode::Popup_Closed}, &CampaignController::OnPopupClosed)) {}

void CampaignController::Dispose() {
    GameModeController::Dispose();
    // Screens may still hold this object, so it must stop hearing of popups: a closing one could
    // otherwise open the prize screen.
    m_popupClosed = {};
    m_campaignModeManager = nullptr;
    if (auto timer = std::exchange(m_tapGoScreenTimeAnalyticsService, nullptr)) {
        timer->Dispose();
    }
}

void CampaignController::Setup(const Param& navigationData) {
    const auto* named = navigationData.As<CampaignData>();
    m_targetCampaign = named ? named : &m_campaignList->DefaultCampaign();
    m_pickLocationControllers.clear();
    for (const LocationData* location : m_targetCampaign->Locations()) {
        m_pickLocationControllers.push_back(std::make_shared<CampaignPickLocationController>(
            *location, *m_singlePlayerMatchHistoryService, *m_playerPrizeService, *m_ftueManager));
    }
}

void CampaignController::ShowLandingScreen(const Param& navigationData) {
    if (const auto* match = navigationData.As<ISinglePlayerMatchData>()) {
        SetCurrentLocation(m_campaignList->GetLocationData(match->Guid()));
        // Needs the tiles that SetCurrentLocation has just built.
        FocusNextMatch();  // so that the list shows it when the player goes back
        ShowHandFor(*match);
    } else if (const auto* location = navigationData.As<LocationData>()) {
        OpenLocation(*location);
        // Comes after OpenLocation, which builds the tiles and sets a focus of its own. This call
        // may replace the match to scroll to, but leaves the highlight alone.
        FocusFirstMatchWithoutStars(*location);
    } else {
        m_screenManager->Show<UIPickLocationScreen>(this);
    }
}

// ---- The map

void CampaignController::RefreshUI(UIPickLocationScreen& screen) {
    m_focusedPickLocationController = CalculateFocusedLocationController(nullptr);
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::TopBar_SetTitle, m_localisationService->Localise(m_targetCampaign->Name()));
    Route(UIEventCode::BottomBar_Show, "BottomBarHomeButtons");
    screen.SetPrevScreen(m_screenManager->Get<UISinglePlayerModeSelectScreen>());
}

// A story in progress goes before the last played location: FirstLocation points to the end of the
// campaign, SecondMatch to its start. The campaign must have a location then, as back() and
// front() need one. The result is null if the location isn't in the target campaign.
TileController<UILocation> CampaignController::CalculateFocusedLocationController(const LocationData* location) const {
    const std::vector<const LocationData*>& locations = m_targetCampaign->Locations();
    if (!location) {
        location = m_tutorialManager->IsStoryStarted(TutorialStory::FirstLocation) ? locations.back()
                   : m_tutorialManager->IsStoryStarted(TutorialStory::SecondMatch)
                       ? locations.front()
                       : m_singlePlayerMatchHistoryService->GetLastPlayedLocation(*m_targetCampaign);
    }
    // This also applies to a location that the caller passed, which is then only a suggestion.
    if (FeatureSetManager::NewFTUE()) {
        location = CampaignAndLocationUtils::GetFirstUnlockedLocation(*m_targetCampaign, location, *m_ftueManager);
    }
    return At(m_pickLocationControllers, m_targetCampaign->FindLocationIndex(location));
}

// Null is accepted: it clears the selection and leaves no match tiles. Follow this with
// FocusNextMatch, because the focused tile isn't reset here and would still belong to the former
// location.
void CampaignController::SetCurrentLocation(const LocationData* location) {
    m_currentLocationData = location;
    m_matchEngine->SetSelectedLocation(location);
    m_pickMatchControllers.clear();
    if (!location) {
        return;
    }
    for (const MatchData* match : location->Matches()) {
        auto tile = std::make_shared<CampaignPickMatchController>(*match, *location, *m_targetCampaign);
        m_dependencyInjector->Inject(*tile);
        m_pickMatchControllers.push_back(tile);
    }
}

void CampaignController::OpenLocation(const LocationData& location) {
    SetCurrentLocation(&location);
    // The greeting is that of the selected location, so the location is set before this. The story
    // is routed before ShowMatchList, because CalculateMatchFocus asks whether it has started.
    if (m_screenManager->Has<UIPickMatchScreen>()) {
        TutorialStory greeting = m_bosses->GetBossIntroTutorialStoryForSelectedLocation();
        if (greeting != TutorialStory::None && !m_tutorialManager->IsStoryCompleted(greeting) &&
            !m_tutorialManager->IsStoryStarted(TutorialStory::EventsOnboarding)) {
            Route(UIEventCode::Tutorial_StartStoryConditional, greeting);
        }
    }
    ShowMatchList();
}

// ---- The matches of a location

/// Scrolls to the first match that isn't won yet. If the boss has yet to greet the player, the list stays at its other
/// end.
void CampaignController::FocusFirstMatchWithoutStars(const LocationData& location) {
    TutorialStory greeting = m_bosses->GetBossIntroTutorialStoryForSelectedLocation();
    // On an early return, the focus that FocusNextMatch chose stays. That also goes for locations
    // outside the default campaign and for bosses without a greeting.
    if (m_campaignList->DefaultCampaign().FindLocationIndex(&location) < 0 || greeting == TutorialStory::None ||
        !m_tutorialManager->IsStoryCompleted(greeting)) {
        return;
    }
    auto first = std::ranges::find_if(location.Matches(), [this](const MatchData* match) {
        std::shared_ptr<PlayerMatchState> state = m_singlePlayerMatchHistoryService->GetMatchState(*match);
        // A match without a state has not been won.
        return !state || !state->Won();
    });
    // If the first two matches are won and the third isn't, this gives 2. If all are won, the list
    // starts at the first match again.
    int index = first == location.Matches().end() ? 0 : location.IndexOfMatch((*first)->Guid());
    m_focusedPickMatchController = At(m_pickMatchControllers, index);
}

void CampaignController::ShowMatchList() {
    FocusNextMatch();
    m_screenManager->Show<UIPickMatchScreen>(this);
}

void CampaignController::FocusNextMatch() {
    MatchFocus focus = CalculateMatchFocus();
    SetGridHighlight(focus.lit);
    m_focusedPickMatchController = At(m_pickMatchControllers, focus.inView);
}

/// Chooses the first match that is still to be won, or else the first that has prizes left.
CampaignController::MatchFocus CampaignController::CalculateMatchFocus() const {
    // The boss is the last match: with 6 tiles its index is 5. Without tiles it is -1, which At
    // turns into null.
    int boss = static_cast<int>(m_pickMatchControllers.size()) - 1;
    if (m_tutorialManager->IsStoryStarted(TutorialStory::SecondMatch)) {
        return {1, 1};
    }
    TutorialStory greeting = m_bosses->GetBossIntroTutorialStoryForSelectedLocation();
    if (greeting != TutorialStory::None && m_tutorialManager->IsStoryStarted(greeting)) {
        // The list scrolls to the boss who is speaking, while the highlight is on the match to
        // begin with.
        return {.inView = boss, .lit = 0};
    }
    std::shared_ptr<PlayerLocationState> state =
        m_currentLocationData ? m_singlePlayerMatchHistoryService->GetLocationState(*m_currentLocationData) : nullptr;
    if (!state) {
        return {};
    }
    if (state->MatchesWon() == 0) {
        return {0, 0};
    }
    // A match with no picks awarded ends the search, even if an earlier one has prizes left. With
    // 2, 1 and 0 picks awarded, the result is index 2. Otherwise withPrizes keeps the first match
    // with unclaimed prizes.
    int withPrizes = -1;
    for (int index = 0; const MatchData* match : m_currentLocationData->Matches()) {
        if (auto board = m_playerPrizeService->GetMatchPrizeRecord(match)) {
            if (board->PrizePicksAwarded() == 0) {
                return {index, index};
            }
            withPrizes = withPrizes < 0 && !board->AllPrizesClaimed() ? index : withPrizes;
        }
        // Stands outside the if, so that a match without a prize record is skipped but still
        // counted. The index would otherwise point to the wrong tile.
        ++index;
    }
    // If no prizes are left either, the list scrolls to the boss and nothing is highlighted.
    return {.inView = withPrizes < 0 ? boss : withPrizes, .lit = withPrizes};
}

void CampaignController::SetGridHighlight(int index) {
    if (FeatureSetManager::CampaignHighlights()) {
        // Visits every tile, so the former highlight goes out. An index of -1 matches no place and
        // clears them all. The cast relies on SetCurrentLocation, which puts only
        // CampaignPickMatchController objects into this list.
        for (int place = 0; const TileController<UIMatch>& tile : m_pickMatchControllers) {
            static_cast<CampaignPickMatchController&>(*tile).SetIsHighlighted(place++ == index);
        }
    }
}

void CampaignController::RefreshUI(UIPickMatchScreen& screen) {
    screen.ShowSurroundings(m_currentLocationData);
    std::shared_ptr<PlayerLocationState> state =
        m_currentLocationData ? m_singlePlayerMatchHistoryService->GetLocationState(*m_currentLocationData) : nullptr;
    screen.SetCompleteLabelActive(state != nullptr);
    // A state is looked up only if there is a location, so the location can't be null in here.
    if (state) {
        screen.SetCompletedMatchesProgress(state->MatchesWon(), m_currentLocationData->NumMatches());
    }
    if (screen.PrevScreen()) {
        screen.PrevScreen()->SetLastParameter(this);  // the player may have landed here without seeing the map
    }
}

// Looks for unpicked prizes each time the list has come in. If there are some, a reminder opens,
// and its closing leads to the prize screen through OnPopupClosed. The rating prompt gets its turn
// only if there are none.
void CampaignController::OnHasTransitionedIn(UIPickMatchScreen&) {
    m_outstandingPrizePicks = OutstandingPrizePicks::In(m_currentLocationData, *m_playerPrizeService);
    if (!m_outstandingPrizePicks) {  // the boss speaks first
        m_interruptions->InTurn(Interruption::Popup, WhileAlive(this, &CampaignController::TryShowRateUsPrompt));
        return;
    }
    m_screenManager->OpenPopup(
        "MessagePopup", m_outstandingPrizePicks->reminder,
        WhileAlive(this, [this](PopupBase& popup) { m_outstandingPrizePicksMessagePopup = popup; }));
}

void CampaignController::OnPopupClosed(PopupBase& popup) {
    // The closing of other popups arrives here too, so the reminder is told apart by its address.
    if (m_outstandingPrizePicks && m_outstandingPrizePicksMessagePopup &&
        &popup == m_outstandingPrizePicksMessagePopup.Get()) {
        m_outstandingPrizePicksMessagePopup = nullptr;
        // Tells only the engine, not SelectMatch, so m_currentMatchData keeps the match that the
        // player chose last.
        m_matchEngine->SetSelectedMatch(m_outstandingPrizePicks->match);
        m_screenManager->Show<UICardAwardScreen>(this);
    }
}

void CampaignController::TryShowRateUsPrompt() const {
    // The prompt waits for its turn, and by then the player may have gone to another screen.
    if (!m_screenManager->TopScreen().As<UIPickMatchScreen>()) {
        return;
    }
    int won = m_singlePlayerMatchHistoryService->GetTotalNumLocationMatchesWon();
    // The first prompt needs enough wins and a card awarded in this session. Later ones come only
    // at multiples of kAgainEveryMatchesWon: if that were 10, 20 wins would qualify and 21 would
    // not.
    if (RateUsPopupHelper::HasShownPopupBefore()
            ? won % RateUsPopupHelper::kAgainEveryMatchesWon == 0
            : won >= RateUsPopupHelper::kFirstMatchesWon && m_playerDeckService->AwardedCardThisSession()) {
        m_rateUsPopupHelper.TryShowPopup(won);
    }
}

void CampaignController::OnMatchTypeClicked(UIPickMatchScreen&, int matchTypeIndex) {
    m_matchEngine->SetMatchResolver(matchTypeIndex);
}

// Keeps the controller and the engine on the same match. Null clears both.
void CampaignController::SelectMatch(const MatchData* match) {
    m_currentMatchData = match;
    m_matchEngine->SetSelectedMatch(match);
}

void CampaignController::ShowHandFor(const ISinglePlayerMatchData& match) {
    m_outstandingPrizePicks.reset();  // the next prizes will be those of this match
    // Gives null if the match is of another class than MatchData, and then no match is selected.
    SelectMatch(dynamic_cast<const MatchData*>(&match));
    m_screenManager->Show<UIPickPlayerDeckScreen>(this);

    // The back button leads to the list of matches, wherever the player has come from.
    Ref<ScreenBase> hand = m_screenManager->Get<UIPickPlayerDeckScreen>();
    Ref<ScreenBase> list = m_screenManager->Get<UIPickMatchScreen>();
    if (hand && list && m_currentLocationData) {
        list->SetLastParameter(this);
        hand->SetPrevScreen(list);
        // Going back then shows the match that was chosen, not the one FocusNextMatch would pick.
        m_focusedPickMatchController = At(m_pickMatchControllers, m_currentLocationData->IndexOfMatch(match.Guid()));
    }
}

// ---- The prizes

void CampaignController::RefreshUI(UICardAwardScreen& screen) {
    const MatchData* match = m_outstandingPrizePicks ? m_outstandingPrizePicks->match : m_currentMatchData;
    screen.SetMatchLabelText(match ? LocalisedMatchName(match->Name(), *m_localisationService) : "");
    screen.ShowBars();
}

std::shared_ptr<MatchPrizeRecord> CampaignController::GetMatchPrizeRecord() {
    return m_outstandingPrizePicks ? m_outstandingPrizePicks->board
                                   : m_playerPrizeService->GetMatchPrizeRecord(m_currentMatchData);
}

// For an earlier match, this counts what is still unpicked on its board. For the current match,
// the base class decides.
int CampaignController::GetNumberOfPicks() {
    return m_outstandingPrizePicks ? m_outstandingPrizePicks->board->GetNumOutstandingPrizePicks()
                                   : GameModeController::GetNumberOfPicks();
}

void CampaignController::OnSwitchToPrevScreen(UICardAwardScreen&) {
    // From here on, the prize methods answer for the current match again. OnHasTransitionedIn
    // searches afresh when the list comes back.
    m_outstandingPrizePicks.reset();
    RepeatGameplayLoop();
}

/// Goes back to the matches, or to the map if a location has been unlocked, so that the player sees it open.
void CampaignController::RepeatGameplayLoop() {
    const LocationData* unlocked = m_singlePlayerMatchHistoryService->RecentUnlockedLocation();
    if (unlocked && m_targetCampaign->FindLocationIndex(unlocked) < 0) {
        // The location isn't on this map. If it weren't reset, it would send the player to the map after every match,
        // and keep the locations after it from opening.
        m_singlePlayerMatchHistoryService->ResetRecentUnlockedLocation();
        unlocked = nullptr;
    }
    // Under the new FTUE, a location can be recorded as unlocked while the manager still holds it
    // locked. The map would have nothing open to show, so the player goes to the matches.
    if (!unlocked || (FeatureSetManager::NewFTUE() && m_ftueManager->IsUsingNewFtue() &&
                      m_ftueManager->IsCampaignLocationLocked(*unlocked))) {
        ShowMatchList();
        return;
    }
    m_focusedPickLocationController = CalculateFocusedLocationController(unlocked);
    m_screenManager->Show<UIPickLocationScreen>(this);
}

}  // namespace gridlane
