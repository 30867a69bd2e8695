// The lessons side by side. The final prize comes last, with a wider tile of its own.
#pragma once

#include "features/onboarding/ftue/ui_ftue_match.h"
#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

class FtueMatchData;

class UIFtueMatchGrid : public UIGenericGrid<UIFtueMatch> {
    DESCRIBE(UIFtueMatchGrid, UIPooledScroller, m_finalRewardGridEntryPrefab)
public:
    /// Scrolls to the tile of that match. IsScrollingToObject tells when it has arrived.
    void ScrollToObjectData(const FtueMatchData& match) { ScrollToObject(ItemOf(match)); }
    /// Null while the tile is far out of view, because it doesn't exist then.
    Ref<SceneObject> TileOf(const FtueMatchData& match) const;

protected:
    void InitSettings() override;
    void ConfirmGridEntrySize(int index, float& width, float& height) override;
    void ConfirmGridEntry(int index, Ref<UIGridEntry>& entry) override;

private:
    Param ItemOf(const FtueMatchData& match) const;
    bool IsFinalPrize(int index) const;

    std::shared_ptr<ObjectTemplate> m_finalRewardGridEntryPrefab;
    Ref<UIGridEntry> m_finalRewardGridEntry;
    float m_finalRewardGridEntryAspectRatio = 1;
};

class UIFtueMatchGridEntry : public UIGenericGridEntry<UIFtueMatch> {
    DESCRIBE(UIFtueMatchGridEntry, UIGridEntry, m_tile)
public:
    void IsOnscreenCallback() override { Tile()->Setup(*m_dataObject.As<IUIElementController<UIFtueMatch>>()); }
    void IsOffscreenCallback() override { Tile()->Clear(); }
};

}  // namespace gridlane
