// What a canvas remembers of each object below it, so that it looks again only where something has changed.
#pragma once

#include <glm/mat4x3.hpp>
#include <memory>
#include <vector>

#include "engine/scene/scene_object.h"
#include "engine/scene/transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphic.h"
#include "engine/ui/mask.h"

namespace engine {

/// A place in space: the directions of its x, y and z axes, and where (0, 0, 0) lies.
using Placement = glm::mat4x3;
Placement Under(const Placement& parent, const Placement& local);
inline glm::vec3 Apply(const Placement& placement, glm::vec2 point) {
    return placement[0] * point.x + placement[1] * point.y + placement[3];
}
/// The smallest upright rectangle around a placed one.
Rect BoundsOf(const Placement& placement, const Rect& rect);

/// The area that the masks above an element leave visible, in the root canvas's space.
struct Clip {
    Rect area{};
    Rect roundArea{};  // the whole area of the mask whose corners are cut off too
    float cornerRadius = 0;
    bool isEndless = true;

    Clip Inside(const Mask& mask, const Rect& maskArea) const;
    bool Shows(const Rect& rect) const;
    friend bool operator==(const Clip&, const Clip&) = default;
};

class CanvasNode {
public:
    explicit CanvasNode(SceneObject& shown);

    /// Looks at what has changed since the last time, on this object and below it. `parentResized` says whether the
    /// rectangle of the parent has changed.
    void Update(bool parentResized = false);

    Ref<SceneObject> object;
    Ref<Graphic> graphic;
    Ref<Mask> mask;
    Ref<CanvasGroup> group;
    Ref<Canvas> canvas;
    Ref<CanvasInput> input;

    Placement local{1};  // in the parent's space
    Rect area;           // the object's own rectangle
    Rect bounds;         // around the object and all below it, in the parent's space
    std::vector<std::unique_ptr<CanvasNode>> children;

    /// How an element appears, with the effect of everything above it.
    struct Appearance {
        Placement placement;  // in the root canvas's space
        Clip clip;
        float alpha;
        bool blocksPointer;
        bool hearsPointer;
        Canvas* drawnBy;  // the canvas whose sorting order counts: the topmost, or a nearer one that overrides it
    };
    /// Calls `visit(node, appearance)` for each enabled graphic that masks don't hide wholly, in the order of drawing.
    template <class Visit>
    void VisitGraphics(Visit&& visit, const Clip& within = {}) {
        VisitBelow(visit, {Placement(1), within, 1, true, false, nullptr});
    }

    /// For CanvasPainter: what it has drawn for this object, and where that lies among its vertices.
    struct Drawn {
        QuadList quads;
        Rect area;  // the area that the quads were built for
        std::shared_ptr<Material> material;
        std::weak_ptr<Texture> texture;  // so that a hidden object keeps no picture alive
        uint32_t atlasVersion = 0;
        uint64_t list = 0;  // the list that it was drawn in; 0: its vertices don't show the quads yet
        size_t first = 0;
        size_t room = 0;  // the number of quads that have room there
        Placement placement{0};
        Color tint;
    } drawn;

private:
    template <class Visit>
    void VisitBelow(Visit& visit, Appearance appearance);
    void FindComponents();
    /// Updates the list of children; returns whether other ones, or the same ones in another order, are shown now.
    bool FindChildren();

    /// Adds this object's own effect. Returns false when its canvas is switched off.
    bool AddTo(Appearance& appearance) const;

    uint32_t m_changes = 0;
    size_t m_componentCount = 0;
    Ref<Component> m_lastComponent;  // a Ref, because a new component may get the same address
};

template <class Visit>
void CanvasNode::VisitBelow(Visit& visit, Appearance appearance) {
    if (!AddTo(appearance)) {
        return;
    }
    if (graphic && graphic->IsEnabled()) {
        visit(*this, appearance);
    }
    if (mask && mask->IsEnabled()) {
        appearance.clip = appearance.clip.Inside(*mask, BoundsOf(appearance.placement, area));
    }
    for (const std::unique_ptr<CanvasNode>& child : children) {
        if (appearance.clip.Shows(BoundsOf(appearance.placement, child->bounds))) {
            Appearance below = appearance;
            below.placement = Under(appearance.placement, child->local);
            child->VisitBelow(visit, below);
        }
    }
}

}  // namespace engine
