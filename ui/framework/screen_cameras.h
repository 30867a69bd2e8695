// The cameras that draw the interface.
#pragma once

#include "engine/view/camera.h"
#include "foundation/injectable.h"

namespace gridlane {

/// From the back to the front these are: the rear layers and their effects, the front layers and their effects, and the
/// popups. Any of them may be missing. They draw at the depths 10 to 14, after the cameras of the track (0 to 9). The
/// interface is on layer 5 and its effects on layers 6 (rear) and 7 (front), which the track's cameras don't draw.
class ScreenCameras : public Component, public IInjectable {
    DESCRIBE(ScreenCameras, Component, m_rearLayers, m_rearVFX, m_frontLayers, m_frontVFX, m_popupLayers)
public:
    /// Switches all cameras but that of the popups.
    void EnableAll(bool enable);
    /// Changes the field of view until RestoreFieldOfView is called, which brings back the view from before the first
    /// change.
    void SetFieldOfView(float desiredHorizontalFieldOfView);
    void RestoreFieldOfView();

    const Ref<Camera>& RearLayers() const { return m_rearLayers; }
    const Ref<Camera>& RearVFX() const { return m_rearVFX; }
    const Ref<Camera>& FrontLayers() const { return m_frontLayers; }
    const Ref<Camera>& FrontVFX() const { return m_frontVFX; }
    const Ref<Camera>& PopupLayers() const { return m_popupLayers; }

    /// Screens below this sorting order are drawn by the rear camera, the others by the front one.
    int RearLayersSortingOrder() const { return m_rearLayersSortingOrder; }
    void SetRearLayersSortingOrder(int order) { m_rearLayersSortingOrder = order; }

protected:
    void OnCreated() override;

private:
    struct SavedFieldOfView {
        Ref<Camera> camera;
        float fieldOfView;
    };

    OptionalRef<Camera> m_rearLayers;
    OptionalRef<Camera> m_rearVFX;
    OptionalRef<Camera> m_frontLayers;
    OptionalRef<Camera> m_frontVFX;
    OptionalRef<Camera> m_popupLayers;
    int m_rearLayersSortingOrder = 0;
    std::vector<SavedFieldOfView> m_savedFieldsOfView;
};

}  // namespace gridlane
