/*
 * Turns flat objects towards a camera each frame, and makes blooms brighter or fainter with the
 * angle. BillboardScreen moves first and then turns; BillboardBloom turns first and then goes
 * through Shine, Strength and Apply to rebuild its mesh. BloomAutoSetup only supplies the light
 * and the camera that the bloom reads later.
 */
#include "spare/features/billboard.h"

#include "contracts/game/game.h"
#include "contracts/race_view/i_track_camera.h"
#include "engine/view/renderer.h"
#include "foundation/maths/curve_utils.h"
#include "foundation/maths/directions.h"

namespace gridlane {

DESCRIBED(Billboard)
DESCRIBED(BillboardScreen)
DESCRIBED(BillboardBloom)
DESCRIBED(BloomAutoSetup)

void Billboard::OnLateFrame() {
    if (!m_camera) {
        return;
    }
    glm::vec3 toCamera = DirectionOf(m_camera->Position() - GetTransform().Position());
    glm::quat looking = RotationTowards(toCamera, m_up ? m_up->Up() : glm::vec3(0, 1, 0));
    GetTransform().SetRotation(looking * glm::normalize(glm::angleAxis(glm::radians(m_viewRotation), toCamera)));
}

void BillboardScreen::OnLateFrame() {
    if (m_camera) {
        glm::vec3 parent = Owner().Parent()->GetTransform().Position();
        glm::vec3 way = m_camera->Position() - parent;
        // Starts from the parent and not from the present position, so the moves don't add up.
        // With the camera 100 away and a distance of 35, the object is 65 from the parent; with
        // the camera 20 away it is 15 behind the parent, still 35 from the camera.
        GetTransform().SetPosition(parent + (glm::length(way) - m_fixedCameraDistance) * DirectionOf(way));
    }
    // Comes after the move, since the direction to the camera depends on the new position.
    Billboard::OnLateFrame();
}

void BillboardBloom::OnFirstFrame() {
    Ref<MeshRenderer> renderer = Owner().Find<MeshRenderer>();
    // Copies the mesh because Apply rewrites it, and other renderers may share the original.
    m_mesh = renderer->mesh ? std::make_shared<Mesh>(*renderer->mesh) : std::make_shared<Mesh>();
    renderer->mesh = m_mesh;
    m_startVertices = m_mesh->Vertices();
    Apply(m_startColor, 1);
}

// With a range of 0.1 and a fade of 0.2, an alignment of 0.9 or more gives 1, 0.8 is halfway
// through the fade, and 0.7 or less gives 0. A fade of 0 makes a sharp edge.
float BillboardBloom::Strength(float alignment) const {
    float missed = 1 - m_dotProductRange - alignment;
    return missed <= 0 ? 1 : 1 - CurveUtils::SineInOut(std::min(missed / m_dotProductFade, 1.f));
}

void BillboardBloom::OnLateFrame() {
    Billboard::OnLateFrame();
    if (!m_mesh) {
        return;
    }
    if (m_lightingType == LightingType::None) {
        Apply(m_startColor, 1);
    } else if (m_camera && m_normalTransform) {
        Shine(m_normalTransform->Forward() * (m_flipNormal ? -1.f : 1.f),
              DirectionOf(GetTransform().Position() - m_camera->Position()));
    }
}

void BillboardBloom::Shine(glm::vec3 normal, glm::vec3 view) {
    if (m_lightingType == LightingType::Emissive) {
        Apply(m_startColor, Strength(glm::dot(-view, normal)));
        return;
    }
    if (!m_mainLight) {
        return;
    }
    glm::vec3 light = m_mainLight->GetTransform().Forward();
    Color colour = m_startColor * m_mainLight->color;
    if (m_lightingType == LightingType::Diffuse) {
        float lit = glm::dot(-light, normal);
        Apply(colour * Color(lit, lit, lit), Strength(glm::dot(-view, normal)));
    } else {
        // The direction halfway between those to the light and to the camera is compared with the
        // normal; they agree when the surface mirrors the light into the camera.
        Apply(colour, Strength(glm::dot(DirectionOf(-light - view), normal)));
    }
}

void BillboardBloom::Apply(const Color& colour, float strength) {
    // With a factor of 0.8, strength 1 keeps the full size, 0.5 leaves 0.6 of it and 0 leaves 0.2.
    glm::vec3 scale = m_startScale * (1 - m_scaleFactor + strength * m_scaleFactor);
    // Begins with the original vertices each time, or the scales would multiply from frame to
    // frame.
    std::vector<MeshVertex> vertices = m_startVertices;
    for (MeshVertex& vertex : vertices) {
        vertex.position *= scale;
        vertex.color = colour.WithAlpha(colour.a * strength).ToBytes();
    }
    m_mesh->Set(std::move(vertices), m_mesh->Triangles());
}

void BloomAutoSetup::OnFirstFrame() {
    Ref<BillboardBloom> bloom = Owner().Find<BillboardBloom>();
    // What isn't found here keeps the value that the bloom already had.
    if (Ref<Light> light = Scene::Find<Light>(Inactive::Skip)) {
        bloom->m_mainLight = light.Get();
    }
    if (Ref<ITrackCamera> trackCamera = Game::Exists() ? Game::Find<ITrackCamera>() : nullptr) {
        bloom->SetCamera(trackCamera->GetCamera()->Owner());
    }
}

}  // namespace gridlane
