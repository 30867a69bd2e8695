// Makes the blurred picture of the screen that popups and overlays show behind themselves.
#pragma once

#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/screen_words.h"
#include "engine/view/camera.h"
#include "engine/view/material.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// Stands beside the camera whose picture it takes. ScreenShotBlur_SetType asks for one; two frames later
/// ScreenShotBlur_Captured tells that it is in the screen manager's render texture. What the player sees stays sharp.
class UIScreenShotBlur : public Component, public IPicturePass {
    DESCRIBE(UIScreenShotBlur, Component, m_blitMaterial, m_darken, m_startRadius, m_screenManager)
public:
    void OnPicture(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& target) override;

protected:
    void OnCreated() override;

private:
    void OnSetType(const Param& type);
    Routine Capture();

    std::shared_ptr<Material> m_blitMaterial;  // softens a picture across in pass 0 and upwards in pass 1
    float m_darken = 0.1f;
    float m_startRadius = 0.0035f;  // share of the picture's width
    Use<IScreenManager> m_screenManager;
    RouterSubscription m_eventSubscription;
    BlurType m_blurType = BlurType::DontBlurTopBar;
};

}  // namespace gridlane
