/*
 * Keeps a tree of nodes that mirrors the active objects below a canvas, and looks at a node again
 * only when its transform's change count has moved or its parent was resized. Update works
 * downwards for rectangles and placements and upwards for bounds, since a node's bounds need those
 * of its children. Walks over the finished tree then pass an Appearance down by value, to which
 * AddTo adds groups and canvases and Clip adds masks.
 */
#include "engine/ui/canvas_node.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/ui/layout.h"

namespace engine {

Placement Under(const Placement& parent, const Placement& local) {
    // Directions are turned and scaled but not moved; only the origin also gets the parent's
    // position. Under a parent at x = 10 with scale 2, a local origin at x = 3 lands at 16.
    auto turned = [&](glm::vec3 v) { return parent[0] * v.x + parent[1] * v.y + parent[2] * v.z; };
    return {turned(local[0]), turned(local[1]), turned(local[2]), turned(local[3]) + parent[3]};
}

Rect BoundsOf(const Placement& placement, const Rect& rect) {
    glm::vec2 right = glm::vec2(placement[0]) * rect.size.x;
    glm::vec2 up = glm::vec2(placement[1]) * rect.size.y;
    glm::vec2 corner = Apply(placement, rect.min);
    // An axis may point left or down, so its negative parts move the corner. A rectangle 4 wide at
    // 0 whose x axis is (-1, 0) gives right = (-4, 0), and so a corner at -4 and a width of 4
    // again.
    return {corner + glm::min(right, glm::vec2(0)) + glm::min(up, glm::vec2(0)), glm::abs(right) + glm::abs(up)};
}

Clip Clip::Inside(const Mask& mask, const Rect& maskArea) const {
    if (isEndless) {
        return {maskArea, maskArea, mask.CornerRadius(), false};
    }
    glm::vec2 min = glm::max(area.min, maskArea.min);
    // Areas that don't meet would give a negative size: for 0 to 10 and 20 to 30 it would be 10 -
    // 20 = -10, which becomes 0.
    Rect both{min, glm::max(glm::min(area.Max(), maskArea.Max()) - min, glm::vec2(0))};
    // The inner mask's round corners count, unless it has none or cuts nothing off. The overlap's size is computed
    // anew, and so may differ in its last digits.
    bool takesNothing = glm::distance(both.size, area.size) < 0.01f;
    if (mask.CornerRadius() == 0 || (takesNothing && cornerRadius > 0)) {
        return {both, roundArea, cornerRadius, false};
    }
    return {both, maskArea, mask.CornerRadius(), false};
}

bool Clip::Shows(const Rect& rect) const {
    glm::vec2 max = rect.Max();
    glm::vec2 end = area.Max();
    return isEndless || (rect.min.x < end.x && rect.min.y < end.y && max.x > area.min.x && max.y > area.min.y);
}

CanvasNode::CanvasNode(SceneObject& shown) : object(shown) {}

void CanvasNode::Update(bool parentResized) {
    const auto& transform = static_cast<const RectTransform&>(object->GetTransform());
    // Returning here skips the whole branch, so a change further down is seen only if it moves
    // this transform's count too.
    if (transform.Changes() == m_changes && !parentResized) {
        return;
    }
    m_changes = transform.Changes();
    FindComponents();
    bool otherChildren = FindChildren();

    Rect before = std::exchange(area, transform.GetRect());
    glm::mat3 axes = glm::mat3_cast(transform.LocalRotation());
    glm::vec3 scale = transform.LocalScale();
    local = {axes[0] * scale.x, axes[1] * scale.y, axes[2] * scale.z, transform.LocalPosition()};
    bool resized = area != before;
    Layout::NoteUpdated(*object, before.size, area.size, otherChildren);

    Rect all = area;
    for (const std::unique_ptr<CanvasNode>& child : children) {
        child->Update(resized);
        glm::vec2 min = glm::min(all.min, child->bounds.min);
        all = {min, glm::max(all.Max(), child->bounds.Max()) - min};
    }
    bounds = BoundsOf(local, all);
}

bool CanvasNode::AddTo(Appearance& appearance) const {
    if (canvas) {
        if (!canvas->IsEnabled()) {
            return false;
        }
        if (!appearance.drawnBy || canvas->OverridesSorting()) {
            appearance.drawnBy = canvas.Get();
        }
        // Set, not combined: a nested canvas without an enabled input turns the pointer off for
        // its branch, even when the canvas above hears it.
        appearance.hearsPointer = input && input->IsEnabled();
    }
    if (group && group->IsEnabled()) {
        bool alone = group->IgnoresParents();
        appearance.alpha = group->Alpha() * (alone ? 1 : appearance.alpha);
        appearance.blocksPointer = group->BlocksPointer() && (alone || appearance.blocksPointer);
    }
    return true;
}

void CanvasNode::FindComponents() {
    const auto& components = object->Components();
    // Adding or removing a component changes the count; doing both leaves the count but changes
    // the last one. Otherwise the five lookups are spared.
    if (components.size() == m_componentCount && m_lastComponent == components.back().get()) {
        return;
    }
    m_componentCount = components.size();
    m_lastComponent = components.back().get();
    graphic = object->Find<Graphic>();
    mask = object->Find<Mask>();
    group = object->Find<CanvasGroup>();
    canvas = object->Find<Canvas>();
    input = object->Find<CanvasInput>();
}

bool CanvasNode::FindChildren() {
    // Known nodes are moved over instead of made anew, so that they keep what was drawn for them.
    // Those not taken over are destroyed on return.
    std::vector<std::unique_ptr<CanvasNode>> before = std::exchange(children, {});
    bool changed = false;
    size_t next = 0;
    for (SceneObject* child : object->Children()) {
        if (!child->IsActiveSelf() || !child->GetRect()) {
            continue;
        }
        // While the order stays the same, each child is found at the expected place without a
        // search. Entries already moved out are null, hence the check.
        if (next < before.size() && before[next] && before[next]->object == child) {
            children.push_back(std::move(before[next++]));
            continue;
        }
        changed = true;
        auto known = std::ranges::find_if(before, [&](const auto& node) { return node && node->object == child; });
        if (known != before.end()) {
            next = static_cast<size_t>(known - before.begin()) + 1;
            children.push_back(std::move(*known));
        } else {
            children.push_back(std::make_unique<CanvasNode>(*child));
        }
    }
    // Children missing at the end show only in the count: when A, B, C become A, B, both match in
    // place, but 2 differs from 3.
    return changed || children.size() != before.size();
}

}  // namespace engine
