// Where the interface is drawn: everything below a canvas, in hierarchy order.
#pragma once

#include <memory>

#include "engine/scene/component.h"
#include "engine/scene/transform.h"

namespace engine {

class Camera;
class CanvasNode;
class CanvasPainter;

NAMED_ENUM(CanvasMode, int, Overlay, Camera)

/// Its rectangle follows the screen: an overlay lies over what all cameras draw, and its world space is the screen in
/// pixels; in camera mode it fills the view of its camera at a distance. A canvas below another one can be switched off
/// by itself. With `overridesSorting` it is drawn by its own sorting order, not where it stands in the hierarchy.
class Canvas : public Component {
    DESCRIBE(Canvas, Component, mode, camera, planeDistance, sortingOrder, overridesSorting)
public:
    Canvas();
    ~Canvas() override;

    CanvasMode Mode() const { return mode; }
    void SetMode(CanvasMode newMode) { mode = newMode; }
    /// In camera mode without a camera it is drawn as an overlay.
    Ref<Camera> GetCamera() const;
    void SetCamera(Ref<Camera> newCamera);
    float PlaneDistance() const { return planeDistance; }
    void SetPlaneDistance(float distance) { planeDistance = distance; }
    /// Canvases with a higher order are drawn over the others. Of those with the same order, the one created last is on
    /// top.
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order) { sortingOrder = order; }
    bool OverridesSorting() const { return overridesSorting; }
    void SetOverridesSorting(bool overrides);

    /// The topmost canvas above this one, or itself.
    Canvas& Root() const;
    /// Screen pixels in one unit of the root canvas. CanvasScaler decides it; without one it is 1.
    float ScaleFactor() const { return Root().m_scaleFactor; }
    RectTransform& GetRectTransform() const;

    /// Turns screen pixels (from the lower left corner) into a point in the plane of the canvas, and back.
    glm::vec3 ScreenToWorld(glm::vec2 screen) const;
    glm::vec2 WorldToScreen(glm::vec3 world) const;
    /// Turns screen pixels into a place in a rectangle's own space, relative to its pivot.
    static glm::vec2 ScreenToLocal(glm::vec2 screen, const RectTransform& rect);

    /// The nearest canvas above an object, or on it.
    static Ref<Canvas> Of(const SceneObject& object);
    /// Lays out at once what has changed, instead of waiting for the next drawing.
    static void LayOutNow();
    /// From the first call on, each frame lays out what has changed and handles the pointer.
    static void JoinFrame();
    /// The canvases that a camera shows, or with null the overlays, from the first drawn to the last.
    static std::vector<Ref<Canvas>> ShownBy(const Camera* camera);
    void Draw() const;

    /// What the canvas remembers of the objects below it; only the topmost canvases have a node.
    CanvasNode* Node() const { return m_node.get(); }

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    /// The screen or camera as it was when the canvas was last placed. A canvas that was moved by hand stays there
    /// until that changes.
    struct Followed {
        glm::vec2 pixels{0};
        glm::vec3 position{0};
        glm::quat rotation{1, 0, 0, 0};
        float scale = 0;
        uint32_t parentVersion = 0;
        friend bool operator==(const Followed&, const Followed&) = default;
    };

    /// Places the canvas anew when the screen or the camera has changed.
    void Place();
    Followed WhatToFollow() const;
    void Paint();

    CanvasMode mode = CanvasMode::Overlay;
    OptionalRef<Camera> camera;
    float planeDistance = 10;
    int sortingOrder = 0;
    bool overridesSorting = false;
    float m_scaleFactor = 1;

    mutable Ref<Canvas> m_root;
    mutable std::pair<uint32_t, uint32_t> m_rootFor;  // the counts of parent and canvas changes when m_root was found

    Followed m_followed;
    std::unique_ptr<CanvasNode> m_node;
    std::unique_ptr<CanvasPainter> m_painter;
    uint32_t m_paintedChanges = 0;
    uint32_t m_paintedAtlas = 0;
    float m_paintedScale = 0;
};

/// Chooses the scale of its canvas, so that the canvas has at least the reference size in units on every screen and all
/// layouts fit.
class CanvasScaler : public Component {
    DESCRIBE(CanvasScaler, Component, referenceResolution)
public:
    float ScaleFactorFor(glm::vec2 screen) const;

private:
    glm::vec2 referenceResolution{1920, 1080};
};

/// Lets the elements of a canvas hear the pointer. Without it, or while it is switched off, the pointer passes through.
class CanvasInput : public Component {
    DESCRIBE(CanvasInput, Component)
};

}  // namespace engine
