// Rectangles that place themselves: groups that lay out their children, and what these say about their size.
#pragma once

#include <functional>

#include "engine/scene/component.h"
#include "engine/scene/transform.h"

namespace engine {

enum class Axis { Horizontal, Vertical };

/// The size that an element wants along an axis, in canvas units. A negative value means that it doesn't say.
struct LayoutSize {
    float min = -1;
    float preferred = -1;
    float flexible = -1;  // its share of what is left over
};

/// Components that know their size: labels, images, groups, and LayoutElement, which has priority over the others.
class ILayoutSized {
public:
    virtual ~ILayoutSized() = default;
    virtual LayoutSize Measure(Axis axis) const = 0;
    virtual int LayoutPriority() const { return 0; }
};

class Layout {
public:
    /// The size that an object wants: each value is taken from the component with the highest priority among those that
    /// give it. No value is negative any more.
    static LayoutSize Measure(const SceneObject& object, Axis axis);
    /// Call it when an object wants another size: the groups around it are laid out before the next drawing.
    static void MarkChanged(const SceneObject& object);

    /// Only canvases call these two. `update` looks for rectangles that have changed and calls NoteUpdated for them.
    static void Run(const std::function<void()>& update);
    static void NoteUpdated(SceneObject& object, glm::vec2 sizeBefore, glm::vec2 size, bool hasOtherChildren);

private:
    static void ArrangeBelow(SceneObject& object, Axis axis);
    static void ArrangeGuarded(SceneObject& object);
};

/// Gives an object a size that its other components don't give, or overrides theirs.
class LayoutElement : public Component, public ILayoutSized {
    DESCRIBE(LayoutElement, Component, minSize, preferredSize, flexibleSize, ignoresLayout)
public:
    glm::vec2 MinSize() const { return minSize; }
    glm::vec2 PreferredSize() const { return preferredSize; }
    glm::vec2 FlexibleSize() const { return flexibleSize; }
    bool IgnoresLayout() const { return ignoresLayout; }
    /// A negative value leaves the size to the other components.
    void SetMinSize(glm::vec2 size);
    void SetPreferredSize(glm::vec2 size);
    void SetFlexibleSize(glm::vec2 size);
    void SetMinHeight(float height) { SetMinSize({minSize.x, height}); }
    void SetPreferredWidth(float width) { SetPreferredSize({width, preferredSize.y}); }
    void SetPreferredHeight(float height) { SetPreferredSize({preferredSize.x, height}); }

    LayoutSize Measure(Axis axis) const override;
    int LayoutPriority() const override { return 1; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFieldChanged(const FieldInfo&) override { Layout::MarkChanged(Owner()); }

private:
    glm::vec2 minSize{-1};
    glm::vec2 preferredSize{-1};
    glm::vec2 flexibleSize{-1};
    bool ignoresLayout = false;
};

/// The space between a group's edges and its children, in canvas units.
struct Padding {
    float left = 0;
    float right = 0;
    float top = 0;
    float bottom = 0;
    friend bool operator==(const Padding&, const Padding&) = default;
    MEMBERS(Padding, left, right, top, bottom)
};

/// Where the children lie when they don't fill the group.
NAMED_ENUM(Align, int, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
           LowerCenter, LowerRight)

/// Places the active children of its object, in sibling order.
class LayoutGroup : public Component, public ILayoutSized {
    DESCRIBE(LayoutGroup, Component, padding, align)
public:
    const Padding& GetPadding() const { return padding; }
    void SetPadding(const Padding& newPadding);
    void SetAlign(Align newAlign);

    LayoutSize Measure(Axis axis) const override;
    /// Sets the children's places along an axis. All widths are set before heights are asked for.
    virtual void Arrange(Axis axis) = 0;
    /// Whether the children's own size decides where they lie along an axis.
    virtual bool HeedsChildSize(Axis /*axis*/) const { return false; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFieldChanged(const FieldInfo&) override { MarkChanged(); }
    void MarkChanged() { Layout::MarkChanged(Owner()); }

    virtual LayoutSize WorkOutSize(Axis axis) const = 0;
    std::vector<RectTransform*> LaidOutChildren() const;
    float PaddingAlong(Axis axis) const;
    float Inside(Axis axis) const;
    /// The alignment along an axis: 0 for left and top, 0.5 for the middle, 1 for right and bottom.
    float AlignShare(Axis axis) const;
    /// The distance from the left or the top edge at which content of that size begins.
    float AlignedStart(Axis axis, float content) const;
    /// Places a child at a distance from the left or the top edge. With a negative size it keeps its own.
    static void Place(RectTransform& child, Axis axis, float distance, float size);

private:
    friend class Layout;

    Padding padding;
    Align align = Align::UpperLeft;
    mutable LayoutSize m_measured[2];
    mutable bool m_isMeasured[2] = {false, false};
    bool m_isArranged = false;
    glm::vec2 m_arrangedFor{-1};  // the group's size when the children were last arranged
};

/// Places its children one after the other along an axis.
class LineLayout : public LayoutGroup {
    DESCRIBE(LineLayout, LayoutGroup, spacing, controlsWidth, controlsHeight, expandsWidth, expandsHeight)
public:
    float Spacing() const { return spacing; }
    void SetSpacing(float newSpacing);
    /// Whether the group gives its children the size that they want, or leaves them their own.
    void SetControls(bool width, bool height);
    /// Whether space that is left over is shared out among all children, also those that don't ask for it.
    void SetExpands(bool width, bool height);

    void Arrange(Axis axis) override;
    bool HeedsChildSize(Axis axis) const override { return !Controls(axis); }

protected:
    virtual Axis Direction() const = 0;
    LayoutSize WorkOutSize(Axis axis) const override;

private:
    bool Controls(Axis axis) const { return axis == Axis::Horizontal ? controlsWidth : controlsHeight; }
    bool Expands(Axis axis) const { return axis == Axis::Horizontal ? expandsWidth : expandsHeight; }
    LayoutSize SizeOf(const RectTransform& child, Axis axis) const;
    /// What a child wants. If all children expand, it also gets a share of the spare space, for which the group itself
    /// doesn't ask.
    LayoutSize ShareOf(const RectTransform& child, Axis axis) const;
    void ArrangeAlong(Axis axis, const std::vector<RectTransform*>& children);
    void ArrangeAcross(Axis axis, const std::vector<RectTransform*>& children);

    float spacing = 0;
    bool controlsWidth = true;
    bool controlsHeight = true;
    bool expandsWidth = false;
    bool expandsHeight = false;
};

/// Places its children from top to bottom.
class VerticalLayout : public LineLayout {
    DESCRIBE(VerticalLayout, LineLayout)
protected:
    Axis Direction() const override { return Axis::Vertical; }
};

/// Places its children from left to right.
class HorizontalLayout : public LineLayout {
    DESCRIBE(HorizontalLayout, LineLayout)
protected:
    Axis Direction() const override { return Axis::Horizontal; }
};

/// Places its children in cells of one size, row by row from the upper left corner.
class GridLayout : public LayoutGroup {
    DESCRIBE(GridLayout, LayoutGroup, cellSize, spacing, columns, rows)
public:
    glm::vec2 CellSize() const { return cellSize; }
    void SetCellSize(glm::vec2 size);
    glm::vec2 Spacing() const { return spacing; }
    void SetSpacing(glm::vec2 newSpacing);
    /// Fixes the number of columns or, if that is 0, of rows. With both 0 there are as many columns as fit.
    void SetFixed(int fixedColumns, int fixedRows);

    void Arrange(Axis axis) override;

protected:
    LayoutSize WorkOutSize(Axis axis) const override;

private:
    /// The number of columns and rows for so many children. `asWanted` is for the time before the width is known.
    glm::ivec2 Cells(int children, bool asWanted) const;

    glm::vec2 cellSize{100};
    glm::vec2 spacing{0};
    int columns = 0;
    int rows = 0;
};

/// Gives its own rectangle the size that its content wants.
class ContentFitter : public Component {
    DESCRIBE(ContentFitter, Component, width, height)
public:
    NAMED_ENUM_IN_CLASS(Fit, int, Keep, Min, Preferred)
    void SetFit(Fit newWidth, Fit newHeight);
    void Apply(Axis axis);

protected:
    void OnEnabled() override;

private:
    Fit width = Fit::Keep;
    Fit height = Fit::Keep;
};

}  // namespace engine
