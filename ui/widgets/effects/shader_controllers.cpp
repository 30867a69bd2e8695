/*
 * Writes values into the materials of graphics. Each setter goes through Set, which first makes
 * sure that the graphic uses this controller's own copy of the material. The spinner and the
 * stripes send a new phase in each frame, while the card effects check the material once at
 * creation and then send their values when Refresh is called.
 */
#include "ui/widgets/effects/shader_controllers.h"

#include "engine/program/clock.h"
#include "engine/scene/scene_object.h"

namespace gridlane {

DESCRIBED(ShaderController)
DESCRIBED(SpriteHorizontalSliderMaskController)
DESCRIBED(SpriteSpinnerWithMaskController)
DESCRIBED(ScrollingStripesController)
DESCRIBED(UICardShaderController)
DESCRIBED(UICardRoundCorners)
DESCRIBED(UICardVignette)

namespace {

const ValueId kColor = "_Color";
const ValueId kLeftSideCutoff = "_LeftSideCutoff";
const ValueId kRightSideCutoff = "_RightSideCutoff";
const ValueId kGradientTex = "_GradientTex";
const ValueId kPhase = "_Phase";
const ValueId kWidthHeightRadius = "_WidthHeightRadius";
const ValueId kVignetteStrengthSizeBlur = "_VignetteStrengthSizeBlur";
const ValueId kVignetteVector = "_VignetteVector";

/// Rises from 0 to 1 in each second.
float Phase() {
    // The remainder is taken in double and only then narrowed, because a float would lose
    // precision as the time grows.
    return static_cast<float>(std::fmod(Clock::UnscaledTime(), 1));
}

}  // namespace

Ref<Graphic> ShaderController::GetGraphic() const {
    return m_image ? Ref<Graphic>(m_image) : Owner().Find<Graphic>();
}

Material* ShaderController::OwnMaterial() {
    Ref<Graphic> graphic = GetGraphic();
    if (!graphic || !graphic->GetMaterial()) {
        return nullptr;
    }
    // The graphic may have been given another material since the last call, for example by a
    // second controller. Then that one is copied, so that the new values build on what the graphic
    // shows now.
    if (graphic->GetMaterial() != m_material) {
        m_material = graphic->GetMaterial()->Copy();
        graphic->SetMaterial(m_material);
    }
    return m_material.get();
}

void ShaderController::Set(ValueId id, ShaderValue value) {
    if (Material* material = OwnMaterial()) {
        material->Set(id, std::move(value));
        GetGraphic()->GetTransform().NoteChange();
    }
}

float SpriteHorizontalSliderMaskController::PlaceOf(float share) const {
    const Image* image = GetGraphic().As<Image>();
    // A sprite can be a part of a larger texture. If it spans 0.25 to 0.5 across, a share of 0.5
    // gives 0.375. Without a sprite the whole texture counts.
    glm::vec4 uv = image && image->GetSprite() ? image->GetSprite()->OuterUV() : glm::vec4(0, 0, 1, 1);
    return std::lerp(uv.x, uv.z, share);
}

void SpriteHorizontalSliderMaskController::SetLeftCutoffValue(float share) {
    Set(kLeftSideCutoff, PlaceOf(share));
}

void SpriteHorizontalSliderMaskController::SetRightCutoffValue(float share) {
    // The share is counted from the right end, so cutting off 0.2 puts the edge at 0.8 of the
    // width.
    Set(kRightSideCutoff, PlaceOf(1 - share));
}

void SpriteHorizontalSliderMaskController::SetColor(const Color& color) {
    Set(kColor, ToVector(color));
}

void SpriteSpinnerWithMaskController::SetGradientTexture(std::shared_ptr<Texture> texture) {
    m_gradientTexture = std::move(texture);
    // Without a texture the material keeps the gradient it already has.
    if (m_gradientTexture) {
        Set(kGradientTex, m_gradientTexture);
    }
}

void SpriteSpinnerWithMaskController::OnFrame() {
    Set(kPhase, Phase());
}

void ScrollingStripesController::SetColor(const Color& color) {
    Set(kColor, ToVector(color));
}

void ScrollingStripesController::OnFrame() {
    Set(kPhase, Phase());
}

void UICardShaderController::OnCreated() {
    // Must come first, because Refresh relies on m_isError, which is false until the check is
    // made.
    Validate();
    Refresh();
}

void UICardShaderController::Validate() {
    Ref<Graphic> graphic = GetGraphic();
    // Looks at the graphic's present material, so that an unsuitable one is neither copied nor
    // changed.
    m_isError = !graphic || !graphic->GetMaterial() || !graphic->GetMaterial()->Has(kWidthHeightRadius);
    if (!m_isError) {
        OwnMaterial()->EnableKeyword(Keyword());
    }
}

void UICardShaderController::Refresh() {
    if (!m_isError) {
        SendValues();
    }
}

void UICardRoundCorners::OnLateFrame() {
    // The shader gets the size as a value, so it must be sent again when the layout changes it.
    // SendValues remembers it, which ends the repetition.
    if (!IsError() && GetGraphic()->GetRectTransform().Size() != m_size) {
        Refresh();
    }
}

void UICardRoundCorners::SendValues() {
    m_size = GetGraphic()->GetRectTransform().Size();
    Set(kWidthHeightRadius, glm::vec4(m_size, m_radius, 0));
}

void UICardVignette::SendValues() {
    Set(kVignetteStrengthSizeBlur, glm::vec4(m_strength, m_size, m_blur, 0));
    Set(kVignetteVector, glm::vec4(m_stretch, 0, 0));
}

}  // namespace gridlane
