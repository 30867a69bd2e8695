// Spectators as cards that turn to the camera: far cheaper than figures.
#pragma once

#include <span>
#include <string>

#include "engine/view/renderer.h"

namespace gridlane {

/// One spectator. All four corners of the card lie in its centre; the shader spreads them.
struct ImposterCard {
    static constexpr size_t k_maxImposters = 16383;  // in one mesh

    glm::vec3 centre{0};
    glm::vec2 facing{0, 1};  // x and z; its length is the card's height
    int imposterID = 0;      // which of the four pictures
    Color32 colour{};
    MEMBERS(ImposterCard, centre, facing, imposterID, colour)

    /// A new child of `parent` that shows the cards.
    static MeshRenderer& Show(std::span<const ImposterCard> cards, const std::shared_ptr<Material>& material,
                              std::string name, SceneObject& parent);
};

/// A spectator who stands alone.
class ImposterRenderer : public Component {
    DESCRIBE(ImposterRenderer, Component, m_imposterMaterial, m_imposterMesh, m_serialised)
public:
    std::shared_ptr<Material> m_imposterMaterial;
    ImposterCard m_imposterMesh;
    bool m_serialised = false;  // whether the card was laid out

    /// In place of all its children.
    void CreateMesh();

protected:
    void OnCreated() override;
};

/// Marks an object whose spectators were laid out one by one.
class ImposterGenerator : public Component {
    DESCRIBE(ImposterGenerator, Component)
};

}  // namespace gridlane
