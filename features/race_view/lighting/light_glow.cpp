/*
 * Adjusts a glow quad for each camera about to see it. OnSeen turns the quad first, then uses
 * StrengthSeenFrom to set its scale, its opacity or both. The results stay on the shared transform
 * and material until the next camera overwrites them.
 */
#include "features/race_view/lighting/light_glow.h"

#include "features/race_view/rendering/realtime_reflection.h"
#include "foundation/maths/directions.h"

namespace gridlane {

DESCRIBED(LightGlow)

void LightGlow::OnCreated() {
    GetTransform().SetLocalScale(Size);
}

void LightGlow::Enable(bool enable) {
    if (Ref<MeshRenderer> renderer = Owner().Find<MeshRenderer>()) {
        renderer->SetEnabled(enable);
    }
}

float LightGlow::StrengthSeenFrom(glm::vec3 eye) const {
    glm::vec3 forward = RotationFromAngles({m_forwardRotationX, m_forwardRotationY, 0}) * glm::vec3(0, 0, 1);
    if (Ref<SceneObject> parent = Owner().Parent()) {
        // The parent's rotation is used because the quad's own follows the camera and says nothing
        // about the lamp.
        forward = parent->GetTransform().Rotation() * forward;
    }
    // Zero straight ahead, growing with the angle. At a limit of 90, a camera 60 degrees aside
    // gives 0.5 and a strength of 1 - 0.125 = 0.875; from 90 degrees on, the strength is 0. The
    // limit must not be 0.
    float aside = 90 / m_angleLimit * (1 - glm::dot(forward, DirectionOf(eye - GetTransform().Position())));
    return std::max(1 - aside * aside * aside, 0.f);
}

void LightGlow::OnSeen(const Camera& camera) {
    static const ValueId opacity = "_Opacity";
    if (!m_enable || RealtimeReflection::IsReflectionCamera(camera)) {
        return;
    }
    Transform& place = GetTransform();
    glm::vec3 eye = camera.GetTransform().Position();
    if (!m_dontLookAtCamera) {
        // The target is the eye mirrored at the quad, so the quad's forward axis points away from
        // the camera.
        place.LookAt(2.f * place.Position() - eye);
    }
    if (m_scaleSizeWithAngle) {
        place.SetLocalScale(StrengthSeenFrom(eye) * Size);
    }
    if (m_scaleOpacityWithAngle) {
        Owner().Find<MeshRenderer>()->material->Set(opacity, StrengthSeenFrom(eye));
    }
}

}  // namespace gridlane
