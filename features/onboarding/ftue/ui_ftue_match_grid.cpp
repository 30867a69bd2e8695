/*
 * Gives the final prize a single entry of its own, made once in InitSettings, and the two Confirm
 * methods put it and its width in place of the usual ones. A lesson's tile is found in two steps:
 * ItemOf finds the data item, and TileOf the entry in use that shows it.
 */
#include "features/onboarding/ftue/ui_ftue_match_grid.h"

#include "features/onboarding/ftue/ftue_match_data.h"
#include "features/onboarding/ftue/ftue_tile_controllers.h"

namespace gridlane {

DESCRIBED(UIFtueMatchGrid)
DESCRIBED(UIFtueMatchGridEntry)

void UIFtueMatchGrid::InitSettings() {
    UIGenericGrid::InitSettings();
    m_finalRewardGridEntry = SetupGridEntry(*m_finalRewardGridEntryPrefab);
    glm::vec2 size = m_finalRewardGridEntry->GetRectTransform().Size();
    // Width over height, so a prefab of 300 by 200 gives 1.5, and in a row 400 high the tile
    // becomes 600 wide.
    m_finalRewardGridEntryAspectRatio = size.x / size.y;
}

bool UIFtueMatchGrid::IsFinalPrize(int index) const {
    return GridDataSource()[index].As<FtueFinalPrizeController>() != nullptr;
}

void UIFtueMatchGrid::ConfirmGridEntrySize(int index, float& width, float& height) {
    if (IsFinalPrize(index)) {
        width = height * m_finalRewardGridEntryAspectRatio;
    }
}

void UIFtueMatchGrid::ConfirmGridEntry(int index, Ref<UIGridEntry>& entry) {
    if (IsFinalPrize(index)) {
        entry = m_finalRewardGridEntry;
    }
}

Param UIFtueMatchGrid::ItemOf(const FtueMatchData& match) const {
    GridItems items = GridDataSource();
    for (int index = 0; index < items.Count(); ++index) {
        const auto* tile = items[index].As<FtuePickCampaignMatchController>();
        // Compared by id, so a different object for the same lesson finds the tile too.
        if (tile && tile->MatchData().LessonId() == match.LessonId()) {
            return items[index];
        }
    }
    return {};
}

Ref<SceneObject> UIFtueMatchGrid::TileOf(const FtueMatchData& match) const {
    auto entry =
        std::ranges::find(GridEntriesUsed(), ItemOf(match), [](const auto& used) { return used->DataObject(); });
    return entry == GridEntriesUsed().end() ? nullptr : Ref((*entry)->Owner());
}

}  // namespace gridlane
