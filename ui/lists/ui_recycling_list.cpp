/*
 * Runs a list inside a scroll view with only about as many entries as the window needs, by reusing
 * those that leave it. The first refresh starts Populate, which joins the scroll view, creates and
 * measures one entry, and then fills the window. Later scroll movements lead to UpdateVisibility,
 * which compares the range of items wanted with the range in use and lets the derived class remove
 * and add entries at the ends. The ruler holds where each item starts and how long it is. It and
 * the window size must be up to date before positions are turned into ranges.
 */
#include "ui/lists/ui_recycling_list.h"

#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "engine/ui/mask.h"
#include "foundation/log/debug_utils.h"
#include "platform/assets/coroutine_delegate.h"

namespace gridlane {

DESCRIBED(UIRecyclingList)

namespace {

/// The size that the entry's layout element demands, or else that of its rectangle.
glm::vec2 AuthoredSize(const UIGridEntry& entry) {
    glm::vec2 size = entry.GetRectTransform().Size();
    if (Ref<LayoutElement> element = entry.Owner().Find<LayoutElement>()) {
        // Each axis is decided on its own. With a preferred size of (0, 80), a minimum of (120, 0)
        // and a rectangle of (100, 60), the result is (120, 80).
        for (int axis : {0, 1}) {
            float asked =
                element->PreferredSize()[axis] > 0 ? element->PreferredSize()[axis] : element->MinSize()[axis];
            size[axis] = asked > 0 ? asked : size[axis];
        }
    }
    return size;
}

}  // namespace

// ---- Filling the list for the first time

void UIRecyclingList::OnInit(const Param& parameter) {
    UIElement::OnInit(parameter);
    if (!m_gridEntryPrefab && !m_gridEntryPrefabName.empty()) {
        m_resourceLoader->LoadResource(
            m_gridEntryPrefabName, false,
            WhileAlive(this, [this](const std::shared_ptr<ObjectTemplate>& prefab) { m_gridEntryPrefab = prefab; }));
    }
}

void UIRecyclingList::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    m_followsScrolling = true;
    if (HasEntries()) {
        DetectGridChanges(true);
    } else {
        // StartPopulating does nothing while its host is inactive, so the request is remembered
        // and OnEnabled tries again.
        m_isAskedToFill = true;
        StartPopulating();
    }
}

void UIRecyclingList::OnEnabled() {
    StartPopulating();
}

void UIRecyclingList::StartPopulating() {
    // The list may be on a panel that isn't active yet, so the routine runs on the game's root if there is one.
    Component* root = Game::Exists() ? Game::CoroutineDelegate().Get() : nullptr;
    Component& host = root ? *root : *this;
    // Refreshes and OnEnabled both lead here, so a routine that is still waiting must not be
    // joined by a second one.
    if (m_isAskedToFill && !m_populating.IsRunning() && host.Owner().IsActiveInHierarchy()) {
        m_populating = host.StartRoutine(Populate());
    }
}

Routine UIRecyclingList::Populate() {
    AWAIT(EndOfFrame);
    AWAIT(Until([this] { return IsReadyToPopulate(); }));
    // The request is used up even if a step below fails. Another attempt then needs another
    // refresh.
    m_isAskedToFill = false;
    if (!JoinScrollView()) {
        co_return;
    }
    // The order matters from here on. JoinScrollView has settled the axis for which InitSettings
    // reads the padding, the first entry must exist before it can be measured, and its size goes
    // into the calculation that CacheSizes uses.
    InitSettings();
    if (!AddToPool()) {
        co_return;
    }
    m_templateSize = AuthoredSize(*m_entries.All().front());
    CalculateGridEntrySize();
    CacheSizes();
    DetectGridChanges(true);
    OnGridPopulated();
    // Until this is set, the late update and the scroll handler leave the entries alone, so the
    // steps above aren't disturbed by the scrolling that they cause.
    m_hasBeenPopulated = true;
}

bool UIRecyclingList::JoinScrollView() {
    m_parentScrollRect = ParentScrollRect();
    if (!m_parentScrollRect || !(m_parentScrollRect->IsVertical() || m_parentScrollRect->IsHorizontal())) {
        DebugUtils::LogError(this, Owner().Path() + " needs a scroll view that scrolls down or across");
        return false;
    }
    // A view that scrolls both ways is treated as vertical.
    m_isVertical = m_parentScrollRect->IsVertical();
    m_parentScrollRect->changed.Add(this, &UIRecyclingList::OnParentScrollRectValueChanged);

    // The list sets its own length. It is anchored at its start, so that nothing moves when the length changes.
    if (Ref<ContentFitter> fitter = Owner().Find<ContentFitter>()) {
        fitter->SetEnabled(false);
    }
    RectTransform& list = ScrollerRectTransform();
    auto atStart = [&](glm::vec2 shares) {
        // The start is the top edge in a vertical list, which is 1, and the left edge in a
        // horizontal one, which is 0. The share across the list is kept.
        shares[Along()] = m_isVertical ? 1 : 0;
        return shares;
    };
    list.SetAnchors(atStart(list.AnchorMin()), atStart(list.AnchorMax()));
    list.SetPivot(atStart(list.Pivot()));
    return true;
}

// Returns null if there is no such group, and then leaves the spacing and padding fields as they
// are.
Ref<LineLayout> UIRecyclingList::ReadLayoutGroup() {
    Ref<LineLayout> group = Owner().Find<LineLayout>();
    if (group) {
        const Padding& padding = group->GetPadding();
        m_layoutGroupSpacing = group->Spacing();
        m_layoutGroupPaddingStart = m_isVertical ? padding.top : padding.left;
        m_layoutGroupPaddingEnd = m_isVertical ? padding.bottom : padding.right;
    }
    return group;
}

bool UIRecyclingList::AddToPool() {
    std::shared_ptr<ObjectTemplate> prefab = GridEntryPrefab();
    Ref<UIGridEntry> entry = prefab ? SetupGridEntry(*prefab) : nullptr;
    if (entry) {
        // The number of entries so far keeps the names apart: the first entry gets a 0, the next
        // one a 1.
        entry->Owner().SetName(entry->Owner().Name() + std::to_string(m_entries.All().size()));
        m_entries.Add(entry);
    }
    return static_cast<bool>(entry);
}

// ---- Calculating sizes

void UIRecyclingList::CalculateGridEntrySize() {
    m_viewSize = m_parentScrollRect->Viewport().Size();
    float view = m_viewSize[Along()];
    float n = m_numVisibleGridEntries;
    // A fractional count lets the last entry show in part. With a view of 1000, 3.5 entries, a
    // start padding of 20 and a spacing of 10, there are 3 gaps and 950 remain, so an entry is 272
    // long. A count of 0 takes the length from the template instead.
    float room = view - m_layoutGroupPaddingStart - (std::ceil(n) - 1) * m_layoutGroupSpacing;
    m_gridEntrySize = std::max(n > 0 ? std::ceil(room / n) : m_templateSize[Along()], 0.f);
    if (n <= 0 && m_gridEntrySize == 0) {
        DebugUtils::LogError(this, "The entries of " + Owner().Path() + " have no preferred or minimum size");
    }
    float step = m_gridEntrySize + m_layoutGroupSpacing;
    // The check prevents a division by zero, and also covers a negative spacing that cancels out
    // the entry's size.
    m_maxNumGridEntriesVisible = m_gridEntrySize > 0 && step > 0 ? static_cast<int>(std::ceil(view / step)) : 0;
    // At least one extra entry is needed, because a window between two places shows parts of both.
    // Entries 100 apart fill a window of 300 with three, but after scrolling by 50 four of them
    // are visible.
    m_maxNumBufferGridEntries = std::max(m_numBufferGridEntriesAtStart + m_numBufferGridEntriesAtEnd, 1);
}

void UIRecyclingList::FitToRuler() {
    RectTransform& list = ScrollerRectTransform();
    glm::vec2 size = list.Size();
    size[Along()] = m_ruler.Length();
    list.SetSize(size);

    // If the list has become shorter, the window must not show the empty space after it.
    glm::vec2 place = list.AnchoredPosition();
    // A vertical list moves up, towards positive y, and a horizontal one moves left, towards
    // negative x. If a list in a window of 500 shrinks to 700, a y of 900 is reduced to 200.
    place[Along()] =
        m_isVertical ? std::clamp(place.y, 0.f, HiddenLength()) : std::clamp(place.x, -HiddenLength(), 0.f);
    list.SetAnchoredPosition(place);

    glm::vec2 seen = SeenSpan();
    // Single items can be shorter than the usual size, and the visible span can be longer than the
    // viewport, so the ruler may call for more entries than the first figure.
    int needed = std::max(m_maxNumGridEntriesVisible + m_maxNumBufferGridEntries,
                          m_gridEntrySize > 0 ? m_ruler.MostWithin(seen[1] - seen[0]) : 0);
    // The pool only grows here. A failure to create an entry ends the loop.
    while (std::ssize(m_entries.All()) < needed && AddToPool()) {
    }
}

void UIRecyclingList::LateUpdateCallback() {
    UIElement::LateUpdateCallback();
    if (m_hasBeenPopulated && FitToWindow()) {
        UpdateVisibility();
        // UpdateVisibility skips this if the range is unchanged, but the sizes have changed with
        // the window.
        OnEntriesChanged();
    }
}

bool UIRecyclingList::FitToWindow() {
    if (HasKnownWindow()) {
        return false;
    }
    auto wasAt = [this](float progress) { return std::abs(m_lastProgress - progress) < 1e-3f; };
    // The last progress was noted with the old window, so it is compared with the focus item's
    // place before the sizes are calculated anew. A list at its end stays there, one at its focus
    // item stays at that item, and any other keeps its share of the way.
    int focus = GridDataSource().IndexOf(GridDataSourceFocus());
    bool wasAtFocus = focus >= 0 && wasAt(ProgressAt(focus));
    float progress = wasAt(1) ? 1 : Progress();
    // This also stores the new window size, so the next call returns early and the scroll handler
    // works again.
    CalculateGridEntrySize();
    CacheSizes();
    progress = wasAtFocus ? ProgressAt(focus) : progress;
    SetScrollPosition(m_isVertical ? 1 - progress : progress);
    return true;
}

bool UIRecyclingList::HasKnownWindow() const {
    return m_parentScrollRect->Viewport().Size() == m_viewSize;
}

Rect UIRecyclingList::CalculateGridEntryRect(int index) const {
    Rect rect = ScrollerRectTransform().GetRect();
    float start = m_ruler.StartOf(index);
    float length = m_ruler.LengthOf(index);
    // The y axis points up, so vertical distances are subtracted from the top edge. With the top
    // at 0, an item that starts at 200 and is 80 long has its lower edge at -280.
    rect.min[Along()] = m_isVertical ? rect.Max().y - start - length : rect.min.x + start;
    rect.size[Along()] = length;
    return rect;
}

glm::vec2 UIRecyclingList::GetGridEntryPosition(int entryIndex) const {
    Rect rect = CalculateGridEntryRect(entryIndex);
    return {rect.min.x, rect.Max().y};
}

// ---- Showing the entries in the window

void UIRecyclingList::OnHasTransitionedIn() {
    UIElement::OnHasTransitionedIn();
    m_followsScrolling = true;
}

void UIRecyclingList::OnWillTransitionOut() {
    UIElement::OnWillTransitionOut();
    // Scrolling is still recorded after this, but it no longer moves entries until the list is
    // refreshed or has transitioned in again.
    m_followsScrolling = false;
}

void UIRecyclingList::OnParentScrollRectValueChanged() {
    if (!HasKnownWindow()) {
        return;  // FitToWindow must still know where the list was
    }
    float before = std::exchange(m_lastProgress, Progress());
    if (m_hasBeenPopulated && m_followsScrolling) {
        // If the progress is the same, as when the list is pulled beyond its end, the last
        // direction is kept.
        m_movesForward = m_lastProgress == before ? m_movesForward : m_lastProgress > before;
        UpdateVisibility();
    }
}

glm::vec2 UIRecyclingList::SeenSpan() const {
    const RectTransform& viewport = m_parentScrollRect->Viewport();
    glm::vec2 min = viewport.GetRect().min;
    glm::vec2 max = viewport.GetRect().Max();
    // Without a mask, items outside the viewport can be seen as well, so the whole canvas counts
    // as the window.
    bool isMasked = viewport.Owner().Find<Mask>() || m_parentScrollRect->Owner().Find<Mask>();
    if (Ref<Canvas> canvas = isMasked ? nullptr : Canvas::Of(viewport.Owner())) {
        std::array<glm::vec3, 4> corners = canvas->GetRectTransform().WorldCorners();
        min = viewport.PointToLocal(corners[0]);
        max = viewport.PointToLocal(corners[2]);
    }
    float start = ScrollerRectTransform().LocalPosition()[Along()];
    // The result is measured from the start of the list. If the viewport reaches from -500 to 0
    // and a vertical list has moved up to 200, the span is 200 to 700.
    return m_isVertical ? glm::vec2(start - max.y, start - min.y) : glm::vec2(min.x - start, max.x - start);
}

IndexRange UIRecyclingList::WantedRange() const {
    // The ruler can lag behind the data until the next refresh, so the smaller of the two counts
    // sets the limit.
    int last = std::min(m_ruler.Count(), GridDataSource().Count()) - 1;
    if (last < m_maxNumGridEntriesVisible && m_ruler.Length() <= m_viewSize[Along()]) {
        return {0, last};
    }
    glm::vec2 seen = SeenSpan();
    IndexRange range = m_ruler.Within(seen[0], seen[1]);
    if (UsesBuffers()) {
        // The visible items come first, then those towards which the player is scrolling.
        int spare = std::max(static_cast<int>(m_entries.All().size()) - range.Count(), 0);
        // With 10 entries, 6 visible items and buffers of 2 at the start and 3 at the end, 4
        // entries are spare: 3 go ahead and 1 stays behind. Visible items 5 to 10 then become 4 to
        // 13 when moving forward, or 2 to 11 when moving back.
        int ahead = std::clamp(m_numBufferGridEntriesAtEnd, 0, spare);
        int behind = std::clamp(m_numBufferGridEntriesAtStart, 0, spare - ahead);
        range.first -= m_movesForward ? behind : ahead;
        range.last += m_movesForward ? ahead : behind;
    }
    return {std::max(range.first, 0), std::min(range.last, last)};
}

void UIRecyclingList::UpdateVisibility() {
    IndexRange wanted = WantedRange();
    if (!GridDataSource() || wanted == m_entries.Range()) {
        return;
    }
    // Entries are removed before others are added, so that the pool can hand them out again at
    // once. Going from items 3 to 8 to items 5 to 10 frees the entries of 3 and 4, which then show
    // 9 and 10.
    while (!m_entries.Used().empty() && !wanted.Contains(m_entries.Range().last)) {
        RemoveGridEntry(End::Back);
    }
    while (!m_entries.Used().empty() && !wanted.Contains(m_entries.Range().first)) {
        RemoveGridEntry(End::Front);
    }
    // If nothing is kept, an empty range just before the first wanted item makes the second loop
    // add them all. Both loops work outwards from the kept entries, so the range in use has no
    // holes, and they stop when the pool has run out.
    IndexRange kept = m_entries.Used().empty() ? IndexRange{wanted.first, wanted.first - 1} : m_entries.Range();
    for (int i = kept.first - 1; i >= wanted.first && AddGridEntry(i, End::Front); --i) {
    }
    for (int i = kept.last + 1; i <= wanted.last && AddGridEntry(i, End::Back); ++i) {
    }
    OnEntriesChanged();
}

// ---- Scrolling

float UIRecyclingList::HiddenLength() const {
    return std::max(m_ruler.Length() - m_viewSize[Along()], 0.f);
}

float UIRecyclingList::Progress() const {
    float position = m_parentScrollRect ? m_parentScrollRect->NormalizedPosition()[Along()] : DefaultScrollPosition();
    // Vertical scroll positions run from 1 at the top to 0 at the bottom, while progress runs from
    // 0 at the start to 1 at the end.
    return std::clamp(m_isVertical ? 1 - position : position, 0.f, 1.f);
}

float UIRecyclingList::ProgressAt(int index) const {
    // In a list of 2000 with a window of 500, an item at 600 gives 600 / 1500 = 0.4. An item at
    // 1800 can't reach the start of the window, so it gives 1.
    return HiddenLength() > 0 ? std::min(m_ruler.StartOf(index) / HiddenLength(), 1.f) : 0;
}

float UIRecyclingList::DefaultScrollPosition() const {
    return m_isVertical ? m_parentScrollRectDefaultVerticalNormalizedPosition
                        : m_parentScrollRectDefaultHorizontalNormalizedPosition;
}

float UIRecyclingList::CalculateScrollPosition(const Param& item) const {
    int index = GridDataSource().IndexOf(item);
    if (index < 0) {
        return DefaultScrollPosition();
    }
    return m_isVertical ? 1 - ProgressAt(index) : ProgressAt(index);
}

void UIRecyclingList::SetScrollPosition(float position) {
    // Movement left over from a swipe would carry the list away from the new position.
    m_parentScrollRect->StopMovement();
    if (m_isVertical) {
        m_parentScrollRect->SetVerticalPosition(position);
    } else {
        m_parentScrollRect->SetHorizontalPosition(position);
    }
}

void UIRecyclingList::ScrollToPosition(float target) {
    StopRoutine(m_gliding);
    m_isScrollingToObject = true;
    Route(UIEventCode::Screen_EnableInput, false);
    // A routine can't run on an inactive list, so in that case the list jumps to the target and
    // input is enabled again right away.
    if (HasEntries() && IsActiveAndEnabled()) {
        m_gliding = StartRoutine(Glide(target));
        return;
    }
    if (HasEntries()) {
        SetScrollPosition(target);
    }
    EndGlide();
}

Routine UIRecyclingList::Glide(float target) {
    float from = m_parentScrollRect->NormalizedPosition()[Along()];
    // The farther the way, the longer the glide. With times of 0.3 and 1, half the length of the
    // list takes 0.65 seconds.
    float duration = std::lerp(m_minTimeToScrollEntries, m_maxTimeToScrollEntries, std::abs(target - from));
    // Unscaled time keeps the glide going at its usual speed when the game's time is slowed or
    // paused.
    double start = Clock::UnscaledTime();
    for (float passed = 0; passed < duration; passed = static_cast<float>(Clock::UnscaledTime() - start)) {
        SetScrollPosition(std::lerp(from, target, CurveUtils::ApplyCurve(m_scrollCurve, passed / duration)));
        AWAIT(NextFrame);
    }
    // The loop ends at a frame that is past the duration, so the exact target is set here.
    SetScrollPosition(target);
    EndGlide();
}

void UIRecyclingList::EndGlide() {
    // Input is enabled only if a scroll had disabled it, and only once, because OnDisabled also
    // calls this when nothing is gliding.
    if (std::exchange(m_isScrollingToObject, false)) {
        Route(UIEventCode::Screen_EnableInput, true);
    }
}

void UIRecyclingList::OnDisabled() {
    // A glide that is stopped here doesn't reach its own EndGlide, so without the call below input
    // would stay disabled.
    StopRoutine(m_gliding);
    EndGlide();
}

}  // namespace gridlane
