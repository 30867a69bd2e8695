/*
 * Fills the tile of one round on the ladder's match screen and reacts to its buttons. RefreshUI
 * remembers the tile and sets its title, stars, status, track, requirements and prizes;
 * FollowScreen then keeps its highlight and view mode in step with the screen controller. Taps go
 * back to that screen controller, which owns the highlighted round. For the items of the round,
 * this object also serves as the controller of a UINeededItemsPopup.
 */
#include "features/ladders/rungs/dungeon_ladder_match_prize_grid_entry_controller.h"

#include "contracts/game/game.h"
#include "features/campaign/race_picture.h"
#include "features/ladders/ladder_manager.h"
#include "features/ladders/rungs/dungeon_ladder_match_screen_controller.h"
#include "match/ladders/ladder_utils.h"
#include "match/races/challenge_set_list.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/languages/localisation.h"

namespace gridlane {

namespace {

// Playable is tested first, so a round that is both playable and fully claimed shows as Playable.
// One that is neither counts as NotReached.
UIDungeonLadderPrizeGridEntry::Status StatusOf(const LadderGL& ladder, int round) {
    using enum UIDungeonLadderPrizeGridEntry::Status;
    return LadderUtils::IsLadderRoundPlayable(ladder, round)       ? Playable
           : LadderUtils::IsLadderRoundFullyClaimed(ladder, round) ? FullyClaimed
                                                                   : NotReached;
}

}  // namespace

DungeonLadderMatchPrizeGridEntryController::DungeonLadderMatchPrizeGridEntryController(
    DungeonLadderMatchScreenController& screen, LadderManager& manager, int round)
    : m_dungeonLadderMatchScreenController(screen),
      m_ladderManager(manager),
      m_ladderGl(screen.Ladder()),
      m_roundNumber(round) {}

void DungeonLadderMatchPrizeGridEntryController::RefreshUI(UIDungeonLadderPrizeGridEntry& tile) {
    const LadderGL& ladder = *m_ladderGl;
    // Must come before FollowScreen, which does nothing without a remembered tile.
    m_uiGridEntry = tile;
    // Rounds count from 0 but are shown from 1. With 3 opponents beaten, rounds 0 to 2 count as
    // won and are titled "1" to "3".
    tile.SetRoundTitleBox(std::to_string(m_roundNumber + 1), m_roundNumber < ladder.m_playerData.m_numOpponentsBeaten);
    tile.SetStars(ladder.StarsOf(m_roundNumber));
    tile.SetStatus(StatusOf(ladder, m_roundNumber));
    RacePicture track =
        RacePicture::Of(Game::ChallengeSetList()->GetEntryByGuid(ladder.GetChallengeSetForRound(m_roundNumber)));
    tile.SetTrackImage(track.path, track.fallback);
    FollowScreen();
    ShowRequirements(tile);
    ShowPrizes(tile);
}

void DungeonLadderMatchPrizeGridEntryController::ShowRequirements(UIDungeonLadderPrizeGridEntry& tile) const {
    const LadderGL& ladder = *m_ladderGl;
    // The hand limit and the card criteria belong to the zone that contains the round, so rounds
    // of the same zone share them.
    int zone = ladder.GetZoneIndexFromRoundNumber(m_roundNumber);
    int limit = ladder.GetZoneRQTargetNumber(zone);
    // A limit of 0 or less means that there is none, and is passed on as nullopt.
    tile.SetRQHandLimit(limit > 0 ? std::optional(limit) : std::nullopt);
    tile.SetSurfaceText(
        m_ladderManager->SurfaceLabels().GetSurfaceLabelForChallenge(ladder.GetChallengeSetForRound(m_roundNumber)));

    std::shared_ptr<FlexibleCriteriaData> criteria = ladder.GetZoneFlexibleCriteria(zone);
    std::vector<int> counts;
    // Adds one count per query, in the order of the queries, so that each count can be matched to
    // its query. Null criteria give an empty list.
    for (const std::string& query : criteria ? criteria->CriteriaQuery() : std::vector<std::string>()) {
        counts.push_back(m_ladderManager->CardCounts().GetCardCount(query));
    }
    tile.SetFlexibleCriteriaEligibilityWithPrecalculatedData(criteria.get(), counts);
    tile.SetInventoryRequirements(ladder.UnpaidItems(m_roundNumber));
}

void DungeonLadderMatchPrizeGridEntryController::ShowPrizes(UIDungeonLadderPrizeGridEntry& tile) const {
    const LadderPlayerData& progress = m_ladderGl->m_playerData;
    // With replayability a rung can have several prizes, and the wins on this rung decide how they
    // are shown. Otherwise there is a single prize, which counts as won once the round's opponent
    // is beaten.
    if (FeatureSetManager::ChallengesV3_Replayability()) {
        tile.PrizeDisplayHolder().PopulatePrizePanels(m_ladderGl->GetRungPrizes(m_roundNumber),
                                                      progress.GetWinsForRung(m_roundNumber),
                                                      m_ladderManager->PrizeDisplays());
    } else {
        tile.SetLadderPrize(m_ladderGl->GetPrizeAtIndex(m_roundNumber).get(),
                            m_roundNumber < progress.m_numOpponentsBeaten);
    }
}

void DungeonLadderMatchPrizeGridEntryController::OffScreenCallback(const UIDungeonLadderPrizeGridEntry& tile) {
    // The controller may have been given another tile in the meantime. A late call for the old one
    // must not make it forget the new one.
    if (m_uiGridEntry.Get() == &tile) {
        m_uiGridEntry = nullptr;
    }
}

// Safe to call while the round has no tile on screen: it then does nothing, and RefreshUI calls it
// again when a tile comes.
void DungeonLadderMatchPrizeGridEntryController::FollowScreen() {
    if (m_uiGridEntry && m_dungeonLadderMatchScreenController) {
        m_uiGridEntry->SetHighlightedStatus(m_dungeonLadderMatchScreenController->HighlightedRound() == m_roundNumber);
        m_uiGridEntry->SetViewMode(m_dungeonLadderMatchScreenController->ViewMode());
    }
}

void DungeonLadderMatchPrizeGridEntryController::OnTileSelected() {
    m_dungeonLadderMatchScreenController->TrySetHighlightedGridEntry(m_roundNumber);
}

void DungeonLadderMatchPrizeGridEntryController::OnPlayButtonClicked() {
    // The screen plays whichever round is highlighted, so this one has to be selected first.
    OnTileSelected();
    m_dungeonLadderMatchScreenController->OnPlayHighlightedRoundClicked();
}

void DungeonLadderMatchPrizeGridEntryController::OnRequiredItemClicked() {
    // Passes itself as the parameter, so the popup is filled by the RefreshUI overload below.
    Game::Find<IScreenManager>()->Open<UINeededItemsPopup>(this);
}

void DungeonLadderMatchPrizeGridEntryController::RefreshUI(UINeededItemsPopup& popup) {
    // Asks for the unpaid items again when the popup is filled, rather than reusing the list given
    // to the tile.
    popup.SetupRequirements(m_ladderGl->UnpaidItems(m_roundNumber),
                            UIInventoryRequirementDisplay::TextDisplayMethod::Fraction);
    popup.SetupTopLabel(Localisation::Localise("LADDER_ITEM_REQUIRED_DETAILS"));
}

}  // namespace gridlane
