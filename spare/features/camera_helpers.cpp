/*
 * Adjusts cameras and objects when the engine starts them or draws a frame. CameraFixWidth and
 * DistortRenderTexture work from the screen's ratio of width to height; the others copy, hold or
 * switch something. They share no state, but BlurCamera inherits the copying of CloneCamera.
 */
#include "spare/features/camera_helpers.h"

#include "engine/animation/animator.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"

namespace gridlane {

DESCRIBED(CloneCamera)
DESCRIBED(BlurCamera)
DESCRIBED(CameraFixWidth)
DESCRIBED(DistortRenderTexture)
DESCRIBED(LockWorldRotation)
DESCRIBED(CharacterController)

static float WidthToHeight(glm::vec2 size) {
    return size.x / size.y;
}

void CloneCamera::OnLateFrame() {
    Owner().Find<Camera>()->fieldOfView = m_cameraToClone->fieldOfView;
}

void BlurCamera::OnPicture(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& target) {
    std::shared_ptr<RenderTexture> halfDone = Graphics::BorrowTarget(source->Size());
    // The first pass needs a target of its own, because the second pass reads its result.
    Graphics::Blit(source, halfDone, m_blitMaterial.get(), 0);
    Graphics::Blit(halfDone, target, m_blitMaterial.get(), 1);
}

void CameraFixWidth::OnFirstFrame() {
    // Read once, since OnFrame overwrites the camera's height.
    m_cameraSize = Owner().Find<Camera>()->flatHeight;
}

void CameraFixWidth::OnFrame() {
    // From a size of 5, a 16:9 screen gives 5 and a 4:3 screen about 6.67, so the width stays the
    // same.
    Owner().Find<Camera>()->flatHeight = m_cameraSize / WidthToHeight(Window::ScreenSize()) / m_defaultAspectRatio;
}

void DistortRenderTexture::OnFirstFrame() {
    if (const std::shared_ptr<Texture>& texture = Owner().Find<RawImage>()->GetTexture()) {
        GetTransform().SetLocalScale({WidthToHeight(texture->Size()) / WidthToHeight(Window::ScreenSize()), 1, 1});
    }
}

void LockWorldRotation::OnFrame() {
    GetTransform().SetAngles(m_worldEulerAngles);
}

void CharacterController::OnCreated() {
    if (Ref<Animator> animator = Owner().Find<Animator>()) {
        animator->SetEnabled(false);
    }
}

void CharacterController::Enable(bool enable) {
    Owner().SetActive(enable);
}

}  // namespace gridlane
