// The tile of one rung: its number and stars, the requirements of its zone for the hand, its cost and its prizes.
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
class UILoadedImage;

/// In a game without replays, the player switches between the requirements and the rewards. With replays, the tiles
/// show both.
enum class LadderViewMode { Requirements, Rewards, Full };

/// Shows what its controller tells it.
class UIDungeonLadderPrizeGridEntry : public UIGridEntry {
    DESCRIBE(UIDungeonLadderPrizeGridEntry, UIGridEntry, m_step, m_lowestStep, m_roundTitleText, m_roundTitleBackground,
             m_trackImage, m_stars, m_surfaceText, m_rQComparitorText, m_requirementsObject,
             m_uIFlexibleCriteriaDisplay, m_inventoryRequirementDisplay, m_singleRewardsObject, m_ladderPrize,
             m_receivedRewardPrizeTickImage, m_prizeDisplayHolder, m_nonPlayableOverlay, m_fullyClaimedOverlay,
             m_highlightPanel, m_playButton, OnPlayButtonClicked, OnTileSelected)
public:
    enum class Status { Playable, NotReached, FullyClaimed };

    void SetRoundTitleBox(const std::string& title, bool isCompleted);
    /// The fallback is shown when the picture is missing.
    void SetTrackImage(const std::string& path, const std::string& fallback);
    void SetStars(int stars);
    void SetSurfaceText(const std::string& text) { m_surfaceText->SetText(text); }
    /// Empty if the zone has no limit.
    void SetRQHandLimit(std::optional<int> limit);
    /// `counts` says for each query how many of the player's cards fit.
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
    /// Sets the tile's height by its place on the screen, so that the visible tiles always rise like stairs from left
    /// to right.
    void RiseWithPlace();
    void OnPlayButtonClicked();
    void OnTileSelected();

    Ref<RectTransform> m_step;
    float m_lowestStep = 0;  // how much lower the lowest tile is than the highest
    Ref<Label> m_roundTitleText, m_surfaceText, m_rQComparitorText;
    Ref<Image> m_roundTitleBackground;
    Ref<UILoadedImage> m_trackImage;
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
    /// The index of the tile that corresponds to the position to which the player has scrolled.
    int GetZeroIndexedCurrentTileHighlighted(int tiles) const;
};

}  // namespace gridlane
