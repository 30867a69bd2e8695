/*
 * Adapts rectangles to the shape of the screen, and offers a clamped easing curve.
 * UINarrowScreenPlace stores the wide place when it is created and swaps places only when the
 * screen crosses its limit, while UIWideBackdrop works out its scale in each late frame.
 */
#include "ui/widgets/adjusters/rect_adjusters.h"

#include "engine/view/window.h"
#include "foundation/maths/curve_utils.h"
#include "ui/widgets/adjusters/picture_adjusters.h"

namespace gridlane {

DESCRIBED(UINarrowScreenPlace)
DESCRIBED(UIWideBackdrop)

void UINarrowScreenPlace::OnCreated() {
    const RectTransform& rect = *Owner().GetRect();
    m_widePlace = {rect.AnchoredPosition(), rect.SizeDelta(), rect.LocalScale().x};
}

void UINarrowScreenPlace::PlaceForScreen() {
    glm::vec2 screen = Window::Get().Size();
    // With a limit of 1.5, a 1000 by 800 screen is narrow, since 1000 < 1200. While the answer
    // stays the same nothing is written, so other code can move the rectangle.
    if (bool isNarrow = screen.x < screen.y * m_narrowerThan; isNarrow != m_isNarrow) {
        m_isNarrow = isNarrow;
        Place narrowPlace{m_at, m_size, m_scale};
        const Place& place = isNarrow ? narrowPlace : m_widePlace;
        const Place& before = isNarrow ? m_widePlace : narrowPlace;
        RectTransform& rect = *Owner().GetRect();
        // It may have been shifted, because its screen is just sliding in or out.
        rect.SetAnchoredPosition(rect.AnchoredPosition() + place.at - before.at);
        rect.SetSizeDelta(place.size);
        rect.SetLocalScale(place.scale);
        for (const Ref<UIRawImageAspectRatioFitter>& picture :
             Owner().FindAllBelow<UIRawImageAspectRatioFitter>(Inactive::Skip)) {
            // Forced, because these pictures may have been fitted to the previous size already,
            // and an unforced call would then do nothing.
            picture->Fit(true);
        }
    }
}

void UIWideBackdrop::OnLateFrame() {
    RectTransform& picture = *Owner().GetRect();
    float shift = std::abs(picture.AnchoredPosition().x);
    // A picture shifted by 50 from the middle lacks 50 on one side, but scaling grows both sides,
    // so the shift counts twice: (1000 + 100) / 1000 = 1.1.
    float share = (Owner().Parent()->GetRect()->Size().x + 2 * shift) / picture.Size().x;
    // The flag lets the scale return to 1 once; after that, a picture that is wide enough isn't
    // touched.
    if (share > 1 || m_isEnlarged) {
        m_isEnlarged = share > 1;
        picture.SetLocalScale(std::max(share, 1.f));
    }
}

float TweenUtils::SineCurve(float progress) {
    return CurveUtils::SineInOut(std::clamp(progress, 0.f, 1.f));
}

}  // namespace gridlane
