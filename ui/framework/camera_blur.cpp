/*
 * Blurs in two steps: pass 0 writes the source into a borrowed target of the same size, and pass 1
 * reads that into the final target.
 */
#include "ui/framework/camera_blur.h"

#include "engine/view/graphics.h"

namespace gridlane {

DESCRIBED(CameraBlur)

void CameraBlur::SetBlurSize(float size) {
    m_blurSize = size;
    // Zero and negative sizes both switch the component off.
    SetEnabled(size > 0);
}

void CameraBlur::OnPicture(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& target) {
    std::shared_ptr<RenderTexture> across = Graphics::BorrowTarget(source->Size());
    m_blitMaterial->Set("_Darken", 0.f);
    m_blitMaterial->Set("_Radius", m_blurSize * kRadiusPerSize);
    Graphics::Blit(source, across, m_blitMaterial.get(), 0);
    Graphics::Blit(across, target, m_blitMaterial.get(), 1);
}

}  // namespace gridlane
