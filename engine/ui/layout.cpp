/*
 * Sizes and places interface rectangles by their contents and by the groups around them. A change
 * marks the topmost group affected, and Run then arranges the marked objects in rounds until
 * nothing new is marked. Each round settles the widths of a whole tree before its heights, because
 * a height may depend on a width. Measuring asks the components for their wishes, while arranging
 * hands the real room down to the children. Groups remember their measurements and the size they
 * were arranged for, so unchanged branches are skipped.
 */
#include "engine/ui/layout.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <unordered_set>

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"

namespace engine {

namespace {

/// Objects that are to be laid out again, with all below them. One may be listed more than once.
std::vector<Ref<SceneObject>>& Outdated() {
    static std::vector<Ref<SceneObject>> outdated;
    return outdated;
}

int Index(Axis axis) {
    return static_cast<int>(axis);
}

// A disabled group counts as none, so it also ends the climb in MarkChanged.
LayoutGroup* GroupOf(const SceneObject& object) {
    LayoutGroup* group = object.Find<LayoutGroup>().Get();
    return group && group->IsEnabled() ? group : nullptr;
}

bool IsLaidOut(const SceneObject& child) {
    if (!child.IsActiveSelf() || !child.GetRect()) {
        return false;
    }
    Ref<LayoutElement> element = child.Find<LayoutElement>();
    // Without an enabled LayoutElement a child takes part; only an enabled one can take it out.
    return !element || !element->IsEnabled() || !element->IgnoresLayout();
}

}  // namespace

LayoutSize Layout::Measure(const SceneObject& object, Axis axis) {
    LayoutSize found;
    int priorities[3] = {-1, -1, -1};
    for (const auto& component : object.Components()) {
        auto* sized = dynamic_cast<ILayoutSized*>(component.get());
        if (!sized || !component->IsEnabled()) {
            continue;
        }
        LayoutSize said = sized->Measure(axis);
        // Smallest, preferred and flexible size are decided separately. A negative value has no
        // say, a higher priority replaces what was kept, and equal priorities keep the larger
        // value: 100 at priority 0 and then 40 and 60 at priority 1 give 60.
        auto consider = [&](float value, float& kept, int& priority) {
            if (value >= 0 && sized->LayoutPriority() >= priority) {
                kept = sized->LayoutPriority() > priority ? value : std::max(value, kept);
                priority = sized->LayoutPriority();
            }
        };
        consider(said.min, found.min, priorities[0]);
        consider(said.preferred, found.preferred, priorities[1]);
        consider(said.flexible, found.flexible, priorities[2]);
    }
    found.min = std::max(found.min, 0.f);
    // Callers can rely on the preferred size being at least the smallest one, and on nothing being
    // negative.
    found.preferred = std::max(found.preferred, found.min);
    found.flexible = std::max(found.flexible, 0.f);
    return found;
}

void Layout::MarkChanged(const SceneObject& object) {
    Ref<SceneObject> top = const_cast<SceneObject&>(object);
    if (LayoutGroup* own = GroupOf(object)) {
        // Clears the measurements too, as they were made from the old content.
        own->m_isMeasured[0] = own->m_isMeasured[1] = own->m_isArranged = false;
    }
    // Climbs as long as each parent has an enabled group, since the size of a child may change
    // every group above it. Only the topmost is listed; the cleared flags lead ArrangeBelow back
    // down to the place of the change.
    for (Ref<SceneObject> parent = object.Parent(); parent; parent = parent->Parent()) {
        LayoutGroup* group = GroupOf(*parent);
        if (!group) {
            break;
        }
        group->m_isMeasured[0] = group->m_isMeasured[1] = group->m_isArranged = false;
        top = parent;
    }
    Canvas::JoinFrame();
    // Compares with the last entry only, which catches repeated changes in one tree cheaply. Run
    // sorts out other duplicates.
    if (Outdated().empty() || Outdated().back() != top) {
        Outdated().push_back(top);
    }
}

void Layout::ArrangeBelow(SceneObject& object, Axis axis) {
    Ref<ContentFitter> fitter = object.Find<ContentFitter>();
    if (fitter && fitter->IsEnabled()) {
        // The fitter goes first, because the group shares out the size that the fitter sets.
        fitter->Apply(axis);
    }
    LayoutGroup* own = GroupOf(object);
    if (!own) {
        return;
    }
    own->Arrange(axis);
    own->m_arrangedFor[Index(axis)] = object.GetRect()->Size()[Index(axis)];
    // Only the vertical pass completes the arrangement. After the horizontal one the flag stays
    // false, so that the vertical pass comes here as well.
    own->m_isArranged |= axis == Axis::Vertical;
    for (SceneObject* child : object.Children()) {
        LayoutGroup* group = child->IsActiveSelf() ? GroupOf(*child) : nullptr;
        float size = group ? child->GetRect()->Size()[Index(axis)] : 0;
        // A child group that is arranged and has kept its size is skipped with everything below
        // it.
        if (group && (!group->m_isArranged || group->m_arrangedFor[Index(axis)] != size)) {
            group->m_isArranged = false;  // a new width may change the heights
            ArrangeBelow(*child, axis);
        }
    }
    if (axis == Axis::Horizontal) {
        // The children have new widths now, so a height measured before, such as that of wrapped
        // text, may be wrong.
        own->m_isMeasured[Index(Axis::Vertical)] = false;
    }
}

void Layout::ArrangeGuarded(SceneObject& object) {
    try {
        // The widths of the whole tree come first, as the vertical pass measures heights at these
        // widths.
        ArrangeBelow(object, Axis::Horizontal);
        ArrangeBelow(object, Axis::Vertical);
    } catch (...) {
        // Caught here so that the other objects of the round are still arranged.
        Log::Exception("The layout of " + object.Path());
    }
}

void Layout::Run(const std::function<void()>& update) {
    // One change may lead to others: a width to a height, a height to that of the list around it.
    constexpr int kMostRounds = 16;
    for (int round = 0; round < kMostRounds; ++round) {
        update();
        // Takes the list and leaves an empty one, so marks made while arranging wait for the next
        // round.
        std::vector<Ref<SceneObject>> objects = std::exchange(Outdated(), {});
        if (objects.empty()) {
            return;
        }
        std::unordered_set<const SceneObject*> arranged;
        for (const Ref<SceneObject>& object : objects) {
            // An object may have gone or been switched off since it was marked, and it is arranged
            // once per round however often it was listed.
            if (object && object->IsActiveInHierarchy() && object->GetRect() && arranged.insert(object.Get()).second) {
                ArrangeGuarded(*object);
            }
        }
    }
    // What is still marked stays in the list for the next call.
    Log::Warning("The layout doesn't come to rest");
}

void Layout::NoteUpdated(SceneObject& object, glm::vec2 sizeBefore, glm::vec2 size, bool hasOtherChildren) {
    if (size == sizeBefore && !hasOtherChildren) {
        return;
    }
    LayoutGroup* group = GroupOf(object);
    // A group that was already arranged for this very size needs no new round, which is what lets
    // Run come to an end. Without a group, a ContentFitter is reason enough.
    if (group ? hasOtherChildren || group->m_arrangedFor != size : bool(object.Find<ContentFitter>())) {
        MarkChanged(object);
    }
    LayoutGroup* around = object.Parent() ? GroupOf(*object.Parent()) : nullptr;
    // The group around is marked only for a changed side that it heeds; otherwise its own placing
    // of children would keep causing rounds.
    if (around && ((size.x != sizeBefore.x && around->HeedsChildSize(Axis::Horizontal)) ||
                   (size.y != sizeBefore.y && around->HeedsChildSize(Axis::Vertical)))) {
        MarkChanged(around->Owner());
    }
}

DESCRIBED(LayoutElement)

void LayoutElement::OnEnabled() {
    Layout::MarkChanged(Owner());
}
void LayoutElement::OnDisabled() {
    Layout::MarkChanged(Owner());
}

void LayoutElement::SetMinSize(glm::vec2 size) {
    if (size != minSize) {
        minSize = size;
        Layout::MarkChanged(Owner());
    }
}
void LayoutElement::SetPreferredSize(glm::vec2 size) {
    if (size != preferredSize) {
        preferredSize = size;
        Layout::MarkChanged(Owner());
    }
}
void LayoutElement::SetFlexibleSize(glm::vec2 size) {
    if (size != flexibleSize) {
        flexibleSize = size;
        Layout::MarkChanged(Owner());
    }
}

LayoutSize LayoutElement::Measure(Axis axis) const {
    int i = Index(axis);
    // Negative entries are passed on as they are, and Layout::Measure ignores them.
    return {minSize[i], preferredSize[i], flexibleSize[i]};
}

DESCRIBED(LayoutGroup)

void LayoutGroup::OnEnabled() {
    MarkChanged();
}
void LayoutGroup::OnDisabled() {
    MarkChanged();
}

void LayoutGroup::SetPadding(const Padding& newPadding) {
    padding = newPadding;
    MarkChanged();
}
void LayoutGroup::SetAlign(Align newAlign) {
    align = newAlign;
    MarkChanged();
}

LayoutSize LayoutGroup::Measure(Axis axis) const {
    int i = Index(axis);
    // Kept until MarkChanged clears the flag or, for heights, until the horizontal pass does.
    if (!m_isMeasured[i]) {
        m_measured[i] = WorkOutSize(axis);
        m_isMeasured[i] = true;
    }
    return m_measured[i];
}

std::vector<RectTransform*> LayoutGroup::LaidOutChildren() const {
    std::vector<RectTransform*> children;
    for (SceneObject* child : Owner().Children()) {
        if (IsLaidOut(*child)) {
            children.push_back(child->GetRect().Get());
        }
    }
    return children;
}

float LayoutGroup::PaddingAlong(Axis axis) const {
    return axis == Axis::Horizontal ? padding.left + padding.right : padding.top + padding.bottom;
}

float LayoutGroup::Inside(Axis axis) const {
    // Can be negative when the padding is larger than the rectangle.
    return Owner().GetRect()->Size()[Index(axis)] - PaddingAlong(axis);
}

float LayoutGroup::AlignShare(Axis axis) const {
    int place = static_cast<int>(align);
    // The nine alignments are numbered row by row, three to a row. Number 5 is column 2 of row 1,
    // which gives 1 across and 0.5 down: right, and halfway between top and bottom.
    return static_cast<float>(axis == Axis::Horizontal ? place % 3 : place / 3) / 2;
}

float LayoutGroup::AlignedStart(Axis axis, float content) const {
    float before = axis == Axis::Horizontal ? padding.left : padding.top;
    // With 10 padding on the left, 200 inside, content of 100 and a share of 0.5, the content
    // starts at 60. Content larger than the room gives a negative rest and sticks out on the sides
    // that the share decides.
    return before + (Inside(axis) - content) * AlignShare(axis);
}

// Puts the child at a distance from the left or upper edge of its parent. A negative size keeps
// the size it has.
void LayoutGroup::Place(RectTransform& child, Axis axis, float distance, float size) {
    int i = Index(axis);
    float anchor = axis == Axis::Horizontal ? 0 : 1;
    if (child.AnchorMin()[i] != anchor || child.AnchorMax()[i] != anchor) {
        // The size delta is relative to the anchors, so the size has to be read before they move
        // and set again afterwards.
        float sizeBefore = child.Size()[i];
        glm::vec2 min = child.AnchorMin();
        glm::vec2 max = child.AnchorMax();
        min[i] = max[i] = anchor;
        child.SetAnchors(min, max);
        size = size < 0 ? sizeBefore : size;
    }
    glm::vec2 delta = child.SizeDelta();
    if (size >= 0 && delta[i] != size) {
        delta[i] = size;
        child.SetSizeDelta(delta);
    }
    glm::vec2 position = child.AnchoredPosition();
    // The anchored position is that of the pivot, and y points up. At distance 10, a child 40 high
    // with its pivot in the middle gets -10 - 20 = -30.
    float place =
        axis == Axis::Horizontal ? distance + delta.x * child.Pivot().x : -distance - delta.y * (1 - child.Pivot().y);
    // Writes only real differences, so that arranging a settled child again changes nothing.
    if (position[i] != place) {
        position[i] = place;
        child.SetAnchoredPosition(position);
    }
}

DESCRIBED(LineLayout)
DESCRIBED(VerticalLayout)
DESCRIBED(HorizontalLayout)

void LineLayout::SetSpacing(float newSpacing) {
    spacing = newSpacing;
    MarkChanged();
}
void LineLayout::SetControls(bool width, bool height) {
    controlsWidth = width;
    controlsHeight = height;
    MarkChanged();
}
void LineLayout::SetExpands(bool width, bool height) {
    expandsWidth = width;
    expandsHeight = height;
    MarkChanged();
}

LayoutSize LineLayout::SizeOf(const RectTransform& child, Axis axis) const {
    LayoutSize size;
    if (Controls(axis)) {
        size = Layout::Measure(child.Owner(), axis);
    } else {
        // A child whose size isn't controlled can neither shrink nor grow, so its present size is
        // both smallest and preferred.
        size.min = size.preferred = child.Size()[Index(axis)];
        size.flexible = 0;
    }
    return size;
}

LayoutSize LineLayout::ShareOf(const RectTransform& child, Axis axis) const {
    LayoutSize size = SizeOf(child, axis);
    // Expanding gives every child at least one share of the spare room. WorkOutSize uses SizeOf
    // instead, so this isn't passed on to the group around as a wish.
    size.flexible = Expands(axis) ? std::max(size.flexible, 1.f) : size.flexible;
    return size;
}

LayoutSize LineLayout::WorkOutSize(Axis axis) const {
    std::vector<RectTransform*> children = LaidOutChildren();
    LayoutSize all{0, 0, 0};
    bool along = axis == Direction();
    for (const RectTransform* child : children) {
        LayoutSize size = SizeOf(*child, axis);
        // Sizes add up along the line, while across it the largest child decides. Three children
        // of 50 with spacing 10 and padding 5 on both sides want 150 + 20 + 10 = 180 along the
        // line.
        all.min = along ? all.min + size.min : std::max(all.min, size.min);
        all.preferred = along ? all.preferred + size.preferred : std::max(all.preferred, size.preferred);
        all.flexible = along ? all.flexible + size.flexible : std::max(all.flexible, size.flexible);
    }
    float around = PaddingAlong(axis);
    if (along && !children.empty()) {
        around += spacing * static_cast<float>(children.size() - 1);
    }
    return {all.min + around, all.preferred + around, all.flexible};
}

void LineLayout::Arrange(Axis axis) {
    if (axis == Direction()) {
        ArrangeAlong(axis, LaidOutChildren());
    } else {
        ArrangeAcross(axis, LaidOutChildren());
    }
}

void LineLayout::ArrangeAlong(Axis axis, const std::vector<RectTransform*>& children) {
    if (children.empty()) {
        return;
    }
    std::vector<LayoutSize> sizes;
    LayoutSize all{0, 0, 0};
    for (const RectTransform* child : children) {
        sizes.push_back(ShareOf(*child, axis));
        all = {all.min + sizes.back().min, all.preferred + sizes.back().preferred,
               all.flexible + sizes.back().flexible};
    }
    float gaps = spacing * static_cast<float>(children.size() - 1);
    float room = Inside(axis) - gaps;
    // Spare room and a shortage exclude each other: either this is 0 or the share below is 1.
    float spare = std::max(room - all.preferred, 0.f);
    // When there is too little room, all children give up the same share of what they want beyond their smallest size.
    float share = all.preferred > all.min ? std::clamp((room - all.min) / (all.preferred - all.min), 0.f, 1.f) : 1;
    float taken = Controls(axis) ? all.min + (all.preferred - all.min) * share : all.preferred;
    // Flexible children use up the whole room, so nothing is left to align and the line starts at
    // the padding.
    float start = AlignedStart(axis, (all.flexible > 0 ? std::max(room, taken) : taken) + gaps);
    for (size_t i = 0; i < children.size(); ++i) {
        const LayoutSize& size = sizes[i];
        float given = size.min + (size.preferred - size.min) * share;
        // Spare room goes by flexible size: 100 split between 1 and 3 adds 25 and 75.
        given += all.flexible > 0 ? spare * size.flexible / all.flexible : 0;
        if (Controls(axis)) {
            Place(*children[i], axis, start, given);
        } else {
            // The child keeps its size and is aligned within the space it was given.
            Place(*children[i], axis, start + (given - size.preferred) * AlignShare(axis), -1);
        }
        start += given + spacing;
    }
}

void LineLayout::ArrangeAcross(Axis axis, const std::vector<RectTransform*>& children) {
    float room = Inside(axis);
    for (RectTransform* child : children) {
        LayoutSize size = ShareOf(*child, axis);
        // A flexible child fills the room and others get at most the room, but none gets less than
        // its smallest size: with room 100, preferred 150 and smallest 120 it gets 120 and sticks
        // out.
        float given = std::max(size.min, size.flexible > 0 ? room : std::min(size.preferred, room));
        if (Controls(axis)) {
            Place(*child, axis, AlignedStart(axis, given), given);
        } else {
            Place(*child, axis, AlignedStart(axis, size.preferred), -1);
        }
    }
}

DESCRIBED(GridLayout)

void GridLayout::SetCellSize(glm::vec2 size) {
    cellSize = size;
    MarkChanged();
}
void GridLayout::SetSpacing(glm::vec2 newSpacing) {
    spacing = newSpacing;
    MarkChanged();
}
void GridLayout::SetFixed(int fixedColumns, int fixedRows) {
    columns = fixedColumns;
    rows = fixedRows;
    MarkChanged();
}

// Returns columns and rows. A fixed number of columns wins over fixed rows. `asWanted` asks for a
// shape that doesn't depend on the present width.
glm::ivec2 GridLayout::Cells(int children, bool asWanted) const {
    int across = columns;
    if (across <= 0 && rows > 0) {
        // Rounds up: 7 children in 3 rows need 3 columns.
        across = (children + rows - 1) / rows;
    } else if (across <= 0 && asWanted) {
        // About square: 7 children get 3 columns.
        across = static_cast<int>(std::ceil(std::sqrt(static_cast<float>(children))));
    } else if (across <= 0) {
        float step = std::max(cellSize.x + spacing.x, 1.f);
        // The last column needs no gap, so one spacing is added to the room: 200 inside with cells
        // of 50 and gaps of 10 gives 210 / 60, so 3 columns. The 0.01 keeps a rounding error from
        // costing a column that just fits.
        across = static_cast<int>((Inside(Axis::Horizontal) + spacing.x + 0.01f) / step);
    }
    // At least one column, even in a rectangle that is too narrow, as the next line divides by it.
    across = std::max(across, 1);
    return {across, (children + across - 1) / across};
}

LayoutSize GridLayout::WorkOutSize(Axis axis) const {
    int i = Index(axis);
    auto count = static_cast<int>(LaidOutChildren().size());
    auto length = [&](int cells) {
        // One gap fewer than cells; no cells give just the padding.
        return PaddingAlong(axis) + std::max(0.f, static_cast<float>(cells) * (cellSize[i] + spacing[i]) - spacing[i]);
    };
    // The wanted width can't depend on the present width, but the height follows from the columns
    // that really fit, so it is right only after the horizontal pass.
    float wanted = length(Cells(count, axis == Axis::Horizontal)[i]);
    // With nothing fixed, the grid can shrink to a single column, and that is its smallest width.
    bool bends = axis == Axis::Horizontal && columns <= 0 && rows <= 0;
    return {bends ? length(1) : wanted, wanted, -1};
}

void GridLayout::Arrange(Axis axis) {
    int i = Index(axis);
    std::vector<RectTransform*> children = LaidOutChildren();
    auto count = static_cast<int>(children.size());
    glm::ivec2 cells = Cells(count, false);
    float step = cellSize[i] + spacing[i];
    // A row that isn't full is aligned by the cells in it: 2 children where 5 columns fit count as
    // 2.
    int used = std::min(cells[i], count);
    float start = AlignedStart(axis, static_cast<float>(used) * step - spacing[i]);
    for (int n = 0; n < count; ++n) {
        // Fills row by row: with 3 columns, child 4 comes to column 1 of row 1, counted from 0.
        int place = axis == Axis::Horizontal ? n % cells.x : n / cells.x;
        Place(*children[static_cast<size_t>(n)], axis, start + static_cast<float>(place) * step, cellSize[i]);
    }
}

DESCRIBED(ContentFitter)

void ContentFitter::OnEnabled() {
    Layout::MarkChanged(Owner());
}

void ContentFitter::SetFit(Fit newWidth, Fit newHeight) {
    width = newWidth;
    height = newHeight;
    Layout::MarkChanged(Owner());
}

// ArrangeBelow calls it once for each axis, before the object's own group shares out the room.
void ContentFitter::Apply(Axis axis) {
    Fit fit = axis == Axis::Horizontal ? width : height;
    if (fit == Fit::Keep) {
        return;
    }
    LayoutSize wanted = Layout::Measure(Owner(), axis);
    RectTransform& rect = *Owner().GetRect();
    glm::vec2 size = rect.Size();
    float given = fit == Fit::Min ? wanted.min : wanted.preferred;
    // Setting an equal size is avoided, so a fitted object comes to rest.
    if (size[Index(axis)] != given) {
        size[Index(axis)] = given;
        rect.SetSize(size);
    }
}

}  // namespace engine
