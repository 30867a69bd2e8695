// The tile of one rung: its number and stars, what its zone asks of a hand, what it costs and what it gives.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "features/ladders/rungs/ui_dungeon_prize_display_holder.h"
#include "match/ladders/ladder_data.h"
#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

class DungeonLadderMatchPrizeGridEntryController;
class UIFlexibleCriteriaEventDisplay;
class UIInventoryRequirementDisplay;
class UILadderPrizes;

/// Without replays the player switches between the two halves of the tiles; with them both are shown.
enum class LadderViewMode { Requirements, Rewards, Full };

/// Only shows what its controller tells it.
class UIDungeonLadderPrizeGridEntry : public UIGridEntry {
    DESCRIBE(UIDungeonLadderPrizeGridEntry, UIGridEntry, m_step, m_lowestStep, m_roundTitleText, m_roundTitleBackground,
             m_stars, m_surfaceText, m_rQComparitorText, m_requirementsObject, m_uIFlexibleCriteriaDisplay,
             m_inventoryRequirementDisplay, m_singleRewardsObject, m_ladderPrize, m_receivedRewardPrizeTickImage,
             m_prizeDisplayHolder, m_nonPlayableOverlay, m_fullyClaimedOverlay, m_highlightPanel, m_playButton,
             OnPlayButtonClicked, OnTileSelected)
public:
    enum class Status { Playable, NotReached, FullyClaimed };

    void SetRoundTitleBox(const std::string& title, bool isCompleted);
    void SetStars(int stars);
    void SetSurfaceText(const std::string& text) { m_surfaceText->SetText(text); }
    /// None for a zone without a limit.
    void SetRQHandLimit(std::optional<int> limit);
    /// With a count of the player's cards for each query.
    void SetFlexibleCriteriaEligibilityWithPrecalculatedData(const FlexibleCriteriaData* criteria,
                                                             const std::vector<int>& counts);
    void SetInventoryRequirements(const std::vector<InventoryRequirementData>& items);
    void SetLadderPrize(const LadderPrize* prize, bool isClaimed);
    UIDungeonPrizeDisplayHolder& PrizeDisplayHolder() const { return *m_prizeDisplayHolder; }
    void SetViewMode(LadderViewMode mode);
    void SetStatus(Status status);
    void SetHighlightedStatus(bool isHighlighted) { m_highlightPanel->SetActive(isHighlighted); }

    void IsOnscreenCallback() override;
    void IsOffscreenCallback() override;

protected:
    void LateUpdateCallback() override { RiseWithPlace(); }

private:
    /// The tiles in view rise like stairs from left to right, however far the player has climbed.
    void RiseWithPlace();
    void OnPlayButtonClicked();
    void OnTileSelected();

    Ref<RectTransform> m_step;
    float m_lowestStep = 0;  // so far below the highest
    Ref<Label> m_roundTitleText, m_surfaceText, m_rQComparitorText;
    Ref<Image> m_roundTitleBackground;
    std::vector<Ref<SceneObject>> m_stars;
    Ref<SceneObject> m_requirementsObject, m_singleRewardsObject, m_receivedRewardPrizeTickImage;
    Ref<UIFlexibleCriteriaEventDisplay> m_uIFlexibleCriteriaDisplay;
    Ref<UIInventoryRequirementDisplay> m_inventoryRequirementDisplay;
    Ref<UILadderPrizes> m_ladderPrize;
    Ref<UIDungeonPrizeDisplayHolder> m_prizeDisplayHolder;
    Ref<SceneObject> m_nonPlayableOverlay, m_fullyClaimedOverlay, m_highlightPanel;
    Ref<Button> m_playButton;

    std::shared_ptr<DungeonLadderMatchPrizeGridEntryController> m_gridEntryController;
};

class UIDungeonLadderGrid : public UIGenericGrid<UIDungeonLadderPrizeGridEntry> {
    DESCRIBE(UIDungeonLadderGrid, UIPooledScroller)
public:
    /// The tile that is as far along the row as the player has scrolled.
    int GetZeroIndexedCurrentTileHighlighted(int tiles) const;
};

}  // namespace gridlane
