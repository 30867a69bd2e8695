/*
 * Shows equally sized items by handing a pool of entries new items while a layout group does the
 * placing. A refresh first brings the sizes up to date, then reassigns items to the entries in
 * use, and lets UpdateVisibility of the base class add or drop entries at either end.
 * OnEntriesChanged closes each change by switching off what was left over and resizing the
 * spacers. The order of the siblings must match the order of the entries in use, because the
 * layout follows it.
 */
#include "ui/lists/ui_pooled_scroll.h"

#include "contracts/ui/ui_event_code.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

DESCRIBED(UIPooledScroll)

UIPooledScroll::UIPooledScroll() {
    m_minTimeToScrollEntries = 0.1f;
    m_maxTimeToScrollEntries = 0.25f;
    m_scrollCurve = CurveUtils::CurveType::kSineInOut;
}

void UIPooledScroll::InitSettings() {
    // Without a supported group the set-up still goes on, with the spacing and padding that the
    // fields already hold.
    if (!ReadLayoutGroup()) {
        DebugUtils::LogError(this, "Only vertical and horizontal layout groups are supported");
    }
    m_contentHeader = MakeSpacer("ContentHeader");
    m_contentFooter = MakeSpacer("ContentFooter");
}

Ref<LayoutElement> UIPooledScroll::MakeSpacer(std::string name) {
    return SceneObject::CreateInactive(std::move(name), &Owner()).AddComponent<LayoutElement>();
}

Ref<UIGridEntry> UIPooledScroll::SetupGridEntry(const ObjectTemplate& prefab) {
    Ref<UIGridEntry> entry = UIGridEntry::Make(prefab, Owner());
    if (entry) {
        // CacheSizes and SetLength rely on this component and don't check for it.
        if (!entry->Owner().Find<LayoutElement>()) {
            entry->Owner().AddComponent<LayoutElement>();
        }
        entry->Owner().SetActive(false);
        // The new entry was added behind the footer. The footer moves back to the end, so that all
        // entries lie between the two spacers, as AddGridEntry expects.
        m_contentFooter->Owner().SetSiblingIndex(static_cast<int>(Owner().Children().size()));
    }
    return entry;
}

void UIPooledScroll::SetLength(LayoutElement& element, float length) const {
    auto with = [&](glm::vec2 size, float along) {
        size[Along()] = along;
        return size;
    };
    // With equal minimum and preferred sizes and no flexible size, the layout has no reason to
    // shrink or stretch the element along the list. Its values across the list are kept.
    element.SetMinSize(with(element.MinSize(), length));
    element.SetPreferredSize(with(element.PreferredSize(), length));
    element.SetFlexibleSize(with(element.FlexibleSize(), 0));
}

void UIPooledScroll::CacheSizes() {
    m_ruler.Lay(GridDataSource().Count(), Gaps(), [this](int) { return m_gridEntrySize; });
    // FitToRuler can add entries to the pool, so the lengths are set after it, and for unused
    // entries too.
    FitToRuler();
    for (const Ref<UIGridEntry>& entry : m_entries.All()) {
        SetLength(*entry->Owner().Find<LayoutElement>(), m_gridEntrySize);
    }
}

void UIPooledScroll::DetectGridChanges(bool resetParentScrollRect) {
    if (!GridDataSource() || !HasEntries()) {
        return;
    }
    FitToWindow();
    if (GridDataSource().Count() != m_ruler.Count()) {
        CacheSizes();
    }
    // The range for a reset is read from the position of the window, so the list has to scroll
    // before the range is calculated.
    if (resetParentScrollRect) {
        SetScrollPosition(CalculateScrollPosition(GridDataSourceFocus()));
    }
    RefreshGridEntries(CalculateGridDataSourceRange(resetParentScrollRect), resetParentScrollRect);
    UpdateVisibility();
    // UpdateVisibility returns early if the range already fits, although RefreshGridEntries may
    // have returned entries. This call makes sure that those are switched off and the spacers are
    // resized.
    OnEntriesChanged();
    Route(UIEventCode::PooledScrollerRefreshed, this);
}

IndexRange UIPooledScroll::CalculateGridDataSourceRange(bool reset) const {
    if (reset) {
        return WantedRange();
    }
    // Each entry keeps its place, so that nothing blinks or drops what the finger drags.
    IndexRange used = m_entries.Range();
    // With entries for items 4 to 9 and 8 items left, the range becomes 4 to 7. With only 3 items
    // left it becomes 4 to 3, which is empty, and the missing entries are added by
    // UpdateVisibility.
    return {used.first, std::max(std::min(used.last, GridDataSource().Count() - 1), used.first - 1)};
}

void UIPooledScroll::RefreshGridEntries(IndexRange range, bool reset) {
    if (m_doShuffle && !reset) {
        Shuffle(range.first);
    }
    while (std::ssize(m_entries.Used()) > range.Count()) {
        RemoveGridEntry(End::Back);
    }
    int index = range.first;
    // All entries get their item again, but only those whose item has changed are told first that
    // they lose the old one. The loop runs over a copy, so callbacks can't disturb it.
    for (const Ref<UIGridEntry>& entry : std::vector(m_entries.Used())) {
        if (entry->DataObject() != GridDataSource()[index]) {
            DeactivateGridEntry(*entry);
        }
        ActivateGridEntry(*entry, index++);
    }
    while (index <= range.last && AddGridEntry(index, End::Back)) {
        ++index;
    }
}

void UIPooledScroll::Shuffle(int firstIndex) {
    GridItems items = GridDataSource();
    bool toFront = !m_entries.Used().empty() && m_entries.Used().front()->DataObject() != items[firstIndex];
    // Entries whose item has left the data are moved to one end. If the entries show E, F, G and H
    // and F is removed, the order becomes E, G, H, F. G and H then keep their entries, and F's
    // entry gets the item that follows H.
    m_entries.Gather(toFront ? End::Front : End::Back, [&](const UIGridEntry& entry) {
        const Param& item = entry.DataObject();
        return item && !item.As<IGridPlaceholder>() && items.IndexOf(item) < 0;
    });
    int place = m_contentHeader->Owner().SiblingIndex();
    for (const Ref<UIGridEntry>& entry : m_entries.Used()) {
        entry->Owner().SetSiblingIndex(++place);
    }
}

void UIPooledScroll::ActivateGridEntry(UIGridEntry& entry, int index) {
    GridItems items = GridDataSource();
    if (index >= items.Count()) {
        DebugUtils::LogError(
            this, fmt::format("UIPooledScroll:ActivateGridEntry - data index {} is outside the upper bounds {}", index,
                              items.Count()));
        return;
    }
    entry.SetDataObjectAndIndex(items[index], index);
    entry.IsOnscreenCallback();
}

void UIPooledScroll::DeactivateGridEntry(UIGridEntry& entry) {
    // The callback comes first, so that it can still read the item that the entry loses.
    entry.IsOffscreenCallback();
    entry.ClearDataObjectAndIndex();
}

bool UIPooledScroll::AddGridEntry(int index, End end) {
    Ref<UIGridEntry> entry = m_entries.Next();
    if (!entry) {
        return false;
    }
    m_entries.Take(entry, end);
    // The entry itself lies before the footer, so taking it out moves the footer down by one. With
    // the header at 0, five entries and the footer at 6, an entry added at the back goes to 5,
    // directly before the footer.
    entry->Owner().SetSiblingIndex(end == End::Front ? m_contentHeader->Owner().SiblingIndex() + 1
                                                     : m_contentFooter->Owner().SiblingIndex() - 1);
    entry->Owner().SetActive(true);
    ActivateGridEntry(*entry, index);
    return true;
}

void UIPooledScroll::RemoveGridEntry(End end) {
    // The entry stays switched on until the change is complete, because it is mostly needed again at the other end.
    DeactivateGridEntry(*m_entries.Return(end));
}

void UIPooledScroll::OnEntriesChanged() {
    for (const Ref<UIGridEntry>& entry : m_entries.Unused()) {
        entry->Owner().SetActive(false);
    }
    UpdateContentHeaderAndFooter();
}

void UIPooledScroll::UpdateContentHeaderAndFooter() {
    auto standFor = [&](LayoutElement& spacer, IndexRange items) {
        SetLength(spacer, m_ruler.LengthOf(items));
        // An active spacer of length 0 would still cost one spacing in the layout, so it is
        // switched off when it stands for no items. With 20 items and entries for 5 to 9, the
        // header stands for 0 to 4 and the footer for 10 to 19.
        spacer.Owner().SetActive(items.Count() > 0);
    };
    IndexRange used = m_entries.Range();
    standFor(*m_contentHeader, {0, used.first - 1});
    standFor(*m_contentFooter, {used.last + 1, m_ruler.Count() - 1});
}

}  // namespace gridlane
