#include "features/match_flow/screens/ui_card_award_screen.h"

#include <ranges>

#include "cards/card_record.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/ads/i_rewarded_ad_offers.h"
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
#include "features/card_care/awards/card_award_popup_controller.h"
#include "features/match_flow/prizes/ui_prize_board.h"
#include "features/match_flow/way_out.h"
#include "features/store/products_utils.h"
#include "foundation/log/debug_utils.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/engine/match_resolver.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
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
    m_controller = parameter.As<IUICardAwardScreenController>();
    if (m_controller) {
        m_controller->RefreshUI(*this);
    } else {
        auto* leftOver = parameter.As<MatchPrizeRecord>();
        m_outstandingPrizePicks = leftOver != nullptr;
        if (leftOver) {
            m_numPicksToMake = leftOver->GetNumOutstandingPrizePicks();
        }
        ShowSelectionName();
        ShowBars();
    }
    CalculateNumPrizePicksFromMatchScore();
    UpdateStars();
    UpdateLabels();
}

void UICardAwardScreen::ShowBars() const {
    Route(UIEventCode::TopBar_Show);
    Route(UIEventCode::TopBar_ShowBackButton, false);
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
    m_showLevelUpPopup = false;
    Listen({UIEventCode::PrizeEntry_Claimed}, &UICardAwardScreen::OnPrizeEntryClaimed);
    Listen({GameEventCode::PlayerLevel_LevelChanged}, &UICardAwardScreen::OnPlayerLevelChanged);
    Listen({UIEventCode::Popup_Closed}, &UICardAwardScreen::OnPopupClosed);
    Listen({GameEventCode::RewardedAd_FlowCompleted}, &UICardAwardScreen::SwitchToPrevScreen);
}

void UICardAwardScreen::OnHasTransitionedIn() {
    ScreenBase::OnHasTransitionedIn();
    if (m_numPicksToMake <= 0) {
        FinishCardAward();
    }
}

void UICardAwardScreen::OnWillTransitionOut() {
    ScreenBase::OnWillTransitionOut();
    StopAllRoutines();
    m_unfinishedBoard = m_isSwitchingToPreviousScreen ? nullptr : GetMatchPrizeRecord();
}

void UICardAwardScreen::OnHasTransitionedOut() {
    ScreenBase::OnHasTransitionedOut();
    m_numPicksToMake = -1;
    m_controller = nullptr;
    Route(UIEventCode::TopBar_EnableCurrencyButton, true);
}

std::shared_ptr<MatchPrizeRecord> UICardAwardScreen::GetMatchPrizeRecord() const {
    return m_controller ? m_controller->GetMatchPrizeRecord() : UIPrizeBoard::SelectedBoard(*m_matchEngine);
}

void UICardAwardScreen::CalculateNumPrizePicksFromMatchScore() {
    std::shared_ptr<MatchPrizeRecord> board = GetMatchPrizeRecord();
    if (m_numPicksToMake != -1 || !board) {
        return;
    }
    if (board == m_unfinishedBoard) {
        m_numPicksToMake = board->GetNumOutstandingPrizePicks();
        return;
    }
    int unclaimed = m_controller ? m_controller->GetNumberOfPrizesUnclaimed() : board->GetNumPrizesUnclaimed();
    int earned = Game::Find<PlayerMatchPrizes>()->DebugEnoughPicksToClearBoard ? unclaimed
                 : m_controller                                                ? m_controller->GetNumberOfPicks()
                                : board->GetStarAwardForScore(m_matchEngine->CurrentMatchResolver()->PlayerLead());
    m_numPicksToMake = std::min(earned, unclaimed);
    board->SetPicksAvailable(m_numPicksToMake);
}

// ---- What it shows

void UICardAwardScreen::ShowSelectionName() {
    const auto* match = m_matchEngine->SelectedMatch().As<const MatchData>();
    if (const LocationData* location = m_matchEngine->SelectedLocation(); match && location) {
        SetMatchLabelText(Format("{0} {1}", location->Name(), location->IndexOfMatch(match->Guid()) + 1));
    } else if (std::shared_ptr<EventGL> event = m_matchEngine->SelectedEvent()) {
        SetMatchLabelText(event->m_eventData.m_name);
    } else if (std::shared_ptr<LadderGL> ladder = m_matchEngine->SelectedLadder()) {
        SetMatchLabelText(ladder->m_ladderData.m_name);
    }
}

void UICardAwardScreen::UpdateStars() {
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
    if (std::shared_ptr<MatchPrizeRecord> board = GetMatchPrizeRecord()) {
        UpdatePrizes(*board);
        StartRoutine(DelayedSetTopPrizeLabel(board->GetHighestTierUnclaimedManufacturerCards()));
    }
}

Routine UICardAwardScreen::DelayedSetTopPrizeLabel(CardDataList cars) {
    m_topPrizeLabel->SetText("");
    AWAIT(EndOfFrame);  // by then the label has its size
    size_t count = cars.size();
    do {
        m_topPrizeLabel->SetText(MakersOf(cars, count));
    } while (count-- > 1 && m_topPrizeLabel->PreferredHeight() > m_topPrizeLabel->GetRectTransform().Size().y);
}

void UICardAwardScreen::OnRefreshPrizeBoardClicked() {
    ProductsUtils::ShowCurrencyStorePopup(*m_screenManager, {CurrencyType::Cash});
}

// ---- One pick

void UICardAwardScreen::OnPrizeEntryClaimed(const Param& claimed) {
    if (const auto* data = claimed.As<PrizeEntryClaimedData>()) {
        StartRoutine(PresentPrize(data->entry));
    } else {
        DebugUtils::LogError(this,
                             "UICardAwardScreen.OnPrizeEntryClaimed expected to receive a two object[] containing a "
                             "MatchPrizeRecord.PrizeEntryRecord and a match GUID!");
    }
}

Routine UICardAwardScreen::PresentPrize(std::shared_ptr<PrizeEntryRecord> entry) {
    Param prize = std::make_shared<CardAwardPopupController>(*m_wishlistService, *entry);
    Route(UIEventCode::Screen_EnableInput, false);
    AWAIT(Seconds(m_cardTurnTime));
    AWAIT(ShowPopup("CardAwardPopup", prize));
    if (std::exchange(m_showLevelUpPopup, false)) {
        Route(UIEventCode::Screen_EnableInput, false);
        AWAIT(Seconds(m_levelUpPopupWaitForVFXToFinishDelay));
        AWAIT(ShowPopup("LevelUpPopup", {}));
    }
    Route(UIEventCode::PrizeAwardPopupsClosed);
    UpdateCardAward();
}

Routine UICardAwardScreen::ShowPopup(std::string name, Param parameter) {
    auto isClosed = std::make_shared<bool>(false);
    m_screenManager->OpenPopup(name, parameter, nullptr, [isClosed] { *isClosed = true; });
    AWAIT(Until([isClosed] { return *isClosed; }));
}

void UICardAwardScreen::UpdateCardAward() {
    --m_numPicksToMake;
    UpdateStars();
    UpdateLabels();
    std::shared_ptr<MatchPrizeRecord> board = GetMatchPrizeRecord();
    bool isCleared = board && board->AllPrizesClaimed();
    if (isCleared) {
        Game::CoroutineDelegate()->StartRoutine(CheckForPrizeClear());  // it outlives the screen
    }
    if (m_numPicksToMake <= 0 || isCleared || !board) {
        FinishCardAward();
    }
}

// ---- Leaving

void UICardAwardScreen::FinishCardAward() {
    Ref<IRewardedAdOffers> ads = Game::Find<IRewardedAdOffers>();
    if (!ads || !ads->CanViewRewardedAd()) {
        SwitchToPrevScreen();
        return;
    }
    m_screenManager->OpenPopup("RewardedAdPopup", ads->AvailableCarForRewardedAdUpgrade(false), nullptr,
                               WhileAlive(this, &UICardAwardScreen::SwitchToPrevScreen));
}

void UICardAwardScreen::SwitchToPrevScreen() {
    if (std::exchange(m_isSwitchingToPreviousScreen, true)) {
        return;
    }
    if (m_controller) {
        m_controller->OnSwitchToPrevScreen(*this);
    } else {
        ShowScreenOfSelection();
    }
}

void UICardAwardScreen::ShowScreenOfSelection() {
    IScreenManager& screens = *m_screenManager;
    std::shared_ptr<EventGL> event = m_matchEngine->SelectedEvent();
    if (Game::Find<ISinglePlayerMatchHistoryService>()->RecentUnlockedLocation()) {
        ShowScreenOrHome(screens, "PickLocationScreen", m_matchEngine->SelectedLocation());
    } else if (Ref<const ISinglePlayerMatchData> match = m_matchEngine->SelectedMatch()) {
        ShowScreenOrHome(screens, "PickMatchScreen", m_outstandingPrizePicks ? Param() : Param(match));
    } else if (m_matchEngine->SelectedLadder()) {
        ShowScreenOrHome(screens, "DungeonLadderMatchScreen");
    } else if (event && Game::ServerTime() <= event->m_eventData.m_endDateTime) {
        m_eventGameModeEnum->CurrentMatchGUID = event->m_eventData.m_eventId;
        Route(GameEventCode::GameMode_RequestEnterGameMode, m_eventGameModeEnum);
    } else if (event) {
        ShowScreenOrHome(screens, "PickEventMatchScreen", event);
    } else {
        LeaveBrokenMatch(screens);
    }
}

}  // namespace gridlane
