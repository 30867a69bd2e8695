// The matches of a location side by side. The last one is the boss's, and has a wider tile.
#pragma once

#include "features/campaign/matches/ui_match.h"
#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

class UIMatchGrid : public UIGenericGrid<UIMatch> {
    DESCRIBE(UIMatchGrid, UIPooledScroller, m_bossMatchGridEntryPrefabName)
public:
    void OnInit(const Param& parameter) override;

protected:
    bool IsReadyToPopulate() const override;
    void ConfirmGridEntrySize(int index, float& width, float& height) override;
    void ConfirmGridEntry(int index, Ref<UIGridEntry>& entry) override;

private:
    void OnBossPrefabLoaded(const std::shared_ptr<ObjectTemplate>& prefab);
    // The boss counts as such only once its entry has been set, so until then the last match is
    // treated like the others. With five matches it is index 4. An empty source gives -1, which no
    // valid index matches.
    bool IsBoss(int index) const { return m_bossMatchGridEntry && index == GridDataSource().Count() - 1; }

    std::string m_bossMatchGridEntryPrefabName;
    bool m_isBossPrefabLoading = false;
    Ref<UIGridEntry> m_bossMatchGridEntry;
    // Width and height count as equal until another ratio is assigned.
    float m_bossMatchGridEntryAspectRatio = 1;
};

class UIMatchGridEntry : public UIGenericGridEntry<UIMatch> {
    DESCRIBE(UIMatchGridEntry, UIGridEntry, m_tile)
public:
    const gridlane::MatchData* MatchData() const;
    void IsOnscreenCallback() override;
    // Clearing happens as the entry leaves the view, so the tile holds nothing while it is
    // offscreen.
    void IsOffscreenCallback() override { Tile()->Clear(); }
};

}  // namespace gridlane
