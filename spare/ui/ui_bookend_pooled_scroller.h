// A recycling list with fixed panels before its first and after its last item.
#pragma once

#include "ui/lists/ui_pooled_scroller.h"

namespace gridlane {

/// The panels are loaded by name and scroll with the items. The list isn't filled until all panels are loaded. A name
/// without a template adds no panel.
class UIBookendPooledScroller : public UIPooledScroller {
    DESCRIBE(UIBookendPooledScroller, UIPooledScroller, m_headerPanelNames, m_defaultGridEntryName, m_footerPanelNames)
public:
    void OnInit(const Param& parameter) override;

    /// Adds a panel that isn't named in the template; it comes after those that are. Call it before the list is filled.
    void AddToHeaderPrefabs(std::shared_ptr<ObjectTemplate> prefab) { m_headerPrefabs.push_back(std::move(prefab)); }
    void AddToFooterPrefabs(std::shared_ptr<ObjectTemplate> prefab) { m_footerPrefabs.push_back(std::move(prefab)); }

protected:
    bool IsReadyToPopulate() const override { return m_prefabsAwaited == 0 && UIPooledScroller::IsReadyToPopulate(); }
    void InitSettings() override;
    ListRuler::Gaps ItemGaps() const override;
    void CacheSizes() override;
    void OnEntriesChanged() override;

    /// Switches all panels on, whatever part of the list is visible.
    void RevealHeadersAndFooters();

    /// If a subclass sets this to false, the panels are switched on only while the first or the last item is visible.
    bool m_headerFooterItemsAwaitingPopulation = true;

private:
    using Prefabs = std::vector<std::shared_ptr<ObjectTemplate>>;
    using Panels = std::vector<Ref<RectTransform>>;

    void LoadPanels(const std::vector<std::string>& names, Prefabs& prefabs);
    Panels MakePanels(const Prefabs& prefabs);
    /// The total length, including one gap for each panel.
    float LengthOf(const Panels& panels) const;
    void PlacePanels(const Panels& panels, float distance) const;

    std::vector<std::string> m_headerPanelNames;
    std::string m_defaultGridEntryName;
    std::vector<std::string> m_footerPanelNames;

    bool m_hasAskedForPrefabs = false;
    int m_prefabsAwaited = 0;
    Prefabs m_headerPrefabs;
    Prefabs m_footerPrefabs;
    Panels m_headerRectTransforms;
    Panels m_footerRectTransforms;
};

}  // namespace gridlane
