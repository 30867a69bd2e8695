/*
 * Shows the picture of a pack and draws it as a cushion that sways. In each frame OnLateFrame
 * works out a new turn, gives it to the material, moves the print and marks the graphic as
 * changed. Build lays the picture over a grid whose corners go through Project, as does the place
 * of the print, so the two move together.
 */
#include "features/store/opening/ui_foil_pack.h"

#include <cmath>

#include "cards/packs/card_pack_data.h"
#include "contracts/game/game.h"
#include "contracts/store/i_dynamic_flexible_pack_image_generator.h"
#include "engine/core/param.h"
#include "engine/program/clock.h"
#include "engine/view/mesh.h"
#include "engine/view/shader_value.h"
#include "engine/view/texture.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(UIFoilPack)

namespace {

/// Most places show a pack much smaller than its picture, which would be jagged there without smaller copies.
void Smoothen(const UILoadedImage& art) {
    constexpr float kSharperBy = -1;  // else the name on the pack is blurred
    if (const Ref<RawImage>& shown = art.InternalRawImage()) {
        shown->GetTexture()->SetFilter(TextureFilter::Trilinear);
        shown->GetTexture()->SetMipBias(kSharperBy);
    }
}

}  // namespace

void ShowPackArt(UILoadedImage& image, const CardPackData& pack) {
    if (pack.ShouldUseGeneratedImage()) {
        image.Setup(
            Game::Find<IDynamicFlexiblePackImageGenerator>()->GetTextureForObject(Param::Of(pack.DynamicImageData())),
            Smoothen);
    } else {
        image.Setup(pack.GetPackImagePath(), pack.GetPackImageFlag(), false, Smoothen);
    }
}

void UIFoilPack::OnCreated() {
    RawImage::OnCreated();
    // Each pack sets its own turn, so it needs its own copy of the material. With a shared one,
    // packs would overwrite each other's value.
    SetMaterial(GetMaterial()->Copy());
}

void UIFoilPack::OnLateFrame() {
    static const ValueId kTurn("_Turn");
    constexpr glm::vec2 kPlaceOfPrint{0.5f, 0.24f};
    double time = Clock::UnscaledTime();
    // The turn stays within 0.3 radians sideways and 0.1 forwards, the height within 10 units. The
    // three different speeds keep the sway from looking like a simple loop.
    m_turn = {0.3 * std::sin(time * 1.3), 0.1 * std::sin(time * 0.9), 10 * std::sin(time * 1.9)};
    GetMaterial()->Set(kTurn, glm::vec4(m_turn, 0));
    if (m_print) {
        m_print->SetAnchoredPosition(Project(kPlaceOfPrint));
    }
    MarkChanged();
}

glm::vec2 UIFoilPack::Project(glm::vec2 uv) const {
    constexpr float kEyeDistance = 1300;
    // The pack is flat at the seams along its edges.
    glm::vec2 fromMiddle = glm::min(glm::abs(uv - 0.5f) / glm::vec2(0.45f, 0.39f), 1.f);
    // At the middle the swell is 1, and from the seams outwards it is 0. For the print at (0.5,
    // 0.24), the vertical share is 0.26 / 0.39 = 0.67, which gives a swell of 0.70 and a depth of
    // about 49 for a bulge of 70.
    glm::vec2 swell = 1.f - fromMiddle * fromMiddle * fromMiddle;
    glm::vec3 point = glm::quat(glm::vec3(-m_turn.y, m_turn.x, 0)) *
                      glm::vec3((uv - 0.5f) * GetRectTransform().Size(), m_bulge * swell.x * swell.y);
    return glm::vec2(point) * kEyeDistance / (kEyeDistance - point.z) + glm::vec2(0, m_turn.z);
}

void UIFoilPack::Build(QuadList& quads) {
    constexpr int kCells = 20;
    for (int cell = 0; cell < kCells * kCells; ++cell) {
        auto corner = [&](int right, int up) {
            // Cells are counted row by row from 0: cell 45 is in column 5 of row 2, and its first
            // corner has the uv (0.25, 0.1).
            glm::vec2 uv = glm::vec2(cell % kCells + right, cell / kCells + up) / static_cast<float>(kCells);
            return QuadVertex{glm::vec3(Project(uv), 0), uv, GetColor().ToBytes()};
        };
        quads.Add({corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)});
    }
}

}  // namespace gridlane
