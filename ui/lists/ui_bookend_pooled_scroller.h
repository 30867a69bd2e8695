// A recycling list with fixed panels before its first item and behind its last.
#pragma once

#include "ui/lists/ui_pooled_scroller.h"

namespace gridlane {

/// The panels are loaded by name and scroll with the items. The list waits for all of them; a name without a template
/// adds no panel.
class UIBookendPooledScroller : public UIPooledScroller {
    DESCRIBE(UIBookendPooledScroller, UIPooledScroller, m_headerPanelNames, m_defaultGridEntryName, m_footerPanelNames)
public:
    void OnInit(const Param& parameter) override;

    /// For panels that have no name in the template: they follow the named ones. Before the list is filled.
    void AddToHeaderPrefabs(std::shared_ptr<ObjectTemplate> prefab) { m_headerPrefabs.push_back(std::move(prefab)); }
    void AddToFooterPrefabs(std::shared_ptr<ObjectTemplate> prefab) { m_footerPrefabs.push_back(std::move(prefab)); }

protected:
    bool IsReadyToPopulate() const override { return m_prefabsAwaited == 0 && UIPooledScroller::IsReadyToPopulate(); }
    void InitSettings() override;
    ListRuler::Gaps ItemGaps() const override;
    void CacheSizes() override;
    void OnEntriesChanged() override;

    /// All panels are switched on, wherever the list stands.
    void RevealHeadersAndFooters();

    /// Once a subclass clears it, panels are switched on only while the first or the last item is shown.
    bool m_headerFooterItemsAwaitingPopulation = true;

private:
    using Prefabs = std::vector<std::shared_ptr<ObjectTemplate>>;
    using Panels = std::vector<Ref<RectTransform>>;

    void LoadPanels(const std::vector<std::string>& names, Prefabs& prefabs);
    Panels MakePanels(const Prefabs& prefabs);
    /// With one gap for each.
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
