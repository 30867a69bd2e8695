/*
 * Copies each picture of the camera to the track texture, blurs it there by way of two borrowed
 * targets of half its size, and passes the picture on unchanged; SetTrackTexture has to come
 * first.
 */
#include "features/race_view/cameras/track_camera_blur.h"

#include "engine/view/graphics.h"

namespace gridlane {

DESCRIBED(TrackCameraBlur)

void TrackCameraBlur::OnPicture(const std::shared_ptr<RenderTexture>& source,
                                const std::shared_ptr<RenderTexture>& target) {
    std::shared_ptr<RenderTexture> across = Graphics::BorrowTarget(m_trackTexture->Size() / 2);
    std::shared_ptr<RenderTexture> upwards = Graphics::BorrowTarget(m_trackTexture->Size() / 2);
    auto soften = [&](const std::shared_ptr<RenderTexture>& picture, float radius) {
        m_blitMaterial->Set("_Radius", radius);
        Graphics::Blit(picture, across, m_blitMaterial.get(), 0);
        Graphics::Blit(across, upwards, m_blitMaterial.get(), 1);
    };
    m_blitMaterial->Set("_Darken", m_darken);
    Graphics::Blit(source, m_trackTexture);
    soften(m_trackTexture, m_startRadius);
    // Starts from the first result with twice the radius, so 0.00175 is followed by 0.0035.
    soften(upwards, 2 * m_startRadius);
    Graphics::Blit(upwards, m_trackTexture);
    Graphics::Blit(source, target);
}

}  // namespace gridlane
