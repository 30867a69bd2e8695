/*
 * Adds header and footer panels to a recycling list. OnInit requests their templates, and
 * IsReadyToPopulate stays false while any is awaited. InitSettings makes the panels, ItemGaps
 * reserves room for them, and CacheSizes puts them there.
 */
#include "spare/ui/ui_bookend_pooled_scroller.h"

#include "engine/core/while_alive.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIBookendPooledScroller)

void UIBookendPooledScroller::OnInit(const Param& parameter) {
    if (!std::exchange(m_hasAskedForPrefabs, true)) {
        m_gridEntryPrefabName = m_defaultGridEntryName;
        UIPooledScroller::OnInit(parameter);
        LoadPanels(m_headerPanelNames, m_headerPrefabs);
        LoadPanels(m_footerPanelNames, m_footerPrefabs);
    }
    OnRefreshContent(parameter);
}

void UIBookendPooledScroller::LoadPanels(const std::vector<std::string>& names, Prefabs& prefabs) {
    // The empty places go before templates that were added by hand, so each loaded one lands at
    // the index of its name, in whatever order they arrive.
    prefabs.insert(prefabs.begin(), names.size(), nullptr);
    for (size_t i = 0; i < names.size(); ++i) {
        auto keep = [this, &prefabs, i](const std::shared_ptr<ObjectTemplate>& prefab) {
            prefabs[i] = prefab;
            --m_prefabsAwaited;
        };
        // The right side is evaluated first, so the count is still correct if the callback runs
        // during the call. A request that returns false isn't counted, and its empty place is
        // skipped by MakePanels.
        m_prefabsAwaited += m_resourceLoader->LoadResource(names[i], false, WhileAlive(this, keep)) ? 1 : 0;
    }
}

void UIBookendPooledScroller::InitSettings() {
    UIPooledScroller::InitSettings();
    m_headerRectTransforms = MakePanels(m_headerPrefabs);
    m_footerRectTransforms = MakePanels(m_footerPrefabs);
    LocaliseTextComponents();
}

UIBookendPooledScroller::Panels UIBookendPooledScroller::MakePanels(const Prefabs& prefabs) {
    Panels panels;
    for (const std::shared_ptr<ObjectTemplate>& prefab : prefabs) {
        if (prefab) {
            panels.push_back(prefab->Instantiate(&Owner()).GetRect());
        }
    }
    return panels;
}

float UIBookendPooledScroller::LengthOf(const Panels& panels) const {
    float length = 0;
    for (const Ref<RectTransform>& panel : panels) {
        // Panels of 100 and 50 with a spacing of 10 take 170, which includes the gap between the
        // panels and the items.
        length += panel->Size()[Along()] + m_layoutGroupSpacing;
    }
    return length;
}

ListRuler::Gaps UIBookendPooledScroller::ItemGaps() const {
    ListRuler::Gaps gaps = Gaps();
    gaps.before += LengthOf(m_headerRectTransforms);
    gaps.after += LengthOf(m_footerRectTransforms);
    return gaps;
}

void UIBookendPooledScroller::CacheSizes() {
    UIPooledScroller::CacheSizes();
    PlacePanels(m_headerRectTransforms, m_layoutGroupPaddingStart);
    // With a length of 1000, an end padding of 20, a spacing of 10 and one footer of 100, the
    // footer starts at 1000 - 130 + 10 = 880 and ends at 980, just before the padding.
    PlacePanels(m_footerRectTransforms, m_ruler.Length() - ItemGaps().after + m_layoutGroupSpacing);
}

void UIBookendPooledScroller::PlacePanels(const Panels& panels, float distance) const {
    for (const Ref<RectTransform>& panel : panels) {
        glm::vec2 size = ScrollerRectTransform().Size();
        size[Along()] = panel->Size()[Along()];
        Place(*panel, distance, size);
        distance += size[Along()] + m_layoutGroupSpacing;
    }
}

void UIBookendPooledScroller::OnEntriesChanged() {
    IndexRange used = m_entries.Range();
    bool showsAll = m_headerFooterItemsAwaitingPopulation;
    UIUtils::SetGameObjectsActive(m_headerRectTransforms, showsAll || used.first == 0);
    UIUtils::SetGameObjectsActive(m_footerRectTransforms, showsAll || used.last == m_ruler.Count() - 1);
}

void UIBookendPooledScroller::RevealHeadersAndFooters() {
    // The flag stays set, so later changes of the entries don't hide the panels again.
    m_headerFooterItemsAwaitingPopulation = true;
    OnEntriesChanged();
}

}  // namespace gridlane
