// Softens all that has been drawn up to the camera beside it, while the player watches.
#pragma once

#include "engine/view/camera.h"
#include "engine/view/material.h"

namespace gridlane {

class CameraBlur : public Component, public IPicturePass {
    DESCRIBE(CameraBlur, Component, m_blitMaterial)
public:
    /// At 0 it is switched off, and costs nothing.
    void SetBlurSize(float size);
    void OnPicture(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& target) override;

protected:
    void OnCreated() override { SetBlurSize(0); }

private:
    static constexpr float kRadiusPerSize = 0.001f;  // share of the picture's width

    std::shared_ptr<Material> m_blitMaterial;  // softens a picture across in pass 0 and upwards in pass 1
    float m_blurSize = 0;
};

}  // namespace gridlane
