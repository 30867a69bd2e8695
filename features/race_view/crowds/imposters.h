// Spectators as flat cards that turn to the camera, which takes far less time than drawing figures.
#pragma once

#include <span>
#include <string>

#include "engine/view/renderer.h"

namespace gridlane {

/// One spectator. All four corners of the card start at its centre, and the shader moves them apart.
struct ImposterCard {
    static constexpr size_t k_maxImposters = 16383;  // the limit for one mesh

    glm::vec3 centre{0};
    glm::vec2 facing{0, 1};  // in x and z; the length of this vector is the height of the card
    int imposterID = 0;      // the index of one of four pictures
    Color32 colour{};
    MEMBERS(ImposterCard, centre, facing, imposterID, colour)

    /// Creates a child of `parent` that shows the cards.
    static MeshRenderer& Show(std::span<const ImposterCard> cards, const std::shared_ptr<Material>& material,
                              std::string name, SceneObject& parent);
};

}  // namespace gridlane
