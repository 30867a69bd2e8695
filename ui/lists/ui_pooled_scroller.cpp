/*
 * Places pooled entries by calculated coordinates, which lets each item have its own size.
 * CacheSizes collects the sizes and lays the items out on the ruler, and AddGridEntry reads an
 * item's place and size from there. DetectChanges therefore clears outdated entries, updates the
 * sizes, scrolls and fills the window, in that order.
 */
#include "ui/lists/ui_pooled_scroller.h"

namespace gridlane {

DESCRIBED(UIPooledScroller)

UIPooledScroller::UIPooledScroller() {
    m_minTimeToScrollEntries = 0.3f;
    m_maxTimeToScrollEntries = 1;
    m_scrollCurve = CurveUtils::CurveType::kCubicInOut;
}

void UIPooledScroller::InitSettings() {
    if (m_getLayoutSettingsFromLayoutGroup) {
        ReadLayoutGroup();
    }
    if (Ref<LayoutGroup> group = Owner().Find<LayoutGroup>()) {
        // The group only lends its settings. If it stayed enabled, it would compete with Place for
        // the positions of the entries.
        group->SetEnabled(false);
    }
}

Ref<UIGridEntry> UIPooledScroller::SetupGridEntry(const ObjectTemplate& prefab) {
    Ref<UIGridEntry> entry = UIGridEntry::Make(prefab, Owner());
    if (entry) {
        entry->SetEnabled(false);
    }
    return entry;
}

void UIPooledScroller::CacheSizes() {
    glm::vec2 usual = ScrollerRectTransform().Size();
    int across = 1 - Along();
    // A list that has no breadth of its own yet uses that of the template.
    usual[across] = usual[across] > 0 ? usual[across] : m_templateSize[across];
    usual[Along()] = m_gridEntrySize;

    int count = GridDataSource().Count();
    if (count != m_ruler.Count()) {
        ClearUsedGridEntries();  // an entry that was made for one item may belong to another item now
    }
    m_gridEntrySizes.assign(static_cast<size_t>(count), usual);
    m_ruler.Lay(count, ItemGaps(), [this](int index) {
        glm::vec2& size = m_gridEntrySizes[static_cast<size_t>(index)];
        // The size is changed in place, so the size stored for PlaceEntry and the length on the
        // ruler agree.
        ConfirmGridEntrySize(index, size.x, size.y);
        return size[Along()];
    });
    FitToRuler();

    // Entries that stay in use must move too, since items before them may have changed their size.
    for (const Ref<UIGridEntry>& entry : m_entries.Used()) {
        PlaceEntry(*entry, entry->DataIndex());
    }
}

void UIPooledScroller::ForceCacheSizes() {
    if (GridDataSource() && HasEntries()) {
        CacheSizes();
        UpdateVisibility();
    }
}

void UIPooledScroller::DetectChanges(bool clear) {
    GridItems items = GridDataSource();
    if (!items || !HasEntries()) {
        return;
    }
    auto isOutdated = [&](const Ref<UIGridEntry>& entry) { return entry->DataObject() != items[entry->DataIndex()]; };
    if (clear || std::ranges::any_of(m_entries.Used(), isOutdated)) {
        ClearUsedGridEntries();
    }
    FitToWindow();
    if (items.Count() != m_ruler.Count()) {
        CacheSizes();
    }
    Param focus = GridDataSourceFocus();
    float position = GridDataSourceFocusPosition();
    // A focus item takes precedence over a focus position. Without either, CalculateScrollPosition
    // falls back to the default position.
    SetScrollPosition(!focus && position != 0 ? std::clamp(position, 0.f, 1.f) : CalculateScrollPosition(focus));
    UpdateVisibility();
}

void UIPooledScroller::ClearUsedGridEntries() {
    while (!m_entries.Used().empty()) {
        RemoveGridEntry(End::Back);
    }
}

bool UIPooledScroller::AddGridEntry(int index, End end) {
    Ref<UIGridEntry> entry = m_entries.Next();
    // An override may swap the entry or set it to null. The entry that was offered stays in the
    // pool, because only Take puts one into use.
    ConfirmGridEntry(index, entry);
    entry = entry ? entry : m_entries.Next();  // the item's own entry isn't loaded yet
    if (!entry) {
        return false;
    }
    m_entries.Take(entry, end);
    entry->SetEnabled(true);
    PlaceEntry(*entry, index);
    entry->SetDataObjectAndIndex(GridDataSource()[index], index);
    entry->IsOnscreenCallback();
    return true;
}

void UIPooledScroller::RemoveGridEntry(End end) {
    Ref<UIGridEntry> entry = m_entries.Return(end);
    entry->SetEnabled(false);
    // The entry still has its item during this callback and loses it afterwards.
    entry->IsOffscreenCallback();
    entry->ClearDataObjectAndIndex();
}

void UIPooledScroller::PlaceEntry(UIGridEntry& entry, int index) const {
    Place(entry.GetRectTransform(), m_ruler.StartOf(index), m_gridEntrySizes[static_cast<size_t>(index)]);
}

void UIPooledScroller::Place(RectTransform& child, float distance, glm::vec2 size) const {
    bool isAcross = Along() == 0;
    glm::vec2 anchor = isAcross ? glm::vec2(0, 0.5f) : glm::vec2(0.5f, 1);
    // This is the lower left corner relative to the anchor, to which the pivot's share of the size
    // is added. In a vertical list, a child of 200 by 50 at distance 100 has its corner at (-100,
    // -150), and with a centred pivot its position is (0, -125).
    glm::vec2 corner = isAcross ? glm::vec2(distance, -size.y / 2) : glm::vec2(-size.x / 2, -distance - size.y);
    child.SetAnchors(anchor, anchor);
    child.SetSizeDelta(size);
    child.SetAnchoredPosition(corner + size * child.Pivot());
}

}  // namespace gridlane
