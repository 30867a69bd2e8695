// A screen that shows a blurred picture of what is beneath it as its background.
#pragma once

#include "engine/ui/image.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class BlurredScreenBase : public ScreenBase {
    DESCRIBE(BlurredScreenBase, ScreenBase, m_blurredBackground, m_backgroundBlurType)
public:
    static constexpr float kFadeDuration = 0.25f;  // seconds

    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedOut() override;

    /// For overlays whose background must disappear before they do.
    void FadeOutBlurredBackground();

    BlurType GetBlurType() const { return m_backgroundBlurType; }
    const OptionalRef<RawImage>& BlurredBackground() const { return m_blurredBackground; }
    /// Set this if the picture already exists because another popup is open. It is then shown at once, without fading
    /// in.
    void SetReuseBlurredBackground(bool reuse) { m_reuseBlurredBackground = reuse; }

protected:
    void AwakeCallback() override;
    void LateUpdateCallback() override { KeepPictureShape(); }

    OptionalRef<RawImage> m_blurredBackground;
    BlurType m_backgroundBlurType = BlurType::DontBlurTopBar;
    bool m_reuseBlurredBackground = false;

private:
    void ShowBlurredBackground(float alpha);
    void KeepPictureShape();
    Routine FadeInBlurredBackground();
    Routine FadeOutAndHideBlurredBackground();
    static float FadeProgress(double start);
    void StopFading();

    Started m_fading;
    float m_pictureShape = 1;  // width divided by height of the screen when the picture was taken
};

}  // namespace gridlane
