// A screen that is so large that switching it on and off would take too long.
#pragma once

#include "ui/framework/screen_base.h"

namespace gridlane {

/// It stays active while it is hidden, but its canvas and its animation are switched off.
class EfficientScreenBase : public ScreenBase {
    DESCRIBE(EfficientScreenBase, ScreenBase)
public:
    void SetActive(bool isActive) override { m_canvasGroup->SetAlpha(isActive ? 1.0f : 0.0f); }
    void OnWillTransitionIn() override;
    void OnHasTransitionedOut() override;

protected:
    void AwakeCallback() override;

    Ref<Canvas> m_mainCanvas;  // the first of its canvases

private:
    void Rest();
};

}  // namespace gridlane
