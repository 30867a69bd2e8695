/*
 * Drives the screen of one ladder, from the choice of a rung to the start of its match.
 * OnRefreshContent must run first: it stores the screen, builds a controller for each rung's tile
 * and highlights a rung, and the other screen methods rely on that. The highlighted index and the
 * view mode are shared state, which tiles and play button are told to read again after a change.
 * OnUpdate then keeps attempts and countdown current, while Greet opens the requirements or the
 * boss. The play button's text and its click both follow from PlayButtonFlag, so they agree on why
 * a rung is blocked.
 */
#include "features/ladders/rungs/dungeon_ladder_match_screen_controller.h"

#include "cards/packs/card_pack_list.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/match/i_boss_data_provider.h"
#include "contracts/player/i_currency_service.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/ladders/ladder_analytics.h"
#include "features/ladders/ladder_controller.h"
#include "features/ladders/ladder_manager.h"
#include "features/ladders/lists/ladder_tile_controllers.h"
#include "features/ladders/popups/ui_ladder_requirements_popup.h"
#include "features/ladders/rungs/dungeon_ladder_match_prize_grid_entry_controller.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "features/store/products_utils.h"
#include "features/store/purchase/store_item.h"
#include "foundation/text/parse.h"
#include "match/ladders/ladder_utils.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"

namespace gridlane {

DESCRIBED(DungeonLadderMatchScreenController)

namespace {

std::string GetTimeToRefreshString() {
    std::string text = Localisation::Localise("LADDER_ATTEMPTS_REFRESH_IN") + " ";
    // The time is read once, so that the next refresh and the time left until then are reckoned
    // from the same moment.
    DateTime now = Game::ServerTime();
    TimeUtils::BuildDynamicLocalisedTimeText(text, LadderAttempts::NextRefresh(now) - now);
    return text;
}

/// On a ladder with endless prizes it is enough to win the top rung, because the player can never win all prizes.
bool HasEarnedFarewell(const LadderGL& ladder) {
    return ladder.m_ladderData.m_isUsingInfinitePrizes ? ladder.RemainingRounds() == 0 : ladder.HasPlayerBeatenLadder();
}

}  // namespace

// The initialisers read m_ladderGL, because `ladder` has been moved from by then; this works since
// m_ladderGL is declared before the members that need it. Both dialogue flags start as true if
// their moment has already passed. So a ladder that was beaten before this controller was made
// brings no farewell, but one beaten during its lifetime does.
DungeonLadderMatchScreenController::DungeonLadderMatchScreenController(std::shared_ptr<LadderGL> ladder,
                                                                       LadderController& controller,
                                                                       LadderManager& manager)
    : m_ladderGL(std::move(ladder)),
      m_ladderController(controller),
      m_ladderManager(manager),
      m_ladderViewMode(FeatureSetManager::ChallengesV3_Replayability() ? LadderViewMode::Full
                                                                       : LadderViewMode::Rewards),
      m_hasShownIntroDialogue(m_ladderGL->m_playerData.HasPlayedBefore()),
      m_hasShownOutroDialogue(HasEarnedFarewell(*m_ladderGL)) {}

// ---- Filling the screen

void DungeonLadderMatchScreenController::OnRefreshContent(UIDungeonLadderMatchScreen& screen) {
    const LadderData& ladder = m_ladderGL->m_ladderData;
    // The screen must be stored before a rung is highlighted, since that also writes the play
    // button. The tile controllers must exist by then, too, because highlighting goes through all
    // of them.
    m_dungeonLadderMatchScreen = screen;
    m_ladderManager->CardCounts().Rebuild();
    ConstructPrizeGridEntries();
    TrySetHighlightedGridEntry(RoundToHighlight());
    ShowFinalPrize();
    screen.SetButtonStatus(m_ladderViewMode);
    screen.SetCardPackData(UpsellPack());
    // An empty image name stays empty, and doesn't turn into the bare suffix.
    screen.SetBackdrop(ladder.m_tileImage.empty() ? "" : ladder.m_tileImage + "Backdrop");
    screen.SetPrevScreen(m_screenManager->Get<UIChallengeSelectScreen>());

    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::BottomBar_Hide);
    Route(UIEventCode::TopBar_SetTitle,
          FeatureSetManager::ChallengeLocks() ? ladder.m_name : Localisation::Localise("SCREEN_TITLE_LADDER"));
    if (screen.HasTransitionedIn()) {  // the player has followed a requirement from another ladder
        // The wait also ends when the screen is being left, as the routine would otherwise go on
        // waiting for a popup that has no place any more. It holds its own reference to the
        // interruptions, so the test doesn't go through this controller.
        auto mayGreet = [&screen, interruptions = m_interruptions] {
            return !screen.HasTransitionedIn() || interruptions->MayInterrupt(Interruption::Popup);
        };
        screen.StartRoutine([self = Ref(this), &screen, mayGreet]() -> Routine {
            AWAIT(Until(mayGreet));
            // The controller may be gone after the wait, and the wait may have ended only because
            // the screen is being left. Both are checked again before the greeting.
            if (self && screen.HasTransitionedIn()) {
                self->Greet();
            }
        });
    }
}

// Starts from an empty list, so that a repeated refresh leaves exactly one controller for each
// rung and the position in the list equals the rung's index.
void DungeonLadderMatchScreenController::ConstructPrizeGridEntries() {
    m_prizeGridEntries.clear();
    for (int round = 0; round < m_ladderGL->m_ladderData.m_numRungs; ++round) {
        m_prizeGridEntries.push_back(
            std::make_shared<DungeonLadderMatchPrizeGridEntryController>(*this, *m_ladderManager, round));
    }
}

int DungeonLadderMatchScreenController::RoundToHighlight() const {
    const LadderGL& ladder = *m_ladderGL;
    // On a refresh this still sees the rung that was highlighted before, so a player who repeats a
    // rung stays on it while it has prizes.
    if (ladder.m_lastFarmedRound == m_highlightedRoundIndex &&
        ladder.HasPrizesAvailableForRound(m_highlightedRoundIndex)) {
        return m_highlightedRoundIndex;
    }
    // Rungs count from 0, so the number of beaten opponents is also the index of the next rung.
    // With 10 rungs and 3 beaten, the search starts at 3 and goes down to 0. With all 10 beaten,
    // the limit makes it 9, the top rung.
    int highest = std::min(ladder.m_playerData.m_numOpponentsBeaten, ladder.m_ladderData.m_numRungs - 1);
    for (int round = highest; round >= 0; --round) {
        if (LadderUtils::IsLadderRoundPlayable(ladder, round)) {
            return round;
        }
    }
    // If no rung is playable, the highest one reached is highlighted all the same, and the play
    // button tells what is missing.
    return highest;
}

/// The list scrolls to the rung before the highlighted one, so that the player also sees the last step of the climb.
auto DungeonLadderMatchScreenController::FocusedElement(TilesOf<Tile>) const -> TileController<Tile> {
    // With rung 4 highlighted this gives the tile of rung 3. The first rung has none before it, so
    // there is no tile to name.
    return m_highlightedRoundIndex > 0 ? m_prizeGridEntries.at(m_highlightedRoundIndex - 1) : nullptr;
}

void DungeonLadderMatchScreenController::ShowFinalPrize() const {
    const LadderPrize* prize = m_ladderGL->m_ladderData.m_finalPrize.get();
    const LadderPlayerData& progress = m_ladderGL->m_playerData;
    // Without a top prize the round is only a filler, because the screen hides the whole panel for
    // a null prize.
    int round = prize ? prize->Index() : LadderGL::kNoRound;
    // The rung of the prize itself counts as one to go. With the prize on index 9 and 7 opponents
    // beaten, 9 - 7 + 1 = 3 remain: 7, 8 and 9. Once 10 are beaten the result is 0, and the limit
    // keeps it from going below that.
    m_dungeonLadderMatchScreen->SetFinalLadderPrize(prize, progress.GetWinsForRung(round),
                                                    std::max(round - progress.m_numOpponentsBeaten + 1, 0));
}

// Runs with each update of the screen, and reads attempts and time anew, so bought attempts or the
// end of the ladder show up without a refresh.
void DungeonLadderMatchScreenController::OnUpdate() {
    const LadderData& ladder = m_ladderGL->m_ladderData;
    int attempts = m_ladderGL->m_playerData.m_numAttempts;
    UIDungeonLadderMatchScreen& screen = *m_dungeonLadderMatchScreen;
    screen.SetAttemptsCounter(attempts, ladder.m_maxAttempts);
    screen.SetAttemptsRefreshTimerText(attempts >= ladder.m_maxAttempts ? Localisation::Localise("LADDER_ATTEMPTS_FULL")
                                                                        : GetTimeToRefreshString());
    if (ladder.IsFinished(Game::ServerTime())) {
        screen.SetLadderCountdownText(Localisation::Localise("LADDER_ENDED"));
        TryCheckForKickOutTimer();
    } else {
        screen.SetLadderCountdownText(LadderCountdownText(ladder, Game::ServerTime()));
    }
}

/// Whoever picked a hand or set their cards when it ended is led here, too. Once the screen is being left,
/// HasTransitionedIn is false, so this is told only once.
void DungeonLadderMatchScreenController::TryCheckForKickOutTimer() {
    // Prizes that are still pending and moments that allow no popup hold the message back. Nothing
    // is remembered about that, since the next OnUpdate simply tries again.
    if (m_dungeonLadderMatchScreen->HasTransitionedIn() && !m_ladderManager->HasPendingPrizes() &&
        m_interruptions->MayInterrupt(Interruption::Popup)) {
        m_screenManager->ShowMessage(Localisation::Localise("LADDER_HAS_ENDED"),
                                     WhileAlive(this, [this] { m_screenManager->SwitchBack(); }));
    }
}

// ---- Choosing a rung

void DungeonLadderMatchScreenController::TrySetHighlightedGridEntry(int round) {
    // The index must be set first, because the tiles and the play button both read it.
    m_highlightedRoundIndex = round;
    TellGridEntries();
    SetScreenPlayButton();
}

// The tile to scroll to is derived from the highlighted index, so the grid may look for it only
// after the index has changed.
void DungeonLadderMatchScreenController::OnQuickScrollerJump(int round) {
    TrySetHighlightedGridEntry(round);
    m_dungeonLadderMatchScreen->SetGridDetectChanges();
}

// The mode is stored before the tiles are told, as they ask for it. The play button is left alone,
// because no reason in PlayButtonFlag depends on the mode.
void DungeonLadderMatchScreenController::SetGridEntryViewModes(LadderViewMode mode) {
    m_ladderViewMode = mode;
    m_dungeonLadderMatchScreen->SetButtonStatus(mode);
    TellGridEntries();
}

void DungeonLadderMatchScreenController::TellGridEntries() const {
    for (const TileController<Tile>& entry : m_prizeGridEntries) {
        // The cast isn't checked at run time. It holds because ConstructPrizeGridEntries puts
        // nothing but this type into the list.
        static_cast<DungeonLadderMatchPrizeGridEntryController&>(*entry).FollowScreen();
    }
}

// The first reason that applies wins, so the order matters: a rung that is out of reach says so
// even if cards are missing as well. With 3 opponents beaten, index 3 is the next rung and passes
// the first test, while index 4 requires the previous round.
auto DungeonLadderMatchScreenController::PlayButtonFlag() const -> UniversalPlayButtonFlag {
    using enum UniversalPlayButtonFlag;
    const LadderGL& ladder = *m_ladderGL;
    int round = m_highlightedRoundIndex;
    return round > ladder.m_playerData.m_numOpponentsBeaten         ? RequiresPreviousRound
           : LadderUtils::IsLadderRoundFullyClaimed(ladder, round)  ? AllPrizesClaimed
           : !ladder.CanPayFor(round, m_ladderManager->Inventory()) ? MissingInventory
           : !ladder.IsUnlocked()                                   ? MissingRequirements
                                                                    : None;
}

void DungeonLadderMatchScreenController::SetScreenPlayButton() const {
    using enum UniversalPlayButtonFlag;
    UIDungeonUniversalPlayButton& button = m_dungeonLadderMatchScreen->PlayButton();
    // Players count rungs from 1, so index 0 is shown as 1.
    int number = m_highlightedRoundIndex + 1;
    std::string round = Localisation::LocaliseFormat("LADDER_RUNG_CAPS", number);
    UniversalPlayButtonFlag flag = PlayButtonFlag();
    if (flag == None) {
        button.SetSingleText(Localisation::LocaliseFormat("LADDER_PLAY_RUNG_CAPS", number));
    } else if (flag == RequiresPreviousRound) {
        button.SetDoubleLineErrorText(round, Localisation::Localise("LADDER_PREVIOUS_UNFINISHED"));
    } else if (flag == AllPrizesClaimed) {
        button.SetDoubleLineCompleteText(round, Localisation::Localise("LADDER_CLAIMED_LOWERCASE"));
    } else if (flag == MissingInventory && !FeatureSetManager::ChallengeLocks()) {
        button.SetDoubleLineErrorText(round, Localisation::Localise("LADDER_MISSING_ITEMS"));
    } else {
        button.SetSingleLineErrorText(Localisation::Localise("LADDER_MISSING_REQUIREMENTS"));
    }
}

void DungeonLadderMatchScreenController::OnPlayHighlightedRoundClicked() {
    using enum UniversalPlayButtonFlag;
    // The popup comes before the plain messages, because it explains missing items in more detail.
    // They reach the message below only while ChallengeLocks is off.
    if (TryFireChallengeRequirementsPopup()) {
        return;
    }
    UniversalPlayButtonFlag flag = PlayButtonFlag();
    const char* whyNot = flag == AllPrizesClaimed        ? "LADDER_ALL_PRIZES_CLAIMED_POPUP"
                         : flag == RequiresPreviousRound ? "LADDER_PREVIOUS_UNFINISHED_POPUP"
                         : flag == MissingInventory      ? "INVENTORY_MISSING_ITEMS"
                                                         : nullptr;
    if (whyNot) {
        m_screenManager->ShowMessage(Localisation::Localise(whyNot));
    } else {
        m_ladderController->PickHandForRound(m_highlightedRoundIndex);
    }
}

// True means that the popup has been opened and the caller must stop there. A rung that is out of
// reach or fully claimed gives false even on a locked ladder, as the popup would not explain that.
bool DungeonLadderMatchScreenController::TryFireChallengeRequirementsPopup() {
    using enum UniversalPlayButtonFlag;
    UniversalPlayButtonFlag flag = PlayButtonFlag();
    if (!FeatureSetManager::ChallengeLocks() || (flag != MissingInventory && flag != MissingRequirements)) {
        return false;
    }
    Route(AnalyticsEventCode::Generic_Event,
          LadderRequirementAnalytic::RequirementPopup(m_ladderGL->m_ladderData.AnalyticsName(),
                                                      m_highlightedRoundIndex + 1));
    // The jump is bound to the lifetime of the ladder controller and not to this object, since it
    // leads to another ladder.
    m_screenManager->Open<UILadderRequirementsPopup>(std::make_shared<UILadderRequirementsPopupController>(
        m_ladderGL, m_highlightedRoundIndex, WhileAlive(m_ladderController.Get(), &LadderController::TryJumpToLadder)));
    return true;
}

// ---- The pack on offer

std::shared_ptr<CardPackData> DungeonLadderMatchScreenController::UpsellPack() const {
    // If this gives null, SetCardPackData hides the offer.
    return Game::CardPackList()->GetCardPackByGuid(m_ladderGL->m_ladderData.m_ladderPackId);
}

void DungeonLadderMatchScreenController::ProcessOnUpsellOfferButtonClicked() {
    constexpr const char* kSource = "LadderUpsell";
    // The updated store gets the offer as an event, while the older one opens its popup directly.
    // Both receive the same source name.
    if (FeatureSetManager::UpdatedStore()) {
        auto item = std::make_shared<StoreSingleItem>(UpsellPack(), nullptr, kSource);
        item->CanTryRebuy = true;
        Route(GameEventCode::Store_RequestOfferOrUpsellPopup, item);
    } else {
        CardPackPopupPurchaseControllerFactory::OpenSale(UpsellPack(), nullptr, kSource);
    }
}

// ---- More attempts

void DungeonLadderMatchScreenController::OpenAttemptsRebuyPopup() {
    // This object is also the popup's controller, so the popup's refresh, updates and clicks
    // arrive in the methods below.
    m_screenManager->Open<UIChallengeAttemptsBuyConfirmationPopup>(this);
}

void DungeonLadderMatchScreenController::OnRefreshContent(Popup& popup) {
    const CurrencyAmount& price = LadderAttempts::kAttemptsRebuyCost;
    popup.SetGoldPriceBuyText(Localisation::LocaliseFormat("EVENT_TICKET_PURCHASE_CONFIRMATION_BUY_BUTTON",
                                                           m_ladderGL->m_ladderData.m_maxAttempts, price.Symbol(),
                                                           price.quantity));
    // The countdown is filled here as well, so that it is there before the first update of the
    // popup.
    UpdateCallback(popup);
}

void DungeonLadderMatchScreenController::UpdateCallback(Popup& popup) {
    popup.SetNextOneLabelText(GetTimeToRefreshString());
}

void DungeonLadderMatchScreenController::OnBuyButtonClicked(Popup& popup) {
    // If the player can't afford the attempts, the popup stays open and neither the order nor the
    // analytics are sent.
    if (ProductsUtils::CanAffordOrShowStore(*m_screenManager, *m_currencyService, LadderAttempts::kAttemptsRebuyCost)) {
        Route(UIEventCode::Challenges_BuyAttempts, m_ladderGL->Id());
        popup.ClosePopup();
        LadderAnalyticHelper::SendAttemptsPurchaseAnalytic(*m_analyticsService, *m_ladderGL,
                                                           LadderAttempts::kAttemptsRebuyCost.quantity);
    }
}

// ---- The boss

void DungeonLadderMatchScreenController::Greet() {
    const LadderData& ladder = m_ladderGL->m_ladderData;
    // A locked ladder goes on to the boss if the popup doesn't apply, for example because
    // ChallengeLocks is off.
    if (!m_ladderGL->IsUnlocked() && TryFireChallengeRequirementsPopup()) {
        return;
    }
    // The exchange stands last, so the flag is only used up when all other conditions hold. The
    // first such call finds false and yields true; a later one finds true and yields false. The
    // farewell works the same way.
    bool hasIntro = !m_ladderGL->m_playerData.HasPlayedBefore() && ladder.RequiresIntroDialogue() &&
                    !std::exchange(m_hasShownIntroDialogue, true);
    bool hasOutro = HasEarnedFarewell(*m_ladderGL) && ladder.RequiresOutroDialogue() &&
                    !std::exchange(m_hasShownOutroDialogue, true);
    if (FeatureSetManager::ChallengeDialogue() && (hasIntro || hasOutro)) {
        m_screenManager->Open<UILadderBossPopup>(this);
    }
}

void DungeonLadderMatchScreenController::RefreshUI(UILadderBossPopup& popup) {
    const LadderData& ladder = m_ladderGL->m_ladderData;
    popup.SetCharacterImage(ladder.m_bossImageName);
    popup.SetBossName(BossName());
    // The popup isn't told which dialogue it was opened for. The intro requires that the player
    // hasn't played before, so the same test finds the right quote.
    popup.SetBossQuoteText(m_ladderGL->m_playerData.HasPlayedBefore() ? ladder.m_bossEndQuote
                                                                      : ladder.m_bossStartQuote);
}

/// A picture like "FTUE_06_Finland" belongs to the sixth boss of the campaign. All other pictures show the fixer.
std::string DungeonLadderMatchScreenController::BossName() const {
    constexpr size_t kNumberAt = 5;
    const std::string& picture = m_ladderGL->m_ladderData.m_bossImageName;
    // Takes the two characters from position 5: "FTUE_06_Finland" gives "06" and so 6. A name of
    // five characters or fewer, or one without a number there, gives 0, which asks for no boss.
    int index = picture.size() > kNumberAt ? Parse<int32_t>(picture.substr(kNumberAt, 2)).value_or(0) : 0;
    std::string name = index > 0 ? m_bossDataProvider->GetBossFullNameByIndex(index) : "";
    // An index that the provider has no name for also ends up with the fixer.
    return name.empty() ? Localisation::Localise("FULLNAME_FIXER") : name;
}

}  // namespace gridlane
