/*
 * Lets the player claim prizes from a board, one pick at a time, and leaves when no pick is left.
 * OnRefreshContent chooses the controller, which supplies the board, and then settles
 * m_numPicksToMake. Each claimed entry starts PresentPrize, which waits for its popups before
 * UpdateCardAward takes one pick off. FinishCardAward then offers an advert or goes straight to
 * SwitchToPrevScreen, where the controller decides what follows. Between visits the count is -1
 * and there is no controller.
 */
#include "features/match_flow/screens/ui_card_award_screen.h"

#include <ranges>

#include "cards/card_record.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/currency_type.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/race_view/track_camera_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/while_alive.h"
#include "features/accounts/social/corvex_social.h"
#include "features/ads/rewards/rewarded_ad_manager.h"
#include "features/ads/screens/ui_rewarded_ad_popups.h"
#include "features/card_care/awards/card_award_popup_controller.h"
#include "features/home/popups/level_up_popup.h"
#include "features/store/products_utils.h"
#include "match/campaign/location_list.h"
#include "match/prizes/match_prize_record.h"
#include "platform/assets/coroutine_delegate.h"
#include "platform/languages/localisation.h"
#include "player/progress/player_match_prizes.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UICardAwardScreen)

namespace {

/// Finds out whether the player has won every prize of the campaign. It checks one location each frame, from the last
/// one back, because there most players still have prizes left.
Routine CheckForPrizeClear() {
    for (const LocationData& location : Game::AllLocationsList()->Locations() | std::views::reverse) {
        for (const GUID& match : location.m_matchGuids | std::views::reverse) {
            auto board = Game::Find<IPlayerPrizeService>()->GetCampaignMatchPrizeRecord(match);
            // A match without a record counts as not cleared.
            if (!board || !board->AllPrizesClaimed()) {
                co_return;
            }
        }
        AWAIT(NextFrame);
    }
    CorvexSocial::Get()->ReportAchievement("CLEAR_CAMPAIGN_PRIZES", 100);
}

/// The names of the makers of the first `count` cars, each in the colour of its car's rarity.
std::string MakersOf(const CardDataList& cars, size_t count) {
    // Cars beyond `count` are replaced by three dots: with three cars and a count of 2 the text
    // reads like "A, B...". Tier 1 is written in white instead of a rarity colour.
    std::string text;
    for (const CardData* car : cars | std::views::take(count)) {
        std::string_view colour = car->Tier() == 1 ? "FFFFFFFF" : CardTierData::TierToRarityHexColor(car->Tier());
        text += Format(text.empty() ? "<color=#{0}>{1}</color>" : ", <color=#{0}>{1}</color>", std::string(colour),
                       car->ManufacturerDisplayName());
    }
    return count < cars.size() ? text + "..." : text;
}

}  // namespace

void UICardAwardScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    m_isSwitchingToPreviousScreen = false;
    auto* leftOver = parameter.As<MatchPrizeRecord>();
    m_outstandingPrizePicks = leftOver != nullptr;
    if (leftOver) {
        // Set before CalculateNumPrizePicksFromMatchScore runs, which leaves any count other than
        // -1 as it is.
        m_numPicksToMake = leftOver->GetNumOutstandingPrizePicks();
    }
    m_controller = ControllerOf<IUICardAwardScreenController>(parameter);
    m_controller->RefreshUI(*this);
    CalculateNumPrizePicksFromMatchScore();
    UpdateStars();
    UpdateLabels();
}

void UICardAwardScreen::ShowBars() const {
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::TopBar_ShowBackButton, false);
    // Stays off until the second match of the tutorial is completed; OnHasTransitionedOut switches
    // it on again for the other screens.
    Route(UIEventCode::TopBar_EnableCurrencyButton, m_tutorialManager->IsStoryCompleted(TutorialStory::SecondMatch));
    Route(UIEventCode::BottomBar_Hide);
    Route(UIEventCode::BackgroundVFX_Play);
    Route(UIEventCode::TrackCamera_SetMode, TrackCameraMode::UIBackground);
}

void UICardAwardScreen::OnPopupClosed() {
    Route(UIEventCode::TopBar_ShowBackButton, false);
}

void UICardAwardScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    // A level change noted in an earlier visit must not open a popup in this one.
    m_showLevelUpPopup = false;
    Listen({UIEventCode::PrizeEntry_Claimed}, &UICardAwardScreen::OnPrizeEntryClaimed);
    Listen({GameEventCode::PlayerLevel_LevelChanged}, &UICardAwardScreen::OnPlayerLevelChanged);
    Listen({UIEventCode::Popup_Closed}, &UICardAwardScreen::OnPopupClosed);
    Listen({GameEventCode::RewardedAd_FlowCompleted}, &UICardAwardScreen::SwitchToPrevScreen);
}

void UICardAwardScreen::OnHasTransitionedIn() {
    ScreenBase::OnHasTransitionedIn();
    // There may be nothing to pick from the start, or no board, which leaves the count at -1. Then
    // no claim would ever come to end the visit.
    if (m_numPicksToMake <= 0) {
        FinishCardAward();
    }
}

void UICardAwardScreen::OnWillTransitionOut() {
    ScreenBase::OnWillTransitionOut();
    StopAllRoutines();
    // Read here because OnHasTransitionedOut drops the controller. A visit that ended through
    // SwitchToPrevScreen is finished and keeps no board.
    m_unfinishedBoard = m_isSwitchingToPreviousScreen ? nullptr : m_controller->GetMatchPrizeRecord();
}

void UICardAwardScreen::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    // Makes the next visit work out its picks afresh.
    m_numPicksToMake = -1;
    m_controller = nullptr;
    Route(UIEventCode::TopBar_EnableCurrencyButton, true);
}

void UICardAwardScreen::CalculateNumPrizePicksFromMatchScore() {
    std::shared_ptr<MatchPrizeRecord> board = m_controller->GetMatchPrizeRecord();
    // The count is already set when the picks are left over or the content is refreshed within the
    // same visit. Without a board it stays -1.
    if (m_numPicksToMake != -1 || !board) {
        return;
    }
    // The same board as in the interrupted visit: counting from the score again would hand back
    // picks that have already been used.
    if (board == m_unfinishedBoard) {
        m_numPicksToMake = board->GetNumOutstandingPrizePicks();
        return;
    }
    int unclaimed = m_controller->GetNumberOfPrizesUnclaimed();
    int earned =
        Game::Find<PlayerMatchPrizes>()->DebugEnoughPicksToClearBoard ? unclaimed : m_controller->GetNumberOfPicks();
    // There can't be more picks than prizes: with 3 earned and 2 unclaimed the player gets 2.
    m_numPicksToMake = std::min(earned, unclaimed);
    board->SetPicksAvailable(m_numPicksToMake);
}

// ---- What it shows

void UICardAwardScreen::UpdateStars() {
    // The count can be -1, or picks left over may exceed the stars of one match, so it is held to
    // the range of star states. The label below has no upper limit and tells the real number.
    m_starsController->Play(Format("Stars{0}", std::clamp(m_numPicksToMake, 0, PlayerMatchState::kNumStarsPerMatch)));
    m_pickCountLabel->SetText(m_numPicksToMake == 1
                                  ? Localisation::Localise("PICK_ONE_CARD")
                                  : Localisation::LocaliseFormat("PICK_MULTIPLE_CARDS", std::max(m_numPicksToMake, 0)));
}

void UICardAwardScreen::UpdatePrizes(const MatchPrizeRecord& board) {
    for (const PrizeData& prize : m_prizes) {
        auto left = static_cast<int>(std::ranges::count_if(board.PrizeEntries(), [&prize](const auto& entry) {
            return entry->m_prizeType == prize.m_prizeType && !entry->m_isClaimed;
        }));
        UIUtils::SetText(prize.m_countLabel, Localisation::LocaliseFormat(left == 0   ? "PRIZE_BOARD_NO_CARD"
                                                                          : left == 1 ? "PRIZE_BOARD_ONE_CARD"
                                                                                      : "PRIZE_BOARD_CARDS",
                                                                          left));
        if (prize.m_prizeController) {
            prize.m_prizeController->Play(board.HasUnclaimedPrizesOfType(prize.m_prizeType) ? "PrizeAvailable"
                                                                                            : "PrizeNotAvailable");
        }
    }
}

void UICardAwardScreen::UpdateLabels() {
    UIUtils::SetGameObjectActive(m_refreshPrizeBoardButton, false);
    if (std::shared_ptr<MatchPrizeRecord> board = m_controller->GetMatchPrizeRecord()) {
        UpdatePrizes(*board);
        StartRoutine(DelayedSetTopPrizeLabel(board->GetHighestTierUnclaimedManufacturerCards()));
    }
}

Routine UICardAwardScreen::DelayedSetTopPrizeLabel(CardDataList cars) {
    // Cleared first, so that no old names show until the new ones have been measured.
    m_topPrizeLabel->SetText("");
    m_topPrizeLabel->Owner().SetActive(!cars.empty());  // with its title
    AWAIT(EndOfFrame);                                  // by then the label has its size
    size_t count = cars.size();
    // Tries all the names, then one fewer each time until the text fits the label's height. Three
    // cars are tried as 3, 2 and 1; a single name stays even if it is too tall. With no cars the
    // loop runs once with an empty text, and the count that wraps round afterwards isn't used.
    do {
        m_topPrizeLabel->SetText(MakersOf(cars, count));
    } while (count-- > 1 && m_topPrizeLabel->PreferredHeight() > m_topPrizeLabel->GetRectTransform().Size().y);
}

/// A card that has been turned counts only when its award is closed, and after the last there is nothing to pick.
void UICardAwardScreen::HideCounts() {
    m_pickCountLabel->SetText("");
    for (const PrizeData& prize : m_prizes) {
        UIUtils::SetText(prize.m_countLabel, "");
    }
}

void UICardAwardScreen::OnRefreshPrizeBoardClicked() {
    ProductsUtils::ShowCurrencyStorePopup(*m_screenManager, {CurrencyType::Cash});
}

// ---- One pick

void UICardAwardScreen::OnPrizeEntryClaimed(const PrizeEntryClaimedData& data) {
    StartRoutine(PresentPrize(data.entry));
}

// Its own shared pointer keeps the entry alive while the popups are open.
Routine UICardAwardScreen::PresentPrize(std::shared_ptr<PrizeEntryRecord> entry) {
    HideCounts();
    Param prize = std::make_shared<CardAwardPopupController>(*m_wishlistService, *entry);
    // Switched off before the wait, so that the player can't turn a second card while this one is
    // turning.
    Route(UIEventCode::Screen_EnableInput, false);
    AWAIT(Seconds(m_cardTurnTime));
    AWAIT(ShowPopup(TemplateNameOf<UICardAwardPopup>(), prize));
    // Looked at only after the award popup has closed, so a level reached in the meantime is
    // included. Reading it also clears it, so several changes during one pick open one popup.
    if (std::exchange(m_showLevelUpPopup, false)) {
        Route(UIEventCode::Screen_EnableInput, false);
        AWAIT(Seconds(m_levelUpPopupWaitForVFXToFinishDelay));
        AWAIT(ShowPopup(TemplateNameOf<UILevelUpPopup>(), {}));
    }
    Route(UIEventCode::PrizeAwardPopupsClosed);
    UpdateCardAward();
}

Routine UICardAwardScreen::ShowPopup(std::string name, Param parameter) {
    // Shared with the callback, because leaving the screen stops this routine while the popup may
    // still call back. A reference to a local variable would then point to nothing.
    auto isClosed = std::make_shared<bool>(false);
    m_screenManager->OpenPopup(name, parameter, nullptr, [isClosed] { *isClosed = true; });
    AWAIT(Until([isClosed] { return *isClosed; }));
}

void UICardAwardScreen::UpdateCardAward() {
    // The pick is spent only now, after the popups, and the stars and labels below are redrawn
    // from the new count.
    --m_numPicksToMake;
    UpdateStars();
    UpdateLabels();
    std::shared_ptr<MatchPrizeRecord> board = m_controller->GetMatchPrizeRecord();
    bool isCleared = board && board->AllPrizesClaimed();
    if (isCleared) {
        Game::CoroutineDelegate()->StartRoutine(CheckForPrizeClear());  // it outlives the screen
    }
    // A cleared board ends the visit even if picks remain, and so does a board that is no longer
    // there.
    if (m_numPicksToMake <= 0 || isCleared || !board) {
        HideCounts();
        FinishCardAward();
    }
}

// ---- Leaving

void UICardAwardScreen::FinishCardAward() {
    Ref<RewardedAdManager> ads = Game::RewardedAdManager();
    // With no advert to offer, the screen leaves at once. Otherwise it stays until the popup calls
    // back.
    if (!ads || !ads->CanViewRewardedAd()) {
        SwitchToPrevScreen();
        return;
    }
    m_screenManager->Open<UIRewardedAdPopup>(ads->AvailableCarForRewardedAdUpgrade(false), nullptr,
                                             WhileAlive(this, &UICardAwardScreen::SwitchToPrevScreen));
}

// Can be reached more than once in a visit: from FinishCardAward, from the advert popup's callback
// and from RewardedAd_FlowCompleted. The flag lets only the first call through. It is set before
// the controller acts, so OnWillTransitionOut already knows that this visit is finished.
void UICardAwardScreen::SwitchToPrevScreen() {
    // The player may have left before the advert's popup is closed.
    if (m_controller && !std::exchange(m_isSwitchingToPreviousScreen, true)) {
        m_controller->OnSwitchToPrevScreen(*this);
    }
}

void UICardAwardScreen::EnterEventMode(const GUID& event) const {
    // The event has to be stored first, as the same object is what the request carries.
    m_eventGameModeEnum->CurrentMatchGUID = event;
    Route(GameEventCode::GameMode_RequestEnterGameMode, m_eventGameModeEnum);
}

}  // namespace gridlane
