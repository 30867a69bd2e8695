// An element with canvases. The screen manager gives them their camera and their place in the drawing order.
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

    /// The layer of the element's canvases. Their sorting orders in the template count within this layer.
    virtual int SortingOrder() const { return kDefaultSortingOrder; }
    virtual float CameraPlaneDistance() const { return kDefaultCameraPlaneDistance; }

    /// Overlays keep their sorting order and get no camera. Canvases with the tag "ExcludeCanvas" aren't changed.
    void SetScreenSpaceCamera(const Ref<Camera>& camera, float planeDistance, int sortingOrderModifier);
    /// Changes only the camera. ScreenSpaceCamera still returns the old one.
    void TemporarySwitchToCamera(const Ref<Camera>& camera);
    void EnableCanvases(bool enable);
    /// -1 when there is no canvas.
    int GetHighestCanvasSortingOrder() const;
    Ref<Canvas> GetCanvasWithHighestSortingOrder() const;

    const std::vector<Ref<Canvas>>& Canvases() const { return m_canvases; }
    const Ref<CanvasGroup>& GetCanvasGroup() const { return m_canvasGroup; }
    const Ref<Camera>& ScreenSpaceCamera() const { return m_screenSpaceCamera; }

protected:
    void AwakeCallback() override;

    std::vector<Ref<Canvas>> m_canvases;  // those on the object itself and below it, in the order of the hierarchy
    Ref<CanvasGroup> m_canvasGroup;
    Ref<Camera> m_screenSpaceCamera;

private:
    static bool IsOurs(const Ref<Canvas>& canvas);

    std::vector<int> m_canvasSortingOrders;  // one for each canvas, as in the template
};

}  // namespace gridlane
