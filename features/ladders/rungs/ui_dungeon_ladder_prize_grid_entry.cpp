/*
 * Fills the tile of one rung and works out which tile the scroll position points at. When a tile
 * comes on screen it takes its controller from the data object and asks it for a refresh, and play
 * and select clicks go back to that controller. Off screen the link is cut, and those clicks then
 * do nothing. The late update keeps setting the tile's step from its place in the scroll view.
 */
#include "features/ladders/rungs/ui_dungeon_ladder_prize_grid_entry.h"

#include "engine/core/while_alive.h"
#include "engine/ui/scroll_view.h"
#include "features/ladders/rungs/dungeon_ladder_match_prize_grid_entry_controller.h"
#include "features/prizes/ui_ladder_prizes.h"
#include "ui/cards/requirements/ui_flexible_criteria_event_display.h"
#include "ui/items/ui_inventory_requirement_display.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIDungeonLadderPrizeGridEntry)
DESCRIBED(UIDungeonLadderGrid)

void UIDungeonLadderPrizeGridEntry::IsOnscreenCallback() {
    UIGridEntry::IsOnscreenCallback();
    m_gridEntryController = m_dataObject.Share<DungeonLadderMatchPrizeGridEntryController>();
    if (m_gridEntryController) {
        m_gridEntryController->RefreshUI(*this);
    }
}

void UIDungeonLadderPrizeGridEntry::IsOffscreenCallback() {
    UIGridEntry::IsOffscreenCallback();
    // The member is emptied before the controller is told, so the tile has already let go of it
    // during that call. The local keeps the controller alive until the call returns.
    if (auto controller = std::exchange(m_gridEntryController, nullptr)) {
        controller->OffScreenCallback(*this);
    }
}

void UIDungeonLadderPrizeGridEntry::OnPlayButtonClicked() {
    // The copy keeps the controller alive through the call, even if the click takes the tile off
    // screen and so empties the member.
    if (std::shared_ptr controller = m_gridEntryController) {
        controller->OnPlayButtonClicked();
    }
}

void UIDungeonLadderPrizeGridEntry::OnTileSelected() {
    if (m_gridEntryController) {
        m_gridEntryController->OnTileSelected();
    }
}

void UIDungeonLadderPrizeGridEntry::RiseWithPlace() {
    auto& window = *Owner().FindAbove<ScrollView>(Inactive::Include)->Owner().Find<RectTransform>();
    const RectTransform& tile = GetRectTransform();
    // Distance from the window's left edge to the tile's left edge. The local point is measured
    // from the window's pivot, so both pivots have to be taken out.
    float left =
        window.PointToLocal(tile.Position()).x - tile.Size().x * tile.Pivot().x + window.Size().x * window.Pivot().x;
    // 0 at the left end and 1 at the right: with a window of 1000, a tile of 200 and left at 400,
    // it is 0.5. The lower bound of 1 avoids dividing by zero when the tile fills the window.
    float height = std::clamp(left / std::max(window.Size().x - tile.Size().x, 1.f), 0.f, 1.f);
    // With m_lowestStep at 60 and a height of 0.5, top is -30. Rounding and comparing mean that
    // the offsets are written only when the step really changes.
    if (float top = -std::round(m_lowestStep * (1 - height)); top != m_step->SizeDelta().y) {
        m_step->SetOffsets({0, 0}, {0, top});
    }
}

void UIDungeonLadderPrizeGridEntry::SetRoundTitleBox(const std::string& title, bool isCompleted) {
    m_roundTitleText->SetText(title);
    m_roundTitleText->SetColor(isCompleted ? Look::kPage : Look::kText);
    m_roundTitleBackground->SetColor(isCompleted ? Look::kGood : Look::kLine);
}

void UIDungeonLadderPrizeGridEntry::SetTrackImage(const std::string& path, const std::string& fallback) {
    // An earlier load must not finish later and replace the new picture. This stops the tile's
    // other routines too.
    StopAllRoutines();
    StartRoutine(UIUtils::LoadImageAsync(m_trackImage, path, fallback));
}

void UIDungeonLadderPrizeGridEntry::SetStars(int stars) {
    for (const Ref<SceneObject>& star : m_stars) {
        // With 2 stars and three objects the tests are 2 > 0, 1 > 0 and 0 > 0: on, on, off.
        star->SetActive(stars-- > 0);
    }
}

void UIDungeonLadderPrizeGridEntry::SetRQHandLimit(std::optional<int> limit) {
    // The optional is tested, not its number, so a limit of 0 is still shown as a limit.
    m_rQComparitorText->SetText(limit ? "{ " + std::to_string(*limit) : "–");
}

void UIDungeonLadderPrizeGridEntry::SetFlexibleCriteriaEligibilityWithPrecalculatedData(
    const FlexibleCriteriaData* criteria, const std::vector<int>& counts) {
    m_uIFlexibleCriteriaDisplay->SetupWithPrecalculatedData(criteria, counts);
}

void UIDungeonLadderPrizeGridEntry::SetInventoryRequirements(const std::vector<InventoryRequirementData>& items) {
    auto explain = WhileAlive(this, [this] { m_gridEntryController->OnRequiredItemClicked(); });
    m_inventoryRequirementDisplay->Setup(items, UIInventoryRequirementDisplay::TextDisplayMethod::Fraction,
                                         {.onItemClicked = explain});
    m_inventoryRequirementDisplay->Owner().SetActive(!items.empty());
}

void UIDungeonLadderPrizeGridEntry::SetLadderPrize(const LadderPrize* prize, bool isClaimed) {
    m_ladderPrize->DisplayPrize(prize);
    m_receivedRewardPrizeTickImage->SetActive(prize && isClaimed);
}

void UIDungeonLadderPrizeGridEntry::SetViewMode(LadderViewMode mode) {
    m_requirementsObject->SetActive(mode != LadderViewMode::Rewards);
    m_singleRewardsObject->SetActive(mode == LadderViewMode::Rewards);
    m_prizeDisplayHolder->Owner().SetActive(mode == LadderViewMode::Full);
}

void UIDungeonLadderPrizeGridEntry::SetStatus(Status status) {
    m_playButton->Owner().SetActive(status == Status::Playable);
    m_nonPlayableOverlay->SetActive(status == Status::NotReached);
    m_fullyClaimedOverlay->SetActive(status == Status::FullyClaimed);
}

int UIDungeonLadderGrid::GetZeroIndexedCurrentTileHighlighted(int tiles) const {
    float scrolled = Owner().FindAbove<ScrollView>(Inactive::Include)->NormalizedPosition().x;
    // With 10 tiles, 0.5 gives 5, and 1.0 gives 10, which is cut to 9. Without tiles the result is
    // 0, not -1, so it isn't proof that a tile exists.
    return std::max(std::min(static_cast<int>(scrolled * static_cast<float>(tiles)), tiles - 1), 0);
}

}  // namespace gridlane
