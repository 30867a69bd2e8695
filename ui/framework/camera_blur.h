// Blurs everything that has been drawn up to the camera on the same object, in every frame.
#pragma once

#include "engine/view/camera.h"
#include "engine/view/material.h"

namespace gridlane {

class CameraBlur : public Component, public IPicturePass {
    DESCRIBE(CameraBlur, Component, m_blitMaterial)
public:
    /// At 0 the blur is switched off and costs nothing.
    void SetBlurSize(float size);
    void OnPicture(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& target) override;

protected:
    void OnCreated() override { SetBlurSize(0); }

private:
    static constexpr float kRadiusPerSize = 0.001f;  // fraction of the picture's width

    std::shared_ptr<Material> m_blitMaterial;  // blurs a picture horizontally in pass 0 and vertically in pass 1
    float m_blurSize = 0;
};

}  // namespace gridlane
