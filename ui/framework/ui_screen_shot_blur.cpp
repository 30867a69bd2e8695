/*
 * Takes one picture per request. The component disables itself on creation, and Capture enables it
 * for two frame waits, in which OnPicture can put a blurred copy into the screen manager's
 * texture. Capture then disables it again and reports the picture as taken.
 */
#include "ui/framework/ui_screen_shot_blur.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/view/graphics.h"
#include "engine/view/large_texture.h"
#include "foundation/events/event_router.h"

namespace gridlane {

DESCRIBED(UIScreenShotBlur)

void UIScreenShotBlur::OnCreated() {
    SetEnabled(false);
    if (!m_blitMaterial) {
        m_blitMaterial = Assets::Get<Material>("ScreenBlur");
    }
    m_eventSubscription =
        EventRouter::Global().Subscribe(this, {UIEventCode::ScreenShotBlur_SetType}, &UIScreenShotBlur::OnSetType);
}

void UIScreenShotBlur::OnSetType(BlurType type) {
    m_blurType = type;
    // None is stored but starts no capture, so no Captured event follows it.
    if (m_blurType != BlurType::None) {
        StartRoutine(Capture());
    }
}

Routine UIScreenShotBlur::Capture() {
    SetEnabled(true);
    AWAIT(NextFrame);
    LargeTexture::FinishDrawn();  // needed if the screen has only just appeared
    AWAIT(NextFrame);
    SetEnabled(false);
    Route(UIEventCode::ScreenShotBlur_Captured, m_blurType);
}

void UIScreenShotBlur::OnPicture(const std::shared_ptr<RenderTexture>& source,
                                 const std::shared_ptr<RenderTexture>& target) {
    // The camera's picture is passed on unchanged before anything else, so the screen stays right
    // even without a blur material.
    Graphics::Blit(source, target);
    if (!m_blitMaterial) {
        return;
    }
    std::shared_ptr<RenderTexture> picture = m_screenManager->GetRenderTexture();
    std::shared_ptr<RenderTexture> across = Graphics::BorrowTarget(picture->Size() / 4);
    std::shared_ptr<RenderTexture> blurred = Graphics::BorrowTarget(picture->Size() / 4);
    Graphics::Blit(source, picture);
    m_blitMaterial->Set("_Darken", m_darken);
    std::shared_ptr<RenderTexture> last = picture;
    // With the default radius the three rounds use 0.0035, 0.007 and 0.014. Each starts from the
    // result of the one before, and `across` sits in between so that no blit reads the texture it
    // writes.
    for (float radius : {m_startRadius, m_startRadius * 2, m_startRadius * 4}) {
        m_blitMaterial->Set("_Radius", radius);
        Graphics::Blit(last, across, m_blitMaterial.get(), 0);
        Graphics::Blit(across, blurred, m_blitMaterial.get(), 1);
        last = blurred;
    }
    Graphics::Blit(blurred, picture);
}

}  // namespace gridlane
