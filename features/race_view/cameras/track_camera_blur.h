// Keeps a blurred, darker copy of what the track's camera shows, as a background for screens.
#pragma once

#include "engine/view/camera.h"
#include "engine/view/material.h"

namespace gridlane {

/// The picture of the camera itself stays sharp.
class TrackCameraBlur : public Component, public IPicturePass {
    DESCRIBE(TrackCameraBlur, Component, m_blitMaterial, m_darken, m_startRadius)
public:
    void SetTrackTexture(std::shared_ptr<RenderTexture> texture) { m_trackTexture = std::move(texture); }
    void OnPicture(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& target) override;

private:
    std::shared_ptr<Material> m_blitMaterial;
    float m_darken = 0;
    float m_startRadius = 0.00175f;
    std::shared_ptr<RenderTexture> m_trackTexture;
};

}  // namespace gridlane
