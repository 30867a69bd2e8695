#include "ui/widgets/adjusters/picture_adjusters.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/view/window.h"

namespace gridlane {

DESCRIBED(UITrimSprite)
DESCRIBED(UIRawImageAspectRatioFitter)
DESCRIBED(UIRawImageParallax)

void UITrimSprite::OnFirstFrame() {
    Ref<Image> image = Owner().Find<Image>();
    if (!image || !image->GetSprite()) {
        return;
    }
    auto trimmed = std::make_shared<Sprite>(*image->GetSprite());
    glm::vec4 border = std::exchange(trimmed->border, glm::vec4(0));
    trimmed->name += "TRIM";
    trimmed->corner += glm::vec2(border.x, border.y);
    trimmed->size -= glm::vec2(border.x + border.z, border.y + border.w);
    if (trimmed->size.x > 0 && trimmed->size.y > 0) {
        image->SetType(image->Type() == ImageType::Sliced ? ImageType::Simple : image->Type());
        image->SetSprite(trimmed);
    }
}

void UIRawImageAspectRatioFitter::Fit(bool force) {
    if ((force || !m_hasFit) && Owner().IsActiveInHierarchy()) {
        StartRoutine(LateFit());
    }
}

Routine UIRawImageAspectRatioFitter::LateFit() {
    AWAIT(EndOfFrame);
    std::shared_ptr<Texture> texture = Owner().Find<RawImage>()->GetTexture();
    if (!texture || m_matchToRectTransform == MatchToRectTransform::None) {
        co_return;
    }
    m_hasFit = true;
    RectTransform& rect = *Owner().GetRect();
    int kept = m_matchToRectTransform == MatchToRectTransform::Width ? 0 : 1;
    int fitted = 1 - kept;
    glm::vec2 picture = texture->Size();
    float length = rect.Size()[kept] * picture[fitted] / picture[kept];
    glm::vec2 min = rect.OffsetMin();
    glm::vec2 max = rect.OffsetMax();
    min[fitted] = length * (rect.AnchorMin()[kept] - rect.AnchorMin()[fitted]);
    max[fitted] = length * (rect.AnchorMax()[kept] - rect.AnchorMax()[fitted]);
    rect.SetOffsets(min, max);
}

Rect UIRawImageParallax::CroppedWindow() const {
    int axis = m_mode == ParallaxMode::Vertical ? 1 : 0;
    if (m_mode == ParallaxMode::None || m_baseCropping.size[axis] == 0) {
        return m_baseCropping;
    }
    float fromMiddle = Owner().GetRect()->AnchoredPosition()[axis] * 2 / static_cast<float>(Window::ScreenSize()[axis]);
    glm::vec2 margin = m_amplitude * m_baseCropping.size / m_baseCropping.size[axis];
    Rect window{m_baseCropping.min + margin, m_baseCropping.size - 2.f * margin};
    window.min[axis] += m_amplitude * std::clamp(fromMiddle, -1.f, 1.f);
    return window;
}

void UIRawImageParallax::OnFrame() {
    RawImage& image = *Owner().Find<RawImage>();
    if (Rect window = CroppedWindow(); window != image.Window()) {
        image.SetWindow(window);
    }
}

}  // namespace gridlane
