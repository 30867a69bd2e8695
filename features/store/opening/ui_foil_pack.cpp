#include "features/store/opening/ui_foil_pack.h"

#include <cmath>

#include "cards/packs/card_pack_data.h"
#include "contracts/game/game.h"
#include "contracts/store/i_dynamic_flexible_pack_image_generator.h"
#include "engine/core/param.h"
#include "engine/view/mesh.h"
#include "engine/view/shader_value.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UIFoilPack)

void ShowPackArt(UILoadedImage& image, const CardPackData& pack) {
    if (pack.ShouldUseGeneratedImage()) {
        image.Setup(
            Game::Find<IDynamicFlexiblePackImageGenerator>()->GetTextureForObject(Param::Of(pack.DynamicImageData())));
    } else {
        image.Setup(pack.GetPackImagePath(), pack.GetPackImageFlag());
    }
}

void UIFoilPack::OnCreated() {
    RawImage::OnCreated();
    SetMaterial(GetMaterial()->Copy());
}

void UIFoilPack::OnLateFrame() {
    static const ValueId kFacing("_Facing");
    GetMaterial()->Set(kFacing, glm::vec4(GetTransform().Forward(), 0));
}

void UIFoilPack::Build(QuadList& quads) {
    constexpr int kCells = 14;
    constexpr glm::ivec2 kCorners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    const Rect& rect = GetRectTransform().GetRect();
    for (int cell = 0; cell < kCells * kCells; ++cell) {
        quads.Add({}, {}, GetColor().ToBytes());
        QuadVertex* vertex = &quads.vertices.back() - 3;
        for (glm::ivec2 corner : kCorners) {
            glm::vec2 uv = glm::vec2(glm::ivec2(cell % kCells, cell / kCells) + corner) / static_cast<float>(kCells);
            // The seams at both ends are pressed flat.
            glm::vec2 fromMiddle = glm::min(glm::abs(uv - 0.5f) / glm::vec2(0.45f, 0.39f), 1.f);
            glm::vec2 swell = 1.f - fromMiddle * fromMiddle * fromMiddle;
            vertex->position = glm::vec3(rect.min + rect.size * uv, -m_bulge * swell.x * swell.y);
            (vertex++)->uv = uv;
        }
    }
}

}  // namespace gridlane
