// An element that owns canvases, which the screen manager gives their camera and their place in the order of drawing.
#pragma once

#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/view/camera.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class CanvasBase : public UIElement {
    DESCRIBE(CanvasBase, UIElement)
public:
    static constexpr int kDefaultSortingOrder = 0;
    static constexpr float kDefaultCameraPlaneDistance = 10;

    /// The layer of its canvases; their authored orders count within it.
    virtual int SortingOrder() const { return kDefaultSortingOrder; }
    virtual float CameraPlaneDistance() const { return kDefaultCameraPlaneDistance; }

    /// Overlays keep their order and get no camera; canvases with the tag "ExcludeCanvas" are left alone.
    void SetScreenSpaceCamera(const Ref<Camera>& camera, float planeDistance, int sortingOrderModifier);
    /// Only the camera, and ScreenSpaceCamera doesn't change.
    void TemporarySwitchToCamera(const Ref<Camera>& camera);
    void EnableCanvases(bool enable);
    /// -1 without a canvas.
    int GetHighestCanvasSortingOrder() const;
    Ref<Canvas> GetCanvasWithHighestSortingOrder() const;

    const std::vector<Ref<Canvas>>& Canvases() const { return m_canvases; }
    const Ref<CanvasGroup>& GetCanvasGroup() const { return m_canvasGroup; }
    const Ref<Camera>& ScreenSpaceCamera() const { return m_screenSpaceCamera; }

protected:
    void AwakeCallback() override;

    std::vector<Ref<Canvas>> m_canvases;  // on the object and below it, in the order of the hierarchy
    Ref<CanvasGroup> m_canvasGroup;
    Ref<Camera> m_screenSpaceCamera;

private:
    static bool IsOurs(const Ref<Canvas>& canvas);

    std::vector<int> m_canvasSortingOrders;  // as authored, one for each canvas
};

}  // namespace gridlane
