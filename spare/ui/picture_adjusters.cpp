/*
 * Fits pictures to their use on the screen. One component cuts the border off a sprite, once, in
 * the first frame. The other moves the visible window of a raw image in step with its object's
 * position, frame by frame.
 */
#include "spare/ui/picture_adjusters.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/view/window.h"

namespace gridlane {

DESCRIBED(UITrimSprite)
DESCRIBED(UIRawImageParallax)

void UITrimSprite::OnFirstFrame() {
    Ref<Image> image = Owner().Find<Image>();
    if (!image || !image->GetSprite()) {
        return;
    }
    // The changes go to a copy, so other users of the sprite keep its border.
    auto trimmed = std::make_shared<Sprite>(*image->GetSprite());
    glm::vec4 border = std::exchange(trimmed->border, glm::vec4(0));
    trimmed->name += "TRIM";
    // With a border of 10 on each side, a sprite of 100 by 60 has its corner moved by 10 and 10
    // and becomes 80 by 40.
    trimmed->corner += glm::vec2(border.x, border.y);
    trimmed->size -= glm::vec2(border.x + border.z, border.y + border.w);
    // If the border takes up the whole sprite, nothing would be left to show, so the image stays
    // as it was.
    if (trimmed->size.x > 0 && trimmed->size.y > 0) {
        image->SetType(image->Type() == ImageType::Sliced ? ImageType::Simple : image->Type());
        image->SetSprite(trimmed);
    }
}

Rect UIRawImageParallax::CroppedWindow() const {
    int axis = m_mode == ParallaxMode::Vertical ? 1 : 0;
    // The second check also prevents a division by zero below.
    if (m_mode == ParallaxMode::None || m_baseCropping.size[axis] == 0) {
        return m_baseCropping;
    }
    // This is 1 or -1 when the object is half a screen away from its anchor.
    float fromMiddle = Owner().GetRect()->AnchoredPosition()[axis] * 2 / static_cast<float>(Window::ScreenSize()[axis]);
    // The margin makes room for the shift and keeps the proportions. For a vertical amplitude of
    // 0.1 and a cropping of 1 by 0.5 it is 0.2 by 0.1, which leaves a window of 0.6 by 0.3. The
    // clamped shift of at most 0.1 then stays inside the cropping.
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
