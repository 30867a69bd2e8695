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
/// by itself and, when it overrides the sorting, leaves the place in the order that the hierarchy gives it.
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
    /// Higher ones are drawn later, over the others; equal ones in the order in which they were created.
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order) { sortingOrder = order; }
    bool OverridesSorting() const { return overridesSorting; }
    void SetOverridesSorting(bool overrides);

    /// The topmost canvas above this one, or itself.
    Canvas& Root() const;
    /// Screen pixels in one unit of the root canvas. CanvasScaler decides it; else it is 1.
    float ScaleFactor() const { return Root().m_scaleFactor; }
    RectTransform& GetRectTransform() const;

    /// Screen pixels (from the lower left corner) to a point in the plane of the canvas, and back.
    glm::vec3 ScreenToWorld(glm::vec2 screen) const;
    glm::vec2 WorldToScreen(glm::vec3 world) const;
    /// Screen pixels to a place in a rectangle's own space, relative to its pivot.
    static glm::vec2 ScreenToLocal(glm::vec2 screen, const RectTransform& rect);

    /// The nearest canvas above an object, or on it.
    static Ref<Canvas> Of(const SceneObject& object);
    /// Lays out what has changed at once, in place of before the next drawing.
    static void LayOutNow();
    /// From now on each frame lays out what has changed and hands on the pointer.
    static void JoinFrame();
    /// Those that a camera shows, or (none) the overlays, from the first drawn to the last.
    static std::vector<Ref<Canvas>> ShownBy(const Camera* camera);
    void Draw() const;

    /// What it remembers of the objects below; only the topmost canvases have one.
    CanvasNode* Node() const { return m_node.get(); }

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    /// What the canvas followed when it was placed last. Moved by hand, it stays there until that changes.
    struct Followed {
        glm::vec2 pixels{0};
        glm::vec3 position{0};
        glm::quat rotation{1, 0, 0, 0};
        float scale = 0;
        uint32_t parentVersion = 0;
        friend bool operator==(const Followed&, const Followed&) = default;
    };

    /// Follows the screen or the camera.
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
    mutable std::pair<uint32_t, uint32_t> m_rootFor;  // changes of parents and of canvases when it was looked for

    Followed m_followed;
    std::unique_ptr<CanvasNode> m_node;
    std::unique_ptr<CanvasPainter> m_painter;
    uint32_t m_paintedChanges = 0;
    uint32_t m_paintedAtlas = 0;
    float m_paintedScale = 0;
};

/// Gives its canvas at least the reference size in units on every screen, so that layouts fit.
class CanvasScaler : public Component {
    DESCRIBE(CanvasScaler, Component, referenceResolution)
public:
    float ScaleFactorFor(glm::vec2 screen) const;

private:
    glm::vec2 referenceResolution{1920, 1080};
};

/// Without it (or with it switched off) the pointer passes through what a canvas shows.
class CanvasInput : public Component {
    DESCRIBE(CanvasInput, Component)
};

}  // namespace engine
