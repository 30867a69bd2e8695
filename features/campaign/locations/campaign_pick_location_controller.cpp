/*
 * Decides how one location's tile looks: locked or open, which stars it counts, and which prize
 * cars it shows. The constructor tries to choose the cars from the prize boards; RefreshUI tries
 * again while the list is empty, and otherwise only brings the claimed marks up to date. RefreshUI
 * draws a newly unlocked location as locked, and OnHasTransitionedIn then plays the unlocking and
 * clears the mark, so it has to follow the refresh. A tap only routes the location as an event.
 */
#include "features/campaign/locations/campaign_pick_location_controller.h"

#include <algorithm>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/player/i_player_prize_service.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/prizes/match_prize_record.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/haptics.h"

namespace gridlane {

namespace {

// A prize whose claim is still under way counts too, so the tick needn't wait for the claim to
// finish.
bool IsTaken(const std::shared_ptr<MatchPrizeRecord::PrizeEntryRecord>& prize) {
    return prize->m_isClaimed || prize->m_isBeingClaimed;
}

}  // namespace

CampaignPickLocationController::CampaignPickLocationController(const gridlane::LocationData& location,
                                                               ISinglePlayerMatchHistoryService& history,
                                                               IPlayerPrizeService& prizes, IFtueManager& lessons)
    : m_locationData(location),
      m_singlePlayerMatchHistoryService(history),
      m_playerPrizeService(prizes),
      m_ftueManager(lessons) {
    TryGeneratePrizePreviewData();
}

// ---- The tile

bool CampaignPickLocationController::IsFtueLocked() const {
    return FeatureSetManager::NewFTUE() && m_ftueManager->IsCampaignLocationLocked(m_locationData);
}

bool CampaignPickLocationController::IsJustUnlocked() const {
    return m_singlePlayerMatchHistoryService->GetLocationState(m_locationData) &&
           m_singlePlayerMatchHistoryService->RecentUnlockedLocation() == &m_locationData;
}

bool CampaignPickLocationController::IsUnlocked() {
    // The car list stands for known prize boards here: it stays empty until
    // TryGeneratePrizePreviewData succeeds, and RefreshUI empties it under a lesson's lock.
    return !IsFtueLocked() && (!m_prizeCarsList.empty() || IsJustUnlocked());
}

void CampaignPickLocationController::RefreshUI(UILocation& tile) {
    bool isFtueLocked = IsFtueLocked();
    if (isFtueLocked) {
        // Once the lesson's lock is lifted, the empty list makes the next refresh choose the cars
        // afresh.
        m_prizeCarsList.clear();
    } else if (m_prizeCarsList.empty()) {
        TryGeneratePrizePreviewData();
    } else {
        ValidatePrizePreviewData();
    }
    tile.SetPrizeCarPreviews(m_prizeCarsList);
    tile.SetEnabledAnimator(true);
    tile.SetNameLabelText(m_locationData.Name());
    tile.SetRegionLabelText(m_locationData.Region());

    bool isReached = m_singlePlayerMatchHistoryService->GetLocationState(m_locationData) != nullptr;
    bool looksLocked = !isReached || isFtueLocked || IsJustUnlocked();
    tile.SetLocationImage(isReached && !isFtueLocked ? m_locationData.GetLocationImagePath() : "");
    // A newly unlocked location gets both pictures, this one and the open one above, so the open
    // picture is already in place when the unlocking plays.
    tile.SetLocationLockedImage(looksLocked ? m_locationData.GetLocationLockedImagePath() : "");
    tile.SetFtueLocked(isReached && isFtueLocked);
    if (looksLocked) {
        tile.PlayAnimationLocked();
        tile.SetButtonInteractable(false);
        if (isReached && m_locationData.m_starsToUnlock == 0) {  // only a lesson locks it, and "0/0" tells nothing
            ShowOwnStars(tile);
        } else {
            // With 12 stars won in all and 30 needed, the tile reads 12 and 30.
            tile.SetStarsNumeratorText(m_singlePlayerMatchHistoryService->GetTotalNumLocationStarsWon());
            tile.SetStarsDenominatorText(m_locationData.m_starsToUnlock);
            tile.ShowStarsNeededSign(true);
        }
    } else {
        tile.PlayAnimationCurrentlySelected();
        ShowAsOpen(tile);
    }
}

void CampaignPickLocationController::OnHasTransitionedIn(UILocation& tile) {
    // If a lesson still locks the location, the mark is left alone, so the unlocking can play on a
    // later visit.
    if (IsJustUnlocked() &&
        !(m_ftueManager->IsUsingNewFtue() && m_ftueManager->IsCampaignLocationLocked(m_locationData))) {
        tile.SetEnabledAnimator(true);
        tile.PlayAnimationUnlocked();
        ShowAsOpen(tile);
        // Without this, the next RefreshUI would draw the location as locked again.
        m_singlePlayerMatchHistoryService->ResetRecentUnlockedLocation();
    }
}

void CampaignPickLocationController::ShowAsOpen(UILocation& tile) const {
    tile.SetButtonInteractable(true);
    ShowOwnStars(tile);
}

void CampaignPickLocationController::ShowOwnStars(UILocation& tile) const {
    // The state must exist: RefreshUI comes here only for a reached location, and IsJustUnlocked
    // has tested it for OnHasTransitionedIn.
    tile.SetStarsNumeratorText(m_singlePlayerMatchHistoryService->GetLocationState(m_locationData)->Stars());
    tile.SetStarsDenominatorText(PlayerMatchState::kNumStarsPerMatch * m_locationData.NumMatches());
    tile.ShowStarsNeededSign(false);
}

void CampaignPickLocationController::OnClicked(UILocation&) {
    Haptics::Play(HapticFeedback::LightImpact);
    Route(UIEventCode::Location_Selected, &m_locationData);
}

// ---- The prize cars

void CampaignPickLocationController::TryGeneratePrizePreviewData() {
    // Collected in a local list and moved to the member only at the end, so an early return leaves
    // the member empty and RefreshUI tries again.
    std::vector<CampaignPrizeCarData> cars;
    for (int match = 0; match < m_locationData.NumMatches(); ++match) {
        std::shared_ptr<MatchPrizeRecord> board = BoardOf(match);
        for (int place = 0; board && place < board->MaxPrizeEntries(); ++place) {
            const MatchPrizeRecord::PrizeEntryRecord& prize = *board->PrizeEntries()[static_cast<size_t>(place)];
            if (prize.IsCardPrize() && prize.m_prizeCardData) {
                cars.push_back({.m_cardData = prize.m_prizeCardData,
                                .m_isClaimed = prize.m_isClaimed,
                                .m_locationMatchIndex = match,
                                .m_prizeBoardIndex = place});
            }
        }
    }
    const CardData* bossCar = DesignTable<CardList>()->GetEntryByGuid(m_locationData.m_bossCarGuid);
    // The boss's car isn't counted yet, so a list that gets through has at least 2 + 1 = 3 cars.
    if (cars.size() < 2 || !bossCar) {
        return;
    }
    std::ranges::stable_sort(cars, std::greater(), [](const auto& car) { return car.m_cardData->HandRating(); });
    // Inserted after the sort, so the boss's car stays in front whatever its rating.
    cars.insert(cars.begin(), {.m_isBossCar = true, .m_cardData = bossCar, .m_isClaimed = IsBossBeaten()});
    // With 7 cars from the boards and the boss's car, 8 are cut to 5: the boss's car and the four
    // with the highest ratings. With 2 from the boards, all 3 stay.
    cars.resize(std::min(cars.size(), kNumberOfCampaignPrizeCarDisplays));
    for (CampaignPrizeCarData& car : cars) {
        car.m_cardRecord = std::make_shared<CardRecord>(*car.m_cardData, true);
    }
    m_prizeCarsList = std::move(cars);
}

void CampaignPickLocationController::ValidatePrizePreviewData() {
    for (CampaignPrizeCarData& car : m_prizeCarsList) {
        if (car.m_isBossCar) {
            // The marks are only ever switched on here; a car once shown as claimed stays so while
            // the list lasts.
            car.m_isClaimed |= IsBossBeaten();
        } else if (std::shared_ptr<MatchPrizeRecord> board = BoardOf(car.m_locationMatchIndex)) {
            car.m_isClaimed |= IsTaken(board->PrizeEntries().at(static_cast<size_t>(car.m_prizeBoardIndex)));
        }
    }
}

std::shared_ptr<MatchPrizeRecord> CampaignPickLocationController::BoardOf(int matchIndex) const {
    return m_playerPrizeService->GetMatchPrizeRecord(m_locationData.Matches().at(static_cast<size_t>(matchIndex)));
}

bool CampaignPickLocationController::IsBossBeaten() const {
    // The boss belongs to the last match, index 9 of 10, and one taken prize on its board is proof
    // of the win. The location must have a match; both callers come here only after cars were
    // found on its boards.
    std::shared_ptr<MatchPrizeRecord> board = BoardOf(m_locationData.NumMatches() - 1);
    return board && std::ranges::any_of(board->PrizeEntries(), IsTaken);
}

}  // namespace gridlane
