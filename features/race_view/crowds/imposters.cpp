/*
 * Builds a single mesh from many spectator cards and hangs it under a parent object. Each card
 * becomes four vertices at the same point, whose texture coordinates tell the corners apart. The
 * tangent carries the facing, whose length holds the card's height.
 */
#include "features/race_view/crowds/imposters.h"

namespace gridlane {

namespace {

constexpr float kSharperBy = -1.5f;  // without this, distant spectators would blur into each other
constexpr float kLargestCard = 2.5f;

glm::vec2 AtlasCell(int imposterID) {
    constexpr std::array<glm::vec2, 4> kCells{{{0, 0}, {0, 8}, {8, 8}, {8, 0}}};
    // A negative ID becomes a huge number in the cast, so it falls back to the first picture just
    // like one that is too large.
    return static_cast<size_t>(imposterID) < kCells.size() ? kCells[imposterID] : kCells[0];
}

}  // namespace

MeshRenderer& ImposterCard::Show(std::span<const ImposterCard> cards, const std::shared_ptr<Material>& material,
                                 std::string name, SceneObject& parent) {
    std::vector<MeshVertex> vertices;
    std::vector<uint32_t> triangles;
    vertices.reserve(cards.size() * 4);
    triangles.reserve(cards.size() * 6);
    for (const ImposterCard& card : cards) {
        auto first = static_cast<uint32_t>(vertices.size());
        for (glm::vec2 corner : {glm::vec2(0, 0), glm::vec2(0, 1), glm::vec2(1, 0), glm::vec2(1, 1)}) {
            vertices.push_back({.position = card.centre,
                                .uv = AtlasCell(card.imposterID) + corner,
                                .color = card.colour,
                                .normal = {0, 1, 0},
                                .tangent = {card.facing.x, 0, card.facing.y, 0}});
        }
        // The two triangles share the edge between the second and third corners and have the same
        // winding. The second card, for example, gets 4, 5, 6 and 6, 5, 7.
        triangles.insert(triangles.end(), {first, first + 1, first + 2, first + 2, first + 1, first + 3});
    }
    SceneObject& object = SceneObject::Create(std::move(name), &parent);
    object.SetLayer(parent.Layer());
    MeshRenderer& renderer = object.AddComponent<MeshRenderer>();
    renderer.mesh = std::make_shared<Mesh>(std::move(vertices), std::move(triangles));
    // The vertices lie at the centres, so bounds taken from them would leave out the cards'
    // extent. A margin of 1.25 on each side covers half of the largest card.
    renderer.mesh->WidenBounds(kLargestCard / 2);
    renderer.mesh->LeaveToCard();
    renderer.material = material;
    // These settings belong to the texture, so they affect whatever else draws with it.
    if (auto figures = material ? material->Get<std::shared_ptr<Texture>>("_MainTex") : nullptr) {
        figures->SetFilter(TextureFilter::Trilinear);
        figures->SetMipBias(kSharperBy);
    }
    return renderer;
}

}  // namespace gridlane
