// Takes the blurred picture of the screen that popups and overlays use as their background.
#pragma once

#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/screen_words.h"
#include "engine/view/camera.h"
#include "engine/view/material.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// Put it beside the camera whose picture it should take. ScreenShotBlur_SetType requests a picture. Two frames later
/// ScreenShotBlur_Captured reports that it is in the screen manager's render texture. The screen itself isn't blurred.
class UIScreenShotBlur : public Component, public IPicturePass {
    DESCRIBE(UIScreenShotBlur, Component, m_blitMaterial, m_darken, m_startRadius, m_screenManager)
public:
    void OnPicture(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& target) override;

protected:
    void OnCreated() override;

private:
    void OnSetType(BlurType type);
    Routine Capture();

    std::shared_ptr<Material> m_blitMaterial;  // blurs a picture horizontally in pass 0 and vertically in pass 1
    float m_darken = 0.1f;
    float m_startRadius = 0.0035f;  // fraction of the picture's width
    Use<IScreenManager> m_screenManager;
    RouterSubscription m_eventSubscription;
    BlurType m_blurType = BlurType::DontBlurTopBar;
};

}  // namespace gridlane
