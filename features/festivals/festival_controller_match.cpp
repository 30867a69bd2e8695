/*
 * Carries a chosen match from the picked hand through the races to the prize. Once the hand passes
 * its checks, SetupMatch shows the card pick screen, and DoResolveMatch sends the cards in the
 * order played. The mode manager answers through the OnSuccess and OnFail methods: a resolved
 * match starts the races, and leaving the result screen requests the prize. Each step reads
 * m_current, so festival, area and match must have been chosen before the first one.
 */
#include "cards/card_record.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/game.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/player/i_prize_popups.h"
#include "contracts/ui/i_pick_player_deck_screen.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/card_care/awards/card_award_popup_controller.h"
#include "features/festivals/festival_controller.h"
#include "features/festivals/festival_mode_manager.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/match_flow/screens/ui_quick_challenge_card_pick_screen.h"
#include "foundation/log/debug_utils.h"
#include "match/eligibility/match_eligibility.h"
#include "match/engine/hand.h"
#include "match/engine/match_utils.h"

namespace gridlane {

// ---- Picking the hand

void FestivalController::RefreshUI(IPickPlayerDeckScreen& screen) {
    GameModeController::RefreshUI(screen);
    // The screen passed in must also be a ScreenBase, because a failed cast to a reference throws.
    dynamic_cast<ScreenBase&>(screen).SetPrevScreen(m_screenManager->Get<UIFestivalLevelSelectScreen>());
}

void FestivalController::RefreshUI(UICardDeckOptions& options) {
    options.SetMode(PickPlayerDeckMode::PickingForMatch);
    options.SetInfoLabel(MatchUtils::DetermineSurfaceLabelForMatch(*m_current.matchData));
    options.SetMatchEligibility();
}

bool FestivalController::OnPickPlayerDeckScreenCanPlayMatch(IPickPlayerDeckScreen&) {
    // The limit itself is allowed: with a limit of 500, a hand of 500 passes and one of 501 gets
    // the message. The match's own requirements are checked only after that, so a player sees the
    // rating message first.
    if (int rating = m_matchEngine->PlayerHand()->TotalHandRating(); rating > HandRatingLimit()) {
        m_screenManager->ShowMessage(
            m_localisationService->LocaliseFormat("POPUP_HAND_RATING_ABOVE_MAX", {rating, HandRatingLimit()}));
        return false;
    }
    return MeetsRequirements(m_current.matchData->EligibilityGroup().get());
}

void FestivalController::SetupMatch(IMatchEngine& matchEngine) {
    TimeScreen("TapGo", typeid(UIQuickChallengeCardPickScreenWithOpponentHand));
    // The match has to be selected before SetupMatch, and both come before the screen that shows
    // the match.
    matchEngine.SetSelectedMatch(m_current.matchData);
    matchEngine.SetupMatch({});
    m_screenManager->Show<UIQuickChallengeCardPickScreenWithOpponentHand>(this);
}

// ---- Setting a card against each race

void FestivalController::OnQuickChallengeCardPickScreenRefreshUI(UIChallengeCardPickScreenBase& screen) {
    const FestivalAreaData& area = *m_current.areaData;
    // IndexOfMatch counts from 0, so the first match of an area is shown as number 1.
    screen.SetTitleLabelText(Format("{0} {1}", area.Name(), area.IndexOfMatch(m_current.matchData->Guid()) + 1));
    screen.SetQuitButtonLabelText(m_localisationService->Localise("BACK"));
    screen.SetQuitButtonActive(true);
}

void FestivalController::OnQuickChallengeCardPickScreenQuitButtonClicked(UIChallengeCardPickScreenBase&) {
    Route(UIEventCode::BottomBar_Hide);
    KeepGarageAsLeft();
    // Quitting here leads back to the deck screen for the same match, since m_current is
    // unchanged.
    m_screenManager->Show<UIPickPlayerDeckScreen>(this);
}

void FestivalController::DoResolveMatch(UIQuickChallengeCardPickScreen&) {
    // The context is set before the request goes out, so that the request can be attributed to
    // this match and festival.
    Game::SetRequestContext(RequestAnalyticsContext::Festival, m_current.matchData->Name(),
                            m_current.festivalData->m_nameLocalisationKey);
    m_festivals->RequestResolveMatch(m_current,
                                     HandUtils::GeneratePlayOrderedHandCardGuids(*m_matchEngine->PlayerHand()));
}

void FestivalController::OnSuccessResolveMatch(const MatchResultDto& result) {
    // The server's round data has to be in place before the races start. The start of the match is
    // reported only here, so a match that fails to resolve doesn't count as started.
    MatchUtils::ReceiveNetworkResolveRoundData(result.roundData);
    m_festivals->SendMatchStartAnalytic(m_current);
    StartRaces();
}

void FestivalController::OnFailResolveMatch() {
    DebugUtils::LogError(this, "Something went wrong while resolving a match");
    ReturnToLevelsAfter("FESTIVAL_RESOLVE_MATCH_FAIL");
}

// ---- The result

StarPoints FestivalController::GetStartPoints() const {
    return m_current.matchData->GetPrizeData()->m_starPoints;
}

int FestivalController::GetStarAwardForScore(int scoreDifference) const {
    return m_current.matchData->GetPrizeData()->GetStarAwardForScore(scoreDifference);
}

void FestivalController::SendMatchResultAnalytic(MatchResolver& matchResolver) {
    m_festivals->SendMatchResultAnalytic(m_current, matchResolver);
}

void FestivalController::OnChallengeExitMatchScreenSwitchToPrevScreen(UIChallengeExitMatchScreen&) {
    // The prize is claimed only while the manager still holds this very controller. Otherwise the
    // mode has changed, and the player goes to the home screen without a claim from here.
    if (m_festivals->Controller().get() == this) {
        m_festivals->RequestClaimPrize();
    } else {
        m_screenManager->Show<UIHomeScreen>();  // the player has left the mode meanwhile
    }
}

// ---- The prize

void FestivalController::OnSuccessClaimPrize(const std::shared_ptr<CardRecord>& card) {
    auto award = std::make_shared<CardAwardPopupController>(*m_wishlistService, PrizeType::Card, nullptr, card, -1);
    Route(AnalyticsEventCode::Card_Get,
          CardGetData{nullptr, "FestivalMatch " + m_current.matchData->Name(), &card->CardData(), "FestivalPrizeCard"});
    // ReturnToLevels is handed over as a callback and not called here, so the award popup isn't
    // replaced by the list of matches straight away.
    m_screenManager->Open<UICardAwardPopup>(award, nullptr, WhileAlive(this, &FestivalController::ReturnToLevels));
}

void FestivalController::OnSuccessClaimPrize(const CardRecordList& cardsOfPack) {
    constexpr const char* kSource = "FestivalPrizePack";
    const FestivalPrizeData::PrizeEntryData& prize = m_current.matchData->GetPrizeData()->m_initialPrizeData;
    // With a pack the order is reversed: the list of matches is shown first and the pack opens
    // over it, which is why the last callback has nothing left to do. The prize reference stays
    // usable, because returning sets only the area in m_current and leaves the match alone.
    ReturnToLevels();
    // If the pack isn't found, the error names its id, and the player is already back at the list
    // of matches.
    if (std::shared_ptr<CardPackData> pack = prize.CardPack()) {
        Route(UIEventCode::CardPack_Get, CardPackGetData{pack, CurrencyType::Free, kSource});
        m_cardPackPopups->ShowCardPack(pack, kSource, cardsOfPack, [] {});
    } else {
        DebugUtils::LogError(
            this,
            Format("Couldn't find card pack {0} in the list. Has the data been imported properly?", prize.m_guid));
    }
}

void FestivalController::OnFailClaimPrize() {
    DebugUtils::LogError(this, "Something went wrong while claiming a prize");
    ReturnToLevelsAfter("FESTIVAL_CLAIM_PRIZE_FAIL");
}

void FestivalController::ReturnToLevels() {
    // Going through the request rebuilds the tiles from the player's progress, so a new win and
    // the index of the last match won show up on return.
    RequestShowLevelSelectScreen(m_current.areaData);
}

void FestivalController::ReturnToLevelsAfter(const std::string& messageKey) {
    // The player goes back through the message's callback, so both failures, resolving and
    // claiming, end at the list of matches.
    m_screenManager->ShowMessage(m_localisationService->Localise(messageKey),
                                 WhileAlive(this, &FestivalController::ReturnToLevels));
}

}  // namespace gridlane
