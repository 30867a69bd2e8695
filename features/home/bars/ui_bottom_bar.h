// One of the bars at the bottom of the screen.
#pragma once

#include "engine/animation/animator.h"
#include "engine/ui/canvas.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// Each bar has its own canvas, which is switched off while the bar is hidden.
class UIBottomBar : public UIElement {
    DESCRIBE(UIBottomBar, UIElement)
public:
    static constexpr std::string_view kTransitionOn = "BottomBarTransitionOn";
    static constexpr std::string_view kTransitionOff = "BottomBarTransitionOff";

    void OnRefreshContent(const Param& parameter) override;

    /// The parameter names another animation to play in place of the usual one.
    virtual void Show(std::string_view overrideTransitionOn = {});
    virtual void Hide(std::string_view overrideTransitionOff = {});
    bool IsVisible() const { return m_isVisible; }

protected:
    UIBottomBar() = default;
    void AwakeCallback() override;

    Ref<Animator> m_animator;
    Ref<Canvas> m_parentCanvas;
    Ref<CanvasInput> m_parentGraphicRaycaster;
    bool m_isVisible = false;

private:
    void SwitchOffAfter(std::string_view transitionOff);
    Routine SwitchOffWhenGone(std::string transitionOff);

    Started m_switchingOff;
};

}  // namespace gridlane
