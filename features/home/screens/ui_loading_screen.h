// Covers everything while a part of the game is being prepared.
#pragma once

#include "engine/animation/animator.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

/// It is shown and hidden by the LoadingScreen events, not by the screen manager.
class UILoadingScreen : public ScreenBase {
    DESCRIBE(UILoadingScreen, ScreenBase)
public:
    static constexpr std::string_view kTransitionInAnimatorStateName = "LoadingScreenTransIn";
    static constexpr std::string_view kTransitionOutAnimatorStateName = "LoadingScreenTransOut";

    int SortingOrder() const override { return ScreenLayers::Popup; }
    float CameraPlaneDistance() const override { return ScreenBase::CameraPlaneDistance() * 0.5f; }
    void ShowScreen(bool doShowScreen);

protected:
    void AwakeCallback() override;
    void StartCallback() override;

private:
    void OnShow() { ShowScreen(true); }
    void OnHide() { ShowScreen(false); }
    void OnHasTransitionedOutCallback();

    Ref<engine::Animator> m_transitionAnimator;
};

}  // namespace gridlane
