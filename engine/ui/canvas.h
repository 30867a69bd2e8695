// Where the interface is drawn: everything below a canvas, in hierarchy order, in one go.
#pragma once

#include <memory>

#include "engine/scene/component.h"
#include "engine/scene/transform.h"

namespace engine {

class Camera;
class CanvasPainter;

NAMED_ENUM(CanvasMode, int, Overlay, Camera)

/// Its rectangle follows the screen: an overlay lies over everything, in front of all cameras; in camera mode it fills
/// the view of its camera at a distance. A canvas below another one is a part that is drawn, and found out of date,
/// apart from the rest; with `overridesSorting` it also leaves its place in the order.
class Canvas : public Component {
    DESCRIBE(Canvas, Component, mode, camera, planeDistance, sortingOrder, overridesSorting)
public:
    Canvas();
    ~Canvas() override;

    CanvasMode Mode() const { return mode; }
    void SetMode(CanvasMode newMode) { mode = newMode; }
    /// In camera mode without a camera it is drawn as an overlay.
    Ref<Camera> GetCamera() const { return camera; }
    void SetCamera(Ref<Camera> newCamera) { camera = newCamera; }
    float PlaneDistance() const { return planeDistance; }
    void SetPlaneDistance(float distance) { planeDistance = distance; }
    /// Higher ones are drawn later, over the others; equal ones in the order in which they were created.
    int SortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order) { sortingOrder = order; }
    bool OverridesSorting() const { return overridesSorting; }
    void SetOverridesSorting(bool overrides) { overridesSorting = overrides; }

    /// The topmost canvas above this one, or itself.
    Canvas& Root() const;
    bool IsRoot() const { return &Root() == this; }
    /// Screen pixels in one unit of the root canvas.
    float ScaleFactor() const;
    /// Of the root canvas; CanvasScaler sets it.
    void SetScaleFactor(float pixelsPerUnit);
    RectTransform& GetRectTransform() const;

    /// Screen pixels (from the lower left corner) to a point in the plane of the canvas, and back.
    glm::vec3 ScreenToWorld(glm::vec2 screen) const;
    glm::vec2 WorldToScreen(glm::vec3 world) const;

    /// The nearest canvas above an object, or on it.
    static Ref<Canvas> Of(const SceneObject& object);
    /// Lays out what has changed at once, in place of before the next drawing.
    static void LayOutNow();

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class CanvasPainter;

    CanvasMode mode = CanvasMode::Overlay;
    Ref<Camera> camera;
    float planeDistance = 10;
    int sortingOrder = 0;
    bool overridesSorting = false;
    float m_scaleFactor = 1;
    std::unique_ptr<CanvasPainter> m_painter;
};

/// Gives its canvas a size in units that doesn't depend on the screen, so that layouts fit every window.
class CanvasScaler : public Component {
    DESCRIBE(CanvasScaler, Component, referenceResolution, matchHeight)
public:
    glm::vec2 referenceResolution{1920, 1080};
    float matchHeight = 0.5f;  // 0: the width is always that of the reference, 1: the height

protected:
    void OnEnabled() override;
    void OnLateFrame() override;
};

/// Without it (or with it switched off) the pointer passes through what a canvas shows.
class CanvasInput : public Component {
    DESCRIBE(CanvasInput, Component)
};

}  // namespace engine
