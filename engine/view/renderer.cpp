/*
 * Keeps the list of enabled renderers and draws meshes with their materials. A renderer enters the
 * list when it is enabled and must leave it when disabled, since the list holds plain pointers and
 * owns nothing. Drawing silently skips a mesh renderer that lacks a mesh, a material or a shader.
 */
#include "engine/view/renderer.h"

#include "engine/scene/transform.h"
#include "engine/view/baked_light.h"
#include "engine/view/graphics.h"

namespace engine {

DESCRIBED(Renderer)
DESCRIBED(MeshRenderer)

namespace {

std::vector<Renderer*>& Enabled() {
    static std::vector<Renderer*> renderers;
    return renderers;
}

}  // namespace

const std::vector<Renderer*>& Renderer::All() {
    return Enabled();
}

void Renderer::OnEnabled() {
    Enabled().push_back(this);
}

void Renderer::OnDisabled() {
    std::erase(Enabled(), this);
}

// Copies again if another material was assigned since the last call, so the result follows the
// latest assignment. A material must be set.
Material& MeshRenderer::OwnMaterial() {
    if (!m_ownMaterial || material != m_ownMaterial) {
        m_ownMaterial = material->Copy();
        material = m_ownMaterial;
    }
    return *material;
}

Bounds MeshRenderer::WorldBounds() const {
    Bounds world;
    if (mesh) {
        const Bounds& own = mesh->GetBounds();
        world.min = world.max = GetTransform().PointToWorld(own.min);
        // Each bit of `corner` picks the larger side on one axis: 5 is binary 101, so largest x,
        // least y, largest z. All eight are needed because after a turn any of them may be
        // outermost.
        for (int corner = 1; corner < 8; ++corner) {
            world.Include(
                GetTransform().PointToWorld({corner & 1 ? own.max.x : own.min.x, corner & 2 ? own.max.y : own.min.y,
                                             corner & 4 ? own.max.z : own.min.z}));
        }
    }
    return world;
}

int MeshRenderer::Queue() const {
    return material ? material->Queue() : 0;
}

void MeshRenderer::Draw(const Camera&) {
    if (mesh && material && material->GetShader()) {
        BakedLight::PublishFor(*this);
        Graphics::Draw(*mesh, *material, GetTransform().ToWorld());
    }
}

void MeshRenderer::DrawShape(const Material& other) {
    // The renderer's own shader decides whether the shape counts as solid, though `other` does the
    // drawing.
    if (mesh && material && material->GetShader() && material->GetShader()->DepthMode() == Shader::Depth::Write) {
        Graphics::Draw(*mesh, other, GetTransform().ToWorld());
    }
}

}  // namespace engine
